/*
 * Finds, over all map templates, the slowest search between two stretches of the same map, and
 * reports that map alone. The hero travels to each map in turn because the search works on the
 * loaded one.
 */
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The search for a path within a map, between any two of its stretches.</summary>
sealed class PathBenchmark : SteppedGame
{
    const int Rounds = 5;

    public static IEnumerable<Figure> Run()
    {
        using PathBenchmark game = new();
        game.arrive("Mai");
        // The array is built before the return, so the searches end before the game is disposed.
        return [ManagerDataGame.listMapTemplate.Select(map => game.Slowest(map.ID)).MaxBy(figure => figure.Value)];
    }

    Figure Slowest(int map)
    {
        if (LoadMapgame.mapID != map) travel(map);
        TileSetMapInfo[] stretches = LoadMapgame.listTileSetPath;
        // Both directions count: 4 stretches give 12 pairs. A map with fewer than two yields 0.
        double slowest = stretches.SelectMany(from => stretches.Where(to => to != from).Select(to => Search(from, to))).DefaultIfEmpty().Max();
        return new("slowest search for a way", slowest, "ms", 1, $"on map {map}, of {stretches.Length} stretches");
    }

    static double Search(TileSetMapInfo from, TileSetMapInfo to) => Figure.Median(() => Figure.Milliseconds(() =>
    {
        Me.findPaths(from.indexX, from.indexY, to.indexX, to.indexY);
        // Clears the found path so that the next round starts afresh; its time is included.
        Me.cleanFindPath();
    }), Rounds);
}
