using System.Numerics;
using static Kessar.Engine.Desktop.SdlEvent;

namespace Kessar.Engine.Desktop;

/// <summary>The left button as touch 0.</summary>
static class Mouse
{
    // The window went to the back with the button down. Under X11 its release is then told to nobody, and the window
    // library, which takes it for held, swallows the next press.
    static bool isUnsure;

    // The release has come since, told or not.
    static bool hasLetGo;

    static bool isHeld;

    // A press elsewhere is not for the game, though under X11 the pointer may go on to seem over its window.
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
        // Windows makes up for the release that it has missed when the window comes back: that ends no new press.
        bool isPressMissing = !down && isUnsure && hasLetGo && !OperatingSystem.IsWindows();
        if (down || isPressMissing) Press();
        isUnsure = false;
        if (!down) LetGo(TouchPhase.Ended);
    }

    /// <summary>Whoever holds something by the mouse lets go of it with the window, as of the keys.</summary>
    public static void FocusChanged(bool isGained)
    {
        hasFocus = isGained;
        if (isGained || !isHeld) return;
        LetGo(TouchPhase.Cancelled);
        (isUnsure, hasLetGo) = (true, false);
    }

    /// <summary>Once a frame: finds the press that the window library has swallowed.</summary>
    public static void Follow(Func<bool> isDown, Func<bool> isOverWindow)
    {
        if (!isUnsure) return;
        if (!isDown()) hasLetGo = true;
        else if (hasLetGo && hasFocus && isOverWindow())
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

    static void LetGo(TouchPhase how)
    {
        isHeld = false;
        Input.Touch(0, how, Input.Pointer);
    }
}
