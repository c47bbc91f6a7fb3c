namespace Kessar;

/// <summary>A point of a route, in tiles.</summary>
public class PartPathObj
{
    public short x, y;
}
