using Kessar.Server.World;

namespace Kessar.Server;

sealed class Item
{
    public required int Template { get; init; }
    public int Quantity { get; set; } = 1;
    public bool Locked { get; set; }
    public int Upgrade { get; set; }
    /// Of a gem or a mount.
    public int Experience { get; set; }
    /// How often a gem has been polished.
    public int Polish { get; set; }
    /// Of equipment: how far it is refined, and the gems in its sockets.
    public int Refinement { get; set; }
    public List<Item> Gems { get; init; } = [];
    /// The options that the smith has added.
    public int[] Bonuses { get; set; } = [];

    public Item With(int quantity) => new()
    {
        Template = Template, Quantity = quantity, Locked = Locked, Upgrade = Upgrade,
        Experience = Experience, Polish = Polish, Refinement = Refinement, Gems = [.. Gems], Bonuses = Bonuses,
    };

    /// The same in all but the count.
    public bool IsLike(Item other) =>
        (Template, Locked, Upgrade, Experience, Polish, Refinement) == (other.Template, other.Locked, other.Upgrade, other.Experience, other.Polish, other.Refinement)
        && Gems.SequenceEqual(other.Gems) && Bonuses.SequenceEqual(other.Bonuses);
}

/// What the number of an item's type means.
static class ItemTypes
{
    public const int Weapon = 1, Armour = 2, Trousers = 6, Pet = 10, Mask = 11, Cloak = 14;
    public const int Health = 16, Mana = 17, Food = 18, Money = 19, Purse = 20, Stone = 26, OfUse = 27, Charm = 28, Tack = 29, Mount = 33, Gem = 34, Fashion = 35, FashionWeapon = 38;

    public static bool IsWorn(this ItemTemplate item) => item.Type is >= 0 and <= 15;
    public static bool IsMount(this ItemTemplate item) => item.Type is >= Tack and <= Mount;
    public static bool IsFashion(this ItemTemplate item) => item.Type is >= Fashion and <= FashionWeapon;
    public static bool IsForQuest(this ItemTemplate item) => item.Type is >= 23 and <= 25;
    /// Teaches the skill of its strength.
    public static bool IsBook(this ItemTemplate item) => item is { Type: OfUse, Class: > 0 };
    public static bool IsScroll(this WorldData world, int template) => Array.Exists(world.BattlePass.Scrolls, scroll => scroll.Item == template);
    public static bool HasDetails(this ItemTemplate item) => item.IsWorn() || item.IsMount() || item.IsFashion() || item.Type == Gem;
}
