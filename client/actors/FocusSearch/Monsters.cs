/*
 * Chooses the monster in me.monsterFocus, which all the searches here read and rewrite. The two
 * lookAt methods keep a target that is still good, or else clear it and offer the monsters that
 * pass their filters. hunt serves auto-play: without a target it searches the list by straight
 * distance and may leap to the find, and while the hero runs it only switches to nearer prey.
 * endHunt follows a whole-map search and settles whether the hunted kind is given up.
 */
namespace Kessar;

// Monsters: those nearby for a player who plays himself, those of the whole map for auto-play.
public partial class FocusSearch
{
    const int SIGHT = 250, SIGHT_ABOVE = 200, SIGHT_BELOW = 240, FARTHEST = 10000;

    /// <summary>The leap to a monster that the item of auto-play allows: its effect, and the milliseconds between two.</summary>
    const int LEAP_EFFECT = 141, LEAP_PAUSE = 500;

    static bool isWanted(MonsterGame m) => MapScr.huntedKind == MapScr.ANY_KIND || MapScr.huntedKind == m.templateId;

    bool isFoe(MonsterGame m) => m.isAlive && !m.isAllyOf(me.tPk) && !(isAuto && Char.isStruckInVain(m));

    float lineTo(MonsterGame m) => System.Numerics.Vector2.Distance(new(me.x, me.y), new(m.x, m.y));

    bool lookAtBattleMonsters()
    {
        Area reach = skillArea(MONSTER_MARGIN);
        if (reach.holds(me.monsterFocus) && me.monsterFocus.isAlive) return keep(Char.F_MONSTER);

        // Must be read before the focus is cleared below. A target that was just lost therefore
        // limits this pass to monsters in reach; only a pass that begins without one takes the
        // whole map.
        bool isWholeMap = isAuto && me.monsterFocus == null;
        me.monsterFocus = null;
        foreach (MonsterGame m in MapScr.listMob)
        {
            if (!isFoe(m) || m.isLurking) continue;
            if (!isWholeMap && reach.holds(m)) offer(Char.F_MONSTER, ref me.monsterFocus, m);
            if (isWholeMap && isWanted(m) && m.hp > 0 && !m.isPillar) offer(Char.F_MONSTER, ref me.monsterFocus, m, lineTo(m));
        }
        if (isWholeMap) endHunt(isWanted);
        return false;
    }

    bool lookAtMonsters()
    {
        MonsterGame present = me.monsterFocus;
        bool isInReach = present != null && isStillInReach(present);
        // An attack key reopens the choice, except against a monster the hero is already fighting.
        if (isInReach && (!isAfresh || me.isFighting(present))) return keep(Char.F_MONSTER);

        me.monsterFocus = null;
        // Another one has to be clearly nearer.
        if (isInReach) offer(Char.F_MONSTER, ref me.monsterFocus, present, Math.Max(boxDistanceTo(present) - LoadMapgame.size, 0));
        foreach (MonsterGame m in MapScr.listMob)
        {
            // With a previous target, even one out of reach, lurkers are passed over, and bosses
            // too while isUseItemAuto is on. Without one, only lurkers are, and only with
            // isUseItemAuto.
            bool isLeftAlone = present != null ? m.isLurker || (m.isBossRank && MapScr.isUseItemAuto) : m.isLurker && MapScr.isUseItemAuto;
            if (isFoe(m) && !m.isLurking && !isLeftAlone && isInSight(m)) offer(Char.F_MONSTER, ref me.monsterFocus, m);
        }
        if (present == null && me.monsterFocus != null) me.deFocusNPC();
        return false;
    }

    /// <summary>Who stands still with a short weapon lets a flyer go as soon as it leaves his floor.</summary>
    bool isStillInReach(MonsterGame m)
    {
        int dx = me.getdxSkill();
        bool needsSameFloor = m.isFlying && me.statusM == Char.S_STAND && !me.aimsAcrossFloors;
        if (m.checkDie() || (needsSameFloor && !me.isOnFloorOf(m))) return false;
        return Area.around(me, dx + MONSTER_MARGIN, dx, dx + MARGIN_BELOW).holds(m);
    }

    bool isInSight(MonsterGame m)
    {
        Area sight = Area.around(me, SIGHT, SIGHT_ABOVE, SIGHT_BELOW);
        // A walking monster must also share the hero's floor, unless his skill aims across floors.
        return me.aimsAcrossFloors || m.isFlying ? sight.holds(m) : sight.spans(m) && me.isOnFloorOf(m);
    }

    void hunt()
    {
        // Dropping a target of another kind here lets startHunt replace it in the same call.
        if (me.monsterFocus != null && !isWanted(me.monsterFocus)) me.monsterFocus = null;
        if (me.monsterFocus == null) startHunt();
        else if (me.statusM == Char.S_RUN) takeNearerPrey(me.monsterFocus);
    }

    void startHunt()
    {
        findPrey(FARTHEST);
        // Looser than isPrey: a dead or lurking monster of the kind still counts, so the kind is
        // not forgotten while one is listed.
        endHunt(static m => isWanted(m) && (MapScr.isAtkBoss || isOfRank(m)));
        if (me.monsterFocus != null && mayLeap()) leapTo(me.monsterFocus);
    }

    void takeNearerPrey(MonsterGame present)
    {
        // The limit is strict: with the present target 400 away, only prey closer than 400 is
        // offered, and otherwise the focus stays as it is.
        findPrey(Math.Min(lineTo(present), FARTHEST));
        if (me.monsterFocus == present) return;
        me.deFocusNPC();
        // The path under way was meant for the former target.
        me.stopFindPath();
    }

    void findPrey(float nearerThan)
    {
        foreach (MonsterGame m in MapScr.listMob)
            if (isPrey(m) && lineTo(m) < nearerThan) offer(Char.F_MONSTER, ref me.monsterFocus, m, lineTo(m));
    }

    bool isPrey(MonsterGame m) => isWanted(m) && m.hp > 0 && isFoe(m) && !m.isLurking && isOfRank(m);

    /// <summary>Auto-play hunts bosses only when it was sent for one, and then nothing else.</summary>
    static bool isOfRank(MonsterGame m) => MapScr.isAtkBoss ? m.isBossRank : !m.isBossRank && !m.isLurker;

    /// <summary>A kind of which there is none to hunt here is forgotten, unless the player is only passing through.</summary>
    void endHunt(Predicate<MonsterGame> isHunted)
    {
        bool isPassing = MapScr.isClickTaskMain || MapPopupQor.gI().isRunGoBack || MapScr.isCalledAway || GameCanvas.isLoading;
        if (me.monsterFocus != null) me.deFocusNPC();
        else if (!isPassing && !MapScr.listMob.Exists(isHunted)) MapScr.forgetHuntedKind();
    }

    bool mayLeap()
    {
        bool isInMatch = LoadMapgame.mapID is >= 99 and <= 103 || MapScr.timeTiThi >= 1;
        bool isRested = GameCanvas.getTime() - MapScr.lastAutoMove >= LEAP_PAUSE;
        return MapScr.isUseItemAuto && !me.isFallen && !me.isLockMove && !isInMatch && isRested;
    }

    void leapTo(MonsterGame m)
    {
        // Has to come before the move, as it marks the place the hero leaves.
        SmallEff.addEffect(LEAP_EFFECT, me.x, me.y, 1);
        (me.x, me.y) = (m.xFirst, m.yFirst);
        (me.cxSend, me.cySend) = (m.xFirst, m.yFirst);
        me.setStatus(Char.S_FALL);
        Service.gI().sendAttackMonsterFast(m.id);
        // Starts the pause that mayLeap checks: no further leap for 500 milliseconds.
        MapScr.lastAutoMove = GameCanvas.getTime();
    }
}
