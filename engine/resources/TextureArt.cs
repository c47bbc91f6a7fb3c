using System.Numerics;
using SkiaSharp;

namespace Kessar.Engine;

/// <summary>Fills a texture. Its density is the number of its pixels that make a design unit.</summary>
abstract class TextureArt : Artwork
{
    public const float FullDensity = 4;

    const int SmallestBackdrop = 512;

    readonly float density;
    Vector2? fitted;

    protected TextureArt(int width, int height, float density)
    {
        Texture = new(width, height) { Source = this };
        this.density = density;
    }

    public Texture Texture { get; }

    /// <summary>A backdrop is stretched to the screen: redraws it for the largest size in which it is shown.</summary>
    public void Shown(Vector2 scale)
    {
        const float least = 0.5f, most = 2, noticed = 1.01f;
        if (fitted is { } drawn && scale.X < drawn.X * noticed && scale.Y < drawn.Y * noticed) return;
        float natural = UIImage.PixelsPerUnit / density;
        if (Math.Min(scale.X, scale.Y) < least * natural || Math.Max(scale.X, scale.Y) > most * natural) return;
        if (Math.Max(Texture.Width * scale.X, Texture.Height * scale.Y) <= SmallestBackdrop) return;
        fitted = Vector2.Max(scale, fitted ?? scale);
        Redraw();
    }

    /// <summary>Paints the whole picture over the whole bitmap.</summary>
    protected abstract void Paint(SKBitmap bitmap);

    protected override void Draw()
    {
        Vector2 scale = fitted ?? new(UIImage.PixelsPerUnit / density);
        using var bitmap = new SKBitmap(Rgba(Pixels(Texture.Width, scale.X), Pixels(Texture.Height, scale.Y)));
        bitmap.Erase(SKColors.Transparent);
        Paint(bitmap);
        Texture.Store(bitmap.GetPixelSpan(), bitmap.Width, bitmap.Height, scale, TextureAtlas.Pictures);
    }

    /// <summary>Red, green, blue and alpha of each pixel, not premultiplied.</summary>
    public byte[] Pixels(int width, int height)
    {
        using var bitmap = new SKBitmap(Rgba(width, height));
        bitmap.Erase(SKColors.Transparent);
        Paint(bitmap);
        using var plain = new SKBitmap(Rgba(width, height).WithAlphaType(SKAlphaType.Unpremul));
        bitmap.PeekPixels().ReadPixels(plain.PeekPixels());
        return plain.Bytes;
    }

    protected override void Forget()
    {
        fitted = null;
        Texture.Forget();
    }

    protected static SKImageInfo Rgba(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    // Rounded up, so that pictures that stand side by side leave no gap.
    static int Pixels(int length, float scale) => Math.Max(1, Texture.WholeTexels(length * scale));
}
