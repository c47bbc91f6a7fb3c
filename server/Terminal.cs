using System.Runtime.InteropServices;
using System.Text;

namespace Kessar.Server;

/// <summary>The terminal from which the server was started. The server goes on when it closes, or when its output goes to a full disk or nowhere.</summary>
sealed class Terminal(TextWriter output) : TextWriter
{
    static PosixSignalRegistration? hangUp;

    public override Encoding Encoding => output.Encoding;

    public static void Outlive()
    {
        hangUp ??= PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = true);
        Console.SetOut(new Terminal(Console.Out));
        Console.SetError(new Terminal(Console.Error));
    }

    public override void Write(char letter) => Try(() => output.Write(letter));
    public override void WriteLine(string? line) => Try(() => output.WriteLine(line));

    static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Nobody can read it.
        }
    }
}
