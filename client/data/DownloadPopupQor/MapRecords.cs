namespace Kessar;

// Tiles and decorations: not kept in memory, but each in a record of its own, as they came.
public partial class DownloadPopupQor
{
    /// <summary>A decoration on a map: its template, column and row.</summary>
    const int PLACED_DECORATION = 3 * sizeof(short);

    /// <summary>With the id, the names of their records.</summary>
    const string MAP = "saveDataMap", DECORATION = "QoritemInMapTemplate";

    static void readMapRecords(DataReader d)
    {
        d.takeVersion(v => verOld_MapTemplateData = v);
        d.take(d.readList(d.readShort(), () => (id: d.readShort(), record: readMapRecord(d))), saveMaps);
    }

    /// <summary>Players enter maps by a number of one byte, so no other is kept. Of two records of a map the later holds.</summary>
    static void saveMaps((short id, sbyte[] record)[] maps)
    {
        if (mapRecords.isNew)
        {
            mapRecords.forget();
            // A map that a new version leaves out is fetched on entering, unless there is a record of it.
            RmsQor.deleteAll(mapRecords.shelf + MAP);
        }
        IEnumerable<(short id, sbyte[] record)> known = maps.Where(map => map.id is >= 0 and <= byte.MaxValue);
        foreach ((short id, sbyte[] record) in known.Reverse().DistinctBy(map => map.id)) save(ofMap(id), record);
    }

    /// <summary>Tiles, an upper layer if there is one, the path graph, and the decorations' places.</summary>
    static sbyte[] readMapRecord(DataReader d)
    {
        int start = d.position;
        int cells = d.readCount() * d.readCount();
        d.skip(cells);
        if (d.readBool()) d.skip(cells);
        d.skip(d.readInt());
        d.skip(d.readCount() * PLACED_DECORATION);
        return d.since(start);
    }

    static void readDecorations(DataReader d)
    {
        d.take(d.readList(d.readShort(), () => readDecoration(d)), decorations =>
        {
            if (DownloadPopupQor.decorations.isNew) DownloadPopupQor.decorations.forget();
            foreach ((short id, sbyte[] record) in decorations)
                if (record != null) save(ofDecoration(id), record);
            ManagerDataGame.listItemInMapTemplate.Clear();
        });
        d.takeVersion(v => verOld_ItemInMapTemplate = v);
    }

    /// <summary>An entry of id -1 holds nothing.</summary>
    static (short id, sbyte[] record) readDecoration(DataReader d)
    {
        short id = d.readShort();
        if (id == -1) return (id, null);
        d.skip(1);
        return (id, d.readBlock());
    }

    /// <summary>A map's or a decoration's record is damaged. They are only sent all together, with the next login.</summary>
    public static void forgetMaps() => mapRecords.forget();
    public static void forgetDecorations() => decorations.forget();

    static void save(string name, sbyte[] record) => RmsQor.saveRMS(name, record, canBeFetched: true);
}
