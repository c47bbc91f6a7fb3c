/*
 * Turns clicks into requests, and the server's answers into changes of the passes and the window.
 * An unlock is asked about at once, with the track's price. Buying experience or levels takes two
 * rounds: clickButton requests the price with ASK_PRICE, the answer with PRICE leads to a
 * question, performAction sends BUY, and the answer with BUY is celebrated. Claims are marked when
 * their answer arrives.
 */
using static Kessar.PassBattlePopupQor.IActionButton;

namespace Kessar;

// Requests by the buttons, and the server's answers. While the window is closed, an answer changes only the passes.
public partial class PassBattlePopupQor
{
    /// <summary>The steps of buying experience or levels.</summary>
    public const int ASK_PRICE = 0, PRICE = 1, BUY = 2;

    /// <summary>Codes of the answers to questions. Those for the second pass follow those for the first.</summary>
    const int NO = 1000, UNLOCK_NORMAL = 1001, UNLOCK_VIP = 1002, BUY_EXP = 1003, BUY_LEVEL = 1004, ANSWERS_A_PASS = 4;

    public void clickButton(int mua, int t)
    {
        switch (t)
        {
            case T_CLOSE: closePopup(); break;
            case T_UNLOCK_NORMAL or T_UNLOCK_NORMAL_MUA_2: askUnlock(new(mua, BattleObj.S_NORMAL)); break;
            case T_UNLOCK_VIP or T_UNLOCK_VIP_MUA_2: askUnlock(new(mua, BattleObj.S_VIP)); break;
            case T_BUY_EXP: Service.gI().buyExpPassBattle(mua, ASK_PRICE); break;
            case T_NHAN_QUA: claimAll(mua); break;
            // Needs an open page with a chosen cell; a negative index means none. The request
            // names the cell's level, not its index.
            case T_UP_TO_LEVEL when pageOf(mua) is { index: >= 0 } page:
                Service.gI().buyLevelPassBattle(mua, ASK_PRICE, page.trackFocus.cells[page.index].unlock);
                break;
            case T_CLAIM_ONE when pageOf(mua) is { index: >= 0 } page:
                Service.gI().nhanQuaPassBattle(mua, page.trackFocus.type, page.index);
                break;
            case T_HELP: Service.gI().requestHelpPassBattle(); break;
            case T_CLOSE_HELP: objBgHelp?.Destroy(); break;
        }
    }

    /// <summary>
    /// The answer's code is built from the type, so S_NORMAL must be 0 and S_VIP 1 for
    /// performAction to read it back.
    /// </summary>
    void askUnlock(PassTrack track) =>
        ask($"{mText.unlockPassBattle[track.type]}{GameCanvas.getMoneys(track.price)} {mText.LUONG}", track.pass, UNLOCK_NORMAL + track.type, track.price);

    /// <summary>Asks a question. The answer carries the price or level that was named.</summary>
    void ask(string question, int mua, int yes, int named) =>
        GameCanvas.startY_NDlg(question, this, yes + ANSWERS_A_PASS * mua, new(named), NO, null);

    public void performAction(int idAction, mObjectQor p)
    {
        // The question is closed first, because unlock may open a new dialog that a later endDlg
        // would close again.
        GameCanvas.endDlg();
        if (idAction == NO) return;
        // Undoes the sum made in ask: for 1007, (1007 - 1001) / 4 = 1 is the second pass, and 1007
        // - 4 = 1003 is BUY_EXP.
        int mua = (idAction - UNLOCK_NORMAL) / ANSWERS_A_PASS;
        switch (idAction - ANSWERS_A_PASS * mua)
        {
            case UNLOCK_NORMAL: unlock(mua, BattleObj.S_NORMAL, p.iValue); break;
            case UNLOCK_VIP: unlock(mua, BattleObj.S_VIP, p.iValue); break;
            case BUY_EXP: Service.gI().buyExpPassBattle(mua, BUY); break;
            case BUY_LEVEL: Service.gI().buyLevelPassBattle(mua, BUY, p.iValue); break;
        }
    }

    static void unlock(int mua, int type, int price)
    {
        // Compares with the price named in the question; with too little luong, no request is
        // sent.
        if (Char.itMe().luong < price) GameCanvas.startOKDlg($"{mText.khongDuTien}{GameCanvas.getMoneys(price)} {mText.LUONG}");
        else Service.gI().unlockPassBattle(mua, type);
    }

    public void unlockSuccess(int type, int mua)
    {
        MySound.playSound(MySound.S_UNLOCK, 1);
        pageOf(mua)?.rows[type == BattleObj.S_NORMAL ? BattleObj.S_NORMAL : BattleObj.S_VIP].celebrateUnlock();
    }

    /// <summary>
    /// The question names the level after the current one. A pass beyond the end of levelPassBattle
    /// counts as 0, which gives 1.
    /// </summary>
    public void buyExp(int mua, int type, int luong) =>
        goOnBuying(mua, type, luong, MapScr.levelPassBattle.ElementAtOrDefault(mua) + 1, mText.buyExpPassBattle, BUY_EXP);

    public void buyLevel(int mua, int type, int luong, int levelUp) => goOnBuying(mua, type, luong, levelUp, mText.buyLevelPassBattle, BUY_LEVEL);

    void goOnBuying(int mua, int step, int price, int level, string[] words, int yes)
    {
        if (pageOf(mua) is not { } page) return;
        string question = $"{words[0]}{level}{words[1]}{GameCanvas.getMoneys(price)} {mText.LUONG}";
        // The level travels with the question, so that performAction can send it back for
        // BUY_LEVEL.
        if (step == PRICE) News.showQuestion(question, () => ask(question, mua, yes, level));
        if (step != BUY) return;
        MySound.playSound(MySound.S_UNLOCK, 1);
        page.celebrateLevel();
    }

    void claimAll(int mua)
    {
        if (!checkQua(mua))
        {
            GameCanvas.startOKDlg(mText.khongCoQua);
            return;
        }
        Service.gI().nhanQuaPassBattle(mua);
        pageOf(mua)?.column.claimAll.setCaption(mText.xinCho);
    }

    public void nhanQua(bool isOk, int mua)
    {
        // The inner loop relies on markClaimed moving firstGift on until it is negative. If isOk
        // is false nothing is marked, but the display is still refreshed.
        foreach (PassTrack track in PassTrack.of(mua))
            while (isOk && track.firstGift >= 0) track.markClaimed(track.firstGift);
        showClaimed(mua);
    }

    public void nhanQua(int type, int index, int mua)
    {
        // This track is a temporary object, so its mark has to land in the pass data that the
        // page's cells are refreshed from.
        new PassTrack(mua, type).markClaimed(index);
        showClaimed(mua);
    }

    void showClaimed(int mua)
    {
        pageOf(mua)?.refreshCells();
        // Runs even when the window is closed and pageOf gives null, since MapScr has its own
        // display of gifts.
        MapScr.gI().refreshNewGift();
    }

    /// <summary>
    /// Ties a button to its pass and kind, so that its click ends in clickButton.
    /// </summary>
    public class IActionButton(PassBattlePopupQor me, int mua, int t) : IActionQor
    {
        public const int T_CLOSE = 0, T_UNLOCK_NORMAL = 1, T_UNLOCK_VIP = 2, T_BUY_EXP = 3, T_NHAN_QUA = 4, T_UP_TO_LEVEL = 5,
            T_HELP = 6, T_CLOSE_HELP = 7, T_CLAIM_ONE = 8, T_UNLOCK_NORMAL_MUA_2 = 10, T_UNLOCK_VIP_MUA_2 = 11;

        /// <summary>The unlock buttons, by the key of the track.</summary>
        public static readonly int[] unlockKinds = [T_UNLOCK_NORMAL, T_UNLOCK_VIP, T_UNLOCK_NORMAL_MUA_2, T_UNLOCK_VIP_MUA_2];

        public void performAction() => me.clickButton(mua, t);
    }
}
