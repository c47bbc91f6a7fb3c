/*
 * Takes in map records, monster animations, small pictures and the tiles of a map, and hands each
 * to the class that keeps it. Entering a map needs two messages: the entry waits in messWait until
 * the tiles come, then mapTemplate fills LoadMapgame and passes the entry to showMap.
 */
namespace Kessar;

// Game data: maps, and the templates and pictures that are requested one by one.
public partial class GlobalMessage
{
    static void mapRecords(Message m)
    {
        Out.printLine3($"MAPTEMPLATE_DATA: {m.reader().available()}");
        DownloadPopupQor.gI().onMapTemplateData(m);
    }

    static void monsterTemplate(Message m)
    {
        int id = m.reader().readShort();
        sbyte[] animation = m.reader().readBytes(m.reader().available());

        // An id outside the list, or a list not loaded yet, gives null, and the animation is
        // dropped.
        MonsterGameTemplate template = ManagerDataGame.listMonsterTemplate?.ElementAtOrDefault(id);
        if (isKnown(template, "monster", id)) template.createData(animation);
    }

    static void icon(Message m)
    {
        int id = m.reader().readInt();
        sbyte[] picture = Util.readByteArray(m);

        ManagerImgSmall.reciveImage(id, picture);
    }

    /// <summary>Receives the tiles of the map that the hero is about to enter. Nothing else requests tiles.</summary>
    static void mapTemplate(Message m)
    {
        // Only the last outstanding answer counts: with mapsUnderWay at 2, the first answer lowers
        // it to 1 and is dropped, and the second is used.
        if (mapsUnderWay > 0) mapsUnderWay--;
        if (mapsUnderWay > 0 || messWait is not { } entry) return;
        messWait = null;
        try
        {
            DataReader d = new(m.reader());
            int w = d.readCount();
            int h = d.readCount();
            // All fields go into locals first, so a read that fails leaves LoadMapgame as it was.
            ushort[] tiles = d.readList(w * h, () => (ushort)d.readUnsignedByte());
            short[] top = d.readList(w * h, () => (short)d.readUnsignedByte());
            sbyte[] paths = d.readBlock();

            (LoadMapgame.wMap, LoadMapgame.hMap, LoadMapgame.types) = (w, h, new int[w * h]);
            (LoadMapgame.maps, LoadMapgame.dataTop, LoadMapgame.dataPathLink) = (tiles, top, paths);
            foreach (ItemInMapInfo item in LoadMapgame.listItemInMap) item.close();
            LoadMapgame.listItemInMap.Clear();
            GameCanvas.setLoading(true);
            showMap(entry.reader());
            entry.cleanup();
        }
        catch (Exception e)
        {
            cannotEnter(e);
        }
    }
}
