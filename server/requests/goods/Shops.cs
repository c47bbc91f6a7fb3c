/*
 * Opens containers, sells shop goods to players and buys items back for yen. Open sends goods with
 * their slot numbers, and Buy finds the goods again from such a code and slot. Prices are worked
 * out here from the template, never taken from the client. Purchases in the clan shop are handed
 * to ClanStore before any purse is checked.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Buying from shops, and selling to them.</summary>
static class Shops
{
    const int ChestCode = 4, MostAtOnce = 30_000;

    /// <summary>
    /// The order is part of the protocol: ItemDetails writes one price for each entry, in this
    /// order.
    /// </summary>
    public static readonly string[] Currencies = ["xu", "yen", "gold"];

    public static Shop? Find(Player player, int code) => player.Game.World.Shops.GetValueOrDefault(code);

    /// <summary>Yen that a shop pays: 0 for items that shops give away.</summary>
    public static int Value(ItemTemplate template) => template.Price == 0 ? 0 : Math.Max(1, template.Price / 4);

    public static void OpenContainer(Player player, ByteReader fields) => Open(player, fields.SByte());

    public static void Open(Player player, int code)
    {
        if (code == ChestCode) Chest.Open(player);
        else if (Find(player, code) is { } shop)
            player.Send(MainCommand.OpenShop, w =>
            {
                (int Slot, int Item)[] goods = [.. shop.GoodsFor(player.Self.Class, player.Game.World)];
                w.Byte(code).Byte(goods.Length);
                foreach ((int slot, int item) in goods) w.Byte(slot).Short(item);
            });
        else player.Refuse(Notices.EmptyShop);
    }

    public static void Buy(Player player, ByteReader fields)
    {
        sbyte code = fields.SByte();
        byte slot = fields.Byte();
        // Zero and negative counts become 1.
        int quantity = Math.Clamp((int)fields.Short(), 1, MostAtOnce);

        if (Find(player, code) is not { } shop || shop.ItemAt(slot) is not { } goods)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        Character self = player.Self;
        ItemTemplate template = player.Game.World.Items[goods.Template];
        // Widened before multiplying, since 100,000 * 30,000 does not fit in an int.
        long price = (long)shop.PriceOf(template) * quantity;
        if (code == ClanStore.ShopCode)
        {
            ClanStore.Buy(player, template.Id, quantity, price);
            return;
        }
        long purse = shop.Currency switch { "yen" => self.Yen, "gold" => self.Gold, _ => self.Silver };
        if (price > purse)
        {
            player.Refuse(Notices.NotEnoughMoney);
            return;
        }
        // The answer redraws the bag, so the goods go first.
        if (!player.Take(goods.With(quantity))) return;
        // Reached only once Take has accepted the goods. The cast to int loses nothing, because
        // the price was found to be no more than the gold held.
        if (shop.Currency == "yen") self.Yen -= price;
        else if (shop.Currency == "gold") self.Gold -= (int)price;
        else self.Silver -= price;
        player.Send(MainCommand.Buy, w => w.Long(self.Silver).Long(self.Yen).Int(self.Gold));
    }

    public static void Sell(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        int quantity = fields.Int();

        if (player.InBag(slot) is not { } item)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        // Math.Clamp throws when its maximum is below its minimum, so a stack in the bag must hold
        // at least 1.
        quantity = Math.Clamp(quantity, 1, item.Quantity);
        // The whole sum is credited once, before the answers: a sale of 70,000 items is then
        // reported as 32,767, 32,767 and 4,466.
        player.Self.Yen += (long)Value(player.Game.World.Items[item.Template]) * quantity;
        player.Remove(slot, quantity);
        // An answer counts in a short, so a large sale has several.
        for (int left = quantity; left > 0; left -= short.MaxValue)
            player.Send(MainCommand.Sell, w => w.Byte(slot).Long(player.Self.Yen).Short(Math.Min(left, short.MaxValue)));
    }
}
