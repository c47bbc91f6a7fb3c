namespace Kessar;

/// <summary>A monster's shot without picture or damage: it flies straight, or in an arc first, and homes in on a character.</summary>
public class MonsterAttackObj
{
    public const int MOD_ATTACK_ME = 100;

    /// <summary>States: homing; three arcs (to the left, straight up with two more beside it, to the right); homing after an arc.</summary>
    public const int NORMAL = 0, UP_FALL = 1, UP_RUN = 2, FALL_RIGHT = 3, FALL_LEFT = 4;

    const int FIRST_SPEED = 10, HOMING_SPEED = 11, GRAVITY = 2, LEAST_DRIFT = 2;

    // The downward speed at which an arc ends.
    const int TURNING = 4;

    /// <summary>The number of frames, by type.</summary>
    public static readonly int[] maxIndex = [4, 1, 4];

    public int x, y, vx, vy, xTo, yTo, type, dirInjure, statusM, indexM = -1, d = FIRST_SPEED;

    /// <summary>The index of the target among the characters of the map.</summary>
    public int indexChar;

    public MonsterAttackObj(int type, int x, int y, int xTo, int yTo, int indexChar, int state)
    {
        (this.type, this.x, this.y, this.xTo, this.yTo, this.indexChar, statusM) = (type, x, y, xTo, yTo, indexChar, state);
        dirInjure = xTo > x ? 1 : -1;
        (vx, vy) = state switch { UP_FALL => (-5, -12), UP_RUN => (0, -14), FALL_RIGHT => (5, -12), _ => (0, -12) };
        if (state == NORMAL) aim();
        if (state != UP_RUN) return;
        MapScr.listMonsterAttack.Add(new(type, x, y, xTo, yTo, indexChar, UP_FALL));
        MapScr.listMonsterAttack.Add(new(type, x, y, xTo, yTo, indexChar, FALL_RIGHT));
    }

    void aim()
    {
        int angle = Util.angle(xTo - x, yTo - y);
        (vx, vy) = (Util.xetVX(angle, d), Util.xetVY(angle, d));
    }

    public void update()
    {
        x += vx;
        y += vy;
        if (statusM is NORMAL or FALL_LEFT) home();
        else if (vy == TURNING)
        {
            (d, statusM) = (HOMING_SPEED, statusM == UP_RUN ? NORMAL : FALL_LEFT);
            aim();
        }
        else
        {
            vy += GRAVITY;
            if (Math.Abs(vx) > LEAST_DRIFT) vx -= Math.Sign(vx);
        }
    }

    // Ends at the target, or without one. A step never leads past the target.
    void home()
    {
        Char target = indexChar == MOD_ATTACK_ME ? Char.itMe() : MapScr.listCharInMap.ElementAtOrDefault(indexChar);
        if (target != null) (xTo, yTo) = ((int)target.x, (int)target.y - target.h / 2);
        d = Math.Min(d + 1, Util.distance(x, y, xTo, yTo));
        aim();
        indexM = (indexM + 1) % maxIndex[type];
        bool isOver = target == null || (Math.Abs(xTo - x) < target.w / 2 && Math.Abs(yTo - y) < target.h / 2);
        if (isOver) MapScr.listMonsterAttack.Remove(this);
    }
}
