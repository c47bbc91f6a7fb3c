/*
 * Provides the clan window object, created at the first `gI()` call, and the static member list
 * and view switches, which can be read without that object.
 */
namespace Kessar;

public partial class ClanPopupQor : PopupQor
{
    public static ClanPopupQor me;

    public static ClanPopupQor gI() => me ??= new();

    public static sbyte indexCellKho;
    public static bool isViewClanInvite, isViewClanMemOnline, isPaintClan;
    /// <summary>
    /// Starts as an empty list, so it can be searched before any members are known.
    /// </summary>
    public static List<MemberClan> listClan = [];

    public void refresh() { }

    public void updateNotClanInfo(string[] text) { }

    public void sortClan() { }

    public void refreshNhaKho() { }

    public void requestOpenClanItem(int type, int money) { }

    public void createThongTin(bool isRefresh, string[] textNotClann) { }

    public void doShowClan() { }
}
