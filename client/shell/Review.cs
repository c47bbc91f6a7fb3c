namespace Kessar;

/// What a dungeon or a battle has earned. The reward is claimed there and nowhere else, so until then the review comes back on every map.
public class Review(string title, string text, int? claim)
{
    static readonly List<Review> unclaimed = [];

    /// The one that was opened last.
    static Review last;

    /// The player has a reward before him.
    public static bool isRewardOpen =>
        GameCanvas.currentPop is AlertPopupQor && MapScr.gI().left?.idAction is (MapScr.TAKE_DUNGEON_REWARD or MapScr.TAKE_BATTLE_REWARD);

    public void tell()
    {
        if (claim != null) unclaimed.Add(this);
        show();
    }

    void show() => GameCanvas.showWindow(null, () =>
    {
        AlertPopupQor.gI().showAlert(title, text, false);
        if (claim is { } action) MapScr.gI().left = new(mText.nhanThuong, action);
        last = this;
    });

    public static void showUnclaimed() => unclaimed.ForEach(static review => review.show());

    /// With a full bag the server may have kept the reward.
    public static void onClaimed()
    {
        if (!MapScr.isBagFull()) unclaimed.Remove(last);
    }

    public static void forget() => unclaimed.Clear();
}
