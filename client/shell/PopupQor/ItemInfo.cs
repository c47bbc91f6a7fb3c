namespace Kessar;

// The panel that describes an item, beside the window that shows it.
public partial class PopupQor
{
    protected InfoPanel panelInfo;
    TextButton buttonInfo;

    /// <summary>Ignores the second click of a double click on the close button: it was meant for the item panel.</summary>
    readonly ClickGuard doubleClick = new();

    /// <summary>Describes an item. The first call sets the panel's position and button until the window closes.</summary>
    public virtual void updateItemInfo(ItemGame item, float x, float y, IActionQor actionBut)
    {
        if (objBg == null) return;
        if (isConversionPreview(item)) item = item.viewNext(MapScr.arrItemConvert[0].upgrade);
        // The stall market has added the first rows itself.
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

    /// <summary>Returns false if the panel was not visible.</summary>
    public virtual bool hideItemInfo()
    {
        if (!isItemInfoShown) return false;
        objPopupInfo.Active = false;
        return true;
    }

    /// <summary>Called before another item is described: the panel stays until its details have arrived.</summary>
    protected void passOn(ItemGame next)
    {
        if (next == null) hideItemInfo();
        else panelInfo?.keep();
    }

    /// <summary>The close button's action in a window whose item panel covers the content: closes the panel first, then the window.</summary>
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

    /// <summary>The item is about to get the upgrades of another one, and is shown with them.</summary>
    protected static bool isConversionPreview(ItemGame item) =>
        MapScr.isShowConvert && MapScr.indexMenu == 0 && MapScr.indexTitle == 1 && item.isTypeBody() && item.upgrade == 0
        && MapScr.arrItemConvert is [{ template: var source }, { template: var target }, ..]
        && source.type == target.type && target.level >= source.level;
}
