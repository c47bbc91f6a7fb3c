using System.Globalization;

namespace Kessar;

// Tiles and decorations: not kept in memory, but each in a record of its own, as they came.
public partial class DownloadPopupQor
{
    /// <summary>A decoration on a map: its template, column and row.</summary>
    const int PLACED_DECORATION = 3 * sizeof(short);

    static void readMapRecords(DataReader d)
    {
        d.take(d.readInt(), v => verOld_MapTemplateData = v);
        d.take(d.readList(d.readShort(), () => (id: d.readShort(), record: readMapRecord(d))), saveMaps);
    }

    /// <summary>Players enter maps by a number of one byte, so no other is kept. Of two records of a map the later holds.</summary>
    static void saveMaps((short id, sbyte[] record)[] maps)
    {
        // A map that a new version leaves out is fetched on entering, unless there is a record of it.
        if (mapRecords.isNew) RmsQor.deleteAll("saveDataMap");
        IEnumerable<(short id, sbyte[] record)> known = maps.Where(map => map.id is >= 0 and <= byte.MaxValue);
        foreach ((short id, sbyte[] record) in known.Reverse().DistinctBy(map => map.id)) save("saveDataMap", id, record);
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
            foreach ((short id, sbyte[] record) in decorations)
                if (record != null) save("QoritemInMapTemplate", id, record);
            ManagerDataGame.listItemInMapTemplate.Clear();
        });
        d.take(d.readInt(), v => verOld_ItemInMapTemplate = v);
    }

    /// <summary>An entry of id -1 holds nothing.</summary>
    static (short id, sbyte[] record) readDecoration(DataReader d)
    {
        short id = d.readShort();
        if (id == -1) return (id, null);
        d.skip(1);
        return (id, d.readBlock());
    }

    /// <summary>A decoration's record is damaged. They are only sent all together.</summary>
    public static void forgetDecorations() => decorations.forget();

    static void save(string name, int id, sbyte[] record) =>
        RmsQor.saveRMS(name + id.ToString(CultureInfo.InvariantCulture), record, canBeFetched: true);
}
