using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Kessar.Server;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args.Length % 2 != 0 || args.Where((_, i) => i % 2 == 0).Any(name => name is not ("--port" or "--list-port" or "--data" or "--world" or "--owner")))
{
    Console.Error.WriteLine("kessar-server [--port N] [--list-port N] [--data FOLDER] [--world FOLDER] [--owner PROCESS]");
    Console.Error.WriteLine("Port 0 takes a free one. With an owner, the server saves and ends when that process ends or closes the server's input.");
    return 2;
}

string? Option(string name) => Array.IndexOf(args, name) is var i and >= 0 ? args[i + 1] : null;
int Number(string name) => int.Parse(Option(name) ?? "0");

var options = new ServerOptions
{
    Port = Number("--port"), ListPort = Number("--list-port"), AccountFolder = Option("--data"), RegisterFirst = true, Log = Console.WriteLine,
};
if (Option("--world") is { } world) options = options with { WorldFolder = world };

using PracticeServer? server = Start(options);
if (server is null) return 1;
Console.WriteLine($"ready list={server.ListAddress} game=127.0.0.1:{server.Port}");

var stopped = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
using PosixSignalRegistration interrupt = StopOn(PosixSignal.SIGINT), terminate = StopOn(PosixSignal.SIGTERM), hangUp = StopOn(PosixSignal.SIGHUP);
if (Number("--owner") is > 0 and var owner) await Task.WhenAny(stopped.Task, Task.Run(Console.In.ReadToEnd), EndOf(owner));
else await stopped.Task;
return 0;

PosixSignalRegistration StopOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
{
    context.Cancel = true;
    stopped.TrySetResult();
});

// A process that is gone already makes this fail, which ends the wait as well.
static async Task EndOf(int process) => await Process.GetProcessById(process).WaitForExitAsync();

// A fault in a data file names its file and line: whoever edited it needs no more than that.
static PracticeServer? Start(ServerOptions options)
{
    try
    {
        return new PracticeServer(options);
    }
    catch (Exception e) when (e is InvalidDataException or IOException or System.Net.Sockets.SocketException)
    {
        Console.Error.WriteLine(e.Message);
        return null;
    }
}
