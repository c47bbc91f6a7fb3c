namespace Kessar;

/// <summary>Updates the game data on this device after the login, and tells the server when the client is ready.</summary>
public partial class DownloadPopupQor : PopupQor
{
    /// <summary>How often a block is requested, and for how many milliseconds the server may be silent.</summary>
    const int REQUESTS = 2, PATIENCE = 30000;

    public static DownloadPopupQor me;

    public static DownloadPopupQor gI() => me ??= new();

    /// <summary>The versions that the server has announced, and those on this device.</summary>
    public static int vsData, vsMap, vsSkill, vsItem, verNewPassBattle, verNew_MapTemplateData, verNew_ItemInMapTemplate, verWaypoint;
    public static int vcData, vcMap, vcSkill, vcItem, verOldPassBattle, verOld_MapTemplateData, verOld_ItemInMapTemplate;

    /// <summary>Replies that this sync needs, and those that have arrived.</summary>
    public static int byteMax, byteCur;

    /// <summary>All is up to date; the server is told so when the bar is full.</summary>
    public static bool isCLientOk;

    /// <summary>Data is being received, or the server has not been told yet that all is complete.</summary>
    public static bool isFetching => GameCanvas.currentPop is DownloadPopupQor sync && (sync.awaited.Count > 0 || isCLientOk);

    static readonly DataBlock
        data = new("dataVersion", () => ref vsData, () => ref vcData, () => Service.gI().updateData(), readData) { key = () => "data", dropOld = dropPictures },
        map = new("mapVersion", () => ref vsMap, () => ref vcMap, () => Service.gI().updateMap(), readMap) { key = () => "map" },
        skill = new("skillVersion", () => ref vsSkill, () => ref vcSkill, () => Service.gI().updateSkill(), readSkill) { key = () => Char.itMe().iHuman ? "skill" : "skillnhanban" },
        item = new("itemVersion", () => ref vsItem, () => ref vcItem, () => Service.gI().updateItem(), readItem) { key = () => "item" },
        passBattle =
            new("passBattleVersion", () => ref verNewPassBattle, () => ref verOldPassBattle, () => Service.gI().requestPassBattleTemplate(), readPassBattle)
            { key = () => "passBattle" },
        mapRecords = new("verOld_MapTemplateData", () => ref verNew_MapTemplateData, () => ref verOld_MapTemplateData,
            () => Service.gI().requestMapTemplateData(), readMapRecords),
        decorations = new("verOld_ItemInMapTemplate", () => ref verNew_ItemInMapTemplate, () => ref verOld_ItemInMapTemplate,
            () => Service.gI().requestItemInMapTemplate(), readDecorations);

    static readonly DataBlock[] blocks = [data, map, skill, item, passBattle, mapRecords, decorations];

    /// <summary>The requested blocks, and the time of the last request or received data.</summary>
    readonly HashSet<DataBlock> awaited = [];
    long timeReply, bytesHeard;

    public static void loadDataGame()
    {
        foreach (DataBlock block in blocks) block.loadVersion();
    }

    /// <summary>
    /// Deletes the pictures of monsters and icons. They have no version of their own, and are fetched again when the general tables change.
    /// </summary>
    static void dropPictures()
    {
        RmsQor.deleteAll(MonsterGameTemplate.RECORD);
        RmsQor.deleteAll(ManagerImgSmall.FILE);
        ManagerImgSmall.sprNew.Clear();
    }

    /// <summary>The names of the records of a map and a decoration.</summary>
    public static string ofMap(int id) => FormattableString.Invariant($"{MAP}{id}");
    public static string ofDecoration(int id) => FormattableString.Invariant($"{DECORATION}{id}");

    public void init()
    {
        close();
        // The records may have been deleted since the last login, for instance by a change of language.
        loadDataGame();
        awaited.Clear();
        byteMax = byteCur = 0;
        per = perTo = 0;
        isCLientOk = false;
        foreach (DataBlock block in blocks)
        {
            block.requests = 0;
            if (!block.load()) ask(block);
        }
        setDowloadFinish();
        if (byteMax == 0) GameCanvas.setLoading(true);
        else showProgress();
    }

    /// <summary>Reads the skills again: hero and clone have a record each.</summary>
    public static void reloadSkill() => skill.reload();

    public void createData(ReaderQor d) => data.create(d);
    public void createMap(ReaderQor d) => map.create(d);
    public void createSkill(ReaderQor d) => skill.create(d);
    public void createItem(ReaderQor d) => item.create(d);
    public void createPassBattleTemplate(ReaderQor d) => passBattle.create(d);

    public void downloadData(Message msg) => receive(data, msg);
    public void downloadMap(Message msg) => receive(map, msg);
    public void downloadSkill(Message msg) => receive(skill, msg);
    public void downloadItem(Message msg) => receive(item, msg);
    public void downloadBattlePass(Message msg) => receive(passBattle, msg);
    public void onMapTemplateData(Message msg) => receive(mapRecords, msg);
    public void onItemInMapTemplateData(Message msg) => receive(decorations, msg);

    void receive(DataBlock block, Message msg)
    {
        bool isGood = block.receive(msg.reader());

        // An unrequested block is used too, but is no step of the sync.
        if (!awaited.Contains(block)) return;
        if (!isGood)
        {
            ask(block);
            return;
        }
        awaited.Remove(block);
        timeReply = GameCanvas.getTime();
        setPer();
        setDowloadFinish();
    }

    /// <summary>Requests a block. After a second failure the login ends with a message.</summary>
    void ask(DataBlock block)
    {
        if (block.requests == REQUESTS)
        {
            awaited.Clear();
            GlobalMessage.textDisconnect = mText.khongTaiDuocDuLieu;
            GameCanvas.isDisconnect = true;
            return;
        }
        if (awaited.Add(block)) byteMax++;
        (timeReply, bytesHeard) = (GameCanvas.getTime(), Session_ME.gI().bytesHeard);
        block.ask();
    }

    /// <summary>Finishes the sync when no more blocks are awaited.</summary>
    void setDowloadFinish()
    {
        if (awaited.Count > 0) return;
        try
        {
            ManagerDataGame.readEfect();
            ManagerDataGame.readArrow();
            ManagerDataGame.readSkill();
        }
        catch (Exception e)
        {
            // All three records are parts of this block.
            Out.printError(e);
            ask(data);
            return;
        }
        if (byteMax == 0) Service.gI().clientOk();
        else isCLientOk = true;
    }

    /// <summary>Counts silence as a failure of all awaited blocks. A block that is still arriving is no silence.</summary>
    void watchTime()
    {
        long now = GameCanvas.getTime();
        long heard = Session_ME.gI().bytesHeard;
        if (heard != bytesHeard) (bytesHeard, timeReply) = (heard, now);
        if (awaited.Count == 0 || now - timeReply <= PATIENCE) return;
        foreach (DataBlock block in blocks)
            if (awaited.Contains(block)) ask(block);
    }
}
