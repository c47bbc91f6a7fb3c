namespace Kessar;

/// <summary>A kind of bonus: its text with "#" for the value, and the type of rule that activates it.</summary>
public class ItemOptionTemplate
{
    public int id;
    public string name;
    public int type;
}
