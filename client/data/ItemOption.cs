using System.Globalization;
using System.Text.RegularExpressions;

namespace Kessar;

/// <summary>
/// One bonus of an item, and its text. A template's name holds "#" for the value;
/// a bracket at its start, such as "[+12]", is coloured by its number.
/// </summary>
public partial class ItemOption
{
    /// <summary>Templates with a special role in windows: the two bars of a mount, and the level of refinement.</summary>
    public const int EXPERIENCE = 65, VITALITY = 66, REFINED = 85;

    /// <summary>Types of template. Those from <c>T_FIRST_LEVEL</c> to <c>T_LAST_LEVEL</c> mostly require an upgrade of the item.</summary>
    public const int T_BASE = 0, T_ADDED = 1, T_HIDDEN = 2, T_FIRST_LEVEL = 3, T_LAST_LEVEL = 9;

    /// <summary>Colours by the number in the bracket; the last one for all higher numbers.</summary>
    public static readonly string[] COLOR =
        ["", "", "", "", "ff9600", "", "", "", "23d9da", "", "", "", "A7F200", "", "21d130", "", "FD00D5", "", "", "", "FD7600"];

    /// <summary>Colours in the exploration book: for locked entries, then by level.</summary>
    public static readonly string[] COLOR_BOOK = ["a9b2c5", "ff9600", "23d9da", "FD7600", "FD7600"];

    public int param;

    /// <summary>1 while the worn item activates the bonus.</summary>
    public sbyte active;
    public ItemOptionTemplate optTemplate;

    /// <summary>The template of options in the exploration book, which is looked up when they are first shown.</summary>
    public short idTemplate;

    public ItemOption() { }

    public ItemOption(int optTemplateId, int param)
    {
        this.param = param;
        optTemplate = ManagerDataGame.listItemOPTTemplates[(short)optTemplateId];
    }

    string number => param.ToString(CultureInfo.InvariantCulture);

    bool isSeconds => optTemplate.id is 164 or 166 or 167;

    public string getOptString() => compose(isSeconds ? GameCanvas.getTextTimeFull(param) : number);

    public string getOptionShopString1() => compose(number);

    /// <summary>The text in a shop, with the range of the value.</summary>
    public string getOptShopString()
    {
        int spread = optTemplate.id switch
        {
            0 or 1 or >= 21 and <= 26 or 138 or 139 => 49,
            >= 6 and <= 9 or 19 => 9,
            >= 2 and <= 5 or >= 10 and <= 15 or 17 or 18 or 20 or 136 => 4,
            16 => 2,
            _ => 0,
        };
        return compose(number, spread == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $" ({param - spread}-{param})"));
    }

    /// <summary>A row of the exploration book, in the colour of its level.</summary>
    public string getOptBookString(bool isUnlock, int level) =>
        colorTag().Replace(getOptString(), $"<color=#{COLOR_BOOK[isUnlock ? level + 1 : 0]}>");

    /// <summary>The name of a template, for a bonus whose value is not known yet.</summary>
    public static string withoutValue(string name) => colorBracket(
        name.Contains("#<") ? name.Replace("#<", "<")
        : name.Contains("#%<") ? name.Replace("#%<", "<")
        : name.Replace("#", "0"));

    string compose(string value, string range = "")
    {
        string name = optTemplate.name;
        return colorBracket(
            name.Contains("#<") ? name.Replace("#<", value + range + "<")
            : name.Contains("#%<") ? name.Replace("#%<", value + range + "%<")
            : name.Replace("#", value) + range);
    }

    static string colorBracket(string text)
    {
        int end = text.IndexOf(']');
        if (end < 2 || text[0] != '[') return text;
        if (!int.TryParse(text.AsSpan(2, end - 2), NumberStyles.None, CultureInfo.InvariantCulture, out int n)) return text;
        return $"<color=#{COLOR[Math.Min(n, COLOR.Length - 1)]}>{text[..(end + 1)]}</color>{text[(end + 1)..]}";
    }

    [GeneratedRegex("<color=#.*?>")]
    private static partial Regex colorTag();
}
