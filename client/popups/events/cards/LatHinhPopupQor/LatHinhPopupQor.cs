/*
 * Runs a card draw game in which the player picks one of nine cards and turns it once, or ten
 * times in a run. init must run first, because it builds the frame, the tabs and the buttons on
 * which the other methods rely, and createSet then lays the cards on a table that is replaced with
 * each set. Clicks on cards and buttons come in through performPopup, which ignores picks and
 * flips while isLatHinh is set. The set shown, the picked index and listItemLatHinh, which is null
 * while no prizes are known, decide what a click does and whether a prize can be shown.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The card flip: nine cards in one of three sets, one ticket for each draw.</summary>
public partial class LatHinhPopupQor : MapViewPopup
{
    public const sbyte NORMAL = 0, THOI_TRANG = 1, THU_CUOI = 2;
    public const int CARDS = 9;

    const int COLUMNS = 3, GAP = 2, FOCUS_RIM = 11, TICKET = 340;
    const short HIDE_INFO = 0, CLOSE = 1000, PICK = 1001, FLIP = 1002, FLIP_TEN = 1003;

    /// <summary>
    /// The index is the set's number, so the order must follow NORMAL, THOI_TRANG and THU_CUOI.
    /// Name becomes the table's name, and Back is the picture file.
    /// </summary>
    static readonly (string Name, string Back)[] sets = [("LatHinh", "card-up"), ("ThoiTrang", "sprThoiTrangLH"), ("ThuCuoi", "card-thu")];

    public static LatHinhPopupQor me;

    /// <summary>
    /// The same instance serves again at the next opening, so init has to reset whatever an earlier
    /// one left behind.
    /// </summary>
    public static LatHinhPopupQor gI() => me ??= new();

    /// <summary>
    /// Asks for the current popup, since a filled me only tells that the instance was made once.
    /// </summary>
    public static bool iOpenLathinh => GameCanvas.currentPop is LatHinhPopupQor;

    /// <summary>The set on the table.</summary>
    public int type;

    /// <summary>The card that the player picked; -1 for none.</summary>
    public int indexCell = -1;

    /// <summary>The tickets that are left: those in the bag when the window opens and those received since, less one for each draw.</summary>
    public int numPhieuMayMan { get; private set; }

    /// <summary>
    /// Refilled by createSet. The old cards' pictures go away with their table.
    /// </summary>
    readonly LuckyCard[] cards = new LuckyCard[CARDS];
    WindowFrame frame;
    SideTabs tabs;
    UIObject table, rectFocus;
    TextButton flip, flipTen;
    mTextLib textNumber;
    int wCell, hCell, ticketsShown;

    /// <summary>The size of the grid.</summary>
    int w => COLUMNS * (wCell + GAP);
    /// <summary>
    /// Uses COLUMNS for the rows too, as nine cards in three columns make three rows. Another card
    /// count would need its own row count.
    /// </summary>
    int h => COLUMNS * (hCell + GAP);

    static Sprite backOf(int set) => Resources.Sprite("UI/imgGame/" + sets[set].Back);

    public void init()
    {
        (wCell, hCell) = ((int)mUILib.getWidth(backOf(NORMAL)), (int)mUILib.getHeight(backOf(NORMAL)));
        // 56 is what the frame needs besides the cards. In the compact layout, cards of 34 by 50
        // give a grid of 108 by 156 and a frame of 135 by 211.
        bool isCompact = GameCanvas.h < COLUMNS * hCell + 56;
        if (isCompact) (wCell, hCell) = (34, 50);
        (int wButton, int hButton) = isCompact ? (48, 18) : (wBut, hBut);

        openCover("LatHinhPopup", Modal.DARK).onTap(this, HIDE_INFO);
        float wFrame = w + 27, hFrame = h + 55;
        // A narrow screen moves the frame aside for the prize's panel.
        float x = Math.Max(0, wFrame / 2 + wPopupInfo + 2 * GAP - GameCanvas.w / 2f);
        frame = WindowFrame.paper(objBg, x, 4, wFrame, hFrame, "objPopup", LoadData.sprBgPopup);
        frame.addClose(wFrame / 2 - 3, 4 - hFrame / 2, () => performPopup(CLOSE, 0));
        Sprite[][] icons = [LoadData.sprIconShop[1], LoadData.sprIconShop[3], LoadData.sprIconInven[4]];
        // The icons and the captions are matched by position, so both must stand in the order of
        // the sets.
        tabs = new(frame.obj, wFrame / 2, 20 - hFrame / 2, [.. icons.Select((pair, set) => new SideTabs.Tab(mText.TAB_LAT_HINH[set], pair))], clickTab);

        float yButtons = (hFrame - hButton) / 2 - 9;
        flip = TextButton.ok(frame.body, -wButton / 2 - 3, yButtons, mText.select, () => performPopup(FLIP, 0), wButton, hButton);
        flipTen = TextButton.ok(frame.body, wButton / 2 + 3, yButtons, mText.lat10Lan, () => performPopup(FLIP_TEN, 0), wButton, hButton);
        textNumber = Label.middle(frame.body, "", 0, yButtons - hButton / 2 - 7, mUILib.TAHOMA_WHITE, Colors.color_grown);
        (flip.obj.Name, flipTen.obj.Name) = ("flip", "flip ten");

        (countLat, ticketsShown) = (0, -1);
        numPhieuMayMan = Char.itMe().countInBag(template => template.id == TICKET);
        createSet(NORMAL);
        resetLatHinh();
        showTickets();
    }

    public void onReceived(ItemGame item, int count)
    {
        if (item.template.id == TICKET) numPhieuMayMan += count;
    }

    /// <summary>
    /// Needs the frame and the tabs. Dropping listItemLatHinh keeps the prizes of the old set from
    /// being shown for the new cards.
    /// </summary>
    void createSet(int set)
    {
        (type, listItemLatHinh) = (set, null);
        tabs.select(set);
        table?.Destroy();
        table = mUILib.CreatePanel(frame.body, 0, (h - frame.h) / 2 + 10, w, h, sets[set].Name);
        // Each card's click captures its own i. With a plain for loop, the cards would share one
        // variable and all send 9.
        foreach (short i in Enumerable.Range(0, CARDS).Select(i => (short)i))
        {
            // Counts from the middle card, which lies at 0, 0. Card 5 is in column 2 and row 1, so
            // it lies one step to the right at the middle height.
            float x = (wCell + GAP) * (i % COLUMNS - 1), y = (hCell + GAP) * (i / COLUMNS - 1);
            cards[i] = new(table, x, y, wCell, hCell, backOf(set), () => performPopup(PICK, i));
            cards[i].obj.Name = "card " + i;
        }
        // Made anew with each table, and hidden until frameCard places it. It reaches 5.5 beyond
        // the card on each side.
        rectFocus = mUILib.CreateImage(table, 0, 0, wCell + FOCUS_RIM, hCell + FOCUS_RIM, Resources.Sprite("UI/imgGame/sprcardfocus"));
        (rectFocus.Name, rectFocus.Active, rectFocus.Snaps) = ("focus", false, true);
    }

    /// <summary>Shows another set. The picked card stays picked; an interrupted run ends.</summary>
    public void clickTab(int index)
    {
        if (isLatHinh)
        {
            // The set does not change during a draw, so the selected tab goes back to the set on
            // the table.
            tabs.select(type);
            return;
        }
        countLat = 0;
        createSet(index);
        // The new table has a new, hidden focus picture, so the picked card must be framed again.
        if (indexCell >= 0) frameCard(indexCell);
        flip.setCaption(mText.select);
        hideItemInfo();
    }

    void frameCard(int index) => (rectFocus.Position, rectFocus.Active) = (cards[index].obj.Position, true);

    void showTickets()
    {
        int tickets = numPhieuMayMan;
        // The text is set only when the count differs from the one shown. init puts -1 there,
        // which no count equals, so the first call writes the text.
        if (tickets != ticketsShown) textNumber.setText(mText.LUOTLATQUA + tickets);
        ticketsShown = tickets;
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            case HIDE_INFO: hideItemInfo(); break;
            case CLOSE: close(); break;
            case PICK when !isLatHinh: pick(indexAction); break;
            case FLIP or FLIP_TEN when !isLatHinh: flipPicked(isRun: idAction == FLIP_TEN); break;
        }
    }

    void flipPicked(bool isRun)
    {
        // An interrupted run ends, even if its last answer still comes.
        if (listItemLatHinh == null) countLat = 0;
        // Without a picked card, a dialog asks for one and no draw starts.
        if (indexCell < 0) GameCanvas.startOKDlg(mText.chuaChonThe);
        else if (isRun) flipTenTimes();
        else flipOnce();
    }

    void pick(int index)
    {
        // MapScr keeps a copy of the index, so both must change together.
        indexCell = MapScr.indexSelect = index;
        frameCard(index);
        updateItemInfo();
    }

    /// <summary>
    /// The item passed in is ignored; the panel is filled again from the picked card.
    /// </summary>
    public override void updateItemInfo(ItemGame item) => updateItemInfo();

    /// <summary>Shows the picked card's prize by its template: it lies in no container for which the server sends details.</summary>
    public void updateItemInfo()
    {
        if (objBg == null || listItemLatHinh == null || indexCell < 0) return;
        if (ManagerDataGame.getItemTemplate(listItemLatHinh[indexCell]) is not { } template)
        {
            hideItemInfo();
            return;
        }
        // Puts the panel's right edge GAP to the left of the frame and lines up their tops. A
        // panel 200 high beside a frame of 211 gets y = -1.5, so both tops are at -101.5.
        float x = mUILib.getWidth(frame.obj.X) - (frame.w + wPopupInfo) / 2 - GAP;
        updateItemInfo(new() { template = template, typeUI = ItemGame.U_LUCKY_SPIN }, x, (hPopupInfo - frame.h) / 2 + 4, null);
    }

    public override void close()
    {
        MapScr.gI().timePoint = -1;
        base.close();
    }
}
