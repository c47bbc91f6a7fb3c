namespace Kessar;

/// <summary>The result window of a dungeon or a battle. Its reward can be claimed only there, so it opens again in towns until that is done.</summary>
public class Earnings(string title, string text, int? claim)
{
    // Free cells of the bag at the last claim: the reward may need more.
    int roomAtClaim;

    // With a reward that has not been seen.
    static readonly List<Earnings> due = [];

    // The one that was opened last, and the one whose claim has no answer yet.
    static Earnings last, claimed;

    public void tell()
    {
        if (claim != null) due.Add(this);
        // What the server tells before the first map is shown there.
        if (GameCanvas.currentScr is MapScr) News.showWindow(this, open);
    }

    void open()
    {
        last = this;
        AlertPopupQor.gI().showAlert(title, text, false);
        if (claim is { } action) MapScr.gI().left = new(mText.nhanThuong, action);
    }

    public static void onNewMap()
    {
        if (!MapPopupQor.isTown(LoadMapgame.mapID)) return;
        int room = MapScr.roomInBag();
        // The player may have asked for the map, but not for these.
        GlobalMessage.occasion = Occasion.Unrequested;
        foreach (Earnings earned in due)
            if (room > earned.roomAtClaim) News.showWindow(earned, earned.open);
    }

    public static void onClaimed()
    {
        claimed = last;
        last?.roomAtClaim = MapScr.roomInBag();
    }

    /// <summary>A reward is shown: it is taken for the claimed one.</summary>
    public static void onRewardSeen()
    {
        due.Remove(claimed);
        claimed = null;
    }

    /// <summary>The server tells at the next login what it still owes.</summary>
    public static void forget()
    {
        due.Clear();
        last = claimed = null;
    }
}
