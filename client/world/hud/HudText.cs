using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A line of a display that is refreshed on every pass. It fits into its room,
/// and remembers its source values, so that a pass without a change makes no string.
/// </summary>
public class HudText(mTextLib line, float room = float.PositiveInfinity)
{
    /// <summary>The outline of light letters that stand before the world.</summary>
    public const int INK = 0x221F1F;

    // A line is written at most this much smaller; what is still too long is cut.
    const float SMALLEST = 0.8f;

    readonly int fontSize = line.text.FontSize;
    (string Words, long First, long Second)? source;
    (string Text, float Room, string Tail) written;

    public UIText text => line.text;
    public float width => line.width;

    /// <summary>An empty line on its parent's centre, in the font type's own colours.</summary>
    public static HudText create(DisplayObject parent, int typeFont, float room = float.PositiveInfinity) =>
        new(mUILib.createFont(parent, "", 0, 0, typeFont, 1), room);

    public static HudText create(DisplayObject parent, int typeFont, int color, int outline, float room = float.PositiveInfinity) =>
        new(mUILib.createFont(parent, "", 0, 0, typeFont, color, outline, 1), room);

    /// <summary>Returns true once for each change of the source values: the caller then writes the line anew.</summary>
    public bool isStale(string words, long first = 0, long second = 0)
    {
        if (source == (words, first, second)) return false;
        source = (words, first, second);
        return true;
    }

    public void set(string words) => set(words, room);

    /// <summary>Writes the line. Its tail stays whole where the words are cut, and their colour ends before it.</summary>
    public void set(string words, float within, string tail = "")
    {
        words ??= "";
        if (written == (words, within, tail)) return;
        written = (words, within, tail);

        if (tail != "" && words.Contains('<')) tail = "</color>" + tail;
        text.FontSize = fontSize;
        line.setText("");
        line.setText(words + tail);
        line.fit(Math.Max(within, width * SMALLEST));
        if (width > within) shorten(words, within, tail);
    }

    // Cuts between whole letters, since a Thai or Vietnamese one may be several characters, and never within a colour mark.
    void shorten(string words, float within, string tail)
    {
        int[] letters = StringInfo.ParseCombiningCharacters(words);
        for (int i = letters.Length - 1; i > 0 && width > within; i--)
            if (!MyFontLib.isInTag(words, letters[i])) line.setText(words[..letters[i]].TrimEnd() + "…" + tail);
    }

    public void setAmount(long value, long max)
    {
        if (isStale(null, value, max)) set($"{value}/{max}");
    }

    public void setNumber(long value)
    {
        if (isStale(null, value)) set($"{value}");
    }

    /// <summary>Shows a duration in its largest unit.</summary>
    public void setTime(long seconds)
    {
        const int minute = 60, hour = 3600;
        long counted = seconds - seconds % (seconds < minute ? 1 : seconds < hour ? minute : hour);
        if (isStale(null, counted)) set(GameCanvas.getTextTime(counted));
    }

    public void setPosition(float x, float y) => line.setPosition(x, y);

    public void setLeft(float x, float y) => line.putAt(x + width / 2, y);

    public void setRight(float x, float y) => line.setRight(x, y);

    public void setActive(bool isA) => line.setActive(isA);
}
