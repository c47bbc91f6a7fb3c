namespace Kessar;

public partial class UpgradeWPFSPopupQor : PopupQor
{
    public static UpgradeWPFSPopupQor me;

    public static UpgradeWPFSPopupQor gI() => me ??= new();

    public void init() { }

    public void onUpgraded(bool isSuccess) { }
}
