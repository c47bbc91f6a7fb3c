namespace Kessar;

public partial class PlayerInfoPopupQor : PopupQor
{
    public static PlayerInfoPopupQor me;

    public static PlayerInfoPopupQor gI() => me ??= new();

    public static bool isPaintInfoMe;
    public static Char curCharViewInfo;

    public void showViewInfo() { }
}
