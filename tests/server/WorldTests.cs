/*
 * Tests the loaded game world as data: whether it can be played through, is fully drawn and is
 * translated. Nearly all tests read one shared world and compare it with rules worked out from its
 * own tables. The map tests turn a map's places into path nodes with NodeAt and follow links with
 * Reach, which, like the test of links between maps, rests on the general search Spread. Seen
 * decodes a picture and tells whether anything is drawn on it. The last test instead rewrites a
 * WorldCopy on disk and loads that, so the shared world stays as it is.
 */
using System.Security.Cryptography;
using Kessar.Server.World;
using SkiaSharp;

namespace Kessar.Server.Tests;

// What the server does not check at its start: paths on every map, pictures and texts.
public sealed class WorldTests
{
    /// <summary>
    /// Shared by the tests here, so a test that needs other data makes its own, as with the
    /// recoloured tiger below.
    /// </summary>
    static readonly WorldData world = ServerFixture.World;

    /// <summary>
    /// One test case for each map id, in ascending order so that the list of cases is stable.
    /// </summary>
    public static TheoryData<int> Maps => [.. world.Maps.Keys.Order()];

    /// <summary>
    /// Adds up rewards in the order of the quest list, so moving a quest in that list can break
    /// this test as much as changing its reward.
    /// </summary>
    [Fact]
    public void Quest_rewards_suffice_for_every_level_gate()
    {
        long exp = 0;
        foreach (Quest quest in world.Quests)
        {
            // The gate is the higher of the quest's own level and its steps' levels. It is
            // compared before the quest's reward is added, so the first quest must be open to a
            // hero with 0 experience.
            int gate = Math.Max(quest.Level, quest.Steps.Max(step => step.Level));
            Assert.True(Stats.Level(world, exp) >= gate, quest.Name.En);
            exp += quest.Exp;
        }
    }

    [Fact]
    public void Every_item_skill_and_effect_has_an_icon_and_both_languages()
    {
        // Items that the world does not know are left out, so they need neither icon nor text.
        ItemTemplate[] items = [.. world.Items.Where(item => world.Knows(item.Id))];
        (Text Name, int Icon)[] things =
        [
            .. items.Select(item => (item.Name, item.Icon)),
            .. world.Classes.SelectMany(each => each.Skills).Select(skill => (skill.Name, skill.Icon)),
            .. world.TimedEffects.Select(effect => (effect.Name, effect.Icon)),
        ];
        // HasIcon comes first, so an icon is only decoded if it exists. A failure lists the names
        // of the things without a visible icon.
        Assert.Empty(things.Where(thing => !world.Pictures.HasIcon(thing.Icon) || Seen(world.Pictures.Icon(thing.Icon)) == "").Select(thing => thing.Name));

        IEnumerable<Text> texts = things.Select(thing => thing.Name).Concat(items.Select(item => item.Description))
            .Concat(world.Monsters.Select(monster => monster.Name)).Concat(world.Npcs.SelectMany(npc => npc.Talk.Append(npc.Name))).Concat(world.MapNames);
        // Equal Vietnamese and English texts pass only if they are plain ASCII, such as a name
        // that is the same in both. With accented letters, equality means that the English column
        // holds untranslated text.
        Assert.DoesNotContain(texts, text => text.Vi == "" || text.Vi == text.En && !System.Text.Ascii.IsValid(text.En));
        Assert.DoesNotContain(world.MapNames, name => name.Th == null);
    }

    // Even a hero with all points in damage needs a minute for a boss, which attacks every other second.
    [Fact]
    public void A_boss_fight_costs_more_health_than_a_hero_has()
    {
        // With 27 bites, a boss that takes 40 health at each bite passes only if the hero has at
        // most 27 * 40 = 1080. The upper bound int.MaxValue makes the range check a plain "at
        // least".
        const int BitesInAFight = 27;
        IEnumerable<MapMonster> bosses = world.Maps.Values.SelectMany(map => map.Monsters).Where(monster => monster.Rank == Monster.BossRank);
        Assert.All(bosses, boss =>
        {
            // The experience is exactly the threshold of the boss's level, so the hero is no
            // stronger than the level demands.
            Character hero = new() { Name = "", Class = 1, Exp = Stats.Threshold(world, boss.Level) };
            IEnumerable<ItemTemplate> clothes = world.Items.Where(item => item.IsClothing() || item.IsAdornment());
            // Ascending order matters: each item replaces an earlier one of the same type, so the
            // hero ends up with the highest level he may wear in each place.
            foreach (ItemTemplate item in clothes.Where(item => item.Level <= boss.Level).OrderBy(item => item.Level))
                hero.Body[item.Type] = new() { Template = item.Id };
            Stats stats = new(world, hero);
            int bite = stats.Suffer(new Monster(0, boss, world.Monsters[boss.Template]).Damage, boss.Element);
            Assert.InRange(BitesInAFight * bite, stats.MaxHp, int.MaxValue);
        });
    }

    [Fact]
    public void Every_monster_has_all_pictures()
    {
        foreach (MonsterTemplate monster in world.Monsters)
        {
            // Payload is read like a cursor: each Skip, Byte or Block moves it on. The reads below
            // must therefore follow the layout exactly, and one wrong length spoils everything
            // after it.
            Payload animation = new Payload(world.Animation(monster.Id)!).Skip(6);
            int pictures = 0;
            // Each of the five actions starts with its number of steps. A step takes 13 bytes: 8
            // skipped, the index of its picture, 4 skipped. The highest index plus one is the
            // number of pictures needed, so indices 0 to 3 need 4.
            for (int action = 0; action < 5; action++)
                for (int steps = animation.Byte(); steps > 0; steps--)
                {
                    pictures = Math.Max(pictures, animation.Skip(8).Byte() + 1);
                    animation.Skip(4);
                }
            // The stored number of pictures must match the steps: a smaller one leaves a step
            // without a picture, a larger one holds pictures that no step shows.
            Assert.Equal(pictures, animation.Skip(4).Byte());
            animation.Skip(2);
            for (int i = 0; i < pictures; i++) Assert.True(Seen(animation.Block()).Length > 0, $"picture {i} of {monster.Name.En} is empty");
            // Bytes left over would mean that the layout differs from what was read above.
            Assert.Equal(0, animation.Left);
        }
    }

    [Fact]
    public void A_monster_has_its_sheets_colours_unless_its_row_names_others()
    {
        MonsterTemplate tiger = world.Monsters.First(monster => monster is { Look: "tiger", Colours: [] });
        SKColor fur = SKColor.Parse("F2A93B"), armour = SKColor.Parse("8E2F2A"), dye = SKColor.Parse("1020F0");
        // Draws the monster and returns which of the three probe colours occur in it. Intersect
        // keeps the order of its first list, so the expected colours can be written in that order.
        SKColor[] Shown(MonsterTemplate monster)
        {
            using SKBitmap bitmap = SKBitmap.Decode(world.Pictures.Monster(monster, [1], margin: 4)[0]);
            return [.. new[] { fur, armour, dye }.Intersect(bitmap.Pixels)];
        }
        Assert.Equal([fur, armour], Shown(tiger));
        // The first of the row's colours takes the place of the fur, while the armour keeps its
        // own. The "with" makes a changed copy and leaves the shared tiger alone.
        Assert.Equal([armour, dye], Shown(tiger with { Colours = ["1020F0", "101080", "8090FF"] }));
    }

    // The pixels of a picture, nothing if it is empty.
    static string Seen(byte[] picture)
    {
        using SKBitmap bitmap = SKBitmap.Decode(picture);
        // A single byte other than zero, be it colour or opacity, makes a picture count as drawn.
        return bitmap.Bytes.All(part => part == 0) ? "" : Convert.ToHexString(SHA256.HashData(bitmap.Bytes));
    }

    /// <summary>
    /// Faults are gathered in a list and asserted once at the end, so one run names everything that
    /// is wrong on a map.
    /// </summary>
    [Theory, MemberData(nameof(Maps))]
    public void Everything_on_a_map_can_be_reached_from_its_start(int id)
    {
        GameMap map = world.Maps[id];
        List<string> faults = [];
        void Stands(Place at, string what)
        {
            // Places are in pixels and tiles are 24 wide and high. A thing stands on top of its
            // tile, so the row in the message is one less: Y 240 gives row 9.
            if (!map.IsFloor(at.X, at.Y)) faults.Add($"{what} at {at.X / 24} {at.Y / 24 - 1} does not stand on anything");
            if (map.IsInExit(at.X, at.Y)) faults.Add($"{what} stands in an exit");
        }

        // Besides the map's own start, these are the places where exits of the whole world put a
        // player on this map.
        Place[] arrivals = [map.Start, .. world.Maps.Values.SelectMany(other => other.Exits).Where(exit => exit.To == id).Select(exit => exit.Arrival)];
        foreach (Place arrival in arrivals) Stands(arrival, "who arrives");
        // NPCs any closer hide each other. Only clients can measure the room for their names.
        Place[] standing = [.. arrivals.Distinct(), .. map.Npcs.Select(npc => npc.At)];
        // The NPC's own place is in the list and counts once, so more than 1 means a neighbour.
        // Someone 71 pixels aside at the same height is too close, 72 is enough.
        foreach (MapNpc npc in map.Npcs)
            if (standing.Count(at => Math.Abs(at.X - npc.At.X) < 72 && Math.Abs(at.Y - npc.At.Y) < 48) > 1) faults.Add($"NPC {npc.Template} has no room");
        foreach (MapNpc npc in map.Npcs) Stands(npc.At, world.Npcs[npc.Template].Name.En);
        // Clients let a walker stray without looking for the ground.
        foreach (MapMonster monster in map.Monsters)
            if (world.Monsters[monster.Template] is { Type: < 4 } kind)
                for (int x = -kind.Range; x <= kind.Range; x += 12) Stands(new(monster.At.X + x, monster.At.Y), kind.Name.En);
        foreach (MapActor actor in map.Actors) Stands(actor.At, actor.Name);
        foreach (MapItem item in map.Items) Stands(item.At, world.Items[item.Template].Name.En);

        // If the row of the start has no node, NodeAt returns one in column -1 without links, and
        // nothing else can be reached from it.
        PathNode start = NodeAt(map, map.Start);
        HashSet<PathNode> reached = Reach(map, start);
        // Links have a direction, as a jump down may have no way up, so the way back is searched
        // from each node separately. Nodes inside an exit are exempt.
        foreach (PathNode node in reached.Where(node => !map.IsInExit(node.Column * 24, node.Row * 24)))
            if (!Reach(map, node).Contains(start)) faults.Add($"nobody gets back from {node.Column} {node.Row}");
        IEnumerable<Place> places = map.Npcs.Select(npc => npc.At).Concat(map.Items.Select(item => item.At)).Concat(map.Actors.Select(actor => actor.At));
        // The 24 added to an exit's top cancels the row that NodeAt subtracts: a MinY of 120
        // becomes 144, and 144 / 24 - 1 is row 5, the exit's own top row.
        foreach (Place place in places.Append(map.Start).Concat(map.Exits.Select(exit => new Place(exit.MinX, exit.MinY + 24))))
            if (!reached.Contains(NodeAt(map, place))) faults.Add($"nobody gets to {place.X / 24} {place.Y / 24 - 1}");
        Assert.Empty(faults);
    }

    // Auto-play gathers every item on the ground, and the end of a quest removes the quest's items from the bag.
    [Fact]
    public void Quest_items_lie_only_where_their_quest_needs_them()
    {
        // Pairs of map and item, so an item that is wanted on one map must still not lie on
        // another.
        HashSet<(int, int)> wanted = [.. world.Quests.SelectMany(quest => quest.Steps).Select(step => (step.Map, step.Item))];
        IEnumerable<(int Map, int Template)> lying = world.Maps.SelectMany(map => map.Value.Items.Select(item => (map.Key, item.Template)));
        Assert.DoesNotContain(lying, thing => world.Items[thing.Template].IsForQuest() && !wanted.Contains(thing));
    }

    [Fact]
    public void Every_map_can_be_reached_and_left()
    {
        // Leads from each map to those reached by its exits or by an NPC's menu. An entry with a
        // submenu is replaced by the submenu's entries, and "go 12" links to map 12.
        ILookup<int, int> links = world.Maps.Values
            .SelectMany(map => map.Exits.Select(exit => exit.To).Concat(map.Npcs
                .SelectMany(npc => world.Npcs[npc.Template].Menu).SelectMany(entry => entry.Sub ?? [entry])
                .Where(entry => entry.Do.StartsWith("go ")).Select(entry => int.Parse(entry.Do[3..]))), (map, to) => (map.Id, to))
            .ToLookup(link => link.Id, link => link.to);
        // A map without links gives an empty group and so spreads only to itself. If each map
        // reaches all the others, each can also be reached and left.
        foreach (int map in world.Maps.Keys) Assert.Equal(world.Maps.Keys.Order(), Spread(map, from => links[from]).Order());
    }

    [Fact]
    public void Walking_on_in_one_direction_never_leads_back_to_a_map()
    {
        // An exit belongs to a side only if it touches that edge of the map, so doors in the
        // middle may lead back.
        static bool IsLeft(GameMap map, MapExit exit) => exit.MinX == 0;
        static bool IsRight(GameMap map, MapExit exit) => exit.MaxX == map.Width * 24;
        foreach (GameMap map in world.Maps.Values)
            foreach (Func<GameMap, MapExit, bool> isOnThatSide in new[] { IsLeft, IsRight })
                foreach (MapExit exit in map.Exits.Where(exit => isOnThatSide(map, exit)))
                {
                    GameMap next = world.Maps[exit.To];
                    // If the right exit of map 1 leads to map 2, no right exit of map 2 may lead
                    // to map 1.
                    Assert.DoesNotContain(next.Exits, onward => isOnThatSide(next, onward) && onward.To == map.Id);
                }
    }

    [Fact]
    public void Every_text_has_a_Thai_version_with_the_same_values()
    {
        // Finds texts by their separator " | ", whatever the file's format: tabs split table cells
        // and quotation marks split JSON strings. Lines that start with # are skipped.
        IEnumerable<Text> texts = Directory.EnumerateFiles(new ServerOptions().WorldFolder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is ".tsv" or ".json" or ".txt")
            .SelectMany(File.ReadLines)
            .Where(line => !line.StartsWith('#'))
            .SelectMany(line => line.Split('\t', '"'))
            .Where(cell => cell.Contains(" | "))
            .Select(Text.Parse);
        // Reflection finds the notices, so a new Text field in Notices is checked without a change
        // here.
        IEnumerable<Text> notices = typeof(Notices).GetFields().Select(field => field.GetValue(null)).OfType<Text>();
        // Each # in a text marks a value, so "# of #" needs a translation that also has two.
        static int Values(string text) => text.Count(letter => letter == '#');

        // The check below passes on an empty list, so a wrong folder or separator would go
        // unnoticed without this line.
        Assert.NotEmpty(texts);
        Assert.DoesNotContain(texts.Concat(notices), text => text.Th is null || Values(text.Th) != Values(text.En));
    }

    // The data must match its counts, and its version depends on the language.
    [Fact]
    public void Vietnamese_and_English_data_have_different_versions()
    {
        DataBlobs vietnamese = world.Blobs(0), english = world.Blobs(1);
        Assert.NotEqual(vietnamese.Items.Version, english.Items.Version);
        Assert.Equal(vietnamese.MapRecords.Version, english.MapRecords.Version);
    }

    /// <summary>
    /// Joins the links from both ends of a node. A link names its target by index in the map's list
    /// of nodes.
    /// </summary>
    static HashSet<PathNode> Reach(GameMap map, PathNode from) =>
        Spread(from, node => node.Left.Links.Concat(node.Right.Links).Select(link => map.Paths.Nodes[link.Node]));

    // As clients look for it: the nearest stretch on the row.
    static PathNode NodeAt(GameMap map, Place at) =>
        map.Paths.Nodes.Where(node => node.Row == at.Y / 24 - 1).MinBy(node => Math.Abs(node.Column - at.X / 24)) ?? new(-1, 0, 0, new(0, 0, []), new(0, 0, []));

    /// <summary>
    /// Returns the start and whatever can be reached from it, even if nothing leads back to the
    /// start.
    /// </summary>
    static HashSet<T> Spread<T>(T start, Func<T, IEnumerable<T>> next)
    {
        HashSet<T> reached = [start];
        var open = new Queue<T>(reached);
        // Add is false for what is already known, so it filters and marks at once. Each thing
        // enters the queue a single time, and circles come to an end.
        while (open.TryDequeue(out T? here))
            foreach (T there in next(here).Where(reached.Add)) open.Enqueue(there);
        return reached;
    }

    [Fact]
    public void Changed_pictures_change_the_version_but_line_ends_do_not()
    {
        using WorldCopy copy = new();
        // Pictures are rewritten as text too. Decoding and encoding them damages their bytes,
        // which gives the changed pictures, while text files only get other line ends.
        foreach (string file in Directory.GetFiles(copy.Folder, "*", SearchOption.AllDirectories))
            File.WriteAllText(file, File.ReadAllText(file).ReplaceLineEndings("\r\n"));
        DataBlobs before = world.Blobs(0), after = copy.Read().Blobs(0);

        Func<DataBlobs, byte[]>[] contents =
            [b => b.Data.Bytes[sizeof(int)..], b => b.Maps.Bytes, b => b.Skills.Bytes, b => b.Items.Bytes, b => b.MapRecords.Bytes, b => b.Exits.Bytes];
        // The first four bytes of Data are left out here. The remaining contents must be the same,
        // so the damaged pictures may show only in the version compared below.
        Assert.All(contents, content => Assert.Equal(content(before), content(after)));
        Assert.NotEqual(before.Data.Version, after.Data.Version);
    }
}
