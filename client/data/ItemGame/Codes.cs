namespace Kessar;

// The server's codes for kinds of items, and for the containers and slots that hold them.
public partial class ItemGame
{
    /// <summary>Worn on the body.</summary>
    public const sbyte T_NON = 0, T_WEAPON = 1, T_AO = 2, T_LIEN = 3, T_GANGTAY = 4, T_NHAN = 5, T_QUAN = 6, T_NGOCBOI = 7,
        T_GIAY = 8, T_PHU = 9, T_THUNUOI = 10, T_MATNA = 11, T_AOCHOANG = 12, T_BAOTAY = 13, T_AO_CHOANG_NEW = 14, T_BIKIP = 15,
        T_BODY_MIN = T_NON, T_BODY_MAX = T_BIKIP;

    /// <summary>Consumables, money and collected items.</summary>
    public const sbyte T_HP = 16, T_MP = 17, T_EAT = 18, T_MONEY = 19, T_TUI_TIEN = 20, T_MEAT = 21, T_DRAGONBALL = 22,
        T_TASK_SAVE = 23, T_TASK_WAIT = 24, T_TASK = 25, T_CRYSTAL = 26, T_ORDER = 27, T_PROTECT = 28;

    /// <summary>Mounts, gems, fashion.</summary>
    public const sbyte T_MON0 = 29, T_MON1 = 30, T_MON2 = 31, T_MON3 = 32, T_MON4 = 33, T_GEM = 34,
        T_HEAD_FASHION = 35, T_QUAN_FASHION = 36, T_AO_FASHION = 37, T_VK_FASHION = 38, T_DA_VK_FASHION = 39;

    /// <summary>The hero's own containers.</summary>
    public const sbyte U_BAG = 3, U_RUONG = 4, U_BODY = 5, U_TRADE = 30, U_CLAN = 39, U_MON = 41, U_BODY_FASHION = 48;

    /// <summary>Shops and markets.</summary>
    public const sbyte U_WEAPON = 2, U_DUOC_PHAM = 6, U_DUOC_PHAM_LOCK = 7, U_THUC_AN = 8, U_THUC_AN_LOCK = 9, U_SHOP = 14,
        U_BOOK = 15, U_GIAY_CHUYEN = 16, U_NHAN = 17, U_NGOCBOI = 18, U_PHU = 19, U_NONNAM = 20, U_NONNU = 21, U_AONAM = 22,
        U_AONU = 23, U_GANGTAYNAM = 24, U_GANGTAYNU = 25, U_QUANNAM = 26, U_QUANNU = 27, U_GIAYNAM = 28, U_GIAYNU = 29,
        U_FASHION = 32, U_CLANSHOP = 34, U_ELITES = 35, U_BAN_VAT_PHAM = 36, U_MUA_VAT_PHAM = 37, U_LUCKY_SPIN = 38, U_AUTO = 40;

    /// <summary>The slots of the refining windows.</summary>
    public const sbyte U_CUONGHOA = 10, U_GHEP_NGOC = 11, U_GHEP_NGOC_KHOA = 12, U_TACH_HUYEN_TINH = 13, U_CUONGHOA_GOLD = 31,
        U_HOAN_CHUYEN_TRANG_BI = 33, U_LUYEN_THACH = 43, U_TINH_LUYEN_AO = 44, U_TINH_LUYEN_THU = 45, U_LUYEN_NGOC = 46,
        U_KHAM_NGOC = 47, U_LUYEN_TRUC = 49, U_THAO_NGOC = 50, U_GOT_NGOC = 51, U_THAN_CAP_TINH_LUYEN = 52, U_TRUC_LUYEN = 53,
        UI_LUYEN_VK_FUSHION = 54;

    /// <summary>Indices of the fashion slots.</summary>
    public const sbyte U_HEAD_FASHION = 0, U_QUAN_FASHION = 1, U_AO_FASHION = 2, UI_VK_FASHION = 3;
}
