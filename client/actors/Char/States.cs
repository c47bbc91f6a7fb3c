namespace Kessar;

// Changes of state.
public partial class Char
{
    public void setStatus(int sta)
    {
        if (sta == S_RUN && isDangThiChien())
        {
            vx = vy = 0;
            return;
        }
        // A jump that follows at once on another begins its animation anew.
        if (sta == S_JUMP && nameAnim == nameJump) nameAnim = null;
        statusM = sta;
        if (sta is S_STAND or S_NOTHING) (curMove, isCurMove) = (null, false);
        if (sta != S_DEAD || !me) return;

        // Guidance by a quest row and auto-play go on after a death.
        if (MapScr.isGoToMap || MapScr.isMoveToNpc) MapScr.lead = Lead.Nobody;
        MapScr.timeGoBack = 0;
    }

    public void changeStatusStand()
    {
        setStatus(S_STAND);
        timeSummon = GameCanvas.getTime();
        takeLine();
    }

    public void stop()
    {
        setStatus(S_NOTHING);
        vx = vy = 0;
        cp1 = cp2 = 0;
    }

    public void setCharFallFromJump()
    {
        cyStartFall = y;
        setStatus(S_FALL);
        (vy, cp1, cp2) = (1, 0, canJumpHigh ? 1 : 0);
    }

    public void setCharJump(float cvx)
    {
        vx = cvx;
        vy = jumpSpeed();
        sendMove(vx, vy);
        setStatus(S_JUMP);
        cp1 = 0;
    }

    public float jumpSpeed() => (canJumpHigh ? 0 : 1) - disMoveY;

    public bool isInWaypoint() => !isBiThoiMien && isExit(x, y);

    static bool isExit(float x, float y)
    {
        foreach (WaypointMap way in LoadMapgame.vLink)
            if (way.minX <= x && x <= way.maxX && way.minY <= y && y <= way.maxY) return true;
        return false;
    }

    /// <summary>The strength of a jump, by its way in tiles and its side; a side of 0 is either.</summary>
    static readonly (int dx, int dy, int dir, float disMoveX, sbyte disMoveY)[] forcedJumps =
    [
        (2, 1, 1, 2, 5), (3, 0, -1, 3, 8), (3, -2, 1, 2.5f, 4), (3, 1, 1, 3, 6), (3, 1, -1, 2.5f, 6), (3, -1, -1, 3, 4), (2, 2, 1, 2, 5),
        (2, 2, -1, 2.5f, 6), (1, 3, 0, 1.5f, 6), (1, 2, 0, 2, 4),
    ];

    /// <summary>Makes the next jump lead dx tiles ahead and dy tiles up.</summary>
    public void setForceJump(int dx, int dy)
    {
        isJumpFindPath = true;
        if (!setKnownJump(dx, dy)) setJumpByDistance(dx, dy);
        vx = disMoveX * dir;
    }

    bool setKnownJump(int dx, int dy)
    {
        foreach (var jump in forcedJumps)
            if (jump.dx == dx && jump.dy == dy && (jump.dir == 0 || jump.dir == dir))
            {
                (disMoveX, disMoveY) = (jump.disMoveX, jump.disMoveY);
                return true;
            }
        return false;
    }

    void setJumpByDistance(int dx, int dy)
    {
        float most = getSpeed() + 0.5f;
        if (Math.Abs(dy) >= 3)
        {
            disMoveX = dx > 3 ? most : Math.Min(3, most);
            disMoveY = M_JUMP;
            isJumpFindPath = false;
            return;
        }
        int n = Math.Max(dx, 1);
        disMoveX = Math.Min(n > 2 ? n : n * 0.75f + 1, most);
        if (dy <= -2 || (dx <= 1 && Math.Abs(dy) == 1)) disMoveY = 4;
    }
}
