namespace Kessar;

/// What all items of a kind have in common.
public class ItemGameTemplate
{
    public short id;

    /// A T_ code of ItemGame.
    public sbyte type;

    /// 0 for women, 1 for men, else for both.
    public sbyte gender;
    public string name, description;

    /// The level that the item asks for.
    public short level;
    public short genera, iconID, part;

    /// Units of it share a bag cell.
    public bool isUpToUp;

    /// Several can be used at once.
    public bool isUseMuti;

    public ItemGameTemplate(short templateID, sbyte type, sbyte gender, string name, string description,
        short level, short iconID, short part, bool isUpToUp)
    {
        (id, this.type, this.gender, this.name, this.description) = (templateID, type, gender, name, description);
        (this.level, this.iconID, this.part, this.isUpToUp) = (level, iconID, part, isUpToUp);
    }
}
