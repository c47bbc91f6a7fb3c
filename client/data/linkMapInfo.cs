namespace Kessar;

/// <summary>A way from one stretch of a map to another.</summary>
public class linkMapInfo
{
    public short idLink = -1, indexLink;
}
