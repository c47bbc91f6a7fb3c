using Kessar.Engine;

namespace Kessar;

/// The windows that the server opens by their code. Every other code is a shop's.
public partial class MapScr
{
    /// Ends a mode that has no window.
    UIObject objCloseMode;

    public void openPopup(int typeUI)
    {
        if (typeUI is ItemGame.U_BODY_FASHION or > ItemGame.UI_LUYEN_VK_FUSHION)
        {
            GameCanvas.startOKDlg(mText.dangPhatTrien);
            return;
        }

        closeViews();
        objCloseMode?.Destroy();
        right = null;
        indexTitle = 0;
        switch (typeUI)
        {
            case ItemGame.U_RUONG: openChest(); break;
            case ItemGame.U_CUONGHOA: openUpgrade(isGold: false); break;
            case ItemGame.U_CUONGHOA_GOLD: openUpgrade(isGold: true); break;
            case ItemGame.U_GHEP_NGOC: LuyenDaPopupQor.gI().openLuyenDa(true); break;
            case ItemGame.U_GHEP_NGOC_KHOA: LuyenDaPopupQor.gI().openLuyenDa(false); break;
            case ItemGame.U_TACH_HUYEN_TINH:
                startSplitMode(ref TachHPPopupQor.isOpenTachDa);
                TachHPPopupQor.gI().init();
                break;
            case ItemGame.U_TINH_LUYEN_AO: startSplitMode(ref TachHPPopupQor.isOpenTinhluyen); break;
            case ItemGame.U_TINH_LUYEN_THU: startSplitMode(ref TachHPPopupQor.isOpenDichChuyen); break;
            case ItemGame.U_LUYEN_THACH: startTempering(); break;
            case ItemGame.U_HOAN_CHUYEN_TRANG_BI: openConvert(); break;
            case ItemGame.U_BAN_VAT_PHAM:
                indexMenu = 0;
                openItemSaleUI();
                break;
            case ItemGame.U_MUA_VAT_PHAM: openStall(); break;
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
            default: ShopItemPopup.openPopup(typeUI); break;
        }
    }

    static void openChest()
    {
        indexMenu = 0;
        isShowBox = true;
        ShopItemPopup.gI().init(false);
        if (Char.itMe().listItemChest is { } chest) ShopItemPopup.gI().refresh(chest);
        else Service.gI().requestItem(ItemGame.U_RUONG);
    }

    static void openUpgrade(bool isGold)
    {
        indexMenu = 0;
        UpgradePopupQor.isPaintUpGrade = true;
        UpgradePopupQor.isPaintUpGradeGold = isGold;
        UpgradePopupQor.gI().init();
    }

    static void startSplitMode(ref bool isOpen)
    {
        indexMenu = 0;
        isOpen = true;
    }

    static void startTempering()
    {
        indexMenu = 0;
        isShowLuyenThach = true;
        LuyenDaPopupQor.listItemLuyenDa = new ItemGame[LuyenDaPopupQor.PLACES];
    }

    static void openConvert()
    {
        indexMenu = 0;
        isShowConvert = true;
        ChuyenHoaPopupQor.gI().init();
    }

    void openStall()
    {
        isShowAuctionBuy = true;
        updateCommandForUI();
        GianHangPopupQor.gI().init();
    }

    void openCardFlip()
    {
        LatHinhPopupQor.listItemLatHinh = null;
        LatHinhPopupQor.iOpenLathinh = true;
        indexTitle = 1;
        updateCommandForUI();
        LatHinhPopupQor.gI().init();
    }

    void openAutoPlay()
    {
        indexRow = 0;
        isShowAuto = true;
        indexTitle = 1;
        updateCommandForUI();
        AutomaticPopupQor.gI().init();
    }

    /// Some item modes have soft keys and no window. They hide the displays and hold the hero, so they need a way out.
    void paintCloseMode()
    {
        bool isNeeded = isPaintPopup() && GameCanvas.currentPop == null;
        if (!isNeeded) objCloseMode?.Destroy();
        else if (objCloseMode == null) objCloseMode = ModeTray.isNeeded ? ModeTray.create(objBg) : createCloseMode();
    }

    UIObject createCloseMode()
    {
        const float MARGIN = 20;
        UIObject corner = mUILib.CreatePanel(objBg, GameCanvas.w / 2f - MARGIN, MARGIN - GameCanvas.h / 2f, 0, 0, "objCloseMode");
        UIObject button = mUILib.createButton(corner, 0, 0, LoadData.sprClose, new Call(resetButton)).rect;
        Modal.uncovered(corner).setKeys(null, button);
        return corner;
    }
}
