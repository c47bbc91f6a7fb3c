using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A scroll area whose pieces are identified by key. A piece that is still listed stays the same, and the one under the pointer,
/// or else the first visible one, stays where it is as far as the list reaches.
/// </summary>
public class ScrollList
{
    const float NOTE_MARGIN = 8;

    // A piece that has moved no further counts as unmoved: floating-point numbers are never quite equal.
    const float STILL = 0.1f;

    public readonly ScrollRectClick view;

    /// <summary>The size of a row, and from one to the next.</summary>
    public float wRow { get; init; }
    public float hRow { get; init; }
    public float pitch { get; init; }

    /// <summary>Free room above the first row and below the last.</summary>
    public float rim { get; init; }

    /// <summary>A row as it is, and pressed or chosen.</summary>
    public Sprite sprRow { get; init; } = LoadData.sprCell[0];
    public Sprite sprChosen { get; init; } = LoadData.sprCell[1];

    readonly record struct Shown(Piece piece, UIObject obj);

    // The listed pieces, from the first to the last.
    Shown[] shown = [];

    // What the whole content is about, and the key of the chosen row.
    object subject, chosen;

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
    public float start => -mUILib.getWidth(along(content.Size)) / 2;

    Vector2 axis => view.Vertical ? Vector2.UnitY : Vector2.UnitX;

    float along(Vector2 way) => Vector2.Dot(way, axis);

    float scrolled => mUILib.getWidth(along(view.Offset));

    Vector2 sizeFor(float length) => view.Vertical ? new(w, Math.Max(length, h)) : new(Math.Max(length, w), h);

    /// <summary>
    /// Replaces the content by an empty one of that height (in a strip: width), at least as large as the area.
    /// The scroll position stays, unless the subject has changed.
    /// </summary>
    public UIObject fill(float length, object about = null, string name = "list")
    {
        shown = [];
        Vector2 size = sizeFor(length);
        view.Exchange(mUILib.CreatePanel(obj, 0, 0, size.X, size.Y, name));
        content.Key = about;
        if (!Equals(about, subject)) view.Offset = Vector2.Zero;
        subject = about;
        return content;
    }

    /// <summary>Shows a text in the middle, instead of all pieces.</summary>
    public void showNote(string text) => Label.middle(fill(0, subject), text, 0, 0, mUILib.TAHOMA_WHITE, Colors.ink, w - 2 * NOTE_MARGIN);

    /// <summary>Shows rows one below the other, null for a gap; without any, the note. A drag that begins on a row is no click.</summary>
    public void showRows(IEnumerable<Row> rows, string ifEmpty, object about = null, string name = "list")
    {
        Row[] all = [.. rows];
        all = [.. all.Zip(tellApart(all.Select(row => row?.key)), static (row, key) => row == null ? null : row with { key = key })];
        if (all.Length == 0) showNote(ifEmpty);
        else show(all.Length * pitch + 2 * rim, [.. all.Index().Where(slot => slot.Item != null).Select(slot => pieceOf(slot.Item, slot.Index))], about, name);
    }

    Piece pieceOf(Row row, int slot) => new(row.key, "row " + slot, new(0, rim + pitch * (slot + 0.5f)), () => createRow(row), row.state);

    /// <summary>The current index of the row with that key, counted from the top.</summary>
    public int slotOf(object key) => (int)((Array.Find(shown, one => one.piece.key.Equals(key)).piece.place.Y - rim) / pitch);

    UIImage createRow(Row row)
    {
        ImageClickButton button = mUILib.createButtonSlided(content, 0, 0, wRow, hRow, sprRow, new Call(() => row.onClick(row.key)));
        button.sprClick = sprChosen;
        dress(button, row.key);
        row.paint(button.image);
        return button.image;
    }

    void dress(ImageClickButton row, object key) => row.image.Sprite = row.spr = key.Equals(chosen) ? sprChosen : sprRow;

    /// <summary>Highlights the row with that key, now and whenever it is listed; null for none.</summary>
    public void select(object key)
    {
        chosen = key;
        foreach ((Piece piece, UIObject row) in shown) dress(row.Get<ImageClickButton>(), piece.key);
    }

    /// <summary>Shows these pieces on a content of that length. A new subject begins at its start.</summary>
    public void show(float length, IReadOnlyList<Piece> pieces, object about = null, string name = "list")
    {
        if (shown.Length == 0 || !Equals(about, subject)) fill(length, about, name);
        Dictionary<object, Shown> before = shown.ToDictionary(old => old.piece.key);
        pieces = [.. tellApart(pieces.Select(piece => piece.key)).Zip(pieces, (key, piece) => piece with { key = key })];
        float place = scrolled, way = wayOfSight(pieces);
        content.Size = sizeFor(length) * Zoom.zoomLevel;
        shown = build(pieces, before);
        view.MoveTo(axis * (place + way) * Zoom.zoomLevel);
        content.PutAt(content.Position);
        noteMoved(before, axis * (scrolled - place));
    }

    /// <summary>Makes keys unique: the second and all further equal ones get a number. Null stays null.</summary>
    public static IEnumerable<object> tellApart(IEnumerable<object> keys)
    {
        Dictionary<object, int> counts = [];
        foreach (object key in keys)
        {
            int number = key == null ? 1 : counts[key] = counts.GetValueOrDefault(key) + 1;
            yield return number == 1 ? key : (key, number);
        }
    }

    Shown[] build(IReadOnlyList<Piece> pieces, Dictionary<object, Shown> before)
    {
        HashSet<UIObject> kept = [];
        Shown[] now = new Shown[pieces.Count];
        for (int i = 0; i < now.Length; i++)
        {
            Piece piece = pieces[i];
            bool isKept = before.TryGetValue(piece.key, out Shown old) && Equals(old.piece.state, piece.state);
            UIObject obj = isKept ? old.obj : piece.build();
            if (isKept) kept.Add(obj);
            now[i] = new(piece, obj);
            (obj.Name, obj.Key) = (piece.name, piece.key);
            Vector2 place = piece.place + axis * start;
            mUILib.setPosition(obj, place.X, place.Y);
            obj.PutAt(obj.Position);
            if (content.Children[i] != obj) obj.SetIndex(i);
        }
        foreach (Shown old in before.Values)
            if (!kept.Contains(old.obj)) old.obj.Destroy();
        return now;
    }

    // How far the piece under the pointer, or else the first visible one, has moved; if it is gone, the nearest one before it that is left.
    // 0 for a list that shows its start, and after sorting.
    float wayOfSight(IReadOnlyList<Piece> pieces)
    {
        Dictionary<object, float> next = pieces.ToDictionary(piece => piece.key, piece => along(piece.place));
        Shown[] staying = Array.FindAll(shown, old => next.ContainsKey(old.piece.key));
        bool isSorted = staying.Zip(staying.Skip(1)).Any(pair => placeOf(pair.First) > placeOf(pair.Second));
        if (scrolled < STILL || staying.Length == 0 || isSorted) return 0;

        float sight = scrolled + aim;
        int ahead = shown.TakeWhile(old => endOf(old) <= sight).Count();
        Shown stays = shown.Take(ahead + 1).LastOrDefault(old => next.ContainsKey(old.piece.key), staying[0]);
        return placeOf(stays) - along(stays.piece.place);

        float placeOf(Shown old) => next[old.piece.key];

        float endOf(Shown old) => along(old.piece.place) + mUILib.getWidth(along(old.obj.Size)) / 2;
    }

    // From the start of the view to the pointer; 0 if the pointer is outside.
    float aim
    {
        get
        {
            Clip area = obj.ScreenRect;
            Vector2 place = new(Input.Pointer.X - area.X, Engine.Screen.Height - Input.Pointer.Y - area.Y);
            bool isInside = place.X >= 0 && place.X < area.Width && place.Y >= 0 && place.Y < area.Height;
            return isInside ? mUILib.getWidth(along(place)) : 0;
        }
    }

    // Reports pieces that are now where another one was, at which the player may still aim, unless that was empty. "way" is how far the list has scrolled since.
    void noteMoved(Dictionary<object, Shown> before, Vector2 way)
    {
        if (MessageState.hasJustAnswered) return;
        Vector2[] aims = [.. before.Values.Where(old => !old.piece.isEmpty).Select(placeOf)];
        foreach ((Piece piece, UIObject obj) in shown)
        {
            bool isStill = before.TryGetValue(piece.key, out Shown old) && Vector2.Distance(placeOf(old), piece.place) < STILL;
            Vector2 size = obj.Size / Zoom.zoomLevel - new Vector2(STILL);
            if (!isStill && Array.Exists(aims, place => isWithin(place - piece.place, size))) StrayInput.noteMoved(obj);
        }

        Vector2 placeOf(Shown old) => old.piece.place + way;

        static bool isWithin(Vector2 way, Vector2 size) => Math.Abs(way.X) < size.X && Math.Abs(way.Y) < size.Y;
    }
}
