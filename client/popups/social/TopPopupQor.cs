namespace Kessar;

public partial class TopPopupQor : PopupQor
{
    public static TopPopupQor me;

    public static TopPopupQor gI() => me ??= new();

    public const sbyte T_DAIGIA = 0, T_LEVEL = 1, T_GIATOC = 2, T_HANGDONG = 3, T_GIAI_DAU = 4, T_CUONG_HOA = 5, T_CLASS = 6;

    public void initNew(int type, string title, List<TOPInfoQor> list, bool isDangKy, int sizeVong) { }

    public void init(int type, string title, List<TOPInfoQor> list, bool isDangKy, int sizeVong) { }
}
