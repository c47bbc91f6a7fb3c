using System.Numerics;

namespace Kessar.Engine;

/// Something drawn in the world. All of it shares one order: higher in front, equals as they were made.
public abstract class WorldRenderer(DisplayObject? parent, string name) : DisplayObject(parent, name)
{
    public int Order { get; set; }

    public Color Color { get; set; } = Color.White;

    public Material? Material { get; set; }

    /// Draws or not; the children are not touched by it.
    public bool Visible { get; set; } = true;

    /// Size in world units with the object's own and its parents' scale, never negative.
    public abstract Vector2 Bounds { get; }

    internal Matrix3x2 OnScreen;

    protected Color Shade => Material is { } m ? Color * m.Tint : Color;

    /// Draws the object; the matrix takes its own coordinates to screen pixels.
    protected internal abstract void Draw(DrawList list, in Matrix3x2 toScreen);

    private protected Vector2 Scaled(float width, float height)
    {
        Matrix3x2 m = WorldMatrix;
        return new(Math.Abs(width * m.M11) + Math.Abs(height * m.M21), Math.Abs(width * m.M12) + Math.Abs(height * m.M22));
    }
}
