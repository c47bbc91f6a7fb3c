namespace Kessar;

/// <summary>The recipe of a scroll.</summary>
public class QuyenTrucTemplateQor
{
    /// <summary>The effects of scrolls, and their grades.</summary>
    public const sbyte T_PHONG_AN = 1, T_TRIEU_HOI = 2, T_NGUYEN_RUA = 3, T_GIAI = 4, T_PHONG_AN_TIEM_NANG = 5,
        T_SOCAP = 0, T_TRUNGCAP = 1, T_CAO_CAP = 2, T_CUC_PHAM = 3;

    public sbyte ID;

    /// <summary>Seconds between two uses; lastTime is in milliseconds.</summary>
    public sbyte cooldown;
    public short idItemTemplate, gold;

    /// <summary>The materials, and the number of each.</summary>
    public short[] nguyenLieu, numberNguyenLieu;

    /// <summary>Chances in percent: without and with VIP, by grade.</summary>
    public sbyte[][] perLuyen;
    public sbyte[] live;
    public int price;
    public long lastTime;
}
