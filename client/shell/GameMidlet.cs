using Kessar.Engine;

namespace Kessar;

/// <summary>Starts the game; its fields tell the build's version, the zoom level and the chosen server.</summary>
public class GameMidlet : Zoom
{
    public static string VERSION = "1.8.2";
    public static int VERSIONNum = 182;
    public static GameCanvas gameCanvas;
    public static GameMidlet instance;

    // The chosen game server: its place in the four lists below, and what the login reply says of it.
    public static sbyte indexServer, idServer;
    public static string nameServer;

    /// <summary>Came with the login reply; never logged or shown.</summary>
    public static string access_token;

    /// <summary>A screen at least twice as wide as high: its sides may be covered.</summary>
    public static bool isTaiTho;

    public static string clientID = "";

    public static string[] nameSV, ipList;
    public static int[] portList, idServerList;

    public GameMidlet() => initGame();

    void initGame()
    {
        instance = this;
        Session_ME.gI().setHandler(GlobalMessage.gI());
        string versionOld = RmsQor.loadRMSString("version1");
        clientID = RmsQor.loadRMSString("clientID") ?? "";
        checkZoomLevel(Engine.Screen.Width, Engine.Screen.Height);
        Service.CLIENT_TYPE = Service.PC;
        Main.isPC = true;
        checkVersion(versionOld);
        gameCanvas = new GameCanvas();
        GameCanvas.currentScr = new StartGameScr();
        GameCanvas.currentScr.show();
    }

    // Records of another build are dropped.
    static void checkVersion(string versionOld)
    {
        bool isUpdate = !string.IsNullOrEmpty(versionOld);
        int verNew = number(VERSION);
        int verOld = isUpdate ? number(versionOld) : 0;
        if (verOld < 0)
        {
            Out.printLine("ERROR LOAD VERSION");
            return;
        }
        Out.printLine($"verOld: {verOld}   {verNew}");
        if (verOld == verNew) return;
        RmsQor.Delete();
        if (isUpdate) SDKPopup.loginEventUpdateGame();

        static int number(string version) => int.TryParse(version.Replace(".", ""), out int value) ? value : -1;
    }

    /// <summary>A 480th of the width, in whole or half steps unless it has a single decimal anyway.</summary>
    public static void checkZoomLevel(int w, int h)
    {
        float zoom = w % 48 == 0 ? w / 480f : w / 240 / 2f;
        zoomLevel = UIImage.PixelsPerUnit = Math.Clamp(zoom, 1.5f, 4.5f);
        if (Engine.Screen.Width / Engine.Screen.Height >= 2) isTaiTho = true;
    }

    public static void exit()
    {
        GameCanvas.bRun = false;
        GC.Collect();
        notifyDestroyed();
    }

    public static void notifyDestroyed()
    {
        Out.printLine("notifyDestroyed");
        Main.exit();
    }
}
