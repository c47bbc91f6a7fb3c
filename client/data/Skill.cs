using System.Globalization;

namespace Kessar;

/// <summary>One rank of a skill.</summary>
public class Skill
{
    /// <summary>Variants of a skill's animation: on the ground or in the air.</summary>
    public const sbyte ATT_STAND = 0, ATT_FLY = 1;

    /// <summary>How a skill is used: not at all (passive), on an enemy, on the user, on an NPC, to revive.</summary>
    public const sbyte S_AUTO_USE = 0, S_CLICK_USE_ATTACK = 1, S_CLICK_USE_BUFF = 2, S_CLICK_NPC = 3, S_CLICK_LIVE = 4;

    public SkillTemplate template;
    public short skillId;
    public int point, level;

    /// <summary>Times are milliseconds.</summary>
    public int coolDown;
    public long lastTimeUseThisSkill, timeAttackTemp;
    public short dx, dy;
    public int maxFight, manaUse;
    public SkillOPT[] options;

    /// <summary>A use was refused because the skill is still cooling down.</summary>
    public bool paintCanNotUseSkill;
    public float speed;

    public bool isCooldown() => GameCanvas.getTime() - lastTimeUseThisSkill < coolDown;

    public bool isCooldownTemp() => GameCanvas.getTime() - timeAttackTemp < coolDown;

    /// <summary>The cooldown in seconds.</summary>
    public string strTimeReplay() => (coolDown / 1000d).ToString(CultureInfo.InvariantCulture);

    /// <summary>Costs no MP.</summary>
    public bool isSkillUseAvailableNo() => template.id is >= 121 and <= 128 or 145 or 146;

    /// <summary>Calls a clone.</summary>
    public bool isSkillPhanThan() => template.id is >= 67 and <= 72 or 97 or 111;

    /// <summary>Does nothing: the game data owns the skill.</summary>
    public void close() { }
}
