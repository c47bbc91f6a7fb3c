namespace Kessar;

/// <summary>
/// The player's look round for the nearest target. Each kind offers its nearest, and the nearest of those stays alone.
/// The steps that return true have found a present target worth keeping, which ends the search.
/// </summary>
public partial class FocusSearch(Char me)
{
    const int NONE = -1;
    const int ITEM_RANGE = 48;

    /// <summary>How near to an NPC the player has to stand to mean him.</summary>
    const int AT_NPC = 30;

    /// <summary>Beyond the reach of the skill: to the sides for people and for monsters, and below.</summary>
    public const int PLAYER_MARGIN = 100, MONSTER_MARGIN = 50, MARGIN_BELOW = 40;

    /// <summary>How much higher auto-play looks for those who must jump to strike.</summary>
    const int MELEE_LIFT = 40;

    /// <summary>By kind, the distance of the nearest so far.</summary>
    readonly int[] nearest = new int[4];

    /// <summary>Where people are noticed: as far as the NPC that was looked at last.</summary>
    Area talkArea;

    /// <summary>Whoever is in focus stays there only if nobody of his kind is nearer.</summary>
    bool isAfresh;

    /// <summary>The server has not answered yet whether he gets the thing in focus. Another press is still for that.</summary>
    bool isAwaited;

    /// <summary>There is somebody to fight on the screen, if only on another floor.</summary>
    bool isAmongFoes;

    static bool isAuto => AutomaticPopupQor.isAuto;

    static bool isInBattle => Char.isOnBattlefield || Char.isOnArena;

    int lift => isAuto && me.classId is (0 or Char.C_KIEM or Char.C_KUNAI or Char.C_DAO) ? MELEE_LIFT : 0;

    public Area skillArea(int margin = PLAYER_MARGIN) => Area.around(me, me.getdxSkill() + margin, me.getdySkill() + lift, me.getdySkill() + MARGIN_BELOW);

    /// <summary>An item in focus is kept while it lies in the view.</summary>
    public void run(Area view, bool isAfresh)
    {
        this.isAfresh = isAfresh;
        Array.Fill(nearest, NONE);
        bool isKept = isInBattle ? lookAtItems(view) || lookAtBattle() : lookAtAttackers() || lookAtItems(view) || lookAtField();
        if (!isKept) me.clearFocus(nearestKind());
    }

    public void runForNpcs()
    {
        Array.Fill(nearest, NONE);
        findNpc();
    }

    bool lookAtBattle()
    {
        me.charFocus = null;
        findEnemy();
        return me.charFocus == null && (lookAtBattleMonsters() || lookAtNpcs());
    }

    bool lookAtField()
    {
        if (!isAuto) return lookAtMonsters() || lookAtNpcs() || lookAtPeople();
        hunt();
        return false;
    }

    /// <summary>Whoever has struck him comes before all others.</summary>
    bool lookAtAttackers()
    {
        if (isAuto) return false;
        Area view = Area.screen();
        foreach (Char c in MapScr.listCharInMap)
            if (me.isAttackedBy(c) && c.isFindable && view.holds(c) && me.isMeCanAttackOtherPlayer(c)) offer(Char.F_CHAR, ref me.charFocus, c);
        return nearest[Char.F_CHAR] != NONE && keep(Char.F_CHAR);
    }

    /// <summary>Of equals, the lowest kind.</summary>
    int nearestKind()
    {
        int best = NONE;
        for (int kind = 0; kind < nearest.Length; kind++)
            if (nearest[kind] != NONE && (best == NONE || nearest[kind] < nearest[best])) best = kind;
        return best;
    }

    bool keep(int kind)
    {
        me.clearFocus(kind);
        return true;
    }

    /// <summary>Of equals, the first one stays.</summary>
    void offer<T>(int kind, ref T focus, T candidate, float distance)
    {
        if (nearest[kind] != NONE && distance >= nearest[kind]) return;
        (focus, nearest[kind]) = (candidate, (int)distance);
    }

    void offer<T>(int kind, ref T focus, T candidate) where T : mObj => offer(kind, ref focus, candidate, boxDistanceTo(candidate));

    float boxDistanceTo(mObj o) => Math.Max(Math.Abs(o.X() - me.x), Math.Abs(o.Y() - me.y));

    bool lookAtItems(Area view)
    {
        Area near = Area.around(me, ITEM_RANGE, ITEM_RANGE);
        bool isThere = near.holds(me.itemFocus) && MapScr.listItemMap.Contains(me.itemFocus);
        isAwaited = isThere && Attempts.isUnderWay(me.itemFocus);
        if (!isThere || (Attempts.isToWait(me.itemFocus) && !isAwaited)) me.itemFocus = null;
        if (isAuto) return false;
        if (me.itemFocus != null && !isAwaited)
        {
            if (view.holds(me.itemFocus)) return keep(Char.F_ITEM);
            me.itemFocus = null;
            return false;
        }
        foreach (ItemInMapObj item in MapScr.listItemMap)
            if (near.holds(item) && isToBeHad(item)) offer(Char.F_ITEM, ref me.itemFocus, item);
        return false;
    }

    bool isToBeHad(ItemInMapObj item) => me.checkItemPick(item) && MapScr.hasRoomFor(item.template) && !Attempts.isToWait(item);

    void findEnemy()
    {
        if (me.isAboutToDie) return;
        Area reach = skillArea();
        foreach (Char c in MapScr.listCharInMap)
            if (c.isFindable && me.isHostileTo(c) && reach.holds(c)) offer(Char.F_CHAR, ref me.charFocus, c);
    }

    public Area talkReach => Area.around(me, 80, 30);

    /// <summary>Where an NPC is noticed. The post for changing zones must be stood at.</summary>
    Area areaOf(NpcGame npc) => npc?.template.npcTemplateId == NpcGame.KHU_VUC ? Area.around(me, 20, 10) : talkReach;

    bool lookAtNpcs()
    {
        talkArea = areaOf(me.npcFocus);
        bool isNextMonsterMeant = me.isInFight && nearest[Char.F_MONSTER] != NONE;
        bool isPressingOn = me.npcFocus == null && (isAwaited || me.isWhereHeFought);
        if (isNextMonsterMeant || isPressingOn) return false;
        if (talkArea.holds(me.npcFocus))
        {
            if (isAfresh) findNpc();
            return keep(Char.F_NPC);
        }

        me.deFocusNPC();
        if (isInBattle || LoadMapgame.typeMap != LoadMapgame.M_ARENA) findNpc();
        return false;
    }

    void findNpc()
    {
        foreach (NpcGame npc in MapScr.listNpc)
        {
            if (npc.statusM == Char.S_HIDE || !areaOf(npc).holds(npc)) continue;
            talkArea = areaOf(npc);
            offer(Char.F_NPC, ref me.npcFocus, npc);
        }
    }

    /// <summary>When somebody has just gone out of reach, only a figure of the server may take his place at once.</summary>
    bool lookAtPeople()
    {
        isAmongFoes = areFoesInSight();
        if (me.charFocus is { } present && isStillMeant(present)) return keep(Char.F_CHAR);

        bool hadTarget = me.charFocus != null && !isAfresh;
        me.charFocus = null;
        if (me.isAboutToDie) return false;
        foreach (Char c in MapScr.listCharInMap)
        {
            bool isPassedOver = hadTarget && c.charID >= 0;
            if (c.isFindable && !isPassedOver && talkArea.holds(c) && !isAside(c) && c != me.spared) offer(Char.F_CHAR, ref me.charFocus, c);
        }
        return false;
    }

    /// <summary>A foe as long as he is on the screen, others until the player looks afresh.</summary>
    bool isStillMeant(Char present)
    {
        if (isAside(present)) return false;
        return me.isMeCanAttackOtherPlayer(present) ? Area.screen().holds(present) : !isAfresh && talkArea.holds(present);
    }

    /// <summary>He only stands by: an NPC at whom the player stands is meant before him, and whoever there is to fight.</summary>
    bool isAside(Char c)
    {
        if (me.isAgainst(c)) return false;
        bool isAtNpc = nearest[Char.F_NPC] is not NONE and <= AT_NPC;
        return isAwaited || isAtNpc || nearest[Char.F_MONSTER] != NONE || (isAmongFoes && !me.isHostileTo(c));
    }

    bool areFoesInSight()
    {
        Area screen = Area.screen();
        foreach (MonsterGame m in MapScr.listMob)
            if (m.isTargetable && isFoe(m) && screen.holds(m)) return true;
        foreach (Char c in MapScr.listCharInMap)
            if (c.isInPlay && me.isAgainst(c) && screen.holds(c)) return true;
        return false;
    }
}
