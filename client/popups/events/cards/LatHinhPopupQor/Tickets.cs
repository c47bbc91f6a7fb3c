namespace Kessar;

// The reply to a draw takes its ticket out of the bag. The server may also send the new count, before the reply or right after it.
public partial class LatHinhPopupQor
{
    const int TICKET = 340;

    /// <summary>Milliseconds after a reply in which a new count may still be about its ticket.</summary>
    const int MESSAGE_MS = 2000;

    int ticketsAtPick;

    /// <summary>The stack from which the last reply took a ticket, and when.</summary>
    ItemGame stackPaid;
    long timePaid;

    public int numPhieuMayMan => Char.itMe().countInBag(template => template.id == TICKET);

    void payTicket()
    {
        bool isPaid = numPhieuMayMan < ticketsAtPick;
        stackPaid = isPaid ? null : Char.itMe().getItemHanhTrang(TICKET);
        timePaid = GameCanvas.getTime();
        if (stackPaid != null) GlobalMessage.countSlot(stackPaid.indexUI, stackPaid.quantity - 1);
        ticketsAtPick = numPhieuMayMan;
    }

    /// <summary>Called before the server sets a slot's count. If that is about the last draw, puts back the ticket taken by its reply.</summary>
    public void takeBackPayment(int slot)
    {
        bool isRecent = GameCanvas.getTime() - timePaid <= MESSAGE_MS;
        if (stackPaid == null || !isRecent) return;
        int slotPaid = stackPaid.indexUI;
        ItemGame item = GlobalMessage.inBag(slot) ?? (slot == slotPaid ? stackPaid : null);
        if (item?.template.id != TICKET) return;

        // If that ticket was the last one of its stack, the slot is empty.
        if (GlobalMessage.inBag(slotPaid) == null) GlobalMessage.setBagSlot(slotPaid, stackPaid);
        else if (GlobalMessage.inBag(slotPaid) == stackPaid) GlobalMessage.countSlot(slotPaid, stackPaid.quantity + 1);
        stackPaid = null;
    }
}
