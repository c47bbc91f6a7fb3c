namespace Kessar;

public partial class GotNgocPopupQor : PopupQor
{
    public static GotNgocPopupQor me;

    public static GotNgocPopupQor gI() => me ??= new();

    public void init() { }

    public void gotNgocSuccess(Message m) { }
}
