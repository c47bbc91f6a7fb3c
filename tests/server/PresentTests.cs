/*
 * Plays through the ways a hero comes by presents: claims by request, daily check-ins, saved debts
 * and gifts put into the bag. Where a restart matters, Visit runs one server and one login over
 * the test's own folder, so that accounts.json alone carries the state from one visit to the next.
 * Other tests keep one server running, change the hero's data directly and compare it with the
 * data or messages that follow. CatchUp comes before such comparisons, since requests are handled
 * apart from the test.
 */
using Kessar.Server.World;

namespace Kessar.Server.Tests;

public sealed class PresentTests : IDisposable
{
    /// <summary>
    /// Messages name their group as a signed byte, requests as hex: -31 is the E1 of the claims
    /// below.
    /// </summary>
    const int Feature = -31, Reveal = 14;

    // A bundle's ladder, the first cell of a pass, a parcel, the rating, a dungeon's chests, a battle's spoils.
    static readonly (string Group, string Request)[] claims =
        [("E1", "0B 06"), ("E1", "11 00 00 00"), ("E1", "10 00"), ("E1", "2F"), ("E4", "AE"), ("E4", "B1")];

    /// <summary>
    /// xUnit creates the class anew for each case, so no two cases share a saved game.
    /// </summary>
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-presents-");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// One session from login to shutdown. The last CatchUp lets the server finish what act has
    /// sent before player and server, in this order, are disposed.
    /// </summary>
    void Visit(Action<TestPlayer> act, string? world = null)
    {
        using var server = new PracticeServer(new() { AccountFolder = folder.FullName, WorldFolder = world ?? new ServerOptions().WorldFolder });
        using var player = new TestPlayer(server, "lucky");
        act(player);
        player.Client.CatchUp();
    }

    // How often a claim is paid when it is repeated.
    static int Paid(TestPlayer player, (string Group, string Request) claim)
    {
        // Four tries are one more than the largest number of presents waiting, 3, so a claim that
        // pays too often shows up in the count.
        for (int time = 0; time < 4; time++) player.Client.Send(claim.Group, claim.Request);
        return player.Client.CatchUp().Count(message => message is (Feature, Reveal, _));
    }

    [Fact]
    public void Presents_survive_a_restart_and_are_paid_once()
    {
        Visit(player =>
        {
            foreach (string line in (string[])["/pass 100", "/gifts", "/review", "/result"]) player.Command(line);
            // Sent after the commands and completed by the CatchUp in Visit, so the restart finds
            // all of it saved.
            player.Client.Send("E1", "0D 01");
        });
        // Fifty buyers reach three tiers, and three parcels wait.
        Visit(player => Assert.Equal([3, 1, 3, 1, 1, 1], claims.Select(claim => Paid(player, claim)).ToArray()));
        // After another restart nothing is paid, so the payments were saved as well as the
        // presents.
        Visit(player => Assert.All(claims, claim => Assert.Equal(0, Paid(player, claim))));
    }

    // A client that knows of any reward says that presents wait.
    [Fact]
    public void Rewards_of_an_ended_battle_pass_are_withdrawn()
    {
        const int List = 1, Levels = 10;
        using WorldCopy next = new();
        // Replace leaves the text as it is if this exact spelling is not found, so a new layout of
        // the file must be followed here.
        next.Edit("battle-pass.json", text => text.Replace("\"offered\": [true, true]", "\"offered\": [false, true]"));
        // The progress is earned in the usual world and saved. Only the next visit loads the
        // edited one.
        Visit(player => player.Command("/pass 250"));
        Visit(player =>
        {
            player.Command("/pass");
            // Reading starts after 11 bytes. The next two must be 0, while the one after them must
            // not be, so the zeros don't come from an empty list.
            Payload list = player.Client.Expect(Feature, List).Skip(1 + Levels);
            Assert.Equal((0, 0), (list.Byte(), list.Byte()));
            Assert.NotEqual(0, list.Byte());
        }, next.Folder);
    }

    [Fact]
    public void Presents_owed_by_an_older_saved_game_are_kept()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "accounts.json"),
            """[{ "Name": "old", "Character": { "Name": "Mai", "Presents": { "ChestsOwed": [3, 1], "SpoilsOwed": 2 } } }]""");
        using AccountStore saved = new(folder.FullName);
        Presents own = saved.FindCharacter("Mai")!.Presents;
        // Each owed chest becomes a hundred: 3 and 1 are read as 300 and 100. The two owed spoils
        // become two entries.
        Assert.Equal([300, 100], own.DungeonsOwing);
        Assert.Equal(2, own.BattlesOwing.Count);
    }

    // Days since the last check-in: null if the saved game has none, negative if the clock was set back. A missed day can be bought once.
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(3, 2)]
    [InlineData(-3, 0)]
    [InlineData(null, 0)]
    public void Only_missed_check_ins_can_be_bought(int? daysAgo, int missed)
    {
        const int Price = 5, MakeUp = 12, Service = -28, Refusal = -86;
        using var server = new PracticeServer(new() { SteppedWithSeed = 1 });
        // The first login only creates the hero with a check-in, whose date is then moved while
        // the server keeps running.
        using (TestPlayer before = new(server, "lucky"))
        {
            before.Client.CatchUp();
            Presents own = server.Game.Players.Single().Self.Presents;
            own.LastCheckIn = daysAgo is { } days ? own.LastCheckIn.AddDays(-days) : default;
        }
        using TestPlayer player = new(server, "lucky");
        player.Client.CatchUp();
        Character hero = server.Game.FindPlayer("lucky")!.Self;
        (int gold, int checkIns) = (hero.Gold = 100, hero.Presents.CheckIns);

        // With 3 days since the last check-in, 2 were missed, as today's counts by itself. Four
        // requests then give two purchases for 10 of the 100 gold, and two refusals.
        for (int i = 0; i < 4; i++) player.Client.Send("E1", "0C");
        var answers = player.Client.CatchUp();

        Assert.Equal((gold - missed * Price, checkIns + missed), (hero.Gold, hero.Presents.CheckIns));
        Assert.Equal((missed, 4 - missed), (answers.Count(m => m is (Feature, MakeUp, _)), answers.Count(m => m is (Service, Refusal, _))));
    }

    [Fact]
    public void Midnight_adds_a_check_in_for_connected_players()
    {
        using var server = new PracticeServer(new() { SteppedWithSeed = 1 });
        using TestPlayer player = new(server, "lucky");
        player.Client.CatchUp();
        Presents own = server.Game.Players.Single().Self.Presents;
        // Instead of the clock passing midnight, the last check-in moves back a day. The login
        // counted 1, the new day makes it 2, and the other minutes must not add more.
        own.LastCheckIn = own.LastCheckIn.AddDays(-1);

        for (int minute = 0; minute < 3; minute++)
        {
            server.Advance(60);
            player.Client.CatchUp();
        }
        Assert.Equal((2, 0), (own.CheckIns, own.MissedDays));
    }

    [Theory]
    [InlineData(true, "item 13 x5")]
    [InlineData(false, "item 13 x5", "item 23")]
    [InlineData(false, "item 94")]
    public void A_full_bag_accepts_only_items_that_join_its_stacks(bool fits, params string[] gifts)
    {
        using var server = new PracticeServer(new() { AccountFolder = folder.FullName, SteppedWithSeed = 1 });
        using var client = new TestPlayer(server, "lucky");
        client.Client.CatchUp();
        Player player = server.Game.Players.Single();
        // Fill puts the same object into each slot, which is enough for items that stay untouched.
        // The last slot then gets its own, the only stack that item 13 can join.
        Array.Fill(player.Self.Bag, new() { Template = 94 });
        player.Self.Bag[^1] = new() { Template = 13, Locked = true };

        // Gifts are taken all together or not at all: 1 + 5 makes 6, but with item 23 among them
        // the stack stays at 1, although item 13 alone would fit.
        Assert.Equal((fits, fits ? 6 : 1), (player.Receive([.. gifts.Select(Reward.Parse)]), player.Self.Bag[^1]!.Quantity));
    }
}
