namespace Kessar;

// The rules that choose the target. Each exception is a line here.
public partial class FocusSearch
{
    const int ITEM_RANGE = 48, SIGHT = 250, SIGHT_ABOVE = 200, SIGHT_BELOW = 240;

    /// <summary>How near to an NPC the hero has to stand to talk to it.</summary>
    const int AT_NPC = 30;

    /// <summary>The area in which an item stays the target. In battle, one that the player has chosen must be within reach of the skill.</summary>
    Area view;

    /// <summary>The area that the hero can reach: for characters, and for monsters.</summary>
    Area reach, monsterReach;

    /// <summary>An enemy is in reach, in battle.</summary>
    bool isFacingEnemy;

    /// <summary>A monster is near enough to be the target; the hero can attack one after a few steps.</summary>
    bool isNearMonster, isMonsterInReach;

    /// <summary>The hero stands at an NPC, and no monster is near.</summary>
    bool isAtNpc;

    /// <summary>An enemy is on the screen, if only on another floor.</summary>
    bool hasEnemiesInSight;

    Rule ruleOf(MonsterGame m)
    {
        bool isKept = !isAfresh || isInBattle || me.isFighting(m);
        if (m == me.target && isStillInReach(m)) return isKept ? Rule.IsInFocus : Rule.IsNear;
        return isInSight(m) && isEnemy(m) && !m.isLurking ? Rule.IsNear : Rule.None;
    }

    Rule ruleOf(NpcGame npc)
    {
        if (!isInEarshot(npc)) return Rule.None;
        // In a fight the next monster comes first.
        if (isNearMonster && me.isInFight) return Rule.None;

        // Camps on battlefields have NPCs too. There auto-play fights; otherwise no monster interrupts a talk.
        bool isOutToFight = isInBattle && isAuto;
        bool isInTalk = isInEarshot(me.npcFocus) && !isOutToFight && (isInBattle || !isNearMonster);
        if (isInTalk) return isAfresh || npc == me.target ? Rule.IsInFocus : Rule.IsNear;

        bool isPressingOn = isAwaiting || me.isWhereFightWas;
        bool isInRing = LoadMapgame.typeMap == LoadMapgame.M_ARENA && !isInBattle;
        if (isPressingOn || isInRing) return Rule.None;
        return isOutToFight ? Rule.GivesWay : Rule.IsNear;
    }

    Rule ruleOf(Char c)
    {
        if (isInBattle) return !isEnemyInReach(c) ? Rule.None : c == me.target && isStillAttacked(c) ? Rule.IsInFocus : Rule.IsNear;
        if (me.isSwornEnemy(c)) return isSwornEnemyMeant(c) ? Rule.HasAttacked : Rule.None;
        if (me.isAttackedBy(c) && c.isFindable && isEnemyOnScreen(c)) return Rule.HasAttacked;
        if (isAside(c)) return Rule.None;

        bool isNear = talkReach.holds(c);
        bool isStillMeant = isEnemyOnScreen(c) || (isNear && !isAfresh);
        if (c == me.target && isStillMeant) return Rule.IsInFocus;
        if (!isNear || !c.isFindable || c == me.spared || me.isAboutToDie) return Rule.None;

        // After the target has gone out of reach, no other player replaces it at once; characters of the server (negative ids) may.
        bool hasJustGone = me.charFocus != null && !isAfresh;
        return hasJustGone && c.charID >= 0 ? Rule.None : Rule.IsNear;
    }

    Rule ruleOf(ItemInMapObj item)
    {
        if (!itemReach.holds(item)) return Rule.None;
        bool isHeld = item == me.target;
        if (isHeld && (isAuto || isAwaiting)) return Rule.GivesWay;
        if (isAuto || Attempts.isToWait(item)) return Rule.None;
        if (isHeld) return view.holds(item) ? Rule.IsInFocus : Rule.None;
        return !item.isCastOff && me.checkItemPick(item) && MapScr.hasRoomFor(item.template) ? Rule.IsNear : Rule.None;
    }

    /// <summary>A harmless bystander: any enemy, and an NPC beside the hero, takes precedence.</summary>
    bool isAside(Char c)
    {
        if (me.enmityTo(c) >= Enmity.Prey) return false;
        return isAwaiting || isAtNpc || isNearMonster || (hasEnemiesInSight && !me.isHostileTo(c));
    }

    Area itemReach => Area.around(me, ITEM_RANGE, ITEM_RANGE);

    bool isAwaiting => itemReach.holds(me.itemFocus) && Attempts.isUnderWay(me.itemFocus);

    Area talkReach => Area.around(me, 80, 30);

    /// <summary>Whether the hero is near enough to talk to the NPC. At the post that changes zones, that means right beside it.</summary>
    public bool isInEarshot(NpcGame npc)
    {
        if (npc == null || npc.statusM == Char.S_HIDE) return false;
        Area reach = npc.template.npcTemplateId == NpcGame.KHU_VUC ? Area.around(me, 20, 10) : talkReach;
        return reach.holds(npc);
    }

    bool isEnemyOnScreen(Char c) => me.isMeCanAttackOtherPlayer(c) && Area.screen().holds(c);

    bool isEnemyInReach(Char c) => reach.holds(c) && c.isFindable && me.isHostileTo(c) && !me.isAboutToDie;

    /// <summary>A sworn enemy out of reach comes before a monster in reach only by attacking, or if pursued on the hero's floor.</summary>
    bool isSwornEnemyMeant(Char c)
    {
        bool isShooting = me.isAttackedBy(c) && c.isAtHeightOfAttack;
        bool isPursued = c.isAttackedBy(me) && reach.levels(c);
        return c.isFindable && view.holds(c) && (reach.holds(c) || isShooting || isPursued || !isMonsterInReach);
    }

    /// <summary>The character was attacked last, and is still within reach of the skill.</summary>
    bool isStillAttacked(Char c) => me.isFighting(c) && skillArea(margin: 0).holds(c);

    bool isEnemyInReach()
    {
        foreach (Char c in MapScr.listCharInMap)
            if (isEnemyInReach(c)) return true;
        return false;
    }

    bool areEnemiesOnScreen()
    {
        Area screen = Area.screen();
        foreach (MonsterGame m in MapScr.listMob)
            if (m.isTargetable && isEnemy(m) && screen.holds(m)) return true;
        return me.areEnemiesInSight;
    }

    bool isEnemy(MonsterGame m) => m.isAlive && !m.isAllyOf(me.tPk) && !(isAuto && Char.isAttackedInVain(m));

    /// <summary>Whether the monster stays the target. A standing melee fighter loses a flying one as soon as it leaves the hero's floor.</summary>
    bool isStillInReach(MonsterGame m)
    {
        if (m.checkDie()) return false;
        if (isInBattle) return monsterReach.holds(m);
        int dx = me.getdxSkill();
        bool needsSameFloor = m.isFlying && me.statusM == Char.S_STAND && !me.aimsAcrossFloors;
        return (!needsSameFloor || me.isOnFloorOf(m)) && Area.around(me, dx + MONSTER_MARGIN, dx, dx + MARGIN_BELOW).holds(m);
    }

    bool isInSight(MonsterGame m)
    {
        if (isInBattle) return takesWholeMap ? isPrey(m) : monsterReach.holds(m);
        bool isLeftAlone = me.monsterFocus != null ? m.isLurker || (m.isBossRank && MapScr.isUseItemAuto) : m.isLurker && MapScr.isUseItemAuto;
        if (isLeftAlone) return false;
        Area sight = Area.around(me, SIGHT, SIGHT_ABOVE, SIGHT_BELOW);
        return me.aimsAcrossFloors || m.isFlying ? sight.holds(m) : sight.spans(m) && me.isOnFloorOf(m);
    }
}
