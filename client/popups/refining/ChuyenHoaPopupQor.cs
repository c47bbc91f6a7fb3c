namespace Kessar;

public partial class ChuyenHoaPopupQor : PopupQor
{
    public static ChuyenHoaPopupQor me;

    public static ChuyenHoaPopupQor gI() => me ??= new();

    public void init() { }

    public void resetConvert() { }

    public void refresh() { }
}
