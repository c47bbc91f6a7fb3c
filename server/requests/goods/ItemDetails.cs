/*
 * Answers a client that selects an item, by container code and slot, with the item's price and
 * options. Send looks the item up with Find, lets WritePrice add the price fields that suit the
 * container, and appends Options for templates that have details. The stall market builds its own
 * message from ElementOrStars and Options, so a change to either shows there too.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The details that a client requests for a selected item.</summary>
static class ItemDetails
{
    const int BagCode = 3, ChestCode = 4, BodyCode = 5, TradeCode = 30, EliteShop = 35, FashionCode = 48, NoLimit = -1, RefinedOption = 85;

    public static void Send(Player player, ByteReader fields)
    {
        sbyte container = fields.SByte();
        byte slot = fields.Byte();

        if (Find(player, container, slot) is not { } item)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        ItemTemplate template = player.Game.World.Items[item.Template];
        player.Send(MainCommand.ItemDetails, w =>
        {
            w.Byte(container).Byte(slot);
            w.Bool(item.Locked).Int(NoLimit);
            WritePrice(w, player, container, template);
            // This leaves only the writer: the message still goes out, ending after the price.
            if (!template.HasDetails()) return;

            w.Byte(ElementOrStars(template, item)).List(Options(player.Game.World, item), (_, option) => w.Byte(option.Option).Int(option.Value));
            if (template.Type == ItemTypes.Gem) w.Int(item.Experience);
        });
    }

    public static int ElementOrStars(ItemTemplate template, Item item) => template.IsMount() ? Mounts.Stars(item) : template.Element;

    static Item? Find(Player player, int container, int slot)
    {
        Character self = player.Self;
        // A trade slot refers to the partner's offer, not the player's own, and the list is empty
        // while there is no trade or offer.
        Item?[]? own = container switch
        {
            BagCode => self.Bag,
            ChestCode => self.Chest,
            BodyCode => self.Body,
            FashionCode => self.Fashion,
            TradeCode => [.. player.TradesWith?.Offer?.Items.Select(place => place.Goods) ?? []],
            _ => null,
        };
        // A slot past the end gives null. The search ends here for these codes even when the slot
        // is empty, and only other codes are looked up as shops.
        if (own is not null) return own.ElementAtOrDefault(slot);
        return Shops.Find(player, container)?.ItemAt(slot);
    }

    // Own items show what a shop pays for them, goods their price in each currency; the elite shop and worn fashion show none.
    static void WritePrice(ByteWriter w, Player player, int container, ItemTemplate template)
    {
        if (container is BagCode or ChestCode or BodyCode or TradeCode) w.Int(Shops.Value(template));
        else if (container != EliteShop && Shops.Find(player, container) is { } shop)
            foreach (string currency in Shops.Currencies) w.Int(shop.Currency == currency ? shop.PriceOf(template) : 0);
    }

    /// <summary>Each upgrade adds a tenth, and so does each refinement. The gems in the sockets come last.</summary>
    public static OptionValue[] Options(WorldData world, Item item)
    {
        ItemTemplate template = world.Items[item.Template];
        if (template.Type == ItemTypes.Gem) return [.. Gems.Options(world, item)];

        // The product is divided last, in whole numbers: a value of 50 with upgrade 4 and
        // refinement 2 gives 50 * 16 / 10 = 80. Mount experience and vitality do not scale.
        List<OptionValue> options = [.. template.Options.Select(option => option.Option switch
        {
            Mounts.ExperienceOption => option with { Value = Mounts.Progress(item) },
            Mounts.VitalityOption => option,
            _ => option with { Value = option.Value * (10 + item.Upgrade + item.Refinement) / 10 },
        })];
        // Bonuses grow by template level and refinement, not by upgrade: level 45 with refinement
        // 2 gives 4 + 2 = 6.
        options.AddRange(item.Bonuses.Select(bonus => new OptionValue(bonus, template.Level / 10 + item.Refinement)));
        if (item.Refinement > 0) options.Add(new(RefinedOption, item.Refinement));
        return [.. options, .. item.Gems.SelectMany(gem => Gems.Options(world, gem))];
    }
}
