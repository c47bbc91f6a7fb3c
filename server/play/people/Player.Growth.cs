namespace Kessar.Server;

partial class Player
{
    /// <summary>Comes with the book, without spending a point.</summary>
    public const int RankOfBook = 1;

    const int PotentialPerLevel = 10, SkillPerLevel = 1;

    /// <summary>A character from a world with more levels keeps its experience.</summary>
    public long ExperienceLeft => Math.Max(0, Stats.Threshold(Game.World, Game.World.Experience.Length) - 1 - Self.Exp);

    /// <summary>Skill points that can be spent at the current level. The rest stays hidden until a skill can take it.</summary>
    public int SkillPoints => Math.Min(Self.SkillPoints, OpenRanks);

    /// <summary>How many more points the skills can take at the current level.</summary>
    public int SkillPointsLeft => Math.Max(0, OpenRanks - Self.SkillPoints);

    /// <summary>Ranks that the known skills can still gain at the current level.</summary>
    int OpenRanks => Self.Skills.Sum(known => SkillOf(known.Key)?.Ranks.Skip(known.Value + 1).Count(rank => rank.Level <= Level) ?? 0);

    public void Gain(long exp)
    {
        int before = Level;
        exp = Math.Min(exp, ExperienceLeft);
        Self.Exp += exp;
        Send(MainCommand.ExperienceGained, w => w.Long(exp));
        if (Level > before) RiseTo(Level, Level - before);
    }

    void RiseTo(int level, int levels)
    {
        Self.PotentialPoints += PotentialPerLevel * levels;
        Self.SkillPoints += SkillPerLevel * levels;
        if (!IsDead) (Self.Hp, Self.Mp) = (MaxHp, MaxMp);
        SendLevel();
        RewardCentre.SendProgress(this);
        SendStrength();
        Room?.Tell(StateCommand.OtherLevel, w => w.Int(Id).Int(Self.Hp).Int(MaxHp).Byte(level), except: this);
        foreach (Person member in Party?.Members ?? []) Party.Show(this, member);
        PassStepIfMet();
    }

    void SendStrength() => Send(StateCommand.HealthAndMana, w => w.Int(Self.Hp).Int(0).Int(Self.Mp).Int(Id));

    /// <summary>Refunds all points spent on potential. The caller tells the client.</summary>
    public void ReturnPotential()
    {
        for (int stat = 0; stat < Self.Potential.Length; stat++) ReturnPotential(stat);
    }

    bool HasRaisedPotential => Self.Potential.Any(points => points > Character.FirstPotential);

    bool HasRaisedSkill => Self.Skills.Values.Any(rank => rank > RankOfBook);

    /// <summary>Returns the number of refunded points.</summary>
    int ReturnPotential(int stat)
    {
        int spent = Self.Potential[stat] - Character.FirstPotential;
        Self.Potential[stat] = Character.FirstPotential;
        Self.PotentialPoints += spent;
        return spent;
    }

    /// <summary>One-time migration: refunds strength points to classes whose damage no longer depends on strength. Returns their number.</summary>
    public int ReturnIdleStrength()
    {
        bool isSettled = Self.HitsByClass;
        Self.HitsByClass = true;
        bool isIdle = Game.World.Classes[Self.Class].Potential != Stats.Strength;
        return isIdle && !isSettled ? ReturnPotential(Stats.Strength) : 0;
    }

    /// <summary>One-time migration: returns how many skill points, visible in older saved games, are hidden from now on until a skill can take them.</summary>
    public int HideWaitingPoints()
    {
        int waiting = Self.SeesOpenPoints ? 0 : Self.SkillPoints - SkillPoints;
        Self.SeesOpenPoints = true;
        return waiting;
    }

    /// <summary>Refunds the points, except the one that came with each book. The caller tells the client.</summary>
    public void ReturnSkillPoints()
    {
        foreach ((int skill, int rank) in Self.Skills.Where(skill => skill.Value > RankOfBook).ToArray())
        {
            Self.SkillPoints += rank - RankOfBook;
            Self.Skills[skill] = RankOfBook;
        }
    }

    public void SendLevel() => Send(StateCommand.Level, w =>
    {
        OwnRecord.WriteParameters(w, this);
        w.Long(Self.Exp).Short(SkillPoints).Short(Self.PotentialPoints);
        OwnRecord.WritePotential(w, Self);
    });

    /// <summary>Clients take the list as a full recovery, unless they are dead.</summary>
    public void SendSkills()
    {
        if (!IsDead) (Self.Hp, Self.Mp) = (MaxHp, MaxMp);
        Send(StateCommand.Skills, w =>
        {
            OwnRecord.WriteParameters(w, this);
            w.Short(SkillPoints).List(SkillRanks, (_, rank) => w.Short(rank.Id));
        });
        ShowLooks();
    }

    public override void Defeated(Monster monster)
    {
        Self.Kills++;
        Gain(Stats.More(monster.Template.Exp * (1 + monster.Rank), Stat.Experience));
        Mounts.Train(this, Mounts.PerKill);
        Passes.CountKill(this);
        Book.Count(this, monster);
        base.Defeated(monster);
    }
}
