/*
 * Lays C#'s view over the memory of an SDL event, so that a handler can read it through a pointer
 * without copying. The bodies all start at the same offset and overlap: read Type first, then only
 * the body that belongs to it. Order and width of the fields repeat SDL's C structs, so moving or
 * resizing one silently shifts those behind it.
 */
using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// <summary>An event of the window system as it lies in memory. Its type tells which of the bodies applies.</summary>
[StructLayout(LayoutKind.Explicit)]
unsafe struct SdlEvent
{
    // The type and a time stamp come first.
    const int Body = 8;

    /// <summary>
    /// Includes the zero byte that ends the text.
    /// </summary>
    const int TextBytes = 32;

    /// <summary>The device of mouse events that stand for a finger.</summary>
    public const uint TouchMouse = uint.MaxValue;

    [FieldOffset(0)] public Kind Type;
    [FieldOffset(Body)] public WindowBody Window;
    [FieldOffset(Body)] public KeyBody Key;
    [FieldOffset(Body)] public TextBody Text;
    [FieldOffset(Body)] public LongTextBody LongText;
    [FieldOffset(Body)] public MotionBody Motion;
    [FieldOffset(Body)] public ButtonBody Button;
    [FieldOffset(Body)] public WheelBody Wheel;
    [FieldOffset(Body)] public FingerBody Finger;

    public enum Kind : uint
    {
        Window = 0x200,
        /// <summary>
        /// Unnumbered names count on: KeyUp is 0x301, TextComposed 0x302, TextTyped 0x303. SDL uses
        /// 0x304 for another event, hence the explicit number after it.
        /// </summary>
        KeyDown = 0x300, KeyUp, TextComposed, TextTyped, LongTextComposed = 0x305,
        MouseMotion = 0x400, MouseDown, MouseUp, MouseWheel,
        FingerDown = 0x700, FingerUp, FingerMotion,
        EndOfQueue = 0x7F00, // the library's own mark
    }

    /// <summary>
    /// SDL sends other changes too, so a value may have no name here.
    /// </summary>
    public enum WindowChange : byte { Minimised = 7, Restored = 9, FocusGained = 12, FocusLost = 13 }

    [StructLayout(LayoutKind.Sequential)]
    public struct WindowBody
    {
        public uint Window;
        public WindowChange Change;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct KeyBody
    {
        public uint Window;
        /// <summary>
        /// Two bytes of padding follow, as in C, and put Position at 8 within the body.
        /// </summary>
        public byte State, Repeated;
        public int Position, Symbol;
        public Modifiers Held;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct TextBody
    {
        public uint Window;
        public fixed byte Utf8[TextBytes];
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct LongTextBody
    {
        public uint Window;
        /// <summary>
        /// Only a pointer lies in the event, not the text as in TextBody. In a 64-bit process four
        /// bytes of padding precede it.
        /// </summary>
        public byte* Utf8;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct MotionBody
    {
        public uint Window, Device, Buttons;
        public int X, Y;

        /// <summary>
        /// Buttons is a mask, unlike ButtonBody.Button, which is a number: 5 means that left and
        /// right are held.
        /// </summary>
        public readonly bool IsLeftHeld => (Buttons & 1) != 0;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct ButtonBody
    {
        public uint Window, Device;
        public byte Button, State, Clicks;
        public int X, Y;

        public readonly bool IsLeft => Button == 1;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct WheelBody
    {
        public uint Window, Device;
        public int WholeX, WholeY;
        public uint Direction;
        /// <summary>
        /// The same turn as WholeX and WholeY, but with the fractions that fine wheels and
        /// touchpads report.
        /// </summary>
        public float X, Y;
    }

    /// <summary>The place is a fraction of the window's size.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct FingerBody
    {
        /// <summary>
        /// Device is what Sdl.GetTouchDeviceType takes. Id tells apart fingers that touch at the
        /// same time.
        /// </summary>
        public long Device, Id;
        public float X, Y;
    }
}
