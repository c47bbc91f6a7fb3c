/*
 * Declares entry points of combining and tempering that change no state when called;
 * isCanLuyenThach answers false, the default of bool.
 */
namespace Kessar;

public partial class LuyenDaPopupQor : PopupQor
{
    public static LuyenDaPopupQor me;

    public static LuyenDaPopupQor gI() => me ??= new();

    public static ItemGame[] listItemLuyenDa;
    public static bool isPaintUpPearl;

    public void openLuyenDa(bool isXu) { }

    public void updateList() { }

    public bool isCanLuyenThach() => default;

    public void actgetLuyenThachItems() { }

    public void upPearl() { }
}
