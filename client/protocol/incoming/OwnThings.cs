/*
 * Changes single places in the hero's item arrays by an index from the message, and replaces the
 * mount of the hero or another character. An emptied place becomes null, and a look that came from
 * it is set to EMPTY before the figure is refreshed. Pets pass through setPet, while mount builds
 * its parts with readMountPart and then decides whether to get on or off.
 */
namespace Kessar;

// Single slots of bag, body and chest, pets and mounts.
public partial class GlobalMessage
{
    /// <summary>Enlarges the bag, and uses up the item that did it.</summary>
    static void bagWidened(Message m)
    {
        int size = m.reader().readUnsignedByte();
        int usedSlot = m.reader().readIndex();

        // The new size must not be below the old one: CopyTo would throw, with the old bag still
        // in place.
        ItemGame[] bag = new ItemGame[size];
        Char.itMe().listItemBag.CopyTo(bag, 0);
        Char.itMe().listItemBag = bag;
        // Copying from index 0 keeps the slots' numbers, so usedSlot is valid in the new array.
        setBagSlot(usedSlot, null);
        InfoMeObj.addInfo($"{mText.hanhTrangDaDuocMoRong} {mText.count(size, mText.CELL)}");
        BagPopupQor.gI().createHanhTrang();
    }

    static void bodySlotCleared(Message m)
    {
        int slot = m.reader().readIndex();

        Char me = Char.itMe();
        me.listItemBody[slot] = null;
        if (slot == ItemGame.T_AO_CHOANG_NEW) me.aoChoangID = EMPTY;
        me.refreshSpine();
        if (slot == ItemGame.T_THUNUOI) setPet(me, EMPTY, 0, false);
    }

    static void fashionSlotCleared(Message m)
    {
        int slot = m.reader().readIndex();

        Char.itMe().listItemFushion[slot] = null;
        Char.itMe().idFashion[slot] = EMPTY;
        Char.itMe().refreshSpine();
        MapScr.gI().createAvatar();
    }

    static void chestSlotCleared(Message m)
    {
        // If there is no chest list, nothing happens and the index stays unread.
        if (Char.itMe().listItemChest is { } chest) chest[m.reader().readIndex()] = null;
    }

    static void ownPet(Message m)
    {
        int templateId = m.reader().readShort();
        bool isBoss = m.reader().readByte() != 0;

        // Zero and negative ids turn into EMPTY, the value that bodySlotCleared passes when the
        // pet's slot is emptied.
        setPet(Char.itMe(), templateId > 0 ? templateId : EMPTY, PET_ABOVE, isBoss);
    }

    /// <summary>Reads the parts of a mount, and the mount itself in the last slot. They arrive after every kill too: only another mount is mounted.</summary>
    static void mount(Message m)
    {
        const int MOUNT = 4;
        if (person(m.reader().readInt()) is not { } c) return;
        (ItemGameTemplate template, int? stars) old = (c.listItemThuNuoi[MOUNT]?.template, c.listItemThuNuoi[MOUNT]?.sys);
        ItemGame[] parts = new ItemGame[MOUNT + 1];
        // All five parts are read before the character is changed, so a read that throws leaves
        // the old mount.
        for (int slot = 0; slot < parts.Length; slot++) parts[slot] = readMountPart(m.reader(), slot);

        c.listItemThuNuoi = keepWorn(parts, c.listItemThuNuoi);
        ItemGame mount = parts[MOUNT];
        // Same template and same sys, as after a kill, fall through all three cases and change
        // nothing.
        if (mount == null) c.isThuCuoi = false;
        else if (mount.template != old.template) c.getOn();
        else if (mount.sys != old.stars)
        {
            c.cleanThuNuoi();
            MapScr.roarIfTiger(c);
        }
    }

    static ItemGame readMountPart(ReaderQor r, int slot)
    {
        int templateId = r.readShort();
        // An empty place consists of its id alone; reading on would eat the next part's bytes.
        if (templateId == EMPTY) return null;
        // Initializers run from top to bottom, so the order from template to options is the order
        // in the message.
        ItemGame item = new()
        {
            typeUI = ItemGame.U_MON,
            indexUI = slot,
            isLock = true,
            template = ManagerDataGame.getItemTemplate(templateId),
            upgrade = r.readByte(),
            expires = readLife(r),
            sys = r.readByte(),
            options = readOptions(r, r.readByte(), () => r.readShort()),
        };
        // An unknown template is rejected only now, after its fields are consumed, so that the
        // next part starts at the right byte.
        return isKnown(item.template, "item", templateId) ? item : null;
    }
}
