using System.Globalization;
using System.Text;

namespace Kessar;

/// <summary>The player's clan.</summary>
public class ClanInfo
{
    /// <summary>Kinds of log entries.</summary>
    public const sbyte CREATE_CLAN = 0, MOVE_OUT_MEM = 1, MOVE_INPUT_MONEY = 2, MOVE_OUT_MONEY = 3, FREE_MONEY = 4, UP_LEVEL = 5;

    /// <summary>Ranks of members, up to the chief.</summary>
    public const sbyte T_NORMAL = 0, T_UUTU = 1, T_TRUONGLAO = 2, T_TOCPHO = 3, T_TOCTRUONG = 4;

    public const int WAREHOUSE_SLOTS = 30;

    public string name = "";
    public int exp, exp_Next, level;

    /// <summary>Clan items from this index on are still locked.</summary>
    public int itemLevel;
    public int openDun, coin, freeCoin, coinUp;
    public string mainName = "", assistName = "", regDate = "", log = "", alert = "";
    public int total, useCard;
    public ItemGame[] listItem;

    /// <summary>How many members the clan may have.</summary>
    public int places => level * 5 + 45;

    /// <summary>
    /// Turns the server's log into text. It has a line for each entry: member, kind, amount, time.
    /// The first two letters of an entry are a code for its colour.
    /// </summary>
    public void writeLog(string data)
    {
        StringBuilder text = new();
        foreach (string line in data.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (entry(line.Split(',')) is { } entryText) text.Append(entryText).Append('\n');
        log = text.ToString();
    }

    // Null for an unreadable line.
    static string entry(string[] fields)
    {
        if (fields is not [var who, var kindText, var amountText, var when, ..]
            || !int.TryParse(kindText, CultureInfo.InvariantCulture, out int kind)
            || !int.TryParse(amountText, CultureInfo.InvariantCulture, out int amount)) return null;
        string[] words = mText.CLAN_ACTIVITY;
        string rest = $"{GameCanvas.getMoneys(amount)} {words[0]} {when}";
        return kind switch
        {
            CREATE_CLAN => $"c0{who}{words[1]} {rest}",
            MOVE_OUT_MEM => $"c1{who} {words[2]} {rest}",
            MOVE_INPUT_MONEY => $"c2{who} {words[3]} {rest}",
            MOVE_OUT_MONEY => $"c1{who} {words[4]} {rest}",
            FREE_MONEY => $"c1{who}{words[5]} {rest}",
            UP_LEVEL => $"c2{who} {words[6]} {rest}",
            _ => who,
        };
    }
}
