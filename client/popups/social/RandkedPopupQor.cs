/*
 * Shows the arena ladder from the shared MapScr.vList, with a large card and a character model for
 * rank 1 and a plain strip for the others. init() loads the pictures, opens the window and calls
 * refresh(), which stacks the pieces by height; createRow() then builds the widget of a piece. A
 * click goes through clickRow(), which opens a menu only if the ladder's type and the row's status
 * allow a challenge.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>The ladder of the arena: a card for the champion, a row for everybody else.</summary>
public class RandkedPopupQor : MapViewPopup
{
    const int VIEW_ONLY = 0, CHAMPION = 1;

    // Colours of a status: on the champion's dark plate, and on paper.
    static readonly (int ready, int notReady) onPlate = (0x50C94A, 0xB09D8A), onPaper = (0x23802B, 0x7D6A58);

    public static RandkedPopupQor me;

    public static RandkedPopupQor gI() => me ??= new();

    public int h = 220, type;
    public UIObject objChar;

    ScrollList scroll;

    static List<GList> list => MapScr.vList;

    public void init(string title, int type)
    {
        // While the window is open a second call changes nothing, neither title nor type.
        if (objBg != null) return;
        // Must run before the width is read, as the window is measured from one of the ranking
        // pictures.
        LoadData.initRanked();
        this.type = type;
        int wRect = (int)mUILib.getWidth(LoadData.sprBgTabRank) + 4;
        WindowFrame frame = openWindow("RankedPopup", wRect + 24, h, title, close, isCovered: false);
        scroll = new(frame.body, 0, 0, wRect, h - 36);
        refresh();
    }

    public void refresh()
    {
        const float TOP = 2;
        if (objBg == null) return;
        float y = TOP;
        List<Piece> pieces = [];
        foreach (GList row in list)
        {
            float hRow = mUILib.getHeight(faceOf(row));
            // A piece is placed by its centre while y runs along the top edges. With heights of,
            // say, 80 and 30, the centres are 2 + 40 = 42 and 82 + 15 = 97.
            pieces.Add(new(row.name, "row " + pieces.Count, new(0, y + hRow / 2), () => createRow(row, hRow), row));
            y += hRow;
        }
        if (pieces.Count == 0) scroll.showNote(mText.EMPTY_INFO);
        else scroll.show(y, pieces);
    }

    UIImage createRow(GList row, float hRow)
    {
        UIImage button = mUILib.createButton(scroll.content, 0, 0, faceOf(row), new Call(() => clickRow(row))).image;
        if (row.ranked == CHAMPION) paintCard(button, row, hRow);
        else paintRow(button, row);
        return button;
    }

    static Sprite faceOf(GList row) => row.ranked == CHAMPION ? LoadData.sprBgRank : LoadData.sprBgTabRank;

    /// <summary>
    /// The status text itself decides, both for its colour and for whether a click opens the menu.
    /// </summary>
    static bool canBeChallenged(GList row) => mText.says(row.stt, mText.canThachDau);

    static void paintStatus(UIObject parent, GList row, float x, float y, float room, (int ready, int notReady) colors) =>
        Label.left(parent, row.stt, x, y, mUILib.TAHOMA_ITALIC, canBeChallenged(row) ? colors.ready : colors.notReady, room);

    void paintCard(UIObject card, GList row, float hCard)
    {
        const int OUTLINE = 0x803F20, NUMBER = 0xEC8BAD;
        // createChar() puts the model into objChar, so the panel has to exist first.
        objChar = mUILib.CreatePanel(card, 0, 10, 30, 30, "objChar");
        createChar(row);
        Label.middle(card, $"{row.ranked}", 3, hCard / 2 - 8, mUILib.TAHOMA_NEW, NUMBER);

        Sprite sprPlate = LoadData.sprBgNameRank;
        // Text starts 26 from the plate's left edge and stops 6 before its right edge, which
        // leaves wPlate - 32.
        float wPlate = mUILib.getWidth(sprPlate), x = 26 - wPlate / 2, room = wPlate / 2 - x - 6;
        UIImage plate = mUILib.CreateImage(card, 0, 2 + (mUILib.getHeight(sprPlate) - hCard) / 2, sprPlate);
        Label.left(plate, PlainText.Of(row.name), x, -5, mUILib.TAHOMA_BORDER_WHITE, 0xFFFFFF, room).text.OutlineColor = mUILib.getColor(OUTLINE);
        paintStatus(plate, row, x, 5, room, onPlate);
    }

    void paintRow(UIObject button, GList row)
    {
        const float W_TIME = 60, GAP = 4;
        float edge = scroll.w / 2, x = 35 - edge;
        paintRank(button, row.ranked, 19 - edge);
        mTextLib time = Label.right(button, row.strTime, edge - 15, 0, mUILib.TAHOMA_NEW, Colors.ink, W_TIME);
        // A label's x is its centre, so the time's left end is x minus half its width. Name and
        // status both stop GAP before it.
        float room = time.x - time.width / 2 - GAP - x;
        Label.left(button, PlainText.Of(row.name), x, -6, mUILib.TAHOMA_NEW, Colors.ink, room);
        paintStatus(button, row, x, 6, room, onPaper);
    }

    // A long number shrinks to stay clear of the name.
    static void paintRank(UIObject button, int rank, float x)
    {
        const float PITCH = 11, ROOM = 25;
        int[] digits = ArrayRanked(rank);
        float width = PITCH * digits.Length;
        UIObject number = mUILib.CreatePanel(button, x, 0, width, PITCH, "rank");
        // Two digits are 22 wide and keep their size; three are 33 wide and shrink to 25/33, about
        // 0.76. For a negative rank the width is 0, the float division gives infinity, and the
        // scale stays 1 with no digits drawn.
        number.ScaleX = number.ScaleY = Math.Min(1, ROOM / width);
        foreach ((int i, int digit) in digits.Index()) mUILib.CreateImage(number, PITCH * (i + 0.5f) - width / 2, 0, LoadData.sprNumberRank[digit]);
    }

    /// <summary>The digits, none of a negative number.</summary>
    public static int[] ArrayRanked(int n) => n < 0 ? [] : [.. n.ToString(CultureInfo.InvariantCulture).Select(digit => digit - '0')];

    void createChar(GList row) => CharModel.create(objChar, 5, 20, row.classId, 1.2f, 0.55f, (data, skin) =>
    {
        foreach (string name in skinsOf(row)) skin.Add(data.FindSkin(name));
    });

    /// <summary>
    /// Yields the names of the skins that createChar() combines into one model. A hero class has a
    /// single body skin and no cloak, but may carry a weapon.
    /// </summary>
    static IEnumerable<string> skinsOf(GList row)
    {
        const int NONE = -1;
        bool isHero = Char.isZorvek(row.classId);
        if (isHero) yield return "Normal";
        else
        {
            // The order must match Char.inspectedName, since the position in this array picks the
            // name of the part. Missing leg or body wear falls back to look 1.
            int[] looks = [row.hair, row.legId == NONE ? 1 : row.levelLeg, row.bodyId == NONE ? 1 : row.levelBody];
            foreach ((int part, int look) in looks.Index()) yield return (row.cgender == 0 ? "F" : "M") + Char.inspectedName[part] + look;
        }
        if (row.weaponId != NONE) yield return Char.NAME_WP.ElementAtOrDefault(Char.getKnownClass(row.classId) - 1) + row.levelWp;
        if (isHero || row.aoChoangId == NONE) yield break;
        // Cloak ids count from 0 and skin names from 1, so id 0 needs BACK_CLOAK_1 and
        // FRONT_CLOAK_1.
        yield return "BACK_CLOAK_" + (row.aoChoangId + 1);
        yield return "FRONT_CLOAK_" + (row.aoChoangId + 1);
    }

    void clickRow(GList row)
    {
        // The whole menu depends on this test, so in a view-only ladder the entry for viewing is
        // not offered either.
        if (type == VIEW_ONLY || !canBeChallenged(row)) return;
        mObjectQor name = new(row.name);
        MenuQor.gI().startAt(
        [
            new(mText.CHAR_ORDER[PersonMenu.VIEW], MapScr.RANKED_INFO, name) { iconMenu = CommandGame.ICON_VIEW },
            new(mText.thachDau, MapScr.RANKED_CHALLENGE, name) { iconMenu = CommandGame.ICON_DUEL },
        ], 0, owner: row.name);
    }
}
