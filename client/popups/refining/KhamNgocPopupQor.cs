namespace Kessar;

public partial class KhamNgocPopupQor : PopupQor
{
    public static KhamNgocPopupQor me;

    public static KhamNgocPopupQor gI() => me ??= new();

    public static ItemGame itemUp, itemNgoc;

    public void init() { }

    public void refresh() { }
}
