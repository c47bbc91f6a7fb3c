/*
 * Creates its single instance on first use; the flag and the list are static and need no instance.
 */
namespace Kessar;

public partial class TanThuPopupQor : PopupQor
{
    public static TanThuPopupQor me;

    public static TanThuPopupQor gI() => me ??= new();

    public static bool isMoveAnalog;
    public static List<TanThuTemplate> listTanThu = [];

    public void init() { }
}
