namespace Kessar.Server;

sealed class Item
{
    public required int Template { get; init; }
    public int Quantity { get; set; } = 1;
    public bool Locked { get; set; }
    public int Upgrade { get; set; }
    /// <summary>Experience of a gem or a mount.</summary>
    public int Experience { get; set; }
    public int Polish { get; set; }
    /// <summary>How far equipment is refined, and its gems.</summary>
    public int Refinement { get; set; }
    public List<Item> Gems { get; init; } = [];
    /// <summary>Options added by the smith.</summary>
    public int[] Bonuses { get; set; } = [];

    public Item With(int quantity) => new()
    {
        Template = Template, Quantity = quantity, Locked = Locked, Upgrade = Upgrade,
        Experience = Experience, Polish = Polish, Refinement = Refinement, Gems = [.. Gems], Bonuses = Bonuses,
    };

    /// <summary>Whether the items are the same in everything but their quantity.</summary>
    public bool IsLike(Item other) =>
        (Template, Locked, Upgrade, Experience, Polish, Refinement) == (other.Template, other.Locked, other.Upgrade, other.Experience, other.Polish, other.Refinement)
        && Gems.SequenceEqual(other.Gems) && Bonuses.SequenceEqual(other.Bonuses);
}
