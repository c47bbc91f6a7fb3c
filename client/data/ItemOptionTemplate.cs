namespace Kessar;

/// <summary>A kind of bonus: its text with "#" for the value, and the rule that brings it into effect.</summary>
public class ItemOptionTemplate
{
    public int id;
    public string name;
    public int type;
}
