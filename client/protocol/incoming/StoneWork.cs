/*
 * Applies the smith's answers when an upgrade is taken out of an item, moved to another or used in
 * a promotion. Each handler reads the message, changes the bag items it names, and then tells the
 * popup. Items are looked up by slot and may be null, in which case the item's own change is
 * skipped.
 */
namespace Kessar;

// The smith's work on upgrades: split, moved or promoted. Each answer applies even if its window is closed.
public partial class GlobalMessage
{
    const int PROMOTION_MATERIALS = 15;

    static void itemSplit(Message m)
    {
        // The slot kept with the request comes first; the popup's item is used only if the message
        // has none.
        ItemGame item = m.about is int target ? inBag(target) : TachHPPopupQor.itemSplit;
        List<ItemGame> stones = [];
        for (int n = m.reader().readByte(); n > 0; n--)
        {
            int slot = m.reader().readIndex();
            int templateId = m.reader().readShort();
            ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
            // Both fields of the stone are read by now, so skipping it keeps the next one aligned.
            if (!isKnown(template, "item", templateId)) continue;
            // Each stone takes one slot with quantity 1 and is locked if the split item was.
            stones.Add(new() { typeUI = ItemGame.U_BAG, indexUI = slot, template = template, expires = ItemGame.FOR_EVER, quantity = 1, isLock = item?.isLock == true });
        }

        item?.upgrade = 0;
        item?.clearExpire();
        foreach (ItemGame stone in stones) setBagSlot(stone.indexUI, stone);
        TachHPPopupQor.gI().tachHP();
        // Stones are grouped for display: templates 5, 5 and 6 give two rewards, with numbers 2
        // and 1.
        List<RewardObj> rewards =
            [.. stones.CountBy(stone => stone.template.id).Select(kind => new RewardObj { type = RewardObj.T_ITEM, idReward = kind.Key, number = kind.Value })];
        if (rewards.Count > 0) RewardDialog.gI().init(rewards, mText.nhanDuoc);
    }

    static void upgradeConverted(Message m)
    {
        (ItemGame item, sbyte upgrade)[] pieces = [readPiece(), readPiece()];

        ChuyenHoaPopupQor.gI().resetConvert();
        // A piece whose slot is empty is skipped, and the other is still updated.
        foreach ((ItemGame item, sbyte upgrade) in pieces.Where(piece => piece.item != null))
        {
            (item.upgrade, item.isLock) = (upgrade, true);
            item.clearExpire();
        }
        PopupTopInfo.addInfo(mText.CONVERT_OK, 20, -1);
        ChuyenHoaPopupQor.gI().onConverted();

        (ItemGame, sbyte) readPiece() => (inBag(m.reader().readIndex()), m.reader().readByte());
    }

    static void upgradeTransferred(Message m)
    {
        ItemGame item = inBag(m.reader().readIndex());
        sbyte upgrade = m.reader().readByte();

        noteUpgrade(item, upgrade);
        // This answer holds only a slot and a level, so the flag marks the result as still to be
        // told.
        isOutcomeUntold = true;
        TachHPPopupQor.gI().refresh();
    }

    static void gearPromoted(Message m)
    {
        ItemGame item = inBag(m.reader().readIndex());
        List<int> materials = readSlots(m.reader(), PROMOTION_MATERIALS);

        // Applies to the item alone; the materials are removed even if its slot is empty.
        item?.forgetDetails();
        foreach (int slot in materials) setBagSlot(slot, null);
        TinhLuyenPopupQor.gI().tinhLuyenSuccess();
    }
}
