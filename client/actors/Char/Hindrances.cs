namespace Kessar;

/// What holds, locks or hides a character. It follows from the effects that he has now, so that they may end in any order.
public partial class Char
{
    /// The server shows him to nobody, whatever effects he has.
    public bool isVeiled;

    bool isFrozen => hasEffect(EffectTemplate.FREEZE);

    /// Stays where he is.
    public bool isLockMove => isFrozen || isLockAttack || hasEffect(EffectTemplate.ROOT);

    public bool isLockAttack => hasEffect(EffectTemplate.STUN);

    public bool isHiding => hasEffect(EffectTemplate.HIDDEN) || hasEffect(EffectTemplate.HIDDEN_STRONG);

    /// A clone and a companion hide with their owner.
    public bool isInvisible => isVeiled || isHiding || owner is { isVeiled: true } or { isHiding: true };

    /// The player sees himself and his own helpers half, and of others nothing at all.
    public override bool isConcealed => isInvisible && !me && owner?.me != true;

    /// None for whoever stands for himself.
    protected virtual Char owner => ownerID < 1 ? null : ownerID == itMe().charID ? itMe() : MapScr.getCharInMap(ownerID);

    /// No key of the player's counts.
    public static bool isLockKey => ischangingMap || itMe().isFallen || itMe().isFrozen;

    /// The player is hypnotised.
    public bool isBiThoiMien => sleep != null;

    /// Haunts the player in his sleep.
    public bool isCharThoiMien => itMe().sleep?.haunters.Contains(charID) == true;

    EffectGame sleep => me ? getEffByID(EffectGame.EFF_54) : null;

    /// The line that a hypnotised player is held on.
    public int xOnlyMoveLR => sleep?.param ?? NO_LINE;

    /// Held on a line: may only move left and right.
    public bool isOnlyMoveLR() => xOnlyMoveLR != NO_LINE;

    /// The line that holds the player holds everybody whom he sees.
    bool isPinned => typeC == C_CHAR && itMe().isOnlyMoveLR();

    /// In another place the old line means nothing: the next one is where he comes down.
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

    /// Nothing burns on a grave, or betrays somebody hidden.
    bool showsEffects => !isFallen && !isRushing && !isConcealed;

    void paintEffects()
    {
        foreach (EffectGame e in listEff)
            if (showsEffects) e.paintOn(this);
            else e.closePicture();
    }
}
