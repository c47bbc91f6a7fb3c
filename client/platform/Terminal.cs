using System.Runtime.InteropServices;
using System.Text;

namespace Kessar;

/// <summary>The terminal from which the game was started. When it closes, or its output goes to a full disk or nowhere, the game goes on.</summary>
sealed partial class Terminal(TextWriter output) : TextWriter
{
    const int PARENT = -1;

    static PosixSignalRegistration hangUp;

    public override Encoding Encoding => output.Encoding;

    public static void outlive()
    {
        // Windows gives a program with windows no terminal until it asks for that of whoever started it.
        if (OperatingSystem.IsWindows()) AttachConsole(PARENT);
        hangUp ??= PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        Console.SetError(new Terminal(Console.Error));
    }

    public override void Write(char letter) => attempt(() => output.Write(letter));
    public override void WriteLine(string line) => attempt(() => output.WriteLine(line));

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int process);

    static void attempt(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // nobody can read it
    }
}
