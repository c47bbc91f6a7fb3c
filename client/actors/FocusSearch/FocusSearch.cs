namespace Kessar;

/// <summary>Selects the target automatically: each candidate gets a Rule; the highest rule wins, then the shortest distance.</summary>
public partial class FocusSearch(Char me)
{
    /// <summary>Why a candidate may become the target, from the weakest reason.</summary>
    enum Rule
    {
        /// <summary>Not a candidate.</summary>
        None,

        /// <summary>Only if nothing else qualifies: an NPC in battle during auto-play, or the current item during that or a pick-up.</summary>
        GivesWay,

        IsNear,
        IsInFocus,
        HasAttacked,
    }

    /// <summary>Distances beyond the reach of the skill: to the sides for characters and for monsters, and below.</summary>
    public const int PLAYER_MARGIN = 100, MONSTER_MARGIN = 50, MARGIN_BELOW = 40;

    /// <summary>How much higher auto-play searches for classes that must jump to attack.</summary>
    const int MELEE_LIFT = 40;

    mObj best;
    Rule strongest;
    int nearest;

    /// <summary>The player pressed an attack key: the current target has no advantage over a nearer one of its kind.</summary>
    bool isAfresh;

    /// <summary>On battlefields and in the arena, only targets within reach count.</summary>
    bool isInBattle;

    static bool isAuto => AutomaticPopupQor.isAuto;

    int lift => isAuto && me.classId is (0 or Char.C_KIEM or Char.C_KUNAI or Char.C_DAO) ? MELEE_LIFT : 0;

    public Area skillArea(int margin = PLAYER_MARGIN) => Area.around(me, me.getdxSkill() + margin, me.getdySkill() + lift, me.getdySkill() + MARGIN_BELOW);

    public void run(Area view, bool isAfresh)
    {
        (this.view, this.isAfresh, isInBattle) = (view, isAfresh, me.isAtFront || Char.isOnArena);
        (reach, monsterReach) = (skillArea(), skillArea(MONSTER_MARGIN));
        isFacingEnemy = isInBattle && isEnemyInReach();
        // In the arena, every enemy on the screen counts if none is near.
        if (Char.isOnArena && !isFacingEnemy) reach = Area.screen();
        if (!itemReach.holds(me.itemFocus)) me.itemFocus = null;
        if (isAuto && !isInBattle) hunt();
        else me.target = findBest();
    }

    /// <summary>The best candidate; of equals the first: monsters come before NPCs, characters and items.</summary>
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
        hasEnemiesInSight = !isNearMonster && !isAtNpc && areEnemiesOnScreen();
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
