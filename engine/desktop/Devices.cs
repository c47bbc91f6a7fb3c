using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// Hands mouse, fingers, keys and typed text on to the engine, each event as it comes: nothing between two frames is lost.
static unsafe class Devices
{
    static readonly long[] fingers = new long[10];

    static Clip? typingArea;

    /// Before the window opens. The game shows no half-composed words: the input method is to do that itself.
    public static void Prepare()
    {
        Sdl.SetHint("SDL_IME_INTERNAL_EDITING", "1");
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
    }

    /// The input method is on only while a field is edited, and then stands at that field. Else it would swallow the game's keys.
    public static void FollowTyping()
    {
        Clip? area = (InputField.Current?.Object as UIObject)?.ScreenRect;
        if (area == typingArea) return;
        if (area is { } field)
        {
            if (typingArea is null) Sdl.StartTextInput();
            Sdl.SetTextInputRect(&field);
        }
        else Sdl.StopTextInput();
        typingArea = area;
    }

    public static void Listen()
    {
        Sdl.StopTextInput();
        Input.Clipboard = new SystemClipboard();
        Sdl.AddEventWatch(&Hear, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(nint data, byte* e)
    {
        switch (Sdl.At<uint>(e, 0))
        {
            case Sdl.MouseMotion when Sdl.At<uint>(e, 12) != Sdl.TouchMouse:
                Vector2 place = Pixel(Sdl.At<int>(e, 20), Sdl.At<int>(e, 24));
                Input.Pointer = place;
                if ((Sdl.At<uint>(e, 16) & 1) != 0) Input.Touch(0, TouchPhase.Moved, place);
                break;
            case Sdl.MouseDown when e[16] == 1 && Sdl.At<uint>(e, 12) != Sdl.TouchMouse:
                Input.Touch(0, TouchPhase.Began, Pixel(Sdl.At<int>(e, 20), Sdl.At<int>(e, 24)));
                break;
            case Sdl.MouseUp when e[16] == 1 && Sdl.At<uint>(e, 12) != Sdl.TouchMouse:
                Input.Touch(0, TouchPhase.Ended, Pixel(Sdl.At<int>(e, 20), Sdl.At<int>(e, 24)));
                break;
            case Sdl.MouseWheel:
                Input.WheelAcross += Sdl.At<float>(e, 28);
                Input.Wheel += Sdl.At<float>(e, 32);
                break;
            case Sdl.FingerDown:
                Finger(e, TouchPhase.Began);
                break;
            case Sdl.FingerMotion:
                Finger(e, TouchPhase.Moved);
                break;
            case Sdl.FingerUp:
                Finger(e, TouchPhase.Ended);
                break;
            case Sdl.KeyDown:
                KeyChanged(e, down: true);
                break;
            case Sdl.KeyUp:
                KeyChanged(e, down: false);
                break;
            case Sdl.TextInput:
                Input.Typed.Append(Marshal.PtrToStringUTF8((nint)(e + 12)));
                break;
            case Sdl.WindowEvent when e[12] is Sdl.Minimized or Sdl.Restored:
                Window.Minimised = e[12] == Sdl.Minimized;
                break;
        }
        return 0;
    }

    static Vector2 Pixel(float x, float y) => new(x, Screen.Height - y);

    /// Fingers get the lowest free number. 0 means that a place is free.
    static void Finger(byte* e, TouchPhase phase)
    {
        long finger = Sdl.At<long>(e, 16) + 1;
        int id = Array.IndexOf(fingers, finger);
        if (id < 0 && phase == TouchPhase.Began) id = Array.IndexOf(fingers, 0);
        if (id < 0) return;
        fingers[id] = phase == TouchPhase.Ended ? 0 : finger;
        Input.Touch(id, phase, Pixel(Sdl.At<float>(e, 24) * Screen.Width, Sdl.At<float>(e, 28) * Screen.Height));
    }

    static void KeyChanged(byte* e, bool down)
    {
        Key key = KeyNames.Find(symbol: Sdl.At<int>(e, 20), position: Sdl.At<int>(e, 16));
        ushort held = Sdl.At<ushort>(e, 24);
        bool shift = (held & Sdl.Shift) != 0, control = (held & Sdl.Control) != 0, repeated = e[13] != 0;
        Input.Shift = shift;
        Input.CapsLock = (held & Sdl.Caps) != 0;
        if (key == Key.None) return;
        if (!repeated) Input.Press(key, down, control);
        if (down && KeyNames.Edit(key, shift, control) is { } edit) Input.Edit(edit);
    }

    sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => Sdl.ClipboardText();
            set => Sdl.SetClipboardText(value);
        }
    }
}
