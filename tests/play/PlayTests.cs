/*
 * Starts the program as separate processes and judges it from outside, by its screen, log, error
 * output, exit code and files. Waiting goes through RealGame.Until and Repeat, which save a
 * picture and fail the test when their patience runs out. Most tests take the server's line about
 * the client info, found by isServed, as the sign that the game runs and has reached its practice
 * server.
 */
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Kessar.Tests;

// The real program, played by mouse and keyboard. Its pictures are left in artifacts/play.
public sealed class PlayTests
{
    [Fact]
    public void A_new_player_completes_a_quest_a_purchase_and_a_fight()
    {
        using Rehearsal sights = new();
        using Newcomer player = new(sights);

        // The order matters, because the stages share one session. Jumps compares with the height
        // of the starting place, and the walks expect the exact list of maps entered so far, so no
        // stage between them may change the map.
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
    public void The_game_starts_its_own_server_and_leaves_none_behind()
    {
        using RealGame game = new();
        game.Until(() => isServed(game), "the first words with the practice server");
        // The port is taken from the first web address in the game's log.
        int port = new Uri(game.Log.Select(line => Regex.Match(line, @"http://\S+")).First(m => m.Success).Value).Port;
        // Without this check, a wrong port would pass the wait below at once.
        Assert.True(isListening(port));

        // Kills the game's process alone, not its children, so the server has to notice the loss
        // and end by itself.
        game.Kill();
        game.Until(() => !isListening(port), "the practice server's end");
    }

    [Fact]
    public void A_data_folder_belongs_to_one_game_until_it_is_killed()
    {
        using RealGame game = new();
        // The snapshot below is sound just when the first records are complete; a file written
        // later would look like damage by the second game.
        game.Until(() => filesOf(game).Any(file => file.Name == "clientID"), "the last of the first records");
        (string, DateTime)[] files = [.. filesOf(game)];

        using SecondStart sights = new();
        using RealGame second = new("--data", game.DataFolder);
        // RealGame passes a data folder of its own before these options, so the later --data has
        // to win for the two games to meet.
        second.Until(() => second.Shows(sights.Notice), "the notice");
        second.SavePicture("second-start");
        second.Repeat(() => second.Desktop.Press("Return"), () => second.HasEnded, "the notice's end");
        Assert.Equal(3, second.ExitCode);
        Assert.Contains(game.DataFolder, Assert.Single(second.Errors));
        // The refused game may neither add a file nor touch one; the times are compared too,
        // except that of the log.
        Assert.Equal(files, filesOf(game));

        game.Kill();
        using RealGame next = new("--data", game.DataFolder);
        // The next game logs into the first game's folder, hence isServed(game). The renamed old
        // log shows that the lines now read are new, and not those of the killed game.
        next.Until(() => filesOf(game).Any(file => file.Name == "kessar.old.log") && isServed(game), "the next game's words with its server");
    }

    [Fact]
    public void An_unreachable_display_is_named_and_ends_the_game()
    {
        using RealGame game = new(new Desktop(), "DISPLAY=:999 WAYLAND_DISPLAY=none \"$@\"");
        // Error lines are read in the background and may arrive after the process has ended, so
        // both are awaited.
        game.Until(() => game.HasEnded && !game.Errors.IsEmpty, "the end of the game, and its reason");
        Assert.Equal(4, game.ExitCode);
        Assert.Contains(":999", Assert.Single(game.Errors));
    }

    [Fact]
    public void Where_GLX_fails_the_window_opens_by_EGL()
    {
        using RealGame game = new(new Desktop("-extension", "GLX"), "\"$@\"");
        game.Until(() => isServed(game), "the first words with the practice server, which starts after the first picture");
    }

    [Fact]
    public void A_missing_graphics_driver_is_reported_once()
    {
        // Two double clicks, one after the other: nobody reads the errors.
        using RealGame game = new(new Desktop("-extension", "GLX"), "for click in 1 2; do SDL_VIDEO_EGL_DRIVER=none \"$@\" 2>/dev/null; done");
        game.Until(() => game.ShowsAnything, "the notice");
        game.SavePicture("no-driver");
        // The output ends when the last program holding it has closed it, so a notice that
        // inherited it would keep this wait from ending.
        game.Until(() => game.HasEnded && game.HasFallenSilent, "the end of the game and of its output, while the notice is read");
        // The notice is a program of its own, beside the one that waits for it.
        game.Until(() => game.Programs <= 2, "the end of the second notice");
        // The screen turns black again just when no notice is left, so a second one still open
        // would show here.
        game.Repeat(() => game.Desktop.Press("Return"), () => !game.ShowsAnything, "the notice's end", pauseSeconds: 1);
    }

    [Theory]
    [InlineData("Servers=https://play.example.org", "\"Value\": \"https://play.example.org\"")]
    [InlineData("Servers=play.example.org", "play.example.org is no address")]
    [InlineData("AccountSite=accounts.example.org", "accounts.example.org is no address")]
    public void The_build_for_players_checks_the_operators_addresses(string address, string answer) =>
        Assert.Contains(answer, PlayersFolder.Try(address));

    [Fact]
    public void A_folder_for_players_is_complete_without_the_sources()
    {
        using PlayersFolder folder = new();
        // Sorted by ordinal value, which puts capitals first. The list is exact, so a stray file
        // fails as well.
        Assert.Equal(["LICENCES.txt", "README.txt", "game", "kessar"], folder.Top);
        using (RealGame game = new(folder))
        {
            game.Until(() => isServed(game), "the first words with the practice server");
            Assert.DoesNotContain(game.Log, line => line.Contains("missing: "));
            Assert.Empty(game.Errors);
        }

        // The first game has been disposed by now, so the file is missing from the start of the
        // next one.
        File.Delete(Path.Combine(folder.Game, "server", "data", "shops.tsv"));
        using RealGame broken = new(folder);
        broken.Until(() => broken.HasEnded, "the end of a game without a world");
        Assert.Contains(broken.Errors, line => line.Contains("shops.tsv"));

        // The line break after the package keeps a version such as 1.2 from being found in 1.20.
        Assert.All(folder.Packages, package => Assert.Contains($"{package}\n", folder.Licences));
    }

    static bool isServed(RealGame game) => game.Log.Any(line => line.Contains("gets: client info"));

    // Lists the files with the time of the last change, except for the log, which grows.
    static IEnumerable<(string Name, DateTime)> filesOf(RealGame game) =>
        from file in new DirectoryInfo(game.DataFolder).EnumerateFiles("*", SearchOption.AllDirectories)
        orderby file.FullName
        select (file.Name, file.Name == LogFile.NAME ? default : file.LastWriteTimeUtc);

    static bool isListening(int port)
    {
        // A successful connection is the proof, and it is closed at once; a refused one arrives as
        // an exception and means that nobody listens.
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
