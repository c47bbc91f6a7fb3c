/*
 * Finds the item under the cursor and brings its details into the open window. updateItemInfo
 * records the item in itemFocus, then decides whether to request details, show what is known, or
 * both. requestDetails picks the request that fits the open window, and showDetails picks the
 * popups that receive the item. Other code compares itemFocus to learn whether an item has been
 * through here already.
 */
namespace Kessar;

// The selected item, and the way to its details.
public partial class MapScr
{
    /// <summary>Milliseconds after which the details of a disguise are requested again.</summary>
    const int DISGUISE_DETAILS_MS = 10_000;

    /// <summary>The item in cell <c>indexSelect</c> of a container.</summary>
    public ItemGame getItemFocus(int typeUI)
    {
        // U_BODY reads the character being viewed, who may be another player, while bag and chest
        // are the hero's. The stone views share one array. An unknown type, a missing array or an
        // index out of range gives null.
        ItemGame[] cells = typeUI switch
        {
            ItemGame.U_BAG => Char.itMe().listItemBag,
            ItemGame.U_RUONG => Char.itMe().listItemChest,
            ItemGame.U_BODY => curCharViewInfo?.listItemBody,
            ItemGame.U_CUONGHOA => UpgradePopupQor.listItemUp,
            ItemGame.U_GHEP_NGOC or ItemGame.U_LUYEN_THACH => LuyenDaPopupQor.listItemLuyenDa,
            ItemGame.U_TINH_LUYEN_AO or ItemGame.U_TINH_LUYEN_THU => TachHPPopupQor.arrItemSplit,
            _ => null,
        };
        return cells?.ElementAtOrDefault(indexSelect);
    }

    /// <summary>Shows an item in the open window, and its details once they arrive. An item for sale is shown only with them, since they hold the price.</summary>
    public void updateItemInfo(int typeUI, ItemGame item)
    {
        if (item == null) return;
        // Set before any reply arrives: setSaleKeys compares it with itemSell so as not to ask
        // again on the next tick.
        itemFocus = item;
        indexRow = 0;
        if (typeUI is ItemGame.U_BODY or ItemGame.U_BODY_FASHION) Char.itMe().updateKickOption();

        // A disguise requested at 50,000 gets timeRequest 60,000 and is old from 60,001 on. Other
        // items are requested only while they lack details.
        bool isOld = item.template.type == ItemGame.T_MATNA && GameCanvas.getTime() > item.timeRequest;
        bool isDue = !item.hasDetails || isOld;
        bool isForSale = isShowAuctionBuy || (GameCanvas.currentPop is ShopItemPopup && !item.isTypeUIMe());
        // An own item without details is requested and shown at once; one for sale is requested
        // but not shown yet. An item whose details are present and not old is just shown.
        if (isDue) requestDetails(typeUI, item, isShown: !isForSale);
        if (!isDue || !isForSale) showDetails(typeUI, item);

        // Callers such as offerForItem set left before they call this method, so on these pages
        // their key is taken away again here.
        bool isOnPage = PlayerInfoPopupQor.isPaintInfoMe && indexMenu is >= BagPopupQor.TAB_SKILLS and <= BagPopupQor.TAB_ACCOUNT;
        if (isOnPage || (ClanPopupQor.isPaintClan && indexMenu == 0)) left = right = null;
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
    }

    static void requestDetails(int typeUI, ItemGame item, bool isShown)
    {
        Service service = Service.gI();
        // This holds back only disguises that have details. An item without them stays due, and
        // each further call requests it again.
        item.timeRequest = GameCanvas.getTime() + DISGUISE_DETAILS_MS;
        if (TachHPPopupQor.isOpenTinhluyen || TachHPPopupQor.isOpenDichChuyen) service.requestItemInfo(item.typeUI, item.indexUI, isShown);

        // An auction item is named by its itemId, and an item in the character window by its owner
        // and cell, so curCharViewInfo must be set there.
        if (isShowAuctionBuy) service.requestItemAuction(item.itemId, "");
        else if (GameCanvas.currentPop is not PlayerInfoPopupQor) service.requestItemInfo(typeUI, item.indexUI, isShown);
        else if (item.isBodyFashion()) service.requestItemPlayerFunshion(curCharViewInfo.charID, item.indexUI);
        else service.requestItemPlayer(curCharViewInfo.charID, item.indexUI);
    }

    static void showDetails(int typeUI, ItemGame item)
    {
        PopupQor popup = GameCanvas.currentPop;
        if (popup is LuyenNgocPopupQor or TachHPPopupQor or ChuyenHoaPopupQor or UpgradePopupQor or KhamNgocPopupQor
            or ThaoNgocPopupQor or GotNgocPopupQor or UpgradeWPFSPopupQor) popup.updateItemInfo(item);
        else if (isShowAuctionBuy) GianHangPopupQor.gI().updateItemInfo(item);
        else BagPopupQor.gI().updateItemInfo();

        // The ranges rely on the numeric order of the ItemGame constants: a new or renumbered one
        // between two bounds changes which views count as lists.
        bool isListed = typeUI is (>= ItemGame.U_WEAPON and <= ItemGame.U_RUONG)
            or (>= ItemGame.U_DUOC_PHAM and <= ItemGame.U_THUC_AN_LOCK)
            or (>= ItemGame.U_SHOP and <= ItemGame.U_GIAYNU) or ItemGame.U_FASHION or ItemGame.U_CLANSHOP;
        // This comes on top of the popup updated above. An open trade takes precedence, so a
        // listed item then goes to the trade window instead of the shop list.
        if (typeUI == ItemGame.U_TRADE || (isListed && isShowTrade)) TradePopupQor.gI().updateItemInfo(item);
        else if (isListed) ShopItemPopup.gI().updateItemListInfo(typeUI);
        else if (typeUI == ItemGame.U_LUCKY_SPIN) LatHinhPopupQor.gI().updateItemInfo(item);
    }
}
