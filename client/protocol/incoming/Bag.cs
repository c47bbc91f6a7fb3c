/*
 * Applies the server's changes to the hero's bag, chest, purse and experience. Most handlers read
 * their fields first, then look an item up with inBag and write through countSlot or setBagSlot.
 * An item may be held by a window instead of its slot, so a lookup must cover both places, and a
 * write must end the claims of TakenItems and of the trade. New items are announced in a notice,
 * or collected as text while a trade is open.
 */
namespace Kessar;

// Changes of the bag: items received, used up, worn, bought, sold and stored.
public partial class GlobalMessage
{
    /// <summary>The least gain of experience that is shown in a notice.</summary>
    const long MUCH_EXP = 10_000_000;

    const int LEVEL_RISES = 58;

    /// <summary>The item that the server has in a slot, even if a window has taken it out.</summary>
    internal static ItemGame inBag(int slot) => Char.itMe().listItemBag[slot] ?? TakenItems.find(slot);

    /// <summary>
    /// The way to write a slot: whatever is stored, null included, the item taken out of it and the
    /// amount promised in a trade no longer count. If TakenItems kept its entry, inBag would still
    /// find an item in an emptied slot.
    /// </summary>
    internal static void setBagSlot(int slot, ItemGame item)
    {
        Char.itMe().listItemBag[slot] = item;
        TakenItems.forget(slot);
        TradePopupQor.gI().promised.Remove(slot);
    }

    /// <summary>Sets the quantity in a slot; 0 empties it.</summary>
    static void countSlot(int slot, int quantity)
    {
        ItemGame item = inBag(slot);
        // A difference of zero or less ends here too: 3 minus 5 empties the slot just as 3 minus 3
        // does.
        if (quantity > 0) TakenItems.recount(item, quantity);
        else setBagSlot(slot, null);
    }

    static void expGained(Message m)
    {
        if (m.reader().available() == 0) return;
        long gain = m.reader().readLong();

        Char me = Char.itMe();
        // Taken before setExp, so that the comparison below can notice a change of level.
        int oldLevel = me.level;
        me.expDown = 0;
        setExp(me.exp + gain);
        if (me.level != oldLevel)
        {
            SmallEff.addEffect(LEVEL_RISES, me, 1);
            MySound.playSound(MySound.S_LEVEL_UP, 1);
        }
        // A gain of 0 is not shown once the game data is complete.
        if (gain != 0 || !ManagerDataGame.isComplete) rise(m, me, signed(gain), FlyTextObjMap.EXP);
        if (gain >= MUCH_EXP && GameCanvas.currentPop != ListGiftPopupQor.gI())
            InfoMeObj.addInfo($"{mText.RECEIVE} {GameCanvas.getMoneys(gain)} {mText.EXP}", NOTICE_SPEED);
    }

    static void itemCounted(Message m)
    {
        int slot = m.reader().readIndex();
        int low = m.reader().readUnsignedShort();

        ItemGame item = inBag(slot);
        // For example, 70,000 falls to 69,990, which arrives as 4,454. The difference of -65,546
        // becomes -10 as a short, and 70,000 - 10 is right. This holds while a stack changes by
        // less than 32,768 between two messages.
        int quantity = wholeCount(item.quantity, low);
        // If the trade recognizes the new quantity as its rest, the item returns to its slot and
        // the promise is removed before the quantity is set.
        if (TradePopupQor.gI().isRest(slot, item.quantity, quantity)) setBagSlot(slot, item);
        countSlot(slot, quantity);
    }

    /// <summary>Completes a quantity of which the message has only the low 16 bits: for a large stack, the value nearest to the last one.</summary>
    static int wholeCount(int last, int low) => last > ushort.MaxValue ? last + (short)(low - last) : low;

    static void itemArrived(Message m)
    {
        int slot = m.reader().readIndex();
        if (readItem(m.reader(), ItemGame.U_BAG, slot, _ => false, mayEnd: true) is not { } item) return;

        setBagSlot(slot, item);
        LatHinhPopupQor.gI().onReceived(item, item.quantity);
        bool isShownThere = GameCanvas.currentPop is DiemDanhRewardPopupQor or ListGiftPopupQor or PassBattlePopupQor or AlertPopupQor;
        // During a trade the item is announced even if such a window is open, because its name
        // must join the trade's text.
        if (!MapScr.isShowTrade && isShownThere) return;
        announce(item);
    }

    static void itemMultiplied(Message m)
    {
        int slot = m.reader().readIndex();
        // A message without an amount means one item.
        int amount = m.reader().available() > 0 ? m.reader().readInt() : 1;

        ItemGame item = inBag(slot);
        countSlot(slot, item.quantity + amount);
        LatHinhPopupQor.gI().onReceived(item, amount);
        announce(item);
    }

    /// <summary>Announces an item, after the trade if one is open. A purse is announced by its amount instead.</summary>
    static void announce(ItemGame item)
    {
        if (MapScr.isShowTrade) addTraded(item.template.name);
        else if (item.template.type != ItemGame.T_TUI_TIEN) InfoMeObj.addInfo($"{mText.RECEIVE} {item.template.name}");
    }

    static void addTraded(string what)
    {
        TradePopupQor trade = TradePopupQor.gI();
        // The first name stands alone, and later ones follow after a comma.
        trade.itemNameGiaoDich = string.IsNullOrEmpty(trade.itemNameGiaoDich) ? what : $"{trade.itemNameGiaoDich}, {what}";
    }

    static void bagSlotCleared(Message m)
    {
        int slot = m.reader().readIndex();

        setBagSlot(slot, null);
        MapScr map = MapScr.gI();
        // Elsewhere the commands of the map do not belong to the bag and stay as they are.
        if (!map.isPaintUI() && GameCanvas.currentPop is not BagPopupQor) return;
        map.left = map.center = null;
        BagPopupQor.gI().refreshKeys();
    }

    static void itemWorn(Message m)
    {
        int slot = m.reader().readIndex();

        // For an empty slot the rest of the message stays unread.
        if (inBag(slot) is not { } item) return;
        if (item.template.type == ItemGame.T_TASK_WAIT) InfoDialog.hide();
        // Take it back from the window that may hold it.
        setBagSlot(slot, item);
        // Gets only the slot number, so the item must be back in the bag by now. The figures that
        // readParam takes next follow the slot in the message.
        Char.itMe().useItem(slot);
        Char.itMe().readParam(m, "worn");
        MapScr.gI().setLCR();
    }

    static void itemUsed(Message m)
    {
        int slot = m.reader().readIndex();
        int count = m.reader().readShort();

        ItemGame item = inBag(slot);
        if (item.template.type == ItemGame.T_TASK_WAIT) InfoDialog.hide();
        countSlot(slot, item.quantity - count);
        if (PlayerInfoPopupQor.isPaintInfoMe) MapScr.gI().setLCR();
    }

    /// <summary>
    /// The message has the new balances, not the price: they replace the old ones.
    /// </summary>
    static void itemBought(Message m)
    {
        long xu = m.reader().readLong();
        long yen = m.reader().readLong();
        int luong = m.reader().readInt();

        setPurse(xu);
        (Char.itMe().yen, Char.itMe().luong) = (yen, luong);
        ShopItemPopup.gI().createHanhTrang();
    }

    static void itemSold(Message m)
    {
        int slot = m.reader().readIndex();
        long yen = m.reader().readLong();
        // A count of 0 is taken as one item sold.
        int count = Math.Max((int)m.reader().readUnsignedShort(), 1);

        Char.itMe().yen = yen;
        countSlot(slot, inBag(slot).quantity - count);
        MapScr.gI().left = MapScr.gI().center = null;
        MapScr.gI().updateCommandForUI();
        ShopItemPopup.gI().createHanhTrang();
    }

    static void chestOpened(Message m)
    {
        ReaderQor r = m.reader();
        int coins = r.readInt();
        Out.printLine3($"OPEN_UI_BOX: {coins}");
        ItemGame[] chest = new ItemGame[r.readUnsignedByte()];
        // The chest is filled in a local array and stored only when complete, so a truncated
        // message keeps the old one.
        for (int slot = 0; slot < chest.Length; slot++) chest[slot] = readItem(r, ItemGame.U_RUONG, slot, item => item.isQuyenTruc());

        Char.itMe().xuRuong = coins;
        Char.itMe().listItemChest = chest;
        if (MapScr.isShowBox) ShopItemPopup.gI().refresh(chest);
    }

    static void killsCounted(Message m)
    {
        Char.itMe().countKill = m.reader().readUnsignedShort();
        Char.itMe().countKillMax = m.reader().readUnsignedShort();
    }

    static void itemThrownAway(Message m)
    {
        setBagSlot(m.reader().readIndex(), null);
        MapScr.gI().setLCR();
    }

    static void itemPutOnSale(Message m)
    {
        int slot = m.reader().readIndex();
        long xu = m.reader().readLong();

        setPurse(xu);
        // If neither the bag nor a window has the item, the one chosen for sale is used. The slot
        // to empty is then the item's own, not the one in the message.
        if ((inBag(slot) ?? MapScr.itemSell) is { } item)
        {
            setBagSlot(item.indexUI, null);
            BanVatPhamPopupQor.gI().resetItemSell();
            InfoMeObj.addInfo(mText.SALE_INFO);
        }
    }
}
