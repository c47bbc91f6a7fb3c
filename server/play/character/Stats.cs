using Kessar.Server.World;

namespace Kessar.Server;

/// The few rules behind the numbers of a character.
static class Stats
{
    public const int Speed = 30;

    /// Places in a character's potential.
    public const int Strength = 0, Agility = 1, Stamina = 2, Chakra = 3;

    public static int Level(WorldData world, long exp)
    {
        int level = 0;
        while (level < world.Experience.Length && exp >= world.Experience[level]) exp -= world.Experience[level++];
        return level;
    }

    /// The experience at which a level begins.
    public static long Threshold(WorldData world, int level) => world.Experience.Take(level).Sum();

    public static int MaxHp(WorldData world, Character who) =>
        100 + 25 * Level(world, who.Exp) + 10 * who.Potential[Stamina] + Armour(world, who) * 4;

    public static int MaxMp(WorldData world, Character who) =>
        50 + 10 * Level(world, who.Exp) + 8 * who.Potential[Chakra];

    public static int Damage(WorldData world, Character who) =>
        10 + 3 * Level(world, who.Exp) + 2 * who.Potential[Strength] + Worth(world, who.Body[ItemTypes.Weapon]) * 3;

    /// Part of a hit that armour and agility take away.
    public static int Defence(WorldData world, Character who) =>
        Level(world, who.Exp) + who.Potential[Agility] / 2 + Armour(world, who) / 4;

    /// The number of the drawing that a worn item gives, 0 without one.
    public static int Look(WorldData world, Character who, int slot) => who.Body[slot] is { } item ? world.Items[item.Template].Level / 10 + 1 : 0;

    /// All that is worn but the weapon.
    static int Armour(WorldData world, Character who) => who.Body.Where((_, slot) => slot != ItemTypes.Weapon).Sum(item => Worth(world, item));

    static int Worth(WorldData world, Item? item) => item is null ? 0 : 3 + world.Items[item.Template].Level + 2 * item.Upgrade;
}
