/*
 * Turns the keys of a character into movement and attacks, as far as the state in statusM allows.
 * updateKeyChar picks the case, and pressFire and turn can each use up the tick before any
 * movement starts. A jump begins with cp1 = 0, and jumpAgain sets it to 1, so there is one second
 * jump at most until cp1 is reset.
 */
namespace Kessar;

// Keys that the client holds for a character. They act like the player's own.
public partial class Char
{
    public void updateKeyChar()
    {
        bool isLocked = me && isLockKey;
        if (isLocked || skillPaint != null) return;
        // With both sides held, left wins.
        int side = isKeyHold_4 ? -1 : isKeyHold_6 ? 1 : 0;
        switch (statusM)
        {
            case S_STAND:
                if (pressFire()) return;
                if (isKeyHold_2)
                {
                    if (!isLockMove && !isBlinking) setCharJump(0);
                }
                else if (side != 0)
                {
                    isAttack = false;
                    if (turn(side) || isLockMove || isBlinking) return;
                    setStatus(S_RUN);
                    vx = side * getSpeed();
                }
                break;
            case S_RUN:
                if (pressFire()) return;
                if (isKeyHold_2)
                {
                    vy = jumpSpeed();
                    setStatus(S_JUMP);
                    cp1 = 0;
                    sendMove(true);
                    sendMove(vx, vy);
                }
                else if (side != 0 && !turn(side)) vx = side * getSpeed();
                break;
            case S_JUMP:
                // The result is ignored: unlike on the ground, firing in the air leaves the
                // steering of this tick alone.
                pressFire();
                if (side != 0 && !turn(side)) vx = side * getSpeed();
                // Upward speed is negative, so the second jump has to wait until the rise slows:
                // at -5 not yet, at -3 yes.
                if (isKeyHold_2 && canJumpHigh && cp1 == 0 && vy > -4) jumpAgain();
                break;
            case S_FALL:
                pressFire();
                // Only a drift against the key is reversed; a straight fall stays straight.
                if (side != 0 && !turn(side) && vx * side < 0) vx = side * getSpeed();
                break;
            case S_ATTACK:
                if (side != 0 && !turn(side)) vx = side * (getSpeed() - 2);
                break;
            case S_WATER_RUN or S_WATER_DOWN:
                pressFire();
                if (isKeyHold_2 && !isLockMove)
                {
                    vy = -disMoveY;
                    setStatus(S_JUMP);
                    cp1 = 0;
                }
                else if (statusM == S_WATER_RUN && side != 0 && !turn(side)) vx = side * disMoveX;
                break;
        }
    }

    bool pressFire()
    {
        // While the skill is almost ready, isPress5 stays set, so a later tick can still fire.
        bool isToWait = me && hasEnemyAsTarget && myskill.isAlmostReady();
        if (!isPress5 || isToWait) return false;
        isPress5 = false;
        if (me) MapScr.gI().doFire(false);
        return true;
    }

    /// <summary>Turns to a side, which takes a tick of its own. False if the character faces it already.</summary>
    bool turn(int side)
    {
        if (dir == side) return false;
        dir = (sbyte)side;
        return true;
    }

    void jumpAgain()
    {
        (cp1, vy) = (1, -9);
        sendMove(vx, vy);
        startEffBuocChan(dir, x - dir * 8, y);
    }
}
