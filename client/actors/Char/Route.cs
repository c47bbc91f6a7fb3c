namespace Kessar;

// Follows a path by holding the keys that a player would hold: along the row to a point, then across to the next one.
public partial class Char
{
    /// <summary>The hero jumps down if the next point is at least so many columns ahead, and at most so many rows below.</summary>
    const int WIDE_DROP = 3, SHALLOW_DROP = 2;

    /// <summary>How far before a character a walk to talk ends. Closer, the two names would cover each other.</summary>
    const int BESIDE = 2 * TILE;

    bool isOnFoot => statusM is S_STAND or S_RUN;

    public void updateFindPath()
    {
        if (!isFindPath || isLockMove) return;
        if (isOnFoot && isWaiting)
        {
            releaseKeys();
            return;
        }
        if (curPartPath == null && isOnFoot && listPartPath.Count > 0)
        {
            releaseKeys();
            (curPartPath, isChangePartPath) = (listPartPath[^1], false);
            listPartPath.RemoveAt(listPartPath.Count - 1);
        }
        bool isUsedUp = listPartPath.Count == 0 && (curPartPath != null || isOnFoot);
        if (isUsedUp || isAtGoal() || isInRange())
        {
            finishFindPath();
            cleanFindPath();
            return;
        }
        if (curPartPath == null) return;

        if (!isChangePartPath) walkToPoint(curPartPath, listPartPath[^1]);
        if (isChangePartPath) crossToNext(curPartPath, listPartPath[^1]);
    }

    /// <summary>The hero waits, and keeps the path for afterwards.</summary>
    bool isWaiting
    {
        get
        {
            if (!me) return false;
            bool isLed = MapScr.isClickAutoFind;
            if (isLed && (!isAlive || isBiThoiMien)) return true;
            bool isInExit = isLed && isInWaypoint();
            return (isAtTurn || isInExit) && MapScr.isGuidancePaused;
        }
    }

    /// <summary>Guidance begins a walk, or has reached an NPC to talk to.</summary>
    bool isAtTurn => !isMoveAutoToTarget && (isAutoTask || (isAtGoal() && npcOfArrival() != null));

    /// <summary>The walk has reached its goal. False in the air: the character would land somewhere else.</summary>
    bool isAtGoal()
    {
        if (statusM is S_JUMP or S_FALL) return false;
        bool isJustBefore = me && objFocusMove != null && Math.Abs(x - xToFindPath * TILE) <= TILE / 2;
        // A short weapon may not reach the target from there yet.
        bool isBesideTarget = isJustBefore && Math.Abs(objFocusMove.X() - x) <= getdxSkill();
        return row == yToFindPath && (column == xToFindPath || isBesideTarget);
    }

    /// <summary>The walk can end before its goal: a shot reaches the monster, or the hero can talk from here.</summary>
    bool isInRange()
    {
        if (!me || !isOnFoot) return false;
        if (objFocusMove is MonsterGame monster) return isUseLongRangeWeapon() && MapScr.isInShot(this, monster);
        return isToTalk && Area.around(this, BESIDE, TILE).holds(objFocusMove);
    }

    /// <summary>The hero walks to an NPC or a player, and not to attack, heal or revive.</summary>
    bool isToTalk => objFocusMove is NpcGame || (objFocusMove is Char other && helpDue == null && !isMeCanAttackOtherPlayer(other));

    void walkToPoint(PartPathObj point, PartPathObj next)
    {
        bool isBeforeMiddle = column == point.x && dir == 1 && x % TILE < TILE / 2;
        int side = isBeforeMiddle ? 1 : Math.Sign(point.x - column);
        bool isOnRow = row == point.y;
        bool leadsBack = isOnRow && next.y == point.y && Math.Sign(next.x - point.x) == -side;
        if (side != 0 && !leadsBack) walkAlong(side, point);
        else if (!isOnRow)
        {
            // Water carries a character only while it moves.
            if (statusM == S_WATER_RUN) releaseKeys();
            loseWay(isTickOfRetry, iAutoFire > 0);
        }
        else
        {
            isChangePartPath = true;
            releaseKeys();
            resetStride();
        }
    }

    void walkAlong(int side, PartPathObj point)
    {
        hold(side);
        resetStride();
        if (me) mScreen.keyTouch = side < 0 ? GameCanvas.LEFT : GameCanvas.RIGHT;
        bool isStuck = ((int)x, (int)y) == (xFindOld, yFindOld) && row != point.y;
        if (isStuck) loseWay(side < 0 || isTickOfRetry, false);
        else (xFindOld, yFindOld) = ((int)x, (int)y);
    }

    void crossToNext(PartPathObj point, PartPathObj next)
    {
        if (row != point.y)
        {
            if (statusM is not (S_JUMP or S_FALL)) loseWay(isTickOfRetry, false);
            else releaseKeys();
            return;
        }
        if (next.y == point.y)
        {
            crossRow(point, next);
            return;
        }

        int across = Math.Abs(next.x - point.x), up = point.y - next.y;
        hold(next.x < point.x ? -1 : 1);
        if (up < 0) disMoveX = getSpeed();
        if (up > 0 || (across >= WIDE_DROP && -up <= SHALLOW_DROP)) leap(across, up);
        (curPartPath, isChangePartPath) = (null, false);
    }

    /// <summary>Walks along the row, and jumps over gaps in the floor. To the left that takes a longer run.</summary>
    void crossRow(PartPathObj point, PartPathObj next)
    {
        int side = Math.Sign(next.x - column);
        hold(side);
        resetStride();
        if (side == 0)
        {
            (curPartPath, isChangePartPath) = (null, false);
            return;
        }
        if (side < 0) disMoveX += 0.5f;
        if ((side > 0 || statusM != S_FALL) && hasGap(point, next, side)) leap(Math.Abs(next.x - point.x), 0);
        if (side < 0 && isKeyHold_2) disMoveX = getSpeed() + 1;
    }

    static bool hasGap(PartPathObj from, PartPathObj to, int side)
    {
        for (int at = from.x; (to.x - at) * side > 0; at += side)
            if (LoadMapgame.tileTypeAtPixel(at * TILE, (from.y + 1) * TILE) == 0) return true;
        return false;
    }

    void leap(int across, int up)
    {
        isKeyHold_2 = true;
        setForceJump(across, up);
    }

    static bool isTickOfRetry => GameCanvas.gameTick % 4 == 0;

    /// <summary>
    /// Called when the path is lost. Guidance plans a new one from here. Auto-play and companions give up; so does a walk without guidance,
    /// unless the hero still moves and may get back to the path.
    /// </summary>
    void loseWay(bool mayRetry, bool givesUp)
    {
        bool isByHimself = !me || (AutomaticPopupQor.isAuto && helpDue == null);
        bool isLed = !isByHimself && MapScr.isClickAutoFind && !MapScr.isAtMatch;
        bool isStranded = !isLed && statusM == S_STAND;
        if (isLed && mayRetry) MapScr.gI().resetAutoMoveMap();
        if (givesUp || isByHimself || isStranded) cleanFindPath();
    }

    void hold(int side) => (isKeyHold_4, isKeyHold_6) = (side < 0, side > 0);

    void releaseKeys() => isKeyHold_2 = isKeyHold_4 = isKeyHold_6 = false;

    void resetStride() => (isJumpFindPath, disMoveY, disMoveX) = (false, M_JUMP, getSpeed());
}
