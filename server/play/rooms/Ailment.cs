namespace Kessar.Server;

/// <summary>Lasting effects of attacks and scrolls on monsters. The first five have the clients' numbers of the elements.</summary>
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
