/*
 * Holds the settings of automatic play in static fields, so they can be read and set without
 * creating the popup that gI hands out.
 */
namespace Kessar;

public partial class AutomaticPopupQor : PopupQor
{
    public static AutomaticPopupQor me;

    public static AutomaticPopupQor gI() => me ??= new();

    public const sbyte T_KHONG_NHAT = 0, T_NHAT_TAT_CA = 1, T_NHAT_VP_HUU_DUNG = 2;
    public const sbyte T_KHONG_GIOI_HAN = 0, T_TAN_CONG_NGUOI = 1, T_UU_TIEN_MUC_TIEU = 2;
    public static bool isAuto, isTheoDuoiMucTieu, isDungTA, isDungDang, isGoBack, isHideFashion;
    public static short idTemplateMobAutoFire = -1, iDMapAuto = -1;
    /// <summary>
    /// typeNhatVP starts at 1, the value of T_NHAT_TAT_CA; typeChonMucTieu starts at 0.
    /// </summary>
    public static sbyte typeChonMucTieu, typeNhatVP = 1, numberHoiSinh, levelDaNhat, perHp, perMp, typeThoiTrang,
        zoneMapAuto = -1;

    public void init() { }

    public static bool isBackToOldPlace() => isGoBack && !Char.isHoaThanHetHieuLuc;

    public static void saveAuto() { }
}
