namespace Kessar.Server;

sealed class ClanMember
{
    public required string Name { get; set; }
    /// <summary>Actors have no account, so their class and level are kept here.</summary>
    public bool IsActor { get; init; }
    public int Class { get; init; }
    public int Level { get; init; }
    public ClanRank Rank { get; set; }
    public int Points { get; set; }
    public int WeekPoints { get; set; }

    public bool Is(Person person) => person.Name == Name && (person is Actor) == IsActor;
}

enum ClanRank { Member, Elite, Elder, Deputy, Chief }
