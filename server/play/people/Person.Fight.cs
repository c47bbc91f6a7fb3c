using Kessar.Server.World;

namespace Kessar.Server;

partial class Person
{
    public const int PlainAttack = 0;
    /// <summary>PK modes: whom a person is ready to fight.</summary>
    public const int Peaceful = 0, InGroupFight = 1, FreeForAll = 3, FirstSide = 4, SecondSide = 5;
    const int ScatterPercent = 10;

    /// <summary>Skills that carry the attacker to the target: a rush.</summary>
    const int CloseIn = 40, Blink = 42;

    /// <summary>Seconds after which every client has landed, however slow its connection.</summary>
    const double LongestRush = 10;

    double landsUntil;

    public SkillTemplate? SkillOf(int template) => Array.Find(Game.World.Classes[Self.Class].Skills, skill => skill.Id == template);

    /// <summary>Null for an unknown skill.</summary>
    public SkillRank? RankOf(int template) => SkillOf(template)?.RankOf(Self);

    /// <summary>Attacks monsters, by their index, and people, by their ids. Other clients are told only of a known skill and of existing targets.</summary>
    public void Attack(int skill, byte[] named, IEnumerable<int> people)
    {
        if (RankOf(skill) is not { } rank) return;
        EndEffects(Hiding, BatForm);

        int most = Math.Max(1, rank.Targets);
        byte[] monsters = [.. named.Where(index => index < Room!.Monsters.Count).Distinct().Take(most)];
        Person[] targets = [.. people.Select(Room!.Find).OfType<Person>().Where(MayAttack).Distinct().Take(most)];
        if (IsRush(skill)) RushTo(monsters, targets);
        if (monsters.Length > 0)
            Room!.Tell(MainCommand.AttackMonsters, w => w.Int(Id).Byte(skill).Short(monsters.Length).Raw(monsters), except: this);
        foreach (byte index in monsters) Strike(Room!.Monsters[index], skill, rank);
        if (monsters.Length > 0) Assist(Room!.Monsters[monsters[0]]);

        if (targets.Length > 0)
            Room.Tell(MainCommand.AttackPlayers, w => w.Int(Id).Byte(skill).Short(targets.Length).Each(targets, (_, target) => w.Int(target.Id)), except: this);
        foreach (Person target in targets) Strike(target, skill, rank);
        bool isAnybodyThere = monsters.Any(index => Room!.Monsters[index] is { Hp: > 0, Template.Flies: false }) || targets.Any(target => !target.IsDead);
        if (IsRush(skill)) landsUntil = isAnybodyThere ? Game.Thread.Now + LongestRush : 0;
    }

    void Strike(Monster monster, int skill, SkillRank rank)
    {
        if (monster.Hp <= 0) return; // it died before the attack arrived
        if (Rolls(Stats.Misses(Stats.Accuracy, monster.Dodge(Level))))
        {
            Room!.Miss(monster, this);
            return;
        }
        (int damage, bool critical) = Roll(rank.Power);
        DrawLife(damage);
        Room!.Hit(monster, this, damage, critical);
        LeaveMarks(skill, rank, monster);
    }

    void Strike(Person target, int skill, SkillRank rank)
    {
        Stats other = target.Stats;
        if (Rolls(Stats.Misses(Stats.Accuracy, other.Dodge)))
        {
            target.TakeHit(0, critical: false, this);
            return;
        }
        (int damage, bool critical) = Roll(rank.Power);
        damage = other.Suffer(damage, Game.World.Classes[Self.Class].Element);
        DrawLife(damage);
        target.TakeHit(damage, critical, this);
        LeaveMarks(skill, rank, target);
    }

    static bool IsRush(int skill) => skill is CloseIn or Blink;

    /// <summary>After a rush the client sends a second attack on landing. Returns true for it, since its damage is already done.</summary>
    public bool Lands(int skill)
    {
        if (!IsRush(skill) || Game.Thread.Now >= landsUntil) return false;
        EndRush();
        return true;
    }

    public void EndRush() => landsUntil = 0;

    /// <summary>Moves the attacker to the first target; without one, the rush ends where it began.</summary>
    void RushTo(byte[] monsters, Person[] people)
    {
        Person goal = people.FirstOrDefault(this);
        if (monsters.Length > 0) Room!.Tell(MainCommand.FlyToMonster, w => w.Byte(monsters[0]).Int(Id));
        else Room!.Tell(MainCommand.MoveFast, w => w.Int(Id).Short(goal.Self.X).Short(goal.Self.Y));
    }

    void DrawLife(int damage)
    {
        int drawn = damage * Stats[Stat.HpEachHit] / 100;
        if (drawn > 0 && Self.Hp < MaxHp) (this as Player)?.Heal(drawn);
    }

    (int Damage, bool Critical) Roll(int power)
    {
        Stats stats = Stats;
        int luck = Game.Random.Next(100 - ScatterPercent, 100 + ScatterPercent + 1);
        int damage = stats.Damage * power * luck / (100 * 100);
        bool critical = Rolls(stats.Critical);
        return (Math.Max(1, critical ? damage * 2 : damage), critical);
    }

    public bool MayAttack(Person target)
    {
        bool isFreeForAll = PkMode == FreeForAll || target.PkMode == FreeForAll;
        bool areOpposed = (PkMode, target.PkMode) is (FirstSide, SecondSide) or (SecondSide, FirstSide) or (InGroupFight, InGroupFight);
        bool areTogether = Party is not null && Party == target.Party;
        return !target.IsDead && target != this && (((isFreeForAll || areOpposed) && !areTogether) || target == Rival);
    }

    /// <summary>Clients show negative damage as a critical hit. A deadly hit in a duel only loses it.</summary>
    void TakeHit(int damage, bool critical, Person? by)
    {
        int wound = PassShield(damage);
        bool isDuelLost = by is not null && by == DuelWith && wound >= Self.Hp;
        Self.Hp = isDuelLost ? 1 : Math.Max(0, Self.Hp - wound);
        Room!.Tell(MainCommand.PlayerIsHit, w => w.Int(Id).Int(Self.Hp).Int(critical ? -damage : damage));
        if (isDuelLost) EndDuel(isLost: true);
        if (!IsDead) return;
        Die();
        if (by is null) return;
        HoldAgainst(by);
        by.Defeated(this);
    }

    /// <summary>Called after killing a monster, which counts for the quests of all party members in the room.</summary>
    public virtual void Defeated(Monster monster)
    {
        IEnumerable<Person> helped = Party?.Members ?? [this];
        foreach (Player player in helped.OfType<Player>().Where(member => member.Room == Room)) player.CountForQuests(monster);
    }

    /// <summary>Called after killing another person. Duels never kill.</summary>
    public virtual void Defeated(Person other)
    {
    }
}
