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
    }
}
