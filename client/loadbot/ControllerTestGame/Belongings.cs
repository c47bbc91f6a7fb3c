/*
 * Keeps a bot's record of what it owns in step with the server's messages. Each message is read in
 * the order of its bytes, so a moved read shifts the values after it. Items sit in p.listItemBag
 * at their own indexUI, with null for an empty slot. Arrivals pass through receive and departures
 * through giveAway or itemUsed, which keep hpPotion and mpPotion up to date. doUseHP then picks a
 * potion from that bag.
 */
namespace Kessar;

// The bot's bag, equipment and money.
public partial class ControllerTestGame
{
    const short LOTTERY_TICKET = 340;

    /// <summary>
    /// Reading the index moves the reader on, so call this before reading what follows it; an empty
    /// slot gives null.
    /// </summary>
    ItemGame bagItemOf(Message m) => p.listItemBag[m.reader().readIndex()];

    void countPotions(ItemGame item, int change)
    {
        if (item.template.type == ItemGame.T_HP) hpPotion += change;
        if (item.template.type == ItemGame.T_MP) mpPotion += change;
    }

    /// <summary>Tickets are counted only here.</summary>
    void countGain(ItemGame item, int amount)
    {
        countPotions(item, amount);
        if (item.template.id == LOTTERY_TICKET) numSprinLeft += amount;
    }

    void readBag(ReaderQor r)
    {
        p.listItemBag = new ItemGame[r.readUnsignedByte()];
        // The potion counts start again from zero because receive adds each stack.
        hpPotion = mpPotion = 0;
        for (int slot = 0; slot < p.listItemBag.Length; slot++)
            receive(GlobalMessage.readItem(r, ItemGame.U_BAG, slot, item => item.isTypeMounts() || item.isQuyenTruc()));
    }

    /// <summary>
    /// The slot is read before the item, since C# evaluates arguments from left to right.
    /// </summary>
    void itemArrived(Message m) => receive(GlobalMessage.readItem(m.reader(), ItemGame.U_BAG, m.reader().readIndex(), _ => false, mayEnd: true));

    void receive(ItemGame item)
    {
        if (item == null) return;
        p.listItemBag[item.indexUI] = item;
        countGain(item, item.quantity);
    }

    void itemMultiplied(Message m)
    {
        ItemGame item = bagItemOf(m);
        int amount = m.reader().available() > 0 ? m.reader().readInt() : 1;

        item.quantity += amount;
        countGain(item, amount);
    }

    void giveAway(ItemGame item)
    {
        countPotions(item, -item.quantity);
        p.listItemBag[item.indexUI] = null;
    }

    /// <summary>Counts as one potion, whatever the amount.</summary>
    void itemUsed(Message m)
    {
        ItemGame item = bagItemOf(m);
        int amount = m.reader().available() >= sizeof(short) ? m.reader().readShort() : 1;

        countPotions(item, -1);
        item.quantity -= amount;
        // A stack of 3 less 5 gives -2, which empties the slot just as 0 does.
        if (item.quantity <= 0) p.listItemBag[item.indexUI] = null;
    }

    void itemWorn(Message m)
    {
        ItemGame item = bagItemOf(m);
        if (item.isBodyFashion()) wear(item, p.listItemFushion, item.getIndexUIFashion(), ItemGame.U_BODY_FASHION);
        else if (item.isTypeBody()) wear(item, p.listItemBody, item.template.type, ItemGame.U_BODY);
        else if (item.isTypeMounts()) wear(item, p.listItemThuNuoi, item.template.type - ItemGame.T_MON0, ItemGame.U_MON);
        p.readParam(m, "worn");
    }

    void wear(ItemGame item, ItemGame[] worn, int slot, int typeUI)
    {
        // Must run before indexUI changes: the piece worn until now takes the bag slot that the
        // new one leaves.
        p.putInBag(worn[slot], item.indexUI);
        worn[slot] = item;
        (item.isLock, item.typeUI, item.indexUI) = (true, typeUI, slot);
    }

    void takeOff(Message m, ItemGame[] worn)
    {
        p.readParam(m, "takeOff");
        int slot = m.reader().readIndex();
        int indexBag = m.reader().readIndex();

        p.putInBag(worn[slot], indexBag);
        worn[slot] = null;
    }

    void bagWidened(Message m)
    {
        ItemGame[] bag = new ItemGame[m.reader().readUnsignedByte()];
        // CopyTo throws if the new size is below the old one.
        p.listItemBag.CopyTo(bag, 0);
        p.listItemBag = bag;
        bag[m.reader().readIndex()] = null;
    }

    /// <summary>Only the price matters: the new stone comes in a message of its own.</summary>
    void stonesRefined(Message m, bool isCoin)
    {
        const int outcome = 6;
        ReaderQor r = m.reader();
        r.readBytes(outcome);
        // With isCoin the message holds only xu; otherwise yen comes first, and xu only if bytes
        // are left.
        if (!isCoin) p.yen = r.readLong();
        if (isCoin || r.available() > 0) p.xu = r.readLong();
    }

    void readMoney(ReaderQor r)
    {
        p.xu = r.readLong();
        p.yen = r.readLong();
        p.luong = r.readInt();
    }

    void moneyAndStrength(Message m)
    {
        readMoney(m.reader());
        p.HP = m.reader().readInt();
        p.MP = m.reader().readInt();
    }

    void moveToChest(int amount)
    {
        p.xu -= amount;
        p.xuRuong += amount;
    }

    void itemPutOnSale(Message m)
    {
        // If the slot is empty, the item remembered in itemSell counts as the one put on sale.
        itemSell = bagItemOf(m) ?? itemSell;
        p.xu = m.reader().readLong();
        if (itemSell != null) giveAway(itemSell);
        itemSell = null;
    }

    void goodsListed(Message m)
    {
        ReaderQor r = m.reader();
        r.readUTF(); // whose stall
        MapScr.indexMenu = r.readByte();
        List<ItemStandObj> goods = [];
        for (int n = r.readInt(); n > 0; n--)
            if (GlobalMessage.readListing(r) is { } listing) goods.Add(listing);
        arrItemStands = [.. goods];
    }

    public void requestItemPlayer(Message message)
    {
        ReaderQor r = message.reader();
        ItemGame[] worn = r.readBool() ? currentCharViewInfo.listItemFushion : currentCharViewInfo.listItemBody;
        // The viewed character's item is updated in place, so currentCharViewInfo and this slot
        // must already be filled.
        ItemGame item = worn[r.readIndex()];
        item.expires = r.readInt();
        item.saleCoinLock = r.readInt();
        item.sys = r.readByte();
        item.options = GlobalMessage.readOptions(r, r.readShort(), () => r.readShort());
    }

    public void doUseHP()
    {
        const int healing = 21;
        // With a start at 100 and a length of 10, second 108 leaves 2 and returns; second 109
        // leaves 1 and goes on.
        if (p.getEffByID(healing) is { } effect && effect.timeStart + effect.timeLenght - GameCanvas.getTimeSecond() > 1) return;

        long level = ManagerDataGame.getLevelExp(p.exp)[0];
        // Takes the first fit in bag order, not the strongest; a bag that is still null counts as
        // empty.
        if (Array.Find(p.listItemBag ?? [], item => item?.template.type == ItemGame.T_HP && item.template.level <= level) is { } potion)
            useItem(potion.indexUI);
    }
}
