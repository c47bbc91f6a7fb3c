namespace Kessar;

// One tick of a monster: damage that was reported lands, then the monster goes on with its state.
public partial class MonsterGame
{
    /// <summary>How far below and beside the view a falling monster is removed.</summary>
    const int BELOW = 48, LEFT = 24, RIGHT = 48;

    const int BOUNCE_PAUSE = 16;

    /// <summary>Has frames; one without them is a single picture.</summary>
    bool isAnimated => getTemplate() is { FRAME: not null, MAX_IMG_FRAME: > 0 };

    bool canMove => !isIce && !isDontMove && !isWind;

    static bool isTick(int n) => GameCanvas.gameTick % n == 0;

    /// <summary>Without its pictures a monster does nothing but die.</summary>
    public bool isUpdate() =>
        status != S_INHELL && getTemplate() is { spr.Length: > 0 } template && (isAnimated || frameIndex < template.spr.Length);

    public void update()
    {
        if (!isUpdate() && status != S_DEADFLY) return;
        if (status != S_ATTACK && isBusyAttackSomeOne) endAttack();
        if (hp <= 0 && id != PET && status != S_DEADFLY) startDieNow();
        if (status != S_DEADFLY) updateStatus();
        else if (!updateFall()) return;

        if (monsterToAttack != null) chase();
        updateFlyText();
        if (!removeWhenDie || hp > 0) return;
        close();
        MapScr.listMob.Remove(this);
    }

    void updateStatus()
    {
        switch (status)
        {
            case S_STAND_WAIT:
                timeStatus = 0;
                if (isTick(4)) advance(MonsterGameTemplate.F_STAND);
                rest();
                break;
            case S_ATTACK:
                if (monsterToAttack != null) attackMonster();
                else attack();
                break;
            case S_STAND_FLY:
                timeStatus = 0;
                if (++p1 > id % 5 + 40)
                {
                    y -= 2;
                    (status, p1) = (S_WALK, 0);
                }
                if (isTick(4)) advance(MonsterGameTemplate.F_STAND);
                break;
            case S_WALK:
                timeStatus = 0;
                if (canMove && isTick(2)) advance(MonsterGameTemplate.F_MOVE);
                walk();
                break;
            case S_FALL:
                timeStatus = 0;
                y += ++p1;
                if (y >= yFirst) (y, status, p1) = (yFirst, S_WALK, 0);
                break;
            case S_DAMAGE:
                if (isTick(3)) recoil();
                break;
        }
    }

    /// <summary>Shows the next frame of an animation; past its end it begins again.</summary>
    void advance(int animation)
    {
        if (!isAnimated || getTemplate().FRAME[animation] is not { Length: > 0 } frames) return;
        if (frameIndex >= frames.Length) frameIndex = 0;
        setFrameObj(frames[frameIndex++]);
    }

    /// <summary>Shows the next frame of flinching; the last one stays.</summary>
    void showHurt()
    {
        if (isAnimated && getTemplate().FRAME[MonsterGameTemplate.F_DAMAGE] is { Length: > 0 } frames)
            setFrameObj(frames[Math.Min(frameIndex++, frames.Length - 1)]);
    }

    /// <summary>Another character's attack on the monster is being shown, and has not landed yet.</summary>
    bool isAboutToBeHit => MapScr.listCharInMap.Exists(c => c.skillPaint != null && c.listAttactMonster?.Contains(this) == true);

    /// <summary>Updates a killed monster: it stands until the attack on it lands, then falls. False once it is out of view and its damage has faded.</summary>
    bool updateFall()
    {
        bool isStanding = p1 == -RISE;
        if (isStanding && isAboutToBeHit) return true;
        setDisable(false);
        resetStatus();
        y += ++p1;
        drift();
        showHurt();
        (float left, float top) = (LoadMapgame.cm.X, LoadMapgame.cm.Y);
        bool isOutOfView = y > top + GameCanvas.h + BELOW || x < left - LEFT || x > left + GameCanvas.w + RIGHT;
        bool isDamageShown = listFlyText is { Count: > 0 };
        if (isOutOfView && !isDamageShown)
        {
            startDieNow();
            return false;
        }
        if (p3 == 0 && (LoadMapgame.tileTypeAtPixel(x, y) & LoadMapgame.T_TOP) != 0)
        {
            p1 = p1 > 4 ? -4 : -p1;
            p3 = BOUNCE_PAUSE;
        }
        if (p3 > 0) p3--;
        return true;
    }

    /// <summary>Moves a falling monster sideways: farther and farther after a strong skill, else until it rests.</summary>
    void drift()
    {
        if ((interestChar ?? Char.itMe()).myskill is { } skill && Math.Abs(p2) >= 2)
        {
            if (skill.template.id >= 73)
            {
                if (isTick(9)) p2 += 5 * Math.Sign(p2);
            }
            else if (isTick(2)) p2 -= Math.Sign(p2);
        }
        x += p2;
    }

    void recoil()
    {
        showHurt();
        MonsterGameTemplate template = getTemplate();
        if (timeStatus-- >= 2)
        {
            if (damageBy != null && template.type != T_DUNG && Math.Abs(x - xFirst) < template.rangeMove) x += damageBy.dir * 2;
            return;
        }
        if (hp == 0 || (damageBy != null && damageThenDie)) fallDead(8 * (damageBy?.dir ?? 0));
        else
        {
            status = S_WALK;
            if (damageBy != null)
            {
                dir = (sbyte)-damageBy.dir;
                if (Math.Abs(x - damageBy.x) < LoadMapgame.size) status = S_STAND_WAIT;
            }
            p1 = p2 = p3 = timeStatus = 0;
        }
        damageBy = null;
    }
}
