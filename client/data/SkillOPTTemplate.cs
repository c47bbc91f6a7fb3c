namespace Kessar;

/// A kind of skill effect: its text with "#" for the value.
public class SkillOPTTemplate
{
    public int id;
    public string name;
}
