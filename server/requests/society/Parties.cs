/*
 * Answers players' party requests, mostly by checking, telling the player why not, or changing a
 * Party. Joining takes two steps between players: an invitation or application is noted by id on
 * the one who must answer, and the answer takes that id away again. Actors skip the second step
 * and are admitted, or admit, at once. Both ways go through Obstacle and then Admit, while the
 * leader's own commands go through LedBy, which refuses everybody else.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Founding, finding, joining and leading a party. Actors accept at once.</summary>
static class Parties
{
    /// <summary>
    /// Each text is given in Vietnamese, English and Thai, in that order.
    /// </summary>
    static readonly Text
        NoParty = new("Bạn chưa có nhóm.", "You are not in a party.", "คุณยังไม่มีปาร์ตี้"),
        OnlyLeader = new("Chỉ nhóm trưởng mới làm được việc này.", "Only the party's leader can do that.", "เฉพาะหัวหน้าปาร์ตี้เท่านั้น"),
        Full = new("Nhóm đã đủ người.", "The party is full.", "ปาร์ตี้เต็มแล้ว"),
        Locked = new("Nhóm này đã khóa.", "That party is locked.", "ปาร์ตี้นี้ถูกล็อกอยู่"),
        NoSuchParty = new("Nhóm này không còn nữa.", "That party no longer exists.", "ไม่มีปาร์ตี้นี้แล้ว"),
        Lapsed = new("Yêu cầu này không còn hiệu lực.", "That request is no longer open.", "คำขอนี้หมดอายุแล้ว"),
        ChooseAnother = new("Hãy chọn một người khác.", "Choose somebody else.", "โปรดเลือกผู้เล่นคนอื่น"),
        Sent = new("Đã gửi yêu cầu.", "Your request has been sent.", "ส่งคำขอแล้ว");

    static Text InAParty(Person who) => new($"{who.Name} đã có nhóm.", $"{who.Name} is in a party already.", $"{who.Name} มีปาร์ตี้แล้ว");

    static Text Declined(Person who) => new($"{who.Name} từ chối vào nhóm.", $"{who.Name} does not want to join.", $"{who.Name} ปฏิเสธคำชวน");

    /// <summary>
    /// A player who already has a party gets its member list sent again instead of a second party.
    /// The new party is not kept here, so its constructor has to attach it to the player.
    /// </summary>
    public static void Found(Player player)
    {
        if (player.Party is { } party) party.TellMembers();
        else _ = new Party(player);
    }

    /// <summary>The first peaceful actor leads a party, so that a player who is alone finds one.</summary>
    public static void Find(Player player)
    {
        // Only the first peaceful actor of the room counts: if that one has a party already, no
        // other actor founds one.
        if (player.Room!.Locals.FirstOrDefault(actor => actor.PkMode == Person.Peaceful) is { Party: null } host) _ = new Party(host);

        // Testing for the leader lists a party once, however many of its members are in the room.
        // Locked parties are left out.
        Person[] leaders = [.. player.Room.People.Where(person => person.Party is { IsLocked: false } party && party.Leader == person)];
        player.Send(StateCommand.FindParties, w => w.LongList(leaders, (_, leader) =>
        {
            w.Byte(leader.Self.Class).Byte(leader.Level).Text(leader.Name);
            PersonRecord.WriteVitals(w, leader);
            w.Byte(leader.Party!.Members.Count).Byte(leader.Self.Gender).Short(leader.Self.Hair);
        }));
    }

    public static void Invite(Player player, ByteReader fields)
    {
        string name = fields.Text();

        Person? guest = player.Game.FindPerson(name, player.Room);
        if (guest is null) player.Refuse(Notices.NotOnline(name));
        else if (Obstacle(player, guest) is { } obstacle) player.Refuse(obstacle);
        else if (guest is Player other)
        {
            SendInvitation(player, other);
            player.Note(Sent);
        }
        else Admit(player, guest);
    }

    /// <summary>
    /// Takes any Person as host, so an actor can invite too. The id has to be noted, or
    /// AcceptInvitation will treat the answer as lapsed.
    /// </summary>
    public static void SendInvitation(Person host, Player guest)
    {
        guest.PartyInviters.Add(host.Id);
        guest.Send(MainCommand.InviteToParty, w => PersonRecord.WriteAsker(w.Int(host.Id), host));
    }

    public static void AcceptInvitation(Player player, ByteReader fields)
    {
        int id = fields.Int();

        // Removing the id first means that an invitation is answered once, and that an id which
        // never invited this player is refused. It is used up even if an obstacle then prevents
        // joining.
        Person? host = player.PartyInviters.Remove(id) ? player.Game.People.FirstOrDefault(person => person.Id == id) : null;
        // The host may have gained, lost or filled a party since inviting, so the obstacles are
        // checked again.
        if (host is null) player.Refuse(Lapsed);
        else if (Obstacle(host, player) is { } obstacle) player.Refuse(obstacle);
        else Admit(host, player);
    }

    public static void DeclineInvitation(Player player, ByteReader fields)
    {
        int id = fields.Int();

        // Only players are searched, since an actor who invited has no use for the note.
        if (player.PartyInviters.Remove(id)) player.Game.Players.FirstOrDefault(host => host.Id == id)?.Note(Declined(player));
    }

    public static void AskToJoin(Player player, ByteReader fields)
    {
        Party? party = player.Game.FindPerson(fields.Text(), player.Room)?.Party;

        // The lock is tested here and not in Obstacle, so a leader can still invite people into a
        // locked party or let applicants in.
        if (party is null) player.Refuse(NoSuchParty);
        else if (party.IsLocked) player.Refuse(Locked);
        else if (Obstacle(party.Leader, player) is { } obstacle) player.Refuse(obstacle);
        else if (party.Leader is Player leader)
        {
            SendApplication(player, leader);
            player.Note(Sent);
        }
        else Admit(party.Leader, player);
    }

    public static void SendApplication(Person applicant, Player leader)
    {
        leader.PartyApplicants.Add(applicant.Id);
        leader.Send(MainCommand.AskToJoinParty, w => PersonRecord.WriteAsker(w, applicant));
    }

    public static void LetJoin(Player player, ByteReader fields)
    {
        Person? applicant = player.Game.FindPerson(fields.Text(), player.Room);

        // The application must still be noted on this player, and is used up whatever follows. If
        // the player has no party any more, Admit founds a new one.
        if (applicant is null || !player.PartyApplicants.Remove(applicant.Id)) player.Refuse(Lapsed);
        else if (Obstacle(player, applicant) is { } obstacle) player.Refuse(obstacle);
        else Admit(player, applicant);
    }

    // Why the host cannot admit the guest now; null if nothing prevents it.
    static Text? Obstacle(Person host, Person guest)
    {
        // Comes first, or a host with company who picks themselves would be told that they are in
        // a party already.
        if (guest == host) return ChooseAnother;
        if (guest.HasCompany) return InAParty(guest);
        // A host without a party is no obstacle, because Admit founds one.
        if (host.Party is not { } party) return null;
        if (party.Leader != host) return OnlyLeader;
        return party.IsFull ? Full : null;
    }

    /// <summary>
    /// Checks nothing itself, so callers must have had null from Obstacle for the same two people.
    /// </summary>
    static void Admit(Person host, Person guest) => (host.Party ?? new Party(host)).Add(guest);

    public static void Leave(Player player)
    {
        // The reply is sent even to a player without a party, so the client's view is cleared in
        // any case.
        player.Party?.Remove(player);
        player.Send(MainCommand.LeaveParty);
    }

    public static void Lock(Player player, ByteReader fields)
    {
        bool isLocked = fields.Bool();

        LedBy(player)?.Lock(isLocked);
    }

    public static void HandOver(Player player, ByteReader fields)
    {
        int place = fields.Byte();

        // A place that passes OtherMember proves that the player leads a party, which is why Party
        // cannot be null here.
        if (OtherMember(player, place) is not null) player.Party!.HandOver(place);
    }

    public static void Expel(Player player, ByteReader fields)
    {
        // The member is looked up before the removal, since the place is an index into the current
        // list.
        if (OtherMember(player, fields.Byte()) is not { } member) return;
        player.Party!.Remove(member);
        (member as Player)?.Send(StateCommand.ExpelFromParty);
    }

    public static void Talk(Player player, ByteReader fields)
    {
        string text = fields.Line();

        if (player.Party is { } party) party.Tell(MainCommand.ChatWithParty, w => w.Text(player.Name).Text(text));
        else player.Refuse(NoParty);
    }

    // Both methods tell the player why they return null.

    static Party? LedBy(Player player)
    {
        if (player.Party?.Leader == player) return player.Party;
        player.Refuse(player.Party is null ? NoParty : OnlyLeader);
        return null;
    }

    static Person? OtherMember(Player leader, int place)
    {
        if (LedBy(leader) is not { } party) return null;
        // Place 0 is refused like one past the end: a party of three accepts only 1 and 2.
        if (place > 0 && place < party.Members.Count) return party.Members[place];
        leader.Refuse(ChooseAnother);
        return null;
    }
}
