using System.Runtime.InteropServices;
using System.Text;

namespace Kessar;

/// <summary>The terminal from which the game was started. When it closes, or its output goes to a full disk or nowhere, the game goes on.</summary>
public sealed partial class Terminal(TextWriter output) : TextWriter
{
    const int PARENT = -1, ERRORS = -12, PIPE = 3;

    static PosixSignalRegistration hangUp;
    static Terminal errors;
    static bool hasLeft;

    public override Encoding Encoding => output.Encoding;

    public static void outlive()
    {
        // Windows gives a program with windows no terminal until it asks for that of its parent process.
        if (OperatingSystem.IsWindows()) AttachConsole(PARENT);
        hangUp ??= PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        Console.SetError(errors = new Terminal(Console.Error));
    }

    /// <summary>Leaves the terminal after the last output: on Windows, a program ends with its terminal, and by Ctrl+C in it.</summary>
    public static void leave()
    {
        if (!OperatingSystem.IsWindows()) return;
        hasLeft = true;
        // A file continues to receive output.
        if (!Console.IsErrorRedirected) errors.fallSilent();
        FreeConsole();
    }

    void fallSilent() => output = Null;

    public override void Write(char letter) => attempt(() => output.Write(letter));
    public override void WriteLine(string line) => attempt(() => output.WriteLine(line));

    /// <summary>Errors are read at once: by a person at a terminal, or by a program at the end of a pipe. A file may never be read.</summary>
    public static bool isRead() => Console.IsErrorRedirected ? isPipe() : !hasLeft;

    static bool isPipe() => OperatingSystem.IsWindows()
        ? GetFileType(GetStdHandle(ERRORS)) == PIPE
        : new FileInfo("/dev/fd/2").LinkTarget?.StartsWith("pipe:") == true;

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("kernel32.dll")]
    private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32.dll")]
    private static partial int FreeConsole();

    static void attempt(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // nobody can read it
    }
}
