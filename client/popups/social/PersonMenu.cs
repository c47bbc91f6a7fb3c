namespace Kessar;

/// <summary>The menu of a player's row, or of a group without a name. Its entries do nothing once the player has left the list.</summary>
public class PersonMenu(Func<bool> isThere, string name = null)
{
    /// <summary>Indices in <c>mText.CHAR_ORDER</c>.</summary>
    public const int VIEW = 6, INVITE_TO_CLAN = 8, ASK_CLAN = 9;

    readonly List<CommandGame> entries = [];

    public void add(string caption, Action action) => entries.Add(new(caption, new Call(() =>
    {
        if (isThere()) action();
    })));

    /// <summary>Adds an entry that runs one of the map screen's commands.</summary>
    public void add(string caption, int idAction, mObjectQor p) => add(caption, () => MapScr.gI().actionPerform(idAction, p));

    public void open(int position) => MenuQor.gI().startAt(entries, position, owner: name);
}
