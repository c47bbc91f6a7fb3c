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

    string[] people = [];
    readonly ClickGuard moving = new(MOVING_MS);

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
    /// A row whose middle is y below the top. It shows its second picture while pressed or chosen; a drag is no click, nor is one on a row that has just moved.
    /// </summary>
    public UIImage addRow(float y, float wRow, float hRow, Action onClick, Sprite spr = null, Sprite sprChosen = null)
    {
        ImageClickButton row = mUILib.createButtonSlided(content, 0, start + y, wRow, hRow, spr ?? LoadData.sprCell[0], new Call(() => ifAtRest(onClick)));
        row.spr = row.image.Sprite;
        row.sprClick = spr == null ? LoadData.sprCell[1] : sprChosen;
        row.image.Name = "row " + rows.Count;
        rows.Add((row, row.spr));
        return row.image;
    }

    /// <summary>Whose rows these are, from the top, for a list that changes by itself.</summary>
    public void setPeople(IEnumerable<string> names)
    {
        string[] before = people;
        people = [.. names];
        bool isEndPulledUp = people.Length < before.Length && view.Position >= 1;
        bool haveMoved = isEndPulledUp || people.Zip(before).Take(rowsToEndOfView).Any(row => row.First != row.Second);
        if (haveMoved && !Surface.hasJustClicked) moving.hold();
    }

    // From the first one on. Who comes and goes below the view moves nothing in it.
    int rowsToEndOfView => 1 + (int)(people.Length * (view.Offset.Y + obj.Height) / content.Height);

    /// <summary>For the buttons in a row.</summary>
    public void ifAtRest(Action act)
    {
        if (!moving.isHolding) act();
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
