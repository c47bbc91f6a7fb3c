namespace Kessar;

// Tiles and decorations: kept in a record each, as the server sent them, not in memory.
public partial class DownloadPopupQor
{
    /// <summary>A decoration on a map: its template, column and row.</summary>
    const int PLACED_DECORATION = 3 * sizeof(short);

    /// <summary>Names of the records, before the id.</summary>
    const string MAP = "saveDataMap", DECORATION = "QoritemInMapTemplate";

    static void readMapRecords(DataReader d)
    {
        d.take(d.readInt(), v => verOld_MapTemplateData = v);
        d.take(d.readList(d.readShort(), () => (id: d.readShort(), record: readMapRecord(d))), saveMaps);
    }

    /// <summary>
    /// The message that enters a map has one byte for its id, so that only those ids are kept. Of two records of a map the later one counts.
    /// </summary>
    static void saveMaps((short id, sbyte[] record)[] maps)
    {
        if (mapRecords.isNew)
        {
            mapRecords.forget();
            // A map that the new version lacks must not keep its old record: without one, it is fetched when the hero enters.
            RmsQor.deleteAll(MAP);
        }
        IEnumerable<(short id, sbyte[] record)> known = maps.Where(map => map.id is >= 0 and <= byte.MaxValue);
        foreach ((short id, sbyte[] record) in known.Reverse().DistinctBy(map => map.id)) save(ofMap(id), record);
    }

    /// <summary>Reads tiles, an upper layer if there is one, the path graph, and the places of decorations.</summary>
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
        d.take(d.readInt(), v => verOld_ItemInMapTemplate = v);
    }

    /// <summary>An entry with the id -1 is empty.</summary>
    static (short id, sbyte[] record) readDecoration(DataReader d)
    {
        short id = d.readShort();
        if (id == -1) return (id, null);
        d.skip(1);
        return (id, d.readBlock());
    }

    /// <summary>Called when the record of a map or a decoration is damaged. The server sends all of them at once, after the next login.</summary>
    public static void forgetMaps() => mapRecords.forget();
    public static void forgetDecorations() => decorations.forget();

    static void save(string name, sbyte[] record) => RmsQor.saveRMS(name, record, canBeFetched: true);
}
