namespace Kessar;

/// The animation of a skill, on the ground and in the air.
public class SkillPaint
{
    public int id, effId, numEff;
    public SkillInfoPaint[] skillStand, skillfly;
}
