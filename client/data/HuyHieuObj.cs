namespace Kessar;

/// <summary>A badge that the player owns, and its remaining time.</summary>
public class HuyHieuObj(sbyte t, int time)
{
    public sbyte type = t;
    public int time = time;
}
