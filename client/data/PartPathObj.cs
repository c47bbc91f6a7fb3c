namespace Kessar;

/// One leg of a way: the point to walk to, and the link points left and reached.
public class PartPathObj
{
    public short x, y, fromX, fromY, toX, toY;
}
