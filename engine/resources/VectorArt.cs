/*
 * Paints an SVG file at whatever bitmap size the base class asks for, parsing it anew on each
 * call.
 */
using SkiaSharp;
using Svg.Skia;

namespace Kessar.Engine;

/// <summary>An SVG file.</summary>
sealed class VectorArt(byte[] file, int width, int height, float density) : TextureArt(width, height, density)
{
    protected override void Paint(SKBitmap bitmap)
    {
        using var svg = new SKSvg();
        // A file that yields no picture leaves the bitmap transparent.
        if (svg.Load(new MemoryStream(file)) is not { } drawing) return;
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale((float)bitmap.Width / Texture.Width, (float)bitmap.Height / Texture.Height);
        canvas.DrawPicture(drawing);
    }
}
