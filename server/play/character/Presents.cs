using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>A character's progress in the reward centre and the passes, and its waiting gifts.</summary>
sealed class Presents
{
    public int CheckIns { get; set; }
    public DateOnly LastCheckIn { get; set; }
    /// <summary>Days missed since the first check-in, without those made up for.</summary>
    public int MissedDays { get; set; }
    public int GoldBought { get; set; }
    public int GoldSpent { get; set; }
    public int MinutesOnline { get; set; }

    /// <summary>Messages to the whole world that were free on the day of the last one.</summary>
    public int FreeLines { get; set; }
    public DateOnly LastFreeLine { get; set; }

    /// <summary>Number of tiers taken, by group.</summary>
    public Dictionary<int, int> Claimed { get; init; } = [];
    public HashSet<int> Bundles { get; init; } = [];
    /// <summary>The community's links that the player has followed.</summary>
    public HashSet<int> Links { get; init; } = [];

    /// <summary>Positions in the world's list of parcels.</summary>
    public List<int> Parcels { get; init; } = [];
    public bool HasRated { get; set; }

    public PassProgress[] Passes { get; init; } = [new(), new()];

    /// <summary>Points of the dungeons and battles whose rewards have not been taken.</summary>
    public List<int> DungeonsOwing { get; init; } = [];
    public List<int> BattlesOwing { get; init; } = [];

    // Older saved games have no points. The serializer reads a list only if it has a getter.
    [JsonInclude, JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    int[]? ChestsOwed { get => null; set => DungeonsOwing.AddRange((value ?? []).Select(Earnings.PointsFor)); }
    [JsonInclude] int SpoilsOwed { set => BattlesOwing.AddRange(Enumerable.Repeat(1, value)); }

    /// <summary>Counts a check-in, once a day.</summary>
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
