using System.Collections.Concurrent;

namespace Kessar.Engine;

/// <summary>
/// Pictures, texts, sounds and templates by path, without extension and without regard to letter case.
/// A path that holds nothing gives null (or no entries) and one line in the log.
/// </summary>
public static partial class Resources
{
    static readonly Lock listing = new();
    static readonly Shelf<Template> templates = new(Open);
    static ResourceFiles? files;

    /// <summary>Listed at the first use, and again after a failure. Tests may set a folder of their own.</summary>
    public static ResourceFiles Files
    {
        get
        {
            if (files is { } known) return known;
            lock (listing) return files ??= new(ResourceFiles.Locate());
        }
        set => files = value;
    }

    /// <summary>Raised once for each path that holds nothing.</summary>
    public static event Action<string>? Missing;

    // Retries the files that exist but could not be read.
    static readonly ConcurrentDictionary<(object Shelf, string Path), Action> gaps = [];
    static bool hasFilledGap;

    /// <summary>Some file exists but could not be read.</summary>
    public static bool HasGaps => !gaps.IsEmpty;

    /// <summary>Retries files that could not be read. True if one has been read since the last call: code that keeps a resource then asks for it again.</summary>
    public static bool FillGaps()
    {
        // Enumerating even an empty dictionary of this kind allocates memory.
        if (HasGaps)
            foreach ((_, Action ask) in gaps) ask();
        return Interlocked.Exchange(ref hasFilledGap, false);
    }

    internal static void NoteGap(object shelf, string path, Action ask) => gaps[(shelf, path)] = ask;

    internal static void EndGap(object shelf, string path)
    {
        if (gaps.TryRemove((shelf, path), out _)) hasFilledGap = true;
    }

    static readonly HashSet<string> missing = [];

    /// <summary>A missing file leaves no line in the log.</summary>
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
                return new(parent => data.Create(parent, Path.GetFileName(path)));
            if (Files.Find(path, ParticleRecipe.Extension) is { } particles)
            {
                ParticleRecipe recipe = ParticleRecipe.Read(File.ReadAllBytes(particles));
                return new(parent => recipe.Create(parent, Path.GetFileName(path)));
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
