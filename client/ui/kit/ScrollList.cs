using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A scroll area whose content is made anew from the model whenever that changes.</summary>
public class ScrollList
{
    const float NOTE_MARGIN = 8;

    // Milliseconds after a change of the rows in which a click still means the row that was there before.
    const int MOVING_MS = 500;

    public readonly ScrollRectClick view;

    // The rows that can be chosen, with their two pictures.
    readonly List<(ImageClickButton button, Sprite plain)> rows = [];

    // Whose rows these are, from the top, and when somebody's row last took the place of another's.
    string[] people = [];
    readonly Dictionary<string, long> timesMoved = [];

    public ScrollList(DisplayObject parent, float x, float y, float w, float h, string name = "rect", bool isVertical = true, Sprite background = null)
    {
        view = mUILib.createPannelScroll1(parent, x, y, w, h, name, isVertical);
        if (background != null) (obj.Sprite, obj.Mode, obj.Color) = (background, ImageMode.Sliced, Color.White);
    }

    /// <summary>The area itself, to hide or to move it.</summary>
    public UIImage obj => (UIImage)view.Object;

    public UIObject content => view.Content;

    public float w => mUILib.getWidth(obj.Width);
    public float h => mUILib.getWidth(obj.Height);

    /// <summary>The y of the content's top edge, or in a strip the x of its left edge.</summary>
    public float start => -mUILib.getWidth(view.Vertical ? content.Height : content.Width) / 2;

    /// <summary>
    /// An empty content of that height (in a strip: width), and no smaller than the area. It shows its start, or stays scrolled as far as it was.
    /// </summary>
    public UIObject fill(float length, bool keepPlace = false, string name = "list")
    {
        rows.Clear();
        view.Exchange(view.Vertical
            ? mUILib.CreatePanel(obj, 0, 0, w, Math.Max(length, h), name)
            : mUILib.CreatePanel(obj, 0, 0, Math.Max(length, w), h, name));
        if (!keepPlace) view.Offset = Vector2.Zero;
        return content;
    }

    /// <summary>The content for so many rows, with <c>tail</c> free below them; without rows, the note.</summary>
    public void fillRows(int count, float pitch, string ifEmpty, float tail = 0, bool keepPlace = false, string name = "list")
    {
        if (count == 0) showNote(ifEmpty);
        else fill(count * pitch + tail, keepPlace, name);
    }

    /// <summary>
    /// A row whose middle is y below the top. It shows its second picture while pressed or chosen; a drag is no click.
    /// </summary>
    public UIImage addRow(float y, float wRow, float hRow, Action onClick, Sprite spr = null, Sprite sprChosen = null)
    {
        ImageClickButton row = mUILib.createButtonSlided(content, 0, start + y, wRow, hRow, spr ?? LoadData.sprCell[0], new Call(onClick));
        row.spr = row.image.Sprite;
        row.sprClick = spr == null ? LoadData.sprCell[1] : sprChosen;
        row.image.Name = "row " + rows.Count;
        rows.Add((row, row.spr));
        return row.image;
    }

    /// <summary>
    /// Rows for people who come and go by themselves. Whoever the player points at, or else sees, stays where he is as far as the list reaches.
    /// Half of the tail stands above the first row.
    /// </summary>
    public void fillPeople(IEnumerable<string> names, float pitch, string ifEmpty, float tail = 0, string name = "list")
    {
        string[] before = people;
        people = [.. names];
        float hRow = pitch * GameMidlet.zoomLevel, head = tail / 2 * GameMidlet.zoomLevel, scrolled = view.Offset.Y;
        // A list that shows its top goes on showing it.
        int added = scrolled > 0 ? countAdded(before, (int)((scrolled + aim - head) / hRow)) : 0;
        fillRows(people.Length, pitch, ifEmpty, tail, keepPlace: true, name);
        view.MoveTo(new(0, scrolled + added * hRow));
        // His own click may have taken people away, but it brings nobody.
        bool isOwnDoing = Surface.hasJustClicked && !people.Except(before).Any();
        if (!isOwnDoing) noteMoved(before, (view.Offset.Y - scrolled) / hRow);
    }

    // Pixels from the top of the view to the pointer; 0 if that is elsewhere.
    float aim
    {
        get
        {
            Clip area = obj.ScreenRect;
            float x = Input.Pointer.X - area.X, y = Engine.Screen.Height - Input.Pointer.Y - area.Y;
            return x >= 0 && x < area.Width && y >= 0 && y < area.Height ? y : 0;
        }
    }

    // How many more people than before stand above that row, or above the next whose person is still there.
    int countAdded(string[] before, int row)
    {
        string stays = before.Skip(row).FirstOrDefault(people.Contains);
        int come = people.TakeWhile(name => name != stays).Except(before).Count();
        int gone = before.TakeWhile(name => name != stays).Except(people).Count();
        return come - gone;
    }

    // Since then the list was scrolled by so many rows.
    void noteMoved(string[] before, float rows)
    {
        int whole = (int)MathF.Round(rows);
        bool isBetweenRows = Math.Abs(rows - whole) > 0.01f;
        for (int i = 0; i < people.Length; i++)
        {
            string wasThere = before.ElementAtOrDefault(i - whole) ?? people[i];
            if (isBetweenRows || wasThere != people[i]) timesMoved[people[i]] = Input.Moment;
        }
    }

    /// <summary>For clicks on somebody's row: one on a row that has just moved was meant for somebody else.</summary>
    public void ifAtRest(string person, Action act)
    {
        bool hasMoved = timesMoved.TryGetValue(person, out long time) && Input.Moment - time < MOVING_MS;
        if (!hasMoved) act();
    }

    /// <summary>Counts the rows in the order of their making; -1 for none.</summary>
    public void select(int index)
    {
        for (int i = 0; i < rows.Count; i++)
        {
            (ImageClickButton button, Sprite plain) = rows[i];
            button.image.Sprite = button.spr = i == index ? button.sprClick ?? plain : plain;
        }
    }

    /// <summary>A line in the middle, in place of rows.</summary>
    public void showNote(string text) => Label.middle(fill(0), text, 0, 0, mUILib.TAHOMA_WHITE, Colors.ink, w - 2 * NOTE_MARGIN);
}
