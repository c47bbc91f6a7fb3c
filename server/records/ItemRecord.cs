using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>An item in a slot. The layouts differ in which kinds of item have their upgrade.</summary>
static class ItemRecord
{
    /// <summary>Writes an item as it arrives in the bag during play; with the scrolls' upgrade, as the chest shows it.</summary>
    public static void Write(ByteWriter w, WorldData world, Item item, bool scrolls = false) =>
        Write(w, item, world.Items[item.Template], template =>
            template.IsWorn() || template.Type is ItemTypes.Gem or ItemTypes.FashionWeapon || (scrolls && world.IsScroll(template.Id)));

    /// <summary>Writes an item of the own-character record.</summary>
    public static void WriteOwn(ByteWriter w, WorldData world, Item? item)
    {
        if (item is null) w.Short(-1);
        else Write(w, item, world.Items[item.Template], template =>
            template.IsWorn() || template.IsMount() || template.Type is ItemTypes.Gem or ItemTypes.FashionWeapon || world.IsScroll(template.Id));
    }

    public static void WriteOffer(ByteWriter w, WorldData world, TradeOffer offer) => w.Int(offer.Silver).List(offer.Items, (_, place) =>
    {
        (Item item, ItemTemplate template) = (place.Goods, world.Items[place.Goods.Template]);
        w.Short(item.Template);
        if (template.IsWorn() || template.Type is ItemTypes.Gem or ItemTypes.FashionWeapon) w.Byte(item.Upgrade);
        if (template.Type == ItemTypes.Gem) w.Int(item.Experience);
        w.Bool(false); // never expires
        w.Short(item.Quantity).Short(item.Quantity);
    });

    public static void WriteWorn(ByteWriter w, WorldData world, Item? item)
    {
        w.Short(item?.Template ?? -1);
        if (item is not null) w.Byte(item.Upgrade).Byte(world.Items[item.Template].Element);
    }

    static void Write(ByteWriter w, Item item, ItemTemplate template, Func<ItemTemplate, bool> hasUpgrade)
    {
        w.Short(item.Template);
        w.Bool(item.Locked);
        if (hasUpgrade(template)) w.Byte(item.Upgrade);
        if (template.Type == ItemTypes.Gem) w.Int(item.Experience);
        w.Bool(false); // never expires
        w.Int(item.Quantity);
    }
}
