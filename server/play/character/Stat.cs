namespace Kessar.Server;

/// <summary>The numbers of a character that skills, pills, dishes and buffs add to, as <c>skill-options.tsv</c> names them.</summary>
enum Stat
{
    None,
    Hp,
    Mp,
    Damage,
    Guard,
    Accuracy,
    Dodge,
    Critical,
    Speed,
    HpEachBeat,
    MpEachBeat,
    HpEachHit,
    Experience,
    Healing,
    Burning,

    /// <summary>What holds off an element, in the order of the elements from 1.</summary>
    Fire,
    Water,
    Wind,
    Dark,
}
