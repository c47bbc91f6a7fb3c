/*
 * Fills the side column in one of two ways: the constructor describes the tracks, and showCell
 * replaces that with the rewards of one cell. Both write into the panel words, which clear
 * destroys and makes anew, while the three buttons stay and are shown, hidden or relabelled.
 * Clicks go to the onClick given to the constructor.
 */
using Kessar.Engine;
using static Kessar.PassBattlePopupQor.IActionButton;

namespace Kessar;

/// <summary>The column beside the tracks: describes them, or the rewards of the chosen cell, above the buttons that claim.</summary>
class PassColumn
{
    const int FONT = mUILib.TAHOMA_WHITE;
    const int VIP_TITLE = 0x935D1E, FIRST_LINE = 0xB07A08, OTHER_LINES = 0xC9744A;

    public readonly TextButton claimAll;

    readonly TextButton claimOne, buyLevel;
    readonly PassLayout layout;
    readonly UIObject obj;
    UIObject words;

    static float w => PassLayout.wSide;
    static float hPlate => mUILib.getHeight(LoadData.sprTitlePass[0]);

    public PassColumn(UIObject page, int pass, PassLayout layout, Action<int> onClick)
    {
        this.layout = layout;
        obj = mUILib.CreatePanel(page, (layout.w - w) / 2 - PassLayout.MARGIN, layout.yPanel, w, layout.hRect, "side");
        // Positions count from the panel's centre: yLow sets a button on the bottom edge, and
        // yHigh sets one 3 units above it.
        float wButton = w - 4, h = layout.hButton, yLow = (layout.hRect - h) / 2, yHigh = yLow - h - 3;
        Action all = () => onClick(T_NHAN_QUA), one = () => onClick(T_CLAIM_ONE);
        claimAll = pass == 0 ? TextButton.gift(obj, 0, yLow, mText.nhanQua, all, wButton, h, 1) : TextButton.ok(obj, 0, yLow, mText.nhanQua, all, wButton, h);
        claimOne = pass == 0 ? TextButton.gift(obj, 0, yHigh, "", one, wButton, h, 0) : TextButton.no(obj, 0, yHigh, "", one, wButton, h);
        // Shares its place with claimOne, so the two must not show together.
        buyLevel = TextButton.gift(obj, 0, yHigh, "", () => onClick(T_UP_TO_LEVEL), wButton, h, 0);
        (claimAll.obj.Name, claimOne.obj.Name, buyLevel.obj.Name) = ("claim all", "claim one", "buy level");

        // Creates the first words panel, which describe needs, and hides the buttons that concern
        // a single cell.
        clear();
        foreach (PassTrack track in PassTrack.of(pass)) describe(track);
    }

    void clear()
    {
        words?.Destroy();
        words = mUILib.CreatePanel(obj, 0, 0, w, layout.hRect, "words");
        claimOne.obj.Active = buyLevel.obj.Active = false;
    }

    void createTitle(PassTrack track, float top, string caption)
    {
        UIImage plate = mUILib.CreateImage(words, 0, top + hPlate / 2, LoadData.sprTitlePass[track.type]);
        Label.middle(plate, caption, 0, 0, FONT, track.type == BattleObj.S_NORMAL ? 0xFFFFFF : VIP_TITLE, w - 14);
    }

    // Placed at the height of the track's row.
    void describe(PassTrack track)
    {
        // The normal track, type 0, starts at the top and the VIP track, type 1, in the middle:
        // with hRect = 200, at -100 and 0.
        float top = (track.type - 1) * layout.hRect / 2;
        createTitle(track, top, track.description[0]);
        // The VIP text gives up the height of a button, because claimAll lies at the bottom of its
        // half.
        float h = layout.hRect / 2 - hPlate - 2 - (track.type == BattleObj.S_VIP ? layout.hButton : 0);
        LongText text = new(words, w - 4, static view => mUILib.createFont(view, "", 0, 0, FONT, OTHER_LINES, 0));
        (text.text.text.Align, text.text.text.AlignTop, text.text.text.LineSpacing) = (TextAlign.Left, true, 1);
        text.show(string.Join('\n', track.description.Skip(1).Select(static (line, i) => i == 0 ? $"<color=#{FIRST_LINE:x6}>{line}</color>" : line)), h, h);
        text.setPosition(0, top + hPlate + 1 + h / 2);
    }

    public void showCell(PassTrack track, int index)
    {
        BattleRewardTemplate cell = track.cells[index];
        float top = -layout.hRect / 2;
        clear();
        createTitle(track, top, $"{mText.quaCuaGoiLevel[track.type][^1].TrimEnd()} {cell.unlock}");
        // The height leaves room below the rewards for the two rows of buttons.
        RewardLines.create(words, 0, top + hPlate + 1, w - 6, layout.hRect - hPlate - 2 * layout.hButton - 5, cell.rewards, RewardLines.Style.Pass);

        claimOne.setCaption(mText.nhanQuaDon + cell.unlock);
        claimOne.obj.Active = track.stateOf(index) == BattleObj.T_UNLOCK;
        buyLevel.setCaption($"{mText.buy} Lv.{cell.unlock}");
        // Depends on claimOne being set just before: a level is offered for sale if the cell is
        // ahead and its reward cannot be claimed yet.
        buyLevel.obj.Active = track.isAhead(cell) && !claimOne.obj.Active;
    }
}
