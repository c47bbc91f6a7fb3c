namespace Kessar;

// The panel that describes an item, beside the window that shows it.
public partial class PopupQor
{
    /// <summary>Within this time a second click belongs to the first.</summary>
    public const int DOUBLE_CLICK_MS = 300;

    protected InfoPanel panelInfo;
    TextButton buttonInfo;

    /// <summary>The second click of a double click on the cross is still for the item panel.</summary>
    readonly ClickGuard doubleClick = new(DOUBLE_CLICK_MS);

    /// <summary>The first call fixes the panel's place, and its button, until the window closes.</summary>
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

        objListPopupInfo = panelInfo.show(item, listText, yPaint);
    }

    protected bool isItemInfoShown => objPopupInfo != null && objPopupInfo.Active;

    /// <summary>False when it was not on show.</summary>
    public virtual bool hideItemInfo()
    {
        if (!isItemInfoShown) return false;
        objPopupInfo.Active = false;
        return true;
    }

    /// <summary>Before another item is described: until its details are there, the panel stays.</summary>
    protected void passOn(ItemGame next)
    {
        if (next == null) hideItemInfo();
        else panelInfo?.keep();
    }

    /// <summary>For the cross of a window whose item panel covers its content: the first press closes the panel, the next the window.</summary>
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

    /// <summary>The upgrades of one item are about to go over to another, which is shown as it will be.</summary>
    protected static bool isConversionPreview(ItemGame item) =>
        MapScr.isShowConvert && MapScr.indexMenu == 0 && MapScr.indexTitle == 1 && item.isTypeBody() && item.upgrade == 0
        && MapScr.arrItemConvert is [{ template: var source }, { template: var target }, ..]
        && source.type == target.type && target.level >= source.level;
}
