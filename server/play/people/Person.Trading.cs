using Kessar.Server.World;

namespace Kessar.Server;

// A trade between two people in one room: both lock an offer, both accept, and then everything changes hands or nothing.
partial class Person
{
    static readonly Text
        OfferGone = new("Giao dịch không còn hợp lệ.", "The trade is no longer valid.", "การแลกเปลี่ยนใช้ไม่ได้แล้ว"),
        SomebodyDied = new("Giao dịch kết thúc: một trong hai người đã chết.", "The trade is over: one of you has died.", "การแลกเปลี่ยนจบลง: ฝ่ายหนึ่งตายแล้ว"),
        OtherWalkedOut = new("Giao dịch kết thúc: người kia đã hủy.", "The trade is over: the other player has ended it.", "การแลกเปลี่ยนจบลง: อีกฝ่ายยกเลิก"),
        NoRoomToTrade = new("Một trong hai hành trang không đủ chỗ trống.", "One of the two inventories is too full.", "กระเป๋าของฝ่ายหนึ่งมีที่ว่างไม่พอ");

    public static readonly Text SomebodyLeft =
        new("Giao dịch kết thúc: một trong hai người đã rời đi.", "The trade is over: one of you has left.", "การแลกเปลี่ยนจบลง: ฝ่ายหนึ่งออกไปแล้ว");

    bool hasAccepted;

    /// <summary>Trade-end messages still to come from the client: it sends one for each trade, even if the server has ended it.</summary>
    int endsToCome;

    /// <summary>Ids of people who wait for an answer.</summary>
    public OpenRequests TradeInviters => field ??= new(Game.Thread);

    /// <summary>The player whom this person has asked for a trade last; another request replaces it.</summary>
    Player? tradeGuest;

    public Person? TradesWith { get; private set; }
    public TradeOffer? Offer { get; private set; }

    public bool MayTradeWith(Person other) =>
        other != this && other is not Actor { IsDouble: true } && other.Room == Room
        && !IsDead && !other.IsDead && TradesWith is null && other.TradesWith is null;

    /// <summary>Invites another person to trade. Actors always accept.</summary>
    public void InviteToTrade(Person other)
    {
        tradeGuest?.TradeInviters.Remove(Id);
        tradeGuest = other as Player;
        if (tradeGuest is not { } player)
        {
            other.StartTrade(this);
            return;
        }
        player.TradeInviters.Add(Id);
        player.Send(MainCommand.InviteToTrade, w => w.Int(Id));
    }

    public void StartTrade(Person other)
    {
        (TradesWith, other.TradesWith) = (other, this);
        (this as Player)?.Send(MainCommand.OpenTrade, w => w.Text(other.Name));
        (other as Player)?.Send(MainCommand.OpenTrade, w => w.Text(Name));
    }

    public void LockOffer(TradeOffer offer)
    {
        if (TradesWith is not { } other || Offer is not null) return;
        if (!offer.IsCoveredBy(Self))
        {
            CancelTrade(OfferGone);
            return;
        }
        Offer = offer;
        if (other is Player player) player.Send(MainCommand.LockTrade, w => ItemRecord.WriteOffer(w, Game.World, offer));
        else if (other is Actor actor && actor.Offer is null) actor.LockOffer(actor.Bargain(offer));
    }

    public void AcceptOffers()
    {
        if (TradesWith is not { Offer: not null } other || Offer is null || hasAccepted) return;
        hasAccepted = true;
        (other as Player)?.Send(MainCommand.AcceptTrade);
        if (other.hasAccepted) Exchange(other);
        else if (other is Actor) other.AcceptOffers();
    }

    void Exchange(Person other)
    {
        (TradeOffer mine, TradeOffer his) = (Offer!, other.Offer!);
        if (!mine.IsCoveredBy(Self) || !his.IsCoveredBy(other.Self)) CancelTrade(OfferGone);
        else if (mine.RoomAfter(Self) < his.Items.Count || his.RoomAfter(other.Self) < mine.Items.Count) CancelTrade(NoRoomToTrade);
        else
        {
            Swap(mine, his);
            other.Swap(his, mine);
            Game.Accounts.Save();
        }
    }

    void Swap(TradeOffer given, TradeOffer got)
    {
        ForgetTrade();
        if (this is not Player player) return;
        endsToCome++;
        foreach ((int slot, Item goods) in given.Items) player.Remove(slot, goods.Quantity);
        foreach ((_, Item goods) in got.Items) player.Take(goods);
        Self.Silver += (long)got.Silver - given.Silver;
        player.Send(MainCommand.TradeDone, w => w.Long(Self.Silver));
    }

    public void CancelTrade(Text reason)
    {
        TradesWith?.LeaveTrade(reason);
        if (TradesWith is not null) LeaveTrade(reason);
    }

    /// <summary>Called when the client has closed its trade window: that of this trade, or of one that the server had ended.</summary>
    public void WalkOutOfTrade()
    {
        if (endsToCome > 0)
        {
            endsToCome--;
            return;
        }
        TradesWith?.LeaveTrade(OtherWalkedOut);
        ForgetTrade();
    }

    void LeaveTrade(Text reason)
    {
        ForgetTrade();
        if (this is not Player player) return;
        endsToCome++;
        player.Send(MainCommand.CancelTrade);
        player.Note(reason);
    }

    void ForgetTrade() => (TradesWith, Offer, hasAccepted) = (null, null, false);
}
