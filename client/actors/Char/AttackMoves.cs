/*
 * Advances an attacking character by one tick: setAttk checks wall and ceiling, moves by the
 * speed, then lets the sign of vy choose between slowing a rise, sinkInAttack, and S_FALL when no
 * ground is underfoot.
 */
namespace Kessar;

// How a character moves on during an attack.
public partial class Char
{
    /// <summary>During an attack a fall is slow: a unit faster every few ticks, up to a limit.</summary>
    const int ATTACK_FALL_TICKS = 5, ATTACK_FALL_SPEED = 3;

    public void setAttk()
    {
        cp1++;
        if (isTile(x + dir * (w / 2), y - h / 2, wallAhead)) vx = 0;
        if (y > h && isTile(x, y - h, LoadMapgame.T_BOTTOM)) bumpHead();
        x += vx;
        y += vy;
        if (y < 0) y = vy = 0;

        // A rise of -1 turns into 1, not 0, because 0 counts as standing and would drop the
        // character into S_FALL in mid-air.
        if (vy < 0) vy = vy == -1 ? 1 : vy + 1;
        else if (vy > 0) sinkInAttack();
        else if (!isTile(x, y, LoadMapgame.T_TOP)) dropFromAttack(dir * getSpeed() / 2, 0);
        if (statusM != S_WATER_DOWN) vx -= Math.Clamp(vx, -1, 1);
    }

    void bumpHead()
    {
        if (isTile(x, y, LoadMapgame.T_TOP)) y = tileY(y);
        else dropFromAttack(vx, 1);
    }

    void dropFromAttack(float across, float down)
    {
        setStatus(S_FALL);
        (cp1, cp2, vx, vy) = (0, 0, across, down);
    }

    void sinkInAttack()
    {
        if (cp1 % ATTACK_FALL_TICKS == 0) vy++;
        vy = Math.Min(vy, ATTACK_FALL_SPEED);
        // The probe reaches as far down as the fastest fall, so the next step cannot skip the
        // ground.
        int floor = tileY(y + ATTACK_FALL_SPEED);
        if (isTile(x, y + ATTACK_FALL_SPEED, LoadMapgame.T_TOP) && y <= floor) (y, vx, vy) = (floor, 0, 0);
        if (isInWater(x, y))
        {
            (y, vx, vy) = (tileY(y) + WATER_LINE, 2 * dir, vy / 4);
            setStatus(S_WATER_DOWN);
        }
        else if (isTile(x, y, LoadMapgame.T_UNDERWATER)) setStatus(S_WATER_DOWN);
    }
}
