using Kessar.Engine;

namespace Kessar;

/// <summary>Materials that stay in the bag. The chosen ones have a tick, and <c>isSelect</c> for the request.</summary>
public class MaterialGrid
{
    public const int ROWS = 3;

    readonly ItemGrid grid;

    public ItemGame[] items { get; private set; } = [];

    /// <summary>Without <c>onClick</c> it only shows what the window has chosen by itself.</summary>
    public MaterialGrid(DisplayObject parent, float top, int columns, float hCell, Action<ItemGame> onClick, float gap = 0)
    {
        float h = ROWS * hCell;
        grid = new ItemGrid(parent, 0, top + h / 2, columns * (hCell + gap), h, columns, click, "materials")
        {
            pitch = hCell + gap, pitchDown = hCell, side = hCell, minCells = ROWS * columns, leavesGaps = onClick != null, onGap = refuseGap,
            // Some servers put the rest of a stack back as a new item.
            keyOf = static item => (item.indexUI, item.template.id, item.exp),
        };

        void click(int _, ItemGame item)
        {
            if (item != null) onClick?.Invoke(item);
        }

        // A window may offer nothing until something else is chosen: then nothing is used up.
        void refuseGap()
        {
            if (items.Length > 0) RefiningPopup.refuseGap();
        }
    }

    public ItemGame[] ticked => Array.FindAll(items, item => item.isSelect);

    public UIObject obj => grid.list.obj;

    /// <summary>Shows the candidates in at least <c>places</c> cells. A window that keeps its choice elsewhere passes <c>isChosen</c>.</summary>
    public void show(ItemGame[] candidates, int places = 0, Func<ItemGame, bool> isChosen = null)
    {
        items = candidates;
        grid.refresh([.. items, .. new ItemGame[Math.Max(0, places - items.Length)]]);
        grid.tick(isChosen ?? (static item => item.isSelect));
    }

    /// <summary>Empties the grid, for materials of another kind.</summary>
    public void clear() => grid.show([]);

    public static void untickBag()
    {
        foreach (ItemGame item in Char.itMe().listItemBag ?? []) item?.isSelect = false;
    }
}
