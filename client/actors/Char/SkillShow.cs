/*
 * Draws what a skill looks like and picks the names and lengths of its animations.
 * fixupdateEffChar drives the painting: while indexSkill lies inside the current frame list,
 * fixUpdateCharSkill starts the frame's effects, calls shoot and moves on to the next frame. After
 * that come the shots, the boss hit, the marks on targets, and the effects eff and effTask. The
 * painting methods expect their effect to be set, so the null checks in fixupdateEffChar have to
 * stay in front of them.
 */
using System.Numerics;

namespace Kessar;

// Shows a skill: frame effects around the character, and marks on its targets. A frame lasts three ticks.
public partial class Char
{
    /// <summary>
    /// Keyed by skillPaint.id. An id without an entry, such as 2, has no hit effect. getNameSKill
    /// also reads this table when bodyAnims has no entry.
    /// </summary>
    static readonly Dictionary<int, string> hitEffects = new()
    {
        [1] = "skill_zangeki", [3] = "skill_hikisage", [5] = "skill_kakougeki", [7] = "skill_marukatto", [9] = "skill_sanbonittou",
        [10] = "skill_suroo", [12] = "skill_shuriken", [14] = "skill_hinoteken", [16] = "skill_hidamaken", [18] = "skill_hireroketto",
        [19] = "skill_kimobuki", [21] = "skill_shizubuki", [23] = "skill_uzubuki", [25] = "skill_mizujutsu", [27] = "skill_mizuenkou",
        [28] = "skill_mizusa", [30] = "skill_aisuya", [32] = "skill_daburusa", [34] = "skill_gachisa", [36] = "skill_ooinarusa",
        [37] = "skill_choppu", [39] = "skill_hekireki", [41] = "skill_inazuma", [43] = "skill_shuurai", [45] = "skill_hyakurai",
        [46] = "skill_ichigeki", [47] = "skill_toruchiwa", [50] = "skill_toruchiwa", [54] = "skill_tenraitori", [61] = "skill_kiriorosu",
        [62] = "skill_bakuhaenkou", [63] = "skill_mizusame", [64] = "skill_bikkurisa", [65] = "skill_kyuutairaikou", [66] = "skill_kanreiuzu",
        [73] = "skill_sword1", [74] = "skill_blade1", [75] = "skill_kunai1", [76] = "skill_bow1", [77] = "skill_fan1", [78] = "skill_suriken1",
        [79] = "skill_sword_ulti", [80] = "skill_blade2", [81] = "skill_kunai2", [82] = "skill_bow2", [83] = "skill_suriken2", [84] = "skill_fan2",
        [85] = "skill_katar_10", [87] = "skill_katar_20", [89] = "skill_katar_30", [90] = "skill_katar_35", [91] = "skill_katar_40",
        [93] = "skill_katar_50", [94] = "skill_katar_60", [95] = "skill_katar_70", [96] = "skill_katar_80", [97] = "skill_katar_100",
        [98] = "skill_katar_120", [99] = "skill_flute_10", [101] = "skill_flute_20", [102] = "skill_flute_25", [103] = "skill_flute_30",
        [105] = "skill_flute_40", [107] = "skill_flute_50", [109] = "skill_flute_70", [110] = "skill_flute_80", [112] = "skill_flute_120",
        [121] = "skill_sword2", [122] = "skill_suriken_ulti", [123] = "skill_kunai_ulti", [124] = "skill_bow_ulti", [125] = "skill_blade_ulti",
        [126] = "skill_fan_ulti", [127] = "skill_katar_ulti", [128] = "skill_flute_ulti", [129] = "Skill40_hit1", [132] = "Skill41_hit2",
        [133] = "Skill50", [135] = "Skill80", [137] = "Skill10", [138] = "Skill20", [140] = "Skill40", [143] = "Skill80_Velthra",
        [145] = "Skill101", [146] = "Skill100_B",
    };

    /// <summary>Body animations with another name than the skill's effect.</summary>
    static readonly Dictionary<int, string> bodyAnims = new()
    {
        [47] = null, [129] = "Skill10", [130] = "Skill20", [132] = DASH, [140] = DASH_START, [143] = "Skill50", [145] = "Skill100",
    };

    /// <summary>
    /// Null both without a skill and for a skill that has no entry.
    /// </summary>
    public string getNameEffHit() => skillPaint == null ? null : hitEffects.GetValueOrDefault(skillPaint.id);

    /// <summary>The body's animation for the current skill; the class's plain attack if the skill has none of its own.</summary>
    public string getNameSKill()
    {
        // Asking for the name of skill 132 also changes state: it sets the move to 30 towards the
        // side faced at this moment, so -30 when dir is -1. Unlike getNameEffHit, this method
        // needs a skillPaint that is not null.
        if (skillPaint.id == 132) (xMoveSkillTo, speedMoveSKill) = (new(30 * dir, 0), 750);
        // An entry in bodyAnims wins even when its value is null: 47 gets the plain attack,
        // although hitEffects has a name for it. Id 9 has no entry there and takes
        // skill_sanbonittou.
        if (!bodyAnims.TryGetValue(skillPaint.id, out string anim)) hitEffects.TryGetValue(skillPaint.id, out anim);
        // A known class of 0 or 1 gives the first name, as the index can't fall below 0.
        return anim ?? NAME_ANIM_ATTACK[Math.Max(getKnownClass(classId) - 1, 0)];
    }

    /// <summary>
    /// A positive speed of myskill comes first. Without one, id 0 gives 3.3 and the rest 2, also
    /// when skillPaint is null.
    /// </summary>
    public float getTimeAnim() => myskill?.speed > 0 ? myskill.speed : skillPaint?.id == 0 ? 3.3f : 2;

    /// <summary>
    /// The order of the arms matters. Ids above the speed test have fixed times, while those below
    /// it count only if myskill has no positive speed: 140 gives 1.5 at any speed, 9 gives 1.4 only
    /// without one.
    /// </summary>
    public float getTimeAnimHit() => skillPaint?.id switch
    {
        129 or 132 or 133 or 135 => 2,
        137 or 138 => 2.9f,
        140 or 143 or 146 => 1.5f,
        _ when myskill?.speed > 0 => myskill.speed,
        0 => 3.3f,
        9 => 1.4f,
        25 => 1.3f,
        34 or 73 or 77 or 79 => 1.5f,
        16 or 36 or 64 or 74 or 76 or 80 or 82 or 84 => 1.7f,
        7 or 23 or 46 or 54 or 61 or 66 => 1.8f,
        63 => 1.85f,
        27 => 1.9f,
        43 or 45 => 2.2f,
        5 or 12 or 14 or 65 => 2.4f,
        10 or 18 or 41 or 62 or 81 or 107 => 2.5f,
        37 or 39 => 2.9f,
        96 or (>= 121 and <= 126) or 128 => 3,
        127 => 4,
        _ => 2,
    };

    /// <summary>
    /// The list changes when sType does, even in the middle of a skill, so indexSkill has to be
    /// checked against the list of the same tick.
    /// </summary>
    public SkillInfoPaint[] skillInfoPaint() => skillPaint == null ? null : sType != 0 ? skillPaint.skillfly : skillPaint.skillStand;

    /// <summary>
    /// Frames step on the global clock, so one that begins between two steps is shorter: begun at
    /// tick 5, it is left at tick 6.
    /// </summary>
    static bool isTickOfFrame => GameCanvas.gameTick % 3 == 0;

    /// <summary>Paints the character's skill, shots and effects; after name and signs in every paint.</summary>
    public void fixupdateEffChar()
    {
        // Without a skill, or after its last frame, only the common part runs; fixUpdateCharSkill
        // calls that part itself.
        if (skillInfoPaint() is { } frames && indexSkill < frames.Length) fixUpdateCharSkill();
        else fixUpdateCharNotSkill();
        paintArrowAttack();
        if (effBoss != null) paintBossHit();
        if (effPaints != null)
            for (int i = 0; i < effPaints.Length; i++)
                if (effPaints[i] != null) paintHit(i);
        if (eff != null && indexEff >= 0) paintEff();
        // This return leaves the whole method, so a step that must run in every tick belongs above
        // it. Each frame of effTask lasts two ticks.
        if (effTask == null || indexEffTask < 0 || GameCanvas.gameTick % 2 != 0) return;
        paintEffTask();
        if (++indexEffTask >= effTask.arrEfInfo.Length) closeEffTask();
    }

    /// <summary>Ends the current skill without a hit, removes what it shows, and cancels a queued attack.</summary>
    public void dropAttack()
    {
        isPress5 = false;
        (skillPaint, timeSkillPaint, indexSkill) = (null, 0, 0);
        closeArrow();
        closeEffPaint();
    }

    void paintBossHit()
    {
        EffectInfoPaintObj frame = effBoss.effCharPaint.arrEfInfo[effBoss.index];
        // A picture id of -1 ends the effect before its list does. The return is needed, as
        // effBoss is null after closing.
        if (frame.idImg == -1)
        {
            closeEffBoss();
            return;
        }
        if (effBoss.effCharPaint.iFlip == 1 && effBoss.effCharPaint.pictureOf(effBoss.index) is { } picture)
        {
            // A picture 80 high gives 40, or 20 for a rider.
            float top = mUILib.getHeight(picture) / 2 - (isThuCuoi ? 20 : 0);
            imgEffBoss = mSpriteRender.paintPooled(obj, imgEffBoss, frame.dx * dir, top, picture, SIGN_ORDER,
                "imgEffBoss", mSpriteRender.BOTTOM_CENTER, dir == 1 ? mSpriteRender.TRANS_NONE : mSpriteRender.TRANS_ROT180);
        }
        // The index moves on even if nothing was painted, because iFlip is not 1 or the picture is
        // missing, so the effect still ends.
        if (isTickOfFrame) effBoss.index++;
        if (effBoss.index >= effBoss.effCharPaint.arrEfInfo.Length) closeEffBoss();
    }

    void closeEffBoss()
    {
        effBoss = null;
        clean(ref imgEffBoss);
    }

    /// <summary>Paints the mark on a target that was hit. The target flinches when the mark first appears.</summary>
    void paintHit(int i)
    {
        EffectPaintObj hit = effPaints[i];
        // Stands before the flinch: a player who is concealed at the first paint loses the mark
        // without doInjure.
        if (hit.p?.isConcealed == true)
        {
            endHit(i);
            return;
        }
        if (!hit.isFly)
        {
            // Here isFly records that the hit has begun, so a mark painted over many ticks makes
            // its target flinch once.
            hit.isFly = true;
            if (hit.monster != null)
            {
                hit.monster.setInjure();
                hit.monster.damageBy = this;
            }
            else if (hit.p.charID >= 0) hit.p.doInjure();
        }
        // A hit needs a monster or a player, and the monster goes first. The place is read in each
        // paint, so the mark follows a moving target.
        Vector2 at = hit.monster?.painted ?? hit.p.painted;
        if (hit.effCharPaint.pictureOf(hit.index) is { } picture)
            imgEffPaint[i] = mSpriteRender.paintPooled(LoadMapgame.objMap, imgEffPaint[i], at.X, at.Y, picture, SIGN_ORDER,
                "imgEffPaint", mSpriteRender.BOTTOM_CENTER, mSpriteRender.TRANS_NONE);
        if (isTickOfFrame) hit.index++;
        if (hit.index >= hit.effCharPaint.arrEfInfo.Length) endHit(i);
    }

    void endHit(int i)
    {
        // The slot is emptied, not removed, so that i keeps pairing effPaints with imgEffPaint
        // during the loop in fixupdateEffChar.
        effPaints[i] = null;
        clean(ref imgEffPaint[i]);
    }

    void paintEff()
    {
        EffectInfoPaintObj frame = eff.arrEfInfo[indexEff];
        if (eff.pictureOf(indexEff) is { } picture)
            imgArrEfInfo = mSpriteRender.paintPooled(obj, imgArrEfInfo, frame.dx, frame.dy, picture, SIGN_ORDER, "imgArrEfInfo",
                mSpriteRender.CENTER, mSpriteRender.TRANS_NONE);
        // These frames last two ticks, not three: an effect of 5 frames closes at its fifth even
        // tick.
        if (GameCanvas.gameTick % 2 == 0) indexEff++;
        if (indexEff >= eff.arrEfInfo.Length) closeEff();
    }

    /// <summary>
    /// Replaces a running effect and begins at its first frame. An index of -1, set by closeEff,
    /// means that none is running.
    /// </summary>
    public void callEff(int effId) => (eff, indexEff) = (ManagerDataGame.getEffect(effId), 0);

    void closeEff()
    {
        (eff, indexEff) = (null, -1);
        clean(ref imgArrEfInfo);
    }

    /// <summary>
    /// The caller must have checked the list and indexSkill, as the frame is read here without a
    /// test.
    /// </summary>
    public void fixUpdateCharSkill()
    {
        SkillInfoPaint frame = skillInfoPaint()[indexSkill];
        // effSId holds the effect's id plus 1, and 0 for none: 13 starts effect 12. The effects
        // are restarted in each tick of the frame but advance only in its last, so they still
        // begin with picture 0.
        for (int i = 0; i < effSkill0.Length; i++)
            if (frame.effSId[i] != 0) startEffSkill(i, ManagerDataGame.getEffect(frame.effSId[i] - 1));
        shoot(frame);
        fixUpdateCharNotSkill();
        if (!isTickOfFrame) return;
        for (int i = 0; i < effSkill0.Length; i++)
            if (effSkill0[i] != null) paintEffSkill(i, frame);
        indexSkill++;
    }

    void startEffSkill(int i, EffectCharPaintObj effect) => (effSkill0[i], iSkill0[i], dxSkill0[i], dySkill0[i]) = (effect, 0, 0, 0);

    void closeEffSkill(int i)
    {
        startEffSkill(i, null);
        clean(ref imgEffSkill0[i]);
    }

    void paintEffSkill(int i, SkillInfoPaint at)
    {
        // 0 stands for not yet set. The first other offset stays for the rest of the effect:
        // frames with 0, 12 and 20 give 0, 12 and 12.
        if (dxSkill0[i] == 0) dxSkill0[i] = at.edx[i];
        if (dySkill0[i] == 0) dySkill0[i] = at.edy[i];
        EffectInfoPaintObj[] frames = effSkill0[i].arrEfInfo;
        if (iSkill0[i] < frames.Length && frames[iSkill0[i]] is var f && effSkill0[i].pictureOf(iSkill0[i]) is { } picture)
        {
            // Aimed effects are turned by an angle, so they are not mirrored for dir, and the
            // frame offsets don't apply to them.
            bool isAimed = skillPaint.id is 30 or 32 or 34 or 36 or 64;
            // For other players both can be set; the monster then wins.
            mObj target = monsterFocus != null ? monsterFocus : charFocus;
            Vector2 place = isAimed
                ? armToward(target) + new Vector2(0, heightOfAim())
                : new((dxSkill0[i] + f.dx) * dir, dySkill0[i] + f.dy);
            imgEffSkill0[i] = mSpriteRender.paintPooled(obj, imgEffSkill0[i], place.X, place.Y, picture, SIGN_ORDER, "imgEffSkill0",
                mSpriteRender.CENTER, dir == 1 || isAimed ? mSpriteRender.TRANS_NONE : mSpriteRender.TRANS_MIRROR);
            if (isAimed) imgEffSkill0[i].setAngle(angleTo(target));
        }
        // Counts on without a picture too, so an effect with missing pictures still ends.
        if (++iSkill0[i] >= frames.Length) closeEffSkill(i);
    }

    /// <summary>
    /// Negative is up. Of the aimed skills, 32 and 34 get -20.
    /// </summary>
    int heightOfAim() => skillPaint.id switch { 30 or 36 => -10, 64 => -15, _ => -20 };

    /// <summary>The angle from the upper body to the target's; straight up without a target.</summary>
    int angleTo(mObj target) =>
        target == null ? 270 : Util.angle((int)(target.X() - x), -(int)(target.Y() - target.H() / 4 - (y - h / 2)));
}
