using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Forgets clicks for so long after another.</summary>
public class ClickGuard(int milliseconds)
{
    long end;
    Vector2 place;

    public bool isHolding => Input.Moment < end;

    /// <summary>Only where the other was: whoever clicks elsewhere means it.</summary>
    public bool isHoldingHere => isHolding && Surface.isSamePlace(place);

    public void hold() => (end, place) = (Input.Moment + milliseconds, Surface.placeClicked);
}
