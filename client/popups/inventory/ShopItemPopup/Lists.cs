namespace Kessar;

// The lists of goods, shown under their tabs. All but the store's are requested once in a session.
public partial class ShopItemPopup
{
    public static bool isPaintEliteShop => MapScr.mode == MapScr.Mode.EliteShop;

    /// <summary>Milliseconds for which a list of the store is valid: its offers may change with the day.</summary>
    const int STORE_LIST_LIFE = 60_000;

    /// <summary>The lists by container code.</summary>
    readonly Dictionary<int, ItemGame[]> lists = [];

    /// <summary>When each list was last requested or received.</summary>
    readonly Dictionary<int, long> times = [];

    /// <summary>The shelf that the tabs show; null in the chest and while the window is closed.</summary>
    Shelf shelf;

    /// <summary>The grid still shows the goods of the previous tab: none of them can be chosen.</summary>
    bool isListDue;

    /// <summary>Null until the list has arrived.</summary>
    public static ItemGame[] listOf(int typeUI) => gI().lists.GetValueOrDefault(typeUI);

    /// <summary>The item in a slot of the server's, which may differ from its index in the list.</summary>
    public static ItemGame itemOf(int typeUI, int slot) => Array.Find(listOf(typeUI) ?? [], item => item.indexUI == slot);

    /// <summary>Called at a change of character or server, which has other goods in the same slots.</summary>
    public static void forgetLists() => gI().lists.Clear();

    public static void openPopup(int typeUI)
    {
        if (typeUI == ItemGame.U_ELITES) openElite();
        else if (Shelf.of(typeUI) is { } wanted) gI().open(wanted, isNPC: false);
    }

    public void openShop() => open(Shelf.at(Shelf.POTIONS, 0), isNPC: true);

    void open(Shelf first, bool isNPC)
    {
        clearMapScreen();
        shelf = first;
        init(isNPC);
        showShelf(first);
    }

    static void openElite()
    {
        clearMapScreen();
        MapScr.startMode(MapScr.Mode.EliteShop);
        if (listOf(ItemGame.U_ELITES) == null) Service.gI().requestItem(ItemGame.U_ELITES);
    }

    static void clearMapScreen()
    {
        GameCanvas.endPopup();
        MapScr.indexMenu = MapScr.indexTitle = 0;
        MapScr.gI().right = null;
    }

    public void clickTabLeft(int index)
    {
        if (objBg == null || !isNpc || Shelf.at(index, 0) is not { } first) return;
        tabsGroup.select(index);
        createTabCate(index);
        showShelf(first);
    }

    /// <summary>The store's goods change, so its tabs request them every time.</summary>
    public void clickTabCate(int indexAc)
    {
        if (shelf == null || Shelf.at(indexTab, indexAc) is not { } next || next == shelf) return;
        showShelf(next, isAskedAnew: next.group == Shelf.STORE);
    }

    void createTabCate(int index)
    {
        indexTab = (sbyte)index;
        tabsCate.show(mText.TAB_SHOP_CATE[index]);
    }

    /// <summary>Until a requested list arrives, the grid shows the previous one, and the description stays for a moment.</summary>
    void showShelf(Shelf next, bool isAskedAnew = false)
    {
        shelf = next;
        hideItemInfo();
        selectTabCate(next.category);
        (objLuong.Active, objYen.Active) = (isPaintStore, !isPaintStore);
        if (!isAskedAnew && !isOutdated && listOf(next.code) is { } known)
        {
            refresh(known);
            return;
        }
        (isListDue, itemChosen) = (true, null);
        (MapScr.indexSelect, MapScr.indexMenu) = (0, next.category);
        interimShop.begin();
        askForList();
    }

    bool isOutdated => Shelf.of(shelf.code)?.group == Shelf.STORE && GameCanvas.getTime() - times.GetValueOrDefault(shelf.code) > STORE_LIST_LIFE;

    void askForList()
    {
        times[shelf.code] = GameCanvas.getTime();
        Service.gI().requestItem(shelf.code);
    }

    /// <summary>Selects a tab, and scrolls to its neighbours too, so that every tab can be reached by clicks.</summary>
    void selectTabCate(int index)
    {
        if (index > 0) tabsCate.list.view.Reveal(tabsCate[index - 1]);
        if (index < tabsCate.count - 1) tabsCate.list.view.Reveal(tabsCate[index + 1]);
        tabsCate.select(index);
        // Another tab may be under the mouse now.
        tabsCate.list.obj.Get<Surface>().appear();
    }

    public static void readDataItemShop(Message msg, int typeUI)
    {
        ReaderQor r = msg.reader();
        (int slot, short templateId)[] goods = new (int, short)[r.readByte()];
        for (int i = 0; i < goods.Length; i++) goods[i] = (r.readUnsignedByte(), r.readShort());

        List<ItemGame> known = [.. listOf(typeUI) ?? []];
        ItemGame[] list = Array.ConvertAll(goods, good => itemFor(known, typeUI, good.slot, good.templateId));
        ShopItemPopup shop = gI();
        (shop.lists[typeUI], shop.times[typeUI]) = (list, GameCanvas.getTime());
        if (Shelf.of(typeUI) == null) shop.leaveTabs(typeUI);
        if (!shows(typeUI)) return;
        if (shop.isListDue) shop.refresh(list);
        else shop.follow(list);
    }

    /// <summary>Shows goods without a tab as soon as they arrive.</summary>
    void leaveTabs(int code)
    {
        const int NO_TAB = -1;
        if (isChest || shows(code)) return;
        (shelf, isListDue) = (shelf with { code = code }, true);
        tabsCate.select(NO_TAB);
    }

    /// <summary>Returns the item's object from the previous list, even if its slot has changed. Its price may have changed too.</summary>
    static ItemGame itemFor(List<ItemGame> known, int typeUI, int slot, short templateId)
    {
        ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
        // An item may be sold for a week in one slot, and without a time limit in another.
        ItemGame item = known.FindAll(sold => sold.template == template).MinBy(sold => sold.indexUI != slot) ?? new() { typeUI = (sbyte)typeUI, template = template };
        known.Remove(item);
        item.indexUI = slot;
        item.forgetDetails();
        return item;
    }

    /// <summary>The item at the map screen's cursor in a list of goods.</summary>
    public static ItemGame getItemFocus(int typeUI) => listOf(typeUI)?.ElementAtOrDefault(MapScr.indexSelect);

    /// <summary>Shows the details of that item, or requests them first.</summary>
    public static void actView(int itemview)
    {
        ItemGame item = MapScr.isShowBox ? MapScr.gI().getItemFocus(ItemGame.U_RUONG) : getItemFocus(itemview);
        if (item?.template != null) MapScr.gI().updateItemInfo(item.typeUI, item);
    }
}
