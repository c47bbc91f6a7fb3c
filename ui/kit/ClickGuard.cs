using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Forgets clicks for so long after another.</summary>
public class ClickGuard(int milliseconds)
{
    long end;
    Vector2 place;

    public bool isHolding => Input.Moment < end;

    /// <summary>A click where the last one was comes too soon after it. Whoever clicks elsewhere means it.</summary>
    public bool isHoldingHere => isHolding && Surface.isSamePlace(place);

    public void hold() => (end, place) = (Input.Moment + milliseconds, Surface.placeClicked);
}
