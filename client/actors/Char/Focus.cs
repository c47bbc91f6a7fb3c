using Kessar.Engine;

namespace Kessar;

// Whom the player faces. A target that he or a fight has chosen is kept here; FocusSearch looks for others.
public partial class Char
{
    /// <summary>Ticks between two searches.</summary>
    const int SEARCH_PAUSE = 20, BATTLE_SEARCH_PAUSE = 10;

    /// <summary>Figures with lower ids are scenery.</summary>
    const int LOWEST_ID = -1_000_000_000;

    FocusSearch search => field ??= new(this);

    public static bool isOnBattlefield => LoadMapgame.typeMap == LoadMapgame.M_BATTLE;

    public static bool isOnArena => LoadMapgame.mapID is MapScr.MAP_ARENA or MapScr.MAP_SUN_MOON;

    /// <summary>He fights for a side, or is where two sides fight. There only those stay in focus whom he can reach.</summary>
    public bool isAtFront => isOnBattlefield || hasSide;

    /// <summary>The automatic search may come upon him.</summary>
    public bool isFindable => isInPlay && !isPhanThan() && charID >= LOWEST_ID;

    /// <summary>A monster, or a player who may be attacked.</summary>
    public bool hasFoeInFocus => monsterFocus != null || isMeCanAttackOtherPlayer(charFocus);

    /// <summary>The server has refused the last blow. Whatever strikes by itself leaves such a one alone for a while.</summary>
    public static bool isStruckInVain(mObj foe) => foe != null && Attempts.isToWait(foe);

    /// <summary>Somebody whom a skill for others may help.</summary>
    public bool hasFriendInFocus => charFocus is { isInPlay: true } other && !other.isPhanThan() && mayHelp(other);

    /// <summary>Looks far to the sides and above and below, not only along its own floor.</summary>
    public bool aimsAcrossFloors => classId is C_TIEU or C_CUNG;

    /// <summary>He looks for nobody while a menu is open: it may be about whom he talks to. Under any other, auto-play fights on.</summary>
    bool waitsForMenu
    {
        get
        {
            bool isTalking = npcFocus != null || (charFocus != null && !hasFoeInFocus);
            return GameCanvas.menu != null && (isTalking || !AutomaticPopupQor.isAuto);
        }
    }

    /// <summary>On the way back to auto-play he looks for no targets, unless he has to wait where he is: he may be in a fight.</summary>
    public static bool isFindFocus => MapScr.lead != Lead.WayBack || MapScr.isKeptFromWayBack;

    /// <summary>
    /// He presses a key of the fight: he means whoever is before him now. Whom he has chosen stays, and what leads him has chosen for him.
    /// </summary>
    public void lookAfresh()
    {
        if (spared != null && isInFight) prolongFight();
        if (isHelping && skillPaint == null) turnBack();
        bool isDone = choice == Choice.UntilKey;
        if (isDone) choice = Choice.None;
        bool isLed = MapScr.isClickAutoFind || AutomaticPopupQor.isAuto || isOnWay;
        if (choice == Choice.UntilAttack) turnToFoe();
        else if (isDone || (!isLed && !isManualFocus)) findFocus(isAfresh: true);
    }

    /// <summary>Without a foe in reach the keys are still for his friend.</summary>
    void turnToFoe()
    {
        mObj friend = target;
        choice = Choice.None;
        findFocus(isAfresh: true);
        bool hasFoe = monsterFocus != null || (charFocus != null && enmityTo(charFocus) >= Enmity.Rival);
        bool isInReach = hasFoe && search.skillArea().holds(target);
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

    /// <summary>The hypnotised see nobody but those who haunt them.</summary>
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

    /// <summary>Auto-play strikes a sworn enemy who comes near enough. It does not go after him, nor wait beside anybody while its blows are in vain.</summary>
    void faceForAutoPlay()
    {
        if (isStruckInVain(monsterFocus)) monsterFocus = null;
        if (isManualFocus || MapScr.getCharInMap(killCharId) is not { isInPlay: true } enemy || !isSwornEnemy(enemy)) return;
        bool isInReach = Area.around(this, getdxSkill(), getdySkill()).holds(enemy);
        if (isInReach && !isStruckInVain(enemy)) charFocus = enemy;
        else if (charFocus == enemy) charFocus = null;
    }

    bool isTimeToSearch(bool isAfresh)
    {
        if (!isAtFront && keepsFoe(isAfresh)) return false;
        int pause = isAtFront ? BATTLE_SEARCH_PAUSE : SEARCH_PAUSE;
        bool isOnGuard = killCharId != NO_CHAR;
        return isAfresh || isOnGuard || GameCanvas.gameTick % pause == 0;
    }

    /// <summary>
    /// Whoever may be attacked stays in focus while he is on the screen, and at any distance in a duel, or if the player has chosen or just struck him.
    /// A sworn enemy may have got on a roof since: then the search decides about him.
    /// </summary>
    bool keepsFoe(bool isAfresh)
    {
        if (!isMeCanAttackOtherPlayer(charFocus) || !mayStrikeNow(charFocus)) return false;
        bool isInAir = charFocus.statusM is S_JUMP or S_FALL;
        bool isOnRoof = !isInAir && isSwornEnemy(charFocus) && !search.skillArea().levels(charFocus);
        bool isJustStruck = isFighting(charFocus) && !isOnRoof;
        return isManualFocus || isJustStruck || isOpponent(testCharId, charFocus) || (!isAfresh && Area.screen().holds(charFocus));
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

    /// <summary>Where those stay in focus whom the player has chosen.</summary>
    Area choiceArea => isAtFront ? search.skillArea() : Area.screen();

    /// <summary>Why the search would soon drop a player whom he chooses from a list; null for one who stays in focus.</summary>
    public string whyNoFocus(Char c)
    {
        if (c.isPhanThan() || c.isUnseen) return PlainText.Of(c.name) + mText.khongTheChon;

        bool isAuto = AutomaticPopupQor.isAuto;
        bool isKeptFromAfar = !isAtFront && (isMeCanAttackOtherPlayer(c) || (isAuto && tPk != T_PK_NORMAL));
        if (isKeptFromAfar) return null;
        if (isAuto && MapScr.listMob.Count > 0) return mText.tatAutoDeChon;
        return choiceArea.holds(c) ? null : PlainText.Of(c.name) + mText.oQuaXa;
    }

    /// <summary>Aims at the nearest player to fight; false when there is none to think about. In battle he goes after nobody past those in reach.</summary>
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
        bool isOfOtherStance = c.tPk != tPk || tPk == T_PK_DOSAT;
        bool isSeen = c.isFindable && Area.screen().holds(c) && GameCanvas.isPaint(c.x, c.y);
        return isSeen && isOfOtherStance && c.HP != 0 && !isAboutToDie && !isStruckInVain(c) && isMeCanAttackOtherPlayer(c);
    }

    /// <summary>What the player has chosen is within the area. Auto-play stops for monsters only.</summary>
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

    /// <summary>Whom he faced when he turned to a friend with a skill, and whether by choice.</summary>
    (Char friend, mObj target, Choice choice)? faced;

    /// <summary>The skill that he is on his way to use on a friend.</summary>
    public Skill helpDue;

    /// <summary>He goes to a friend, or a skill for him is under way.</summary>
    public bool isHelping => faced is { } now && (skillPaint != null || (helpDue != null && charFocus == now.friend));

    /// <summary>A skill for others finds its own target: whom he has chosen, else a friend on the screen before any stranger. Nobody helps whom he fights.</summary>
    public void focusOnFriend(Predicate<Char> suits)
    {
        // Whoever has fallen is in focus only by choice.
        bool isMeant = isManualFocus && charFocus != null && suits(charFocus) && (charFocus.isFallen || mayHelp(charFocus));
        Area view = Area.screen();
        Char friend = isMeant ? charFocus
            : MapScr.listCharInMap.Where(c => view.holds(c) && suits(c) && mayHelp(c)).MinBy(c => (isHostileTo(c), strangenessOf(c), c != charFocus, distanceTo(c)));
        if (friend == null) return;
        faced = faced is { } before ? before with { friend = friend } : (friend, target, choice);
        charFocus = friend;
    }

    /// <summary>His party comes before his other friends, and strangers come last.</summary>
    static int strangenessOf(Char c)
    {
        if (TeamListPopupQor.isTeam(c)) return 0;
        return FriendListPopupQor.gI().isFriend(c.name) ? 1 : 2;
    }

    /// <summary>The help is on its way. A friend who was in focus before was so for that: there is nobody to turn back to.</summary>
    public void noteHelp()
    {
        if (faced is not { } before || before.target != before.friend) return;
        faced = (before.friend, null, Choice.None);
        if (isManualFocus) choice = Choice.UntilKey;
    }

    /// <summary>Of a friend whom he has chosen in a fight he has had his answer: the next press is for his foes, however far.</summary>
    public void noteMeeting(Char other)
    {
        aimAt(other);
        if (choice == Choice.UntilAttack) choice = Choice.UntilKey;
    }

    /// <summary>The friend has been helped, and the fight goes on, unless the player has chosen somebody else meanwhile.</summary>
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

    /// <summary>True when the monster in focus was among the dead.</summary>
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
