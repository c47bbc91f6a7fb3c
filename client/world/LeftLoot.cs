namespace Kessar;

/// <summary>What lay on a map when the player left it, but for what people had thrown down. When he comes back, it is still his to pick up.</summary>
static class LeftLoot
{
    static readonly Dictionary<(int map, int zone), (int id, int template)[]> lying = [];

    static (int map, int zone) here => (LoadMapgame.mapID, LoadMapgame.zoneID);

    static (int id, int template) keyOf(ItemInMapObj item) => (item.itemMapID, item.template.id);

    /// <summary>The next map has its own things.</summary>
    public static void leaveMap()
    {
        if (MapScr.listItemMap.Count == 0) return;
        lying[here] = [.. MapScr.listItemMap.Where(static item => !item.isCastOff).Select(keyOf)];
    }

    public static bool has(ItemInMapObj item) => lying.TryGetValue(here, out (int id, int template)[] things) && things.Contains(keyOf(item));

    public static void forget() => lying.Clear();
}
