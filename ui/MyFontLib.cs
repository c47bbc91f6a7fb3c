using System.Globalization;
using System.Runtime.CompilerServices;
using Kessar.Engine;

namespace Kessar;

/// <summary>The typefaces, and measuring by a table of letter widths for code that breaks lines itself.</summary>
public static class MyFontLib
{
    public static Font fontTahoma, fontTahomaBD, fontFredokaOne, fontName, fontDV, fontAlexander, fontRoboto, fontItalic, fontGothic;

    // The length of text after a cut that is needed to find where its Thai word begins.
    const int LONGEST_WORD = 40;

    // Quest, skill, item, clan, level, auto, gold.
    static readonly string[] thaiLoanwords =
    [
        "เควส", "สกิล", "ไอเทม", "แคลน", "เลเวล", "ออโต้", "โกลด์", "อเมทิสต์", "ดาเมจ", "คริติคอล", "มอนสเตอร์", "อัปเกรด", "จักระ", "คุไน", "คาตาร์",
    ];

    /// <summary>The letters of the width table.</summary>
    public const string chaText =
        " 0123456789aAàÀảẢãÃáÁạẠăĂằẰẳẲẵẴắẮặẶâÂầẦẩẨẫẪấẤậẬbBcCdDđĐeEèÈẻẺẽẼéÉẹẸêÊềỀểỂễỄếẾệỆfFgGhHiIìÌỉỈĩĨíÍịỊjJkKlLmMnN"
        + "oOòÒỏỎõÕóÓọỌôÔồỒổỔỗỖốỐộỘơƠờỜởỞỡỠớỚợỢpPqQrRsStTuUùÙủỦũŨúÚụỤưƯừỪửỬữỮứỨựỰvVwWxXyYỳỲỷỶỹỸýÝỵỴzZ";

    // Letters without their tone marks, and their widths in pixels at zoom 2, 3 and 4.
    const string baseLetters = " 0abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZđĐơƠưƯ";

    static readonly byte[][] pixelWidths =
    [
        [4, 10, 9, 10, 9, 9, 9, 6, 9, 9, 5, 4, 9, 5, 15, 9, 9, 9, 9, 6, 9, 6, 9, 9, 13, 9, 9, 9, 11, 11, 11, 11, 9, 9, 12, 12, 5, 9, 11, 9, 15, 12, 12, 11, 12, 11, 10, 10, 11, 11, 15, 11, 10, 10, 10, 12, 10, 13, 11, 13],
        [7, 16, 15, 16, 14, 16, 15, 9, 16, 16, 7, 7, 15, 8, 24, 16, 16, 16, 16, 10, 14, 9, 16, 14, 21, 14, 14, 14, 19, 18, 19, 19, 16, 16, 19, 20, 9, 16, 18, 15, 25, 20, 19, 18, 19, 18, 17, 17, 19, 18, 24, 18, 17, 17, 16, 19, 17, 21, 18, 21],
        [9, 21, 19, 20, 19, 20, 19, 12, 20, 20, 10, 9, 20, 10, 31, 20, 20, 20, 20, 13, 19, 12, 20, 18, 26, 18, 18, 18, 24, 23, 24, 24, 20, 20, 25, 26, 11, 20, 23, 20, 32, 26, 25, 23, 25, 23, 22, 22, 24, 23, 31, 23, 22, 22, 21, 25, 22, 27, 23, 28],
    ];

    /// <summary>Widths in design units, one for each letter of chaText; rows 1 to 3 for zoom below 3, below 4, and from 4 on.</summary>
    public static readonly float[][] SIZE_TAHOMA = [[], widths(1), widths(2), widths(3)];

    static readonly Dictionary<char, int> places = chaText.Select((c, i) => (c, i)).ToDictionary(p => p.c, p => p.i);

    static readonly Dictionary<char, float> otherWidths = [];

    /// <summary>Makes the tables above.</summary>
    public static void preload() => RuntimeHelpers.RunClassConstructor(typeof(MyFontLib).TypeHandle);

    public static void loadFont()
    {
        fontTahoma = Resources.Font("font/Roboto-Regular");
        fontTahomaBD = Resources.Font("font/Roboto-Bold");
        fontFredokaOne = Resources.Font("font/FredokaOne-Regular");
        fontName = Resources.Font("font/MyriadPro-Bold");
        fontDV = Resources.Font("font/DOKYO_");
        fontAlexander = Resources.Font("font/UTM Alexander");
        fontRoboto = Resources.Font("font/RobotoCondensed-Bold");
        fontItalic = Resources.Font("font/Roboto-Italic");
        fontGothic = Resources.Font("font/UTM ALTER GOTHIC");
        ThaiWords.Loanwords = thaiLoanwords;
    }

    /// <summary>Design width of a text; marks of colour and bold letters count nothing.</summary>
    public static int getWidthTahoma(string str) => (int)measure(str);

    /// <summary>Breaks a text into lines: at a line feed, at code 8, at "|", and where a line grows too wide.</summary>
    public static List<string> splitFontListTahoma(string src, int lineWidth)
    {
        List<string> lines = [];
        float[] row = currentRow;
        float width = 0;
        int start = 0;
        bool isTag = false;
        for (int i = 0; i < src.Length; i++)
        {
            char c = src[i];
            if (c is '\n' or '\b' or '|')
            {
                lines.Add(src[start..i]);
                start = i + 1;
                width = 0;
                continue;
            }
            isTag |= opensTag(src, i);
            if (!isTag) width += widthAt(src, i, row);
            if (!isTag && (int)width > lineWidth)
            {
                int space = src.LastIndexOf(' ', i, i + 1 - start);
                int end = space >= 0 ? space : cutWord(src, start, i);
                lines.Add(src[start..end]);
                start = space >= 0 ? end + 1 : end;
                i = start - 1;
                width = 0;
                continue;
            }
            if (c == '>') isTag = false;
        }
        if (!string.IsNullOrWhiteSpace(src[start..])) lines.Add(src[start..]);
        for (int i = 1; i < lines.Count; i++) lines[i] = openColor(lines[i - 1]) + lines[i];
        return lines;
    }

    /// <summary>The colour mark that the next line repeats, because it is still open.</summary>
    public static string openColor(string line)
    {
        int start = line.LastIndexOf("<color=", StringComparison.OrdinalIgnoreCase);
        bool isOpen = start >= 0 && opensTag(line, start) && !line[start..].Contains("</color>", StringComparison.OrdinalIgnoreCase);
        return isOpen ? line[start..(line.IndexOf('>', start) + 1)] : "";
    }

    public static string[] splitFontArrayTahoma(string src, int lineWidth) => [.. splitFontListTahoma(src, lineWidth)];

    public static int countChar(string str, char c) => str.Count(o => o == c);

    public static Color getColor(int rgb) => mUILib.getColor(rgb);
    public static Color getColor(int rgb, float alpha) => mUILib.getColor(rgb).WithAlpha(alpha);

    static float[] currentRow => SIZE_TAHOMA[Math.Clamp((int)Zoom.zoomLevel - 1, 1, 3)];

    static float measure(ReadOnlySpan<char> text)
    {
        float[] row = currentRow;
        float width = 0;
        bool isTag = false;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            isTag |= opensTag(text, i);
            if (!isTag) width += widthAt(text, i, row);
            if (c == '>') isTag = false;
        }
        return width;
    }

    static float widthAt(ReadOnlySpan<char> text, int at, float[] row)
    {
        char c = isWideAsDigit(text[at]) ? '0' : text[at];
        if (places.TryGetValue(c, out int place)) return row[place];

        // The table's letters are a little too wide, which makes up for a comma or a point between them.
        bool isBetweenLetters = char.IsAscii(c) && (at == 0 || places.ContainsKey(text[at - 1]));
        return isBetweenLetters ? 0 : row[places['0']] * digitsIn(c);
    }

    // The width of a letter that the table lacks, in digits, as its glyph is drawn.
    static float digitsIn(char c)
    {
        if (char.IsControl(c)) return 0;
        // Half of a surrogate pair has no glyph. The whole characters, mostly pictures, are two digits wide.
        if (char.IsSurrogate(c) || fontTahoma == null) return 1;
        if (!otherWidths.TryGetValue(c, out float digits)) otherWidths[c] = digits = fontTahoma.WidthOf([c]) / fontTahoma.WidthOf("0");
        return digits;
    }

    static bool opensTag(ReadOnlySpan<char> text, int at) => RichText.TagLength(text[at..]) > 0;

    /// <summary>A cut at this place would break a colour mark.</summary>
    public static bool isInTag(string text, int at)
    {
        int start = text.LastIndexOf('<', at - 1);
        return start >= 0 && opensTag(text, start) && text.IndexOf('>', start) >= at;
    }

    // Where to cut a line without spaces if the letter at "at" has no room. The line keeps one letter at least, however narrow it is.
    // Thai is cut between words; in a word too long for the line, a vowel stays with its consonant.
    static int cutWord(string src, int start, int at)
    {
        int end = Math.Min(src.Length, at + LONGEST_WORD);
        int word = ThaiWords.StartOf(src.AsSpan(start, end - start), at - start);
        // The dictionary also breaks after the slash of a closing mark.
        while (word > 0 && isInTag(src, start + word)) word--;
        if (word > 0) return start + word;

        int cut = letterStart(src, at, start);
        return cut > start ? cut : Math.Max(at, start + 1);
    }

    /// <summary>The start of the letter, with its marks and vowels, that a cut at this place would split.</summary>
    public static int letterStart(string text, int at, int first = 0)
    {
        int start = first;
        for (int next = first; next <= at && next < text.Length; next += StringInfo.GetNextTextElementLength(text, next)) start = next;
        while (start > first && isBound(text[start - 1], text[start])) start--;
        return start;

        static bool isBound(char before, char c) => before is >= 'เ' and <= 'ไ' || c is (>= 'ะ' and <= 'ฺ') or (>= 'ๆ' and <= '๎');
    }

    static bool isWideAsDigit(char c) => isThaiLetter(c) || PlainText.IsStandIn(c);

    // Thai letters take about a digit's width; their marks stand above or below and take none.
    public static bool isThaiLetter(char c) => c is >= 'ก' and <= '๛' and not ('ั' or (>= 'ิ' and <= 'ฺ') or (>= '็' and <= '๎'));

    static float[] widths(int row)
    {
        float zoom = row + 1;
        return [.. chaText.Select(c => pixelWidths[row - 1][baseLetters.IndexOf(baseOf(c))] / zoom)];
    }

    // In chaText, letters with marks follow the plain letter of the same case.
    static char baseOf(char c) => chaText[..(chaText.IndexOf(c) + 1)].Last(plain => baseLetters.Contains(plain) && char.IsUpper(plain) == char.IsUpper(c));
}
