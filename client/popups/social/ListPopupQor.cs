/*
 * Shows MapScr.vList as rows of two names with "vs" between them, and asks the server for a match
 * when its row is clicked. init() opens the window and fills it through refresh(), which can be
 * called again whenever the list has changed.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The current matches; a click requests to watch one.</summary>
public class ListPopupQor : MapViewPopup
{
    const int ROW = 25, FIRST = 0x538BAE, SECOND = 0xFB675D;

    public static ListPopupQor me;

    public static ListPopupQor gI() => me ??= new();

    public int w = 240, h = 200;

    ScrollList scroll;

    public void init()
    {
        WindowFrame frame = openWindow("ListPopup", w, h, mText.list, close, isCovered: false);
        scroll = new(frame.body, 0, 0, w - 24, h - 26) { pitch = ROW, wRow = w - 32, hRow = ROW - 2 };
        refresh();
    }

    public void refresh()
    {
        // Without an open window there is no list to fill, so a late call does nothing.
        if (objBg == null) return;
        scroll.showRows(MapScr.vList.Select(match => new Row(match.id, (match.name1, match.name2), row => paint(row, match), _ => clickCell(match.id))), mText.EMPTY_INFO);
    }

    void paint(UIImage row, GList match)
    {
        const float MARGIN = 25, MIDDLE = 10;
        // With w at 240 the list is 216 wide, so end is 83 and either name gets 73 before it must
        // shrink.
        float end = scroll.w / 2 - MARGIN;
        Label.left(row, PlainText.Of(match.name1), -end, 0, mUILib.TAHOMA_WHITE, FIRST, end - MIDDLE);
        Label.middle(row, "vs", 0, -1, mUILib.TAHOMA_NEW, Colors.ink);
        Label.right(row, PlainText.Of(match.name2), end, 0, mUILib.TAHOMA_WHITE, SECOND, end - MIDDLE);
    }

    public void clickCell(int id) => Service.gI().requestMatchInfo(id);
}
