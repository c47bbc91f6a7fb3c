using Kessar.Engine;

namespace Kessar;

/// The panel that describes an item, beside the window that shows it.
public partial class PopupQor
{
    /// The panel's foot, where its button stands.
    const int FOOT = 30;

    /// The first call fixes the panel's place, and its button, until the window closes.
    public virtual void updateItemInfo(ItemGame item, float x, float y, IActionQor actionBut)
    {
        if (objBg == null) return;
        if (isConversionPreview(item)) item = item.viewNext(MapScr.arrItemConvert[0].upgrade);
        // The stall market has written the first rows itself.
        if (item.typeUI != ItemGame.U_MUA_VAT_PHAM)
        {
            listText.Clear();
            yPaint = 0;
        }
        (xSub0, wRectPopupInfo) = (8, wPopupInfo);
        if (objPopupInfo == null) createItemInfo(x, y, actionBut);
        objPopupInfo.Active = true;
        textButInfo?.setText(captionItemInfo() ?? textButInfo.strText);

        if (ClanPopupQor.isPaintClan && MapScr.indexMenu == 0)
        {
            if (Char.clan == null) return;
            foreach (string line in mText.CLAN_ITEM[Char.clan.itemLevel]) addLine(line, mUILib.TAHOMA_WHITE, 0);
        }
        else addItem(item);

        PopupQor popup = GameCanvas.currentPop;
        bool isTall = MapScr.isShowAuctionBuy || MapScr.isShowTrade || popup is BanVatPhamPopupQor or PlayerInfoPopupQor;
        objListPopupInfo = InfoRows.show(scrollInfo, listText, yPaint + (isTall ? 40 : 10));
        if (listText.Find(row => row.iTimeGianHang == 2) is { } label)
        {
            GianHangPopupQor market = GianHangPopupQor.gI();
            (market.textTimeBg, market.textTime) = (label, listText.Find(row => row.iTimeGianHang == 1));
            market.hListInfoTime = mUILib.getWidth(objListPopupInfo.Height);
        }
    }

    void createItemInfo(float x, float y, IActionQor actionBut)
    {
        objPopupInfo = mUILib.CreateImageSliced(objBg, x, y, wPopupInfo, hPopupInfo, LoadData.sprBgPannel);
        objPopupInfo.Name = "objPopupInfo";
        scrollInfo = mUILib.createPannelScroll(objPopupInfo, 0, -FOOT / 2, wRectPopupInfo, hPopupInfo - FOOT, "rect", true);
        textButInfo = null;
        if (actionBut == null) return;
        DisplayObject button = mUILib.createButtonSlided(objPopupInfo, 0, hPopupInfo / 2 - 15, 50, 20, LoadData.sprButOK, actionBut).Object;
        textButInfo = mUILib.createFont(button, "", 0, -2, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
    }

    static string captionItemInfo() => GameCanvas.currentPop switch
    {
        UpgradePopupQor or TachHPPopupQor or ChuyenHoaPopupQor or KhamNgocPopupQor or LuyenNgocPopupQor or ThaoNgocPopupQor
            or GotNgocPopupQor or BanVatPhamPopupQor or UpgradeWPFSPopupQor => mText.select,
        GianHangPopupQor => mText.buy,
        _ => null,
    };

    /// The upgrades of one item are about to go over to another, which is shown as it will be.
    static bool isConversionPreview(ItemGame item) =>
        MapScr.isShowConvert && MapScr.indexMenu == 0 && MapScr.indexTitle == 1 && item.isTypeBody() && item.upgrade == 0
        && MapScr.arrItemConvert is [{ template: var source }, { template: var target }, ..]
        && source.type == target.type && target.level >= source.level;
}
