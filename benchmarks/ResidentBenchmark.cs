using System.Diagnostics;
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>What the real program holds of the machine's memory. It is a process of its own, which plays by itself and tells its figures.</summary>
static class ResidentBenchmark
{
    const string Child = "--resident";
    const int LimitOnArrival = 300, LimitAfterAll = 330;
    const int Second = GameLoop.FramesPerSecond, Patience = 60 * Second;

    public static IEnumerable<Figure> Run()
    {
        DirectoryInfo data = Directory.CreateTempSubdirectory("kessar-benchmark-");
        using Server.PracticeServer server = new(new());
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Child, data.FullName, server.ListAddress, $"{server.Port}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DBUS_SESSION_BUS_ADDRESS"] = "disabled:" },
        })!;
        try
        {
            yield return Told("resident in town at 1280 x 720", LimitOnArrival);
            yield return Told("the same after all maps and windows", LimitAfterAll);
        }
        finally
        {
            child.Kill(entireProcessTree: true);
            child.WaitForExit();
            data.Delete(recursive: true);
        }

        Figure Told(string what, int limit) => child.StandardOutput.ReadLine()?.Split(' ') is [var resident, var textures]
            ? Figure.Megabytes(what, long.Parse(resident), limit, $"{long.Parse(textures) / Figure.Megabyte:0} of them textures")
            : throw new InvalidOperationException("never " + what);
    }

    /// <summary>Plays the child's part when the arguments ask for it.</summary>
    public static bool IsChild(string[] args)
    {
        if (args is not [Child, string data, string servers, string port]) return false;
        using IEnumerator<Func<bool>> script = Play(int.Parse(port)).GetEnumerator();
        script.MoveNext();
        int waited = 0;
        Engine.Desktop.Window.FrameShown += () =>
        {
            if (++waited > Patience) GameLoop.QuitRequested = true;
            if (script.Current() && script.MoveNext()) waited = 0;
        };
        typeof(GameMidlet).Assembly.EntryPoint!.Invoke(null, [new[] { "--data", data, "--servers", servers }]);
        return true;
    }

    // Yields what it waits for.
    static IEnumerable<Func<bool>> Play(int port)
    {
        yield return () => GameCanvas.currentScr is ServerSelectScr;
        yield return Frames(Second);
        PracticeGame.login("Mai", port);
        yield return () => GameCanvas.currentScr is CreatePlayerScr;
        yield return Frames(Second);
        Service.gI().createChar("Mai", 1, 1, 1);
        yield return () => PracticeGame.isOnMap(Tour.Town);
        yield return TellTheMost();

        foreach (int map in Tour.Maps)
        {
            Service.gI().chat("/go " + map);
            yield return () => PracticeGame.isOnMap(map);
            yield return Frames(Second / 2);
        }
        foreach ((_, Action open) in Windows.All)
        {
            open();
            yield return () => Windows.IsAnyOpen;
            yield return Frames(Second / 4);
            Windows.CloseAll();
        }
        yield return TellTheMost();
        yield return () => false;
    }

    static Func<bool> Frames(int count) => () => --count <= 0;

    // Of five seconds, after two to settle.
    static Func<bool> TellTheMost()
    {
        const int first = 2 * Second, last = 7 * Second;
        int frame = 0;
        long most = 0;
        return () =>
        {
            if (++frame >= first) most = Math.Max(most, Environment.WorkingSet);
            if (frame == last) Console.WriteLine($"{most} {TexturePage.BytesInUse}");
            return frame == last;
        };
    }
}
