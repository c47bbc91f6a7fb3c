/*
 * Shows a window of web links with their rewards. init opens it and asks the server for the rows;
 * refresh draws whatever the static list and giftReceive hold at that moment. Joining opens the
 * link and reports the row to the server, and close empties the list.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The game's pages on the web, with the rewards for joining them.</summary>
public class CongDongPopup : PopupQor
{
    const int ROW = 38, ASK_LIST = 0, JOINED = 1;

    public static CongDongPopup me;

    public static CongDongPopup gI() => me ??= new();

    public static readonly List<RewardGiftTemplateQor> list = [];

    /// <summary>The ids of the rows whose reward the player has had.</summary>
    public static sbyte[] giftReceive;

    public int w = 250, h = 200;

    ScrollList scroll;

    public void init()
    {
        WindowFrame frame = openWindow("CongDongPopup", w, h, mText.congDong, close, isCovered: false);
        scroll = new(frame.body, 0, 0, w - 24, h - 36);
        Service.gI().requestCongDong(ASK_LIST, 0);
    }

    public void refresh()
    {
        if (objBg == null) return;
        if (list.Count == 0) scroll.showNote(mText.EMPTY_INFO);
        else scroll.show(list.Count * ROW, [.. list.Select(pieceOf)]);
    }

    /// <summary>
    /// Rows are placed by their middle: 19 for the first, 57 for the second. The last tuple
    /// includes whether the reward was received, which changes what createRow draws.
    /// </summary>
    Piece pieceOf(RewardGiftTemplateQor row, int index) =>
        new(row.ID, "link " + row.ID, new(0, ROW * (index + 0.5f)), () => createRow(row), (row.link, row.iconID, row.contents, checkGiftReceive(row)));

    UIImage createRow(RewardGiftTemplateQor row)
    {
        const float ICON = 28, W_JOIN = 50;
        float edge = scroll.w / 2;
        UIImage cell = mUILib.CreateImage(scroll.content, 0, 0, picture("socialBG"));
        if (row.link != null) IconWatch.createIconWithin(cell, 10 + ICON / 2 - edge, 0, row.iconID, ICON);

        Sprite tick = picture("Social_icnCheck");
        // The tick's right edge lies 62 from the row's end and the button starts at 57, leaving 5
        // between them. The slots stop at the tick's left edge even when no tick is drawn.
        float wTick = mUILib.getWidth(tick), xTick = edge - 62 - wTick / 2;
        createSlots(cell, row.rewards, 12 + ICON - edge, xTick - wTick / 2);
        if (checkGiftReceive(row)) mUILib.CreateImage(cell, xTick, 0, tick).Name = "received";
        TextButton.ok(cell, edge - 32, 0, mText.thamGia, () => join(row), W_JOIN);
        return cell;
    }

    // Around the row's middle. Many slots move left and shrink to stay between the two ends.
    static void createSlots(UIObject cell, RewardObj[] rewards, float left, float right)
    {
        Sprite border = picture("Social_SlotItem");
        float side = mUILib.getWidth(border), pitch = side + 1, width = pitch * rewards.Length;
        // Shrinks only when needed: six slots of pitch 21 take 126, so a room of 105 gives a scale
        // of 0.83. The slots then fill the room exactly, and the position below becomes its
        // middle.
        float scale = Math.Min(1, (right - left) / width);
        UIObject slots = mUILib.CreatePanel(cell, Math.Min(10 - pitch / 2, right - width * scale / 2), 0, width, side, "slots");
        slots.ScaleX = slots.ScaleY = scale;
        foreach ((int j, RewardObj reward) in rewards.Index()) RewardSlots.createSlot(slots, pitch * (j + 0.5f) - width / 2, 0, side, border, reward, RewardSlots.full);
    }

    static Sprite picture(string name) => Resources.Sprite("UI/congdong/" + name);

    /// <summary>
    /// While giftReceive is null, no row counts as received.
    /// </summary>
    public bool checkGiftReceive(RewardGiftTemplateQor row) => giftReceive != null && giftReceive.Contains((sbyte)row.ID);

    // The server identifies a row by its index.
    static void join(RewardGiftTemplateQor row)
    {
        // A row without a link opens nothing and reports nothing.
        if (string.IsNullOrEmpty(row.link)) return;
        Net.OpenURL(row.link);
        Service.gI().requestCongDong(JOINED, list.FindIndex(listed => listed.ID == row.ID));
    }

    public override void close()
    {
        base.close();
        // The list is static and would outlast the window; emptied, it leaves no old rows for the
        // next opening.
        list.Clear();
    }
}
