/*
 * Starts event features on demand, such as pass experience, tickets, results and renaming. Typed
 * amounts are limited by Arguments.Number and then go to the class that owns the feature. The rows
 * for souls and spells are different: they only send packets, and nothing in this class records
 * them.
 */
namespace Kessar.Server;

/// <summary>Passes, cards, and what ends an event.</summary>
static class EventCommands
{
    /// <summary>
    /// The help texts of weaken and pacify also say 5 seconds, so they must change together with
    /// SpellSeconds.
    /// </summary>
    const int MostPoints = 9999, MostTickets = 99, SpellSeconds = 5;

    public static readonly CommandTable Table = new(new("Sự kiện", "Events", "กิจกรรม"))
    {
        { "pass", "[exp]", "kinh nghiệm thẻ Kessar", "experience for the battle passes", (player, exp) => Passes.Gain(player, exp.Number(250, MostPoints)) },
        { "tickets", "[số] | [number]", "phiếu lật hình", "flip tickets", Tickets },
        { "review", "[điểm] | [points]", "đánh giá sau hang động", "the review of a dungeon", (player, points) => Earnings.EndDungeon(player, points.Number(320, MostPoints)) },
        { "result", "[điểm] | [points]", "kết quả chiến trường", "the result of a battle", (player, points) => Earnings.EndBattle(player, points.Number(45, MostPoints)) },
        { "rename", "", "đổi tên nhân vật", "a new name for your character", (player, _) => Renaming.Offer(player) },
        { "pk", "[điểm] | [points]", "điểm PK", "your PK points", PkPoints },
        { "giveup", "", "bỏ nhiệm vụ chính", "the main quest is dropped", (player, _) => player.DropMainQuest() },
        { "soul", "", "hồn quái vật bay đến", "a monster's soul flies to you", (player, _) => player.Send(ServiceCommand.SoulTaken, w => w.Byte(0).Int(player.Id)) },
        { "souls", "", "oan hồn bay lên", "souls rise from you", (player, _) => player.Send(ServiceCommand.SoulsReleased, w => w.Int(player.Id)) },
        { "weaken", "", "quái vật suy yếu 5 giây", "a monster is weakened for 5 seconds", (player, _) => Spell(player, ServiceCommand.MonsterWeakened) },
        { "pacify", "", "quái vật bị cấm đánh 5 giây", "a monster is marked harmless for 5 seconds", (player, _) => Spell(player, ServiceCommand.MonsterPacified) },
    };

    /// <summary>
    /// Number can return 0, so Max makes sure that at least one ticket is given: "/tickets 0" gives
    /// 1, "/tickets" 10 and "/tickets 500" 99.
    /// </summary>
    static void Tickets(Player player, Arguments number) =>
        player.Take(new() { Template = LuckyCards.Ticket, Quantity = Math.Max(1, number.Number(10, MostTickets)) });

    static void PkPoints(Player player, Arguments points)
    {
        // The value is sent as one byte, and the limit of 127 keeps it within a signed one. "/pk
        // 200" therefore sets 127, and "/pk" sets 1.
        player.PkPoints = points.Number(1, sbyte.MaxValue);
        player.Send(ServiceCommand.PkPoints, w => w.Byte(player.PkPoints));
    }

    static void Spell(Player player, ServiceCommand state)
    {
        player.Send(state, w => w.Byte(0).Bool(true));
        // The same command goes out again with false to switch the state off. Without this packet
        // the client would never be told that the spell has ended.
        player.Game.Thread.After(SpellSeconds, () => player.Send(state, w => w.Byte(0).Bool(false)));
    }
}
