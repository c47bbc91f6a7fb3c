using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The numbers of a character: what he has grown to and wears, and all that he has learnt and has on him.</summary>
sealed class Stats
{
    // Nobody misses more often than that, in percent.
    const int MostMisses = 50;

    const int BaseCritical = 10;

    /// <summary>A tenth of it is what clients run with.</summary>
    public const int UsualSpeed = 30;

    /// <summary>Places in a character's potential.</summary>
    public const int Strength = 0, Agility = 1, Stamina = 2, Chakra = 3;

    static readonly int kinds = Enum.GetValues<Stat>().Length;

    readonly WorldData world;
    readonly Character who;
    readonly int level;
    readonly int[] added = new int[kinds];

    /// <summary>The states that are on him, as skill options.</summary>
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

    /// <summary>What has been added, and nothing else.</summary>
    public int this[Stat stat] => added[(int)stat];

    /// <summary>Any percent of it counts as one at least.</summary>
    public int More(int number, Stat percent) => number + (int)Math.Ceiling(number * this[percent] / 100.0);

    /// <summary>What is left of a blow, of this element or none.</summary>
    public int Suffer(int damage, int element)
    {
        int resistance = element == 0 ? 0 : this[Stat.Fire + element - 1];
        return Math.Max(1, (damage - Defence - resistance) * (100 - this[Stat.Guard]) / 100);
    }

    /// <summary>In percent.</summary>
    public static int Misses(int accuracy, int dodge) => Math.Clamp(dodge - accuracy, 0, MostMisses);

    public static int Level(WorldData world, long exp)
    {
        int level = 0;
        while (level < world.Experience.Length && exp >= world.Experience[level]) exp -= world.Experience[level++];
        return level;
    }

    /// <summary>The experience at which a level begins.</summary>
    public static long Threshold(WorldData world, int level) => world.Experience.Take(level).Sum();

    /// <summary>The number of the drawing that a worn item gives, 0 without one.</summary>
    public static int Look(WorldData world, Character who, int slot) => who.Body[slot] is { } item ? world.Items[item.Template].Level / 10 + 1 : 0;

    IEnumerable<OptionValue> Learnt() => world.Classes[who.Class].Skills
        .Where(skill => skill.Type == SkillTemplate.Passive)
        .SelectMany(skill => skill.RankOf(who)?.Options ?? []);

    // All that is worn but the weapon.
    int Armour => who.Body.Where((_, slot) => slot != ItemTypes.Weapon).Sum(item => Worth(world, item));

    /// <summary>How much a piece does for whoever wears it.</summary>
    public static int Worth(WorldData world, Item? item) => item is null ? 0 : 3 + world.Items[item.Template].Level + 2 * item.Upgrade;
}
