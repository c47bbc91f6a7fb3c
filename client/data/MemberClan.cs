namespace Kessar;

/// <summary>A member of the player's clan.</summary>
public class MemberClan(int classId, int level, int type, string name, int pointClan, bool isOnline)
{
    public int iconId = TeamListPopupQor.getIconClass(classId);
    public int level = level;

    /// <summary>The rank, a T_ code of ClanInfo.</summary>
    public int type = type;
    public string name = name;
    public bool isOnline = isOnline;

    /// <summary>Contribution, in total and in this week.</summary>
    public int pClan = pointClan, pClanWeek;
}
