namespace Kessar.Server;

/// What others have asked of a player in matters of clans. A refusal is never sent, so each waits until he answers yes or logs out.
partial class Player
{
    /// By the id of who asked, with the clan that he meant.
    public Dictionary<int, (Person Officer, Clan Clan)> ClanInvitations { get; } = [];
    public Dictionary<int, (Person Applicant, Clan Clan)> ClanApplications { get; } = [];
    /// Who called him to a clan war.
    public Person? ClanCaller { get; set; }
}
