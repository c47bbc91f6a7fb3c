using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>Sells packs of gold through the shop of the phone's system.</summary>
public class InappSDKPopup : AccountWindow, IActionListenerQor, IStoreListener
{
    const int CLOSE = 1, BUY = 2;

    // Codes in the answer to a chosen pack: a question follows; and, in place of the pack, a refusal.
    const sbyte QUESTION = 0, DECLINED = -1;

    // Packs beyond the last picture show the last one again.
    const int PICTURES = 8;

    const int W_TRACK = 120;

    const int AMOUNT = 0x7B3E39, PRICE = 0xFFFFFF;

    public static InappSDKPopup me;

    public static InappSDKPopup gI() => me ??= new();

    /// <summary>The packs from the server: gold, price, and the shop's name for the pack.</summary>
    public static int[] PRICE_VANG;
    public static string[] PRICE_DOLA, PRODUCT_ID;

    public int w = 250, h = 160, wRect, hRect;
    public ScrollView scroll;
    UIObject objTrack, objThumb;
    float wThumb;

    /// <summary>The shop, once it is open.</summary>
    public IStoreController m_StoreController;

    public void init()
    {
        (wRect, hRect) = (w - 4, h - 20);
        objBg?.Destroy();
        createBG();
        objPopup = createFrame(objBg, 0, w, h);
        scroll = mUILib.createPannelScroll(objPopup, 0, 0, wRect, hRect, "rect", false);
        createClose(objPopup, w, h, CLOSE);
        if (PRICE_VANG != null) refreshList();
        else ServiceSDK.gI().doRequestInapp();
        createXinCho();
        show();
    }

    public static void onMsgListInapp(Message msg)
    {
        ReaderQor r = msg.reader();
        var packs = new (int Gold, string Price, string Product)[Math.Max((sbyte)0, r.readByte())];
        for (int i = 0; i < packs.Length; i++) packs[i] = (r.readInt(), r.readUTF(), r.readUTF());
        (PRICE_VANG, PRICE_DOLA, PRODUCT_ID) = ([.. packs.Select(p => p.Gold)], [.. packs.Select(p => p.Price)], [.. packs.Select(p => p.Product)]);
        if (gI().objBg != null) gI().refreshList();
    }

    void refreshList()
    {
        PhoneSide.store.initialize(PRODUCT_ID, this);
        scroll.Content?.Destroy();
        objTrack?.Destroy();
        if (PRICE_VANG.Length == 0) return;

        Sprite first = Resources.Sprite("sdk/InApp/Pack_1");
        int n = PRICE_VANG.Length, pitch = (int)mUILib.getWidth(first) + 4, height = (int)mUILib.getHeight(first);
        UIObject list = mUILib.CreatePanel(scroll.Object, (n * pitch - wRect) / 2f, 0, n * pitch, height, "list");
        scroll.Content = list;
        for (int i = 0; i < n; i++) createPack(list, (pitch - n * pitch) / 2f + i * pitch, pitch, height, i);
        createTrack(n * pitch);
    }

    void createPack(UIObject list, float x, int pitch, int height, int i)
    {
        Sprite face = Resources.Sprite("sdk/InApp/Pack_" + Math.Min(i + 1, PICTURES)), gold = Resources.Sprite("sdk/InApp/Pack_icnGold");
        DisplayObject pack = mUILib.createButtonSlided(list, x, 0, pitch - 6, height - 6, face, new IActionCell(this, i)).Object;
        mTextLib amount = mUILib.createFont(pack, PRICE_VANG[i].ToString(CultureInfo.InvariantCulture), 0, 0, mUILib.tahoma_7_grey, AMOUNT, 1);
        amount.setPosition(-1 - mUILib.getWidth(gold) / 2, 12.5f);
        mUILib.CreateImage(pack, amount.width / 2 + 1, 12.5f, gold);
        mUILib.createFont(pack, PRICE_DOLA[i] + "$", 0, height / 2f - 13, mUILib.tahoma_7_grey, PRICE, 1);
    }

    // A bar below the packs shows that there are more than the view holds.
    void createTrack(int wList)
    {
        if (wList <= wRect) return;
        objTrack = mUILib.createImageColor(objPopup, 0, hRect / 2 + 2, W_TRACK, 2, mUILib.getColor(0xE6D2A8));
        wThumb = (float)W_TRACK * wRect / wList;
        objThumb = mUILib.createImageColor(objTrack, 0, 0, wThumb, 2, mUILib.getColor(AMOUNT));
    }

    public override void update()
    {
        if (objThumb != null) mUILib.setPosition(objThumb, (scroll.Position - 0.5f) * (W_TRACK - wThumb), 0);
        base.update();
    }

    /// <summary>The server decides whether the pack may be bought.</summary>
    public void clickCell(int index)
    {
        if (!isStoreOpen()) return;
        setLoadding(true);
        ServiceSDK.gI().requestInappOk(0, index);
    }

    bool isStoreOpen()
    {
        if (m_StoreController == null) GameCanvas.startOKDlg(mText.T_KhongCoCuaHang);
        return m_StoreController != null;
    }

    public void onRequestInAppOk(Message m)
    {
        sbyte answer = m.reader().readByte();
        sbyte pack = m.reader().readByte();
        if (pack == DECLINED) setLoadding(false);
        else if (answer == QUESTION) askToBuy(m.reader().readUTF(), pack);
    }

    // Asks before a purchase, if the store is still open.
    void askToBuy(string question, sbyte pack)
    {
        if (objBg == null) return;
        setLoadding(false);
        GameCanvas.startY_NDlg(question, this, BUY, new mObjectQor(pack), 0, null);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction == CLOSE) close();
    }

    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction == CLOSE) close();
        else if (idAction == BUY && isStoreOpen())
        {
            setLoadding(true);
            m_StoreController.buy(PRODUCT_ID[p.iValue]);
        }
    }

    public void OnInitialized(IStoreController controller) => m_StoreController = controller;

    public void OnInitializeFailed(string reason) => Out.printLine("OnInitializeFailed: " + reason);

    /// <summary>The purchase is complete when the receipt has been sent. Until then it stays pending, and the shop reports it again.</summary>
    public void ProcessPurchase(string product, string receipt)
    {
        if (Session_ME.gI().connected) ServiceSDK.gI().sendInApp(receipt, product, () => m_StoreController.confirm(product));
        else setLoadding(false);
    }

    public void OnPurchaseFailed(string product, string reason)
    {
        Out.printLine($"OnPurchaseFailed: {product} {reason}");
        setLoadding(false);
    }

    class IActionCell(InappSDKPopup me, int index) : IActionQor
    {
        public void performAction() => me.clickCell(index);
    }
}
