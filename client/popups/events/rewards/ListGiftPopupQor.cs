/*
 * Lists the gifts in MapScr.listGift and shows the contents of the chosen one beside a button that
 * collects it. refeshList rebuilds the keys and rows, finds the earlier choice again by its key
 * and passes its new place to clickCell. That method keeps indexCell, the place sent to the
 * server, in step with chosen, the key that survives a refresh. Collecting just sends a request;
 * the row goes away once the list in MapScr has changed and refeshList is called.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The gifts to collect: their list, and the contents of the chosen one.</summary>
public class ListGiftPopupQor : MapViewPopup
{
    const short CLOSE = 1001, COLLECT = 1002, SELECT = 1003;
    const int ROW = 38;

    public static ListGiftPopupQor me;

    public static ListGiftPopupQor gI() => me ??= new();

    public int w = 280, h = 192, wPopup = 170, hPopup = 158, indexCell;
    public UIObject objTextItem;

    WindowFrame frame;
    ScrollList list;
    TextButton collect;

    /// <summary>The keys of the gifts in the server's order, and that of the chosen one.</summary>
    object[] keys = [];
    object chosen;

    float xSide => wPopup / 2 + 8;

    public void init()
    {
        LoadData.initSprPassB();
        // A reopened window starts at the first gift, since null matches no key.
        chosen = null;
        frame = openWindow("ListGiftPopup", w, h, mText.titleQua, closePopup, y: 5, border: LoadData.sprBgPopup);
        UIImage panel = mUILib.CreateImageSliced(frame.body, (wPopup - w) / 2 + 14, 0, wPopup, hPopup, LoadData.sprBgTextKynang);
        list = new(panel, 0, 0, wPopup - 6, hPopup - 6)
        {
            pitch = ROW, wRow = wPopup - 14, hRow = ROW - 2, sprRow = picture(0), sprChosen = picture(1),
        };
        collect = TextButton.ok(frame.body, xSide, h / 2 - 28, mText.nhanQua, () => performPopup(COLLECT, 0));
        collect.obj.Name = "collect";
        // Comes last, because it fills the list and switches the collect button.
        refeshList();
    }

    public void refeshList()
    {
        // The gifts may change while the window is closed, and init reads them afresh.
        if (objBg == null) return;
        keys = [.. ScrollList.tellApart(MapScr.listGift.Select(keyOf))];
        list.showRows(keys.Zip(MapScr.listGift, rowOf), mText.khongCoQua);
        int place = Array.IndexOf(keys, chosen);
        // Needed even if the choice is still there, because its place may have moved. With B
        // chosen in A, B, C, the loss of A moves it from 1 to 0, and the old place would collect
        // C. A choice that is gone falls back to the first gift, with the list scrolled to the
        // top.
        clickCell(Math.Max(0, place));
        if (place < 0) list.view.Offset = Vector2.Zero;
    }

    /// <summary>
    /// The place is looked up at the moment of the click, so a row does not depend on the place it
    /// was created with.
    /// </summary>
    Row rowOf(object key, RewardGiftTemplateQor gift) => new(key, null, row => paint(row, gift), key => clickCell(Array.IndexOf(keys, key)));

    /// <summary>The server numbers them by their places only.</summary>
    static object keyOf(RewardGiftTemplateQor gift) => gift.name + gift.contents;

    static Sprite picture(int index) => Resources.Sprite(LoadData.getPath() + "sprCellQS" + index);

    void paint(UIImage row, RewardGiftTemplateQor gift)
    {
        const float MARGIN = 8, Y_SLOTS = 5;
        float wRow = list.wRow, side = mUILib.getWidth(LoadData.sprBorderPassB[0]), x = MARGIN - wRow / 2;
        Label.left(row, gift.name, x, -11, mUILib.TAHOMA_WHITE, Colors.ink, wRow - 2 * MARGIN);

        foreach (RewardObj reward in gift.rewards.Where(reward => reward.type != BattleRewardTemplate.T_HUY_HIEU))
        {
            // Stops before a slot would cross the right edge. In a row 156 wide, slots of 20 start
            // at -70 and follow every 25, so six fit and the seventh, from 80 to 100, does not.
            if (x + side > wRow / 2) break;
            RewardSlots.createSlot(row, x + side / 2, Y_SLOTS, side, LoadData.sprBorderPassB[0], reward, RewardSlots.small with { showsGold = true });
            x += side + 5;
        }
        // A badge has no picture: its name follows the slots.
        IEnumerable<string> badges = gift.rewards.Where(reward => reward.type == BattleRewardTemplate.T_HUY_HIEU)
            .Select(reward => ManagerDataGame.getHuyHieuTemplate(reward.idReward)?.name);
        // After a break above x is already too far right, so the badges appear only if all the
        // pictures fitted. OfType drops the names of badges without a template.
        if (x < wRow / 2 - side) Label.left(row, string.Join(", ", badges.OfType<string>()), x, Y_SLOTS, mUILib.TAHOMA_ITALIC, Colors.ink, wRow / 2 - x - MARGIN);
    }

    void clickCell(int index)
    {
        objTextItem?.Destroy();
        // An empty list arrives here as index 0 with a count of 0: the button is hidden, and the
        // last choice stays as it was.
        collect.obj.Active = index < MapScr.listGift.Count;
        if (!collect.obj.Active) return;
        (indexCell, chosen) = (index, keys[index]);
        list.select(chosen);
        objTextItem = RewardLines.create(frame.body, xSide, 4 - hPopup / 2, w - wPopup - 34, hPopup - 32, MapScr.listGift[index].rewards, RewardLines.Style.Gifts);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction == CLOSE) closePopup();
        else if (idAction == SELECT) clickCell(indexAction);
        else if (idAction == COLLECT) Service.gI().getRewardFromListGift(indexCell);
    }
}
