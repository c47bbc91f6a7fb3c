namespace Kessar;

/// The recipe of a scroll.
public class QuyenTrucTemplateQor
{
    /// What a scroll does, and its grades.
    public const sbyte T_PHONG_AN = 1, T_TRIEU_HOI = 2, T_NGUYEN_RUA = 3, T_GIAI = 4, T_PHONG_AN_TIEM_NANG = 5,
        T_SOCAP = 0, T_TRUNGCAP = 1, T_CAO_CAP = 2, T_CUC_PHAM = 3;

    public sbyte ID;

    /// Seconds between two uses; lastTime is the last one in milliseconds.
    public sbyte cooldown;
    public short idItemTemplate, gold;

    /// The materials and how many of each.
    public short[] nguyenLieu, numberNguyenLieu;

    /// Chances in percent: without and with VIP, by grade.
    public sbyte[][] perLuyen;
    public sbyte[] live;
    public int price;
    public long lastTime;
}
