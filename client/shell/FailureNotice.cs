using System.Diagnostics;
using Kessar.Engine.Desktop;

namespace Kessar;

/// <summary>
/// Tells the player why the game is gone, in a box of the system's own. It comes only where nobody reads the terminal, as after a double click.
/// The program is started once more for it, so that the game itself can end at once: then its server saves, and it can be opened again.
/// </summary>
static class FailureNotice
{
    public const string OPTION = "--failure-notice";

    /// <summary>The text is named by its field, since none may be loaded yet.</summary>
    public static void open(string field)
    {
        if (Terminal.isRead()) return;
        // Whoever waits for the end of the game's output does not wait for the player to read.
        Process.Start(new ProcessStartInfo(Environment.ProcessPath, [OPTION, field, DataFolder.root, LogFile.path ?? ""])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        });
    }

    /// <summary>Comes back when the player has closed it, or at once while the same notice stands already.</summary>
    public static void show(string field, string folder, string log)
    {
        DataFolder.root = folder;
        if (!DataFolder.take($"{field}.notice", out FileStream taken)) return;
        using (taken)
        {
            string place = log == "" ? "" : "\n\nLog: " + log;
            WithoutWindow.Tell("Kessar", mText.inEveryLanguage(field) + place);
        }
    }
}
