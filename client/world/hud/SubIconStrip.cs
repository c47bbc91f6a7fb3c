/*
 * Builds a centred row of icon buttons, each with a caption of one or more lines below it and a
 * badge if a gift is waiting. The caller supplies the action for each type and gets the strip back
 * to place, with keepOnScreen to limit its x. Gifts are checked only while the strip is being
 * built, so a later change needs a new strip.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The row of smaller icons that opens below an icon of the bar.</summary>
public static class SubIconStrip
{
    const float GAP = 7, BADGE_OFFSET = 8, LABEL_GAP = 3;

    // Colours of the captions, by index in the row.
    static readonly (int Text, int Outline)[] colors = [(0xFEFFFD, 0x2B2622), (0x76D6EF, 0x214C9A), (0xFE7F90, 0x931B24), (0xFDE27F, 0x71611C)];

    /// <summary>
    /// The labels go with the types by index, so there must be at least as many of them.
    /// </summary>
    public static UIObject create(UIObject parent, string[][] labels, sbyte[] types, Func<int, IActionQor> actionOf)
    {
        float wCell = mUILib.getWidth(LoadData.sprPk[0]) + GAP, hCell = mUILib.getHeight(LoadData.sprPk[0]);
        UIObject strip = mUILib.CreatePanel(parent, 0, 0, wCell * types.Length, hCell, "subIcon");
        for (int i = 0; i < types.Length; i++)
        {
            // Middle of the cell, counted from the strip's middle: three types stand at -1, 0 and
            // 1 cells.
            float x = wCell * (i + 0.5f - types.Length / 2f);
            UIObject button = mUILib.createButton(strip, x, 0, LoadData.sprPk[types[i]], actionOf(types[i])).rect;
            if (hasGift(types[i])) mUILib.CreateImage(button, BADGE_OFFSET, BADGE_OFFSET, LoadData.sprNew);
            createLabel(button, labels[i], colors[i % colors.Length], wCell, hCell / 2);
        }
        return strip;
    }

    /// <summary>The place nearest to x at which the whole strip is seen.</summary>
    public static float keepOnScreen(UIObject strip, float x)
    {
        // Counted from the middle of the screen: a strip 120 wide on a screen of 200 may move 40
        // either way.
        float reach = (GameCanvas.w - mUILib.getWidth(strip.Size.X)) / 2;
        return Math.Clamp(x, -reach, reach);
    }

    static bool hasGift(int type) => type switch
    {
        MapScr.SUB_PASS => PassBattlePopupQor.gI().checkGiveGift(),
        MapScr.SUB_CHECK_IN => DiemDanhRewardPopupQor.gI().checkGiveGift(),
        _ => false,
    };

    /// <summary>
    /// Stacks the lines downwards from top, placing each by its middle: two lines of height 6 from
    /// 10 stand at 13 and 19.
    /// </summary>
    static void createLabel(UIObject button, string[] lines, (int Text, int Outline) color, float width, float top)
    {
        foreach (string line in lines)
        {
            mTextLib label = mUILib.createFont(button, line, 0, 0, mUILib.ROBOTO_BORDER, color.Text, color.Outline, 1);
            label.fit(width - LABEL_GAP);
            label.setPosition(0, top + label.height / 2);
            label.text.Touchable = true;
            top += label.height;
        }
    }
}
