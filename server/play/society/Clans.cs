using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>All clans: who is in which, and who has to hear of a change.</summary>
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

    /// <summary>The player's clan, if he has at least this rank in it; else he is refused.</summary>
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

    /// <summary>The player's clan and its member of that name, if the player has at least this rank in it; else he is refused.</summary>
    public (Clan, ClanMember)? Require(Player player, ClanRank least, string name)
    {
        if (Require(player, least) is not { } clan) return null;
        if (clan.Find(name) is { } member) return (clan, member);
        player.Refuse(NoSuchMember);
        return null;
    }

    /// <summary>The player's clan and its member of that name, if that one has a lower rank than the player; else he is refused.</summary>
    public (Clan, ClanMember)? RequireBelow(Player player, ClanRank least, string name)
    {
        if (Require(player, least, name) is not var (clan, member)) return null;
        if (member.Rank < RankOf(player)) return (clan, member);
        player.Refuse(RankTooLow);
        return null;
    }

    public Player[] Online(Clan clan) => [.. game.Players.Where(player => clan.Find(player) is not null)];

    public Player? PlayerOf(ClanMember member) => game.Players.FirstOrDefault(member.Is);

    /// <summary>The member is in the game. Those who live on a map always are.</summary>
    public bool IsOnline(ClanMember member) =>
        InSight(member).Length > 0 || (member.IsActor && game.World.Maps.Values.Any(map => map.Actors.Any(role => role.Name == member.Name)));

    // One of the server's own players stands in every zone of his map.
    Person[] InSight(ClanMember member) =>
        [.. game.Players.Select(player => player.Room).OfType<Room>().Distinct().SelectMany(room => room.People).Where(member.Is)];

    public void Add(Clan clan, Person person, ClanRank rank = ClanRank.Member)
    {
        ClanMember member = new() { Name = person.Name, IsActor = person is Actor, Class = person.Self.Class, Level = person.Level, Rank = rank };
        clan.Members.Add(member);
        ShowRank(clan, member);
        Changed(clan);
    }

    /// <summary>A chief's place goes to the next in rank; the last one takes the clan with him.</summary>
    public void Remove(Clan clan, ClanMember member)
    {
        foreach (Person person in InSight(member)) person.Room!.Tell(ServiceCommand.ExpelFromClan, w => w.Int(person.Id));
        PlayerOf(member)?.ClanCaller = null;
        clan.Members.Remove(member);
        if (clan.Members.Count == 0) All.Remove(clan);
        else if (member.Rank == ClanRank.Chief) Appoint(clan, clan.Members.MaxBy(heir => (heir.Rank, heir.Points))!, ClanRank.Chief);
        Changed(clan);
    }

    /// <summary>For a character that is deleted: whoever takes its name later inherits nothing.</summary>
    public void Forget(Character self)
    {
        foreach (Clan clan in All.ToArray())
            if (clan.Find(self.Name) is { IsActor: false } member) Remove(clan, member);
    }

    /// <summary>A new chief makes a plain member of the old one.</summary>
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

    // Over the member's head.
    void ShowRank(Clan clan, ClanMember member)
    {
        foreach (Person person in InSight(member))
            person.Room!.Tell(StateCommand.AcceptClanInvitation, w => w.Int(person.Id).Text(clan.Name).Byte((int)member.Rank));
    }

    /// <summary>Saves, and brings the members' windows up to date. Clients take a warehouse only after its clan.</summary>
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
