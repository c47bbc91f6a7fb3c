/*
 * Measures the working set of the game running as a child process. The parent starts it and reads
 * two printed lines, one after arrival and one after a tour of maps and windows. The child plays
 * the script in Play, which yields conditions that are checked once a frame, so the two sides must
 * agree on the number and order of lines.
 */
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The memory that the real program uses.</summary>
static class ResidentBenchmark
{
    const string Script = "--resident";
    const int LimitOnArrival = 300, LimitAfterAll = 330;

    public static IEnumerable<Figure> Run()
    {
        using GameProcess game = new(Script);
        yield return Told("resident in town at 1280 x 720", LimitOnArrival);
        yield return Told("the same after all maps and windows", LimitAfterAll);

        // Blocks until the child prints its line, which must be two numbers: resident bytes and
        // texture bytes.
        Figure Told(string what, int limit) => game.Told(what) is [var resident, var textures]
            ? Figure.Megabytes(what, long.Parse(resident), limit, $"{long.Parse(textures) / Figure.Megabyte:0} of them textures")
            : throw new InvalidOperationException("never " + what);
    }

    public static bool IsChild(string[] args) => GameProcess.IsPlayed(Script, args, Play);

    static IEnumerable<Func<bool>> Play(int port)
    {
        foreach (Func<bool> step in GameProcess.Arrive(port)) yield return step;
        yield return TellTheMost();

        foreach (int map in Tour.Maps)
        {
            Service.gI().chat("/go " + map);
            yield return () => PracticeGame.isOnMap(map);
            yield return GameProcess.Frames(GameProcess.Second / 2);
        }
        foreach ((_, Action open) in Windows.All)
        {
            open();
            // Waits for the window to show, then keeps it for a quarter of a second before closing
            // it.
            yield return () => Windows.IsAnyOpen;
            yield return GameProcess.Frames(GameProcess.Second / 4);
            Windows.CloseAll();
        }
        yield return TellTheMost();
        // Never met, so the game does not run off the end of the script while the parent still
        // needs it; disposing GameProcess kills it.
        yield return () => false;
    }

    // The most in five seconds, after two to settle.
    static Func<bool> TellTheMost()
    {
        const int first = 2 * GameProcess.Second, last = 7 * GameProcess.Second;
        int frame = 0;
        long most = 0;
        return () =>
        {
            // At 60 frames a second, frames 120 to 420 are compared, and the line is printed once,
            // at 420.
            if (++frame >= first) most = Math.Max(most, Environment.WorkingSet);
            if (frame == last) Console.WriteLine($"{most} {TexturePage.BytesInUse}");
            return frame == last;
        };
    }
}
