namespace Kessar;

/// <summary>What a dungeon or a battle has earned. The reward is claimed there and nowhere else, so until then its window comes back in towns.</summary>
public class Earnings(string title, string text, int? claim)
{
    readonly int? claim = claim;

    // Free cells of the bag that may have been too few for its reward; none while no claim counts.
    int? roomAtClaim;

    // It has come back after a claim that no word spoke against: the server may have paid, and shown nothing.
    bool mayBePaid;

    // Known from an earlier login.
    bool isOld;

    // With a reward that nobody has seen come, or not shown yet.
    static readonly List<Earnings> due = [];

    // The one that was opened last.
    static Earnings last;

    // Shown on this map already: it does not come back before the next.
    static bool hasComeBack;

    public static bool isRewardOpen =>
        GameCanvas.currentPop is AlertPopupQor && MapScr.gI().left?.idAction is (MapScr.TAKE_DUNGEON_REWARD or MapScr.TAKE_BATTLE_REWARD);

    /// <summary>Other windows wait until the player has claimed his reward. A quest route goes on without him.</summary>
    public static bool isFirst => isRewardOpen && !MapScr.isTaskRoute;

    static bool isClaiming => UnderWay.request?.kind is (CmdMsg.CMD_INGAME, CmdMsg.REWARD_PB or CmdMsg.REWARD_CT);

    public void tell()
    {
        // Before the first map, where there is no place for a window, the server tells all that it still owes, whatever has come of a claim.
        bool isOwed = GameCanvas.currentScr is not MapScr;
        if (isOwed) due.RemoveAll(earned => earned.isOld && earned.claim == claim);
        due.Add(this);
        if (isOwed) return;
        hasComeBack = true;
        News.showEarnings(open);
    }

    void open()
    {
        if (claim is { } action)
        {
            show();
            MapScr.gI().left = new(mText.nhanThuong, action);
        }
        else
        {
            due.Remove(this);
            GameCanvas.openTable(show);
        }
        mayBePaid |= roomAtClaim != null;
        last = this;
    }

    // It ends a battle: whoever still strikes neither closes it nor claims anything.
    void show()
    {
        AlertPopupQor.gI().showAlert(title, text, false);
        if (!Surface.isPlaying) return;
        AlertPopupQor.gI().modal.setUnasked();
        AlertPopupQor.gI().modal.letPass();
    }

    /// <summary>The server may tell at the next login what it still owes.</summary>
    public static void onGameEnd() => due.ForEach(static earned => earned.isOld = true);

    public static void onNewMap() => hasComeBack = false;

    /// <summary>Shows what was earned, but not into a fight, nor in the way of a route, nor again and again while there is no room for the reward.</summary>
    public static void showDue()
    {
        bool isAtLeisure = MapPopupQor.isTown(LoadMapgame.mapID) && !MapScr.isClickAutoFind;
        if (hasComeBack || due.Count == 0 || !isAtLeisure) return;
        int room = MapScr.roomInBag();
        foreach (Earnings earned in due)
        {
            if (room <= (earned.roomAtClaim ?? 0)) continue;
            hasComeBack = true;
            News.showEarningsAgain(earned.open);
        }
    }

    /// <summary>Closes the window, because a quest route has somebody to address. It may come back on this map once the route ends.</summary>
    public static void makeWay()
    {
        if (!isRewardOpen) return;
        MapScr.keepLine(AlertPopupQor.gI().doCloseAlert);
        hasComeBack = false;
    }

    /// <summary>The server keeps what the bag has no room for, and may say so in any words and at any time.</summary>
    public static void onClaimed()
    {
        if (isClaiming) last?.roomAtClaim = MapScr.roomInBag();
    }

    /// <summary>A reward was shown while a claim was under way: it is taken for the claimed one.</summary>
    public static void onRewardSeen()
    {
        if (isClaiming) due.Remove(last);
    }

    /// <summary>
    /// A claim was refused, perhaps not for want of room: it may be made again at once. If the reward may have been paid already, only with more room.
    /// </summary>
    public static void onRefused()
    {
        if (isClaiming && last is { mayBePaid: false }) last.roomAtClaim = null;
    }

    /// <summary>The line broke during a claim, which the server may not have heard: it may be made again at once.</summary>
    public static void onLineLost()
    {
        if (isClaiming) last?.roomAtClaim = null;
    }

    public static void forget()
    {
        due.Clear();
        last = null;
    }
}
