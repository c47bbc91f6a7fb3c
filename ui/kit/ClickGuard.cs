using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Ignores the second click of a double click.</summary>
public class ClickGuard
{
    long end;
    Vector2 place;

    public bool isHolding => Input.Moment < end;

    /// <summary>Whether a click is at the place of the last one, and too soon after it. A click elsewhere counts.</summary>
    public bool isHoldingHere => isHolding && LastInput.isSamePlace(place);

    public void hold() => (end, place) = (Input.Moment + LastInput.DOUBLE_CLICK, LastInput.placeClicked);
}
