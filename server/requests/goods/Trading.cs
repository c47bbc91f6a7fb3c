/*
 * Handles invitations to trade and the locking of a player's offer. Invite and AcceptInvitation
 * both go through FindPartner, so whether the two may trade is tested again on acceptance. Lock
 * turns bag slots into an offer for the player's LockOffer, and one unsuitable item cancels the
 * whole trade.
 */
using Kessar.Server.World;

namespace Kessar.Server;

static class Trading
{
    static readonly Text
        NotNow = new("Lúc này không thể giao dịch với người này.", "You cannot trade with this player just now.", "ตอนนี้แลกเปลี่ยนกับผู้เล่นนี้ไม่ได้"),
        NotForTrade = new("Giao dịch kết thúc: có vật phẩm không thể giao dịch.", "The trade is over: an item in it cannot be traded.", "การแลกเปลี่ยนจบลง: มีไอเทมที่แลกเปลี่ยนไม่ได้");

    public static void Invite(Player player, ByteReader fields)
    {
        if (FindPartner(player, fields.Int()) is { } other) player.InviteToTrade(other);
        else player.Refuse(NotNow);
    }

    public static void AcceptInvitation(Player player, ByteReader fields)
    {
        int id = fields.Int();

        // Removed before the partner is looked up, so an invitation is used up even if the trade
        // cannot start.
        bool isInvited = player.TradeInviters.Remove(id);
        if (isInvited && FindPartner(player, id) is { } other) player.StartTrade(other);
        else player.Refuse(NotNow);
    }

    /// <summary>
    /// Searches only the player's own room, and the player must be in one.
    /// </summary>
    static Person? FindPartner(Player player, int id) => player.Room!.Find(id) is { } other && player.MayTradeWith(other) ? other : null;

    public static void Lock(Player player, ByteReader fields)
    {
        int silver = fields.Int();
        List<(int, Item)> items = [];
        for (int left = fields.Byte(); left > 0; left--)
        {
            byte slot = fields.Byte();
            short count = fields.Short();
            // Nothing has left the bag at this point, so cancelling has no items to give back.
            if (player.InBag(slot) is not { } item)
            {
                player.CancelTrade(Notices.NoSuchThing);
                return;
            }
            if (item.Locked || player.Game.World.Items[item.Template].IsForQuest())
            {
                player.CancelTrade(NotForTrade);
                return;
            }
            // A single item comes without a count.
            items.Add((slot, item.With(count == 0 ? 1 : count)));
        }
        player.LockOffer(new(silver, items));
    }
}
