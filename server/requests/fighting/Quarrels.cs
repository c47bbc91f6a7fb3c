/*
 * Starts duels, bets and vendettas between a player and another person in the same room. Each
 * request names the other by id, and FindRival checks that person or tells the player what is
 * wrong. Challenges and bets wait in collections on the player until they are accepted here.
 */
namespace Kessar.Server;

/// <summary>Duels and vendettas.</summary>
static class Quarrels
{
    public static void Challenge(Player player, ByteReader fields)
    {
        if (FindRival(player, fields.Int()) is { } other) player.Challenge(other);
    }

    public static void Accept(Player player, ByteReader fields)
    {
        int id = fields.Int();

        // The challenge is removed before the rival is looked up, so it is used up even if that
        // person has left.
        if (!player.Challengers.Remove(id)) player.Refuse(Notices.NoQuarrelNow);
        else if (FindRival(player, id) is { } other) player.StartDuel(other);
    }

    public static void AcceptBet(Player player, ByteReader fields)
    {
        int id = fields.Int();

        // The bet is gone after this line, also when the player lacks the silver or the rival has
        // left. Silver equal to the stake is enough.
        if (!player.Bets.Remove(id, out int stake)) player.Refuse(Notices.NoQuarrelNow);
        else if (player.Self.Silver < stake) player.Refuse(Notices.NotEnoughMoney);
        else if (FindRival(player, id) is { } other)
        {
            player.StartDuel(other);
            player.AfterDuel = winner => SettleBet(player, winner, stake);
        }
    }

    // Only actors bet, and their money is not counted.
    static void SettleBet(Player player, Person? winner, int stake)
    {
        // Without a winner no money moves. The silver was checked before the duel and may have
        // shrunk since, so a loss stops at 0: with a stake of 500 and 300 left, the player loses
        // 300.
        if (winner == player) player.Earn(stake);
        else if (winner is not null)
        {
            player.Self.Silver = Math.Max(0, player.Self.Silver - stake);
            player.SendMoney();
        }
    }

    public static void SwearVendetta(Player player, ByteReader fields)
    {
        if (FindRival(player, fields.Int()) is { } other) Swear(player, player, other);
    }

    /// <summary>
    /// The one who asks gets the refusal, and the avenger may be somebody else. In a village nobody
    /// swears.
    /// </summary>
    public static void Swear(Player asking, Person avenger, Person other)
    {
        if (asking.Room!.IsVillage) asking.Refuse(Notices.NotInVillage);
        else avenger.SwearVendetta(other);
    }

    /// <summary>Tells the player why there is no rival.</summary>
    public static Person? FindRival(Player player, int id)
    {
        Person? other = player.Room!.Find(id);
        if (other is not null && player.MayQuarrelWith(other)) return other;
        player.Refuse(other is null ? Notices.NoSuchPlayer : Notices.NoQuarrelNow);
        return null;
    }
}
