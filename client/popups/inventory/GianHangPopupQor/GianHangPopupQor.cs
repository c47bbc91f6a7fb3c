using System.Numerics;

namespace Kessar;

/// <summary>The stall market: the goods of other players, one list at a time.</summary>
public partial class GianHangPopupQor : MapViewPopup
{
    public const int CLOSE = 0, BUY = 1, BACKGROUND = 2;
    public const int NONE = -1;

    const int MOST_BOUGHT = 1000, SORT_ORDERS = 3;

    public static GianHangPopupQor me;

    public static GianHangPopupQor gI() => me ??= new();

    /// <summary>Equipment or other items; kept from one opening to the next.</summary>
    public sbyte indexTab;
    public List<string> listNameGianHang = [];

    /// <summary>The chosen owner, and the one whose goods were last received.</summary>
    public int indexDaiLy = NONE;
    public string nameDaiLy = "";

    /// <summary>The item on the item panel.</summary>
    ItemGame itemChosen;

    /// <summary>The listing in the open question, and the price named there.</summary>
    (int id, int price)? asked;

    /// <summary>How the player has sorted the goods: by price, name or level.</summary>
    int order = NONE;

    /// <summary>The owner and the tab of the goods on view; null after the player has requested a list.</summary>
    (string, int)? listed;

    /// <summary>Requested lists that have not arrived yet.</summary>
    int listsAwaited;

    /// <summary>The current purchase takes all of a listing, and its owner may have nothing left.</summary>
    bool isLast;

    /// <summary>The owners were requested again: the answer must not open a market that has been closed.</summary>
    bool isRenewing;

    static ItemStandObj[] goods => MapScr.arrItemStands ?? [];

    ItemStandObj chosen => itemChosen == null ? null : Array.Find(goods, listing => listing.item == itemChosen);

    string owner => listNameGianHang.ElementAtOrDefault(indexDaiLy) ?? "";

    /// <summary>Opens the market with these owners. An open one keeps the chosen owner, if still in the list.</summary>
    public void open(List<string> owners)
    {
        bool isRenewal = isRenewing || objBg != null;
        isRenewing = false;
        if (isRenewal)
        {
            if (objBg != null) renewOwners(owners);
            return;
        }
        GlobalMessage.openWindow(() =>
        {
            listsAwaited = 0;
            MapScr.arrItemStands = null;
            MapScr.gI().openPopup(ItemGame.U_MUA_VAT_PHAM);
            listNameGianHang = owners;
            createOwners();
        });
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

    /// <summary>Requests the owners again while the market is open. The answer doesn't open it anew.</summary>
    void askOwners()
    {
        isRenewing = true;
        Service.gI().requestListNameGianHang();
    }

    /// <summary>Opens the market without a list of owners, and requests it.</summary>
    public void openUnnamed()
    {
        MapScr.gI().openPopup(ItemGame.U_MUA_VAT_PHAM);
        askOwners();
    }

    /// <summary>Shows the goods. An unrequested list opens the market; an answer for a closed window does not.</summary>
    public void showGoods()
    {
        bool wasAsked = listsAwaited > 0;
        if (wasAsked) listsAwaited--;
        if (objBg != null) followGoods();
        else if (!wasAsked) GlobalMessage.openWindow(openUnnamed);
    }

    public void refresh()
    {
        if (objBg == null) return;
        listsAwaited++;
        Service.gI().requestGianHang(owner, indexTab);
    }

    /// <summary>Reloads the list for the player: sorted as chosen, and without gaps for sold items.</summary>
    void askAnew()
    {
        listed = null;
        refresh();
    }

    public void clickTab(int index)
    {
        indexTab = (sbyte)index;
        tabs.select(index);
        frame.setTitle(mText.TAB_GIAN_HANG[index]);
        askAnew();
    }

    /// <summary>Chooses an owner by index, or the goods of all.</summary>
    public void clickListName(int index)
    {
        if (index == indexDaiLy && index != NONE) return;
        indexDaiLy = index;
        markOwner();
        askAnew();
    }

    /// <summary>Changes to the next way of sorting.</summary>
    public void sort()
    {
        order = (order + 1) % SORT_ORDERS;
        showAnew();
    }

    /// <summary>Sorts by highest price, name or highest level.</summary>
    void sortGoods()
    {
        ItemStandObj[] sorted = order switch
        {
            0 => [.. goods.OrderByDescending(listing => listing.price)],
            1 => [.. goods.OrderBy(listing => listing.item.template.name, StringComparer.InvariantCulture)],
            2 => [.. goods.OrderByDescending(listing => listing.item.template.level)],
            _ => goods,
        };
        if (MapScr.arrItemStands != null) MapScr.arrItemStands = sorted;
    }

    void choose(ItemGame item)
    {
        itemChosen = item;
        if (item == null) grid.select(-1);
        passOn(item);
    }

    public void clickCell(int index)
    {
        grid.select(index);
        choose(grid.selected < 0 ? null : grid[index].item);
        if (chosen is not { item: var item }) return;
        (MapScr.indexTitle, MapScr.indexSelect) = (1, Array.IndexOf(goods, chosen));
        if (item.hasDetails) updateItemInfo(item);
        else Service.gI().requestItemAuction(item.itemId, owner);
    }

    /// <summary>Requests the details of the next item, even while a purchase waits for its answer.</summary>
    void askAhead(ItemGame item)
    {
        if (item is { hasDetails: false }) Service.gI().requestItemAuction(item.itemId, owner, isShown: true);
    }

    public void clickButton(int type)
    {
        if (type == CLOSE) close();
        else if (type == BACKGROUND) choose(null);
        else if (chosen != null) askCount(chosen);
    }

    /// <summary>For questions: the price with the words "a piece".</summary>
    public static string priceOfOne(int price) => $"{GameCanvas.getMoneys(price)} {mText.xuThuong}{mText.moiCai}";

    void askCount(ItemStandObj listing)
    {
        string question = mText.BUY_ASK_1 + fullNameOf(listing.item) + mText.voiGia + priceOfOne(listing.price) + mText.cuoiCauHoi;
        GameCanvas.inputDlg.show(question, this, BUY, mText.ok, TFieldQor.INPUT_TYPE_NUMERIC, isFrame: true);
        GameCanvas.inputDlg.tfInput.setTextSub(mText.soLuong);
        asked = (listing.item.itemId, listing.price);
    }

    /// <summary>Whether the listing in the question is unchanged: the list may have been updated meanwhile.</summary>
    bool isStillOffered
    {
        get
        {
            if (chosen == null || asked != (chosen.item.itemId, chosen.price)) return false;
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
        Service.gI().buyItemAuction(chosen.item.itemId, (int)number);
        asked = null;
    }

    /// <summary>Requests the market for the player: the first answer of any kind opens it.</summary>
    public void ask()
    {
        isRenewing = false;
        Service.gI().requestListNameGianHang();
    }

    public override void close()
    {
        if (objBg == null) return;
        (listNameGianHang, textTime, textTimeBg, asked) = ([], null, null, null);
        base.close();
    }
}
