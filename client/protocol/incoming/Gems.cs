/*
 * Applies the server's results of work on gems, scrolls and weapons to the hero's purse and bag.
 * Each handler reads its fields before it changes anything, so a read that fails leaves purse and
 * bag as they were. Then it sets the new balances, updates the bag slots, and tells the window
 * that belongs to the work. Two answers depend on what was noted with the request in m.about,
 * since the message itself does not repeat it.
 */
namespace Kessar;

// The smith's work on gems and scrolls. Each answer applies even if its window is closed.
public partial class GlobalMessage
{
    const int BRIEF_NOTICE = 15;

    static void gemSocketed(Message m)
    {
        // The answer names neither the equipment nor the gem; both slots come from the request. If
        // that is missing, only the balances and the stones are applied.
        KhamNgocPopupQor.Request request = m.about as KhamNgocPopupQor.Request;
        bool isSuccess = m.reader().readByte() == 1;
        int luong = m.reader().readInt();
        long xu = m.reader().readLong();
        long yen = m.reader().readLong();
        m.reader().readByte(); // not used
        List<int> stones = readSlots(m.reader(), m.reader().readUnsignedByte());

        Char me = Char.itMe();
        setPurse(xu);
        (me.yen, me.luong) = (yen, luong);
        // The stones are used up whether the work succeeds or fails. The gem leaves the bag only
        // on success.
        foreach (int slot in stones) setBagSlot(slot, null);
        if (request != null)
        {
            ItemGame equipment = inBag(request.equipment);
            equipment?.clearExpire();
            if (isSuccess)
            {
                equipment?.isLock = true;
                setBagSlot(request.gem, null);
            }
        }
        KhamNgocPopupQor.gI().onKhamNgoc(isSuccess);
        InfoMeObj.addOutcome(mText.KHAMNGOC_THANH_CONG[isSuccess ? 0 : 1]);
    }

    static void gemsRemoved(Message m)
    {
        ItemGame item = inBag(m.reader().readIndex());
        List<ItemGame> gems = [];
        for (int n = m.reader().readByte(); n > 0; n--)
        {
            ItemGame gem = readMade(m.reader());
            // The experience is read even for a gem of unknown kind, or the next gem would start
            // at the wrong byte.
            gem.exp = m.reader().readInt();
            // The level is not sent; it follows from the experience.
            gem.upgrade = ItemGame.getLevelGem(gem.exp);
            if (gem.template != null) gems.Add(gem);
        }
        long yen = m.reader().readLong();

        Char.itMe().yen = yen;
        item?.listGem = null;
        item?.clearExpire();
        // The server has chosen a bag slot for each gem, which readMade stored in indexUI.
        foreach (ItemGame gem in gems) setBagSlot(gem.indexUI, gem);
        if (gems.Count > 0) InfoMeObj.addOutcome($"{mText.RECEIVE} {string.Join(", ", gems.Select(gem => gem.template.name))}", BRIEF_NOTICE);
        ThaoNgocPopupQor.gI().thaoNgoc(item);
    }

    static void gemFed(Message m)
    {
        // A missing note counts as not bound. The flag can only bind the fed gem further down,
        // never release it.
        bool isBound = m.about is true;
        int target = m.reader().readIndex();
        int exp = m.reader().readInt();
        long xu = m.reader().readLong();
        long yen = m.reader().readLong();
        List<int> materials = readSlots(m.reader(), m.reader().readUnsignedByte());

        setPurse(xu);
        Char.itMe().yen = yen;
        foreach (int slot in materials) setBagSlot(slot, null);
        if (inBag(target) is { } gem)
        {
            (gem.exp, gem.upgrade) = (exp, ItemGame.getLevelGem(exp));
            gem.isLock |= isBound;
            gem.clearExpire();
            InfoMeObj.addOutcome(mText.LUYEN_NGOC_THANH_CONG + ItemGame.getLevelPer(exp));
        }
        LuyenNgocPopupQor.gI().luyenNgocSuccess();
    }

    static void gemPolished(Message m)
    {
        int slot = m.reader().readIndex();
        long xu = m.reader().readLong();

        setPurse(xu);
        // The new balance holds even if the slot is empty; only the notice and the window need the
        // gem.
        if (inBag(slot) is not { } gem) return;
        gem.clearExpire();
        InfoMeObj.addOutcome(mText.GOT_NGOC_THANH_CONG, BRIEF_NOTICE);
        GotNgocPopupQor.gI().gotNgocSuccess();
    }

    static void scrollMade(Message m)
    {
        ItemGame scroll = readMade(m.reader());
        scroll.isExpires = m.reader().readBool();
        scroll.upgrade = m.reader().readByte();
        long xu = m.reader().readLong();
        long yen = m.reader().readLong();
        int luong = m.reader().readInt();

        Char me = Char.itMe();
        setPurse(xu);
        (me.yen, me.luong) = (yen, luong);
        // The payment has been applied by now, also for a scroll of unknown kind, which gets no
        // slot and no notice.
        if (scroll.template == null) return;
        setBagSlot(scroll.indexUI, scroll);
        // A level beyond the list of names gives null, which adds nothing to the text.
        string success = $"{mText.luyenDaThanhCOng} {scroll.template.name} {mText.levelTruc.ElementAtOrDefault(scroll.upgrade)}";
        GameCanvas.showNotice(success);
        LuyenTrucPopupQor.gI().onLuyenTruc();
    }

    static void weaponRefined(Message m)
    {
        bool isSuccess = m.reader().readBool();
        int slot = m.reader().readIndex();

        // The message contains no new values, so the old details are dropped. After a failure they
        // still hold.
        if (isSuccess) inBag(slot)?.forgetDetails();
        isOutcomeUntold = true;
        TrucTinhLuyenPopupQor.gI().trucTinhLuyenSuccess(isSuccess);
    }

    /// <summary>Reads the first fields of a new item: its slot, its kind, and whether it is bound. An unknown kind has no template.</summary>
    internal static ItemGame readMade(ReaderQor r)
    {
        int slot = r.readIndex();
        int templateId = r.readShort();
        bool isLock = r.readBool();

        ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
        // An unknown kind still returns an object, so that the caller can read the fields that
        // follow. Callers must check the template before they put the item into the bag.
        return new() { typeUI = ItemGame.U_BAG, indexUI = slot, quantity = 1, isLock = isLock, template = isKnown(template, "item", templateId) ? template : null };
    }

    /// <summary>Reads so many bag slots, or as many as the message has. Invalid ones are left out.</summary>
    static List<int> readSlots(ReaderQor r, int count)
    {
        // Invalid slots are read too and removed only at the end, to keep the reader in step. With
        // a bag of 30 places, the bytes 4, 29 and 30 give the slots 4 and 29.
        List<int> slots = [];
        for (; count > 0 && r.available() > 0; count--) slots.Add(r.readUnsignedByte());
        return slots.FindAll(slot => slot < Char.itMe().listItemBag.Length);
    }
}
