/*
 * Checks that the numbers players read are the numbers the game applies. The table pairs each
 * description with a deed and a measurement, and one theory measures a fresh Trial without the
 * deed and another with it, then compares the two. Further tests time how long monsters are
 * hindered, look up books and cloaks in the world's data, and follow effects through a second pill
 * or a new login. A Trial belongs to one measurement and is disposed after it.
 */
using Kessar.Server.World;

namespace Kessar.Server.Tests;

// What shops, masters and the pages of skills and potential promise, compared with the results.
public sealed class PromiseTests
{
    // A class, the hero's action, the measured value, and its change: a factor and an addition.
    // A hundred points of potential add 200 to an attack, and 220 to the average with critical hits.
    static readonly Dictionary<string, (int Class, Action<Trial> Deed, Func<Trial, double> Outcome, double Times, double Plus)> promises = new()
    {
        ["A swordsman hits by strength"] = (1, trial => trial.Spend(Stats.Strength, 100), Damage, 1, 220),
        ["A swordsman does not hit by chakra"] = (1, trial => trial.Spend(Stats.Chakra, 100), Damage, 1, 0),
        ["A star thrower hits by chakra"] = (2, trial => trial.Spend(Stats.Chakra, 100), Damage, 1, 220),
        ["An archer hits by chakra"] = (4, trial => trial.Spend(Stats.Chakra, 100), Damage, 1, 220),
        ["A fan master hits by chakra"] = (6, trial => trial.Spend(Stats.Chakra, 100), Damage, 1, 220),
        ["A flute master hits by chakra"] = (8, trial => trial.Spend(Stats.Chakra, 100), Damage, 1, 220),
        ["A flute master does not hit by strength"] = (8, trial => trial.Spend(Stats.Strength, 100), Damage, 1, 0),
        ["Dexterity is dodge"] = (1, trial => trial.Spend(Stats.Agility, 50), Wounds, 0.75, 0),
        ["Dexterity is accuracy"] = (1, trial => trial.Spend(Stats.Agility, 20), Landed, 1, 20),

        ["Pill of strength: damage"] = (1, trial => trial.Use(275), Damage, 1.1, 0),
        ["Pill of endurance: HP"] = (1, trial => trial.Use(276), MaxHp, 1, 200),
        ["Pill of swiftness: dodge"] = (1, trial => trial.Use(277), Wounds, 0.8, 0),
        ["Pill of clarity: experience"] = (1, trial => trial.Use(278), Experience, 1.1, 0),
        ["Rice ball: 3 HP every 3 seconds"] = (1, trial => trial.Use(23), HpBack, 1, 30),

        ["Bronze skin: HP +60"] = (1, trial => trial.Learn(8), MaxHp, 1, 60),
        ["Long breath: MP +40"] = (2, trial => trial.Learn(17), MaxMp, 1, 40),
        ["Heart of the sword: damage +5%"] = (1, trial => trial.Learn(55), Damage, 1.05, 0),
        ["Heart of the star: damage +5%"] = (2, trial => trial.Learn(56), Damage, 1.05, 0),
        ["Firm footing: damage taken -3%"] = (1, trial => trial.Learn(2), Wounds, 0.97, 0),
        ["Mute steps: dodge +8"] = (7, trial => trial.Learn(86), Wounds, 0.92, 0),
        ["Keen ear: accuracy +10"] = (8, trial => trial.Learn(100), Landed, 1, 10),
        ["Night eyes: critical +3%"] = (7, trial => trial.Learn(92), Damage, 1.13 / 1.1, 0),
        ["Wader's legs: speed +4%"] = (3, trial => trial.Learn(20), Speed, 1, 2),
        ["Resolve of the sword: 4 HP every 3 seconds"] = (1, trial => trial.Learn(113), HpBack, 1, 40),
        ["Resolve of the star: 3 MP every 3 seconds"] = (2, trial => trial.Learn(114), MpBack, 1, 30),

        ["Blade spirit: damage +5%"] = (1, trial => trial.Cast(4), Damage, 1.05, 0),
        ["Coat of mist: damage taken -3%"] = (3, trial => trial.Cast(22), Wounds, 0.97, 0),
        ["Fair wind: speed +4%"] = (6, trial => trial.Cast(51), Speed, 1, 2),
        ["Shield of air: 100 points of damage"] = (6, trial => trial.Cast(48), Burnt, 1, -100),
        ["Incense: 3 MP every 3 seconds"] = (6, trial => trial.Cast(52), MpBack, 1, 30),
        ["Hide: no monster finds the hero"] = (4, trial => trial.Cast(33), Wounds, 0, 0),
        ["Bat form: no monster finds the hero"] = (7, trial => trial.Cast(90), Wounds, 0, 0),
        ["Thirst: 8% of the damage as HP"] = (7, trial => trial.Cast(88), Returned, 1, 8),
    };

    /// <summary>
    /// An average that includes critical hits, which lift it to 1.1 times the plain damage: 200
    /// more per attack count as 220. Night eyes raises 1.1 to 1.13, a gain of about 2.7%, just
    /// beyond the 2% allowed for the dice.
    /// </summary>
    static double Damage(Trial trial) => trial.Hit().Damage;
    /// <summary>
    /// Rounded to whole HP, so that the 8 expected of Thirst isn't missed by a fraction.
    /// </summary>
    static double Returned(Trial trial) => Math.Round(trial.Hit().Returned);
    /// <summary>
    /// One point of accuracy counts as one here: 20 points of agility add 20, Keen ear adds 10.
    /// </summary>
    static double Landed(Trial trial) => trial.Landed();
    /// <summary>
    /// Dodge shows as a factor, since it lowers the average: 8 more leave 0.92 of the wounds. For a
    /// hidden hero the factor is 0.
    /// </summary>
    static double Wounds(Trial trial) => trial.Wounds();
    static double Burnt(Trial trial) => trial.Burnt();
    static double Experience(Trial trial) => trial.ExperienceOfAKill();
    static double Speed(Trial trial) => trial.Told.Speed;
    static double MaxHp(Trial trial) => trial.Told.Hp;
    static double MaxMp(Trial trial) => trial.Told.Mp;
    /// <summary>
    /// Half a minute holds ten steps of 3 seconds, so 3 HP a step are the 30 in the table, and 4 HP
    /// are 40.
    /// </summary>
    static double HpBack(Trial trial) => trial.RecoveredInHalfAMinute().Hp;
    static double MpBack(Trial trial) => trial.RecoveredInHalfAMinute().Mp;

    /// <summary>
    /// Only the names are handed to xUnit, which lists each as a case of its own, and the test
    /// looks up the rest. Names must differ: with this form of initializer, a second entry of the
    /// same name silently replaces the first.
    /// </summary>
    public static TheoryData<string> Promises => [.. promises.Keys];

    [Theory]
    [MemberData(nameof(Promises))]
    public void Items_skills_and_potential_have_the_described_effect(string promise)
    {
        (int @class, Action<Trial> deed, Func<Trial, double> outcome, double times, double plus) = promises[promise];
        // Each call has its own Trial, so the measurement without the deed leaves no trace in the
        // one with it.
        double Try(Action<Trial> first)
        {
            using Trial trial = new(@class);
            first(trial);
            return outcome(trial);
        }
        // The empty deed gives the base value. With factor 1 and addition 0, as for a swordsman's
        // chakra, the test demands that the deed changes nothing.
        double expected = Try(_ => { }) * times + plus;
        // An expected 30 may be off by 0.7. The fixed 0.1 keeps a range open where 0 is expected,
        // and is narrow enough that a hidden hero may hardly be wounded.
        double slack = expected * 0.02 + 0.1; // for the dice
        Assert.InRange(Try(deed), expected - slack, expected + slack);
    }

    /// <summary>
    /// The rows with 0 seconds are the counterpart: these skills must not hinder a monster at all.
    /// </summary>
    [Theory]
    [InlineData(3, 24, 1.5)]
    [InlineData(5, 40, 1)]
    [InlineData(8, 101, 1)]
    [InlineData(1, 3, 0)]
    [InlineData(4, 30, 0)]
    public void A_skill_hinders_a_monster_for_the_time_on_its_page(int @class, int skill, double seconds)
    {
        using Trial trial = new(@class);
        // The tolerance lies just above a tenth of a second, so a measured time may be off by that
        // much.
        Assert.Equal(seconds, trial.Hinders(skill), tolerance: 0.11);
    }

    [Theory]
    [InlineData(3, 3.3, 24)]
    [InlineData(5, 2.35, 40, 42)]
    [InlineData(8, 2.35, 101)]
    public void A_hindrance_is_followed_by_a_second_of_freedom(int @class, double seconds, params int[] skills)
    {
        using Trial trial = new(@class);
        // Repeated use joins hindrances into spans longer than a single one: skill 24 holds for
        // 1.5 seconds once, but for 3.3 here. The row with skills 40 and 42 shows that the free
        // second counts for both together, so that neither can fill the pause of the other.
        Assert.All(trial.HinderForGood(skills), spans =>
        {
            Assert.Equal(seconds, spans.Hindered, tolerance: 0.11);
            Assert.Equal(1, spans.Free, tolerance: 0.11);
        });
    }

    [Theory]
    [InlineData(4, 33)]
    [InlineData(7, 90)]
    public void An_attack_reveals_a_hidden_hero(int @class, int skill)
    {
        using Trial trial = new(@class);
        trial.Cast(skill);
        // Checked before the attack, because the last assertion would also hold for a skill that
        // never hid the hero.
        Assert.True(trial.Hero.IsHidden);
        trial.Hit();
        Assert.False(trial.Hero.IsHidden);
    }

    [Fact]
    public void Masters_sell_a_book_for_every_learnable_skill()
    {
        const int Books = 15;
        WorldData world = ServerFixture.World;
        Assert.All(world.Classes, own =>
        {
            // The Strength of a book is the id of the skill it teaches. Skills that a class has
            // from the start need no book and are added to the taught ones.
            IEnumerable<int> taught = world.Shops[Books].GoodsFor(own.Id, world).Select(goods => world.Items[goods.Item].Strength).Concat(own.FirstSkills);
            // Skills whose MaxPoint is 0 can't be learned and are left out. Except keeps those
            // that nobody teaches, so a failure shows their ids.
            Assert.Empty(own.Skills.Where(skill => skill.MaxPoint > 0).Select(skill => skill.Id).Except(taught));
        });
    }

    [Fact]
    public void A_cloak_suits_only_the_classes_of_its_element()
    {
        // The order matters: the cloak at index n belongs to the classes 2n + 1 and 2n + 2, so 420
        // suits 1 and 2, and 890 suits 7 and 8.
        int[] cloaks = [420, 421, 422, 890];
        Assert.All(cloaks.Index(), cloak =>
        {
            IEnumerable<int> wearers = ServerFixture.World.Classes.Where(own => ServerFixture.World.Items[cloak.Item].Suits(gender: 1, own)).Select(own => own.Id);
            // Classes with ids above 8 don't follow the pattern of pairs and are not compared.
            Assert.Equal([2 * cloak.Index + 1, 2 * cloak.Index + 2], wearers.Where(id => id <= 8));
        });
    }

    [Fact]
    public void A_second_pill_keeps_the_health_from_the_first()
    {
        const int Endurance = 276;
        using Trial trial = new(1);
        trial.Use(Endurance);
        // Health has to be at the raised maximum first. If the second pill ended the first effect
        // before starting its own, health would be cut to the lower maximum in between, and the
        // last line would notice.
        trial.Hero.Heal(trial.Hero.MaxHp);
        trial.Use(Endurance);
        Assert.Equal(trial.Hero.MaxHp, trial.Hero.Self.Hp);
    }

    [Fact]
    public void Effects_keep_their_remaining_time_until_the_next_login()
    {
        // State is the effect that the pill leaves on the hero, Shield one that is added directly
        // below.
        const int Endurance = 276, State = 25, Shield = 57, Minute = 60;
        string folder = Directory.CreateTempSubdirectory().FullName;
        PracticeServer Start() => new(new() { AccountFolder = folder, SteppedWithSeed = 1 });
        int health;
        using (PracticeServer server = Start())
        {
            using TestPlayer player = new(server, "guest");
            player.Command("/level 60");
            player.Command("/item " + Endurance);
            player.Client.CatchUp();
            Player guest = server.Game.FindPlayer("guest")!;
            // The request names the slot in the bag, not the item, so the slot is looked up after
            // the command has put the pill there.
            player.Client.Send("0B", $"{Array.FindIndex(guest.Self.Bag, item => item?.Template == Endurance):X2}");
            player.Client.CatchUp();
            guest.Heal(health = guest.MaxHp);
            guest.AddEffect(Shield, 30 * Minute * 1000, value: 100);
            // Uses up 60 of the shield's 100 points. The 40 left must survive the login, so that a
            // later blow of 50 lets 10 through.
            guest.PassShield(60);
            // Takes 20 of the 30 minutes from both effects, leaving 10 for the next session.
            server.Advance(20 * Minute);
        }

        using (PracticeServer server = Start())
        {
            using TestPlayer player = new(server, "guest");
            player.Client.CatchUp();
            Player guest = server.Game.FindPlayer("guest")!;
            Assert.Equal((health, health), (guest.Self.Hp, guest.MaxHp));
            Assert.Equal(10, guest.PassShield(50));
            // Nine of the ten remaining minutes: the pill still works. Two more go past its end,
            // which shows that the login neither renewed nor shortened it.
            server.Advance(9 * Minute);
            player.Client.CatchUp();
            Assert.True(guest.Has(State));
            server.Advance(2 * Minute);
            player.Client.CatchUp();
            // The end of the pill takes its 200 HP from the maximum, and the health, which was
            // full, comes down with it.
            Assert.Equal((health - 200, health - 200), (guest.Self.Hp, guest.MaxHp));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Water_of_forgetting_clears_a_clones_keys_and_is_not_wasted()
    {
        const int Water = 750, CloneSet = 1;
        using Trial trial = new(1);
        trial.Use(Water);
        // Without a clone's keys there is nothing to clear, so the pill must still be in the bag.
        Assert.Contains(trial.Hero.Self.Bag, item => item?.Template == Water);

        // Shortcuts are kept by set, with 0 for the hero. The water has to remove the entry for
        // the clone and leave the hero's.
        trial.Hero.Self.Shortcuts[0] = trial.Hero.Self.Shortcuts[CloneSet] = [0, 1];
        trial.Use(Water);
        Assert.Equal([0], trial.Hero.Self.Shortcuts.Keys);
    }
}
