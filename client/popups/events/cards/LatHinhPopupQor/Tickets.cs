namespace Kessar;

/// A draw's answer takes its ticket out of the bag. The server may send a message for that too, before the answer or after it.
public partial class LatHinhPopupQor
{
    const int TICKET = 340, NO_SLOT = -1;

    int ticketsAtPick;

    /// Where the last answer took a ticket for which no message has come yet.
    int slotPaid = NO_SLOT;

    public int numPhieuMayMan => Char.itMe().countInBag(template => template.id == TICKET);

    void payTicket()
    {
        bool isPaid = numPhieuMayMan < ticketsAtPick;
        if (!isPaid && Char.itMe().getItemHanhTrang(TICKET) is { } tickets)
        {
            slotPaid = tickets.indexUI;
            GlobalMessage.countSlot(slotPaid, tickets.quantity - 1);
        }
        ticketsAtPick = numPhieuMayMan;
    }

    /// True when what the server uses up in that slot is the ticket that the answer has taken already. It may have been the last.
    public bool settleTicket(int slot, ItemGame item)
    {
        bool isTicket = item == null ? slot == slotPaid : item.template.id == TICKET;
        if (slotPaid == NO_SLOT || !isTicket) return false;
        slotPaid = NO_SLOT;
        return true;
    }
}
