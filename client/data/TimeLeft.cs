namespace Kessar;

/// <summary>Counts down from the seconds that the server has sent. Values of 0 or less are codes, and do not change.</summary>
public readonly record struct TimeLeft(int told)
{
    readonly long toldAt = GameCanvas.getTimeSecond();

    /// <summary>Stops at 1, until the server removes the item or badge.</summary>
    public int now => told <= 0 ? told : (int)Math.Max(told - (GameCanvas.getTimeSecond() - toldAt), 1);
}
