using System.Text.RegularExpressions;

namespace Kessar.Engine;

/// <summary>Parts that are drawn later keep only the palettes in memory, not all that the loader has read.</summary>
sealed partial class Palettes(string folder, Dictionary<string, Dictionary<string, string>> palettes)
{
    // Applies the palettes that follow the drawing's name in the words.
    string Recolored(string drawing, string[] words)
    {
        for (int i = 1; i < words.Length; i++)
        {
            if (!palettes.TryGetValue(words[i], out Dictionary<string, string>? palette)) throw new FormatException($"{folder} lacks the palette {words[i]}");
            drawing = ColorCode().Replace(drawing, m => palette.TryGetValue(m.Value[1..], out string? other) ? "#" + other : m.Value);
        }
        return drawing;
    }

    public Attachment Part(SkeletonArt sheet, string drawing, string[] words, string name, float originX, float originY) =>
        new(() => sheet.Draw(Recolored(drawing, words), name, originX, originY));

    [GeneratedRegex("#[0-9A-F]{6}")]
    private static partial Regex ColorCode();
}
