using Kessar.Engine;

namespace Kessar;

/// The lines of a chat tab in a scroll area, the newest at its bottom edge.
public static class ChatLines
{
    const int SENDER = 0xFC655C, MESSAGE = 0x948371, NOTE = 0x943C16;

    /// The lines begin at (x, y) from the upper left corner, a row apart; h is the height that they take. Wider ones shrink to w.
    public static UIObject show(ScrollView view, IReadOnlyList<string> lines, int first, float x, float y, int row, float w, float h, int font)
    {
        UIObject list = mUILib.createList(view, h, isAtEnd: true);
        float left = x - mUILib.getWidth(list.Width) / 2, top = y - mUILib.getWidth(list.Height) / 2;
        for (int i = first; i < lines.Count; i++)
        {
            (string text, int color) = read(lines[i]);
            mTextLib line = mUILib.createFont(list, text, 0, 0, font, color, 1);
            line.fit(w);
            line.setPosition(left + line.width / 2, top + row * (i - first) + line.height / 2);
        }
        return list;
    }

    static (string, int) read(string line) => line switch
    {
        ['c', '3', _, ..] => (line[3..], SENDER),
        ['c', '0', ..] => (line[2..], MESSAGE),
        ['c', >= '0' and <= '9', ..] => (line[2..], NOTE),
        _ => (line, NOTE),
    };
}
