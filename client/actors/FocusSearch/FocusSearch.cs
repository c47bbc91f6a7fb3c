namespace Kessar;

/// <summary>The player's look round for whom he means. Everybody there gets a rule: the strongest wins, and then the nearest.</summary>
public partial class FocusSearch(Char me)
{
    /// <summary>Why somebody is meant, from the weakest.</summary>
    enum Rule
    {
        /// <summary>He is not.</summary>
        None,

        /// <summary>An NPC on a battlefield, or a thing in focus, while auto-play is on, or while its answer is awaited: another press is still for that.</summary>
        GivesWay,

        IsNear,
        IsInFocus,
        HasStruck,
    }

    /// <summary>Beyond the reach of the skill: to the sides for people and for monsters, and below.</summary>
    public const int PLAYER_MARGIN = 100, MONSTER_MARGIN = 50, MARGIN_BELOW = 40;

    /// <summary>How much higher auto-play looks for those who must jump to strike.</summary>
    const int MELEE_LIFT = 40;

    mObj best;
    Rule strongest;
    int nearest;

    /// <summary>He presses a key: whoever is in focus stays there only if nobody of his kind is nearer.</summary>
    bool isAfresh;

    /// <summary>Where sides fight, and for whoever watches them in the arena, only those are meant whom he can reach.</summary>
    bool isInThrong;

    static bool isAuto => AutomaticPopupQor.isAuto;

    int lift => isAuto && me.classId is (0 or Char.C_KIEM or Char.C_KUNAI or Char.C_DAO) ? MELEE_LIFT : 0;

    public Area skillArea(int margin = PLAYER_MARGIN) => Area.around(me, me.getdxSkill() + margin, me.getdySkill() + lift, me.getdySkill() + MARGIN_BELOW);

    public void run(Area view, bool isAfresh)
    {
        (this.view, this.isAfresh, isInThrong) = (view, isAfresh, me.isAtFront || Char.isOnArena);
        (reach, monsterReach) = (skillArea(), skillArea(MONSTER_MARGIN));
        isFacingEnemy = isInThrong && isEnemyInReach();
        // In the arena he goes for whoever is to be seen, if nobody is near.
        if (Char.isOnArena && !isFacingEnemy) reach = Area.screen();
        if (!itemReach.holds(me.itemFocus)) me.itemFocus = null;
        if (isAuto && !isInThrong) hunt();
        else me.target = findBest();
    }

    /// <summary>Of equals the first: monsters come before NPCs, people and things.</summary>
    mObj findBest()
    {
        (best, strongest, isNearMonster, isMonsterInReach, isAtNpc) = (null, Rule.None, false, false, false);
        if (!isFacingEnemy)
        {
            foreach (MonsterGame m in MapScr.listMob) consider(m, ruleOf(m));
            isNearMonster = best != null;
            isMonsterInReach = monsterReach.holds(best);
            if (takesWholeMap && !isNearMonster) forgetKind();
            foreach (NpcGame npc in MapScr.listNpc) consider(npc, ruleOf(npc));
            isAtNpc = best is NpcGame && nearest <= AT_NPC;
        }
        isAmongFoes = !isNearMonster && !isAtNpc && areFoesInSight();
        foreach (Char c in MapScr.listCharInMap) consider(c, ruleOf(c));
        if (isFacingEnemy) return best;
        foreach (ItemInMapObj item in MapScr.listItemMap) consider(item, ruleOf(item));
        return best;
    }

    void consider(mObj o, Rule rule)
    {
        if (rule == Rule.None || rule < strongest) return;
        int distance = (int)distanceTo(o);
        if (rule == strongest && distance >= nearest) return;
        (best, strongest, nearest) = (o, rule, distance);
    }

    float distanceTo(mObj o)
    {
        if (o is MonsterGame && takesWholeMap) return lineTo(o);
        float distance = Math.Max(Math.Abs(o.X() - me.x), Math.Abs(o.Y() - me.y));
        // Another monster has to be clearly nearer.
        bool isHeldInReach = o == me.target && o is MonsterGame m && isStillInReach(m);
        return isHeldInReach ? Math.Max(distance - LoadMapgame.size, 0) : distance;
    }
}
