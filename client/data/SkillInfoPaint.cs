namespace Kessar;

/// One step of a skill's animation.
public class SkillInfoPaint
{
    /// The character's pose.
    public int status;

    /// Up to three effect parts and their offsets.
    public int[] effSId = new int[3], edx = new int[3], edy = new int[3];

    /// The projectile that starts, and its offset.
    public int arrowId, adx, ady;
}
