using Kessar.Engine;

namespace Kessar;

// Auto-play, and the routes that lead to a quest's target.
public partial class MapScr
{
    /// <summary>The rows of the quest panel.</summary>
    public const int MAIN_ROW = 0, SIDE_ROW = 1, FIRST_ORDER_ROW = 2;

    /// <summary>In place of a kind of monster.</summary>
    public const sbyte ANY_KIND = -1;

    /// <summary>What a quest has auto-play hunt. None when the player has begun the hunt himself.</summary>
    public static int? questPrey;

    /// <summary>The kind of monster that auto-play goes for: the quest's, or else his own choice.</summary>
    public static int huntedKind => isCalledAway ? ANY_KIND : questPrey ?? AutomaticPopupQor.idTemplateMobAutoFire;

    /// <summary>Forgets the kind that auto-play goes for: there is none of it here.</summary>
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
        // A blow that is still due would come before the player's own keys.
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

    /// <summary>He has come to this map or zone by his own wish: nothing is to lead him back.</summary>
    public static void leaveGround() => ground = ground?.map == LoadMapgame.mapID ? ground with { zone = LoadMapgame.zoneID } : null;

    /// <summary>Stops auto-play for good, also on the way back to it: while it has a ground, he is led there.</summary>
    public static void endAutoPlay()
    {
        if (lead == Lead.WayBack) Char.itMe().stopFindPath();
        setAuto(false);
        questPrey = null;
        forgetGround();
        if (GameCanvas.timeStartSleep != -1) GameCanvas.setSleep(false);
    }

    /// <summary>The player strikes for himself, or speaks to somebody. A quest that has begun the hunt goes on with it.</summary>
    public void interruptAutoPlay()
    {
        endAutoPlay();
        if (isClickAutoFind && !Char.itMe().isOnErrand) stopInPassing();
    }

    /// <summary>Whatever leads him leads on in a moment. Auto-play that runs needs no stop.</summary>
    public void stopInPassing()
    {
        Char.itMe().stopFindPath();
        if (!AutomaticPopupQor.isAuto) goOnFromHere(PASSING_TICKS);
    }

    /// <summary>Forgets where auto-play runs. The dead are not brought back there either.</summary>
    public static void forgetGround()
    {
        checkMapAuto(false);
        timeGoBack = 0;
    }

    /// <summary>The player takes over: from now on he walks and strikes for himself.</summary>
    public void takeOver()
    {
        Char me = Char.itMe();
        me.endRepeatedFire();
        me.stopFindPath();
        clearImgAuto();
    }

    /// <summary>Ends auto-play and whatever leads him. The way that he has chosen himself goes on.</summary>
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

    /// <summary>A quest row was clicked: it leads the way from now on.</summary>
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

    /// <summary>The next move towards the target of the row that leads. A walk to a point is finished first.</summary>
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

    /// <summary>The player has lost his way.</summary>
    public void resetAutoMoveMap() => goOn();

    public void autoChangeMapTaskOrder()
    {
        if (isClickNpc && !isPausingBeside(NpcGame.DAU_TRUONG) && !isHeroWaiting) TaskRouter.speakWhenBeside(this);
    }

    /// <summary>The smith's window. False while the player has another open: it would end his work there.</summary>
    public bool openForge()
    {
        const int FORGE = 10;
        if (GameCanvas.currentPop != null || ModeTray.isNeeded) return GameCanvas.currentPop is UpgradePopupQor;
        openPopup(FORGE);
        return true;
    }

    /// <summary>Leads to an NPC that the guide names, on whichever map.</summary>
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

    /// <summary>Speaks to the guide's NPC at the end of the walk to him.</summary>
    public void updateOpenUI()
    {
        if (isHeroWaiting || isPausingBeside(idNpc)) return;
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

    /// <summary>A scroll that has led nowhere in its time: the route goes on.</summary>
    public void fixupdateUsePhu()
    {
        if (isUSePhu || getTimeUsePhu() > 0) return;
        if (LoadMapgame.mapID == mapUsePhu && isClickTaskMain) clickTaskAuto(taskOrder, false);
        isUSePhu = true;
    }
}
