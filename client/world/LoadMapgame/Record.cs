namespace Kessar;

/// Reads what is stored of a map.
public static partial class LoadMapgame
{
    /// False when there is no record of the current map; a damaged one fails and leaves everything as it is.
    public static bool loadMapFromResource(int id)
    {
        dataPathLink = null;
        dataTop = null;
        if (mUILib.initLoad("saveDataMap" + mapID) is not { } record) return false;

        int w = record.readByte();
        int h = record.readByte();
        sbyte[] tiles = take(record, w * h);
        sbyte[] top = record.readBoolean() ? take(record, w * h) : null;
        sbyte[] paths = take(record, record.readInt());
        List<ItemInMapInfo> items = [];
        for (int k = record.readByte(); k > 0; k--)
            items.Add(new()
            {
                IDTemplate = record.readShort(),
                x = (short)(record.readShort() * size + size / 2),
                y = (short)(record.readShort() * size + size),
            });

        (wMap, hMap) = (w, h);
        maps = Array.ConvertAll(tiles, tile => (ushort)(byte)tile);
        dataTop = top == null ? null : Array.ConvertAll(top, tile => (short)(byte)tile);
        dataPathLink = paths;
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

    /// Makes the graph of paths. One that breaks off is none.
    public static void loadTilePath(int id)
    {
        if (dataPathLink == null) return;
        DataInputStreamQor block = new(dataPathLink);
        dataPathLink = null;
        try
        {
            block.readInt();
            List<TileSetMapInfo> paths = [];
            for (int n = block.readShort(); n > 0; n--) paths.Add(readPath(block));
            listTileSetPath = [.. paths];
        }
        catch (EndOfStreamException)
        {
            listTileSetPath = [];
        }
    }

    static TileSetMapInfo readPath(DataInputStreamQor block)
    {
        TileSetMapInfo path = new() { ID = block.readShort(), indexX = block.readShort(), indexY = block.readShort() };
        for (int slot = 0; slot < 2; slot++)
        {
            path.xLink[slot] = block.readShort();
            path.yLink[slot] = block.readShort();
            for (int k = take(block, 1)[0]; k > 0; k--)
                path.link[slot].Add(new() { idLink = block.readShort(), indexLink = block.readShort() });
        }
        return path;
    }

    static sbyte[] take(DataInputStreamQor stream, int length)
    {
        if (length < 0 || length > stream.available()) throw new EndOfStreamException($"{length} bytes wanted, {stream.available()} left");
        sbyte[] bytes = new sbyte[length];
        stream.read(bytes);
        return bytes;
    }
}
