namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] worldMap =
    [
        new("world-map", () => openWorldMap(1, null)),
        new("world-map-chosen", () => pointAtFlag(openWorldMap(38, null), 59)),
        new("world-map-scroll", () => pointAtFlag(openWorldMap(43, MapPopupQor.mapTele0), 72)),
    ];

    static MapPopupQor openWorldMap(short here, short[] towns)
    {
        Samples.NameMaps();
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
