namespace Kessar;

/// What a dungeon or a battle has earned. The reward is claimed there and nowhere else, so until then the review comes back on the next maps.
public class Review(string title, string text, int? claim)
{
    /// With a reward that is unclaimed, or not shown yet.
    static readonly List<Review> due = [];

    /// The one that was opened last.
    static Review last;

    static bool isRewardOpen =>
        GameCanvas.currentPop is AlertPopupQor && MapScr.gI().left?.idAction is (MapScr.TAKE_DUNGEON_REWARD or MapScr.TAKE_BATTLE_REWARD);

    /// Other windows wait until the player has claimed his reward. A quest route goes on without him.
    public static bool isFirst => isRewardOpen && !MapScr.isTaskRoute;

    public void tell()
    {
        due.Add(this);
        show();
    }

    void show() => GameCanvas.showWindow(null, () =>
    {
        AlertPopupQor.gI().showAlert(title, text, false);
        if (claim is { } action) MapScr.gI().left = new(mText.nhanThuong, action);
        else due.Remove(this);
        last = this;
    });

    /// Not into the next fight, nor again and again while there is no room for the reward.
    public static void showDue()
    {
        if (LoadMapgame.typeMap != LoadMapgame.M_NORMAL || MapScr.isBagFull()) return;
        foreach (Review review in due.ToArray()) review.show();
    }

    /// The route has reached somebody, who could not be spoken to.
    public static void makeWay()
    {
        if (isRewardOpen) MapScr.keepLine(AlertPopupQor.gI().doCloseAlert);
    }

    /// With a full bag the server may have kept the reward.
    public static void onClaimed()
    {
        if (!MapScr.isBagFull()) due.Remove(last);
    }

    public static void forget() => due.Clear();
}
