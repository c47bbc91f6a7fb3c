/*
 * Hands out presents and moves the counters behind them forward. Reward gives a fixed sample,
 * while day, hour and gold change the player's Presents through Count, which then sends the new
 * progress. The remaining rows leave the work to RewardCentre.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Commands that give presents.</summary>
static class RewardCommands
{
    static readonly Reward[] sample = [new(RewardKind.Item, 13, 5), new(RewardKind.Xu, 0, 5000), new(RewardKind.Yen, 0, 20000)];

    public static readonly CommandTable Table = new(new("Quà", "Presents", "ของขวัญ"))
    {
        { "reward", "", "nhận một phần thưởng", "a reward", (player, _) => Reward(player) },
        { "gifts", "", "quà chờ nhận", "gifts to collect", (player, _) => RewardCentre.PostParcels(player) },
        { "day", "", "điểm danh thêm một ngày", "another day's check-in", (player, _) => Count(player, own => own.CheckIns++) },
        { "hour", "", "trực tuyến thêm một giờ", "another hour online", (player, _) => Count(player, own => own.MinutesOnline += 60) },
        { "gold", "", "nạp 500 vàng", "a top-up of 500 gold", (player, _) => TopUp(player, 500) },
        { "rate", "", "lời mời đánh giá", "the request for a rating", (player, _) => RewardCentre.AskForRating(player) },
    };

    static void Reward(Player player)
    {
        // The present is shown only if Receive could hand it over, so players don't see a reward
        // that they did not get.
        if (player.Receive(sample)) player.Present(Notices.Reward, sample);
    }

    static void TopUp(Player player, int gold)
    {
        player.EarnGold(gold);
        // Gold in the purse and gold bought are separate: "/money" raises only the first, and a
        // top-up must raise both.
        Count(player, own => own.GoldBought += gold);
    }

    static void Count(Player player, Action<Presents> raise)
    {
        // The change comes before SendProgress, which would otherwise report the old counters.
        raise(player.Self.Presents);
        RewardCentre.SendProgress(player);
    }
}
