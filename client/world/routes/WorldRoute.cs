namespace Kessar;

/// <summary>Breadth-first over the maps' exits.</summary>
static class WorldRoute
{
    /// <summary>The maps to cross, the target first and the next one last; empty where there is no way.</summary>
    public static List<MapGameTemplate> find(int from, int to)
    {
        if (ManagerDataGame.getMapTemplate(from) is not { } start) return [];
        Dictionary<MapGameTemplate, MapGameTemplate> cameFrom = new() { [start] = null };
        for (Queue<MapGameTemplate> open = new([start]); open.TryDequeue(out MapGameTemplate here);)
            foreach (WaypointMap exit in here.wPoint)
            {
                if (ManagerDataGame.getMapTemplate(exit.idMapTo) is not { } next || !cameFrom.TryAdd(next, here)) continue;
                if (next.ID == to) return wayBack(next);
                open.Enqueue(next);
            }
        return [];

        List<MapGameTemplate> wayBack(MapGameTemplate target)
        {
            List<MapGameTemplate> way = [];
            for (MapGameTemplate map = target; map != start; map = cameFrom[map]) way.Add(map);
            return way;
        }
    }
}
