using SkiaSharp;

namespace Kessar.Engine;

/// <summary>Chooses among the typefaces of the system: by the names of families, or by a letter.</summary>
static class Typefaces
{
    const int GrinningFace = 0x1F600;

    // The script of emoji. Families that have them in colours go before the others.
    static readonly string[] emojiScript = ["und-Zsye"];

    static readonly Lazy<SKTypeface?> emoji = new(() => With(GrinningFace, SKFontStyle.Bold, emojiScript));

    // Searching all families takes up to a millisecond. One with one of these letters has most of its script or kind, and is tried first: a line of
    // Chinese costs one search, and no sign depends on what was shown before it.
    static readonly Lazy<SKTypeface?>[] lenders = [emoji, .. "★→①אاन中あ한".Select(letter => new Lazy<SKTypeface?>(() => With(letter, SKFontStyle.Bold)))];

    static readonly Dictionary<int, SKTypeface?> lent = [];

    /// <summary>The first of these families that the system has and that contains the letters.</summary>
    public static SKTypeface? Of(IEnumerable<string> families, SKFontStyle look, string letters)
    {
        foreach (string family in families)
            if (SKFontManager.Default.MatchFamily(family, look) is { } found && letters.All(letter => Has(found, letter))) return found;
        return null;
    }

    /// <summary>Any family that contains the letters: the system's own choice, if it has one.</summary>
    public static SKTypeface? Any(SKFontStyle look, string letters) => With(letters[0], look) ?? Of(SKFontManager.Default.FontFamilies, look, letters);

    static SKTypeface? With(int letter, SKFontStyle look, string[]? script = null) => SKFontManager.Default.MatchCharacter(null, look, script, letter);

    /// <summary>Finds a typeface for a letter that a text's own families lack. No letter is searched for twice.</summary>
    public static SKTypeface? Lender(int letter)
    {
        if (!lent.TryGetValue(letter, out SKTypeface? lender)) lent[letter] = lender = FindLender(letter);
        return lender;
    }

    static SKTypeface? FindLender(int letter)
    {
        foreach (Lazy<SKTypeface?> lender in lenders)
            if (lender.Value is { } face && Has(face, letter)) return face;

        int common = CommonLetterBeside(letter);
        return common == letter || Lender(common) != null ? With(letter, SKFontStyle.Bold) : null;
    }

    // Two scripts have thousands of letters. If no family has a common one, the others aren't searched for one by one.
    static int CommonLetterBeside(int letter) => letter switch
    {
        >= 0x3400 and <= 0x9FFF => '中',
        >= 0xAC00 and <= 0xD7A3 => '한',
        _ => letter,
    };

    public static SKTypeface? Emoji(int letter) => emoji.Value is { } face && Has(face, letter) ? face : null;

    static bool Has(SKTypeface face, int letter)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(letter);
    }
}
