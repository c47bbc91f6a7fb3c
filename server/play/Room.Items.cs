/*
 * Keeps the items lying on a room's ground: Place adds one, Drop also tells the clients, and Take
 * removes one and sends nothing.
 */
namespace Kessar.Server;

partial class Room
{
    const double LiesFor = 60;

    public GroundItem? FindItem(int id) => items.Find(item => item.Id == id);

    /// Puts an item on the ground without telling anybody; it vanishes after a while.
    public GroundItem Place(Item item, int x, int y)
    {
        // Ids wrap from 32,767 to 0, to fit the Short sent.
        var lying = new GroundItem(nextItem++ & short.MaxValue, item, x, y);
        items.Add(lying);
        Game.Thread.After(LiesFor, () =>
        {
            // False if Take came first: nothing is sent then.
            if (items.Remove(lying)) Tell(MainCommand.GroundItemGone, w => w.Short(lying.Id));
        });
        return lying;
    }

    public void Drop(Item item, int x, int y)
    {
        GroundItem lying = Place(item, x, y);
        Tell(MainCommand.GroundItemAppears, w => w.Short(lying.Id).Short(item.Template).Short(x).Short(y));
    }

    public void Take(GroundItem item) => items.Remove(item);
}
