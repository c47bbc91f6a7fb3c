/*
 * Builds the trade window and keeps it in step with the trade. init measures the screen, creates
 * the offers and the bag, and ends with update, which copies the current state into them and can
 * be called again at any time. Clicks come back through performPopup to clickCell or
 * clickCellTrade, and both end in choose, which moves the frame and asks for the item's details.
 * updateItemInfo then shows those details, provided the same item is still chosen.
 */
using Kessar.Engine;

namespace Kessar;

// The two offers on the left, the bag on the right.
public partial class TradePopupQor
{
    /// <summary>From the bottom edge to the middle of the buttons, and from the middle of the bag to each of two.</summary>
    const float FOOT = 21, X_BUTTON = 37;

    public int columns = 5;
    public float hCell, hCellTrade, wRect, wInven, wTrade, hInven;

    public ItemGrid gridInven { get; private set; }
    public OfferPanel own { get; private set; }
    public OfferPanel partner { get; private set; }

    TextButton butTrade, butSelect, butCoins;
    mTextLib textWait;

    /// <summary>The item whose panel is open, or waits for its details.</summary>
    ItemGame itemChosen;

    float yButtons => hInven / 2 - FOOT;
    /// <summary>
    /// The window is centred on 0, so the middle of one half lies half the other's width away: with
    /// halves of 130 and 170 the left edge is -150 and the left middle -150 + 65 = -85.
    /// </summary>
    float xTrade => -wInven / 2;
    float xInven => wTrade / 2;

    public void init()
    {
        // Comes first, since everything created below takes its size from these fields.
        measure();
        (indexInven, itemChosen) = (-1, null);
        openCover("TradePopup").onTap(this, BACKGROUND);
        WindowFrame frame = WindowFrame.bare(objBg, 0, 0, wTrade + wInven, hInven, "objPopup");
        (WindowFrame left, WindowFrame right) = frame.addHalves(wTrade, "objPopupTrade", wInven, "objPopupInven");
        createOffers(left.body);
        createHanhTrang(right.body);
        frame.addTitle($"{mText.CHAR_ORDER[0]}: {PlainText.Of(nameGiaoDich)}", act(CLOSE));
        // Needs the grids, panels and buttons made above; it fills them and decides which buttons
        // are visible.
        update();
    }

    Action act(short idAction) => () => performPopup(idAction, 0);

    void measure()
    {
        const float AROUND_OFFERS = 50, TITLE_ROOM = 30, CLOSE_ROOM = 30, SMALLER = 4;

        hCell = hCellTrade = mUILib.getWidth(LoadData.sprBgCellIcon[0]);
        wTrade = OfferPanel.COLUMNS * hCell + 34;
        // Only the cells of the offers shrink, not those of the bag. With cells of 28 the offers
        // need 2 * 76 + 50 = 202, so on a screen lower than 232 they become 24 and the height 186.
        if (2 * OfferPanel.heightOf(hCell) + AROUND_OFFERS > GameCanvas.h - TITLE_ROOM) hCellTrade -= SMALLER;
        hInven = 2 * OfferPanel.heightOf(hCellTrade) + AROUND_OFFERS;
        // With cells of 28 the offers take 146 and five bag columns 200 with their margins, so a
        // screen narrower than 346 gets four columns.
        columns = wTrade + 5 * hCell + 30 + CLOSE_ROOM > GameCanvas.w ? 4 : 5;
        wRect = columns * hCell;
        wInven = wRect + 30;
        hPopupInfo = (int)hInven - 18;
    }

    void createOffers(UIObject side)
    {
        float top = 12 - hInven / 2, pitch = OfferPanel.heightOf(hCellTrade);
        // The coins are passed as a function, so that the panel can read the current amount rather
        // than the one at creation.
        own = new(side, top, hCellTrade, Char.itMe().name, () => xuGiaoDich, place => performPopup(OWN_CELL, (short)place));
        partner = new(side, top + pitch, hCellTrade, nameGiaoDich, () => xuGiaoDichOrder, place => performPopup(PARTNER_CELL, (short)place));
        butTrade = TextButton.ok(side, 0, yButtons, mText.LOCK1, act(TRADE));
        textWait = Label.middle(side, "", 0, yButtons, mUILib.TAHOMA_NEW, Colors.ink);
    }

    void createHanhTrang(UIObject side)
    {
        const float HEAD = 22;
        // Two boxes must fit side by side over the grid: for a width of 140 each gets 58 instead
        // of 70, and the right one ends flush with the grid.
        float wMoney = Math.Min(70, wRect / 2 - 12), xMoney = (wRect - wMoney) / 2;
        MoneyBox.xu(side, 8 - xMoney, HEAD - hInven / 2, wMoney);
        MoneyBox.yen(side, xMoney, HEAD - hInven / 2, wMoney);

        float top = HEAD + 12 - hInven / 2, bottom = yButtons - hBut / 2f - 4;
        gridInven = new ItemGrid(side, 0, (top + bottom) / 2, wRect, bottom - top, columns, (slot, _) => performPopup(BAG_CELL, (short)slot), "rectHanhTrang")
        {
            pitch = hCell,
        };
        butSelect = TextButton.ok(side, -X_BUTTON, yButtons, mText.select, act(SELECT));
        butCoins = TextButton.no(side, 0, yButtons, mText.chuyenXu, act(ASK_COINS));
    }

    /// <summary>Updates the window from the trade and the bag.</summary>
    public override void update()
    {
        // Comes before the test of objBg, because close may take the window down and nothing below
        // may run after that.
        if (isOfferBroken) close();
        if (objBg == null) return;
        gridInven.refresh(bag);
        own.follow(listItemGiaoDichMe, type_gd);
        partner.follow(listItemGiaoDichOrder, type_GiaoDichOrder);

        bool isEditing = type_gd == EDITING;
        // typeTab matters as well as the slot: indexInven keeps its value when a cell of an offer
        // is clicked.
        butSelect.obj.Active = isEditing && typeTab == T_BAG && itemInven != null;
        butCoins.obj.Active = isEditing;
        // Without its neighbour the coin button moves to the middle.
        mUILib.setPosition(butCoins.obj, butSelect.obj.Active ? X_BUTTON : 0, yButtons);
        butTrade.obj.Active = isEditing || mayAccept;
        butTrade.setCaption(isEditing ? mText.LOCK1 : mText.dongY);
        textWait.setText(whyWait);
        textWait.setPosition(0, yButtons);
    }

    /// <summary>The reason to wait, shown in place of the button; empty for none.</summary>
    string whyWait
    {
        get
        {
            // The states are ordered numbers, so this covers both a hero who has locked (1) while
            // the partner edits (0) and one who has accepted (2) while the partner has only locked
            // (1).
            bool isAhead = type_gd > type_GiaoDichOrder;
            if (isAhead) return mText.choDoiPhuong;
            // Counts down after both have locked; at 0 mayAccept turns true, the text empties and
            // the button takes its place.
            return areBothLocked && !mayAccept ? $"{mText.wait} {mText.count(secondsToThink, mText.SECOND)}" : "";
        }
    }

    public void clickCell(int index)
    {
        MySound.playClick();
        // Must be set before choose, whose update looks up itemInven by this index.
        indexInven = MapScr.indexSelect = index;
        MapScr.indexMenu = 1;
        choose(T_BAG, gridInven, index, ItemGame.U_BAG);
    }

    /// <summary>Selects a cell: type 0 in the hero's offer, 1 in the partner's.</summary>
    public void clickCellTrade(int type, int index)
    {
        // The hero's offered items are still items of the bag, so their details are requested as
        // such.
        if (type == 0) choose(T_TRADE, own.grid, index, ItemGame.U_BAG);
        else choose(T_TRADE, partner.grid, index, ItemGame.U_TRADE);
    }

    void choose(sbyte tab, ItemGrid grid, int index, int typeUI)
    {
        typeTab = tab;
        // Clears the other two grids, so that a single cell has the frame across all three.
        foreach (ItemGrid each in new[] { gridInven, own.grid, partner.grid }) each.select(each == grid ? index : -1);
        // Refreshes the cells before the item is read from one, so that the choice matches what is
        // shown.
        update();
        itemChosen = grid.selected < 0 ? null : grid[index].item;
        if (itemChosen == null) hideItemInfo();
        MapScr.gI().updateItemInfo(typeUI, itemChosen);
    }

    void dropChoice()
    {
        // Cleared so that details arriving later for this item no longer match and do not reopen
        // the panel.
        itemChosen = null;
        hideItemInfo();
    }

    /// <summary>Shows the panel over the half in which the item does not lie.</summary>
    public override void updateItemInfo(ItemGame item)
    {
        // Details can arrive after another cell was chosen or the window closed; those are
        // dropped.
        if (objBg == null || item != itemChosen) return;
        float x = typeTab == T_BAG ? xTrade : xInven;
        updateItemInfo(item, x, 0, null);
        mUILib.setPosition(objPopupInfo, x, 0);
    }
}
