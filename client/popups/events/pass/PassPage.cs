/*
 * Builds one page of the pass window and keeps it in step with the progress held in MapScr. The
 * constructor lays out the experience gauge, the level badge, the buy button, the rows and the
 * column, then calls refresh to fill them. A click on a cell reaches clickCell, which stores the
 * choice and hands it to the rows and the column; refreshCells replays that choice after
 * redrawing. celebrateLevel enlarges the level number and update eases it back.
 */
using Kessar.Engine;
using static Kessar.PassBattlePopupQor.IActionButton;

namespace Kessar;

/// <summary>One pass: its level above, its two tracks, and the chosen cell.</summary>
class PassPage
{
    const int EXPIRY = 0x5C5F72, HINT = 0x97805F, LEVEL = 0xFFF7D2, LEVEL_OUTLINE = 0xE74F20;

    // A new level appears twice as large, and loses this share of the excess in a second.
    const float LEVEL_SWELL = 2, LEVEL_EASE = 5;

    public readonly UIObject obj;
    public readonly PassRow[] rows;
    public readonly PassColumn column;

    /// <summary>The cell that was clicked last; -1 before the first click.</summary>
    public int index { get; private set; } = -1;
    /// <summary>
    /// Means something only once index is 0 or more; until then it is the default struct.
    /// </summary>
    public PassTrack trackFocus { get; private set; }

    readonly int pass;
    readonly Gauge exp;
    readonly UIImage badge;
    readonly mTextLib textLevel;

    /// <summary><c>onClick</c> gets the kind of the button.</summary>
    public PassPage(UIObject window, int pass, PassLayout layout, Action<int> onClick)
    {
        this.pass = pass;
        (float w, float h) = (layout.w, layout.h);
        obj = mUILib.CreatePanel(window, 0, 0, w, h, "objPopupTab " + pass);
        Label.left(obj, BattleRewardTemplate.desExpire?.ElementAtOrDefault(pass) ?? "", 20 - w / 2, 21 - h / 2, mUILib.TAHOMA_WHITE, EXPIRY, w - 60);

        float yBar = (layout.yPanel - layout.hRect / 2 + 28 - h / 2) / 2;
        exp = new(obj, 115 - w / 2, yBar, LoadData.sprBarPassB[1], LoadData.sprBarPassB[0]);
        badge = mUILib.CreateImage(exp.obj, -mUILib.getWidth(LoadData.sprBarPassB[2]) / 2 - 65, 0, LoadData.sprBarPassB[2]);
        textLevel = mUILib.createFont(badge, "", 0, 0, mUILib.TAHOMA_BORDER_Red, LEVEL, LEVEL_OUTLINE, 1);
        textLevel.trans.Name = "level";

        const float W_BUY = 55, BAR_END = 190;
        // xBuy is the button's centre, which puts its right edge MARGIN + 2 inside the page. The
        // hints are anchored 33 further left, 5.5 clear of the button's left edge (33 - 55 / 2).
        float xBuy = (w - W_BUY) / 2 - PassLayout.MARGIN - 2, xHint = xBuy - 33;
        TextButton.no(obj, xBuy, yBar + 1, $"{mText.buy} {mText.level}", () => onClick(T_BUY_EXP), W_BUY, layout.hButton).obj.Name = "buy exp";
        foreach ((int i, string line) in mText.datDiemKinhNghiem.Index())
            Label.right(obj, line, xHint, yBar + 10 * i - 5, mUILib.TAHOMA_WHITE, HINT, xHint + w / 2 - BAR_END);

        UIImage panel = mUILib.CreateImageSliced(obj, (layout.wPanel - w) / 2 + PassLayout.MARGIN, layout.yPanel, layout.wPanel, layout.hRect + 4, LoadData.sprBgGift);
        panel.Name = "objPopup" + pass;
        mUILib.CreateImage(panel, (layout.wCard - layout.wPanel) / 2 + 2, 0, layout.wCard, layout.hCard, LoadData.sprBgPass);
        rows = Array.ConvertAll(PassTrack.of(pass), track =>
            new PassRow(panel, track, layout, cell => clickCell(track, cell), () => onClick(unlockKinds[track.key])));
        column = new(obj, pass, layout, onClick);
        // Must come after rows and column are assigned, because it draws through both.
        refresh();
    }

    public void refresh()
    {
        refreshCells();
        column.claimAll.obj.Active = PassBattlePopupQor.checkQua(pass);
        (short gathered, short whole) = (MapScr.expPassBattle[pass], MapScr.expMaxPassBattle[pass]);
        exp.set(gathered, whole, $"{gathered}/{whole}");
        textLevel.setText($"{MapScr.levelPassBattle[pass]}");
    }

    public void refreshCells()
    {
        foreach (PassRow row in rows) row.show();
        // Repeats the last choice so that the frame and the column match the redrawn cells. The
        // upper bound covers a track that now has fewer cells than when it was clicked.
        if (index >= 0 && index < trackFocus.cells.Length) clickCell(trackFocus, index);
    }

    void clickCell(PassTrack track, int cell)
    {
        (trackFocus, index) = (track, cell);
        // The other row gets -1, so at most one cell of the page is framed.
        foreach (PassRow row in rows) row.frame(row.track == track ? cell : -1);
        column.showCell(track, cell);
    }

    public void celebrateLevel()
    {
        refresh();
        // Set after refresh has written the new number; update then shrinks it.
        textLevel.trans.ScaleX = textLevel.trans.ScaleY = LEVEL_SWELL;
        RewardSlots.sparkle(badge, "effUpLevel");
    }

    public void update()
    {
        // A server may refuse a claim in a line of text alone.
        if (UnderWay.request == null) column.claimAll.setCaption(mText.nhanQua);
        UIObject level = textLevel.trans;
        // With a Delta of 0.02 the factor is 0.1, so 2 becomes 1.9 and then 1.81. Math.Min stops a
        // long frame from carrying the scale below 1.
        if (level.ScaleX > 1) level.ScaleX = level.ScaleY = float.Lerp(level.ScaleX, 1, Math.Min(1, Clock.Delta * LEVEL_EASE));
    }
}
