namespace Kessar;

public partial class LuyenTrucPopupQor : PopupQor
{
    public static LuyenTrucPopupQor me;

    public static LuyenTrucPopupQor gI() => me ??= new();

    public void init() { }

    public void onLuyenTruc(Message msg) { }
}
