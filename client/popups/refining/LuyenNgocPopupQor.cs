namespace Kessar;

public partial class LuyenNgocPopupQor : PopupQor
{
    public static LuyenNgocPopupQor me;

    public static LuyenNgocPopupQor gI() => me ??= new();

    public ItemGame itemNgoc;
    public ItemGame[] listItem;

    public void init() { }

    public void resetListNgoc() { }

    public void luyenNgocSuccess() { }
}
