namespace Kessar.Tests;

/// <summary>A hero on a flat floor, at the map and quest step that a test names. The quest's tables name map 5 and NPC 30.</summary>
public abstract class RouteTest : PlayingTest
{
    protected const int Floor = 96, QuestMap = 5, QuestNpc = 30;

    protected static MapScr Map => MapScr.gI();
    protected static MapPopupQor Journey => MapPopupQor.gI();

    /// <summary>Where the pending walk leads, in tiles.</summary>
    protected static (int, int)? Goal => Me.isAutoTask ? (Me.xToFindPath, Me.yToFindPath) : null;

    protected RouteTest() => Reset();

    protected void Reset()
    {
        UnderWay.forget();
        Map.clearImgAuto();
        Me.stopFindPath();
        Me.setStatus(Char.S_STAND);
        (Me.x, Me.y, Me.level, Me.classMainID, Me.npcFocus, Me.itemFocus) = (100, Floor, 50, 1, null, null);
        Me.listItemBag = new ItemGame[10];
        MapScr.listMob.Clear();
        MapScr.listNpc.Clear();
        MapScr.listItemMap.Clear();
        ManagerDataGame.tasks = [.. Enumerable.Range(0, 43).Select(_ => Enumerable.Repeat((sbyte)QuestNpc, 8).ToArray())];
        ManagerDataGame.mapTasks = [.. Enumerable.Range(0, 43).Select(_ => Enumerable.Repeat((short)QuestMap, 8).ToArray())];
        LoadMapgame.mapID = QuestMap;
        session.Sent.Clear();
        InfoMeObj.infoWaitToShow.Clear();
    }

    protected static void At(int quest, int step)
    {
        Me.ctaskId = (sbyte)quest;
        Me.taskMaint = new((short)quest, step, "", "", new string[7], new short[7], 0);
    }

    static ItemGameTemplate Template(int id, int level = 1) => new((short)id, 24, 2, "", "", (short)level, 0, 0, true);

    protected static ItemGame Give(int id, int level = 1)
    {
        int slot = Array.IndexOf(Me.listItemBag, null, 1);
        return Me.listItemBag[slot] = new() { template = Template(id, level), indexUI = slot, quantity = 1 };
    }

    protected static T Add<T>(List<T> list, T thing)
    {
        list.Add(thing);
        return thing;
    }

    protected static MonsterGame Monster(int template, int x, int rank = 0, int y = Floor) =>
        Add(MapScr.listMob, new() { templateId = template, x = x, y = y, levelBoss = (sbyte)rank, status = MonsterGame.S_WALK });

    protected static NpcGame Npc(int template, int x) => Add(MapScr.listNpc, new(0, Char.S_STAND, x, Floor, template));

    protected static ItemInMapObj Lying(int template, int x) => Add(MapScr.listItemMap, new() { template = Template(template), x = x, y = Floor });

    /// <summary>The maps of the world, each with the maps that its exits lead to. The exits of the current map lie at column 10 + their map.</summary>
    protected static void LayExits(params (short from, short[] to)[] maps)
    {
        ManagerDataGame.listMapTemplate = [.. maps.Select(map => new MapGameTemplate(map.from)
        {
            wPoint = [.. map.to.Select(to => new WaypointMap((short)((10 + to) * 24), 72, 9999, Floor, map.from, to))],
        })];
        LoadMapgame.vLink.Clear();
        LoadMapgame.vLink.AddRange(ManagerDataGame.getMapTemplate(LoadMapgame.mapID)?.wPoint ?? []);
    }

    /// <summary>The request that went out, as command and payload.</summary>
    protected static string Teleport(ItemGame item, int map) => $"{CmdMsg.ITEM_CHANGEMAP:X2}{item.indexUI:X2}{map:X4}";
}
