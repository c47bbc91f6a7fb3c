using System.Numerics;

namespace Kessar.Engine;

/// <summary>One finger from press to release. Handlers may keep it: the position goes on following the finger and stays readable after the release.</summary>
public sealed class PointerEvent
{
    /// <summary>Pixels from the lower left of the screen.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Movement since the last event of this finger.</summary>
    public Vector2 Delta { get; internal set; }

    public bool Dragging { get; internal set; }

    /// <summary>The press only stopped a list, or was meant for something else: the object under it gets the events, but must not act.</summary>
    public bool IsSpent { get; internal set; }
}

/// <summary>A behaviour that takes presses. A click is a release on the object that got the press, with no drag between.</summary>
public interface IPressHandler
{
    void OnPointerDown(PointerEvent eventData) { }
    void OnPointerUp(PointerEvent eventData) { }
    void OnPointerClick(PointerEvent eventData) { }
    void OnPointerEnter(PointerEvent eventData) { }
    void OnPointerExit(PointerEvent eventData) { }
}

/// <summary>A behaviour that takes drags begun on its object or below it.</summary>
public interface IDragHandler
{
    /// <summary>Nothing is clicked on its own object, so a drag from there needs no minimum distance.</summary>
    bool FollowsAtOnce => false;

    /// <summary>Whether a drag in this direction is for this handler, not for one around it.</summary>
    bool Takes(Vector2 way) => true;

    /// <summary>Called when a finger comes down, even if it does not drag. Returns whether that has stopped a movement.</summary>
    bool OnGrab() => false;

    void OnBeginDrag(PointerEvent eventData) { }
    void OnDrag(PointerEvent eventData) { }
    void OnEndDrag(PointerEvent eventData) { }
}

/// <summary>A behaviour that takes the mouse wheel over its object or below it.</summary>
public interface IWheelHandler
{
    void OnWheel(float notches, float across);
}
