namespace Kessar.Server;

/// <summary>What a blow or a scroll can leave on a monster. The first five are numbered as clients know the elements.</summary>
enum Ailment
{
    Burning,
    Frozen,
    Stunned,
    Darkened,
    UndyingFire,
    Sealed,
    Bound,
    Slowed,
}
