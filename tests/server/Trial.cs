namespace Kessar.Server.Tests;

/// <summary>A hero of level 60 alone with one monster, on a clock of their own: the same actions get the same random numbers.</summary>
sealed class Trial : IDisposable
{
    const int Deserted = 10, Level = 60, Times = 4000, Sturdy = 1_000_000;

    // One of level 1, and one of level 80 that hits hard.
    const int Scarecrow = 0, Golem = 87;

    readonly PracticeServer server = new(new() { SteppedWithSeed = 1 });
    readonly TestPlayer player;
    (int Speed, int Hp, int Mp) told;

    public Trial(int @class)
    {
        player = new(server, "tester", @class);
        player.TravelTo(Deserted);
        player.Command("/level " + Level);
        Listen();
    }

    public Player Hero => server.Game.FindPlayer("tester")!;

    /// <summary>The speed and limits that the hero's client knows.</summary>
    public (int Speed, int Hp, int Mp) Told
    {
        get
        {
            Listen();
            return told;
        }
    }

    void Listen()
    {
        foreach ((int group, int command, Payload payload) in player.Client.CatchUp())
            if ((group, command) == (-30, (int)StateCommand.Level)) told = (payload.Byte(), payload.Int(), payload.Int());
    }

    public void Spend(int potential, int points) => player.Client.Send("E2", $"93 {potential:X2} {points:X4}");

    public void Use(int item)
    {
        player.Command("/item " + item);
        Listen();
        player.Client.Send("0B", $"{Array.FindIndex(Hero.Self.Bag, each => each?.Template == item):X2}");
        Listen();
    }

    /// <summary>Learns a skill from its book.</summary>
    public void Learn(int skill) => Use(server.Game.World.Items.First(item => item.IsBook() && item.Class == Hero.Self.Class && item.Strength == skill).Id);

    public void Cast(int skill)
    {
        Learn(skill);
        player.Client.Send("29", $"{skill:X4}");
        player.Client.Send("4A", "01");
        Listen();
    }

    // On the server's thread, where its clock can be moved.
    T Run<T>(Func<GameThread, T> experiment)
    {
        T result = default!;
        server.Game.Thread.Run(() => result = experiment(server.Game.Thread)).Wait();
        return result;
    }

    Monster Meet(int template)
    {
        player.Command("/monster " + template);
        Listen();
        Monster monster = Hero.Room!.Monsters[^1];
        monster.Hp = Sturdy;
        return monster;
    }

    /// <summary>The average damage of plain attacks to a monster, and the percentage of it that returns as health.</summary>
    public (double Damage, double Returned) Hit(int template = Scarecrow)
    {
        Monster monster = Meet(template);
        return Run(_ =>
        {
            double damage = 0, returned = 0;
            for (int i = 0; i < Times; i++)
            {
                (Hero.Self.Hp, monster.Hp) = (1, Sturdy);
                Hero.Attack(Person.PlainAttack, [(byte)monster.Index], []);
                damage += Sturdy - monster.Hp;
                returned += Hero.Self.Hp - 1;
            }
            return (damage / Times, 100 * returned / damage);
        });
    }

    /// <summary>The percentage of attacks that hit a monster far above the hero's level.</summary>
    public double Landed()
    {
        Monster monster = Meet(Golem);
        return Run(_ => Enumerable.Range(0, Times).Count(_ =>
        {
            monster.Hp = Sturdy;
            Hero.Attack(Person.PlainAttack, [(byte)monster.Index], []);
            return monster.Hp < Sturdy;
        })) * 100.0 / Times;
    }

    /// <summary>The average damage of as many attacks by a monster.</summary>
    public double Wounds()
    {
        Monster monster = Meet(Golem);
        return Run(_ =>
        {
            double wounds = 0;
            Hero.Room!.Hit(monster, Hero, 1, critical: false);
            for (int i = 0; i < Times; i++)
            {
                (Hero.Self.Hp, monster.NextAttack) = (Hero.MaxHp, 0);
                Hero.Room.Tick();
                wounds += Hero.MaxHp - Hero.Self.Hp;
            }
            return wounds / Times;
        });
    }

    /// <summary>The damage of fire to the hero in ten seconds.</summary>
    public int Burnt() => Run(time =>
    {
        const int Seconds = 10;
        Hero.Self.Hp = Hero.MaxHp;
        Hero.AddEffect(Person.Burning, Seconds * 1000);
        for (int second = 0; second < Seconds; second++) time.Advance(1);
        return Hero.MaxHp - Hero.Self.Hp;
    });

    public (int Hp, int Mp) RecoveredInHalfAMinute() => Run(time =>
    {
        (Hero.Self.Hp, Hero.Self.Mp) = (1, 0);
        for (int quarter = 0; quarter < 120; quarter++) time.Advance(0.25);
        return (Hero.Self.Hp - 1, Hero.Self.Mp);
    });

    public double ExperienceOfAKill()
    {
        Monster monster = Meet(Golem);
        long before = Hero.Self.Exp;
        Run(_ =>
        {
            Hero.Room!.Hit(monster, Hero, Sturdy, critical: false);
            return 0;
        });
        return Hero.Self.Exp - before;
    }

    /// <summary>Attacks once with this skill, and returns for how many seconds the monster is hindered.</summary>
    public double Hinders(int skill)
    {
        Learn(skill);
        Monster monster = Meet(Scarecrow);
        return Run(time =>
        {
            const double Step = 0.1;
            Hero.Attack(skill, [(byte)monster.Index], []);
            int steps = 0;
            for (; monster.IsHindered; steps++) time.Advance(Step);
            return steps * Step;
        });
    }

    /// <summary>
    /// Attacks a monster and a person again and again, by turns with these skills at their highest rank:
    /// the longest time for which each of them is hindered, and the shortest time in between.
    /// </summary>
    public (double Hindered, double Free)[] HinderForGood(int[] skills)
    {
        const double Step = 0.1;
        const int Steps = 600;
        player.Command("/join Lan");
        Monster monster = Meet(Scarecrow);
        Person lan = Hero.Room!.People.First(person => person.Name == "Lan");
        Hero.PkMode = Person.FreeForAll;
        foreach (int skill in skills) Hero.Self.Skills[skill] = Hero.SkillOf(skill)!.Ranks.Length - 1;
        List<(bool Monster, bool Person)> hindered = Run(time =>
        {
            List<(bool, bool)> seen = [];
            for (int i = 0; i < Steps; i++)
            {
                (monster.Hp, lan.Self.Hp) = (Sturdy, lan.MaxHp);
                Hero.Attack(skills[i % skills.Length], [(byte)monster.Index], [lan.Id]);
                seen.Add((monster.IsHindered, lan.IsHindered));
                time.Advance(Step);
            }
            return seen;
        });
        return [Spans(hindered.Select(each => each.Monster)), Spans(hindered.Select(each => each.Person))];

        static (double, double) Spans(IEnumerable<bool> hindered) => (Step * Lengths(hindered, true).Max(), Step * Lengths(hindered, false).Min());

        static List<int> Lengths(IEnumerable<bool> hindered, bool wanted)
        {
            List<int> lengths = [];
            int length = 0;
            foreach (bool isHindered in hindered)
            {
                if (isHindered == wanted) length++;
                else if (length > 0)
                {
                    lengths.Add(length);
                    length = 0;
                }
            }
            return lengths;
        }
    }

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }
}
