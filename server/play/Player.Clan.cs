namespace Kessar.Server;

/// What others have asked of a player in matters of clans. A refusal is never sent, so each waits until he answers yes or logs out.
partial class Player
{
    /// By the id of who invited.
    public Dictionary<int, Clan> ClanInvitations { get; } = [];
    public List<Person> ClanApplicants { get; } = [];
    /// Who called him to a clan war.
    public Person? ClanCaller { get; set; }
}
