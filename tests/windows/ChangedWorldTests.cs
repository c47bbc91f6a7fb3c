using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The operator changes the world, adds servers and releases a new build: a returning player finds the hero with everything that still exists.
public sealed class ChangedWorldTests : LoginRoad
{
    /// <summary>A map that clients fetch on entering.</summary>
    const int Village = 160;

    const int Sword = 95, Shirt = 111, Ruby = 640, Onyx = 646;

    /// <summary>An id beyond the end of every table.</summary>
    const int Gone = 9999;

    static readonly WorldData world = WorldData.In(new ServerOptions().WorldFolder);

    /// <summary>The id of an item that was removed from the middle of the table.</summary>
    static readonly int Between = Enumerable.Range(0, world.Items.Length).First(id => !world.Knows(id));

    readonly DirectoryInfo folder;
    readonly ConcurrentQueue<string> log = [];

    public ChangedWorldTests() : this(Directory.CreateTempSubdirectory("kessar-changed-")) { }

    ChangedWorldTests(DirectoryInfo folder)
        : base(new() { AccountFolder = Path.Combine(folder.FullName, "saved"), WorldFolder = earlierWorld(Path.Combine(folder.FullName, "world")) }) => this.folder = folder;

    public override void Dispose()
    {
        base.Dispose();
        folder.Delete(recursive: true);
    }

    /// <summary>Copies today's world, with the village loaded like the other maps and its ground one row deeper.</summary>
    static string earlierWorld(string folder)
    {
        string today = new ServerOptions().WorldFolder;
        foreach (string file in Directory.GetFiles(today, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(today, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy));
            File.Copy(file, copy);
        }
        string village = Path.Combine(folder, "maps", $"{Village}.txt");
        List<string> lines = [.. File.ReadAllLines(village).Where(line => line != "fetched singly")];
        int ground = lines.FindIndex(line => line.StartsWith("===", StringComparison.Ordinal));
        (lines[ground], lines[ground + 1]) = (new('.', lines[ground].Length), lines[ground]);
        File.WriteAllLines(village, lines);
        return folder;
    }

    /// <summary>Gives the hero and the clan what today's world no longer has.</summary>
    void addWhatIsGone()
    {
        using AccountStore saved = new(Path.Combine(folder.FullName, "saved"));
        Character hero = saved.SavedCharacters.Single();
        (hero.Map, hero.X, hero.Y) = (Village, world.Maps[Village].Start.X, world.Maps[Village].Start.Y);

        hero.Body[ItemTypes.Weapon] = new() { Template = Between };
        hero.Body[ItemTypes.Cloak] = new() { Template = Sword }; // the id was a cloak's
        hero.Mounts[Mounts.Ridden] = hero.Fashion[0] = new() { Template = Gone };
        hero.Chest[0] = new() { Template = Gone, Gems = [new() { Template = Ruby }, new() { Template = Gone }] };
        hero.Chest[1] = new() { Template = Shirt, Gems = [new() { Template = Gone }, new() { Template = Onyx }], Bonuses = [0, Gone] };
        hero.Listings.Add(new() { Id = 1, Item = new() { Template = Gone }, Price = 20_000 });
        hero.Listings.Add(new() { Id = 2, Item = new() { Template = Sword }, Price = 20_000_000 });
        saved.Clans[0].Store.Add(new() { Template = Gone });
        Array.Fill(hero.Bag, new() { Template = Shirt }, Array.IndexOf(hero.Bag, null), hero.Bag.Count(item => item == null));

        (hero.Tasks[0], hero.Tasks[1]) = (new(Monster: Gone, Map: Village, Goal: 10), new(Monster: 0, Map: Village, Goal: 10));
        hero.States.AddRange([new(Effect: Gone, Seconds: 600, Value: 1), new(Effect: 24, Seconds: 600, Value: 10)]);
        (hero.Costumes[0], hero.Costumes[Gone], hero.Costume) = (1, 1, Gone);
        (int learnt, hero.SkillPoints) = (hero.Skills.Keys.Max(), 3);
        hero.Skills[learnt] = highest(hero, learnt) + 4;
        saved.Save();
    }

    static int highest(Character hero, int skill) => world.Classes[hero.Class].Skills.First(each => each.Id == skill).Ranks.Length - 1;

    /// <summary>Starts the game with the records of the last run and this list of servers.</summary>
    void comeBack(string list, string build = null)
    {
        Session_ME.gI().close();
        begin(1280, 720);
        Out.debugLog = TextWriter.Null;
        RmsQor.folder = DataFolder.claimRecords(null);
        Net.download = _ => Task.FromResult(list);
        if (build != null) RmsQor.saveRMSString("version1", build);
        StartScene.load();
        until(() => shown(mText.vaoGame) != null && !ServerSelectScr.isGetIP, "the list of servers");
    }

    [Fact]
    public void A_returning_hero_keeps_what_the_changed_world_still_has()
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        string name = Char.itMe().name;
        Session_ME.gI().close();
        server.Dispose();
        addWhatIsGone();

        using PracticeServer today = new(new() { AccountFolder = Path.Combine(folder.FullName, "saved"), Log = log.Enqueue });
        using TcpListener other = new(IPAddress.Loopback, 0);
        other.Start();
        string practice = $"Practice:127.0.0.1:{today.Port}:1", added = $"New:127.0.0.1:{((IPEndPoint)other.LocalEndpoint).Port}:2";
        comeBack($"{added}\n{practice}");
        press(mText.vaoGame);
        untilInTown();
        Char me = Char.itMe();
        Assert.Equal(name, me.name);

        // The map is today's, and the hero stands on its ground.
        Assert.Equal(world.Maps[Village].TileIds.Select(tile => (ushort)tile), LoadMapgame.maps);
        frames(50);
        Assert.Equal(world.Maps[Village].Start.Y, (int)me.y);

        // Nothing else is gone.
        Character hero = today.Game.FindPlayer(name).Self;
        int learnt = hero.Skills.Keys.Max();
        Assert.Equal((highest(hero, learnt), 3 + 4), (hero.Skills[learnt], hero.SkillPoints));
        Assert.Equal([1], hero.Tasks.Keys);
        Assert.Equal([0], hero.Costumes.Keys);
        Assert.Equal(Costumes.None, hero.Costume);
        Assert.Equal([Sword], hero.Listings.Select(listing => listing.Item.Template));
        Assert.Equal([Ruby, Sword], hero.Bag[^2..].Select(item => item.Template));
        Assert.Equal([Onyx], hero.Chest[1].Gems.Select(gem => gem.Template));
        Assert.Equal(13, log.Count(line => line.Contains(" loses ")));

        // The game shows what the server keeps, also after the next weapon is put on.
        MapScr.gI().openPopup(ItemGame.U_RUONG);
        until(() => me.listItemChest != null, "the chest");
        GameCanvas.endPopup();
        Service.gI().useItem(Array.FindIndex(hero.Bag, item => world.Items[item.Template].Type == ItemTypes.Weapon));
        until(() => me.listItemBody[ItemTypes.Weapon] != null, "the weapon");
        Belongings.AssertSameAsKept(today.Game);
        Service.gI().requestGianHang(name, 0);
        until(() => MapScr.arrItemStands != null, "the stall");

        // A new build remembers the hero and the server.
        comeBack($"{added}\n{practice}", build: "1.8.1");
        press(mText.vaoGame);
        untilInTown();
        Assert.Equal(name, Char.itMe().name);

        // The server is missing from the list for a day.
        comeBack(added);
        until(() => GameCanvas.currentDlg is YesNoDialog { text: var told } && told == "Practice: " + mText.T_MatMayChu, "the notice");
        comeBack($"{added}\n{practice}");
        press(mText.vaoGame);
        untilInTown();
        Assert.Equal(name, Char.itMe().name);
    }
}
