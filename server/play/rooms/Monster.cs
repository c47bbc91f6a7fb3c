using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Its place in the room's list is its name in every message. Where exactly it roams only the clients know.</summary>
sealed class Monster(int index, MapMonster spawn, MonsterTemplate template)
{
    public const int BossRank = 3;

    /// <summary>Just enough for somebody who has learnt nothing about dodging.</summary>
    public const int Accuracy = Character.FirstPotential / 2;

    public int Index { get; } = index;
    /// <summary>Falls for good.</summary>
    public bool IsSummoned { get; init; }

    public MapMonster Spawn { get; } = spawn;
    public MonsterTemplate Template { get; } = template;
    public int Rank { get; set; } = spawn.Rank;
    public int MaxHp => Template.Hp * (1 + 2 * Rank);
    public int Hp { get; set; } = template.Hp * (1 + 2 * spawn.Rank);
    public int Damage => Template.Damage * (2 + Rank) / 2;
    public bool IsBoss => Rank == BossRank;

    /// <summary>Each with the time of its end.</summary>
    public Dictionary<Ailment, double> Ailments { get; } = [];
    public bool Has(Ailment ailment) => Ailments.ContainsKey(ailment);

    public Hindrance Hindrance { get; set; } = new();
    public bool IsHindered => Hindrance.IsOn;
    public static bool Hinders(Ailment ailment) => ailment is Ailment.Frozen or Ailment.Stunned or Ailment.Bound or Ailment.Sealed;

    /// <summary>Against somebody of this level: only those above him dodge at all.</summary>
    public int Dodge(int level) => 2 * Math.Max(0, Spawn.Level - level);

    public Person? Target { get; set; }
    /// <summary>Where the target last stood when it hit; nearer than an arm's length it is hit back.</summary>
    public Place TargetAt { get; set; }
    public double NextAttack { get; set; }
}
