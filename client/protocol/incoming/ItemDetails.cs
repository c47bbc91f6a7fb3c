/*
 * Completes items with details such as prices, options and remaining life, for the hero's own
 * containers, shops, another character's equipment and the stall market. Each of the three entry
 * points first finds the item, because its kind or place decides which fields the message
 * contains. It then writes into the existing object, so whatever refers to it sees the new values,
 * and finally refreshes the window that shows it.
 */
namespace Kessar;

// Details of items, requested when the player looks at them. The answers complete the item in its slot and refresh the window that shows it.
public partial class GlobalMessage
{
    public static void requestItemInfo(Message msg)
    {
        ReaderQor r = msg.reader();
        sbyte typeUI = r.readByte();
        int slot = r.readIndex();
        Out.printLine3($"REQUEST_ITEM_INFO: {typeUI}   {slot}");
        // While a gem is fed, typeUI is ignored unless the bag slot is empty. Without an item the
        // remaining fields cannot be interpreted, so reading stops here.
        if ((itemToFeed(slot) ?? itemAt(typeUI, slot)) is not { } item)
        {
            Out.printError($"container {typeUI} holds no item at {slot}");
            return;
        }

        item.isLock = r.readBool();
        item.expires = readLife(r);
        // The item's place decides which prices follow: one sale price for the hero's own items,
        // three purchase prices in shops, none elsewhere.
        if (item.isTypeUIMe()) item.saleCoinLock = r.readInt();
        else if (item.isTypeUIShop() || item.isTypeUIShopLock() || item.isTypeUIStore() || item.isTypeUIBook() || item.isTypeUIFashion())
        {
            item.buyCoin = r.readInt();
            item.buyCoinLock = r.readInt();
            item.buyGold = r.readInt();
        }
        if (item.isTypeBody() || item.isTypeMounts() || item.isBodyFashion() || item.isTypeGem())
        {
            item.sys = r.readByte();
            // Parameters are ints here but shorts in the two methods below. Those need a lambda,
            // since a method that returns short does not convert to Func<int>.
            item.options = readOptions(r, r.readByte(), r.readInt);
            if (item.isTypeGem())
            {
                item.exp = r.readInt();
                item.upgrade = ItemGame.getLevelGem(item.exp);
            }
        }
        else if (r.available() > 0) item.spr = new DataReader(r).readSprite();

        // This has to follow the reading of the options, which have just changed for a worn item.
        if (typeUI is ItemGame.U_BODY or ItemGame.U_BODY_FASHION) Char.itMe().updateKickOption();
        refreshItem(typeUI, item);
    }

    /// <summary>Receives the details of an item that another character wears.</summary>
    public static void requestItemPlayer(Message msg)
    {
        ReaderQor r = msg.reader();
        bool isFashion = r.readBool();
        int slot = r.readIndex();
        // The message does not say whose item it is; the character being viewed is assumed.
        Char viewed = MapScr.curCharViewInfo;
        ItemGame item = (isFashion ? viewed.listItemFushion : viewed.listItemBody)?[slot];
        // The window may show another character by now, even the hero.
        if (item == null || viewed == Char.itMe()) return;

        item.expires = readLife(r);
        item.saleCoinLock = r.readInt();
        item.sys = r.readByte();
        item.options = readOptions(r, r.readShort(), () => r.readShort());
        PlayerInfoPopupQor.gI().updateItemInfo(item);
    }

    /// <summary>Receives the details of a listing in the stall market.</summary>
    public static void viewItemAuction(Message msg)
    {
        ReaderQor r = msg.reader();
        int itemId = r.readInt();
        // The listing may be gone, or no list loaded yet; the answer is then ignored.
        if (Array.Find(MapScr.arrItemStands ?? [], stand => stand.item.itemId == itemId) is not { item: var item }) return;

        item.typeUI = ItemGame.U_MUA_VAT_PHAM;
        // The message contains no remaining life. Zero would mean that the details are missing, so
        // the item is marked as lasting.
        item.expires = ItemGame.FOR_EVER;
        item.saleCoinLock = r.readInt();
        if (item.isTypeBody() || item.isTypeGem() || item.isTypeMounts() || item.isTypeVkFashion())
        {
            item.upgrade = r.readByte();
            item.sys = r.readByte();
            item.options = readOptions(r, r.readShort(), () => r.readShort());
        }
        GianHangPopupQor.gI().updateItemInfo(item);
    }

    internal static List<ItemOption> readOptions(ReaderQor r, int count, Func<int> readParam)
    {
        List<ItemOption> options = [];
        // Each option is an id byte followed by its parameter, and the arguments are evaluated in
        // that order. A count of 0 gives an empty list, not null.
        for (; count > 0; count--) options.Add(new(r.readUnsignedByte(), readParam()));
        return options;
    }

    /// <summary>
    /// Returns null for an empty slot or a container that is not loaded. The clan's items ignore
    /// the slot and use the selected index, and types without a case are left to the shop window.
    /// </summary>
    static ItemGame itemAt(sbyte typeUI, int slot) => typeUI switch
    {
        ItemGame.U_BAG => inBag(slot),
        ItemGame.U_CLAN => Char.clan.listItem[MapScr.indexSelect],
        ItemGame.U_RUONG => Char.itMe().listItemChest?[slot],
        ItemGame.U_BODY => Char.itMe().listItemBody?[slot],
        ItemGame.U_BODY_FASHION => Char.itMe().listItemFushion?[slot],
        ItemGame.U_TRADE => TradePopupQor.listItemGiaoDichOrder?[slot],
        _ => ShopItemPopup.itemOf(typeUI, slot),
    };

    /// <summary>While a gem is fed, every slot is one of the bag.</summary>
    static ItemGame itemToFeed(int slot) => GameCanvas.currentPop is LuyenNgocPopupQor ? Char.itMe().listItemBag[slot] : null;

    static void refreshItem(sbyte typeUI, ItemGame item)
    {
        PopupQor popup = GameCanvas.currentPop;
        switch (typeUI)
        {
            case ItemGame.U_TRADE:
            // The condition belongs to this label alone: a trade item always refreshes the trade
            // window, the hero's own items only while it is shown. This case must stay before the
            // next one, which takes the same types without a condition.
            case ItemGame.U_BAG or ItemGame.U_BODY or ItemGame.U_BODY_FASHION when MapScr.isShowTrade:
                TradePopupQor.gI().updateItemInfo(item);
                break;
            case ItemGame.U_BAG or ItemGame.U_BODY or ItemGame.U_BODY_FASHION:
                if (popup is ShopItemPopup shop) shop.followDetails();
                else if (popup is BagPopupQor bag) bag.updateItemInfo();
                else if (popup is ChuyenHoaPopupQor or BanVatPhamPopupQor or UpgradePopupQor or UpgradeWPFSPopupQor or TachHPPopupQor
                    or KhamNgocPopupQor or ThaoNgocPopupQor) popup.updateItemInfo(item);
                break;
            // Every type not handled above counts as a shop's. Clan items get no refresh in this
            // switch, only the calls after it.
            case not ItemGame.U_CLAN:
                ShopItemPopup.gI().updateItemListInfo(typeUI);
                break;
        }
        // These windows are told for any container, as itemToFeed may have found the item in the
        // bag whatever typeUI says.
        if (popup is TrucTinhLuyenPopupQor or LuyenNgocPopupQor or GotNgocPopupQor) popup.updateItemInfo(item);
        popup?.onItemKnown(item);
    }
}
