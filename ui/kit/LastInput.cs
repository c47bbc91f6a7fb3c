using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>What the player did last: where, when and on which surface the last click was, and whether it was for the game itself.</summary>
public static class LastInput
{
    /// <summary>Milliseconds within which the second click of a double click follows.</summary>
    public const int DOUBLE_CLICK = 500;

    /// <summary>When the player last clicked, dragged, pressed a key or typed.</summary>
    public static long timeActive { get; private set; }

    /// <summary>Place of the last click.</summary>
    public static Vector2 placeClicked { get; private set; }

    /// <summary>Time of the last click.</summary>
    public static long timeClicked { get; private set; }

    /// <summary>The surface that took the last click; null for the map and its controls.</summary>
    public static Surface clicked { get; private set; }

    /// <summary>The last click was beside the entries of a menu, which closes it.</summary>
    public static bool wasBesideMenu { get; private set; }

    /// <summary>The last click or key was for the game itself, not for a window: the player walks, fights or chats.</summary>
    public static bool isPlaying
    {
        get;
        set
        {
            field = value;
            if (value) GameHooks.playOn();
        }
    }

    /// <summary>The last click was so recent that the next one may complete a double click.</summary>
    public static bool hasJustClicked => Input.Moment - timeClicked < DOUBLE_CLICK;

    /// <summary>The last click was there.</summary>
    public static bool isSamePlace(Vector2 place) => Pointers.IsSamePlace(place, placeClicked);

    /// <summary>Called once a frame, before any input is dropped.</summary>
    internal static void noteActivity()
    {
        if (Input.Keys.Count > 0 || Input.Touches.Count > 0 || Input.Typed.Length > 0) timeActive = CanvasState.getTime();
    }

    /// <summary>Records scrolling and typing as use of a surface.</summary>
    internal static void noteUse()
    {
        if (Input.Wheel != 0) noteUse(Pointers.Hit(Input.Pointer));
        if (Input.Typed.Length > 0 && InputField.Current != null) noteUse(InputField.Current.Object);
    }

    internal static void noteClick(Vector2 place, UIObject hit)
    {
        (placeClicked, timeClicked, clicked) = (place, Input.Moment, Pointers.Nearest<Surface>(hit));
        wasBesideMenu = clicked != null && clicked.isMenu && hit == clicked.Object;
        isPlaying = clicked == null;
        noteUse(hit);
    }

    // An object is part of its panel and of the window around that: both are used.
    static void noteUse(DisplayObject o)
    {
        for (; o != null; o = o.Parent) o.Get<Surface>()?.use();
    }
}
