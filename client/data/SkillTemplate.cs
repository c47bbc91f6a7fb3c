namespace Kessar;

/// <summary>A skill with its ranks.</summary>
public class SkillTemplate
{
    public short id;
    public int classId;
    public string name;

    /// <summary>The highest rank; 0 for a skill that needs no points.</summary>
    public int maxPoint;

    /// <summary>An S_ code of Skill.</summary>
    public int type;
    public int iconId;

    /// <summary>des split into lines, at the first use.</summary>
    public string[] description;
    public string des;
    public Skill[] skills;
    public bool isLock;
}
