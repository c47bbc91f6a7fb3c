namespace Kessar.Server;

/// <summary>Numbers of a character that passive skills and active effects raise, by their names in <c>skill-options.tsv</c>.</summary>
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

    /// <summary>Resistances, in the order of the elements from 1.</summary>
    Fire,
    Water,
    Wind,
    Dark,
}
