using Kessar.Engine;

namespace Kessar;

// The owners on the left, where the item panel opens too, and the goods on the right.
public partial class GianHangPopupQor
{
    const int COLUMNS = 5, FEWEST_ROWS = 6, FIRST_TAB_ICON = 25;
    const float W_OWNERS = 164, H_NAME = 20, W_SORT = 50, H_SORT = 17;

    /// <summary>The listing in the item panel, and the two rows of its remaining time.</summary>
    public ItemStandObj itemInfo;
    public TextInfo textTime, textTimeBg;

    public ItemGrid grid { get; private set; }

    WindowFrame frame;
    SideTabs tabs;
    ScrollList listOwners;
    float xPanel;

    public void init()
    {
        if (objBg != null) return;
        float hCell = (int)mUILib.getWidth(LoadData.sprBgCellIcon[0]), wGH = COLUMNS * hCell + 30, h = Math.Min(245, GameCanvas.h - 30);
        float w = W_OWNERS + wGH, x = -SideTabs.wTab / 2, wOwner = W_OWNERS - 26, yHead = 20 - h / 2;
        (indexDaiLy, order, xPanel, hPopupInfo) = (NONE, NONE, x - wGH / 2, (int)h - 18);

        openCover("GianHangPopup").onTap(() => clickButton(BACKGROUND));
        frame = WindowFrame.bare(objBg, x, 0, w, h, "objPopup");
        tabs = new SideTabs(frame.body, w / 2 - 2, 15 - h / 2,
            [.. mText.TAB_GIAN_HANG.Select((caption, tab) => new SideTabs.Tab(caption, LoadData.SprIconTab[FIRST_TAB_ICON + tab]))], clickTab);

        (WindowFrame left, WindowFrame right) = frame.addHalves(W_OWNERS, "objDaiLy", wGH, "objGH");
        // No button lies here, since "Buy" appears and disappears at this place.
        Label.left(left.body, mText.NGUOI_BAN, -wOwner / 2, yHead, mUILib.TAHOMA_NEW, Colors.inkMarket, wOwner - W_SORT);
        TextButton.no(left.body, (wOwner - W_SORT) / 2, yHead, mText.sapXep, sort, W_SORT, H_SORT);
        listOwners = new(left.body, 0, -3, wOwner, h - 66, "rectDaiLy") { pitch = H_NAME + 2, wRow = wOwner, hRow = H_NAME };

        grid = new ItemGrid(right.body, 0, 0, COLUMNS * hCell, h - 30, COLUMNS, (index, _) => clickCell(index), "rectGH")
        {
            pitch = hCell, minCells = COLUMNS * FEWEST_ROWS, leavesGaps = true, onDelayed = askAhead,
        };
        frame.addTitle("", () => clickButton(CLOSE));
        createOwners();
        showAnew();
        clickTab(indexTab);
    }

    void createOwners()
    {
        listOwners.showRows([rowOf("", mText.ALL), .. listNameGianHang.Select(name => rowOf(name, PlainText.Of(name)))], "");
        markOwner();
    }

    /// <summary>Marks the chosen owner. A name may be in the list twice.</summary>
    void markOwner() => listOwners.select(ScrollList.tellApart(["", .. listNameGianHang]).ElementAt(indexDaiLy + 1));

    Row rowOf(string name, string caption) => new(name, null,
        row => Label.middle(row, caption, 0, 0, mUILib.TAHOMA_NEW, Colors.inkMarket, listOwners.w - 10),
        key => clickListName(listOwners.slotOf(key) - 1));

    /// <summary>Shows another list, or another order.</summary>
    void showAnew()
    {
        choose(null);
        sortGoods();
        grid.show(things);
    }

    /// <summary>Updates the goods. What is still on sale stays chosen and, in the same list, in its place.</summary>
    void followGoods()
    {
        (string, int) now = (nameDaiLy, MapScr.indexMenu);
        sortGoods();
        if (now == listed) grid.refresh(things);
        else
        {
            listed = now;
            grid.show(things);
            grid.select(Array.IndexOf(things, itemChosen));
        }
        if (chosen == null) choose(null);
        else if (itemChosen.hasDetails && isItemInfoShown) updateItemInfo(itemChosen);
    }

    ItemGame[] things => Array.ConvertAll(goods, listing => listing.item);

    /// <summary>Shows the details of the chosen item; those of others are only stored.</summary>
    public override void updateItemInfo(ItemGame item)
    {
        if (objBg == null || chosen?.item != item) return;
        itemInfo = chosen;
        listText.Clear();
        (yPaint, xSub0, wRectPopupInfo) = (0, 8, wPopupInfo);
        addOffer(item);
        updateItemInfo(item, xPanel, 0, new Call(() => clickButton(BUY)));
    }

    void addOffer(ItemGame item)
    {
        addName(item);
        addCell(item);
        addStars(item);
        yPaint += 18;
        if (itemInfo.count > 1) addPair(mText.soLuong + ": ", PLAIN, $"{itemInfo.count}", SALE_PRICE);
        addPriceOfOne();
        addPair(mText.timeRemainItemBan, PLAIN, timeLeft, SALE_PRICE);
        (textTimeBg, textTime) = (listText[^2], listText[^1]);
        yPaint += 3;
    }

    /// <summary>Adds the price of one piece. A long one gets a line of its own.</summary>
    void addPriceOfOne()
    {
        string price = $"{GameCanvas.getMoneys(itemInfo.price)} {mText.XU}{mText.moiCai}";
        if (MyFontLib.getWidthTahoma(mText.PRICE_BUY + price) <= wRectPopupInfo - 20) addPair(mText.PRICE_BUY, PLAIN, price, SALE_PRICE);
        else
        {
            addLine(mText.PRICE_BUY);
            addLine(price, mUILib.TAHOMA_NEW, SALE_PRICE);
        }
    }

    string timeLeft => GameCanvas.getTextTime(Math.Max(0, (long)itemInfo.timeEnd + itemInfo.timeStart - GameCanvas.getTimeSecond()));

    public override void update()
    {
        if (objBg == null || textTime?.mText == null) return;
        textTime.mText.setText(timeLeft);
        textTime.mText.setLeft(textTimeBg.x + textTimeBg.w, textTime.mText.y);
    }
}
