namespace Kessar;

/// Breadth-first over the maps' exits.
static class WorldRoute
{
    /// The maps to cross, the target first and the next one last; empty where there is no way.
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
