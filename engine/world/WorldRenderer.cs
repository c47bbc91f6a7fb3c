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

    static readonly DrawList probe = new();

    /// <summary>Whether it was last painted over a pixel, counted from the upper left. Each part counts as an ellipse.</summary>
    public bool Covers(Vector2 pixel)
    {
        probe.Begin(Screen.Width, Screen.Height);
        Draw(probe, OnScreen);
        ReadOnlySpan<Vertex> corners = probe.Vertices;
        for (int i = 0; i < corners.Length; i += 4)
            if (IsWithin(corners.Slice(i, 4), pixel)) return true;
        return false;
    }

    static bool IsWithin(ReadOnlySpan<Vertex> corners, Vector2 point)
    {
        Vector2 start = At(corners[0]), across = At(corners[1]) - start, down = At(corners[3]) - start, way = point - start;
        float area = Cross(across, down);
        Vector2 place = new(Cross(way, down) / area, Cross(across, way) / area);
        return Vector2.Distance(place, new(0.5f)) <= 0.5f;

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
