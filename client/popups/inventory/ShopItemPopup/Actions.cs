/*
 * Turns the number codes sent by buttons, grids, tabs and dialogs into calls of the window's
 * methods. All of them arrive in performPopup, with the cell or group in indexAc where one is
 * needed. The chest and the shop share button codes, and isChest decides what these mean. A typed
 * number comes back the same way: askNumber hands the dialog this window and the code to send.
 */
namespace Kessar;

// The actions of the controls, and of the answers to the window's questions.
public partial class ShopItemPopup
{
    /// <summary>
    /// The codes share one switch, so each must differ; 2, 5 and 13 have no case and do nothing.
    /// </summary>
    public const short SALE_REFUSED = 0, SALE_TYPED = 1, PURCHASE_TYPED = 3, COINS_OUT_TYPED = 4, COINS_IN_TYPED = 6,
        BACKGROUND = 7, CLOSE = 8, GROUP_TAB = 9, ASK_COINS_IN = 10, SORT_BAG = 11, SORT_CHEST = 12,
        BAG_CELL = 14, SHOP_CELL = 15, LEFT_BUTTON = 16, RIGHT_BUTTON = 17, BAG_LEFT_BUTTON = 18, BAG_RIGHT_BUTTON = 19;

    /// <summary>The item of the open question.</summary>
    ItemGame itemAsked;

    public override void performPopup(short idAction, short indexAc)
    {
        // An answer may come when no window is open; it is dropped here.
        if (objBg == null) return;
        switch (idAction)
        {
            case SALE_REFUSED: MapScr.gI().updateCommandForUI(); break;
            case SALE_TYPED: doActionSaleOk(itemAsked); break;
            case PURCHASE_TYPED: doActionBuy(itemAsked); break;
            case COINS_OUT_TYPED: actCoinOut(); break;
            case COINS_IN_TYPED: actCoinIn(); break;
            case BACKGROUND: hideItemInfo(); break;
            case CLOSE: close(); break;
            case GROUP_TAB: clickTabLeft(indexAc); break;
            case ASK_COINS_IN: askNumber(mText.INPUT_COIN, COINS_IN_TYPED); break;
            case SORT_BAG: Service.gI().bagSort(); break;
            case SORT_CHEST: Service.gI().boxSort(); break;
            case BAG_CELL: clickCellInven(0, indexAc); break;
            case SHOP_CELL: clickCell(0, indexAc); break;
            // The guarded case must stand before the plain one with the same code, which would
            // otherwise take every click.
            case LEFT_BUTTON when isChest: takeOut(); break;
            case LEFT_BUTTON: buyItem(); break;
            case RIGHT_BUTTON when isChest: askNumber(mText.INPUT_COIN, COINS_OUT_TYPED); break;
            case RIGHT_BUTTON: actionBuy(itemChosen); break;
            case BAG_LEFT_BUTTON or BAG_RIGHT_BUTTON: clickButInven(isMany: idAction == BAG_RIGHT_BUTTON); break;
        }
    }

    void clickButInven(bool isMany)
    {
        MapScr.indexSelect = indexInven;
        // In a shop, the left button on a stack of 5 sells one and leaves the panel open; a single
        // item, or the right button, goes on to sellItem. With no item the comparison is false.
        bool isOneOfStack = !isChest && !isMany && itemInven?.quantity > 1;
        if (isOneOfStack)
        {
            sendSale(itemInven, 1);
            return;
        }
        hideItemInfo();
        if (isChest) putIn();
        else sellItem(itemInven);
    }

    void askNumber(string question, short idAction) =>
        GameCanvas.inputDlg.show(question, this, idAction, mText.dongY, TFieldQor.INPUT_TYPE_NUMERIC, isFrame: true);
}
