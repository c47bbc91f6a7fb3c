/*
 * Follows the saved game, accounts.json, through the clock's regular saves, restarts, failures of
 * the disk and changes of the world's tables. Most tests start a server on a temporary folder,
 * change the hero, dispose the server so that it saves, and start another on the same folder.
 * Older saves are imitated by cutting a marker out of the file between two starts, and other
 * versions of the world by an edited WorldCopy. Two tests use an AccountStore without a server, to
 * decide themselves when it saves.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Kessar.Server.Tests;

// When the game is written to the disk, and what happens if it can't be.
public sealed class SavingTests : IDisposable
{
    /// <summary>
    /// AllDone is only a mark for the rows below, because an attribute can't hold the number of
    /// side quests, which is read from the world.
    /// </summary>
    const int Dialog = -26, AllDone = 99;

    readonly string folder = Directory.CreateTempSubdirectory("kessar-saving-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The folder is a parameter because some tests start from another than the class's own.
    /// </summary>
    static PracticeServer Start(string folder) => new(new() { AccountFolder = folder, SteppedWithSeed = 1 });

    static string SavedIn(string folder) => File.ReadAllText(Path.Combine(folder, "accounts.json"));

    [Fact]
    public void The_game_is_saved_every_minute()
    {
        using PracticeServer server = Start(folder);
        using TestPlayer player = new(server, "Mai");
        player.Command("/item 94");
        player.Client.CatchUp();
        // Read after the item has arrived but before the clock moves, so the file can't contain it
        // yet.
        string before = SavedIn(folder);

        server.Advance(60);
        player.Client.CatchUp();

        Assert.NotEqual(before, SavedIn(folder));
    }

    [Fact]
    public void An_unchanged_game_is_not_written_again()
    {
        const string Mark = "written over";
        string file = Path.Combine(folder, "accounts.json");
        using AccountStore accounts = new(folder);
        accounts.Add("mai", null);
        accounts.Save();
        // The mark is written behind the store's back. It survives only if the second Save doesn't
        // touch the file.
        File.WriteAllText(file, Mark);
        accounts.Save();
        Assert.Equal(Mark, SavedIn(folder));

        // A real change must replace the mark, or the store would have stopped writing altogether.
        accounts.Add("lan", null);
        accounts.Save();
        Assert.Contains("lan", SavedIn(folder));
        // A missing file is written again although nothing has changed since the last save.
        File.Delete(file);
        accounts.Save();
        Assert.Contains("lan", SavedIn(folder));
    }

    [Fact]
    public void A_failed_save_is_reported_until_one_succeeds()
    {
        // Even the system's administrator makes no folder below a file.
        string file = Path.Combine(folder, "file"), game = Path.Combine(file, "game");
        // A file takes the name that the folder needs, so the game can't be saved until it is
        // deleted.
        File.WriteAllText(file, "");
        using PracticeServer server = Start(game);
        using TestPlayer player = new(server, "Mai");
        // The player learns of the failure on entering, before the first minute has passed.
        Assert.Equal(Notices.NotSaved.Vi, player.Client.Expect(0, Dialog).Text());

        server.Advance(60);
        // The save fails again after a minute, but connected players are not told a second time.
        Assert.DoesNotContain(player.Client.CatchUp(), message => message is (0, Dialog, _));

        File.Delete(file);
        server.Advance(60);
        Assert.Equal(Notices.SavedAgain.Vi, player.Client.Expect(0, Dialog).Text());
        Assert.Contains("Mai", SavedIn(game));
        // Throws accepts only this exact type, not the derived one for a missing file. So the file
        // exists and the server holds it open.
        Assert.Throws<IOException>(() => File.OpenRead(Path.Combine(game, "in-use"))); // by now the game is claimed
    }

    // Strength and points to spend, before and after. A new hero of class 1 has 5 of each.
    [Theory]
    [InlineData(4, 45, 5, 45)]
    [InlineData(4, 5, 5, 5)]
    [InlineData(1, 45, 45, 5)]
    public void Useless_strength_in_an_older_saved_game_is_refunded_once(int @class, int strength, int strengthAfter, int pointsAfter)
    {
        // A dialog is due only if something is refunded: not for a hero of class 4 with the
        // initial 5, nor for class 1, to whom strength is of use.
        bool isTold = strengthAfter != strength;
        Visit(folder, hero => hero.Potential[Stats.Strength] = strength);
        // Without the marker the save counts as an older one. The next line makes sure that the
        // text was found and cut.
        string file = Path.Combine(folder, "accounts.json"), older = SavedIn(folder).Replace("\"HitsByClass\":true,", "");
        Assert.NotEqual(SavedIn(folder), older);
        File.WriteAllText(file, older);

        // A server that ends abruptly leaves what is on the disk while the player is connected.
        string abandoned = Path.Combine(folder, "abandoned");
        // With class 4 and 45 strength, the 40 above the initial 5 go back to the points, making 5
        // + 40 = 45. The file is copied during the visit, after the login.
        Assert.Equal((isTold, strengthAfter, pointsAfter), Visit(folder, _ =>
        {
            Directory.CreateDirectory(abandoned);
            File.Copy(file, Path.Combine(abandoned, "accounts.json"));
        }));
        // The copy already holds the refund, so it was on the disk while the player was still
        // connected, and a crash can't cause a second one.
        Assert.Equal((false, strengthAfter, pointsAfter), Visit(abandoned, _ => { }));

        // Strength that the player adds from now on stays.
        Visit(folder, hero => hero.Potential[Stats.Strength] = strength);
        // The marker is in the file again, so strength set after the refund is neither taken away
        // nor mentioned.
        Assert.Equal((false, strength, pointsAfter), Visit(folder, _ => { }));

        (bool IsTold, int Strength, int Points) Visit(string folder, Action<Character> act)
        {
            using PracticeServer server = Start(folder);
            using TestPlayer player = new(server, "Mai", @class);
            bool isTold = player.Client.CatchUp().Exists(message => message is (0, Dialog, _));
            Character hero = server.Game.FindPlayer("Mai")!.Self;
            // Read before act changes the hero, so the result shows what the login itself has
            // done.
            var seen = (isTold, hero.Potential[Stats.Strength], hero.PotentialPoints);
            act(hero);
            return seen;
        }
    }

    [Fact]
    public void Fewer_skill_points_than_in_an_older_save_are_explained_once()
    {
        const int Points = 29;
        (int id, long exp) = (ServerFixture.World.Classes[1].Skills[1].Id, Stats.Threshold(ServerFixture.World, 30));
        // Visit returns the dialog heard at login, before act runs. A new hero hears none, and
        // leaves with a learned skill, the experience of level 30 and 29 points.
        Assert.Null(Visit(hero => (hero.Self.Skills[id], hero.Self.Exp, hero.Self.SkillPoints) = (Player.RankOfBook, exp, Points)));
        string older = SavedIn(folder).Replace("\"SeesOpenPoints\":true,", "");
        Assert.NotEqual(SavedIn(folder), older);
        File.WriteAllText(Path.Combine(folder, "accounts.json"), older);

        int seen = 0;
        string? told = Visit(hero => seen = hero.SkillPoints);
        // The exact number follows from the world's tables, so only its range is checked: fewer
        // than before, but at least one.
        Assert.InRange(seen, 1, Points - 1);
        // The notice names the difference: if 20 of the 29 points were seen, it would speak of 9.
        Assert.Equal(Notices.SkillPointsWait(Points - seen).Vi, told);
        Assert.Null(Visit(_ => { }));

        string? Visit(Action<Player> act)
        {
            using PracticeServer server = Start(folder);
            using TestPlayer player = new(server, "Mai");
            // If there is no dialog, Find returns a default tuple whose payload is null, and so
            // the visit returns null.
            Payload? dialog = player.Client.CatchUp().Find(message => message is (0, Dialog, _)).Payload;
            act(server.Game.FindPlayer("Mai")!);
            return dialog?.Text();
        }
    }

    [Fact]
    public void A_hero_whose_class_is_removed_plays_on_without_one()
    {
        const int Gone = 99;
        // Closing player and server saves the class 99, which the world's tables don't have. The
        // next start has to turn it into 0.
        using (PracticeServer server = Start(folder))
        using (TestPlayer player = new(server, "Mai")) server.Game.FindPlayer("Mai")!.Self.Class = Gone;

        using PracticeServer next = Start(folder);
        using TestPlayer back = new(next, "Mai");
        Assert.Equal(0, next.Game.FindPlayer("Mai")!.Self.Class);
    }

    // The hero is at the second step of a side quest, or has done them all. The next version adds another.
    [Theory]
    [InlineData(2, 2, 2, -1)]
    [InlineData(2, 0, 1, 1)]
    [InlineData(2, 4, 2, 1)]
    [InlineData(5, 5, 5, -1)]
    [InlineData(AllDone, 3, AllDone, -1)]
    public void A_removed_side_quest_ends_without_a_replacement(int quest, int gone, int questAfter, int stepAfter)
    {
        const int Running = 1, None = -1;
        int count = ServerFixture.World.SideQuests.Length;
        // A hero who has done them all stands one past the last quest. One quest is removed and
        // one added, so the count stays, the hero's place moves down by one, and the added quest
        // is next, not yet begun.
        if (quest == AllDone) (quest, questAfter) = (count, count - 1);
        using WorldCopy changed = new();
        string name = ServerFixture.World.SideQuests[gone].Name.Vi;
        changed.Edit("side-quests.json", text =>
        {
            JsonArray quests = JsonNode.Parse(text)!.AsArray();
            // A JSON node can have only one parent, so the copy is needed before it can be added
            // to the same array. Its new name tells it from the first quest.
            JsonNode added = quests[0]!.DeepClone();
            added["name"] = "Mới | New | ใหม่";
            quests.Add(added);
            quests.RemoveAt(gone);
            return quests.ToJsonString();
        });
        using (PracticeServer server = Start(folder))
        using (TestPlayer player = new(server, "Mai"))
        {
            Character hero = server.Game.FindPlayer("Mai")!.Self;
            (hero.SideQuest, hero.SideStep, hero.SideCount) = (quest, quest < count ? Running : None, 1);
        }

        ConcurrentQueue<string> log = [];
        using PracticeServer next = new(new() { AccountFolder = folder, WorldFolder = changed.Folder, SteppedWithSeed = 1, Log = log.Enqueue });
        using TestPlayer back = new(next, "Mai");
        Character same = next.Game.FindPlayer("Mai")!.Self;
        // If an earlier quest goes, the place shifts from 2 to 1 and the step stays. If a later
        // one goes, nothing changes. If the hero's own goes, the place stays, now held by the
        // following quest, and the step becomes -1.
        Assert.Equal((questAfter, stepAfter), (same.SideQuest, same.SideStep));
        // The loss is logged only for a hero who was on the removed quest.
        Assert.Equal(quest == gone, log.Any(line => line.Contains($"Mai loses the side quest \"{name}\"")));
    }

    // The world's last level is 20 for a while.
    [Theory]
    [InlineData(60, 0)]
    [InlineData(20, 99)]
    public void Heroes_above_the_last_level_keep_their_experience(int level, long gained)
    {
        using WorldCopy smaller = new();
        // Cuts the table before the row of level 21, keeping the line break that ends level 20.
        smaller.Edit("levels.tsv", text => text[..(text.IndexOf("\n21\t") + 1)]);
        // Taken from the full table, as the shortened one has no entry for level 60.
        long exp = Stats.Threshold(ServerFixture.World, level);
        using (PracticeServer server = new(new() { AccountFolder = folder, WorldFolder = smaller.Folder, SteppedWithSeed = 1 }))
        using (TestPlayer player = new(server, "Mai"))
        {
            Character hero = server.Game.FindPlayer("Mai")!.Self;
            hero.Exp = exp;
            player.Command("/exp 99");
            player.Client.CatchUp();
            // At level 20, the last one, the 99 points still count. At 60 the hero gains nothing,
            // but also loses nothing.
            Assert.Equal(exp + gained, hero.Exp);
        }

        using PracticeServer next = Start(folder);
        using TestPlayer back = new(next, "Mai");
        // With the full table back, the saved experience gives the old level again.
        Assert.Equal(level, next.Game.FindPlayer("Mai")!.Level);
    }

    [Fact]
    public void A_backup_keeps_what_a_faulty_table_removes()
    {
        const int Gone = 9999;
        using (PracticeServer server = Start(folder))
        using (TestPlayer player = new(server, "Mai")) server.Game.FindPlayer("Mai")!.Self.Chest[0] = new() { Template = Gone };
        // The save as it was with the unknown item, before a start has removed it.
        string before = SavedIn(folder);

        // Started twice, because the second start finds nothing more to remove and must neither
        // add a copy nor replace the first.
        for (int start = 1; start <= 2; start++) Start(folder).Dispose();

        // The pattern needs something between the two dots, so accounts.json itself is not
        // counted.
        string copy = Assert.Single(Directory.GetFiles(folder, "accounts.*.json"));
        Assert.Equal(before, File.ReadAllText(copy));
        Assert.NotEqual(before, SavedIn(folder));
    }

    [Fact]
    public void A_saved_game_unreachable_at_the_start_is_not_overwritten()
    {
        string mount = Path.Combine(folder, "mount"), game = Path.Combine(mount, "game");
        // A file in place of the folder makes the game's path unreachable when the store opens.
        File.WriteAllText(mount, "");
        using AccountStore store = new(game);
        store.Add("newcomer", password: null);
        // There is something to save, but no place for it: the call must return without an
        // exception.
        store.Save();

        // Now the path appears with an earlier game in it. The store has never read that game, so
        // writing its own accounts there would destroy it.
        File.Delete(mount);
        Directory.CreateDirectory(game);
        File.WriteAllText(Path.Combine(game, "accounts.json"), "the heroes of before");
        store.Save();

        Assert.Equal("the heroes of before", SavedIn(game));
        // The refusal is not silent: the store still reports a fault.
        Assert.NotNull(store.Fault);
    }
}
