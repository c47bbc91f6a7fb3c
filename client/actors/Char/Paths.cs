namespace Kessar;

// Automatic walks to a place of the map: the request, the search for a path, and what the hero does on arrival.
public partial class Char
{
    /// <summary>Rows below a flying monster in which a floor is looked for.</summary>
    const int DEEPEST_FLOOR = 20;

    /// <summary>The longest walk without a search, in columns.</summary>
    const int SHORT_WALK = 2;

    int column => (int)x / TILE;
    int row => rowOf(y);

    /// <summary>The row of a body with its feet at that height.</summary>
    public static int rowOf(float feet) => ((int)feet - TILE / 2) / TILE;

    /// <summary>The main quest and its step; (-1, -1) between two quests.</summary>
    public (int quest, int step) questStep => taskMaint == null ? (-1, -1) : (taskMaint.taskId, taskMaint.index);

    public bool isOnTileOf(mObj other) => column == (int)other.X() / TILE && row == rowOf(other.Y());

    public float distanceTo(mObj other) => Util.distance(x, y, other.X(), other.Y());

    /// <summary>Requests a walk to a tile, for a quest route or a journey, without a target.</summary>
    public void headForTile(int column, int row)
    {
        (xToFindPath, yToFindPath) = ((short)column, (short)row);
        (objFocusMove, isAutoTask) = (null, true);
    }

    public bool isOnWay => isAutoTask || isFindPath;

    /// <summary>The hero walks to a target that the player has chosen, without guidance.</summary>
    public bool isOnErrand => isMoveAutoToTarget && objFocusMove != null;

    public bool isOnWayTo(mObj target) => isOnWay && objFocusMove == target;

    public void forgetTarget() => (objFocusMove, xFindOld, yFindOld, isMoveAutoToTarget) = (null, 0, 0, false);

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
        if (objFocusMove is MonsterGame monster && monster.getTemplate().type is (MonsterGame.T_FLY or MonsterGame.T_FLY_DAU))
            yToFindPath = rowAboveFloor(x, yToFindPath);
        cleanFindPath();
        if (me) GameCanvas.clearKeyMove();
        isAutoTask = isMoveAutoToTarget = true;
    }

    /// <summary>The row above the next floor, from a row down.</summary>
    static short rowAboveFloor(float x, int row)
    {
        for (int i = 0; i < DEEPEST_FLOOR && !isTile(x, (row + 1) * TILE, LoadMapgame.T_TOP); i++) row++;
        return (short)row;
    }

    /// <summary>Where the hero stands, or will land.</summary>
    public (float x, float y) placeToStand => (x, (rowAboveFloor(x, row) + 1) * TILE);

    /// <summary>Where guidance stops before an NPC: a tile beside, so that both are visible, if possible on the hero's side.</summary>
    public float besideOf(NpcGame npc)
    {
        int row = rowOf(npc.y), side = x < npc.x ? -TILE : TILE;
        float[] places = [npc.x + side, npc.x - side];
        return places.FirstOrDefault(canStand, npc.x);

        bool canStand(float place) => place == insideMap(place) && rowAboveFloor(place, row - 1) == row && !isExit(place, npc.y);
    }

    /// <summary>Leads the hero back to where auto-play began, if it is set to stay there. A death or an attack may have moved the hero.</summary>
    public void returnToStand()
    {
        if (MapScr.ground is not { } stand) return;
        bool isThere = (column, row) == ((int)stand.x / TILE, rowOf(stand.y));
        bool isToReturn = LoadMapgame.mapID == stand.map && AutomaticPopupQor.isBackToOldPlace();
        if (isThere || !isToReturn) return;
        objFocusMove = null;
        moveAutoToTarget(stand.x, stand.y);
    }

    /// <summary>Starts the requested search once the character stands.</summary>
    public void updateAutoMove()
    {
        if (!isAutoTask || statusM != S_STAND || isWaiting) return;
        isAutoTask = false;
        findPaths(column, row, xToFindPath, yToFindPath);

        bool isThere = (column, row) == (xToFindPath, yToFindPath);
        bool isHunting = me && AutomaticPopupQor.isAuto;
        if (isHunting && !isFindPath && !isThere && objFocusMove is MonsterGame prey) leaveAlone(prey);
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
        List<(int x, int y)> points = isShort ? [(xFrom, yFrom)] : PathSearch.find(start, goal, LoadMapgame.getTilePathByID);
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
        listPartPath?.Clear();
        (curPartPath, isFindPath, isChangePartPath, isMoveAutoToTarget) = (null, false, false, false);
        releaseKeys();
        resetStride();
    }

    /// <summary>Ends the walk, or a request for one.</summary>
    public void stopFindPath()
    {
        isAutoTask = false;
        helpDue = null;
        cleanFindPath();
        if (me) MapScr.gI().cleanFindPathMap();
    }

    /// <summary>Turns the hero to the quest's target: the hero is at the goal already.</summary>
    void faceTask()
    {
        MapScr screen = MapScr.gI();
        bool wasSent = isMoveAutoToTarget, wasOnErrand = isOnErrand;
        isMoveAutoToTarget = false;
        if (screen.isOpenUITutorial || isLeaving()) return;
        if (npcOfArrival() is { } npc)
        {
            if (wasSent) isPress5 = true;
            else address(npc);
        }
        else if (screen.getTaskMob(screen.taskOrder) is { } monster)
        {
            if (!wasOnErrand) monsterFocus = monster;
            isPress5 = true;
        }
    }

    /// <summary>Targets what the quest is about, unless the player has sent the hero elsewhere, or the walk has led into an exit.</summary>
    public virtual void finishFindPath()
    {
        if (!me || isInWaypoint()) return;
        if (npcOfArrival() is { } npc) meet(npc);
        else if (isOnErrand && !isAfterTaskItem) return;
        else if (!MapScr.isClickTaskMain || MapScr.isClickTaskPhu) monsterFocus = MapScr.isClickTaskPhu ? MapScr.getTaskPhuMonster() : null;
        else if (taskMaint == null) monsterFocus = MapScr.gI().getTaskMob(MapScr.gI().taskOrder);
        else pickTaskItem();
    }

    /// <summary>The NPC to address at the end of a route, by the side quest or the main one. Daily and boss quests have none.</summary>
    static NpcGame npcOfArrival()
    {
        if (MapScr.isClickTaskOrder) return null;
        bool isSide = taskFinishPhu != -1 && MapScr.isClickTaskPhu;
        return MapScr.getNpc(isSide ? MapScr.getNpcTaskPhuID() : MapScr.gI().getMainRowNpcId());
    }

    void meet(NpcGame npc)
    {
        bool isLed = !isMoveAutoToTarget && !MapScr.isGuidancePaused;
        // The lesson begins after any walk to the smith. Later only guidance talks to the smith: the player may want something else there.
        bool isAtLesson = isAtForge && questStep.step == 1;
        if (isLed || isAtLesson) address(npc);
    }

    /// <summary>The target is the smith, and the main quest asks to enhance something.</summary>
    public bool isAtForge => !MapScr.isClickTaskPhu && questStep is (12, >= 1 and <= 3) && npcFocus?.template.npcTemplateId == NpcGame.DA_LUYEN;

    void address(NpcGame npc)
    {
        MapScr.gI().makeWay();
        npcFocus = npc;
        if (!isAtForge) MapScr.gI().talkTo(this, npc);
        else if (MapScr.gI().openForge()) MapScr.gI().clearImgAuto();
    }

    /// <summary>The item that the main quest asks the hero to gather.</summary>
    short? itemOfTask => QuestTables.finds.TryGetValue(questStep, out short item) ? item : null;

    bool isAfterTaskItem => MapScr.isClickTaskMain && objFocusMove is ItemInMapObj item && item.template.id == itemOfTask;

    void pickTaskItem()
    {
        if (itemOfTask is not { } wanted) return;
        target = MapScr.gI().getTaskItem(wanted);
        if (target == null) return;
        setStatus(S_STAND);
        MapScr.gI().doFire(false);
    }
}
