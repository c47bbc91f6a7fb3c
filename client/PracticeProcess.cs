using System.Diagnostics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The server that comes with the game: a process of its own that ends with it. Its log joins the game's.
/// One that ends before the game does is started anew where the game knows it.
/// </summary>
public sealed class PracticeProcess(string program, params string[] options) : IDisposable
{
    const string Ready = "ready list=";

    /// <summary>How a server ends whose world has faults. It has told them by then.</summary>
    const int NO_WORLD = 3;

    static readonly TimeSpan timeToStart = TimeSpan.FromSeconds(30), timeToSave = TimeSpan.FromSeconds(5), timeToRetry = TimeSpan.FromSeconds(5);

    // Null when the server will not come.
    TaskCompletionSource<string> address = new();
    readonly Lock gate = new();
    Task<Process> running;

    // Those of the first start, as options.
    string[] ports = [];

    bool isUp, isOver;

    /// <summary>Called where the server will not come until somebody has mended its world.</summary>
    public Action WorldIsWrong;

    /// <summary>Called whenever the server has come, on another thread.</summary>
    public Action HasCome;

    /// <summary>The server that lies beside this game. It reads its world where that is edited: near the resources, among the sources too.</summary>
    public static PracticeProcess OfThisBuild(string accounts)
    {
        string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "kessar-server.exe" : "kessar-server");
        string world = Path.Combine(Path.GetDirectoryName(ResourceFiles.Locate()), "server", "data");
        return new(program, "--data", accounts, "--world", world);
    }

    /// <summary>Does not wait for it. One that has given up is started anew: another server may have had its saved game.</summary>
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

    // Unpackers and sticks lose the note of what is a program.
    void makeProgram()
    {
        if (OperatingSystem.IsWindows() || !File.Exists(program)) return;
        UnixFileMode mode = File.GetUnixFileMode(program);
        if (!mode.HasFlag(UnixFileMode.UserExecute)) File.SetUnixFileMode(program, mode | UnixFileMode.UserExecute);
    }

    async Task follow(Process process)
    {
        // Waits for its last words too.
        await process.WaitForExitAsync();
        if (!isOver) end(process.ExitCode);
    }

    // The server is gone. One that has never been up waits until somebody asks for it.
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
        // Whoever asks now waits for the next one.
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

    /// <summary>The host of its server list. Waits until the server is up, so this is not for the main thread.</summary>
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

    // It tells the addresses of its server list and of its game.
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

    /// <summary>The end of its input tells the server to save and go.</summary>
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
