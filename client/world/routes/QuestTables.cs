namespace Kessar;

/// <summary>Facts about the main quests that the game data lacks, by quest and step.</summary>
public static class QuestTables
{
    /// <summary>A kind of monster, of one rank or of any.</summary>
    public sealed record Prey(int template, int? levelBoss = null);

    /// <summary>Items that quests need.</summary>
    public const short HERB = 212, DOWSER = 219, KEY = 231, OLD_MAP = 233, RED_FLARE = 234, GREEN_FLARE = 235, SHARD = 236, EGG = 347;

    /// <summary>Where the hero can get the key.</summary>
    public const int MAP_OF_KEY = 48;

    public static readonly Dictionary<(int quest, int step), Prey> prey = new()
    {
        [(2, 0)] = new(0), [(2, 1)] = new(0), [(3, 2)] = new(1), [(3, 3)] = new(2), [(4, 1)] = new(3), [(4, 2)] = new(4),
        [(5, 1)] = new(54), [(10, 0)] = new(5), [(10, 1)] = new(6), [(10, 2)] = new(7), [(14, 2)] = new(15), [(16, 1)] = new(23),
        [(16, 2)] = new(24), [(18, 1)] = new(26), [(18, 2)] = new(27), [(20, 1)] = new(69), [(21, 1)] = new(30), [(21, 2)] = new(31),
        [(22, 1)] = new(33), [(25, 1)] = new(37), [(25, 2)] = new(38), [(27, 1)] = new(41), [(28, 1)] = new(42), [(28, 2)] = new(43),
        [(29, 1)] = new(44, 1), [(31, 1)] = new(47), [(31, 2)] = new(48), [(33, 1)] = new(51), [(33, 2)] = new(52), [(36, 1)] = new(57),
        [(37, 1)] = new(58, 1), [(37, 2)] = new(59, 2), [(38, 1)] = new(60), [(38, 2)] = new(61),
    };

    /// <summary>Items that are to be picked up from the ground.</summary>
    public static readonly Dictionary<(int quest, int step), short> finds = new() { [(14, 1)] = HERB, [(26, 1)] = SHARD, [(34, 1)] = EGG };

    /// <summary>Steps that the player does alone: a click on their row starts no guidance.</summary>
    public static readonly HashSet<(int quest, int step)> unguided =
    [
        (1, 1), (3, 0), (16, 0), (17, 0), (18, 0), (20, 0), (22, 0), (23, 0), (25, 0), (27, 0), (28, 0), (29, 0),
        (30, 0), (30, 1), (31, 0), (32, 0), (33, 0), (34, 0), (36, 0), (38, 0), (39, 0), (40, 0), (41, 0), (42, 0),
    ];

    /// <summary>The quest of four duels: the step at which each is fought, its map, and the master to talk to there afterwards.</summary>
    public const int DUELS_QUEST = 13;
    public static readonly (int step, int map, sbyte master)[] challenges = [(1, 56, 10), (2, 0, 11), (3, 73, 9), (4, 161, 40)];

    /// <summary>The town of a class, and its master.</summary>
    public static (short town, sbyte master) schoolOf(int classId) => classId switch
    {
        3 or 4 => (72, 10),
        5 or 6 => (27, 11),
        7 or 8 => (160, 40),
        _ => (1, 9),
    };
}
