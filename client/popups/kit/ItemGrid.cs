using Kessar.Engine;

namespace Kessar;

/// <summary>Item cells that scroll: rows of them, or one strip. A click tells the cell's index and its item, null for an empty one.</summary>
public class ItemGrid
{
    // The area is so much larger than it was asked for, so that it cuts no glow and no frame: at its ends, where the cells scroll out of sight,
    // and at its sides, where there is room for the lights that run along a glow.
    const float BLEED = ItemCell.GLOW_MARGIN / 2, BLEED_ASIDE = BLEED + 2;

    public readonly ScrollList list;

    /// <summary>From one cell to the next.</summary>
    public required float pitch { get; init; }
    public required CellLook look { get; init; }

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

    /// <summary>The cell with the frame; -1 for none.</summary>
    public int selected { get; private set; } = -1;

    readonly int columns;
    readonly Action<int, ItemGame> onClick;
    readonly List<ItemCell> cells = [];
    readonly CellFocus focus = new();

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

    /// <summary>Paints the items, null being an empty cell. The grid stays scrolled as far as it was and keeps its frame.</summary>
    public void refresh(IReadOnlyList<ItemGame> items)
    {
        fit(items.Count);
        for (int i = 0; i < cells.Count; i++) cells[i].show(i < items.Count ? items[i] : null);
    }

    /// <summary>Paints the cells whose items have changed: for a window that asks every tick.</summary>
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

    /// <summary>Another list: from its start, with nothing chosen.</summary>
    public void show(IReadOnlyList<ItemGame> items)
    {
        refresh(items);
        select(-1);
        list.view.Position = 0;
    }

    /// <summary>Puts the frame on a cell; an index that names none takes it away. A click does not do this by itself.</summary>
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
