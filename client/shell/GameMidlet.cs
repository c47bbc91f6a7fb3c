using Kessar.Engine;

namespace Kessar;

/// <summary>Starts the game; its fields are the build's version, the zoom level and the chosen server.</summary>
public class GameMidlet : Zoom
{
    public static string VERSION = "1.8.2";
    public static int VERSIONNum = 182;
    public static GameCanvas gameCanvas;
    public static GameMidlet instance;

    // The chosen game server: its index in the four lists below, and its id and name from the login's answer.
    public static sbyte indexServer, idServer;
    public static string nameServer;

    /// <summary>Received with the login's answer; never logged or shown.</summary>
    public static string access_token;

    /// <summary>The screen is at least twice as wide as high: its sides may be covered.</summary>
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
        RmsQor.deleteOtherServers();
        gameCanvas = new GameCanvas();
        GameCanvas.currentScr = new StartGameScr();
        GameCanvas.currentScr.show();
    }

    // Deletes the records of another build.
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

    /// <summary>The zoom level is a 480th of the width, rounded to whole or half steps unless it has a single decimal anyway.</summary>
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
