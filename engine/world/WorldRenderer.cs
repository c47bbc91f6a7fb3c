using System.Numerics;

namespace Kessar.Engine;

/// <summary>An object drawn in the world. All share one order: higher in front, equals as they were created.</summary>
public abstract class WorldRenderer(DisplayObject? parent, string name) : DisplayObject(parent, name)
{
    public int Order { get; set; }

    /// <summary>Place in the drawing order: the higher one is in front.</summary>
    public long Rank => RightBehind != null ? RightBehind.Rank - 1 : (long)Order << 32 | (uint)Serial << 1;

    /// <summary>This object is drawn directly behind that one, and its own order does not count.</summary>
    public WorldRenderer? RightBehind { get; set; }

    public Color Color { get; set; } = Color.White;

    public Material? Material { get; set; }

    /// <summary>Does not affect the children.</summary>
    public bool Visible { get; set; } = true;

    internal Matrix3x2 OnScreen;

    // The highest byte of a pixel is its alpha.
    const uint HalfOpaque = 0x80000000;

    static readonly DrawList probe = new();

    /// <summary>Whether the object was last painted over a pixel, counted from the upper left.</summary>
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

    static bool IsPainted(TexturePage page, ReadOnlySpan<Vertex> quad, Vector2 pixel)
    {
        if (!Matrix3x2.Invert(Rasterizer.Spanned(quad, static v => new(v.X, v.Y)), out Matrix3x2 fromScreen)) return false;
        Vector2 place = Vector2.Transform(pixel, fromScreen);
        if (place is not { X: >= 0 and < 1, Y: >= 0 and < 1 }) return false;

        Vector2 texel = Vector2.Transform(place, Rasterizer.Spanned(quad, v => new(v.U * page.Width, v.V * page.Height)));
        return TextureAtlas.PixelAt(page, (int)texel.X, (int)texel.Y) >= HalfOpaque;
    }

    protected Color Shade => Material is { } m ? Color * m.Tint : Color;

    /// <summary>Draws the object; the matrix takes its own coordinates to screen pixels.</summary>
    protected internal abstract void Draw(DrawList list, in Matrix3x2 toScreen);

    /// <summary>A size in world units with the object's own and its parents' scale, never negative.</summary>
    private protected Vector2 Scaled(float width, float height)
    {
        Matrix3x2 m = WorldMatrix;
        return new(Math.Abs(width * m.M11) + Math.Abs(height * m.M21), Math.Abs(width * m.M12) + Math.Abs(height * m.M22));
    }
}
