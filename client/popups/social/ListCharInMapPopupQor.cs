namespace Kessar;

public partial class ListCharInMapPopupQor : PopupQor
{
    public static ListCharInMapPopupQor me;

    public static ListCharInMapPopupQor gI() => me ??= new();

    public static bool isPaintCharInMap;

    public void doShowCharInMap() { }
}
