/*
 * Lists a character's figures as rows of text in a scrolling area and keeps them current. show
 * collects the rows through add, lays them out, and sets a watch on stateOf; when that value
 * changes, refresh collects a second set and copies the changed texts into the rows on the page.
 * Rows are matched by position, so both passes must add the same rows in the same order. A new
 * figure has to go into stateOf as well, or its change alone will not start a refresh.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The figures of a character, as listed for the hero and for other players.</summary>
public static class Figures
{
    public const int VALUE = 0xC7894E;

    const int LABEL = 0x8B3117, HIGHLIGHT = 0x0080FE, DAILY_QUESTS = 20;

    /// <summary>Creates their area on a page of that size: from below the name plate to <c>foot</c> above the lower edge.</summary>
    public static ScrollList createArea(UIObject page, float w, float h, float foot = 0)
    {
        const float GAP = 5;
        // Heights count from the page's middle and grow downwards. With a plate 20 high on a page
        // of 200 and no foot, top is -70 and bottom 95, so the area is 165 high around 12.5.
        float top = NamePlate.bottom(h) + GAP, bottom = h / 2 - GAP - foot;
        return new(page, 0, (top + bottom) / 2, w, bottom - top, "scroll", background: LoadData.sprBgTextKynang);
    }

    /// <summary>Fills the area, and updates the figures when they change. Returns the labels of the lines before them.</summary>
    public static TextInfo[] show(ScrollList area, Char c, bool isOwn, params string[] before)
    {
        PageRows rows = new(area, LABEL, VALUE);
        // Converting a label also appends its row, so this must come before add for the lines to
        // stand above the figures.
        TextInfo[] labels = Array.ConvertAll(before, rows.label);
        add(rows, c, isOwn);
        rows.show("list", c);
        StateWatch.on(area.content, () => stateOf(c), refresh);
        return labels;

        void refresh()
        {
            // This set is never laid out. It repeats the leading labels too, since rewrite pairs
            // old and new rows from the first one on.
            PageRows now = new(area, LABEL, VALUE);
            Array.ForEach(before, label => now.label(label));
            add(now, c, isOwn);
            rows.rewrite(now);
        }
    }

    /// <summary>
    /// Speed is taken in tenths, as the sum works on whole numbers: 5.2 counts as 52, where a plain
    /// cast would hide a change from 5.2 to 5.4.
    /// </summary>
    static int stateOf(Char c) => StateWatch.sum(
        c.pk, c.level, c.classId, c.getHP(), c.maxHP, c.MP, c.maxMP, (int)(10 * c.getSpeed()), c.dame, c.resFire, c.resIce, c.resWind, c.resAm,
        c.dameDown, c.exactly, c.miss, c.STCM, c.khangSTCM, c.fatal, c.reactDame, c.sysUp, c.sysDown,
        c.pNangDong, c.countFinishDay, c.countLoopBoos, c.countPB, c.limitTiemnangso, c.limitKynangso, c.limitPhongLoi, c.limitBangHoa, c.pTinhTu);

    /// <summary>The damage of critical hits is shown only for the hero.</summary>
    static void add(PageRows rows, Char c, bool isOwn)
    {
        addStanding(rows, c);
        addStrength(rows, c, isOwn);
        addCounters(rows, c);
    }

    static void addStanding(PageRows rows, Char c)
    {
        int academy = c.getSys();
        rows.pair(mText.inforMe[1], c.pk);
        rows.pair(mText.inforMe[2], c.level);
        rows.pair(mText.inforMe[3], c.classChar?.name, mUILib.tahoma_7_blue, HIGHLIGHT);
        rows.pair(mText.truong, mText.SYS[academy], mUILib.tahoma_7_blue, HIGHLIGHT);
        // 0 means no element and has its own text. The names in heChar start at 1, so academy 1
        // reads entry 0, while SYS above is indexed directly.
        rows.pair(mText.HE, academy == 0 ? mText.chuaCoHe : mText.heChar[academy - 1], mUILib.tahoma_7_blue, HIGHLIGHT);
    }

    static void addStrength(PageRows rows, Char c, bool isOwn)
    {
        string[] names = mText.inforMe;
        rows.pair(names[5], $"{c.getHP()}/{c.maxHP}");
        rows.pair(names[6], $"{c.MP}/{c.maxMP}");
        rows.pair(names[7], c.getSpeed());
        // The lower bound is the damage less a tenth, rounded down: 105 gives "95-105".
        rows.pair(names[8], $"{c.dame - c.dame / 10}-{c.dame}");
        rows.pair(names[9], c.resFire);
        rows.pair(names[10], c.resIce);
        rows.pair(names[11], c.resWind);
        rows.pair(names[23], c.resAm);
        rows.pair(names[12], c.dameDown);
        rows.pair(names[13], c.exactly);
        rows.pair(names[14], c.miss);
        if (isOwn)
        {
            rows.pair(names[24], $"{c.STCM}%");
            rows.pair(names[25], c.khangSTCM);
        }
        rows.pair(names[15], c.fatal);
        rows.pair(names[16], c.reactDame);
        rows.pair(names[17], c.sysUp);
        rows.pair(names[18], c.sysDown);
    }

    static void addCounters(PageRows rows, Char c)
    {
        // The index picks the label's text; the order of the calls decides the order on the page.
        string[] names = mText.inforMePoint;
        rows.pair(names[0], c.pNangDong);
        rows.pair(names[11], $"{c.countFinishDay}/{DAILY_QUESTS}", color: HIGHLIGHT);
        rows.pair(names[12], mText.count(c.countLoopBoos, mText.COUNT), color: HIGHLIGHT);
        rows.pair(names[16], mText.count(c.countPB, mText.COUNT), color: HIGHLIGHT);
        rows.pair(names[13], c.limitTiemnangso);
        rows.pair(names[14], c.limitKynangso);
        rows.pair(names[18], mText.count(c.limitPhongLoi, mText.COUNT));
        rows.pair(names[19], mText.count(c.limitBangHoa, mText.COUNT));
        rows.pair(names[17], c.pTinhTu);
    }
}
