namespace Kessar;

// The tiles and the graph of paths of the bot's map, which need not be the game's.
// Only the index of a cell is checked: right of the last column begins the next row.
public partial class ControllerTestGame
{
    public const int size = 24;

    /// <summary>What cells outside the grid answer.</summary>
    const int OUTSIDE = 1000;

    /// <summary>A floor only in the lowest row.</summary>
    const int BEDROCK = 14;

    const int T_TOP = LoadMapgame.T_TOP, T_LEFT = LoadMapgame.T_LEFT, T_RIGHT = LoadMapgame.T_RIGHT, T_WATERFLOW = LoadMapgame.T_WATERFLOW;

    /// <summary>In tiles and in pixels.</summary>
    public int wMap, hMap, pxw, pxh;

    public short[] maps = [];
    public int[] types = [];
    public TileSetMapInfo[] listTileSetPath;

    /// <summary>Without a record of that map the last one stays: a bot does not ask the server for it.</summary>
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

    /// <summary>The cell under the pixel has all bits of t; outside the grid, none has.</summary>
    public bool tileTypeAt(int px, int py, int t)
    {
        int cell = px / size + py / size * wMap;
        return isCell(cell) && (types[cell] & t) == t;
    }

    bool isCell(int index) => (uint)index < (uint)types.Length;

    /// <summary>The edge at which the pixel's column or row begins.</summary>
    static int edgeOf(float pixel) => (int)pixel / size * size;

    /// <summary>The nearest stretch of that row; the earlier one of equals.</summary>
    public TileSetMapInfo getTilePath(int x0, int y0) => listTileSetPath?.Where(path => path.indexY == y0).MinBy(path => Math.Abs(path.indexX - x0));

    public TileSetMapInfo getTilePathByID(int ID) => Array.Find(listTileSetPath, path => path.ID == ID);
}
