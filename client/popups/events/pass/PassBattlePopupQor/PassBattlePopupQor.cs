/*
 * Builds the window and switches between its two passes. init measures the layout, creates a
 * PassPage for each offered pass and shows the tab kept in indexTab. clickTab then shows that
 * tab's page, or the notice textDong if the pass has none. Requests and answers reach a page
 * through pageOf, and refreshList brings an open window up to date.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The battle pass: two passes, each with a level, a normal track and a VIP track.</summary>
public partial class PassBattlePopupQor : MapViewPopup, IActionListenerQor
{
    const int PASSES = 2, FIRST_TAB_ICON = 27, CLOSED_NOTICE = 0xCE743F;

    public static PassBattlePopupQor me;

    public static PassBattlePopupQor gI() => me ??= new();

    /// <summary>The tab, which is kept from one opening to the next.</summary>
    public int indexTab;

    /// <summary>Null for a pass that is not offered.</summary>
    readonly PassPage[] pages = new PassPage[PASSES];
    WindowFrame frame;
    mTextLib textDong;
    UIObject objBgHelp;

    public static bool checkQua(int mua) => PassTrack.of(mua).Any(track => track.firstGift >= 0);

    public bool checkGiveGift() => checkQua(0) || checkQua(1);

    /// <summary>
    /// Needs both the flag and an entry in the pass data. A missing array, or an index beyond it,
    /// makes the comparison false instead of failing.
    /// </summary>
    static bool isOffered(int pass) => ManagerDataGame.isShowPassBattle?.ElementAtOrDefault(pass) == true && pass < MapScr.passBattle?.Length;

    static string nameOf(int pass) => $"{mText.passBattle} {pass + 1}";

    /// <summary>
    /// Null while the window is closed. pages can still hold the pages of the last opening then, so
    /// objBg has to be checked.
    /// </summary>
    PassPage pageOf(int pass) => objBg == null ? null : pages.ElementAtOrDefault(pass);

    public void init()
    {
        // Comes first, because PassLayout takes its sizes from the pictures.
        LoadData.initSprPassB();
        PassLayout layout = new();
        (float w, float h) = (layout.w, layout.h);
        frame = openWindow("PassBattlePopup", w, h, "", closePopup, border: LoadData.sprBgPopup);
        // Shifts the window to the left, by at least 10 units, to leave room for the tabs on its
        // right edge.
        mUILib.setPosition(frame.obj, Math.Min((GameCanvas.w - w) / 2 - PassLayout.wTabs - 2, -10), 8);

        SideTabs.Tab[] tabs = [.. Enumerable.Range(0, PASSES).Select(pass => new SideTabs.Tab(nameOf(pass), LoadData.SprIconTab[FIRST_TAB_ICON + pass]))];
        new SideTabs(frame.obj, w / 2, 20 - h / 2, tabs, clickTab).select(indexTab);
        foreach (int pass in Enumerable.Range(0, PASSES))
            pages[pass] = isOffered(pass) ? new(frame.body, pass, layout, kind => clickButton(pass, kind)) : null;
        textDong = Label.middle(frame.body, mText.goiKessarDong, 0, 0, mUILib.TAHOMA_WHITE, CLOSED_NOTICE);
        mUILib.createButton(frame.body, w / 2 - 23, 21 - h / 2, 18, 18, LoadData.sprHelp, new IActionButton(this, 0, IActionButton.T_HELP)).Name = "help";
        // Needs frame, pages and textDong, so it comes after all three.
        clickTab(indexTab);
    }

    public void clickTab(int index)
    {
        indexTab = index;
        frame.setTitle(nameOf(index));
        textDong.setActive(pages[index] == null);
        // If the chosen tab has no page, no existing page equals null, so they are all hidden.
        foreach (PassPage page in pages) page?.obj.Active = page == pages[index];
    }

    public void refreshList()
    {
        if (objBg == null) return;
        // When a pass has become available or has gone, the set of pages no longer fits and the
        // window is built again; otherwise the pages refresh in place.
        bool hasOtherPasses = Enumerable.Range(0, PASSES).Any(pass => isOffered(pass) != (pages[pass] != null));
        if (hasOtherPasses) init();
        else foreach (PassPage page in pages) page?.refresh();
    }

    public override void update()
    {
        foreach (PassPage page in pages) page?.update();
    }

    public void doHelp(string text)
    {
        const int LINE = 12, INK = 0x94422A;
        if (objBg == null) return;
        objBgHelp?.Destroy();
        objBgHelp = Modal.cover(objBg, "objBgHelp").root;
        WindowFrame sheet = WindowFrame.plain(objBgHelp, 0, 10, frame.w - 120, frame.h - 60, "sheet");
        sheet.addTitle(mText.help, () => clickButton(0, IActionButton.T_CLOSE_HELP));

        ScrollList list = new(sheet.body, 0, 2, sheet.w - 24, sheet.h - 24);
        // DefaultIfEmpty keeps a line for which the splitting gives nothing, so that it still
        // takes up its 12 units.
        string[] lines = [.. text.Split('\n').SelectMany(line => MyFontLib.splitFontArrayTahoma(line, (int)list.w).DefaultIfEmpty(""))];
        list.fill(LINE * lines.Length);
        foreach ((int i, string line) in lines.Index()) Label.middle(list.content, line, 0, list.start + LINE * (i + 0.5f), mUILib.TAHOMA_WHITE, INK, list.w);
    }

    /// <summary>Forgets the passes, since the next character has its own.</summary>
    public static void forget() => MapScr.passBattle = null;
}
