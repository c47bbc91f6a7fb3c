namespace Kessar;

// Items in the server's lists.
public partial class GlobalMessage
{
    /// <summary>Reads the hero's whole bag, of any size.</summary>
    static void readBag(ReaderQor r)
    {
        ItemGame[] bag = new ItemGame[r.readUnsignedByte()];
        for (int slot = 0; slot < bag.Length; slot++)
            bag[slot] = readItem(r, ItemGame.U_BAG, slot, item => item.isTypeMounts() || item.isQuyenTruc());

        TradePopupQor.gI().onBagSent(bag);
        if (UnderWay.isSortingBag) Char.itMe().timesSorted++;
        else keepKnown(bag);
        Char.itMe().listItemBag = bag;
        TakenItems.takeAnew();
    }

    /// <summary>Keeps the object of each item that is still in its slot, since windows and questions refer to it. Only its details are requested again.</summary>
    static void keepKnown(ItemGame[] bag)
    {
        if (Char.itMe().listItemBag is not { } before) return;
        for (int slot = 0; slot < bag.Length && slot < before.Length; slot++)
        {
            if (bag[slot] is not { } sent || inBag(slot) is not { } known || !sent.isLike(known)) continue;
            (known.isLock, known.isExpires, known.quantity, known.upgrade) = (sent.isLock, sent.isExpires, sent.quantity, sent.upgrade);
            known.forgetDetails();
            known.timeRequest = 0;
            bag[slot] = known;
        }
    }

    /// <summary>
    /// Reads an item of a list; null for an empty slot. Equipment, gems and fashion weapons contain an upgrade, further kinds only in some lists.
    /// If the payload may end before the quantity, that is 1 then. For a single item the quantity may also be 0.
    /// </summary>
    internal static ItemGame readItem(ReaderQor r, int typeUI, int slot, Func<ItemGame, bool> isUpgraded, bool mayEnd = false)
    {
        int templateId = r.readShort();
        if (templateId == EMPTY) return null;

        ItemGame item = new() { typeUI = typeUI, indexUI = slot, template = ManagerDataGame.getItemTemplate(templateId) };
        bool known = isKnown(item.template, "item", templateId);
        item.isLock = r.readBool();
        if (known) readUpgrade(r, item, isUpgraded(item));
        if (known && item.isTypeGem()) item.exp = r.readInt();
        item.isExpires = r.readBool();
        item.quantity = mayEnd && r.available() < sizeof(int) ? 1 : Math.Max(r.readInt(), 1);
        return known ? item : null;
    }

    static void readUpgrade(ReaderQor r, ItemGame item, bool isUpgraded)
    {
        if (isUpgraded || item.isTypeBody() || item.isTypeGem() || item.isTypeVkFashion()) item.upgrade = r.readByte();
        else if (item.isTypeMounts()) item.upgrade = ItemGame.UNTOLD;
    }

    /// <summary>Reads an item's remaining seconds. 0 means that it never expires, not that its details are missing.</summary>
    static int readLife(ReaderQor r) => r.readInt() is not 0 and var seconds ? seconds : ItemGame.FOR_EVER;

    /// <summary>Reads a worn item into its slot. It is always bound, and contains an upgrade and an element.</summary>
    static void readWorn(ReaderQor r, ItemGame[] worn, int typeUI, Func<ItemGameTemplate, int> slotOf)
    {
        int templateId = r.readShort();
        if (templateId == EMPTY) return;
        ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
        int slot = slotOf(template);
        sbyte upgrade = r.readByte();
        sbyte sys = r.readByte();

        if (isKnown(template, "item", templateId) && slot >= 0 && slot < worn.Length)
            worn[slot] = new() { typeUI = typeUI, indexUI = slot, template = template, isLock = true, upgrade = upgrade, sys = sys };
    }

    /// <summary>
    /// Keeps the object of each item that is still worn, as in the bag. A mount stays the same even with other options, and contains its details;
    /// those of other items are requested again.
    /// </summary>
    static ItemGame[] keepWorn(ItemGame[] sent, ItemGame[] before)
    {
        for (int slot = 0; slot < sent.Length; slot++)
        {
            if (sent[slot] is not { } item || before?[slot] is not { } known) continue;
            bool isSame = item.isTypeMounts() ? item.template == known.template : item.isLike(known);
            if (!isSame) continue;
            (known.indexUI, known.upgrade, known.sys) = (item.indexUI, item.upgrade, item.sys);
            (known.expires, known.timeRequest, known.saleCoinLock) = (item.expires, 0, 0);
            known.options = item.options ?? known.options;
            sent[slot] = known;
        }
        return sent;
    }

    /// <summary>Reads the equipment. An item's slot follows from its kind, not from its index in the list.</summary>
    internal static ItemGame[] readBody(ReaderQor r)
    {
        ItemGame[] body = new ItemGame[16];
        for (int i = 0; i < body.Length; i++) readWorn(r, body, ItemGame.U_BODY, template => template?.type ?? EMPTY);
        return body;
    }

    /// <summary>Reads the costumes. The slot of each is a field, or else its index in the list.</summary>
    internal static ItemGame[] readCostumes(ReaderQor r, bool isSlotNamed)
    {
        ItemGame[] costumes = new ItemGame[4];
        for (int i = 0; i < costumes.Length; i++) readWorn(r, costumes, ItemGame.U_BODY_FASHION, _ => isSlotNamed ? r.readByte() : i);
        return costumes;
    }
}
