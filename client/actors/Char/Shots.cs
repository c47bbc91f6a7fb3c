using System.Numerics;
using System.Runtime.InteropServices;

namespace Kessar;

// The shots of a skill. The attack lands when the first of them arrives.
public partial class Char
{
    /// <summary>The frame of the plain attack in which a ranged class shoots.</summary>
    const int PLAIN_SHOT_FRAME = 3;

    /// <summary>The archer's great arrow is always aimed, and from the shoulder.</summary>
    const int GREAT_ARROW = 36, SHOULDER = 20, CHEST = 14, HIP = 10;

    /// <summary>How far from the body an aimed shot starts.</summary>
    const int ARM = 10;

    /// <summary>Shoots once an attack, at characters before monsters.</summary>
    void shoot(SkillInfoPaint frame)
    {
        if (arr != null || isAttackTemp) return;
        int kind = kindOfShot(frame);
        if (kind == 0) return;

        int atPeople = skillPaint.id == GREAT_ARROW ? SHOULDER : 0;
        int atMonsters = skillPaint.id is 0 or 30 or 34 or GREAT_ARROW or 64 ? CHEST : 0;
        if (vCharFocus.Count > 0) shootAt<Char>(CollectionsMarshal.AsSpan(vCharFocus), kind, frame, atPeople);
        else if (charFocus != null) shootAt([charFocus], kind, frame, atPeople);
        else if (listMonsterFocus.Count > 0) shootAt<MonsterGame>(CollectionsMarshal.AsSpan(listMonsterFocus), kind, frame, atMonsters);
        else if (monsterFocus != null) shootAt([monsterFocus], kind, frame, heightOfShot());
    }

    int kindOfShot(SkillInfoPaint frame) => skillPaint.id != 0 || indexSkill != PLAIN_SHOT_FRAME ? frame.arrowId : classId switch
    {
        C_TIEU => ArrowLooks.STAR,
        C_CUNG => ArrowLooks.ARROW,
        C_FUZI => ArrowLooks.NOTE,
        _ => frame.arrowId,
    };

    int heightOfShot() => skillPaint.id switch
    {
        GREAT_ARROW => SHOULDER,
        0 when classId is C_CUNG or C_FUZI => SHOULDER,
        0 when classId == C_TIEU => HIP,
        _ => 0,
    };

    /// <summary>Shoots at each of the targets. Aimed shots start <c>aimedFrom</c> above the feet, the others where the frame says.</summary>
    void shootAt<T>(ReadOnlySpan<T> targets, int kind, SkillInfoPaint frame, int aimedFrom) where T : mObj
    {
        ArrowpaintObj looks = ManagerDataGame.arrs?.ElementAtOrDefault(kind - 1);
        isAttackTemp = true;
        arr = new ArrowObj[targets.Length];
        for (int i = 0; i < arr.Length; i++)
        {
            ArrowObj shot = kind == ArrowLooks.SUN ? new(this, kind, targets[i]) : new(this, looks, targets[i]) { idArr = kind };
            Vector2 start = aimedFrom > 0 ? armToward(targets[i]) - new Vector2(0, aimedFrom) : new(frame.adx * dir, frame.ady);
            (shot.indexArr, shot.ax, shot.ay) = ((sbyte)i, x + start.X, y + start.Y);
            arr[i] = shot;
        }
    }

    Vector2 armToward(mObj target)
    {
        int angle = angleTo(target);
        return new(Util.cos(angle) * ARM >> 10, Util.sin(angle) * -ARM >> 10);
    }

    /// <summary>Paints the shots, from the tick in which they start.</summary>
    public void paintArrowAttack()
    {
        foreach (ArrowObj shot in arr ?? []) shot?.show();
    }

    /// <summary>Removes a shot that has ended, and lets its attack land, unless that is over.</summary>
    internal void shotEnded(ArrowObj shot, bool isOfPresentAttack)
    {
        if (arr?.ElementAtOrDefault(shot.indexArr) == shot) arr[shot.indexArr] = null;
        if (arr != null && Array.TrueForAll(arr, static other => other == null)) arr = null;
        if (!isOfPresentAttack) return;
        setAttack();
        if (me) saveLoadPreviousSkill();
    }
}
