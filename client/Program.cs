using System.Diagnostics;
using System.Globalization;
using Kessar.Engine;
using Kessar.Engine.Desktop;

namespace Kessar;

static class Program
{
    const int WORLD_IS_WRONG = 1, WRONG_OPTION = 2, FOLDER_IN_USE = 3, NO_DISPLAY = 4;
    const string ICON = "icnApp_IOS";

    static readonly Lock crash = new();

    static int Main(string[] args)
    {
        // A failing notice must not open another one.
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
        if (!Window.ReachDisplay())
        {
            string x11 = Environment.GetEnvironmentVariable("DISPLAY"), wayland = Environment.GetEnvironmentVariable("WAYLAND_DISPLAY");
            Console.Error.WriteLine($"No display can be reached: DISPLAY is \"{x11}\", WAYLAND_DISPLAY is \"{wayland}\".");
            return NO_DISPLAY;
        }
        DataFolder.root = options.Data;
        if (!DataFolder.claim())
        {
            // While the other game is loading, its window will soon be seen.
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
        // Never released: threads that fail together open one notice.
        crash.Enter();
        if (!GameLoop.QuitRequested) FailureNotice.open(WithoutWindow.IsForWantOfDriver(error) ? nameof(mText.thieuOpenGL) : nameof(mText.gapSuCo));
        // Otherwise the system may add a message box, for which a script would wait. An orderly end would fail beside a window that still draws.
        Process.GetCurrentProcess().Kill();
    }

    // In a window too: a player who starts the game by a click sees no terminal.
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
        RmsQor.folder = DataFolder.claimRecords(options.Servers);
        MainTest.isSwitchedOn = options.Bots;
        Net.accountSite = options.AccountSite;
        (GameCanvas.linkDieuKhoan, GameCanvas.linkFogotPass) = (options.Terms, options.Recovery);

        using PracticeProcess practice = options.Servers == null ? PracticeProcess.OfThisBuild(Path.Combine(options.Data, "server")) : null;
        int result = 0;
        // The terminal names the faults of the edited world. A notice follows, unless the player has closed the game.
        practice?.WorldIsWrong = () =>
        {
            if (!GameLoop.QuitRequested) (result, GameLoop.QuitRequested) = (WORLD_IS_WRONG, true);
        };
        practice?.HasCome = Terminal.leave;
        Net.isPractice = practice != null;
        Net.servers = () => practice?.Address() ?? options.Servers.GetLeftPart(UriPartial.Authority);

        Task.Run(StartGameScr.preload);

        // All other work waits for the first picture, or the window would take twice as long to open.
        Window.Run("Kessar", ICON, () => start(StartScene.load), opened: () =>
        {
            Resources.DrawsAhead = true;
            DataFolder.onWindowOpen();
            if (practice == null) Terminal.leave();
            practice?.Start();
            Task.Run(LoadData.preload);
        });
        // The player can start again at once: the next practice server waits some seconds for the last save of this one.
        DataFolder.release();
        return result;
    }

    // The display is known only now.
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
