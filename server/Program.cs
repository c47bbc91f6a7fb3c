/*
 * Runs the server as a console program. It reads the options, starts the server, prints one line
 * with its addresses and waits for a signal or, if owned, also for the end of its input. Leaving
 * the program then disposes the server, which saves. It returns 0 after help or a normal end, 2
 * for wrong arguments, and 1 or 3 if the start fails.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Kessar.Server;
using Kessar.Server.World;

// Set before anything is read or printed, so that numbers do not depend on the machine's language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Terminal.Outlive();

if (args.Contains("--help") || args.Contains("-h"))
{
    Console.WriteLine(CommandLine.Usage);
    return 0;
}
if (CommandLine.Parse(args) is not var (options, isOwned))
{
    Console.Error.WriteLine(CommandLine.Usage);
    return 2;
}

// These outlast the server, which saves as it ends: by "dotnet run" each signal arrives twice.
var stopped = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
using PosixSignalRegistration interrupt = StopOn(PosixSignal.SIGINT), terminate = StopOn(PosixSignal.SIGTERM);

using PracticeServer? server = Start(options, out int fault);
if (server is null) return fault;
Console.WriteLine($"ready list={server.ListAddress} game={Game.Host}:{server.Port}");

// Reading to the end completes only when the input closes; what arrives before is ignored.
if (isOwned) await Task.WhenAny(stopped.Task, Task.Run(Console.In.ReadToEnd));
else await stopped.Task;
return 0;

PosixSignalRegistration StopOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
{
    // Without this the signal would end the process at once, and the server would not be disposed.
    context.Cancel = true;
    stopped.TrySetResult();
});

static PracticeServer? Start(ServerOptions options, out int fault)
{
    const int NoServer = 1, NoWorld = 3;
    fault = 0;
    try
    {
        return new PracticeServer(options);
    }
    catch (Exception e) when (e is WorldException or InvalidDataException or IOException or UnauthorizedAccessException or System.Net.Sockets.SocketException)
    {
        // The message tells all that has to be mended in the world or the saved game.
        Console.Error.WriteLine(e.Message);
        // 3 means that the data has to be mended, 1 that a file, a right or a port stood in the
        // way.
        fault = e is WorldException or InvalidDataException ? NoWorld : NoServer;
        return null;
    }
}
