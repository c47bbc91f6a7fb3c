using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Kessar.Tests;

/// The real program, played by mouse and keyboard. Pictures of the way are left in artifacts/play.
public sealed class PlayTests
{
    [Fact]
    public void A_newcomer_plays_from_the_first_click_through_a_quest_a_purchase_and_a_fight()
    {
        using Rehearsal sights = new();
        using Newcomer player = new(sights);

        player.EntersTheTown();
        player.HandsInTheFirstQuest();
        player.Jumps();
        player.Chats();
        player.BuysAPotion();
        player.EatsFromTheBag();
        player.WalksToTheField();
        player.BeatsABoss();
        player.WalksBack();
        player.AssertNothingFailed();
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
}
