using Kessar.Engine;

namespace Kessar;

/// <summary>What the two chat views have in common: how lines are shown, and what the field asks for.</summary>
public static class ChatLines
{
    const int SENDER = 0xC8372D, MESSAGE = 0x5A4A3A;

    /// <summary>
    /// Fills a scroll area, the newest line at its bottom edge. The lines begin at (x, y) from the upper left corner,
    /// a row apart; h is the height that they take. Wider ones shrink to w.
    /// </summary>
    public static UIObject show(ScrollView view, List<string> lines, float x, float y, int row, float w, float h, int font)
    {
        UIObject list = mUILib.createList(view, h, isAtEnd: true);
        float left = x - mUILib.getWidth(list.Width) / 2, top = y - mUILib.getWidth(list.Height) / 2;
        for (int i = 0; i < lines.Count; i++)
        {
            (int prefix, int color) = read(lines[i]);
            mTextLib line = mUILib.createFont(list, lines[i][prefix..], 0, 0, font, color, 1);
            line.fit(w);
            line.setPosition(left + line.width / 2, top + row * (i + 0.5f));
        }
        return list;
    }

    /// <summary>The last lines, broken anew for a view narrower than the chat window.</summary>
    public static List<string> last(List<string> lines, int count, int width)
    {
        List<string> broken = [];
        for (int i = Math.Max(lines.Count - count, 0); i < lines.Count; i++)
        {
            string prefix = lines[i][..read(lines[i]).Prefix], text = lines[i][prefix.Length..];
            while (prefix == ChatTabObj.MESSAGE && i + 1 < lines.Count && lines[i + 1].StartsWith(prefix, StringComparison.Ordinal))
                text += " " + lines[++i][prefix.Length..];
            broken.AddRange(MyFontLib.splitFontListTahoma(text, width).Select(piece => prefix + piece));
        }
        return broken[Math.Max(broken.Count - count, 0)..];
    }

    /// <summary>The sign of unread lines on the upper left corner of a tab.</summary>
    public static UIImage createMark(UIImage tab)
    {
        const float INSET = 5;
        float left = -mUILib.getWidth(tab.Width) / 2, top = -mUILib.getWidth(tab.Height) / 2;
        return TabStrip.createMark(tab, left + INSET, top);
    }

    public static void showMarks(List<UIImage> marks, ChatManagerQor chat)
    {
        for (int i = 0; i < marks.Count; i++) marks[i].Active = chat.isUnread(chat.chatTabs[i]);
    }

    /// <summary>World chat has its price.</summary>
    public static string hint(int tab) => tab == ChatManagerQor.TAB_WORLD ? mText.luong_de_char : "Enter";

    static (int Prefix, int Color) read(string line) => line switch
    {
        ['c', '3', _, ..] => (3, SENDER),
        ['c', '0', ..] => (2, MESSAGE),
        ['c', >= '0' and <= '9', ..] => (2, Colors.ink),
        _ => (0, Colors.ink),
    };
}
