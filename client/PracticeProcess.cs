using System.Diagnostics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The practice server that comes with the game: a process of its own that ends with the game, and whose log joins the game's. If it ends earlier, it is
/// restarted on the ports that the game knows.
/// </summary>
public sealed class PracticeProcess(string program, params string[] options) : IDisposable
{
    const string Ready = "ready list=";

    /// <summary>Exit code of a server whose world or saved game has faults, which it has reported.</summary>
    const int NO_WORLD = 3;

    static readonly TimeSpan timeToStart = TimeSpan.FromSeconds(30), timeToSave = TimeSpan.FromSeconds(35), timeToRetry = TimeSpan.FromSeconds(5);

    // The host of the server list; null if the server cannot start.
    TaskCompletionSource<string> address = new();
    readonly Lock gate = new();
    Task<Process> running;

    // The ports of the first start, as options.
    string[] ports = [];

    bool isUp, isOver;

    /// <summary>Called if the server cannot start before its world or saved game is mended.</summary>
    public Action WorldIsWrong;

    /// <summary>Called whenever the server is ready, on another thread.</summary>
    public Action HasCome;

    /// <summary>The server beside this game, with the world that can be edited: near the resources, also among the sources.</summary>
    public static PracticeProcess OfThisBuild(string accounts)
    {
        string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "kessar-server.exe" : "kessar-server");
        string world = Path.Combine(Path.GetDirectoryName(ResourceFiles.Locate()), "server", "data");
        return new(program, "--data", accounts, "--world", world);
    }

    /// <summary>Does not wait for the server. A failed start is tried again: another server may have been using the saved game.</summary>
    public void Start()
    {
        lock (gate)
        {
            bool hasGivenUp = address.Task is { IsCompletedSuccessfully: true, Result: null };
            if (hasGivenUp) address = new();
            if (running == null || hasGivenUp) running = Task.Run(launch);
        }
    }

    Process launch()
    {
        try
        {
            makeProgram();
            Process process = Process.Start(new ProcessStartInfo(program, [.. options, .. ports, "--owned"])
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
            });
            process.OutputDataReceived += (_, e) => hear(e.Data);
            process.ErrorDataReceived += (_, e) => hearError(e.Data);
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            _ = follow(process);
            return process;
        }
        catch (Exception e)
        {
            Out.printError(e);
            end();
            return null;
        }
    }

    // Archive programs and memory sticks may lose the permission to execute.
    void makeProgram()
    {
        if (OperatingSystem.IsWindows() || !File.Exists(program)) return;
        UnixFileMode mode = File.GetUnixFileMode(program);
        if (!mode.HasFlag(UnixFileMode.UserExecute)) File.SetUnixFileMode(program, mode | UnixFileMode.UserExecute);
    }

    async Task follow(Process process)
    {
        // Includes the server's last lines.
        await process.WaitForExitAsync();
        if (!isOver) end(process.ExitCode);
    }

    // The server has ended. If it was never ready, it is started again only on request.
    void end(int? exitCode = null)
    {
        bool wasEverUp = ports.Length > 0;
        if (!wasEverUp)
        {
            address.TrySetResult(null);
            if (exitCode == NO_WORLD) WorldIsWrong?.Invoke();
            return;
        }
        TimeSpan pause = isUp ? TimeSpan.Zero : timeToRetry;
        // From now on, callers wait for the next server.
        if (isUp) lock (gate) address = new();
        isUp = false;
        Task.Delay(pause).ContinueWith(_ => startAgain());
    }

    void startAgain()
    {
        lock (gate)
        {
            if (isOver) return;
            Out.printError("the practice server has ended and is started anew");
            running = Task.Run(launch);
        }
    }

    /// <summary>The host of the server list. Waits until the server is ready, so don't call it on the main thread.</summary>
    public string Address()
    {
        Start();
        Task<string> answer = address.Task;
        if (!answer.Wait(timeToStart)) throw new TimeoutException("the practice server is not up yet");
        return answer.Result ?? throw new IOException("the practice server could not start");
    }

    void hear(string line)
    {
        if (line == null) return;
        if (line.StartsWith(Ready)) greet(line[Ready.Length..].Split(" game="));
        else Out.debugLog.WriteLine(line);
    }

    // The addresses of the server's list and game.
    void greet(string[] addresses)
    {
        string[] numbers = [.. addresses.Select(address => address[(address.LastIndexOf(':') + 1)..])];
        ports = ["--list-port", numbers[0], "--port", numbers[1]];
        isUp = true;
        address.TrySetResult(addresses[0]);
        HasCome?.Invoke();
    }

    static void hearError(string line)
    {
        if (line != null) Out.printError("practice server: " + line);
    }

    /// <summary>The end of its input makes the server save and end.</summary>
    public void Dispose()
    {
        Task<Process> last;
        lock (gate) (isOver, last) = (true, running);
        using Process process = last?.Result;
        if (process == null) return;
        process.StandardInput.Close();
        if (process.WaitForExit(timeToSave)) return;
        Out.printError("the practice server did not end by itself");
        process.Kill();
    }
}
