using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Ignores clicks for a time after another one.</summary>
public class ClickGuard(int milliseconds)
{
    long end;
    Vector2 place;

    public bool isHolding => Input.Moment < end;

    /// <summary>A click at the place of the last one comes too soon after it. A click elsewhere counts.</summary>
    public bool isHoldingHere => isHolding && Surface.isSamePlace(place);

    public void hold() => (end, place) = (Input.Moment + milliseconds, Surface.placeClicked);
}
