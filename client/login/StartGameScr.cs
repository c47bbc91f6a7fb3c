using Kessar.Engine;

namespace Kessar;

/// <summary>The loading screen at the start. Its first steps load the rest of the game.</summary>
public class StartGameScr : mScreen
{
    // The stages of the start, one a step: during the first ones the screen only appears.
    const int INIT_GAME = 5, REST = 6, HAND_OVER = 7;

    const int TICKS_A_DOT = 20;

    static readonly string[] dots = ["", ".", "..", "..."];

    /// <summary>The stage of the start.</summary>
    public static int iLoad = -1;

    /// <summary>The first connection is still to be made.</summary>
    public static bool isStart = true;

    UIObject objBg;
    mTextLib textConnect;
    float wText;
    int countDot;

    /// <summary>Loads what the first picture needs, in less time than the window needs to open.</summary>
    public static void preload()
    {
        mText.preload();
        MyFontLib.preload();
        LoadData.getSprBgLogin();
    }

    public override void show()
    {
        base.show();
        Out.printLine("LoadStartGameScr");
        SettingPopupQor.loadFirstWords();
        float w = GameCanvas.w, h = GameCanvas.h;
        objBg = mUILib.createImageColor(GameCanvas.objUIGame, 0, 0, w, h, mUILib.getColor(0x312531));
        objBg.Name = "LoadStartGameScr";
        LoadData.createBgLogin(objBg);
        ServerSelectScr.createLogo(objBg);

        textConnect = mUILib.createFont(objBg, mText.dangMoGame + dots[^1], 0, 0, mUILib.TAHOMA_BORDER, 0xE7CA84, 1);
        wText = textConnect.width;
        mTextLib version = mUILib.createFont(objBg, "Version: " + GameMidlet.VERSION, 0, 0, mUILib.TAHOMA_BROWM, 0xAE7900, 1);
        version.setPosition(version.width / 2 - w / 2 + 3, h / 2 - version.height / 2 - 3);
        iLoad = 0;
    }

    public override void update()
    {
        textConnect.setText(mText.dangMoGame + dots[countDot]);
        textConnect.setPosition((textConnect.width - wText) / 2, 0);
        if (GameCanvas.gameTick % TICKS_A_DOT == 0) countDot = (countDot + 1) % dots.Length;

        if (iLoad is >= 0 and < INIT_GAME) iLoad++;
        switch (iLoad)
        {
            case INIT_GAME:
                GameMidlet.gameCanvas.initGame();
                iLoad = REST;
                break;
            case REST:
                iLoad = HAND_OVER;
                break;
            case HAND_OVER:
                clear();
                break;
        }
    }

    void clear()
    {
        GameMidlet.gameCanvas.initGameCanvas();
        GameCanvas.selectsvScr.checkLoginAuto();
        objBg.Destroy();
        // The game's other pictures are still being drawn.
        Resources.FinishShown();
    }
}
