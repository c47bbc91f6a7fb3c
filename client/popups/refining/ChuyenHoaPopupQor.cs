namespace Kessar;

public partial class ChuyenHoaPopupQor : PopupQor
{
    public static ChuyenHoaPopupQor me;

    public static ChuyenHoaPopupQor gI() => me ??= new();

    /// Source, target and stone.
    public readonly HeldItems held = new(3);

    public void init() { }

    public void resetConvert() { }

    public void refresh() { }
}
