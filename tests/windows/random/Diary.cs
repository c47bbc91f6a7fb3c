using Kessar.Engine;

namespace Kessar.Tests;

/// What a random player did and saw. The same seed writes the same diary.
sealed class Diary(int seed) : IDisposable
{
    const int LAST_LINES = 25;

    readonly string path = Path.Combine(Path.GetDirectoryName(Resources.Files.Root), "artifacts", "random", $"{seed}");
    readonly List<string> lines = [];

    public SortedSet<string> Windows { get; } = [];

    public void Note(string line) => lines.Add(line);

    /// Leaves a picture of the moment beside the diary.
    public Exception Explain(Exception failure)
    {
        SoftwarePainter.Save(path + ".png").Wait();
        return new Exception($"Seed {seed}, after\n{string.Join('\n', lines.TakeLast(LAST_LINES))}", failure);
    }

    public void Dispose()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        File.WriteAllLines(path + ".txt", [.. lines, .. Windows.Select(window => "opened " + window)]);
    }
}
