using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The end of a dungeon or a battle: points, a result, and a prize that is paid once.</summary>
static class Earnings
{
    const int PointsAChest = 100, Seconds = 754, TeamSpirit = 3;

    static readonly Reward chest = new(RewardKind.Yen, 0, 5000), spoils = new(RewardKind.Item, LuckyCards.Ticket, 2);

    public static void EndDungeon(Player player, int points)
    {
        int chests = points / PointsAChest;
        if (chests > 0) player.Self.Presents.ChestsOwed.Add(chests);
        player.Send(ServiceCommand.DungeonPoints, w => w.Short(points));
        player.Send(ServiceCommand.DungeonEarnings, w => w.Short(points).Short(Seconds).Byte(TeamSpirit).Short(chests));
    }

    public static void EndBattle(Player player, int points)
    {
        bool isWon = points > 0;
        if (isWon) player.Self.Presents.SpoilsOwed++;
        Text result = new($"Trận đấu đã kết thúc.\nTích lũy: {points}", $"The battle is over.\nPoints: {points}", $"การต่อสู้จบแล้ว\nแต้มสะสม: {points}");
        player.Send(ServiceCommand.BattlePoints, w => w.Short(points));
        player.Send(ServiceCommand.BattleEarnings, w => w.Text(player.Read(result)).Bool(isWon));
    }

    public static void TakeChests(Player player)
    {
        List<int> owed = player.Self.Presents.ChestsOwed;
        if (Pay(player, [.. Enumerable.Repeat(chest, owed.FirstOrDefault())])) owed.RemoveAt(0);
    }

    public static void TakeSpoils(Player player)
    {
        if (Pay(player, player.Self.Presents.SpoilsOwed > 0 ? [spoils] : [])) player.Self.Presents.SpoilsOwed--;
    }

    static bool Pay(Player player, Reward[] rewards)
    {
        if (rewards.Length == 0) player.Note(Notices.NothingToTake);
        if (rewards.Length == 0 || !player.Receive(rewards)) return false;
        player.Present(Notices.Reward, rewards);
        return true;
    }
}
