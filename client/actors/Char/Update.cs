namespace Kessar;

// One tick of a character. The order of the steps affects how the game plays.
public partial class Char
{
    /// <summary>The key under which a change of map is requested, in any exit.</summary>
    const string EXIT = "exit";

    const int MOUNT_VITALITY = 500, MOUNT_PAUSE = 7000, OPTION_VITALITY = 66;
    const int T_EFF_INVINCIBLE = 7, LONGEST_BLINK = 2000;

    /// <summary>Ticks that a rush (a short teleport) takes, and the effect at both its ends.</summary>
    const int RUSH_TICKS = 10, PUFF = 60;

    /// <summary>The skill shown when the hero comes out of a rush.</summary>
    const int PAINT_RUSH = 38;

    /// <summary>In a rush: between two places, and invisible.</summary>
    protected bool isRushing => moveFast?[0] > 0;

    public virtual void update()
    {
        sumonQuyenTruc?.updateSumon();
        updateKeyChar();
        setSendMove();
        updateBuocChan();
        if (petMe != null) updateMobMe();
        isEffBatTu = false;
        imgEffBatTu?.setAble(false);
        updateResultTest();
        if (myskill?.template.id is 73 or 77) updateSkillPaint();
        updateFlyText();
        updateSkillPaint();
        petMe?.update();
        updateVitaWolf();
        if (isThuCuoi && (vitaWolf < MOUNT_VITALITY || isInvisible)) isThuCuoi = false;
        if (me)
        {
            autoHP();
            autoFood();
        }
        updateAutoSkill();
        if (me)
        {
            autoMP();
            autoResuscitate();
        }
        if (HP >= 1) updateVitals();
        if (cmtoChar) aimCamera();
        tick = (tick + 1) % 100;
        if (me)
        {
            if (updateMe()) return;
        }
        else updateOther();

        updateMotion();
    }

    /// <summary>Updates the state, then starts a pending death, rush or walk.</summary>
    protected void updateMotion()
    {
        if (isInjure >= 1) isInjure--;
        else updateStatus();
        if (isAboutToDie)
        {
            startDie(wdx, wdy);
            wdx = wdy = 0;
        }
        if (moveFast != null) updateMoveFast();
        updateFindPath();
        updateAutoMove();
    }

    /// <summary>Shows the result of a duel over the head for half of a round of 60.</summary>
    void updateResultTest()
    {
        if (resultTest < 1 || GameCanvas.gameTick % 2 != 0) return;
        resultTest--;
        if (resultTest is 30 or 60) resultTest = 0;
    }

    void updateVitaWolf()
    {
        if (listItemThuNuoi?[MOUNT]?.options is not { } options) return;
        foreach (ItemOption option in options)
            if (option.optTemplate.id == OPTION_VITALITY) vitaWolf = option.param;
    }

    void updateVitals()
    {
        foreach (EffectGame e in listEff)
            if (e.template.type == T_EFF_INVINCIBLE) isEffBatTu = true;
        if (!isEffBatTu) count = 0;
        else
        {
            imgEffBatTu?.setAble(true);
            if (GameCanvas.gameTick % 2 == 0) count = (count + 1) % 8;
        }
        HP = Math.Min(HP, maxHP);
        MP = Math.Min(MP, maxMP);
    }

    /// <summary>Aims the camera, with more room ahead than behind.</summary>
    void aimCamera()
    {
        int w = GameCanvas.w, h = GameCanvas.h;
        LoadMapgame.cmTo = new(x - w / 2 + dir * (w / 20), y - 2 * h / 3);
    }

    /// <summary>True if the hero has left the map.</summary>
    bool updateMe()
    {
        if (charFocus != null && (charFocus.isPhanThan() || !MapScr.listCharInMap.Contains(charFocus))) charFocus = null;
        stopAtEdge();
        // The server has refused the next map.
        if (Attempts.isOpen(EXIT) && !isAtExit) ischangingMap = false;
        bool isToGoOn = isWaitingInExit && MapScr.isClickAutoFind;
        if ((statusM != S_STAND || isToGoOn) && isLeaving()) return true;

        isBlinking = isBlinking && GameCanvas.getTime() - timeStartBlink < LONGEST_BLINK;
        autoPickItemMap();
        findFocus();
        reportStop();
        return false;
    }

    void stopAtEdge()
    {
        float within = insideMap(x);
        if (x != within) (x, vx) = (within, 0);
    }

    static float insideMap(float x) => Math.Max(10, Math.Min(x, LoadMapgame.wMapFull - 10));

    /// <summary>Guidance waits in an exit until the hero is done with something else.</summary>
    bool isWaitingInExit;

    /// <summary>The next map was requested in an exit, and has not arrived yet.</summary>
    public static bool isAtExit => Attempts.isUnderWay(EXIT);

    /// <summary>Called when the player sets out again: an exit that was closed is worth another attempt.</summary>
    public static void forgetClosedExit()
    {
        if (!ischangingMap) Attempts.forget(EXIT);
    }

    /// <summary>Requests the next map if the hero is in an exit, and alive.</summary>
    bool isLeaving()
    {
        if (ischangingMap) return false;
        bool isInExit = !isFallen && isInWaypoint();
        if (!isInExit) Attempts.forget(EXIT);
        isWaitingInExit = isInExit && MapScr.isClickAutoFind && MapScr.isGuidancePaused;
        // At a closed exit, guidance tries again after a pause. Otherwise the hero has to leave the exit first.
        bool isClosed = MapScr.isClickAutoFind ? Attempts.isToWait(EXIT) : Attempts.isOpen(EXIT);
        if (!isInExit || isWaitingInExit || isClosed) return false;
        sendMove(true);
        Service.gI().requestChangeMap();
        ischangingMap = true;
        Attempts.begin(EXIT, static () => GlobalMessage.isMapComing);
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
        return true;
    }

    void updateOther()
    {
        if (GameCanvas.gameTick % 20 == 0 && charID >= 0) paintName = !isNameCovered();
        updateListMove();
        if (statusM is S_JUMP or S_FALL) stopAtEdge();
        if (statusM is not (S_STAND or S_NOTHING)) return;
        (lcx, lcy) = (x, y);
        if (isReadyToMount()) isThuCuoi = true;
    }

    /// <summary>Another character stands so close that the two names would overlap.</summary>
    bool isNameCovered()
    {
        foreach (Char c in MapScr.listCharInMap)
        {
            if (c == this || c.isConcealed) continue;
            float across = Math.Abs(c.x - x), above = y - c.y;
            bool isBeside = above == 0 && across <= 35;
            bool isJustAbove = above is (> 0 and < 32) && across <= 24;
            if (isBeside || isJustAbove) return true;
        }
        return false;
    }

    bool canMount() => !isThuCuoi && skillPaint == null && !isAttackAnim && !isInvisible && vitaWolf >= MOUNT_VITALITY && isHavethuCuoi();

    bool isReadyToMount() => canMount() && GameCanvas.getTime() - timeSummon > MOUNT_PAUSE;

    void updateStatus()
    {
        if (isPinned && statusM is (S_JUMP or S_FALL))
        {
            // Otherwise a jump would carry the character on, even after it has turned round.
            (vx, vy, y) = (0, 0, itMe().xOnlyMoveLR);
            setStatus(S_STAND);
            return;
        }
        playMotion();
        switch (statusM)
        {
            case S_STAND:
                updateCharStand();
                break;
            case S_RUN:
                updateRun();
                if (isPinned) y = itMe().xOnlyMoveLR;
                break;
            case S_JUMP:
                updateJump();
                break;
            case S_FALL:
                updateFall();
                break;
            case S_DEADFLY:
                updateCharDeadFly();
                break;
            case S_AUTOJUMP:
                updateCharAutoJump();
                break;
            case S_WATER_RUN:
                updateWaterRun();
                break;
            case S_WATER_DOWN:
                updateWaterDown();
                break;
            case SKILL_STAND:
                setAttk();
                break;
            case S_DEAD:
                isThuCuoi = false;
                wakeWithHealth();
                break;
        }
    }

    /// <summary>Plays the animation of the current state, which waits for the end of an attack.</summary>
    void playMotion()
    {
        string motion = statusM switch
        {
            S_STAND when isRunningOn => nameMove,
            S_STAND or S_NOTHING or SKILL_STAND => nameStand,
            S_RUN or S_WATER_RUN => nameMove,
            S_JUMP or S_AUTOJUMP => nameJump,
            S_FALL => isFJump ? nameJump : nameFall,
            _ => null,
        };
        if (motion != null) setAnim(motion, true, false);
    }

    void updateMoveFast()
    {
        short counter = moveFast[0]++;
        if (counter == 0) SmallEff.addEffect(PUFF, this, 1);
        if (counter < RUSH_TICKS) return;

        (float toX, float toY) = (moveFast[1], moveFast[2]);
        bool isOnFloor = isTile(toX, toY, LoadMapgame.T_TOP);
        // The target may hover inside a platform, from where no path leads out.
        arriveAt(toX, isOnFloor ? tileY(toY) : toY);
        moveFast = null;
        SmallEff.addEffect(PUFF, this, 1);
        if (!me) return;
        sendMove(isOnFloor);
        if (isOnFloor)
        {
            takeLine();
            MapScr.gI().doFire(false);
            setAutoSkillPaint(ManagerDataGame.sks[PAINT_RUSH], 0);
        }
        else
        {
            setStatus(S_FALL);
            setAutoSkillPaint(ManagerDataGame.sks[PAINT_RUSH], 1);
        }
    }
}
