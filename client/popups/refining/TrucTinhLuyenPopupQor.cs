namespace Kessar;

public partial class TrucTinhLuyenPopupQor : PopupQor
{
    public static TrucTinhLuyenPopupQor me;

    public static TrucTinhLuyenPopupQor gI() => me ??= new();

    public void init() { }

    public void trucTinhLuyenSuccess() { }
}
