namespace Kessar.Server;

partial class Person
{
    const int MostEnemies = 30;

    public Party? Party { get; set; }

    /// <summary>Ids of people who have invited this person to their party, or have asked to join this person's.</summary>
    public OpenRequests PartyInviters => field ??= new(Game.Thread);
    public OpenRequests PartyApplicants => field ??= new(Game.Thread);

    /// <summary>A person who is alone in a party gives it up for another.</summary>
    public bool HasCompany => Party is { Members.Count: > 1 };

    /// <summary>Adds an enemy. No name is on both lists, because clients remove a name from either by the same request.</summary>
    void HoldAgainst(Person other)
    {
        if (Self.Friends.Contains(other.Name) || Self.Enemies.Contains(other.Name)) return;
        Self.Enemies.Add(other.Name);
        if (Self.Enemies.Count > MostEnemies) Self.Enemies.RemoveAt(0);
    }
}
