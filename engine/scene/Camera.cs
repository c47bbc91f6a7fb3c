using System.Numerics;

namespace Kessar.Engine;

/// <summary>An orthographic view of the world, centred on the camera's place.</summary>
public sealed class Camera(DisplayObject? parent, string name) : DisplayObject(parent, name)
{
    /// <summary>World units from the view's centre to its top edge.</summary>
    public float HalfHeight { get; set; } = 5;

    public Color Background { get; set; } = Color.Black;

    /// <summary>Layers that the camera does not draw, one bit each.</summary>
    public uint Hidden { get; set; }

    public float Aspect => (float)Screen.Width / Screen.Height;

    /// <summary>Pixels that one world unit covers.</summary>
    public float PixelsPerUnit => Screen.Height / (2 * HalfHeight);

    /// <summary>Takes world coordinates, y up, to screen pixels, y down.</summary>
    public Matrix3x2 ToScreen => ToArea(new(0, 0, Screen.Width, Screen.Height));

    /// <summary>Takes world coordinates, y up, to the pixels of a view that fills only a part of the screen.</summary>
    internal Matrix3x2 ToArea(Clip area)
    {
        float s = area.Height / (2 * HalfHeight);
        Vector2 eye = WorldPosition;
        return new(s, 0, 0, -s, area.X + area.Width / 2f - eye.X * s, area.Y + area.Height / 2f + eye.Y * s);
    }

    /// <summary>The world point under a screen pixel, counted from the bottom left.</summary>
    public Vector2 WorldPoint(Vector2 pixel) =>
        Inverse(ToScreen, new Vector2(pixel.X, Screen.Height - pixel.Y));
}
