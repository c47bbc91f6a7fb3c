using Kessar.Engine;

namespace Kessar;

// The panel that describes the selected item and offers what can be done with it.
public partial class BagPopupQor
{
    public const int T_USE_ITEM = 0, T_BO_ITEM = 1, T_OTHER = 2, T_SPLIT = 3;

    /// <summary>From the middle of the bag's panel to the middle of either button.</summary>
    public const float X_BUTTON = 30;

    const int W_INFO = 150, H_INFO = 180;

    InfoPanel info;

    /// <summary>Covers the page while the panel of a worn item is open: the first click there only closes the panel.</summary>
    UIObject pageCover;

    /// <summary>The middle of the item's picture, measured from the top of the rows.</summary>
    int yPicture;

    public bool isShowPopupInfo => info != null && info.obj != null;

    /// <summary>The middle of the bag's panel. On a wide screen it stays clear of the cells.</summary>
    public float xInfo => Math.Min(w / 2 - wPopup - 35, xPopup - wRect / 2 - 3) - W_INFO / 2f;

    /// <summary>The item in the selected cell.</summary>
    ItemGame selectedItem => indexTab switch
    {
        TAB_BAG => MapScr.gI().getItemFocus(ItemGame.U_BAG),
        BODY_SLOT => hero.listItemBody?.ElementAtOrDefault(MapScr.indexSelect),
        MOUNT_SLOT => selectedMount,
        FASHION_SLOT => hero.listItemFushion?.ElementAtOrDefault(indexFashion),
        _ => null,
    };

    /// <summary>Shows the selected item. Late details of another item open nothing, and leave the open panel for the player's next click.</summary>
    public void updateItemInfo()
    {
        ItemGame item = MapScr.gI().itemFocus;
        if (objBg == null || item == null || item != selectedItem) return;
        if (isShowPopupInfo && info.subject == item)
        {
            describe(item);
            return;
        }

        closeInfo();
        xSub0 = 3;
        if (indexTab is TAB_BAG or MOUNT_SLOT) createBagInfo();
        else createWornInfo();
        // A mount can gain levels while its panel is open.
        StateWatch.on(info.obj, () => StateWatch.sum(item.upgrade, item.sys), () => describe(item));
    }

    void describe(ItemGame item)
    {
        if (item != selectedItem) return;
        listText.Clear();
        yPaint = 0;
        ItemGame described = isConversionPreview(item) ? item.viewNext(MapScr.arrItemConvert[0].upgrade) : item;
        if (!addRows(described)) return;

        objListPopupInfo = info.show(item, listText, yPaint);
        if (indexTab == TAB_BAG && item.quantity > 1) addSplitButton();
        if (indexTab == TAB_BAG) GameCanvas.pointAtUse();
    }

    void createBagInfo()
    {
        (wPopupInfo, hPopupInfo, wRectPopupInfo) = (W_INFO, H_INFO, W_INFO - 10);
        info = new InfoPanel(objBg, xInfo, 0, wPopupInfo, hPopupInfo, wRectPopupInfo, "objPopupHanhTrangInfo");
        if (indexTab == TAB_BAG)
        {
            addButton(-X_BUTTON, mText.suDung, T_USE_ITEM);
            addButton(X_BUTTON, mText.boItem, T_BO_ITEM);
        }
        else if (MapScr.gI().left is { } command) addButton(0, command.caption, T_OTHER);
    }

    void createWornInfo()
    {
        (wPopupInfo, hPopupInfo) = ((int)(4 * wCellTrangBi), (int)(5 * wCellTrangBi));
        wRectPopupInfo = wPopupInfo - 4;
        float x = xTrangBi + (wTrangBi + wPopupInfo) / 2;
        if (page != null) coverPage();
        info = new InfoPanel(objBg, x, Y_HALVES, wPopupInfo, hPopupInfo, wRectPopupInfo, "objTrangBiInfo");
        addButton(0, mText.MOVETOBAG, T_OTHER);
    }

    void coverPage()
    {
        pageCover = mUILib.createButton(objBg, xPopup, Y_HALVES, wRect, hRect, null, this, TAP_BESIDE, 0);
        pageCover.Name = "pageCover";
        // The second click of a double click is still no press of the page's.
        pageCover.Add<Surface>();
    }

    void addButton(float x, string caption, int typeCmd) => info.addButton(x, caption, () => clickButTrangBi(indexTab, typeCmd));

    /// <summary>Adds the button beside the picture, so that the two buttons at the foot have the same place for every item.</summary>
    void addSplitButton()
    {
        const float X = 46, W = 40, H = 17;
        float top = -mUILib.getWidth(objListPopupInfo.Height) / 2;
        TextButton.no(objListPopupInfo, X, top + yPicture, mText.tachItem, () => clickButTrangBi(indexTab, T_SPLIT), W, H);
    }

    /// <summary>Closes the item panel, or cancels one that still waits for its details.</summary>
    void dropItemInfo()
    {
        closeInfo();
        MapScr.gI().itemFocus = null;
    }

    void closeInfo()
    {
        info?.obj.Destroy();
        pageCover?.Destroy();
    }
}
