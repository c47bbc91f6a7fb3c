namespace Kessar;

/// The settings of auto-play. They act at once, and go to the server, which keeps them, when their window closes.
public partial class AutomaticPopupQor : MapViewPopup
{
    public const sbyte T_KHONG_NHAT = 0, T_NHAT_TAT_CA = 1, T_NHAT_VP_HUU_DUNG = 2;
    public const sbyte T_KHONG_GIOI_HAN = 0, T_TAN_CONG_NGUOI = 1, T_UU_TIEN_MUC_TIEU = 2;

    public static AutomaticPopupQor me;

    public static AutomaticPopupQor gI() => me ??= new();

    const sbyte USUAL_PERCENT = 20;

    /// Below so many percent a potion is drunk; 0 for never.
    public static sbyte perHp = USUAL_PERCENT, perMp = USUAL_PERCENT, perMpPhanThan = USUAL_PERCENT;

    /// Revivals that are left, and the lowest stone that is picked up.
    public static sbyte numberHoiSinh, levelDaNhat;

    /// Whom to attack first, what to pick up, and 1 for a hidden cloak.
    public static sbyte typeChonMucTieu, typeNhatVP = T_NHAT_TAT_CA, typeThoiTrang;

    /// The kind of monster to attack; -1 for any.
    public static short idTemplateMobAutoFire = -1;

    /// Chase a target, eat, take pills, come back after death.
    public static bool isTheoDuoiMucTieu = true, isDungTA, isDungDang, isGoBack = true;
    public static bool isHideFashion;

    /// Auto-play runs.
    public static bool isAuto;

    /// Where it was started.
    public static short iDMapAuto => MapScr.ground?.map ?? -1;
    public static sbyte zoneMapAuto => MapScr.ground?.zone ?? -1;

    // What waits for the window to close.
    public sbyte typeHuyHieu;
    public bool isChangeMPPhanThan, isChangeCloak;

    public static bool isBackToOldPlace() => isGoBack && !Char.isHoaThanHetHieuLuc;

    /// The server tells a hero all his settings but this one.
    public static void forget() => perMpPhanThan = USUAL_PERCENT;

    public static void saveAuto() => Service.gI().sendAuto(typeNhatVP);

    /// Shows or hides his fashion and his cloak as the settings say.
    public static void dress(Char hero)
    {
        hero.isHideFS = isHideFashion;
        MapScr.gI().createAvatar();
        hero.refreshSpine();
    }

    public override void close()
    {
        if (objBg != null) apply(Char.itMe());
        base.close();
    }

    void apply(Char hero)
    {
        Char.isAHP = perHp > 0;
        Char.isAMP = perMp > 0;
        if (typeHuyHieu != hero.typeHuyHieu)
        {
            hero.setTypeHuyHieu(typeHuyHieu);
            Service.gI().changeHuyHieu(typeHuyHieu);
        }
        if (isChangeCloak) hero.refreshSpine();
        saveAuto();
        MapScr.gI().saveSkillAll();
        if (isChangeMPPhanThan) Service.gI().changeMPPhanTHan(perMpPhanThan);
    }
}
