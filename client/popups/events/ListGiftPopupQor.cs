/*
 * Offers one shared popup, which gI creates on demand.
 */
namespace Kessar;

public partial class ListGiftPopupQor : PopupQor
{
    public static ListGiftPopupQor me;

    public static ListGiftPopupQor gI() => me ??= new();

    public void init() { }

    public void refeshList() { }
}
