namespace Kessar;

/// <summary>A kind of item.</summary>
public class ItemGameTemplate
{
    public short id;

    /// <summary>A T_ code of ItemGame.</summary>
    public sbyte type;

    /// <summary>0 for female, 1 for male characters, else for both.</summary>
    public sbyte gender;
    public string name, description;

    /// <summary>The level that the item requires.</summary>
    public short level;
    public short genera, iconID, part;

    /// <summary>Pieces of it share a slot of the bag.</summary>
    public bool isUpToUp;

    /// <summary>Several can be used at once.</summary>
    public bool isUseMuti;

    public ItemGameTemplate(short templateID, sbyte type, sbyte gender, string name, string description,
        short level, short iconID, short part, bool isUpToUp)
    {
        (id, this.type, this.gender, this.name, this.description) = (templateID, type, gender, name, description);
        (this.level, this.iconID, this.part, this.isUpToUp) = (level, iconID, part, isUpToUp);
    }
}
