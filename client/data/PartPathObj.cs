namespace Kessar;

/// <summary>A point of a path, in tiles.</summary>
public class PartPathObj
{
    public short x, y;
}
