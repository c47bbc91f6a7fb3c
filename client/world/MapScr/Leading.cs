namespace Kessar;

// What leads the hero by itself stands in three fields: who does, the ground of auto-play, and the time until his way begins anew.
// All else is asked of them.
public partial class MapScr
{
    /// <summary>Nobody is led back from there, as from the arena.</summary>
    const int MAP_NO_WAY_BACK = 113;

    /// <summary>
    /// Ticks at rest until his way begins anew: on a new map, when he has stopped in passing, and otherwise.
    /// The second leaves him time for his own affairs; the last keeps him from knocking at a closed road over and over.
    /// </summary>
    internal const int ROUTE_TICKS = 30, PASSING_TICKS = 100, TASK_TICKS = 1000;

    /// <summary>
    /// Whoever begins takes the place of the one before.
    /// The way back is never set: nobody else leads, there is a ground, and auto-play does not run.
    /// </summary>
    public static Lead lead
    {
        get => field == Lead.Nobody && ground != null && !AutomaticPopupQor.isAuto ? Lead.WayBack : field;
        set
        {
            bool isSettingOut = field == Lead.Nobody && value != Lead.Nobody;
            if (isSettingOut)
            {
                Char.forgetClosedExit();
                GameCanvas.clearKeyHold();
            }
            field = value;
        }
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
    public static bool isHeroWaiting => UnderWay.keepsHero || GameCanvas.isShowTaskUI || Modal.isLookedAt;

    /// <summary>He is led on in a moment. Until then he may speak to somebody else, also beside the one whom he is led to.</summary>
    bool isPausingBeside(int npcId) => timeStartFindPath <= PASSING_TICKS && Char.itMe().npcFocus?.template.npcTemplateId != npcId;

    /// <summary>Whatever leads him leads on: from a new map, after a death or a sleep, or when he has stopped in passing.</summary>
    public void goOnFromHere(int ticks = ROUTE_TICKS)
    {
        int map = LoadMapgame.mapID;
        if (isGoToMap && IDMapGoTo == map) lead = Lead.Nobody;
        MapPopupQor.gI().onArrival(map);
        if (isGroundGone) endOnLostGround();
        settleAutoPlay();
        timeStartFindPath = ticks;
    }

    /// <summary>Time counts only while he stands still with nothing else to do.</summary>
    void updateRoutes(Char me)
    {
        settleAutoPlay();
        if (isAtMatch)
        {
            rest(me);
            return;
        }
        // It may have closed the talk or the lesson that he was at.
        if (isShowTrade) timeStartFindPath = Math.Min(timeStartFindPath, PASSING_TICKS);
        bool isAtRest = me.statusM == Char.S_STAND && me.skillPaint == null && !me.isOnWay;
        if (!isClickAutoFind || !isAtRest || me.isBiThoiMien || isHeroWaiting) return;
        timeStartFindPath--;
        if (timeStartFindPath <= 0) goOn();
    }

    /// <summary>The way begins anew from where he is, whoever leads.</summary>
    void goOn()
    {
        if (isAtMatch) return;
        timeStartFindPath = TASK_TICKS;
        MapPopupQor journey = MapPopupQor.gI();
        switch (lead)
        {
            case Lead.MainRow or Lead.SideRow or Lead.OrderRow: clickTaskAuto(taskOrder, false); break;
            case Lead.Journey: journey.goToMap(); break;
            case Lead.Guide: moveToNpc(idMap, idNpc, option); break;
            case Lead.WayBack: goBack(journey); break;
        }
    }

    /// <summary>He waits until he is elsewhere, or in another shape.</summary>
    public static bool isKeptFromWayBack
    {
        get
        {
            bool isOnClosedMap = LoadMapgame.mapID is MAP_ARENA or MAP_NO_WAY_BACK || MapPopupQor.isSealed(LoadMapgame.mapID);
            return isAtMatch || isOnClosedMap || !AutomaticPopupQor.isBackToOldPlace();
        }
    }

    /// <summary>The server has taken the map out of its world on which auto-play runs, or is to go on.</summary>
    static bool isGroundGone
    {
        get
        {
            bool isAway = ground != null && ground.map != LoadMapgame.mapID;
            bool isWorldKnown = ManagerDataGame.listMapTemplate.Count > 0;
            return isAway && isWorldKnown && ManagerDataGame.getMapTemplate(ground.map) == null;
        }
    }

    /// <summary>He may have left the game to itself for the night. What leads him to something else goes on.</summary>
    static void endOnLostGround()
    {
        if (lead is not (Lead.Nobody or Lead.WayBack)) return;
        endAutoPlay();
        GameCanvas.showNotice(mText.khongConChoAuto);
    }

    void goBack(MapPopupQor journey)
    {
        if (isGroundGone)
        {
            endOnLostGround();
            return;
        }
        if (!AutomaticPopupQor.isGoBack) forgetGround();
        if (LoadMapgame.mapID == journey.mapDie)
        {
            arriveBack();
            return;
        }
        if (isKeptFromWayBack) return;
        journey.mpoint = journey.mapDie;
        journey.goToMap();
    }

    /// <summary>On the right map. He asks for his zone once, and fights in the one that he gets.</summary>
    void arriveBack()
    {
        if (ground.zone is not { } zone || zone == LoadMapgame.zoneID)
        {
            ground = ground with { zone = LoadMapgame.zoneID };
            setAuto(true);
            return;
        }
        ground = ground with { zone = null };
        timeStartFindPath = ROUTE_TICKS;
        askForHim(() => Service.gI().requestChangeZone(zone, indexItemUse));
        InfoDialog.showWait();
    }

    /// <summary>What comes of the request is not what the player has wished for himself.</summary>
    public static void askForHim(Action request)
    {
        request();
        UnderWay.request?.isAside = true;
    }
}
