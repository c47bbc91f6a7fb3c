/*
 * Lets the player pick an item from the bag, type a price and put the item on sale. init builds
 * the window and has to run before the other methods, as it creates tfPrice, grid and slot. update
 * keeps grid and slot in step with the bag and with taken[0]. A click in the grid sets itemChosen
 * and opens its details, whose button sends the item to the stand through MapScr. askToSell then
 * checks the input, and a confirmed question starts SALE_CONFIRM.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Puts one item of the bag on sale in the stall market.</summary>
public class BanVatPhamPopupQor : MapViewPopup
{
    public const int CLOSE = 0, SELL = 1, SELECT = 2, BACKGROUND = 3;

    const int COLUMNS = 5, FEWEST_ROWS = 6;
    const float W_INFO = 190, SLOT = 44;

    public static BanVatPhamPopupQor me;

    public static BanVatPhamPopupQor gI() => me ??= new();

    public readonly TakenItems taken = new(1);
    public TFieldQor tfPrice;

    /// <summary>The items that may be sold, in the bag's order.</summary>
    public readonly List<ItemGame> listItemUpdate = [];

    public ItemGrid grid { get; private set; }
    public ItemCell slot { get; private set; }

    /// <summary>
    /// Null while nothing is chosen. Apart from the reset in init, clickCell alone sets it, so that
    /// it follows the grid's selection.
    /// </summary>
    ItemGame itemChosen;
    float xPanel;

    /// <summary>The typed price of one piece; 0 if that is no price.</summary>
    public int price => GameCanvas.getAmount(tfPrice?.text ?? "") is { } typed && typed >= 0 && typed <= int.MaxValue ? (int)typed : 0;

    static bool canPayFee => Char.itMe().xu >= MapScr.SALE_FEE;

    public void init()
    {
        // The height stops at 245: a screen 260 high gives 230, one of 275 or more gives 245.
        // xPanel is the middle of the left half, because the whole frame is centred on 0, so the
        // details cover the offer and leave the grid free.
        float hCell = (int)mUILib.getWidth(LoadData.sprBgCellIcon[0]), wBag = COLUMNS * hCell + 30, h = Math.Min(245, GameCanvas.h - 30);
        (itemChosen, xPanel, wPopupInfo, hPopupInfo) = (null, -wBag / 2, (int)W_INFO - 18, (int)h - 18);

        openCover("BanVatPhamPopup").onTap(() => clickButton(BACKGROUND));
        WindowFrame frame = WindowFrame.bare(objBg, 0, 0, W_INFO + wBag, h, "objPopup");
        (WindowFrame left, WindowFrame right) = frame.addHalves(W_INFO, "objBgInfo", wBag, "objBag");
        createOffer(left.body, h);
        grid = new ItemGrid(right.body, 0, 0, COLUMNS * hCell, h - 30, COLUMNS, (index, _) => clickCell(index), "rectBag")
        {
            pitch = hCell, minCells = COLUMNS * FEWEST_ROWS, leavesGaps = true,
        };
        frame.addTitle(mText.sell, () => clickButton(CLOSE));
        // Fills the grid and the slot at once; it comes last because it uses both of them and
        // tfPrice.
        update();
    }

    void createOffer(UIObject side, float h)
    {
        const int WARNING = 0xD0281C;
        const float MARGIN = 14, FOOT = 21, RULES_TOP = 100;

        slot = new ItemCell(side, 0, 39 - h / 2, SLOT, spr: LoadData.sprBgItemChar[1]);
        slot.setCaption(MyFontLib.splitFontArrayTahoma(mText.ITEM_SELL, (int)SLOT + 10));
        tfPrice = new() { width = 100, height = 22, inputType = TFieldQor.INPUT_TYPE_NUMERIC, name = mText.MONEY_SELL, textSug = mText.MONEY_SELL };
        tfPrice.createUI(side, 0, 78 - h / 2);
        tfPrice.onSubmit = () => clickButton(SELL);
        tfPrice.focus();

        // Rules are 14 apart unless they would run into the button. With h = 245 there is room for
        // 111: seven rules keep 14, eight get 13.875.
        float pitch = Math.Min(14, (h - RULES_TOP - 2 * FOOT + 8) / mText.SaleInfo.Length);
        // The colour is chosen when the label is made, so the warning shows whether the fee could
        // be paid at opening; askToSell tests it again.
        for (int i = 0; i < mText.SaleInfo.Length; i++)
            Label.left(side, mText.SaleInfo[i], MARGIN - W_INFO / 2, RULES_TOP + i * pitch - h / 2, mUILib.TAHOMA_WHITE_SMALL,
                canPayFee ? Colors.inkMarket : WARNING, W_INFO - 2 * MARGIN);
        TextButton.ok(side, 0, h / 2 - FOOT, mText.BEGIN, () => clickButton(SELL));
    }

    /// <summary>Updates slot and grid from the bag.</summary>
    public override void update()
    {
        // Without an open window there is nothing to update.
        if (objBg == null) return;
        tfPrice.update();
        listItemUpdate.Clear();
        foreach (ItemGame item in bag)
            if (item is { isLock: false, isExpires: false }) listItemUpdate.Add(item);
        grid.refresh(listItemUpdate);
        slot.follow(taken[0]);
        // The chosen item may have left the bag, or become locked or expired; its details must
        // then close, or their button would act on an item no longer listed.
        if (itemChosen != null && !listItemUpdate.Contains(itemChosen)) clickCell(-1);
    }

    /// <summary>
    /// An index of -1 clears the choice. The selection is read back from the grid, and a cell
    /// without an item counts as no choice and hides the details.
    /// </summary>
    public void clickCell(int index)
    {
        grid.select(index);
        itemChosen = grid.selected < 0 ? null : grid[index].item;
        if (itemChosen == null)
        {
            hideItemInfo();
            return;
        }
        showItemInfo();
        // The panel is already open with what is known; the requested details reach it later
        // through updateItemInfo.
        if (!itemChosen.hasDetails) Service.gI().requestItemInfo(itemChosen.typeUI, itemChosen.indexUI, isShown: true);
    }

    void showItemInfo() => updateItemInfo(itemChosen, xPanel, 0, new Call(() => clickButton(SELECT)));

    /// <summary>Late details do not reopen a panel that the player has closed.</summary>
    public override void updateItemInfo(ItemGame item)
    {
        if (item == itemChosen && isItemInfoShown) showItemInfo();
    }

    public void clickButton(int type)
    {
        switch (type)
        {
            case CLOSE: leave(); break;
            case SELL: askToSell(); break;
            // Without a chosen item this case does not match, and the click does nothing.
            case SELECT when itemChosen != null:
                // The typed price was that of the previous item.
                if (taken[0] != null) tfPrice.setText("");
                // Must come before clickCell(-1), which sets itemChosen to null.
                MapScr.gI().doBagToStand(itemChosen.indexUI);
                clickCell(-1);
                tfPrice.focus();
                break;
            case BACKGROUND: hideItemInfo(); break;
        }
    }

    /// <summary>
    /// Needs an item in taken[0], which askToSell checks first. For a stack the typed price is that
    /// of one piece, so the question says so.
    /// </summary>
    string askedPrice => taken[0].quantity > 1 ? GianHangPopupQor.priceOfOne(price) : $"{GameCanvas.getMoneys(price)} {mText.xuThuong}";

    /// <summary>
    /// The first failed check decides the message: empty field, fee, empty slot, then price. A
    /// price of 0 covers a typed 0 as well as text that is no valid amount: 2147483647 still
    /// passes, 3000000000 does not.
    /// </summary>
    void askToSell()
    {
        tfPrice.update();
        if (tfPrice.text == "") GameCanvas.startOKDlg(mText.banChuaNhapTien);
        else if (!canPayFee) GameCanvas.startOKDlg(mText.banPhaiCoItNhat5kDeDang);
        else if (taken[0] == null) GameCanvas.startOKDlg(mText.chuaChonItem);
        else if (price == 0) GameCanvas.startOKDlg(mText.INVALID_NUM);
        else
        {
            string question = Prompt.about(fullNameOf(taken[0], taken[0].quantity), mText.SALE_ASK + askedPrice + mText.cuoiCauHoi);
            // An unsold item comes back.
            askToPart(taken[0], question, () => MapScr.gI().actionPerform(MapScr.SALE_CONFIRM, null), askToSell, isForEver: false);
        }
    }

    /// <summary>Called when the item has been listed.</summary>
    public void resetItemSell()
    {
        if (objBg != null) tfPrice.setText("");
    }
}
