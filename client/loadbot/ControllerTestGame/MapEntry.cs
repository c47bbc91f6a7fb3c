/*
 * Builds the bot's picture of a map from the server's message, whose fields must be read in
 * exactly the order they arrive. mapEntered takes the header and loads the tiles, then loadInfoMap
 * adds the contents to the lists and readPlaces reads the optional tail. The readers for monsters,
 * dummies and ground items also serve messages that arrive after the entry. Later messages name
 * NPCs and dummies by their place in these lists, so the order of arrival must be kept.
 */
namespace Kessar;

// Entering a map, and the monsters, NPCs and items on it.
public partial class ControllerTestGame
{
    /// <summary>Working steps from the arrival to the start-up routine.</summary>
    const sbyte SETTLING = 30;

    void mapEntered(Message m)
    {
        ReaderQor r = m.reader();
        resetAllvector();
        vGo.Clear();
        mapID = r.readUnsignedByte();
        tileID = r.readByte();
        bgID = r.readByte();
        typeMap = r.readByte();
        mapName = r.readUTF();
        zoneID = r.readByte();
        // Must come before loadInfoMap: readPlaces computes cells with wMap, and loadMap derives
        // the types from these tiles.
        loadMapFromResource(mapID);
        loadInfoMap(m, true);
    }

    public void loadInfoMap(Message message, bool isReadIdMap)
    {
        ReaderQor r = message.reader();
        p.x = p.cxSend = r.readShort();
        p.y = p.cySend = r.readShort();
        for (int n = r.readByte(); n > 0; n--) vGo.Add(readExit(r, isReadIdMap));
        for (int i = 0, n = r.readByte(); i < n; i++)
            if (readMonster(r, i, isLate: false) is { isBoss: true } boss) MapScr.bossMap = boss;
        for (int n = r.readByte(); n > 0; n--) readDummy(r);
        for (int i = 0, n = r.readByte(); i < n; i++) vNpc.Add(readNpc(r, i));
        for (int n = r.readByte(); n > 0; n--)
        {
            // Read before the duplicate check, because even a dropped item's bytes must be
            // consumed. The first item with an id stays.
            ItemInMapObj item = readGroundItem(r);
            if (!vItemMap.Exists(other => other.itemMapID == item.itemMapID)) vItemMap.Add(item);
        }
        readPlaces(r);

        // Adds the tiles' bits with OR, so the floors that readPlaces has just marked survive.
        loadMap();
        (p.vx, p.statusM) = (0, Char.S_FALL);
        ischangingMap = isLockKey = false;
        cleanFindPath();
        leapsTried.Clear();
        (isAutoTask, exitAimedAt, tries) = (false, null, 0);
        CloseWait();
        timeStartFindPath = SETTLING;
    }

    /// <summary>The map's full name, and the floors that no tile shows: paths lead over them. A map can be used without either.</summary>
    void readPlaces(ReaderQor r)
    {
        // If the payload ends here, the short name from mapEntered stays. If it ends later, the
        // name and the floors read so far stay.
        try
        {
            mapName = r.readUTF();
            for (int n = r.checkCount(r.readUnsignedByte(), 2); n > 0; n--)
            {
                // Column first, then row: on a map 40 tiles wide, the bytes 5 and 3 give cell 5 +
                // 3 * 40 = 125.
                int cell = r.readUnsignedByte() + r.readUnsignedByte() * wMap;
                if (isCell(cell)) types[cell] |= T_TOP;
            }
        }
        catch (EndOfStreamException)
        {
            Out.printLine("error loadInfoMap");
        }
    }

    static WaypointMap readExit(ReaderQor r, bool isReadIdMap)
    {
        WaypointMap exit = new(r.readShort(), r.readShort(), r.readShort(), r.readShort());
        // A wrong isReadIdMap would shift all later reads by four bytes an exit.
        if (isReadIdMap) (exit.idMapFrom, exit.idMapTo) = (r.readShort(), r.readShort());
        return exit;
    }

    void monstersAdded(Message m)
    {
        if (m.reader().readByte() == 0) addMob(m);
    }

    public void addMob(Message message)
    {
        for (int i = 0, n = message.reader().readByte(); i < n; i++) readMonster(message.reader(), i, isLate: true);
    }

    /// <summary>A monster that appears later brings its own id, and has two conditions at its end instead of in its middle.</summary>
    MonsterGame readMonster(ReaderQor r, int index, bool isLate)
    {
        // The initializer runs from top to bottom, so its order is that of the payload. The
        // seventh condition is read for late monsters too, but ignored.
        MonsterGame monster = new()
        {
            id = (short)(isLate ? r.readUnsignedByte() : index),
            removeWhenDie = isLate,
            isDisable = r.readBool(),
            isDontMove = r.readBool(),
            isFire = r.readBool(),
            isIce = r.readBool(),
            isWind = r.readBool(),
            isAm = r.readBool(),
            isThieuDotTavrix = r.readBool() && !isLate,
        };
        if (!isLate) r.readShort();
        monster.templateId = r.readUnsignedByte();
        monster.sys = r.readByte();
        monster.hp = r.readInt();
        monster.level = r.readUnsignedByte();
        monster.maxHp = r.readInt();
        monster.placeAt(r.readShort(), r.readShort());
        monster.status = r.readByte();
        monster.levelBoss = r.readByte();
        monster.isBoss = r.readBool();
        if (isLate) r.readShort();

        // Monsters that can move are spread a little.
        if (monster.getTemplate().type != MonsterGame.T_DUNG)
        {
            monster.dir = (sbyte)(index % 3 == 0 ? -1 : 1);
            // The shift runs from +10 for index 0 through 0 for index 10 to -9 for index 19, then
            // repeats.
            monster.x += 10 - index % 20;
        }
        // A newcomer replaces the monster with its id, so monsterOf finds the new one.
        vMob.RemoveAll(other => other.id == monster.id);
        vMob.Add(monster);
        return monster;
    }

    void readDummy(ReaderQor r) => vBuNhin.Add(new(r.readUTF(), r.readShort(), r.readShort(), isHeard: false));

    static NpcGame readNpc(ReaderQor r, int index) => new()
    {
        npcId = index,
        statusM = r.readByte(),
        x = r.readShort(),
        y = r.readShort(),
        template = ManagerDataGame.listNpcTemplate[r.readByte()],
    };

    /// <summary>
    /// Four shorts in a row: swapping two would still compile.
    /// </summary>
    static ItemInMapObj readGroundItem(ReaderQor r) => new(itemMapID: r.readShort(), itemTemplateID: r.readShort(), x: r.readShort(), y: r.readShort());

    ItemInMapObj groundItemOf(Message m)
    {
        int itemMapID = m.reader().readShort();
        return vItemMap.Find(item => item.itemMapID == itemMapID);
    }

    /// <summary>The item lies beside the bot until the server removes it.</summary>
    void itemPicked(Message m)
    {
        p.itemFocus = null;
        if (groundItemOf(m) is not { } item) return;
        item.setPoint(p.x, p.y - 10);
        // Only money is followed by an amount, so nothing more is read for other items.
        if (item.template.type == ItemGame.T_MONEY) p.yen += m.reader().readUnsignedShort();
    }
}
