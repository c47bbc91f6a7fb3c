/*
 * Shows ladders of gifts on side tabs, built from the progress arrays in MapScr and the gift
 * templates in ManagerDataGame. init opens the window, settles on a tab that has gifts and calls
 * clickTab, which discards the old page and builds the next one through addLadder. Claims,
 * make-ups and bundle purchases go out as Service requests and change nothing here by themselves.
 * New progress has to be in MapScr before refeshDiemDanhHieu redraws a ladder from it. Progress is
 * the index of the last tier reached or claimed, with -1 for none.
 */
using Kessar.Engine;
using static Kessar.RewardGiftTemplateQor;

namespace Kessar;

/// <summary>The reward centre: seven ladders of gifts on three tabs.</summary>
public partial class DiemDanhRewardPopupQor : MapViewPopup, IActionListenerQor
{
    const int TAB_BEGINNER = 0, TAB_THANKS = 1, FIRST_TAB_ICON = 27;
    /// <summary>
    /// The id of a purchase is BUY_FIRST_BUNDLE plus the index of the bundle, so 1003 buys the
    /// second one. Numbers from 1002 upwards are therefore taken.
    /// </summary>
    const int NO = 1000, MAKE_UP = 1001, BUY_FIRST_BUNDLE = 1002;
    const int REMARK = 0x5D6578, PULSE_DEPTH = 20;

    /// <summary>
    /// The place of a row is the tab's number, which also picks its caption, title and icon, so
    /// these have to keep the same order.
    /// </summary>
    static readonly int[][] groupsOfTab = [[T_DIEM_DANH, T_THANG_CAP], [T_NAP, T_TIEU_PHI, T_ONLINE], [T_CUONG_HOA, T_TAN_THU]];

    public static DiemDanhRewardPopupQor me;

    public static DiemDanhRewardPopupQor gI() => me ??= new();

    public int w = 370, h, wCell, hCell;

    /// <summary>The tab, which is kept from one opening to the next.</summary>
    public int indexTab;
    public int countG, dirG = 1;

    readonly List<Ladder> ladders = [];
    WindowFrame frame;
    UIObject page, objBoSung;
    bool isCompact;

    float wPopup => Ladder.widthOf(wCell);
    float hScroll => hCell + (isCompact ? 5 : 10);

    /// <summary>The height of a page with two ladders.</summary>
    float hRect => 2 * hCell + (isCompact ? 20 : 40);

    /// <summary>
    /// A missing or too short array gives -1, because a comparison with a null length is false.
    /// </summary>
    static int reachedOf(int group) => group < MapScr.indexRewardGift?.Length ? MapScr.indexRewardGift[group] : -1;
    static int claimedOf(int group) => group < MapScr.indexDaNhanRewardGift?.Length ? MapScr.indexDaNhanRewardGift[group] : -1;

    /// <summary>The highest open tier. In a bundle it depends on the number of buyers.</summary>
    int shownReachedOf(int group) => group < T_CUONG_HOA ? reachedOf(group) : getOnlockGoiMuaChung(group - T_CUONG_HOA);

    public bool checkGiveGift()
    {
        // Relies on T_TAN_THU being the highest group number.
        for (int group = 0; group <= T_TAN_THU; group++)
            if (claimedOf(group) < reachedOf(group)) return true;
        return false;
    }

    public void init()
    {
        // Without progress from the server no window opens at all.
        if (MapScr.indexRewardGift == null) return;
        LoadData.initSprPassB();
        measure();
        frame = openWindow("DanhHieuRewardPopup", w, h, "", closePopup, y: 8, border: LoadData.sprBgPopup);
        float roomForTabs = (GameCanvas.w - w) / 2f - mUILib.getWidth(LoadData.sprTab[1]) - 2;
        // Moves the window left when the tabs on its right side would leave the screen. With a
        // margin of 15 and tabs 30 wide, 15 - 30 - 2 gives a shift of -17.
        mUILib.setPosition(frame.obj, Math.Min(roomForTabs, 0), 8);

        // Tabs without gifts are left out, so a place in the column is not a tab number: with tabs
        // 0 and 2, place 1 means tab 2.
        int[] tabs = [.. Enumerable.Range(0, groupsOfTab.Length).Where(tab => groupsOfTab[tab].Any(group => Ladder.giftsOf(group).Length > 0))];
        if (!tabs.Contains(indexTab)) indexTab = tabs.FirstOrDefault();
        SideTabs column = new(frame.obj, w / 2, 20 - h / 2,
            [.. tabs.Select(tab => new SideTabs.Tab(mText.TAB_REWARD[tab], LoadData.SprIconTab[FIRST_TAB_ICON + tab]))], place => clickTab(tabs[place]));
        column.select(Array.IndexOf(tabs, indexTab));
        clickTab(indexTab);
        // The page already stands by now, drawn from the progress known before this request.
        Service.gI().getTypeRewardGift();
    }

    void measure()
    {
        (wCell, hCell) = ((int)mUILib.getWidth(LoadData.sprButPassB[0]), (int)mUILib.getHeight(LoadData.sprButPassB[0]));
        // Cells 60 high give a window of 230. If the screen is no higher than that, the cells
        // shrink to 50 and the window to 2 * 50 + 100 = 200.
        h = 2 * hCell + 110;
        isCompact = h >= GameCanvas.h;
        if (!isCompact) return;
        (wCell, hCell) = (wCell - 5, hCell - 10);
        h = 2 * hCell + 100;
    }

    public void clickTab(int tab)
    {
        indexTab = tab;
        frame.setTitle(mText.rewardGift[tab]);
        page?.Destroy();
        // The ladders belong to the page just destroyed, and update would go on tinting their
        // cells if they stayed in the list.
        ladders.Clear();
        page = mUILib.CreatePanel(frame.body, 0, 0, w, h, "objPopupTab " + tab);
        if (tab == TAB_BEGINNER) createBeginnerPage();
        else if (tab == TAB_THANKS) createThanksPage();
        else createBundlePage();
    }

    void createBeginnerPage()
    {
        // The two ladders sit a quarter of hRect above and below the middle. With cells 60 high
        // they are 70 high at -40 and 40, which leaves a gap of 10.
        addLadder(T_DIEM_DANH, -hRect / 4, hScroll);
        addLadder(T_THANG_CAP, hRect / 4, hScroll);
        Label.left(page, mText.quanNhapMon, -wPopup / 2, -hRect / 2 - 8, mUILib.TAHOMA_WHITE, REMARK, wPopup);
        if (isCheckedInToTheEnd) return;

        objBoSung = mUILib.CreatePanel(page, -wPopup / 2, hRect / 2 + 11, 0, 0, "objBoSung");
        TextButton.no(objBoSung, wBut / 2, 0, mText.boSung, askMakeUp);
        string[] lines = ManagerDataGame.textDesBoSung ?? [];
        foreach ((int i, string line) in lines.Index())
            Label.left(objBoSung, line, wBut + 6, 10 * (i + 0.5f - lines.Length / 2f), mUILib.TAHOMA_WHITE, REMARK, wPopup - wBut - 6);
    }

    /// <summary>
    /// Compares with the index of the last day. Without any gifts this is -1 &gt;= -1, so the
    /// make-up button is not offered then either.
    /// </summary>
    static bool isCheckedInToTheEnd => reachedOf(T_DIEM_DANH) >= Ladder.giftsOf(T_DIEM_DANH).Length - 1;

    void createThanksPage()
    {
        float hRow = hCell + (isCompact ? 3 : 5);
        // Row - 1 centres exactly three ladders: a row height of 65 puts them at -66, 1 and 68.
        foreach ((int row, int group) in groupsOfTab[TAB_THANKS].Index()) addLadder(group, (hRow + 2) * (row - 1) + 1, hRow);
    }

    Ladder addLadder(int group, float y, float hRow, float inset = 0)
    {
        Ladder ladder = new(page, y, group, wCell, hCell, hRow, () => claim(group), _ => unchoose(), inset);
        // The cells have to exist before the ladder joins the list, since update reaches for them
        // there.
        ladder.show(shownReachedOf(group), claimedOf(group));
        ladders.Add(ladder);
        return ladder;
    }

    /// <summary>
    /// Runs over the whole page, so that a choice in one ladder ends the choice in another. The
    /// title is reset to that of the group, because setTitle also accepts other entries.
    /// </summary>
    void unchoose()
    {
        foreach (Ladder ladder in ladders)
        {
            ladder.unchoose();
            ladder.setTitle(ladder.group);
        }
    }

    /// <summary>
    /// Null while the window is closed, when the list may still hold ladders of its last page.
    /// </summary>
    Ladder ladderOf(int group) => objBg == null ? null : ladders.Find(ladder => ladder.group == group);

    public void refeshDiemDanhHieu(int type)
    {
        if (type == T_DIEM_DANH && isCheckedInToTheEnd) objBoSung?.Destroy();
        ladderOf(type)?.show(shownReachedOf(type), claimedOf(type));
    }

    public override void update()
    {
        foreach (Ladder ladder in ladders) ladder.pulse(reachedOf(ladder.group), claimedOf(ladder.group), 1 - countG / 256f);
        countG += dirG;
        // The counter runs from 0 to 21 and back in 42 updates, so green moves between 1 and 1 -
        // 21/256, about 0.92.
        if (countG is > PULSE_DEPTH or <= 0) dirG = -dirG;
    }

    void claim(int group)
    {
        if (claimedOf(group) >= shownReachedOf(group)) GameCanvas.startOKDlg(mText.khongCoQua);
        else Service.gI().getRewardGift(group);
    }

    void askMakeUp() => askPrice(mText.boSungDiemDanh, LUONG_BO_SUNG, MAKE_UP);

    void askPrice(string question, int price, int yes) =>
        GameCanvas.startY_NDlg($"{question}{GameCanvas.getMoneys(price)} {mText.LUONG}{mText.dauHoi}", this, yes, new(price), NO, null);

    /// <summary>The answers carry the price that the question named.</summary>
    public void performAction(int idAction, mObjectQor p)
    {
        // Closes the question first, as the next lines may open a dialog of their own. NO has to
        // return before p is read, because it comes with null.
        GameCanvas.endDlg();
        if (idAction == NO) return;
        if (Char.itMe().luong < p.iValue) GameCanvas.startOKDlg($"{mText.khongDuTien}{GameCanvas.getMoneys(p.iValue)} {mText.LUONG}");
        else if (idAction == MAKE_UP) Service.gI().doBoSung();
        else Service.gI().doBuyGoiMuaChung(idAction - BUY_FIRST_BUNDLE);
    }

    public void boSungFinish() => celebrate(T_DIEM_DANH);

    void celebrate(int group)
    {
        // The sound plays on any tab, the sparks only where the ladder is on the page.
        MySound.playSound(MySound.S_UNLOCK, 1);
        if (ladderOf(group) is { } ladder) RewardSlots.sparkle(ladder.panel, "effUnlock");
    }

    /// <summary>Forgets the progress, since the next character has its own.</summary>
    public static void forget() =>
        (MapScr.indexRewardGift, MapScr.indexDaNhanRewardGift, countPlayerMuaChung, maxMuaChung, IDGoiMuaChung) = (null, null, null, null, null);
}
