namespace Kessar;

/// <summary>A link from one stretch of floor to another.</summary>
public class linkMapInfo
{
    public short idLink = -1, indexLink;
}
