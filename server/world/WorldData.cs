/*
 * Loads a whole world in one pass and then serves it read-only to the servers of the process. In
 * keeps one instance per folder, and the private constructor fills the properties from tables,
 * JSON files and maps. Readers note faults in the shared WorldFiles instead of stopping, so
 * loading runs on to the end, where ThrowFaults rejects the world with the full list. Blobs and
 * Animation build their results on first request and keep them.
 */
using System.Collections.Concurrent;

namespace Kessar.Server.World;

/// <summary>The practice world, read once from the data folder. Whatever has a number is at that index.</summary>
sealed class WorldData
{
    /// <summary>
    /// GetOrAdd may run its factory twice in a race, but just one Lazy is stored, so a folder is
    /// read once. The Lazy also keeps an exception: a folder that failed fails again until the
    /// process restarts.
    /// </summary>
    static readonly ConcurrentDictionary<string, Lazy<WorldData>> worlds = [];

    readonly WorldFiles files;
    readonly string clans;
    readonly DataBlobs?[] blobs = new DataBlobs?[3];
    readonly ConcurrentDictionary<int, Lazy<byte[]>> animations = [];

    WorldData(string folder)
    {
        if (!Directory.Exists(folder)) throw new WorldException($"There is no world in {folder}");
        WorldFiles.Prepare();
        files = new(folder);
        MapNames = files.Numbered("maps/names", "map", row => row.Text("name"));
        Pictures = new(folder, files);
        var dresser = new MapDresser(files);
        // PassOver adds no fault of its own. It makes Names return nothing for "maps", so no map
        // is read without its signs or grounds.
        if (!files.IsWhole("maps/signs.tsv") || !files.IsWhole("maps/grounds.tsv")) files.PassOver("maps");
        Maps = files.Names("maps", "*.txt")
            .Select(name => MapReader.Read(files, $"maps/{name}", dresser, Pictures.DecorationNames)).OfType<GameMap>().ToDictionary(map => map.Id);
        // The position in the file becomes the Id, so inserting an entry renumbers those after it.
        Npcs = [.. Json<NpcTemplate>("npcs").Select((npc, id) => npc with { Id = id })];
        Monsters = files.Numbered("monsters", "id", MonsterTemplate.Read);

        ItemOptions = files.Numbered("item-options", "id", row => new ItemOption(row.Text("name"), row.Byte("type")));
        // With rows 0, 1 and 4, Filler supplies 2 and 3. Tables read without a filler report such
        // a gap as a fault.
        Items = files.Numbered("items", "id", ItemTemplate.Read, ItemTemplate.Filler);
        Shops = files.ByNumber("shops", "code").ToDictionary(row => row.Key, row => row.Value.Keep(Shop.Read(row.Value)));
        Stalls = files.Table("stalls", StallGoods.Read);

        SkillOptions = files.Numbered("skill-options", "id", row => new SkillOption(row.Text("name"), row.Name<Stat>("adds")));
        List<DataRow> skills = files.Rows("skills");
        int rank = 0;
        // Numbered reads classes in ascending id, and rank carries over from one class to the
        // next.
        Classes = files.Numbered("classes", "id", row => ClassTemplate.Read(row, skills, ref rank));
        // Called for the range check alone, as the result is dropped. Without classes the upper
        // bound would be -1.
        if (Classes.Length > 0) skills.ForEach(skill => skill.Int("class", 0, Classes.Length - 1));

        Quests = Json<Quest>("quests");
        SideQuests = Json<SideQuest>("side-quests");
        Guide = Json<GuideEntry>("guide");
        Experience = files.Numbered("levels", "level", row => (long)row.Int("exp", least: 0));

        TimedEffects = files.Numbered("timed-effects", "id", TimedEffect.Read);
        Effects = files.Numbered("effects", "id", FrameEffect.Read, _ => FrameEffect.Empty);
        // Counting starts at 1, so kind n is at index n - 1.
        Arrows = files.Numbered("arrows", "kind", Arrow.Read, first: 1);
        Badges = files.Numbered("badges", "id", Badge.Read);
        Books = files.Table("books", BookEntry.Read);
        Links = Json<CommunityLink>("community");
        Collections = Json<CollectedLook[]>("collections");
        // The empty object only lets loading continue: a null here comes with a noted fault, which
        // ThrowFaults raises.
        Refining = files.Json<RefiningTables>("refining.json") ?? new();
        BattlePass = files.Json<BattlePass>("battle-pass.json") ?? new();
        clans = files.Read("clans.json");

        // Needs every property set above, and must precede ThrowFaults so that its faults join the
        // list.
        new WorldCheck(this, files).Run();
        files.ThrowFaults();
    }

    /// <summary>A world never changes, so servers of one process share it, and its pictures are drawn once.</summary>
    public static WorldData In(string folder) => worlds.GetOrAdd(folder, _ => new(() => new(folder))).Value;

    public IReadOnlyDictionary<int, GameMap> Maps { get; }
    /// <summary>Includes maps that cannot be entered.</summary>
    public Text[] MapNames { get; }
    public NpcTemplate[] Npcs { get; }
    public MonsterTemplate[] Monsters { get; }
    public ClassTemplate[] Classes { get; }
    public SkillOption[] SkillOptions { get; }
    public ItemTemplate[] Items { get; }
    public ItemOption[] ItemOptions { get; }
    /// <summary>Shops by the code of their window.</summary>
    public IReadOnlyDictionary<int, Shop> Shops { get; }
    public StallGoods[] Stalls { get; }
    public Quest[] Quests { get; }
    public SideQuest[] SideQuests { get; }
    public GuideEntry[] Guide { get; }
    /// <summary>Entry n is the experience needed to pass level n.</summary>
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

    /// <summary>Unused numbers between the items of the table have only a filler.</summary>
    public bool Knows(int item) => item >= 0 && item < Items.Length && !Items[item].IsFiller;

    /// <summary>The actors' clans, created for each caller, who may change them.</summary>
    public Clan[] FirstClans() => files.Parse<Clan[]>("clans.json", clans) ?? [];

    public DataBlobs Blobs(int language)
    {
        // Any other language falls back to English, which also keeps the index within the three
        // slots.
        int i = language is Text.Vietnamese or Text.Thai ? language : Text.English;
        lock (blobs) return blobs[i] ??= new DataBlobs(this, i);
    }

    /// <summary>The reply to a client that meets a kind of monster for the first time.</summary>
    public byte[]? Animation(int monster)
    {
        // Returning before GetOrAdd keeps numbers past the end out of the cache.
        if (monster >= Monsters.Length) return null;
        // Callers share one array, so they must not change it.
        return animations.GetOrAdd(monster, id => new(() => MonsterAnimation.Write(this, Monsters[id]).ToArray())).Value;
    }

    T[] Json<T>(string file) => files.Json<T[]>(file + ".json") ?? [];
}
