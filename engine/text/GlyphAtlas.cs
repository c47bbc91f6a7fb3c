using System.Numerics;
using SkiaSharp;

namespace Kessar.Engine;

/// <summary>A drawn glyph, white or in its own colours. Left and top count from the pen on the baseline, in pixels, y down.</summary>
sealed record GlyphImage(Raster Pixels, int Left, int Top, bool HasColors);

/// <summary>Draws each glyph once for each size, outline and part of a pixel.</summary>
static class GlyphAtlas
{
    // Glyphs after which the atlas starts over; texts keep the glyphs that they have.
    const int MostGlyphs = 8192;
    const int LargestSide = 1024;

    // Small letters stand at quarters of a pixel, large ones at whole pixels.
    const float LargeSize = 48;

    static readonly Dictionary<ulong, GlyphImage?> images = [];
    static readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Splits a place into whole pixels and the part of a pixel that the glyph is drawn for.</summary>
    public static int Snap(float at, float size, out int quarter)
    {
        int quarters = size < LargeSize ? (int)MathF.Floor(at * 4 + 0.5f) : (int)MathF.Floor(at + 0.5f) * 4;
        quarter = quarters & 3;
        return quarters >> 2;
    }

    /// <summary>A glyph grown by an outline (0 for none); null when there is nothing to see.</summary>
    public static GlyphImage? Get(FontFace face, ushort glyph, bool bold, float size, int quarter, float outline)
    {
        ulong key = (ulong)face.Index << 48 | (ulong)glyph << 32 | (ulong)(int)(size * 4) << 16
            | (ulong)Math.Min(0x1fff, (int)(outline * 8 + 0.5f)) << 3 | (uint)quarter << 1 | (bold ? 1u : 0);
        if (images.TryGetValue(key, out GlyphImage? known)) return known;
        using SKPath? path = face.Outline(glyph, size);
        GlyphImage? image = path != null ? DrawOutline(path, quarter / 4f, face.Swell(size, bold) + outline)
            : outline == 0 ? DrawPicture(face, glyph, size, quarter / 4f)
            : null;
        if (images.Count >= MostGlyphs) images.Clear();
        return images[key] = image;
    }

    static GlyphImage? DrawPicture(FontFace face, ushort glyph, float size, float shift) =>
        Draw(face.PictureBounds(glyph, size), shift, hasColors: true, canvas => face.DrawPicture(canvas, glyph, size));

    static GlyphImage? DrawOutline(SKPath path, float shift, float grow)
    {
        SKRect bounds = path.Bounds;
        bounds.Inflate(grow, grow);
        paint.Style = grow > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = grow * 2;
        return Draw(bounds, shift, hasColors: false, canvas => canvas.DrawPath(path, paint));
    }

    static GlyphImage? Draw(SKRect bounds, float shift, bool hasColors, Action<SKCanvas> draw)
    {
        if (bounds.IsEmpty) return null;
        bounds.Inflate(1, 1);
        int left = (int)MathF.Floor(bounds.Left + shift), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right + shift) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        if (width >= LargestSide || height >= LargestSide) return null;

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Translate(shift - left, -top);
            draw(canvas);
        }
        return new(new Raster(bitmap.GetPixelSpan(), width, height, Vector2.One, TextureAtlas.Glyphs), left, top, hasColors);
    }
}
