namespace Kessar;

/// <summary>A badge that the player owns, and its remaining time.</summary>
public class HuyHieuObj(sbyte t, int time)
{
    public sbyte type = t;
    readonly TimeLeft life = new(time);

    public int time => life.now;
}
