namespace Kessar;

// The player chooses a target: by a tap on it, or by cycling through those in reach.
public partial class MapScr
{
    /// <summary>The square at the bottom right that belongs to the fight button, and the size of an item under a finger.</summary>
    const int FIGHT_CORNER = 95, ITEM_SIZE = 24;

    /// <summary>Up to this height above the ground, a click on a character selects an item that lies there.</summary>
    const int FEET = 13;

    /// <summary>The target under the pointer when the button went down, for which the click counts wherever it moves. Null once a control has taken the press.</summary>
    public static mObj touched;

    /// <summary>Milliseconds after a click on an enemy in which the player may not have noticed yet that it has died or fled.</summary>
    const int UNSEEN_CLICKS = 1500;

    /// <summary>Place and time of the last click on an enemy.</summary>
    (int x, int y, long time) clickOnEnemy;

    public override void pointerPress()
    {
        bool isForFight = GameCanvas.px[0] >= GameCanvas.w - FIGHT_CORNER && GameCanvas.py[0] >= GameCanvas.h - FIGHT_CORNER;
        touched = isForFight || isPaintPopup() || isOpenUI() ? null : findTouched();
    }

    public void touchFocus()
    {
        if (!GameCanvas.isTouchRelease[0] || isPaintPopup() || isOpenUI()) return;
        mObj target = touched;
        touched = null;
        if (!isOnMap(target) || isForLastEnemy(target)) return;
        if (target is ItemInMapObj item && isLeftForRoom(item))
        {
            // The target stays: the keys are still meant for it.
            GameCanvas.isTouchRelease[0] = false;
            refuse(mText.BAG_FULL);
            return;
        }

        Char me = Char.itMe();
        bool isSecondTap = target == me.target;
        me.aimAt(target);
        Attempts.forget(target);
        GameCanvas.isTouchRelease[0] = false;
        if (!isSecondTap) return;
        // A double click sets the target, even in a fight.
        Char.isManualFocus = true;
        press[GameCanvas.FIRE] = true;
        interruptAutoPlay();
    }

    /// <summary>A click at the place where the last enemy has just died or fled is not meant for a bystander there.</summary>
    bool isForLastEnemy(mObj target)
    {
        (int x, int y, long now) = (GameCanvas.pxLast[0], GameCanvas.pyLast[0], GameCanvas.getTime());
        bool isEnemy = target is MonsterGame || (target is Char { isFallen: false } c && Char.itMe().enmityTo(c) > Enmity.None);
        if (isEnemy)
        {
            clickOnEnemy = (x, y, now);
            return false;
        }
        bool isSamePlace = Math.Abs(x - clickOnEnemy.x) <= GameCanvas.CLICK_RANGE && Math.Abs(y - clickOnEnemy.y) <= GameCanvas.CLICK_RANGE;
        return target is not ItemInMapObj && isSamePlace && Char.itMe().isInFight && now - clickOnEnemy.time < UNSEEN_CLICKS;
    }

    static mObj findTouched()
    {
        Char person = findTouchedPlayer();
        bool isEnemy = person != null && isLivingEnemy(person);
        MonsterGame monster = listMob.Find(static m => m.isPaint() && !m.isAllyOf(Char.itMe().tPk) && isTouched(m, m.W(), m.H()));
        ItemInMapObj loot = listItemMap.FindLast(static item => isTouched(item, ITEM_SIZE, ITEM_SIZE));
        // A killed monster falls in front of its loot.
        if (monster is { isAlive: false } && loot != null) return loot;
        return monster
            ?? listItemMap.FindLast(static item => item.isCastOff && isTouched(item, ITEM_SIZE, FEET))
            ?? (isEnemy ? person : null)
            ?? listNpc.Find(static npc => GameCanvas.isPaint(npc.x, npc.y) && isTouched(npc, npc.w, npc.h))
            ?? person
            ?? (mObj)loot;
    }

    static bool isLivingEnemy(Char c) => !c.isFallen && Char.itMe().enmityTo(c) >= Enmity.Opponent;

    /// <summary>The enemy has died in the current fight. Clicks there are for the next enemy, even if the dead one is in front.</summary>
    static bool isDefeatedEnemy(Char c) => c.isFallen && Char.itMe().isInFight && Char.itMe().enmityTo(c) > Enmity.None;

    /// <summary>The clicked player: enemies first, then the one drawn under the pointer, then the one nearby; of several, the frontmost.</summary>
    static Char findTouchedPlayer()
    {
        List<Char> people = listCharInMap.FindAll(static c => isTappable(c) && (isTouched(c, c.w, c.hSeen) || rankHere(c) > 0));
        // A character has no rank before it is first painted. The newest will then be in front.
        people.Reverse();
        return people.MaxBy(static c => (isLivingEnemy(c), !isDefeatedEnemy(c), rankHere(c), c.rank));

        static long rankHere(Char c) => c.rankAt(GameCanvas.px[0], GameCanvas.py[0]);
    }

    static bool isTappable(Char c) => !c.isUnseen && (c.isCharThoiMien || (GameCanvas.isPaint(c.x, c.y) && !c.isPhanThan()));

    static bool isTouched(mObj o, int w, int h) => GameCanvas.isPointerInGame((int)o.X() - w / 2, (int)o.Y() - h, w, h);

    /// <summary>Selects the next target of the same kind; after a full round, one of another kind.</summary>
    public void changeFocus()
    {
        Char me = Char.itMe();
        if (me.charFocus != null) leavePlayer(me);
        else if (me.monsterFocus != null) leaveMonster(me);
        else if (me.npcFocus != null) leaveNpc(me);
        else me.itemFocus = null;
    }

    void leavePlayer(Char me)
    {
        charStartChange = startOf(charStartChange, me.charFocus, listCharInMap, isInRound);
        (charFocusOld, me.charFocus) = (me.charFocus, null);
        changeFocusChar();
        if (me.charFocus != null && me.charFocus.charID != charStartChange.charID) return;
        changeFocusMonster();
        if (me.monsterFocus != null) return;
        changeFocusNpc();
        if (me.npcFocus == null) charStartChange = null;
    }

    void leaveMonster(Char me)
    {
        mobStartChange = startOf(mobStartChange, me.monsterFocus, listMob, isInRound);
        (mobFocusOld, me.monsterFocus) = (me.monsterFocus, null);
        changeFocusMonster();
        if (me.monsterFocus != null && me.monsterFocus.id != mobStartChange.id) return;
        changeFocusChar();
        if (me.charFocus != null) return;
        changeFocusNpc();
        if (me.npcFocus == null) mobStartChange = null;
    }

    void leaveNpc(Char me)
    {
        npcStartChange = startOf(npcStartChange, me.npcFocus, listNpc, isInRound);
        (npcFocusOld, me.npcFocus) = (me.npcFocus, null);
        changeFocusNpc();
        if (me.npcFocus != null && me.npcFocus.npcId != npcStartChange.npcId) return;
        changeFocusChar();
        if (me.charFocus != null) return;
        changeFocusMonster();
        if (me.monsterFocus == null) npcStartChange = null;
    }

    /// <summary>Restarts the round if the target where it began no longer qualifies.</summary>
    static T startOf<T>(T start, T current, List<T> all, Func<T, bool> qualifies) where T : class =>
        start != null && all.Contains(start) && qualifies(start) ? start : current;

    public void changeFocusChar()
    {
        if (nextOf(listCharInMap, getIndexChar(charFocusOld), isInRound) is { } next) Char.itMe().aimAt(next);
    }

    public void changeFocusMonster()
    {
        if (nextOf(listMob, getIndexMonster(mobFocusOld), isInRound) is { } next) Char.itMe().aimAt(next);
    }

    public void changeFocusNpc()
    {
        if (nextOf<NpcGame>(listNpc, getIndexNpc(npcFocusOld), isInRound) is { } next) Char.itMe().aimAt(next);
    }

    /// <summary>Searches once round the list, from the entry after the index to the index itself.</summary>
    static T nextOf<T>(List<T> list, int after, Func<T, bool> qualifies) =>
        list.Skip(after + 1).Concat(list.Take(after + 1)).FirstOrDefault(qualifies);

    static Area roundReach(int margin)
    {
        Char me = Char.itMe();
        return Area.around(me, me.getdxSkill() + margin, me.getdySkill(), me.getdySkill() + FocusSearch.MARGIN_BELOW);
    }

    static bool isInRound(Char c)
    {
        Char me = Char.itMe();
        bool isDouble = c.isPhanThan() && !c.isCharThoiMien;
        bool isNoEnemy = me.isAtFront && (c.tPk == me.tPk || me.isAboutToDie);
        return !isDouble && !isNoEnemy && c.isInPlay && roundReach(FocusSearch.PLAYER_MARGIN).holds(c);
    }

    static bool isInRound(MonsterGame m)
    {
        Char me = Char.itMe();
        if (m.isAllyOf(me.tPk) || m.isLurking || m.checkDie()) return false;
        Area reach = roundReach(FocusSearch.MONSTER_MARGIN);
        return me.aimsAcrossFloors || m.isFlying ? reach.holds(m) : reach.spans(m) && me.isOnFloorOf(m);
    }

    static bool isInRound(NpcGame npc)
    {
        if (npc.statusM == Char.S_HIDE || LoadMapgame.typeMap == LoadMapgame.M_ARENA) return false;
        return npc.template.npcTemplateId == NpcGame.KHU_VUC ? isWithin(npc, 60, 10) : isWithin(npc, 120, 30);
    }

    public static int getIndexChar(Char c) => c == null ? -1 : Char.getIndexChar(c.charID);

    public static int getIndexMonster(MonsterGame m) => listMob.FindIndex(other => other.id == m?.id);

    public static int getIndexNpc(NpcGame n) => listNpc.FindIndex(other => other.npcId == n?.npcId);
}
