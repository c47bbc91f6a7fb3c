namespace Kessar;

/// <summary>One step of a skill's animation.</summary>
public class SkillInfoPaint
{
    /// <summary>The character's pose.</summary>
    public int status;

    /// <summary>Up to three effect parts and their offsets.</summary>
    public int[] effSId = new int[3], edx = new int[3], edy = new int[3];

    /// <summary>The shot that starts, and its offset.</summary>
    public int arrowId, adx, ady;
}
