using System.Globalization;
using System.Numerics;

namespace Kessar;

// Texts for amounts and durations (in seconds).
public partial class GameCanvas
{
    const string GROUPED = "#,0";

    static readonly NumberFormatInfo dotted = new() { NumberGroupSeparator = "." };

    /// <summary>1234567 as 1.234.567.</summary>
    public static string getMoneys(long m) => m < -999 ? "" : m.ToString(GROUPED, dotted);

    /// <summary>A typed amount, however large: 1234567, or 1.234.567 as the game writes it. Null for any other text, such as 1.5.</summary>
    public static BigInteger? getAmount(string typed)
    {
        if (!BigInteger.TryParse(typed.Replace(".", ""), CultureInfo.InvariantCulture, out BigInteger amount)) return null;
        bool isAsWritten = !typed.Contains('.') || typed == amount.ToString(GROUPED, dotted);
        return isAsWritten ? amount : null;
    }

    /// <summary>Only the largest unit: 2d, 5h, 10m, 30.</summary>
    public static string getTextTime(long time) => split(time) switch
    {
        ( > 0 and var days, _, _, _) => $"{days}d",
        (_, > 0 and var hours, _, _) => $"{hours}h",
        (_, _, > 0 and var minutes, _) => $"{minutes}m",
        var (_, _, _, seconds) => $"{seconds}",
    };

    /// <summary>1d1h1m1; a 0 is left out only before the first unit.</summary>
    public static string getTextTimeFull(long time)
    {
        (long days, long hours, long minutes, long seconds) = split(time);
        return (days > 0 ? $"{days}d" : "")
            + (hours > 0 ? $"{hours}h" : days > 0 ? "00h" : "")
            + (minutes > 0 ? $"{minutes}m" : days > 0 || hours > 0 ? "00'" : "")
            + seconds;
    }

    /// <summary>The remaining time of an item.</summary>
    public static string getTimeString(int expires)
    {
        if (expires <= 0) return mText.vinhVien;
        if (expires < 60) return mText.count(expires, mText.SECOND);
        (long days, long hours, long minutes, _) = split(expires);
        return (days > 0 ? $"{days} {mText.ngayConLai} " : "") + (hours > 0 ? $"{hours}h" : "") + $"{minutes}'";
    }

    /// <summary>1:1:1, with 00 for what is 0.</summary>
    public static string getTimeFromS(int time)
    {
        (long days, long hours, long minutes, long seconds) = split(time);
        return (days > 0 ? $"{mText.count(days, mText.DAY)} " : "") + $"{orZeros(hours)}:{orZeros(minutes)}:{orZeros(seconds)}";
    }

    /// <summary>1:1:1, with hours and minutes only when there are some.</summary>
    public static string getTimeFromS(long time)
    {
        (long days, long hours, long minutes, long seconds) = split(time);
        return (days > 0 ? $"{days}" : "") + (hours > 0 ? $"{hours}:" : "") + (minutes > 0 ? $"{minutes}:" : "") + orZeros(seconds);
    }

    static (long Days, long Hours, long Minutes, long Seconds) split(long time) =>
        (time / 86400, time % 86400 / 3600, time % 3600 / 60, time % 60);

    static string orZeros(long value) => value > 0 ? $"{value}" : "00";
}
