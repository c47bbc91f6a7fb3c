using System.Collections.Concurrent;
using System.Text.Json;

namespace Kessar.Server.World;

/// <summary>Everything the practice world consists of, read once from the data folder. What has a number stands at that position.</summary>
sealed class WorldData
{
    static readonly JsonSerializerOptions json = new() { PropertyNameCaseInsensitive = true };

    static readonly ConcurrentDictionary<string, Lazy<WorldData>> worlds = [];

    readonly string folder;
    readonly DataBlobs?[] blobs = new DataBlobs?[3];
    readonly ConcurrentDictionary<int, Lazy<byte[]>> animations = [];

    WorldData(string folder)
    {
        this.folder = folder;
        MapNames = [.. Rows("maps/names").Select(row => row.Text("name"))];
        Pictures = new(folder, Rows("icons"));
        var dresser = new MapDresser(Path.Combine(folder, "maps"));
        Maps = Directory.GetFiles(Path.Combine(folder, "maps"), "*.txt").Order(StringComparer.Ordinal)
            .Select(path => MapReader.Read(path, dresser, Pictures.DecorationNames)).ToDictionary(map => map.Id);
        Npcs = [.. Json<NpcTemplate[]>("npcs").Select((npc, id) => npc with { Id = id })];
        Monsters = [.. Rows("monsters").Select(MonsterTemplate.Read)];

        ItemOptions = [.. Rows("item-options").Select(row => new ItemOption(row.Text("name"), row.Int("type")))];
        Items = ByNumber(Rows("items"), "id", ItemTemplate.Read, ItemTemplate.Filler);
        Shops = Rows("shops").Select(Shop.Read).ToDictionary(shop => shop.Code);
        Stalls = [.. Rows("stalls").Select(StallGoods.Read)];

        SkillOptions = [.. Rows("skill-options").Select(row => new SkillOption(row.Text("name"), row.Name<Stat>("adds")))];
        List<DataRow> skills = Rows("skills");
        int rank = 0;
        Classes = [.. Rows("classes").Select(row => ClassTemplate.Read(row, skills, ref rank))];

        Quests = Json<Quest[]>("quests");
        SideQuests = Json<SideQuest[]>("side-quests");
        Guide = Json<GuideEntry[]>("guide");
        Experience = [.. Rows("levels").Select(row => (long)row.Int("exp"))];

        TimedEffects = [.. Rows("timed-effects").Select(row => new TimedEffect(row.Int("id"), row.Int("type"), row.Int("icon"), row.Int("option"), row.Int("value"), row.Text("name")))];
        Effects = ByNumber(Rows("effects"), "id", FrameEffect.Read, _ => FrameEffect.Empty);
        Arrows = [.. Rows("arrows").Select(row => new Arrow(row.Int("kind"), row.Int("first"), row.Int("second"), row.Int("third")))];
        Badges = [.. Rows("badges").Select(row => new Badge(row.Int("id"), row.Int("icon"), row.Int("effect"), row.Text("name")))];
        Books = [.. Rows("books").Select(BookEntry.Read)];
        Links = Json<CommunityLink[]>("community");
        Collections = Json<CollectedLook[][]>("collections");
        Refining = Json<RefiningTables>("refining");
        BattlePass = Json<BattlePass>("battle-pass");
    }

    /// <summary>Nothing in a world ever changes, so servers of one process share it, and its pictures are drawn once.</summary>
    public static WorldData In(string folder) => worlds.GetOrAdd(folder, _ => new(() => new(folder))).Value;

    public IReadOnlyDictionary<int, GameMap> Maps { get; }
    /// <summary>Also of maps that cannot be entered.</summary>
    public Text[] MapNames { get; }
    public NpcTemplate[] Npcs { get; }
    public MonsterTemplate[] Monsters { get; }
    public ClassTemplate[] Classes { get; }
    public SkillOption[] SkillOptions { get; }
    public ItemTemplate[] Items { get; }
    public ItemOption[] ItemOptions { get; }
    /// <summary>By the code of their window.</summary>
    public IReadOnlyDictionary<int, Shop> Shops { get; }
    public StallGoods[] Stalls { get; }
    public Quest[] Quests { get; }
    public SideQuest[] SideQuests { get; }
    public GuideEntry[] Guide { get; }
    /// <summary>Entry n is what it takes to pass level n.</summary>
    public long[] Experience { get; }
    public TimedEffect[] TimedEffects { get; }
    public FrameEffect[] Effects { get; }
    public Arrow[] Arrows { get; }
    public Badge[] Badges { get; }
    public BookEntry[] Books { get; }
    public CommunityLink[] Links { get; }
    public CollectedLook[][] Collections { get; }
    public RefiningTables Refining { get; }
    public BattlePass BattlePass { get; }
    public Pictures Pictures { get; }

    /// <summary>Numbers between the items of the table have only a filler.</summary>
    public bool Knows(int item) => item >= 0 && item < Items.Length && Items[item] != ItemTemplate.Filler(item);

    /// <summary>The server's own clans, read anew for each caller, who may change them.</summary>
    public Clan[] FirstClans() => Json<Clan[]>("clans");

    /// <summary>The data-sync replies in the client's language.</summary>
    public DataBlobs Blobs(int language)
    {
        int i = language is Text.Vietnamese or Text.Thai ? language : Text.English;
        lock (blobs) return blobs[i] ??= new DataBlobs(this, i);
    }

    /// <summary>The reply to a client that meets a kind of monster for the first time.</summary>
    public byte[]? Animation(int monster)
    {
        if (monster >= Monsters.Length) return null;
        return animations.GetOrAdd(monster, id => new(() => MonsterAnimation.Write(this, Monsters[id]).ToArray())).Value;
    }

    List<DataRow> Rows(string table) => DataTable.Read(Path.Combine(folder, table + ".tsv"));

    T Json<T>(string file)
    {
        string path = Path.Combine(folder, file + ".json");
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), json)!;
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            throw new InvalidDataException($"{path}: {e.Message}", e);
        }
    }

    // Numbers may be left out of a table; clients need something there all the same.
    static T[] ByNumber<T>(List<DataRow> rows, string number, Func<DataRow, T> read, Func<int, T> filler)
    {
        T[] all = [.. Enumerable.Range(0, rows.Max(row => row.Int(number)) + 1).Select(filler)];
        foreach (DataRow row in rows) all[row.Int(number)] = read(row);
        return all;
    }
}
