namespace Kessar;

/// <summary>The animation of a skill, on the ground and in the air.</summary>
public class SkillPaint
{
    public int id, effId, numEff;
    public SkillInfoPaint[] skillStand, skillfly;
}
