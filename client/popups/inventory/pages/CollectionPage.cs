/*
 * Lets the player browse the costumes for the hero's gender, wear them and upgrade them. The
 * choice is kept in window.indexBST, not here, and chosen and isWorn are derived from it on each
 * read. refresh rebuilds the strip and passes the index to select, which sets the buttons and has
 * describe write the text. wear and raise only send requests, so the page shows their effect after
 * the next refresh or select.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Costumes made from pieces: a strip of them, the bonuses of the chosen one, and the buttons that wear or upgrade it.</summary>
public class CollectionPage : Behaviour
{
    const int LOCKED = 0, TOP_LEVEL = 10;

    public readonly IconStrip strip;
    public readonly ButtonPair buttons;

    readonly BagPopupQor window;
    readonly ScrollList text;

    static Char me => Char.itMe();
    /// <summary>
    /// A missing table, or a gender without an entry in it, gives an empty list rather than null.
    /// </summary>
    static CollectFashionTemplate[] entries => MapScr.collectFashionTemplates?.ElementAtOrDefault(me.cgender) ?? [];

    CollectFashionTemplate chosen => entries.ElementAtOrDefault(window.indexBST);
    bool isWorn => me.indexColectFashion == window.indexBST;

    /// <summary>
    /// The stored number is one below the level: -1 means locked, 0 is level 1. A missing array or
    /// an index beyond its end also counts as locked.
    /// </summary>
    static int levelOf(int index) => index < me.arrCollectFushion?.Length ? me.arrCollectFushion[index] + 1 : LOCKED;

    static ItemGameTemplate itemOf(CollectFashionTemplate entry) => entry == null ? null : ManagerDataGame.getItemTemplate(entry.idItem);

    public CollectionPage(BagPopupQor window, UIObject page)
    {
        const float GAP = 2, FOOT = 31, Y_BUTTONS = 15;
        this.window = window;
        float w = window.wRect - 10, h = window.hRect;
        float yStrip = NamePlate.bottom(h) + GAP + IconStrip.H / 2;
        NamePlate.create(page, h, mText.boSuuTap);
        strip = new IconStrip(page, yStrip, w, "rectFashion", select);

        float top = yStrip + IconStrip.H / 2 + 2 * GAP, bottom = h / 2 - FOOT;
        text = new ScrollList(page, 0, (top + bottom) / 2, w, bottom - top, "scrollTextFashionInfo", background: LoadData.sprBgTextKynang);
        buttons = new ButtonPair(page, h / 2 - Y_BUTTONS, () => window.performPopup(BagPopupQor.WEAR_COSTUME, 0), () => window.performPopup(BagPopupQor.RAISE_COSTUME, 0));
        refresh();
    }

    public void refresh()
    {
        // Icons of locked costumes get false as their second value; an unknown item gives a null
        // icon.
        strip.show([.. entries.Select((entry, i) => ((int?)itemOf(entry)?.iconID, levelOf(i) != LOCKED))]);
        // An index without a costume falls back to the first; if the list is empty, select shows a
        // note instead.
        select(chosen == null ? 0 : window.indexBST);
    }

    void select(int index)
    {
        // Set before anything else, since chosen and isWorn below read it.
        window.indexBST = index;
        strip.select(index);
        if (chosen == null)
        {
            buttons.show(null, null);
            text.showNote(mText.chuaCoBoSuuTap);
            return;
        }
        int level = levelOf(index);
        string wear = isWorn ? mText.goRa : mText.suDung;
        // A locked costume cannot be worn, so it gets one button; at level 10 the upgrade button
        // disappears instead.
        if (level == LOCKED) buttons.show(null, mText.moKhoa);
        else buttons.show(wear, level < TOP_LEVEL ? mText.nangCap : null);
        describe(level);
    }

    // A locked costume shows the bonuses of its first level.
    void describe(int level)
    {
        PageRows rows = new(text, Colors.inkHeading, Colors.inkValue);
        rows.title(itemOf(chosen)?.name ?? "");
        rows.paragraph(itemOf(chosen)?.description);
        rows.label(level == LOCKED ? mText.chuaKichHoat : mText.capDo + level);
        // Comes first, so that it is visible without scrolling: the button below spends the pieces at once.
        if (level < TOP_LEVEL) rows.pair(mText.soManhYeuCau, chosen.manhCollect.ElementAtOrDefault(level));
        // Level 0 has no bonuses of its own, hence at least 1.
        addOptions(rows, Math.Max(level, 1));
        if (level is > LOCKED and < TOP_LEVEL)
        {
            rows.label(mText.capDoKeTiep);
            addOptions(rows, level + 1);
        }
        rows.show("listSkillFashion", chosen);
    }

    // The value replaces the last "#" of an option's name.
    void addOptions(PageRows rows, int level)
    {
        // Levels count from 1 and the array from 0: level 3 reads entry 2, and its next level
        // entry 3. The one value serves all options of the costume, and a missing entry counts as
        // 0.
        short value = chosen.upOption.ElementAtOrDefault(level - 1);
        foreach (short option in chosen.option)
        {
            string name = ManagerDataGame.listItemOPTTemplates.ElementAtOrDefault(option)?.name ?? "";
            // With the value 15, "HP +#%" becomes "HP +15%"; a name without the sign is shown
            // unchanged.
            int mark = name.LastIndexOf('#');
            rows.paragraph(mark < 0 ? name : name[..mark] + value + name[(mark + 1)..]);
        }
    }

    /// <summary>
    /// Wearing the costume that is already worn sends -1, which takes it off.
    /// </summary>
    public void wear() => Service.gI().doSelectCollectFashion(isWorn ? -1 : window.indexBST);

    /// <summary>Upgrades the costume. The server checks whether there are enough pieces.</summary>
    public void raise()
    {
        if (chosen == null) return;
        string purpose = levelOf(window.indexBST) == LOCKED ? mText.deMoKhoa : mText.deNangCap;
        // Looks only for the presence of the piece in the bag, not for the number that the level
        // requires.
        if (MapScr.getItemBag(chosen.idManh) != null) Service.gI().doUpgradeCollectFashion(window.indexBST);
        else GameCanvas.startOKDlg(mText.khongDuTien + mText.many(ManagerDataGame.getItemTemplate(chosen.idManh)?.name) + purpose);
    }
}
