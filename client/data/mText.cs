using System.Globalization;

namespace Kessar;

/// <summary>
/// All fixed texts of the game, in the chosen language. The build makes a field for each text in texts.tsv.
/// Read the fields only when you show them: each load replaces the arrays.
/// </summary>
public static partial class mText
{
    public const sbyte L_VN = 0, L_EN = 1, L_TH = 2;

    /// <summary>-1 until the player has chosen a language.</summary>
    public static sbyte lang = -1;

    static readonly TextTable texts = new("texts.tsv");
    static readonly int reviewTexts = Array.IndexOf(texts.languages, "review");
    static readonly Dictionary<string, string> comparedFields = texts.comparedFields();

    /// <summary>Reads the table, before it is needed.</summary>
    public static void preload() => texts.text(nameof(dangMoGame), L_VN);

    /// <summary>Fills every field for lang.</summary>
    public static void loadLanguage()
    {
        MyFontLib.loadFont();
        texts.fill(typeof(mText), findColumn());
    }

    /// <summary>Fills only the fields that are shown before the game has loaded.</summary>
    public static void loadFirstWords()
    {
        MyFontLib.loadFont();
        int column = findColumn();
        dangMoGame = texts.text(nameof(dangMoGame), column);
        dangMoRoi = texts.text(nameof(dangMoRoi), column);
        ok = texts.text(nameof(ok), column);
    }

    // An unknown language counts as none chosen.
    static int findColumn()
    {
        Out.printLine3("loadLanguage: " + lang.ToString(CultureInfo.InvariantCulture));
        if (!isLanguage(lang)) lang = ServerSelectScr.isEL ? L_TH : L_VN;
        return lang == L_VN && GameCanvas.isThamDinh ? reviewTexts : lang;
    }

    /// <summary>A text in every language, for a notice when neither the player's language nor its letters may be available.</summary>
    public static string inEveryLanguage(string field) =>
        string.Join("\n\n", Enumerable.Range(0, reviewTexts).Select(language => texts.text(field, language)));

    /// <summary>
    /// Whether a server's text is this text of ours, which the table must mark with "=".
    /// Any language counts, since a server may lack the player's, and so do letters written with combining marks.
    /// </summary>
    public static bool says(string fromServer, string ours)
    {
        if (!comparedFields.TryGetValue(ours.Normalize(), out string field)) throw new ArgumentException($"\"{ours}\" is not marked as compared");
        return fromServer != null && comparedFields.GetValueOrDefault(fromServer.Normalize()) == field;
    }

    /// <summary>A number with its unit: "5 seconds".</summary>
    public static string count(string number, string unit) => $"{number} {(number == "1" ? unit : many(unit))}";

    public static string count(long number, string unit) => count(number.ToString(CultureInfo.InvariantCulture), unit);

    /// <summary>The plural of a unit. Of the three languages only English has one.</summary>
    public static string many(string unit) => lang == L_EN ? unit + "s" : unit;

    public static bool isLanguage(int lang) => lang >= 0 && lang < reviewTexts;

    /// <summary>For each class: the lines of its description, then its element, academy and potential, each after its label.</summary>
    public static string[][] datDiemChar() => isLanguage(lang) ? texts.lists(nameof(datDiemChar), lang) : null;
}
