namespace Kessar.Engine;

public static partial class Resources
{
    static readonly Shelf<Material> materials = new(Mix);

    /// <summary>One material a path, shared by all who ask for it. Its file names its kind and the pictures that it is drawn with, a line each.</summary>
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
