/*
 * Answers yes-or-no questions about an item from four sources: the type and id of its template,
 * its itemId, its options, and the container code in typeUI. Many tests are ranges over the
 * constants in ItemGame, so renumbering a constant or placing a new one inside a range changes the
 * answers.
 */
namespace Kessar;

// The kind of an item and of its container.
public partial class ItemGame
{
    /// <summary>
    /// The cast turns a negative code into a large one, -1 into 255, so the upper bound in
    /// isTypeBody is enough to exclude it.
    /// </summary>
    int type => (byte)template.type;

    public bool isTypeBody() => type <= T_BODY_MAX;
    public bool isTypeClothe() => type is T_NON or T_AO or T_GANGTAY or T_QUAN or T_GIAY;
    public bool isTypeAdorn() => type is T_LIEN or T_NHAN or T_NGOCBOI or T_PHU;
    public bool isTypeWeapon() => type == T_WEAPON;
    public bool isTypeMounts() => type is >= T_MON0 and <= T_MON4;
    /// <summary>
    /// Covers 35 to 38; T_DA_VK_FASHION, 39, is left out and has its own test.
    /// </summary>
    public bool isBodyFashion() => type is >= T_HEAD_FASHION and <= T_VK_FASHION;
    public bool isTypeVkFashion() => type == T_VK_FASHION;
    public bool isTypeDaGhepVK() => type == T_DA_VK_FASHION;
    public bool isTypeGem() => type == T_GEM;
    public bool isTypeCrystal() => type == T_CRYSTAL;
    /// <summary>
    /// Only potions without a time limit qualify. An expires of 0, which means that details are
    /// absent, gives false.
    /// </summary>
    public bool isTypeStack() => expires == -1 && type is (T_HP or T_MP);

    /// <summary>
    /// Either the type or one of the listed ids is enough, so an item may pass this test and fail
    /// isTypeMounts.
    /// </summary>
    public bool isThuCuoi() => type == T_MON4
        || template.id is 443 or 485 or 523 or 524 or 688 or 689 or >= 841 and <= 844 or 1024 or 1025 or 1036 or 1037;

    public bool isTypeManhGhepVK() => template.id == 975;
    public bool isDaGhepVK() => template.id is >= 976 and <= 979;
    public bool isItemLuyenTruc() => template.id is >= 735 and <= 742;
    /// <summary>
    /// Comparing with true makes a missing list count as no; the option tests below do the same.
    /// </summary>
    public bool isItemTruc() => Char.itMe().ID_ITEM_TRUC_LUYEN?.Contains(template.id) == true;
    public bool isQuyenTruc() => ManagerDataGame.getQuyenTrucByIdItem(template.id) != null;

    /// <summary>
    /// False too while OPTION_NAME_NGOC is unset. One matching option is enough.
    /// </summary>
    public bool isHaveGem() =>
        OPTION_NAME_NGOC != null && options?.Exists(o => OPTION_NAME_NGOC.Contains((short)o.optTemplate.id)) == true;
    public bool isTrucLuyen() => options?.Exists(o => o.optTemplate.id == ItemOption.REFINED) == true;
    /// <summary>
    /// Stricter than isTrucLuyen: a REFINED option with param 0 passes there but not here.
    /// </summary>
    public bool isOptionTrucLuyen() => options?.Exists(o => o.optTemplate.id == ItemOption.REFINED && o.param > 0) == true;

    public bool isItemClass1() => itemId is >= 94 and <= 98 or 194;
    public bool isItemClass2() => itemId is >= 99 and <= 103;
    public bool isItemClass3() => itemId is >= 104 and <= 108;
    public bool isItemClass4() => itemId is >= 109 and <= 113;
    public bool isItemClass5() => itemId is >= 114 and <= 118;
    public bool isItemClass6() => itemId is >= 119 and <= 123;

    /// <summary>The item lies in one of the hero's own containers.</summary>
    public bool isTypeUIMe() => typeUI is U_BAG or U_RUONG or U_BODY or U_CLAN;

    /// <summary>The item lies in a shop that shows the range of option values.</summary>
    public bool isTypeUIShopView() => typeUI is U_WEAPON or U_DUOC_PHAM or U_THUC_AN or >= U_SHOP and <= U_GIAYNU or U_FASHION or U_CLANSHOP;
    /// <summary>
    /// Narrower than isTypeUIShopView: the range starts at 16 instead of 14, which drops U_SHOP and
    /// U_BOOK, and U_FASHION is absent. Those three have separate tests below.
    /// </summary>
    public bool isTypeUIShop() => typeUI is U_WEAPON or U_DUOC_PHAM or U_THUC_AN or >= U_GIAY_CHUYEN and <= U_GIAYNU or U_CLANSHOP;
    public bool isTypeUIShopLock() => typeUI is U_DUOC_PHAM_LOCK or U_THUC_AN_LOCK;
    public bool isTypeUIStore() => typeUI == U_SHOP;
    public bool isTypeUIBook() => typeUI == U_BOOK;
    public bool isTypeUIFashion() => typeUI == U_FASHION;
    public bool isTypeUIClanShop() => typeUI == U_CLANSHOP;
    public bool isTypeUIClan() => typeUI == U_CLAN;
}
