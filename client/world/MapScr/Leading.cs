namespace Kessar;

// Guidance: the game walks the hero for a quest row, a journey, the handbook, or back to auto-play.
// Its state is lead, ground and timeStartFindPath; everything else is derived.
public partial class MapScr
{
    /// <summary>Auto-play's way back does not start on this map, as in the arena.</summary>
    const int MAP_NO_WAY_BACK = 113;

    /// <summary>
    /// Idle ticks until guidance takes its next walk: on a new map, after an interruption, and otherwise.
    /// The second leaves the player time; the last keeps the hero from trying a closed exit over and over.
    /// </summary>
    internal const int ROUTE_TICKS = 30, PASSING_TICKS = 100, TASK_TICKS = 1000;

    /// <summary>
    /// What guides the hero; a new guide replaces the old one.
    /// WayBack is never stored: it applies when nothing else guides, ground is set, and auto-play does not run.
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

    /// <summary>Where auto-play runs or will resume. Null if it is off, or on a map to which the hero cannot return.</summary>
    public static Ground ground;

    public static bool isClickTaskMain => lead == Lead.MainRow;
    public static bool isClickTaskPhu => lead == Lead.SideRow;
    public static bool isClickTaskOrder => lead == Lead.OrderRow;
    public static bool isTaskRoute => isClickTaskMain || isClickTaskPhu || isClickTaskOrder;
    public static bool isGoToMap => lead == Lead.Journey;
    public static bool isMoveToNpc => lead == Lead.Guide;

    /// <summary>Guidance is active.</summary>
    public static bool isClickAutoFind => lead != Lead.Nobody;

    /// <summary>The quest's target is a boss: the hero attacks nothing else.</summary>
    public static bool isAtkBoss => isClickTaskOrder && gI().taskOrder?.taskId == TaskOrderGame.TASK_BOSS;

    /// <summary>The destination of the journey.</summary>
    public static int IDMapGoTo => isClickAutoFind ? MapPopupQor.gI().mpoint : MapPopupQor.NOWHERE;

    /// <summary>The handbook's NPC is on this map.</summary>
    public bool isOpenUITutorial => isMoveToNpc && (idMap < 0 || idMap == LoadMapgame.mapID);

    /// <summary>
    /// The player uses a window, or one may open any moment. The current walk is finished,
    /// but no exit, conversation or further walk follows until then.
    /// </summary>
    public static bool isGuidancePaused => locksKeys || LastChoice.isOpen || UnderWay.request != null || GameCanvas.isShowTaskUI || Modal.isLookedAt;

    /// <summary>Guidance is paused and this NPC is not the target: not addressed yet, since the player may be busy with another one nearby.</summary>
    bool isPausingBeside(int npcId) => timeStartFindPath <= PASSING_TICKS && Char.itMe().npcFocus?.template.npcTemplateId != npcId;

    /// <summary>Resumes guidance after some idle ticks: on a new map, after a revival or hypnosis, or after an interruption.</summary>
    public void goOnFromHere(int ticks = ROUTE_TICKS)
    {
        int map = LoadMapgame.mapID;
        if (isGoToMap && IDMapGoTo == map) lead = Lead.Nobody;
        MapPopupQor.gI().onArrival(map);
        settleAutoPlay();
        timeStartFindPath = ticks;
    }

    /// <summary>Lets guidance resume after PASSING_TICKS at the latest, such as when a quest has advanced: perhaps no dialogue follows whose end resumes it.</summary>
    public void goOnSoon() => timeStartFindPath = Math.Min(timeStartFindPath, PASSING_TICKS);

    /// <summary>Counts down to the next guided walk, only while the hero is idle.</summary>
    void updateRoutes(Char me)
    {
        settleAutoPlay();
        if (isAtMatch)
        {
            rest(me);
            return;
        }
        // The trade may have closed a dialogue or a lesson: continue soon after it.
        if (isShowTrade) goOnSoon();
        bool isAtRest = me.statusM == Char.S_STAND && me.skillPaint == null && !me.isOnWay;
        if (!isClickAutoFind || !isAtRest || me.isBiThoiMien || isGuidancePaused) return;
        timeStartFindPath--;
        if (timeStartFindPath <= 0) goOn();
    }

    /// <summary>Starts the next guided walk from the hero's current place.</summary>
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

    /// <summary>The way back to auto-play has to wait: the hero is in a match or on a closed map, the return is switched off, or the transformation has expired.</summary>
    public static bool isKeptFromWayBack
    {
        get
        {
            bool isOnClosedMap = LoadMapgame.mapID is MAP_ARENA or MAP_NO_WAY_BACK || MapPopupQor.isSealed(LoadMapgame.mapID);
            return isAtMatch || isOnClosedMap || !AutomaticPopupQor.isBackToOldPlace();
        }
    }

    void goBack(MapPopupQor journey)
    {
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

    /// <summary>On the auto-play map: requests the old zone once, then resumes auto-play in whichever zone the server assigns.</summary>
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
        requestForGuidance(() => Service.gI().requestChangeZone(zone, indexItemUse));
        InfoDialog.showWait();
    }

    /// <summary>Sends a request of the game's own: its result does not count as the player's choice.</summary>
    public static void requestForGuidance(Action request)
    {
        request();
        LastChoice.forget();
    }
}
