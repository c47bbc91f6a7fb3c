namespace Kessar.Server.Tests;

/// When the game is written to the disk, and what happens where it can't be.
public sealed class SavingTests : IDisposable
{
    const int Dialog = -26;

    readonly string folder = Directory.CreateTempSubdirectory("kessar-saving-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static PracticeServer Start(string folder) => new(new() { AccountFolder = folder, SteppedWithSeed = 1 });

    static string SavedIn(string folder) => File.ReadAllText(Path.Combine(folder, "accounts.json"));

    [Fact]
    public void Whoever_stays_on_one_map_is_saved_every_minute()
    {
        using PracticeServer server = Start(folder);
        using TestPlayer player = new(server, "Mai");
        player.Command("/item 94");
        player.Client.CatchUp();
        string before = SavedIn(folder);

        server.Advance(60);
        player.Client.CatchUp();

        Assert.NotEqual(before, SavedIn(folder));
    }

    [Fact]
    public void Where_nothing_can_be_written_people_play_on_and_are_told_until_it_can()
    {
        // Even the system's administrator makes no folder below a file.
        string file = Path.Combine(folder, "file"), game = Path.Combine(file, "game");
        File.WriteAllText(file, "");
        using PracticeServer server = Start(game);
        using TestPlayer player = new(server, "Mai");
        Assert.Equal(Notices.NotSaved.Vi, player.Client.Expect(0, Dialog).Text());

        server.Advance(60);
        Assert.DoesNotContain(player.Client.CatchUp(), message => message is (0, Dialog, _));

        File.Delete(file);
        server.Advance(60);
        Assert.Equal(Notices.SavedAgain.Vi, player.Client.Expect(0, Dialog).Text());
        Assert.Contains("Mai", SavedIn(game));
        Assert.Throws<IOException>(() => File.OpenRead(Path.Combine(game, "in-use"))); // by now the game is claimed
    }

    [Fact]
    public void A_saved_game_that_was_out_of_reach_at_the_start_is_not_written_over()
    {
        string mount = Path.Combine(folder, "mount"), game = Path.Combine(mount, "game");
        File.WriteAllText(mount, "");
        using AccountStore store = new(game);
        store.Add("newcomer", password: null);
        store.Save();

        File.Delete(mount);
        Directory.CreateDirectory(game);
        File.WriteAllText(Path.Combine(game, "accounts.json"), "the heroes of before");
        store.Save();

        Assert.Equal("the heroes of before", SavedIn(game));
        Assert.NotNull(store.Fault);
    }
}
