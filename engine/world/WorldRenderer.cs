using System.Numerics;

namespace Kessar.Engine;

/// <summary>Something drawn in the world. All of it shares one order: higher in front, equals as they were made.</summary>
public abstract class WorldRenderer(DisplayObject? parent, string name) : DisplayObject(parent, name)
{
    public int Order { get; set; }

    /// <summary>Its place in the drawing order: of two, the higher one is in front.</summary>
    public long Rank => (long)Order << 32 | (uint)Serial;

    public Color Color { get; set; } = Color.White;

    public Material? Material { get; set; }

    /// <summary>Draws or not; the children are not touched by it.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>Size in world units with the object's own and its parents' scale, never negative.</summary>
    public abstract Vector2 Bounds { get; }

    internal Matrix3x2 OnScreen;

    // The highest byte of a pixel is its alpha.
    const uint HalfOpaque = 0x80000000;

    static readonly DrawList probe = new();

    /// <summary>Whether it was last painted over a pixel, counted from the upper left.</summary>
    public bool Covers(Vector2 pixel)
    {
        probe.Begin(Screen.Width, Screen.Height);
        Draw(probe, OnScreen);
        probe.End();
        foreach (Batch batch in probe.Batches)
            for (int quad = batch.FirstQuad; quad < batch.FirstQuad + batch.Quads; quad++)
                if (IsPainted(batch.Page, probe.Vertices.Slice(quad * 4, 4), pixel)) return true;
        return false;
    }

    static bool IsPainted(TexturePage page, ReadOnlySpan<Vertex> corners, Vector2 point)
    {
        Vector2 start = At(corners[0]), across = At(corners[1]) - start, down = At(corners[3]) - start, way = point - start;
        float area = Cross(across, down), x = Cross(way, down) / area, y = Cross(across, way) / area;
        if (x is not (>= 0 and < 1) || y is not (>= 0 and < 1)) return false;

        float u = float.Lerp(corners[0].U, corners[2].U, x), v = float.Lerp(corners[0].V, corners[2].V, y);
        return TextureAtlas.PixelAt(page, (int)(u * page.Width), (int)(v * page.Height)) >= HalfOpaque;

        static Vector2 At(Vertex corner) => new(corner.X, corner.Y);
        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }

    protected Color Shade => Material is { } m ? Color * m.Tint : Color;

    /// <summary>Draws the object; the matrix takes its own coordinates to screen pixels.</summary>
    protected internal abstract void Draw(DrawList list, in Matrix3x2 toScreen);

    private protected Vector2 Scaled(float width, float height)
    {
        Matrix3x2 m = WorldMatrix;
        return new(Math.Abs(width * m.M11) + Math.Abs(height * m.M21), Math.Abs(width * m.M12) + Math.Abs(height * m.M22));
    }
}
