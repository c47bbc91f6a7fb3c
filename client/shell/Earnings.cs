namespace Kessar;

/// <summary>The result window of a dungeon or a battle. Its reward can be claimed only there, so it opens again in towns until that is done.</summary>
public class Earnings(string title, string text, int? claim)
{
    // Free slots of the bag at the last claim, which may have failed because the reward needs more.
    int roomAtClaim;

    // The results whose reward the player has not received.
    static readonly List<Earnings> due = [];

    /// <summary>The result that was opened last. A claim is for its reward.</summary>
    public static Earnings shown { get; private set; }

    public void tell()
    {
        if (claim != null) due.Add(this);
        // A result that arrives before the first map opens only if it has a reward, in the first town.
        if (GameCanvas.currentScr is MapScr) News.showWindow(this, open);
    }

    void open()
    {
        shown = this;
        AlertPopupQor.gI().showAlert(title, text, false);
        if (claim is { } action) MapScr.gI().left = new(mText.nhanThuong, action);
    }

    public static void onNewMap()
    {
        if (!MapPopupQor.isTown(LoadMapgame.mapID)) return;
        int room = MapScr.roomInBag();
        // The player may have requested the map, but not these windows.
        GlobalMessage.occasion = Occasion.Unrequested;
        foreach (Earnings earned in due)
            if (room > earned.roomAtClaim) News.showWindow(earned, earned.open);
    }

    public static void onClaimed() => shown?.roomAtClaim = MapScr.roomInBag();

    /// <summary>Called when a request is answered: the claim of this result, or null for any other request.</summary>
    public static void onAnswer(Earnings claimed) => due.Remove(claimed);

    /// <summary>Forgets all results: at the next login the server sends those that are still open.</summary>
    public static void forget()
    {
        due.Clear();
        shown = null;
    }
}
