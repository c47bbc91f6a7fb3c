namespace Kessar;

// Looks up tiles in the grid. Only the index is checked: right of the last column the next row begins.
public static partial class LoadMapgame
{
    const int OUTSIDE = 1000;

    public static bool isStand(int index) => locationStand.Contains(index);

    public static int tileAt(int x, int y) => indexOf(x, y, out int i) ? maps[i] : OUTSIDE;

    public static int getTypeAt(int x, int y) => indexOf(x, y, out int i) ? types[i] : OUTSIDE;

    public static int tileTypeAtPixel(int px, int py) => getTypeAt(px / size, py / size);

    /// <summary>1 when the tile has all bits of t.</summary>
    public static int tileTypeAt(int px, int py, int t) =>
        indexOf(px / size, py / size, out int i) && (types[i] & t) == t ? 1 : 0;

    public static void setTileTypeAtPixel(int px, int py, int t)
    {
        if (indexOf(px / size, py / size, out int i)) types[i] |= t;
    }

    public static void killTileTypeAt(int px, int py, int t)
    {
        if (indexOf(px / size, py / size, out int i)) types[i] &= ~t;
    }

    public static void setTileTypeAt(int x, int y, int t)
    {
        if (indexOf(x, y, out int i)) types[i] = t;
    }

    public static int tileXofPixel(int px) => px / size * size;

    public static int tileYofPixel(int py) => py / size * size;

    /// <summary>The nearest stretch of that row; the earlier one of equals.</summary>
    public static TileSetMapInfo getTilePath(int x0, int y0)
    {
        TileSetMapInfo nearest = null;
        int best = 1000;
        foreach (TileSetMapInfo path in listTileSetPath)
        {
            int distance = Math.Abs(path.indexX - x0);
            if (path.indexY == y0 && distance < best) (nearest, best) = (path, distance);
        }
        return nearest;
    }

    public static TileSetMapInfo getTilePathByID(int id)
    {
        foreach (TileSetMapInfo path in listTileSetPath)
            if (path.ID == id) return path;
        return null;
    }

    static bool indexOf(int x, int y, out int index)
    {
        index = x + y * wMap;
        return (uint)index < (uint)types.Length;
    }
}
