namespace Kessar;

// Whether a character is hindered or hidden: derived from the current effects, which may end in any order.
public partial class Char
{
    /// <summary>Hidden by the server, whatever effects the character has.</summary>
    public bool isVeiled;

    /// <summary>Ends a freeze early: after a revival, on a new map, and when the server places the character.</summary>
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

    /// <summary>Can't move.</summary>
    public bool isLockMove => isFrozen || isLockAttack || hasEffect(EffectTemplate.ROOT);

    public bool isLockAttack => hasEffect(EffectTemplate.STUN);

    public bool isHiding => hasEffect(EffectTemplate.HIDDEN) || hasEffect(EffectTemplate.HIDDEN_STRONG);

    /// <summary>A clone and a companion hide with their owner.</summary>
    public bool isInvisible => isVeiled || isHiding || owner is { isVeiled: true } or { isHiding: true };

    /// <summary>Not drawn at all. The hero and the hero's own companions are drawn half transparent instead.</summary>
    public override bool isConcealed => isInvisible && !me && owner?.me != true;

    /// <summary>The owner of a clone or companion; null for everybody else.</summary>
    protected virtual Char owner => ownerID < 1 ? null : ownerID == itMe().charID ? itMe() : MapScr.getCharInMap(ownerID);

    /// <summary>The player's keys have no effect.</summary>
    public static bool isLockKey => ischangingMap || itMe().isFallen || itMe().isFrozen;

    /// <summary>The hero is hypnotised.</summary>
    public bool isBiThoiMien => sleep != null;

    /// <summary>Haunts the hypnotised hero.</summary>
    public bool isCharThoiMien => itMe().sleep?.haunters.Contains(charID) == true;

    EffectGame sleep => me ? getEffByID(EffectGame.EFF_54) : null;

    /// <summary>The height at which a hypnotised hero is bound to a line.</summary>
    public int xOnlyMoveLR => sleep?.param ?? NO_LINE;

    /// <summary>Bound to a line: can only move left and right.</summary>
    public bool isOnlyMoveLR() => xOnlyMoveLR != NO_LINE;

    /// <summary>While the hero is bound to a line, all other characters are kept on it as well.</summary>
    bool isPinned => typeC == C_CHAR && itMe().isOnlyMoveLR();

    /// <summary>Releases the hero from the line after a change of place. The next line is where the hero lands.</summary>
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

    /// <summary>Effects are drawn only on living, visible characters.</summary>
    bool showsEffects => !isFallen && !isRushing && !isConcealed;

    void paintEffects()
    {
        foreach (EffectGame e in listEff)
            if (showsEffects) e.paintOn(this);
            else e.closePicture();
    }
}
