using System.ComponentModel;
using System.Diagnostics;

namespace Kessar;

/// The server that comes with the game: a process of its own that ends with it.
sealed class PracticeServer(string accounts) : IDisposable
{
    const string Ready = "ready list=", Nobody = "http://127.0.0.1:9";

    readonly TaskCompletionSource<string> address = new();
    Task<Process> running;

    /// Does not wait for it.
    public void Start() => running ??= Task.Run(launch);

    Process launch()
    {
        DirectoryInfo own = new(AppContext.BaseDirectory);
        string program = Path.Combine(own.Parent!.Parent!.Parent!.Parent!.FullName, "server", "bin", own.Parent.Name, own.Name, "kessar-server");
        try
        {
            Process process = Process.Start(new ProcessStartInfo(program, ["--data", accounts, "--owner", Environment.ProcessId.ToString()])
            {
                RedirectStandardOutput = true,
            });
            process!.OutputDataReceived += (_, e) => hear(e.Data);
            process.BeginOutputReadLine();
            return process;
        }
        catch (Win32Exception e)
        {
            Out.printError(e);
            address.TrySetResult(Nobody);
            return null;
        }
    }

    /// The host of its server list; waits until it is up. Without a server it is an address where nobody answers.
    public string Address()
    {
        Start();
        return address.Task.Result;
    }

    /// After the address, the server's log joins the game's.
    void hear(string line)
    {
        if (line == null) address.TrySetResult(Nobody);
        else if (line.StartsWith(Ready)) address.TrySetResult(line[Ready.Length..line.IndexOf(' ', Ready.Length)]);
        else Out.debugLog.WriteLine(line);
    }

    public void Dispose()
    {
        using Process process = running?.Result;
        process?.Kill();
    }
}
