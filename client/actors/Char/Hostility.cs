namespace Kessar;

// Whom the player may fight.
public partial class Char
{
    const int EFF_ATTACK_BAN = 53, EFF_MATCH_WAIT = 14;

    /// <summary>Milliseconds without a stroke after which a fight is over: the keys are still being pressed when the other falls.</summary>
    const int PAUSE_AFTER_FIGHT = 1500;

    /// <summary>Whom the player has struck at last, and when.</summary>
    mObj struck;
    long timeStruck = -PAUSE_AFTER_FIGHT;

    public void noteStroke(mObj foe)
    {
        (struck, timeStruck) = (foe, GameCanvas.getTime());
        if (foe is Char) noteBlow();
    }

    /// <summary>He still presses, though there is nobody left to strike.</summary>
    public void prolongFight() => timeStruck = GameCanvas.getTime();

    public bool isInFight => GameCanvas.getTime() - timeStruck < PAUSE_AFTER_FIGHT;

    public bool isFighting(mObj foe) => foe == struck && isInFight;

    public bool isFallen => statusM is S_DEAD or S_DEADFLY;

    public bool isUnseen => statusM == S_HIDE || isInvisible;

    public bool isAlive => HP >= 1 && !isFallen;

    /// <summary>On the feet and to be seen.</summary>
    public bool isInPlay => !isFallen && !isUnseen;

    /// <summary>Takes part in a battle of two sides.</summary>
    public bool hasSide => tPk is T_PHE_1 or T_PHE_2;

    /// <summary>He has a duel, fights for a side, or waits for the beginning of his match.</summary>
    public bool isContender => testCharId != NO_CHAR || hasSide || isEffTimeWaitPk();

    /// <summary>Watches the fight in the arena from below.</summary>
    public bool isSpectator => LoadMapgame.mapID == MapScr.MAP_ARENA && !hasSide;

    /// <summary>The server has told where he dies; the flight there begins with the next tick.</summary>
    public bool isAboutToDie => wdx != 0 || wdy != 0;

    /// <summary>By the server's word, whatever is to be seen of it yet.</summary>
    public bool isKilled => isAboutToDie || !isAlive;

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

    /// <summary>A village allows nothing but duels.</summary>
    bool isHostileTo(Char other)
    {
        if (isOpponent(testCharId, other)) return true;
        if (isLang()) return false;
        bool isVendetta = isOpponent(killCharId, other) || isOpponent(other.killCharId, this);
        return isVendetta || (isStanceAgainst(other) && !TeamListPopupQor.isTeam(other));
    }

    static bool isOpponent(int id, Char c) => id >= 0 && id == c.charID;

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
