namespace Kessar;

/// Which view is open, as different callers mean it.
public partial class MapScr
{
    /// A view that handles items.
    public bool isPaintUI() =>
        isShowAuto || ShopItemPopup.isPaintCategory || LatHinhPopupQor.iOpenLathinh || UpgradePopupQor.isPaintUpGrade
        || isShowAuctionBuy || isShowAuctionSale || isShowConvert || isShowLuyenThach || isShowBox || isShowTrade
        || TachHPPopupQor.isOpenTachDa || TachHPPopupQor.isOpenTinhluyen || TachHPPopupQor.isOpenDichChuyen
        || LuyenDaPopupQor.isPaintUpPearl;

    /// The player buys, sells, stores or trades things, or has them worked on.
    public static bool isAtGoods => gI().isPaintUI() || GameCanvas.currentPop is RefiningPopup;

    /// That, or he is in his bag, or chooses where a scroll from there is to lead.
    public static bool isAtThings => isAtGoods || GameCanvas.currentPop is BagPopupQor or MapPopupQor { itemTele: not null };

    /// A view that owns the keys, or a match.
    public bool isOpenUI() => isPaintUI() || PlayerInfoPopupQor.isPaintInfoMe || Char.itMe().isDangThiChien();

    /// Any view over the map.
    public bool isPaintPopup() =>
        isPaintUI() || PlayerInfoPopupQor.isPaintInfoMe || isShowRankedList || AlertPopupQor.isPaintAlert || ZonePopupQor.isShowZone
        || TeamListPopupQor.isPaintTeam || TeamListPopupQor.isPaintFindTeam || ClanPopupQor.isPaintClan || isShowTask
        || FriendListPopupQor.isPaintFriend || isShowList || isShowEnemies || ListCharInMapPopupQor.isPaintCharInMap
        || isShowMessage || isShowHaiPhut;

    /// A window, a menu and the smith's tray live on flags and held items, and a chat line on what was typed.
    public static bool isAtWork => GameCanvas.currentPop != null || GameCanvas.menu != null || ModeTray.isNeeded || ChatTextFieldQor.gI().isShow;

    /// The pads do not work.
    public bool isNotPaintTouchControl() =>
        Char.ischangingMap || ZonePopupQor.isShowZone || isShowAuto || ChatTextFieldQor.gI().isShow || center == cmdDead
        || GameCanvas.currentDlg != null || MenuQor.gI().isShow || isPaintPopup();
}
