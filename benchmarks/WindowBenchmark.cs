using System.Diagnostics;
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The real program in its window: its use of the machine, and how evenly objects move.</summary>
static class WindowBenchmark
{
    const string Script = "--window";
    const int Field = 2;
    const double MostPages = 1500, MostCore = 4, MostUneven = 10;

    // Until all running code has its final compiled form.
    static readonly TimeSpan settling = TimeSpan.FromSeconds(12);

    static readonly TimeSpan sample = TimeSpan.FromSeconds(5);
    static readonly double[] displays = [50, 59.94, 60];

    // At 59.94 pictures a second, a single odd frame occurs every four seconds.
    const int Pictures = 6 * GameProcess.Second;

    public static IEnumerable<Figure> Run()
    {
        using GameProcess game = new(Script);
        foreach (double rate in displays) yield return Told($"unevenness at {rate} pictures a second", "%", MostUneven);
        yield return Told("pages taken in town, a second", "", MostPages);
        yield return Told("core while minimised", "%", MostCore);
        yield return Told("core in the dark, by auto-play", "%", MostCore);

        Figure Told(string what, string unit, double limit) => new(what, double.Parse(game.Told(what)[0]), unit, limit);
    }

    public static bool IsChild(string[] args) => GameProcess.IsPlayed(Script, args, Play);

    static IEnumerable<Func<bool>> Play(int port)
    {
        yield return () => GameCanvas.currentScr is ServerSelectScr && Resources.Pending == 0;
        yield return CatchUp();
        foreach (double rate in displays) yield return TellUnevenness(rate);

        foreach (Func<bool> step in GameProcess.Arrive(port)) yield return step;
        yield return GameProcess.Frames(2 * GameProcess.Second);
        Task town = Tell(Pages, pages => pages / sample.TotalSeconds);
        yield return () => town.IsCompleted;

        // As the window system reports it.
        Engine.Desktop.Window.Minimised = true;
        Task minimised = TellCore().ContinueWith(_ => Engine.Desktop.Window.Minimised = false);
        yield return () => minimised.IsCompleted;

        Service.gI().chat("/go " + Field);
        yield return () => PracticeGame.isOnMap(Field);
        yield return GameProcess.Frames(GameProcess.Second);
        MapScr.setAuto(true);
        yield return GameProcess.Frames(GameProcess.Second);
        GameCanvas.startSleep();
        _ = TellCore();
        yield return () => false;
    }

    // A late start is made up for little by little: until then, the game's seconds are shorter than the clock's. On a busy machine they may never be
    // even.
    static Func<bool> CatchUp()
    {
        const int mostSeconds = 40;
        const double noticed = 0.01;
        Stopwatch clock = Stopwatch.StartNew();
        int seconds = 0;
        double played = 0;
        return () =>
        {
            played += Clock.FrameLength;
            double passed = clock.Elapsed.TotalSeconds;
            if (passed < 1) return false;
            bool isOnTime = Math.Abs(played / passed - 1) < noticed;
            clock.Restart();
            played = 0;
            return isOnTime || ++seconds == mostSeconds;
        };
    }

    // Simulates a display: the next frame begins when the picture is on the screen. Prints by how much more, or less, things move than with the picture
    // before.
    static Func<bool> TellUnevenness(double picturesPerSecond)
    {
        const int settling = GameProcess.Second;
        Stopwatch clock = Stopwatch.StartNew();
        int picture = 0;
        double most = 0, last = 0;
        return () =>
        {
            double refresh = Math.Ceiling(clock.Elapsed.TotalSeconds * picturesPerSecond) / picturesPerSecond;
            while (clock.Elapsed.TotalSeconds < refresh) Thread.SpinWait(20);
            if (++picture > settling) most = Math.Max(most, Math.Abs(Clock.FrameLength / last - 1));
            last = Clock.FrameLength;
            if (picture < settling + Pictures) return false;
            Console.WriteLine(100 * most);
            return true;
        };
    }

    static Task TellCore() => Tell(() => Environment.CpuUsage.TotalTime.TotalSeconds, seconds => 100 * seconds / sample.TotalSeconds);

    // Prints a figure from the count's growth.
    static async Task Tell(Func<double> count, Func<double, double> figure)
    {
        await Task.Delay(settling);
        double before = count();
        await Task.Delay(sample);
        Console.WriteLine(figure(count() - before));
    }

    // Memory pages that the system has given to the process.
    static double Pages()
    {
        const int Taken = 7; // behind the name, which may hold spaces
        return double.Parse(File.ReadAllText("/proc/self/stat").Split(") ")[^1].Split(' ')[Taken]);
    }
}
