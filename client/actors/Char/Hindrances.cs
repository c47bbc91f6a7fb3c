namespace Kessar;

// What hinders or hides a character. It follows from the effects that he has now, so that they may end in any order.
public partial class Char
{
    /// <summary>The server shows him to nobody, whatever effects he has.</summary>
    public bool isVeiled;

    /// <summary>A revival, a new map and the server's word about his place wake him from a daze before its time.</summary>
    public void wakeFromDaze() => dropEffects(static e => e.template.type == EffectTemplate.FREEZE);

    void dropOverdueHolds() =>
        dropEffects(static e => e.isOverdue && e.template.type is EffectTemplate.STUN or EffectTemplate.FREEZE or EffectTemplate.ROOT);

    void dropEffects(Predicate<EffectGame> isOver)
    {
        foreach (EffectGame e in listEff)
            if (isOver(e)) e.close();
        listEff.RemoveAll(isOver);
    }

    bool isFrozen => hasEffect(EffectTemplate.FREEZE);

    /// <summary>Stays where he is.</summary>
    public bool isLockMove => isFrozen || isLockAttack || hasEffect(EffectTemplate.ROOT);

    public bool isLockAttack => hasEffect(EffectTemplate.STUN);

    public bool isHiding => hasEffect(EffectTemplate.HIDDEN) || hasEffect(EffectTemplate.HIDDEN_STRONG);

    /// <summary>A clone and a companion hide with their owner.</summary>
    public bool isInvisible => isVeiled || isHiding || owner is { isVeiled: true } or { isHiding: true };

    /// <summary>The player sees himself and his own helpers half, and of others nothing at all.</summary>
    public override bool isConcealed => isInvisible && !me && owner?.me != true;

    /// <summary>None for whoever stands for himself.</summary>
    protected virtual Char owner => ownerID < 1 ? null : ownerID == itMe().charID ? itMe() : MapScr.getCharInMap(ownerID);

    /// <summary>No key of the player's counts.</summary>
    public static bool isLockKey => ischangingMap || itMe().isFallen || itMe().isFrozen;

    /// <summary>The player is hypnotised.</summary>
    public bool isBiThoiMien => sleep != null;

    /// <summary>Haunts the player in his sleep.</summary>
    public bool isCharThoiMien => itMe().sleep?.haunters.Contains(charID) == true;

    EffectGame sleep => me ? getEffByID(EffectGame.EFF_54) : null;

    /// <summary>The line that a hypnotised player is kept on.</summary>
    public int xOnlyMoveLR => sleep?.param ?? NO_LINE;

    /// <summary>Kept on a line: may only move left and right.</summary>
    public bool isOnlyMoveLR() => xOnlyMoveLR != NO_LINE;

    /// <summary>The line that keeps the player keeps everybody whom he sees.</summary>
    bool isPinned => typeC == C_CHAR && itMe().isOnlyMoveLR();

    /// <summary>Forgets the line that he is kept on. In another place it means nothing: the next one is where he comes down.</summary>
    void leaveLine() => sleep?.param = NO_LINE;

    void takeLine()
    {
        if (!isOnlyMoveLR()) sleep?.param = (int)y;
    }

    bool hasEffect(int type)
    {
        foreach (EffectGame e in listEff)
            if (e.template.type == type) return true;
        return false;
    }

    /// <summary>Nothing burns on a grave, or betrays somebody hidden.</summary>
    bool showsEffects => !isFallen && !isRushing && !isConcealed;

    void paintEffects()
    {
        foreach (EffectGame e in listEff)
            if (showsEffects) e.paintOn(this);
            else e.closePicture();
    }
}
