namespace Kessar;

/// A member of the player's clan.
public class MemberClan(int classId, int level, int type, string name, int pointClan, bool isOnline)
{
    public int iconId = TeamListPopupQor.getIconClass(classId);
    public int level = level;

    /// The rank, a T_ code of ClanInfo.
    public int type = type;
    public string name = name;
    public bool isOnline = isOnline;

    /// Contribution, in all and in this week.
    public int pClan = pointClan, pClanWeek;
}
