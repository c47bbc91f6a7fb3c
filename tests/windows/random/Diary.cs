using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>The moves and windows of a random player. The same seed writes the same diary.</summary>
sealed class Diary(int seed, string kind = "") : IDisposable
{
    const int LAST_LINES = 25;

    readonly string path = Path.Combine(Path.GetDirectoryName(Resources.Files.Root), "artifacts", "random", $"{kind}{seed}");
    readonly List<string> lines = [];
    readonly ConcurrentBag<string> requests = [];

    public SortedSet<string> Windows { get; } = [];

    public string ServerFailure { get; private set; }

    public void Note(string line) => lines.Add(line);

    /// <summary>Runs on the server's thread.</summary>
    public void ReadServerLog(string line)
    {
        if (line.Contains("FAILED") || line.Contains("sent a damaged")) ServerFailure ??= line;
        if (Regex.Match(line, @" asks: (.+) \(") is { Success: true } request) requests.Add(request.Groups[1].Value);
    }

    /// <summary>Adds the seed and the last lines to a failure, and saves a picture of the moment beside the diary.</summary>
    public Exception Explain(Exception failure)
    {
        SoftwarePainter.Save(path + ".png").Wait();
        return new Exception($"Seed {seed}, after\n{string.Join('\n', lines.TakeLast(LAST_LINES))}", failure);
    }

    public void Dispose()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        IEnumerable<string> opened = Windows.Select(window => "opened " + window);
        IEnumerable<string> asked = requests.Distinct().Order().Select(request => "asked " + request);
        File.WriteAllLines(path + ".txt", [.. lines, .. opened, .. asked]);
    }
}
