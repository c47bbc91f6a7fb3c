/*
 * Names the numbers in an item template's Type and sorts them into groups, mostly by ranges, so a
 * new number must fall on the right side of their bounds.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The meaning of item type numbers.</summary>
static class ItemTypes
{
    /// <summary>
    /// Also places in a character's Body: Stats reads the weapon at Body[Weapon].
    /// </summary>
    public const int Weapon = 1, Armour = 2, Trousers = 6, Pet = 10, Mask = 11, ElementCloak = 12, Cloak = 14;
    public const int Health = 16, Mana = 17, Food = 18, Money = 19, Purse = 20, Stone = 26, OfUse = 27, Charm = 28, Tack = 29, Mount = 33, Gem = 34, Fashion = 35, FashionWeapon = 38;
    const int LastWorn = 15, FirstForQuests = 23, LastForQuests = 25;

    /// <summary>
    /// Types 0 to 15, as many as Body has slots.
    /// </summary>
    public static bool IsWorn(this ItemTemplate item) => item.Type is >= 0 and <= LastWorn;

    /// <summary>Hat, shirt, gloves, trousers, shoes.</summary>
    public static bool IsClothing(this ItemTemplate item) => item.Type is 0 or 2 or 4 or 6 or 8;

    /// <summary>Necklace, ring, pendant, talisman.</summary>
    public static bool IsAdornment(this ItemTemplate item) => item.Type is 3 or 5 or 7 or 9;
    /// <summary>
    /// Types 29 to 33, as many as a character has mount slots; Mounts.Ridden is 33 - 29 = 4, the
    /// last slot.
    /// </summary>
    public static bool IsMount(this ItemTemplate item) => item.Type is >= Tack and <= Mount;
    public static bool IsFashion(this ItemTemplate item) => item.Type is >= Fashion and <= FashionWeapon;
    public static bool IsForQuest(this ItemTemplate item) => item.Type is >= FirstForQuests and <= LastForQuests;
    /// <summary>Whether the item teaches the skill that its strength names.</summary>
    public static bool IsBook(this ItemTemplate item) => item is { Type: OfUse, Class: > 0 };
    /// <summary>
    /// Goes by the battle pass's list, not by type.
    /// </summary>
    public static bool IsScroll(this WorldData world, int template) => Array.Exists(world.BattlePass.Scrolls, scroll => scroll.Item == template);
    public static bool HasDetails(this ItemTemplate item) => item.IsWorn() || item.IsMount() || item.IsFashion() || item.Type == Gem;
}
