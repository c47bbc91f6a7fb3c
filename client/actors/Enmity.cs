namespace Kessar;

/// <summary>How hostile a character is to the hero, from the friendliest. A PK mode alone is no fight: some players keep it on all day.</summary>
public enum Enmity
{
    /// <summary>They may not fight, or the hero has no PK mode on, and must not begin a fight by accident.</summary>
    None,

    /// <summary>The hero has a PK mode on, the other character has not.</summary>
    Prey,

    /// <summary>Both have a PK mode on.</summary>
    Rival,

    /// <summary>They are fighting each other.</summary>
    Opponent,

    /// <summary>They fight for different sides of a battle.</summary>
    OtherSide,
}
