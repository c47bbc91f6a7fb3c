using System.Numerics;

namespace Kessar;

/// <summary>The stall market: what players have put on sale, one list at a time.</summary>
public partial class GianHangPopupQor : MapViewPopup
{
    public const int CLOSE = 0, BUY = 1, BACKGROUND = 2;
    public const int NONE = -1;

    const int MOST_BOUGHT = 1000, SORT_ORDERS = 3;

    public static GianHangPopupQor me;

    public static GianHangPopupQor gI() => me ??= new();

    /// <summary>Equipment or other things; kept from one visit to the next.</summary>
    public sbyte indexTab;
    public List<string> listNameGianHang = [];

    /// <summary>The owner who is chosen, and the one whose goods have come.</summary>
    public int indexDaiLy = NONE;
    public string nameDaiLy = "";
    public int indexCell = NONE;

    /// <summary>The listing that the open question is about.</summary>
    public int itemIdClick = NONE;

    /// <summary>The next sorting: by price, name or level.</summary>
    public sbyte indexSort;

    /// <summary>Lists that have been asked for and have not come.</summary>
    int listsAwaited;

    /// <summary>The purchase under way takes all of a listing, and its owner may have nothing left.</summary>
    bool isLast;

    /// <summary>The owners have been asked for again: their answer opens no market that has been closed.</summary>
    bool isRenewing;

    static ItemStandObj[] goods => MapScr.arrItemStands ?? [];

    ItemStandObj chosen => goods.ElementAtOrDefault(indexCell);

    string owner => listNameGianHang.ElementAtOrDefault(indexDaiLy) ?? "";

    /// <summary>The server has named the stalls' owners. An open market keeps the chosen one, if he still sells.</summary>
    public void open(List<string> owners)
    {
        bool isRenewal = isRenewing || objBg != null;
        isRenewing = false;
        if (isRenewal)
        {
            if (objBg != null) renewOwners(owners);
            return;
        }
        if (GlobalMessage.isInWindow) return;
        listsAwaited = 0;
        MapScr.arrItemStands = null;
        MapScr.gI().openPopup(ItemGame.U_MUA_VAT_PHAM);
        listNameGianHang = owners;
        createOwners();
    }

    void renewOwners(List<string> owners)
    {
        string before = owner;
        listNameGianHang = owners;
        indexDaiLy = owners.IndexOf(before);
        createOwners();
        if (owner != before) refresh();
    }

    public void onBought()
    {
        refresh();
        if (isLast && objBg != null) askOwners();
    }

    /// <summary>Asks for the owners again while the market is open. The answer does not open it anew.</summary>
    void askOwners()
    {
        isRenewing = true;
        Service.gI().requestListNameGianHang();
    }

    /// <summary>The server may open the market without a word about the owners.</summary>
    public void openUnnamed()
    {
        MapScr.gI().openPopup(ItemGame.U_MUA_VAT_PHAM);
        askOwners();
    }

    /// <summary>A list that comes unasked opens the market; the answer to a window that has closed does not.</summary>
    public void showGoods()
    {
        bool wasAsked = listsAwaited > 0;
        if (wasAsked) listsAwaited--;
        if (objBg != null) createGianHang();
        else if (!wasAsked) GlobalMessage.openWindow(openUnnamed);
    }

    public void refresh()
    {
        if (objBg == null) return;
        itemIdClick = NONE;
        listsAwaited++;
        Service.gI().requestGianHang(owner, indexTab);
    }

    public void clickTab(int index)
    {
        indexTab = (sbyte)index;
        tabs.select(index);
        frame.setTitle(mText.titleGianHang[index]);
        refresh();
    }

    /// <summary>An owner's place in the list, or none for the goods of all.</summary>
    public void clickListName(int index)
    {
        if (index == indexDaiLy && index != NONE) return;
        indexDaiLy = index;
        listOwners.select(index + 1);
        refresh();
    }

    /// <summary>Dearest first, then by name, then the highest level first.</summary>
    public void sort()
    {
        if (MapScr.arrItemStands == null) return;
        MapScr.arrItemStands = indexSort switch
        {
            0 => [.. goods.OrderByDescending(listing => listing.price)],
            1 => [.. goods.OrderBy(listing => listing.item.template.name, StringComparer.InvariantCulture)],
            _ => [.. goods.OrderByDescending(listing => listing.item.template.level)],
        };
        indexSort = (sbyte)((indexSort + 1) % SORT_ORDERS);
        createGianHang();
    }

    public void clickCell(int index)
    {
        grid.select(index);
        indexCell = index;
        passOn(chosen?.item);
        if (chosen is not { item: var item }) return;
        (MapScr.indexTitle, MapScr.indexSelect) = (1, index);
        if (item.expires != 0) updateItemInfo(item);
        else Service.gI().requestItemAuction(item.itemId, owner);
    }

    public void clickButton(int type)
    {
        if (type == CLOSE) close();
        else if (type == BACKGROUND) hideItemInfo();
        else if (chosen != null) askCount(chosen);
    }

    /// <summary>For questions: the price with the words "a piece".</summary>
    public static string priceOfOne(int price) => $"{GameCanvas.getMoneys(price)} {mText.xuThuong}{mText.moiCai}";

    void askCount(ItemStandObj listing)
    {
        string question = mText.BUY_ASK_1 + listing.item.template.name + mText.voiGia + priceOfOne(listing.price) + mText.cuoiCauHoi;
        GameCanvas.inputDlg.show(question, this, BUY, mText.ok, TFieldQor.INPUT_TYPE_NUMERIC, isFrame: true);
        GameCanvas.inputDlg.tfInput.setTextSub(mText.soLuong);
        itemIdClick = listing.item.itemId;
    }

    /// <summary>The list may have changed under the question.</summary>
    bool isStillOffered
    {
        get
        {
            if (chosen == null || chosen.item.itemId != itemIdClick) return false;
            bool namesSeller = nameDaiLy != "" && chosen.count == null;
            return !namesSeller || chosen.seller == nameDaiLy;
        }
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction != BUY) return;
        if (!isStillOffered)
        {
            GameCanvas.startOKDlg(mText.choiceChanged);
            return;
        }
        // An empty field means one, if there is only one.
        bool isOnlyOne = chosen.item.quantity == 1 && GameCanvas.inputDlg.tfInput.text == "";
        BigInteger? typed = isOnlyOne ? 1 : GameCanvas.inputDlg.takeAmount();
        if (typed is not { } number) return;
        if (number > MOST_BOUGHT)
        {
            GameCanvas.startOKDlg(mText.muaToiDa1000);
            return;
        }
        isLast = number == chosen.item.quantity;
        Service.gI().buyItemAuction(itemIdClick, (int)number);
        itemIdClick = NONE;
    }

    /// <summary>The player asks for the market himself: whatever answer comes first opens it.</summary>
    public void ask()
    {
        isRenewing = false;
        Service.gI().requestListNameGianHang();
    }

    public override void close()
    {
        if (objBg == null) return;
        (listNameGianHang, textTime, textTimeBg, itemIdClick) = ([], null, null, NONE);
        base.close();
    }
}
