using Kessar.Engine;

namespace Kessar;

/// <summary>Shared by the two chat views: shows lines, marks of unread lines, and the hint in the field.</summary>
public static class ChatLines
{
    const int SENDER = 0xC8372D, MESSAGE = 0x5A4A3A, SERVER = 0x1F5FA8;

    // Texts are indented below their speaker, so that no player can write a line that looks like another player's.
    const int INDENT = 5;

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
            int indent = ChatTabObj.isSpoken(lines[i]) ? INDENT : 0;
            mTextLib line = mUILib.createFont(list, lines[i][prefix..], 0, 0, font, color, 1);
            line.fit(w - indent);
            line.setPosition(left + indent + line.width / 2, top + row * (i + 0.5f));
        }
        return list;
    }

    /// <summary>
    /// The last lines, rewrapped for a view narrower than the chat window. If they, or the lines visible without scrolling,
    /// begin in the middle of a player's text, the player's name is added before them.
    /// </summary>
    public static List<string> last(List<string> lines, int count, int inSight, int width)
    {
        List<string> broken = [];
        int start = Math.Max(lines.Count - count, 0);
        while (start > 0 && ChatTabObj.isSpoken(lines[start])) start--;
        for (int i = start; i < lines.Count; i++)
        {
            // Keep a name that consists of blanks only, too.
            if (ChatTabObj.isHead(lines[i]))
            {
                broken.Add(lines[i]);
                continue;
            }
            string prefix = lines[i][..read(lines[i]).Prefix], text = lines[i][prefix.Length..];
            while (ChatTabObj.isSpoken(lines[i]) && i + 1 < lines.Count && ChatTabObj.isSpoken(lines[i + 1]))
            {
                int repeated = MyFontLib.openColor(lines[i]).Length;
                text += " " + lines[++i][(prefix.Length + repeated)..];
            }
            broken.AddRange(MyFontLib.splitFontListTahoma(text, width).Select(piece => prefix + piece));
        }
        // From the bottom, since a joined line would count as a head.
        foreach (int first in (int[])[broken.Count - inSight, broken.Count - count])
        {
            if (first <= 0 || !broken[first].StartsWith(ChatTabObj.MESSAGE, StringComparison.Ordinal)) continue;
            int head = broken.FindLastIndex(first, ChatTabObj.isHead);
            // A tab drops the name before the end of a very long text.
            if (head >= 0) broken[first] = join(broken[head], broken[first][ChatTabObj.MESSAGE.Length..], width);
        }
        return broken[Math.Max(broken.Count - count, 0)..];
    }

    /// <summary>Puts the speaker's name before as many of a line's last words as fit, or before the end of a word that is too wide.</summary>
    static string join(string head, string words, int width)
    {
        string name = head + ": …";
        int room = width - MyFontLib.getWidthTahoma(name[read(head).Prefix..]), cut = 0;
        while (cut < words.Length && (MyFontLib.getWidthTahoma(words[cut..]) > room || MyFontLib.letterStart(words, cut) < cut)) cut++;
        cut = Enumerable.Range(cut, words.Length - cut).FirstOrDefault(at => ThaiWords.StartOf(words, at) == at || words[at - 1] == ' ', cut);
        return name + PersonRow.inColor(words[cut..], MESSAGE);
    }

    /// <summary>Creates the mark of unread lines on the upper left corner of a tab.</summary>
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

    /// <summary>The hint in the empty field: for world chat the price, else the key that sends.</summary>
    public static string hint(int tab) => tab == ChatManagerQor.TAB_WORLD ? mText.luong_de_char : "Enter";

    static (int Prefix, int Color) read(string line) => line switch
    {
        ['c', '3', _, ..] => (3, SENDER),
        ['c', '0', ..] => (2, MESSAGE),
        ['c', '1', '@', ..] => (3, SERVER),
        ['c', '2', ..] => (2, SERVER),
        ['c', >= '0' and <= '9', ..] => (2, Colors.ink),
        _ => (0, Colors.ink),
    };
}
