namespace Kessar;

/// <summary>The settings of auto-play. They act at once, and go to the server, which keeps them, when their window closes.</summary>
public partial class AutomaticPopupQor : MapViewPopup
{
    public const sbyte T_KHONG_NHAT = 0, T_NHAT_TAT_CA = 1, T_NHAT_VP_HUU_DUNG = 2;
    public const sbyte T_KHONG_GIOI_HAN = 0, T_TAN_CONG_NGUOI = 1, T_UU_TIEN_MUC_TIEU = 2;

    public static AutomaticPopupQor me;

    public static AutomaticPopupQor gI() => me ??= new();

    const sbyte USUAL_PERCENT = 20;

    /// <summary>Below so many percent a potion is drunk; 0 for never.</summary>
    public static sbyte perHp = USUAL_PERCENT, perMp = USUAL_PERCENT, perMpPhanThan = USUAL_PERCENT;

    /// <summary>Revivals that are left, and the lowest stone that is picked up.</summary>
    public static sbyte numberHoiSinh, levelDaNhat;

    /// <summary>Whom to attack first, what to pick up, and 1 for a hidden cloak.</summary>
    public static sbyte typeChonMucTieu, typeNhatVP = T_NHAT_TAT_CA, typeThoiTrang;

    /// <summary>It runs, and is set to go for people.</summary>
    public static bool isHuntingPlayers => isAuto && typeChonMucTieu == T_TAN_CONG_NGUOI;

    /// <summary>The kind of monster that the player wants attacked; -1 for any.</summary>
    public static short idTemplateMobAutoFire = MapScr.ANY_KIND;

    /// <summary>Chase a target, eat, take pills, come back after death.</summary>
    public static bool isTheoDuoiMucTieu = true, isDungTA, isDungDang, isGoBack = true;
    public static bool isHideFashion;

    /// <summary>Auto-play runs.</summary>
    public static bool isAuto;

    /// <summary>The map on which auto-play was started; -1 for none.</summary>
    public static short iDMapAuto => MapScr.ground?.map ?? -1;
    public static sbyte zoneMapAuto => MapScr.ground?.zone ?? -1;

    // What waits for the window to close.
    public sbyte typeHuyHieu;
    public bool isChangeMPPhanThan, isChangeCloak;

    public static bool isBackToOldPlace() => isGoBack && !Char.isHoaThanHetHieuLuc;

    /// <summary>Resets the clone's threshold for another hero: the server sends all settings but this one.</summary>
    public static void forget() => perMpPhanThan = USUAL_PERCENT;

    public static void saveAuto() => Service.gI().sendAuto(typeNhatVP);

    /// <summary>Shows or hides his fashion and his cloak as the settings say.</summary>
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
