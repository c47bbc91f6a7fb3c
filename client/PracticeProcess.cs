using System.Diagnostics;

namespace Kessar;

/// The server that comes with the game: a process of its own that ends with it. Its log joins the game's.
public sealed class PracticeProcess(string program, params string[] options) : IDisposable
{
    const string Ready = "ready list=";

    static readonly TimeSpan timeToStart = TimeSpan.FromSeconds(30), timeToSave = TimeSpan.FromSeconds(5);

    /// Null when the server will not come.
    TaskCompletionSource<string> address = new();
    readonly Lock gate = new();
    Task<Process> running;

    /// The server that was built along with this game. It reads its world where that is edited.
    public static PracticeProcess OfThisBuild(string accounts)
    {
        string built = AppContext.BaseDirectory;
        string client = Path.GetFullPath("../../..", built), server = Path.GetFullPath("../server", client);
        string file = OperatingSystem.IsWindows() ? "kessar-server.exe" : "kessar-server";
        return new(Path.Combine(server, Path.GetRelativePath(client, built), file), "--data", accounts, "--world", Path.Combine(server, "data"));
    }

    /// Does not wait for it. One that has given up is started anew: another server may have had its saved game.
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
            Process process = Process.Start(new ProcessStartInfo(program, [.. options, "--owner", Environment.ProcessId.ToString()])
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
            });
            process.OutputDataReceived += (_, e) => hear(e.Data);
            process.ErrorDataReceived += (_, e) => hearError(e.Data);
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            return process;
        }
        catch (Exception e)
        {
            Out.printError(e);
            address.TrySetResult(null);
            return null;
        }
    }

    /// The host of its server list. Waits until the server is up, so this is not for the main thread.
    public string Address()
    {
        Start();
        Task<string> answer = address.Task;
        if (!answer.Wait(timeToStart)) throw new TimeoutException("the practice server is not up yet");
        return answer.Result ?? throw new IOException("the practice server could not start");
    }

    void hear(string line)
    {
        if (line == null) address.TrySetResult(null);
        else if (line.StartsWith(Ready)) address.TrySetResult(line[Ready.Length..].Split(' ')[0]);
        else Out.debugLog.WriteLine(line);
    }

    static void hearError(string line)
    {
        if (line != null) Out.printError("practice server: " + line);
    }

    /// The end of its input tells the server to save and go.
    public void Dispose()
    {
        using Process process = running?.Result;
        if (process == null) return;
        process.StandardInput.Close();
        if (process.WaitForExit(timeToSave)) return;
        Out.printError("the practice server did not end by itself");
        process.Kill();
    }
}
