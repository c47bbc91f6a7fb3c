/*
 * Refines one weapon with scrolls that the player ticks. `take` stores the weapon and requests its
 * details, and `update` repeats the request while they are missing. Once they are known, `rowOf`
 * turns the refinement so far into a row of the static tables, from which `paintRow` derives
 * price, chance and the grade of scroll to list. Ticking a scroll repaints, `lack` compares the
 * ticked quantity with the row, and start sends weapon and scrolls. `trucTinhLuyenSuccess` then
 * clears the choice and shows the result.
 */
using static Kessar.ManagerDataGame;

namespace Kessar;

/// <summary>Refines a weapon with scrolls. Its refinement so far determines price, chance and the grade of the scrolls.</summary>
public class TrucTinhLuyenPopupQor : RefiningPopup
{
    const int COLUMNS = 5, MOST_SCROLLS = 15, LEAST_UPGRADE = 14;

    public static TrucTinhLuyenPopupQor me;

    public static TrucTinhLuyenPopupQor gI() => me ??= new();

    public ItemGame itemUpdate;

    ItemCell cellWeapon;
    MaterialGrid scrolls;
    /// <summary>
    /// The scroll grade of the last painted row, kept to notice when another weapon or level needs
    /// a different one.
    /// </summary>
    int gradeListed;

    /// <summary>
    /// Sums quantities, so one ticked stack of five counts as five scrolls.
    /// </summary>
    int ticked => scrolls.ticked.Sum(scroll => scroll.quantity);

    public bool isOk() => lack == null;

    /// <summary>
    /// Unknown details are tested before the row, because `rowOf` is null in both cases and the
    /// player would be told that the weapon cannot be refined. One satisfied column is enough: with
    /// needs of 4 and 2, two scrolls will do.
    /// </summary>
    protected override string lack =>
        itemUpdate == null ? mText.chuaChonTrangBi
        : !isKnown(itemUpdate) ? mText.xinCho
        : rowOf(itemUpdate) is not { } row ? mText.khongLuyenDuoc
        : NUMBER_TRUC_TINHLUYEN[row].Any(need => need > 0 && need <= ticked) ? null
        : mText.chuaDuTruc;

    /// <summary>The weapon's row in the refining tables; null while its details are unknown, or if it cannot be refined any further.</summary>
    public static int? rowOf(ItemGame weapon)
    {
        if (!isKnown(weapon)) return null;
        ItemOption refined = weapon.options.Find(option => option.optTemplate?.id == ItemOption.REFINED);
        // Without a refinement option only an item that passes `isItemTruc` may begin, at row 0.
        if (refined == null && !weapon.isItemTruc()) return null;
        // The option's value counts from 1 and the tables from 0, so a value of 3 gives row 2. A
        // value of 0 gives -1 and so null, as does a value beyond the table or a table that is not
        // loaded.
        int row = refined == null ? 0 : refined.param - 1;
        return row >= 0 && row < NUMBER_TRUC_TINHLUYEN?.Length ? row : null;
    }

    public void init()
    {
        int hCell = wCellArt - 8, hCellReal = wCellArt, wRect = COLUMNS * hCell;
        open("TrucTinhLuyenPopup", wRect + 36, 220, mText.trucLuyen, y: 5, isPaper: true, isCovered: false);

        float top = hCellReal + 17 - h / 2f;
        cellWeapon = addSlot("equipment", 0, (hCellReal - h) / 2f + 15, hCellReal, () => pickAtOnce(isWeapon, take));
        scrolls = new(frame.body, top, COLUMNS, hCell, clickScroll);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 2, wRect, mUILib.tahoma_7_yellow);
        // `Value` needs a row, which `lack` ensures: the button is made ready only when `rowOf`
        // has found one. A chance of 0 is passed on as hopeless.
        addStart(() => askIfHopeless(PER_TRUC_TINH_LUYEN[rowOf(itemUpdate).Value] == 0, refine));
        addPicker(wRect, hCell);
        refresh();
    }

    /// <summary>Updates the window, which has no item panel but reads the weapon's options.</summary>
    public override void updateItemInfo(ItemGame item) => refresh();

    public override void update()
    {
        // Details are requested again only after the item's own `timeRequest` has passed, not on
        // each update.
        bool isWeaponUnknown = itemUpdate is { hasDetails: false } && GameCanvas.getTime() > itemUpdate.timeRequest;
        if (isWeaponUnknown) MapScr.gI().updateItemInfo(ItemGame.U_BAG, itemUpdate);
        base.update();
    }

    public void trucTinhLuyenSuccess(bool isSuccess)
    {
        // The answer may arrive after the window has closed, and then there is nothing to draw on.
        if (objBg == null) return;
        forget();
        // Ticks are removed before the repaint, or scrolls that remain in the bag would still
        // count for the next weapon.
        MaterialGrid.untickBag();
        refresh();
        Outcome.show(cellWeapon, isSuccess);
    }

    protected override IEnumerable<ItemGame> workpieces => [itemUpdate, .. scrolls.ticked];

    protected override void forget() => itemUpdate = null;

    protected override void paint()
    {
        cellWeapon.show(itemUpdate = kept(itemUpdate));
        if (rowOf(itemUpdate) is { } row) paintRow(row);
        else paintHint();
        start.setReady(isOk());
    }

    void paintHint()
    {
        scrolls.show([]);
        if (itemUpdate == null) notes.add(mText.trucLuyenHint);
        else if (isKnown(itemUpdate)) notes.add(mText.khongLuyenDuoc);
    }

    static bool isKnown(ItemGame weapon) => weapon is { options: not null, hasDetails: true };

    void paintRow(int row)
    {
        sbyte[] needs = NUMBER_TRUC_TINHLUYEN[row];
        // Takes the first grade with a need: needs of 0, 0, 4 and 2 give grade 2. A row without
        // any need gives -1, which is raised to 0.
        int needed = Math.Max(0, Array.FindIndex(needs, need => need > 0));
        // Scrolls of the former grade are cleared first, so that they do not count towards the new
        // row.
        if (needed != gradeListed) scrolls.clear();
        gradeListed = needed;
        scrolls.show([.. inBag(item => item.isQuyenTruc() && item.upgrade == gradeListed).Take(MOST_SCROLLS)]);

        notePrice(PRICE_TRUC_TINH_LUYEN[row]);
        notes.add($"{mText.PERCENT} {PER_TRUC_TINH_LUYEN[row]}%");
        // Read only after `show`, so that the count belongs to the scrolls now listed.
        int count = ticked;
        for (int grade = 0; grade < needs.Length; grade++)
        {
            if (needs[grade] <= 0) continue;
            // The count shown stops at the need: five ticked scrolls against a need of 4 read
            // "4/4".
            count = Math.Min(count, needs[grade]);
            notes.add($"{mText.trucLevel[grade]}{count}/{needs[grade]}");
        }
    }

    void refine() => Service.gI().trucTinhLuyen(itemUpdate, scrolls.items);

    static bool isWeapon(ItemGame item) => item.isItemTruc() || (item.isTypeBody() && item.upgrade >= LEAST_UPGRADE);

    void take(ItemGame weapon)
    {
        itemUpdate = weapon;
        // Ticks made for the previous weapon do not carry over to this one.
        MaterialGrid.untickBag();
        MapScr.gI().updateItemInfo(ItemGame.U_BAG, weapon);
    }

    void clickScroll(ItemGame scroll)
    {
        // The tick is stored on the item itself, so it outlives a repaint and has to be removed
        // with `untickBag`.
        scroll.isSelect = !scroll.isSelect;
        refresh();
    }
}
