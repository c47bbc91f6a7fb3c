using System.Globalization;
using System.Runtime.InteropServices;

namespace Kessar;

/// <summary>
/// The file with both logs of one run, beside that of the run before. Errors also go to the console.
/// Operators look for faults in it, so it contains the version, the system, and the time of each line.
/// </summary>
public static class LogFile
{
    public const string NAME = "kessar.log";

    /// <summary>Null until the file is open.</summary>
    public static string path { get; private set; }

    // Bytes after which the log of a run ends.
    const int LONGEST = 16 << 20;

    /// <summary>Opens the log. If no file can be written, the game runs without one.</summary>
    public static void open(string folder, string version)
    {
        try
        {
            string name = Path.Combine(Directory.CreateDirectory(folder).FullName, NAME);
            if (File.Exists(name)) File.Move(name, Path.ChangeExtension(name, ".old.log"), overwrite: true);
            StreamWriter file = new(new FileStream(name, FileMode.Create, FileAccess.Write, FileShare.Read | FileShare.Delete));
            (Out.debugLog, Out.errorLog) = (new Lines(file, null), new Lines(file, Console.Error));
            path = name;
            Out.debugLog.WriteLine($"Kessar {version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Out.printError("no log is kept: " + e.Message);
        }
    }

    sealed class Lines(StreamWriter file, TextWriter echo) : TextWriter
    {
        public override System.Text.Encoding Encoding => file.Encoding;

        bool isFull => file.BaseStream.Position >= LONGEST;

        public override void WriteLine(string line)
        {
            lock (file)
            {
                echo?.WriteLine(line);
                if (isFull) return;
                try
                {
                    write(line);
                    if (isFull) write("This log is full.");
                }
                catch (IOException) { } // a full disk is no reason to stop playing
            }
        }

        // An error has several lines.
        void write(string text)
        {
            string time = DateTimeOffset.FromUnixTimeMilliseconds(Engine.Clock.Milliseconds).ToString("u", CultureInfo.InvariantCulture) + " ";
            file.WriteLine(time + text.ReplaceLineEndings(Environment.NewLine + time));
            file.Flush();
        }
    }
}
