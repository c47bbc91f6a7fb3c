/*
 * Builds the clan window's data page and handles its buttons. buildInfoPage makes the lasting
 * parts once for each opening: the art slots, the scrolling list and two buttons, all under one
 * panel. createThongTin then fills them from Char.clan, or hides that panel and draws a substitute
 * while there is no clan data. It relies on those panels, so buildInfoPage has to run first. The
 * number of open arts is Char.clan.itemLevel, which decides the slot pictures, the answer to a
 * click on a slot and which art counts as the next one.
 */
using Kessar.Engine;

namespace Kessar;

// The first page: the secret arts and the data of the clan, or the way to found one.
public partial class ClanPopupQor
{
    const int SLOT = 28, X_LEFT_BUTTON = -37, X_CENTRE_BUTTON = 35, CENTRE_BUTTON = 0, LEFT_BUTTON = 1;
    const int NAMES = 0xC09469, FIGURES = 0x968374, RED = 0xFB675B, MONEY = 0xB59316, ALLOWANCE = 0x0080FE, NOTICE = 0x518CAE;

    /// <summary>
    /// Item ids of the arts in the order they are unlocked. The length also sets the number of
    /// slots, so slots, pictures and ids share one index.
    /// </summary>
    static readonly short[] clanItemId = [1692, 1693, 1694, 1695, 1696];

    /// <summary>The index of the next level's price in <c>mText.CLANINFO</c>.</summary>
    const int FEE = 9;

    readonly CellFocus focusArt = new();
    /// <summary>
    /// slots last as long as the page; artPictures holds what currently lies in each slot, so that
    /// paintArt can replace it.
    /// </summary>
    readonly UIImage[] slots = new UIImage[clanItemId.Length], artPictures = new UIImage[clanItemId.Length];

    /// <summary>The server's text for a player without a clan.</summary>
    string[] linesWithoutClan = [];

    UIObject listInfo, objWithClan, objNoClan;
    public ScrollList scrollThongTin;
    TextButton buttonLeft, buttonCentre;

    /// <summary>
    /// Measured from the page's centre with y growing downwards: 21 above the lower edge, or 79 for
    /// a height of 200.
    /// </summary>
    float yButtons => hThongTin / 2 - 21;

    void buildInfoPage()
    {
        const int RAISED = 5, SLOTS_BELOW_TOP = 21, RIM = 3;
        listInfo = mUILib.CreatePanel(objPopup, 0, -RAISED, wThongTin - 20, hPopup, "listInfo");
        objWithClan = mUILib.CreatePanel(listInfo, 0, 0, wThongTin - 20, hPopup, "withClan");
        for (int i = 0; i < slots.Length; i++)
        {
            // A for loop has a single i that its lambdas would share, so each click handler needs
            // its own copy; otherwise they would all report the final value.
            short index = (short)i;
            // Centres the row around 0: with five slots of 28 the positions are -56, -28, 0, 28
            // and 56.
            float x = SLOT * (i - (slots.Length - 1) / 2f);
            slots[i] = new ItemCell(objWithClan, x, SLOTS_BELOW_TOP - hPopup / 2, SLOT, () => performPopup(SECRET_ART, index)).obj;
            slots[i].Name = "art " + i;
        }

        // The box ends 36 above the lower edge, clear of the buttons, and starts 49 below the
        // upper one. For a height of 200, h is 115 and y is 6.5, so it spans -51 to 64.
        float h = hThongTin - 85, y = hThongTin / 2 - h / 2 - 36;
        mUILib.CreateImageSliced(objWithClan, 0, y, wThongTin - 30, h, LoadData.sprBgTextKynang);
        scrollThongTin = new ScrollList(objWithClan, 0, y, wThongTin - 30, h - 2 * RIM, "scrollThongTin");
        buttonLeft = TextButton.ok(objWithClan, X_LEFT_BUTTON, yButtons, "", () => clickButtonCmd(LEFT_BUTTON));
        buttonCentre = TextButton.ok(objWithClan, X_CENTRE_BUTTON, yButtons, "", () => clickButtonCmd(CENTRE_BUTTON));
    }

    public void updateNotClanInfo(string[] lines)
    {
        // Has to be stored before forgetClan, whose refresh draws these lines if the window is
        // open on this page.
        linesWithoutClan = lines;
        forgetClan();
    }

    void createThongTin()
    {
        objNoClan?.Destroy();
        objWithClan.Active = hasClan;
        // The calls further down read Char.clan, which may be null here, so the page without data
        // must return first.
        if (!hasClan)
        {
            createNoClan();
            return;
        }
        for (int i = 0; i < slots.Length; i++) paintArt(i);
        createParticulars(Char.clan);
        paintButtons();
    }

    /// <summary>Shows the page without data. A member whose clan's data has not arrived yet is not asked to found one.</summary>
    void createNoClan()
    {
        const int TITLE_BELOW_TOP = 32, LINES_BELOW_TOP = 52;
        objNoClan = mUILib.CreatePanel(listInfo, 0, 0, wThongTin - 20, hPopup, "listClan");
        float top = -hThongTin / 2, room = wThongTin - 30;
        Label.middle(objNoClan, isMember ? mText.EMPTY_INFO : mText.EMPTY_CLAN, 0, top + TITLE_BELOW_TOP, mUILib.TAHOMA_WHITE, Colors.ink, room);
        if (isMember) return;

        // The first line needs no step of its own, hence the + 1: with 107 left between it and the
        // button's limit, 107 / 12 gives 8 further lines, so 9 fit. Later lines are dropped.
        int linesThatFit = (int)(yButtons - hBut - top - LINES_BELOW_TOP) / LINE + 1;
        foreach ((int k, string line) in linesWithoutClan.Take(linesThatFit).Index())
            Label.left(objNoClan, line, -room / 2, top + LINES_BELOW_TOP + LINE * k, mUILib.TAHOMA_WHITE, Colors.inkValue, room);
        TextButton.ok(objNoClan, 0, yButtons, mText.CREATE, () => performPopup(CREATE, 0));
    }

    /// <summary>
    /// Removes the slot's former picture before adding one, so repeated refreshes don't pile
    /// pictures up. With itemLevel 2, slots 0 and 1 show their items and slots 2 to 4 a padlock.
    /// </summary>
    void paintArt(int i)
    {
        const float LOCK_SCALE = 1.75f;
        Sprite padlock = LoadData.sprLockItem;
        artPictures[i]?.Destroy();
        artPictures[i] = i < Char.clan.itemLevel
            ? IconWatch.createIcon(slots[i], 0, 0, clanItemId[i], wCell: SLOT)
            : mUILib.CreateImage(slots[i], 0, 0, LOCK_SCALE * mUILib.getWidth(padlock), LOCK_SCALE * mUILib.getHeight(padlock), padlock);
    }

    /// <summary>
    /// Gathers the rows first, because wrapped allowances and the notice make their number vary and
    /// the list's height depends on it. The label numbers follow mText.CLANINFO, not the order on
    /// the page.
    /// </summary>
    void createParticulars(ClanInfo clan)
    {
        const int MARGIN = 7, FIRST_LINE = 8;
        string[] labels = mText.CLANINFO;
        int room = (int)scrollThongTin.w - 2 * MARGIN;
        List<(string label, string value, int color)> rows =
        [
            (labels[0], PlainText.Of(clan.name), NAMES),
            (labels[1], PlainText.Of(clan.mainName), NAMES),
            (labels[2], $"{clan.total}/{clan.places}", RED),
            (labels[3], $"{clan.level}", FIGURES),
            (labels[4], $"{clan.exp}/{clan.exp_Next}", FIGURES),
            (labels[5], coins(clan.coin), MONEY),
            (labels[8], coins(clan.freeCoin), MONEY),
            (labels[FEE], coins(clan.coinUp), MONEY),
            .. allowance(labels[10], clan.openDun),
            .. allowance(labels[12], clan.useCard),
            (labels[6], clan.regDate, RED),
            .. MapScr.splitMultiLine(PlainText.Of(clan.alert)).Select(line => ("", line, NOTICE)),
        ];

        // Leaves 8 before the first line and 8 after the last: 12 rows take 16 + 12 * 11 = 148.
        UIObject list = scrollThongTin.fill(2 * FIRST_LINE + LINE * (rows.Count - 1));
        foreach ((int k, (string label, string value, int color)) in rows.Index())
        {
            mTextLib start = Label.left(list, label, -room / 2f, scrollThongTin.start + FIRST_LINE + LINE * k, mUILib.TAHOMA_NEW, Colors.ink, room);
            if (value != "") Label.after(start, value, mUILib.TAHOMA_NEW, color, room);
        }

        // Gives one row with a coloured value if label and value fit side by side. Otherwise the
        // joined text is wrapped, and each piece goes in as a label with an empty value, so the
        // separate colour is lost.
        IEnumerable<(string, string, int)> allowance(string label, int times)
        {
            string value = mText.count(times, mText.COUNT);
            if (MyFontLib.getWidthTahoma(label + value) <= room) return [(label, value, ALLOWANCE)];
            return MyFontLib.splitFontArrayTahoma(label + value, room).Select(line => (line, "", Colors.ink));
        }
    }

    static string coins(int amount) => $"{GameCanvas.getMoneys(amount)} {mText.XU}";

    static bool hasRankButton => myRank is >= ClanInfo.T_TRUONGLAO and <= ClanInfo.T_TOCTRUONG;

    /// <summary>
    /// Read by both the caption and the click, so the centre button does what it says.
    /// </summary>
    static bool offersView => MapScr.indexTitle == 1;

    /// <summary>Updates the buttons: the hero's rank may change while the page is open.</summary>
    void paintButtons()
    {
        buttonLeft.obj.Active = hasRankButton;
        // The captions run from the highest rank down: T_TOCTRUONG takes entry 0, the rank one
        // lower entry 1. An officer below T_TOCPHO sees the button, but it is not ready.
        if (hasRankButton) buttonLeft.setCaption(mText.CLANS[ClanInfo.T_TOCTRUONG - myRank]);
        buttonLeft.setReady(myRank >= ClanInfo.T_TOCPHO);

        buttonCentre.obj.Active = isMember;
        buttonCentre.setCaption(offersView ? mText.view : mText.CLAN_MENU[MENU_CONTRIBUTE]);
        // Without the left button beside it, the centre button moves to the middle.
        mUILib.setPosition(buttonCentre.obj, hasRankButton ? X_CENTRE_BUTTON : 0, yButtons);
    }

    public void clickButtonCmd(int kind)
    {
        if (kind == LEFT_BUTTON) performPopup(NOTICE_MENU, 0);
        else performPopup(offersView ? VIEW_NEXT_ART : CONTRIBUTE, 0);
    }

    public void clickClanID(int index)
    {
        if (!hasClan) return;
        MapScr.indexSelect = index;
        focusArt.moveTo(slots[index]);
        // Slots from itemLevel on are locked. The request carries no slot number, so with
        // itemLevel 2 a click on slot 2 or slot 4 asks the same thing.
        if (index >= Char.clan.itemLevel) Service.gI().unlockClanItem(ASK_PRICE);
        else GameCanvas.startOKDlg($"{mText.coTheMuaBiThuat}{Char.clan.itemLevel} {mText.coTheMuaBiThuat_1.TrimStart()}");
    }

    /// <summary>
    /// Unlocks nothing by itself: the question is shown as news, and opening it brings up a
    /// confirmation that carries UNLOCK_ART.
    /// </summary>
    public void requestOpenClanItem(int level, int price)
    {
        string question = $"{mText.OPEN_ITEM_CLAN}{level}{mText.OPEN_ITEM_CLAN_1}{GameCanvas.getMoneys(price)} {mText.XU}";
        News.showQuestion(question, () => Prompt.confirm(question, this, UNLOCK_ART));
    }

    /// <summary>Shows or hides the requirements of the next art: the item panel knows them, so any item may be passed to it.</summary>
    void viewNextArt()
    {
        if (hideItemInfo()) return;
        // Levels count from 1 and indexes from 0, so itemLevel is also the index of the next art:
        // with 2 open, entry 2 is next. Past the last entry the lookup gives null and no panel
        // opens.
        if (!hasClan || mText.CLAN_ITEM.ElementAtOrDefault(Char.clan.itemLevel) == null) return;
        ItemGame any = new() { template = ManagerDataGame.getItemTemplate(0), expires = ItemGame.FOR_EVER };
        updateItemInfo(any, -wThongTin / 2f, 0, null);
    }
}
