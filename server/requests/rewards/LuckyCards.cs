/*
 * Shuffles the chosen set, pays the prize at the picked place and uses up a ticket only if the
 * prize was received. The answer shows the first nine prizes in the shuffled order, so the picked
 * card matches what was paid.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The card flip: nine prizes of a set are dealt, and a ticket buys the picked one.</summary>
static class LuckyCards
{
    public const int Ticket = 340;

    const int Cards = 9, YenCard = 12;

    static readonly Text noTicket = new("Bạn cần một phiếu lật hình.", "You need a flip ticket.", "ต้องมีตั๋วเปิดการ์ด");

    public static void Flip(Player player, ByteReader fields)
    {
        int pick = fields.Byte();
        int set = fields.Byte();

        Reward[] prizes = player.Game.World.BattlePass.Cards.ElementAtOrDefault(set) ?? [];
        // A copy, because Shuffle works in place and the set is the world's own data.
        Reward[] dealt = [.. prizes];
        player.Game.Random.Shuffle(dealt);
        int ticket = Array.FindIndex(player.Self.Bag, item => item?.Template == Ticket);
        if (ticket < 0) player.Note(noTicket);
        // An unknown set is empty and fails here. The test also keeps both the pick and the nine
        // cards sent below within the array.
        bool canDraw = ticket >= 0 && pick < Cards && dealt.Length >= Cards;
        // The window describes every prize as not locked.
        bool isPaid = canDraw && player.Receive([dealt[pick]], isLocked: false);
        if (!isPaid)
        {
            player.Send(ServiceCommand.FlipCard, w => w.Bool(false));
            return;
        }
        player.UseUp(ticket);
        player.Send(ServiceCommand.FlipCard, w => w
            .Bool(true).Int(dealt[pick].IsItem ? 0 : dealt[pick].Number)
            .Each(dealt[..Cards], (_, prize) => w.Short(prize.IsItem ? prize.Id : YenCard)));
    }
}
