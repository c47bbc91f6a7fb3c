namespace Kessar.Engine.Desktop;

/// <summary>Keys that are held with another, as the window system numbers them: a bit for the left one and one for the right.</summary>
[Flags]
enum Modifiers : ushort
{
    None = 0,
    Shift = 0x3,
    Control = 0xC0,
    Alt = 0x300,
    Command = 0xC00,
    CapsLock = 0x2000,
}
