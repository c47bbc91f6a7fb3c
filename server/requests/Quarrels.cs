/*
 * Handles challenges to duels, their acceptance, and vendettas. Challenge and SwearVendetta look
 * up the other through FindRival, which sends the refusal itself, so they just stop on null;
 * Accept leaves the check to AcceptDuel.
 */
namespace Kessar.Server;

/// Duels and vendettas.
static class Quarrels
{
    public static void Challenge(Player player, ByteReader fields)
    {
        if (FindRival(player, fields.Int()) is { } other) player.Challenge(other);
    }

    public static void Accept(Player player, ByteReader fields)
    {
        if (!player.AcceptDuel(fields.Int())) player.Refuse(Notices.NoQuarrelNow);
    }

    public static void SwearVendetta(Player player, ByteReader fields)
    {
        if (FindRival(player, fields.Int()) is { } other) Swear(player, player, other);
    }

    /// <summary>
    /// The one asking gets the refusal and their room decides about the village, while the avenger
    /// swears.
    /// </summary>
    public static void Swear(Player asking, Person avenger, Person other)
    {
        if (asking.Room!.IsVillage) asking.Refuse(Notices.NotInVillage);
        else avenger.SwearVendetta(other);
    }

    /// Tells the player why there is none.
    public static Person? FindRival(Player player, int id)
    {
        Person? other = player.Room!.Find(id);
        if (other is not null && player.MayQuarrelWith(other)) return other;
        player.Refuse(other is null ? Notices.NoSuchPlayer : Notices.NoQuarrelNow);
        return null;
    }
}
