/*
 * Carries out what members ask of their own clan, from ranks and silver to calls to war. Handlers
 * get the clan, and the named member where there is one, from Clans.Require or RequireBelow, and
 * return at once when that yields nothing. A chain of tests then refuses with the first reason
 * that applies, so the state changes only after they have passed. Silver passes between player and
 * budget in MoveSilver alone. A call to war leaves the caller in the member's ClanCaller, where
 * JoinWar picks it up.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Running a clan: ranks, notice, budget, level, and calling on its members.</summary>
static class ClanAffairs
{
    /// <summary>
    /// Integer division turns silver into points, so a payment of 250 earns 2 and one of 99 earns
    /// none.
    /// </summary>
    const int SilverAPoint = 100, TrainingPoints = 20;

    public static readonly Text BudgetTooLow = new("Ngân sách gia tộc không đủ.", "The clan's budget is too low.", "งบแคลนไม่พอ");

    static readonly Text
        OneDeputy = new("Gia tộc đã có tộc phó.", "The clan has a deputy already.", "แคลนมีรองหัวหน้าแล้ว"),
        NoSuchRank = new("Không có chức vụ này.", "There is no such rank.", "ไม่มีตำแหน่งนี้"),
        BadAmount = new("Số xu không hợp lệ.", "That is not a valid amount.", "จำนวนไม่ถูกต้อง"),
        ExpTooLow = new("Gia tộc chưa đủ kinh nghiệm: hãy đóng góp thêm.", "The clan lacks experience: contribute more.", "ค่าประสบการณ์แคลนไม่พอ บริจาคเพิ่มก่อน"),
        AtTop = new("Gia tộc đã đạt cấp cao nhất.", "The clan is at its highest level.", "แคลนเลเวลสูงสุดแล้ว"),
        NoTrainings = new("Hôm nay đã hết lượt Thí luyện.", "There is no training left today.", "วันนี้ฝึกฝนครบแล้ว"),
        Trained = new("Thí luyện xong, gia tộc thêm kinh nghiệm.", "Training done: the clan gains experience.", "ฝึกฝนเสร็จแล้ว แคลนได้ค่าประสบการณ์"),
        Called = new("Đã gửi lời mời.", "The invitation is sent.", "ส่งคำเชิญแล้ว"),
        CallerGone = new("Người mời không còn ở đó.", "The player who called you is gone.", "ผู้ชวนไม่อยู่แล้ว");

    static Text NoRoomInBudget(int room)
    {
        string silver = Notices.Grouped(room);
        return new(
            $"Ngân sách gia tộc đã đầy: chỉ nhận thêm được {silver} xu.",
            $"The clan's budget is full: it takes {silver} more silver.",
            $"งบแคลนเต็มแล้ว รับเพิ่มได้อีก {silver} เหรียญ");
    }

    public static void Appoint(Player player, ByteReader fields)
    {
        string name = fields.Text();
        // The cast accepts any byte, so a number that is no rank gets this far and is refused by
        // Enum.IsDefined below.
        var rank = (ClanRank)fields.Byte();

        Clans clans = player.Game.Clans;
        // The chief's right to act and the named member are settled in one call; without both
        // there is nothing to appoint.
        if (clans.RequireBelow(player, ClanRank.Chief, name) is not var (clan, member)) return;
        if (!Enum.IsDefined(rank)) player.Refuse(NoSuchRank);
        else if (rank == ClanRank.Deputy && clan.Deputy is not null) player.Refuse(OneDeputy);
        else
        {
            clans.Appoint(clan, member, rank);
            clans.Changed(clan);
        }
    }

    public static void WriteNotice(Player player, ByteReader fields)
    {
        string notice = fields.Line();

        if (player.Game.Clans.Require(player, ClanRank.Deputy) is not { } clan) return;
        clan.Notice = notice;
        // The notice is saved directly and sent with its own command, so this handler doesn't go
        // through Clans.Changed.
        player.Game.Accounts.Save();
        foreach (Player member in player.Game.Clans.Online(clan)) member.Send(ServiceCommand.ClanNotice, w => w.Text(notice));
    }

    public static void PayIn(Player player, ByteReader fields)
    {
        int amount = fields.Int();

        if (player.Game.Clans.Require(player) is not { } clan) return;
        // What the budget can still take. Comparing the amount with this difference avoids adding
        // it to clan.Silver, where a huge amount could overflow.
        int room = Clan.MostSilver - clan.Silver;
        // This test has to stay: a negative amount would pass both comparisons below and draw
        // silver out of the budget for a member of any rank.
        if (amount <= 0) player.Refuse(BadAmount);
        else if (amount > room) player.Refuse(NoRoomInBudget(room));
        else if (amount > player.Self.Silver) player.Refuse(Notices.NotEnoughMoney);
        else
        {
            // Credited before the silver moves, so that the Changed call at the end of MoveSilver
            // covers the points too. Find can't fail here, because Require has just found the
            // player's clan.
            player.Game.Clans.Credit(clan, clan.Find(player)!, amount / SilverAPoint);
            MoveSilver(player, clan, Clan.Entry.PaidIn, amount);
        }
    }

    public static void TakeOut(Player player, ByteReader fields)
    {
        int amount = fields.Int();

        if (player.Game.Clans.Require(player, ClanRank.Chief) is not { } clan) return;
        // A negative amount would pass the next test and turn into a payment that skips the checks
        // PayIn makes on the purse and on the room in the budget.
        if (amount <= 0) player.Refuse(BadAmount);
        else if (amount > clan.Silver) player.Refuse(BudgetTooLow);
        else MoveSilver(player, clan, Clan.Entry.TakenOut, -amount);
    }

    /// <summary>
    /// The sign gives the direction, seen from the budget. Paying in 500 passes 500, which the
    /// player loses; taking out 500 passes -500, and subtracting that gives the player 500. Callers
    /// check the limits beforehand, since nothing is tested here.
    /// </summary>
    static void MoveSilver(Player player, Clan clan, Clan.Entry entry, int intoBudget)
    {
        player.Self.Silver -= intoBudget;
        clan.Book(entry, player.Name, intoBudget);
        // Both directions get the same answer, which carries the two new balances instead of the
        // amount, so it must come after the purse and the book are changed.
        player.Send(ServiceCommand.PayIntoClan, w => w.Long(player.Self.Silver).Int(clan.Silver));
        player.Game.Clans.Changed(clan);
    }

    public static void RaiseLevel(Player player)
    {
        if (player.Game.Clans.Require(player, ClanRank.Deputy) is not { } clan) return;
        if (clan.Level >= Clan.TopLevel) player.Refuse(AtTop);
        else if (clan.Exp < clan.NextExp) player.Refuse(ExpTooLow);
        else if (clan.Silver < clan.NextFee) player.Refuse(BudgetTooLow);
        else
        {
            // Surplus experience is kept: a clan with 120 that needs 100 goes on with 20.
            clan.Exp -= clan.NextExp;
            clan.Book(Clan.Entry.Raised, player.Name, -clan.NextFee);
            // Level rises only after NextExp and NextFee have been read, so the clan pays the same
            // amounts that were tested above.
            clan.Level++;
            player.Game.Clans.Changed(clan);
        }
    }

    /// <summary>There is no training ground, so a training ends at once.</summary>
    public static void Train(Player player, ByteReader fields)
    {
        Clans clans = player.Game.Clans;
        if (clans.Require(player, ClanRank.Deputy, fields.Text()) is not var (clan, member)) return;
        if (!clans.IsOnline(member)) player.Refuse(Notices.NotOnline(member.Name));
        else if (clan.Trainings == 0) player.Refuse(NoTrainings);
        else
        {
            // Trainings are counted for the whole clan, not for each member. ClanStore.Use adds
            // one for an order.
            clan.Trainings--;
            clans.Credit(clan, member, TrainingPoints);
            // The points go to the named member, but everybody online in the clan is told.
            foreach (Player each in clans.Online(clan)) each.Note(Trained);
            clans.Changed(clan);
        }
    }

    public static void CallToWar(Player player, ByteReader fields)
    {
        if (player.Game.Clans.Require(player, ClanRank.Deputy, fields.Text()) is not var (_, member)) return;
        // The call needs a Player to send to, so a member who has none is refused as not online.
        if (player.Game.Clans.PlayerOf(member) is not { } other)
        {
            player.Refuse(Notices.NotOnline(member.Name));
            return;
        }
        Call(player, other);
        player.Note(Called);
    }

    public static void CallAllToWar(Player player)
    {
        if (player.Game.Clans.Require(player, ClanRank.Deputy) is not { } clan) return;
        // The caller is left out, or they would become their own ClanCaller.
        foreach (Player other in player.Game.Clans.Online(clan).Except([player])) Call(player, other);
        player.Note(Called);
    }

    /// <summary>
    /// Takes any Person as the caller, so the call need not come from a player. Only the latest
    /// caller is kept: a second call before JoinWar replaces the first.
    /// </summary>
    public static void Call(Person caller, Player member)
    {
        member.ClanCaller = caller;
        member.Send(ServiceCommand.InviteToClanBattle, w => w.Text(caller.Name));
    }

    /// <summary>Leads to the person who called for the war.</summary>
    public static void JoinWar(Player player)
    {
        Person? caller = player.ClanCaller;
        // Cleared before the tests, so a call is good for one try, even if the player is dead or
        // the caller has gone.
        player.ClanCaller = null;
        if (player.IsDead) player.Refuse(Notices.NothingHappens);
        else if (caller?.Room is { } room) player.GoNear(room, caller.Self.X, caller.Self.Y);
        else player.Refuse(CallerGone);
    }

    /// <summary>A player who is alone with actors is answered by one of them.</summary>
    public static void Chat(Player player, ByteReader fields)
    {
        string text = fields.Line();

        Clans clans = player.Game.Clans;
        if (clans.Require(player) is not { } clan) return;
        // The sender is among the listeners and sees their own line come back, which is why a
        // length of 1 below means that no other player is listening.
        Player[] listeners = clans.Online(clan);
        foreach (Player listener in listeners) listener.Send(MainCommand.ChatWithClan, w => w.Text(player.Name).Text(text));
        // Find takes the first actor in member order who is online. The answer goes to the sender
        // alone, after a delay, and is worded in the sender's language.
        if (listeners.Length == 1 && clan.Members.Find(member => member.IsActor && clans.IsOnline(member)) is { } actor)
            player.Game.Thread.After(Actor.AnswersAfter, () => player.Send(MainCommand.ChatWithClan, w => w.Text(actor.Name).Text(player.Read(Notices.Hello))));
    }
}
