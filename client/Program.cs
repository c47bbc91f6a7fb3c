using System.Diagnostics;
using System.Globalization;
using Kessar.Engine;
using Kessar.Engine.Desktop;

namespace Kessar;

static class Program
{
    const int WORLD_IS_WRONG = 1, WRONG_OPTION = 2, FOLDER_IN_USE = 3;
    const string ICON = "icnApp_IOS";

    static readonly Lock crash = new();

    static int Main(string[] args)
    {
        // A notice that fails must not ask for another.
        if (args is [FailureNotice.OPTION, var text, var folder, var log])
        {
            FailureNotice.show(text, folder, log);
            return 0;
        }
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Terminal.outlive();
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => tellOfCrash(e.ExceptionObject);
        if (args.Contains("--help") || args.Contains("-h"))
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        Options options;
        try
        {
            options = new(args);
        }
        catch (FormatException e)
        {
            Console.Error.WriteLine($"{e.Message}\n\n{Options.Help}");
            return WRONG_OPTION;
        }
        DataFolder.root = options.Data;
        if (!DataFolder.claim())
        {
            // Whoever clicks again while the game loads will see it soon.
            if (!DataFolder.isLoading) refuse(options);
            return FOLDER_IN_USE;
        }
        int result = play(options);
        if (result == WORLD_IS_WRONG) FailureNotice.open(nameof(mText.theGioiCoLoi));
        return result;
    }

    static void tellOfCrash(object error)
    {
        Out.printError("crashed: " + error);
        // Never released: one notice does for all threads that fail together.
        crash.Enter();
        // Whoever has closed the game misses nothing.
        if (!GameLoop.QuitRequested) FailureNotice.open(WithoutWindow.IsForWantOfDriver(error) ? nameof(mText.thieuOpenGL) : nameof(mText.gapSuCo));
        // Left to itself, the system may add a box of its own, and a script would wait for that. An orderly end would fail beside a window that still draws.
        Process.GetCurrentProcess().Kill();
    }

    // In a window too: who starts the game by a click looks at no terminal.
    static void refuse(Options options)
    {
        Console.Error.WriteLine($"Another game is running with the folder {options.Data}. Close it first, or name another folder with --data.");
        Terminal.leave();
        RmsQor.folder = DataFolder.findRecords(options.Servers);
        Window.Run("Kessar", ICON, () => start(RunningNotice.show), opened: () => Resources.DrawsAhead = true);
    }

    static int play(Options options)
    {
        keepLog();
        SDKPopup.isShared = options.Shared;
        RmsQor.folder = DataFolder.claimRecords(options.Servers, options.Shared);
        MainTest.isSwitchedOn = options.Bots;
        Net.accountSite = options.AccountSite;
        (GameCanvas.linkDieuKhoan, GameCanvas.linkFogotPass) = (options.Terms, options.Recovery);

        using PracticeProcess practice = options.Servers == null ? PracticeProcess.OfThisBuild(Path.Combine(options.Data, "server")) : null;
        int result = 0;
        // Whoever has edited the world reads in the terminal what is wrong. Whoever has closed the game by then need not know.
        practice?.WorldIsWrong = () =>
        {
            if (!GameLoop.QuitRequested) (result, GameLoop.QuitRequested) = (WORLD_IS_WRONG, true);
        };
        practice?.HasCome = Terminal.leave;
        Net.servers = () => practice?.Address() ?? options.Servers.GetLeftPart(UriPartial.Authority);

        Task.Run(StartGameScr.preload);

        // All other work waits for the first picture: beside it, the window would take twice as long to open.
        Window.Run("Kessar", ICON, () => start(StartScene.load), opened: () =>
        {
            Resources.DrawsAhead = true;
            DataFolder.onWindowOpen();
            if (practice == null) Terminal.leave();
            practice?.Start();
            Task.Run(LoadData.preload);
            Task.Run(Session_ME.watchAddresses);
        });
        // Who starts again at once need not wait until the practice server has saved: the next one does that.
        DataFolder.release();
        return result;
    }

    // Only now is the display known.
    static void start(Action show)
    {
        StartScene.restoreSize();
        GameMidlet.checkZoomLevel(Engine.Screen.Width, Engine.Screen.Height);
        show();
    }

    static void keepLog()
    {
        LogFile.open(DataFolder.root, GameMidlet.VERSION);
        GameLoop.Failed += Out.printError;
        Resources.Missing += static path => Out.printError("missing: " + path);
        Resources.Refused += static what => Out.printError("refused: " + what);
        TaskScheduler.UnobservedTaskException += static (_, e) => Out.printError(e.Exception);
    }
}
