namespace Kessar;

/// A skill with its ranks.
public class SkillTemplate
{
    public short id;
    public int classId;
    public string name;

    /// The highest rank; 0 for a skill that needs no points.
    public int maxPoint;

    /// An S_ code of Skill.
    public int type;
    public int iconId;

    /// des in lines, once somebody asked for it.
    public string[] description;
    public string des;
    public Skill[] skills;
    public bool isLock;
}
