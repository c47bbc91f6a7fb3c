/*
 * Runs the window that splits one upgraded item into stones. A click on the slot opens the picker,
 * actSplitItemBag moves the choice into the target store, and paint calculates the stones to
 * expect. The start button leads through begin to split, which checks the room and asks before it
 * sends the request; tachHP then shows the result. The stores are shared with refining and
 * transfer.
 */
namespace Kessar;

/// <summary>Splitting: a piece of equipment loses its upgrade, and stones come back.</summary>
public partial class TachHPPopupQor : RefiningPopup
{
    const int COLUMNS = 6, MATERIAL_PLACES = 24;

    public static TachHPPopupQor me;

    public static TachHPPopupQor gI() => me ??= new();

    public static bool isOpenTachDa => GameCanvas.currentPop is TachHPPopupQor;
    public static bool isOpenTinhluyen => MapScr.mode == MapScr.Mode.Refining;
    public static bool isOpenDichChuyen => MapScr.mode == MapScr.Mode.Transfer;

    /// <summary>Only the modes without a window have materials.</summary>
    public readonly TakenItems target, materials;

    /// <summary>The stones that the split should give, only for display.</summary>
    ItemGame[] expected = [];

    ItemCell cellItem;
    MaterialGrid stones;

    /// <summary>
    /// The stores are made here and not in init, because makePlaces registers a further store at
    /// each call.
    /// </summary>
    public TachHPPopupQor() => (target, materials) = (makePlaces(1), makePlaces(MATERIAL_PLACES));

    public static ItemGame itemSplit => gI().target[0];
    /// <summary>
    /// While the split window is open these are the previewed stones, not items that the player
    /// holds.
    /// </summary>
    public static ItemGame[] arrItemSplit => isOpenTachDa ? gI().expected : gI().materials.items;

    /// <summary>
    /// False for an empty place too, since a null upgrade is not greater than 0.
    /// </summary>
    static bool canSplit => itemSplit?.upgrade > 0;

    protected override string lack => canSplit ? null : mText.chuaChonDoCuongHoa;

    public void init()
    {
        int hCell = wCellArt - 8, hCellReal = wCellArt, wRect = COLUMNS * hCell;
        open("TachHPPopup", wRect + 26, 220, mText.TITLESPLIT[0], y: 5);
        // Must follow open, which sets a place of its own.
        placeInfo = (w / 2f + wPopupInfo / 2f - 35, -15);

        float top = hCellReal + 17 - h / 2f;
        cellItem = addSlot("equipment", 0, (hCellReal - h) / 2f + 15, hCellReal, () => pick(isUpgraded, actSplitItemBag));
        stones = new(frame.body, top, COLUMNS, hCell, null);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 4, wRect, mUILib.tahoma_7_yellow);
        addStart(split);
        addPicker(wRect, hCell);
        refresh();
    }

    /// <summary>Called when an item has been split. It stays out of the bag, and hidden, until another is chosen or the window closes.</summary>
    public void tachHP()
    {
        // The window is painted before the effect starts, so the slot already shows the new state
        // when it swells.
        MapScr.gI().updateCommandForUI();
        refresh();
        Outcome.show(cellItem, isSuccess: true);
    }

    protected override void forget() => expected = [];

    protected override void paint()
    {
        // Calculated before the grid is shown, and read again by split to check the room.
        expected = canSplit ? [.. StoneSums.split(itemSplit).Select(stoneOf)] : [];
        cellItem.show(canSplit ? itemSplit : null);
        stones.show(expected, places: canSplit ? StoneSums.MOST_SPLIT : 0);
        start.setReady(canSplit);
        notes.add(mText.tachDaDes);
    }

    static bool isUpgraded(ItemGame item) => item.isTypeBody() && item.upgrade > 0;

    static ItemGame stoneOf(int grade) =>
        new() { typeUI = ItemGame.U_BAG, template = ManagerDataGame.getItemTemplate(grade), isLock = itemSplit.isLock, expires = ItemGame.FOR_EVER };

    void split()
    {
        // The chosen item lies in the store, so its own bag slot is empty too and must not count
        // as room. With 5 empty slots, 4 stones fit and 5 are refused.
        int roomBesideItem = bag.Count(item => item == null) - 1;
        if (expected.Length > roomBesideItem) Prompt.refuse(mText.BAG_FULL);
        else askToStrip(itemSplit, mText.seVeCapKhong, mText.CONFIRMSPLIT, () => Service.gI().splitItem(itemSplit));
    }
}
