namespace Kessar.Server;

// Clan requests of others to this player. A refusal is never sent, so each waits until the player accepts or logs out.
partial class Player
{
    /// <summary>Senders and their clans, by the sender's id.</summary>
    public Dictionary<int, (Person Officer, Clan Clan)> ClanInvitations { get; } = [];
    public Dictionary<int, (Person Applicant, Clan Clan)> ClanApplications { get; } = [];
    /// <summary>Has called the player to a clan war.</summary>
    public Person? ClanCaller { get; set; }
}
