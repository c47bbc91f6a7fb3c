namespace Kessar;

public partial class TinhLuyenPopupQor : PopupQor
{
    public static TinhLuyenPopupQor me;

    public static TinhLuyenPopupQor gI() => me ??= new();

    public void init() { }

    public void tinhLuyenSuccess() { }
}
