namespace Kessar;

/// A way from one stretch of a map to another.
public class linkMapInfo
{
    public short idLink = -1, indexLink;
}
