namespace Kessar;

/// <summary>The items that lay on a map when the hero left it, except discarded ones. The hero may still pick them up after a return.</summary>
static class LeftLoot
{
    static readonly Dictionary<(int map, int zone), (int id, int template)[]> lying = [];

    static (int map, int zone) here => (LoadMapgame.mapID, LoadMapgame.zoneID);

    static (int id, int template) keyOf(ItemInMapObj item) => (item.itemMapID, item.template.id);

    /// <summary>Remembers the items of the map that the hero leaves.</summary>
    public static void leaveMap()
    {
        if (MapScr.listItemMap.Count == 0) return;
        lying[here] = [.. MapScr.listItemMap.Where(static item => !item.isCastOff).Select(keyOf)];
    }

    public static bool has(ItemInMapObj item) => lying.TryGetValue(here, out (int id, int template)[] things) && things.Contains(keyOf(item));

    public static void forget() => lying.Clear();
}
