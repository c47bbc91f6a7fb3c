namespace Kessar;

/// A stretch of the map that can be walked along, with a link point at either end.
public class TileSetMapInfo
{
    /// The tile that stands for the stretch.
    public int ID, indexX, indexY;

    /// The link points, in tiles, and the ways that begin there.
    public short[] xLink = new short[2], yLink = new short[2];
    public List<linkMapInfo>[] link = [[], []];
}
