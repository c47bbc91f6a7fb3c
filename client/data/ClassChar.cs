namespace Kessar;

/// <summary>A character class and its skills.</summary>
public class ClassChar
{
    const int LINE_WIDTH = 200;

    public int classId;
    public string name;
    public SkillTemplate[] skillTemplates;

    /// <summary>Looks a skill up by index, not by id; null beyond the last.</summary>
    public SkillTemplate getSkillTemplate(int ID)
    {
        if (ID >= skillTemplates.Length) return null;
        SkillTemplate template = skillTemplates[ID];
        template.description ??= MyFontLib.splitFontArrayTahoma(template.des, LINE_WIDTH);
        return template;
    }
}
