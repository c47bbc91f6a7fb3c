namespace Kessar;

// Entering a map and everything that stands on it.
public partial class GlobalMessage
{
    /// <summary>An entry whose tiles are being fetched. What stands on the map has been read from it, so that its news find everybody there.</summary>
    public static Message messWait;

    /// <summary>The player has left a map, and the next one is not there yet.</summary>
    public static bool isMapComing => GameCanvas.isLoading || messWait != null;

    /// <summary>Maps that were asked for and have not come. They come in the order of the requests, and without their numbers.</summary>
    public static int mapsUnderWay;

    static long timeMapAsked;

    static void mapCleared(Message m)
    {
        MapScr.clearMap();
        GameCanvas.setLoading(true);
    }

    static void mapEntered(Message m)
    {
        GameCanvas.selectsvScr.close();
        GameCanvas.setLoading(true);
        Endings.endMap();
        Char.ischangingMap = true;
        try
        {
            ReaderQor r = m.reader();
            LoadMapgame.mapID = r.readUnsignedByte();
            r.readByte();
            LoadMapgame.bgID = r.readByte();
            LoadMapgame.typeMap = r.readByte();
            LoadMapgame.mapName = r.readUTF();
            LoadMapgame.zoneID = r.readByte();
            MapScr.arrive(isWished: occasion == Occasion.Answer && UnderWay.request is not { isAside: true });
            bool isStored = isMapStored();
            loadInfoMap(m, true);
            if (isStored)
            {
                showMap(m.reader());
                placePet(Char.itMe(), PET_ABOVE);
                return;
            }
        }
        catch (Exception e)
        {
            cannotEnter(e);
            return;
        }
        messWait = m;
        askForMap();
    }

    static void askForMap()
    {
        mapsUnderWay++;
        timeMapAsked = GameCanvas.getTime();
        Service.gI().requestMaptemplate(LoadMapgame.mapID);
    }

    /// <summary>
    /// What was asked before an answered ping has its answer, or gets none: a server may pass over a map that the player has left.
    /// The next one's tiles were then taken for that map's, and are needed again.
    /// </summary>
    static void endMapsUnderWay(long pingSent)
    {
        if (pingSent <= timeMapAsked) return;
        mapsUnderWay = 0;
        if (messWait != null) askForMap();
    }

    /// <summary>The keys are locked until a map is there: the way out is the login screen.</summary>
    static void cannotEnter(Exception e)
    {
        Out.printError(e);
        GameCanvas.setLoading(false);
        // The game would lead him to the same map again and again.
        ServerSelectScr.endReturn(ReturnEnd.NoMap);
        GameCanvas.isDisconnect = true;
    }

    /// <summary>The map's record is on this device. In place of a damaged one come the tiles alone, and all records with the next login.</summary>
    static bool isMapStored()
    {
        try
        {
            return LoadMapgame.loadMapFromResource(LoadMapgame.mapID);
        }
        catch (Exception e)
        {
            Out.printLine3($"error MAP_INFO: {LoadMapgame.mapID} {e.Message}");
            DownloadPopupQor.forgetMaps();
            return false;
        }
    }

    /// <summary>The player's place, the exits and everything that stands on the map.</summary>
    public static void loadInfoMap(Message msg, bool isReadIdMap)
    {
        ReaderQor r = msg.reader();
        Char me = Char.itMe();
        me.cxSend = r.readShort();
        me.cySend = r.readShort();
        me.comeDownAt(me.cxSend, me.cySend);
        me.wakeFromDaze();
        for (int n = r.readByte(); n > 0; n--)
            LoadMapgame.vLink.Add(isReadIdMap
                ? new(r.readShort(), r.readShort(), r.readShort(), r.readShort(), r.readShort(), r.readShort())
                : new(r.readShort(), r.readShort(), r.readShort(), r.readShort()));
        MapScr.bossMap = null;
        for (int i = 0, n = r.readByte(); i < n; i++)
            if (readMonster(r, i, false) is { isBoss: true } boss) MapScr.bossMap = boss;
        for (int n = r.readByte(); n > 0; n--) MapScr.listBuNhin.Add(new(r.readUTF(), r.readShort(), r.readShort()));
        for (int i = 0, n = r.readByte(); i < n; i++) readNpc(r, i);
        for (int n = r.readByte(); n > 0; n--) readGroundItem(r);
    }

    /// <summary>The rest of an entry, once the tiles are there.</summary>
    static void showMap(ReaderQor r)
    {
        MapScr.loadCamera(false);
        readPlaces(r);
        // Closed later, it would take the new map with it.
        DownloadPopupQor.me?.close();
        LoadData.fillGaps();
        LoadMapgame.loadBG(LoadMapgame.bgID);
        LoadMapgame.loadMap();
        MapScr.gI().loadGameScr();
        Char.ischangingMap = false;
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
        MapScr.gI().clearData();
        MapScr.gI().show();
        ServerSelectScr.endReturn(ReturnEnd.Arrived);
        InfoDialog.show(LoadMapgame.mapName, $"{mText.ZONE} {LoadMapgame.zoneID}", 30);
        PartyObj.refreshAll();
        MapScr.gI().closeWhatIsOpen();
        LoadMapgame.countLoad = 10;
        MapScr.gI().initData();
        Earnings.onNewMap();
    }

    /// <summary>The map's full name and where people stand in the air. A map opens without them.</summary>
    static void readPlaces(ReaderQor r)
    {
        LoadMapgame.mapName1 = null;
        LoadMapgame.locationStand.Clear();
        try
        {
            LoadMapgame.mapName = LoadMapgame.mapName1 = r.readUTF();
            for (int n = r.checkCount(r.readUnsignedByte(), 2); n > 0; n--)
                LoadMapgame.locationStand.Add(r.readUnsignedByte() + r.readUnsignedByte() * LoadMapgame.wMap);
        }
        catch (EndOfStreamException e)
        {
            Out.printError(e);
        }
    }

    /// <summary>Puts a monster on the map. One that arrives later brings its own id, goes for good when it dies, and tells two conditions last.</summary>
    static MonsterGame readMonster(ReaderQor r, int index, bool isLate)
    {
        int id = isLate ? r.readUnsignedByte() : index;
        bool isDisable = r.readBool();
        bool isDontMove = r.readBool();
        bool isFire = r.readBool();
        bool isIce = r.readBool();
        bool isWind = r.readBool();
        bool isAm = r.readBool();
        bool isThieuDot = r.readBool();
        bool isDontAttack = !isLate && r.readBool();
        bool isDownDie = !isLate && r.readBool();
        int templateId = r.readUnsignedByte();
        int sys = r.readByte();
        int hp = r.readInt();
        int level = r.readUnsignedByte();
        int maxHp = r.readInt();
        int x = r.readShort();
        int y = r.readShort();
        int status = r.readByte();
        int levelBoss = r.readByte();
        bool isBoss = r.readBool();
        if (isLate)
        {
            isDontAttack = r.readBool();
            isDownDie = r.readBool();
        }
        if (!isKnownMonster(templateId)) return null;
        dismiss(MapScr.getMonsterGame(id));

        MonsterGame monster = new(id, isDisable, isDontMove, isFire, isIce, isWind, isAm, isThieuDot, templateId, sys, hp, level, maxHp,
            x, y, status, levelBoss, isBoss, isLate, isDontAttack, isDownDie);

        // Those that do not stand still are spread a little.
        if (monster.getTemplate().type != MonsterGame.T_DUNG)
        {
            monster.dir = (sbyte)(index % 3 == 0 ? -1 : 1);
            monster.x += 10 - index % 20;
        }
        MapScr.listMob.Add(monster);
        return monster;
    }

    /// <summary>Takes a monster off the map whose number has been given to another.</summary>
    static void dismiss(MonsterGame monster)
    {
        if (monster == null) return;
        monster.close();
        MapScr.listMob.Remove(monster);
        Char me = Char.itMe();
        if (me.target == monster) me.target = null;
    }

    static void readNpc(ReaderQor r, int index)
    {
        int status = r.readByte();
        int x = r.readShort();
        int y = r.readShort();
        int templateId = r.readByte();

        if (isKnown(ManagerDataGame.listNpcTemplate?.ElementAtOrDefault(templateId), "NPC", templateId))
            MapScr.listNpc.Add(new(index, status, x, y, templateId));
    }

    static void readGroundItem(ReaderQor r)
    {
        int itemMapID = r.readShort();
        int templateId = r.readShort();
        int x = r.readShort();
        int y = r.readShort();

        if (!isKnownItem(templateId) || MapScr.listItemMap.Exists(item => item.itemMapID == itemMapID)) return;
        ItemInMapObj item = new(itemMapID, templateId, x, y);
        // Who has left it is not told. Of what others throw down, gear fills a bag the fastest.
        bool isGear = (byte)item.template.type <= ItemGame.T_BODY_MAX;
        item.isCastOff = isGear && !LeftLoot.has(item);
        MapScr.listItemMap.Add(item);
    }

    static void monstersAdded(Message m)
    {
        if (m.reader().readByte() == 0) addMob(m);
    }

    public static void addMob(Message msg)
    {
        for (int i = 0, n = msg.reader().readByte(); i < n; i++) readMonster(msg.reader(), i, true);
    }
}
