using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// <summary>While the title bar or the window's menu is held, Windows runs a message loop of its own. A timer keeps the game running in it.</summary>
static unsafe partial class TitleBar
{
    const int WindowProcedure = -4;

    // Messages that may start such a loop: mouse buttons on the window's frame, and its menu's commands.
    const uint FirstOfButtons = 0xA1, LastOfButtons = 0xA9, Command = 0x112;

    // The shortest that Windows has. The frames keep their own pace.
    const uint Milliseconds = 10;

    const nint Timer = 1;

    static Action playOn = static () => { };
    static nint libraryProcedure;

    /// <summary>Windows processes the window's messages: the game must not.</summary>
    public static bool IsHeld { get; private set; }

    public static void PlayOnWhileHeld(nint window, Action frame)
    {
        playOn = frame;
        libraryProcedure = SetWindowValue(window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Take);
    }

    [UnmanagedCallersOnly]
    static nint Take(nint window, uint message, nint what, nint where)
    {
        bool mayHold = message is (>= FirstOfButtons and <= LastOfButtons) or Command;
        if (!mayHold || IsHeld) return Pass(libraryProcedure, window, message, what, where);

        IsHeld = true;
        SetTimer(window, Timer, Milliseconds, &Tick);
        nint answer = Pass(libraryProcedure, window, message, what, where);
        KillTimer(window, Timer);
        IsHeld = false;
        return answer;
    }

    // An exception that escapes this callback would end the process.
    [UnmanagedCallersOnly]
    static void Tick(nint window, uint message, nint timer, uint time)
    {
        try
        {
            playOn();
        }
        catch (Exception error) when (GameLoop.Reported(error)) { }
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowValue(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint Pass(nint procedure, nint window, uint message, nint what, nint where);

    [LibraryImport("user32")]
    private static partial nint SetTimer(nint window, nint timer, uint milliseconds, delegate* unmanaged<nint, uint, nint, uint, void> tick);

    [LibraryImport("user32")]
    private static partial int KillTimer(nint window, nint timer);
}
