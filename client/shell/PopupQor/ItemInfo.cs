namespace Kessar;

/// The panel that describes an item, beside the window that shows it.
public partial class PopupQor
{
    const int DOUBLE_CLICK_MS = 300;

    protected InfoPanel panelInfo;
    TextButton buttonInfo;

    /// The second click of a double click on the cross is still for the item panel.
    readonly ClickGuard doubleClick = new(DOUBLE_CLICK_MS);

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
        if (captionItemInfo(item) is { } caption) buttonInfo?.setCaption(caption);

        if (!addRows(item)) return;

        PopupQor popup = GameCanvas.currentPop;
        bool isTall = popup is GianHangPopupQor or TradePopupQor or BanVatPhamPopupQor or PlayerInfoPopupQor;
        objListPopupInfo = panelInfo.show(listText, yPaint + (isTall ? 40 : 10));
    }

    /// False when it was not on show.
    public virtual bool hideItemInfo()
    {
        if (objPopupInfo == null || !objPopupInfo.Active) return false;
        objPopupInfo.Active = false;
        return true;
    }

    /// Before another item is described: until its details are there, the panel stays.
    protected void passOn(ItemGame next)
    {
        if (next == null) hideItemInfo();
        else panelInfo?.keep();
    }

    /// For the cross of a window whose item panel covers its content: the first press closes the panel, the next the window.
    protected void leave()
    {
        if (hideItemInfo()) doubleClick.hold();
        else if (!doubleClick.isHolding) closePopup();
    }

    void createItemInfo(float x, float y, IActionQor actionBut)
    {
        panelInfo = new InfoPanel(objBg, x, y, wPopupInfo, hPopupInfo, wRectPopupInfo, "objPopupInfo");
        buttonInfo = actionBut == null ? null : panelInfo.addButton(0, "", actionBut.performAction);
        (objPopupInfo, scrollInfo, textButInfo) = (panelInfo.obj, panelInfo.scroll, buttonInfo?.caption);
    }

    static string captionItemInfo(ItemGame item) => GameCanvas.currentPop switch
    {
        LuyenNgocPopupQor when item.isSelect => mText.boRa,
        UpgradePopupQor or TachHPPopupQor or ChuyenHoaPopupQor or KhamNgocPopupQor or LuyenNgocPopupQor or ThaoNgocPopupQor
            or GotNgocPopupQor or BanVatPhamPopupQor or UpgradeWPFSPopupQor => mText.select,
        GianHangPopupQor => mText.buy,
        _ => null,
    };

    /// The upgrades of one item are about to go over to another, which is shown as it will be.
    protected static bool isConversionPreview(ItemGame item) =>
        MapScr.isShowConvert && MapScr.indexMenu == 0 && MapScr.indexTitle == 1 && item.isTypeBody() && item.upgrade == 0
        && MapScr.arrItemConvert is [{ template: var source }, { template: var target }, ..]
        && source.type == target.type && target.level >= source.level;
}
