namespace Kessar;

/// <summary>What somebody is to the player, from the friendliest. A stance alone is no fight: some wear theirs all day.</summary>
public enum Enmity
{
    /// <summary>They may not fight, or the player is at peace: he begins no fight by chance.</summary>
    None,

    /// <summary>The player wears a stance, and the other one does not.</summary>
    Prey,

    /// <summary>Both are out for a fight.</summary>
    Rival,

    /// <summary>They fight.</summary>
    Foe,

    /// <summary>They fight for two sides.</summary>
    OtherSide,
}
