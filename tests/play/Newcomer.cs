/*
 * Plays one continuous session against a practice server in the test's own process. Each stage
 * sends input through the game's desktop, then polls until a sight appears on the screen or the
 * server has logged or received something. The two queues grow through the server's callbacks and
 * are not emptied between stages, so a stage that needs a new event compares with an earlier
 * count.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Text;
using System.Text.RegularExpressions;
using Kessar.Server;

namespace Kessar.Tests;

/// <summary>A new player at the real window. Each step waits for the screen or for the server's log, never for a fixed time.</summary>
sealed class Newcomer : IDisposable
{
    // Seconds after which the player tries again to open a window.
    const double SECOND_TRY = 5;

    /// <summary>
    /// The server adds to this while the test's thread polls and enumerates it, which a plain list
    /// would not survive.
    /// </summary>
    readonly ConcurrentQueue<string> serverLog = new();
    readonly ConcurrentQueue<(sbyte Command, byte[] Payload)> requests = new();
    readonly Rehearsal sights;
    readonly PracticeServer server;
    readonly RealGame game;

    public Newcomer(Rehearsal sights)
    {
        this.sights = sights;
        // The server must exist first, because the game is started with its address.
        server = new(new() { Outfitted = true, Log = serverLog.Enqueue, Received = (command, payload) => requests.Enqueue((command, payload)) });
        game = new("--servers", server.ListAddress);
    }

    Desktop Desktop => game.Desktop;

    // The report of a jump ends with its speed across and down.
    (int X, int Y, bool IsJump)[] Moves =>
        [.. Asked(CmdMsg.PLAYER_MOVE).Select(move => (ShortAt(move, 0), ShortAt(move, 2), move is [_, _, _, _, _, >= 0x80]))];

    /// <summary>
    /// The maps in the order of entry, with repeats, so a walk there and back reads 1, 2, 1.
    /// </summary>
    int[] Maps => [.. serverLog.Select(line => Regex.Match(line, @" enters map (\d+)")).Where(m => m.Success).Select(m => int.Parse(m.Groups[1].Value))];

    public void Dispose()
    {
        // The game ends before the server it is connected to. The sights belong to the caller and
        // are not disposed here.
        game.Dispose();
        server.Dispose();
    }

    public void EntersTheTown()
    {
        foreach (Sight button in sights.WayIn) game.Click(button);
        game.Until(() => Maps is [1] && game.Shows(sights.FirstStep), "the tutorial's first step");
        Assert.NotEmpty(Desktop.FindWindow("Kessar"));
        game.SavePicture("0-tutorial");
        // The game must outlive the terminal it was started from: all later stages run after this
        // signal.
        game.HangUp();
    }

    /// <summary>Follows the game's guidance round the village, and only skips the talks.</summary>
    public void HandsInTheFirstQuest()
    {
        Desktop.Press("Return");
        game.Until(() => WasSent("take quest"), "the quest");
        // Each round waits for a step beyond those already counted. The end of the quest must also
        // stop the wait, since no further step follows it.
        for (int steps = 0; !WasSent("quest done"); steps = TimesSent("quest step"))
            game.Repeat(() => Desktop.Press("Escape"), () => TimesSent("quest step") > steps || WasSent("quest done"), $"step {steps} of the quest");
        game.SavePicture("1-quest");
    }

    /// <summary>Ends the guidance with a key. By the second jump, all requests of the guidance are answered and closed.</summary>
    public void Jumps()
    {
        for (int jumps = 0; jumps < 2; jumps++)
        {
            // Without this count, the report of the first jump would also satisfy the wait for the
            // second.
            int before = Moves.Length;
            game.Repeat(() => Desktop.Burst("Escape", "Up"), () => Moves.Skip(before).Any(IsTakeOff), "a jump");
        }

        // A report from mid-air has another height, so just a jump that starts on the ground at
        // the starting height counts.
        bool IsTakeOff((int X, int Y, bool IsJump) move) => move.IsJump && move.Y == sights.StartPlace.Y;
    }

    public void Chats()
    {
        Open(() => Desktop.Press("space"), sights.ChatBox);
        Desktop.Type("Xin * ");
        // These keys arrive within one frame, so a game that took one key per frame would lose
        // letters or send the line too early.
        Desktop.Burst("c", "h", "a", "o", "Return");
        game.Until(() => Asked(CmdMsg.CHAT_MAP).Any(), "the chat line");
        // The text follows a two-byte count, which is skipped. Single also demands that the line
        // was sent just once.
        Assert.Equal("Xin * chao", Encoding.UTF8.GetString(Asked(CmdMsg.CHAT_MAP).Single()[2..]));
    }

    public void BuysAPotion()
    {
        Open(() => Desktop.Click(sights.ShopIcon), sights.Buy);
        game.SavePicture("2-shop");
        game.Click(sights.Buy);
        game.Until(() => WasSent("buy"), "the goods");
    }

    public void EatsFromTheBag()
    {
        Open(() => Desktop.Press("F1"), sights.Bag);
        // The pause gives the panel time to appear before the food is clicked again.
        game.Repeat(() => Desktop.Click(sights.Food), () => game.Shows(sights.Use), "the food's panel", SECOND_TRY);
        game.SavePicture("3-bag");
        game.Click(sights.Use);
        game.Until(() => WasSent("effect added"), "the meal's effect");
    }

    public void WalksToTheField()
    {
        Walk("Right", [1, 2], "4-field");
        // The server must have been told of the way itself, not merely of the change of map.
        Assert.Contains(Moves, move => move.X > sights.StartPlace.X + 500);
    }

    /// <summary>Fights a boss, since a boss always leaves loot.</summary>
    public void BeatsABoss()
    {
        Open(() => Desktop.Press("space"), sights.ChatBox);
        Desktop.Type("/boss");
        Desktop.Press("Return");
        game.Until(() => WasSent("monster revives"), "a boss");
        // Counted before the first blow, so that experience from earlier stages is not taken for
        // the kill.
        int gains = TimesSent("experience gained");
        game.Repeat(() => Desktop.Press("1"), () => Asked(CmdMsg.PLAYER_ATTACK_NPC).Any(), "an attack by key");
        game.SavePicture("5-fight");
        game.Repeat(() => Desktop.Click(sights.FightButton), () => TimesSent("experience gained") > gains, "a kill by mouse");
        game.Until(() => WasSent("pick up"), "the loot");
    }

    public void WalksBack() => Walk("Left", [1, 2, 1], "6-back");

    public void AssertNothingFailed()
    {
        Assert.Empty(game.Errors);
        Assert.DoesNotContain(serverLog, line => line.Contains("FAILED") || line.Contains("damaged"));
    }

    /// <summary>
    /// Every attempt starts from the bare map, so that the key or click does not land in another
    /// window. If the wanted window already shows, nothing is pressed.
    /// </summary>
    void Open(Action act, Sight window) => game.Repeat(() =>
    {
        CloseWindows();
        act();
    }, () => game.Shows(window), $"the window with \"{window.Caption}\"", SECOND_TRY);

    void CloseWindows() => game.Repeat(() => Desktop.Press("Escape"), () => game.Shows(sights.BareMap), "the bare map");

    void Walk(string key, int[] maps, string picture)
    {
        CloseWindows();
        Desktop.Hold(key);
        // Compares the whole journey since the start, so an unexpected change of map fails the
        // wait too.
        game.Until(() => Maps.SequenceEqual(maps), $"the exit to map {maps[^1]}");
        Desktop.Release(key);
        // The server logs the entry before the game has necessarily drawn the map.
        game.Until(() => game.Shows(sights.BareMap), $"map {maps[^1]}");
        game.SavePicture(picture);
    }

    /// <summary>
    /// Evaluated anew at each enumeration, so a polled condition sees requests that have arrived
    /// since.
    /// </summary>
    IEnumerable<byte[]> Asked(sbyte command) => requests.Where(request => request.Command == command).Select(request => request.Payload);

    /// <summary>
    /// Matches the beginning of a message, so a longer name that starts with the same words counts
    /// as well.
    /// </summary>
    int TimesSent(string message) => serverLog.Count(line => line.Contains("gets: " + message));

    bool WasSent(string message) => TimesSent(message) > 0;

    static int ShortAt(byte[] payload, int at) => BinaryPrimitives.ReadInt16BigEndian(payload.AsSpan(at));
}
