using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Scrolling item cells, in rows or in one strip. A click passes the cell's index and its item, null for an empty one.
/// An item keeps its cell for as long as it exists, whatever changes around it.
/// </summary>
public class ItemGrid
{
    // The area is this much larger than requested, so that it cuts no glow and no frame: at its ends, where the cells scroll out of sight,
    // and at its sides, where there is room for the lights that run along a glow.
    const float BLEED = ItemCell.GLOW_MARGIN / 2, BLEED_ASIDE = BLEED + 2;

    public readonly ScrollList list;

    /// <summary>The distance from one cell to the next.</summary>
    public required float pitch { get; init; }
    public CellLook look { get; init; } = CellLook.usual;

    /// <summary>The distance from one row to the next, and the side of a cell: the pitch unless set.</summary>
    public float? pitchDown { get; init; }
    public float? side { get; init; }
    public Sprite sprCell { get; init; }

    /// <summary>The lowest number of cells, even for fewer items.</summary>
    public int minCells { get; init; }

    /// <summary>Fills the last row up with empty cells.</summary>
    public bool hasFullRows { get; init; } = true;

    /// <summary>Free room after the last row.</summary>
    public float tail { get; init; }

    /// <summary>
    /// The items are a selection from a larger store: one that goes leaves a gap, to which it may come back, and new ones come last.
    /// </summary>
    public bool leavesGaps { get; init; }

    /// <summary>Called after a click on a gap, which may be one of a series of clicks.</summary>
    public Action onGap { get; init; }

    /// <summary>A click on that item has to wait for an answer. What it will show can be asked for at once.</summary>
    public Action<ItemGame> onDelayed { get; init; }

    /// <summary>The key by which an item is recognised: itself, unless the window makes new objects each time.</summary>
    public Func<ItemGame, object> keyOf { init => places = new(value); }

    /// <summary>The cell with the frame; -1 for none.</summary>
    public int selected { get; private set; } = -1;

    readonly int columns;
    readonly Action<int, ItemGame> onClick;
    readonly CellFocus focus = new();
    List<ItemCell> cells = [];

    readonly Places<ItemGame> places = new(static item => item);

    // The last list of items, and the number of sortings of the bag at that time.
    ItemGame[] listed = [];
    int sorting = Char.itMe().timesSorted;

    // A new object for each other list.
    object subject = new();

    /// <summary>With 0 columns it is a strip that scrolls sideways.</summary>
    public ItemGrid(DisplayObject parent, float x, float y, float w, float h, int columns, Action<int, ItemGame> onClick, string name = "rect")
    {
        (this.columns, this.onClick) = (columns, onClick);
        (float across, float down) = isStrip ? (BLEED, BLEED_ASIDE) : (BLEED_ASIDE, BLEED);
        list = new ScrollList(parent, x, y, w + 2 * across, h + 2 * down, name, isVertical: !isStrip);
    }

    bool isStrip => columns == 0;

    public int count => cells.Count;

    public ItemCell this[int index] => cells[index];

    /// <summary>Marks the chosen items.</summary>
    public void tick(Func<ItemGame, bool> isChosen)
    {
        foreach (ItemCell cell in cells) cell.isTicked = cell.item != null && isChosen(cell.item);
    }

    /// <summary>Shows another list, or another order: from its start, with nothing chosen.</summary>
    public void show(IReadOnlyList<ItemGame> items)
    {
        places.clear();
        (subject, selected) = (new(), -1);
        arrange(items);
    }

    /// <summary>Paints what has changed; null is an empty cell. May be called every tick.</summary>
    public void refresh(IReadOnlyList<ItemGame> items)
    {
        bool isSorted = leavesGaps && sorting != Char.itMe().timesSorted;
        sorting = Char.itMe().timesSorted;
        if (isSorted) places.clear();
        if (isSorted || list.content == null || !isListed(items)) arrange(items);
        foreach (ItemCell cell in cells) cell.follow(cell.item);
    }

    bool isListed(IReadOnlyList<ItemGame> items)
    {
        if (items.Count != listed.Length) return false;
        for (int i = 0; i < listed.Length; i++)
            if (items[i] != listed[i]) return false;
        return true;
    }

    void arrange(IReadOnlyList<ItemGame> items)
    {
        listed = [.. items];
        (object key, ItemGame item)[] now = leavesGaps ? places.withGaps(listed) : places.withKeys(listed);
        int wanted = Math.Max(now.Length, minCells);
        if (hasFullRows && !isStrip) wanted = rowsFor(wanted) * columns;

        Dictionary<DisplayObject, ItemCell> known = cells.ToDictionary(cell => (DisplayObject)cell.obj);
        float length = isStrip ? wanted * pitch : rowsFor(wanted) * (pitchDown ?? pitch);
        list.show(length + tail + 2 * BLEED, [.. Enumerable.Range(0, wanted).Select(pieceFor)], subject);
        cells = [.. list.content.Children.Take(wanted).Select(obj => known[obj])];
        for (int i = 0; i < now.Length; i++) cells[i].follow(now[i].item);
        select(selected);

        Piece pieceFor(int i)
        {
            (object key, ItemGame item) = now.ElementAtOrDefault(i);
            return new(key ?? i, "item" + i, placeOf(i), () => createCell(known), isEmpty: item == null);
        }
    }

    Vector2 placeOf(int index) => isStrip
        ? new(BLEED + pitch * (index + 0.5f), 0)
        : new(pitch * (index % columns - (columns - 1) / 2f), BLEED + (pitchDown ?? pitch) * (index / columns + 0.5f));

    UIObject createCell(Dictionary<DisplayObject, ItemCell> known)
    {
        ItemCell cell = null;
        cell = new(list.content, 0, 0, side ?? pitch, click, sprCell, look);
        cell.obj.Get<ImageClickButton>().onDelayed = () => onDelayed?.Invoke(cell.item);
        known[cell.obj] = cell;
        return cell.obj;

        void click()
        {
            int index = cells.IndexOf(cell);
            bool isGap = cell.item == null && index < places.count;
            if (isGap && onGap != null) onGap();
            else onClick(index, cell.item);
        }
    }

    /// <summary>Frames a cell, or none for an index without a cell. A click does not do this by itself.</summary>
    public void select(int index)
    {
        selected = index >= 0 && index < cells.Count ? index : -1;
        focus.moveTo(selected < 0 ? null : cells[selected].obj);
    }

    int rowsFor(int cellCount) => (cellCount + columns - 1) / columns;
}
