namespace Kessar;

/// Walking to a place of the map by itself: the request, the search for a route, and what the player does on arrival.
public partial class Char
{
    /// Rows below a flying monster in which a floor is looked for.
    const int DEEPEST_FLOOR = 20;

    /// Columns that are walked without a search.
    const int SHORT_WALK = 2;

    const int KEY_FIRE = 5;

    int column => (int)x / TILE;
    int row => rowOf(y);

    /// The row that a body fills whose feet are there.
    static int rowOf(float feet) => ((int)feet - TILE / 2) / TILE;

    public virtual void setMoveAutoToTarget(mObj obj)
    {
        if (me) objFocusMove = obj;
        moveAutoToTarget(obj.X(), obj.Y());
    }

    public void moveAutoToTarget(float x, float y)
    {
        xFindOld = yFindOld = 0;
        (xToTarget, yToTarget) = (x, y);
        (xToFindPath, yToFindPath) = ((short)(x / TILE), (short)rowOf(y));
        if (objFocusMove is MonsterGame monster && monster.getTemplate().type is MonsterGame.T_FLY or MonsterGame.T_FLY_DAU)
            for (int i = 0; i < DEEPEST_FLOOR && !isTile(x, (yToFindPath + 1) * TILE, LoadMapgame.T_TOP); i++) yToFindPath++;
        cleanFindPath();
        isAutoTask = isMoveAutoToTarget = true;
    }

    /// A search waits until the walker stands.
    public void updateAutoMove()
    {
        if (!isAutoTask || statusM != S_STAND) return;
        isAutoTask = false;
        findPaths(column, row, xToFindPath, yToFindPath);
    }

    public void findPaths(int xFrom, int yFrom, int xTo, int yTo)
    {
        TileSetMapInfo start = LoadMapgame.getTilePath(xFrom, yFrom), goal = LoadMapgame.getTilePath(xTo, yTo);
        if (start == null || goal == null)
        {
            cleanFindPath();
            if (me) MapScr.gI().cleanFindPathMap();
            return;
        }
        if ((xFrom, yFrom) == (xTo, yTo))
        {
            if (me) faceTask();
            else finishFindPath();
            return;
        }

        bool isShort = start == goal || (yFrom == yTo && Math.Abs(xTo - xFrom) <= SHORT_WALK);
        List<(int x, int y)> points = isShort ? [(xFrom, yFrom)] : PathSearch.find(start, goal);
        if (points == null)
        {
            cleanFindPath();
            if (!me) finishFindPath();
            return;
        }
        addListPartPath(xTo, yTo);
        foreach (var point in points) addListPartPath(point.x, point.y);
        isFindPath = true;
    }

    public void addListPartPath(int x, int y) => (listPartPath ??= []).Add(new() { x = (short)x, y = (short)y });

    public void cleanFindPath()
    {
        if (listPartPath == null) return;
        listPartPath.Clear();
        (curPartPath, isFindPath, isChangePartPath, isMoveAutoToTarget) = (null, false, false, false);
        releaseKeys();
        resetStride();
        if (!me) return;

        MapScr.gI().isClickAutoFind = false;
        if (MapScr.isGoToMap && MapScr.IDMapGoTo == LoadMapgame.mapID) (MapScr.isGoToMap, MapScr.IDMapGoTo) = (false, -1);
    }

    /// Also a walk that has only been asked for.
    public void stopFindPath()
    {
        isAutoTask = false;
        cleanFindPath();
        if (!me) return;
        MapScr screen = MapScr.gI();
        screen.isOpenUITutorial = screen.isClickAutoFind = false;
        screen.cleanFindPathMap();
    }

    /// The player stands on the goal already.
    void faceTask()
    {
        MapScr screen = MapScr.gI();
        if (MapScr.getNpc(screen.getTaskNpcId()) is { } npc)
        {
            if (npcFocus == null && MapScr.isClickTaskMain) talkTo(npc);
        }
        else if (screen.getTaskMob(screen.taskOrder) is { } monster)
        {
            monsterFocus = monster;
            GameCanvas.kPress[KEY_FIRE] = true;
        }
    }

    void talkTo(NpcGame npc)
    {
        (npcFocus, monsterFocus, charFocus) = (npc, null, null);
        GameCanvas.kPress[KEY_FIRE] = true;
    }

    /// The player turns to what his quest is about.
    public virtual void finishFindPath()
    {
        if (!me) return;
        const int SMITH_QUEST = 12, UPGRADE_POPUP = 10;

        if (MapScr.getNpc(npcOfArrival()) is { } npc)
        {
            bool isLesson = !MapScr.isClickTaskPhu && isAtFirstStep(SMITH_QUEST) && npcFocus?.template.npcTemplateId == NpcGame.DA_LUYEN;
            if (isLesson)
            {
                UpgradePopupQor.gI().istraining = true;
                MapScr.gI().openPopup(UPGRADE_POPUP);
            }
            else if (!isMoveAutoToTarget) talkTo(npc);
        }
        else if (!MapScr.isClickTaskMain || MapScr.isClickTaskPhu) monsterFocus = MapScr.getTaskPhuMonster();
        else if (taskMaint == null) monsterFocus = MapScr.gI().getTaskMob(MapScr.gI().taskOrder);
        else pickTaskItem();
    }

    bool isAtFirstStep(int quest) => taskMaint?.taskId == quest && taskMaint.index == 1;

    int npcOfArrival()
    {
        const int KEY_MAP = 48, KEY_QUEST = 23, KEY = 231;

        if (taskFinishPhu != -1 && MapScr.isClickTaskPhu) return MapScr.getNpcTaskPhuID();
        bool lacksKey = LoadMapgame.mapID == KEY_MAP && isAtFirstStep(KEY_QUEST) && !listItemBag.Any(item => item?.template.id == KEY);
        return lacksKey ? NpcGame.TRUONG_LANG_OSHIN : MapScr.gI().getTaskNpcId();
    }

    void pickTaskItem()
    {
        int wanted = (taskMaint.taskId, taskMaint.index) switch { (14, 1) => 212, (26, 1) => 236, (34, 1) => 347, _ => -1 };
        if (wanted == -1) return;
        (monsterFocus, itemFocus) = (null, MapScr.gI().getTaskItem(wanted));
        if (itemFocus == null) return;
        setStatus(S_STAND);
        MapScr.gI().doFire(false);
    }
}
