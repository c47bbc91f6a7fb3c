/*
 * Connects several test clients to a server in the same process and checks what each of them
 * hears, or must not hear, after a request. Requests are written as hexadecimal text, and answers
 * arrive as a group, a command and a payload that is read from front to back. Start opens a server
 * over the test's own account folder, Ask sends a request and collects the sender's messages, and
 * PartyIn reads a party list from them. Where requests would be slow or depend on chance, tests
 * change the state through server.Game instead. Messages queue up per client, so many steps call
 * CatchUp first, to keep older ones from passing for the answer.
 */
namespace Kessar.Server.Tests;

// Parties, friends and enemies between connected clients.
public sealed class SocietyTests : IDisposable
{
    /// <summary>
    /// State is a group; the others are commands. Expelled and Found belong to the group State, the
    /// rest to group 0. They have to be constants because the tests use them in patterns.
    /// </summary>
    const int State = -30, Invited = 79, Applied = 23, Members = 82, Offered = 59, Added = 84, PartyChat = -20, Expelled = -86, Found = -77;

    /// <summary>
    /// Belongs to one test and outlives its servers, so a second server or a second login in the
    /// same test finds the accounts saved before.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Time stands under the test's control through Advance, and the seed is the same for each
    /// server.
    /// </summary>
    PracticeServer Start() => new(new ServerOptions { AccountFolder = folder, SteppedWithSeed = 1 });

    // Sends a request, and returns the messages that its sender gets until the server has handled it.
    static List<(int Group, int Command, Payload Payload)> Ask(TestPlayer player, string command, string fields = "")
    {
        // The fields are hexadecimal too: an id formatted with X8 gives the eight digits of a
        // four-byte number.
        player.Client.Send(command, fields);
        return player.Client.CatchUp();
    }

    // The party's names in the last list among these messages; null without one.
    static string? PartyIn(List<(int Group, int Command, Payload Payload)> heard)
    {
        // FindLast returns a default tuple if nothing matches, and its payload is null; that is
        // how "no list" is told from a list.
        if (heard.FindLast(message => message is (0, Members, _)).Payload is not { } list) return null;
        List<string> names = [];
        // After one leading byte, each member takes 5 bytes, the name and 4 more bytes. The names
        // keep the order of the list, and the tests rely on that to see who leads.
        for (list.Skip(1); list.Left > 0; list.Skip(4)) names.Add(list.Skip(5).Text());
        return string.Join(' ', names);
    }

    [Fact]
    public void A_party_needs_both_sides_agreement_and_obeys_its_leader()
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob");
        // Not a using declaration, because Cat has to leave in the middle of the test.
        TestPlayer cat = new(server, "cat");

        // Neither side can start alone: Bob accepts an invitation that Ann never sent, then Ann
        // admits Bob, who never applied. Neither attempt may produce a list.
        Assert.Null(PartyIn(Ask(bob, "50", $"{ann.Id:X8}")));
        Assert.Null(PartyIn(Ask(ann, "18", TestPlayer.Text("bob"))));
        Ask(ann, "4F", TestPlayer.Text("bob"));
        Assert.Equal("ann bob", PartyIn(Ask(bob, "50", $"{bob.Client.Expect(0, Invited).Int():X8}")));

        Ask(ann, "EC", TestPlayer.Text("between us"));
        Assert.Equal("ann", bob.Client.Expect(0, PartyChat).Text());
        Assert.DoesNotContain(cat.Client.CatchUp(), message => message is (0, PartyChat, _));

        // While B4 01 is in force, Cat's application must not reach Ann. After B4 00 the same
        // application does, and Ann admits the name it carries.
        Ask(ann, "E2", "B4 01");
        Ask(cat, "17", TestPlayer.Text("ann"));
        Assert.DoesNotContain(Ask(ann, "E2", "B4 00"), message => message is (0, Applied, _));
        Ask(cat, "17", TestPlayer.Text("ann"));
        Assert.Equal("ann bob cat", PartyIn(Ask(ann, "18", TestPlayer.Text(ann.Client.Expect(0, Applied).Text()))));

        // Takes the lists Bob got when Cat joined out of the queue; otherwise PartyIn would find
        // one of them below.
        bob.Client.CatchUp();
        Assert.Null(PartyIn(Ask(bob, "E2", "AA 02")));
        // Places count from 0. In "ann bob cat", place 2 is Cat, who takes the lead and changes
        // places with Ann: "cat bob ann". Place 1 is then Bob, so Cat's request leaves "cat ann".
        // Bob's own attempt above had no effect, as he did not lead.
        Ask(ann, "E2", "A9 02");
        Assert.Equal("cat ann", PartyIn(Ask(cat, "E2", "AA 01")));
        bob.Client.Expect(State, Expelled);

        // Ann's earlier lists have to go first, so that the next one she gets is the one caused by
        // Cat's leaving.
        ann.Client.CatchUp();
        cat.Dispose();
        Assert.Equal("ann", PartyIn([(0, Members, ann.Client.Expect(0, Members))]));
        bob.Client.Send("E2", "B3");
        Assert.Equal(2, bob.Client.Expect(State, Found).Short()); // Ann's party, and the one of the village
    }

    /// <summary>
    /// The two numbers are what the friend gets for his quest and for his daily order. They differ
    /// in one row: an order asks for the same room, a quest also for the same quest.
    /// </summary>
    [Theory]
    [InlineData("nearby", 1, 1)]
    [InlineData("dead", 1, 1)]
    [InlineData("at another quest", 0, 1)]
    [InlineData("on another map", 0, 0)]
    [InlineData("in another zone", 0, 0)]
    [InlineData("offline", 0, 0)]
    [InlineData("in no party", 0, 0)]
    public void A_kill_counts_for_a_party_member_on_the_same_map(string place, int forQuest, int forOrder)
    {
        const int Scarecrow = 0, Field = 2, Hunt = 2, OtherHunt = 3;
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob");
        ann.TravelTo(Field);
        bob.TravelTo(place == "on another map" ? 3 : Field);
        foreach (TestPlayer each in new[] { ann, bob }) each.Client.CatchUp(); // the map is sent before they stand on it
        Player her = server.Game.FindPlayer("ann")!, friend = server.Game.FindPlayer("bob")!;
        // Both hunters start with the same quest step and the same order, so any difference in
        // their counts comes from the place alone.
        foreach (Character hunter in new[] { her.Self, friend.Self })
        {
            (hunter.Quest, hunter.QuestStep) = (Hunt, 1);
            hunter.Tasks[Daily.Hunt] = new(Scarecrow, Field, 10);
        }
        // The party is made directly on the server, without the requests tested above.
        Party party = new(her);
        if (place != "in no party") party.Add(friend);
        if (place == "dead") friend.Self.Hp = 0;
        // Has to come after the loop above, which would set the quest back.
        if (place == "at another quest") friend.Self.Quest = OtherHunt;
        // The same map in another zone is another room, so sharing the map's number is not enough.
        if (place == "in another zone") friend.GoTo(her.Room!.Map, her.Room.Map.Start, zone: 1);
        if (place == "offline")
        {
            // Once Ann's queue is empty, the next party list can come only from Bob's leaving.
            // Waiting for it makes sure that the server has handled his departure before the kill.
            ann.Client.CatchUp();
            bob.Dispose();
            ann.Client.Expect(0, Members);
            ann.Client.CatchUp();
        }

        Monster prey = her.Room!.Monsters.First(monster => monster.Template.Id == Scarecrow);
        // Damage equal to the monster's remaining health kills it with one hit, whatever the
        // hunter's strength.
        her.Room.Hit(prey, her, prey.Hp, critical: false);

        // Ann's own counts grow in every row, which shows that the kill was counted at all.
        Assert.Equal((1, 1), Counts(her.Self));
        Assert.Equal((forQuest, forOrder), Counts(friend.Self));

        // The character objects are still at hand after a player goes offline, so this works for
        // that row too.
        static (int, int) Counts(Character hunter) => (hunter.QuestCount, hunter.Tasks[Daily.Hunt].Count);
    }

    [Fact]
    public void The_profile_counts_todays_orders()
    {
        // Numbers of bytes to skip in the profile, before and after its second text.
        const int BeforeClan = 59, AfterClan = 22;
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann");
        Player her = server.Game.FindPlayer("ann")!;
        World.NpcTemplate officer = server.Game.World.Npcs[0];
        (int hunts, int bosses) = Profile();
        // No hunt is counted at first, so this tries 25 times and the profile must stop at 20.
        // Bosses run the other way: the profile shows how many are left, and one order takes away
        // one.
        for (int i = 0; i < hunts + 25; i++) HandIn(Daily.Hunt);
        HandIn(Daily.Boss);
        Assert.Equal((0, 20, bosses - 1), (hunts, Profile().Hunts, Profile().BossesLeft));

        // Moving the last order back by a day acts like the arrival of a new day, and both numbers
        // return to their start.
        her.Self.LastOrder = her.Self.LastOrder.AddDays(-1);
        Assert.Equal((0, bosses), Profile());

        void HandIn(int kind)
        {
            Daily.Do(her, officer, kind, "take");
            // Past the day's limit "take" gives no order, and there is nothing to complete.
            if (her.Self.Tasks.GetValueOrDefault(kind) is not { } order) return;
            // Fills the order without any kill, so that "done" accepts it.
            order.Count = order.Goal;
            Daily.Do(her, officer, kind, "done");
        }

        (int Hunts, int BossesLeft) Profile()
        {
            ann.Client.Send("5D", $"0000 00 {ann.Id:X8} 00");
            Payload record = ann.Client.Expect(0, 93);
            record.Skip(4).Text();
            record.Skip(BeforeClan).Text();
            record.Skip(AfterClan);
            // The calls run from left to right and each moves on by a byte: hunts first, then
            // bosses left.
            return (record.Byte(), record.Byte());
        }
    }

    [Fact]
    public void A_party_sees_its_members_mana_and_shares_their_songs()
    {
        const int Record = -120, EffectAdded = -101, Fan = 6;
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann", Fan), bob = new(server, "bob"), cat = new(server, "cat");
        // Level and skills come before the invitation, so the records they cause cannot be
        // mistaken for those the party sends.
        ann.Command("/level 40");
        ann.Command("/skills");
        Ask(ann, "4F", TestPlayer.Text("bob"));
        ann.Client.CatchUp();
        bob.Client.Send("50", $"{bob.Client.Expect(0, Invited).Int():X8}");
        // Joining makes each of the two hear the other's record. After that, a change of Ann's
        // level has to send Bob a new one, while Cat, who is in no party, hears none.
        Assert.Equal(ann.Id, bob.Client.Expect(State, Record).Int());
        bob.Client.Expect(0, Members); // copies what is known by then
        Assert.Equal(bob.Id, ann.Client.Expect(State, Record).Int());
        ann.Command("/level");
        Assert.Equal(ann.Id, bob.Client.Expect(State, Record).Int());
        Assert.DoesNotContain(cat.Client.CatchUp(), message => message is (State, Record, _));

        // Chooses the skill and then uses it. Bob gets its effect without a request of his own;
        // Cat does not.
        Ask(ann, "29", "002F");
        Ask(ann, "4A", "01");
        Assert.Contains(bob.Client.CatchUp(), message => message is (State, EffectAdded, _));
        Assert.DoesNotContain(cat.Client.CatchUp(), message => message is (State, EffectAdded, _));
    }

    [Fact]
    public void A_duel_is_listed_once_and_can_be_watched_until_it_ends()
    {
        const int Matches = 100, Hit = 62, Challenged = 65, MapInfo = -18;
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob"), cat = new(server, "cat");
        ann.TravelTo(2);
        bob.TravelTo(2);
        // Ann challenges and Bob accepts; each request carries the id of the other.
        Ask(ann, "41", $"{bob.Id:X8}");
        Ask(bob, "42", $"{ann.Id:X8}");

        cat.Client.Send("E4", "93 01");
        Payload list = cat.Client.Expect(0, Matches);
        Assert.Equal(("ann", "bob"), (list.Skip(2).Text(), list.Text()));
        // A second row for the same duel, seen from Bob's side, would begin with his name.
        Assert.NotEqual("bob", list.Skip(1).Text());
        // Row 0 is the duel just read, so Cat has to arrive on map 2, where it is fought.
        cat.Client.Send("64", "00");
        Assert.Equal(2, cat.Arrive().Map);
        cat.Client.CatchUp(); // the map is sent before Cat is on it
        server.Game.FindPlayer("ann")!.Attack(Person.PlainAttack, [], [bob.Id]);
        Assert.Equal(bob.Id, cat.Client.Expect(0, Hit).Int());

        // The row does not lead to Ann's next duel.
        bob.TravelTo(1);
        // Bob's departure has ended the duel. Ann's queue is emptied so that the challenge read
        // below is the one her command brings.
        ann.Client.CatchUp();
        ann.Command("/duel");
        Ask(ann, "42", $"{ann.Client.Expect(0, Challenged).Int():X8}");
        // Without a second duel under way, the last check would prove nothing.
        Assert.NotNull(server.Game.FindPlayer("ann")!.DuelWith);
        Assert.DoesNotContain(Ask(cat, "64", "00"), message => message is (0, MapInfo, _));
    }

    // The last request bets more than its receiver owns.
    [Theory]
    [InlineData("2B", "2C", (int)MainCommand.OpenTrade)]
    [InlineData("41", "42", (int)MainCommand.AcceptDuel)]
    public void Each_of_several_requests_can_be_accepted(string ask, string yes, int begins)
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob"), cat = new(server, "cat");
        // Ann asks first and Cat after her, so a server that remembered just the latest request
        // would fail when Bob accepts Ann's.
        foreach (TestPlayer asker in new[] { ann, cat }) Ask(asker, ask, $"{bob.Id:X8}");
        bob.Command($"/wager {int.MaxValue}");
        int gambler = bob.Client.Expect(0, (int)MainCommand.AcceptDungeonInvitation).Int();

        // Bob cannot cover the bet, so accepting starts no duel. The failed attempt must also
        // leave Ann's older request open for the next line.
        Assert.DoesNotContain(Ask(bob, "63", $"{gambler:X8}"), message => message is (0, (int)MainCommand.AcceptDuel, _));
        Assert.Contains(Ask(bob, yes, $"{ann.Id:X8}"), message => message.Command == begins);
    }

    // A private message, an offer of friendship, an invitation to a party.
    [Theory]
    [InlineData("EA", "0002 6869")]
    [InlineData("3B", "")]
    [InlineData("4F", "")]
    public void The_refusal_names_the_player_who_is_offline(string command, string more)
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann");
        const int Ticker = -24, Refusal = -86;
        // The refusal may come as either command, in any group. The space after the name makes
        // sure that the whole name is matched, not the start of a longer one.
        Assert.Contains(Ask(ann, command, TestPlayer.Text("zoe") + more), message =>
            message.Command is Ticker or Refusal && message.Payload.Text().StartsWith("zoe ", StringComparison.Ordinal));
    }

    [Fact]
    public void An_arena_double_does_not_answer_for_its_original()
    {
        using PracticeServer server = Start();
        // Ann connects once so that her account exists, and is offline again before Bob arrives.
        using (TestPlayer ann = new(server, "ann")) ann.Client.CatchUp();
        using TestPlayer bob = new(server, "bob");
        bob.TravelTo(10); // no actors live there
        Ask(bob, "79", "01" + TestPlayer.Text("ann"));
        // The opponent is a separate person with Ann's name. Requests to its id or to that name
        // must not be answered as if she were there.
        Person standIn = server.Game.FindPlayer("bob")!.DuelWith!;
        Assert.Equal("ann", standIn.Name);

        Assert.DoesNotContain(Ask(bob, "2B", $"{standIn.Id:X8}"), message => message is (0, (int)MainCommand.OpenTrade, _));
        Ask(bob, "EA", TestPlayer.Text("ann") + TestPlayer.Text("Are you there?"));
        // Lets as much time pass as an actor takes to answer, so that silence afterwards means no
        // answer is coming.
        server.Advance(Actor.AnswersAfter);
        Assert.DoesNotContain(bob.Client.CatchUp(), message => message is (0, (int)MainCommand.ChatPrivately, _));
        Assert.DoesNotContain(Ask(bob, "3B", TestPlayer.Text("ann")), message => message is (0, Added, _));
        bob.Client.Send("E2", "B3");
        Assert.Equal(0, bob.Client.Expect(State, Found).Short());
    }

    [Fact]
    public void The_arena_counts_kills_since_the_last_death_and_the_record()
    {
        const int Arena = 91, Score = 26;
        using PracticeServer server = Start();
        using (TestPlayer ann = new(server, "ann"))
        {
            ann.TravelTo(Arena);
            Assert.Equal((0, 0), ScoreOf(ann));
            Player fighter = server.Game.FindPlayer("ann")!;
            // ToArray fixes the list of rivals before the fights, which may change the room. Index
            // counts from 0, so after the first kill 1 is expected, then 2.
            foreach ((int kills, Actor rival) in fighter.Room!.Locals.ToArray().Index())
            {
                // With one point of health left, any hit kills; the loop repeats the attack until
                // one does.
                rival.Self.Hp = 1;
                while (!rival.IsDead) fighter.Attack(Person.PlainAttack, [], [rival.Id]);
                Assert.Equal((kills + 1, kills + 1), ScoreOf(ann));
            }
            // Death resets the first number but not the second: the new login below must show 0
            // and the record of 2.
            ann.Command("/die");
            ann.Client.CatchUp();
        }
        using TestPlayer back = new(server, "ann");
        back.TravelTo(Arena);
        Assert.Equal((0, 2), ScoreOf(back));

        static (int, int) ScoreOf(TestPlayer player)
        {
            Payload score = player.Client.Expect(0, Score);
            return (score.Short(), score.Short());
        }
    }

    // From the last place to the first, past new characters without a point and fighters of one level.
    [Fact]
    public void A_won_challenge_leads_to_the_place_above_the_loser()
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob"), cat = new(server, "cat");
        Player climber = server.Game.FindPlayer("cat")!;
        List<string> ladder = Ladder();
        // Starts right above Cat and goes up to place 0, one challenge for each place.
        for (int place = ladder.IndexOf("cat") - 1; place >= 0; place--)
        {
            Ask(cat, "79", "01" + TestPlayer.Text(ladder[place]));
            Person standIn = climber.DuelWith!;
            standIn.Self.Hp = 1;
            while (climber.DuelWith is not null) climber.Attack(Person.PlainAttack, [], [standIn.Id]);
            (ladder[place], ladder[place + 1]) = ("cat", ladder[place]);
            // From "x y cat", beating y must give "x cat y". Comparing the whole ladder shows that
            // nobody else has moved.
            Assert.Equal(ladder, Ladder());
        }

        List<string> Ladder() => [.. server.Game.Arena.Ladder.Select(who => who.Name)];
    }

    [Fact]
    public void A_companion_leaves_in_time_after_its_owner_is_renamed()
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann");
        ann.Command("/summon 60");
        ann.Command("/rename");
        ann.Client.CatchUp();
        // The companion is summoned for 60. The renaming falls after 40, and 19 more make 59:
        // still there. Another 2 make 61, and it must be gone. A timer restarted by the renaming
        // would miss this.
        server.Advance(40);
        ann.Client.Send("E4", $"9F {ann.Id:X8}" + TestPlayer.Text("anna"));
        ann.Arrive();

        server.Advance(19);
        Assert.DoesNotContain(ann.Client.CatchUp(), IsFarewell);
        server.Advance(2);
        Assert.Contains(ann.Client.CatchUp(), IsFarewell);

        static bool IsFarewell((int Group, int Command, Payload Payload) message) => message is (-31, (int)FeatureCommand.SummonedLeaves, _);
    }

    [Fact]
    public void World_chat_costs_five_gold_with_ten_free_from_level_40()
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob");
        Character self = server.Game.FindPlayer("ann")!.Self;
        self.Gold = 14;
        // 14 gold pays for two messages, 14 - 5 - 5 = 4, and the third is refused without taking
        // anything.
        Assert.Equal((2, 4), Shout(3));
        ann.Command("/level 40");
        // Ten messages are free now. The eleventh would cost 5, but 4 are left, so it is not sent
        // and the gold stays.
        Assert.Equal((10, 4), Shout(11));

        (int Heard, int Gold) Shout(int times)
        {
            // Drops what Bob heard before, so that each round counts its own messages.
            bob.Client.CatchUp();
            for (int time = 0; time < times; time++) Ask(ann, "EB", TestPlayer.Text("Hello!"));
            return (bob.Client.CatchUp().Count(message => message is (0, (int)MainCommand.ChatWithWorld, _)), self.Gold);
        }
    }

    [Fact]
    public void Friends_and_enemies_survive_a_restart()
    {
        using (PracticeServer server = Start())
        {
            using TestPlayer ann = new(server, "ann"), bob = new(server, "bob"), cat = new(server, "cat");
            // The capitals show that names are found whatever their case.
            ann.Client.Send("3B", TestPlayer.Text("BOB"));
            // This byte is 0 while the offer is one-sided and turns to 1 once Bob has offered
            // friendship in return.
            Assert.Equal(0, ann.Client.Expect(0, Added).Skip(5).Byte());
            bob.Client.Send("3B", TestPlayer.Text(bob.Client.Expect(0, Offered).Text()));
            Assert.Equal(1, ann.Client.Expect(0, Added).Skip(5).Byte());

            ann.TravelTo(2);
            cat.TravelTo(2);
            // The vendetta is Cat's act, yet it has to show up in Ann's list of enemies after the
            // restart.
            Ask(cat, $"{(byte)MainCommand.DeclareVendetta:X2}", $"{ann.Id:X8}");
        }

        using PracticeServer restarted = Start();
        using TestPlayer back = new(restarted, "ann");
        back.Client.Send("E2", "AB");
        Payload friends = back.Client.Expect(State, -85);
        // Nothing may be left after the first entry, so Bob is the one friend listed.
        Assert.Equal(("bob", 0, 3, 0), (friends.Text(), friends.Skip(19).Byte(), friends.Byte(), friends.Left));

        back.Client.Send("E2", "AC");
        Assert.Equal("cat", back.Client.Expect(State, -84).Text());
        back.Client.Send("E2", "AD" + TestPlayer.Text("cat"));
        Assert.Equal("cat", back.Client.Expect(State, -82).Text());
    }

    [Fact]
    public void Deleted_characters_leave_the_friends_list()
    {
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann"), bob = new(server, "bob");
        // The offer alone puts Bob on Ann's list; he need not answer.
        Assert.Contains(Ask(ann, "3B", TestPlayer.Text("bob")), message => message is (0, Added, _));

        bob.Client.Send("E4", "BF"); // deletes the account
        // Others may leave as well, so this reads on until the message about Bob, after which his
        // deletion has been handled.
        while (ann.Client.Expect(0, (int)MainCommand.OtherLeaves).Int() != bob.Id)
        {
        }

        ann.Client.Send("E2", "AB");
        Assert.Equal(0, ann.Client.Expect(State, -85).Left);
    }
}
