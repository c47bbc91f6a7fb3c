namespace Kessar.Server.World;

/// <summary>A skill. Its number is also that of its animation. The first rank has no points, except for the plain attack, which has only one.</summary>
sealed record SkillTemplate(int Id, Text Name, Text Description, SkillRank[] Ranks)
{
    public const int Passive = 0, Attack = 1, Buff = 2, RevivesOthers = 4;
    const int Icons = 4200, PlainAttackIcons = 4350, MostRanks = 100, MostFrames = 120;

    /// <summary>0 passive, 1 attack, 2 buff, 4 revives another player.</summary>
    public int Type { get; init; }
    public int Icon { get; init; }
    public int MaxPoint => Ranks[^1].Point;
    /// <summary>A buff that gives no effect.</summary>
    public bool CallsClone => Type == Buff && Ranks[^1].Effect < 0;
    /// <summary>Kind of the projectile, 0 none.</summary>
    public int Arrow { get; init; }
    /// <summary>Length of the animation in steps of three ticks, 0 without one.</summary>
    public int Frames { get; init; }
    /// <summary>Effects on the target and, unless 0, at the feet.</summary>
    public int HitEffect { get; init; }
    public int CastEffect { get; init; }

    /// <summary>Null if the character does not know the skill.</summary>
    public SkillRank? RankOf(Character who) => who.Skills.TryGetValue(Id, out int rank) ? Ranks.ElementAtOrDefault(rank) : null;

    public static SkillTemplate Read(DataRow row, ref int rank)
    {
        int id = row.Byte("id"), first = rank, raises = row.Int("ranks", 0, MostRanks);
        int leastPoint = raises == 0 ? 1 : 0;
        SkillRank[] ranks = [.. Enumerable.Range(0, raises + 1).Select(i => SkillRank.Read(row, first + i, leastPoint + i))];
        rank += ranks.Length;
        return new(id, row.Text("name"), row.Text("text"), ranks)
        {
            Type = row.Byte("type"), Icon = id == 0 ? PlainAttackIcons + row.Int("class") : Icons + id,
            Arrow = row.Int("arrow"), Frames = row.Int("frames", 0, MostFrames), HitEffect = row.Int("hit"), CastEffect = row.Int("cast"),
        };
    }
}

/// <summary>A rank of a skill. Its id is unique over all classes.</summary>
sealed record SkillRank(int Id, int Point, int Level)
{
    public int Mana { get; init; }
    /// <summary>Milliseconds.</summary>
    public int CoolDown { get; init; }
    public int ReachX { get; init; }
    public int ReachY { get; init; }
    public int Targets { get; init; }
    public OptionValue[] Options { get; init; } = [];
    /// <summary>Damage or healing in percent of the character's own.</summary>
    public int Power { get; init; }
    /// <summary>The timed effect that a buff gives, -1 for none.</summary>
    public int Effect { get; init; }
    /// <summary>Duration of a buff or a clone.</summary>
    public int Seconds => this[SkillOption.Lasts];

    /// <summary>0 without the option.</summary>
    public int this[int option] => Array.Find(Options, each => each.Option == option).Value;

    public static SkillRank Read(DataRow row, int id, int point)
    {
        int step = Math.Max(0, point - 1);
        return new(id, point, row.Byte("level") + step)
        {
            Mana = row.Growth("mana").At(step), CoolDown = row.Int("cool"), ReachX = row.Short("reach"), ReachY = row.Short("height"),
            Targets = row.Byte("targets"), Power = row.Growth("power").At(step), Effect = row.Int("effect"),
            Options = row.Options("options", step),
        };
    }
}
