namespace Kessar.Server;

// What others have asked of a player in matters of clans. A refusal is never sent, so each waits until he answers yes or logs out.
partial class Player
{
    /// <summary>By the id of who asked, with the clan that he meant.</summary>
    public Dictionary<int, (Person Officer, Clan Clan)> ClanInvitations { get; } = [];
    public Dictionary<int, (Person Applicant, Clan Clan)> ClanApplications { get; } = [];
    /// <summary>Who called him to a clan war.</summary>
    public Person? ClanCaller { get; set; }
}
