/*
 * Plays through the client protocol: movement, trade, fights, death, skills and quests. Each test
 * connects a player, sends hex requests and reads the replies field by field, in order. Most share
 * the fixture's server and so use player names of their own; those that restart a server or step
 * its time start a private one. Where a test sets up or checks what no message carries, it reaches
 * into the server's Character, Player or Monster objects.
 */
namespace Kessar.Server.Tests;

public sealed class PlayTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    const int Town = 1, Field = 2;

    /// <summary>
    /// Takes the first NPC of that template in the town, and throws if there is none.
    /// </summary>
    static World.Place PlaceOf(int npc) => ServerFixture.World.Maps[Town].Npcs.First(each => each.Template == npc).At;

    [Fact]
    public void An_exit_leads_to_the_next_map_and_back()
    {
        using var player = new TestPlayer(fixture.Server, "walker");
        player.MoveTo(ServerFixture.World.Maps[Town].Exits[0].MinX, 384);
        player.Client.Send("EF0000");
        (int map, int x, _) = player.Arrive();
        Assert.Equal(Field, map);
        // x = 12 lies inside the field's way back. The x kept from the first arrival must be
        // beyond 24, or a player who had just come in would stand in the way out.
        player.MoveTo(12, 384);
        player.Client.Send("EF0000");
        Assert.Equal(Town, player.Arrive().Map);
        Assert.True(x > 24, "the way in must not lie inside the way out");
    }

    [Fact]
    public void A_player_who_left_inside_an_exit_returns_outside_it()
    {
        using (var player = new TestPlayer(fixture.Server, "leaver"))
        {
            player.TravelTo(Field);
            player.MoveTo(12, 384);
            // Waits until the server has handled the move, so that the player really leaves from
            // inside the exit.
            player.Client.CatchUp();
        }
        using var again = new TestPlayer(fixture.Server, "leaver");
        // Only x moves to the map's start; the height of 384 is kept.
        Assert.Equal((Field, ServerFixture.World.Maps[Field].Start.X, 384), again.FirstPlace);
    }

    [Fact]
    public void Reviving_on_the_spot_costs_gold_only_when_dead()
    {
        const string ReviveHere = "F60000";
        using var player = new TestPlayer(fixture.Server, "fallen");
        // While the player lives the request is still answered, but the 200 gold stay; after the
        // death it costs one.
        Assert.Equal(200, GoldAfter(ReviveHere));
        player.Command("/die");
        Assert.Equal(199, GoldAfter(ReviveHere));

        int GoldAfter(string request)
        {
            player.Client.Send(request);
            Payload money = player.Client.Expect(-30, -123);
            // Two 64-bit amounts come before the gold and must be read past.
            money.Long();
            money.Long();
            return money.Int();
        }
    }

    [Fact]
    public void A_shop_lists_its_items_names_prices_and_takes_money()
    {
        const string Medicine = "06";
        using var player = new TestPlayer(fixture.Server, "buyer");
        player.Client.Send("E2", "99" + Medicine);
        Payload shelf = player.Client.Expect(0, 33);
        Assert.Equal((6, true), (shelf.Byte(), shelf.Byte() > 5));
        Assert.Equal((0, 13), (shelf.Byte(), shelf.Short()));

        player.Client.Send("2A", Medicine + "00");
        Payload details = player.Client.Expect(0, 42);
        Assert.Equal((6, 0, 0, -1), (details.Byte(), details.Byte(), details.Byte(), details.Int()));
        int price = details.Int();

        player.Client.Send("0D", Medicine + "00 0003");
        Payload more = player.Client.Expect(0, 9);
        Assert.Equal(3, more.Skip(1).Int());
        // The price of one item comes from the details, so the test holds when prices change; a
        // new player starts with 20,000.
        Assert.Equal(20_000 - 3 * price, player.Client.Expect(0, 13).Long());
    }

    [Fact]
    public void Bought_items_in_the_chest_survive_a_restart()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-chest-");
        var options = new ServerOptions { AccountFolder = folder.FullName };
        using (var server = new PracticeServer(options))
        using (var player = new TestPlayer(server, "hoarder"))
        {
            // Buys from shop 7, entry 1, a quantity of 07D0, which is 2000.
            player.Client.Send("0D", "07 01 07D0");
            int slot = player.Client.Expect(0, 8).Byte();
            player.Client.Send("11", $"{slot:X2}");
            player.Client.Send("E2", "97 00000064");
            // Waiting for this answer ensures that both the item and the 100 silver (hex 64) are
            // in the chest before the server stops.
            player.Client.Expect(-30, -105);
        }

        using (var server = new PracticeServer(options))
        using (var player = new TestPlayer(server, "hoarder"))
        {
            player.Client.Send("E2", "99 04");
            Payload chest = player.Client.Expect(0, 31);
            Assert.Equal((100, 14, 1, 2000), (chest.Int(), chest.Skip(1).Short(), chest.Byte(), chest.Skip(1).Int()));
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Taking_off_gear_removes_the_health_that_it_added()
    {
        const string Shirt = "02";
        using PracticeServer server = new(new() { SteppedWithSeed = 1, Outfitted = true });
        using TestPlayer player = new(server, "undresser");
        // Clears the messages of the arrival, so that Single below finds just the ones caused by
        // taking off the shirt.
        player.Client.CatchUp();
        player.Client.Send("0F", Shirt);

        var messages = player.Client.CatchUp();
        int most = messages.Single(message => message is (0, 15, _)).Payload.Skip(1).Int();
        // The player was at full health, so the current health must drop along with the maximum
        // and not stay above it.
        Assert.Equal(most, messages.Single(message => message is (-30, -116, _)).Payload.Int());
    }

    [Fact]
    public void Stones_take_a_slot_each_and_arrive_all_or_none()
    {
        using var player = new TestPlayer(fixture.Server, "collector");
        int SlotsFilledBy(string command)
        {
            player.Command(command);
            return player.Client.CatchUp().Count(message => message is (0, 8, _));
        }
        // Three stones fill three slots. Thirty do not fit, and none arrive rather than as many as
        // would. The last request shows that there was still room for one, so the 0 was a refusal
        // of the whole.
        Assert.Equal([3, 0, 1], new[] { "/item 2 3", "/item 2 30", "/item 2" }.Select(SlotsFilledBy));
    }

    [Fact]
    public void Throwing_away_part_of_a_stack_leaves_the_rest_in_place()
    {
        using var player = new TestPlayer(fixture.Server, "thrower");
        player.Command("/item 248 30");
        int slot = player.Client.Expect(0, 8).Byte();
        player.Client.CatchUp();

        player.Client.Send("F4", $"{slot:X2} 0004");

        var messages = player.Client.CatchUp();
        Assert.DoesNotContain(messages, message => message is (0, -12 or 8 or 9, _));
        // Four of 30 are thrown, and a single message reports the slot with 26 left; the stack is
        // neither removed nor added again.
        Payload rest = messages.Single(message => message is (0, 7, _)).Payload;
        Assert.Equal((slot, 26), (rest.Byte(), rest.Short()));
        Assert.Equal(0, messages.Single(message => message is (0, 5, _)).Payload.Skip(8).Byte()); // not picked automatically
    }

    [Fact]
    public void A_later_player_sees_the_effects_on_others()
    {
        const int Hidden = 11;
        using var hider = new TestPlayer(fixture.Server, "hider");
        hider.Command($"/effect {Hidden} 600");
        hider.Client.CatchUp();
        using var seeker = new TestPlayer(fixture.Server, "latecomer");

        // The filter reads eight bytes of the record to find the hider, and the cursor stays
        // there.
        Payload record = seeker.Client.CatchUp().Single(message => message is (0, 3, var about) && about.Skip(4).Int() == hider.Id).Payload;

        const int Effects = 12, Behind = 16;
        // Counts from the end, because the fields before have no fixed length. Left is measured
        // from the cursor, so the bytes read by the filter do no harm.
        record.Skip(record.Left - Effects - Behind);
        Assert.Equal((1, Hidden), (record.Byte(), record.Byte()));
        // The command takes seconds and the record holds milliseconds: 600 seconds is 600,000,
        // less the time that has passed since.
        Assert.InRange(record.Skip(4).Int(), 500_000, 600_000);
    }

    [Fact]
    public void A_monster_is_hit_hits_back_and_leaves_experience()
    {
        using var player = new TestPlayer(fixture.Server, "fighter");
        player.TravelTo(Field);
        player.Client.Send("29", "0000");
        // No single attack kills the monster, but it may dodge.
        Payload? hit = null;
        for (int attacks = 0; attacks < 100 && hit is null; attacks++)
        {
            player.Client.Send("3C", "01 0A");
            // Without a match Find gives a default value whose Payload is null, and the loop
            // attacks again. On a match the filter has already read the monster's number, so the
            // next field is its health.
            hit = player.Client.CatchUp().Find(message => message is (0, -1, var about) && about.Byte() == 10).Payload;
        }
        Assert.NotNull(hit);
        Assert.Equal((true, true), (hit.Int() > 0, hit.Int() > 0)); // health left, damage

        Payload attack = player.Client.Expect(0, -3);
        Assert.Equal((10, true), (attack.Byte(), attack.Int() > 0));
        // The number of blows needed is not fixed, so the loop goes on until experience arrives,
        // with a bound that makes a failure end.
        for (int attacks = 0; attacks < 100; attacks++)
        {
            player.Client.Send("3C", "01 0A");
            if (player.Client.CatchUp().Find(message => message is (0, 6, _)).Payload is not { } experience) continue;
            Assert.True(experience.Long() > 0);
            return;
        }
        Assert.Fail("the monster never fell");
    }

    [Fact]
    public void Sealed_characters_cannot_attack_until_the_seal_breaks()
    {
        const int Deserted = 10, Sealed = 42, Seconds = 5, Sturdy = 1_000_000;
        using PracticeServer server = new(new() { SteppedWithSeed = 1, Outfitted = true });
        using TestPlayer player = new(server, "fighter");
        player.TravelTo(Deserted);
        player.Command("/level 60");
        player.Command("/monster");
        player.Client.CatchUp();
        Player fighter = server.Game.FindPlayer("fighter")!;
        Monster monster = fighter.Room!.Monsters[0];
        // Gives the monster so much health that it outlives all four fights.
        monster.Hp = Sturdy;

        // The four fights go from no seal, to a sealed monster, to a sealed player, and back to
        // none. The last one proves that the seals broke.
        Assert.Equal((true, true), Fight());
        player.Client.Send("75", "0389 00"); // a scroll of sealing
        player.Client.Expect(0, 117);
        Assert.Equal((true, false), Fight());
        player.Command($"/effect {Sealed} {Seconds}");
        Assert.Equal((false, true), Fight());
        Assert.Equal((true, true), Fight());

        // Returns which side does damage until the next seal breaks.
        (bool Player, bool Monster) Fight()
        {
            (int health, fighter.Self.Hp) = (monster.Hp, fighter.MaxHp);
            for (int second = 0; second < Seconds; second++)
            {
                player.Client.Send("3C", "01 00");
                player.Client.CatchUp();
                // Five steps of 0.99 make 4.95 seconds, so every attack falls within a seal of 5
                // seconds. The 0.1 at the end passes that mark, and the next fight starts without
                // it.
                server.Advance(0.99);
            }
            player.Client.CatchUp();
            server.Advance(0.1);
            return (monster.Hp < health, fighter.Self.Hp < fighter.MaxHp);
        }
    }

    [Fact]
    public void Fire_does_not_kill_a_player()
    {
        using PracticeServer server = new(new() { SteppedWithSeed = 1 });
        using TestPlayer player = new(server, "smith");
        Player smith = server.Game.FindPlayer("smith")!;
        smith.Self.Hp = 2;
        smith.AddEffect(Person.Burning, 5000);
        // Five steps of a second let the fire burn for its whole 5000 milliseconds, with only 2
        // health to take.
        for (int second = 0; second < 5; second++) server.Advance(1);
        player.Client.CatchUp();
        Assert.False(smith.IsDead);
    }

    [Fact]
    public void A_summoned_monster_does_not_return()
    {
        const int Deserted = 10;
        using PracticeServer server = new(new() { SteppedWithSeed = 1, Outfitted = true });
        using TestPlayer player = new(server, "summoner");
        player.TravelTo(Deserted);
        player.Command("/monster 0");
        player.Command("/burn 60");
        // Coming to the map again leaves the first monster behind while it still burns.
        player.TravelTo(Deserted);
        player.Command("/monster 0"); // has the number of the first
        player.Client.CatchUp();

        // The time of the first monster's fire passes. It must not hit or kill the second one,
        // which has the same number.
        server.Advance(60);
        Assert.DoesNotContain(player.Client.CatchUp(), message => message is (0, -1 or -4 or 89, _));

        player.Command("/burn 60");
        player.Client.CatchUp();
        // Now the second monster burns and does die, which the last check needs: /boss must not
        // bring a summoned monster back.
        for (int second = 0; second < 60; second++) server.Advance(1);
        Assert.Contains(player.Client.CatchUp(), message => message is (0, -4, _));
        player.Command("/boss");
        Assert.DoesNotContain(player.Client.CatchUp(), message => message is (0, -5, _));
    }

    [Fact]
    public void A_boss_made_from_a_dead_monster_stays_a_boss()
    {
        using PracticeServer server = new(new() { SteppedWithSeed = 1 });
        using TestPlayer player = new(server, "hunter");
        player.TravelTo(Field);
        Player hunter = server.Game.FindPlayer("hunter")!;
        Monster monster = hunter.Room!.Monsters[0];
        // A hit for all its remaining health kills the monster, so /boss meets a dead one.
        hunter.Room.Hit(monster, hunter, monster.Hp, critical: false);

        player.Command("/boss");
        // Leaves time for what follows a death, after which the monster must still be a boss.
        server.Advance(10);
        player.Client.CatchUp();

        Assert.True(monster.IsBoss);
    }

    [Fact]
    public void A_boss_attacks_as_often_when_its_target_changes()
    {
        const int Deserted = 10, Seconds = 20;
        using PracticeServer server = new(new() { SteppedWithSeed = 1 });
        using TestPlayer player = new(server, "hunter");
        player.TravelTo(Deserted);
        player.Command("/monster");
        player.Command("/boss");
        // A second person is needed, as the loop below switches between the two people in the
        // room.
        player.Command("/join Lan");
        player.Client.CatchUp();
        Room room = server.Game.FindPlayer("hunter")!.Room!;

        int attacks = 0;
        for (int half = 0; half < 2 * Seconds; half++)
        {
            // A missed blow from the other person every half second draws the boss to a new
            // target.
            room.Miss(room.Monsters[0], room.People[half % 2]);
            server.Advance(0.5);
            attacks += player.Client.CatchUp().Count(message => message is (0, -2 or -3, _));
        }

        // 20 seconds give 10 attacks, one every two seconds, whoever is the target. If a change of
        // target restarted the wait, there would be fewer; if it cut the wait short, more.
        Assert.Equal(Seconds / 2, attacks);
    }

    /// <summary>
    /// The same character class goes home to the starting town at quest 8 and to map 72 at quest 9,
    /// so the quest decides.
    /// </summary>
    [Theory]
    [InlineData("newcomer", 8, Town)]
    [InlineData("pupil", 9, 72)]
    public void The_dead_return_to_their_home_town(string name, int quest, int town)
    {
        const int ArcherOfSnow = 4;
        using var player = new TestPlayer(fixture.Server, name, ArcherOfSnow);
        player.Command($"/quest {quest}");
        player.TravelTo(Field);
        player.Command("/die");
        // The request to return makes sense only after the death, so the test waits for it.
        player.Client.Expect(0, -11);
        player.Client.Send("F70000");
        player.Client.Expect(0, -10);
        Assert.Equal(town, player.Arrive().Map);
    }

    [Fact]
    public void A_player_killed_in_a_jump_lies_on_the_ground()
    {
        const int Ground = 384, Leap = 60;
        using var player = new TestPlayer(fixture.Server, "leaper");
        int x = ServerFixture.World.Maps[Town].Start.X;
        // 60 above the ground, in the middle of a leap: y grows downwards, so this is 324.
        player.MoveTo(x, Ground - Leap);
        player.Command("/die");
        Payload grave = player.Client.Expect(0, -11).Skip(1);
        Assert.Equal((x, Ground), (grave.Short(), grave.Short()));

        player.MoveTo(x, Ground - Leap); // sent before the death arrived
        player.Client.CatchUp();
        // The late move must not lift the body again; this is read from the server, as no message
        // need tell it.
        Assert.Equal(Ground, Of(player).Y);
    }

    Character Of(TestPlayer player) => fixture.Server.Game.Accounts.Characters.Single(character => character.Id == player.Id);

    // The first skill comes at level 10, and each further rank takes a level.
    [Fact]
    public void Skill_points_arrive_when_a_skill_can_use_them()
    {
        const int State = -30, LevelNow = -124, SkillsNow = -125, Parameters = 9;
        using var player = new TestPlayer(fixture.Server, "learner");
        // Level 10 brings the skill but no point to spend; from there each level adds one, so
        // level 17 has 17 - 10 = 7.
        Assert.Equal([0, 0, 1, 7], new[] { 5, 10, 11, 17 }.Select(PointsAt));

        player.Client.Send("E2", "94 0001 07");
        Assert.Equal(0, player.Client.Expect(State, SkillsNow).Skip(Parameters).Short());
        // Level 18 adds just the new point; the seven that were spent do not come back.
        Assert.Equal(1, PointsAt(18));

        int PointsAt(int level)
        {
            player.Command($"/level {level}");
            return player.Client.Expect(State, LevelNow).Skip(Parameters + sizeof(long)).Short();
        }
    }

    [Theory]
    [InlineData("insight", 257)]
    [InlineData("practice", 259)]
    public void Items_without_an_effect_are_refused(string name, int item)
    {
        using var player = new TestPlayer(fixture.Server, name);
        Character self = Of(player);
        // Leaves the experience just short of the last threshold, so there is little left to gain.
        self.Exp = Stats.Threshold(ServerFixture.World, ServerFixture.World.Experience.Length) - 2;
        foreach (World.SkillTemplate skill in ServerFixture.World.Classes[self.Class].Skills) self.Skills[skill.Id] = skill.Ranks.Length - 1;
        // All skills are at their last rank but the one with the highest id, which has room for a
        // single point.
        self.Skills[self.Skills.Keys.Max()]--;
        self.SkillPoints = 0;
        self.Bag[0] = new() { Template = item, Quantity = 5 };
        // Three of five are to be used, but one is enough to reach the limit, so only one is taken
        // and 4 remain. The second try can do nothing: it is refused and takes none.
        Assert.Equal((false, 4), Use());
        Assert.Equal((true, 4), Use());

        (bool IsRefused, int Left) Use()
        {
            player.Client.CatchUp();
            player.Client.Send("0B", "00 0003");
            // An emptied slot is null and counts as 0.
            return (player.Client.CatchUp().Exists(message => message is (-28, -86, _)), self.Bag[0]?.Quantity ?? 0);
        }
    }

    [Fact]
    public void Gold_beyond_the_limit_is_lost_with_a_notice()
    {
        const int Ticker = -24;
        using var player = new TestPlayer(fixture.Server, "midas");
        Of(player).Gold = int.MaxValue - 10;
        player.Command("/money");
        // Only 10 more fit below int.MaxValue, and the message must name the 10 that arrived, not
        // the sum that was meant.
        Assert.Equal((10, int.MaxValue), (player.Client.Expect(-30, -71).Int(), Of(player).Gold));
        Assert.Contains("vàng", player.Client.Expect(0, Ticker).Text());

        player.Command("/money");
        var answers = player.Client.CatchUp();
        // With no room at all there is no message of a gain, only the notice.
        Assert.DoesNotContain(answers, message => message is (-30, -71, _));
        Assert.Contains(answers, message => message is (0, Ticker, _));
    }

    [Fact]
    public void The_dead_take_no_exit()
    {
        using var player = new TestPlayer(fixture.Server, "late");
        int exit = ServerFixture.World.Maps[Town].Exits[0].MinX;
        player.MoveTo(exit, 384);
        player.Command("/die");
        player.Client.Send("EF0000");

        var messages = player.Client.CatchUp();
        Assert.DoesNotContain(messages, message => message is (0, -18, _));
        // Instead of a change of map the server answers with the player's place, which is still
        // the exit.
        Payload place = messages.Single(message => message is (0, 52, _)).Payload;
        Assert.Equal((exit, 384), (place.Short(), place.Short()));
    }

    [Fact]
    public void Chat_commands_without_a_target_are_refused()
    {
        const int Deserted = 10;
        using var player = new TestPlayer(fixture.Server, "lonely");
        player.TravelTo(Deserted);

        // The player is alone on a map without monsters, so each command lacks what it would act
        // on.
        Assert.All(["/boss", "/say", "/train"], line =>
        {
            player.Command(line);
            Assert.Contains(player.Client.CatchUp(), message => message is (-28, (int)ServiceCommand.Refusal, _));
        });
    }

    [Fact]
    public void A_quest_is_offered_accepted_and_continued()
    {
        using var player = new TestPlayer(fixture.Server, "seeker");
        player.MoveTo(PlaceOf(npc: 12));
        player.Client.Send("28", "000C"); // the chief
        Assert.Equal("Nhiệm vụ tân thủ", player.Client.Expect(0, 40).Text());
        player.Client.Send("1D", "0C 00 00");
        Assert.Equal(12, player.Client.Expect(0, 39).Short());
        player.Client.Send("2F", "0C 00");
        Payload quest = player.Client.Expect(0, 47);
        // Quest 0 at step 0: the first step is then done by talking to the next NPC, whose menu
        // now carries the quest on.
        Assert.Equal((0, 0), (quest.Short(), quest.Byte()));

        player.MoveTo(PlaceOf(npc: 4));
        player.Client.Send("28", "0004");
        player.Client.Expect(0, 40);
        player.Client.Send("1D", "04 00 00");
        player.Client.Expect(0, 48);
    }

    [Fact]
    public void Players_on_a_map_see_each_other_move_and_chat()
    {
        using var first = new TestPlayer(fixture.Server, "first");
        using var second = new TestPlayer(fixture.Server, "second");
        // Others may be on the shared map too, so messages about them are read and dropped until
        // the one about the second player comes.
        while (first.Client.Expect(0, 3).Skip(4).Int() != second.Id)
        {
        }
        second.MoveTo(300, 384);
        while (first.Client.Expect(0, 1).Int() != second.Id)
        {
        }
        second.Command("xin chào");
        while (first.Client.Expect(0, -23) is var line && line.Int() != second.Id)
        {
        }
        // Leaves early so that the first player can see it; the using declaration disposes of the
        // player again at the end, so Dispose must bear a second call.
        second.Dispose();
        Assert.Equal(second.Id, first.Client.Expect(0, 2).Int());
    }
}
