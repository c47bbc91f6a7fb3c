using System.Numerics;

namespace Kessar.Engine;

public enum ImageMode
{
    Simple,
    Sliced,

    /// <summary>Fill shows a part of the picture, from the left edge on.</summary>
    FillLeft,

    /// <summary>Fill shows a sector, from the top, clockwise.</summary>
    FillAround,
}

/// <summary>A picture on the canvas, or a plain rectangle of its colour when it has no sprite.</summary>
public class UIImage(DisplayObject? parent, string name) : UIObject(parent, name)
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public ImageMode Mode { get; set; }

    /// <summary>The part that the filling modes show, kept within 0 to 1; not a number counts as 0.</summary>
    public float Fill
    {
        get;
        set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
    } = 1;

    public Material? Material { get; set; }

    /// <summary>Pixels of the screen that a design unit covers: nine-sliced corners keep their design size by it.</summary>
    public static float PixelsPerUnit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Artwork.RedrawAll();
        }
    } = 4;

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        Edges(out float left, out float top, out float right, out float bottom);
        if (Material is CellGlow glow)
        {
            CellGlowShape.Draw(list, toScreen, left, top, right, bottom, glow);
            return;
        }
        Color color = Material is { } m ? Color * m.Tint : Color;
        if (color.A <= 0) return;
        if (Sprite is not { } sprite)
        {
            if (Mode == ImageMode.FillLeft) right = left + (right - left) * Fill;
            list.Fill(toScreen, left, top, right, bottom, color);
            return;
        }
        switch (Mode)
        {
            case ImageMode.Sliced:
                list.Sliced(sprite, toScreen, left, top, right, bottom, PixelsPerUnit / sprite.Density, color);
                break;
            case ImageMode.FillLeft:
                list.FilledAcross(sprite, toScreen, left, top, right, bottom, Fill, color);
                break;
            case ImageMode.FillAround:
                list.FilledAround(sprite, toScreen, left, top, right, bottom, Fill, color);
                break;
            default:
                list.Sharp(sprite, toScreen, left, top, right, bottom, color);
                break;
        }
    }
}
