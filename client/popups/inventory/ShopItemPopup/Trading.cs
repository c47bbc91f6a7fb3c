/*
 * Sends the hero's purchases and sales to the server and asks the player for what is needed first.
 * A purchase goes out at once for one unit, or through actionBuy, which asks for a count that
 * doActionBuy reads back from the input dialog. A sale starts in sellItem, may pass through
 * doActionSaleOk for a count, is confirmed in askToSell and leaves through sendSale.
 */
namespace Kessar;

// Buying and selling. The server checks money and room.
public partial class ShopItemPopup
{
    const int MOST_BOUGHT = 30000;

    /// <summary>The answer to a sale can hold no higher count.</summary>
    const int MOST_SOLD = ushort.MaxValue;

    ItemGame itemBought;
    readonly ClickGuard buying = new();

    /// <summary>With gold, a double click buys only one; with silver and coins every click counts.</summary>
    bool isSecondClick => itemChosen.buyGold > 0 && itemChosen == itemBought && buying.isHolding;

    void buyItem()
    {
        // Tested before the guard is renewed below, so an ignored click does not extend the hold.
        if (itemChosen == null || isSecondClick) return;
        itemBought = itemChosen;
        buying.hold();
        Service.gI().buyItem(itemChosen.typeUI, itemChosen.indexUI, 1);
    }

    void actionBuy(ItemGame item)
    {
        // Set even for null, which clears the item of an earlier question.
        itemAsked = item;
        if (item != null) askNumber(mText.INPUT_QUANTITY, PURCHASE_TYPED);
    }

    void doActionBuy(ItemGame item)
    {
        // Without a usable amount in the dialog nothing is sent and no message appears.
        if (item == null || GameCanvas.inputDlg.takeAmount() is not { } count) return;
        if (count > MOST_BOUGHT) GameCanvas.startOKDlg(mText.muaQuaNhieu);
        else Service.gI().buyItem(item.typeUI, item.indexUI, (int)count);
    }

    void sellItem(ItemGame item)
    {
        itemAsked = item;
        if (item == null) return;
        // Upgraded equipment is refused first; a single unit skips the count and goes straight to
        // the confirmation.
        if (item.isTypeBody() && item.upgrade > 0)
            GameCanvas.msgdlg.setInfo(mText.NOT_SALE_UPGRADE, null, new CommandGame(mText.CLOSE, this, SALE_REFUSED), null);
        else if (item.quantity > 1) askNumber(mText.INPUT_QUANTITY, SALE_TYPED);
        else askToSell(item, 1);
    }

    void askToSell(ItemGame item, int count)
    {
        string question = item.isHaveGem() ? mText.SALEITEMGEM : mText.CONFIRMSALEITEM;
        askToPart(item, Prompt.about(fullNameOf(item, count), question), () => sendSale(item, count), () => askToSell(item, count));
    }

    void doActionSaleOk(ItemGame item)
    {
        if (item == null || GameCanvas.inputDlg.takeAmount() is not { } count) return;
        // Both limits apply: 70000 out of a stack of 80000 passes here but fails the next test, as
        // 70000 > 65535.
        if (count > item.quantity)
        {
            GameCanvas.startOKDlg(mText.NOT_ENOUGH_QUANTITY);
            return;
        }
        if (count > MOST_SOLD)
        {
            GameCanvas.startOKDlg(mText.banQuaNhieu);
            return;
        }
        askToSell(item, (int)count);
    }

    /// <summary>Sells the item, unless the slot holds less by now, or something else.</summary>
    void sendSale(ItemGame item, int count)
    {
        if (objBg == null) return;
        // The bag can change while the question is open: a sale of 5 is refused if 3 are left.
        bool isThere = Char.itMe().hasInBag(item) && item.quantity >= count;
        if (isThere) Service.gI().sellItem(item.indexUI, count);
        else GameCanvas.startOKDlg(mText.NOT_ENOUGH_QUANTITY);
    }
}
