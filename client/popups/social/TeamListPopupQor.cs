/*
 * Holds the state that the social popups share: the hero's party, the parties found on the map,
 * and flags for what is shown. It is static, so other classes can read it without a window.
 */
namespace Kessar;

public partial class TeamListPopupQor : PopupQor
{
    public static TeamListPopupQor me;

    public static TeamListPopupQor gI() => me ??= new();

    public static List<PartyObj> listParty = [], listPtMap = [];
    public static bool isPaintTeam, isPaintFindTeam;
    public static sbyte iNew, iNewYeuCau;

    /// Requests to join are granted at once; and a member's details were asked for.
    public bool isDuyetTuDong, isClickInfo;

    public void init() { }

    public void refreshInfo() { }

    public void refreshTeam() { }

    public void refreshFriend(bool isFresh) { }

    public void refreshFindTeam() { }

    public void refreshPT() { }

    public void setPartyCommand() { }

    public static bool isTeam(Char c) => default;

    /// <summary>
    /// Gives -1 for ids outside 1 to 8; callers must test for that before drawing.
    /// </summary>
    public static int getIconClass(int classId) => classId switch
    {
        1 => 2599, 2 => 2603, 3 => 2600, 4 => 2602, 5 => 2601, 6 => 2604, 7 => 2339, 8 => 2338, _ => -1,
    };

    public void chatFriend(string name) { }
}
