using System.Diagnostics;
using Kessar.Engine.Desktop;

namespace Kessar;

/// <summary>Tells the player why the game is gone, in a box of the system's own. It comes only where nobody reads the terminal, as after a double click.</summary>
static class FailureNotice
{
    // Then the box goes by itself: a script that has started the game gets no further until then.
    static readonly TimeSpan longest = TimeSpan.FromSeconds(60);

    /// <summary>The text is named by its field, since none may be loaded yet.</summary>
    public static void show(string field)
    {
        if (Terminal.isRead()) return;
        using Timer end = new(static _ => Process.GetCurrentProcess().Kill(), null, longest, Timeout.InfiniteTimeSpan);
        string place = LogFile.path == null ? "" : "\n\nLog: " + LogFile.path;
        WithoutWindow.Tell("Kessar", mText.inEveryLanguage(field) + place);
    }
}
