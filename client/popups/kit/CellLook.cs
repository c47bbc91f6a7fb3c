namespace Kessar;

/// What a window's cells tell of an item. A window takes the nearest look and changes it `with { }`.
public record CellLook
{
    public enum Lock { None, Below, Above }

    public enum Count { None, Quantity, Offered }

    /// Tier, glow and icon alone.
    public static readonly CellLook plain = new();

    public static readonly CellLook bag = new() { locked = Lock.Below, count = Count.Quantity, scrollsByGrade = true };

    /// On a body; the glow keeps closer.
    public static readonly CellLook worn = new() { glowMargin = 5 };

    /// A candidate or a material of the refining windows.
    public static readonly CellLook refining = new() { locked = Lock.Below, count = Count.Quantity, countFont = mUILib.NUMBER_YELLOW, showsPlus = true };

    /// Where the mark of a bound item stands, at the left.
    public Lock locked { get; init; }

    /// The number in the lower right corner, when it is above 1.
    public Count count { get; init; }
    public int countFont { get; init; } = mUILib.NUMBER_YELLOW_SMALL;

    /// "+" and the level in the lower right corner.
    public bool showsPlus { get; init; }

    /// Shows the level also when it is "+0".
    public bool plusAtZero { get; init; }

    /// Each grade of a scroll is a whole tier.
    public bool scrollsByGrade { get; init; }

    /// An item without a level gets the first tier.
    public bool glowsAtZero { get; init; }

    /// How much wider than the cell its glow is.
    public float glowMargin { get; init; } = ItemCell.GLOW_MARGIN;
    public float iconScale { get; init; } = 1;
}
