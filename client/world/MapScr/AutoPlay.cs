namespace Kessar;

// Auto-play, and the routes that lead to a quest's target.
public partial class MapScr
{
    /// <summary>The rows of the quest panel.</summary>
    public const int MAIN_ROW = 0, SIDE_ROW = 1, FIRST_ORDER_ROW = 2;

    /// <summary>In place of a kind of monster.</summary>
    public const sbyte ANY_KIND = -1;

    /// <summary>The kind of monster that auto-play hunts for a quest; null if the player has started auto-play.</summary>
    public static int? questPrey;

    /// <summary>The kind of monster that auto-play hunts: the quest's, or else the one that the player has set.</summary>
    public static int huntedKind => isCalledAway ? ANY_KIND : questPrey ?? AutomaticPopupQor.idTemplateMobAutoFire;

    /// <summary>Forgets the hunted kind, since none of it is on this map.</summary>
    public static void forgetHuntedKind()
    {
        if (questPrey == null) AutomaticPopupQor.idTemplateMobAutoFire = ANY_KIND;
        questPrey = null;
    }

    public static void setAuto(bool isAuto)
    {
        if (isAuto == AutomaticPopupQor.isAuto) return;
        AutomaticPopupQor.isAuto = isAuto;
        if (isAuto) GameCanvas.clearKeyHold();
        // Cancel the queued attack: it would come before the player's next key.
        else Char.itMe().isPress5 = false;
    }

    /// <summary>Remembers where auto-play runs, or forgets it.</summary>
    public static void checkMapAuto(bool isAuto)
    {
        short map = LoadMapgame.mapID;
        bool canReturn = isAuto && LoadMapgame.typeMap == LoadMapgame.M_NORMAL && map is not (>= 134 and <= 138) && !Char.isMapBattle(map)
            && !Char.itMe().isContender;
        (float x, float y) = Char.itMe().placeToStand;
        ground = canReturn ? new(map, LoadMapgame.zoneID, x, y) : null;
    }

    /// <summary>The player chose this map or zone: auto-play must not lead the hero back to the old one.</summary>
    public static void leaveGround() => ground = ground?.map == LoadMapgame.mapID ? ground with { zone = LoadMapgame.zoneID } : null;

    /// <summary>Ends auto-play, also on the way back to it: guidance would lead the hero there as long as ground is set.</summary>
    public static void endAutoPlay()
    {
        if (lead == Lead.WayBack) Char.itMe().stopFindPath();
        setAuto(false);
        questPrey = null;
        forgetGround();
        if (GameCanvas.timeStartSleep != -1) GameCanvas.setSleep(false);
    }

    /// <summary>A manual attack or conversation ends auto-play. A quest route that had started it resumes soon.</summary>
    public void interruptAutoPlay()
    {
        endAutoPlay();
        if (isClickAutoFind && !Char.itMe().isOnErrand) pauseGuidance();
    }

    /// <summary>Stops the current walk; guidance resumes after PASSING_TICKS. Running auto-play continues by itself.</summary>
    public void pauseGuidance()
    {
        Char.itMe().stopFindPath();
        if (!AutomaticPopupQor.isAuto) goOnFromHere(PASSING_TICKS);
    }

    /// <summary>Forgets where auto-play runs, and cancels the automatic return of a dead hero.</summary>
    public static void forgetGround()
    {
        checkMapAuto(false);
        timeGoBack = 0;
    }

    /// <summary>The player takes control: repeated attacks, the current walk, auto-play and guidance end.</summary>
    public void takeOver()
    {
        Char me = Char.itMe();
        me.endRepeatedFire();
        me.stopFindPath();
        clearImgAuto();
    }

    /// <summary>Ends auto-play and guidance. With neither active, a walk that the player has started continues.</summary>
    public void clearImgAuto()
    {
        MapPopupQor.gI().forgetItem();
        forgetMatch();
        bool isIdle = !isClickAutoFind && !AutomaticPopupQor.isAuto;
        timeStartFindPath = TASK_TICKS;
        endAutoPlay();
        if (isIdle) return;
        lead = Lead.Nobody;
        isClickNpc = false;
        Char.itMe().stopFindPath();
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

    /// <summary>Starts the guidance of the quest row that was clicked.</summary>
    public void clickTask(int index, TaskOrderGame taskOrder)
    {
        Char me = Char.itMe();
        if (!me.isAlive) return;
        me.countTask = 0;
        bool lacksSideRow = index >= FIRST_ORDER_ROW && Char.taskFinishPhu == -1;
        yHandTask = QuestRow.HEIGHT * (lacksSideRow ? index - 1 : index);

        takeOver();
        resetImgTask(index);
        clickTaskAuto(taskOrder, true);
    }

    public void resetImgTask(int index)
    {
        (int, int) at = Char.itMe().questStep;
        if (index == MAIN_ROW && QuestTables.unguided.Contains(at)) return;
        lead = index switch { MAIN_ROW => Lead.MainRow, SIDE_ROW => Lead.SideRow, _ => Lead.OrderRow };
    }

    /// <summary>Takes the next step towards the quest's target. A walk to a point is finished first.</summary>
    public void clickTaskAuto(TaskOrderGame taskOrder, bool isClick)
    {
        Char me = Char.itMe();
        timeStartFindPath = TASK_TICKS;
        if (!me.isAlive || isAtMatch) return;
        if (me.isMoveAutoToTarget)
        {
            me.moveAutoToTarget(me.xToTarget, me.yToTarget);
            return;
        }
        me.forgetTarget();
        this.taskOrder = taskOrder;
        new TaskRouter(this, taskOrder, isClick).run();
    }

    /// <summary>Restarts guidance after a walk that has failed.</summary>
    public void resetAutoMoveMap() => goOn();

    public void autoChangeMapTaskOrder()
    {
        if (isClickNpc && !isPausingBeside(NpcGame.DAU_TRUONG) && !isGuidancePaused) TaskRouter.speakWhenBeside(this);
    }

    /// <summary>Opens the smith's window. Returns false while another window is open: closing that would lose the player's work there.</summary>
    public bool openForge()
    {
        const int FORGE = 10;
        if (GameCanvas.currentPop != null || ModeTray.isNeeded) return GameCanvas.currentPop is UpgradePopupQor;
        openPopup(FORGE);
        return true;
    }

    /// <summary>Leads the hero to an NPC that the handbook names, on any map.</summary>
    public void moveToNpc(int idMap, int idNpc, int option)
    {
        Char me = Char.itMe();
        me.forgetTarget();
        (this.idMap, this.idNpc, this.option) = (idMap, idNpc, option);
        lead = Lead.Guide;
        MapPopupQor journey = MapPopupQor.gI();
        if (!isOpenUITutorial)
        {
            journey.mpoint = idMap;
            journey.goToMap();
        }
        else if (getNpc(idNpc) is { } npc) me.moveAutoToTarget(me.besideOf(npc), npc.y);
        else journey.giveUp();
    }

    /// <summary>Talks to the handbook's NPC at the end of the walk.</summary>
    public void updateOpenUI()
    {
        if (isGuidancePaused || isPausingBeside(idNpc)) return;
        Char me = Char.itMe();
        if (!isOpenUITutorial || me.isMoveAutoToTarget || getNpc(idNpc) is not { } npc || !isAtTalkingDistance(npc)) return;
        lead = Lead.Nobody;
        makeWay();
        me.npcFocus = npc;
        talkTo(me, npc);
    }

    /// <summary>A scroll of return takes <c>count</c> seconds from <c>time</c> on.</summary>
    public void setTimeUsePhu(long time, int count) => (timeUsePhu, countPhu, mapUsePhu, isUSePhu) = (time, count, LoadMapgame.mapID, false);

    public long getTimeUsePhu() => isUSePhu ? 0 : timeUsePhu + countPhu + 1 - GameCanvas.getTimeSecond();

    /// <summary>Resumes the quest route if a scroll of return has had no effect in time.</summary>
    public void fixupdateUsePhu()
    {
        if (isUSePhu || getTimeUsePhu() > 0) return;
        if (LoadMapgame.mapID == mapUsePhu && isClickTaskMain) clickTaskAuto(taskOrder, false);
        isUSePhu = true;
    }
}
