using Kessar.Engine;

namespace Kessar;

/// <summary>The login screen: it fetches the list of game servers, lets the player choose one, and enters the game.</summary>
public partial class ServerSelectScr : mScreen, IActionListenerQor
{
    const int CHANGE_ACCOUNT = 1001, ENTER = 1003, DECLINE_LINK = 1005, OPEN_LINK = 1006, CANCEL_LOGIN = 1007;
    public const int WAIT = 1008;

    /// <summary>
    /// Switches of the build: the edition that begins with the choice of a language, the list for testers,
    /// and Android with the list of the computers.
    /// </summary>
    public static bool isEL, isTest, isApk = true;

    public static volatile bool isAutoLogin;
    public static bool isTestDownCDN;

    public UIObject objBg, rectBg, objPopup;

    /// <summary>Rebuilt objects at the screen's edges must not cover the maintenance picture.</summary>
    UIObject objPickers;
    public UIImage imgBg;
    public Sprite sprBut;

    /// <summary>The two buttons: to enter the game, and to change the account. Null without a list of servers.</summary>
    public static string[] menu;
    public static CommandGame[] listCmd;
    public static CommandGame cmdChoiTiep, cmdDoiTaiKhoan;
    public ImageClickButton[] click;
    public mTextLib[] textMenu;

    public ServerSelectScr()
    {
        if (Service.CLIENT_TYPE != Service.PC) isTest = false;
    }

    /// <summary>Opens the login screen, from wherever the game is.</summary>
    public void checkLoginAuto()
    {
        if (!GameCanvas.isThamDinh) getListIP();
        show();
        if (GameCanvas.isThamDinh) createLists();
        MySound.playMus(MySound.MLogin, 0, true);
    }

    public override void show()
    {
        showAgain();
        MapScr.instance = null;
        cmdChoiTiep = new CommandGame(mText.COUNTINUE_PLAY, this, ENTER);
        cmdDoiTaiKhoan = new CommandGame(mText.CHANGE_ACC, this, CHANGE_ACCOUNT);
        RmsQor.saveRMSString("version1", GameMidlet.VERSION);
        MapScr.isXacNhanChar = true;
        createUI();
        if (isChangeKenh) GameCanvas.setLoading(true);
    }

    /// <summary>Shows the screen again as it was left.</summary>
    public void showAgain() => base.show();

    public void createUI()
    {
        if (objBg != null && objPopup != null)
        {
            setShowMenu(GameCanvas.currentPop is not SDKPopup);
            createListMenu();
            createListNgonNgu();
            return;
        }
        objBg = rectBg = mUILib.createImageColor(GameCanvas.objUIGame, 0, 0, GameCanvas.w, GameCanvas.h, mUILib.getColor(0x312531));
        objBg.Name = "ServerSelectScr";
        imgBg = LoadData.createBgLogin(objBg);
        objPopup = mUILib.CreatePanel(objBg, 0, 0, GameCanvas.w, GameCanvas.h, "menu");
        mTextLib version = mUILib.createFont(objBg, GameMidlet.VERSION, 0, 0, mUILib.TAHOMA_BROWM, 0xAE7900, 1);
        version.setPosition(GameCanvas.w / 2 - version.width / 2 - (GameMidlet.isTaiTho ? 13 : 3), GameCanvas.h / 2 - version.height / 2 - 3);
        createLogo(objBg);
        objPickers = mUILib.CreatePanel(objBg, 0, 0, GameCanvas.w, GameCanvas.h, "pickers");
        sprBut = Resources.Sprite("UI/createChar/sprBut");
        MapScr.setScreen();
        if (!isGetIP) createLists();
    }

    public static void createLogo(DisplayObject parent) => mUILib.CreateImage(parent, 0, -50, Resources.Sprite("UI/imgGame/logo"));

    void createLists()
    {
        createListSv();
        createListMenu();
        createListNgonNgu();
        Resources.FinishShown();
        // Earlier, this would delay the start.
        LoadData.preloadGroups();
    }

    public void createListMenu()
    {
        foreach (ImageClickButton button in click ?? []) button.Object.Destroy();
        (click, listCmd) = (null, null);
        if (GameMidlet.ipList == null) return;

        menu = [mText.vaoGame, mText.CHANGE_ACC];
        listCmd = [cmdChoiTiep, cmdDoiTaiKhoan];
        click = new ImageClickButton[menu.Length];
        textMenu = new mTextLib[menu.Length];
        for (int i = 0; i < menu.Length; i++)
        {
            click[i] = mUILib.createButton(objPopup, 0, 30 * i - 35 * menu.Length / 2 + 102, sprBut, new IActionButton(this, i));
            textMenu[i] = mUILib.createFont(click[i].Object, menu[i], 0, -1.5f, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        }
    }

    static UIObject createButtonOK(DisplayObject parent, float x, float y, int w, string caption, IActionQor action)
    {
        ImageClickButton button = mUILib.createButtonSlided(parent, x, y, w, 22, LoadData.sprButOK, action);
        mUILib.createFont(button.Object, caption, 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        return button.image;
    }

    public void clickButton(int index) => listCmd[index].performAction();

    public void performAction(int idAction, mObjectQor p)
    {
        Out.printLine("id " + idAction);
        switch (idAction)
        {
            case CHANGE_ACCOUNT:
                endReturn(ReturnEnd.OtherAccount);
                setClient();
                SDKPopup.gI().init();
                break;
            case ENTER when GameMidlet.ipList != null:
                setClient();
                enter();
                break;
            case CANCEL_LOGIN:
                cancelLogin();
                break;
            case WAIT:
                waitForLogin();
                break;
            case DECLINE_LINK or OPEN_LINK:
                if (GameCanvas.currentPop is SDKPopup account) account.setLoadding(false);
                if (idAction == OPEN_LINK) Net.OpenURL(p.sValue);
                break;
        }
    }

    void enter()
    {
        // Without a saved login, the account form is open and waits for the player.
        if (!SDKPopup.gI().playGame()) endReturn(ReturnEnd.NoAccount);
        // A notice stays during a retry, and its button opens the wait.
        else if (GameCanvas.currentDlg is YesNoDialog { isWait: false, right: null } notice) (notice.isWait, notice.center) = (true, new(mText.ok, this, WAIT));
        else waitForLogin();
    }

    void waitForLogin() => GameCanvas.startWaitDlg(mText.xinCho, new(mText.cancel, this, CANCEL_LOGIN));

    /// <summary>Connects if necessary. Earlier messages wait for the connection.</summary>
    public void setClient()
    {
        StartGameScr.isStart = false;
        if (Session_ME.gI().connected) return;
        GameCanvas.connect();
        Service.gI().setClientType();
    }

    /// <summary>Asks whether to open the page of a newer client.</summary>
    public void onPopupDownLoad(string info, string link) =>
        News.showQuestion((info, link), () => GameCanvas.startY_NDlg(info, this, OPEN_LINK, new mObjectQor(link), DECLINE_LINK, null));

    public static void loginAuto() => isAutoLogin = false;

    /// <summary>The download of game data covers the screen for a while.</summary>
    public void setShowUI(bool isA)
    {
        if (objBg != null) objBg.Active = isA;
    }

    /// <summary>The account window replaces the buttons and the pickers.</summary>
    public void setShowMenu(bool isA)
    {
        if (objPopup != null) objPopup.Active = objPickers.Active = isA;
    }

    public override void update()
    {
        mUILib.setSizeRect(rectBg, GameCanvas.w, GameCanvas.h);
        ageBadge.drag();
        updateLoginAgain();
        updateChangeKenh();
    }

    public override void updateKey() => GameCanvas.clearKeyPressed();

    /// <summary>The first map has arrived.</summary>
    public void close()
    {
        (click, sprBut, listCmd) = (null, null, null);
        objBg?.Destroy();
        MySound.stopMusic(MySound.MLogin);
        DownloadPopupQor.gI().close();
    }

    class IActionButton(ServerSelectScr me, int index) : IActionQor
    {
        public void performAction() => me.clickButton(index);
    }
}
