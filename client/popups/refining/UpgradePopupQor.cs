namespace Kessar;

public partial class UpgradePopupQor : PopupQor
{
    public static UpgradePopupQor me;

    public static UpgradePopupQor gI() => me ??= new();

    public readonly HeldItems target = new(1), materials = new(18);

    public static ItemGame itemUp => gI().target[0];
    public static ItemGame[] listItemUp => gI().materials.items;

    public static bool isPaintUpGrade, isPaintUpGradeGold;
    public bool istraining;

    public void init() { }

    /// By bag slot.
    public record Request(int target, int[] materials);

    public void onEnhanced(bool isSuccess) { }

    public void receiveLucky(int per, int levelShow) { }

    public void updateCmd() { }

    public void reset() { }
}
