namespace Kessar;

// Collections: badges, costumes, books and gems.
public partial class GlobalMessage
{
    static void badgeWorn(Message m)
    {
        int charId = m.reader().readInt();
        sbyte badge = m.reader().readByte();

        person(charId)?.setTypeHuyHieu(badge);
    }

    static List<HuyHieuObj> readBadges(ReaderQor r)
    {
        List<HuyHieuObj> badges = [];
        for (int n = r.readByte(); n > 0; n--) badges.Add(new(r.readByte(), r.readInt()));
        return badges;
    }

    static void badgesListed(Message m)
    {
        Char.itMe().listHuyHieu = readBadges(m.reader());
        if (Char.itMe().listHuyHieu.Count > 0) Char.itMe().setTypeHuyHieu(m.reader().readByte());
    }

    static void costumesListed(Message m)
    {
        Char.itMe().indexColectFashion = m.reader().readByte();
        Char.itMe().arrCollectFushion = m.reader().readBytes(m.reader().readByte());
    }

    static void costumeChosen(Message m)
    {
        int charId = m.reader().readInt();
        sbyte entry = m.reader().readByte();

        if (person(charId) is not { } c) return;
        c.indexColectFashion = entry;
        c.refreshSpine();
        if (c != Char.itMe()) return;
        BagPopupQor.gI().createCharTrangBi();
        BagPopupQor.gI().refreshCollectFashion();
        MapScr.gI().createAvatar();
    }

    static void costumeUpgraded(Message m)
    {
        int index = m.reader().readByte();
        sbyte value = m.reader().readByte();

        Char.itMe().arrCollectFushion[index] = value;
        BagPopupQor.gI().refreshCollectFashion();
    }

    static void gemsOfItem(Message m)
    {
        int slot = m.reader().readIndex();
        if (inBag(slot) is not { } item) return;
        List<ItemGame> gems = [];
        for (int n = m.reader().readByte(); n > 0; n--)
        {
            int templateId = m.reader().readShort();
            int exp = m.reader().readInt();
            ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
            if (isKnown(template, "item", templateId))
                gems.Add(new() { template = template, exp = exp, upgrade = ItemGame.getLevelGem(exp) });
        }

        item.listGem = gems;
        ThaoNgocPopupQor.gI().onItemGem();
    }

    static void booksListed(Message m)
    {
        ManagerDataGame.listBookExplore.Clear();
        for (int n = m.reader().readShort(); n > 0; n--) readBook(m.reader());
    }

    /// <summary>Reads the progress of a book entry, and adds a new one to the list.</summary>
    static void readBook(ReaderQor r)
    {
        int templateId = r.readShort();
        sbyte level = r.readByte();
        sbyte unlock = r.readByte();
        short number = r.readShort();

        BookExploreObj book = ManagerDataGame.getBook(templateId);
        if (book == null)
        {
            BookExploreTemplate template = ManagerDataGame.getBookTemplate(templateId);
            if (!isKnown(template, "book", templateId)) return;
            book = new() { template = template };
            ManagerDataGame.listBookExplore.Add(book);
        }
        (book.level, book.unlock, book.number) = (level, unlock, number);
    }
}
