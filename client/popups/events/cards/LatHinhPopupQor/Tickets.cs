namespace Kessar;

// A draw's answer takes its ticket out of the bag. The server may tell the bag so too, before the answer or right after it.
public partial class LatHinhPopupQor
{
    const int TICKET = 340;

    /// <summary>For so long after an answer a message may still mean its ticket.</summary>
    const int MESSAGE_MS = 2000;

    int ticketsAtPick;

    /// <summary>The stack from which the last answer took a ticket, and when it did.</summary>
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

    /// <summary>The server counts that slot itself. If it means the last draw, its word holds, and the ticket that the answer took comes back first.</summary>
    public void takeBackPayment(int slot)
    {
        bool isRecent = GameCanvas.getTime() - timePaid <= MESSAGE_MS;
        if (stackPaid == null || !isRecent) return;
        int slotPaid = stackPaid.indexUI;
        ItemGame item = GlobalMessage.inBag(slot) ?? (slot == slotPaid ? stackPaid : null);
        if (item?.template.id != TICKET) return;

        // The last ticket of a stack has taken the stack with it.
        if (GlobalMessage.inBag(slotPaid) == null) GlobalMessage.setBagSlot(slotPaid, stackPaid);
        else if (GlobalMessage.inBag(slotPaid) == stackPaid) GlobalMessage.countSlot(slotPaid, stackPaid.quantity + 1);
        stackPaid = null;
    }
}
