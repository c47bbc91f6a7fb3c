/*
 * Sends the requests around the pass battle, gifts, rewards, cards, votes and books. Most only
 * pack their arguments into bytes and shorts and leave the waiting to ask or choose. Where a
 * request has an about value, it ties the request to its subject, such as UnderWay.PURCHASE for a
 * purchase.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    /// <summary>
    /// The message order differs from the parameter order: unlockPassBattle(3, 1) writes 1, then 3.
    /// </summary>
    public void unlockPassBattle(int mua, int type) => ask(messageCmdNew(CMD_NEW_UNLOCK_PASS_BATTLE).writeByte(type).writeByte(mua));

    public void buyExpPassBattle(int mua, int type) => ask(messageCmdNew(CMD_NEW_BUY_EXP_PASS_BATTLE).writeByte(type).writeByte(mua));

    /// <summary>
    /// Here, too, mua goes last: the arguments (3, 1, 5) are written as 1, 5, 3.
    /// </summary>
    public void buyLevelPassBattle(int mua, int type, int levelUp) =>
        ask(messageCmdNew(CMD_NEW_BUY_LEVEL_PASS_BATTLE).writeByte(type).writeByte(levelUp).writeByte(mua));

    public void nhanQuaPassBattle(int mua) => ask(messageCmdNew(CMD_NEW_NHAN_QUA_PASS_BATTLE).writeByte(mua));

    /// <summary>
    /// This overload has a command of its own, which names one reward by type and index; the
    /// overload with mua alone names none.
    /// </summary>
    public void nhanQuaPassBattle(int mua, int type, int index) =>
        ask(messageCmdNew(CMD_NEW_NHAN_QUA_ONE_PASS_BATTLE).writeByte(type).writeByte(index).writeByte(mua));

    public void requestHelpPassBattle() => choose(messageCmdNew(CMD_NEW_HELP_PASS_BATTLE));

    public void getTypeRewardGift() => send(messageCmdNew(CMD_NEW_DAY_DIEM_DANH));

    public void getRewardGift(int type) => ask(messageCmdNew(CMD_NEW_NHAN_QUA_DIEM_DANH).writeByte(type));

    public void doBoSung() => ask(messageCmdNew(CMD_NEW_BO_SUNG), about: UnderWay.PURCHASE);

    public void doBuyGoiMuaChung(int type) => ask(messageCmdNew(CMD_NEW_BUY_GOI_MUA_CHUNG).writeByte(type), about: UnderWay.PURCHASE);

    public void getRewardFromListGift(int index) => ask(messageCmdNew(CMD_NEW_GET_REWARD_FROM_GIFT).writeByte(index), movesThings: true);

    /// <summary>
    /// Earnings.shown is read when the request is made, so the request keeps the value of that
    /// moment.
    /// </summary>
    public void rewardPB() => ask(messageInGame(REWARD_PB), about: Earnings.shown);

    public void rewardCT() => ask(messageInGame(REWARD_CT), about: Earnings.shown);

    /// <summary>
    /// The first byte is the current MapScr.indexSelect, which must be set before the call.
    /// </summary>
    public void selectCard(int type) => ask(messageInGame(CMD_LAT_HINH).writeByte(MapScr.indexSelect).writeByte(type));

    public void doVote() => choose(messageCmdNew(CMD_NEW_VOTE));

    public void changeHuyHieu(int type) => choose(messageCmdNew(CMD_CHANGE_HUY_HIEU).writeByte(type));

    public void doUpdateThuCuoiBook(int indexTab, int indexBag, int idBook) =>
        ask(messageCmdNew(CMD_NEW_USE_ITEM_BOOK_EXP).writeByte(indexTab).writeByte(indexBag).writeShort(idBook));

    public void doUseHuyHieuBook(int idBook) => choose(messageCmdNew(CMD_NEW_USE_HUY_HIEU_BOOK).writeShort(idBook));

    public void doUnlockBook(int idBook) => ask(messageCmdNew(CMD_NEW_UNLOCK_BOOK).writeShort(idBook));
}
