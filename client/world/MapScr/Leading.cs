namespace Kessar;

// What leads the hero by itself stands in two fields: who does, and the ground of auto-play. All else is asked of them.
public partial class MapScr
{
    /// <summary>Nobody is led back from there, as from the arena.</summary>
    const int MAP_NO_WAY_BACK = 113;

    /// <summary>
    /// Ticks until a route goes on: on a new map, after a leg that took too long, and when he has stopped in passing.
    /// The last leaves him time to speak to whom he has walked to.
    /// </summary>
    internal const sbyte ROUTE_TICKS = 30, ROUTE_RETRY_TICKS = 10, PASSING_TICKS = 100;

    /// <summary>Ticks until the way back or the main quest's route starts over by itself.</summary>
    const int GO_BACK_TICKS = 5000, TASK_TICKS = 1000;

    /// <summary>Milliseconds that a leg of the way back may take.</summary>
    const int CHANGE_MAP_TIME = 10000;

    /// <summary>
    /// Whoever begins takes the place of the one before.
    /// The way back is never set: nobody else leads, there is a ground, and auto-play does not run.
    /// </summary>
    public static Lead lead
    {
        get => field == Lead.Nobody && ground != null && !AutomaticPopupQor.isAuto ? Lead.WayBack : field;
        set;
    }

    /// <summary>None if auto-play neither runs nor is to go on, or if nobody comes back to where it runs.</summary>
    public static Ground ground;

    public static bool isClickTaskMain => lead == Lead.MainRow;
    public static bool isClickTaskPhu => lead == Lead.SideRow;
    public static bool isClickTaskOrder => lead == Lead.OrderRow;
    public static bool isTaskRoute => isClickTaskMain || isClickTaskPhu || isClickTaskOrder;
    public static bool isGoToMap => lead == Lead.Journey;
    public static bool isMoveToNpc => lead == Lead.Guide;

    /// <summary>Something leads him.</summary>
    public static bool isClickAutoFind => lead != Lead.Nobody;

    /// <summary>He hunts a boss, and nothing else.</summary>
    public static bool isAtkBoss => isClickTaskOrder && gI().taskOrder?.taskId == TaskOrderGame.TASK_BOSS;

    /// <summary>Where the journey leads.</summary>
    public static int IDMapGoTo => isClickAutoFind ? MapPopupQor.gI().mpoint : MapPopupQor.NOWHERE;

    /// <summary>The guide's NPC is on this map.</summary>
    public bool isOpenUITutorial => isMoveToNpc && (idMap < 0 || idMap == LoadMapgame.mapID);

    /// <summary>
    /// He is at a window, or waits for one. It ends no walk, but keeps him from what would end it in turn:
    /// an exit, whom he is to address, and the next walk.
    /// </summary>
    public static bool isHeld => isAwaitingAnswer || GameCanvas.isWindowDue || GameCanvas.isShowTaskUI || Modal.isLookedAt;

    static bool isAwaitingAnswer => isWaitChar || UnderWay.isChoiceDue || UnderWay.request != null;

    /// <summary>He is led on in a moment. Until then he may speak to somebody else, also beside the one whom he is led to.</summary>
    bool isPausingBeside(int npcId) => timeStartFindPath > 0 && Char.itMe().npcFocus?.template.npcTemplateId != npcId;

    /// <summary>Whatever leads him leads on: from a new map, after a death or a sleep, or when he has stopped in passing.</summary>
    public void goOnFromHere(sbyte ticks = ROUTE_TICKS)
    {
        int map = LoadMapgame.mapID;
        if (isGoToMap && IDMapGoTo == map) lead = Lead.Nobody;
        bool isAstray = !isClickAutoFind && ground != null && ground.map != map;
        if (isAstray && AutomaticPopupQor.isBackToOldPlace()) setAuto(false);
        if (!isClickAutoFind) return;

        MapPopupQor.gI().timeWaitChangeMap = 0;
        timeStartFindPath = ticks;
        timeSetGoBack = GO_BACK_TICKS;
        if (isClickTaskMain) timeClickTask = TASK_TICKS;
    }

    /// <summary>Routes go on a moment after each map, and start over when they are stuck.</summary>
    void updateRoutes(long now, Char me)
    {
        MapPopupQor journey = MapPopupQor.gI();
        bool isStuck = journey.isRunGoBack && me.statusM == Char.S_STAND;
        if (isStuck && runsOut(ref timeSetGoBack)) goOnFromHere();

        // He finishes a walk to somebody first.
        if (!me.isMoveAutoToTarget && runsOut(ref timeStartFindPath)) goOn();

        bool isLate = journey.isGoBackAuto && now - journey.timeWaitChangeMap > CHANGE_MAP_TIME;
        if (!isLate) return;
        timeStartFindPath = ROUTE_RETRY_TICKS;
        journey.timeWaitChangeMap = 0;
    }

    /// <summary>The route begins anew from where he is.</summary>
    void goOn()
    {
        MapPopupQor journey = MapPopupQor.gI();
        journey.timeWaitChangeMap = 0;
        switch (lead)
        {
            case Lead.MainRow or Lead.SideRow or Lead.OrderRow: clickTaskAuto(taskOrder, false); break;
            case Lead.Journey: journey.goToMap(); break;
            case Lead.Guide: moveToNpc(idMap, idNpc, option); break;
            case Lead.WayBack: goBack(journey); break;
        }
    }

    /// <summary>He waits until he is elsewhere, or in another shape.</summary>
    public static bool isKeptFromWayBack =>
        LoadMapgame.mapID is MAP_ARENA or MAP_NO_WAY_BACK || MapPopupQor.isSealed(LoadMapgame.mapID) || !AutomaticPopupQor.isBackToOldPlace();

    void goBack(MapPopupQor journey)
    {
        if (!AutomaticPopupQor.isGoBack) forgetGround();
        if (LoadMapgame.mapID == journey.mapDie)
        {
            arriveBack(journey);
            return;
        }
        if (isKeptFromWayBack) return;
        journey.timeWaitChangeMap = GameCanvas.getTime();
        journey.mpoint = journey.mapDie;
        journey.goToMap();
    }

    /// <summary>On the right map; auto-play starts in the right zone.</summary>
    void arriveBack(MapPopupQor journey)
    {
        if (journey.zoneID == LoadMapgame.zoneID)
        {
            setAuto(true);
            return;
        }
        askForHim(() => Service.gI().requestChangeZone(journey.zoneID, indexItemUse));
        InfoDialog.showWait();
    }

    /// <summary>What comes of the request is not what the player has wished for himself.</summary>
    public static void askForHim(Action request)
    {
        request();
        UnderWay.request?.isLed = true;
    }
}
