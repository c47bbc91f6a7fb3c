using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>What a character has reached and taken in the reward centre and the passes, and the gifts that wait for him.</summary>
sealed class Presents
{
    public int CheckIns { get; set; }
    public DateOnly LastCheckIn { get; set; }
    /// <summary>Since the first check-in, without those that were made up.</summary>
    public int MissedDays { get; set; }
    public int GoldBought { get; set; }
    public int GoldSpent { get; set; }
    public int MinutesOnline { get; set; }

    /// <summary>Lines to the world that were free on the day of the last one.</summary>
    public int FreeLines { get; set; }
    public DateOnly LastFreeLine { get; set; }

    /// <summary>By group: how many of its tiers are taken.</summary>
    public Dictionary<int, int> Claimed { get; init; } = [];
    public HashSet<int> Bundles { get; init; } = [];
    /// <summary>The community's links that were followed.</summary>
    public HashSet<int> Links { get; init; } = [];

    /// <summary>Positions in the world's list of parcels.</summary>
    public List<int> Parcels { get; init; } = [];
    public bool HasRated { get; set; }

    public PassProgress[] Passes { get; init; } = [new(), new()];

    /// <summary>The points of each dungeon that still owes its chests, and of each battle that owes its spoils.</summary>
    public List<int> DungeonsOwing { get; init; } = [];
    public List<int> BattlesOwing { get; init; } = [];

    // Older saved games know no points. A list is only read if it could be written too.
    [JsonInclude, JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    int[]? ChestsOwed { get => null; set => DungeonsOwing.AddRange((value ?? []).Select(Earnings.PointsFor)); }
    [JsonInclude] int SpoilsOwed { set => BattlesOwing.AddRange(Enumerable.Repeat(1, value)); }

    /// <summary>Counts once a day.</summary>
    public void CheckIn(DateOnly today)
    {
        if (LastCheckIn == today) return;
        if (LastCheckIn != default) MissedDays += Math.Max(today.DayNumber - LastCheckIn.DayNumber - 1, 0);
        (CheckIns, LastCheckIn) = (CheckIns + 1, today);
    }

    public bool TakeFreeLine(DateOnly today)
    {
        const int FreeADay = 10;
        if (LastFreeLine != today) (LastFreeLine, FreeLines) = (today, 0);
        if (FreeLines == FreeADay) return false;
        FreeLines++;
        return true;
    }
}
