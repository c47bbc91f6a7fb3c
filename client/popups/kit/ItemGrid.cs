using Kessar.Engine;

namespace Kessar;

/// Item cells that scroll: rows of them, or one strip. A click tells the cell's index and its item, null for an empty one.
public class ItemGrid
{
    /// The area is so much larger on every side than it was asked for, so that it cuts no glow and no frame.
    const float BLEED = 2;

    public readonly ScrollList list;

    /// From one cell to the next.
    public required float pitch { get; init; }
    public required CellLook look { get; init; }

    /// From one row to the next, and the side of a cell: the pitch unless set.
    public float? pitchDown { get; init; }
    public float? side { get; init; }
    public Sprite sprCell { get; init; }

    /// So many cells at least, also for fewer items.
    public int minCells { get; init; }

    /// Fills the last row up with empty cells.
    public bool hasFullRows { get; init; } = true;

    /// Free room after the last row.
    public float tail { get; init; }

    /// The cell with the frame; -1 for none.
    public int selected { get; private set; } = -1;

    readonly int columns;
    readonly Action<int, ItemGame> onClick;
    readonly List<ItemCell> cells = [];
    readonly CellFocus focus = new();

    /// With 0 columns it is a strip that scrolls sideways.
    public ItemGrid(DisplayObject parent, float x, float y, float w, float h, int columns, Action<int, ItemGame> onClick, string name = "rect")
    {
        (this.columns, this.onClick) = (columns, onClick);
        list = new ScrollList(parent, x, y, w + 2 * BLEED, h + 2 * BLEED, name, isVertical: !isStrip);
    }

    bool isStrip => columns == 0;

    public int count => cells.Count;

    public ItemCell this[int index] => cells[index];

    /// Paints the items, null being an empty cell. The grid stays scrolled as far as it was and keeps its frame.
    public void refresh(IReadOnlyList<ItemGame> items)
    {
        fit(items.Count);
        for (int i = 0; i < cells.Count; i++) cells[i].show(i < items.Count ? items[i] : null);
    }

    /// Paints the cells whose items have changed: for a window that asks every tick.
    public void follow(IReadOnlyList<ItemGame> items)
    {
        fit(items.Count);
        for (int i = 0; i < cells.Count; i++) cells[i].follow(i < items.Count ? items[i] : null);
    }

    void fit(int itemCount)
    {
        int wanted = Math.Max(itemCount, minCells);
        if (hasFullRows && !isStrip) wanted = rowsFor(wanted) * columns;
        // Cells that stay keep the press that is on them.
        if (wanted != cells.Count || list.content == null) createCells(wanted);
    }

    /// Another list: from its start, with nothing chosen.
    public void show(IReadOnlyList<ItemGame> items)
    {
        refresh(items);
        select(-1);
        list.view.Position = 0;
    }

    /// Puts the frame on a cell; an index that names none takes it away. A click does not do this by itself.
    public void select(int index)
    {
        selected = index >= 0 && index < cells.Count ? index : -1;
        focus.moveTo(selected < 0 ? null : cells[selected].obj);
    }

    int rowsFor(int cellCount) => (cellCount + columns - 1) / columns;

    void createCells(int wanted)
    {
        float length = isStrip ? wanted * pitch : rowsFor(wanted) * (pitchDown ?? pitch);
        list.fill(length + tail + 2 * BLEED, keepPlace: true);
        cells.Clear();
        for (int i = 0; i < wanted; i++) cells.Add(createCell(i));
        select(selected);
    }

    ItemCell createCell(int index)
    {
        float first = list.start + BLEED;
        (float x, float y) = isStrip
            ? (first + pitch * (index + 0.5f), 0)
            : (pitch * (index % columns - (columns - 1) / 2f), first + (pitchDown ?? pitch) * (index / columns + 0.5f));
        ItemCell cell = new(list.content, x, y, side ?? pitch, look, () => onClick(index, cells[index].item), sprCell);
        cell.obj.Name = "item" + index;
        return cell;
    }
}
