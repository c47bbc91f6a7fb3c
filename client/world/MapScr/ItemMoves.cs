/*
 * Carries out moves between the bag and the cells for conversion and sale, and opens the menus for
 * worn items and stones. A TakenItems object of the popup does each move through take and
 * giveBack. After a conversion move updateCommandForUI must run, because the selected cell may
 * have been filled or emptied and the old key would no longer fit. The server hears of a
 * conversion only in Convert, once all three places are filled.
 */
namespace Kessar;

// The items that soft keys move between the bag and a view's cells, and the small menus that offer it.
public partial class MapScr
{
    /// <summary>The indexes of <c>arrItemConvert</c>.</summary>
    public const int CONVERT_SOURCE = 0, CONVERT_TARGET = 1, CONVERT_STONE = 2;

    const int FIRST_CONVERT_STONE = 269, LAST_CONVERT_STONE = 271;

    static TakenItems converted => ChuyenHoaPopupQor.gI().taken;

    /// <summary>Null for an item that has no part in a conversion.</summary>
    public static int? convertPlaceOf(ItemGame item)
    {
        // Equipment with upgrade 5 becomes the source and with 0 the target, so the player never
        // chooses the place. Ids 269 to 271 go to the stone's place.
        if (item.isTypeBody()) return item.upgrade > 0 ? CONVERT_SOURCE : CONVERT_TARGET;
        return item.template.id is >= FIRST_CONVERT_STONE and <= LAST_CONVERT_STONE ? CONVERT_STONE : null;
    }

    public void convert(int slot)
    {
        // convertPlaceOf should supply the slot, and the bag cell must hold an item;
        // actConvert_HanhTrang checks both.
        converted.take(selectedBagItem, slot);
        updateCommandForUI();
    }

    public void actConvert_HanhTrang()
    {
        if (selectedBagItem is not { } item) return;
        if (convertPlaceOf(item) is { } place) convert(place);
        else GameCanvas.msgdlg.setInfo(mText.ONLY_CONVERT, null, new(mText.CLOSE, CLOSE_DIALOG_AND_KEYS), null);
    }

    public void actConvertLeft()
    {
        if (arrItemConvert.Contains(null)) left = null;
    }

    public void actItemConvertMoveOut() => moveOutOfConvert(indexSelect);

    /// <summary>
    /// The slot is fixed because indexSelect is 0 in the stone's own area and would name the
    /// source.
    /// </summary>
    public void actItemConvertMoveOut2() => moveOutOfConvert(CONVERT_STONE);

    void moveOutOfConvert(int slot)
    {
        // An empty or nonexistent slot is passed over, and just the keys are refreshed.
        if (arrItemConvert.ElementAtOrDefault(slot) != null) converted.giveBack(slot);
        updateCommandForUI();
    }

    /// <summary>The items may have gone back to the bag while the question was open.</summary>
    public void Convert()
    {
        GameCanvas.endDlg();
        // Matches exactly three filled places. If one has been emptied, the question closes and
        // nothing is sent.
        if (arrItemConvert is [{ } source, { } target, { } stone]) Service.gI().doConvertUpgrade(source.indexUI, target.indexUI, stone.indexUI);
    }

    public void openItemSaleUI() => BanVatPhamPopupQor.gI().init();

    public void doBagToStand(int bagCell)
    {
        // The cell number comes from the key, and the item may have left the cell since: then
        // nothing happens.
        if (Char.itMe().listItemBag?.ElementAtOrDefault(bagCell) is not { } item) return;
        if (item.isLock || item.isExpires) GameCanvas.startOKDlg(mText.ONLY_NO_EXPIRE);
        else BanVatPhamPopupQor.gI().taken.take(item, 0);
    }

    public void doStandToBag()
    {
        BanVatPhamPopupQor.gI().taken.giveBack();
        // The key made for the item would otherwise stay until the keys are next updated.
        left = center = null;
    }

    public void doLuyenThach() => LuyenDaPopupQor.gI().temper();

    public void actTrangBiSelect() => MenuQor.gI().startAt([new(mText.MOVETOBAG, TAKE_OFF)], 3);

    public void actUpPearlSelect() => openStoneMenu(STONES_START);

    public void actLuyenThachSelect() => openStoneMenu(TEMPER_START);

    static void openStoneMenu(int idStart)
    {
        List<CommandGame> entries = [new(mText.boRa, STONES_TAKE_OUT)];
        // One item is enough here, since the keys leading to this menu already require two stones
        // or a recipe. A missing list gives null, not true, and leaves just the take-out entry.
        if (LuyenDaPopupQor.listItemLuyenDa?.Any(item => item != null) == true) entries.Add(new(mText.BEGIN, idStart));
        MenuQor.gI().startAt(entries, 0);
    }
}
