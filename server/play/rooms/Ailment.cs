namespace Kessar.Server;

/// What a blow or a scroll can leave on a monster. The first five are numbered as clients know the elements.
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
