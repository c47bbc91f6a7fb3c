/*
 * Holds the looks of UI texts in one table, fontTypes, whose row number is the type number used by
 * callers. The public arrays SIZE_FONT, COLOR, EFFECT_DISTANCE, COLOR_EFFECT and SHADOW_DISTANCE
 * are columns drawn from that table once, when the class is initialised, so a look is changed in
 * its row and nowhere else. getSizeFont reads the size column and works out sizes between the
 * listed zooms. The order of the static fields matters, because each one is built from those above
 * it.
 */
using Kessar.Engine;

namespace Kessar;

// The looks of texts: 55 types, each with a size, an outline and a shadow for every zoom.
public static partial class mUILib
{
    /// <summary>
    /// Each number is the position of a row in fontTypes, so a row may not be moved or inserted
    /// without renumbering. The names are no guide to the look: TAHOMA_WHITE is written with
    /// fontRoboto, and NUMBER_YELLOW_SMALL_BORDER is white. mTextMesh has its own, shorter
    /// numbering, and its types must not be mixed with these.
    /// </summary>
    public const sbyte
        TAHOMA_NEW = 0, TAHOMA_BORDER = 1, NUMBER_YELLOW = 2, NUMBER_GREEN = 3, TAHOMA_WHITE = 4, TAHOMA_BROWM = 5,
        TAHOMA_BORDER_Red = 6, TAHOMA_BORDER_Shadow = 7, tahoma_7_grey = 8, tahoma_7_green = 9, tahoma_7_red = 10,
        VANILA_RED = 11, VANILA_YELLOW = 12, VANILA_GREEN = 13, VANILA_WHITE = 14, VANILA_ORANGE = 15,
        VANILA_BLUE = 16, tahoma_7_yellow = 17, tahoma_7b_blue = 18, tahoma_7b_green = 19, tahoma_7b_yellow = 20,
        tahoma_7b_red = 21, tahoma_7_blue = 22, FONT_NUMBER_WHITE = 23, FONT_NUMBER_YELLOW = 24,
        NUMBER_YELLOW_SMALL = 25, SMALL_GRAY = 26, VANILA_HP = 27, VANILA_CHI_MANG = 28, tahoma_7_yellow_nau = 29,
        FONT_NUMBER_GREY = 30, NUMBER_BLUE_BORDER = 31, NUMBER_GREEN_BORDER = 32, NUMBER_YELLOW_BORDER = 33,
        NUMBER_YELLOW_BORDER_BIG = 34, TAHOMA_BORDER_WHITE = 35, VANILA_BORDER = 36, ROBOTO_BORDER = 37,
        ROBOTO_BORDER_SMALL = 38, TAHOMA_WHITE_SMALL = 39, NUMBER_YELLOW_SMALL_BORDER = 40, TAHOMA_WHITE_BIG = 41,
        VANILA_GAY = 42, TAHOMA_WHITE_BORDER = 43, TAHOMA_NO_BORDER = 44, TAHOMA_WHITE_MEDIUM = 45,
        TAHOMA_ITALIC = 46, GOTHIC = 47, ROBOTO_TAB = 48, TAHOMA_WHITE_BIG_2 = 49, ROBOTO_CON_24 = 50,
        ROBOTO_CON_30 = 51, ROBOTO_ITALIC_36 = 52, ROBOTO_BOLD_24 = 53, VANILA_HP_TIM = 54;

    /// <summary>
    /// Static fields of one class part are set from top to bottom, so these shades must stand above
    /// fontTypes. Below it, the rows would pick up the default value of Color instead. The alpha of
    /// half lets what lies behind an outline show through.
    /// </summary>
    static readonly Color half = new(0, 0, 0, 0.5f), yellow = new(1, 0.92156863f, 0.015686275f), green = new(0, 1, 0),
        red = new(1, 0, 0), blue = new(0, 0, 1), grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// A row gives sizes, font, letter colour, outline widths, outline colour and shadow distances.
    /// The three numbers in a list belong to zoom 2, 3 and 4. The font is wrapped in a lambda, so
    /// MyFontLib is read when Face is called and not while this table is built. An outline colour
    /// may be present where the widths are null, as for FONT_NUMBER_GREY, so test the widths to
    /// learn whether there is an outline.
    /// </summary>
    static readonly FontType[] fontTypes =
    [
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, Color.Black), // TAHOMA_NEW
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, Color.White, [1, 1.5f, 2], Color.Black), // TAHOMA_BORDER
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, yellow, [1, 1.5f, 2], half), // NUMBER_YELLOW
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, green, [1, 1.5f, 2], half), // NUMBER_GREEN
        new([17, 26, 33], () => MyFontLib.fontRoboto, Color.White), // TAHOMA_WHITE
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, rgb(0x6A2A07)), // TAHOMA_BROWM
        new([17, 25, 36], () => MyFontLib.fontAlexander, rgb(0xFEFFD5), [0.5f, 0.75f, 1], rgb(0x933C07, 0.5f)), // TAHOMA_BORDER_Red
        new([20, 32, 42], () => MyFontLib.fontTahomaBD, Color.White, [1, 1.5f, 2], Color.Black, [-2.5f, -3.7f, -5]), // TAHOMA_BORDER_Shadow
        new([17, 26, 33], () => MyFontLib.fontTahomaBD, grey), // tahoma_7_grey
        new([17, 26, 33], () => MyFontLib.fontTahomaBD, rgb(0x66FF6D)), // tahoma_7_green
        new([17, 26, 33], () => MyFontLib.fontTahomaBD, rgb(0xFE4925)), // tahoma_7_red
        new([21, 35, 50], () => MyFontLib.fontDV, red, [1, 1.5f, 2], half), // VANILA_RED
        new([17, 26, 33], () => MyFontLib.fontDV, yellow, [1, 1.5f, 2], half), // VANILA_YELLOW
        new([21, 35, 50], () => MyFontLib.fontDV, green, [1, 1.5f, 2], half), // VANILA_GREEN
        new([17, 26, 33], () => MyFontLib.fontDV, Color.White, [1, 1.5f, 2], half), // VANILA_WHITE
        new([21, 35, 50], () => MyFontLib.fontDV, rgb(0xF59C38), [1, 1.5f, 2], half), // VANILA_ORANGE
        new([17, 26, 33], () => MyFontLib.fontDV, rgb(0x8BF8FF), [1, 1.5f, 2], rgb(0x059FA9, 0.5f)), // VANILA_BLUE
        new([17, 26, 33], () => MyFontLib.fontTahomaBD, rgb(0xCFB900)), // tahoma_7_yellow
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, blue, [1, 1.5f, 2], Color.Black), // tahoma_7b_blue
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, green, [1, 1.5f, 2], Color.Black), // tahoma_7b_green
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, yellow, [1, 1.5f, 2], Color.Black), // tahoma_7b_yellow
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, red, [1, 1.5f, 2], Color.Black), // tahoma_7b_red
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, rgb(0x0080FE)), // tahoma_7_blue
        new([17, 28, 36], () => MyFontLib.fontFredokaOne, rgb(0xFFFFFF)), // FONT_NUMBER_WHITE
        new([17, 28, 36], () => MyFontLib.fontFredokaOne, yellow), // FONT_NUMBER_YELLOW
        new([14, 22, 28], () => MyFontLib.fontTahomaBD, yellow), // NUMBER_YELLOW_SMALL
        new([17, 22, 29], () => MyFontLib.fontTahomaBD, rgb(0x74563C)), // SMALL_GRAY
        new([26, 45, 60], () => MyFontLib.fontDV, rgb(0xF19737), [1, 1.5f, 2], half), // VANILA_HP
        new([40, 85, 110], () => MyFontLib.fontDV, rgb(0xECF321), [1, 1.5f, 2], half), // VANILA_CHI_MANG
        new([17, 26, 33], () => MyFontLib.fontTahomaBD, rgb(0x9C5B07)), // tahoma_7_yellow_nau
        new([17, 28, 36], () => MyFontLib.fontFredokaOne, rgb(0x86D6FF), null, rgb(0xB9B9B9)), // FONT_NUMBER_GREY
        new([14, 22, 28], () => MyFontLib.fontTahomaBD, rgb(0x81E0FF), [1, 1.5f, 2], Color.Black, [-2.5f, -3.7f, -5]), // NUMBER_BLUE_BORDER
        new([14, 22, 28], () => MyFontLib.fontTahomaBD, rgb(0xA4FF80), [1, 1.5f, 2], Color.Black, [-2.5f, -3.7f, -5]), // NUMBER_GREEN_BORDER
        new([14, 22, 28], () => MyFontLib.fontTahomaBD, yellow, [1, 1.5f, 2], Color.Black), // NUMBER_YELLOW_BORDER
        new([26, 50, 70], () => MyFontLib.fontTahomaBD, yellow, [1, 1.5f, 2], half), // NUMBER_YELLOW_BORDER_BIG
        new([17, 28, 36], () => MyFontLib.fontTahomaBD, rgb(0x8B3015), [1, 1.5f, 2], Color.White), // TAHOMA_BORDER_WHITE
        new([21, 35, 50], () => MyFontLib.fontDV, rgb(0x8B3015), [1, 1.5f, 2], Color.White), // VANILA_BORDER
        new([14, 21, 28], () => MyFontLib.fontRoboto, rgb(0x8B3015), [1, 1.5f, 2], Color.White), // ROBOTO_BORDER
        new([14, 20, 26], () => MyFontLib.fontRoboto, rgb(0x8B3015), [0.5f, 0.75f, 1], Color.White), // ROBOTO_BORDER_SMALL
        new([14, 21, 28], () => MyFontLib.fontRoboto, Color.White), // TAHOMA_WHITE_SMALL
        new([14, 22, 28], () => MyFontLib.fontTahomaBD, Color.White, [1.25f, 1.5f, 2], Color.Black), // NUMBER_YELLOW_SMALL_BORDER
        new([22, 32, 42], () => MyFontLib.fontRoboto, Color.White), // TAHOMA_WHITE_BIG
        new([17, 26, 33], () => MyFontLib.fontDV, rgb(0xE5E4E4), [1, 1.5f, 2], half), // VANILA_GAY
        new([17, 26, 33], () => MyFontLib.fontRoboto, Color.White, [1, 1.5f, 2], Color.Black), // TAHOMA_WHITE_BORDER
        new([17, 25, 36], () => MyFontLib.fontAlexander, Color.White), // TAHOMA_NO_BORDER
        new([17, 28, 38], () => MyFontLib.fontRoboto, Color.White), // TAHOMA_WHITE_MEDIUM
        new([14, 22, 28], () => MyFontLib.fontItalic, Color.White), // TAHOMA_ITALIC
        new([17, 28, 36], () => MyFontLib.fontGothic, Color.White), // GOTHIC
        new([10, 14, 20], () => MyFontLib.fontRoboto, Color.White, null, Color.White), // ROBOTO_TAB
        new([32, 42, 52], () => MyFontLib.fontTahomaBD, Color.White), // TAHOMA_WHITE_BIG_2
        new([12, 18, 24], () => MyFontLib.fontRoboto, Color.White, null, Color.White), // ROBOTO_CON_24
        new([16, 22, 30], () => MyFontLib.fontRoboto, Color.White, [1, 1.5f, 2], Color.White), // ROBOTO_CON_30
        new([17, 25, 36], () => MyFontLib.fontItalic, Color.White, null, Color.White), // ROBOTO_ITALIC_36
        new([12, 18, 24], () => MyFontLib.fontTahomaBD, yellow, [0.5f, 0.75f, 1], Color.White), // ROBOTO_BOLD_24
        new([26, 45, 60], () => MyFontLib.fontDV, rgb(0xBD16D9), [1, 1.5f, 2], half), // VANILA_HP_TIM
    ];

    /// <summary>Pixels at zoom 2, 3 and 4.</summary>
    public static readonly int[][] SIZE_FONT = [.. fontTypes.Select(t => t.Sizes)];
    /// <summary>
    /// mTextLib.setColorByFont indexes this array without a check, so a type outside 0 to 54 throws
    /// there.
    /// </summary>
    public static readonly Color[] COLOR = [.. fontTypes.Select(t => t.Color)];

    /// <summary>Pixels by zoom column; null for none.</summary>
    public static readonly float[][] EFFECT_DISTANCE = [.. fontTypes.Select(t => t.Outline)];
    /// <summary>
    /// Rows that name no outline colour hold default(Color) here, so the array still has an entry
    /// for each type.
    /// </summary>
    public static readonly Color[] COLOR_EFFECT = [.. fontTypes.Select(t => t.OutlineColor)];
    /// <summary>
    /// Null except for types 7, 31 and 32, so check for null before taking a column. Their
    /// distances are negative: -2.5, -3.7 and -5.
    /// </summary>
    public static readonly float[][] SHADOW_DISTANCE = [.. fontTypes.Select(t => t.Shadow)];

    /// <summary>A size between two zooms lies between their sizes; below zoom 2 the first step goes on downwards.</summary>
    public static int getSizeFont(int typeFont)
    {
        // This is the table's own array and not a copy, so it must only be read.
        int[] sizes = SIZE_FONT[typeFont];
        // k is the column of the whole step: 2 gives 0, 3 gives 1 and 4 gives 2. It is negative
        // below 2 and more than 2 from 5 on, which is why it is clamped later.
        int whole = (int)z, k = whole - 2;
        float part = z - whole;
        // Below 2 the fraction is counted back from column 0 instead of up from the whole number:
        // 1.5 becomes -0.5, half a step under the first size, and 1 becomes -1. This must use k
        // before the clamp hides the sign.
        if (k < 0) part--;
        int column = Math.Clamp(k, 0, 2);
        // For sizes 17, 28 and 36, a z of 2.5 gives 17 + 0.5 * 11 = 22.5, cut to 22, and a z of 1
        // gives 17 - 11 = 6. From 4 on there is no next column, so the result stays 36; the test
        // also keeps the index inside the array.
        return part == 0 || column + 1 >= 3 ? sizes[column] : (int)(sizes[column] + part * (sizes[column + 1] - sizes[column]));
    }

    /// <summary>
    /// Runs while fontTypes is being built, so it must not use static fields that are set further
    /// down. The given alpha replaces whatever getColor returns.
    /// </summary>
    static Color rgb(int value, float alpha = 1) => getColor(value).WithAlpha(alpha);

    /// <summary>
    /// Outline and Shadow default to null, which stands for none. When given, they need three
    /// entries like Sizes, one for each zoom column.
    /// </summary>
    sealed record FontType(int[] Sizes, Func<Font> Face, Color Color, float[] Outline = null, Color OutlineColor = default, float[] Shadow = null);
}
