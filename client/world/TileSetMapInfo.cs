namespace Kessar;

/// <summary>A stretch of the map that can be walked along, with a link point at either end.</summary>
public class TileSetMapInfo
{
    /// <summary>The tile that stands for the stretch.</summary>
    public int ID, indexX, indexY;

    /// <summary>The link points, in tiles, and the ways that begin there.</summary>
    public short[] xLink = new short[2], yLink = new short[2];
    public List<linkMapInfo>[] link = [[], []];
}
