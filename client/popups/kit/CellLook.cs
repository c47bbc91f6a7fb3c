namespace Kessar;

/// <summary>What cells show of an item, the same in all windows. A window that differs uses the usual look <c>with { }</c> its changes.</summary>
public record CellLook
{
    public static readonly CellLook usual = new();

    /// <summary>Counts the pieces in an offer, not those left beside it.</summary>
    public bool countsOffered { get; init; }

    /// <summary>"+" with the level, and the count. Some windows have their own place for them.</summary>
    public bool showsNumbers { get; init; } = true;

    /// <summary>Shows the level also when it is "+0".</summary>
    public bool plusAtZero { get; init; }

    /// <summary>An item without a level gets the first tier.</summary>
    public bool glowsAtZero { get; init; }
    public float iconScale { get; init; } = 1;
}
