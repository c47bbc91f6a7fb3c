/*
 * Drives clan play over the wire: players connect to a practice server, send hex commands, and the
 * tests check the refusals, the messages and the clan state kept in the server's memory or in its
 * account file. Asks is the path that most requests take, with Founds and Join built on it. The
 * steps in a test build on one another, since each changes the ranks, silver or pending requests
 * that the next one meets. The last three tests need no connected client and work on Clan or
 * AccountStore directly.
 */
namespace Kessar.Server.Tests;

// Between connected clients.
public sealed class ClanTests : IDisposable
{
    const int Service = -28, State = -30, Refusal = -86, Order = 281, Cape = 434;

    /// <summary>
    /// Servers started in one test share this folder, so a second Start reads what the first one
    /// saved.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    PracticeServer Start() => new(new ServerOptions { AccountFolder = folder, SteppedWithSeed = 1 });

    static string Text(string text) => TestPlayer.Text(text);

    static Character Of(PracticeServer server, TestPlayer player) => server.Game.Accounts.Characters.Single(character => character.Id == player.Id);

    static Clan Wind(PracticeServer server) => server.Game.Clans.All.Single(clan => clan.Name == "Wind");

    static string Ranks(Clan clan) => string.Join(", ", clan.Members.Select(member => $"{member.Name} {member.Rank}"));

    // Returns whether the server granted the request.
    static bool Asks(TestPlayer player, string command, string payload)
    {
        // Empties the queue first, so that a refusal left over from an earlier request is not
        // taken for the answer to this one.
        player.Client.CatchUp();
        player.Client.Send(command, payload);
        return !player.Client.CatchUp().Exists(message => message is (Service, Refusal, _));
    }

    static bool Founds(TestPlayer player, string name) => Asks(player, "5C", $"{ClanJoining.NameBox:X4}{Text(name)}");

    /// <summary>
    /// Joining takes both sides: the chief invites with C1 and the guest's id, then the guest
    /// agrees with C2 and the chief's id. The other way round, C3 asks to join and C4 admits the
    /// asker.
    /// </summary>
    static void Join(TestPlayer chief, TestPlayer guest)
    {
        Assert.True(Asks(chief, "E2", $"C1 {guest.Id:X8}"));
        Assert.True(Asks(guest, "E2", $"C2 {chief.Id:X8}"));
    }

    [Fact]
    public void Clan_members_join_by_agreement_and_act_by_rank()
    {
        using PracticeServer server = Start();
        using TestPlayer chief = new(server, "chief"), ann = new(server, "ann"), bob = new(server, "bob");

        // The names are tried in order by one player. "Rain" is as well formed as "Wind" but comes
        // after it, when the chief already leads a clan.
        Assert.Equal([false, false, false, true, false], new[] { "W", "<b>Wind", "gió núi", "Wind", "Rain" }.Select(name => Founds(chief, name)));
        // Exactly one founding is paid for out of 200 gold, so the four refused names cost
        // nothing.
        Assert.Equal(200 - ClanJoining.FoundingGold, Of(server, chief).Gold);
        // Neither an acceptance without an invitation nor an admission without a request counts.
        Assert.False(Asks(ann, "E2", $"C2 {chief.Id:X8}"));
        Assert.False(Asks(chief, "E2", $"C4 {bob.Id:X8}"));
        Join(chief, ann);
        // Ann is a plain member here, so she cannot be asked; the same request to the chief is
        // granted.
        Assert.False(Asks(bob, "E2", $"C3 {ann.Id:X8}"));
        Assert.True(Asks(bob, "E2", $"C3 {chief.Id:X8}"));
        Assert.True(Asks(chief, "E2", $"C4 {bob.Id:X8}"));

        (TestPlayer Who, string Request, bool IsDone)[] steps =
        [
            (ann, "A3" + Text("bob"), false), // expel
            (ann, "A2" + Text("ann") + "03", false), // appoint
            (ann, "A1" + Text("Mine"), false), // notice
            (chief, "A2" + Text("ann") + "03", true),
            (chief, "A2" + Text("bob") + "03", false),
            (ann, "A3" + Text("chief"), false),
            (ann, "A7 00000001", false), // take money out
            (chief, "A4", false), // leave
            (chief, "A2" + Text("ann") + "04", true),
            (chief, "A3" + Text("bob"), false),
            (chief, "A4", true),
        ];
        // Each request runs against the ranks that the earlier ones left. Ann's 03 is refused from
        // herself but granted from the chief, and then Bob cannot have it as well. The chief may
        // not leave until 04 has handed the lead to Ann, after which he can no longer expel Bob
        // but can go.
        Assert.Equal(steps.Select(step => step.IsDone), steps.Select(step => Asks(step.Who, "E4", step.Request)));
        Assert.Equal("ann Chief, bob Member", Ranks(Wind(server)));

        // Clears what the former chief received while still a member, so that the check below sees
        // only what arrives after he left.
        chief.Client.CatchUp();
        Asks(ann, "ED", Text("secret"));
        // The five skipped bytes are the length of the text "ann": two for its length and three
        // letters.
        Assert.Equal("secret", bob.Client.Expect(0, -19).Skip(5).Text());
        Assert.DoesNotContain(chief.Client.CatchUp(), message => message is (0, -19, _));

        // The rename comes before the chief's account goes, so the final "rob Chief" shows both
        // that the member list follows a new name and that the lead passes to the one who remains.
        server.Game.Accounts.Rename(Of(server, bob), "rob");
        ann.Client.Send("E4", "BF"); // deletes the account
        bob.Client.Expect(State, -62);
        bob.Client.CatchUp();
        Assert.Equal("rob Chief", Ranks(Wind(server)));
    }

    [Fact]
    public void Clan_requests_lapse_when_the_member_is_expelled()
    {
        using PracticeServer server = Start();
        using TestPlayer chief = new(server, "chief"), ann = new(server, "ann"), bob = new(server, "bob"), cyd = new(server, "cyd");
        Founds(chief, "Wind");
        Join(chief, ann);
        Assert.True(Asks(chief, "E4", "A2" + Text("ann") + "02")); // an elder
        Assert.True(Asks(ann, "E2", $"C1 {bob.Id:X8}")); // Ann invites Bob
        Assert.True(Asks(cyd, "E2", $"C3 {ann.Id:X8}")); // Cyd asks Ann
        Assert.True(Asks(chief, "E4", "BA" + Text("ann"))); // the chief calls Ann to war

        Assert.True(Asks(chief, "E4", "A3" + Text("ann")));
        // As chief of a clan of her own, Ann has the rank to invite and admit. The refusals below
        // therefore come from the lapsed requests, which would otherwise bring Bob and Cyd into
        // the wrong clan.
        Assert.True(Founds(ann, "Rain"));

        Assert.False(Asks(bob, "E2", $"C2 {ann.Id:X8}"));
        Assert.False(Asks(ann, "E2", $"C4 {cyd.Id:X8}"));
        Assert.False(Asks(ann, "E4", "BC"));
    }

    [Fact]
    public void Clan_silver_and_items_are_neither_lost_nor_doubled()
    {
        // The inner block ends the first server before the second starts on the same folder, so
        // the final checks read saved data.
        using (PracticeServer server = Start())
        {
            using TestPlayer chief = new(server, "chief"), ann = new(server, "ann");
            Founds(chief, "Wind");
            Join(chief, ann);
            Character self = Of(server, ann);
            int shopSlot = Array.IndexOf(server.Game.World.Shops[ClanStore.ShopCode].Items, Cape);

            // Ann owns 20,000, so 20,001 is one too many; the 15,000 that she gives leaves her the
            // 5,000 checked after the restart.
            Assert.Equal([false, false, true], new[] { -5, 20_001, 15_000 }.Select(silver => Asks(ann, "E4", $"A6 {silver:X8}")));
            Assert.True(Asks(chief, "E4", "A5")); // level 2, for 10,000
            // A plain member may not buy for the clan. The chief is refused six capes but gets
            // two, which are the two accounted for at the end.
            Assert.False(Asks(ann, "0D", $"22 {shopSlot:X2} 0001"));
            Assert.False(Asks(chief, "0D", $"22 {shopSlot:X2} 0006"));
            Assert.True(Asks(chief, "0D", $"22 {shopSlot:X2} 0002"));

            // With a bag of one slot, already filled, Ann has no room for the cape. The refusal
            // must leave it in the store, and her own bag is put back so that the later gift can
            // arrive.
            Item?[] bag = self.Bag;
            self.Bag = [new() { Template = Order }];
            Assert.False(Asks(chief, "E4", "B8 00" + Text("ann")));
            self.Bag = bag;
            Assert.False(Asks(chief, "E4", "B8 00" + Text("nobody")));
            Assert.False(Asks(chief, "E4", "C4 00")); // a cape is no order
            Assert.False(Asks(ann, "E4", "B8 00" + Text("ann")));
            Assert.True(Asks(chief, "E4", "B8 00" + Text("ann")));
        }

        using PracticeServer again = Start();
        using TestPlayer back = new(again, "chief");
        Assert.False(Asks(back, "E4", "B8 00" + Text("ann"))); // Ann is offline
        Clan clan = Wind(again);
        Character member = again.Game.Accounts.Characters.Single(character => character.Name == "ann");
        Assert.Equal(("chief Chief, ann Member", 2, 15_000, 4), (Ranks(clan), clan.Level, clan.Silver, clan.Log.Count));
        // Two capes were bought and one was given: one in the bag and one in the store means that
        // none was lost or doubled by the refusals or the restart.
        Assert.Equal((5000, 1, 1), (member.Silver, member.Bag.Count(item => item?.Template == Cape), clan.Store.Single().Quantity));
    }

    [Fact]
    public void An_actor_at_the_lake_invites_to_its_clan()
    {
        const int Lake = 3;
        using PracticeServer server = Start();
        using TestPlayer ann = new(server, "ann");
        ann.TravelTo(Lake);

        Assert.True(Asks(ann, "E9", Text("/clan")));
    }

    [Fact]
    public void An_arena_double_cannot_join_a_clan()
    {
        using PracticeServer server = Start();
        // Ann connects once so that her account exists, and is offline when the chief challenges
        // her; the opponent is then a double.
        using (TestPlayer ann = new(server, "ann")) ann.Client.CatchUp();
        using TestPlayer chief = new(server, "chief");
        Founds(chief, "Wind");
        chief.TravelTo(10);
        Assert.True(Asks(chief, "79", "01" + Text("ann")));
        Person standIn = server.Game.FindPlayer("chief")!.DuelWith!;

        Assert.False(Asks(chief, "E2", $"C1 {standIn.Id:X8}"));
        Assert.False(Asks(chief, "E9", Text("/joinclan")));
        Assert.Equal("chief Chief", Ranks(Wind(server)));
        // The answer does not matter here, only that no clan lists Ann afterwards.
        Asks(chief, "E9", Text("/clan"));
        Assert.DoesNotContain(server.Game.Clans.All, clan => clan.Find("ann") is not null);
    }

    [Fact]
    public void A_full_clan_budget_names_the_amount_that_still_fits()
    {
        using PracticeServer server = Start();
        using TestPlayer chief = new(server, "chief");
        Assert.True(Founds(chief, "Wind"));
        Of(server, chief).Silver = 1000;
        // Leaves room for exactly 50, while the chief's 1000 keeps his own purse from being the
        // limit: 51 is refused and 50 then fits.
        Wind(server).Silver = Clan.MostSilver - 50;

        chief.Client.CatchUp();
        // Sent without Asks, which would throw away the text of the refusal.
        chief.Client.Send("E4", $"A6 {51:X8}");
        Assert.Contains(" 50 ", chief.Client.Expect(Service, Refusal).Text());
        Assert.True(Asks(chief, "E4", $"A6 {50:X8}"));
    }

    [Fact]
    public void Clan_upkeep_is_paid_once_a_week_and_never_overdrawn()
    {
        DateOnly monday = new(2025, 3, 3);
        Clan clan = new() { Name = "Wind", Silver = 1500, Members = [new() { Name = "ann", WeekPoints = 7 }] };
        (int, int) After(int days)
        {
            clan.Begin(monday.AddDays(days));
            return (clan.Silver, clan.Members[0].WeekPoints);
        }

        // Day 6 is still the first week. Day 7 takes 1000 and clears the points, and a second call
        // on that day changes nothing. By day 70 only 500 is left, so the silver stops at 0.
        Assert.Equal([(1500, 7), (1500, 7), (500, 0), (500, 0), (0, 0)], new[] { 0, 6, 7, 7, 70 }.Select(After));
    }

    [Fact]
    public void A_saved_game_without_clans_is_still_read()
    {
        // The file is a bare array of accounts, with no object around it to hold clans.
        File.WriteAllText(Path.Combine(folder, "accounts.json"), """[{ "Name": "old" }]""");

        Assert.NotNull(new AccountStore(folder).Find("old"));
    }

    [Fact]
    public void Silver_saved_under_its_old_name_is_still_read()
    {
        // 5,000,000,000 does not fit in 32 bits, so the test also fails if silver is narrowed to
        // an int on the way.
        File.WriteAllText(Path.Combine(folder, "accounts.json"), """
            { "Accounts": [{ "Name": "old", "Character": { "Name": "Mai", "Coins": 5000000000, "ChestCoins": 7 } }],
              "Clans": [{ "Name": "Wind", "Coins": 9 }] }
            """);
        // The first store reads the old names and writes the file anew; the second must then find
        // the same amounts in what the first one wrote.
        using (AccountStore before = new(folder)) before.Save();

        using AccountStore saved = new(folder);
        Character mai = saved.FindCharacter("Mai")!;
        Assert.Equal((5_000_000_000, 7, 9), (mai.Silver, mai.ChestSilver, saved.Clans.Single().Silver));
    }
}
