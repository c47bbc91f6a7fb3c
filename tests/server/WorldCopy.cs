using Kessar.Server.World;

namespace Kessar.Server.Tests;

/// <summary>A copy of the world, to be edited as an operator might who is no programmer.</summary>
sealed class WorldCopy : IDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("kessar-world-").FullName;

    public WorldCopy()
    {
        string original = new ServerOptions().WorldFolder;
        foreach (string file in Directory.GetFiles(original, "*", SearchOption.AllDirectories))
        {
            string copy = In(Path.GetRelativePath(original, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public string In(string file) => Path.Combine(Folder, file);

    /// <summary>Returns the number of the first line that differs afterwards.</summary>
    public int Edit(string file, Func<string, string> edit)
    {
        string before = File.ReadAllText(In(file)), after = edit(before);
        Assert.NotEqual(before, after);
        File.WriteAllText(In(file), after);
        return 1 + after[..before.AsSpan().CommonPrefixLength(after)].Count(letter => letter == '\n');
    }

    public WorldData Read() => WorldData.In(Folder);

    /// <summary>The server's messages about this world, one for each fault.</summary>
    public string[] Faults() => Assert.Throws<WorldException>(Read).Message.Split('\n')[1..];

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
