namespace Kessar.Server;

/// <summary>Up to six people, the leader first. Clients name members by their places in this order.</summary>
sealed class Party
{
    const int MostMembers = 6;

    readonly List<Person> members = [];

    public Party(Person founder) => Add(founder);

    public IReadOnlyList<Person> Members => members;
    public Person Leader => members[0];
    public bool IsFull => members.Count >= MostMembers;

    /// <summary>Nobody can find or join the party. Invitations stay valid.</summary>
    public bool IsLocked { get; private set; }

    public void Tell(Command command, Action<ByteWriter> fields)
    {
        foreach (Player player in members.OfType<Player>().ToArray()) player.Send(command, fields);
    }

    public void TellMembers() => Tell(MainCommand.PartyMembers, w => w.Bool(IsLocked).Each(members, (_, member) => w
        .Int(member.Id).Byte(member.Self.Class).Text(member.Name).Short(member.Room?.Zone ?? 0).Byte(member.Self.Hair).Byte(member.Self.Gender)));

    public void Add(Person person)
    {
        person.Party?.Remove(person);
        person.Party = this;
        foreach (Person member in members)
        {
            Show(person, member);
            Show(member, person);
        }
        members.Add(person);
        TellMembers();
    }

    /// <summary>Sends the whole record: the party's list shows everybody's MP, which no other message contains.</summary>
    public static void Show(Person person, Person to)
    {
        if (to is Player player && to != person && to.Room == person.Room)
            player.Send(StateCommand.OtherCharacter, w => PersonRecord.Write(w.Int(person.Id), person));
    }

    /// <summary>The next member leads. Actors do not stay together without a player.</summary>
    public void Remove(Person person)
    {
        members.Remove(person);
        person.Party = null;
        if (members.OfType<Player>().Any()) TellMembers();
        else members.ForEach(actor => actor.Party = null);
    }

    public void Lock(bool isLocked)
    {
        IsLocked = isLocked;
        Tell(StateCommand.LockParty, w => w.Bool(isLocked));
    }

    public void HandOver(int place)
    {
        (members[0], members[place]) = (members[place], members[0]);
        Tell(StateCommand.ChangeLeader, w => w.Byte(place));
    }
}
