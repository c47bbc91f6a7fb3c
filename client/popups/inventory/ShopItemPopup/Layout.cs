/*
 * Measures the window and builds its pieces, once for each opening. init calls measure first,
 * because every builder reads its sizes, then creates the frame, the shop or chest half and the
 * bag half, and at last fills the bag and empties the description. Places are counted from the
 * middle of the parent piece, with y growing downwards. isNpc adds the group tabs, and isChest
 * swaps tabs and purchases for money and sorting.
 */
using Kessar.Engine;

namespace Kessar;

// Sizes and pieces of the window.
public partial class ShopItemPopup
{
    const int COLUMNS = 5, TAB_GAP = 2;

    /// <summary>From a half's top edge to its strip or its money, and from its bottom edge to the middle of its buttons.</summary>
    const float HEAD = 10, FOOT = 20;

    /// <summary>From the middle of a half to each of two buttons.</summary>
    const float X_BUTTON = 37;

    /// <summary>The group tabs stand out further on the left than the close button on the right.</summary>
    const float X_WITH_GROUPS = 7;

    public int columns, hCell, wRect, hShopInfo;
    public float wAll, wPopup, hPopup, hRect, wTabCategory, hTabCategory;

    float wInven, wMoney;
    WindowFrame frame;
    UIObject objYen, objLuong;
    ScrollList listShopInfo;
    Interim interimShop;

    /// <summary>
    /// The middle of the left half: with wAll 300 and wPopup 140 it is -80, so that half reaches
    /// from -150 to -10.
    /// </summary>
    float xShop => (wPopup - wAll) / 2;
    float yButtons => hPopup / 2 - FOOT;

    /// <summary>Opens the window. For a shop, the shelf must be set before.</summary>
    public void init(bool isNPC)
    {
        // A window that is already open is left as it is, with its choices.
        if (objBg != null) return;
        (isNpc, indexItem, indexInven) = (isNPC, 0, -1);
        measure();

        openCover("ItemListPopup").onTap(this, BACKGROUND);
        frame = WindowFrame.bare(objBg, isNpc ? X_WITH_GROUPS : 0, 0, wAll, hPopup, "objPopup");
        if (isNpc) createGroups();
        (WindowFrame left, WindowFrame right) = frame.addHalves(wPopup, "objShop", wInven, "objPopupInven");
        createShopSide(left.body);
        createBagSide(right.body);
        frame.addTitle(isChest ? mText.ruong : mText.titleShop, act(CLOSE));
        createHanhTrang();
        // Needs the description list, the interim and both buttons, so it has to follow
        // createShopSide.
        hideShopInfo();
    }

    /// <summary>
    /// For controls without an index; grids and group tabs call performPopup themselves to pass
    /// theirs.
    /// </summary>
    Action act(short idAction) => () => performPopup(idAction, 0);

    /// <summary>
    /// Starts from the full layout, then shrinks it for a low screen and, separately, for a narrow
    /// one.
    /// </summary>
    void measure()
    {
        const float ROWS = 2.5f, ROWS_SHORT = 2.2f, WIDEST = 0.95f, NARROW = 0.8f;

        hCell = (int)mUILib.getWidth(LoadData.sprBgCellIcon[0]) - 2;
        (columns, wRect, wMoney) = (COLUMNS, COLUMNS * hCell, 70);
        (wPopup, wInven, hPopup) = (wRect + 25, wRect + 30, GameCanvas.h - 30);
        (hRect, hShopInfo) = (ROWS * hCell, 80);
        (wTabCategory, hTabCategory) = (mUILib.getWidth(LoadData.sprTab[2]), mUILib.getHeight(LoadData.sprTab[2]));

        // With tabs 20, grid 70, text 80 and buttons 20, the sum is 190: a height of 210 allows
        // 198 and is enough, while 190 allows only 178 and is short.
        bool isShort = hTabCategory + hRect + hShopInfo + hBut > hPopup - 12;
        if (isShort) (hShopInfo, wTabCategory, hTabCategory, hRect) = (65, 42, 15, ROWS_SHORT * hCell);
        // On a high screen the window stops at its contents plus 30, here 220.
        hPopup = Math.Min(hPopup, hTabCategory + hRect + hShopInfo + hBut + 30);

        bool isNarrow = (SideTabs.wTab + wPopup + wInven) / GameCanvas.w > WIDEST;
        if (isNarrow)
        {
            (columns, wInven, wMoney) = (COLUMNS - 1, wRect + 5, 60);
            // wInven was taken from the five-column width just before. With hCell 26 it is 135,
            // while wRect now drops to 104 and wPopup becomes 134.
            wRect = columns * hCell;
            (wPopup, hRect) = (wRect + 30, ROWS * hCell);
            (wTabCategory, hTabCategory) = (wTabCategory * NARROW, hTabCategory * NARROW);
        }
        // Comes last, since the narrow layout changes both halves.
        wAll = wPopup + wInven;
    }

    /// <summary>Creates the group tabs, which reach under the border of the shop's half.</summary>
    void createGroups()
    {
        SideTabs.Tab[] tabs = [.. mText.TAB_SHOP.Select((caption, group) => new SideTabs.Tab(caption, LoadData.sprIconShop[group]))];
        tabsGroup = new SideTabs(frame.body, 2 - wAll / 2, 15 - hPopup / 2, tabs, group => performPopup(GROUP_TAB, (short)group), TAB_GAP, isLeft: true);
        // Reads the shelf, which open() sets before it calls init.
        tabsGroup.select(shelf.group);
    }

    void createShopSide(UIObject side)
    {
        // With hPopup 220 and tabs 20 high, hHead is 25 and yHead is 10 + 12.5 - 110 = -87.5.
        float hHead = hTabCategory + 5, yHead = HEAD + hHead / 2 - hPopup / 2;
        if (isChest) createChestHead(side, yHead);
        else createStrip(side, yHead, hHead);

        // Half of each height separates two middles: -87.5 + (25 + 70) / 2 + 1 = -39.
        float yGrid = yHead + (hHead + hRect) / 2 + 1;
        gridShop = new ItemGrid(side, 0, yGrid, wRect, hRect, columns, (index, _) => performPopup(SHOP_CELL, (short)index), "rectShop")
        {
            pitch = hCell, sprCell = LoadData.sprBgCellIcon[0],
        };

        UIImage paper = mUILib.CreateImageSliced(side, 0, yGrid + (hRect + hShopInfo) / 2 + 3, wRect - 2, hShopInfo, LoadData.sprPopupChat[0]);
        paper.Name = "bgInforItem";
        listShopInfo = new ScrollList(paper, 0, 0, wRect, hShopInfo - 5, "objPopupShopInfo");
        // Takes clearShopInfo, not hideShopInfo, which would also drop itemChosen while its
        // details are awaited.
        interimShop = listShopInfo.obj.Add(new Interim(clearShopInfo));

        UIObject foot = mUILib.CreatePanel(side, 0, 0, 0, 0, "buttons");
        // They come back under the mouse when the bag's panel closes.
        foot.Add<Surface>();
        butLeft = TextButton.ok(foot, -X_BUTTON, yButtons, isChest ? mText.layRa : mText.buy, act(LEFT_BUTTON));
        butRight = TextButton.no(foot, X_BUTTON, yButtons, isChest ? mText.rutXu : mText.muaNhieu, act(RIGHT_BUTTON));
        // Chest items are described at once, without an interim, so their buttons need no guard.
        if (isChest) return;
        interimShop.guard(butLeft);
        interimShop.guard(butRight);
    }

    void createStrip(UIObject side, float y, float h)
    {
        tabsCate = new TabStrip(side, 0, y, wRect, h, "scrollTabCate", clickTabCate) { wTab = wTabCategory, hTab = hTabCategory, gap = TAB_GAP };
        tabsCate.list.obj.Add<Surface>();
        createTabCate(shelf.group);
    }

    void createChestHead(UIObject side, float y)
    {
        const float W_SORT = 50, H_SORT = 17;
        MoneyBox.xu(side, xMoneyLeft, y, wMoney, static () => Char.itMe().xuRuong).obj.Name = "objXuBox";
        TextButton.no(side, (wRect - W_SORT) / 2, y, mText.sapXep, act(SORT_CHEST), W_SORT, H_SORT).obj.Name = "sortChest";
    }

    /// <summary>The place of the left money box, whose coin stands out beyond its left end.</summary>
    float xMoneyLeft => (wMoney - wRect) / 2 + 8;

    void createBagSide(UIObject side)
    {
        const float H_BUTTON = 20, TAIL = 20;
        float hHead = hTabCategory + 5, yHead = HEAD + hHead / 2 - hPopup / 2, xRight = (wInven - wMoney) / 2 - 14;
        MoneyBox.xu(side, 8 - xRight, yHead, wMoney);
        objYen = MoneyBox.yen(side, xRight, yHead, wMoney).obj;
        objLuong = MoneyBox.gold(side, xRight, yHead, wMoney).obj;
        // Both boxes share one place. showShelf turns on one of them for a shop; in the chest both
        // stay hidden.
        objYen.Active = objLuong.Active = false;

        // The chest's grid ends 5 above the buttons, the shop's 12 above the lower edge: with
        // hPopup 220, at 75 and 98.
        float top = yHead + hHead / 2 + 1, bottom = isChest ? yButtons - H_BUTTON / 2 - 5 : hPopup / 2 - 12;
        gridInven = new ItemGrid(side, 0, (top + bottom) / 2, wRect, bottom - top, columns, (slot, _) => performPopup(BAG_CELL, (short)slot), "rectInven")
        {
            pitch = hCell, hasFullRows = false, tail = TAIL, onDelayed = isChest ? null : learnAhead,
        };
        if (!isChest) return;
        TextButton.ok(side, -X_BUTTON, yButtons, mText.catXu, act(ASK_COINS_IN), h: H_BUTTON);
        TextButton.no(side, X_BUTTON, yButtons, mText.sapXep, act(SORT_BAG), h: H_BUTTON).obj.Name = "sortBag";
    }
}
