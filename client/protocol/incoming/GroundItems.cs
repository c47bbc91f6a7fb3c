/*
 * Keeps the list of items on the ground, MapScr.listItemMap, in step with the server. Dropped and
 * thrown items are added here under their itemMapID, by which later messages find them again. A
 * pick-up or removal does not take the item out of the list here: it only gives the object a point
 * to go to or calls vanish.
 */
namespace Kessar;

// Items on the ground, and who picks them up.
public partial class GlobalMessage
{
    /// <summary>The one item that is picked up without a notice.</summary>
    const int SILENT_ITEM = 238;

    static ItemInMapObj onGround(int itemMapID) => MapScr.listItemMap.Find(item => item.itemMapID == itemMapID);

    static void itemDropped(Message m)
    {
        int itemMapID = m.reader().readShort();
        int templateId = m.reader().readShort();
        int x = m.reader().readShort();
        int y = m.reader().readShort();
        // The flag may be missing; the value that the constructor has set stays then.
        bool? isNotAuto = m.reader().available() > 0 ? m.reader().readBool() : null;

        if (!isKnownItem(templateId)) return;
        ItemInMapObj item = new(itemMapID, templateId, x, y);
        item.isNotAuto = isNotAuto ?? item.isNotAuto;
        MapScr.listItemMap.Add(item);
    }

    static void itemThrown(Message m)
    {
        int charId = m.reader().readInt();
        int itemMapID = m.reader().readShort();
        int templateId = m.reader().readShort();
        int xEnd = m.reader().readShort();
        int yEnd = m.reader().readShort();

        // A thrown item starts where its thrower stands, so without that character on the map it
        // is not added.
        if (MapScr.getCharInMap(charId) is { } c && isKnownItem(templateId))
            MapScr.listItemMap.Add(new(itemMapID, templateId, c.x, c.y, xEnd, yEnd) { isCastOff = true });
    }

    static void itemPickedByMe(Message m)
    {
        int itemMapID = m.reader().readShort();

        Char me = Char.itMe();
        // The focus is dropped even if the item is not in the list.
        me.itemFocus = null;
        if (onGround(itemMapID) is not { } item) return;
        item.isMePick = true;
        item.setPoint(me.x, me.y - 10);
        bool isTold = item.template.id != SILENT_ITEM;
        if (item.template.type == ItemGame.T_MONEY && m.reader().available() > 0)
        {
            int amount = m.reader().readUnsignedShort();
            // The message contains the gain, not the new balance. It counts for the silent item
            // too, which only lacks the text.
            me.yen += amount;
            if (isTold) InfoMeObj.addInfo($"{mText.RECEIVE} {GameCanvas.getMoneys(amount)} {mText.YEN}");
        }
        if (item.template.type == ItemGame.T_TASK && isTold) InfoMeObj.addInfo($"{mText.RECEIVE} {item.template.name}", 15);
    }

    static void itemPickedByOther(Message m)
    {
        if (m.reader().available() == 0) return;
        int itemMapID = m.reader().readShort();
        int charId = m.reader().readInt();

        if (onGround(itemMapID) is not { } item || MapScr.getCharInMap(charId) is not { } c) return;
        // The item does not get the position of a concealed character, as that would show where
        // the character is.
        if (c.isConcealed)
        {
            item.vanish();
            return;
        }
        item.setPoint(c.x, c.y - 10);
        // With the same x there is no side to turn to.
        if (item.x != c.x) turn(c, item.x);
    }

    static void itemGone(Message m) => onGround(m.reader().readShort())?.vanish();
}
