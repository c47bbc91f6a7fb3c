/*
 * Measures how long the bag window takes to open, to rebuild its cells and to draw, and how many
 * bytes a frame with it allocates. The bag is filled once and stays the same throughout. Opening
 * and rebuilding are timed up to the finished draw list, while the frame times include the device.
 * The order matters: the first opening is timed alone, and the window it leaves open is needed by
 * the later figures.
 */
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The character window over the town, with the largest bag full of upgraded gear.</summary>
sealed class BagBenchmark : PracticeGame
{
    const int Slots = 126, FirstGear = 124, KindsOfGear = 70, HighestUpgrade = 20;
    const int Rounds = 31, Frames = 300;
    const double FrameMilliseconds = 16;

    public static IEnumerable<Figure> Run()
    {
        using BagBenchmark game = new();
        foreach (Figure figure in game.All()) yield return figure;
    }

    IEnumerable<Figure> All()
    {
        arrive("Mai");
        GameCanvas.closeTaskUI();
        ItemGame[] bag = Char.itMe().listItemBag = new ItemGame[Slots];
        for (int slot = 0; slot < Slots; slot++)
        {
            // Gear repeats after 70 slots but with another upgrade: slot 0 holds item 124 at
            // upgrade 1, slot 70 the same item at 11.
            bag[slot] = Samples.Item(FirstGear + slot % KindsOfGear, upgrade: 1 + slot % HighestUpgrade, isLock: true);
            bag[slot].indexUI = slot;
        }

        BagPopupQor window = BagPopupQor.gI();
        double first = Open();
        Resources.Finish();
        yield return new($"bag of {Slots} opened again", Figure.Median(Open, Rounds), "ms", FrameMilliseconds, $"{first:0} ms the first time, with code to compile");
        yield return new("all its cells built anew", Figure.Median(() => Painted(() => window.grid.show(bag)), Rounds), "ms", FrameMilliseconds);
        yield return Figure.Frames("frame with that bag", Figure.Times(() => Figure.Milliseconds(Draw), Frames), FrameMilliseconds);

        // Both rounds are long enough for pings and a speed report.
        const int round = 20 * GameLoop.FramesPerSecond;
        for (int i = 0; i < round; i++) Paint();
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Only this second round is counted, as the first has paid for one-time allocations. With
        // a limit of 0, a single byte misses it.
        for (int i = 0; i < round; i++) Paint();
        // Read before the figure is created, which may allocate bytes itself.
        double allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        yield return new("allocated by such a frame", allocated / round, "B", 0);

        double Open()
        {
            // Closing and a frame to settle it stay outside the measured time.
            window.close();
            Paint();
            return Painted(MapScr.gI().doHanhTrang);
        }
    }

    /// <summary>
    /// The combined delegate runs the change first and then the frame that shows it, so both are
    /// timed as one.
    /// </summary>
    double Painted(Action change) => Figure.Milliseconds(change + Paint);

    void Frame()
    {
        now += 1000 / GameLoop.FramesPerSecond;
        GameLoop.Frame(1f / GameLoop.FramesPerSecond);
    }

    void Paint()
    {
        Frame();
        Painter.Paint(Device.Only.List);
    }

    void Draw()
    {
        Frame();
        Device.Only.DrawStage();
        Device.Only.Show();
    }
}
