using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The one canvas of the game: it holds the current screen, popup, dialog and menu, runs them step by step,
/// and keeps what the whole client reads: the screen's size, keys and touches, the server's switches.
/// </summary>
public partial class GameCanvas : CanvasState, IActionListenerQor
{
    public static GameCanvas instance;

    public static GameCanvas gI() => instance;

    // One of each at a time; showing another replaces it.
    public static mScreen currentScr;
    public static PopupQor currentPop;
    public static DialogGame currentDlg;
    public static MyMenuQor menu;

    public static ServerSelectScr selectsvScr;
    public static YesNoDialog msgdlg;

    /// <summary>"Please wait", above all others while a request is unanswered.</summary>
    public static YesNoDialog waitdlg;

    public static InputDialog inputDlg;
    public static TopRequestDialog topRequestDialog;
    public static ClassAndroid classAndroid;

    public static Camera mainCamera, cameraUI, cameraMiniMap;

    /// <summary>The view of the small camera; it exists while the map screen does.</summary>
    public static CameraView objMiniMap;

    /// <summary>Set by the connection's threads; the next step returns to the login screen.</summary>
    public static volatile bool isConnectFail, isDisconnect;

    public static bool bRun = true, isLoading, isShowUI = true;

    /// <summary>Set to a number of steps, and counted down to 0.</summary>
    public static int taskTick;

    /// <summary>Battery saver: the setting, whether the screen is dark, and when it goes dark (-1 for never).</summary>
    public static bool isTietKiemPin, isSleep;
    public static long timeStartSleep = -1;

    /// <summary>Switches of the server.</summary>
    public static bool isThamDinh, isSubmit = true, isAT, isLien, isFPS, isHideChucNangThamDinh, isRegFull,
        isHideChucNangThachDau, isInApp, isSieuTap, isLockGD, isLockCho;

    /// <summary>Pages that the server names; empty for none.</summary>
    public static string linkFanpage = "", linkGroup = "", linkPay = "", linkVote = "", linkXacThuc = "",
        linkDieuKhoan = "", linkFogotPass = "";

    public static readonly List<string> listTest = [], listText = [];

    /// <summary>Key slots: 2 up, 4 left, 6 right, 8 down, 5 attack, 12 and 13 the soft keys. A press stays until it is handled.</summary>
    public static readonly bool[] kPress = new bool[33], kReleas = new bool[33], kHold = new bool[33];

    /// <summary>Code of the key that was typed last; 0 after a release.</summary>
    public static int keyPress;

    /// <summary>Two touch points, in design units from the top left: where they are and where they went down.</summary>
    public static readonly bool[] isTouchDown = new bool[2], isTouchClick = new bool[2], isTouchRelease = new bool[2];
    public static readonly int[] px = new int[2], py = new int[2], pxLast = new int[2], pyLast = new int[2];

    /// <summary>The tutorial pointer: its step, the control that pulses, and the hand that points at it.</summary>
    public static UIObject objSubTaskUI, rectSubTaskUI, rectHandTask;
    public static Vector2 scaleSubTaskUI, scaleToSubTaskUI;
    public static sbyte dirTaskUI, indexShowTaskUI, indexSubTask;
    public static bool isShowTaskUI;
    public static mTextLib textSubTaskUI;
    static KeyCursor keysTaskUI;

    /// <summary>A lesson is shown, above all windows.</summary>
    public static bool isLessonSeen => objTaskUI != null && objTaskUI.Active;

    public mTextLib textFPS;

    /// <summary>The player has just created a character, and enters the first map.</summary>
    public bool isStartGame;

    /// <summary>The next step returns to the login screen.</summary>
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

    /// <summary>The second part of the start, behind the loading screen: everything that is read or loaded once.</summary>
    public void initGame()
    {
        mText.loadLanguage();
        Modal tutorial = Modal.cover(objCanvas, "objTaskUI");
        tutorial.hide();
        (objTaskUI, keysTaskUI) = (tutorial.root, tutorial.keys);
        keysTaskUI.isSure = true;
        objLine = layer("Line");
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
        textFPS = mUILib.createFont(objMenu, "", 0, -h / 2 + 5, mUILib.TAHOMA_BORDER, 1);
        textFPS.trans.Name = "FPS";
    }

    /// <summary>The last part of the start.</summary>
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

        static int logical(int pixels) => (int)MathF.Round(pixels / GameMidlet.zoomLevel);
    }

    public static void connect() =>
        Session_ME.gI().connect(GameMidlet.ipList[GameMidlet.indexServer], GameMidlet.portList[GameMidlet.indexServer]);

    public void destroy() => GameMidlet.notifyDestroyed();

    /// <summary>The canvas acts only through <c>performAction</c>.</summary>
    public void perform(int idAction) { }
}
