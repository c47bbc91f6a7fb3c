namespace Kessar;

public partial class ListPopupQor : PopupQor
{
    public static ListPopupQor me;

    public static ListPopupQor gI() => me ??= new();

    public void init() { }
}
