using HarfBuzzSharp;
using SkiaSharp;

namespace Kessar.Engine;

/// <summary>A shaped letter or mark; lengths are parts of the font size, y up.</summary>
readonly record struct ShapedGlyph(FontFace Face, ushort Id, int Char, float Advance, float X, float Y);

/// <summary>A typeface of the system, adapted to the font's look: squeezed, slanted, thickened.</summary>
sealed class FontFace
{
    const string Sample = "abcdefghijklmnopqrstuvwxyz0123456789";
    const float SlantOfUprights = 0.2f;
    static readonly HarfBuzzSharp.Buffer buffer = new();
    static int made;

    readonly SKTypeface typeface;
    readonly SKFont letters;
    readonly HarfBuzzSharp.Font shaper;
    readonly float unit, squeeze, slant, swell;

    /// <summary>A width of 0 keeps the typeface's own.</summary>
    public FontFace(SKTypeface typeface, bool italic, float width, float swell)
    {
        this.typeface = typeface;
        this.swell = swell;
        slant = italic && typeface.FontSlant == SKFontStyleSlant.Upright ? SlantOfUprights : 0;

        letters = new SKFont(typeface, 1000) { Hinting = SKFontHinting.None, Subpixel = true };
        squeeze = width == 0 ? 1 : Math.Clamp(width * 1000 * Sample.Length / Math.Max(1, letters.MeasureText(Sample)), 0.75f, 1.15f);
        CapHeight = letters.Metrics.CapHeight is > 0 and var cap ? cap / 1000 : 0.7f;

        // The shaper reads the font's tables from the stream for as long as it lives, and the blob closes it.
        SKStreamAsset stream = typeface.OpenStream(out int index);
        var face = new Face(SkiaSharp.HarfBuzz.BlobExtensions.ToHarfBuzzBlob(stream), index);
        shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        if (typeface.VariationDesignPosition is { Length: > 0 } position)
            shaper.SetVariations([.. position.Select(p => new Variation { Tag = (uint)p.Axis, Value = p.Value })]);
        unit = 1f / face.UnitsPerEm;
        Index = made++;
    }

    public int Index { get; }

    /// <summary>Height of a capital in parts of the font size.</summary>
    public float CapHeight { get; }

    public bool Has(int letter) => letters.ContainsGlyph(letter);

    /// <summary>Appends the glyphs of a piece of text that the face can show.</summary>
    public void Shape(ReadOnlySpan<char> text, int firstChar, List<ShapedGlyph> to)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        ReadOnlySpan<GlyphInfo> infos = buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = buffer.GetGlyphPositionSpan();
        float across = unit * squeeze;
        for (int i = 0; i < infos.Length; i++)
        {
            GlyphPosition p = positions[i];
            to.Add(new(this, (ushort)infos[i].Codepoint, firstChar + (int)infos[i].Cluster, p.XAdvance * across, p.XOffset * across, p.YOffset * unit));
        }
    }

    /// <summary>The glyph's outline in pixels, y down; null for blanks.</summary>
    public SKPath? Outline(ushort glyph, float size)
    {
        using var font = new SKFont(typeface, size) { Hinting = SKFontHinting.Slight, Subpixel = true };
        SKPath? path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty) return null;
        if (squeeze != 1 || slant != 0) path.Transform(new SKMatrix(squeeze, -slant, 0, 0, 1, 0, 0, 0, 1));
        return path;
    }

    /// <summary>Where the glyph's own picture lies relative to the pen, in pixels, y down. Emoji may have one in place of an outline; blanks have none.</summary>
    public SKRect PictureBounds(ushort glyph, float size)
    {
        using var font = new SKFont(typeface, size);
        Span<SKRect> bounds = stackalloc SKRect[1];
        font.GetGlyphWidths([glyph], default, bounds);
        return bounds[0];
    }

    public void DrawPicture(SKCanvas canvas, ushort glyph, float size)
    {
        using var font = new SKFont(typeface, size) { Subpixel = true };
        using SKTextBlob? picture = SKTextBlob.Create(BitConverter.GetBytes(glyph), SKTextEncoding.GlyphId, font);
        using var paint = new SKPaint();
        if (picture != null) canvas.DrawText(picture, 0, 0, paint);
    }

    /// <summary>How far the letters are thickened on each side, in pixels.</summary>
    public float Swell(float size, bool bold) => (swell + (bold ? Font.BoldSwell : 0)) * size;
}
