using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Kessar.Engine.Desktop.SdlEvent;

namespace Kessar.Engine.Desktop;

/// <summary>Passes mouse, touches, keys and typed text to the engine, each event as it comes: none is lost between two frames.</summary>
static unsafe class Devices
{
    static readonly long[] fingers = new long[10];

    static bool hasNews;

    /// <summary>Call it before the window opens.</summary>
    public static void Prepare()
    {
        // Otherwise Windows enlarges the finished picture on a dense display, and reports a smaller display.
        Sdl.SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        // Otherwise the click that activates the window reaches the game only sometimes. Macs have their own convention.
        if (!OperatingSystem.IsMacOS()) Sdl.SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        Sdl.PreferX11();
        // Otherwise a graphics driver that can't be loaded ends the process without a word.
        SystemErrors.Ignore("libX11.so.6", "XSetErrorHandler");
        // Otherwise a search for a Wayland desktop where there is none may write to the terminal.
        SystemErrors.Ignore("libwayland-client.so.0", "wl_log_set_handler_client");
        // Otherwise the sound library writes to an ordinary user's terminal if D-Bus runs without rtkit.
        Sdl.SetVariable("ALSOFT_LOGLEVEL", "0", overwrites: 0);
        // The game uses no game pads. The library would poll a connected one a thousand times a second, even while the game rests.
        Sdl.SetHint("SDL_AUTO_UPDATE_JOYSTICKS", "0");
        // Otherwise KDE turns off the effects of the whole desktop while the game is open.
        Sdl.SetHint("SDL_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR", "0");
        Typing.Prepare();
    }

    public static void Listen()
    {
        Typing.Listen();
        Input.Clipboard = new SystemClipboard();
        Sdl.AddEventWatch(&Hear, 0);
    }

    /// <summary>Returns whether any event has arrived since the last call.</summary>
    public static bool TakeNews()
    {
        bool had = hasNews;
        hasNews = false;
        return had;
    }

    // An exception that escapes this callback would end the process.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(nint data, SdlEvent* e)
    {
        if (e->Type != Kind.EndOfQueue) hasNews = true;
        try
        {
            Take(e);
        }
        catch (Exception error) when (GameLoop.Reported(error)) { }
        return 0;
    }

    internal static void Take(SdlEvent* e)
    {
        switch (e->Type)
        {
            case Kind.MouseMotion:
                Mouse.Moved(e->Motion);
                break;
            case Kind.MouseDown:
                Mouse.ButtonChanged(e->Button, down: true);
                break;
            case Kind.MouseUp:
                Mouse.ButtonChanged(e->Button, down: false);
                break;
            case Kind.MouseWheel:
                Input.Wheel += e->Wheel.Y;
                Input.WheelAcross += e->Wheel.X;
                break;
            case Kind.FingerDown when Sdl.GetTouchDeviceType(e->Finger.Device) == Sdl.TouchScreen:
                FingerChanged(e->Finger, TouchPhase.Began); // trackpads report their fingers too
                break;
            case Kind.FingerMotion:
                FingerChanged(e->Finger, TouchPhase.Moved);
                break;
            case Kind.FingerUp:
                FingerChanged(e->Finger, TouchPhase.Ended);
                break;
            case Kind.KeyDown:
                KeyChanged(e->Key, down: true);
                break;
            case Kind.KeyUp:
                KeyChanged(e->Key, down: false);
                break;
            case Kind.TextComposed:
                Input.Compose(Text(e->Text.Utf8));
                break;
            case Kind.LongTextComposed:
                Input.Compose(Text(e->LongText.Utf8));
                break;
            case Kind.TextTyped:
                Typing.Typed(Text(e->Text.Utf8));
                break;
            case Kind.Window when e->Window.Change is WindowChange.Minimised or WindowChange.Restored:
                Window.Minimised = e->Window.Change == WindowChange.Minimised;
                break;
            case Kind.Window when e->Window.Change is WindowChange.FocusGained or WindowChange.FocusLost:
                bool isGained = e->Window.Change == WindowChange.FocusGained;
                Typing.FocusChanged(isGained);
                Mouse.FocusChanged(isGained);
                break;
        }
    }

    static string Text(byte* utf8) => Marshal.PtrToStringUTF8((nint)utf8) ?? "";

    internal static Vector2 Pixel(float x, float y) => new(x, Screen.Height - y);

    // Fingers get the lowest free number. 0 means that a place is free.
    static void FingerChanged(FingerBody touch, TouchPhase phase)
    {
        long finger = touch.Id + 1;
        int id = Array.IndexOf(fingers, finger);
        if (id < 0 && phase == TouchPhase.Began) id = Array.IndexOf(fingers, 0);
        if (id < 0) return;
        fingers[id] = phase == TouchPhase.Ended ? 0 : finger;
        Input.Touch(id, phase, Pixel(touch.X * Screen.Width, touch.Y * Screen.Height));
    }

    static void KeyChanged(KeyBody change, bool down)
    {
        bool isRepeated = change.Repeated != 0;
        if (down && !isRepeated) InputField.NoteKey();
        bool isStray = isRepeated && !InputField.TakesRepeats;
        Typing.KeyChanged(change, down, isStray);
        Key key = KeyNames.Find(change.Symbol, change.Position);
        Input.Shift = (change.Held & Modifiers.Shift) != 0;
        Input.CapsLock = (change.Held & Modifiers.CapsLock) != 0;
        bool isForInputMethod = down && Input.Composition != "" && !Input.KeysEndWords;
        if (key == Key.None || isForInputMethod) return;

        if (!isRepeated) Input.Press(key, down);
        if (down && !isStray && KeyNames.Edit(key, change.Held, OperatingSystem.IsMacOS()) is { } edit) Input.Edit(edit);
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
