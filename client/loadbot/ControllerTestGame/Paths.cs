namespace Kessar;

// Finds a path through the map, and follows it by holding keys. Places are in tiles.
public partial class ControllerTestGame
{
    /// <summary>A goal in the same row within this distance needs no search.</summary>
    const int SHORT_WAY = 2;

    /// <summary>Outside these limits, a way down is a step off the edge, not a leap.</summary>
    const int NARROWEST_GAP = 3, DEEPEST_LEAP = 2;

    /// <summary>The leaps that have a strength of their own, by the columns to cross, the rows to climb and the side they go to.</summary>
    static readonly Dictionary<(int dx, int dy, int dir), (float disMoveX, sbyte disMoveY)> knownLeaps = new()
    {
        [(1, 2, 1)] = (4, 10), [(1, 3, 1)] = (4, 10), [(2, 2, 1)] = (4, 10), [(2, 3, 1)] = (4, 10),
        [(2, 1, 1)] = (2, 5), [(3, 1, 1)] = (3, 6), [(3, -2, 1)] = (2.5f, 4),
        [(1, 1, -1)] = (2, 8), [(1, 2, -1)] = (2, 4), [(1, 3, -1)] = (4, 10), [(2, 2, -1)] = (3, 8),
        [(3, 0, -1)] = (3, 8), [(3, 1, -1)] = (2.5f, 6), [(3, -1, -1)] = (3, 4),
    };

    public short xToFindPath, yToFindPath;

    /// <summary>A search waits until the bot stands; a path is being followed; its current point has been reached.</summary>
    public bool isAutoTask, isFindPath, isChangePartPath;

    /// <summary>The points still to reach, the next one last.</summary>
    public readonly List<PartPathObj> listPartPath = [];
    public PartPathObj curPartPath;

    /// <summary>Pixels, at the previous step.</summary>
    public int xFindOld, yFindOld;

    /// <summary>The goal is a character's place in pixels, not the quest's.</summary>
    public bool isMoveAutoToTarget;
    public float xToTarget, yToTarget;

    /// <summary>The leaps made since a path last led to its goal.</summary>
    readonly HashSet<(int fromX, int fromY, int toX, int toY)> leapsTried = [];
    bool isLeapingAgain;

    int column => (int)p.x / size;
    int row => rowOf(p.y);

    /// <summary>The row of a character whose feet are at this height.</summary>
    static int rowOf(float y) => ((int)y - size / 2) / size;

    public void moveAutoToTarget(float xTo, float yTo)
    {
        (xToTarget, yToTarget) = (xTo, yTo);
        xFindOld = yFindOld = 0;
        aimAt((int)xTo / size, rowOf(yTo));
        isMoveAutoToTarget = true;
    }

    void aimAt(int x, int y)
    {
        (xToFindPath, yToFindPath, isAutoTask) = ((short)x, (short)y, true);
        cleanFindPath();
    }

    public void cleanFindPath()
    {
        (curPartPath, isMoveAutoToTarget) = (null, false);
        isFindPath = isChangePartPath = false;
        listPartPath.Clear();
        clearKeyHold();
        resetLeap();
    }

    void resetLeap() => (p.disMoveX, p.disMoveY) = (p.getSpeed(), Char.M_JUMP);

    public void updateAutoTask()
    {
        if (!isAutoTask || p.statusM != Char.S_STAND) return;
        findPaths(column, row, xToFindPath, yToFindPath);
        isAutoTask = false;
    }

    public void findPaths(int xFrom, int yFrom, int xTo, int yTo)
    {
        if (getTilePath(xFrom, yFrom) is not { } from || getTilePath(xTo, yTo) is not { } to)
        {
            cleanFindPath();
            cleanFindPathMap();
            return;
        }
        if ((xFrom, yFrom) == (xTo, yTo))
        {
            fireOnTheSpot();
            return;
        }

        bool isDirect = from == to || (yFrom == yTo && Math.Abs(xFrom - xTo) <= SHORT_WAY);
        List<(int x, int y)> points = isDirect ? [(xFrom, yFrom)] : PathSearch.find(from, to, getTilePathByID);
        if (points == null)
        {
            cleanFindPath();
            return;
        }

        foreach ((int x, int y) in points.Prepend((xTo, yTo))) listPartPath.Add(new() { x = (short)x, y = (short)y });
        isFindPath = true;
    }

    void fireOnTheSpot()
    {
        if (getNpc(getTaskNpcId()) == null)
        {
            p.monsterFocus = getTaskMob();
            if (p.monsterFocus == null) return;
        }
        keyPressed5 = true;
    }

    public void updateFindPath()
    {
        if (!isFindPath) return;

        bool isAtGoal = row == yToFindPath && (column == xToFindPath || Math.Abs(p.x - size * xToFindPath) <= size / 2);
        if (isAtGoal)
        {
            endPath();
            return;
        }

        if (isLeapingAgain && p.statusM == Char.S_JUMP) keyHold[UP] = true;
        if (curPartPath == null)
        {
            if (p.statusM is not (Char.S_STAND or Char.S_RUN)) return;
            takeNextPoint();
        }
        if (listPartPath is not [.., var next])
        {
            endPath();
            return;
        }

        if (!isChangePartPath) approach(curPartPath, next);
        if (isChangePartPath) moveOn(curPartPath, next);
    }

    void endPath()
    {
        leapsTried.Clear();
        finishFindPath();
        cleanFindPath();
    }

    void takeNextPoint()
    {
        clearKeyHold();
        isChangePartPath = false;
        if (listPartPath.Count == 0) return;
        curPartPath = listPartPath[^1];
        listPartPath.RemoveAt(listPartPath.Count - 1);
    }

    void dropPoint() => (curPartPath, isChangePartPath) = (null, false);

    void approach(PartPathObj point, PartPathObj next)
    {
        int side = Math.Sign(point.x - column);
        bool wouldTurnBack = next.y == point.y && Math.Sign(point.x - next.x) == side;
        if (row == point.y && (side == 0 || wouldTurnBack))
        {
            clearKeyHold();
            resetLeap();
            isChangePartPath = true;
            return;
        }
        if (side == 0)
        {
            clickTaskAuto();
            return;
        }

        hold(side);
        resetLeap();
        bool isStuck = ((int)p.x, (int)p.y) == (xFindOld, yFindOld) && rowOf(yFindOld) != point.y;
        if (isStuck) clickTaskAuto();
        else (xFindOld, yFindOld) = ((int)p.x, (int)p.y);
    }

    void moveOn(PartPathObj point, PartPathObj next)
    {
        if (row != point.y)
        {
            if (isInAir) clearKeyHold();
            else clickTaskAuto();
            return;
        }

        int side = next.x < column ? -1 : 1;
        hold(side);
        if (next.y == point.y) walkAlong(point, next, side);
        else changeRow(point, next);
    }

    void walkAlong(PartPathObj point, PartPathObj next, int side)
    {
        bool isLeftward = side < 0;
        resetLeap();
        if (isLeftward) p.disMoveX += 0.5f;

        bool mayLeap = !isLeftward || p.statusM != Char.S_FALL;
        if (mayLeap && hasHole(point, next, side))
        {
            leap(point, next);
            if (isLeftward) p.disMoveX = p.getSpeed() + 1;
        }
        if (column != next.x) return;

        dropPoint();
        keyHold[LEFT] = keyHold[RIGHT] = false;
        resetLeap();
    }

    bool hasHole(PartPathObj point, PartPathObj next, int side)
    {
        for (int x = point.x; (next.x - x) * side > 0; x += side)
            if (tileTypeAt(x, point.y + 1) == LoadMapgame.T_EMPTY) return true;
        return false;
    }

    void changeRow(PartPathObj point, PartPathObj next)
    {
        int depth = next.y - point.y;
        bool isStepDown = depth > DEEPEST_LEAP || (depth > 0 && Math.Abs(point.x - next.x) < NARROWEST_GAP);
        if (isStepDown) p.disMoveX = p.getSpeed();
        else leap(point, next);
        dropPoint();
    }

    void leap(PartPathObj from, PartPathObj to)
    {
        keyHold[UP] = true;
        setForceJump(Math.Abs(from.x - to.x), from.y - to.y);
        isLeapingAgain = from.y != to.y && !leapsTried.Add((from.x, from.y, to.x, to.y));
        if (isLeapingAgain) varyLeap(side: to.x < from.x ? -1 : 1);
    }

    /// <summary>Paths are made for players, who jump twice and fall more slowly. After a failed leap, the bot tries a double jump at a random speed.</summary>
    void varyLeap(int side)
    {
        const float slowest = 1, fastest = 5;
        (p.dir, p.disMoveY) = ((sbyte)side, Char.M_JUMP);
        p.disMoveX = float.Lerp(slowest, fastest, Util.r.NextSingle());
    }

    /// <summary>Makes the next jump go dx columns ahead and dy rows up.</summary>
    public void setForceJump(int dx, int dy)
    {
        const int steep = 3;
        const sbyte hop = 4;
        float fastest = p.getSpeed() + 0.5f;

        if (knownLeaps.TryGetValue((dx, dy, p.dir), out var known)) (p.disMoveX, p.disMoveY) = known;
        else if (Math.Abs(dy) >= steep) (p.disMoveX, p.disMoveY) = (dx > steep ? fastest : Math.Min(steep, fastest), Char.M_JUMP);
        else
        {
            p.disMoveX = Math.Min(dx switch { <= 1 => 1.75f, 2 => 2.5f, _ => dx }, fastest);
            if (dy <= -2 || (dx <= 1 && Math.Abs(dy) == 1)) p.disMoveY = hop;
        }
        p.vx = p.disMoveX * p.dir;
    }
}
