using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;
using Kessar.Server;

namespace Kessar.Tests;

/// The real program, played by mouse and keyboard. Pictures of the way are left in artifacts/play.
public sealed class PlayTests : LoginRoad
{
    readonly ConcurrentQueue<string> serverLog = new();
    readonly ConcurrentQueue<(sbyte Command, byte[] Payload)> requests = new();

    /// The report of a jump ends with its speed across and down.
    (int X, int Y, bool IsJump)[] Moves =>
        [.. requests.Where(r => r.Command == CmdMsg.PLAYER_MOVE).Select(r => (ShortAt(r.Payload, 0), ShortAt(r.Payload, 2), r.Payload is [_, _, _, _, _, >= 0x80]))];

    int[] Maps => [.. serverLog.Select(line => Regex.Match(line, @" enters map (\d+)")).Where(m => m.Success).Select(m => int.Parse(m.Groups[1].Value))];

    bool WasSent(string message) => serverLog.Any(line => line.Contains("gets: " + message));

    static int ShortAt(byte[] payload, int at) => BinaryPrimitives.ReadInt16BigEndian(payload.AsSpan(at));

    [Fact]
    public void A_newcomer_plays_from_the_first_click_to_a_fight_and_back()
    {
        // A rehearsal without a window tells where the buttons are and what they look like.
        play();
        Sight[] clicks = [rehearse(mText.vaoGame), rehearse("Chơi nhanh"), rehearse("Tạo")];
        untilInTown();
        Sight firstStep = see(mText.bamVaoNhiemVu);
        strike(Engine.Key.Return);
        MapScr.gI().clearImgAuto();
        Sight chatTab = see(mText.nameTabChat[2]);
        Engine.Clip fightButton = MapScr.gI().imgFight.ScreenRect;
        (int X, int Y) start = ((int)Char.itMe().x, (int)Char.itMe().y);

        using Server.PracticeServer peer = new(new() { Outfitted = true, Log = serverLog.Enqueue, Received = (command, payload) => requests.Enqueue((command, payload)) });
        using RealGame game = new("--servers", peer.ListAddress);
        Desktop desktop = game.Desktop;

        foreach (Sight button in clicks) game.Click(button);
        game.Until(() => Maps is [1] && game.Shows(firstStep), "the tutorial's first step");
        game.SavePicture("0-tutorial");
        desktop.Press("Return");
        game.Until(() => requests.Any(r => r.Command == CmdMsg.OPEN_UI_MENU), "the walk to the elder");
        repeat(() => desktop.Press("Escape"), () => game.Shows(chatTab), "the town");
        Assert.NotEmpty(desktop.FindWindow("Kessar"));
        game.SavePicture("1-town");

        repeat(() => desktop.Burst("Escape", "Up"), () => Moves.Any(move => move.IsJump), "a jump, once the elder has had his say");
        Assert.Equal(start.Y, Moves.First(move => move.IsJump).Y);

        desktop.Press("space");
        desktop.Type("Xin * ");
        desktop.Burst("c", "h", "a", "o", "Return");
        game.Until(() => requests.Any(r => r.Command == CmdMsg.CHAT_MAP), "the chat line");
        Assert.Equal("Xin * chao", Encoding.UTF8.GetString(requests.Single(r => r.Command == CmdMsg.CHAT_MAP).Payload[2..]));

        walk("Right", [1, 2], "2-field");
        Assert.Contains(Moves, p => p.X > start.X + 500);
        fight();
        walk("Left", [1, 2, 1], "4-back");

        Assert.Empty(game.Errors);
        Assert.DoesNotContain(serverLog, line => line.Contains("FAILED") || line.Contains("damaged"));

        // A boss always leaves something behind.
        void fight()
        {
            desktop.Press("space");
            desktop.Type("/boss");
            desktop.Press("Return");
            game.Until(() => WasSent("monster revives"), "a boss");
            repeat(() => desktop.Press("1"), () => requests.Any(r => r.Command == CmdMsg.PLAYER_ATTACK_NPC), "a blow by key");
            game.SavePicture("3-fight");
            repeat(() => desktop.Click(fightButton), () => WasSent("experience gained"), "a kill by mouse");
            game.Until(() => serverLog.SkipWhile(line => !line.Contains("experience gained")).Any(line => line.Contains("gets: pick up")), "the loot");
        }

        void repeat(Action act, Func<bool> isDone, string what) => game.Until(() =>
        {
            if (isDone()) return true;
            act();
            return false;
        }, what);

        void walk(string key, int[] maps, string picture)
        {
            desktop.Hold(key);
            game.Until(() => Maps.SequenceEqual(maps), $"the exit to map {maps[^1]}");
            desktop.Release(key);
            game.Until(() => game.Shows(chatTab), $"map {maps[^1]}");
            game.SavePicture(picture);
        }
    }

    [Fact]
    public void The_game_brings_its_own_server_and_leaves_none_behind()
    {
        using RealGame game = new();
        game.Until(() => game.Log.Any(line => line.Contains("gets: client info")), "the first words with the practice server");
        int port = new Uri(game.Log.Select(line => Regex.Match(line, @"http://\S+")).First(m => m.Success).Value).Port;
        Assert.True(isListening(port));

        game.Kill();
        game.Until(() => !isListening(port), "the practice server's end");
    }

    static bool isListening(int port)
    {
        try
        {
            using TcpClient caller = new("127.0.0.1", port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    Sight rehearse(string caption)
    {
        Sight button = see(caption);
        press(caption);
        return button;
    }

    /// After whatever slides or fades has come to rest.
    Sight see(string caption)
    {
        until(() => shown(caption) != null, $"\"{caption}\"");
        frames(50);
        return Sight.Of(shown(caption));
    }
}
