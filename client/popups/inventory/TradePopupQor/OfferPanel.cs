/*
 * Draws one player's half of the trade; the constructor lays out the head and the grid around the
 * middle of the parent, and follow must be called whenever the offer or its state changes.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>One side of a trade: the player's name, the state of the offer, the coins, and eight cells.</summary>
public class OfferPanel
{
    public const int COLUMNS = 4, ROWS = 2;

    const float HEAD = 20, W_MONEY = 70, MARK = 10;

    public readonly ItemGrid grid;

    /// <summary>
    /// Always eight long, so the grid keeps its cells even if the offer's array is shorter or null.
    /// </summary>
    readonly ItemGame[] shown = new ItemGame[COLUMNS * ROWS];
    readonly UIImage mark;

    public static float heightOf(float cell) => HEAD + ROWS * cell;

    public OfferPanel(UIObject parent, float top, float cell, string owner, Func<long> coins, Action<int> onClick)
    {
        // What the coins and the mark leave for the name: with cells of 28, 112 - 70 - 20 = 22.
        float right = COLUMNS * cell / 2, yHead = top + HEAD / 2, room = 2 * right - W_MONEY - 2 * MARK;
        mTextLib name = Label.left(parent, PlainText.Of(owner), 1 - right, yHead, mUILib.TAHOMA_NEW, Colors.inkMarket, room);
        // Placed by the drawn width of the name, so it follows directly after it.
        mark = mUILib.CreateImage(parent, 2 - right + name.width + MARK / 2, yHead, LoadData.sprLockItem);
        MoneyBox.xu(parent, right - W_MONEY / 2, yHead, W_MONEY, coins);
        grid = new ItemGrid(parent, 0, top + HEAD + ROWS * cell / 2, 2 * right, ROWS * cell, COLUMNS, (place, _) => onClick(place), "offer")
        {
            pitch = cell, look = CellLook.usual with { countsOffered = true },
        };
    }

    public void follow(ItemGame[] items, sbyte state)
    {
        for (int place = 0; place < shown.Length; place++) shown[place] = items?.ElementAtOrDefault(place);
        grid.refresh(shown);
        // No mark while editing, a lock once locked, a tick once accepted.
        mark.Active = state != TradePopupQor.EDITING;
        mUILib.setSprite(mark, mark, state == TradePopupQor.ACCEPTED ? LoadData.sprTick : LoadData.sprLockItem);
    }
}
