using Kessar.Engine;
using Kessar.Engine.Desktop;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>Round after round through all maps and all windows, in the largest size.</summary>
sealed class RoundsBenchmark : SteppedGame
{
    // The first rounds draw the pictures and compile the code; what follows must add nothing.
    const int WarmRounds = 2, Rounds = 10;

    // Short stays, as of a player in a hurry: earlier pictures are still on the pages.
    const int StepsOnMap = 100, StepsInWindow = 40, StepsPerPicture = 20;

    // Time of each window's first picture, with the transfer of its pixels to the device.
    readonly List<(string Window, double Milliseconds)> openings = [];

    (long Bytes, string Where) most;

    public static IEnumerable<Figure> Run()
    {
        using RoundsBenchmark game = new();
        return game.All();
    }

    Figure[] All()
    {
        begin(1920, 1080);
        arrive("Mai");
        for (int i = 0; i < WarmRounds; i++) Round();
        (long textures, long objects, long resident) before = Memory();
        for (int i = 0; i < Rounds; i++) Round();
        (long textures, long objects, long resident) after = Memory();
        return
        [
            Figure.Megabytes("textures at 1920 x 1080", most.Bytes, 200, $"the most of {Tour.Maps.Length} maps and {Windows.All.Length} windows: {most.Where}"),
            SlowestOpening(),
            Growth("textures", before.textures, after.textures, 0),
            Growth("objects", before.objects, after.objects, 1),
            Growth("resident", before.resident, after.resident, 10),
        ];
    }

    Figure SlowestOpening()
    {
        (string window, double milliseconds) = openings
            .GroupBy(o => o.Window, o => o.Milliseconds, (name, times) => (Name: name, Median: Figure.Median(times)))
            .MaxBy(w => w.Median);
        return new("pictures of a window brought back", milliseconds, "ms", 2 * Figure.FrameMilliseconds, "the slowest: " + window);
    }

    // Two measurements differ by the limit anyway.
    static Figure Growth(string what, long before, long after, double limit) =>
        Figure.Megabytes($"growth in {Rounds} rounds, {what}", after - before, limit, $"from {before / Figure.Megabyte:0.0}");

    void Round()
    {
        foreach (int map in Tour.Maps)
        {
            travel(map);
            Stay(StepsOnMap, "map " + map);
        }
        foreach ((string name, Action open) in Windows.All)
        {
            open();
            until(() => Windows.IsAnyOpen, name);
            openings.Add((name, Figure.Milliseconds(Device.Only.DrawStage)));
            Device.Only.Show();
            Stay(StepsInWindow, name);
            Windows.CloseAll();
        }
    }

    void Stay(int steps, string where)
    {
        for (int step = 0; step < steps; step += StepsPerPicture)
        {
            frames(StepsPerPicture);
            Resources.FinishShown();
            Device.Only.DrawStage();
            Device.Only.Show();
            if (TexturePage.BytesInUse > most.Bytes) most = (TexturePage.BytesInUse, where);
        }
    }

    // After a rest in town, and a collection as with every change of map.
    (long Textures, long Objects, long Resident) Memory()
    {
        const int rest = 600;
        Stay(rest, "town");
        Heaps.Tidy();
        return (TexturePage.BytesInUse, GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
    }
}
