/*
 * Carries a character's attack or buff from its start to its end. setSkillPaint checks the
 * player's own skill and pays for it, then setAutoSkillPaint stores the skill and its start time.
 * Later calls of updateSkillPaint follow indexSkill, let takeEffect strike once, guarded by
 * isAttackTemp, and end the skill when its frames and shots are over. Other methods here make and
 * close the hit marks, effects and shots.
 */
namespace Kessar;

// One attack: from the skill's start to its hit.
public partial class Char
{
    const int LONGEST_SKILL = 5000;

    public void playAnimAttack()
    {
        if (myskill.movesBody()) isAttackByAnim = true;
        MapScr.gI().playAttack();
    }

    public void setSkillPaint(SkillPaint sp, int sType)
    {
        if (!me)
        {
            isAttackTemp = false;
            if (isCharInScreen(this)) playSound(sp);
        }
        else if (!myskill.isReady())
        {
            // A skill that is not ready starts nothing and costs nothing; only this flag is set.
            myskill.paintCanNotUseSkill = true;
            return;
        }
        else
        {
            // Mana stops at 0: MP 5 with a cost of 8 leaves 0.
            if (!myskill.isSkillUseAvailableNo()) MP = Math.Max(MP - myskill.manaUse, 0);
            myskill.lastTimeUseThisSkill = myskill.timeAttackTemp = GameCanvas.getTime();
            playSound(sp);
        }
        setAutoSkillPaint(sp, sType);
    }

    /// <summary>Starts the skill without checking whether it may be used.</summary>
    public void setAutoSkillPaint(SkillPaint sp, int sType)
    {
        (skillPaint, timeSkillPaint, isSetAutoSkill) = (sp, GameCanvas.getTime(), true);
        (this.sType, indexSkill) = (sType, 0);
        closeEffSkills();
        if (!me) isAttackByAnim = true;
    }

    void closeEffSkills()
    {
        for (int i = 0; i < effSkill0.Length; i++) closeEffSkill(i);
    }

    public void updateSkillPaint()
    {
        if (isFallen && effSkill0[0] != null) closeEffSkills();
        if (isFallen || skillPaint == null) return;
        int frames = skillInfoPaint().Length;
        if (!isAttackTemp) takeEffect(frames);
        if (skillPaint == null) return;

        // Shots in flight keep a skill open past its last frame, as arr must be null for it to
        // end; this limit bounds the wait.
        if (GameCanvas.getTime() - timeSkillPaint > LONGEST_SKILL) dropAttack();
        else if (monsterFocus?.status == MonsterGame.S_INHELL)
        {
            endSkill();
            monsterFocus = null;
            closeEffPaint();
        }
        else if (arr == null && indexSkill >= frames) endSkill();
    }

    /// <summary>A buff takes effect at its last frame, an attack after two thirds of the frames, a shot when it arrives.</summary>
    void takeEffect(int frames)
    {
        if (me && myskill.isBuff())
        {
            if (indexSkill + 1 == frames) useBuff();
            return;
        }
        // With 6 frames the hit comes from index 4. With 2, the division gives 0, so it comes at
        // index 2, past the last frame but before updateSkillPaint checks for the end. A single
        // frame would wait for index 1 in the same way, so it is let through at index 0.
        bool isAtHit = frames == 1 || indexSkill >= frames - frames / 3;
        if (!isAtHit || arr != null || !hasTarget()) return;
        isAttackTemp = true;
        setAttack();
        if (me) saveLoadPreviousSkill();
    }

    bool hasTarget() => me ? hasEnemyAsTarget : monsterFocus != null || charFocus != null;

    void useBuff()
    {
        isAttackTemp = true;
        // A buff for oneself sends -1, one for others the focused character's id, or 0 without a
        // focus.
        Service.gI().sendUseSkillMyBuff(myskill.isBuffOnOther() ? charFocus?.charID ?? 0 : -1);
        if (myskill.isBuffOnOther()) noteHelp();
        lastTimeUseSkill = GameCanvas.getTime();
        saveLoadPreviousSkill();
    }

    void endSkill()
    {
        (indexSkill, skillPaint, timeSkillPaint) = (0, null, 0);
        // The answer to an attack ends a blink. If none was sent since the blink began, there will be no answer.
        isBlinking &= lastTimeUseSkill > timeStartBlink;
        closeEffSkills();
        closeArrow();
    }

    /// <summary>Milliseconds between two attacks while fire is held.</summary>
    public int getTimeFire() => classId is C_TIEU or C_CUNG or C_QUAT or C_FUZI ? 210 : 140;

    /// <summary>
    /// The feet must be at least 10 units below the upper edge: with the camera at y 200 and a
    /// height of 300, from 210 to 500.
    /// </summary>
    public static bool isCharInScreen(Char c)
    {
        (float left, float top) = (LoadMapgame.cm.X, LoadMapgame.cm.Y);
        Area view = new(left, top + 10, left + GameCanvas.w, top + GameCanvas.h);
        return !c.isUnseen && view.holds(c);
    }

    /// <summary>Makes room for n hit marks.</summary>
    public void initEffPaint(int n)
    {
        // Marks already made for the same n are kept; another n closes them first.
        if (imgEffPaint != null && effPaints?.Length == n) return;
        closeHits();
        (effPaints, imgEffPaint) = (new EffectPaintObj[n], new mSpriteRender[n]);
    }

    public void closeEffPaint()
    {
        closeHits();
        closeEffSkills();
    }

    void closeHits()
    {
        if (imgEffPaint != null)
            foreach (mSpriteRender img in imgEffPaint) img?.close();
        (imgEffPaint, effPaints) = (null, null);
    }

    /// <summary>Ends the current shots. arr is cleared first, because a shot that ends calls this again.</summary>
    public void closeArrow()
    {
        ArrowObj[] shots = arr;
        arr = null;
        foreach (ArrowObj shot in shots ?? []) shot?.endMe();
    }

    /// <summary>
    /// Without a skill the id is null and takes the default 15, like an unlisted id.
    /// </summary>
    public int getHSKillEff() => skillPaint?.id switch
    {
        41 or 74 or 80 or 96 or 145 or 146 => 0,
        110 or 130 => 2,
        78 => 3,
        73 or 107 or 109 => 5,
        79 or 85 or 99 or 103 or 105 => 10,
        9 or 101 => 20,
        18 => 22,
        77 or 87 or (>= 89 and <= 91) or (>= 93 and <= 95) or 97 or 98 or 129 or 132 or 133 or 135 or 137 or 140 or 143 => 25,
        3 or 7 or 75 => 30,
        62 => 35,
        39 or 61 or 65 => 40,
        84 => 45,
        126 => -15,
        _ => 15,
    };

    /// <summary>
    /// An effect that is not found clears effBoss instead of keeping the former one.
    /// </summary>
    public void paintEffBoss(int effId) => effBoss = ManagerDataGame.getEffect(effId) is { } effect ? new() { effCharPaint = effect, p = this } : null;
}
