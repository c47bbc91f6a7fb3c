/*
 * Checks how the server treats automatic players, which it tells by their short greeting and
 * login, compared with people. LogIn sends only greeting and login, while Enter goes on to create
 * the character and waits for the first map. xUnit makes a new instance for each test, so each has
 * its own server and account folder. CatchUp collects the messages that have arrived, which lets a
 * test also show that one is missing.
 */
namespace Kessar.Server.Tests;

public sealed class BotTests : IDisposable
{
    const string ShortGreeting = "83 00 04 0000 01";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-test-");
    readonly PracticeServer server;

    public BotTests() => server = new(new() { AccountFolder = folder.FullName, SteppedWithSeed = 1 });

    /// <summary>
    /// The server goes first, so that it no longer uses the folder when that is deleted.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        folder.Delete(recursive: true);
    }

    TestClient LogIn(string name, string password)
    {
        var bot = new TestClient(server);
        bot.Send("E3", ShortGreeting);
        bot.Send("E3", "81" + TestPlayer.Text(name) + TestPlayer.Text(password) + TestPlayer.Text("1") + "00");
        return bot;
    }

    TestClient Enter(string name)
    {
        TestClient bot = LogIn(name, "123");
        bot.Send("E4", "9B");
        // Sent twice on purpose: the check below wants exactly one offer of character creation for
        // both.
        bot.Send("E4", "9B");
        Assert.Single(bot.CatchUp(), message => message is (-28, -124, _));
        // Each bot's character has this name, whatever its account is called, so the tests can
        // look for it in files and lists.
        bot.Send("E4", "84" + TestPlayer.Text("azbot") + "01 01 01");
        bot.Expect(0, -18);
        return bot;
    }

    /// <summary>
    /// A person and a bot use the account name "Mai0" at once, and a login with the short greeting
    /// but another password is refused. Finding "Mai0" in the file proves that it was written, so
    /// the missing "azbot" means something.
    /// </summary>
    [Fact]
    public void A_bots_own_account_is_never_saved()
    {
        using var person = new TestPlayer(server, "Mai0");
        using TestClient bot = Enter("Mai0");
        using TestClient stranger = LogIn("Mai0", "secret");

        stranger.Expect(-29, -127);
        person.TravelTo(2);
        person.Client.CatchUp();

        string saved = File.ReadAllText(Path.Combine(folder.FullName, "accounts.json"));
        Assert.Contains("Mai0", saved);
        Assert.DoesNotContain("azbot", saved);
    }

    [Fact]
    public void A_bot_is_in_no_ranking_and_in_no_clan()
    {
        using var chief = new TestPlayer(server, "chief");
        using TestClient bot = Enter("Mai0");
        string Founding(string name) => $"{ClanJoining.NameBox:X4}{TestPlayer.Text(name)}";

        chief.Client.Send("5C", Founding("Wind"));
        chief.Client.Send("E2", $"C1 {server.Game.Accounts.FindCharacter("azbot")!.Id:X8}"); // invites
        chief.Client.CatchUp();
        bot.Send("E2", $"C2 {chief.Id:X8}"); // accepts
        // The bot tries both ways into a clan, by accepting the invitation and by founding one
        // itself.
        bot.Send("5C", Founding("Rain"));
        bot.CatchUp();

        string[] members = [.. server.Game.Clans.All.SelectMany(clan => clan.Members, (_, member) => member.Name)];
        string[] ranked = [.. server.Game.Arena.Everybody.Select(who => who.Name)];
        // The chief must be in both lists and the bot in neither. Without the chief, an empty list
        // would pass as well.
        Assert.All([members, ranked], names => Assert.Equal((true, false), (names.Contains("chief"), names.Contains("azbot"))));
    }

    /// <summary>
    /// The greeting arrives after an ordinary login and must change nothing. "map2" without a slash
    /// moves a bot, so no new map message may follow for a person.
    /// </summary>
    [Fact]
    public void A_player_with_a_bots_greeting_does_not_become_a_bot()
    {
        using var person = new TestPlayer(server, "Mai");

        person.Client.Send("E3", ShortGreeting);
        person.Command("map2");

        Assert.DoesNotContain(person.Client.CatchUp(), message => message is (0, -18, _));
    }

    [Fact]
    public void With_a_full_bag_only_a_bot_gets_a_quest_with_gifts()
    {
        using var person = new TestPlayer(server, "Mai");
        using TestClient bot = Enter("Mai0");

        Assert.Equal((false, true), (TakesSmithsQuest(person.Client), TakesSmithsQuest(bot)));

        static bool TakesSmithsQuest(TestClient client)
        {
            client.Send("E9", TestPlayer.Text("/quest 12"));
            // One item for each place in the bag, so no room is left for the quest's gifts.
            for (int i = 0; i < Character.BagSize; i++) client.Send("E9", TestPlayer.Text("/item 94"));
            client.Send("28", "000C"); // the chief
            client.Send("1D", "0C 00 00");
            client.Send("2F", "0C 00");
            return client.CatchUp().Exists(message => message is (0, 47, _));
        }
    }

    /// <summary>
    /// Enter has already read the first map message, so those expected here come from the chat
    /// commands. "map21" must lead to map 1.
    /// </summary>
    [Fact]
    public void A_bot_travels_by_chat_and_revives_automatically()
    {
        using TestClient bot = Enter("Mai0");

        bot.Send("E9", TestPlayer.Text("map21"));
        Assert.Equal(1, bot.Expect(0, -18).Byte());
        bot.Send("E9", TestPlayer.Text("map2"));
        Assert.Equal(2, bot.Expect(0, -18).Byte());

        bot.Send("E9", TestPlayer.Text("/die"));
        bot.Expect(0, -11);
        // The server runs in steps, so the test moves its time forward instead of waiting. The bot
        // sends nothing between death and revival.
        server.Advance(5);
        bot.Expect(0, -10);
    }
}
