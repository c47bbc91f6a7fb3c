/*
 * Turns the clan's log text into coloured, wrapped lines, placing them all before drawing because
 * the list needs its full height first.
 */
using Kessar.Engine;

namespace Kessar;

// The third page: the changes of the clan's budget.
public partial class ClanPopupQor
{
    /// <summary>Colours by the code before an entry: plain, money out, money in.</summary>
    static readonly int[] LOG_COLORS = [0x953B18, 0xC2412D, 0x2F7F5D];

    ScrollList scrollThongKe;

    void createThongKe()
    {
        const int MARGIN = 7, FIRST_LINE = 11, BETWEEN_ENTRIES = 4;
        if (!hasClan || Char.clan.log == "")
        {
            scrollThongKe.showNote(mText.EMPTY_INFO);
            return;
        }
        int room = (int)scrollThongKe.w - 2 * MARGIN, y = FIRST_LINE;
        List<(string text, int y, int color)> lines = [];
        // An entry "c1abc" becomes "abc" in LOG_COLORS[1]; one without such a code keeps its whole
        // text and takes colour 0.
        foreach (string entry in Char.clan.log.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            (string text, int color) = entry is ['c', >= '0' and <= '2', ..] ? (entry[2..], LOG_COLORS[entry[1] - '0']) : (entry, LOG_COLORS[0]);
            foreach (string line in MyFontLib.splitFontListTahoma(PlainText.Of(text), room))
            {
                lines.Add((line, y, color));
                y += LINE;
            }
            y += BETWEEN_ENTRIES;
        }

        // Drops the gap after the last entry: two single-line entries start at 11 and 27, y ends
        // at 43, and the height is 39.
        UIObject list = scrollThongKe.fill(y - BETWEEN_ENTRIES);
        foreach (var line in lines) Label.left(list, line.text, -room / 2f, scrollThongKe.start + line.y, mUILib.TAHOMA_WHITE, line.color, room);
    }
}
