namespace Kessar;

/// A character class and its skills.
public class ClassChar
{
    const int LINE_WIDTH = 200;

    public int classId;
    public string name;
    public SkillTemplate[] skillTemplates;

    /// By place, not by id; null beyond the last.
    public SkillTemplate getSkillTemplate(int ID)
    {
        if (ID >= skillTemplates.Length) return null;
        SkillTemplate template = skillTemplates[ID];
        template.description ??= MyFontLib.splitFontArrayTahoma(template.des, LINE_WIDTH);
        return template;
    }
}
