namespace Kessar;

/// <summary>A match between two sides.</summary>
public class DunItemObj : GList
{
    public DunItemObj() { }

    public DunItemObj(int id, string name1, string name2) => (this.id, this.name1, this.name2) = (id, name1, name2);
}
