using System.Numerics;

namespace Kessar.Engine;

/// <summary>A rectangle of the canvas, in pixels with y up. Its place is that of its pivot, counted from a point of its parent.</summary>
public class UIObject(DisplayObject? parent, string name) : DisplayObject(parent, name)
{
    static readonly Vector2 middle = new(0.5f, 0.5f);

    public Vector2 Size { get; set; }
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>Points of the own rectangle and of the parent's, from (0, 0) at the lower left to (1, 1).</summary>
    public Vector2 Pivot { get; set; } = middle;
    public Vector2 Anchor { get; set; } = middle;

    /// <summary>Receives pointer events anywhere in its rectangle, whatever it shows there.</summary>
    public bool Touchable { get; set; }

    /// <summary>Hides what the children draw outside the rectangle, and their touches there.</summary>
    public bool Clips { get; set; }

    private protected override float Jump => Stage.Camera.PixelsPerUnit;

    private protected override Vector2 AnchorPoint =>
        Parent is UIObject p ? (Anchor - p.Pivot) * p.Size : Vector2.Zero;

    /// <summary>The rectangle in the object's own coordinates.</summary>
    internal void Edges(out float left, out float top, out float right, out float bottom)
    {
        left = -Pivot.X * Size.X;
        right = left + Size.X;
        bottom = -Pivot.Y * Size.Y;
        top = bottom + Size.Y;
    }

    internal bool Contains(in Matrix3x2 toScreen, Vector2 point)
    {
        if (!Matrix3x2.Invert(toScreen, out Matrix3x2 back)) return false;
        Vector2 p = Vector2.Transform(point, back);
        Edges(out float left, out float top, out float right, out float bottom);
        return p.X >= left && p.X <= right && p.Y >= bottom && p.Y <= top;
    }

    internal Clip ScreenClip(in Matrix3x2 toScreen)
    {
        Edges(out float left, out float top, out float right, out float bottom);
        return Pixels(toScreen, left, top, right, bottom);
    }

    static Clip Pixels(in Matrix3x2 toScreen, float left, float top, float right, float bottom)
    {
        Vector2 a = Vector2.Transform(new(left, top), toScreen), b = Vector2.Transform(new(right, bottom), toScreen);
        int x0 = (int)MathF.Round(Math.Min(a.X, b.X)), y0 = (int)MathF.Round(Math.Min(a.Y, b.Y));
        int x1 = (int)MathF.Round(Math.Max(a.X, b.X)), y1 = (int)MathF.Round(Math.Max(a.Y, b.Y));
        return new(x0, y0, x1 - x0, y1 - y0);
    }

    /// <summary>The object's rectangle in screen pixels, y down.</summary>
    public Clip ScreenRect
    {
        get
        {
            Edges(out float left, out float top, out float right, out float bottom);
            return ScreenRectOf(left, top, right, bottom);
        }
    }

    /// <summary>Where a rectangle in the object's own coordinates lies on the screen.</summary>
    private protected Clip ScreenRectOf(float left, float top, float right, float bottom) =>
        Pixels(WorldMatrix * Screen.FromCanvas, left, top, right, bottom);

    /// <summary>Draws the object itself; the matrix takes its own coordinates to screen pixels.</summary>
    protected internal virtual void Draw(DrawList list, in Matrix3x2 toScreen) { }
}
