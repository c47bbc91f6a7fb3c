/*
 * Lists the characters on the hero's map in a small popup and turns a click on a row into a change
 * of target. doShowCharInMap() closes the open popup and has init() build the window, which
 * registers a watch that calls refresh(). Rows come from the shared MapScr.listCharInMap, the
 * marked one from focusedId, so both may change while the window is open.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The other players on the map. A click makes one the target, or ends that.</summary>
public class ListCharInMapPopupQor : MapViewPopup
{
    const int W = 220, H = 200, W_RECT = W - 36, H_RECT = H - 22, W_ROW = W_RECT - 8, PITCH = 36, ICON = 16;
    const int LEVEL = 0x2A9068;

    public static ListCharInMapPopupQor me;

    public static ListCharInMapPopupQor gI() => me ??= new();

    public static bool isPaintCharInMap => GameCanvas.currentPop is ListCharInMapPopupQor;

    ScrollList scroll;

    // The target that a duel names, else the one that the player has chosen.
    static int focusedId => MapScr.gI().cLastFocusID >= 1 ? MapScr.gI().cLastFocusID
        : Char.isManualFocus && Char.itMe().charFocus is { } chosen ? chosen.charID
        : Char.NO_CHAR;

    public void doShowCharInMap()
    {
        GameCanvas.endPopup();
        MapScr.gI().resetButton();
        MapScr.indexRow = focusedId == Char.NO_CHAR ? 0 : Char.getIndexChar(focusedId);
        init();
    }

    void init()
    {
        WindowFrame frame = openWindow("objPopup", W, H, mText.list, close, border: LoadData.sprBgPopup, isCovered: false);
        scroll = new(frame.body, 0, 0, W_RECT, H_RECT) { pitch = PITCH, wRow = W_ROW, hRow = PITCH - 2, rim = 5 };
        // The sum covers who is listed and which one is the target. HP, MP and level are left out
        // because PersonRow.follow keeps them current in each row.
        StateWatch.on(objBg, () => StateWatch.sum(PersonRow.stateOf(MapScr.listCharInMap), focusedId), refresh);
    }

    void refresh()
    {
        scroll.showRows(MapScr.listCharInMap.Select(c => new Row(c.charID, PersonRow.stateOf(c), row => paint(row, c), _ => clickCell(c.charID))), mText.NO_ONE);
        scroll.select(focusedId);
    }

    static void paint(UIImage row, Char c)
    {
        // The x values count from the row's centre: W_ROW is 176, so LEFT is -62, RIGHT is 82 and
        // HALF is 72.
        const float LEFT = 26 - W_ROW / 2, RIGHT = W_ROW / 2 - 6, HALF = (RIGHT - LEFT) / 2, W_LEVEL = 34, LINE = 7, GAP = 4;
        int icon = TeamListPopupQor.getIconClass(c.classChar?.classId ?? 0);
        // getIconClass gives -1 for an unknown class, and the name keeps its place without the
        // icon.
        if (icon >= 0) IconWatch.createIcon(row, LEFT - 13, 0, icon, wCell: ICON + GAP);
        Label.left(row, PlainText.Of(c.name), LEFT, -LINE, mUILib.TAHOMA_NEW, Colors.ink, RIGHT - LEFT - W_LEVEL - GAP);
        PersonRow.follow(row, c,
            addPair(mText.capNgan, LEVEL, RIGHT - W_LEVEL, -LINE, W_LEVEL),
            addPair(mText.inforMe[PersonRow.HP], Colors.textHP, LEFT, LINE, HALF - GAP),
            addPair(mText.inforMe[PersonRow.MP], Colors.textMP, LEFT + HALF, LINE, HALF));

        Action<object> addPair(string label, int color, float x, float y, float room) =>
            PersonRow.addPair(row, label, "", x, y, color, mUILib.TAHOMA_WHITE, room);
    }

    void clickCell(int charId)
    {
        // Clicking the present target drops it; another row's character becomes the target.
        bool isFocused = charId == focusedId;
        close();
        if (isFocused) MapScr.gI().doUnfocusChar();
        else TeamListPopupQor.doCharFocusList(charId);
    }
}
