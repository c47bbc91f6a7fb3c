namespace Kessar.Engine;

/// <summary>
/// Finds resource files by path without extension and without regard to letter case. The folder is read once. Folders "2", "3" and "4" hold pictures with
/// as many pixels a design unit; "4" replaces what the other two lack.
/// </summary>
public sealed class ResourceFiles
{
    const char Finest = '4';

    static readonly EnumerationOptions everything = new() { RecurseSubdirectories = true };

    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, List<string>> folders = new(StringComparer.OrdinalIgnoreCase);

    public ResourceFiles(string root)
    {
        Root = root;
        if (!Directory.Exists(root)) return;
        foreach (string file in Directory.EnumerateFiles(root, "*", everything))
        {
            string path = file[(root.Length + 1)..].Replace('\\', '/');
            files[path] = file;
            int slash = path.LastIndexOf('/');
            string folder = slash < 0 ? "" : path[..slash];
            if (!folders.TryGetValue(folder, out List<string>? names)) folders[folder] = names = [];
            names.Add(path);
        }
    }

    public string Root { get; }

    /// <summary>The file at the path with the first of the endings that exists.</summary>
    public string? Find(string path, params ReadOnlySpan<string> endings)
    {
        foreach (string ending in endings)
            if (files.TryGetValue(path + ending, out string? file)) return file;

        string folder = path[..Math.Max(0, path.LastIndexOf('/'))];
        return FinerThan(folder) is { } finer ? Find(finer + path[folder.Length..], endings) : null;
    }

    /// <summary>Paths, with extensions, of the files directly in a folder.</summary>
    public IEnumerable<string> In(string folder)
    {
        IEnumerable<string> own = folders.TryGetValue(folder, out List<string>? names) ? names : [];
        return FinerThan(folder) is { } finer ? own.Concat(In(finer).Select(path => folder + path[finer.Length..])) : own;
    }

    static string? FinerThan(string folder) => folder is [.., '/', '2' or '3'] ? folder[..^1] + Finest : null;

    /// <summary>The folder "resources" beside the program or, when it runs from its source tree, above it.</summary>
    public static string Locate()
    {
        for (DirectoryInfo? d = new(AppContext.BaseDirectory); d is not null; d = d.Parent)
            if (Directory.Exists(Path.Combine(d.FullName, "resources"))) return Path.Combine(d.FullName, "resources");
        return Path.Combine(AppContext.BaseDirectory, "resources");
    }
}
