/*
 * Keeps one shared instance, which gI creates on first use, beside plain public fields; init,
 * refresh and createGianHang have empty bodies.
 */
namespace Kessar;

public partial class GianHangPopupQor : PopupQor
{
    public static GianHangPopupQor me;

    public static GianHangPopupQor gI() => me ??= new();

    public List<string> listNameGianHang, listSearch;
    public string nameDaiLy;
    public int itemIdClick;
    public TextInfo textTime, textTimeBg;
    public float hListInfoTime;

    public void init() { }

    public void refresh() { }

    /// Arriving icons rebuild the list: see IconWatch.
    public void createGianHang() { }
}
