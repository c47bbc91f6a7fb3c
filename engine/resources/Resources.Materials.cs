using System.Collections.Concurrent;

namespace Kessar.Engine;

public static partial class Resources
{
    static readonly ConcurrentDictionary<string, Material?> materials = new(StringComparer.OrdinalIgnoreCase);

    /// One material a path, shared by all who ask for it.
    public static Material? Material(string path) => materials.GetOrAdd(path, static p =>
    {
        Material? made = p.ToLowerInvariant() switch
        {
            "matall" or "matalleater" or "char/char1-anim_material" => new Material(),
            "ui/eff3d/mateffcell" => new CellGlow(),
            _ => null,
        };
        if (made is null) ReportMissing(p);
        return made;
    });
}
