namespace Kessar.Server.World;

sealed record NpcTemplate(Text Name)
{
    public int Id { get; init; }
    /// <summary>Said when the player has nothing to do there.</summary>
    public Text[] Talk { get; init; } = [];
    public NpcMenuEntry[] Menu { get; init; } = [];
}

/// <summary>An entry without Sub acts at once, one with Sub opens a second ring. Do: a word of the menu actions and its argument.</summary>
sealed record NpcMenuEntry(Text Name, int Icon, string Do = "", NpcMenuEntry[]? Sub = null)
{
    /// <summary>Clients break the line of a caption at a bar.</summary>
    public string Caption(int language) => Name.In(language).Replace('\n', '|');
}
