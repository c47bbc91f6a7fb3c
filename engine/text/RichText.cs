using System.Globalization;

namespace Kessar.Engine;

/// <summary>The look of a text from one character on; without a colour it has the text's own.</summary>
readonly record struct TextRun(int Start, Color? Color, bool Bold);

/// <summary>
/// Reads the tags &lt;color=#RRGGBB&gt;..&lt;/color&gt; and &lt;b&gt;..&lt;/b&gt;. They nest and end with the text at the latest; a stray end tag is
/// dropped, and all else in angle brackets is text. Players and the server write these texts: none causes an error.
/// </summary>
static class RichText
{
    const string ColorStart = "<color=#", ColorEnd = "</color>", BoldStart = "<b>", BoldEnd = "</b>";
    const int ColorDigits = 6;

    // Names are shown in capitals, which changes their tags too.
    const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    static readonly List<Color?> colors = [];

    public static void Parse(ReadOnlySpan<char> text, List<char> plain, List<TextRun> runs)
    {
        colors.Clear();
        int bold = 0;
        for (int i = 0; i < text.Length;)
        {
            int length = text[i] == '<' ? Tag(text[i..], ref bold) : 0;
            if (length == 0)
            {
                plain.Add(text[i++]);
                continue;
            }
            i += length;
            var run = new TextRun(plain.Count, colors.Count > 0 ? colors[^1] : null, bold > 0);
            if (runs[^1].Start == run.Start) runs[^1] = run;
            else runs.Add(run);
        }
    }

    // The length of the tag that the text begins with, 0 for none.
    static int Tag(ReadOnlySpan<char> text, ref int bold)
    {
        if (text.StartsWith(BoldStart, AnyCase))
        {
            bold++;
            return BoldStart.Length;
        }
        if (text.StartsWith(BoldEnd, AnyCase))
        {
            bold = Math.Max(0, bold - 1);
            return BoldEnd.Length;
        }
        if (text.StartsWith(ColorEnd, AnyCase))
        {
            if (colors.Count > 0) colors.RemoveAt(colors.Count - 1);
            return ColorEnd.Length;
        }
        if (!text.StartsWith(ColorStart, AnyCase)) return 0;

        ReadOnlySpan<char> value = text[ColorStart.Length..];
        if (value.StartsWith(">"))
        {
            colors.Add(colors.Count > 0 ? colors[^1] : null);
            return ColorStart.Length + 1;
        }
        if (value.Length <= ColorDigits || value[ColorDigits] != '>') return 0;
        if (!int.TryParse(value[..ColorDigits], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int rgb)) return 0;
        colors.Add(Color.FromRgb(rgb));
        return ColorStart.Length + ColorDigits + 1;
    }
}
