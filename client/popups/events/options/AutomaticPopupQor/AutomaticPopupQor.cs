namespace Kessar;

/// <summary>The settings of auto-play. They take effect at once; when the window closes, they go to the server, which stores them.</summary>
public partial class AutomaticPopupQor : MapViewPopup
{
    public const sbyte T_KHONG_NHAT = 0, T_NHAT_TAT_CA = 1, T_NHAT_VP_HUU_DUNG = 2;
    public const sbyte T_KHONG_GIOI_HAN = 0, T_TAN_CONG_NGUOI = 1, T_UU_TIEN_MUC_TIEU = 2;

    public static AutomaticPopupQor me;

    public static AutomaticPopupQor gI() => me ??= new();

    const sbyte USUAL_PERCENT = 20;

    /// <summary>Potions are used below these percentages; 0 for never.</summary>
    public static sbyte perHp = USUAL_PERCENT, perMp = USUAL_PERCENT, perMpPhanThan = USUAL_PERCENT;

    /// <summary>The number of revivals left, and the lowest level of stones that are picked up.</summary>
    public static sbyte numberHoiSinh, levelDaNhat;

    /// <summary>Which targets come first, what is picked up, and whether the cloak is hidden (1).</summary>
    public static sbyte typeChonMucTieu, typeNhatVP = T_NHAT_TAT_CA, typeThoiTrang;

    /// <summary>Auto-play is on, and set to attack players.</summary>
    public static bool isHuntingPlayers => isAuto && typeChonMucTieu == T_TAN_CONG_NGUOI;

    /// <summary>The kind of monster to attack; -1 for any.</summary>
    public static short idTemplateMobAutoFire = MapScr.ANY_KIND;

    /// <summary>Pursue targets, eat, take pills, come back after death.</summary>
    public static bool isTheoDuoiMucTieu = true, isDungTA, isDungDang, isGoBack = true;
    public static bool isHideFashion;

    /// <summary>Auto-play is on.</summary>
    public static bool isAuto;

    /// <summary>The map on which auto-play was started; -1 for none.</summary>
    public static short iDMapAuto => MapScr.ground?.map ?? -1;
    public static sbyte zoneMapAuto => MapScr.ground?.zone ?? -1;

    // Changes that take effect when the window closes.
    public sbyte typeHuyHieu;
    public bool isChangeMPPhanThan, isChangeCloak;

    public static bool isBackToOldPlace() => isGoBack && !Char.isHoaThanHetHieuLuc;

    /// <summary>Resets the clone's threshold for another hero: the server sends all settings but this one.</summary>
    public static void forget() => perMpPhanThan = USUAL_PERCENT;

    public static void saveAuto() => Service.gI().sendAuto(typeNhatVP);

    /// <summary>Shows or hides the hero's fashion and cloak, by the settings.</summary>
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
