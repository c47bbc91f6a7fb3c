/*
 * Offers one shared popup for the battle pass, which gI creates when me is null.
 */
namespace Kessar;

public partial class PassBattlePopupQor : PopupQor
{
    public static PassBattlePopupQor me;

    public static PassBattlePopupQor gI() => me ??= new();

    public void init() { }

    public void unlockSuccess(int type, int mua) { }

    public void buyExp(int mua, int type, int luong) { }

    public void buyLevel(int mua, int type, int luong, int levelUp) { }

    public void nhanQua(bool isOk, int mua) { }

    /// <summary>
    /// Three ints select this overload; a bool and an int select the one above.
    /// </summary>
    public void nhanQua(int type, int index, int mua) { }

    public void doHelp(string text) { }

    public void refreshList() { }

    public bool checkGiveGift() => default;
}
