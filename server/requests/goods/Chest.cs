/*
 * Moves items and silver between a character's bag and chest, and sends the client the chest's
 * contents. ToBag and FromBag pass the two arrays in opposite order to Move, and PutSilver and
 * TakeSilver share MoveSilver in the same way. Both helpers finish their checks before they change
 * anything, so a refused request leaves the character as it was. Success is answered with the
 * command that the caller chose.
 */
namespace Kessar.Server;

static class Chest
{
    public static void Open(Player player) => player.Send(MainCommand.OpenChest, w =>
    {
        w.Int(player.Self.ChestSilver).Byte(player.Self.Chest.Length);
        foreach (Item? item in player.Self.Chest)
            if (item is null) w.Short(-1);
            else ItemRecord.Write(w, player.Game.World, item, scrolls: true);
    });

    public static void ToBag(Player player, ByteReader fields) =>
        Move(player, MainCommand.ChestToBag, player.Self.Chest, player.Self.Bag, fields.Byte());

    public static void FromBag(Player player, ByteReader fields) =>
        Move(player, MainCommand.BagToChest, player.Self.Bag, player.Self.Chest, fields.Byte());

    static void Move(Player player, Command command, Item?[] from, Item?[] to, int slot)
    {
        // The slot comes from one byte, so it cannot be negative and only the upper bound needs a
        // test.
        if (slot >= from.Length || from[slot] is not { } item)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        int target = Array.FindIndex(to, other => Joins(player, item, other));
        if (target >= 0) to[target]!.Quantity += item.Quantity;
        else if ((target = Array.IndexOf(to, null)) >= 0) to[target] = item;
        else
        {
            player.Refuse(to == player.Self.Bag ? Notices.BagFull : Notices.ChestFull);
            return;
        }
        from[slot] = null;
        player.Send(command, w => w.Byte(slot).Byte(target));
    }

    static bool Joins(Player player, Item item, Item? stack) =>
        stack is not null && player.Game.World.Items[item.Template].Stacks && stack.IsLike(item);

    /// <summary>Sorts as the client does by itself: joins the stacks, then closes the gaps.</summary>
    public static void Sort(Player player)
    {
        Item?[] chest = player.Self.Chest;
        List<Item> sorted = [];
        // Stacks keep the order of their first item: A3, empty, B1, A2 becomes A5, B1, empty,
        // empty. The list never outgrows the chest, so copying it back fits.
        foreach (Item item in chest.OfType<Item>())
        {
            Item? same = sorted.Find(other => Joins(player, item, other));
            if (same is null) sorted.Add(item);
            else same.Quantity += item.Quantity;
        }
        Array.Clear(chest);
        sorted.CopyTo(chest!);
        player.Send(StateCommand.SortChest);
    }

    public static void PutSilver(Player player, ByteReader fields) => MoveSilver(player, StateCommand.SilverIntoChest, fields.Int(), player.Self.Silver, 1);

    public static void TakeSilver(Player player, ByteReader fields) => MoveSilver(player, StateCommand.SilverFromChest, fields.Int(), player.Self.ChestSilver, -1);

    static void MoveSilver(Player player, Command command, int amount, long available, int direction)
    {
        // A negative amount must stop here, since it would reverse the direction of the move.
        if (amount < 1 || amount > available)
        {
            player.Refuse(Notices.NotEnoughMoney);
            return;
        }
        // The sum is taken as a long, because 2,000,000,000 + 200,000,000 would overflow an int.
        // Withdrawals only lower it.
        if ((long)player.Self.ChestSilver + direction * amount > int.MaxValue)
        {
            player.Refuse(Notices.ChestFull);
            return;
        }
        player.Self.ChestSilver += direction * amount;
        player.Self.Silver -= direction * amount;
        player.Send(command, w => w.Int(amount));
    }
}
