using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A character's numbers, computed from level, potential, equipment, passive skills and active effects.</summary>
sealed class Stats
{
    // Percent.
    const int MostMisses = 50;

    const int BaseCritical = 10;

    /// <summary>Clients run with a tenth of this.</summary>
    public const int UsualSpeed = 30;

    /// <summary>Indices into a character's potential.</summary>
    public const int Strength = 0, Agility = 1, Stamina = 2, Chakra = 3;

    static readonly int kinds = Enum.GetValues<Stat>().Length;

    readonly WorldData world;
    readonly Character who;
    readonly int level;
    readonly int[] added = new int[kinds];

    /// <summary>states: the active effects, as skill options.</summary>
    public Stats(WorldData world, Character who, IEnumerable<OptionValue>? states = null)
    {
        (this.world, this.who, level) = (world, who, Level(world, who.Exp));
        foreach (OptionValue option in Learnt().Concat(states ?? [])) added[(int)world.SkillOptions[option.Option].Adds] += option.Value;
    }

    public int MaxHp => 100 + 25 * level + 10 * who.Potential[Stamina] + Armour * 4 + this[Stat.Hp];
    public int MaxMp => 50 + 10 * level + 8 * who.Potential[Chakra] + this[Stat.Mp];
    public int Damage => More(10 + 3 * level + 2 * who.Potential[world.Classes[who.Class].Potential] + Worth(world, who.Body[ItemTypes.Weapon]) * 3, Stat.Damage);
    public int Defence => level + Armour / 4;
    public int Accuracy => who.Potential[Agility] + this[Stat.Accuracy];
    public int Dodge => who.Potential[Agility] / 2 + this[Stat.Dodge];
    public int Critical => BaseCritical + this[Stat.Critical];
    public int Speed => More(UsualSpeed, Stat.Speed);

    /// <summary>The sum that skills and effects add.</summary>
    public int this[Stat stat] => added[(int)stat];

    /// <summary>Raises a number by a percentage, rounded up.</summary>
    public int More(int number, Stat percent) => number + (int)Math.Ceiling(number * this[percent] / 100.0);

    /// <summary>The damage that remains of an attack of this element, 0 for none.</summary>
    public int Suffer(int damage, int element)
    {
        int resistance = element == 0 ? 0 : this[Stat.Fire + element - 1];
        return Math.Max(1, (damage - Defence - resistance) * (100 - this[Stat.Guard]) / 100);
    }

    /// <summary>Chance of a miss, in percent.</summary>
    public static int Misses(int accuracy, int dodge) => Math.Clamp(dodge - accuracy, 0, MostMisses);

    public static int Level(WorldData world, long exp)
    {
        int level = 0;
        while (level < world.Experience.Length && exp >= world.Experience[level]) exp -= world.Experience[level++];
        return level;
    }

    /// <summary>The experience at which a level begins.</summary>
    public static long Threshold(WorldData world, int level) => world.Experience.Take(level).Sum();

    /// <summary>The number of a worn item's drawing, 0 without one.</summary>
    public static int Look(WorldData world, Character who, int slot) => who.Body[slot] is { } item ? world.Items[item.Template].Level / 10 + 1 : 0;

    IEnumerable<OptionValue> Learnt() => world.Classes[who.Class].Skills
        .Where(skill => skill.Type == SkillTemplate.Passive)
        .SelectMany(skill => skill.RankOf(who)?.Options ?? []);

    // Without the weapon.
    int Armour => who.Body.Where((_, slot) => slot != ItemTypes.Weapon).Sum(item => Worth(world, item));

    /// <summary>How much equipment adds to its wearer's numbers.</summary>
    public static int Worth(WorldData world, Item? item) => item is null ? 0 : 3 + world.Items[item.Template].Level + 2 * item.Upgrade;
}
