/*
 * Shows the quest log in a window and redraws it when its data changes. init creates the frame and
 * then a StateWatch that compares QuestLog.stateOf and calls refresh. refresh reads a new QuestLog
 * for the page in MapScr.indexMenu, which is shared with other popups, and fills the scroll list
 * from it.
 */
namespace Kessar;

/// <summary>The quest log: the main quest on one page, the orders and the mystery on the other.</summary>
public class TaskListPopupQor : MapViewPopup
{
    const short CLOSE = 1000, OTHER_PAGE = 1001, WORLD_MAP = 1002;

    // Above the first row, and below the last, where the buttons lie over the page.
    const int HEAD = 11, FOOT = 37;

    public static TaskListPopupQor me;

    public static TaskListPopupQor gI() => me ??= new();

    public int w = 200, h = 200, wRect, hRect;

    WindowFrame frame;
    ScrollList page;
    StateWatch rows;

    public void init()
    {
        (wRect, hRect) = (w - 20, h - 20);
        // An empty main quest page opens no window at all, while an empty orders page opens and
        // shows a note.
        if (MapScr.indexMenu == 0 && read().rows.Count == 0) return;
        createFrame();
        // Must follow createFrame, because refresh draws into frame and page.
        rows = StateWatch.on(objBg, () => QuestLog.stateOf(MapScr.indexMenu), refresh);
    }

    QuestLog read()
    {
        QuestLog log = new(wRect, HEAD);
        if (MapScr.indexMenu == 1) log.addOrders();
        else log.addMainQuest(Char.itMe());
        return log;
    }

    void refresh()
    {
        QuestLog log = read();
        frame.setTitle(mText.TASK[MapScr.indexMenu]);
        if (log.rows.Count == 0) page.showNote(mText.khongCoNhiemVu);
        else InfoRows.show(page, MapScr.indexMenu, log.rows, log.yLast);
    }

    void createFrame()
    {
        frame = openWindow("TaskListPopup", w, h, "", closePopup);
        // With h 200 the list is 151 high and centred at -14.5, so it ends at 61, above the
        // buttons centred at 75.
        page = new(frame.body, 0, -FOOT / 2f + 4, wRect, hRect - FOOT + 8);
        TextButton other = TextButton.ok(frame.body, -37, h / 2 - 25, mText.CHANGE, () => performPopup(OTHER_PAGE, 0));
        TextButton.no(frame.body, 37, h / 2 - 25, mText.map, () => performPopup(WORLD_MAP, 0));
        modal.setKeys(other.obj, frame.closeButton);
        modal.keys.text = page.view;
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            case CLOSE: closePopup(); break;
            case OTHER_PAGE:
                MapScr.gI().changeTaskInfo();
                // Redraws at once through the watch, so the new page appears with the click.
                rows.refresh();
                break;
            case WORLD_MAP:
                closePopup();
                MapPopupQor.gI().init(null, null, false);
                break;
        }
    }
}
