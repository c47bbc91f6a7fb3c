/*
 * Promotes one piece of equipment with exactly fifteen pieces of material, taken from the bag
 * without a choice by the player. Each `paint` collects the material, puts it in the grid and then
 * derives the start button and the notes from the grid and `itemUpdate`. A click on start sends
 * both to the server, and `tinhLuyenSuccess` empties the slot and shows the result. `optionsFor`
 * needs no window: it looks up the options for an item type and adapts two of them to the hero's
 * element.
 */
namespace Kessar;

/// <summary>Promotion: equipment of +14 gains two attributes. The window selects the material by itself.</summary>
public class TinhLuyenPopupQor : RefiningPopup
{
    const int COLUMNS = 5, MATERIAL = 846, MATERIALS_NEEDED = 15, LEAST_UPGRADE = 14;
    /// <summary>
    /// These two ids in the table stand for a whole group, which `optionsFor` resolves by element:
    /// for element 4, 88 becomes 147 and 3 becomes 136. Other ids pass unchanged.
    /// </summary>
    const int OPTION_ATTACK = 88, OPTION_RESISTANCE = 3;

    // Rows of the table, by the item's type.
    static readonly int[] rows = [0, 5, 1, 8, 3, 6, 2, 7, 4, 9];

    // Options by the element of the hero's class.
    static readonly int[] attacks = [OPTION_ATTACK, 88, 89, 90, 147], resistances = [OPTION_RESISTANCE, 2, 3, 4, 136];

    public static TinhLuyenPopupQor me;

    public static TinhLuyenPopupQor gI() => me ??= new();

    public ItemGame itemUpdate;

    ItemCell cellItem;
    MaterialGrid materials;

    public bool isOk() => lack == null;

    protected override string lack => itemUpdate == null ? mText.chuaChonTrangBi : lackOfMaterial;

    /// <summary>
    /// The test is for equality, which works because `paint` never lists more than the number
    /// needed. The count is of bag entries, not of their quantities: nine entries give "9/15" after
    /// the name.
    /// </summary>
    string lackOfMaterial => materials.items.Length == MATERIALS_NEEDED
        ? null
        : $"{ManagerDataGame.getItemTemplate(MATERIAL)?.name}: {materials.items.Length}/{MATERIALS_NEEDED}";

    /// <summary>The options that an item of this type may gain.</summary>
    public static IEnumerable<int> optionsFor(int type, int element) =>
        (ManagerDataGame.optTinhLuyen?.ElementAtOrDefault(rows.ElementAtOrDefault(type)) ?? [])
        .Select(id => id switch { OPTION_ATTACK => attacks[element], OPTION_RESISTANCE => resistances[element], _ => id });

    public void init()
    {
        int hCell = wCellArt - 8, hCellReal = wCellArt, wRect = COLUMNS * hCell;
        open("TinhLuyenPopup", wRect + 36, 220, mText.thangCap, y: 5, isPaper: true, isCovered: false);

        float top = hCellReal + 17 - h / 2f;
        cellItem = addSlot("equipment", 0, (hCellReal - h) / 2f + 15, hCellReal, () => pickAtOnce(isCandidate, item => itemUpdate = item));
        materials = new(frame.body, top, COLUMNS, hCell, null);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell, wRect + 16, mUILib.tahoma_7_yellow);
        addStart(() => Service.gI().tinhLuyenUpdate(itemUpdate, materials.items));
        addPicker(wRect, hCell);
        refresh();
    }

    public void tinhLuyenSuccess()
    {
        GameCanvas.showNotice(mText.tinhLuyenThanhCong);
        // The choice is dropped before the repaint, so that the slot is drawn empty, and the
        // result is shown on the finished picture.
        forget();
        refresh();
        Outcome.show(cellItem, isSuccess: true);
    }

    protected override void forget() => itemUpdate = null;

    protected override void paint()
    {
        ItemGame[] listItemDa = [.. inBag(item => item.template.id == MATERIAL).Take(MATERIALS_NEEDED)];
        // The grid must be filled before `isOk` and `lackOfMaterial` are read below, since both
        // count its items.
        materials.show(listItemDa, isChosen: _ => true);
        cellItem.show(itemUpdate = kept(itemUpdate));
        start.setReady(isOk());

        // Missing material is reported even while no equipment is chosen, although `lack` names
        // the equipment first.
        if (lackOfMaterial is { } missing) notes.add(missing);
        notes.add(itemUpdate == null ? mText.thangCapHint : mText.itemThem2ThuocTinh);
        // The element indexes arrays of five, so it has to lie between 0 and 4 when the table
        // holds one of the two group ids.
        if (itemUpdate != null) notes.add(optionsFor(itemUpdate.template.type, Char.itMe().getHe()).Select(lineOf));
    }

    static bool isCandidate(ItemGame item) => item.isTypeBody() && item.upgrade >= LEAST_UPGRADE;

    static string lineOf(int option)
    {
        string name = ManagerDataGame.listItemOPTTemplates.ElementAtOrDefault(option)?.name ?? "";
        return "- " + ItemOption.withoutValue(name).Replace(":", "").Replace("+", "");
    }
}
