/*
 * Offers each list of goods, and the question whether it is on show, under a name of its own.
 * Nothing is stored here: the arrays are looked up by container code through listOf, and the flags
 * are worked out from the current shelf. The two sides are independent, since a shelf is set
 * before its list has arrived. A flag can therefore be true while its array is still null.
 */
using static Kessar.ItemGame;

namespace Kessar;

// Each list by its own name, and whether it is shown.
public partial class ShopItemPopup
{
    /// <summary>
    /// Reading a list sends no request, but it creates the window object through gI(). Each arrival
    /// puts a new array in place, so a kept reference goes stale, although known item objects are
    /// used again.
    /// </summary>
    public static ItemGame[] arrItemWeapon => listOf(U_WEAPON);
    public static ItemGame[] arrItemDuocPham => listOf(U_DUOC_PHAM);
    public static ItemGame[] arrItemDuocPhamLock => listOf(U_DUOC_PHAM_LOCK);
    public static ItemGame[] arrItemThucAn => listOf(U_THUC_AN);
    public static ItemGame[] arrItemThucAnLock => listOf(U_THUC_AN_LOCK);
    public static ItemGame[] arrItemStore => listOf(U_SHOP);
    public static ItemGame[] arrItemBook => listOf(U_BOOK);
    public static ItemGame[] arrItemGiayChuyen => listOf(U_GIAY_CHUYEN);
    public static ItemGame[] arrItemNhan => listOf(U_NHAN);
    public static ItemGame[] arrItemNgocBoi => listOf(U_NGOCBOI);
    public static ItemGame[] arrItemPhu => listOf(U_PHU);
    public static ItemGame[] arrItemNonNam => listOf(U_NONNAM);
    public static ItemGame[] arrItemNonNu => listOf(U_NONNU);
    public static ItemGame[] arrItemAoNam => listOf(U_AONAM);
    public static ItemGame[] arrItemAoNu => listOf(U_AONU);
    public static ItemGame[] arrItemGangTayNam => listOf(U_GANGTAYNAM);
    public static ItemGame[] arrItemGangTayNu => listOf(U_GANGTAYNU);
    public static ItemGame[] arrItemQuanNam => listOf(U_QUANNAM);
    public static ItemGame[] arrItemQuanNu => listOf(U_QUANNU);
    public static ItemGame[] arrItemGiayNam => listOf(U_GIAYNAM);
    public static ItemGame[] arrItemGiayNu => listOf(U_GIAYNU);
    public static ItemGame[] arrItemFashion => listOf(U_FASHION);
    public static ItemGame[] arrItemClanShop => listOf(U_CLANSHOP);
    /// <summary>
    /// openElite requests this list only while it is null.
    /// </summary>
    public static ItemGame[] arrItemElites => listOf(U_ELITES);

    /// <summary>
    /// Compares the group, not the code, so it holds for every tab of the store. It also stays true
    /// when leaveTabs changes only the shelf's code.
    /// </summary>
    public static bool isPaintStore => me?.shelf?.group == Shelf.STORE;
    public static bool isPaintWeapon => shows(U_WEAPON);
    public static bool isPaintDuocPham => shows(U_DUOC_PHAM);
    public static bool isPaintDuocPhamLock => shows(U_DUOC_PHAM_LOCK);
    public static bool isPaintThucAn => shows(U_THUC_AN);
    public static bool isPaintThucAnLock => shows(U_THUC_AN_LOCK);
    public static bool isPaintGiayChuyen => shows(U_GIAY_CHUYEN);
    public static bool isPaintNhan => shows(U_NHAN);
    public static bool isPaintNgocBoi => shows(U_NGOCBOI);
    public static bool isPaintPhu => shows(U_PHU);
    public static bool isPaintNonNam => shows(U_NONNAM);
    public static bool isPaintNonNu => shows(U_NONNU);
    public static bool isPaintAoNam => shows(U_AONAM);
    public static bool isPaintAoNu => shows(U_AONU);
    public static bool isPaintGangTayNam => shows(U_GANGTAYNAM);
    public static bool isPaintGangTayNu => shows(U_GANGTAYNU);
    public static bool isPaintQuanNam => shows(U_QUANNAM);
    public static bool isPaintQuanNu => shows(U_QUANNU);
    public static bool isPaintGiayNam => shows(U_GIAYNAM);
    public static bool isPaintGiayNu => shows(U_GIAYNU);

    /// <summary>
    /// Goes through me, so asking does not create the window. Without a window or a shelf the left
    /// side is null, which equals no code, and the answer is false. readDataItemShop relies on this
    /// to store a list without drawing it.
    /// </summary>
    static bool shows(int code) => me?.shelf?.code == code;
}
