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
        bool isPressMissing = !down && isUnsure && hasLetGo;
        if (down || isPressMissing) Press();
        isUnsure = false;
        if (!down) LetGo(TouchPhase.Ended);
    }

    /// <summary>Whoever holds something by the mouse lets go of it with the window, as of the keys.</summary>
    public static void FocusLost()
    {
        if (!isHeld) return;
        LetGo(TouchPhase.Cancelled);
        (isUnsure, hasLetGo) = (true, false);
    }

    /// <summary>Once a frame: finds the press that the window library has swallowed.</summary>
    public static void Follow(Func<bool> isDown, Func<bool> isOverWindow)
    {
        if (!isUnsure) return;
        if (!isDown()) hasLetGo = true;
        else if (hasLetGo && isOverWindow())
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
