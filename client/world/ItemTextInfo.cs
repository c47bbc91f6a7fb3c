using System.Text.RegularExpressions;

namespace Kessar;

/// <summary>A line of the notices below and of the strip above.</summary>
public partial class ItemTextInfo(string s, int speed)
{
    public string s = s;

    /// <summary>The line stays for four times as many ticks.</summary>
    public int sp = speed;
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
