using System.Collections.Concurrent;
using System.Diagnostics;
using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

/// <summary>The game as players start it, in a window on a desktop of its own.</summary>
sealed class RealGame : IDisposable
{
    /// <summary>The folder of the sources.</summary>
    public static readonly string Root = Path.GetDirectoryName(Resources.Files.Root);
    static readonly string play = Path.Combine(Root, "play");
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("kessar-player-");
    readonly Process process;
    readonly Task<string> output;

    // A build may take longer than any wait in the game.
    static RealGame()
    {
        using Process build = Process.Start(new ProcessStartInfo(play, "--help") { RedirectStandardOutput = true, RedirectStandardError = true });
        string complaints = build.StandardError.ReadToEnd();
        build.WaitForExit();
        Assert.True(build.ExitCode == 0, complaints);
    }

    /// <summary>Starts the game by ./play.</summary>
    public RealGame(params string[] options) : this(new Desktop(), [play], options) { }

    /// <summary>Starts the game by a line for the shell, in which "$@" is ./play.</summary>
    public RealGame(Desktop desktop, string line) : this(desktop, ["/bin/sh", "-c", line, "", play], []) { }

    /// <summary>Starts the game from a folder for players, without the sources.</summary>
    public RealGame(PlayersFolder folder) : this(new Desktop(), [Path.Combine(folder.Root, "kessar")], []) { }

    RealGame(Desktop desktop, string[] command, string[] options)
    {
        Desktop = desktop;
        FileSystemInfo link = File.CreateSymbolicLink(Path.Combine(data.FullName, "play"), command[0]);
        process = Process.Start(new ProcessStartInfo(link.FullName, [.. command[1..], "--data", data.FullName, .. options])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
            Environment =
            {
                // Some graphics drivers report a home without room for their cache, or a machine without a graphics card.
                ["MESA_SHADER_CACHE_DISABLE"] = "true", ["LIBGL_ALWAYS_SOFTWARE"] = "true",
                // As for a player who asks all programs for Wayland.
                ["DISPLAY"] = Desktop.Display, ["SDL_VIDEODRIVER"] = "wayland",
                // Neither the speakers nor the saved passwords of the person who runs the tests.
                ["ALSOFT_DRIVERS"] = "null", ["DBUS_SESSION_BUS_ADDRESS"] = "disabled:",
                // A proxy that leads nowhere must not stand between the game and a server on its own machine.
                ["http_proxy"] = "http://127.0.0.1:9", ["no_proxy"] = "nothing.invalid",
            },
        });
        process.ErrorDataReceived += (_, e) => Keep(e.Data, Errors);
        process.BeginErrorReadLine();
        output = process.StandardOutput.ReadToEndAsync();
    }

    public Desktop Desktop { get; }
    public ConcurrentQueue<string> Errors { get; } = new();
    public string DataFolder => data.FullName;

    public bool HasEnded => process.HasExited;

    /// <summary>Whether no program writes to the game's output any more.</summary>
    public bool HasFallenSilent => output.IsCompleted;

    /// <summary>The number of programs that run with the data folder, or with something in it.</summary>
    public int Programs => Directory.GetDirectories("/proc").Count(process => CommandOf(process).Contains($"\0{DataFolder}"));

    static string CommandOf(string process)
    {
        try
        {
            return File.ReadAllText(Path.Combine(process, "cmdline"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return ""; // it has just ended, is no process, or belongs to another user
        }
    }

    public int ExitCode => process.ExitCode;

    public string[] Log
    {
        get
        {
            string path = Path.Combine(data.FullName, LogFile.NAME);
            if (!File.Exists(path)) return [];
            using StreamReader log = new(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return log.ReadToEnd().Split('\n');
        }
    }

    static void Keep(string line, ConcurrentQueue<string> lines)
    {
        // ./play reports a system without a credential store, and goes on.
        bool isAdvice = line?.StartsWith("Passwords will not be saved") == true;
        if (line != null && !isAdvice) lines.Enqueue(line);
    }

    public void Dispose()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
        Desktop.Dispose();
        // A practice server whose game was killed still saves before it ends.
        SpinWait.SpinUntil(() => Programs == 0, TimeSpan.FromSeconds(10));
        data.Delete(recursive: true);
    }

    /// <summary>Ends the game as a crash would.</summary>
    public void Kill() => process.Kill();

    /// <summary>Closes the terminal from which the game was started.</summary>
    public void HangUp()
    {
        using Process signal = Process.Start("kill", ["-HUP", $"{process.Id}"]);
        signal.WaitForExit();
    }

    public void Until(Func<bool> isDone, string what)
    {
        for (Stopwatch waited = Stopwatch.StartNew(); !isDone(); Thread.Sleep(50))
            if (waited.Elapsed > patience)
            {
                SavePicture("failed");
                Assert.Fail($"Waited in vain for {what}.\n{string.Join('\n', Log.TakeLast(20).Concat(Errors))}");
            }
    }

    /// <summary>Repeats an action until it succeeds, as a player does when the game was not ready for it.</summary>
    public void Repeat(Action act, Func<bool> isDone, string what, double pauseSeconds = 0)
    {
        Stopwatch sinceAct = null;
        Until(() =>
        {
            if (isDone()) return true;
            if (sinceAct?.Elapsed.TotalSeconds < pauseSeconds) return false;
            act();
            sinceAct = Stopwatch.StartNew();
            return false;
        }, what);
    }

    /// <summary>Clicks a button as soon as it is visible.</summary>
    public void Click(Sight button)
    {
        Until(() => Shows(button), $"the button \"{button.Caption}\"");
        Desktop.Click(button.Area);
    }

    public bool Shows(Sight sight)
    {
        using SKBitmap screen = Desktop.Look();
        return sight.IsIn(screen);
    }

    public bool ShowsAnything
    {
        get
        {
            using SKBitmap screen = Desktop.Look();
            return screen.Pixels.Any(pixel => pixel != SKColors.Black);
        }
    }

    public void SavePicture(string name)
    {
        using SKBitmap screen = Desktop.Look();
        using FileStream file = File.Create(Path.Combine(Directory.CreateDirectory(Path.Combine(Root, "artifacts", "play")).FullName, name + ".png"));
        screen.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
