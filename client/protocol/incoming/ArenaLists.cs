/*
 * Turns the arena's matches and ladder, and the community's links, into rows for their windows.
 * Matches and ladder share one path: the handler reads a count, readRows collects what arrived,
 * and openList hands over a callback that fills MapScr.vList just before the window opens. The
 * links do not go through vList: they replace the popup's own list at once.
 */
using System.Runtime.CompilerServices;

namespace Kessar;

// The matches and the ladder of the arena, and the community's links.
public partial class GlobalMessage
{
    static void matchesListed(Message m)
    {
        ReaderQor r = m.reader();
        int count = r.readByte();

        List<GList> rows = readRows(count, () => new DunItemObj(r.readByte(), r.readUTF(), r.readUTF()));
        openList(rows, MapScr.gI().doShowListThachDau);
    }

    static void ladderListed(Message m)
    {
        ReaderQor r = m.reader();
        sbyte type = r.readByte();
        string title = r.readUTF();
        int count = r.readUnsignedByte();

        List<GList> rows = readRows(count, () => readRanked(r));
        openList(rows, () => MapScr.gI().doShowRankedListUI(title, type));
    }

    /// <summary>
    /// An initializer runs in the order it is written, which is the order of the fields in the
    /// message. Moving a line would shift every later value.
    /// </summary>
    static RankedObj readRanked(ReaderQor r) => new()
    {
        name = r.readUTF(),
        ranked = r.readInt(),
        stt = r.readUTF(),
        hair = r.readByte(),
        weaponId = r.readShort(),
        levelWp = r.readByte(),
        bodyId = r.readShort(),
        levelBody = r.readByte(),
        legId = r.readShort(),
        levelLeg = r.readByte(),
        cgender = r.readByte(),
        classId = r.readByte(),
        aoChoangId = r.readByte(),
        strTime = r.readUTF(),
    };

    /// <summary>Reads rows up to a truncated one.</summary>
    static List<GList> readRows(int count, Func<GList> readRow)
    {
        List<GList> rows = [];
        try
        {
            // A row is added only after it was read completely: with a count of 5 and data for
            // three and a half rows, three are returned.
            for (; count > 0; count--) rows.Add(readRow());
        }
        catch (EndOfStreamException e)
        {
            Out.printError(e);
        }
        return rows;
    }

    /// <summary>Stores the rows only when their window opens: another list may be open until then.</summary>
    static void openList(List<GList> rows, Action open, [CallerMemberName] string subject = null) => openWindow(() =>
    {
        MapScr.vList.Clear();
        MapScr.vList.AddRange(rows);
        open();
    }, subject);

    /// <summary>
    /// Both lists are read before the popup's list is cleared, so a truncated message leaves the
    /// old links in place.
    /// </summary>
    static void linksListed(Message m)
    {
        ReaderQor r = m.reader();
        List<RewardGiftTemplateQor> rows = [];
        for (int n = r.readByte(); n > 0; n--) rows.Add(readLink(r));
        List<sbyte> received = [];
        for (int n = r.readByte(); n > 0; n--) received.Add(r.readByte());

        CongDongPopup.list.Clear();
        CongDongPopup.list.AddRange(rows);
        // An empty list of received gifts does not clear the one known so far.
        if (received.Count > 0) CongDongPopup.giftReceive = [.. received];
        CongDongPopup.gI().refresh();
    }

    /// <summary>Every reward contains a link and an icon; the last ones apply.</summary>
    static RewardGiftTemplateQor readLink(ReaderQor r)
    {
        RewardGiftTemplateQor row = new() { ID = r.readByte(), name = r.readUTF() };
        int count = r.readByte();
        (row.type, row.idReward, row.number, row.expire) = (new sbyte[count], new short[count], new long[count], new sbyte[count]);
        // The four arrays are parallel: index i describes one reward in each of them.
        for (int i = 0; i < count; i++)
        {
            row.type[i] = r.readByte();
            row.idReward[i] = r.readShort();
            row.number[i] = r.readLong();
            row.expire[i] = r.readByte();
            row.link = r.readUTF();
            row.iconID = r.readShort();
        }
        return row;
    }
}
