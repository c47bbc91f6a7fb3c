using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Item cells that scroll: rows of them, or one strip. A click tells the cell's index and its item, null for an empty one.
/// An item keeps its cell for as long as it is there, whatever comes and goes around it.
/// </summary>
public class ItemGrid
{
    // The area is so much larger than it was asked for, so that it cuts no glow and no frame: at its ends, where the cells scroll out of sight,
    // and at its sides, where there is room for the lights that run along a glow.
    const float BLEED = ItemCell.GLOW_MARGIN / 2, BLEED_ASIDE = BLEED + 2;

    public readonly ScrollList list;

    /// <summary>From one cell to the next.</summary>
    public required float pitch { get; init; }
    public CellLook look { get; init; } = CellLook.usual;

    /// <summary>From one row to the next, and the side of a cell: the pitch unless set.</summary>
    public float? pitchDown { get; init; }
    public float? side { get; init; }
    public Sprite sprCell { get; init; }

    /// <summary>So many cells at least, also for fewer items.</summary>
    public int minCells { get; init; }

    /// <summary>Fills the last row up with empty cells.</summary>
    public bool hasFullRows { get; init; } = true;

    /// <summary>Free room after the last row.</summary>
    public float tail { get; init; }

    /// <summary>
    /// The items are a choice from a larger store, and would close up when one goes. Here it leaves a gap instead, to which it may come back,
    /// and what is new comes last.
    /// </summary>
    public bool leavesGaps { get; init; }

    /// <summary>A click where something has gone, which may be one of a series.</summary>
    public Action onGap { get; init; }

    /// <summary>A click on that item has to wait for an answer. What it will show can be asked for at once.</summary>
    public Action<ItemGame> onDelayed { get; init; }

    /// <summary>By what an item is known again: itself, unless the window makes new ones each time.</summary>
    public Func<ItemGame, object> keyOf { init => places = new(value); }

    /// <summary>The cell with the frame; -1 for none.</summary>
    public int selected { get; private set; } = -1;

    readonly int columns;
    readonly Action<int, ItemGame> onClick;
    readonly CellFocus focus = new();
    List<ItemCell> cells = [];

    readonly Places<ItemGame> places = new(static item => item);

    // As it was told last, and after which sorting of the bag.
    ItemGame[] listed = [];
    int sorting = Char.itMe().timesSorted;

    // Another one for each other list.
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

    /// <summary>Marks the chosen ones.</summary>
    public void tick(Func<ItemGame, bool> isChosen)
    {
        foreach (ItemCell cell in cells) cell.isTicked = cell.item != null && isChosen(cell.item);
    }

    /// <summary>Another list, or the same in another order: from its start, with nothing chosen.</summary>
    public void show(IReadOnlyList<ItemGame> items)
    {
        places.clear();
        (subject, selected) = (new(), -1);
        arrange(items);
    }

    /// <summary>Paints what has changed, null being an empty cell. A window may ask for it every tick.</summary>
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

    /// <summary>Puts the frame on a cell; an index that names none takes it away. A click does not do this by itself.</summary>
    public void select(int index)
    {
        selected = index >= 0 && index < cells.Count ? index : -1;
        focus.moveTo(selected < 0 ? null : cells[selected].obj);
    }

    int rowsFor(int cellCount) => (cellCount + columns - 1) / columns;
}
