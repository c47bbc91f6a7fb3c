/*
 * Moves clicked items into the target or material store by the current mode, and sends the
 * refining or transfer request for them. The modes exclude each other through MapScr.mode; with
 * neither on, an item is taken for the split. The updateCmd methods follow the map screen's
 * cursor, setting the left soft key and the item panel.
 */
namespace Kessar;

// The chosen items and the soft keys: of the split, and of refining and transfer, which have no window.
public partial class TachHPPopupQor
{
    const int TRANSFER_STONE = 454, TRANSFER_PLACES = 20, LEAST_TRANSFERRED = 12;
    const int MOST_REFINED = 9;

    /// <summary>Values of the map screen's <c>indexTitle</c>.</summary>
    const int ON_ITEM = 1, ON_MATERIALS = 2;

    static bool isInMode => isOpenTinhluyen || isOpenDichChuyen;

    /// <summary>Whether the current mode can use the item.</summary>
    public static bool isForMode(ItemGame item) => isOpenTinhluyen
        ? item.isTypeBody() || item.isTypeMounts() || TemperMix.isAmethyst(item)
        : item.template.id == TRANSFER_STONE || (item.isTypeBody() && item.upgrade >= LEAST_TRANSFERRED);

    /// <summary>Takes an item of the bag as the one to work on, or as a material.</summary>
    public void actSplitItemBag(ItemGame item)
    {
        // Gear is tested before the count of materials, so a full store does not stop a change of
        // target. Refining takes up to 24 materials, transfer up to 20.
        if (!isInMode)
        {
            if (isUpgraded(item)) target.take(item, 0);
            else Prompt.refuse(mText.ONLY_BODY);
        }
        else if (!isForMode(item)) Prompt.refuse(isOpenTinhluyen ? mText.CAN_NOT_TINHLUYEN : mText.CAN_NOT_DICHCHUYEN);
        else if (item.isTypeBody() || item.isTypeMounts()) takeForMode(item);
        else if (materials.count < (isOpenTinhluyen ? MATERIAL_PLACES : TRANSFER_PLACES)) materials.take(item);
        else GameCanvas.startOKDlg(mText.DA_FULL);
        MapScr.gI().updateCommandForUI();
    }

    public void actSplitMoveOut()
    {
        // The refresh matters only to the split window; without a window it returns at once.
        target.giveBack();
        refresh();
        MapScr.gI().updateCommandForUI();
    }

    public void startMode()
    {
        if (itemSplit == null) return;
        if (isOpenTinhluyen) Service.gI().tinhluyen(itemSplit, materials.items);
        else if (isOpenDichChuyen) startTransfer();
    }

    // The request itself refuses too few stones.
    void startTransfer()
    {
        // Only a full set of 20 stones is worth a question. The answer counts only if the stores
        // still hold the same items, as ask compares them before and after.
        if (materials.count < TRANSFER_PLACES) send();
        else ask(Prompt.about(fullNameOf(itemSplit), mText.CONFIRMTRANSFER), send);

        static void send() => Service.gI().dichchuyen(itemSplit, gI().materials.items);
    }

    public void updateCmdSplit() => updateCmd(leastUpgrade: 1);

    public void updateCmdDichChuyen() => updateCmd(LEAST_TRANSFERRED);

    public void updateCmdTinhLuyen()
    {
        if (MapScr.indexTitle == ON_ITEM) updateCmd(leastUpgrade: 0);
    }

    CommandGame cmdSplitMoveOut => new(mText.boRa, new Call(actSplitMoveOut));

    void takeForMode(ItemGame item)
    {
        // An item without the option gives null, and null >= 9 is false, so it is accepted. At 9
        // it is refused.
        int? refined = item.options?.Find(option => option.optTemplate?.id == ItemOption.REFINED)?.param;
        if (isOpenTinhluyen && refined >= MOST_REFINED) GameCanvas.startOKDlg(mText.MAX_TINHLUYEN);
        else if (target.take(item, 0)) Service.gI().requestItemInfo(item.typeUI, item.indexUI);
    }

    void updateCmd(int leastUpgrade)
    {
        MapScr map = MapScr.gI();
        if (MapScr.indexMenu != 0) return;
        // An index beyond the materials gives null instead of an exception.
        if (MapScr.indexTitle == ON_MATERIALS) map.updateItemInfo(ItemGame.U_BAG, arrItemSplit.ElementAtOrDefault(MapScr.indexSelect));
        if (MapScr.indexTitle != ON_ITEM || itemSplit == null) return;

        // An item below the limit can only be taken out: in transfer, upgrade 11 gets that command
        // alone, while 12 gets the menu that can also start the work.
        map.left = itemSplit.upgrade >= leastUpgrade ? new(mText.select, new Call(actSplitItem)) : cmdSplitMoveOut;
        map.updateItemInfo(ItemGame.U_BAG, itemSplit);
    }

    void actSplitItem()
    {
        List<CommandGame> entries = [cmdSplitMoveOut];
        if (itemSplit != null) entries.Add(new(mText.BEGIN, new Call(startMode)));
        MenuQor.gI().startAt(entries, 0);
    }
}
