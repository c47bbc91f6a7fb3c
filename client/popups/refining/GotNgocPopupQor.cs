/*
 * Lets the player pick one gem and pay xu to polish it. The choice lives in itemNgoc, from which
 * price, lack and paint derive what the window shows, so init has to build the cell, notes and
 * button before the first refresh. polish checks the xu, asks, and names the gem to the server by
 * its bag slot.
 */
namespace Kessar;

/// <summary>Polishing: for silver, a gem's drawbacks grow smaller.</summary>
public class GotNgocPopupQor : RefiningPopup
{
    public static GotNgocPopupQor me;

    public static GotNgocPopupQor gI() => me ??= new();

    public ItemGame itemNgoc;

    ItemCell cellNgoc;

    int? price => itemNgoc == null ? null : GemSums.polishPrice(itemNgoc);

    protected override string lack =>
        itemNgoc == null ? mText.chuaChonNgoc
        : price == null ? mText.khongLuyenDuoc
        : null;

    public void init()
    {
        int hCell = wCellArt;
        open("GotNgocPopup", 220, 160, mText.gotNgoc);
        placeInfo = (w / 2f + 50, 0);

        cellNgoc = addSlot("gem", 0, hCell - h / 2f, hCell, () => pick(item => item.isTypeGem(), gem => itemNgoc = gem),
            CellLook.usual with { plusAtZero = true });
        notes = new(frame.body, h / 2f - 30 - 1.5f * hCell, w - 22);
        addStart(polish);
        addPicker(6 * hCell, hCell);
        refresh();
    }

    public void gotNgocSuccess() => Outcome.show(cellNgoc, isSuccess: true);

    /// <summary>Keeps a chat line that is being typed above the window.</summary>
    public override void close() => MapScr.keepLineBox(base.close);

    protected override IEnumerable<ItemGame> workpieces => [itemNgoc];

    protected override void forget() => itemNgoc = null;

    protected override void paint()
    {
        // The kept item is stored first, so that lack and price below judge the same gem as the
        // cell shows.
        cellNgoc.show(itemNgoc = kept(itemNgoc));
        start.setReady(lack == null);
        if (price is { } xu) notes.addXu(xu);
        notes.add(mText.gotNgocKham);
    }

    void polish()
    {
        // A null price makes this comparison false: only a known price above the xu owned is
        // refused here.
        if (Char.itMe().xu < price) Prompt.refuse(mText.KHONG_DU_XU_LUYEN_NGOC);
        else ask(mText.BAN_CO_CHAC_MUON_GOT_NGOC, () => Service.gI().doGotNgoc(itemNgoc.indexUI));
    }
}
