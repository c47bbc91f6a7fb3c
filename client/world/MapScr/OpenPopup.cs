/*
 * Opens the window or starts the mode that belongs to a type code. openPopup first clears what the
 * previous view left behind, then its switch hands over to a popup's own init or to a helper that
 * sets the shared cursor fields beforehand. Modes started through startMode open no window here,
 * so paintCloseMode provides the button that leads out of them.
 */
using Kessar.Engine;

namespace Kessar;

// The windows that the server opens by their code. Every other code is a shop's.
public partial class MapScr
{
    /// <summary>The button that ends a mode without a window.</summary>
    UIObject objCloseMode;

    public void openPopup(int typeUI)
    {
        // Codes above UI_LUYEN_VK_FUSHION are refused, while that code itself still has a case
        // below. Returning before closeViews leaves the current views open.
        if (typeUI is ItemGame.U_BODY_FASHION or > ItemGame.UI_LUYEN_VK_FUSHION)
        {
            GameCanvas.startOKDlg(mText.dangPhatTrien);
            return;
        }

        closeViews();
        objCloseMode?.Destroy();
        right = null;
        // This default has to come before the switch, because openCardFlip and openAutoPlay set
        // the title to 1.
        indexTitle = 0;
        switch (typeUI)
        {
            case ItemGame.U_RUONG: openChest(); break;
            case ItemGame.U_CUONGHOA: openUpgrade(isGold: false); break;
            case ItemGame.U_CUONGHOA_GOLD: openUpgrade(isGold: true); break;
            case ItemGame.U_GHEP_NGOC: LuyenDaPopupQor.gI().openLuyenDa(true); break;
            case ItemGame.U_GHEP_NGOC_KHOA: LuyenDaPopupQor.gI().openLuyenDa(false); break;
            case ItemGame.U_TACH_HUYEN_TINH:
                indexMenu = 0;
                TachHPPopupQor.gI().init();
                break;
            case ItemGame.U_TINH_LUYEN_AO: startMode(Mode.Refining); break;
            case ItemGame.U_TINH_LUYEN_THU: startMode(Mode.Transfer); break;
            case ItemGame.U_LUYEN_THACH: startTempering(); break;
            case ItemGame.U_HOAN_CHUYEN_TRANG_BI: openConvert(); break;
            case ItemGame.U_BAN_VAT_PHAM:
                indexMenu = 0;
                openItemSaleUI();
                break;
            case ItemGame.U_MUA_VAT_PHAM: GianHangPopupQor.gI().init(); break;
            case ItemGame.U_LUCKY_SPIN: openCardFlip(); break;
            case ItemGame.U_AUTO: openAutoPlay(); break;
            case ItemGame.U_LUYEN_NGOC: LuyenNgocPopupQor.gI().init(); break;
            case ItemGame.U_KHAM_NGOC: KhamNgocPopupQor.gI().init(); break;
            case ItemGame.U_LUYEN_TRUC: LuyenTrucPopupQor.gI().init(); break;
            case ItemGame.U_THAO_NGOC: ThaoNgocPopupQor.gI().init(); break;
            case ItemGame.U_GOT_NGOC: GotNgocPopupQor.gI().init(); break;
            case ItemGame.U_THAN_CAP_TINH_LUYEN: TinhLuyenPopupQor.gI().init(); break;
            case ItemGame.U_TRUC_LUYEN: TrucTinhLuyenPopupQor.gI().init(); break;
            case ItemGame.UI_LUYEN_VK_FUSHION: UpgradeWPFSPopupQor.gI().init(); break;
            // A new window needs its own case above, or its code ends up here as a shop.
            default: ShopItemPopup.openPopup(typeUI); break;
        }
    }

    static void openChest()
    {
        indexMenu = 0;
        ShopItemPopup.gI().init(false);
        // The window opens first. A chest list already received is shown at once; null means it
        // has not arrived, so it is requested.
        if (Char.itMe().listItemChest is { } chest) ShopItemPopup.gI().refresh(chest);
        else Service.gI().requestItem(ItemGame.U_RUONG);
    }

    static void openUpgrade(bool isGold)
    {
        indexMenu = 0;
        // One popup serves both kinds of upgrade, so the flag is set on each opening, before init,
        // and no earlier choice lingers.
        UpgradePopupQor.isPaintUpGradeGold = isGold;
        UpgradePopupQor.gI().init();
    }

    public static void startMode(Mode next)
    {
        indexMenu = 0;
        mode = next;
    }

    static void startTempering()
    {
        startMode(Mode.Tempering);
        // A fresh array, with null in each place, keeps items laid in during an earlier session
        // from showing up again.
        LuyenDaPopupQor.listItemLuyenDa = new ItemGame[LuyenDaPopupQor.PLACES];
    }

    static void openConvert()
    {
        indexMenu = 0;
        ChuyenHoaPopupQor.gI().init();
    }

    static void openCardFlip()
    {
        indexTitle = 1;
        LatHinhPopupQor.gI().init();
    }

    static void openAutoPlay()
    {
        indexRow = 0;
        indexTitle = 1;
        AutomaticPopupQor.gI().init();
    }

    /// <summary>Shows a close button in a mode without a window, which hides the displays and stops the hero.</summary>
    void paintCloseMode()
    {
        // An open popup takes the button away; once it closes with the mode still running, the
        // button is due again.
        bool isNeeded = mode != Mode.None && GameCanvas.currentPop == null;
        // Creates only when nothing is held, so repeated calls do not stack buttons. ModeTray
        // takes the place of the plain button when it is needed.
        if (!isNeeded) objCloseMode?.Destroy();
        else if (objCloseMode == null) objCloseMode = ModeTray.isNeeded ? ModeTray.create(objBg) : createCloseMode();
    }

    UIObject createCloseMode()
    {
        const float MARGIN = 20;
        // Positions count from the centre: on a 480 by 320 screen this gives x 220 and y -140,
        // each 20 units inside its edge.
        UIObject corner = mUILib.CreatePanel(objBg, GameCanvas.w / 2f - MARGIN, MARGIN - GameCanvas.h / 2f, 0, 0, "objCloseMode");
        UIObject button = mUILib.createButton(corner, 0, 0, LoadData.sprClose, new Call(resetButton)).rect;
        Modal.uncovered(corner).setKeys(null, button);
        // The panel is returned rather than the button, so destroying objCloseMode acts on the
        // parent that holds it.
        return corner;
    }
}
