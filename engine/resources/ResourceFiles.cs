namespace Kessar.Engine;

/// <summary>Finds resource files by path without extension and without regard to letter case. The folder is read once.</summary>
public sealed class ResourceFiles
{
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
        return null;
    }

    /// <summary>Paths, with their endings, of the files that lie directly in a folder.</summary>
    public IReadOnlyList<string> In(string folder) => folders.TryGetValue(folder, out List<string>? names) ? names : [];

    /// <summary>The folder "resources" beside the program or, when it runs from its source tree, above it.</summary>
    public static string Locate()
    {
        for (DirectoryInfo? d = new(AppContext.BaseDirectory); d is not null; d = d.Parent)
            if (Directory.Exists(Path.Combine(d.FullName, "resources"))) return Path.Combine(d.FullName, "resources");
        return Path.Combine(AppContext.BaseDirectory, "resources");
    }
}
