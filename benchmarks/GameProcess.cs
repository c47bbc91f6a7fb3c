using System.Diagnostics;
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The real program as a process of its own, with a practice server. It plays a script and prints its figures line by line.</summary>
sealed class GameProcess : IDisposable
{
    public const int Second = GameLoop.FramesPerSecond;
    const int Patience = 60 * Second;

    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("kessar-benchmark-");
    readonly Server.PracticeServer server = new(new() { Outfitted = true });
    readonly Process process;

    public GameProcess(string script) =>
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [script, data.FullName, server.ListAddress, $"{server.Port}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DBUS_SESSION_BUS_ADDRESS"] = "disabled:" },
        })!;

    /// <summary>The next line that the process prints.</summary>
    public string[] Told(string what) => process.StandardOutput.ReadLine()?.Split(' ') ?? throw new InvalidOperationException("never " + what);

    public void Dispose()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
        server.Dispose();
        data.Delete(recursive: true);
    }

    /// <summary>Plays a script in this process if the arguments ask for it. It yields conditions, and continues with the first picture after each is met.</summary>
    public static bool IsPlayed(string script, string[] args, Func<int, IEnumerable<Func<bool>>> steps)
    {
        if (args is not [var name, string data, string servers, string port] || name != script) return false;
        using IEnumerator<Func<bool>> play = steps(int.Parse(port)).GetEnumerator();
        play.MoveNext();
        int waited = 0;
        Engine.Desktop.Window.FrameShown += () =>
        {
            if (++waited > Patience) GameLoop.QuitRequested = true;
            if (play.Current() && play.MoveNext()) waited = 0;
        };
        typeof(GameMidlet).Assembly.EntryPoint!.Invoke(null, [new[] { "--data", data, "--servers", servers }]);
        return true;
    }

    public static Func<bool> Frames(int count) => () => --count <= 0;

    /// <summary>Goes from the login screen to the town, with a new character.</summary>
    public static IEnumerable<Func<bool>> Arrive(int port)
    {
        yield return () => GameCanvas.currentScr is ServerSelectScr;
        yield return Frames(Second);
        PracticeGame.login("Mai", port);
        yield return () => GameCanvas.currentScr is CreatePlayerScr;
        yield return Frames(Second);
        Service.gI().createChar("Mai", 1, 1, 1);
        yield return () => PracticeGame.isOnMap(Tour.Town);
    }
}
