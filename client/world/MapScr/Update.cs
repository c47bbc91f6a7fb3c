using System.Numerics;

namespace Kessar;

// One tick of the world. The order of its steps is what actors and camera rely on.
public partial class MapScr
{
    const int PING_TIME = 5000, SECOND = 1000, HELP_TIME = 10000;
    const sbyte REVIVE_FIRST = 4, RETURN_TIME = 15, ASKED = -1;
    const int WAIT_SECONDS = 5;

    /// <summary>The requests for a dead hero.</summary>
    const string REVIVAL = "revival", RETURN = "return";

    public override void update()
    {
        long now = GameCanvas.getTime();
        Char me = Char.itMe();
        // A digit key waits for the end of a skill, but not for a window to close or for a revival.
        if (me.skillPaint == null || me.isFallen) pressedSlot = -1;
        updateDeath(me);
        if (now - timeSendPing > PING_TIME)
        {
            timeSendPing = now;
            Service.gI().ping();
        }
        if (GlobalMessage.messWait != null)
        {
            // Nothing moves before the map is loaded. A line that is being typed continues.
            ChatTextFieldQor.gI().update();
            return;
        }
        LoadMapgame.updateCamera();
        LoadMapgame.updateBGGameScr();
        updateEffects();
        ChatTextFieldQor.gI().update();
        LoadMapgame.updateObjectMap();
        LoadMapgame.updateMusic();

        for (int i = 0; i < listCharInMap.Count; i++) listCharInMap[i].update();
        me.update();
        if (now - curTime >= SECOND)
        {
            // Keep the remainder: late frames must not add up.
            curTime = now - (now - curTime) % SECOND;
            updateTime();
        }
        updateThings();

        autoFocus();
        InfoMeObj.update();
        // Characters on the map are updated above.
        if (curCharViewInfo is { } viewed && viewed != me && !listCharInMap.Contains(viewed)) viewed.update();
        runArrow = (sbyte)((runArrow + 1) % 10);
        indexSize = isShowRankedList ? 40 : 28;
        updateRoutes(me);

        if (timeClickMove != -1 && ImageClickButton.isHeld(clickCheckMove)) pressPad();
        questPanel?.drawer.slide();
        partyPanel?.drawer.slide();
        ageBadge.drag();
        if (isShowHelp && now - timeShowHelp > HELP_TIME)
        {
            objPopupHelp?.Destroy();
            isShowHelp = false;
        }
        updateAura();
        if (!isAtMatch)
        {
            updateOpenUI();
            autoChangeMapTaskOrder();
        }
        fixUpdateListParty();
        updateZone();
    }

    /// <summary>A dead hero has one command, and may be revived or returned automatically.</summary>
    void updateDeath(Char me)
    {
        if (me.isAlive)
        {
            if (center == cmdDead) center = null;
            return;
        }
        center = cmdDead;
        bool canReturn = LoadMapgame.mapID != MAP_SUN_MOON;
        if (canReturn && isRevivedByAutoPlay && me.luong > 0 && timeHoiSinh == 0) timeHoiSinh = REVIVE_FIRST;

        // From a battle only the player returns the hero.
        bool isLedHome = (canReturn && isLedBackByAutoPlay) || isTaskRoute;
        if (timeGoBack == 0 && isLedHome && !me.isContender) timeGoBack = RETURN_TIME;
    }

    /// <summary>Auto-play runs, or resumes once the hero is back.</summary>
    public static bool isLeftToAutoPlay => AutomaticPopupQor.isAuto || lead == Lead.WayBack;
    static bool isRevivedByAutoPlay => isLeftToAutoPlay && AutomaticPopupQor.numberHoiSinh > 0;
    static bool isLedBackByAutoPlay => isLeftToAutoPlay && AutomaticPopupQor.isBackToOldPlace();

    /// <summary>Counts a running timer down. True for the step that ends it.</summary>
    static bool runsOut<T>(ref T timer) where T : INumber<T>
    {
        if (timer <= T.Zero) return false;
        timer--;
        return T.IsZero(timer);
    }

    static void updateEffects()
    {
        for (int i = listEffectObj.Count - 1; i >= 0; i--)
        {
            EffectObj effect = listEffectObj[i];
            effect.update();
            if (!effect.isRemove) continue;
            effect.close();
            listEffectObj.RemoveAt(i);
        }
        for (int i = ArrowObj.list.Count - 1; i >= 0; i--)
        {
            ArrowObj arrow = ArrowObj.list[i];
            arrow.update();
            arrow.paint();
            if (!arrow.isRemove) continue;
            arrow.endMe();
            ArrowObj.list.RemoveAt(i);
        }
    }

    /// <summary>Updates everything but the players. Some objects leave their list during the loop.</summary>
    static void updateThings()
    {
        for (int i = 0; i < listMob.Count; i++) listMob[i].update();
        for (int i = 0; i < listNpc.Count; i++) listNpc[i].update();
        updateLanterns();
        for (int i = 0; i < listMonsterAttack.Count; i++) listMonsterAttack[i].update();
        for (int i = 0; i < listItemMap.Count; i++) listItemMap[i].update();
        for (int i = 0; i < listMobSoul.Count; i++) listMobSoul[i].update();
        for (int i = 0; i < Effect02.vEffect2.Count; i++) Effect02.vEffect2[i].update();
    }

    /// <summary>Once a second.</summary>
    public void updateTime()
    {
        ManagerImgSmall.checkTimeUseImg();
        LoadMapgame.fillGaps();
        if (timeWaitAction > 0) timeWaitAction--;

        // Even if another event has ended the count: the keys would stay locked for ever.
        if (timeWaitAction <= 0) isWaitChar = false;
        if (timeTiThi > 0) timeTiThi--;
        if (GameCanvas.getTime() >= timeDuelOver) leaveDuel();
        for (int i = listPartyInvite.Count - 1; i >= 0; i--)
            if (listPartyInvite[i].timeRemove != PartyObj.UNTIL_ANSWERED && --listPartyInvite[i].timeRemove <= 0) TeamListPopupQor.lapse(listPartyInvite[i]);

        Char me = Char.itMe();
        if (isDue(ref timeHoiSinh, REVIVAL) && !me.isAlive && isRevivedByAutoPlay) revive(me);
        if (isDue(ref timeGoBack, RETURN) && !me.isAlive) returnToTown();
        me.updateTime();
        for (int i = 0; i < listCharInMap.Count; i++) listCharInMap[i].updateTime();
    }

    /// <summary>Whether a request for the dead hero is due: when the countdown ends, and again after each pause of <c>Attempts</c>.</summary>
    static bool isDue(ref sbyte timer, object request) => runsOut(ref timer) || (timer == ASKED && !Attempts.isToWait(request));

    static void revive(Char me)
    {
        timeHoiSinh = ASKED;
        if (me.luong <= 0) return;
        Service.gI().wakeUpFromDead();
        Attempts.begin(REVIVAL, static () => Char.itMe().isAlive);
    }

    /// <summary>Counts a revival that auto-play has paid for. A return to town costs no gold.</summary>
    public static void onRevived()
    {
        bool isPaidByAutoPlay = Attempts.isUnderWay(REVIVAL) && !Attempts.isUnderWay(RETURN);
        if (!isPaidByAutoPlay) return;
        AutomaticPopupQor.numberHoiSinh--;
        AutomaticPopupQor.saveAuto();
        gI().saveSkill();
    }

    void returnToTown()
    {
        if (Char.itMe().isContender || (!isLedBackByAutoPlay && !isTaskRoute)) return;
        timeGoBack = ASKED;
        // The hero may have gone elsewhere since auto-play began.
        if (AutomaticPopupQor.isAuto && ground == null) checkMapAuto(true);
        setAuto(false);
        Service.gI().returnTownFromDead();
        Attempts.begin(RETURN, static () => Char.itMe().isAlive);
    }

    /// <summary>Keeps the remembered player as the target while visible.</summary>
    public void autoFocus()
    {
        if (cLastFocusID < 0 || listCharInMap.Count == 0)
        {
            cLastFocusID = -1;
            return;
        }
        Char me = Char.itMe();
        int index = Char.getIndexChar(cLastFocusID);
        if (index < 0)
        {
            cLastFocusID = -1;
            me.charFocus = null;
            return;
        }
        Char c = listCharInMap[index];
        if (!Char.isCharInScreen(c) || c.isPhanThan() || me.isHelping) return;
        me.aimAt(c);
    }

    public static void updateLanterns()
    {
        for (int i = 0; i < listLanterns.Count; i++)
        {
            listLanterns[i].update();
            if (!listLanterns[i].isEnd) continue;
            listLanterns[i].close();
            listLanterns.RemoveAt(i--);
        }
    }

    public static void startLanterns(float x, float y) => listLanterns.Add(new(x, y));

    public static void startWait() => (isWaitChar, isEntryChosen, timeWaitAction) = (true, false, WAIT_SECONDS);

    /// <summary>
    /// Begins to wait for the answer to a menu entry. Returns false if an entry was chosen already:
    /// on a slow connection a second menu may arrive, in which the same entry has another meaning.
    /// </summary>
    public static bool mayChooseEntry()
    {
        if (isWaitChar && isEntryChosen) return false;
        startWait();
        return isEntryChosen = true;
    }

    public static void CloseWait() => (isWaitChar, timeWaitAction) = (false, -1);
}
