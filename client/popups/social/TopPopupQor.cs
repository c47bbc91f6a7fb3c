using Kessar.Engine;

namespace Kessar;

/// <summary>The server's rankings, and the entrants and pairings of a tournament.</summary>
public class TopPopupQor : MapViewPopup
{
    public const sbyte T_DAIGIA = 0, T_LEVEL = 1, T_GIATOC = 2, T_HANGDONG = 3, T_GIAI_DAU = 4, T_CUONG_HOA = 5, T_CLASS = 6;

    const int ROW = 38;

    public static TopPopupQor me;

    public static TopPopupQor gI() => me ??= new();

    public int w = 250, h = 200, type;
    public List<TOPInfoQor> list = [];

    /// <summary>For a tournament: whether the rows are its entrants; if not, how many teams its stage has.</summary>
    public bool isDangKy;
    public int sizeVong;

    // Null once the player has turned to another tab: what arrives then has been requested.
    string title;

    WindowFrame frame;
    ScrollList scroll;

    /// <summary>An open window keeps its title and tabs, and takes the rows of its own tables.</summary>
    public void initNew(int type, string title, List<TOPInfoQor> list, bool isDangKy, int sizeVong)
    {
        if (objBg != null && !takes(title)) closePopup();
        if (objBg == null) open(title, hasTabs: type is T_DAIGIA or T_LEVEL or T_GIATOC);
        (this.type, this.list, this.isDangKy, this.sizeVong) = (type, list, isDangKy, sizeVong);
        refresh();
    }

    /// <summary>Shows a table, unless the window is open.</summary>
    public void init(int type, string title, List<TOPInfoQor> list, bool isDangKy, int sizeVong)
    {
        if (objBg == null) initNew(type, title, list, isDangKy, sizeVong);
    }

    void open(string title, bool hasTabs)
    {
        this.title = title;
        frame = openWindow("TopPopup", w, h, title, closePopup, isCovered: false);
        scroll = new(frame.body, 0, 0, w - 24, h - 36);
        if (!hasTabs) return;

        SideTabs.Tab[] tabs = [.. mText.TAB_TOP.Select((caption, i) => new SideTabs.Tab(caption.ToUpperInvariant(), LoadData.sprIconTop[i]))];
        new SideTabs(frame.obj, w / 2f + 0.5f, (SideTabs.hTab - h) / 2, tabs, clickTab).select(T_DAIGIA);
    }

    bool takes(string title) => this.title == null || title == this.title;

    void clickTab(int index)
    {
        title = null;
        frame.setTitle(mText.top + mText.TAB_TOP[index]);
        Service.gI().openTop(index);
    }

    public void refresh()
    {
        if (objBg == null) return;
        bool isPairings = type == T_GIAI_DAU && !isDangKy;
        int count = isPairings && sizeVong >= 2 ? Math.Min(list.Count, sizeVong / 2) : list.Count;
        if (count == 0) scroll.showNote(mText.EMPTY_INFO);
        else scroll.show(count * ROW, [.. list.Take(count).Select(pieceOf)], about: (type, isDangKy));

        Piece pieceOf(TOPInfoQor who, int i)
        {
            TOPInfoQor opponent = isPairings ? list.ElementAtOrDefault(who.type) : null;
            return new(who.name, "row " + i, new(0, ROW * (i + 0.5f)), () => createRow(who, opponent, i, isPairings), (who, opponent, i));
        }
    }

    UIImage createRow(TOPInfoQor who, TOPInfoQor opponent, int index, bool isPairing)
    {
        RankingRow row = new(scroll, index, ROW);
        if (isPairing) row.paintPairing(who, opponent);
        else if (type == T_GIAI_DAU) row.paintEntrant(who);
        else row.paintPlace(who, type);
        return row.obj;
    }
}
