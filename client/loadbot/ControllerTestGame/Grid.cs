namespace Kessar;

// The tiles and paths of the bot's map, which may differ from the game's. Only the index of a cell is checked: right of the last column follows the next
// row.
public partial class ControllerTestGame
{
    public const int size = 24;

    /// <summary>The value of cells outside the grid.</summary>
    const int OUTSIDE = 1000;

    /// <summary>A tile that is a floor only in the lowest row.</summary>
    const int BEDROCK = 14;

    const int T_TOP = LoadMapgame.T_TOP, T_LEFT = LoadMapgame.T_LEFT, T_RIGHT = LoadMapgame.T_RIGHT, T_WATERFLOW = LoadMapgame.T_WATERFLOW;

    /// <summary>The map's size in tiles and in pixels.</summary>
    public int wMap, hMap, pxw, pxh;

    public short[] maps = [];
    public int[] types = [];
    public TileSetMapInfo[] listTileSetPath;

    /// <summary>Without a record the last map stays: a bot does not request it.</summary>
    public void loadMapFromResource(int mapID)
    {
        if (RmsQor.loadRMS(DownloadPopupQor.ofMap(mapID), canBeFetched: true) is not { } record) return;

        DataReader d = new(new(record));
        int w = d.readCount();
        int h = d.readCount();
        short[] tiles = d.readList(w * h, () => (short)d.readUnsignedByte());
        if (d.readBool()) d.skip(w * h); // the upper layer
        TileSetMapInfo[] paths = LoadMapgame.readPaths(d.readBlock());

        (wMap, hMap, maps, types, listTileSetPath) = (w, h, tiles, new int[w * h], paths);
    }

    public void loadMap()
    {
        (pxw, pxh) = (wMap * size, hMap * size);
        for (int i = 0; i < maps.Length; i++)
        {
            types[i] |= LoadMapgame.typeOfTile[maps[i]];
            if (maps[i] == BEDROCK && i / wMap == hMap - 1) types[i] |= T_TOP;
        }
    }

    public int tileTypeAt(int x, int y) => isCell(x + y * wMap) ? types[x + y * wMap] : OUTSIDE;

    public int tileTypeAtPixel(int px, int py) => tileTypeAt(px / size, py / size);

    /// <summary>Whether the cell under the pixel has all bits of t; outside the grid, none has.</summary>
    public bool tileTypeAt(int px, int py, int t)
    {
        int cell = px / size + py / size * wMap;
        return isCell(cell) && (types[cell] & t) == t;
    }

    bool isCell(int index) => (uint)index < (uint)types.Length;

    static int edgeOf(float pixel) => (int)pixel / size * size;

    /// <summary>Returns the nearest stretch of the row, the earlier of two equally near ones.</summary>
    public TileSetMapInfo getTilePath(int x0, int y0) => listTileSetPath?.Where(path => path.indexY == y0).MinBy(path => Math.Abs(path.indexX - x0));

    public TileSetMapInfo getTilePathByID(int ID) => Array.Find(listTileSetPath, path => path.ID == ID);
}
