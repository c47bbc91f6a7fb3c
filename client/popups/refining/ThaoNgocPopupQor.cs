/*
 * Takes the gems out of one chosen bag item, with the server doing the work. Choosing an item
 * requests its gem list, and until that list is there `lack` gives a waiting text and the start
 * button stays off. `onItemGem` repaints with the gems, a click on start leads through a question
 * and a check of the yen to the request, and `thaoNgoc` shows the success. The chosen item is
 * static state, which each repaint passes through `kept`.
 */
namespace Kessar;

/// <summary>Takes all gems out of a piece of equipment. The server sends which it holds.</summary>
public class ThaoNgocPopupQor : RefiningPopup
{
    const int COLUMNS = 6;

    public static ThaoNgocPopupQor me;

    public static ThaoNgocPopupQor gI() => me ??= new();

    public static ItemGame itemThao;

    ItemCell cellItem;
    MaterialGrid gems;

    long price => GemSums.removalPrice(gems.items);

    /// <summary>
    /// A null gem list means that the answer is still awaited, an empty one that there is nothing
    /// to take out. `Count` may only be read after both null tests.
    /// </summary>
    protected override string lack =>
        itemThao == null ? mText.chuaChonTrangBi
        : itemThao.listGem == null ? mText.xinCho
        : itemThao.listGem.Count == 0 ? mText.khongCoNgoc
        : null;

    public void init()
    {
        int hCell = wCellArt - 8, hCellReal = wCellArt - 4, wRect = COLUMNS * hCell;
        open("ThaoNgocPopup", wRect + 26, 220, mText.tachNgoc, y: 5, isPaper: true);

        float top = hCellReal + 17 - h / 2f;
        cellItem = addSlot("equipment", 0, (hCellReal - h) / 2f + 15, hCellReal,
            () => pick(item => item.isTypeBody(), take), CellLook.usual with { glowsAtZero = true });
        gems = new(frame.body, top, COLUMNS, hCell, null);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 2, wRect);
        addStart(() => ask(mText.BAN_CO_MUON_THAO_NGOC_KO, doThaoNgoc));
        addPicker(COLUMNS * hCellReal, hCellReal);
        refresh();
    }

    public void onItemGem() => refresh();

    /// <summary>Called when this item has lost its gems.</summary>
    public void thaoNgoc(ItemGame item)
    {
        // Another item may have been chosen before the answer came, and that choice then stays.
        if (item == itemThao) forget();
        refresh();
        Outcome.show(cellItem, isSuccess: true);
    }

    protected override IEnumerable<ItemGame> workpieces => [itemThao];

    protected override void forget() => itemThao = null;

    protected override void paint()
    {
        cellItem.show(itemThao = kept(itemThao));
        // The grid is filled before the notes are written, because `price` is summed from the gems
        // it holds.
        gems.show([.. itemThao?.listGem ?? []]);
        start.setReady(lack == null);
        if (gems.items.Length > 0) notes.addYen(price);
        if (itemThao?.listGem is { Count: 0 }) notes.add("- " + mText.khongCoNgoc);
        notes.add(mText.thaoNgocKham);
    }

    static void take(ItemGame item)
    {
        itemThao = item;
        Service.gI().requestItemGem(item.indexUI);
    }

    void doThaoNgoc()
    {
        if (canPay(price)) Service.gI().doThaoNgoc(itemThao.indexUI);
        else Prompt.refuse(mText.KHONG_DU_YEN);
    }
}
