namespace Kessar;

public partial class BanVatPhamPopupQor : PopupQor
{
    public static BanVatPhamPopupQor me;

    public static BanVatPhamPopupQor gI() => me ??= new();

    public readonly HeldItems held = new(1);
    public TFieldQor tfPrice;

    public void init() { }

    public void resetItemSell() { }
}
