namespace Kessar;

/// The menu of somebody's row. Its entries do nothing once that person has left the list.
public class PersonMenu(Func<bool> isThere)
{
    /// Places in `mText.CHAR_ORDER`.
    public const int VIEW = 6, INVITE_TO_CLAN = 8, ASK_CLAN = 9;

    readonly List<CommandGame> entries = [];

    public void add(string caption, Action action) => entries.Add(new(caption, new Call(() =>
    {
        if (isThere()) action();
    })));

    /// One of the map screen's commands.
    public void add(string caption, int idAction, mObjectQor p) => add(caption, () => MapScr.gI().actionPerform(idAction, p));

    public void open(int position) => MenuQor.gI().startAt(entries, position);
}
