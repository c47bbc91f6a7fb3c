using System.Numerics;

namespace Kessar;

// Other characters go where the server says: walks are followed, jumps and falls left to gravity.
public partial class Char
{
    const int FAR = 1000;

    // Milliseconds for which the running animation continues between two reported stretches, or two paths.
    const int RUNNING_ON = 120;

    long timeRun;

    bool isRunningOn => (isOnWay || !isSteered) && GameCanvas.getTime() - timeRun < RUNNING_ON;

    public void moveTo(int toX, int toY, float dx0, float dy0)
    {
        if (isSlain) return;
        if (Math.Abs(toX - x) > FAR || Math.Abs(toY - y) > FAR)
        {
            arriveAt(toX, toY);
            setStatus(S_NOTHING);
            return;
        }
        int ix = (int)x, iy = (int)y, side = Math.Sign(toX - ix);
        int act = toY < iy ? MovePoint.UP : toY > iy ? MovePoint.DOWN : side == 0 ? MovePoint.STAY
            : isEndInWater() ? MovePoint.WADE : MovePoint.WALK;
        listMove.Add(new(toX, toY, act, side) { dx = dx0, dy = dy0 });
    }

    bool isEndInWater() => listMove is [.., var last] && isInWater(last.xEnd, last.yEnd);

    public virtual void updateListMove()
    {
        if (!isSteered && cata == T_CHAR) updateListMoveTo();
    }

    public void updateListMoveTo()
    {
        takeNextMove();
        if (curMove == null) return;
        if (curMove.isFlight) launch();
        else if (isAfloat(x, y) && isAfloat(curMove.xEnd, curMove.yEnd)) swimOn();
        else walkOn();
    }

    /// <summary>Begins the next reported move. In the air, a jump or fall comes first, and the moves before it are skipped.</summary>
    void takeNextMove()
    {
        // Skip places in the air, which were reported during the flight. A landing is at the top of a tile, or in water.
        if (statusM is S_JUMP or S_FALL) listMove.RemoveAll(static m => !m.isFlight && m.yEnd % TILE != 0 && !isInWater(m.xEnd, m.yEnd));
        if (listMove.Count == 0) return;
        if (curMove != null)
        {
            if (statusM is not (S_JUMP or S_FALL)) return;
            int launch = listMove.FindIndex(static m => m.dy != 0);
            if (launch < 0) return;
            (x, y) = (listMove[launch].xEnd, listMove[launch].yEnd);
            listMove.RemoveRange(0, launch);
        }
        (curMove, isCurMove) = (listMove[0], false);
        listMove.RemoveAt(0);
    }

    /// <summary>Brings the character to its last reported place at once: an attacker is there already.</summary>
    public void catchUp()
    {
        MovePoint last = listMove.LastOrDefault() ?? (isCurMove ? null : curMove);
        if (last == null) return;
        arriveAt(last.xEnd, last.yEnd);
        setStatus(S_STAND);
        if (last.isFlight) listMove.Add(last);
    }

    void launch()
    {
        if (isCurMove) return;
        bool isUp = curMove.dy < 0;
        int side = Math.Sign(isUp ? curMove.dx : vx);
        if (side != 0) dir = (sbyte)side;
        (vx, vy) = (curMove.dx, curMove.dy);
        setStatus(isUp ? S_JUMP : S_FALL);
        (isCurMove, cp1) = (true, 0);
    }

    void walkOn()
    {
        float way = curMove.xEnd - x;
        if (way != 0 && y == curMove.yEnd)
        {
            dir = (sbyte)Math.Sign(way);
            if (Math.Abs(way) > getSpeed())
            {
                setStatus(S_RUN);
                x += dir * getSpeed();
                return;
            }
        }
        resetCurMove();
        setStatus(S_STAND);
    }

    static bool isAfloat(float px, float py) => isTile(px, py, LoadMapgame.T_WATERFLOW) && !isTile(px, py, LoadMapgame.T_TOP);

    /// <summary>Swims to the reported place, and stays afloat there: sinking is reported separately.</summary>
    void swimOn()
    {
        Vector2 way = new(curMove.xEnd - x, curMove.yEnd - y);
        if (way.X != 0) dir = (sbyte)Math.Sign(way.X);
        if (way.Length() <= getSpeed())
        {
            resetCurMove();
            stop();
            return;
        }
        Vector2 stroke = Vector2.Normalize(way) * getSpeed();
        (x, y, vx) = (x + stroke.X, y + stroke.Y, 0);
        setStatus(S_WATER_RUN);
    }

    public void resetCurMove()
    {
        if (curMove == null) return;
        (x, y) = (curMove.xEnd, curMove.yEnd);
        curMove = null;
    }
}
