using Kessar.Engine;

namespace Kessar;

// One tick of a character. The order of its steps is part of how the game plays.
public partial class Char
{
    /// <summary>What he asks for in any exit.</summary>
    const string EXIT = "exit";

    const int MOUNT_VITALITY = 500, MOUNT_PAUSE = 7000, OPTION_VITALITY = 66;
    const int T_EFF_INVINCIBLE = 7, LONGEST_BLINK = 2000;

    /// <summary>Ticks that a rush takes, and the effect at both its ends.</summary>
    const int RUSH_TICKS = 10, PUFF = 60;

    /// <summary>The skill paint with which the player comes out of a rush.</summary>
    const int PAINT_RUSH = 38;

    /// <summary>Between two places, and seen at neither.</summary>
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

    /// <summary>The state's own step, then what has been waiting for it.</summary>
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

    /// <summary>The result of a duel stands over the head for half of a round of 60.</summary>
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

    /// <summary>Leaves more room ahead than behind.</summary>
    void aimCamera()
    {
        int w = GameCanvas.w, h = GameCanvas.h;
        LoadMapgame.cmTo = new(x - w / 2 + dir * (w / 20), y - 2 * h / 3);
    }

    /// <summary>True when the player left the map.</summary>
    bool updateMe()
    {
        if (charFocus != null && (charFocus.isPhanThan() || !MapScr.listCharInMap.Contains(charFocus))) charFocus = null;
        float within = insideMap(x);
        if (x != within) (x, vx) = (within, 0);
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

    protected static float insideMap(float x) => Math.Max(10, Math.Min(x, LoadMapgame.wMapFull - 10));

    /// <summary>His route waits in an exit until he is done with something else.</summary>
    bool isWaitingInExit;

    /// <summary>He has asked for the next map in an exit, and nothing has come yet.</summary>
    public static bool isAtExit => Attempts.isUnderWay(EXIT);

    /// <summary>The player sets out anew: an exit that was closed is worth another attempt.</summary>
    public static void forgetClosedExit()
    {
        if (!ischangingMap) Attempts.forget(EXIT);
    }

    /// <summary>In an exit: asks for the next map. The dead do not.</summary>
    bool isLeaving()
    {
        if (ischangingMap) return false;
        bool isInExit = !isFallen && isInWaypoint();
        if (!isInExit) Attempts.forget(EXIT);
        isWaitingInExit = isInExit && MapScr.isClickAutoFind && MapScr.isHeroWaiting;
        // At a closed exit the player himself has to come again.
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
        if (statusM is not (S_STAND or S_NOTHING)) return;
        (lcx, lcy) = (x, y);
        if (isReadyToMount()) isThuCuoi = true;
    }

    /// <summary>Somebody stands so close that two names would lie over each other.</summary>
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

    bool canMount() => !isThuCuoi && !isInvisible && vitaWolf >= MOUNT_VITALITY && isHavethuCuoi();

    bool isReadyToMount() => canMount() && GameCanvas.getTime() - timeSummon > MOUNT_PAUSE;

    void updateStatus()
    {
        if (isPinned && statusM is (S_JUMP or S_FALL))
        {
            // A leap would drive him on, also when he has turned round since.
            (vx, vy, y) = (0, 0, itMe().xOnlyMoveLR);
            setStatus(S_STAND);
            return;
        }
        switch (statusM)
        {
            case S_STAND:
                setAnim(isBetweenWalks() ? nameMove : nameStand, true, false);
                updateCharStand();
                break;
            case S_NOTHING:
                setAnim(nameStand, true, false);
                break;
            case S_RUN:
                setAnim(nameMove, true, false);
                updateRun();
                if (isPinned) y = itMe().xOnlyMoveLR;
                break;
            case S_JUMP:
                setAnim(nameJump, true, false);
                updateJump();
                break;
            case S_FALL:
                setAnim(isFJump ? nameJump : nameFall, true, false);
                updateFall();
                break;
            case S_DEADFLY:
                updateCharDeadFly();
                break;
            case S_AUTOJUMP:
                setAnim(nameJump, true, false);
                updateCharAutoJump();
                break;
            case S_WATER_RUN:
                setAnim(nameMove, true, false);
                updateWaterRun();
                break;
            case S_WATER_DOWN:
                updateWaterDown();
                break;
            case SKILL_STAND:
                setAnim(nameStand, true, false);
                setAttk();
                break;
            case S_DEAD:
                isThuCuoi = false;
                wakeWithHealth();
                break;
        }
    }

    void updateMoveFast()
    {
        short counter = moveFast[0]++;
        if (counter == 0) SmallEff.addEffect(PUFF, this, 1);
        if (counter < RUSH_TICKS) return;

        (float toX, float toY) = (moveFast[1], moveFast[2]);
        bool isOnFloor = isTile(toX, toY, LoadMapgame.T_TOP);
        // The other may hover inside a platform, where nobody finds a way out.
        arriveAt(toX, isOnFloor ? tileY(toY) : toY);
        moveFast = null;
        SmallEff.addEffect(PUFF, this, 1);
        if (!me) return;
        sendMove(isOnFloor);
        // Others have seen him come out elsewhere, and go there from either side.
        dirSend = 0;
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
