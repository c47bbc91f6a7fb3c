using System.Collections.Concurrent;

namespace Kessar.Engine;

public static partial class Resources
{
    static readonly ConcurrentDictionary<string, Material?> materials = new(StringComparer.OrdinalIgnoreCase);

    /// One material a path, shared by all who ask for it. Its file names its kind.
    public static Material? Material(string path) => materials.GetOrAdd(path, static p =>
    {
        Material? made = (Files.Find(p, ".material") is { } file ? File.ReadAllText(file).Trim() : null) switch
        {
            "plain" => new Material(),
            "cell glow" => new CellGlow(),
            _ => null,
        };
        if (made is null) ReportMissing(p);
        return made;
    });
}
