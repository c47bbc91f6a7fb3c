using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Kessar.Tests;

// The real program, played by mouse and keyboard. Pictures of the way are left in artifacts/play.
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
        game.Until(() => isServed(game), "the first words with the practice server");
        int port = new Uri(game.Log.Select(line => Regex.Match(line, @"http://\S+")).First(m => m.Success).Value).Port;
        Assert.True(isListening(port));

        game.Kill();
        game.Until(() => !isListening(port), "the practice server's end");
    }

    [Fact]
    public void A_data_folder_belongs_to_one_game_until_that_is_killed()
    {
        using RealGame game = new();
        game.Until(() => filesOf(game).Any(file => file.Name == "clientID"), "the last of the first records");
        (string, DateTime)[] files = [.. filesOf(game)];

        using SecondStart sights = new();
        using RealGame second = new("--data", game.DataFolder);
        second.Until(() => second.Shows(sights.Notice), "the notice");
        second.SavePicture("second-start");
        second.Repeat(() => second.Desktop.Press("Return"), () => second.HasEnded, "the notice's end");
        Assert.Equal(3, second.ExitCode);
        Assert.Contains(game.DataFolder, Assert.Single(second.Errors));
        Assert.Equal(files, filesOf(game));

        game.Kill();
        using RealGame next = new("--data", game.DataFolder);
        next.Until(() => filesOf(game).Any(file => file.Name == "kessar.old.log") && isServed(game), "the next game's words with its server");
    }

    [Fact]
    public void Whoever_clicks_on_the_game_without_a_graphics_driver_is_told_why_it_does_not_open_and_once_however_often_he_clicks()
    {
        using RealGame game = new(new Desktop("-extension", "GLX"));
        game.Until(() => game.ShowsAnything, "the notice");
        game.SavePicture("no-driver");
        game.Until(() => game.HasEnded && game.HasFallenSilent, "the end of the game and of its output, while the notice is read");
        // The box is a program beside the one that waits for it.
        game.Until(() => game.Programs <= 2, "the end of the second notice");
        game.Repeat(() => game.Desktop.Press("Return"), () => !game.ShowsAnything, "the notice's end", pauseSeconds: 1);
    }

    [Theory]
    [InlineData("https://play.example.org", "\"Value\": \"https://play.example.org\"")]
    [InlineData("play.example.org", "play.example.org is no address")]
    public void An_operator_names_his_servers_as_he_makes_a_folder_for_players(string servers, string answer) =>
        Assert.Contains(answer, PlayersFolder.Try(servers));

    [Fact]
    public void A_folder_for_players_needs_no_sources_has_a_world_to_edit_and_names_whose_work_is_inside()
    {
        using PlayersFolder folder = new();
        Assert.Equal(["LICENCES.txt", "README.txt", "game", "kessar"], folder.Top);
        using (RealGame game = new(folder))
        {
            game.Until(() => isServed(game), "the first words with the practice server");
            Assert.DoesNotContain(game.Log, line => line.Contains("missing: "));
            Assert.Empty(game.Errors);
        }

        File.Delete(Path.Combine(folder.Game, "server", "data", "shops.tsv"));
        using RealGame broken = new(folder);
        broken.Until(() => broken.HasEnded, "the end of a game without a world");
        Assert.Contains(broken.Errors, line => line.Contains("shops.tsv"));

        Assert.All(folder.Packages, package => Assert.Contains($"{package}\n", folder.Licences));
    }

    static bool isServed(RealGame game) => game.Log.Any(line => line.Contains("gets: client info"));

    // With the time of the last change, but for the log, which goes on.
    static IEnumerable<(string Name, DateTime)> filesOf(RealGame game) =>
        from file in new DirectoryInfo(game.DataFolder).EnumerateFiles("*", SearchOption.AllDirectories)
        orderby file.FullName
        select (file.Name, file.Name == LogFile.NAME ? default : file.LastWriteTimeUtc);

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
