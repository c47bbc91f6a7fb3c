namespace Kessar;

/// A point of a route, in tiles.
public class PartPathObj
{
    public short x, y;
}
