/*
 * Brings characters into clans and out of them again. BeginFounding opens a text box, and Found
 * takes the typed name and repeats the checks, since things may have changed meanwhile. Between
 * players, joining takes two steps: an invitation or application is stored with the player who
 * must answer, under the sender's id, and the answer removes it and tests it again. Actors skip
 * the waiting. Except for a founder, newcomers pass through Admit, and so through MayJoin, before
 * Clans.Add.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Joining and leaving a clan. Actors always accept.</summary>
static class ClanJoining
{
    public const int FoundingGold = 100;

    /// <summary>The text box that takes a new clan's name.</summary>
    public const short NameBox = 50;

    /// <summary>
    /// FirstBudget is a gift to the new clan and isn't taken from the founder, who pays in gold.
    /// The two fees are upper limits: LeavingFee comes out of the leaver's purse and ExpellingFee
    /// out of the clan's budget, each only as far as the silver goes.
    /// </summary>
    const int ShortestName = 3, LongestName = 14, FirstBudget = 20_000, LeavingFee = 1000, ExpellingFee = 1000;

    static readonly Text
        AskName = new($"Tên gia tộc ({FoundingGold} vàng)", $"Name your clan ({FoundingGold} gold)", $"ตั้งชื่อแคลน ({FoundingGold} โกลด์)"),
        BadName = new("Tên gia tộc từ 3 đến 14 chữ cái hoặc số.", "A clan's name has 3 to 14 letters or digits.", "ชื่อแคลนต้องมีตัวอักษรหรือตัวเลข 3 ถึง 14 ตัว"),
        NameTaken = new("Tên gia tộc đã có người dùng.", "There is a clan of this name.", "มีแคลนชื่อนี้แล้ว"),
        InClan = new("Bạn đã có gia tộc.", "You are in a clan already.", "คุณมีแคลนแล้ว"),
        OtherInClan = new("Người này đã có gia tộc.", "That player is in a clan already.", "ผู้เล่นนี้มีแคลนแล้ว"),
        NoPlace = new("Gia tộc không còn chỗ cho người này.", "The clan has no place for this player.", "แคลนไม่มีที่สำหรับผู้เล่นนี้"),
        NoOfficer = new("Người này không có quyền nhận thành viên.", "That player cannot admit members.", "ผู้เล่นนี้รับสมาชิกไม่ได้"),
        Lapsed = new("Lời mời không còn hiệu lực.", "That request no longer stands.", "คำขอนี้หมดอายุแล้ว"),
        Asked = new("Đã gửi, hãy chờ trả lời.", "Sent. Wait for the answer.", "ส่งแล้ว รอคำตอบ"),
        HandOverFirst = new("Hãy nhường tộc trước khi rời đi.", "Make somebody else chief before you leave.", "มอบแคลนให้คนอื่นก่อนออก"),
        Expelled = new("Bạn đã bị trục xuất khỏi gia tộc.", "You have been expelled from the clan.", "คุณถูกขับออกจากแคลน");

    /// <summary>The request contains no name, so the player is asked for one.</summary>
    public static void BeginFounding(Player player)
    {
        // Tested before the box opens, so that nobody types a name in vain.
        if (FoundingFault(player) is { } fault) player.Refuse(fault);
        else player.Send(MainCommand.TextBox, w => w.Text(player.Read(AskName)).Short(NameBox));
    }

    public static void Found(Player player, string typed)
    {
        // Normalizing gives a letter with its accent one form, so equal names compare as equal and
        // the length is counted alike. Splitting and joining drops outer spaces and shortens inner
        // runs to one: "  Red   Fox " becomes "Red Fox".
        string name = string.Join(' ', typed.Normalize().Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Clans clans = player.Game.Clans;
        // The name is looked at only if the player may found a clan at all.
        if ((FoundingFault(player) ?? NameFault(clans, name)) is { } fault)
        {
            player.Refuse(fault);
            return;
        }
        Clan clan = new() { Name = name, Founded = Clans.Today };
        clan.Book(Clan.Entry.Founded, "", FirstBudget);
        clans.All.Add(clan);
        // Deducted before the answer, which reports the gold that is left.
        player.Self.Gold -= FoundingGold;
        player.Send(ServiceCommand.CreateClan, w => w.Text(name).Int(player.Self.Gold));
        clans.Add(clan, player, ClanRank.Chief);
    }

    /// <summary>
    /// Null means that the player may found a clan. Bots are turned away here as well as in
    /// MayJoin, because a founder doesn't pass through that method.
    /// </summary>
    static Text? FoundingFault(Player player) =>
        player.Client.IsBot ? NoPlace
        : player.Game.Clans.Of(player) is not null ? InClan
        : player.Self.Gold < FoundingGold ? Notices.NotEnoughMoney
        : null;

    /// <summary>
    /// Single spaces are allowed and count towards the length, so "A B" just passes. Input of
    /// nothing but spaces has become empty by now and fails as too short. Case is ignored: "red
    /// fox" is taken if "Red Fox" exists.
    /// </summary>
    static Text? NameFault(Clans clans, string name) =>
        name.Length is < ShortestName or > LongestName || !name.All(c => c == ' ' || Arrival.IsForNames(c)) ? BadName
        : clans.All.Exists(clan => clan.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) ? NameTaken
        : null;

    public static void Invite(Player player, ByteReader fields)
    {
        int id = fields.Int();

        if (player.Game.Clans.Require(player, ClanRank.Elder) is not { } clan) return;
        // Only somebody in the player's own room can be invited. An actor joins at once, while a
        // player is first tested with MayJoin, so that no invitation goes out that couldn't be
        // accepted at that moment.
        if (player.Room!.Find(id) is not { } guest) player.Refuse(Notices.NoSuchPlayer);
        else if (guest is not Player other) Admit(player, clan, guest);
        else if (MayJoin(player, clan, other))
        {
            SendInvitation(player, clan, other);
            player.Note(Asked);
        }
    }

    public static void SendInvitation(Person officer, Clan clan, Player guest)
    {
        // Keyed by the officer, so a new invitation from the same officer replaces the old one,
        // while those of other officers remain.
        guest.ClanInvitations[officer.Id] = (officer, clan);
        guest.Send(StateCommand.InviteToClan, w => WriteStrength(w.Int(officer.Id).Text(clan.Name), officer));
    }

    /// <summary>An invitation is valid only while its sender may admit members.</summary>
    public static void AcceptInvitation(Player player, ByteReader fields)
    {
        // Removing the entry while looking it up makes an invitation usable once, even if the
        // player can't be admitted below.
        bool isInvited = player.ClanInvitations.Remove(fields.Int(), out var invitation);

        // An officer who has left that clan isn't found, and comparing a null rank yields false,
        // so the invitation lapses just as it does after a demotion. The player is both asking and
        // joining, and so gets any refusal.
        if (isInvited && invitation.Clan.Find(invitation.Officer)?.Rank >= ClanRank.Elder) Admit(player, invitation.Clan, player);
        else player.Refuse(Lapsed);
    }

    public static void Apply(Player player, ByteReader fields)
    {
        Person? officer = player.Room!.Find(fields.Int());

        Clans clans = player.Game.Clans;
        if (officer is null) player.Refuse(Notices.NoSuchPlayer);
        else if (clans.Of(officer) is not { } clan || clans.RankOf(officer) < ClanRank.Elder) player.Refuse(NoOfficer);
        else if (officer is not Player other) Admit(player, clan, player);
        else if (MayJoin(player, clan, player))
        {
            SendApplication(player, clan, other);
            player.Note(Asked);
        }
    }

    public static void SendApplication(Person applicant, Clan clan, Player officer)
    {
        // Kept with the officer who was asked, so no other officer of the clan can accept it.
        officer.ClanApplications[applicant.Id] = (applicant, clan);
        officer.Send(StateCommand.AskToJoinClan, w => WriteStrength(w.Int(applicant.Id), applicant));
    }

    public static void AcceptApplicant(Player player, ByteReader fields)
    {
        int id = fields.Int();

        if (player.Game.Clans.Require(player, ClanRank.Elder) is not { } clan) return;
        // Taken out only after the rank check, so an officer without the rank leaves the
        // application in place. From here on it is used up, whatever the outcome.
        bool hasApplied = player.ClanApplications.Remove(id, out var application);
        // The stored clan must still be the officer's own, or an officer who has changed clans
        // would bring the applicant into the wrong one. An applicant without a room has left the
        // game world.
        if (hasApplied && application.Clan == clan && application.Applicant.Room is not null) Admit(player, clan, application.Applicant);
        else player.Refuse(Lapsed);
    }

    /// <summary>
    /// Writes class, level and vitals, in this order, for both kinds of request. Callers write
    /// their own fields first.
    /// </summary>
    static void WriteStrength(ByteWriter w, Person person) =>
        PersonRecord.WriteVitals(w.Byte(person.Self.Class).Int(person.Level), person);

    static void Admit(Player asking, Clan clan, Person newcomer)
    {
        if (MayJoin(asking, clan, newcomer)) asking.Game.Clans.Add(clan, newcomer);
    }

    // Otherwise the asking player is refused. Requests name members, so each name must be unique in a clan. Bots and doubles can't join: they are not
    // saved, but clans are.
    static bool MayJoin(Player asking, Clan clan, Person newcomer)
    {
        bool isPassing = newcomer is Player { Client.IsBot: true } or Actor { IsDouble: true };
        // A clan can have places left and still refuse somebody, if a member already has that
        // name.
        bool hasPlace = clan.Members.Count < clan.Places && clan.Find(newcomer.Name) is null;
        // Membership is tested first because it has a message of its own, worded by who is asking;
        // the other causes share NoPlace.
        if (asking.Game.Clans.Of(newcomer) is not null) asking.Refuse(newcomer == asking ? InClan : OtherInClan);
        else if (isPassing || !hasPlace) asking.Refuse(NoPlace);
        else return true;
        return false;
    }

    /// <summary>A player who cannot pay the fee may leave too.</summary>
    public static void Leave(Player player)
    {
        if (player.Game.Clans.Require(player) is not { } clan) return;
        // A clan must keep a chief, so the chief has to appoint another one before leaving.
        if (clan.Chief.Is(player))
        {
            player.Refuse(HandOverFirst);
            return;
        }
        // With 600 silver the player pays 600, with 5000 only the full fee of 1000. The fee isn't
        // booked for the clan.
        player.Self.Silver -= Math.Min(player.Self.Silver, LeavingFee);
        player.Send(ServiceCommand.LeftClan, w => w.Long(player.Self.Silver).Int(clan.Silver));
        player.Game.Clans.Remove(clan, clan.Find(player)!);
    }

    public static void Expel(Player player, ByteReader fields)
    {
        Clans clans = player.Game.Clans;
        if (clans.RequireBelow(player, ClanRank.Deputy, fields.Text()) is not var (clan, member)) return;

        // The entry is booked even if the clan can't pay in full: a budget of 700 gives -700, an
        // empty one 0.
        clan.Book(Clan.Entry.Expelled, member.Name, -Math.Min(clan.Silver, ExpellingFee));
        // Members can be expelled while they are away; then there is no player to tell.
        clans.PlayerOf(member)?.Note(Expelled);
        clans.Remove(clan, member);
    }
}
