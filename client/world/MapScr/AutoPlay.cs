using Kessar.Engine;

namespace Kessar;

/// Auto-play, and the routes that lead to a quest's target.
public partial class MapScr
{
    /// The rows of the quest panel.
    public const int MAIN_ROW = 0, SIDE_ROW = 1, FIRST_ORDER_ROW = 2;

    /// A route waits meanwhile: it would address the NPC anew, and so cut his words or the lesson short.
    public static bool isBeingTold => GameCanvas.currentPop is ChatTaskPopupQor || GameCanvas.isShowTaskUI || GameCanvas.isWindowDue;

    /// The next map would close what the player is at: he is led to none before he is done.
    public static bool isKeptHere => isLed && (isChoosing || isAtThings);

    /// He has stopped on his way to choose or to buy. Over his own bag he is led on, as far as the exit or whom he is to meet.
    public static bool isRouteHeld => isKeptHere && (isChoosing || isAtGoods || Char.itMe().isAtEndOfWay);

    /// Also while the NPC's menu is on its way.
    static bool isChoosing => isWaitChar || (GameCanvas.menu != null && !isMenuUnheeded) || GameCanvas.currentPop is NpcPopupYNQor;

    /// Whoever has left the game to auto-play is not there to choose, unless he has spoken to somebody on the way back.
    static bool isMenuUnheeded => isLedToAutoPlay && Char.itMe().npcFocus == null;

    /// A quest's row leads elsewhere.
    public static bool isLedToAutoPlay => MapPopupQor.gI().isRunGoBack && !isTaskRoute;

    public static void setAuto(bool isAuto)
    {
        if (isAuto == AutomaticPopupQor.isAuto) return;
        AutomaticPopupQor.isAuto = isAuto;
        // The blow that it was about to strike would take the keys of whoever takes over.
        if (!isAuto) Char.itMe().isPress5 = false;
        if (gI().imgSprAuto != null) gI().imgSprAuto.Sprite = LoadData.sprIconAuto[isAuto ? 1 : 0];
    }

    /// Remembers where auto-play runs, or forgets it.
    public static void checkMapAuto(bool isAuto)
    {
        int map = LoadMapgame.mapID;
        bool canReturn = isAuto && LoadMapgame.typeMap == LoadMapgame.M_NORMAL && map is not (>= 134 and <= 138) && !Char.isMapBattle(map);
        AutomaticPopupQor.iDMapAuto = (short)(canReturn ? map : -1);
        if (!canReturn) return;
        AutomaticPopupQor.zoneMapAuto = LoadMapgame.zoneID;
        (AutomaticPopupQor.xAuto, AutomaticPopupQor.yAuto) = Char.itMe().placeToStand;
    }

    /// Stops auto-play for good, also on its way back: with its ground forgotten, no change of map begins it again.
    public static void endAutoPlay()
    {
        setAuto(false);
        forgetGround();
        if (GameCanvas.timeStartSleep != -1) GameCanvas.setSleep(false);
    }

    /// Where auto-play ran, and the way back there.
    public static void forgetGround()
    {
        checkMapAuto(false);
        MapPopupQor.gI().resetGoback();
        gI().isGoBackMapDie = false;
    }

    public void resetAuto() => auto = 0;

    /// The player takes over: whatever ran by itself ends.
    public void clearImgAuto()
    {
        bool isIdle = !isLed && !AutomaticPopupQor.isAuto;
        endAutoPlay();
        if (isIdle) return;
        untickRows();
        endRoutes();
        Char.itMe().stopFindPath();
    }

    /// Whatever leads somewhere: a row, a journey, the guide. One that was left over would go on at the next map.
    void endRoutes()
    {
        isClickTaskMain = isClickTaskPhu = isClickTaskOrder = isClickNpc = isAtkBoss = false;
        isGoToMap = isMoveToNpc = false;
    }

    public void untickRows()
    {
        questPanel?.quests.main?.tick(false);
        questPanel?.quests.side?.tick(false);
        foreach (TaskOrderGame order in taskOrders) order.row?.tick(false);
    }

    public void findPathMap(int from, int to)
    {
        cleanFindPathMap();
        listFindPathMap.AddRange(WorldRoute.find(from, to));
        isFindPathMap = listFindPathMap.Count > 0;
    }

    public void cleanFindPathMap()
    {
        isFindPathMap = false;
        listFindPathMap.Clear();
        mapTemplateTo = null;
    }

    /// A quest row was clicked: it leads the way from now on.
    public void clickTask(int index, TaskOrderGame taskOrder)
    {
        Char me = Char.itMe();
        if (!me.isAlive) return;
        me.countTask = 0;
        bool lacksSideRow = index >= FIRST_ORDER_ROW && Char.taskFinishPhu == -1;
        yHandTask = QuestRow.HEIGHT * (lacksSideRow ? index - 1 : index);

        endRoutes();
        resetImgTask(index);
        me.stopFindPath();
        isClickAutoFind = true;
        resetAuto();
        endAutoPlay();
        me.iAutoFire = 0;
        IDMapGoTo = MapPopupQor.NOWHERE;
        clickTaskAuto(taskOrder, true);
    }

    /// At one step the row only says what to do.
    public static bool isLedByMainRow => isClickTaskMain && Char.itMe().questStep != (3, 1);

    public void resetImgTask(int index)
    {
        (int, int) at = Char.itMe().questStep;
        if (index == MAIN_ROW && QuestTables.unguided.Contains(at)) return;
        untickRows();
        switch (index)
        {
            case MAIN_ROW:
                isClickTaskMain = true;
                questPanel?.quests.main?.tick(isLedByMainRow);
                break;
            case SIDE_ROW:
                isClickTaskPhu = true;
                questPanel?.quests.side?.tick(true);
                break;
            default:
                isClickTaskOrder = true;
                taskOrders.ElementAtOrDefault(taskOrders.Count == 1 ? 0 : index - FIRST_ORDER_ROW)?.row?.tick(true);
                break;
        }
    }

    /// The next move towards the target of the row that leads. A walk to a point is finished first.
    public void clickTaskAuto(TaskOrderGame taskOrder, bool isClick)
    {
        Char me = Char.itMe();
        timeClickTask = TASK_TICKS;
        if (!me.isAlive) return;
        if (me.isMoveAutoToTarget)
        {
            me.moveAutoToTarget(me.xToTarget, me.yToTarget);
            return;
        }
        me.forgetTarget();
        this.taskOrder = taskOrder;
        new TaskRouter(this, taskOrder, isClick).run();
    }

    /// The player has lost his way: the route begins anew from where he is.
    public void resetAutoMoveMap()
    {
        bool isOnJourney = isGoToMap || MapPopupQor.gI().isRunGoBack;
        if (isOnJourney) Char.itMe().cleanFindPath();
        if (isTaskRoute) clickTaskAuto(taskOrder, false);
        else if (isOnJourney) MapPopupQor.gI().goToMap();
    }

    public void autoChangeMapTaskOrder()
    {
        if (isClickNpc && !isKeptHere) TaskRouter.speakWhenBeside(this);
    }

    /// The smith's window. False while the player has another open: it would end his work there.
    public bool openForge()
    {
        const int FORGE = 10;
        if (GameCanvas.currentPop != null || ModeTray.isNeeded) return GameCanvas.currentPop is UpgradePopupQor;
        openPopup(FORGE);
        return true;
    }

    /// Leads to an NPC that the guide names, on whichever map.
    public void moveToNpc(int idMap, int idNpc, int option)
    {
        Char me = Char.itMe();
        me.forgetTarget();
        (this.idMap, this.idNpc, this.option) = (idMap, idNpc, option);
        isOpenUITutorial = idMap < 0 || idMap == LoadMapgame.mapID;
        if (!isOpenUITutorial)
        {
            MapPopupQor.gI().mpoint = idMap;
            MapPopupQor.gI().goToMap();
            me.cleanFindPath();
            return;
        }
        isClickAutoFind = isMoveToNpc = false;
        if (getNpc(idNpc) is { } npc) me.moveAutoToTarget(npc.x, npc.y);
    }

    /// Speaks to him at the end of that walk, once no window is open: his menu would leave that alone.
    public void updateOpenUI()
    {
        if (GlobalMessage.isInWindow) return;
        Char me = Char.itMe();
        if (!isOpenUITutorial || me.isMoveAutoToTarget || getNpc(idNpc) is not { } npc || !isWithin(npc, TALK_ACROSS, TALK_HEIGHT)) return;
        isOpenUITutorial = false;
        me.focusOn(npc);
        Service.gI().openMenu(idNpc);
    }

    /// A scroll of return takes `count` seconds from `time` on.
    public void setTimeUsePhu(long time, int count) => (timeUsePhu, countPhu, mapUsePhu, isUSePhu) = (time, count, LoadMapgame.mapID, false);

    public long getTimeUsePhu() => isUSePhu ? 0 : timeUsePhu + countPhu + 1 - GameCanvas.getTimeSecond();

    /// A scroll that has led nowhere in its time: the route goes on.
    public void fixupdateUsePhu()
    {
        if (isUSePhu || getTimeUsePhu() > 0) return;
        if (LoadMapgame.mapID == mapUsePhu && isClickTaskMain) clickTaskAuto(taskOrder, false);
        isUSePhu = true;
    }
}
