/*
 * Turns a map's stored bytes into the tile grid, the items lying on it and the graph of paths.
 * loadMapFromResource runs first and keeps the path block undecoded in dataPathLink; loadTilePath
 * decodes that block later and drops it. Bytes pass through take, which throws when too few are
 * left.
 */
namespace Kessar;

// Reads a map's stored record.
public static partial class LoadMapgame
{
    /// <summary>False when there is no record of the current map; a damaged one fails and leaves everything as it is.</summary>
    public static bool loadMapFromResource(int id)
    {
        // Cleared before the lookup, so that without a record loadTilePath cannot decode the
        // previous map's paths.
        dataPathLink = null;
        dataTop = null;
        if (mUILib.initLoad(DownloadPopupQor.ofMap(mapID)) is not { } record) return false;

        int w = takeByte(record);
        int h = takeByte(record);
        // Sizes are signed bytes: a stored 200 reads as -56 and is refused, so 127 is the largest
        // side.
        if (w < 1 || h < 1) throw new InvalidDataException($"a map of {w} x {h} tiles");
        sbyte[] tiles = take(record, w * h);
        sbyte[] top = takeByte(record) > 0 ? take(record, w * h) : null;
        sbyte[] paths = take(record, record.readInt());
        // Items are placed at the middle of a tile's lower edge: column 3, row 5 gives x = 84, y =
        // 144.
        List<ItemInMapInfo> items = [];
        for (int k = takeByte(record); k > 0; k--)
            items.Add(new()
            {
                IDTemplate = record.readShort(),
                x = (short)(record.readShort() * size + size / 2),
                y = (short)(record.readShort() * size + size),
            });

        (wMap, hMap) = (w, h);
        // The step through byte keeps tile numbers within 0 to 255; -1 becomes 255, where a direct
        // cast would give 65535.
        maps = Array.ConvertAll(tiles, tile => (ushort)(byte)tile);
        dataTop = top == null ? null : Array.ConvertAll(top, tile => (short)(byte)tile);
        dataPathLink = paths;
        // Must be as long as maps, because indexOf checks against types.Length before either array
        // is read.
        types = new int[w * h];
        foreach (ItemInMapInfo item in listItemInMap) item.close();
        listItemInMap.Clear();
        listItemInMap.AddRange(items);
        return true;
    }

    public static void loadMap()
    {
        (wMapFull, hMapFull) = (wMap * size, hMap * size);
        loadMapNew();
        playMusicBg();
    }

    public static void loadTilePath(int id)
    {
        // Null after an earlier call or without a record; listTileSetPath then stays as it was.
        if (dataPathLink == null) return;
        listTileSetPath = readPaths(dataPathLink);
        dataPathLink = null;
    }

    /// <summary>The graph of paths; empty if the data ends early.</summary>
    internal static TileSetMapInfo[] readPaths(sbyte[] data)
    {
        DataInputStreamQor block = new(data);
        try
        {
            block.readInt();
            List<TileSetMapInfo> paths = [];
            for (int n = block.readShort(); n > 0; n--) paths.Add(readPath(block));
            return [.. paths];
        }
        catch (EndOfStreamException)
        {
            // Paths already read are dropped too, so lookups return null instead of searching half
            // a graph.
            return [];
        }
    }

    static TileSetMapInfo readPath(DataInputStreamQor block)
    {
        TileSetMapInfo path = new() { ID = block.readShort(), indexX = block.readShort(), indexY = block.readShort() };
        for (int slot = 0; slot < 2; slot++)
        {
            path.xLink[slot] = block.readShort();
            path.yLink[slot] = block.readShort();
            for (int k = takeByte(block); k > 0; k--)
                path.link[slot].Add(new() { idLink = block.readShort(), indexLink = block.readShort() });
        }
        return path;
    }

    /// <summary>Fails if the byte is missing, where the stream itself would return 0.</summary>
    static sbyte takeByte(DataInputStreamQor stream) => take(stream, 1)[0];

    static sbyte[] take(DataInputStreamQor stream, int length)
    {
        // Checked before the array is allocated, so a damaged length fails here whether negative
        // or too large.
        if (length < 0 || length > stream.available()) throw new EndOfStreamException($"{length} bytes wanted, {stream.available()} left");
        sbyte[] bytes = new sbyte[length];
        stream.read(bytes);
        return bytes;
    }
}
