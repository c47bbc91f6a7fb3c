namespace Kessar;

// Whom the player may fight.
public partial class Char
{
    const int EFF_ATTACK_BAN = 53, EFF_MATCH_WAIT = 14;

    /// <summary>Milliseconds without a stroke after which a fight is over: the keys are still being pressed when the other falls.</summary>
    const int PAUSE_AFTER_FIGHT = 1500;

    /// <summary>Milliseconds until he has seen that his foe has fallen. With a bow, or on a slow line, his last stroke may be long ago by then.</summary>
    const int UNSEEN_FALL = 700;

    /// <summary>Milliseconds for which whoever has struck somebody counts as his attacker.</summary>
    const int LONGEST_GRUDGE = 5000;

    /// <summary>Whom he has struck at last, when, and where he stood.</summary>
    mObj struck;
    long timeStruck = -PAUSE_AFTER_FIGHT;
    float xStruck, yStruck;

    public void noteStroke(mObj foe)
    {
        (struck, timeStruck, xStruck, yStruck) = (foe, GameCanvas.getTime(), x, y);
        if (foe is Char other && (me || other.me) && isOpponent(testCharId, other)) MapScr.gI().prolongDuel();
    }

    /// <summary>Keeps his fight from ending: he still presses, though there is nobody left to strike.</summary>
    public void prolongFight() => timeStruck = GameCanvas.getTime();

    void noteFall() => timeStruck = Math.Max(timeStruck, GameCanvas.getTime() - PAUSE_AFTER_FIGHT + UNSEEN_FALL);

    public bool isInFight => GameCanvas.getTime() - timeStruck < PAUSE_AFTER_FIGHT;

    /// <summary>He is in a fight, and still where he struck last.</summary>
    public bool isWhereHeFought => isInFight && Math.Abs(x - xStruck) < TILE;

    /// <summary>He has got on no roof since he struck last.</summary>
    public bool isAtHeightOfStroke => Math.Abs(y - yStruck) < TILE;

    public bool isFighting(mObj foe) => foe == struck && isInFight;

    public bool isAttackedBy(Char other) => other.struck == this && GameCanvas.getTime() - other.timeStruck < LONGEST_GRUDGE;

    /// <summary>The opponent of a duel that has ended, as long as the keys are still being pressed for it.</summary>
    public Char spared { get; private set; }

    public void endDuelWith(Char opponent)
    {
        spared = opponent;
        if (charFocus == opponent) charFocus = null;
        if (faced is { } before && before.target == opponent) faced = (before.friend, null, Choice.None);
        if (opponent != null) opponent.struck = null;
        prolongFight();
    }

    public bool isFallen => statusM is S_DEAD or S_DEADFLY;

    public bool isUnseen => statusM == S_HIDE || isInvisible;

    public bool isAlive => HP >= 1 && !isFallen;

    /// <summary>On the feet and to be seen.</summary>
    public bool isInPlay => !isFallen && !isUnseen;

    /// <summary>Takes part in a battle of two sides.</summary>
    public bool hasSide => tPk is T_PHE_1 or T_PHE_2;

    /// <summary>He fights for a side, or waits for the beginning of his match.</summary>
    public bool isEnlisted => hasSide || isEffTimeWaitPk();

    public bool isContender => testCharId != NO_CHAR || isEnlisted;

    /// <summary>Watches the fight in the arena from below.</summary>
    public bool isSpectator => LoadMapgame.mapID == MapScr.MAP_ARENA && !hasSide;

    /// <summary>The server has told where he dies; the flight there begins with the next tick.</summary>
    public bool isAboutToDie => wdx != 0 || wdy != 0;

    /// <summary>He is dead by the server's word, whatever is to be seen of it yet.</summary>
    public bool isKilled => isAboutToDie || !isAlive;

    /// <summary>The player may use the skill in his hand against somebody.</summary>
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

    /// <summary>He has taken a stance against others. A peaceful player begins no fight by chance.</summary>
    public bool isOutToFight => tPk != T_PK_NORMAL;

    /// <summary>Who is his foe: clicks, keys, help and auto-play all ask here.</summary>
    public Enmity enmityTo(Char other)
    {
        if (!isHostileTo(other)) return Enmity.None;
        if (isOtherSide(other)) return Enmity.OtherSide;
        if (isInFightWith(other)) return Enmity.Foe;
        if (!isOutToFight) return Enmity.None;
        return other.isOutToFight ? Enmity.Rival : Enmity.Prey;
    }

    /// <summary>Tells whether a skill for others is for this player: not if both are out to fight, nor if auto-play hunts the other one.</summary>
    bool mayHelp(Char other) => AutomaticPopupQor.isHuntingPlayers ? !isHostileTo(other) : enmityTo(other) < Enmity.Rival;

    /// <summary>One of them has struck the other, or they have a quarrel. Auto-play carries on no fight that the player alone has begun.</summary>
    bool isInFightWith(Char other)
    {
        bool hasBegun = !AutomaticPopupQor.isAuto && other.isAttackedBy(this);
        return hasQuarrelWith(other) || isAttackedBy(other) || hasBegun;
    }

    /// <summary>They may fight each other, whatever skill is in his hand. A village allows nothing but duels.</summary>
    public bool isHostileTo(Char other)
    {
        if (isOpponent(testCharId, other)) return true;
        return !isLang() && (hasQuarrelWith(other) || (isStanceAgainst(other) && !isWith(other)));
    }

    /// <summary>
    /// By hand he strikes anybody whom he may attack. Auto-play, also a quest's, strikes only whom he has chosen, who fights him or for the other
    /// side, or whom it is set to hunt.
    /// </summary>
    bool mayStrikeNow(Char other)
    {
        bool isByHand = !AutomaticPopupQor.isAuto, isChosen = other == charFocus && isManualFocus;
        return isByHand || isChosen || enmityTo(other) >= Enmity.Foe || AutomaticPopupQor.isHuntingPlayers;
    }

    /// <summary>A duel, or a vendetta that either has sworn.</summary>
    bool hasQuarrelWith(Char other) => isOpponent(testCharId, other) || isOpponent(killCharId, other) || isOpponent(other.killCharId, this);

    public bool isSwornEnemy(Char other) => isOpponent(killCharId, other) && isHostileTo(other);

    static bool isOpponent(int id, Char c) => id >= 0 && id == c.charID;

    /// <summary>One of his party, or a clone of theirs or his own.</summary>
    bool isWith(Char other)
    {
        Char person = other.owner ?? other;
        return person == this || TeamListPopupQor.isTeam(person);
    }

    bool isStanceAgainst(Char other)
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
