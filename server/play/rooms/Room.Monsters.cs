using Kessar.Server.World;

namespace Kessar.Server;

partial class Room
{
    const int ArmLength = 60, BossSight = 150, MostMonsters = 100;
    const double RevivesAfter = 8, BossRevivesAfter = 60, Reaction = 0.6, Pause = 2;

    /// <summary>Chance that a common monster leaves its stone: each takes a slot of the bag.</summary>
    const int StonePercent = 12;

    /// <summary>Adds a monster, which gets the next index. Returns false if there are too many.</summary>
    public bool Summon(int template, Place at)
    {
        if (monsters.Count >= MostMonsters) return false;
        MonsterTemplate kind = Game.World.Monsters[template];
        Monster monster = new(monsters.Count, new MapMonster(template, kind.Level, at, Rank: 0, Element: 0), kind) { IsSummoned = true };
        monsters.Add(monster);
        Tell(MainCommand.MonstersAppear, w => MapRecord.WriteSummoned(w.Byte(0).Byte(1), monster));
        return true;
    }

    /// <summary>Removes summoned monsters. Their ailments end first, or the end would later be sent with a number that a new monster has by then.</summary>
    void SendSummonedAway()
    {
        foreach (Monster monster in monsters.Where(monster => monster.IsSummoned)) CureAll(monster);
        monsters.RemoveAll(monster => monster.IsSummoned);
    }

    /// <summary>Has no effect on a dead monster.</summary>
    public void Hit(Monster monster, Person by, int damage, bool critical)
    {
        if (monster.Hp <= 0) return;

        Provoke(monster, by, Reaction);
        monster.Hp -= damage;
        if (monster.Hp <= 0) Kill(monster, by, damage, critical);
        else Tell(MainCommand.MonsterIsHit, w => w.Byte(monster.Index).Int(monster.Hp).Int(damage).Bool(critical).Byte(0));
    }

    public void Miss(Monster monster, Person by)
    {
        Provoke(monster, by, Reaction);
        Tell(MainCommand.MonsterIsMissed, w => w.Byte(monster.Index).Int(monster.Hp));
    }

    void Provoke(Monster monster, Person by, double reaction)
    {
        if (monster.Target is null) monster.NextAttack = Math.Max(monster.NextAttack, Game.Thread.Now + reaction);
        monster.Target = by;
        monster.TargetAt = new Place(by.Self.X, by.Self.Y);
    }

    void Kill(Monster monster, Person by, int damage, bool critical)
    {
        CureAll(monster);
        monster.Hp = 0;
        monster.Target = null;
        GroundItem? drop = by is Player && Loot(monster) is { } item ? Place(item, by.Self.X, by.Self.Y) : null;
        Tell(MainCommand.MonsterDies, w =>
        {
            w.Byte(monster.Index).Int(damage).Bool(critical).Byte(0);
            if (drop is not null) w.Short(drop.Id).Short(drop.Item.Template).Short(drop.X).Short(drop.Y);
        });
        by.Defeated(monster);
        if (monster.IsSummoned) return;
        Game.Thread.After(monster.IsBoss ? BossRevivesAfter : RevivesAfter, () =>
        {
            if (monster.Hp <= 0) Revive(monster, monster.Spawn.Rank); // else it is up already, as a boss
        });
    }

    public void Revive(Monster monster, int rank)
    {
        CureAll(monster);
        monster.Hindrance = new();
        monster.Rank = rank;
        monster.Hp = monster.MaxHp;
        monster.Target = null;
        Tell(MainCommand.MonsterRevives, w => w.Byte(monster.Index).Byte(monster.Spawn.Element).Byte(rank).Int(monster.Hp));
    }

    Item? Loot(Monster monster)
    {
        int[] drops = monster.Template.Drops;
        if (drops.Length == 0 || (Game.Random.Next(2) == 0 && !monster.IsBoss)) return null;
        ItemTemplate template = Game.World.Items[drops[Game.Random.Next(drops.Length)]];
        bool isRare = template.Type == ItemTypes.Stone && !monster.IsBoss;
        if (isRare && Game.Random.Next(100) >= StonePercent) return null;
        return new Item { Template = template.Id, Quantity = template.Type == ItemTypes.Money ? monster.Template.Exp * 5 + 10 : 1 };
    }

    /// <summary>Most monsters attack only people who have attacked them; a boss attacks first.</summary>
    void Live(Monster monster)
    {
        if (monster.Hp <= 0 || monster.IsHindered) return;
        if (monster is { Target: null, IsBoss: true } && Intruder(monster.Spawn.At) is { } intruder) Provoke(monster, intruder, Pause / 2);
        if (monster.Target is { } target && Game.Thread.Now >= monster.NextAttack) FightBack(monster, target);
    }

    Person? Intruder(Place lair) => people.Find(person => !person.IsDead && !person.IsHidden && person.IsNear(lair.X, lair.Y, BossSight, ArmLength));

    /// <summary>Only clients know where a monster roams, so it fights back only against a target that has not moved since its attack.</summary>
    void FightBack(Monster monster, Person target)
    {
        if (target.IsDead || target.IsHidden || !target.IsNear(monster.TargetAt.X, monster.TargetAt.Y, ArmLength, ArmLength))
        {
            monster.Target = null;
            return;
        }
        monster.NextAttack = Game.Thread.Now + (monster.Has(Ailment.Slowed) ? 2 * Pause : Pause);
        Stats stats = target.Stats;
        bool isMissed = target.Rolls(Stats.Misses(Monster.Accuracy, stats.Dodge));
        int damage = isMissed ? 0 : stats.Suffer(monster.Damage + Game.Random.Next(5), monster.Spawn.Element);
        target.Self.Hp = Math.Max(0, target.Self.Hp - target.PassShield(damage));
        (target as Player)?.Send(MainCommand.MonsterHitsMe,
            w => w.Byte(monster.Index).Int(damage).Int(0).Short(-1).Byte(0).Byte(0).Int(target.Self.Hp));
        Tell(MainCommand.MonsterHitsOther,
            w => w.Byte(monster.Index).Int(target.Id).Int(target.Self.Hp).Int(target.Self.Mp).Short(-1).Byte(0).Byte(0), except: target);
        if (target.IsDead) target.Die();
    }
}
