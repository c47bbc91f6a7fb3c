using System.Diagnostics;
using Kessar.Engine.Desktop;

namespace Kessar;

/// <summary>
/// Tells the player why the game has ended: in the terminal, or without one, as after a double click, in a message box of the system.
/// A second process shows it, so that the game itself can end at once: then its server saves, and the game can be started again.
/// </summary>
static class FailureNotice
{
    public const string OPTION = "--failure-notice";

    /// <summary>The text is given by the name of its field, since no texts may be loaded yet.</summary>
    public static void open(string field)
    {
        if (Terminal.isRead())
        {
            Console.Error.WriteLine(mText.inEveryLanguage(field));
            return;
        }
        // A program that waits for the end of the game's output must not wait for the player to read.
        Process.Start(new ProcessStartInfo(Environment.ProcessPath, [OPTION, field, DataFolder.root, LogFile.path ?? ""])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            // In the locale "C", the message box of Linux would lose the Vietnamese and Thai letters.
            Environment = { ["LC_ALL"] = "C.UTF-8" },
        });
    }

    /// <summary>Returns when the player has closed the notice, or at once if the same one is already open.</summary>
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
