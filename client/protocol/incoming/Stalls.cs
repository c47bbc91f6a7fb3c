/*
 * Reads the stall market's two lists, the owners and the goods of one owner, and shows them. Goods
 * go through readListing, then through keepThing, which carries over items already known, and only
 * then replace MapScr.arrItemStands.
 */
namespace Kessar;

// The stall market's lists.
public partial class GlobalMessage
{
    /// <summary>Id, time, count, an empty seller, price, template and upgrade.</summary>
    const int SHORTEST_LISTING = 19;

    static void stallsNamed(Message m)
    {
        ReaderQor r = m.reader();
        List<string> owners = [];
        for (int left = r.readShort(); left > 0; left--) owners.Add(r.readUTF());

        openWindow(() => GianHangPopupQor.gI().open(owners));
    }

    static void goodsListed(Message m)
    {
        ReaderQor r = m.reader();
        string owner = r.readUTF();
        int tab = r.readByte();
        int count = r.readInt();
        // Checked before the loop, so a false count cannot cause a long run of reads. With 100
        // bytes left, at most 5 listings are accepted.
        if (count < 0 || count > r.available() / SHORTEST_LISTING) throw new InvalidDataException($"{count} listings in {r.available()} bytes");
        List<ItemStandObj> goods = [];
        for (; count > 0; count--)
            if (readListing(r) is { } listing) goods.Add(listing);
        // Must come before arrItemStands is replaced, as keepThing searches the old list.
        goods.ForEach(keepThing);

        GianHangPopupQor market = GianHangPopupQor.gI();
        market.nameDaiLy = owner;
        MapScr.arrItemStands = [.. goods];
        if (market.objBg != null) MapScr.indexMenu = tab;
        market.showGoods();
    }

    // Keeps the item of a listing that was shown before, with its known details.
    static void keepThing(ItemStandObj listing)
    {
        ItemGame sent = listing.item, known = Array.Find(MapScr.arrItemStands ?? [], old => old.item.itemId == sent.itemId)?.item;
        // The same id with another template counts as a different item, and the sent one stays.
        // Otherwise only the quantity is copied to the known item.
        if (known == null || known.template != sent.template) return;
        known.quantity = sent.quantity;
        listing.item = known;
    }

    /// <summary>
    /// Returns null for an unknown template, and the caller leaves that listing out.
    /// </summary>
    internal static ItemStandObj readListing(ReaderQor r)
    {
        ItemGame item = new() { itemId = r.readInt(), typeUI = ItemGame.U_MUA_VAT_PHAM };
        ItemStandObj listing = new() { item = item, timeStart = (int)GameCanvas.getTimeSecond(), timeEnd = r.readInt() };
        item.quantity = r.readUnsignedShort();
        listing.seller = r.readUTF();
        listing.price = r.readInt();
        int templateId = r.readShort();
        item.template = ManagerDataGame.getItemTemplate(templateId);
        item.upgrade = r.readByte();
        if (!isKnown(item.template, "item", templateId)) return null;
        // A gem carries its exp as an extra int, and its level is worked out from that, replacing
        // the upgrade byte.
        if (item.isTypeGem()) item.upgrade = ItemGame.getLevelGem(item.exp = r.readInt());
        return listing;
    }
}
