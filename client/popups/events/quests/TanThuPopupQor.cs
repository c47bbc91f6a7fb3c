/*
 * Shows the handbook window, with a tab for each entry of listTanThu and the text of the chosen
 * one beside them. init builds the window and picks the first tab; clickTab stores the choice in
 * the shared MapScr.indexMenu, moves the highlight and replaces the text. The button reads that
 * index back in performPopup, and setOff checks the level and starts the walk. setHuongDan hides
 * the window for the guided mode instead of closing it.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The beginner's handbook: entries on the left, what the chosen one is about on the right, and a button that walks there.</summary>
public class TanThuPopupQor : PopupQor
{
    const short CLOSE = 0, DO_IT = 1;
    const float TAB_GAP = 3;
    const int TITLE = 0xF9E196, TITLE_CHOSEN = 0xFFFFFF, TITLE_OUTLINE = 0x50243B;

    public static TanThuPopupQor me;

    /// <summary>
    /// The instance is kept between openings, so its fields may still hold objects of an earlier
    /// window.
    /// </summary>
    public static TanThuPopupQor gI() => me ??= new();

    public static List<TanThuTemplate> listTanThu = [];

    /// <summary>The guided mode keeps the analog stick on the screen.</summary>
    public static bool isMoveAnalog;

    public float w = 262, h = 200, wR = 200, wCenter = 170, wTab, hTab;
    public UIObject objCenter, objDes, rectTabFocus, objBackground;

    ScrollList tabs;

    public void init()
    {
        openCover("TanThuPopupQor", Modal.DARK);
        MapScr.indexMenu = 0;
        LoadData.initTanThu();
        WindowFrame frame = WindowFrame.plain(objBg, 0, 0, w, h, "objTanThu", LoadData.sprBgPopup_2);
        WindowFrame page = frame.addRightHalf(wR, "page");
        objCenter = mUILib.CreateImageSliced(page.obj, 1.5f, 0.5f, wCenter, wCenter + 4, LoadData.sprBgSub2);
        frame.addTitle(mText.camNang, close);
        // Without entries the window keeps only its frame and title; clickTab(0) would index an
        // empty list.
        if (listTanThu.Count == 0) return;

        TextButton.ok(objCenter, wCenter / 2 - 35, wCenter / 2 - 15, mText.thucHien, () => performPopup(DO_IT, 0), w: 55);
        createTabs(frame.body);
        // Needs createTabs to have run, because the highlight is placed in the tabs' content.
        clickTab(0);
    }

    void createTabs(UIObject parent)
    {
        (wTab, hTab) = (mUILib.getWidth(LoadData.tabTanThu[0]), mUILib.getHeight(LoadData.tabTanThu[0]));
        // The chosen tab is wider than the others.
        tabs = new(parent, wTab / 2 - w / 2 + 5, 0, mUILib.getWidth(LoadData.tabTanThu[1]), h - 15, "scroll");
        tabs.show((hTab + TAB_GAP) * listTanThu.Count, [.. listTanThu.Select((entry, i) => new Piece(entry, "tab " + i, new(0, yOfTab(i)), () => createTab(entry)))], name: "listTab");
    }

    /// <summary>
    /// The centre of a tab: with hTab 30 and a gap of 3, the tabs lie at 15, 48 and 81. hTab is 0
    /// until createTabs measures the sprite.
    /// </summary>
    float yOfTab(int index) => (hTab + TAB_GAP) * index + hTab / 2;

    UIObject createTab(TanThuTemplate entry)
    {
        // Looks up the entry's index at the click instead of keeping the one it was created with.
        UIObject tab = mUILib.createButton(tabs.content, 0, 0, LoadData.tabTanThu[0], new Call(() => clickTab(listTanThu.IndexOf(entry)))).rect;
        createTitle(tab, entry.name, TITLE);
        return tab;
    }

    void createTitle(UIObject tab, string name, int color)
    {
        mTextLib title = mUILib.createFont(tab, name, 0, 0, mUILib.ROBOTO_CON_30, color, TITLE_OUTLINE, 0);
        title.text.LineSpacing = 0.85f;
        title.fitBox(wTab - 6, hTab - 4);
    }

    public void clickTab(int index)
    {
        MapScr.indexMenu = index;
        rectTabFocus?.Destroy();
        // The highlight is a wider image laid over the tab, which is why the title is drawn again
        // on it. It is put into the content by hand, so tabs.start is added here.
        rectTabFocus = mUILib.CreateImage(tabs.content, 0, tabs.start + yOfTab(index), LoadData.tabTanThu[1]);
        createTitle(rectTabFocus, listTanThu[index].name, TITLE_CHOSEN);
        createTextDes(index);
    }

    public void createTextDes(int index)
    {
        (float wText, float hText) = (wCenter - 20, wCenter - 50);
        objDes?.Destroy();
        // With wCenter 170 the text is 120 high and reaches from -75 to 45, clear of the button
        // centred at 70.
        objDes = mUILib.CreatePanel(objCenter, 0, -15, wText, hText, "text");
        LongText words = new(objDes, wText, static view => mUILib.createFont(view, "", 0, 0, mUILib.TAHOMA_WHITE, Colors.ink, 0));
        (words.text.text.Align, words.text.text.AlignTop) = (TextAlign.Left, true);
        words.show(listTanThu[index].info, hText, hText);
        // Each choice builds a new text view, so the keys must be pointed at the new one.
        modal.keys.text = words.scrolled;
    }

    public override void performPopup(short idAction, short indexAction)
    {
        // An index outside the list gives null, and nothing happens.
        if (idAction == CLOSE) close();
        else if (idAction == DO_IT && listTanThu.ElementAtOrDefault(MapScr.indexMenu) is { } entry) setOff(entry);
    }

    void setOff(TanThuTemplate entry)
    {
        // Comes before the level check, so a route under way ends even if the hero's level is too
        // low.
        MapScr.gI().clearImgAuto();
        if (Char.itMe().level < entry.level)
        {
            InfoMeObj.addInfo(mText.phaiDatLevel + entry.level);
            // Returns before close, so the handbook stays open for another choice.
            return;
        }
        MapScr.gI().moveToNpc(entry.mapId, entry.npcID, 0);
        close();
    }

    /// <summary>Starts the guided mode of the first entry: hides the handbook, and dims the map beneath its controls.</summary>
    public void setHuongDan()
    {
        // Does nothing unless the first entry is chosen and the window exists.
        if (MapScr.indexMenu != 0 || objBg == null) return;
        modal.hide();
        objBackground = mUILib.createImageColor(MapScr.gI().objBg, 0, 0, GameCanvas.w, GameCanvas.h, Color.Black.WithAlpha(Modal.DIM));
        // Index 0 puts the dark sheet behind the other children of the map's objBg, so they are
        // not dimmed.
        objBackground.SetIndex(0);
        isMoveAnalog = true;
    }
}
