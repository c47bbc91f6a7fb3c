namespace Kessar.Server;

/// The numbers of a character that skills, pills, dishes and buffs add to, as `skill-options.tsv` names them.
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

    /// What holds off an element, in the order of the elements from 1.
    Fire,
    Water,
    Wind,
    Dark,
}
