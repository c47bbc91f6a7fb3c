namespace Kessar.Server;

partial class Room
{
    const double LiesFor = 60, GrowsAgainAfter = 30;
    /// <summary>The map record counts items in a signed byte.</summary>
    const int MostItems = 100;

    public GroundItem? FindItem(int id) => items.Find(item => item.Id == id);

    /// <summary>Sends no message. The item vanishes after a while.</summary>
    public GroundItem Place(Item item, int x, int y)
    {
        if (items.Count >= MostItems && items.Find(other => !other.GrowsHere) is { } oldest) Vanish(oldest);
        GroundItem lying = Add(item, x, y, growsHere: false);
        Game.Thread.After(LiesFor, () => Vanish(lying));
        return lying;
    }

    public void Drop(Item item, int x, int y) => Show(Place(item, x, y));

    /// <summary>Items of the map's file come back, because a quest may need them.</summary>
    public void Take(GroundItem item)
    {
        items.Remove(item);
        if (item.GrowsHere) Game.Thread.After(GrowsAgainAfter, () => Show(Grow(item.Item.Template, item.X, item.Y)));
    }

    GroundItem Grow(int template, int x, int y) => Add(new Item { Template = template }, x, y, growsHere: true);

    GroundItem Add(Item item, int x, int y, bool growsHere)
    {
        items.Add(new(nextItem++ & short.MaxValue, item, x, y, growsHere));
        return items[^1];
    }

    void Show(GroundItem lying) => Tell(MainCommand.GroundItemAppears, w => w.Short(lying.Id).Short(lying.Item.Template).Short(lying.X).Short(lying.Y));

    void Vanish(GroundItem lying)
    {
        if (items.Remove(lying)) Tell(MainCommand.GroundItemGone, w => w.Short(lying.Id));
    }
}
