namespace Kessar;

public partial class RandkedPopupQor : PopupQor
{
    public static RandkedPopupQor me;

    public static RandkedPopupQor gI() => me ??= new();

    public void init(string title, int type) { }
}
