namespace Kessar;

// The entry to a map, and the objects on it.
public partial class GlobalMessage
{
    /// <summary>The entry of a map whose tiles are being downloaded. The objects on the map are read already, so that messages about them apply.</summary>
    public static Message messWait;

    /// <summary>The hero has left a map, and the next one is not loaded yet.</summary>
    public static bool isMapComing => GameCanvas.isLoading || messWait != null;

    /// <summary>The number of requested maps that have not arrived. They arrive in the order of the requests, without their ids.</summary>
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
            MapScr.arrive(isWished: LastChoice.isMapWished);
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
    /// Called when a ping is answered: maps requested before it have arrived, or never will, since a server may skip a map that the hero has left.
    /// The next map's tiles were then taken for the skipped ones, and are requested again.
    /// </summary>
    static void endMapsUnderWay(long pingSent)
    {
        if (pingSent <= timeMapAsked) return;
        mapsUnderWay = 0;
        if (messWait != null) askForMap();
    }

    /// <summary>Returns to the login screen, since the keys are locked until a map is loaded.</summary>
    static void cannotEnter(Exception e)
    {
        Out.printError(e);
        GameCanvas.setLoading(false);
        // An automatic login would enter the same broken map again and again.
        ServerSelectScr.endReturn(ReturnEnd.NoMap);
        GameCanvas.isDisconnect = true;
    }

    /// <summary>Loads the map's record from this device. For a damaged one only the tiles are downloaded now, and all records at the next login.</summary>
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

    /// <summary>Reads the hero's position, the exits and all objects on the map.</summary>
    public static void loadInfoMap(Message msg, bool isReadIdMap)
    {
        ReaderQor r = msg.reader();
        Char me = Char.itMe();
        me.comeDownAt(r.readShort(), r.readShort());
        // Report the first place: a late report from the previous map may have replaced it on the server.
        (me.cxSend, me.cySend) = (0, 0);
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

    /// <summary>Completes an entry once the tiles are loaded.</summary>
    static void showMap(ReaderQor r)
    {
        MapScr.loadCamera(false);
        readPlaces(r);
        // Closed later, it would close the new map too.
        DownloadPopupQor.me?.close();
        LoadData.fillGaps();
        LoadMapgame.loadBG(LoadMapgame.bgID);
        LoadMapgame.loadMap();
        MapScr.gI().loadGameScr();
        Char.ischangingMap = false;
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
        MapScr.gI().clearData();
        bool isFirstSinceLogin = GameCanvas.currentScr is not MapScr;
        MapScr.gI().show();
        ServerSelectScr.endReturn(ReturnEnd.Arrived);
        InfoDialog.show(LoadMapgame.mapName, $"{mText.ZONE} {LoadMapgame.zoneID}", 30);
        PartyObj.refreshAll();
        MapScr.gI().closeWhatIsOpen();
        LoadMapgame.countLoad = 10;
        MapScr.gI().initData();
        Earnings.onNewMap();
        if (isFirstSinceLogin) SDKPopup.gI().tellIfUnsaved();
    }

    /// <summary>Reads the map's full name, and the tiles on which characters stand in the air. A map opens even if they are missing.</summary>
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

    /// <summary>Adds a monster to the map. One that arrives after the entry contains its own id, never revives, and has two of its conditions at the end.</summary>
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

        // Spread the monsters that move a little.
        if (monster.getTemplate().type != MonsterGame.T_DUNG)
        {
            monster.dir = (sbyte)(index % 3 == 0 ? -1 : 1);
            monster.x += 10 - index % 20;
        }
        MapScr.listMob.Add(monster);
        return monster;
    }

    /// <summary>Removes a monster whose id now belongs to another one.</summary>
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
        // The message does not tell who dropped the item. Gear counts as thrown away by another player, since it fills a bag the fastest.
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
