namespace Kessar;

// Standing, running, jumping and falling over the map's tiles. The hero's own moves are final;
// those of others only fill the time between two reports.
public partial class Char
{
    const int TILE = LoadMapgame.size;

    /// <summary>Depths in a tile of water: from where it catches a character, and where the character floats.</summary>
    const int WATER_GRIP = 8, WATER_LINE = 12;

    /// <summary>Distance above the map's lower edge at which a fall ends.</summary>
    const int LOWER_EDGE = 4;

    /// <summary>How far the hero and others run before they mount.</summary>
    const int OWN_RUN_UP = 150, OTHERS_RUN_UP = 40;

    /// <summary>The greatest height that spectators of the arena may jump to.</summary>
    const int SPECTATORS_CEILING = 389;

    /// <summary>The gravity in a jump; in a fall it is weaker.</summary>
    const float GRAVITY = 0.65f;

    /// <summary>This client decides and reports the character's moves, instead of following reports.</summary>
    protected virtual bool isSteered => me;

    /// <summary>The lowest speeds at which a fall ends on a floor, and in water.</summary>
    protected virtual (int floor, int water) landingSpeeds => (2, 4);

    static bool isTile(float px, float py, int t) => LoadMapgame.tileTypeAt((int)px, (int)py, t) != 0;
    static int tileX(float px) => LoadMapgame.tileXofPixel((int)px);
    static int tileY(float py) => LoadMapgame.tileYofPixel((int)py);

    static bool isInWater(float px, float py) => isTile(px, py, LoadMapgame.T_WATERFLOW) && py % TILE > WATER_GRIP;

    /// <summary>The side of a tile that stops the character.</summary>
    int wallAhead => dir == 1 ? LoadMapgame.T_LEFT : LoadMapgame.T_RIGHT;

    public virtual void updateCharStand()
    {
        isAttack = isAttFly = false;
        vx = vy = 0;
        cp1 = (cp1 + 1) % 31;
        (lcx, lcy) = (x, y);
        if (isReadyToMount()) isThuCuoi = true;
        if (!isCarried) setStatus(S_FALL);
    }

    /// <summary>Stands on a floor, at the map's lower edge, or on the line that binds the character.</summary>
    bool isCarried => isTile(x, y, LoadMapgame.T_TOP) || isAtBottom || isPinned;

    bool isAtBottom => y + LOWER_EDGE >= LoadMapgame.hMapFull;

    public virtual void updateRun()
    {
        timeRun = GameCanvas.getTime();
        countBonusSpeed(10);
        x += isTile(x, y - 1, LoadMapgame.T_WATERFLOW) ? vx * 0.5f : vx;
        if (!isPinned) runIntoWall();
        float way = Math.Max(Math.Abs(x - lcx), Math.Abs(y - lcy));
        if (canMount() && way > (me ? OWN_RUN_UP : OTHERS_RUN_UP))
        {
            isThuCuoi = true;
            SmallEff.addEffect(PUFF, this, 1);
        }
        bool isSpent = isSteered && vx == 0;
        if (isSteered) slowDown();
        if (isSpent)
        {
            sendMove(true);
            changeStatusStand();
            bonusSpeed = 0;
        }
        if (!isPinned && !isTile(x, y, LoadMapgame.T_TOP)) loseFloor();
        startEffBuocChan(dir, x - dir * 8, y);
    }

    void countBonusSpeed(int ticks)
    {
        cp1 = (cp1 + 1) % ticks;
        if (cp1 == 0) bonusSpeed = 0;
    }

    void runIntoWall()
    {
        float ahead = dir == 1 ? x + w / 2 : x - 1 - w / 2;
        if (!isTile(ahead, y - h / 2, wallAhead)) return;
        if (!isSteered)
        {
            stopAtReport();
            return;
        }
        vx = 0;
        x = besideWall(ahead);
        sendMove(true);
    }

    /// <summary>Ends a reported walk at a pit or a wall. The character has passed it in a jump that ended too early here.</summary>
    void stopAtReport()
    {
        resetCurMove();
        stop();
    }

    /// <summary>Where a character stands that touches the wall of the tile ahead.</summary>
    float besideWall(float ahead) => dir == 1 ? tileX(ahead) - w / 2 : tileX(ahead) + TILE + w / 2;

    void slowDown() => vx -= Math.Clamp(vx, -0.5f, 0.5f);

    void loseFloor()
    {
        if (!isSteered)
        {
            stopAtReport();
            return;
        }
        if (x == cxSend && y == cySend) return;
        setStatus(S_FALL);
        cp2 = 0;
        vx = dir * 3;
        sendMove(true);
        sendMove(vx, vy);
    }

    public virtual void updateJump()
    {
        if (isFindPath) vx = disMoveX * dir;
        // A path or an attack may have turned the jump.
        if (vx != vxSend) sendMove(vx, vy);
        isFJump = true;
        x += vx;
        y += vy;
        if (typeC == C_CHAR && isSpectator && y < SPECTATORS_CEILING) (y, vy) = (SPECTATORS_CEILING, GRAVITY);
        else if (y < 0) (y, vy) = (0, -0.35f);
        else pullDown();
        flyIntoWall();
        if ((int)vy == 0) setCharFallFromJump();
        if (me && isLeaving()) return;

        if (cp3 < 0) cp3++;
        if (y <= h || !isTile(x, y - h, LoadMapgame.T_BOTTOM)) return;
        if (isSteered)
        {
            setStatus(S_FALL);
            (cp1, cp2, vy) = (0, 0, 1);
        }
        else stop();
    }

    /// <summary>Stops a flight at a wall, unless the character is already past the middle of its tile.</summary>
    void flyIntoWall()
    {
        float ahead = x + dir * (w / 2);
        if (!isTile(ahead, y - 1, wallAhead)) return;
        int middle = tileX(ahead) + TILE / 2;
        if (dir == 1 ? x > middle : x < middle) return;
        vx = 0;
        x = dir == 1 ? tileX(ahead) - w / 2 : tileX(ahead + TILE) + w / 2;
    }

    public virtual void updateFall()
    {
        if (isAtBottom)
        {
            changeStatusStand();
            vx = vy = 0;
            sendMove(true);
            (curMove, isFJump) = (null, false);
            return;
        }
        if (y % TILE == 0 && isTile(x, y, LoadMapgame.T_TOP))
        {
            changeStatusStand();
            (curMove, isFJump) = (null, false);
            if (isSteered)
            {
                vx = vy = 0;
                cp1 = cp2 = 0;
                sendMove(true);
                return;
            }
        }
        x += vx;
        y += vy;
        speedUpFall();
        if (Math.Sign(vx) != Math.Sign(vxSend)) sendMove(vx, vy);
        flyIntoWall();
        int floor = tileY(y + 3);
        if (vy > landingSpeeds.floor && (cyStartFall == 0 || cyStartFall <= floor) && isTile(x, y + 3, LoadMapgame.T_TOP))
        {
            land(floor);
            return;
        }
        if (vy > landingSpeeds.water && isInWater(x, y))
        {
            setStatus(vx != 0 ? S_WATER_RUN : S_WATER_DOWN);
            if (vx != 0) vx = dir * 2;
            vy *= 0.25f;
            curMove = null;
            y = tileY(y) + WATER_LINE;
        }
        if (!isSteered && isTile(x, y + 1, LoadMapgame.T_TOP)) curMove = null;
    }

    protected virtual void speedUpFall()
    {
        if (vy >= 10) return;
        vy += 0.25f;
        if (!isFJump) vx = vx > 1 ? Math.Max(vx - 0.05f, 1) : vx < -1 ? Math.Min(vx + 0.05f, -1) : vx;
    }

    /// <summary>Adds a tick of gravity, as strong as on the way up in a jump.</summary>
    protected void pullDown()
    {
        if (vy < 15) vy += GRAVITY;
    }

    void land(int floor)
    {
        vx = vy = 0;
        cp1 = cp2 = 0;
        cyStartFall = 0;
        y = floor;
        changeStatusStand();
        (curMove, isFJump) = (null, false);
        if (isSteered) sendMove(true);
        startEffBuocChan(-1, x + 8, y);
        startEffBuocChan(1, x - 8, y);
    }

    public void updateCharAutoJump()
    {
        x += vx * dir;
        y += cvyJump;
        if (++cvyJump != 0) return;
        setStatus(S_NOTHING);
        (cp1, isJump, vy) = (0, true, 1);
    }

    public virtual void updateWaterRun()
    {
        if (!isTile(x, y, LoadMapgame.T_WATERFLOW)) setStatus(S_FALL);
        countBonusSpeed(5);
        float ahead = dir == 1 ? x + w / 2 : x - 1 - w / 2;
        if (isTile(ahead, y - 1, wallAhead)) (vx, x) = (0, besideWall(ahead));
        x += vx;
        bool isSpent = vx == 0;
        slowDown();
        if (isSpent && !isSteered)
        {
            if (curMove == null) stop();
        }
        else if (isSpent)
        {
            bool isReportDue = x != cxSend && GameCanvas.getTime() - timelastSendmove >= delaySendmove;
            if (me && isReportDue) isSendMove = true;
            setStatus(S_WATER_DOWN);
            bonusSpeed = 0;
        }
        startEffBuocChan(dir, x - dir * 8, y);
    }

    public void updateWaterDown()
    {
        y += vy;
        if (vy < 20 && GameCanvas.gameTick % 2 == 0) vy++;
        bool isBottom = y >= LoadMapgame.hMapFull;
        if (isBottom || isTile(x, y, LoadMapgame.T_TOP))
        {
            y = isBottom ? LoadMapgame.hMapFull - 1 : tileY(y);
            changeStatusStand();
            vx = vy = 0;
            cp1 = cp2 = 0;
        }
        else if (isTile(x, y, LoadMapgame.T_UNDERWATER)) drown();
    }

    /// <summary>Lets the character die where it sinks, until the server sends a place.</summary>
    void drown()
    {
        HP = 0;
        setStatus(S_DEADFLY);
        (cp1, cp2, cp3) = (FLY_RISE, (int)x, (int)y);
    }

    /// <summary>A puff of dust at the feet; false when one is still there.</summary>
    public bool startEffBuocChan(int dir, float x, float y)
    {
        if (GameCanvas.lowGraphic) return false;
        dirDus = dir;
        if (countBuocCHan != -1) return false;
        (countBuocCHan, dustX, dustY) = (0, x, y);
        if (me) MySound.playSound(MySound.sWalk, 0.05f);
        return true;
    }

    public void updateBuocChan()
    {
        if (GameCanvas.lowGraphic || GameCanvas.gameTick % 2 != 0 || countBuocCHan == -1) return;
        countBuocCHan = (sbyte)(countBuocCHan == 3 ? -1 : countBuocCHan + 1);
        dustX += dir;
    }
}
