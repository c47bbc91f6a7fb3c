namespace Kessar;

// Whom the hero may fight.
public partial class Char
{
    const int EFF_ATTACK_BAN = 53, EFF_MATCH_WAIT = 14;

    /// <summary>Milliseconds without an attack after which a fight is over: the player still presses keys when the enemy dies.</summary>
    const int PAUSE_AFTER_FIGHT = 1500;

    /// <summary>Milliseconds until the player sees that the enemy is dead. With a bow or lag, the last attack may be long ago.</summary>
    const int UNSEEN_DEATH = 700;

    /// <summary>Milliseconds for which a character counts as an attacker after its last attack.</summary>
    const int LONGEST_GRUDGE = 5000;

    /// <summary>The last target attacked, when, and where the attacker stood.</summary>
    mObj lastAttacked;
    long timeAttacked = -PAUSE_AFTER_FIGHT;
    float xAttacked, yAttacked;

    public void noteStroke(mObj enemy)
    {
        (lastAttacked, timeAttacked, xAttacked, yAttacked) = (enemy, GameCanvas.getTime(), x, y);
        if (enemy is Char other && (me || other.me) && isOpponent(testCharId, other)) MapScr.gI().prolongDuel();
    }

    /// <summary>Keeps the fight from ending: the player still presses keys, though there is nobody left to attack.</summary>
    public void prolongFight() => timeAttacked = GameCanvas.getTime();

    void noteDeath() => timeAttacked = Math.Max(timeAttacked, GameCanvas.getTime() - PAUSE_AFTER_FIGHT + UNSEEN_DEATH);

    public bool isInFight => GameCanvas.getTime() - timeAttacked < PAUSE_AFTER_FIGHT;

    /// <summary>In a fight, and still where the last attack was made.</summary>
    public bool isWhereFightWas => isInFight && Math.Abs(x - xAttacked) < TILE;

    /// <summary>Still at the height of the last attack.</summary>
    public bool isAtHeightOfAttack => Math.Abs(y - yAttacked) < TILE;

    public bool isFighting(mObj enemy) => enemy == lastAttacked && isInFight;

    public bool isAttackedBy(Char other) => other.lastAttacked == this && GameCanvas.getTime() - other.timeAttacked < LONGEST_GRUDGE;

    /// <summary>The opponent of a duel that has ended, as long as the player still presses keys for it.</summary>
    public Char spared { get; private set; }

    public void endDuelWith(Char opponent)
    {
        spared = opponent;
        if (charFocus == opponent) charFocus = null;
        if (faced is { } before && before.target == opponent) faced = (before.friend, null, Choice.None);
        if (opponent != null) opponent.lastAttacked = null;
        prolongFight();
    }

    public bool isFallen => statusM is S_DEAD or S_DEADFLY;

    public bool isUnseen => statusM == S_HIDE || isInvisible;

    public bool isAlive => HP >= 1 && !isFallen;

    /// <summary>Alive and visible.</summary>
    public bool isInPlay => !isFallen && !isUnseen;

    /// <summary>Fights for one of the two sides of a battle.</summary>
    public bool hasSide => tPk is T_PHE_1 or T_PHE_2;

    /// <summary>Fights for a side, or waits for a match to begin.</summary>
    public bool isEnlisted => hasSide || isEffTimeWaitPk();

    public bool isContender => testCharId != NO_CHAR || isEnlisted;

    /// <summary>Watches the fight in the arena from below.</summary>
    public bool isSpectator => LoadMapgame.mapID == MapScr.MAP_ARENA && !hasSide;

    /// <summary>The server has sent the place of death; the flight there begins with the next tick.</summary>
    public bool isAboutToDie => wdx != 0 || wdy != 0;

    /// <summary>Dead on the server, even if that is not shown yet.</summary>
    public bool isKilled => isAboutToDie || !isAlive;

    /// <summary>Whether the hero may use the current skill against a character.</summary>
    public bool isMeCanAttackOtherPlayer(Char target)
    {
        Char player = itMe();
        if (target == null || !player.hasSkillFor(target)) return false;
        if (target.isCharThoiMien) return !target.isPhanThan();
        return player.isHostileTo(target) && !target.isFallen;
    }

    bool hasSkillFor(Char target)
    {
        if (myskill == null || myskill.isForNpc()) return false;
        if (myskill.isBuff()) return myskill.isBuffOnOther() || myskill.isSkillPhanThan();
        return !myskill.isRevive() || target.isFallen;
    }

    /// <summary>Has a PK mode on. Without one, the hero begins no fight by accident.</summary>
    public bool isOutToFight => tPk != T_PK_NORMAL;

    /// <summary>How hostile another character is. Clicks, keys, supporting skills and auto-play all use this.</summary>
    public Enmity enmityTo(Char other)
    {
        if (!isHostileTo(other)) return Enmity.None;
        if (isOtherSide(other)) return Enmity.OtherSide;
        if (isInFightWith(other)) return Enmity.Opponent;
        if (!isOutToFight) return Enmity.None;
        return other.isOutToFight ? Enmity.Rival : Enmity.Prey;
    }

    /// <summary>Tells whether a skill for others is for this player: not if both are out to fight, nor if auto-play hunts the other one.</summary>
    bool mayHelp(Char other) => AutomaticPopupQor.isHuntingPlayers ? !isHostileTo(other) : enmityTo(other) < Enmity.Rival;

    /// <summary>The two have a duel or a vendetta, or one has attacked the other. During auto-play, the hero's own attack does not count.</summary>
    bool isInFightWith(Char other)
    {
        bool hasBegun = !AutomaticPopupQor.isAuto && other.isAttackedBy(this);
        return hasQuarrelWith(other) || isAttackedBy(other) || hasBegun;
    }

    /// <summary>Whether the two may fight each other, with any skill. In a village only duels are allowed.</summary>
    public bool isHostileTo(Char other)
    {
        if (isOpponent(testCharId, other)) return true;
        return !isLang() && (hasQuarrelWith(other) || (hasPkModeAgainst(other) && !isWith(other)));
    }

    /// <summary>
    /// Whether the hero attacks a character now. The player may attack anybody allowed; auto-play, also for a quest, only the player's choice,
    /// attackers, the other side, or players if it is set to hunt them.
    /// </summary>
    bool mayAttackNow(Char other)
    {
        bool isByHand = !AutomaticPopupQor.isAuto, isChosen = other == charFocus && isManualFocus;
        return isByHand || isChosen || enmityTo(other) >= Enmity.Opponent || AutomaticPopupQor.isHuntingPlayers;
    }

    /// <summary>A duel, or a vendetta sworn by either of the two.</summary>
    bool hasQuarrelWith(Char other) => isOpponent(testCharId, other) || isOpponent(killCharId, other) || isOpponent(other.killCharId, this);

    public bool isSwornEnemy(Char other) => isOpponent(killCharId, other) && isHostileTo(other);

    static bool isOpponent(int id, Char c) => id >= 0 && id == c.charID;

    /// <summary>A party member, or a clone of the hero or of a party member.</summary>
    bool isWith(Char other)
    {
        Char person = other.owner ?? other;
        return person == this || TeamListPopupQor.isTeam(person);
    }

    bool hasPkModeAgainst(Char other)
    {
        bool isSlaughter = tPk == T_PK_DOSAT || other.tPk == T_PK_DOSAT;
        bool isGroupFight = tPk == T_PK_NHOM && other.tPk == T_PK_NHOM;
        return isSlaughter || isGroupFight || isOtherSide(other);
    }

    bool isOtherSide(Char other) => hasSide && other.hasSide && tPk != other.tPk;

    public EffectGame getEffByID(int id)
    {
        foreach (EffectGame e in listEff)
            if (e.template.id == id) return e;
        return null;
    }

    public bool isEffIllegalAttack() => getEffByID(EFF_ATTACK_BAN) != null;

    public bool isEffTimeWaitPk() => getEffByID(EFF_MATCH_WAIT) != null;
}
