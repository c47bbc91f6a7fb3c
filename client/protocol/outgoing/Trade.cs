/*
 * Sends the requests for shops, direct trade and players' stalls. Looking goes through view,
 * buying and selling through ask, and the steps of a trade through choose, except that calling one
 * off uses send. The player's own items are named by slot, those on a stall by item id.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void requestItem(int typeUI) => view(messageSubCommand(REQUEST_ITEM).writeByte(typeUI));

    /// <summary>
    /// At least one is sold: a quantity of 0 or -5 is sent as 1. buyItem has the same lower limit.
    /// </summary>
    public void sellItem(int indexUI, int quantity) =>
        ask(new Message(ITEM_SALE).writeByte(indexUI).writeInt(Math.Max(quantity, 1)));

    /// <summary>
    /// The shop item is looked up at the time of the request, so the answer can be matched to it
    /// even if the shop shows something else by then.
    /// </summary>
    public void buyItem(int typeUI, int indexUI, int quantity) =>
        ask(new Message(ITEM_BUY).writeByte(typeUI).writeByte(indexUI).writeShort(Math.Max(quantity, 1)), about: ShopItemPopup.itemOf(typeUI, indexUI));

    public void tradeInvite(int charId) => choose(new Message(TRADE_INVITE).writeInt(charId));

    public void acceptInviteTrade(int playerMapId) => choose(new Message(TRADE_INVITE_ACCEPT).writeInt(playerMapId));

    public void cancelInviteTrade() => send(new Message(TRADE_INVITE_CANCEL));

    public void tradeItemLock(int coin, ItemGame[] items)
    {
        // The count covers only filled slots and must match the entries the loop writes.
        Message m = new Message(TRADE_LOCK_ITEM).writeInt(coin).writeByte(items.Count(item => item != null));
        foreach (ItemGame item in items)
        {
            if (item == null) continue;
            bool isSingle = item.quantity == 1;
            // A single item is sent with 0 as its number. From a stack of 50 with numberTrade 20,
            // 20 is sent.
            m.writeByte(item.indexUI).writeShort(isSingle ? 0 : item.numberTrade);
        }
        choose(m);
    }

    public void tradeAccept() => choose(new Message(TRADE_ACCEPT));

    public void cancelTrade() => send(new Message(TRADE_CANCEL));

    /// <summary>
    /// The first byte chooses among three requests under one command: 0 opens a player's stall, 1
    /// and 2 belong to the two methods below.
    /// </summary>
    public void requestGianHang(string namePlayer, int indexTab) =>
        view(new Message(REQUEST_GIAN_HANG).writeByte(0).writeUTF(namePlayer).writeByte(indexTab));

    public void requestBanVatPham() => choose(new Message(REQUEST_GIAN_HANG).writeByte(1));

    public void requestListNameGianHang() => send(new Message(REQUEST_GIAN_HANG).writeByte(2));

    public void sendToSaleItem(ItemGame item, int value) => ask(new Message(SEND_ITEM_TO_AUCTION).writeByte(item.indexUI).writeInt(value));

    public void requestItemAuction(int itemId, string nameDaiLy, bool isShown = false) =>
        view(new Message(VIEW_ITEM_GIAN_HANG).writeInt(itemId).writeUTF(nameDaiLy), isShown);

    public void buyItemAuction(int itemId, int number) => ask(new Message(BUY_ITEM_GIAN_HANG).writeInt(itemId).writeInt(number));
}
