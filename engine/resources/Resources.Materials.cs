namespace Kessar.Engine;

public static partial class Resources
{
    static readonly Shelf<Material> materials = new(Mix);

    /// <summary>All callers share one material a path. Its file names its kind and its pictures, a line each.</summary>
    public static Material? Material(string path) => materials[path];

    static Material? Mix(string path)
    {
        Material? made = (Files.Find(path, ".material") is { } file ? File.ReadAllLines(file) : []) switch
        {
            ["plain"] => new Material(),
            ["cell glow", var frame, var spark] => new CellGlow(Sprite(frame), Sprite(spark)),
            _ => null,
        };
        if (made is null) ReportMissing(path);
        return made;
    }
}
