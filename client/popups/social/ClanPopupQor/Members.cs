/*
 * Lists the clan's members with their ranks and points, and keeps them in order. sortClan reorders
 * the shared listClan in place using comesBefore, then refreshes the window. createThanhVien turns
 * the members that pass the online switch into rows, which paint draws. A click stores the
 * member's name and opens a menu, and curMemberSelected looks that name up again.
 */
using Kessar.Engine;

namespace Kessar;

// The second page: the members, and their order.
public partial class ClanPopupQor
{
    const int ROW = 36, W_ROW = wThongTin - 28, ONLINE = 0xFA665C, OFFLINE = 0x958474;

    /// <summary>Badges by rank; a plain member has none.</summary>
    static readonly short[] BADGES = [-1, 1214, 1217, 1215, 1216];

    public static readonly List<MemberClan> listClan = [];

    /// <summary>Whether lists of members and friends show only those online, and whether this week's points order the members.</summary>
    public static bool isViewClanMemOnline, isSortClanByPointWeek;

    public ScrollList scrollThanhVien;

    /// <summary>
    /// A name rather than a member, so the selection still works after listClan has been filled
    /// with new objects. The lookup gives null once the member is gone.
    /// </summary>
    string selectedName;

    public MemberClan curMemberSelected() => findMember(selectedName);

    static MemberClan findMember(string name) => listClan.Find(member => member.name == name);

    /// <summary>Requests the members after one has left. Until they arrive, the old list can be used.</summary>
    public void renewMembers()
    {
        if (objBg != null && isMember) Service.gI().requestClanMember();
    }

    /// <summary>Sorts the members. The weekly order leaves some pairs undecided, which the library's sort does not allow.</summary>
    public void sortClan()
    {
        for (int i = 0; i < listClan.Count - 1; i++)
            for (int j = i + 1; j < listClan.Count; j++)
                if (comesBefore(listClan[j], listClan[i])) (listClan[i], listClan[j]) = (listClan[j], listClan[i]);
        refresh();
    }

    static bool comesBefore(MemberClan a, MemberClan b)
    {
        // With the switch on, an online member precedes an offline one. Two offline members get
        // false both ways, so neither is moved ahead of the other.
        if (isViewClanMemOnline && !(a.isOnline && b.isOnline)) return a.isOnline;
        // Tuples compare from left to right and the first difference decides. By week, (5, 100, 1)
        // beats (5, 90, 4) on total points, and rank is not reached.
        int merit = isSortClanByPointWeek
            ? (a.pClanWeek, a.pClan, a.type).CompareTo((b.pClanWeek, b.pClan, b.type))
            : (a.type, a.pClan, a.pClanWeek, a.level).CompareTo((b.type, b.pClan, b.pClanWeek, b.level));
        if (merit != 0) return merit > 0;
        // Names settle a tie only between equal levels. The weekly merit leaves level out, so tied
        // members of different levels get false both ways.
        return a.level == b.level && string.CompareOrdinal(a.name, b.name) < 0;
    }

    void createThanhVien()
    {
        List<MemberClan> shown = listClan.FindAll(member => member.isOnline || !isViewClanMemOnline);
        scrollThanhVien.showRows(shown.Select(rowOf), mText.EMPTY_INFO);
    }

    Row rowOf(MemberClan member)
    {
        // Gathers the values that paint draws, except the name, which is passed separately.
        var state = (member.iconId, member.level, member.type, member.isOnline, member.pClan, member.pClanWeek);
        return new(member.name, state, row => paint(row, member), _ => clickItemThanhVien(member.name));
    }

    void paint(UIImage row, MemberClan member)
    {
        const int X_ICONS = 13 - W_ROW / 2, X_TEXT = 22 - W_ROW / 2, X_END = W_ROW / 2 - 5, UPPER = -7, LOWER = 8;
        const int W_CHOOSE = 28, H_CHOOSE = 16;
        if (member.iconId >= 0) IconWatch.createIcon(row, X_ICONS, UPPER, member.iconId, 0.5f);

        // The free span of the upper line: a rank label pushes start right, and the choose button
        // pulls end left, so the title is fitted to what remains.
        float start = X_TEXT, end = X_END;
        if (member.type is > ClanInfo.T_NORMAL and <= ClanInfo.T_TOCTRUONG)
        {
            // These short titles run from the highest rank down, while BADGES is indexed by the
            // rank itself.
            string rank = mText.CLANS_STANDFOR[ClanInfo.T_TOCTRUONG - member.type] + " ";
            start += Label.left(row, rank, start, UPPER, mUILib.tahoma_7_yellow, Colors.ink).width;
            IconWatch.createIcon(row, X_ICONS, LOWER, BADGES[member.type]);
        }
        if (member.name != Char.itMe().name)
        {
            TextButton.no(row, X_END - W_CHOOSE / 2, UPPER, mText.select, () => act(DETAIL_MENU, member.name), W_CHOOSE, H_CHOOSE).obj.Name = "choose";
            end -= W_CHOOSE + 1;
        }
        string title = $"{PlainText.Of(member.name)} - {mText.level}: {member.level}";
        Label.left(row, title, start, UPPER, mUILib.TAHOMA_WHITE, member.isOnline ? ONLINE : OFFLINE, end - start);

        string points = $"{mText.CLANINFO[7]}{member.pClan}  {mText.CLANINFO[11]}{member.pClanWeek}";
        Label.left(row, points, X_TEXT, LOWER, mUILib.TAHOMA_WHITE, Colors.inkValue, X_END - X_TEXT);
    }

    public void clickItemThanhVien(string name)
    {
        // Set before the menu opens, so curMemberSelected already finds this member.
        selectedName = name;
        performPopup(MEMBER_MENU, 0);
    }
}
