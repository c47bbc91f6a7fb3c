namespace Kessar;

/// <summary>What a window's cells tell of an item. A window takes the nearest look and changes it <c>with { }</c>.</summary>
public record CellLook
{
    public enum Lock { None, Below, Above }

    public enum Count { None, Quantity, Offered }

    /// <summary>Tier, glow and icon alone.</summary>
    public static readonly CellLook plain = new();

    public static readonly CellLook bag = new() { locked = Lock.Below, count = Count.Quantity, scrollsByGrade = true };

    /// <summary>On a body; the glow keeps closer.</summary>
    public static readonly CellLook worn = new() { glowMargin = 5 };

    /// <summary>A workpiece, a candidate or a material of the refining windows.</summary>
    public static readonly CellLook refining = new() { locked = Lock.Below, count = Count.Quantity, countFont = mUILib.NUMBER_YELLOW, showsPlus = true };

    /// <summary>Where the mark of a bound item stands, at the left.</summary>
    public Lock locked { get; init; }

    /// <summary>The number in the lower right corner, when it is above 1.</summary>
    public Count count { get; init; }
    public int countFont { get; init; } = mUILib.NUMBER_YELLOW_SMALL;

    /// <summary>"+" and the level in the lower right corner.</summary>
    public bool showsPlus { get; init; }

    /// <summary>Shows the level also when it is "+0".</summary>
    public bool plusAtZero { get; init; }

    /// <summary>Each grade of a scroll is a whole tier.</summary>
    public bool scrollsByGrade { get; init; }

    /// <summary>An item without a level gets the first tier.</summary>
    public bool glowsAtZero { get; init; }

    /// <summary>How much wider than the cell its glow is.</summary>
    public float glowMargin { get; init; } = ItemCell.GLOW_MARGIN;
    public float iconScale { get; init; } = 1;
}
