namespace Kessar;

/// <summary>A notice in a line of <c>InfoMeObj</c> or on the strip of <c>PopupTopInfo</c>.</summary>
public class ItemTextInfo(string s, int speed)
{
    public string s = s;

    /// <summary>The line stays for four times as many ticks.</summary>
    public int sp = speed;

    /// <summary>How often the strip repeats it.</summary>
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

    public void close()
    {
        objBg?.Destroy();
        (rect, image, text) = (null, null, null);
    }
}
