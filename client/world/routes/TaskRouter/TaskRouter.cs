using static Kessar.QuestTables;

namespace Kessar;

/// <summary>
/// One attempt to bring the hero nearer to a quest row's target: chooses a map and an NPC, and starts the walk.
/// A method that returns true has completed the attempt.
/// </summary>
sealed partial class TaskRouter(MapScr screen, TaskOrderGame order, bool isClick)
{
    const int TILE = LoadMapgame.size;
    const int NOBODY = -1;

    /// <summary>No guidance starts on this map.</summary>
    const int MAP_UNGUIDED = 74;

    /// <summary>Ticks until a missing item is looked for again.</summary>
    const int ITEM_RETRY_TICKS = 30;

    /// <summary>Rows below a goal in which a floor is looked for.</summary>
    const int DEEPEST_FLOOR = 10;

    readonly Char me = Char.itMe();
    readonly int here = LoadMapgame.mapID;
    readonly (int quest, int step) at = Char.itMe().questStep;

    int map = screen.getTaskMapId(), npc = screen.getTaskNpcId();

    bool isMainRow => order == null && !MapScr.isClickTaskPhu;

    public void run()
    {
        if (MapScr.isClickTaskPhu && MapScr.sideStep is { } side) (map, npc) = (side.map, side.npc);
        if (here == MAP_UNGUIDED) return;
        bool followsRules = !MapScr.isGoToMap && !MapScr.isClickTaskPhu;
        if (followsRules && (applyRules() || (order == null && teach()))) return;

        if (map < 0 || map == here) approach();
        else travel();
    }

    /// <summary>Without a quest route, only a journey continues.</summary>
    void travel()
    {
        MapPopupQor journey = MapPopupQor.gI();
        if (MapScr.isTaskRoute) journey.mpoint = map;
        if (MapScr.isClickAutoFind)
        {
            bool hasSetOut = journey.goToMap();
            if (isClick && !hasSetOut) InfoMeObj.addInfo(mText.khongCoDuongDi);
        }
        me.cleanFindPath();
    }

    void approach()
    {
        if (isMainRow) npc = screen.getMainRowNpcId();
        if (MapScr.isClickTaskOrder && npc == ORDER_GIVER && isDailyOrBoss) screen.isClickNpc = true;

        mObj target = MapScr.getNpc(npc);
        target ??= isMainRow && finds.TryGetValue(at, out short item) ? seekItem(item) : seekMonster();
        if (isDowsing && isMainRow) walkTo(WELL.x, WELL.y);
        else if (target != null) walkTo(target);
    }

    ItemInMapObj seekItem(short template)
    {
        ItemInMapObj item = screen.getTaskItem(template);
        if (template == SHARD) return item;
        if (item == null) screen.timeStartFindPath = ITEM_RETRY_TICKS;
        else if (me.isOnTileOf(item))
        {
            me.itemFocus = item;
            screen.doFire(false);
        }
        return item;
    }

    /// <summary>Aims auto-play at the row's monsters, and returns the first one.</summary>
    MonsterGame seekMonster()
    {
        if (MapScr.isClickTaskPhu)
        {
            if (Char.taskPhu != null && MapScr.sideStep is { } side) hunt(side.monster);
            return MapScr.getTaskPhuMonster();
        }
        MonsterGame monster = screen.getTaskMob(order);
        if (order?.taskId == TaskOrderGame.TASK_BOSS) return seekBoss(monster);
        if (monster == null && order == null && at == (29, 1)) InfoMeObj.addInfo(mText.tieuDietOMaQuy);
        if (monster != null && (order == null || order.taskId == TaskOrderGame.TASK_DAY)) huntHere(monster.templateId);
        return monster;
    }

    MonsterGame seekBoss(MonsterGame kin)
    {
        MonsterGame boss = kin == null ? null : screen.getBossInMap(kin.templateId);
        if (boss == null) InfoMeObj.addInfo(mText.taThuChuaXuatHien);
        else huntHere(boss.templateId);
        return boss;
    }

    static void hunt(int template)
    {
        MapScr.questPrey = template;
        MapScr.setAuto(true);
    }

    /// <summary>Hunts on this map, to which the hero returns after a death.</summary>
    static void huntHere(int template)
    {
        hunt(template);
        MapScr.checkMapAuto(true);
    }

    void walkTo(mObj target)
    {
        float x = target is NpcGame npc ? me.besideOf(npc) : target.X();
        walkTo((int)x, (int)target.Y());
    }

    /// <summary>Walks to the floor under a point, which may be up in the air.</summary>
    void walkTo(int x, int y)
    {
        const int SOLID = LoadMapgame.T_TOP | LoadMapgame.T_LEFT | LoadMapgame.T_RIGHT;
        int column = x / TILE;
        for (int i = 0; i < DEEPEST_FLOOR && (LoadMapgame.getTypeAt(column, (y + TILE / 2) / TILE) & SOLID) == 0; i++) y += TILE;
        me.cleanFindPath();
        me.headForTile(column, Char.rowOf(y));
    }
}
