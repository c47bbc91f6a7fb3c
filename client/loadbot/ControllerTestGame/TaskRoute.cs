using System.Numerics;

namespace Kessar;

// The map to which the main quest leads the bot, and the route there.
public partial class ControllerTestGame
{
    /// <summary>Values in place of an NPC or a map: that of the bot's school; none yet; no quest, or an ignored one.</summary>
    const sbyte OWN_SCHOOL = -1, NO_SCHOOL = -2, NO_QUEST = -3;

    const int SCHOOL_QUEST = 9, LAST_BOT_CLASS = 6, MAP_WITHOUT_ROUTES = 74, MAP_OF_SPADE = 38;
    const int MOST_ROUTES = 100, GROUND_ROWS = 10;

    /// <summary>The maps still to cross, the next one last, and the map that the bot is walking to.</summary>
    public List<MapGameTemplate> listFindPathMap = [];
    public MapGameTemplate mapTemplateTo;
    public bool isFindPathMap;

    /// <summary>Searches for a route without progress.</summary>
    public short countTask;

    WaypointMap exitAimedAt;

    public sbyte getTaskNpcId() => (sbyte)entryOf(ManagerDataGame.tasks, QuestTables.schoolOf(p.classId).master);

    public short getTaskMapId() => (short)entryOf(ManagerDataGame.mapTasks, QuestTables.schoolOf(p.classId).town);

    int entryOf<T>(T[][] table, int ofSchool) where T : IBinaryInteger<T>
    {
        if (isOnBreak) return NO_QUEST;
        int step = p.taskMaint == null ? 0 : p.taskMaint.index + 1;
        if (table?.ElementAtOrDefault(p.ctaskId) is not { } steps || (uint)step >= steps.Length) return NO_QUEST;

        int entry = int.CreateTruncating(steps[step]);
        if (entry != OWN_SCHOOL || p.classId > LAST_BOT_CLASS) return entry;
        return p.classId == 0 && p.ctaskId == SCHOOL_QUEST ? NO_SCHOOL : ofSchool;
    }

    public NpcGame getNpc(int id)
    {
        foreach (NpcGame npc in vNpc)
            if (npc.template.npcTemplateId == id) return npc;
        return null;
    }

    public MonsterGame getTaskMob() => nearest(vMob.Where(monster => isPrey(monster) && !monster.checkDie()));

    bool isPrey(MonsterGame monster) =>
        QuestTables.prey.TryGetValue(questStep, out QuestTables.Prey prey)
        && prey.template == monster.templateId
        && (prey.levelBoss == null || prey.levelBoss == monster.levelBoss);

    public ItemInMapObj getTaskItem(int id) => nearest(vItemMap.Where(item => item.template?.id == id));

    T nearest<T>(IEnumerable<T> things) where T : mObj => things.MinBy(thing => Vector2.Distance(new(p.x, p.y), new(thing.X(), thing.Y())));

    public ItemGame getItemBag(int idTemplate) => Array.FindLast(p.listItemBag ?? [], item => item?.template.id == idTemplate);

    /// <summary>Plans the path to the goal of the quest's step. The old path is dropped, even without a new one.</summary>
    public void clickTaskAuto()
    {
        if (isMoveAutoToTarget)
        {
            moveAutoToTarget(xToTarget, yToTarget);
            return;
        }

        cleanFindPath();
        xFindOld = yFindOld = 0;
        if (questStep == (24, 1) && mapID != MAP_WITHOUT_ROUTES && getItemBag(QuestTables.RED_FLARE) is { } flare && isWorthTrying()) useItem(flare.indexUI);
        if (isStepWithoutRoute()) return;

        int destination = nextMapTo(getTaskMapId());
        if (destination >= 0 && destination != mapID) headForMap(destination);
        else if (findTarget() is { } target) aimAtGroundBelow(target);
    }

    bool isStepWithoutRoute() => mapID == MAP_WITHOUT_ROUTES || questStep switch
    {
        (24 or 30 or 39, 1) => true,
        (32, 1) => mapID == MAP_OF_SPADE,
        (12, 1 or 2 or 3) => p.npcFocus?.template.npcTemplateId == NpcGame.DA_LUYEN,
        _ => false,
    };

    /// <summary>The next map of the route; without a route, the quest's own.</summary>
    int nextMapTo(int questMap)
    {
        if (!isFindPathMap) return questMap;

        bool needsNext = mapTemplateTo == null || mapTemplateTo.ID == mapID;
        if (mapTemplateTo?.ID == questMap || (needsNext && listFindPathMap.Count == 0))
        {
            cleanFindPathMap();
            return questMap;
        }

        if (needsNext)
        {
            mapTemplateTo = listFindPathMap[^1];
            listFindPathMap.RemoveAt(listFindPathMap.Count - 1);
        }
        return mapTemplateTo.ID;
    }

    void headForMap(int destination)
    {
        if (vGo.Find(exit => exit.idMapFrom == mapID && exit.idMapTo == destination) is { } way)
        {
            countTask = 0;
            headForExit(way);
            return;
        }

        findPathMap(mapID, destination);
        if (!isFindPathMap) aimAt(xToFindPath, yToFindPath);
        else if (countTask < MOST_ROUTES)
        {
            countTask++;
            clickTaskAuto();
        }
        else
        {
            cleanFindPath();
            cleanFindPathMap();
        }
    }

    void headForExit(WaypointMap exit)
    {
        aimAt(exit.minX / size, exit.minY / size);
        exitAimedAt = exit;
    }

    /// <summary>Begins at the new route's first map, wherever the last one was leading.</summary>
    public void findPathMap(int idMapFrom, int idMapTo)
    {
        (listFindPathMap, mapTemplateTo) = (WorldRoute.find(idMapFrom, idMapTo), null);
        isFindPathMap = listFindPathMap.Count > 0;
    }

    public void cleanFindPathMap()
    {
        (isFindPathMap, mapTemplateTo) = (false, null);
        listFindPathMap.Clear();
    }

    mObj findTarget()
    {
        if (getNpc(getTaskNpcId()) is { } npc) return npc;
        return QuestTables.finds.TryGetValue(questStep, out short item) ? getTaskItem(item) : getTaskMob();
    }

    void aimAtGroundBelow(mObj target)
    {
        aimAt((int)target.X() / size, rowOf(groundBelow(target)));
        exitAimedAt = null;
    }

    /// <summary>Returns the ground's height in pixels. No path leads to a flying target.</summary>
    int groundBelow(mObj target)
    {
        int x = (int)target.X() / size, y = (int)target.Y();
        int below = 0;
        while (below < GROUND_ROWS && (tileTypeAt(x, (y + below * size + size / 2) / size) & (T_TOP | T_LEFT | T_RIGHT)) == 0) below++;
        return y + below * size;
    }

    /// <summary>The path has led to its goal.</summary>
    public void finishFindPath()
    {
        if (getNpc(getTaskNpcId()) is { } npc)
        {
            if (!isMoveAutoToTarget) address(npc);
        }
        else if (p.taskMaint == null) p.monsterFocus = null;
        else if (questStep is (14 or 26, 1)) p.target = getTaskItem(QuestTables.finds[questStep]);
    }

    void address(NpcGame npc) => (p.npcFocus, keyPressed5) = (npc, true);
}
