/*
 * Moves p by one working step according to p.statusM. updateChar calls updateState, unless the bot
 * is still flinching from an injury, and the method chosen there changes position and speed, tests
 * the tiles for floors, walls and water, and sets the next state itself. The states share vx, vy
 * and the counters cp1 to cp3, whose meaning differs between them: in the death flight cp2 and cp3
 * are the destination. A change of state therefore has to leave them fit for the next one.
 */
namespace Kessar;

// How the bot's character moves in each state, one working step at a time. y grows downward and is that of the feet.
public partial class ControllerTestGame
{
    const float GRAVITY = 0.65f, FASTEST_FALL = 15, FASTEST_SINKING = 20, AT_CEILING = -0.35f;

    /// <summary>Least speeds at which a fall lands, and dives into water.</summary>
    const float LANDS_FROM = 4, DIVES_FROM = 6;

    /// <summary>Pixels: how far ahead a floor is detected, how deep in its cell water begins to carry, and how deep a character floats.</summary>
    const int FEELER = 3, SHALLOWS = 8, AFLOAT = 12;

    /// <summary>Distance above the map's end at which a fall ends.</summary>
    const int LOWER_EDGE = 4;

    /// <summary>
    /// SWIM_SPEED has to be whole, because updateCharWaterRun takes 1 off per step and ends at
    /// exactly zero: 2, 1, 0, which is 3 pixels of swimming.
    /// </summary>
    const float STEP_OFF_SPEED = 3, SWIM_SPEED = 2, WATER_BRAKE = 0.25f;

    /// <summary>Steps of the death flight in which the body rises.</summary>
    const int FLY_RISE = 7;

    /// <summary>
    /// While this holds, setSendMove reports nothing; landing sends the position.
    /// </summary>
    bool isInAir => p.statusM is Char.S_JUMP or Char.S_FALL;
    int halfWidth => p.w / 2;
    bool isInWater => tileTypeAt((int)p.x, (int)p.y, T_WATERFLOW);
    bool isDeepInWater => isInWater && p.y % size > SHALLOWS;

    /// <summary>Outside the grid, this tests the bits of OUTSIDE.</summary>
    bool hasFlag(float px, float py, int flag) => (tileTypeAtPixel((int)px, (int)py) & flag) != 0;

    /// <summary>
    /// S_DEAD has no case, so a dead bot lies still until revived() changes its state.
    /// </summary>
    void updateState()
    {
        switch (p.statusM)
        {
            case Char.S_STAND: updateCharStand(); break;
            case Char.S_RUN: updateCharMove(); break;
            case Char.S_JUMP: updateJump(); break;
            case Char.S_FALL: updateCharFall(); break;
            case Char.S_DEADFLY: updateCharDeadFly(); break;
            case Char.S_AUTOJUMP: p.updateCharAutoJump(); break;
            case Char.S_WATER_RUN: updateCharWaterRun(); break;
            case Char.S_WATER_DOWN: updateCharWaterDown(); break;
            case Char.SKILL_STAND: setAttk(); break;
        }
    }

    public void updateCharStand()
    {
        const int frames = 31;
        p.isAttack = p.isAttFly = false;
        p.vx = p.vy = 0;
        (p.lcx, p.lcy) = (p.x, p.y);
        p.cp1 = p.cp1 + 1 < frames ? p.cp1 + 1 : 0;

        // The bot was killed and revived during a jump.
        if (!isAtBottom && !hasFlag(p.x, p.y, T_TOP)) (p.statusM, p.cyStartFall) = (Char.S_FALL, 0);
    }

    bool isAtBottom => p.y + LOWER_EDGE >= pxh;

    public void updateCharMove()
    {
        countStride(frames: 10);
        p.x += hasFlag(p.x, p.y - 1, T_WATERFLOW) ? p.vx / 2 : p.vx;
        if (stopAtWall(p.y - p.h / 2)) sendMove(true);

        // Speed drops by 1 without changing sign: 2.5, 1.5, 0.5, 0. The bot stands only in the
        // step after that.
        if (p.vx != 0) p.vx = Math.Sign(p.vx) * Math.Max(Math.Abs(p.vx) - 1, 0);
        else
        {
            sendMove(true);
            p.changeStatusStand();
            p.bonusSpeed = 0;
        }

        bool hasMoved = p.x != p.cxSend || p.y != p.cySend;
        if (hasMoved && !hasFlag(p.x, p.y, T_TOP)) (p.statusM, p.cp2, p.vx) = (Char.S_FALL, 0, p.dir * STEP_OFF_SPEED);
    }

    void countStride(int frames)
    {
        p.cp1++;
        if (p.cp1 >= frames) p.cp1 = p.bonusSpeed = 0;
    }

    bool stopAtWall(float height)
    {
        // The left side is tested one pixel farther out. A bot stopped at edge + size + halfWidth
        // then tests edge + size - 1, still inside the wall's cell, and is stopped again next
        // time.
        float ahead = p.dir == 1 ? p.x + halfWidth : p.x - 1 - halfWidth;
        if (!tileTypeAt((int)ahead, (int)height, p.dir == 1 ? T_LEFT : T_RIGHT)) return false;
        p.vx = 0;
        p.x = p.dir == 1 ? edgeOf(ahead) - halfWidth : edgeOf(ahead) + size + halfWidth;
        return true;
    }

    /// <summary>A bot past the middle of the wall's cell is let through.</summary>
    void stopAtWallInAir()
    {
        float ahead = p.x + p.dir * halfWidth;
        int middle = edgeOf(ahead) + size / 2;
        bool isBefore = p.dir == 1 ? p.x <= middle : p.x >= middle;
        if (!isBefore || !tileTypeAt((int)ahead, (int)(p.y - 1), p.dir == 1 ? T_LEFT : T_RIGHT)) return;
        p.vx = 0;
        // Equals the wall cell's right edge plus halfWidth. If size were 24 and halfWidth 8, x =
        // 100 would give 124 - 116 % 24 = 104, which is 96 + 8.
        p.x = p.dir == 1 ? edgeOf(ahead) - halfWidth : p.x + size - (p.x + size - halfWidth) % size;
    }

    public void updateJump()
    {
        // On a path the speed is renewed each step, so a wall stops the bot for one step only and
        // it moves on once it is above the wall.
        if (isFindPath) p.vx = p.disMoveX * p.dir;
        p.x += p.vx;
        p.y += p.vy;
        if (p.y < 0) (p.y, p.vy) = (0, AT_CEILING);
        else if (p.vy < FASTEST_FALL) p.vy += GRAVITY;
        stopAtWallInAir();
        // The cast cuts towards zero, so the jump ends once vy is between -1 and 1. AT_CEILING
        // lies in that range, so hitting the top of the map starts the fall in the same step.
        if ((int)p.vy == 0) p.setCharFallFromJump();
        if (takeExit()) return;
        if (p.cp3 < 0) p.cp3++;
    }

    public void updateCharFall()
    {
        bool isOnFloor = p.y % size == 0 && hasFlag(p.x, p.y, T_TOP);
        if (isAtBottom || isOnFloor)
        {
            land();
            sendMove(true);
            return;
        }

        p.x += p.vx;
        p.y += p.vy;
        if (p.vy < FASTEST_FALL) p.vy += GRAVITY;
        stopAtWallInAir();

        int floor = edgeOf(p.y + FEELER);
        // The test above needs y to be an exact multiple of size, which a fall can miss, so this
        // one looks FEELER pixels down and snaps to the edge. If size were 24, y = 94 would give
        // 97 and land at 96. Floors above cyStartFall do not catch the bot.
        if (p.vy > LANDS_FROM && p.cyStartFall <= floor && hasFlag(p.x, p.y + FEELER, T_TOP))
        {
            (p.y, p.cyStartFall) = (floor, 0);
            land();
            sendMove(true);
        }
        else if (p.vy > DIVES_FROM && isDeepInWater) dive(isSwimming: (int)p.vx != 0);
    }

    void land()
    {
        p.vx = p.vy = 0;
        p.cp1 = p.cp2 = 0;
        p.changeStatusStand();
    }

    void dive(bool isSwimming)
    {
        if (isSwimming) p.vx = p.dir * SWIM_SPEED;
        p.statusM = isSwimming ? Char.S_WATER_RUN : Char.S_WATER_DOWN;
        p.vy *= WATER_BRAKE;
        p.y = edgeOf(p.y) + AFLOAT;
    }

    public void updateCharWaterRun()
    {
        if (!isInWater) p.statusM = Char.S_FALL;
        countStride(frames: 5);
        stopAtWall(p.y - 1);
        p.x += p.vx;
        p.vx -= Math.Sign(p.vx);
        if (p.vx != 0) return;

        if (p.x != p.cxSend && now - p.timelastSendmove >= delaySendmove) isSendMove = true;
        (p.statusM, p.bonusSpeed) = (Char.S_WATER_DOWN, 0);
    }

    public void updateCharWaterDown()
    {
        p.y += p.vy;
        if (p.vy < FASTEST_SINKING && GameCanvas.gameTick % 2 == 0) p.vy++;

        // Stricter than the property it hides: the feet must reach the end of the map. The bot is
        // then put one pixel above it, where the property holds and updateCharStand does not start
        // a fall.
        bool isAtBottom = p.y >= pxh;
        if (!isAtBottom && !tileTypeAt((int)p.x, (int)p.y, T_TOP)) return;
        p.y = isAtBottom ? pxh - 1 : edgeOf(p.y);
        land();
    }

    /// <summary>The movement continues while a skill is used.</summary>
    public void setAttk()
    {
        p.cp1++;
        if (hasFlag(p.x + p.dir * halfWidth, p.y - p.h / 2, p.dir == 1 ? T_LEFT : T_RIGHT)) p.vx = 0;
        p.x += p.vx;
        p.y += p.vy;
        if (p.y < 0) p.y = p.vy = 0;

        // Rising skips zero (-2, -1, 1), because vy = 0 means resting, the case in which the floor
        // is tested.
        if (p.vy < 0) p.vy = p.vy == -1 ? 1 : p.vy + 1;
        else if (p.vy > 0) sinkInSkill();
        else if (!hasFlag(p.x, p.y, T_TOP)) (p.statusM, p.vx, p.cp1, p.cp2) = (Char.S_FALL, p.getSpeed() / 2 * p.dir, 0, 0);

        if (p.statusM != Char.S_WATER_DOWN) p.vx -= Math.Sign(p.vx);
    }

    void sinkInSkill()
    {
        const int stepsToSpeedUp = 5, fastest = 3;
        if (p.cp1 % stepsToSpeedUp == 0) p.vy++;
        p.vy = Math.Min(p.vy, fastest);

        int floor = edgeOf(p.y + FEELER);
        if (p.y <= floor && hasFlag(p.x, p.y + FEELER, T_TOP)) (p.vx, p.vy, p.y) = (0, 0, floor);
        if (!isDeepInWater) return;
        // Set here because dive leaves vx alone when the bot is not swimming.
        p.vx = p.dir * SWIM_SPEED;
        dive(isSwimming: false);
    }

    /// <summary>Starts the death flight, which goes to (cp2, cp3).</summary>
    public void startDie(short toX, short toY)
    {
        isLockKey = true;
        cleanFindPath();
        cleanFindPathMap();
        (p.statusM, p.cp1, p.cp2, p.cp3) = (Char.S_DEADFLY, 0, toX, toY);
        p.HP = 0;
        p.testCharId = p.killCharId = Char.NO_CHAR;
    }

    public void updateCharDeadFly()
    {
        const int firstRise = 9, nearX = 4, nearY = 10;
        int step = p.cp1++;
        p.x += (p.cp2 - p.x) / 4;
        // The first seven steps move y by -9 to -3, a rise of 42 pixels in all. After that each
        // step covers a quarter of the remaining distance.
        p.y += step < FLY_RISE ? step - firstRise : (p.cp3 - p.y) / 4;
        // Quarter steps only approach the target, so the flight ends near it and snaps to it.
        if (Math.Abs(p.cp2 - p.x) < nearX && Math.Abs(p.cp3 - p.y) < nearY) (p.x, p.y, p.statusM) = (p.cp2, p.cp3, Char.S_DEAD);
    }
}
