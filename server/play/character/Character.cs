using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>The saved data of a character.</summary>
sealed class Character
{
    public const int BagSize = 30, ChestSize = 30, FirstPotential = 5, BodySize = 16, FashionSize = 4, MountSize = 5;

    public int Id { get; init; }
    public required string Name { get; set; }
    /// <summary>1 male, 0 female.</summary>
    public int Gender { get; init; }
    public int Hair { get; init; }
    public int Class { get; set; }
    public long Exp { get; set; }
    public int Hp { get; set; }
    public int Mp { get; set; }

    public long Silver { get; set; }
    public long Yen { get; set; }
    public int Gold
    {
        get;
        set
        {
            if (value < field) Presents.GoldSpent += field - value;
            field = value;
        }
    }

    /// <summary>Negative amounts are spent. Clients count gold in an int: any excess is lost. Returns the change.</summary>
    public int AddGold(int amount)
    {
        int before = Gold;
        Gold = (int)Math.Min(int.MaxValue, (long)before + amount);
        return Gold - before;
    }

    public int ChestSilver { get; set; }
    // Older saved games call silver coins.
    [JsonInclude] long Coins { set => Silver = value; }
    [JsonInclude] int ChestCoins { set => ChestSilver = value; }
    public Item?[] Bag { get; set; } = new Item?[BagSize];
    public Item?[] Chest { get; init; } = new Item?[ChestSize];
    public List<Listing> Listings { get; init; } = [];
    public Item?[] Body { get; init; } = new Item?[BodySize];
    public Item?[] Fashion { get; init; } = new Item?[FashionSize];
    public Item?[] Mounts { get; init; } = new Item?[MountSize];

    /// <summary>Skill templates and the rank reached in each, from 0.</summary>
    public Dictionary<int, int> Skills { get; init; } = [];
    /// <summary>Includes the points that no skill can take yet.</summary>
    public int SkillPoints { get; set; }
    public int PotentialPoints { get; set; }
    /// <summary>Indexed by the constants of <c>Stats</c>.</summary>
    public int[] Potential { get; init; } = [FirstPotential, FirstPotential, FirstPotential, FirstPotential];
    /// <summary>Older saved games lack this: there every class did more damage with strength.</summary>
    public bool HitsByClass { get; set; }
    /// <summary>Older saved games lack this: there clients also showed points that no skill could take yet.</summary>
    public bool SeesOpenPoints { get; set; }
    /// <summary>Shortcut sets as the client saved them, by set, and its last auto-play settings.</summary>
    public Dictionary<int, byte[]> Shortcuts { get; init; } = [];
    public Dictionary<int, byte[]> BuffShortcuts { get; init; } = [];
    public byte[]? AutoPlay { get; set; }

    /// <summary>The next main quest; its step is -1 until the quest is taken.</summary>
    public int Quest { get; set; }
    public int QuestStep { get; set; } = -1;
    public int QuestCount { get; set; }
    public int SideQuest { get; set; }
    public int SideStep { get; set; } = -1;
    public int SideCount { get; set; }
    /// <summary>The bounty officer's orders, by kind.</summary>
    public Dictionary<int, DailyTask> Tasks { get; init; } = [];
    /// <summary>The day of the last finished order, and how many of each kind were finished on it.</summary>
    public DateOnly LastOrder { get; set; }
    public Dictionary<int, int> OrdersDone { get; init; } = [];
    public Presents Presents { get; init; } = new();
    public HashSet<int> Badges { get; init; } = [];
    public int? Badge { get; set; }
    /// <summary>Entries by number, from their first unlocked level on.</summary>
    public Dictionary<int, BookPage> Book { get; init; } = [];
    /// <summary>Points that decide the place in the arena's ranking.</summary>
    public int ArenaPoints { get; set; }
    /// <summary>Arena wins since the character's last defeat there, and the most ever.</summary>
    public int ArenaWins { get; set; }
    public int MostArenaWins { get; set; }
    /// <summary>The level of each unlocked costume of the collection, and the worn costume.</summary>
    public Dictionary<int, int> Costumes { get; init; } = [];
    public int Costume { get; set; } = Server.Costumes.None;

    /// <summary>Active effects of food, pills and buffs at the last logout.</summary>
    public List<KeptState> States { get; init; } = [];

    public int Kills { get; set; }

    public int Map { get; set; } = 1;
    public int X { get; set; }
    public int Y { get; set; }
    public List<string> Friends { get; init; } = [];
    /// <summary>Characters that have killed this one or sworn a vendetta on it, the latest last.</summary>
    public List<string> Enemies { get; init; } = [];
}
