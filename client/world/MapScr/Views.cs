namespace Kessar;

// The open view: `GameCanvas.currentPop` is the window, and `mode` a view without one. All other properties are derived from these.
public partial class MapScr
{
    /// <summary>The views without a window. Three, of the smith, have a tray.</summary>
    public enum Mode { None, EliteShop, Tempering, Refining, Transfer }

    public static Mode mode { get; private set; }

    public static bool isShowLuyenThach => mode == Mode.Tempering;
    public static bool isShowRankedList => GameCanvas.currentPop is RandkedPopupQor;
    public static bool isShowAuctionSale => GameCanvas.currentPop is BanVatPhamPopupQor;
    public static bool isShowAuctionBuy => GameCanvas.currentPop is GianHangPopupQor;
    public static bool isShowTask => GameCanvas.currentPop is TaskListPopupQor;
    public static bool isShowList => GameCanvas.currentPop is ListPopupQor;
    public static bool isShowEnemies => GameCanvas.currentPop is FriendListPopupQor { isOfFriends: false };
    public static bool isShowConvert => GameCanvas.currentPop is ChuyenHoaPopupQor;
    public static bool isShowBox => GameCanvas.currentPop is ShopItemPopup { isChest: true };
    public static bool isShowTrade => GameCanvas.currentPop is TradePopupQor;
    public static bool isShowAuto => GameCanvas.currentPop is AutomaticPopupQor;
    public static bool isShowMessage => GameCanvas.currentPop is MsgPopupQor;

    /// <summary>Nothing opens this view.</summary>
    public static bool isShowHaiPhut => false;

    /// <summary>A list or a text takes all keys.</summary>
    public bool isLockKey => GameCanvas.currentPop is TaskListPopupQor or TeamListPopupQor or FriendListPopupQor or ListCharInMapPopupQor
        or RandkedPopupQor or ListPopupQor or MsgPopupQor or AlertPopupQor;

    /// <summary>A view that handles items is open.</summary>
    public bool isPaintUI() => mode != Mode.None || GameCanvas.currentPop is AutomaticPopupQor or ShopItemPopup or TradePopupQor
        or GianHangPopupQor or BanVatPhamPopupQor or LatHinhPopupQor or UpgradePopupQor or ChuyenHoaPopupQor or TachHPPopupQor or LuyenDaPopupQor;

    /// <summary>The player handles items or has them worked on: also in the bag, or while choosing the destination of a scroll.</summary>
    public static bool isAtThings => gI().isPaintUI() || GameCanvas.currentPop is RefiningPopup or BagPopupQor or MapPopupQor { itemTele: not null };

    /// <summary>A view that takes all keys is open, or a match runs.</summary>
    public bool isOpenUI() => isPaintUI() || PlayerInfoPopupQor.isPaintInfoMe || Char.itMe().isDangThiChien();

    /// <summary>Any view over the map is open. Called for every character in each frame, mostly without an open window.</summary>
    public bool isPaintPopup() => GameCanvas.currentPop == null
        ? mode != Mode.None
        : isPaintUI() || PlayerInfoPopupQor.isPaintInfoMe || ClanPopupQor.isPaintClan || isLockKey;

    /// <summary>A lesson is shown, or an NPC speaks or is about to. The player may write a chat line meanwhile.</summary>
    public static bool isListening
    {
        get
        {
            if (GameCanvas.currentDlg != null) return false;
            bool isSpokenTo = isWaitChar || GameCanvas.currentPop is { speech: not null };
            return GameCanvas.isLessonSeen || (isSpokenTo && GameCanvas.menu == null);
        }
    }

    /// <summary>A window or a menu is open, or may open any moment.</summary>
    public static bool isAtWindow => isGuidancePaused || GameCanvas.currentPop != null || GameCanvas.menu != null;

    /// <summary>The pads do not work.</summary>
    public bool isNotPaintTouchControl() =>
        Char.ischangingMap || ChatTextFieldQor.gI().isShow || center == cmdDead || GameCanvas.currentDlg != null || MenuQor.gI().isShow || isPaintPopup();
}
