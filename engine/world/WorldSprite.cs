using System.Numerics;

namespace Kessar.Engine;

public enum SpriteMode { Simple, Tiled }

/// <summary>A picture in the world, centred on its place.</summary>
public sealed class WorldSprite(DisplayObject? parent, string name) : WorldRenderer(parent, name)
{
    /// <summary>Picture pixels that make a world unit.</summary>
    public const float PixelsPerUnit = 100;

    Vector2? size;

    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    public SpriteMode Mode { get; set; }

    /// <summary>World units before scaling. Only a tiled picture can differ from its own size.</summary>
    public Vector2 Size
    {
        get => Mode == SpriteMode.Tiled && size is { } own ? own
            : Sprite is { } s ? new(s.Width / PixelsPerUnit, s.Height / PixelsPerUnit) : Vector2.Zero;
        set => size = value;
    }

    public Vector2 Bounds => Scaled(Size.X, Size.Y);

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        if (Sprite is not { } sprite) return;
        float w = Size.X / 2, h = Size.Y / 2;
        (float left, float right) = FlipX ? (w, -w) : (-w, w);
        (float top, float bottom) = FlipY ? (-h, h) : (h, -h);
        if (Mode == SpriteMode.Tiled) list.Tiled(sprite, toScreen, left, top, right, bottom, 1 / PixelsPerUnit, Shade);
        else list.Sharp(sprite, toScreen, left, top, right, bottom, Shade);
    }
}
