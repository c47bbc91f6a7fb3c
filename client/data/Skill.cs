using System.Globalization;

namespace Kessar;

/// One rank of a skill.
public class Skill
{
    /// On the ground or in the air.
    public const sbyte ATT_STAND = 0, ATT_FLY = 1;

    /// How a skill is used: not at all, against somebody, on oneself, on people of the world, to bring back to life.
    public const sbyte S_AUTO_USE = 0, S_CLICK_USE_ATTACK = 1, S_CLICK_USE_BUFF = 2, S_CLICK_NPC = 3, S_CLICK_LIVE = 4;

    public SkillTemplate template;
    public short skillId;
    public int point, level;

    /// Times are milliseconds.
    public int coolDown;
    public long lastTimeUseThisSkill, timeAttackTemp;
    public short dx, dy;
    public int maxFight, manaUse;
    public SkillOPT[] options;

    /// A use was refused because the skill still cools down.
    public bool paintCanNotUseSkill;
    public float speed;

    public bool isCooldown() => GameCanvas.getTime() - lastTimeUseThisSkill < coolDown;

    public bool isCooldownTemp() => GameCanvas.getTime() - timeAttackTemp < coolDown;

    /// The cooldown in seconds.
    public string strTimeReplay() => (coolDown / 1000d).ToString(CultureInfo.InvariantCulture);

    /// Takes no mana.
    public bool isSkillUseAvailableNo() => template.id is >= 121 and <= 128 or 145 or 146;

    /// Calls a clone.
    public bool isSkillPhanThan() => template.id is >= 67 and <= 72 or 97 or 111;

    /// A rank holds nothing to let go of: the game data owns it.
    public void close() { }
}
