using System.Numerics;

namespace Kessar.Engine;

/// <summary>Outline and shadow of letters; distances in the text's own units, 0 for none.</summary>
readonly record struct TextEffects(float Outline, Color OutlineColor, float Shadow, Color ShadowColor)
{
    // The least width of ink round light letters, in parts of the font size.
    const float InkWidth = 0.12f;

    // How much darker than its letters an outline is when it counts as ink.
    const float InkContrast = 0.15f;

    /// <summary>A dark outline grows with its letters, since a thin one only blurs small ones. A light one keeps its width.</summary>
    public float RimWidth(float fontSize, Color letters) =>
        Outline > 0 && Lightness(letters) - Lightness(OutlineColor) > InkContrast ? Math.Max(Outline, InkWidth * fontSize) : Outline;

    /// <summary>Opacity of four copies of the text on top of each other.</summary>
    public float RimAlpha => 1 - MathF.Pow(1 - OutlineColor.A, 4);

    static float Lightness(Color c) => 0.3f * c.R + 0.59f * c.G + 0.11f * c.B;
}

/// <summary>The quads of a laid out text at one pixel size. They are made anew only when the text, its size or its box changes.</summary>
sealed class TextMesh
{
    const float LargestSize = 400;

    readonly record struct Piece(GlyphImage Image, float X, float Y, int Run);

    readonly List<Piece> letters = [], outlines = [];
    TextLayout? layout;
    int version = -1;
    float size, wanted, outline, box, side, spacing;

    /// <summary>
    /// Draws the text with the top left of its box at a place of the space that the matrix takes to the screen;
    /// there a letter's height is the font size, and y points up. The side is 0 for left, 1 for right.
    /// </summary>
    public void Draw(DrawList list, TextLayout layout, in Matrix3x2 toScreen, float left, float top,
        float fontSize, float box, float side, float spacing, Color color, in TextEffects effects)
    {
        if (color.A <= 0 || fontSize <= 0) return;
        float scale = MathF.Sqrt(Math.Max(toScreen.M11 * toScreen.M11 + toScreen.M12 * toScreen.M12,
            toScreen.M21 * toScreen.M21 + toScreen.M22 * toScreen.M22));
        float pixels = Math.Clamp(MathF.Round(fontSize * scale * 4) / 4, 1, LargestSize);
        float rim = effects.RimWidth(fontSize, color);

        bool changed = !ReferenceEquals(this.layout, layout) || version != layout.Version
            || this.box != box || this.side != side || this.spacing != spacing;
        // A text that changes its size is stretched, and drawn anew once the size stays the same.
        bool restsAtNewSize = size != pixels && wanted == pixels;
        if (changed || outline != rim || restsAtNewSize)
        {
            (this.layout, version, size) = (layout, layout.Version, pixels);
            (this.box, this.side, this.spacing, outline) = (box, side, spacing, rim);
            Build(layout, size / fontSize);
        }
        wanted = pixels;

        Vector2 corner = Vector2.Transform(new(left, top), toScreen);
        float k = fontSize / size;
        bool isUpright = toScreen is { M12: 0, M21: 0, M11: > 0, M22: < 0 };
        bool keepsShape = Math.Abs(toScreen.M11 + toScreen.M22) < 1e-4f * scale;
        Matrix3x2 place = size == pixels && isUpright && keepsShape
            ? Matrix3x2.CreateTranslation(MathF.Round(corner.X), MathF.Round(corner.Y))
            : new(toScreen.M11 * k, toScreen.M12 * k, -toScreen.M21 * k, -toScreen.M22 * k, corner.X, corner.Y);

        if (effects.Shadow != 0)
        {
            Matrix3x2 below = place;
            below.Translation += Vector2.TransformNormal(new(0, effects.Shadow), toScreen);
            Color shadow = effects.ShadowColor;
            Draw(list, outline > 0 ? outlines : letters, below, shadow.WithAlpha(shadow.A * color.A), false);
        }
        if (outline > 0) Draw(list, outlines, place, effects.OutlineColor.WithAlpha(effects.RimAlpha * color.A), false);
        Draw(list, letters, place, color, true);
    }

    void Draw(DrawList list, List<Piece> pieces, in Matrix3x2 place, Color color, bool colored)
    {
        uint packed = color.Packed, untinted = Color.White.WithAlpha(color.A).Packed;
        int run = -1;
        ReadOnlySpan<TextRun> runs = layout!.Runs;
        foreach (Piece p in pieces)
        {
            if (colored && p.Run != run)
            {
                run = p.Run;
                packed = (runs[run].Color is { } own ? own.WithAlpha(color.A) : color).Packed;
            }
            ref readonly Texels t = ref p.Image.Pixels.Show();
            list.Quad(t.Page, Sampling.Linear, place, p.X, p.Y, p.X + t.Width, p.Y + t.Height, t.U(0), t.V(0), t.U(t.Width), t.V(t.Height),
                colored && p.Image.HasColors ? untinted : packed);
        }
    }

    void Build(TextLayout layout, float scale)
    {
        letters.Clear();
        outlines.Clear();
        float baseline = (Font.LineHeight + layout.CapHeight) / 2, rim = outline * scale;
        ReadOnlySpan<PlacedGlyph> glyphs = layout.Glyphs;
        foreach (TextLine line in layout.Lines)
        {
            float start = (box * scale - line.Width * size) * side - line.Start * size;
            float y = MathF.Round(baseline * size);
            baseline += Font.LineHeight * spacing;
            foreach (PlacedGlyph g in glyphs[line.First..line.End])
            {
                ShapedGlyph s = g.Shape;
                bool bold = layout.Runs[g.Run].Bold;
                int x = GlyphAtlas.Snap(start + (g.Pen + s.X) * size, size, out int quarter);
                float up = y - MathF.Round(s.Y * size);
                Add(letters, 0);
                if (rim > 0) Add(outlines, rim);

                void Add(List<Piece> pieces, float grow)
                {
                    if (GlyphAtlas.Get(s.Face, s.Id, bold, size, quarter, grow) is { } image)
                        pieces.Add(new(image, x + image.Left, up + image.Top, g.Run));
                }
            }
        }
    }
}
