namespace Kessar;

/// <summary>A kind of skill effect: its text with "#" for the value.</summary>
public class SkillOPTTemplate
{
    public int id;
    public string name;
}
