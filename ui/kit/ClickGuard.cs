using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Ignores clicks for some time after a click.</summary>
public class ClickGuard(int milliseconds)
{
    long end;
    Vector2 place;

    public bool isHolding => Input.Moment < end;

    /// <summary>Whether a click is at the place of the last one, and too soon after it. A click elsewhere counts.</summary>
    public bool isHoldingHere => isHolding && Surface.isSamePlace(place);

    public void hold() => (end, place) = (Input.Moment + milliseconds, Surface.placeClicked);
}
