/*
 * Turns the id of a pressed key or menu entry into an action: a request to the server, a call to
 * an open popup, or another method of this class. The keys are set in updateCommandForUI and its
 * helpers, the menus in openSaleMenu and openStoneMenu. Most actions look up the item at the
 * moment of the press through indexSelect, so the cursor must still be on the cell that the key
 * was made for.
 */
namespace Kessar;

// The actions of the soft keys and buttons in item windows.
public partial class MapScr
{
    /// <summary>Silver that putting something on sale costs.</summary>
    public const int SALE_FEE = 5000;

    /// <summary>
    /// Looked up anew on each read. Null when the bag is not loaded, the cell is empty, or
    /// indexSelect lies outside it, such as -1 for no selection.
    /// </summary>
    static ItemGame selectedBagItem => Char.itMe().listItemBag?.ElementAtOrDefault(indexSelect);

    /// <summary>
    /// Only SALE_PUT_IN reads p, so other ids may come with null.
    /// </summary>
    void performItemAction(int idAction, mObjectQor p)
    {
        switch (idAction)
        {
            case WORN_MENU: actTrangBiSelect(); break;
            case TAKE_OFF: Service.gI().itemBodyToBag(indexSelect); break;
            case SHOW_CHEST_ITEM: updateItemInfo(ItemGame.U_RUONG, getItemFocus(ItemGame.U_RUONG)); break;
            // If the cell is empty the guard fails, no other case matches, and nothing is sent.
            // The item's own indexUI goes to the server, not the cursor position.
            case CHEST_TO_BAG when getItemFocus(ItemGame.U_RUONG) is { } stored: Service.gI().itemBoxToBag(stored.indexUI); break;
            case BAG_TO_CHEST when selectedBagItem is { } carried: Service.gI().itemBagToBox(carried.indexUI); break;
            case SHOW_BAG_ITEM: updateItemInfo(ItemGame.U_BAG, selectedBagItem); break;

            case SALE_MENU: openSaleMenu(); break;
            case SALE_TAKE_OUT: doStandToBag(); break;
            // offerForBagItem stored the cell in the key, so the item it was made for goes on sale
            // even if the cursor has moved since.
            case SALE_PUT_IN: doBagToStand(p.iValue); break;
            case SALE_CONFIRM: confirmSale(); break;
            case SHOW_STALL_ITEM: updateItemInfo(ItemGame.U_BAG, arrItemStands?.ElementAtOrDefault(indexSelect)?.item); break;

            case TEMPER_START: doLuyenThach(); break;
            case TEMPER_MENU: actLuyenThachSelect(); break;
            case TEMPER_PUT_IN: LuyenDaPopupQor.gI().actgetLuyenThachItems(); break;
            case STONES_START: LuyenDaPopupQor.gI().upPearl(); break;
            case STONES_MENU: actUpPearlSelect(); break;
            case STONES_TAKE_OUT: LuyenDaPopupQor.gI().takeOutFocused(); break;
            case STONES_PUT_IN when selectedBagItem is { } stone: LuyenDaPopupQor.gI().actUpPearlItems(stone); break;

            case CONVERT_PUT_IN: actConvert_HanhTrang(); break;
            case CONVERT_MENU: actConvertLeft(); break;
            case CONVERT_TAKE_OUT: actItemConvertMoveOut(); break;
            case CONVERT_TAKE_OUT_STONE: actItemConvertMoveOut2(); break;
            case CONVERT_CONFIRM: Convert(); break;
        }
    }

    static void openSaleMenu()
    {
        List<CommandGame> entries = [new(mText.boRa, SALE_TAKE_OUT)];
        // With 4999 xu the menu holds just the way back to the bag; from 5000 on it also offers
        // the sale.
        if (Char.itMe().xu >= SALE_FEE) entries.Add(new(mText.sale, SALE_SELL));
        MenuQor.gI().startAt(entries, 1);
    }

    /// <summary>The item may have gone back to the bag while the question was open.</summary>
    static void confirmSale()
    {
        GameCanvas.endDlg();
        // Read at confirmation, not when the question was asked. At 0 the question closes and
        // nothing is sent.
        int price = BanVatPhamPopupQor.gI().price;
        if (itemSell != null && price > 0) Service.gI().sendToSaleItem(itemSell, price);
    }
}
