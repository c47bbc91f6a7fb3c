/*
 * Keeps MapScr.taskOrders in step with the server. Each handler finds its entry through
 * placeOfOrder by the kind byte at the start of the message. A replaced order and an ended one
 * both leave through dropOrder, which resets the guidance and the panel before the entry goes.
 */
namespace Kessar;

// Daily, boss and event quests ("orders"): the hero has at most one of each kind.
public partial class GlobalMessage
{
    static void orderTaken(Message m)
    {
        ReaderQor r = m.reader();
        sbyte kind = r.readByte();
        int count = r.readInt();
        int maxCount = r.readInt();
        string name = r.readUTF();
        string description = r.readUTF();
        int killId = r.readUnsignedByte();
        int mapId = r.readUnsignedByte();
        string nameMonster = r.readUTF();

        int place = placeOfOrder(kind);
        if (place >= 0) dropOrder(place);
        else place = MapScr.taskOrders.Count;
        // A repeated kind returns to its old index, so its row in the panel doesn't move; a new
        // kind is inserted at Count, which appends it.
        MapScr.taskOrders.Insert(place, new(kind, count, maxCount, name, description, killId, mapId, nameMonster));
        Char.itMe().callEffTask(NEW_STEP);
    }

    static void orderCounted(Message m)
    {
        int place = placeOfOrder(m.reader().readByte());
        if (place < 0) return;
        TaskOrderGame order = MapScr.taskOrders[place];
        // Without a count in the message the stored one stays, and is still compared with maxCount
        // below.
        if (m.reader().available() > 0) order.count = m.reader().readInt();

        if (order.count != order.maxCount) return;
        Char.itMe().callEffTask(LAST_STEP);
        bool isLeading = MapScr.isClickTaskOrder && MapScr.gI().taskOrder == order;
        if (isLeading) MapScr.gI().clickTask(MapScr.FIRST_ORDER_ROW + place, order);
    }

    static void orderEnded(Message m)
    {
        int place = placeOfOrder(m.reader().readByte());
        if (place >= 0) dropOrder(place);
        Char.itMe().callEffTask(NEW_STEP);
    }

    /// <summary>
    /// FindIndex gives -1 if no order has this kind, so callers test the result before indexing.
    /// </summary>
    static int placeOfOrder(int kind) => MapScr.taskOrders.FindIndex(order => order.taskId == kind);

    /// <summary>Removes an order from the quest panel, and ends its guidance.</summary>
    static void dropOrder(int place)
    {
        MapScr screen = MapScr.gI();
        TaskOrderGame order = MapScr.taskOrders[place];
        if (screen.taskOrder == order)
        {
            if (MapScr.isClickTaskOrder) screen.clearImgAuto();
            screen.taskOrder = null;
        }
        order.clear();
        screen.yHandTask = 0;
        MapScr.taskOrders.RemoveAt(place);
    }
}
