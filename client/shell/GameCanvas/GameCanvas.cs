using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// The one canvas of the game: it holds the current screen, popup, dialog and menu, runs them step by step,
/// and keeps what the whole client reads: the screen's size, keys and touches, the server's switches.
public partial class GameCanvas : IActionListenerQor
{
    public static GameCanvas instance;

    public static GameCanvas gI() => instance;

    /// One of each at a time; showing another replaces it.
    public static mScreen currentScr;
    public static PopupQor currentPop;
    public static DialogGame currentDlg;
    public static MyMenuQor menu;

    public static ServerSelectScr selectsvScr;
    public static YesNoDialog msgdlg;

    /// "Please wait", above all others while a request is under way.
    public static YesNoDialog waitdlg;

    public static InputDialog inputDlg;
    public static TopRequestDialog topRequestDialog;
    public static ClassAndroid classAndroid;

    /// The screen in design units.
    public static int w, h;

    /// The world that the main camera sees, and the world that one pixel covers.
    public static float wScreen, hScreen, perWScreen, perHScreen;
    public static float perZoom = 1, perW, perH;

    /// Brings a world sprite to the size that its picture has in the interface.
    public static float perScale = 1;

    public static Camera mainCamera, cameraUI, cameraMiniMap;

    /// What the small camera sees; it is there while the map screen is.
    public static CameraView objMiniMap;

    /// The canvas and what lies on it, from bottom to top.
    public static UIObject objCanvas, objGame, objUIGame, objPopup, objMenu, objWait, objSleep, objTaskUI, objLoading;

    public static bool bRun = true, isLoading, isShowUI = true, isTestShowUI, lowGraphic, isDisconnected;

    /// Raised by the connection's threads; the next step goes back to the login screen.
    public static volatile bool isConnectFail, isDisconnect;

    /// Counts the steps, 0 to 10000 over and over.
    public static int gameTick;

    /// Armed by others with a number of steps; counts down to 0.
    public static int taskTick;

    /// Battery saver: the setting, whether the screen is dark, and when it goes dark (-1 for never).
    public static bool isTietKiemPin, isSleep;
    public static long timeStartSleep = -1;

    /// Switches of the server.
    public static bool isThamDinh, isSubmit = true, isAT, isLien, isFPS, isHideChucNangThamDinh, isRegFull,
        isHideChucNangThachDau, isInApp, isSieuTap, isLockGD, isLockCho;

    /// Pages that the server names; empty for none.
    public static string linkFanpage = "", linkGroup = "", linkPay = "", linkVote = "", linkXacThuc = "",
        linkDieuKhoan = "", linkFogotPass = "";

    public static readonly List<string> listTest = [], listText = [];

    /// Key slots: 2 up, 4 left, 6 right, 8 down, 5 fire, 12 and 13 the soft keys. A press stays until somebody takes it.
    public static readonly bool[] kPress = new bool[33], kReleas = new bool[33], kHold = new bool[33];

    /// Code of the key that was typed last; 0 after a release.
    public static int keyPress;

    /// Two touch points, in design units from the top left: where they are and where they went down.
    public static readonly bool[] isTouchDown = new bool[2], isTouchClick = new bool[2], isTouchRelease = new bool[2];
    public static readonly int[] px = new int[2], py = new int[2], pxLast = new int[2], pyLast = new int[2];

    /// The tutorial pointer: its step, the control that pulses, and the hand that points at it.
    public static UIObject objSubTaskUI, rectSubTaskUI, rectHandTask;
    public static Vector2 scaleSubTaskUI, scaleToSubTaskUI;
    public static sbyte dirTaskUI, indexShowTaskUI, indexSubTask;
    public static bool isShowTaskUI;
    public static mTextLib textSubTaskUI;
    static KeyCursor keysTaskUI;

    public mTextLib textFPS;

    /// The player has just created a character and comes to the first map.
    public bool isStartGame;

    /// Back to the login screen at the next step.
    public bool resetToLogin;

    public GameCanvas()
    {
        if (Service.CLIENT_TYPE != Service.PC) isTestShowUI = false;
        SDKPopup.initSDK();
        classAndroid = Stage.Find("androidC").Get<ClassAndroid>();
        mainCamera = Stage.Camera;
        cameraUI = (Camera)Stage.Find("CameraUI");
        cameraUI.Active = false;
        setSizeCanvas();
        hScreen = 2 * mainCamera.HalfHeight;
        wScreen = hScreen * mainCamera.Aspect;
        perWScreen = wScreen / Engine.Screen.Width;
        perHScreen = hScreen / Engine.Screen.Height;
        cameraMiniMap = (Camera)Stage.Find("cameraMini");
        instance = this;

        objCanvas = Stage.Canvas;
        MyFontLib.loadFont();
        objGame = layer("Game");
        objUIGame = layer("GameUI");
        objPopup = layer("Popup");
        objMenu = layer("Menu");
        objWait = layer("Wait");
        createSleep();
    }

    static UIObject layer(string name) => mUILib.CreatePanel(objCanvas, 0, 0, w, h, name);

    /// The second part of the start, behind the loading screen: everything that is read or loaded once.
    public void initGame()
    {
        Modal tutorial = Modal.cover(objCanvas, "objTaskUI");
        tutorial.hide();
        (objTaskUI, keysTaskUI) = (tutorial.root, tutorial.keys);
        keysTaskUI.isSure = true;
        objLoading = layer("Loading");
        if (GameMidlet.ipList == null) ServerSelectScr.loadIP();
        perZoom = 1;

        MySound.init(5);
        Util.init();
        MapScr.init();
        SettingPopupQor.loadSetting();
        LoadData.init();
        perScale = WorldSprite.PixelsPerUnit / GameMidlet.ZoomMax * GameMidlet.zoomLevel * perHScreen;
        LoadData.loadEffChar();

        msgdlg = new YesNoDialog();
        waitdlg = new YesNoDialog();
        mText.loadLanguage();
        textFPS = mUILib.createFont(objMenu, "", 0, -h / 2 + 5, mUILib.TAHOMA_BORDER, 1);
        textFPS.trans.Name = "FPS";
    }

    /// The last part of the start.
    public void initGameCanvas()
    {
        setSizeCanvas();
        selectsvScr = new ServerSelectScr();
        inputDlg = new InputDialog();
    }

    public static void setSizeCanvas()
    {
        w = logical(Engine.Screen.Width);
        h = logical(Engine.Screen.Height);

        static int logical(int pixels) => (int)(pixels / GameMidlet.zoomLevel + pixels % GameMidlet.zoomLevel);
    }

    public static void connect() =>
        Session_ME.gI().connect(GameMidlet.ipList[GameMidlet.indexServer], GameMidlet.portList[GameMidlet.indexServer]);

    public void destroy() => GameMidlet.notifyDestroyed();

    /// The canvas acts only through `performAction`.
    public void perform(int idAction) { }
}
