/*
 * Plays at most one sound per attack: playSound draws a random variant, soundOf maps class and
 * paint to a sound, and SILENT skips playback.
 */
using static Kessar.MySound;

namespace Kessar;

// The sound of an attack, by class and skill paint.
public partial class Char
{
    const int SILENT = -1;

    /// <summary>
    /// One random index, drawn from the length of swordSounds, serves both arrays, so their lengths
    /// must stay equal.
    /// </summary>
    static readonly int[] swordSounds = [sKiem, sKiem2, sKiem3], bowSounds = [sCung, sCung2, sCung3];

    public void playSound(SkillPaint sp)
    {
        int sound = soundOf(sp.id, Util.rnd(swordSounds.Length));
        if (sound != SILENT) MySound.playSound(sound, me ? soundMe : soundNotMe);
    }

    /// <summary>
    /// Arms are tried from the top, so special paints stand before their class's catch-all: C_DAO
    /// with 41 gives sDao2, with an unlisted paint sDao.
    /// </summary>
    int soundOf(int paint, int variant) => (classId, paint) switch
    {
        (0, _) => sKiemGo,
        (C_KIEM, 79) or (C_TIEU, 78) => S_SKILL_KIEM_120,
        (C_KIEM, 73) or (C_TIEU, 83) => S_SKILL_KIEM_80,
        (C_KIEM, _) => swordSounds[variant],
        (C_TIEU, _) => sTieu,
        (C_KUNAI, 22 or 24) => sBuff,
        (C_KUNAI, 25) => S_WATER_ATTACK,
        (C_KUNAI, 27 or 81) => S_DRAGON_ATTACK,
        (C_KUNAI, 63) => S_SHARK_ATTACK,
        (C_KUNAI, 75) or (C_DAO, 74) => S_SKILL_KUNAI_80,
        (C_CUNG, _) => bowSounds[variant],
        (C_DAO, 41) => sDao2,
        (C_DAO, 45) => sDao3,
        (C_DAO, 80) => S_SKILL_DAO_120,
        (C_KUNAI or C_DAO, _) => sDao,
        (C_QUAT, 50) => S_XOAY_ATTACK,
        (C_QUAT, _) => sQuat,
        (C_KATAR, _) => sDao2,
        (C_FUZI, _) => sFuzi,
        (9, _) => sKiemGo,
        (10, _) => sTavrix,
        _ => SILENT,
    };
}
