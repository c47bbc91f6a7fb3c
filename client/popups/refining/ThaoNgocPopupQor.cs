namespace Kessar;

public partial class ThaoNgocPopupQor : PopupQor
{
    public static ThaoNgocPopupQor me;

    public static ThaoNgocPopupQor gI() => me ??= new();

    public void init() { }

    public void onItemGem() { }

    public void thaoNgoc(Message msg) { }
}
