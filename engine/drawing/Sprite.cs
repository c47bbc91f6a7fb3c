namespace Kessar.Engine;

/// <summary>Widths of the four edges that a nine-slice keeps, in the picture's pixels.</summary>
public readonly record struct Borders(float Left, float Top, float Right, float Bottom)
{
    public bool Any => Left > 0 || Top > 0 || Right > 0 || Bottom > 0;

    public Borders Scaled(float scale) => new(Left * scale, Top * scale, Right * scale, Bottom * scale);
}

/// <summary>A region of a texture, counted from its top left; what images and world sprites show. Its pivot is its centre.</summary>
public sealed class Sprite(Texture texture, float x, float y, float width, float height, string name = "")
{
    public Sprite(Texture texture, string name = "") : this(texture, 0, 0, texture.Width, texture.Height, name) { }

    public string Name { get; } = name;

    /// <summary>The resource path that the picture came from.</summary>
    public string Path { get; init; } = "";

    public Texture Texture { get; } = texture;
    public float X { get; } = x;
    public float Y { get; } = y;

    /// <summary>Size in the picture's pixels.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    public Borders Borders { get; init; }

    /// <summary>Picture pixels that make a design unit.</summary>
    public float Density { get; init; } = 4;

    internal bool Find(out Texels texels) => Texture.Find(X, Y, Width, Height, out texels);

    /// <summary>The whole region as page coordinates from 0 to 1; no page while the picture is still being drawn.</summary>
    internal TexturePage? Region(out float u0, out float v0, out float u1, out float v1)
    {
        (u0, v0, u1, v1) = Find(out Texels t) ? (t.U(0), t.V(0), t.U(t.Width), t.V(t.Height)) : default;
        return t.Page;
    }

    public override string ToString() => Path == "" ? Name : Path;
}
