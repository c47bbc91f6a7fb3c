using System.Collections.Concurrent;

namespace Kessar.Engine;

/// <summary>
/// Pictures, texts, sounds and templates by path, without extension and without regard to letter case.
/// A path that holds nothing gives null (or no entries) and one line in the log.
/// </summary>
public static partial class Resources
{
    static readonly Lazy<ResourceFiles> located = new(() => new(ResourceFiles.Locate()));
    static readonly ConcurrentDictionary<string, Lazy<Template?>> templates = new(StringComparer.OrdinalIgnoreCase);
    static ResourceFiles? files;

    /// <summary>Where everything comes from. Tests may put a folder of their own here.</summary>
    public static ResourceFiles Files
    {
        get => files ?? located.Value;
        set => files = value;
    }

    /// <summary>Hears of paths that hold nothing, each once.</summary>
    public static event Action<string>? Missing;

    static readonly HashSet<string> missing = [];

    /// <summary>For what may well be absent: asking leaves no line in the log.</summary>
    public static bool HasBytes(string path) => FindBytes(path) is not null;

    static string? FindBytes(string path) => Files.Find(path, "", ".bytes", ".txt", ".json");

    public static byte[]? Bytes(string path)
    {
        if (FindBytes(path) is { } file) return File.ReadAllBytes(file);
        ReportMissing(path);
        return null;
    }

    public static Font? Font(string path) => Engine.Font.Find(path);

    /// <summary>Makes skeletons and particle effects. Asked for by two threads at once, the second one waits.</summary>
    public static Template? Template(string path) => templates.GetOrAdd(path, static p => new(() => Open(p))).Value;

    static Template? Open(string path)
    {
        try
        {
            if (SkeletonLoader.Load(path, p => Files.Find(p, "") is { } file ? File.ReadAllBytes(file) : null) is { } data)
                return new(path, parent => data.Create(parent, Path.GetFileName(path)));
            if (Files.Find(path, ParticleRecipe.Extension) is { } particles)
            {
                ParticleRecipe recipe = ParticleRecipe.Read(File.ReadAllBytes(particles));
                return new(path, parent => recipe.Create(parent, Path.GetFileName(path)));
            }
            ReportMissing(path);
        }
        catch (Exception e) when (e is FormatException or System.Text.Json.JsonException or System.Xml.XmlException)
        {
            ReportMissing($"{path}: {e.Message}");
        }
        return null;
    }

    static void ReportMissing(string path)
    {
        lock (missing)
            if (!missing.Add(path)) return;
        Missing?.Invoke(path);
    }
}
