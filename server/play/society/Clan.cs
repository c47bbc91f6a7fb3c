using System.Globalization;
using System.Text.Json.Serialization;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The saved data of a clan, and its calculations.</summary>
sealed class Clan
{
    public const int TopLevel = 30, StoreSize = 30, MostSilver = 2_000_000_000;

    const int LogLines = 50, TrainingsADay = 2, TokensADay = 1, DaysAWeek = 7, MostPoints = 1_000_000_000, ElitePoints = 1000;

    /// <summary>Reasons for a change of the budget, numbered as clients know them.</summary>
    public enum Entry { Founded, Expelled, PaidIn, TakenOut, Upkeep, Raised }

    public required string Name { get; init; }
    public DateOnly Founded { get; init; }
    public List<ClanMember> Members { get; init; } = [];
    public int Level { get; set; } = 1;
    public int Exp { get; set; }
    public int Silver { get; set; }
    // Older saved games call silver coins.
    [JsonInclude] int Coins { set => Silver = value; }
    public string Notice { get; set; } = "";
    /// <summary>Replaces the notice of an actors' clan until somebody writes one.</summary>
    public Text? Motto { get; init; }
    /// <summary>Number of unlocked secret arts.</summary>
    public int Arts { get; set; }
    /// <summary>One stack for each kind of item.</summary>
    public List<Item> Store { get; init; } = [];
    /// <summary>The latest entry first, as clients read them.</summary>
    public List<string> Log { get; init; } = [];

    /// <summary>The day for which trainings and tokens are counted.</summary>
    public DateOnly? Day { get; set; }
    public int Trainings { get; set; }
    public int Tokens { get; set; }

    [JsonIgnore] public ClanMember Chief => Members.First(member => member.Rank == ClanRank.Chief);
    [JsonIgnore] public ClanMember? Deputy => Members.Find(member => member.Rank == ClanRank.Deputy);
    [JsonIgnore] public int Places => 45 + 5 * Level;
    [JsonIgnore] public int NextExp => 100 * Level;
    [JsonIgnore] public int NextFee => 10_000 * Level;
    [JsonIgnore] public int Upkeep => 1000 * Level;

    public ClanMember? Find(string name) => Members.Find(member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public ClanMember? Find(Person person) => Members.Find(member => member.Is(person));

    public void Book(Entry entry, string who, int change)
    {
        Silver += change;
        string time = DateTime.Now.ToString("HH:mm dd/MM", CultureInfo.InvariantCulture);
        Log.Insert(0, $"{who.Replace(',', ' ')},{(int)entry},{Math.Abs(change)},{time}");
        if (Log.Count > LogLines) Log.RemoveAt(LogLines);
    }

    /// <summary>The clan gets the points as experience.</summary>
    public void Credit(ClanMember member, int points)
    {
        Exp = Math.Min(MostPoints, Exp + points);
        member.Points = Math.Min(MostPoints, member.Points + points);
        member.WeekPoints = Math.Min(MostPoints, member.WeekPoints + points);
        if (member is { Rank: ClanRank.Member, Points: >= ElitePoints }) member.Rank = ClanRank.Elite;
    }

    /// <summary>A new day renews the allowances. A new week costs upkeep, once even after several weeks without visitors.</summary>
    public void Begin(DateOnly today)
    {
        if (Day == today) return;
        if (Day is { } last && last.DayNumber / DaysAWeek != today.DayNumber / DaysAWeek)
        {
            Book(Entry.Upkeep, "", -Math.Min(Silver, Upkeep));
            foreach (ClanMember member in Members) member.WeekPoints = 0;
        }
        (Day, Trainings, Tokens) = (today, TrainingsADay, TokensADay);
    }
}
