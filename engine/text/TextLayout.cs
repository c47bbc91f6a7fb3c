using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>A glyph at its place on an endless line; lengths are parts of the font size.</summary>
readonly record struct PlacedGlyph(ShapedGlyph Shape, float Pen, int Run);

/// <summary>A line of glyphs; the width leaves out the spaces at its end.</summary>
readonly record struct TextLine(int First, int End, float Start, float Width);

/// <summary>A text shaped once and broken into lines, in parts of the font size: it holds for every size.</summary>
sealed class TextLayout
{
    // A line may be that much too wide: measured widths come back as rectangles, rounded and without kerning.
    const float Tolerance = 0.12f;

    const char Hidden = '\u200B', Keycap = '\u20E3';

    readonly List<char> plain = [];
    readonly List<TextRun> runs = [];
    readonly List<PlacedGlyph> glyphs = [];
    readonly List<TextLine> lines = [];
    string? text;
    Font? font;
    bool rich;
    float most;

    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);
    public ReadOnlySpan<TextRun> Runs => CollectionsMarshal.AsSpan(runs);

    public float CapHeight => font!.CapHeight;

    /// <summary>Number of changes so far.</summary>
    public int Version { get; private set; }

    /// <summary>A word is wider than a line.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>Width of the widest line before any wrapping, spaces included.</summary>
    public float NaturalWidth { get; private set; }

    /// <summary>Height of the lines at a line spacing; an empty text is one line high.</summary>
    public float Height(float spacing) => Font.LineHeight * (1 + (lines.Count - 1) * spacing);

    public void Set(string text, Font font, bool rich, float most = float.PositiveInfinity)
    {
        if (!ReferenceEquals(this.font, font) || this.rich != rich || this.text != text)
        {
            (this.text, this.font, this.rich) = (text, font, rich);
            Shape();
        }
        else if (this.most == most) return;
        this.most = most;
        Break();
        Version++;
    }

    void Shape()
    {
        plain.Clear();
        runs.Clear();
        glyphs.Clear();
        runs.Add(default);
        if (rich) RichText.Parse(text, plain, runs);
        else CollectionExtensions.AddRange(plain, text);

        Span<char> letters = CollectionsMarshal.AsSpan(plain);
        foreach (ref char c in letters)
            if (c == '\t') c = ' ';
            else if (PlainText.IsStandIn(c)) c = PlainText.Shown(c);
            else if (char.IsControl(c) && c != '\n') c = Hidden;

        float pen = 0, lineStart = 0;
        NaturalWidth = 0;
        int run = 0;
        for (int i = 0; i < letters.Length;)
        {
            while (run + 1 < runs.Count && runs[run + 1].Start <= i) run++;
            if (letters[i] == '\n')
            {
                glyphs.Add(new(new(null!, 0, i++, 0, 0, 0), pen, run));
                NaturalWidth = Math.Max(NaturalWidth, pen - lineStart);
                lineStart = pen;
                continue;
            }
            int end = PieceEnd(letters, i, run + 1 < runs.Count ? runs[run + 1].Start : letters.Length);
            float spread = runs[run].Bold ? Font.BoldSwell : 0;
            foreach (ShapedGlyph g in font!.Shape(letters[i..end]))
            {
                glyphs.Add(new(g with { Char = g.Char + i }, pen, run));
                pen += g.Advance == 0 ? 0 : g.Advance + spread;
            }
            i = end;
        }
        NaturalWidth = Math.Max(NaturalWidth, pen - lineStart);
    }

    // Words are shaped as a whole, spaces and digits one by one: a changing number then reuses cached pieces.
    static int PieceEnd(ReadOnlySpan<char> letters, int start, int limit)
    {
        int i = start;
        while (i < limit && letters[i] is not (' ' or '\n' or >= '0' and <= '9')) i++;
        if (i > start) return i;
        // A digit with a keycap sign is one picture.
        do i++;
        while (i < limit && letters[i] is Font.AsPicture or Keycap);
        return i;
    }

    void Break()
    {
        lines.Clear();
        BreaksWords = false;
        float limit = most + Tolerance, start = 0, inked = 0;
        int first = 0, gap = 0;
        for (int i = 0; i < glyphs.Count; i++)
        {
            PlacedGlyph g = glyphs[i];
            char letter = plain[g.Shape.Char];
            if (letter == '\n')
            {
                lines.Add(new(first, i, start, inked - start));
                (first, gap, start, inked) = (i + 1, i + 1, g.Pen, g.Pen);
                continue;
            }
            if (i > first && MayBeginLine(i)) gap = i;
            if (letter == ' ') continue;

            float end = g.Pen + g.Shape.Advance;
            if (end - start > limit && i > first)
            {
                int word = Math.Max(gap, ThaiWordStart(i, first));
                int cut = word > first ? word : ClusterStart(i, first);
                BreaksWords |= word <= first;
                if (cut > first)
                {
                    lines.Add(new(first, cut, start, Inked(first, cut) - start));
                    (first, gap, start) = (cut, cut, glyphs[cut].Pen);
                }
            }
            inked = end;
        }
        lines.Add(new(first, glyphs.Count, start, Math.Max(0, inked - start)));
    }

    // Vietnamese texts have a space before their question mark, which never stands alone on a line.
    bool MayBeginLine(int glyph) => plain[glyphs[glyph - 1].Shape.Char] == ' ' && plain[glyphs[glyph].Shape.Char] is not (' ' or '?');

    // The first glyph of the Thai word that holds this one; the line's first when it began earlier or is not Thai.
    int ThaiWordStart(int glyph, int first)
    {
        int letter = ThaiWords.StartOf(CollectionsMarshal.AsSpan(plain), glyphs[glyph].Shape.Char);
        while (glyph > first && glyphs[glyph - 1].Shape.Char >= letter) glyph--;
        return glyph;
    }

    int ClusterStart(int glyph, int first)
    {
        while (glyph > first && glyphs[glyph].Shape.Char == glyphs[glyph - 1].Shape.Char) glyph--;
        return glyph;
    }

    float Inked(int first, int end)
    {
        while (end > first && plain[glyphs[end - 1].Shape.Char] == ' ') end--;
        return end == first ? glyphs[first].Pen : glyphs[end - 1].Pen + glyphs[end - 1].Shape.Advance;
    }

    /// <summary>Where a caret before a character stands, on a text of one line.</summary>
    public float CaretAt(int index)
    {
        foreach (PlacedGlyph g in glyphs)
            if (g.Shape.Char >= index) return g.Pen;
        return NaturalWidth;
    }

    /// <summary>The character before which a caret near that place stands.</summary>
    public int CharacterAt(float x)
    {
        for (int i = 0; i < glyphs.Count; i++)
        {
            float start = glyphs[ClusterStart(i, first: 0)].Pen;
            float end = i + 1 < glyphs.Count ? glyphs[i + 1].Pen : NaturalWidth;
            if (x < (start + end) / 2) return glyphs[i].Shape.Char;
        }
        return plain.Count;
    }
}
