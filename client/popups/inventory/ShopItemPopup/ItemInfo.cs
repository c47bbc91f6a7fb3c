namespace Kessar;

// The two panels that describe an item: one under the goods, and one for the bag that floats over them.
// Goods are described once their details are known; the hero's own items at once, and the details follow.
public partial class ShopItemPopup
{
    const int W_BAG_ROWS = 140, W_SALE = 55;
    const float X_SALE = 32;

    TextButton butSale, butSaleMany;

    /// <summary>Called when an item of that container has its details. Each panel shows the item that is chosen by now.</summary>
    public void updateItemListInfo(int typeUI)
    {
        if (objBg == null) return;
        if (typeUI != ItemGame.U_BAG) showShopInfo();
        else if (itemInven != null && itemInven == MapScr.gI().itemFocus) showInvenInfo();
    }

    /// <summary>Updates the panel of an item in the bag, unless the player has closed it.</summary>
    public void followDetails()
    {
        if (isItemInfoShown) showInvenInfo();
    }

    void showShopInfo()
    {
        bool isKnown = itemChosen != null && (isChest || itemChosen.hasDetails);
        if (!isKnown) return;
        interimShop.end();
        listShopInfo.obj.Active = true;
        showShopButtons();
        int yLast = writeRows(itemChosen, wRect);
        if (isFromShop(itemChosen)) keepPriceInSight();
        InfoRows.show(listShopInfo, itemChosen, listText, yLast);
    }

    /// <summary>Repeats a price below the panel's edge, or under the mark of further rows there, beside the lock row, so that it is visible without scrolling.</summary>
    void keepPriceInSight()
    {
        const int HALF_ROW = 5;
        TextInfo price = listText.Find(row => row.isFollow);
        if (price == null || Math.Min(yPaint, price.y + listShopInfo.view.Rim) + HALF_ROW <= listShopInfo.h) return;
        listText.Add(new TextInfo(price.text.Trim(), price.font, NAME_LISTED, 0, wRect / 2 - xSub0, listText[1].y, false, TextInfo.RIGHT));
    }

    void hideShopInfo()
    {
        itemChosen = null;
        interimShop.end();
        clearShopInfo();
    }

    void clearShopInfo()
    {
        listShopInfo.obj.Active = false;
        showShopButtons();
    }

    /// <summary>Shows the buttons for the chosen goods, unless an item of the bag is described. Coins can always be taken out of the chest.</summary>
    void showShopButtons()
    {
        butLeft.obj.Active = itemChosen != null && !isItemInfoShown;
        butRight.obj.Active = isChest || butLeft.obj.Active;
    }

    void showInvenInfo()
    {
        if (objPopupInfo == null) createInvenInfo();
        bool isStack = !isChest && itemInven.quantity > 1;
        butSaleMany.obj.Active = isStack;
        mUILib.setPosition(butSale.obj, isStack ? -X_SALE : 0, (hPopupInfo - InfoPanel.FOOT) / 2f);
        objListPopupInfo = panelInfo.show(itemInven, listText, writeRows(itemInven, W_BAG_ROWS));
        showShopButtons();
    }

    public override bool hideItemInfo()
    {
        bool wasOpen = base.hideItemInfo();
        if (wasOpen) showShopButtons();
        return wasOpen;
    }

    void createInvenInfo()
    {
        float yAboveButtons = yButtons - (hBut + hPopupInfo) / 2f - 2;
        panelInfo = new InfoPanel(frame.obj, xShop, yAboveButtons, wPopupInfo, hPopupInfo, W_BAG_ROWS, "objPopupInfo");
        objPopupInfo = panelInfo.obj;
        butSale = panelInfo.addButton(0, isChest ? mText.catVao : mText.sale, act(BAG_LEFT_BUTTON), W_SALE);
        butSaleMany = panelInfo.addButton(X_SALE, mText.banNhieu, act(BAG_RIGHT_BUTTON), W_SALE);
    }

    /// <summary>Fills <c>listText</c> with what is known of the item; returns the place of the last row.</summary>
    int writeRows(ItemGame item, int wRows)
    {
        listText.Clear();
        (xSub0, wRectPopupInfo, yPaint) = (8, wRows, 0);
        addRows(item);
        return yPaint;
    }
}
