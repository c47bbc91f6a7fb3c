namespace Kessar;

/// <summary>Seconds that the server has told once, and that run out since. 0 and less stand still: they mean something else.</summary>
public readonly record struct TimeLeft(int told)
{
    readonly long toldAt = GameCanvas.getTimeSecond();

    /// <summary>The last second stays until the server takes the thing away.</summary>
    public int now => told <= 0 ? told : (int)Math.Max(told - (GameCanvas.getTimeSecond() - toldAt), 1);
}
