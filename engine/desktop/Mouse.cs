using static Kessar.Engine.Desktop.SdlEvent;

namespace Kessar.Engine.Desktop;

/// <summary>Reports the left mouse button as touch 0.</summary>
static class Mouse
{
    // The window lost the focus while the button was down. X11 reports the release to no window, and the library, which believes the button held,
    // swallows the next press.
    static bool isUnsure;

    // The button has been up since the window lost the focus.
    static bool isReleased;

    static bool isHeld;

    // Presses elsewhere are not for the game, although X11 may report the pointer over its window.
    static bool hasFocus = true;

    public static void Moved(MotionBody mouse)
    {
        if (mouse.Device == TouchMouse) return;
        Input.Pointer = Devices.Pixel(mouse.X, mouse.Y);
        if (mouse.IsLeftHeld) Input.Touch(0, TouchPhase.Moved, Input.Pointer);
    }

    public static void ButtonChanged(ButtonBody mouse, bool down)
    {
        if (!mouse.IsLeft || mouse.Device == TouchMouse) return;
        Input.Pointer = Devices.Pixel(mouse.X, mouse.Y);
        // A release alone means a swallowed press. Not on Windows, which reports a missed release when the window comes back.
        bool isPressMissing = !down && isUnsure && isReleased && !OperatingSystem.IsWindows();
        if (down || isPressMissing) Press();
        isUnsure = false;
        if (!down) Release(TouchPhase.Ended);
    }

    /// <summary>Losing the focus cancels a press, as it releases the keys.</summary>
    public static void FocusChanged(bool isGained)
    {
        hasFocus = isGained;
        if (isGained || !isHeld) return;
        Release(TouchPhase.Cancelled);
        (isUnsure, isReleased) = (true, false);
    }

    /// <summary>Called once a frame: finds the press that the window library has swallowed.</summary>
    public static void Follow(Func<bool> isDown, Func<bool> isOverWindow)
    {
        if (!isUnsure) return;
        if (!isDown()) isReleased = true;
        else if (isReleased && hasFocus && isOverWindow())
        {
            isUnsure = false;
            Press();
        }
    }

    static void Press()
    {
        isHeld = true;
        Input.Touch(0, TouchPhase.Began, Input.Pointer);
    }

    static void Release(TouchPhase how)
    {
        isHeld = false;
        Input.Touch(0, how, Input.Pointer);
    }
}
