/*
 * Announces the points of a finished dungeon or battle and keeps what is owed until the player
 * asks for it. EndDungeon and EndBattle add the points to a list in Presents, and TellOwed repeats
 * the announcements from these lists. TakeChests and TakeSpoils pay the oldest entry and remove it
 * only if Pay succeeds, so a failed attempt loses nothing.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The end of a dungeon or a battle: points, a result, and a prize that is paid once.</summary>
static class Earnings
{
    const int PointsAChest = 100, Seconds = 754, TeamSpirit = 3;

    static readonly Reward chest = new(RewardKind.Yen, 0, 5000), spoils = new(RewardKind.Item, LuckyCards.Ticket, 2);

    /// <summary>
    /// The division drops the rest: 250 points give 2 chests, 99 give none.
    /// </summary>
    static int ChestsFor(int points) => points / PointsAChest;

    public static int PointsFor(int chests) => chests * PointsAChest;

    public static void EndDungeon(Player player, int points)
    {
        // Points too few for a chest are not stored; such an entry could not be paid and would
        // block those behind it.
        if (ChestsFor(points) > 0) player.Self.Presents.DungeonsOwing.Add(points);
        player.Send(ServiceCommand.DungeonPoints, w => w.Short(points));
        TellOfDungeon(player, points);
    }

    public static void EndBattle(Player player, int points)
    {
        // Any points above zero earn the same spoils; their number only matters for the message.
        if (points > 0) player.Self.Presents.BattlesOwing.Add(points);
        player.Send(ServiceCommand.BattlePoints, w => w.Short(points));
        TellOfBattle(player, points);
    }

    /// <summary>Called at each login: the player may have left before taking a reward, or use another computer now.</summary>
    public static void TellOwed(Player player)
    {
        foreach (int points in player.Self.Presents.DungeonsOwing) TellOfDungeon(player, points);
        foreach (int points in player.Self.Presents.BattlesOwing) TellOfBattle(player, points);
    }

    static void TellOfDungeon(Player player, int points) =>
        player.Send(ServiceCommand.DungeonEarnings, w => w.Short(points).Short(Seconds).Byte(TeamSpirit).Short(ChestsFor(points)));

    static void TellOfBattle(Player player, int points)
    {
        Text result = new($"Trận đấu đã kết thúc.\nTích lũy: {points}", $"The battle is over.\nPoints: {points}", $"การต่อสู้จบแล้ว\nแต้มสะสม: {points}");
        player.Send(ServiceCommand.BattleEarnings, w => w.Text(player.Read(result)).Bool(points > 0));
    }

    public static void TakeChests(Player player)
    {
        List<int> owing = player.Self.Presents.DungeonsOwing;
        // An empty list yields 0 points and so no chests, which Pay refuses; RemoveAt therefore
        // runs only if there is an entry. A first entry of 250 pays two chests, 10000 yen in all.
        if (Pay(player, [.. Enumerable.Repeat(chest, ChestsFor(owing.FirstOrDefault()))])) owing.RemoveAt(0);
    }

    public static void TakeSpoils(Player player)
    {
        List<int> owing = player.Self.Presents.BattlesOwing;
        if (Pay(player, owing.Count > 0 ? [spoils] : [])) owing.RemoveAt(0);
    }

    static bool Pay(Player player, Reward[] rewards)
    {
        if (rewards.Length == 0) player.Note(Notices.NothingToTake);
        if (rewards.Length == 0 || !player.Receive(rewards)) return false;
        player.Present(Notices.Reward, rewards);
        return true;
    }
}
