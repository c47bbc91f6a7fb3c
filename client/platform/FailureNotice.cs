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
        if (!Terminal.isRead()) Process.Start(Environment.ProcessPath, [OPTION, field, LogFile.path ?? ""]);
    }

    /// <summary>Comes back when the player has closed it.</summary>
    public static void show(string field, string log)
    {
        string place = log == "" ? "" : "\n\nLog: " + log;
        WithoutWindow.Tell("Kessar", mText.inEveryLanguage(field) + place);
    }
}
