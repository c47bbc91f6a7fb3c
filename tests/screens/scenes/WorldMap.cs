/*
 * Shows the world map over a made-up ring of roads. openWorldMap writes the roads, the current map
 * and a task into the game's data before init reads them, and pointAtFlag then selects a map by
 * its position.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] worldMap =
    [
        new("world-map", () => openWorldMap(1, null, roads: [1, 2, 3, 7, 10, 160, 27, 72])),
        new("world-map-chosen", () => pointAtFlag(openWorldMap(38, null, roads: [.. WorldPlaces.POS_MAP.Keys]), 59)),
        new("world-map-scroll", () => pointAtFlag(openWorldMap(43, MapPopupQor.mapTele0, roads: [.. WorldPlaces.POS_MAP.Keys]), 72)),
    ];

    /// <summary>Opens the world map. The roads join one map to the next.</summary>
    static MapPopupQor openWorldMap(short here, short[] towns, int[] roads)
    {
        Samples.NameMaps();
        // Each map has one exit, to the next in the list, and the remainder leads the last back to
        // the first: in world-map, 1 leads to 2 and 72 to 1.
        ManagerDataGame.listMapTemplate = [.. roads.Select((map, i) => new MapGameTemplate((short)map)
        {
            wPoint = [new(0, 0, 0, 0, (short)map, (short)roads[(i + 1) % roads.Length])],
        })];
        LoadMapgame.mapID = here;
        (ManagerDataGame.tasks, ManagerDataGame.mapTasks) = ([[9]], [[7]]);
        MapScr.taskOrders.Add(new(0, 0, 5, "", "", 0, 20, ""));
        MapPopupQor.gI().init(towns, towns == null ? null : Samples.Item(35), false);
        return MapPopupQor.gI();
    }

    static void pointAtFlag(MapPopupQor window, int map)
    {
        (int x, int y) = WorldPlaces.POS_MAP[map];
        window.findMapNearestPoint(x, y);
    }
}
