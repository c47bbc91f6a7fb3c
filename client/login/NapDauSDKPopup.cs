/*
 * Shows the reward packs of a top-up offer in a row that scrolls sideways. init builds the window
 * with an empty scroll view; refreshList then reads the server's message, fills the view through
 * createPack and createReward, and stores the link that the buy buttons open. init must have run
 * before refreshList, which writes into scroll. The close button reaches close through
 * performPopup and performAction.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The offer for a first top-up: packs of rewards, each with a link to the page that sells it.</summary>
public class NapDauSDKPopup : PopupQor, IActionListenerQor
{
    const int CLOSE = 1;

    // The kinds of reward.
    const sbyte ITEM = 0, XU = 1, YEN = 2, EXPERIENCE = 3, GOLD = 5;

    const int AMOUNT = 0xFFEB04, AMOUNT_EDGE = 0xA26363;

    public static NapDauSDKPopup me;

    public static NapDauSDKPopup gI() => me ??= new();

    public UIObject objPopup;
    public int wRect, hRect;
    public string linkNap;
    public ScrollView scroll;

    record Reward(sbyte Type, short Id, int Amount);

    record Pack(sbyte Tier, string Name, Reward[] Rewards);

    public void init()
    {
        objBg?.Destroy();
        Modal modal = Modal.cover(GameCanvas.objPopup, "SDKPopup");
        objBg = modal.root;
        objPopup = mUILib.CreateImage(objBg, 0, 0, picture("BG_0"));
        (wRect, hRect) = (330, 177);
        UIImage title = mUILib.CreateImage(objPopup, 0, -hRect / 2 - 5, picture("Title"));
        mUILib.createFont(title, mText.T_NapDau, 0, -2, mUILib.TAHOMA_BORDER_Shadow, 0xFFFCFE, 0x7B3E39, 1);
        scroll = mUILib.createPannelScroll(objBg, 0, 12, wRect, hRect, "rect", false);
        mUILib.CreateImage(objBg, -165, 10, picture("BG_1"));
        ImageClickButton leave = mUILib.createButton(objPopup, wRect / 2 + 15, -hRect / 2 - 5, picture("Close"), this, CLOSE, 0);
        modal.setKeys(null, (UIObject)leave.Object);
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Notice);
        show();
    }

    static Sprite picture(string name) => Resources.Sprite("sdk/napdau/" + name);

    public void refreshList(Message m)
    {
        ReaderQor r = m.reader();
        // The reads follow the order of the message, and C# evaluates arguments from left to
        // right, so they must not be swapped: tier, name, rewards, and within a reward type, id,
        // amount. The link and the tiers to show come after.
        Pack[] packs = list(() => new Pack(r.readByte(), r.readUTF(), list(() => new Reward(r.readByte(), r.readShort(), r.readInt()))));
        linkNap = r.readUTF();
        sbyte[] shown = list(r.readByte);

        scroll.Content?.Destroy();
        Sprite box = picture("Box_1");
        int pitch = (int)mUILib.getWidth(box) + 4, w = packs.Length * pitch;
        // Positions are centres, so this shift puts the list's left edge on the view's: with w 430
        // the centre is at 50 and the edge at 50 - 215 = -165, which is -wRect / 2.
        UIObject content = mUILib.CreatePanel(scroll.Object, (w - wRect) / 2f, 0, w, (int)mUILib.getHeight(box), "list");
        scroll.Content = content;
        float x = (pitch - w) / 2f;
        foreach (Pack pack in packs)
        {
            // A hidden pack is skipped before x moves, so the shown ones stand side by side.
            if (!shown.Contains(pack.Tier)) continue;
            createPack(mUILib.CreateImage(content, x, 5, box), pack);
            x += pitch;
        }

        T[] list<T>(Func<T> read)
        {
            // The count is one signed byte; a negative one gives an empty array instead of an
            // exception.
            T[] items = new T[Math.Max((sbyte)0, r.readByte())];
            for (int i = 0; i < items.Length; i++) items[i] = read();
            return items;
        }
    }

    void createPack(UIImage box, Pack pack)
    {
        float h = mUILib.getHeight(box.Sprite);
        Sprite money = picture("Money" + pack.Tier), slot = picture("SlotItem"), button = picture("Bt_0");
        mUILib.CreateImage(box, 0, 5 - h / 2 + mUILib.getHeight(money) / 2, money);

        float size = mUILib.getWidth(slot);
        // Rounds up, as two rewards share a row: five take three rows.
        int rows = (pack.Rewards.Length + 1) / 2;
        for (int i = 0; i < pack.Rewards.Length; i++)
        {
            float x = size * (i % 2) - size / 2, y = size / 2 - size * rows / 2 + size * (i / 2) - 2;
            createReward(mUILib.CreateImage(box, x, y, slot), pack.Rewards[i], size);
        }

        ImageClickButton buy = mUILib.createButton(box, 0, h / 2 - 10 - mUILib.getHeight(button) / 2, button, new IActionCell(this));
        mUILib.createFont(buy.Object, mText.T_Nap, 0, -1.5f, mUILib.tahoma_7_grey, 0x883729, 1);
    }

    static void createReward(UIImage slot, Reward reward, float size)
    {
        switch (reward.Type)
        {
            // An item without a template gets no icon, but its amount is still written.
            case ITEM when ManagerDataGame.getItemTemplate(reward.Id) is { } item:
                IconWatch.createIcon(slot, 0, 0, item.iconID);
                break;
            case XU:
                mUILib.CreateImage(slot, 0, 0, 20, 20, LoadData.sprIconXu);
                break;
            case YEN:
                mUILib.CreateImage(slot, 0, 0, 20, 20, LoadData.sprIconYen);
                break;
            case EXPERIENCE:
                mUILib.createFont(slot, "EXP", 0, 0, mUILib.TAHOMA_WHITE, 0x9A9788, 1);
                break;
            case GOLD:
                mUILib.CreateImage(slot, 0, 0, 20, 20, LoadData.sprIconVang);
                break;
        }
        mTextLib amount = mUILib.createFont(slot, GameCanvas.getMoneys(reward.Amount), 0, 0, mUILib.ROBOTO_BOLD_24, AMOUNT, AMOUNT_EDGE, 1);
        // Needs the measured text, so it follows createFont: the amount ends 3 short of the slot's
        // right edge, however long it is.
        amount.setPosition((size - amount.width) / 2 - 3, (size - amount.height) / 2 - 1.5f);
    }

    public override void performPopup(short idAction, short indexAction) => performAction(idAction, null);

    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction == CLOSE) close();
    }

    public override void close()
    {
        objBg?.Destroy();
        objBg = null;
        base.close();
    }

    class IActionCell(NapDauSDKPopup me) : IActionQor
    {
        /// <summary>
        /// The link is read at the click, so a button opens the latest linkNap, the same for all
        /// packs.
        /// </summary>
        public void performAction() => Net.OpenURL(me.linkNap);
    }
}
