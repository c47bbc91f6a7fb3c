using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Messages name a monster by its index in the room. Only the clients know where exactly it roams.</summary>
sealed class Monster(int index, MapMonster spawn, MonsterTemplate template)
{
    public const int BossRank = 3;

    /// <summary>Just enough to hit a character that has not learnt to dodge.</summary>
    public const int Accuracy = Character.FirstPotential / 2;

    public int Index { get; } = index;
    /// <summary>Stays dead.</summary>
    public bool IsSummoned { get; init; }

    public MapMonster Spawn { get; } = spawn;
    public MonsterTemplate Template { get; } = template;
    public int Rank { get; set; } = spawn.Rank;
    public int MaxHp => Template.Hp * (1 + 2 * Rank);
    public int Hp { get; set; } = template.Hp * (1 + 2 * spawn.Rank);
    public int Damage => Template.Damage * (2 + Rank) / 2;
    public bool IsBoss => Rank == BossRank;

    /// <summary>Active ailments with their ends.</summary>
    public Dictionary<Ailment, double> Ailments { get; } = [];
    public bool Has(Ailment ailment) => Ailments.ContainsKey(ailment);

    public Hindrance Hindrance { get; set; } = new();
    public bool IsHindered => Hindrance.IsOn;
    public static bool Hinders(Ailment ailment) => ailment is Ailment.Frozen or Ailment.Stunned or Ailment.Bound or Ailment.Sealed;

    /// <summary>Dodge value against an attacker of this level; 0 unless the monster's level is higher.</summary>
    public int Dodge(int level) => 2 * Math.Max(0, Spawn.Level - level);

    public Person? Target { get; set; }
    /// <summary>Where the target stood at its last attack. The monster fights back only within an arm's length of it.</summary>
    public Place TargetAt { get; set; }
    public double NextAttack { get; set; }
}
