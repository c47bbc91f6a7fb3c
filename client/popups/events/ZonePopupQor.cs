/*
 * Creates its single instance on first use; isShowZone is static and can be read without it.
 */
namespace Kessar;

public partial class ZonePopupQor : PopupQor
{
    public static ZonePopupQor me;

    public static ZonePopupQor gI() => me ??= new();

    public static bool isShowZone;

    public void openZonePopup(Message message) { }

    public void onChangeKenh(Message msg) { }
}
