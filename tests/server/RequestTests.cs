/*
 * Sends the server requests of each group and number, with fields that are complete, missing,
 * random or out of range. One theory sweeps them on a server of its own with a standing clock and
 * demands an answer to each that a client waits for. The other tests share the fixture's server
 * and look through a second player's eyes: whatever one client sends, others must still be served
 * and receive well-formed messages. Send turns a command and its fields into either form of
 * request.
 */
using System.Collections.Concurrent;

namespace Kessar.Server.Tests;

// Every possible request, also with incomplete and malicious data.
public sealed class RequestTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    // A map without inhabitants: every message there is an answer.
    const int QuietMap = 10;

    // No client waits for an answer to these.
    static readonly Command[] reports =
    [
        MainCommand.Move, MainCommand.ReportSpeed, MainCommand.SelectSkill, MainCommand.AutoAttackMove, MainCommand.TakeQuest,
        MainCommand.AttackMonsters, MainCommand.AttackPlayers, MainCommand.AttackMonstersFirst, MainCommand.AttackPlayersFirst, MainCommand.CastBuff,
        MainCommand.DeclineTradeInvitation, MainCommand.LockTrade, MainCommand.AcceptTrade, MainCommand.CancelTrade,
        MainCommand.DeclinePartyInvitation, StateCommand.SaveShortcuts, ServiceCommand.EffectPicture,
        FeatureCommand.SaveDesktopLogin, FeatureCommand.AutoPlay, FeatureCommand.AutoPotential, FeatureCommand.SummonedMoves, FeatureCommand.CloneMana,
    ];

    // Their pictures are drawn on another thread, and may come after later answers.
    static readonly Command[] drawnApart = [ServiceCommand.Icon, ServiceCommand.MonsterAnimation];

    // All but the one that ends the account, and the ping by which the others' answers are awaited.
    static IEnumerable<Command> All =>
        from first in (sbyte[])[0, -28, -29, -30, -31]
        from number in Enumerable.Range(-128, 256)
        let command = new Command(first, (sbyte)number)
        where (first != 0 || number is > -28 or < -32) && command != ServiceCommand.DeleteAccount && command != MainCommand.Ping
        select command;

    /// <summary>
    /// Thirty-two zeros stand for complete fields, and none for a request cut off after its number.
    /// </summary>
    [Theory]
    [InlineData("whole", 32)]
    [InlineData("cut", 0)]
    public void Every_request_is_answered(string name, int zeros)
    {
        // While the clock stands still, the server sends only answers.
        ConcurrentQueue<string> log = [];
        using PracticeServer server = new(new ServerOptions { Outfitted = true, SteppedWithSeed = 1, Log = log.Enqueue });
        using var player = new TestPlayer(server, name);
        player.TravelTo(QuietMap);
        player.Client.CatchUp();
        List<Command> unanswered = [];
        foreach (Command command in All.Except(reports))
        {
            Send(player, command, new byte[zeros]);
            var heard = player.Client.CatchUp();
            // CatchUp can return before a picture is drawn, so for these two the next message is
            // awaited.
            if (heard.Count == 0 && drawnApart.Contains(command)) heard.Add(player.Client.Next()!.Value);
            if (heard.Count == 0) unanswered.Add(command);
            // After this message the player returns to the quiet map, because elsewhere the
            // messages of inhabitants could pass for answers to the next requests.
            if (!heard.Exists(message => message is (0, -18, _))) continue;
            player.TravelTo(QuietMap);
            player.Client.CatchUp();
        }
        // Unanswered commands are collected and compared as text, so one failure names them all.
        Assert.Equal("", string.Join(", ", unanswered));
        // An answer alone is not enough, as a request may be answered and still have failed in the
        // log.
        Assert.DoesNotContain(log, line => line.Contains("FAILED"));
    }

    [Fact]
    public void Random_requests_do_no_harm()
    {
        using var witness = new TestPlayer(fixture.Server, "witness");
        using var vandal = new TestPlayer(fixture.Server, "vandal");
        // The fixed seed repeats the same bytes in each run, so a failure can be reproduced.
        var random = new Random(5);
        // Even rounds use small numbers, which often pass as valid indexes and counts. Odd rounds
        // use the limits of a signed byte, where 128 reads as -128 and 255 as -1. Each request
        // gets 0 to 11 bytes.
        for (int round = 0; round < 8; round++)
        {
            foreach (Command command in All.Where(command => command != MainCommand.Ping))
                Send(vandal, command, random.GetItems<byte>(round % 2 == 0 ? [0, 0, 1, 2, 3] : [0, 1, 60, 127, 128, 255], random.Next(12)));
            vandal.Client.CatchUp();
        }
        using (var cut = new TestClient(fixture.Server)) cut.Send("E3 0500 8103"); // ends in the middle of a frame

        // Returns only if the server still answers a player who did nothing wrong.
        witness.Client.CatchUp();
        Assert.Null(fixture.Failure);
    }

    [Fact]
    public void Malformed_requests_reach_others_only_as_valid_messages()
    {
        using var witness = new TestPlayer(fixture.Server, "bystander");
        using var vandal = new TestPlayer(fixture.Server, "rowdy");
        witness.TravelTo(QuietMap);
        vandal.TravelTo(QuietMap);
        // Clears the messages about the arrivals, so that those heard later come from the vandal's
        // requests.
        witness.Client.CatchUp();

        vandal.Client.Send("01", "7FFF 8000 05 F4 01 02 03"); // a jump far off the map, with bytes to spare
        vandal.Command(new string('a', 40_000));
        vandal.Client.Send("3C", "02 C8 C9"); // monsters that are not there
        vandal.Client.Send("E4", "9B"); // enters a second time
        vandal.Client.CatchUp();

        var heard = witness.Client.CatchUp();
        // The list is exact and in order: the jump arrives as 1, the long text as -23, then 2 and
        // 3. Anything passed on beyond these would fail here.
        Assert.Equal([1, -23, 2, 3], heard.Select(message => message.Command));
        // After the four bytes of the sender's id, the position is brought back onto the map:
        // 32767 becomes its width in pixels, -32768 becomes 0. 05 F4 is passed on, the three spare
        // bytes are not.
        Assert.Equal($"{ServerFixture.World.Maps[QuietMap].Width * 24:X4}000005F4", Convert.ToHexString(heard[0].Payload.Bytes[4..]));
        // Of the 40,000 letters, 300 reach the others.
        Assert.Equal(300, heard[1].Payload.Skip(4).Text().Length);
    }

    [Fact]
    public void No_chat_command_keeps_others_out_of_a_map()
    {
        // These would end the vandal's presence on the map, which the last check needs. A new
        // command is tried without being listed, but one that ends the visit must be added here.
        string[] endTheVisit = ["drop", "kick", "cut", "slowping", "refuse", "move", "verify", "birthday", "ban", "maintenance", "go"];
        using var vandal = new TestPlayer(fixture.Server, "meddler");
        vandal.TravelTo(2);
        foreach (string name in ChatCommands.Names.Except(endTheVisit))
            foreach (string argument in (string[])["", "-7 -7", "999 999", "2147483647 2147483647"])
                vandal.Command($"/{name} {argument}");
        // Leaves plenty on the map for the latecomer to be told about on entering.
        for (int i = 0; i < 200; i++) vandal.Command("/loot");
        vandal.Client.CatchUp();

        using var latecomer = new TestPlayer(fixture.Server, "latecomer");
        latecomer.TravelTo(2);
        // Entering must still work and show the vandal, whose id follows the first four bytes of
        // the message.
        Assert.Contains(latecomer.Client.CatchUp(), message => message is (0, 3, var person) && person.Skip(4).Int() == vandal.Id);
        Assert.Null(fixture.Failure);
    }

    static void Send(TestPlayer player, Command command, byte[] fields)
    {
        // In group 0 the number itself opens the request. In other groups the group does, and the
        // number is the first byte of the fields: group -31 with number 12 is sent as E1, then 0C.
        if (command.Group == 0) player.Client.Send($"{command.Number:X2}", Convert.ToHexString(fields));
        else player.Client.Send($"{command.Group:X2}", $"{command.Number:X2}{Convert.ToHexString(fields)}");
    }
}
