/*
 * Keeps the window's one shared object and the static state by which other code learns what it
 * shows. Callers reach the object through gI(), which stores it in me on the first call. One flag
 * stands for each list on show, and isPaintCategory is worked out from them, so it needs no upkeep
 * of its own. openPopup and reset change only the elite flag.
 */
namespace Kessar;

public partial class ShopItemPopup : PopupQor
{
    /// <summary>
    /// Null until gI() first runs, so a reader that must not create the window has to test for
    /// null.
    /// </summary>
    public static ShopItemPopup me;

    public static ShopItemPopup gI() => me ??= new();

    public static ItemGame[] arrItemWeapon, arrItemDuocPham, arrItemDuocPhamLock, arrItemThucAn, arrItemThucAnLock,
        arrItemStore, arrItemBook, arrItemGiayChuyen, arrItemNhan, arrItemNgocBoi, arrItemPhu, arrItemNonNam,
        arrItemNonNu, arrItemAoNam, arrItemAoNu, arrItemGangTayNam, arrItemGangTayNu, arrItemQuanNam, arrItemQuanNu,
        arrItemGiayNam, arrItemGiayNu, arrItemFashion, arrItemClanShop, arrItemElites;
    /// Which list is on show.
    public static bool isPaintStore, isPaintEliteShop, isPaintWeapon, isPaintNonNam, isPaintNonNu, isPaintAoNam, isPaintAoNu,
        isPaintGangTayNam, isPaintGangTayNu, isPaintQuanNam, isPaintQuanNu, isPaintGiayNam, isPaintGiayNu, isPaintGiayChuyen,
        isPaintNhan, isPaintNgocBoi, isPaintPhu, isPaintDuocPham, isPaintDuocPhamLock, isPaintThucAn, isPaintThucAnLock;

    /// <summary>
    /// Books, fashion and clan goods have arrays above but no flag, so they do not count here.
    /// </summary>
    public static bool isPaintCategory =>
        isPaintStore || isPaintEliteShop || isPaintWeapon || isPaintNonNam || isPaintNonNu || isPaintAoNam || isPaintAoNu
        || isPaintGangTayNam || isPaintGangTayNu || isPaintQuanNam || isPaintQuanNu || isPaintGiayNam || isPaintGiayNu
        || isPaintGiayChuyen || isPaintNhan || isPaintNgocBoi || isPaintPhu || isPaintDuocPham || isPaintDuocPhamLock
        || isPaintThucAn || isPaintThucAnLock;
    public float wAll, wPopup, wListItemList, hListItemList, hCell, hPopup, hRect, hTabCategory, hListTab;
    public ItemGame[] items;

    public void init(bool isNpc) { }

    public void updateItemListInfo(int typeUI) { }

    public void refreshXuBox() { }

    public void createHanhTrang() { }

    public void refresh(ItemGame[] items) { }

    public void openShop() { }

    public void reset() => isPaintEliteShop = false;

    /// <summary>
    /// Assigns the flag in both directions: U_ELITES sets it, and any other code clears it.
    /// </summary>
    public static void openPopup(int typeUI) => isPaintEliteShop = typeUI == ItemGame.U_ELITES;

    public static ItemGame getItemFocus(int typeUI) => default;

    public static void actView(int typeUI) { }

    public void itemBoxToBag(Message msg) { }

    public void itemBagToBox(Message msg) { }

    public void readDataItemShop(Message msg, int typeUI) { }

    public void clickTabLeft(int index) { }

    public void setShowTask() { }
}
