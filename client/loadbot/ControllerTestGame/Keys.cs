namespace Kessar;

// The keys that the bot holds for one working step, and what they do in each state.
public partial class ControllerTestGame
{
    public const int UP = 2, LEFT = 4, RIGHT = 6;

    /// <summary>Upward speeds: below the first a jump can be followed by a second, which begins with the other.</summary>
    const float JUMP_WANES = -4, SECOND_JUMP = -9;

    const float ATTACK_DRAG = 2;

    public readonly bool[] keyHold = new bool[10];

    /// <summary>A press of the attack key; it waits for a state that reads it.</summary>
    public bool keyPressed5;

    /// <summary>-1 left, 1 right, 0 for neither.</summary>
    int sideHeld => keyHold[LEFT] ? -1 : keyHold[RIGHT] ? 1 : 0;

    public void clearKeyHold() => Array.Clear(keyHold);

    void hold(int side) => keyHold[side < 0 ? LEFT : RIGHT] = true;

    public void updateKey()
    {
        if (isWaitChar) return;

        int state = p.statusM;
        bool mayFire = state is Char.S_STAND or Char.S_RUN or Char.S_JUMP or Char.S_FALL or Char.S_WATER_RUN or Char.S_WATER_DOWN;
        if (mayFire && keyPressed5)
        {
            keyPressed5 = false;
            doFire();
        }

        switch (state)
        {
            case Char.S_STAND: keysStanding(); break;
            case Char.S_RUN: keysRunning(); break;
            case Char.S_JUMP: keysJumping(); break;
            case Char.S_FALL when pushesAhead() && p.vx * p.dir < 0: steerInAir(); break;
            case Char.S_ATTACK when pushesAhead(): p.vx = p.dir * (p.getSpeed() - ATTACK_DRAG); break;
            case Char.S_WATER_RUN or Char.S_WATER_DOWN when keyHold[UP]: takeOff(-p.disMoveY); break;
            case Char.S_WATER_RUN when pushesAhead(): p.vx = p.dir * p.disMoveX; break;
        }
    }

    /// <summary>A side key first turns the bot. Returns whether the bot was facing that side already.</summary>
    bool pushesAhead()
    {
        if (sideHeld == 0) return false;
        if (sideHeld == p.dir) return true;
        p.dir = (sbyte)sideHeld;
        return false;
    }

    void keysStanding()
    {
        bool mayMove = !p.isLockMove && !p.isBlinking;
        if (keyHold[UP])
        {
            if (mayMove) setCharJump(0);
            return;
        }

        if (sideHeld != 0) p.isAttack = false;
        if (pushesAhead() && mayMove) (p.statusM, p.vx) = (Char.S_RUN, p.dir * p.getSpeed());
    }

    void keysRunning()
    {
        if (keyHold[UP])
        {
            sendMove(true);
            setCharJump(p.vx);
        }
        else if (pushesAhead()) p.vx = p.dir * p.getSpeed() + p.bonusSpeed;
    }

    void keysJumping()
    {
        if (pushesAhead()) steerInAir();

        if (!keyHold[UP] || !p.canJumpHigh || p.cp1 != 0 || p.vy <= JUMP_WANES) return;
        (p.cp1, p.vy) = (1, SECOND_JUMP);
        sendMove(p.vx, p.vy);
    }

    void steerInAir()
    {
        float vx = p.dir * p.getSpeed();
        if (p.vx == vx) return;
        p.vx = vx;
        sendMove(p.vx, p.vy);
    }

    public void setCharJump(float cvx)
    {
        p.vx = cvx;
        setCharJumpAtt();
        sendMove(p.vx, p.vy);
    }

    public void setCharJumpAtt() => takeOff(p.jumpSpeed());

    void takeOff(float vy) => (p.vy, p.statusM, p.cp1) = (vy, Char.S_JUMP, 0);
}
