namespace Kessar;

/// <summary>
/// One bot of the load test: a player without a screen, with a character and a map of its own. It keeps them in the game's actor classes, but only as
/// records. Most methods of those classes paint, play sounds or act on the hero, so a bot calls only the plainest.
/// </summary>
public partial class ControllerTestGame(ISession session) : IMessageHandler, IActionListenerQor
{
    public readonly ISession session = session;

    /// <summary>Set by threads of the connection; the driver then drops the bot.</summary>
    public volatile bool isDisconnect;

    // the character
    public readonly Char p = new() { cmtoChar = true, me = true, timelastSendmove = GameCanvas.getTime() };
    public Char currentCharViewInfo;
    public int hpPotion, mpPotion, numSprinLeft;
    public ItemGame itemSell;
    public ItemStandObj[] arrItemStands;

    /// <summary>Only the bot that fetched the game data has this table.</summary>
    public long[] exps = [];

    // the map; the server names NPCs and dummies by their places in these lists
    public short mapID;
    public sbyte zoneID, bgID, typeMap;
    public int tileID, timeLengthMap;
    public long timeStartMap;
    public string mapName = "";
    public readonly List<MonsterGame> vMob = [];
    public readonly List<NpcGame> vNpc = [];
    public readonly List<BuNhin> vBuNhin = [];
    public readonly List<ItemInMapObj> vItemMap = [];
    public readonly List<WaypointMap> vGo = [];

    /// <summary>Both are set from the request to leave a map until the next has arrived; death locks the keys too.</summary>
    public bool ischangingMap, isLockKey;

    public Char myChar() => p;

    public BuNhin findBuNhinInMap(int index) => vBuNhin.ElementAtOrDefault(index);

    public long[] getLevelExp(long exp) => ManagerDataGame.getLevelExp(exp, exps);

    /// <summary>Nothing of a bot's map is painted, so nothing has to be closed.</summary>
    public void resetAllvector()
    {
        vItemMap.Clear();
        vMob.Clear();
        vNpc.Clear();
        vBuNhin.Clear();
    }

    public void clearMap()
    {
        (timeStartMap, timeLengthMap) = (0, 0);
        ischangingMap = isLockKey = true;
        CloseWait();
        p.target = null;
        p.listFocus.Clear();
        p.testCharId = p.killCharId = Char.NO_CHAR;
        resetAllvector();
    }
}
