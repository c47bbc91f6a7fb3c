using System.Text.RegularExpressions;

namespace Kessar;

/// <summary>A notice in a line of <c>InfoMeObj</c> or on the strip of <c>PopupTopInfo</c>.</summary>
public partial class ItemTextInfo
{
    /// <summary>Milliseconds until a serial notice is outdated, and the least until any notice is.</summary>
    const int NEWS = 5000, LEAST = 1000;

    // This many similar notices within this many milliseconds are a series.
    const int MANY = 3, AT_ONCE = 10_000;

    // Similar notices may differ in this many words: two names.
    const int NAMES = 2;

    public string s
    {
        get;
        set
        {
            field = value;
            timeSaid = GameCanvas.getTime();
            timeTold = timeIn(value);
        }
    }

    // When the text was set, and the duration that it mentions, in milliseconds.
    long timeSaid;
    long? timeTold;

    /// <summary>One of several similar battle notices, such as deaths.</summary>
    public bool isSerial { get; private set; }

    /// <summary>The line stays for four times as many ticks.</summary>
    public int sp;
    public int count = -1;

    /// <summary>A chat line on the strip.</summary>
    public bool isChat;

    /// <summary>The result of a try at the smith's.</summary>
    public bool isOutcome;

    /// <summary>How many notices were merged into this one.</summary>
    public int count0;

    /// <summary>The state, and its ticks.</summary>
    public int p1 = 5, p2, p3;
    public int x, strW, limL = 2;
    public Engine.UIObject rect, objBg;
    public Engine.UIImage image;
    public mTextLib text;
    public bool isClose;

    public ItemTextInfo(string s) : this(s, 20) { }

    public ItemTextInfo(string s, int speed) => (this.s, sp) = (s, speed);

    /// <summary>To be shown before serial notices.</summary>
    public bool matters => !isSerial;

    long age => GameCanvas.getTime() - timeSaid;

    /// <summary>Outdated: dropped instead of shown.</summary>
    public bool isPast => age > (isSerial ? NEWS : timeTold);

    /// <summary>Marks this notice and similar recent ones as a series.</summary>
    public void markSeries(IEnumerable<ItemTextInfo> others)
    {
        if (!Char.isOnBattlefield && !Char.itMe().hasSide) return;
        ItemTextInfo[] alike = [.. others.Where(other => timeSaid - other.timeSaid < AT_ONCE && saysTheSameAs(other))];
        isSerial = alike.Length + 1 >= MANY || alike.Any(static other => other.isSerial);
        if (!isSerial) return;
        foreach (ItemTextInfo other in alike) other.isSerial = true;
    }

    bool saysTheSameAs(ItemTextInfo other)
    {
        // Gains and remaining times always matter.
        bool isOfTime = timeTold != null || other.timeTold != null;
        if (isOfTime || InfoMeObj.isGain(s)) return false;
        string[] words = s.Split(' '), others = other.s.Split(' ');
        int length = Math.Max(words.Length, others.Length), shared = words.Intersect(others).Count();
        return shared > 0 && (length - shared <= NAMES || 2 * shared >= length);
    }

    // "In 10 seconds" holds for 10 seconds.
    static long? timeIn(string s)
    {
        Match time = timed().Match(s);
        string unit = time.Value.TrimStart([.. "0123456789 "]);
        if (!time.Success || !int.TryParse(time.Value[..^unit.Length], out int count)) return null;
        bool isMinutes = unit is ['m' or 'M' or 'p' or 'P' or 'น', ..];
        return Math.Max(LEAST, count * (isMinutes ? 60_000L : 1000L));
    }

    /// <summary>The new text gives another time: "in 30 seconds" replaces "in 2 minutes".</summary>
    public bool isOutdatedBy(string news) => isSameBut(timed(), news);

    /// <summary>The new text is the same with other numbers.</summary>
    public bool isCountedOnBy(string news) => isSameBut(counted(), news);

    bool isSameBut(Regex numbers, string news) => s != news && numbers.Replace(s, "#$1") == numbers.Replace(news, "#$1");

    // In whatever language the server speaks. "3", "2" and "1" need no unit.
    [GeneratedRegex(@"^[0-9]+(?=\W*$)|(?<![a-zA-Z0-9])[0-9]+ ?(?:(?:s|sec|seconds?|min|minutes?|giây|phút)\b|วินาที|นาที)", RegexOptions.IgnoreCase)]
    private static partial Regex timed();

    // With its unit, but for the plural. Longer numbers, and those with letters, may be names.
    [GeneratedRegex(@"(?<![a-zA-Z0-9])[0-9]{1,3}( [a-zA-Z]*?)?s?(?![a-zA-Z0-9])")]
    private static partial Regex counted();

    public void close()
    {
        objBg?.Destroy();
        (rect, image, text) = (null, null, null);
    }
}
