namespace Kessar;

// Who is meant, and why. Each exception is a line here.
public partial class FocusSearch
{
    const int ITEM_RANGE = 48, SIGHT = 250, SIGHT_ABOVE = 200, SIGHT_BELOW = 240;

    /// <summary>How near to an NPC the player has to stand to mean him.</summary>
    const int AT_NPC = 30;

    /// <summary>Where a thing stays in focus. In battle, one that he has chosen has to be within reach of his skill.</summary>
    Area view;

    /// <summary>Whom he can reach: people, and monsters.</summary>
    Area reach, monsterReach;

    /// <summary>An enemy is in reach, in battle.</summary>
    bool isFacingEnemy;

    /// <summary>Some monster is near enough to be meant, and one can be struck after a few steps.</summary>
    bool isNearMonster, isMonsterInReach;

    /// <summary>He stands at an NPC, and no monster is near.</summary>
    bool isAtNpc;

    /// <summary>There is somebody to fight on the screen, if only on another floor.</summary>
    bool isAmongFoes;

    Rule ruleOf(MonsterGame m)
    {
        bool isKept = !isAfresh || isInThrong || me.isFighting(m);
        if (m == me.target && isStillInReach(m)) return isKept ? Rule.IsInFocus : Rule.IsNear;
        return isInSight(m) && isFoe(m) && !m.isLurking ? Rule.IsNear : Rule.None;
    }

    Rule ruleOf(NpcGame npc)
    {
        if (!isInEarshot(npc)) return Rule.None;
        // In a fight the next monster is meant.
        if (isNearMonster && me.isInFight) return Rule.None;

        // Camps on battlefields have NPCs too. There auto-play fights, and otherwise no monster interrupts a talk.
        bool isOutToFight = isInThrong && isAuto;
        bool isInTalk = isInEarshot(me.npcFocus) && !isOutToFight && (isInThrong || !isNearMonster);
        if (isInTalk) return isAfresh || npc == me.target ? Rule.IsInFocus : Rule.IsNear;

        bool isPressingOn = isAwaiting || me.isWhereHeFought;
        bool isInRing = LoadMapgame.typeMap == LoadMapgame.M_ARENA && !isInThrong;
        if (isPressingOn || isInRing) return Rule.None;
        return isOutToFight ? Rule.GivesWay : Rule.IsNear;
    }

    Rule ruleOf(Char c)
    {
        if (isInThrong) return !isEnemyInReach(c) ? Rule.None : c == me.target && isStillStriking(c) ? Rule.IsInFocus : Rule.IsNear;
        if (me.isSwornEnemy(c)) return isSwornEnemyMeant(c) ? Rule.HasStruck : Rule.None;
        if (me.isAttackedBy(c) && c.isFindable && isFoeOnScreen(c)) return Rule.HasStruck;
        if (isAside(c)) return Rule.None;

        bool isNear = talkReach.holds(c);
        bool isStillMeant = isFoeOnScreen(c) || (isNear && !isAfresh);
        if (c == me.target && isStillMeant) return Rule.IsInFocus;
        if (!isNear || !c.isFindable || c == me.spared || me.isAboutToDie) return Rule.None;

        // When somebody has just gone out of reach, only a figure of the server takes his place at once.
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

    /// <summary>He only stands by: an NPC at whom the player stands is meant before him, and whoever there is to fight.</summary>
    bool isAside(Char c)
    {
        if (me.enmityTo(c) >= Enmity.Prey) return false;
        return isAwaiting || isAtNpc || isNearMonster || (isAmongFoes && !me.isHostileTo(c));
    }

    Area itemReach => Area.around(me, ITEM_RANGE, ITEM_RANGE);

    bool isAwaiting => itemReach.holds(me.itemFocus) && Attempts.isUnderWay(me.itemFocus);

    Area talkReach => Area.around(me, 80, 30);

    /// <summary>The post for changing zones must be stood at.</summary>
    public bool isInEarshot(NpcGame npc)
    {
        if (npc == null || npc.statusM == Char.S_HIDE) return false;
        Area reach = npc.template.npcTemplateId == NpcGame.KHU_VUC ? Area.around(me, 20, 10) : talkReach;
        return reach.holds(npc);
    }

    bool isFoeOnScreen(Char c) => me.isMeCanAttackOtherPlayer(c) && Area.screen().holds(c);

    bool isEnemyInReach(Char c) => reach.holds(c) && c.isFindable && me.isHostileTo(c) && !me.isAboutToDie;

    /// <summary>Out of reach he takes the keys from a monster only if he shoots from there, or if the player is after him on his own floor.</summary>
    bool isSwornEnemyMeant(Char c)
    {
        bool isShooting = me.isAttackedBy(c) && c.isAtHeightOfStroke;
        bool isPursued = c.isAttackedBy(me) && reach.levels(c);
        return c.isFindable && view.holds(c) && (reach.holds(c) || isShooting || isPursued || !isMonsterInReach);
    }

    /// <summary>His blows still carry to the one whom he has struck last.</summary>
    bool isStillStriking(Char c) => me.isFighting(c) && skillArea(margin: 0).holds(c);

    bool isEnemyInReach()
    {
        foreach (Char c in MapScr.listCharInMap)
            if (isEnemyInReach(c)) return true;
        return false;
    }

    bool areFoesInSight()
    {
        Area screen = Area.screen();
        foreach (MonsterGame m in MapScr.listMob)
            if (m.isTargetable && isFoe(m) && screen.holds(m)) return true;
        return me.areEnemiesInSight;
    }

    bool isFoe(MonsterGame m) => m.isAlive && !m.isAllyOf(me.tPk) && !(isAuto && Char.isStruckInVain(m));

    /// <summary>Who stands still with a short weapon lets a flyer go as soon as it leaves his floor.</summary>
    bool isStillInReach(MonsterGame m)
    {
        if (m.checkDie()) return false;
        if (isInThrong) return monsterReach.holds(m);
        int dx = me.getdxSkill();
        bool needsSameFloor = m.isFlying && me.statusM == Char.S_STAND && !me.aimsAcrossFloors;
        return (!needsSameFloor || me.isOnFloorOf(m)) && Area.around(me, dx + MONSTER_MARGIN, dx, dx + MARGIN_BELOW).holds(m);
    }

    bool isInSight(MonsterGame m)
    {
        if (isInThrong) return takesWholeMap ? isPrey(m) : monsterReach.holds(m);
        bool isLeftAlone = me.monsterFocus != null ? m.isLurker || (m.isBossRank && MapScr.isUseItemAuto) : m.isLurker && MapScr.isUseItemAuto;
        if (isLeftAlone) return false;
        Area sight = Area.around(me, SIGHT, SIGHT_ABOVE, SIGHT_BELOW);
        return me.aimsAcrossFloors || m.isFlying ? sight.holds(m) : sight.spans(m) && me.isOnFloorOf(m);
    }
}
