using Kessar.Engine;

namespace Kessar;

// Selects the hero's target. One that the player or a fight has chosen is kept; otherwise FocusSearch finds one.
public partial class Char
{
    /// <summary>Ticks between two searches.</summary>
    const int SEARCH_PAUSE = 20, BATTLE_SEARCH_PAUSE = 10;

    /// <summary>Ticks for which auto-play pursues a monster without coming nearer.</summary>
    const int LONGEST_CHASE = 250;

    /// <summary>Characters with lower ids are scenery.</summary>
    const int LOWEST_ID = -1_000_000_000;

    FocusSearch search => field ??= new(this);

    public static bool isOnBattlefield => LoadMapgame.typeMap == LoadMapgame.M_BATTLE;

    public static bool isOnArena => LoadMapgame.mapID is MapScr.MAP_ARENA or MapScr.MAP_SUN_MOON;

    /// <summary>The hero fights for a side, or is on a battlefield. There only targets within reach are kept.</summary>
    public bool isAtFront => isOnBattlefield || hasSide;

    /// <summary>Whether the automatic search may choose the character.</summary>
    public bool isFindable => isInPlay && !isPhanThan() && charID >= LOWEST_ID;

    /// <summary>A monster, or a player who may be attacked.</summary>
    public bool hasEnemyAsTarget => monsterFocus != null || isMeCanAttackOtherPlayer(charFocus);

    /// <summary>The last attack on this target had no effect on the server, or the hero cannot reach it: automatic attacks skip it for a while.</summary>
    public static bool isAttackedInVain(mObj enemy) => enemy != null && Attempts.isToWait(enemy);

    /// <summary>The target is a character whom a supporting skill may help.</summary>
    public bool hasFriendInFocus => charFocus is { isInPlay: true } other && !other.isPhanThan() && mayHelp(other);

    /// <summary>Searches far to the sides, above and below, not only on the hero's own floor.</summary>
    public bool aimsAcrossFloors => classId is C_TIEU or C_CUNG;

    /// <summary>No search while a menu is open: it may be about the target. Auto-play continues, unless the target is an NPC or a friendly player.</summary>
    bool waitsForMenu
    {
        get
        {
            bool isTalking = npcFocus != null || (charFocus != null && !hasEnemyAsTarget);
            return GameCanvas.menu != null && (isTalking || !AutomaticPopupQor.isAuto);
        }
    }

    /// <summary>False on the way back to auto-play, unless the hero has to wait on it, perhaps because of a fight.</summary>
    public static bool isFindFocus => MapScr.lead != Lead.WayBack || MapScr.isKeptFromWayBack;

    /// <summary>Called when the player presses an attack key: searches for a target again, unless the player or guidance has chosen one.</summary>
    public void retarget()
    {
        if (spared != null && isInFight) prolongFight();
        if (isHelping && skillPaint == null) turnBack();
        bool isDone = choice == Choice.UntilKey;
        if (isDone) choice = Choice.None;
        bool isLed = MapScr.isClickAutoFind || AutomaticPopupQor.isAuto || isOnWay;
        if (choice == Choice.UntilAttack) targetEnemy();
        else if (isDone || (!isLed && !isManualFocus)) findFocus(isAfresh: true);
    }

    /// <summary>Targets an enemy, or keeps the friend if no enemy is within reach.</summary>
    void targetEnemy()
    {
        mObj friend = target;
        choice = Choice.None;
        findFocus(isAfresh: true);
        bool hasEnemy = monsterFocus != null || (charFocus != null && enmityTo(charFocus) >= Enmity.Rival);
        bool isInReach = hasEnemy && search.skillArea().holds(target);
        if (!isInReach) (target, choice) = (friend, Choice.UntilAttack);
    }

    public void findFocus(bool isAfresh = false)
    {
        if (!me || waitsForMenu) return;
        if (charFocus != null && (charFocus.isPhanThan() || charFocus.isUnseen)) charFocus = null;
        if (!isInFight) spared = null;
        if (isBiThoiMien)
        {
            focusHaunter();
            return;
        }
        if (isHelping) return;
        if (faced != null) turnBack();
        if (!isFindFocus || focusPinned()) return;
        if (npcFocus?.statusM == S_HIDE) npcFocus = null;
        clearFocusMobDie();
        if (AutomaticPopupQor.isAuto) faceForAutoPlay();
        if (isTimeToSearch(isAfresh)) searchFocus(isAfresh);
    }

    /// <summary>Targets a haunter: nobody else can be the target of a hypnotised hero.</summary>
    void focusHaunter()
    {
        if (charFocus != null) return;
        target = isAboutToDie ? null : MapScr.listCharInMap.Find(static c => c.isCharThoiMien && c.isInPlay && c.HP != 0 && Area.screen().holds(c));
    }

    bool focusPinned()
    {
        if (getUserPinFocus() is not { isInPlay: true } pinned) return false;
        if (!isMeCanAttackOtherPlayer(pinned))
        {
            if (charFocus == pinned && !isManualFocus) charFocus = null;
            return false;
        }
        if (!Area.screen().holds(pinned)) return false;
        aimAt(pinned);
        return true;
    }

    /// <summary>Gives up a monster that the hero does not reach: nothing holds the hero, who still comes no nearer.</summary>
    void limitChase()
    {
        if (monsterFocus is not { } prey) return;
        // On a way that leads nowhere, the hero may pass within reach.
        bool isThere = !isFindPath && (myskill == null || MapScr.reaches(this, prey));
        bool isChasing = !isThere && skillPaint == null && !isLockMove;
        float distance = distanceTo(prey);
        if (!isChasing || distance < nearest) (nearest, ticksAway) = (Math.Min(nearest, distance), 0);
        else if (++ticksAway > LONGEST_CHASE) leaveAlone(prey);
    }

    /// <summary>Targets the sworn enemy only within reach: auto-play pursues no players. Drops targets that attacks don't reach, or on which they have no effect.</summary>
    void faceForAutoPlay()
    {
        limitChase();
        if (isAttackedInVain(monsterFocus))
        {
            monsterFocus = null;
            stopFindPath();
        }
        if (isManualFocus || MapScr.getCharInMap(killCharId) is not { isInPlay: true } enemy || !isSwornEnemy(enemy)) return;
        bool isInReach = Area.around(this, getdxSkill(), getdySkill()).holds(enemy);
        if (isInReach && !isAttackedInVain(enemy)) charFocus = enemy;
        else if (charFocus == enemy) charFocus = null;
    }

    bool isTimeToSearch(bool isAfresh)
    {
        if (!isAtFront && keepsEnemy(isAfresh)) return false;
        int pause = isAtFront ? BATTLE_SEARCH_PAUSE : SEARCH_PAUSE;
        bool isOnGuard = killCharId != NO_CHAR;
        return isAfresh || isOnGuard || GameCanvas.gameTick % pause == 0;
    }

    /// <summary>
    /// Whether the target stays. An attackable player does while on the screen; in a duel, or if chosen or just attacked, at any distance. For a
    /// sworn enemy who is now on another floor, the last attack does not count.
    /// </summary>
    bool keepsEnemy(bool isAfresh)
    {
        if (!isMeCanAttackOtherPlayer(charFocus) || !mayAttackNow(charFocus)) return false;
        bool isInAir = charFocus.statusM is S_JUMP or S_FALL;
        bool isOnRoof = !isInAir && isSwornEnemy(charFocus) && !search.skillArea().levels(charFocus);
        bool isJustAttacked = isFighting(charFocus) && !isOnRoof;
        return isManualFocus || isJustAttacked || isOpponent(testCharId, charFocus) || (!isAfresh && Area.screen().holds(charFocus));
    }

    void searchFocus(bool isAfresh)
    {
        if (AutomaticPopupQor.isHuntingPlayers && !isManualFocus && huntPlayer()) return;
        if (monsterFocus?.isAllyOf(tPk) == true) monsterFocus = null;

        Area view = isManualFocus ? choiceArea : Area.screen();
        if (isManualFocus && isChoiceWithin(view)) return;
        isManualFocus = false;
        search.run(view, isAfresh);
    }

    /// <summary>The area in which the player's choice stays the target.</summary>
    Area choiceArea => isAtFront ? search.skillArea() : Area.screen();

    /// <summary>Why a player chosen from a list would not stay the target for long; null if nothing is in the way.</summary>
    public string whyNoFocus(Char c)
    {
        if (c.isPhanThan() || c.isUnseen) return PlainText.Of(c.name) + mText.khongTheChon;

        bool isAuto = AutomaticPopupQor.isAuto;
        bool isKeptFromAfar = !isAtFront && (isMeCanAttackOtherPlayer(c) || (isAuto && tPk != T_PK_NORMAL));
        if (isKeptFromAfar) return null;
        if (isAuto && MapScr.listMob.Count > 0) return mText.tatAutoDeChon;
        return choiceArea.holds(c) ? null : PlainText.Of(c.name) + mText.oQuaXa;
    }

    /// <summary>Targets the nearest player to fight; false if there is none. In battle, a target out of reach is replaced.</summary>
    bool huntPlayer()
    {
        bool isOutOfReach = isAtFront && !choiceArea.holds(charFocus);
        if (charFocus == null || isOutOfReach)
        {
            Char prey = MapScr.listCharInMap.Where(isPrey).MinBy(distanceTo);
            if (prey == null) return false;
            charFocus = prey;
        }
        else if (!isMeCanAttackOtherPlayer(charFocus)) charFocus = null;
        return true;
    }

    bool isPrey(Char c)
    {
        bool isInOtherPkMode = c.tPk != tPk || tPk == T_PK_DOSAT;
        bool isSeen = c.isFindable && Area.screen().holds(c) && GameCanvas.isPaint(c.x, c.y);
        return isSeen && isInOtherPkMode && c.HP != 0 && !isAboutToDie && !isAttackedInVain(c) && isMeCanAttackOtherPlayer(c);
    }

    /// <summary>Whether the player's choice is within the area. During auto-play only monsters count.</summary>
    bool isChoiceWithin(Area view)
    {
        bool isAuto = AutomaticPopupQor.isAuto;
        bool isFollowed = isAuto && !isAtFront && charFocus != null && tPk != T_PK_NORMAL;
        if (isFollowed) return true;
        return view.holds(target) && target switch
        {
            MonsterGame monster => monster.isTargetable,
            _ => !isAuto,
        };
    }

    /// <summary>The target before a supporting skill switched to a friend, and how it was chosen; restored afterwards.</summary>
    (Char friend, mObj target, Choice choice)? faced;

    /// <summary>The supporting skill to use when the hero has reached the friend.</summary>
    public Skill helpDue;

    /// <summary>The hero walks to a friend, or uses a supporting skill.</summary>
    public bool isHelping => faced is { } now && (skillPaint != null || (helpDue != null && charFocus == now.friend));

    /// <summary>Targets a character for a supporting skill: the player's choice, else one on the screen, friends first; never an enemy.</summary>
    public void focusOnFriend(Predicate<Char> suits)
    {
        // A dead target was chosen by the player: even an enemy may be revived.
        bool isMeant = isManualFocus && charFocus != null && suits(charFocus) && (charFocus.isFallen || mayHelp(charFocus));
        Area view = Area.screen();
        Char friend = isMeant ? charFocus
            : MapScr.listCharInMap.Where(c => view.holds(c) && suits(c) && mayHelp(c)).MinBy(c => (isHostileTo(c), strangenessOf(c), c != charFocus, distanceTo(c)));
        if (friend == null) return;
        faced = faced is { } before ? before with { friend = friend } : (friend, target, choice);
        charFocus = friend;
    }

    /// <summary>Sorts party members before other friends, and strangers last.</summary>
    static int strangenessOf(Char c)
    {
        if (TeamListPopupQor.isTeam(c)) return 0;
        return FriendListPopupQor.gI().isFriend(c.name) ? 1 : 2;
    }

    /// <summary>Notes that the supporting skill has started. If the friend was the target before, no earlier target is restored.</summary>
    public void noteHelp()
    {
        if (faced is not { } before || before.target != before.friend) return;
        faced = (before.friend, null, Choice.None);
        if (isManualFocus) choice = Choice.UntilKey;
    }

    /// <summary>Targets the character whom the player has talked to. The next attack key targets enemies again, at any distance.</summary>
    public void noteMeeting(Char other)
    {
        aimAt(other);
        if (choice == Choice.UntilAttack) choice = Choice.UntilKey;
    }

    /// <summary>Restores the target from before a supporting skill, unless the player has chosen another one meanwhile.</summary>
    void turnBack()
    {
        (Char friend, mObj former, Choice before) = faced.Value;
        faced = null;
        if (helpDue != null) stopFindPath();
        if (target != null && charFocus != friend) return;
        bool isUp = former is Char { isInPlay: true } or MonsterGame { isAlive: true };
        if (isUp && MapScr.isOnMap(former)) (target, choice) = (former, before);
    }

    public void findFocusNpc()
    {
        if (!Area.screen().holds(npcFocus)) npcFocus = MapScr.listNpc.Where(search.isInEarshot).MinBy(distanceTo);
    }

    /// <summary>Removes dead monsters from the targets; true if the current target was one.</summary>
    public bool clearFocusMobDie()
    {
        listMonsterFocus.RemoveAll(static monster => monster.checkDie());
        if (monsterFocus == null || !monsterFocus.checkDie()) return false;
        monsterFocus = null;
        return true;
    }

    public static Char getUserPinFocus()
    {
        Char pinned = userPinFocus == -1 ? null : MapScr.getCharInMap(userPinFocus);
        if (pinned == null) userPinFocus = -1;
        return pinned;
    }

    public static int getIndexChar(int id)
    {
        for (int i = 0; i < MapScr.listCharInMap.Count; i++)
            if (MapScr.listCharInMap[i]?.charID == id) return i;
        return -1;
    }

    public bool isOnFloorOf(MonsterGame monster) => monster.y / TILE == (int)y / TILE;

    public void turnTo(mObj target) => dir = (sbyte)(x <= target.X() ? 1 : -1);

    public int getdxSkill() => myskill?.dx ?? 0;

    public int getdySkill() => myskill?.dy ?? 0;

    public bool isSkillUlti(Skill s) => s.template.id is >= 121 and <= 128;
}
