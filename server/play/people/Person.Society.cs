namespace Kessar.Server;

partial class Person
{
    const int MostEnemies = 30;

    public Party? Party { get; set; }

    /// <summary>The ids of those who have invited this person to their party, and of those who have asked to join this person's.</summary>
    public OpenRequests PartyInviters => field ??= new(Game.Thread);
    public OpenRequests PartyApplicants => field ??= new(Game.Thread);

    /// <summary>Somebody alone in a party gives it up for another.</summary>
    public bool HasCompany => Party is { Members.Count: > 1 };

    /// <summary>Nobody is on both lists: clients strike a name off either by the same request.</summary>
    void HoldAgainst(Person other)
    {
        if (Self.Friends.Contains(other.Name) || Self.Enemies.Contains(other.Name)) return;
        Self.Enemies.Add(other.Name);
        if (Self.Enemies.Count > MostEnemies) Self.Enemies.RemoveAt(0);
    }
}
