using System.Text.RegularExpressions;

namespace Kessar;

/// <summary>A line of the notices below and of the strip above.</summary>
public partial class ItemTextInfo
{
    /// <summary>Milliseconds for which it is news that one more has fallen, and for which any notice is so at least.</summary>
    const int NEWS = 5000, LEAST = 1000;

    // So many in like words, within so many milliseconds, are more than the strip can tell.
    const int MANY = 3, AT_ONCE = 10_000;

    // Milliseconds. What is so for no longer can't wait.
    const int SOON = 60_000;

    // What may differ where two notices say the same of others: two names.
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

    // When it was said, and the milliseconds that it speaks of.
    long timeSaid;
    long? timeTold;

    /// <summary>In a battle it says of some what another notice says of others, as for each who falls.</summary>
    public bool isOneOfMany { get; private set; }

    /// <summary>The line stays for four times as many ticks.</summary>
    public int sp;
    public int count = -1;

    /// <summary>A line of chat, before which the server's own notices go.</summary>
    public bool isChat;

    /// <summary>It tells what came of a try at the smith's.</summary>
    public bool isOutcome;

    /// <summary>It was on the strip before. What is new goes first.</summary>
    public bool isRepeat;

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

    /// <summary>What matters is told before who else has fallen, and before what can be read in the chat or was told before.</summary>
    public bool matters => !isOneOfMany && !isChat && !isRepeat;

    long age => GameCanvas.getTime() - timeSaid;

    /// <summary>By its turn, what it says is no longer so, or no news.</summary>
    public bool isPast => !isChat && age > (isOneOfMany ? NEWS : timeTold);

    /// <summary>The time that it speaks of is over soon: it is told before the others.</summary>
    public bool isPressing => matters && timeTold - age <= SOON;

    /// <summary>It comes after these.</summary>
    public void join(IEnumerable<ItemTextInfo> others)
    {
        if (!Char.isOnBattlefield && !Char.itMe().hasSide) return;
        ItemTextInfo[] alike = [.. others.Where(other => timeSaid - other.timeSaid < AT_ONCE && saysTheSameAs(other))];
        isOneOfMany = alike.Length + 1 >= MANY || alike.Any(static other => other.isOneOfMany);
        if (!isOneOfMany) return;
        foreach (ItemTextInfo other in alike) other.isOneOfMany = true;
    }

    bool saysTheSameAs(ItemTextInfo other)
    {
        // What he gets himself always matters, and so does how much time is left.
        bool isOfTime = timeTold != null || other.timeTold != null;
        if (isOfTime || isChat || other.isChat || other.isRepeat || InfoMeObj.isGain(s)) return false;
        string[] words = s.Split(' '), others = other.s.Split(' ');
        int length = Math.Max(words.Length, others.Length), shared = words.Intersect(others).Count();
        return shared > 0 && (length - shared <= NAMES || 2 * shared >= length);
    }

    // "In 10 seconds" is so for 10 seconds.
    static long? timeIn(string s)
    {
        Match time = timed().Match(s);
        string unit = time.Value.TrimStart([.. "0123456789 "]);
        if (!time.Success || !int.TryParse(time.Value[..^unit.Length], out int count)) return null;
        bool isMinutes = unit is ['m' or 'M' or 'p' or 'P' or 'น', ..];
        return Math.Max(LEAST, count * (isMinutes ? 60_000L : 1000L));
    }

    /// <summary>The new text tells the time anew: "in 2 minutes" is no longer so after "in 30 seconds".</summary>
    public bool isOutdatedBy(string news) => isSameBut(timed(), news);

    /// <summary>The new text says the same with other numbers.</summary>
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
