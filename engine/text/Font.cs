using System.Globalization;
using SkiaSharp;

namespace Kessar.Engine;

/// <summary>A typeface of the system, with others that lend it the letters it lacks.</summary>
public sealed class Font
{
    /// <summary>Distance of the baselines in parts of the font size, the same for all families.</summary>
    internal const float LineHeight = 1.18f;

    /// <summary>Bold within a text thickens the letters on each side by this part of the font size.</summary>
    internal const float BoldSwell = 0.018f;

    const int MostWords = 8192;
    const int LongestKept = 64;
    const string VietnameseTest = "ếơựĐ";

    // Shows the letter or digit before it as an emoji.
    internal const char AsPicture = '\uFE0F';

    static Dictionary<string, Font>? all;
    static string[] lenders = [];

    readonly FontStyle style;
    readonly List<FontFace> faces = [];
    readonly Dictionary<string, FontFace> lent = [];
    readonly Dictionary<string, ShapedGlyph[]> words = [];
    readonly Dictionary<string, ShapedGlyph[]>.AlternateLookup<ReadOnlySpan<char>> wordsByText;
    readonly List<ShapedGlyph> shaped = [];

    readonly record struct FontStyle(int Weight, bool Italic, float Width, float Swell, string[] Families);

    Font(string name, FontStyle style)
    {
        Name = name;
        this.style = style;
        wordsByText = words.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    /// <summary>The resource path.</summary>
    public string Name { get; }

    /// <summary>The same typeface in italics.</summary>
    internal Font Slanted => style.Italic ? this : field ??= new(Name, style with { Italic = true });

    internal static Font Default => All["font/Roboto-Bold"];

    internal static Font? Find(string path) => All.GetValueOrDefault(path);

    static Dictionary<string, Font> All => all ??= Read();

    /// <summary>Finds the system's typefaces and draws a first letter, which takes a while. Nothing else may use texts meanwhile.</summary>
    public static void WarmUp()
    {
        UIText text = new(null, "warm-up") { Text = "a", OutlineDistance = 1 };
        text.Draw(new DrawList(), System.Numerics.Matrix3x2.Identity);
    }

    internal float CapHeight => Faces[0].CapHeight;

    List<FontFace> Faces
    {
        get
        {
            if (faces.Count > 0) return faces;
            var look = new SKFontStyle(style.Weight, (int)SKFontStyleWidth.Normal, style.Italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
            SKTypeface main = Typefaces.Of(style.Families, look, VietnameseTest) ?? Typefaces.Any(look, VietnameseTest)
                ?? Typefaces.Of(style.Families, look, "a") ?? Typefaces.Any(look, "a")
                ?? throw new InvalidOperationException("This system has no typeface.");
            faces.Add(new FontFace(main, style.Italic, style.Width, style.Swell));
            if (Typefaces.Of(lenders, look, "กี่") is { } thai) faces.Add(new FontFace(thai, style.Italic, 0, style.Swell));
            return faces;
        }
    }

    /// <summary>Advance width of a letter, in parts of the font size.</summary>
    public float WidthOf(ReadOnlySpan<char> letter)
    {
        float width = 0;
        foreach (ShapedGlyph glyph in Shape(letter)) width += glyph.Advance;
        return width;
    }

    /// <summary>The glyphs of a piece of text without spaces and line breaks; the same pieces occur often.</summary>
    internal ShapedGlyph[] Shape(ReadOnlySpan<char> word)
    {
        if (wordsByText.TryGetValue(word, out ShapedGlyph[]? known)) return known;

        shaped.Clear();
        int start = 0;
        FontFace? face = null;
        for (int i = 0; i < word.Length;)
        {
            System.Text.Rune.DecodeFromUtf16(word[i..], out System.Text.Rune letter, out int length);
            bool isPicture = i + length < word.Length && word[i + length] == AsPicture;
            FontFace here = face is not null && Joins(letter) ? face : FaceOf(letter.Value, isPicture);
            if (!ReferenceEquals(here, face))
            {
                face?.Shape(word[start..i], start, shaped);
                (face, start) = (here, i);
            }
            i += length;
        }
        face?.Shape(word[start..], start, shaped);
        ShapedGlyph[] glyphs = [.. shaped];
        if (word.Length > LongestKept) return glyphs;
        if (words.Count >= MostWords) words.Clear();
        return words[word.ToString()] = glyphs;
    }

    // Marks and joiners stay with the letter before them.
    static bool Joins(System.Text.Rune letter) => System.Text.Rune.GetUnicodeCategory(letter)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    FontFace FaceOf(int letter, bool isPicture)
    {
        SKTypeface? lender = isPicture ? Typefaces.Emoji(letter) : null;
        if (lender is null)
        {
            foreach (FontFace face in Faces)
                if (face.Has(letter)) return face;
            lender = Typefaces.Lender(letter);
        }
        if (lender is null) return Faces[0];
        // One face per family, since a word is shaped as a whole.
        if (!lent.TryGetValue(lender.FamilyName, out FontFace? lentFace)) lent[lender.FamilyName] = lentFace = new FontFace(lender, style.Italic, 0, style.Swell);
        return lentFace;
    }

    static Dictionary<string, Font> Read()
    {
        var fonts = new Dictionary<string, Font>(StringComparer.OrdinalIgnoreCase);
        using var reader = new StreamReader(typeof(Font).Assembly.GetManifestResourceStream("fonts.txt")!);
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            string[] cells = line.Split('|', StringSplitOptions.TrimEntries);
            string[] families = cells[4].Split(',', StringSplitOptions.TrimEntries), weight = cells[1].Split(' ');
            if (cells[0] == "*") lenders = families;
            else
                fonts.Add(cells[0], new Font(cells[0], new(int.Parse(weight[0], CultureInfo.InvariantCulture), weight.Length > 1,
                    float.Parse(cells[2], CultureInfo.InvariantCulture), float.Parse(cells[3], CultureInfo.InvariantCulture) / 1000, families)));
        }
        return fonts;
    }
}
