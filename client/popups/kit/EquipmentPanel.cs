using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A character's equipment: sixteen body slots around the model, and four fashion slots that fold out of them.</summary>
public class EquipmentPanel
{
    public const int SLOTS = 16, FASHION_SLOTS = 4;

    const float RIM = 7, GAP = 2;
    const int CELLS_DOWN = 6;

    static readonly int[] topRow = [0, 1, 14, 15], bottomRow = [10, 11, 12, 13];

    // The body slot from which each fashion slot folds out, and to which side.
    static readonly (int slot, Vector2 way)[] folds = [(11, -Vector2.UnitY), (6, Vector2.UnitX), (2, Vector2.UnitX), (1, Vector2.UnitY)];

    public readonly UIImage obj;
    public readonly ItemCell[] body = new ItemCell[SLOTS];
    public readonly FashionSlot[] fashion = new FashionSlot[FASHION_SLOTS];

    /// <summary>Called after a click, which frames the cell, with its slot and item; null for an empty one.</summary>
    public Action<int, ItemGame> onBody { get; init; }
    public Action<int, ItemGame> onFashion { get; init; }

    /// <summary>Called after a fashion slot was folded in or out.</summary>
    public Action<int> onArrow { get; init; }

    /// <summary>The model: where its feet stand, and its size.</summary>
    public float yModel { get; init; } = 25;
    public float scale { get; init; } = 1.6f;
    public float scaleHero { get; init; } = 0.75f;
    public bool heroMoves { get; init; }

    readonly bool[] isOpen;
    readonly UIObject stage;
    readonly CellFocus focus = new();
    ItemCell chosen;

    /// <summary>
    /// <c>isOpen</c> says which fashion slots are unfolded. The window keeps it from one opening to the next, and may change it at any time.
    /// </summary>
    public EquipmentPanel(DisplayObject parent, float x, float y, float w, float h, float wCellTrangBi, bool[] isOpen, float yPicture = 0)
    {
        this.isOpen = isOpen;
        obj = mUILib.CreateImageSliced(parent, x, y, w, h, LoadData.sprBgTrangBi);
        obj.Name = "objTrangBi";
        float side = wCellTrangBi - 4;
        if (h < (side + GAP) * CELLS_DOWN) side = h / CELLS_DOWN - 5;

        createPicture(yPicture, w - 2 * (RIM + side + GAP));
        stage = mUILib.CreatePanel(obj, 0, 0, 0, 0, "objChar");
        for (int slot = 0; slot < SLOTS; slot++) createBodySlot(slot, placeOf(slot, w, h, side), side);
        for (int slot = 0; slot < FASHION_SLOTS; slot++) createFashionSlot(slot, placeOf(folds[slot].slot, w, h, side), side);
        fashion[ItemGame.UI_VK_FASHION].keepClearOf(fashion[ItemGame.U_AO_FASHION]);
    }

    /// <summary>Paints the slots and the model. The frame and the unfolded fashion slots stay.</summary>
    public void show(Char c)
    {
        for (int slot = 0; slot < SLOTS; slot++) body[slot].show(c.listItemBody?.ElementAtOrDefault(slot));
        for (int slot = 0; slot < FASHION_SLOTS; slot++) fashion[slot].cell.show(c.listItemFushion?.ElementAtOrDefault(slot));
        dress(c);
    }

    /// <summary>Like show, but paints only if worn items have changed: for windows that call it every tick.</summary>
    public void follow(Char c)
    {
        bool isChanged = false;
        for (int slot = 0; slot < SLOTS; slot++) isChanged |= body[slot].follow(c.listItemBody?.ElementAtOrDefault(slot));
        for (int slot = 0; slot < FASHION_SLOTS; slot++) isChanged |= fashion[slot].cell.follow(c.listItemFushion?.ElementAtOrDefault(slot));
        if (isChanged) dress(c);
    }

    void dress(Char c)
    {
        stage.DestroyChildren();
        CharModel.create(stage, 0, yModel, c, scale, scaleHero, heroMoves);
    }

    /// <summary>Frames one of the panel's cells; null for none.</summary>
    public void select(ItemCell cell)
    {
        chosen = cell;
        focus.moveTo(cell?.obj);
    }

    // No wider than the room between the columns.
    void createPicture(float y, float room)
    {
        UIImage picture = mUILib.CreateImage(obj, 0, y, LoadData.sprBgCharInven);
        picture.Size *= Math.Min(1, room / mUILib.getWidth(LoadData.sprBgCharInven));
    }

    static Vector2 placeOf(int slot, float w, float h, float side)
    {
        float pitch = side + GAP, xRight = (w - side) / 2 - RIM, yBottom = (h - side) / 2 - RIM;
        if (topRow.Contains(slot)) return new(pitch * (Array.IndexOf(topRow, slot) - 1.5f), -yBottom);
        if (bottomRow.Contains(slot)) return new(pitch * (Array.IndexOf(bottomRow, slot) - 1.5f), yBottom);
        return new(slot % 2 == 0 ? -xRight : xRight, pitch * (slot / 2 - 2.5f));
    }

    void createBodySlot(int slot, Vector2 at, float side)
    {
        body[slot] = new ItemCell(obj, at.X, at.Y, side, click, LoadData.sprBgCellIcon[2]);
        body[slot].obj.Name = "Item" + slot;
        body[slot].setCaption([.. mText.ITEMNAME_NEW[slot].Where(line => !string.IsNullOrEmpty(line))]);

        void click()
        {
            select(body[slot]);
            onBody?.Invoke(slot, body[slot].item);
        }
    }

    void createFashionSlot(int slot, Vector2 atBody, float wBody)
    {
        fashion[slot] = FashionSlot.create(obj, atBody, wBody, folds[slot].way, () => isOpen[slot], toggle, click);
        fashion[slot].cell.obj.Name = "Fashion" + slot;

        void toggle()
        {
            isOpen[slot] = !isOpen[slot];
            if (chosen == fashion[slot].cell) select(null);
            onArrow?.Invoke(slot);
        }

        void click()
        {
            if (!isOpen[slot]) return;
            fashion[slot].snap();
            select(fashion[slot].cell);
            onFashion?.Invoke(slot, fashion[slot].cell.item);
        }
    }
}
