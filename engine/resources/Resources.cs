namespace Kessar.Engine;

/// <summary>
/// Pictures, texts, sounds and templates by path, without extension and without regard to letter case.
/// A path that holds nothing gives null (or no entries) and one line in the log.
/// </summary>
public static partial class Resources
{
    static readonly Lazy<ResourceFiles> located = new(() => new(ResourceFiles.Locate()));
    static readonly Shelf<Template> templates = new(Open);
    static ResourceFiles? files;

    /// <summary>Where everything comes from. Tests may put a folder of their own here.</summary>
    public static ResourceFiles Files
    {
        get => files ?? located.Value;
        set => files = value;
    }

    /// <summary>Hears of paths that hold nothing, each once.</summary>
    public static event Action<string>? Missing;

    /// <summary>Somebody had to do without what is there but could not be read. Whoever keeps what he has asked for asks again, and takes the mark back before.</summary>
    public static bool HasGaps { get; set; }

    static readonly HashSet<string> missing = [];

    /// <summary>For what may well be absent: asking leaves no line in the log.</summary>
    public static bool HasBytes(string path) => FindBytes(path) is not null;

    static string? FindBytes(string path) => Files.Find(path, "", ".bytes", ".txt", ".json");

    public static byte[]? Bytes(string path)
    {
        try
        {
            if (FindBytes(path) is { } file) return File.ReadAllBytes(file);
            ReportMissing(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ReportUnread(path, e);
        }
        return null;
    }

    public static Font? Font(string path) => Engine.Font.Find(path);

    /// <summary>Makes skeletons and particle effects.</summary>
    public static Template? Template(string path) => templates[path];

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

    internal static void ReportUnread(string path, Exception reason) => ReportMissing($"{path}, for now: {reason.Message}");

    static void ReportMissing(string path)
    {
        lock (missing)
            if (!missing.Add(path)) return;
        Missing?.Invoke(path);
    }
}
