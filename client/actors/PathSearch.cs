namespace Kessar;

/// <summary>Breadth-first search over the map's stretches of floor. Links are marked, not stretches: one may be entered from both ends.</summary>
sealed class PathSearch(Func<int, TileSetMapInfo> nodeOf)
{
    const int MOST_VISITS = 1000;

    // A stretch that was reached, the one before it, and the link points between them.
    readonly record struct Step(TileSetMapInfo node, TileSetMapInfo parent, (int x, int y) from, (int x, int y) to);

    readonly List<Step> queue = [];
    readonly HashSet<linkMapInfo> taken = [];

    /// <summary>The link points of a path in tiles, from the goal back to the start; null if there is none.</summary>
    public static List<(int x, int y)> find(TileSetMapInfo start, TileSetMapInfo goal, Func<int, TileSetMapInfo> nodeOf)
    {
        PathSearch search = new(nodeOf);
        search.queue.Add(new(start, null, default, default));
        for (int i = 0; i < search.queue.Count && i < MOST_VISITS; i++)
            if (search.visit(search.queue[i].node, goal)) return search.wayBack();
        return null;
    }

    bool visit(TileSetMapInfo node, TileSetMapInfo goal)
    {
        for (int end = 0; end < node.link.Length; end++)
            foreach (linkMapInfo link in node.link[end])
            {
                if (!taken.Add(link) || link.indexLink is not (0 or 1) || nodeOf(link.idLink) is not { } next) continue;
                queue.Add(new(next, node, (node.xLink[end], node.yLink[end]), (next.xLink[link.indexLink], next.yLink[link.indexLink])));
                foreach (linkMapInfo back in next.link[link.indexLink])
                    if (back.idLink == node.ID) taken.Add(back);
                if (next == goal) return true;
            }
        return false;
    }

    List<(int x, int y)> wayBack()
    {
        List<(int x, int y)> points = [];
        for (Step step = queue[^1]; step.parent != null; step = queue.Find(earlier => earlier.node == step.parent))
        {
            points.Add(step.to);
            points.Add(step.from);
        }
        return points;
    }
}
