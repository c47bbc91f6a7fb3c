using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Animations of the body. Mount and aura also follow the requests that the body refuses.
public partial class Char
{
    const string JUTSU = "Jutsu1", DASH = "Skill40", DASH_START = "Skill40_start", DASH_LOOP = "Skill40_loop", DASH_END = "Skill40_end";

    /// <summary>Suffixes of the aura's animations, by element.</summary>
    static readonly string[] auras = ["", "_fire", "_water", "_wind", "_dark"];

    /// <summary>The animations that an aura has, for each element.</summary>
    static readonly Dictionary<string, string[]> auraAnims =
        new[] { "stand", "fall", "move", "jump", "injure", "ride" }.ToDictionary(an => an, an => Array.ConvertAll(auras, a => an + a));

    /// <summary>No other animation replaces these; they end by themselves.</summary>
    bool isLastingAnim() => nameAnim is JUTSU or DASH_START or DASH_LOOP or DASH_END;

    public bool isDangThiChien() => nameAnim == JUTSU;

    /// <summary>Shows or ends the awakened form of classes 9 and 10. It begins with a dance, after the current attack, and ends at once.</summary>
    public void setHienNhan(bool isload)
    {
        if (!isZorvek() || isload != isAura || skeAnim == null) return;
        isDangAttack = isAura;
        awaken();
        if (isAura) return;
        if (isDangThiChien()) nameAnim = null;
        dress();
    }

    /// <summary>Starts the pending dance as soon as the character is alive and not attacking.</summary>
    void awaken()
    {
        bool isAttacking = isLastingAnim() || (isAttackAnim && nameAnim != null);
        if (!isDangAttack || isAttacking || isFallen) return;
        isDangAttack = isThuCuoi = false;
        setAnim(JUTSU, false, false);
    }

    public void setAnim(string an, bool isLoop, bool isAttack)
    {
        bool isBlinkAttack = isAttack && isBlinking && myskill.isBlink();
        if (skeAnim == null || isBlinkAttack) return;
        setAnimThuCuoi(an, isLoop);
        if (isThuCuoi && !isLastingAnim()) (an, isLoop, isAttackAnim) = ("ride", true, false);
        setAnimAura(an, isLoop);

        bool hasLanded = nameAnim == nameJump && an == nameStand;
        if (hasLanded || nameAnim == nameInjure) nameAnim = null;
        if (nameAnim != null && (isLoopAnim ? nameAnim == an : isAttack)) return;
        if (isAttackAnim && (nameAnim != null || an == nameInjure || an == nameMove)) return;

        isAttackAnim = isAttack;
        skeAnim.TimeScale = getPace(an);
        if (isLastingAnim()) return;
        if (an != DASH) xMoveSkillTo = Vector2.Zero;
        playAnim(an, isLoop);
    }

    void playAnim(string an, bool isLoop)
    {
        (nameAnim, isLoopAnim) = (an, isLoop);
        trackEntry = skeAnim.SetAnimation(an, isLoop);
    }

    float getPace(string an) =>
        an == nameMove ? getSpeed() * 0.25f + 0.8f
        : an == nameJump ? 1.9f
        : an is JUTSU or DASH_END ? 3.5f
        : skillPaint != null ? getTimeAnim()
        : 1.7f;

    /// <summary>Called at every paint while the body's animation is complete; a loop is complete after its first round.</summary>
    public void endAnim()
    {
        if (isAttackAnim && nameAnim != DASH_START)
        {
            isAttackAnim = false;
            xMoveSkillTo = Vector2.Zero;
        }
        if (isLoopAnim) return;

        string ended = nameAnim;
        nameAnim = null;
        if (skeAnim == null) return;
        if (ended == JUTSU) dress();
        if (ended != DASH_START) return;
        isAttackAnim = false;
        setAnim(DASH_LOOP, true, false);
        speedMoveSKill = 550;
        if (isAiming) xMoveSkillTo = xMoveSkill + new Vector2(0.1f, 0);
        else endDash();
    }

    bool isAiming => skillPaint != null && (charFocus != null || monsterFocus != null);

    void endDash()
    {
        isAttackAnim = true;
        nameAnim = null;
        setAnim(DASH_END, false, true);
        xMoveSkillTo = Vector2.Zero;
    }

    /// <summary>Slides the body to where its skill takes it, and back.</summary>
    void updateDash()
    {
        bool isThere = Flight.moveToward(ref xMoveSkill, xMoveSkillTo, speedMoveSKill * Clock.Delta);
        if (isThere) xMoveSkill = xMoveSkillTo;
        if (nameAnim == DASH_LOOP && (isThere || !isAiming)) endDash();
    }

    /// <summary>Ends the attack animation of a hidden body; it would go on when the body is shown again.</summary>
    void dropSwing()
    {
        (isAttackAnim, isAttackByAnim, xMoveSkillTo) = (false, false, Vector2.Zero);
        if (nameAnim != JUTSU) nameAnim = null;
    }

    public void StandUp_Complete(TrackEntry entry)
    {
        if (isAttackAnim) (isAttackAnim, xMoveSkillTo) = (false, Vector2.Zero);
        if (!isLoopAnim) nameAnim = null;
    }

    /// <summary>Forgets what body and mount have played, so that the first requests on a new map count.</summary>
    public void cleanAnim()
    {
        isLoopAnim = isLoopAnimThuCuoi = false;
        nameAnim = nameAnimThuCuoi = null;
    }

    public void setAnimThuCuoi(string an, bool isLoop)
    {
        if (skeAnimThuCuoi == null) return;
        (strAnimThuCuoi, isLoop) = an switch
        {
            "stand" or "Idle" => ("idle", isLoop),
            "move" or "Run" => ("run", isLoop),
            "fall" or "Jump_Down" => ("fall", false),
            "jump" or "Jump_Falling" => (statusM == S_FALL ? "fall" : "jump", false),
            _ => (strAnimThuCuoi, isLoop),
        };
        if (strAnimThuCuoi == null) return;

        bool isInAir = strAnimThuCuoi is "fall" or "jump";
        skeAnimThuCuoi.TimeScale = isInAir ? 2 : an is "move" or "Run" ? getSpeed() * 0.25f + 0.5f : 1;
        if (isInAir && skeAnimThuCuoi.AnimationName == strAnimThuCuoi) return;
        if (nameAnimThuCuoi == strAnimThuCuoi) return;
        (nameAnimThuCuoi, isLoopAnimThuCuoi) = (strAnimThuCuoi, isLoop);
        skeAnimThuCuoi.SetAnimation(strAnimThuCuoi, isLoop).Completed += StandUp_CompleteThuCuoi;
    }

    public void StandUp_CompleteThuCuoi(TrackEntry entry)
    {
        if (!isLoopAnimThuCuoi) nameAnimThuCuoi = null;
    }

    public void setAnimAura(string an, bool isLoop)
    {
        if (skeAnimEye != null) placeEye(an);
        if (skeAnimAura == null) return;
        if (auraAnims.TryGetValue(an, out string[] anims)) strAnimAura = anims[getHe()];
        if (an is "move" or "fall" or "injure" or "ride") objAura.Mirrored = dir != 1;
        if (strAnimAura == null || strAnimAura == nameAnimAura) return;
        (nameAnimAura, isLoopAnimAura) = (strAnimAura, isLoop);
        skeAnimAura.TimeScale = 2;
        skeAnimAura.SetAnimation(strAnimAura, isLoop).Completed += StandUp_CompleteAura;
    }

    public void StandUp_CompleteAura(TrackEntry entry)
    {
        if (!isLoopAnimAura) nameAnimAura = null;
    }

    void placeEye(string an)
    {
        float k = LoadData.zoomEff;
        switch (an)
        {
            case "stand":
                objEyeAura.Active = true;
                objEyeAura.Position = new Vector2(0.12f * dir, 0.85f) * k;
                objEyeAura.Rotation = -5 * dir;
                break;
            case "move":
                objEyeAura.Active = true;
                objEyeAura.Position = new Vector2(0.28f * dir, 0.8f) * k;
                objEyeAura.Rotation = -20 * dir;
                break;
            case "ride":
                if (listItemThuNuoi?[MOUNT] == null || boneLung == null) return;
                objEyeAura.Position = getSeat() + new Vector2(4 * dir * unit, 0.75f * k + 2.5f * unit);
                objEyeAura.Rotation = -20 * dir;
                break;
            default:
                objEyeAura.Active = false;
                break;
        }
    }
}
