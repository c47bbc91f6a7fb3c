namespace Kessar.Server;

sealed class Item
{
    public required int Template { get; init; }
    public int Quantity { get; set; } = 1;
    public bool Locked { get; set; }
    public int Upgrade { get; set; }
    /// Of a gem or a mount.
    public int Experience { get; set; }
    /// How often a gem has been polished.
    public int Polish { get; set; }
    /// Of equipment: how far it is refined, and the gems in its sockets.
    public int Refinement { get; set; }
    public List<Item> Gems { get; init; } = [];
    /// The options that the smith has added.
    public int[] Bonuses { get; set; } = [];

    public Item With(int quantity) => new()
    {
        Template = Template, Quantity = quantity, Locked = Locked, Upgrade = Upgrade,
        Experience = Experience, Polish = Polish, Refinement = Refinement, Gems = [.. Gems], Bonuses = Bonuses,
    };

    /// The same in all but the count.
    public bool IsLike(Item other) =>
        (Template, Locked, Upgrade, Experience, Polish, Refinement) == (other.Template, other.Locked, other.Upgrade, other.Experience, other.Polish, other.Refinement)
        && Gems.SequenceEqual(other.Gems) && Bonuses.SequenceEqual(other.Bonuses);
}
