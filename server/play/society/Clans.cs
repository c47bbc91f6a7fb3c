using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>All clans: their members, and who has to be told of a change.</summary>
sealed class Clans
{
    static readonly Text
        NoClan = new("Bạn chưa có gia tộc.", "You are in no clan.", "คุณยังไม่มีแคลน"),
        RankTooLow = new("Chức vụ của bạn không đủ để làm việc này.", "Your rank does not allow this.", "ตำแหน่งของคุณทำสิ่งนี้ไม่ได้"),
        NoSuchMember = new("Gia tộc không có người này.", "There is no such member.", "ไม่มีสมาชิกคนนี้");

    readonly Game game;

    public Clans(Game game)
    {
        this.game = game;
        if (All.Count == 0) All.AddRange(game.World.FirstClans());
    }

    public static DateOnly Today => DateOnly.FromDateTime(DateTime.Now);

    public List<Clan> All => game.Accounts.Clans;

    public Clan? Of(Person person) => All.Find(clan => clan.Find(person) is not null);

    public ClanRank? RankOf(Person person) => Of(person)?.Find(person)!.Rank;

    /// <summary>Refuses a player without a clan, or below this rank.</summary>
    public Clan? Require(Player player, ClanRank least = ClanRank.Member)
    {
        Clan? clan = Of(player);
        if (clan?.Find(player)!.Rank >= least)
        {
            clan.Begin(Today);
            return clan;
        }
        player.Refuse(clan is null ? NoClan : RankTooLow);
        return null;
    }

    /// <summary>The player's clan and its member of that name. Refuses a player below this rank.</summary>
    public (Clan, ClanMember)? Require(Player player, ClanRank least, string name)
    {
        if (Require(player, least) is not { } clan) return null;
        if (clan.Find(name) is { } member) return (clan, member);
        player.Refuse(NoSuchMember);
        return null;
    }

    /// <summary>Also refuses a player who does not outrank the member.</summary>
    public (Clan, ClanMember)? RequireBelow(Player player, ClanRank least, string name)
    {
        if (Require(player, least, name) is not var (clan, member)) return null;
        if (member.Rank < RankOf(player)) return (clan, member);
        player.Refuse(RankTooLow);
        return null;
    }

    public Player[] Online(Clan clan) => [.. game.Players.Where(player => clan.Find(player) is not null)];

    public Player? PlayerOf(ClanMember member) => game.Players.FirstOrDefault(member.Is);

    /// <summary>Actors that live on a map are always online.</summary>
    public bool IsOnline(ClanMember member) =>
        InSight(member).Length > 0 || (member.IsActor && game.World.Maps.Values.Any(map => map.Actors.Any(role => role.Name == member.Name)));

    // An actor stands in every zone of its map.
    Person[] InSight(ClanMember member) =>
        [.. game.Players.Select(player => player.Room).OfType<Room>().Distinct().SelectMany(room => room.People).Where(member.Is)];

    public void Add(Clan clan, Person person, ClanRank rank = ClanRank.Member)
    {
        ClanMember member = new() { Name = person.Name, IsActor = person is Actor, Class = person.Self.Class, Level = person.Level, Rank = rank };
        clan.Members.Add(member);
        ShowRank(clan, member);
        Changed(clan);
    }

    /// <summary>The next in rank succeeds a chief; a clan without members is dissolved.</summary>
    public void Remove(Clan clan, ClanMember member)
    {
        foreach (Person person in InSight(member)) person.Room!.Tell(ServiceCommand.ExpelFromClan, w => w.Int(person.Id));
        PlayerOf(member)?.ClanCaller = null;
        clan.Members.Remove(member);
        if (clan.Members.Count == 0) All.Remove(clan);
        else if (member.Rank == ClanRank.Chief) Appoint(clan, clan.Members.MaxBy(heir => (heir.Rank, heir.Points))!, ClanRank.Chief);
        Changed(clan);
    }

    /// <summary>Removes a deleted character: a new one of that name must not inherit the membership.</summary>
    public void Forget(Character self)
    {
        foreach (Clan clan in All.ToArray())
            if (clan.Find(self.Name) is { IsActor: false } member) Remove(clan, member);
    }

    /// <summary>The former chief becomes a plain member.</summary>
    public void Appoint(Clan clan, ClanMember member, ClanRank rank)
    {
        if (rank == ClanRank.Chief && clan.Members.Find(other => other.Rank == rank) is { } former) Appoint(clan, former, ClanRank.Member);
        member.Rank = rank;
        ShowRank(clan, member);
    }

    public void Credit(Clan clan, ClanMember member, int points)
    {
        ClanRank before = member.Rank;
        clan.Credit(member, points);
        if (member.Rank != before) ShowRank(clan, member);
    }

    // Shows the rank over the member's head.
    void ShowRank(Clan clan, ClanMember member)
    {
        foreach (Person person in InSight(member))
            person.Room!.Tell(StateCommand.AcceptClanInvitation, w => w.Int(person.Id).Text(clan.Name).Byte((int)member.Rank));
    }

    /// <summary>Saves, and updates the members' windows. Clients accept the clan storage only after its clan.</summary>
    public void Changed(Clan clan)
    {
        game.Accounts.Save();
        foreach (Player player in Online(clan))
        {
            ClanRecord.SendInfo(player);
            ClanRecord.SendMembers(player);
            ClanRecord.SendStore(player);
            ClanRecord.SendLog(player);
        }
    }
}
