namespace Kessar;

// Plays the attacks that the server reported. The damage lands with a close attack, or with the shot that a frame fires.
public partial class MonsterGame
{
    /// <summary>How far a close attack reaches; a monster without frames has to touch its target.</summary>
    const int REACH = 47, REACH_UP = 14, ARM = 23, TOUCH = 11;

    const int PLAIN_HIT = 59;

    /// <summary>Kinds of targets, typeAtt.</summary>
    const sbyte ON_CHAR = 0, ON_DUMMY = 1;

    /// <summary>The template's hit effects: of a close attack, and of a shot.</summary>
    const int CLOSE = 0, SHOT = 1;

    /// <summary>The attacked character is still on the map.</summary>
    bool hasVictim => cFocus is { isOnMap: true };

    /// <summary>Applies the reported damage, unless that has been done.</summary>
    void hurt() => handOverDamage()?.land(cFocus, getTemplate(), isBoss);

    /// <summary>Gives the damage to the first shot of an attack; the others have none.</summary>
    Damage? handOverDamage()
    {
        Damage? damage = isBusyAttackSomeOne ? new(dame, dameMp, isDontTruDame) : null;
        isBusyAttackSomeOne = isDontTruDame = false;
        return damage;
    }

    /// <summary>Ends an attack that was interrupted, and still applies its damage.</summary>
    void endAttack()
    {
        if (hasVictim)
        {
            hurt();
            hitEffect(SHOT, cFocus.x, templateId == 228 ? cFocus.y : cFocus.y - cFocus.h, 1);
        }
        (cFocus, isBusyAttackSomeOne) = (null, false);
    }

    /// <summary>Shows the effect of a close attack or a shot where it hits. The template numbers its effects from 1.</summary>
    void hitEffect(int kind, float px, float py, int dir)
    {
        if (getTemplate().idEffHit is { } effects && effects[kind] > 0) SmallEff.addEffect(effects[kind] - 1, px, py, 1, dir);
    }

    void attack()
    {
        if (p1 == 1) goHome(getTemplate().isBossNew());
        if (p1 != 0 || status != S_ATTACK) return;
        bool hasTarget = typeAtt == ON_DUMMY ? bFocus != null : hasVictim;
        if (!hasTarget)
        {
            status = S_STAND_WAIT;
            return;
        }

        (int toX, int toY) = typeAtt == ON_DUMMY ? (bFocus.x, bFocus.y) : ((int)cFocus.x, (int)cFocus.y);
        int across = Math.Abs(toX - x), up = Math.Abs(toY - y);
        bool isNear = across <= REACH && up <= REACH_UP;
        bool isTouching = across <= TOUCH && up <= TOUCH;
        if (isAnimated) playAttack(isNear, toY);
        else if (isTouching || (isBoss && isNear)) p1 = 1;
        if (p1 == 1)
        {
            if (typeAtt == ON_DUMMY) hitDummy(across, up);
            else hitCharacter(across, up);
        }
        dir = (sbyte)(x < toX ? 1 : -1);
    }

    void playAttack(bool isNear, int toY)
    {
        MonsterGameTemplate template = getTemplate();
        FrameBossMonster[] frames = template.FRAME[isNear ? MonsterGameTemplate.F_ATTACK_1 : MonsterGameTemplate.F_ATTACK_2];
        if (frameIndex >= frames.Length) frameIndex = 0;
        if (frameIndex < frames.Length) setFrameObj(frames[frameIndex++]);
        if (frameIndex >= frames.Length)
        {
            (frameIndex, p1) = (0, 1);
            if (templateId == 114 && !isNear && typeAtt == ON_CHAR)
            {
                hurt();
                hitEffect(SHOT, cFocus.x, cFocus.y, dir);
            }
        }
        if (template.type is (T_FLY or T_FLY_DAU) && !isDontMove) y += (toY - y) / 20;
    }

    /// <summary>Goes back to the middle of the monster's area, then rests.</summary>
    void goHome(bool isStaying)
    {
        if (!isStaying && getTemplate().type != T_DUNG && canMove)
        {
            x += (xFirst - x) / 4;
            y += (yFirst - y) / 4;
            if (Math.Abs(xFirst - x) > 4 || Math.Abs(yFirst - y) > 4) return;
        }
        (status, p1, p2) = (S_STAND_WAIT, 0, 0);
    }

    void hitDummy(int across, int up)
    {
        if (across > ARM || up > REACH_UP) MonsterDartObj.addMonsterDart(x - 5, y + dir * 10 - (isAnimated ? 20 : 0), bFocus, shotEffect());
        else bFocus.doDamage();
        isBusyAttackSomeOne = false;
    }

    /// <summary>The effect that a ranged attack throws; -1 for none.</summary>
    int shotEffect() => isAnimated ? getTemplate().FRAME[MonsterGameTemplate.F_ATTACK_2].Select(frame => frame.IDArrow).DefaultIfEmpty().Max() - 1 : -1;

    void hitCharacter(int across, int up)
    {
        short[] effects = getTemplate().idEffHit;
        if (isAnimated && across <= REACH && up <= REACH)
        {
            hitEffect(CLOSE, cFocus.x, cFocus.y, dir);
            showCloseAttack();
        }
        else if (isAnimated)
            switch (templateId)
            {
                case 116:
                    cFocus.paintEffBoss(3);
                    break;
                case 228:
                    hitEffect(SHOT, cFocus.x, cFocus.y, 1);
                    break;
                case 138 or 140:
                    shake();
                    hitEffect(SHOT, cFocus.x, cFocus.y, 1);
                    break;
                case 139:
                    MonsterDartObj.addMonsterDart(x + dir * 30 - 30, y - 30, isBoss, getTemplate(), handOverDamage(), cFocus);
                    break;
                default:
                    if ((templateId == 201 || isBoss) && effects[SHOT] > 0) cFocus.paintEffBoss(effects[SHOT] - 1);
                    break;
            }
        hurt();
    }

    void shake()
    {
        if (cFocus.me) LoadMapgame.setCameraShake();
    }

    /// <summary>Shows the close attacks of strong monsters.</summary>
    void showCloseAttack()
    {
        Char c = cFocus;
        switch (templateId)
        {
            case 88 or 116 or 139 or 140 or 161:
                shake();
                break;
            case 141 or 162:
                showAhead(108);
                SmallEff.addEffect(122, x, y, 1, dir);
                SmallEff.addEffect(91, c, 1);
                break;
            case 144 or 163:
                shake();
                SmallEff.addEffect(112, c, 2);
                SmallEff.addEffect(109, c.x - 40, c.y - 40, 1);
                SmallEff.addEffect(109, c.x + 40, c.y - 40, 1);
                SmallEff.addEffect(109, c.x - 20, c.y, 2);
                SmallEff.addEffect(109, c.x + 20, c.y, 2);
                break;
            case 160:
                showAhead(123, 5);
                SmallEff.addEffect(91, c, 1);
                break;
            case 164 or 165:
                showAhead(125);
                SmallEff.addEffect(90, c, 1);
                break;
            case 167:
                showAhead(125);
                break;
            case 166:
                showAhead(108);
                break;
            case 198:
                showAhead(143);
                break;
            case 199 or 201:
                showAhead(144);
                break;
            case 200:
                showAhead(142);
                break;
            case 203 or 204:
                showAhead(159);
                SmallEff.addEffect(templateId == 203 ? 156 : 173, c.x, c.y, 1);
                break;
            default:
                if (isBoss && getTemplate().idEffHit[CLOSE] > 0) c.paintEffBoss(getTemplate().idEffHit[CLOSE] - 1);
                break;
        }
    }

    /// <summary>Shows an effect on the side of the target.</summary>
    void showAhead(int effect, int raised = 0)
    {
        int side = cFocus.x > x ? 1 : -1;
        SmallEff.addEffect(effect, x + W() / 2 * side, y - raised, 1, side);
    }

    /// <summary>Shows an attack that reaches more than its target.</summary>
    public void attackOtherInRange()
    {
        (int effect, Char c, int loops) = templateId switch
        {
            115 => (81, Char.itMe(), 1),
            116 => (84, Char.itMe(), 1),
            138 => (90, Char.itMe(), 1),
            139 => (91, Char.itMe(), 1),
            141 or 144 or 162 or 163 => (121, Char.itMe(), 1),
            160 => (124, Char.itMe(), 1),
            161 => (110, Char.itMe(), 2),
            164 or 165 => (126, cFocus, 1),
            166 => (103, cFocus, 1),
            _ => default,
        };
        if (c != null) SmallEff.addEffect(effect, c, loops);
    }

    /// <summary>A tick of a pet's attack on another monster.</summary>
    void attackMonster()
    {
        typeAtt = typeAtk;
        MonsterGame target = monsterToAttack;
        dir = (sbyte)(x < target.x ? 1 : -1);
        if (isAnimated && isTick(2)) playPetAttack(target);
        if (getTemplate().type != T_DUNG && canMove) x += (target.x - x) / 3;
        if (monsterToAttack == null || Math.Abs(x - xFirst) <= getTemplate().rangeMove) return;

        // At the end of its range the pet attacks from where it is, and turns back.
        hit(target);
        (p1, monsterToAttack) = (1, null);
    }

    void playPetAttack(MonsterGame target)
    {
        FrameBossMonster[] frames = getTemplate().FRAME.ElementAtOrDefault(typeAtt + MonsterGameTemplate.F_ATTACK_1) ?? [];
        if (++frameIndex >= frames.Length)
        {
            (status, p1, p2, frameIndex, monsterToAttack) = (S_STAND_WAIT, 0, 0, 0, null);
            return;
        }
        if (frameIndex + 2 == frames.Length) hit(target);
        setFrameObj(frames[frameIndex]);
    }

    void hit(MonsterGame target)
    {
        if (typeTool == 0) SmallEff.addEffect(idSkill_atk == -1 ? PLAIN_HIT : idSkill_atk, target.x, target.y, 1);
    }

    /// <summary>Starts the pet's animation; a pet without one glides onto its target.</summary>
    void chase()
    {
        if (isAnimated)
        {
            if (status != S_ATTACK || p1 != 0) (status, p1, frameIndex) = (S_ATTACK, 0, 0);
            return;
        }
        MonsterGame target = monsterToAttack;
        int dx = target.x - x, dy = target.y - y;
        x += dx / 4;
        y += dy / 4;
        dir = (sbyte)(x < target.x ? 1 : -1);
        if (target.status >= S_STAND_WAIT && (Math.Abs(dx) >= 20 || Math.Abs(dy) >= 20)) return;
        hit(target);
        monsterToAttack = null;
    }
}
