namespace Kessar;

/// <summary>Finds an item of the bag that shortens a journey.</summary>
public static class Teleports
{
    // Scrolls lead to the towns, the charm anywhere.
    const short SCROLL = 35, LASTING_SCROLL = 37, CHARM = 725;

    // The maps on the two ways out of a town. From one way to the other the hero has to cross the town.
    sealed record Region(int hub, int[] road, int[] otherRoad)
    {
        public bool isShortcut(int from, int to) =>
            from != hub && ((road.Contains(to) && !road.Contains(from)) || (otherRoad.Contains(to) && !otherRoad.Contains(from)));
    }

    static readonly Region[] regions =
    [
        new(48, [46, 47, 63], [49, 50, 51, 52, 64]),
        new(72, [70, 71], [39]),
        new(22, [23, 69], [6, 21]),
        new(1, [2, 3, 4, 5], []),
        new(10, [11, 12, 57], [7, 8, 9]),
        new(17, [18, 19, 58], [13, 14, 15, 16]),
        new(27, [25, 26], [28, 29, 60]),
        new(32, [30, 31], [33, 34, 61]),
        new(38, [35, 66, 67], [24, 36, 37, 59, 68]),
        new(160, [20], []),
    ];

    // The lands between these two towns are entered from the side that fits the traveller's level.
    const int HIGH_TOWN = 43, LOW_TOWN = 72, LOW_TOWN_GATE = 39, MIDDLE_LEVEL = 40;
    static readonly int[] borderland = [41, 42, 62, 65], highland = [44, 45, 53, 54, 55];

    // Neighbours of different regions: the walk is shorter, in either direction.
    static readonly (int, int)[] neighbours =
    [
        (69, 70), (5, 8), (5, 7), (2, 6), (6, 20), (13, 12), (13, 57), (14, 12), (14, 57), (23, 25), (29, 30),
        (34, 35), (33, 35), (34, 66), (39, 46), (39, 63), (40, 65),
    ];

    static readonly (int from, int to)[] oneWayNeighbours = [(40, 42), (40, 62)];

    /// <summary>The item to use and the map to which it leads; null if the hero walks.</summary>
    public static (ItemGame item, int map)? choose(Char traveller, int from, int to)
    {
        if (MapPopupQor.mapThiLuyen(from)) return null;
        if (usable(traveller, CHARM) is { } charm) return (charm, to);
        ItemGame scroll = usable(traveller, LASTING_SCROLL) ?? usable(traveller, SCROLL);
        return scroll != null && hubFor(from, to, traveller.level) is { } hub ? (scroll, hub) : null;
    }

    static ItemGame usable(Char traveller, short template) =>
        traveller.getItemHanhTrang(template) is { } item && item.template.level <= traveller.level ? item : null;

    static int? hubFor(int from, int to, int level)
    {
        if (MapPopupQor.isTown(to)) return to;
        if (neighbours.Contains((from, to)) || neighbours.Contains((to, from)) || oneWayNeighbours.Contains((from, to))) return null;
        if (highland.Contains(to)) return hubForHighland(from, to);
        if (borderland.Contains(to)) return hubForBorderland(from, level);
        return Array.Find(regions, region => region.isShortcut(from, to))?.hub;
    }

    static int? hubForHighland(int from, int to)
    {
        bool isAcrossTown = from is 54 or 55 && to is 44 or 45;
        bool isNear = from == HIGH_TOWN || highland.Contains(from);
        return isAcrossTown || !isNear ? HIGH_TOWN : null;
    }

    static int? hubForBorderland(int from, int level)
    {
        if (from == HIGH_TOWN || borderland.Contains(from)) return null;
        if (highland.Contains(from) || level > MIDDLE_LEVEL) return HIGH_TOWN;
        return level < MIDDLE_LEVEL && from is not (LOW_TOWN or LOW_TOWN_GATE) ? LOW_TOWN : null;
    }
}
