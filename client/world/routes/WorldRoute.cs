namespace Kessar;

/// <summary>Breadth-first over the maps' exits.</summary>
static class WorldRoute
{
    /// <summary>The maps to cross, the target first and the next one last; empty where there is no way.</summary>
    public static List<MapGameTemplate> find(int from, int to)
    {
        Dictionary<int, MapGameTemplate> cameFrom = explore(from);
        List<MapGameTemplate> way = [];
        if (!cameFrom.ContainsKey(to)) return way;
        for (MapGameTemplate map = ManagerDataGame.getMapTemplate(to); map.ID != from; map = cameFrom[map.ID]) way.Add(map);
        return way;
    }

    /// <summary>Every map that can be reached on foot, this one too.</summary>
    public static ICollection<int> reachable(int from) => explore(from).Keys;

    // Each map with the one from which it is entered; the first with none.
    static Dictionary<int, MapGameTemplate> explore(int from)
    {
        if (ManagerDataGame.getMapTemplate(from) is not { } start) return [];
        Dictionary<int, MapGameTemplate> cameFrom = new() { [from] = null };
        for (Queue<MapGameTemplate> open = new([start]); open.TryDequeue(out MapGameTemplate here);)
            foreach (WaypointMap exit in here.wPoint)
                if (ManagerDataGame.getMapTemplate(exit.idMapTo) is { } next && cameFrom.TryAdd(next.ID, here)) open.Enqueue(next);
        return cameFrom;
    }
}
