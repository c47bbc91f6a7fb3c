using static Kessar.CmdMsg;
using Sync = Kessar.DownloadPopupQor;

namespace Kessar;

// The first bot of the process fetches the game data, into the tables that all bots share with the game.
public partial class ControllerTestGame
{
    const int PAINT_BLOCKS = 3;

    static readonly sbyte[] blobs = [UPDATE_DATA, UPDATE_MAP, UPDATE_SKILL, UPDATE_ITEM, PASS_BATTLE_DOWNLOAD];

    /// <summary>Some bot has begun the download.</summary>
    public static bool isDownload;

    /// <summary>This bot downloads the game data. Unrequested data for others stays out of the game's tables.</summary>
    bool isDownloader;

    void versionsAnnounced(Message m)
    {
        ReaderQor r = m.reader();
        int data = r.readInt();
        int map = r.readInt();
        int skill = r.readInt();
        int item = r.readInt();
        r.readInt(); // exits
        int passBattle = r.readInt();

        (Sync.vsData, Sync.vsMap, Sync.vsSkill, Sync.vsItem, Sync.verNewPassBattle) = (data, map, skill, item, passBattle);
        initDownload();
    }

    public void initDownload()
    {
        if (isDownload)
        {
            clientOk();
            return;
        }

        isDownload = isDownloader = true;
        foreach (sbyte blob in blobs) send(Service.messageInGame(blob));
        setDowloadFinish();
    }

    public void setDowloadFinish()
    {
        var announced = (Sync.vsData, Sync.vsMap, Sync.vsSkill, Sync.vsItem, Sync.verNewPassBattle);
        var inUse = (Sync.vcData, Sync.vcMap, Sync.vcSkill, Sync.vcItem, Sync.verOldPassBattle);
        if (announced == inUse) clientOk();
    }

    public void downloadData(Message msg) => download(msg, createData, Sync.vsData, Sync.vcData);
    public void downloadMap(Message msg) => download(msg, createMap, Sync.vsMap, Sync.vcMap);
    public void downloadSkill(Message msg) => download(msg, Sync.readSkill, Sync.vsSkill, Sync.vcSkill);
    public void downloadItem(Message msg) => download(msg, Sync.readItem, Sync.vsItem, Sync.vcItem);
    public void downloadBattlePass(Message msg) => download(msg, Sync.readPassBattle, Sync.verNewPassBattle, Sync.verOldPassBattle);

    /// <summary>
    /// Replaces a table only as a whole, and only by its announced successor: the game refers to its skills and items by their templates, so an equal
    /// table must not replace its own.
    /// </summary>
    void download(Message msg, Action<DataReader> read, int announced, int inUse)
    {
        if (!isDownloader) return;

        int version = peekVersion(msg);
        DataReader d = new(msg.reader());
        read(d);
        if (version == announced && version != inUse) d.publish();
        setDowloadFinish();
    }

    static int peekVersion(Message m)
    {
        m.reader().mark(0);
        int version = m.reader().readInt();
        m.reader().reset();
        return version;
    }

    // Both go into the game's records, so they must have the version announced to the game.

    static void mapRecords(Message m)
    {
        if (peekVersion(m) == Sync.verNew_MapTemplateData) Sync.gI().onMapTemplateData(m);
    }

    static void waypoints(Message m)
    {
        if (peekVersion(m) == Sync.verWaypoint) ManagerDataGame.onWaypoint(m);
    }

    void createData(DataReader d)
    {
        d.take(d.readInt(), v => Sync.vcData = v);
        for (int i = 0; i < PAINT_BLOCKS; i++) d.skip(d.readInt());
        Sync.readQuests(d);
        long[] levels = d.readList(d.readUnsignedByte(), d.readLong);
        Sync.readUpgrades(d);
        d.take(d.readList(d.readByte(), () => Sync.readEffect(d)), v => ManagerDataGame.listEffectTemplate = v);
        exps = levels;
    }

    /// <summary>Monster templates in use stay, because they hold the pictures that the game shows.</summary>
    static void createMap(DataReader d)
    {
        Sync.readMap(d);
        if (ManagerDataGame.listMonsterTemplate is { } inUse) d.take(inUse, v => ManagerDataGame.listMonsterTemplate = v);
    }

    /// <summary>Accepts only an animation that the game is waiting for. It has no version, so a wrong one would stay in the game's records.</summary>
    static void monsterTemplate(Message m)
    {
        MonsterGameTemplate template = ManagerDataGame.listMonsterTemplate[m.reader().readShort()];
        sbyte[] animation = m.reader().readBytes(m.reader().available());

        if (template.spr is []) template.createData(animation);
    }

    public static void readEfect(sbyte[] data) => ManagerDataGame.listEffect = ManagerDataGame.readEffects(new(new(data)));
    public static void readArrow(sbyte[] data) => ManagerDataGame.arrs = ManagerDataGame.readArrows(new(new(data)));
    public static void readSkill(sbyte[] data) => ManagerDataGame.placeSkillPaints(new(new(data)));
}
