namespace Kessar;

/// <summary>Kinds of skills that the rules of a fight distinguish. Null is of no kind.</summary>
public static class SkillKinds
{
    // Templates: the user vanishes and comes out at the target; a buff for another player; an attack without a target; the call of a clone
    // that also works while an NPC is the target.
    const int BLINK = 42, BUFF_ON_OTHER = 141, UNAIMED = 117, SWORD_CLONE = 67;

    /// <summary>How many milliseconds before the end of an attack's cooldown a key press already counts.</summary>
    const int EARLIEST_PRESS = 250;

    public static bool isPassive(this Skill s) => s?.template.type == Skill.S_AUTO_USE;

    public static bool isAttack(this Skill s) => s?.template.type == Skill.S_CLICK_USE_ATTACK;

    public static bool isBuff(this Skill s) => s?.template.type == Skill.S_CLICK_USE_BUFF;

    public static bool isForNpc(this Skill s) => s?.template.type == Skill.S_CLICK_NPC;

    public static bool isRevive(this Skill s) => s?.template.type == Skill.S_CLICK_LIVE;

    public static bool isBlink(this Skill s) => s?.template.id == BLINK;

    public static bool isBuffOnOther(this Skill s) => s?.template.id == BUFF_ON_OTHER;

    public static bool isUnaimed(this Skill s) => s?.template.id == UNAIMED;

    public static bool isFiredBesideNpc(this Skill s) => s?.template.id is SWORD_CLONE or UNAIMED;

    /// <summary>The body plays an attack; for most buffs it doesn't.</summary>
    public static bool movesBody(this Skill s) => s.isBuff() ? s.template.id is 71 or 90 or 130 : s.template.id != 40;

    /// <summary>With a weapon of close combat, it also hits from high above.</summary>
    public static bool attacksDownward(this Skill s) => s.template.id is 24 or 40 or BLINK;

    public static bool reachesAnyMonster(this Skill s, bool isLongRange) => isLongRange ? s.template.id == 72 : s.template.id is 6 or SWORD_CLONE or 69 or 71;

    /// <summary>While a duel counts down, it may not be used beside a player who may not be attacked.</summary>
    public static bool isBarredInDuel(this Skill s) => s.template.id is 4 or 40 or 102;

    public static bool isFreeInDuel(this Skill s) => s.template.id is 6 or 13 or 15 or 31 or 33 or 47 or 51 or 52 or 58 or (>= 69 and <= 72) or 97 or 111;

    public static bool isLearnt(this Skill s) => s != null && (s.template.maxPoint <= 0 || s.point != 0);

    public static bool isReady(this Skill s) => !s.isCooldown() && !s.isCooldownTemp();

    /// <summary>An attack whose key was pressed a moment too early: it begins as soon as it can.</summary>
    public static bool isAlmostReady(this Skill s) =>
        s.isAttack() && !s.isReady() && GameCanvas.getTime() - s.lastTimeUseThisSkill >= s.coolDown - EARLIEST_PRESS;
}
