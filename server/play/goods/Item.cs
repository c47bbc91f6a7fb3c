namespace Kessar.Server;

sealed class Item
{
    public required int Template { get; init; }
    public int Quantity { get; set; } = 1;
    public bool Locked { get; set; }
    public int Upgrade { get; set; }
    /// <summary>Of a gem or a mount.</summary>
    public int Experience { get; set; }
    /// <summary>How often a gem has been polished.</summary>
    public int Polish { get; set; }
    /// <summary>Of equipment: how far it is refined, and the gems in its sockets.</summary>
    public int Refinement { get; set; }
    public List<Item> Gems { get; init; } = [];
    /// <summary>The options that the smith has added.</summary>
    public int[] Bonuses { get; set; } = [];

    public Item With(int quantity) => new()
    {
        Template = Template, Quantity = quantity, Locked = Locked, Upgrade = Upgrade,
        Experience = Experience, Polish = Polish, Refinement = Refinement, Gems = [.. Gems], Bonuses = Bonuses,
    };

    /// <summary>The same in all but the count.</summary>
    public bool IsLike(Item other) =>
        (Template, Locked, Upgrade, Experience, Polish, Refinement) == (other.Template, other.Locked, other.Upgrade, other.Experience, other.Polish, other.Refinement)
        && Gems.SequenceEqual(other.Gems) && Bonuses.SequenceEqual(other.Bonuses);
}
