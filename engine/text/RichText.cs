using System.Globalization;

namespace Kessar.Engine;

/// <summary>The look of a text from one character on; without a colour it has the text's own.</summary>
readonly record struct TextRun(int Start, Color? Color, bool Bold);

/// <summary>
/// Reads the tags &lt;color=#RRGGBB&gt;..&lt;/color&gt; and &lt;b&gt;..&lt;/b&gt;. They nest and end with the text at the latest; a stray end tag is
/// dropped, and all else in angle brackets is text. Players and the server write these texts: none causes an error.
/// </summary>
public static class RichText
{
    const string ColorStart = "<color=#", ColorEnd = "</color>", BoldStart = "<b>", BoldEnd = "</b>";
    const int ColorDigits = 6;

    // Names are shown in capitals, which changes their tags too.
    const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    static readonly List<Color?> colors = [];

    internal static void Parse(ReadOnlySpan<char> text, List<char> plain, List<TextRun> runs)
    {
        colors.Clear();
        int bold = 0;
        for (int i = 0; i < text.Length;)
        {
            int length = TagLength(text[i..]);
            if (length == 0)
            {
                plain.Add(text[i++]);
                continue;
            }
            Apply(text.Slice(i, length), ref bold);
            i += length;
            var run = new TextRun(plain.Count, colors.Count > 0 ? colors[^1] : null, bold > 0);
            if (runs[^1].Start == run.Start) runs[^1] = run;
            else runs.Add(run);
        }
    }

    /// <summary>The length of the tag that the text begins with; 0 for none.</summary>
    public static int TagLength(ReadOnlySpan<char> text)
    {
        if (!text.StartsWith('<')) return 0;
        int length = text.IndexOf('>') + 1;
        ReadOnlySpan<char> tag = text[..length];
        bool isTag = tag.Equals(BoldStart, AnyCase) || tag.Equals(BoldEnd, AnyCase) || tag.Equals(ColorEnd, AnyCase)
            || (tag.StartsWith(ColorStart, AnyCase) && (DigitsOf(tag).IsEmpty || ColorOf(tag) != null));
        return isTag ? length : 0;
    }

    static void Apply(ReadOnlySpan<char> tag, ref int bold)
    {
        if (tag.Equals(BoldStart, AnyCase)) bold++;
        else if (tag.Equals(BoldEnd, AnyCase)) bold = Math.Max(0, bold - 1);
        else if (!tag.Equals(ColorEnd, AnyCase)) colors.Add(ColorOf(tag) ?? (colors.Count > 0 ? colors[^1] : null));
        else if (colors.Count > 0) colors.RemoveAt(colors.Count - 1);
    }

    static ReadOnlySpan<char> DigitsOf(ReadOnlySpan<char> tag) => tag[ColorStart.Length..^1];

    static Color? ColorOf(ReadOnlySpan<char> tag)
    {
        ReadOnlySpan<char> digits = DigitsOf(tag);
        bool isColor = int.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int rgb) && digits.Length == ColorDigits;
        return isColor ? Color.FromRgb(rgb) : null;
    }
}
