/*
 * Builds the cell of one tier and the marks on it. create makes the clickable cell with its reward
 * slots, and the caller then adds the band, the ticks and the focus frame as children. Their
 * places are worked out from the cell's current size, so it has to have its final size by then.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A step of a ladder or of a pass's track: its rewards under a band, and its marks. Style 0 is violet, 1 gold.</summary>
public static class TierCell
{
    const int BAND_Y = 7, MARK_INSET = 8;

    public static UIImage create(UIObject row, float x, float w, float h, int style, IReadOnlyList<RewardObj> rewards, Action onClick)
    {
        UIImage cell = mUILib.createButton(row, x, 0, w, h, LoadData.sprButPassB[style], new Call(onClick));
        cell.Get<ImageClickButton>().image = null;
        // Narrows the slots where two columns would not fit: a cell 45 wide allows (45 - 5) / 2 =
        // 20 for each.
        float slot = Math.Min(mUILib.getWidth(LoadData.sprBorderPassB[style]), (w - 5) / 2);
        RewardSlots.createGrid(cell, 3, slot, slot, LoadData.sprBorderPassB[style], rewards, RewardSlots.small with { wSlot = slot });
        return cell;
    }

    public static UIImage addBand(UIObject cell, int style)
    {
        Sprite band = LoadData.sprBgLv[style];
        return mUILib.CreateImage(cell, 0, BAND_Y - heightOf(cell) / 2, widthOf(cell) - 2, mUILib.getHeight(band), band);
    }

    public static void markReached(UIObject cell, bool isClaimed)
    {
        float x = widthOf(cell) / 2 - MARK_INSET, y = heightOf(cell) / 2 - MARK_INSET;
        mUILib.CreateImage(cell, x, y, LoadData.sprCheckPassB[0]);
        // The second tick lies at the same place as the first and covers it.
        if (isClaimed) mUILib.CreateImage(cell, x, y, LoadData.sprCheckPassB[1]).Name = "claimed";
    }

    /// <summary>
    /// Returns the frame because the caller has to destroy it when the choice ends.
    /// </summary>
    public static UIImage addFocus(UIObject cell) => mUILib.CreateImage(cell, 0, 0, widthOf(cell), heightOf(cell), LoadData.sprButPassB[2]);

    static float widthOf(UIObject cell) => mUILib.getWidth(cell.Width);
    static float heightOf(UIObject cell) => mUILib.getWidth(cell.Height);
}
