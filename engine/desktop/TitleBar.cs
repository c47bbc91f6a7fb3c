using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// <summary>
/// As long as somebody holds the window's title bar, or has its menu open, Windows keeps the thread in a loop of its own.
/// Of the program's, that loop runs only timers: so one plays on.
/// </summary>
static unsafe partial class TitleBar
{
    const int WindowProcedure = -4;

    // The messages that may begin such a loop: those of mouse buttons on the frame, and the commands of its menu.
    const uint FirstOfButtons = 0xA1, LastOfButtons = 0xA9, Command = 0x112;

    // The shortest that there is. The frames keep their own pace.
    const uint Milliseconds = 10;

    const nint Timer = 1;

    static Action playOn = static () => { };
    static nint libraryProcedure;

    /// <summary>The system takes the messages of the window by itself: nobody else may.</summary>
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

    // An exception that leaves it would end the process.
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
