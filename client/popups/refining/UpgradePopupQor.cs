namespace Kessar;

public partial class UpgradePopupQor : PopupQor
{
    public static UpgradePopupQor me;

    public static UpgradePopupQor gI() => me ??= new();

    public static ItemGame itemUp;
    public static ItemGame[] listItemUp;
    public static bool isPaintUpGrade, isPaintUpGradeGold;
    public bool istraining;

    public void init() { }

    public void refresh() { }

    public void receiveLucky(int per, int levelShow) { }

    public void updateCmd() { }

    public void reset() { }
}
