/*
 * Sockets a gem into a piece of clothing, an adornment or a weapon, with ticked stones from the
 * bag deciding the chance. The two static items, the ticks in the stone grid and isGold are the
 * whole state; price, chance and lack are worked out from them at each read. A start goes from
 * askIfHopeless to askToSocket and then doKhamNgoc, which checks the money and sends the request.
 * The server's answer comes back through onKhamNgoc.
 */
namespace Kessar;

/// <summary>Socketing: a gem goes into a piece of equipment, and stones raise the chance.</summary>
public class KhamNgocPopupQor : RefiningPopup
{
    const int COLUMNS = 6, MOST_STONES = 19, LEAST_LEVEL = 10;

    public static KhamNgocPopupQor me;

    public static KhamNgocPopupQor gI() => me ??= new();

    public static ItemGame itemUp, itemNgoc;

    /// <summary>The slots of the bag that a request names.</summary>
    public record Request(int equipment, int gem);

    bool isGold;
    ItemCell cellItem, cellNgoc;
    MaterialGrid stones;

    (int yen, int gold)? price => itemUp != null && itemNgoc != null ? GemSums.socketPrice(itemNgoc) : null;

    /// <summary>
    /// VIP multiplies the stones' worth by 3/2 before the cap. With a need of 1000, a cap of 80 %
    /// and stones worth 700, the chance is 70 %; with VIP 1050 is cut to 800, which gives 80 %.
    /// </summary>
    int chance => GemSums.socketChance(itemNgoc, stones.ticked, isGold);

    public bool isCanUp() => lack == null;

    /// <summary>
    /// The empty slots are tested before the price, because price is also null while either is
    /// empty and would give the wrong reason.
    /// </summary>
    protected override string lack =>
        itemUp == null ? mText.chuaChonTrangBi
        : itemNgoc == null ? mText.chuaChonNgoc
        : price == null ? mText.khongLuyenDuoc
        : stones.ticked.Length == 0 ? lackOfStones
        : null;

    public void init()
    {
        if (GameCanvas.currentPop != null) return;
        int hCell = wCellArt - 1 - cellShrink, wRect = COLUMNS * hCell;
        open("KhamNgocPopup", wRect + 30, hTall, mText.khamNgoc, y: 10);

        CellLook look = CellLook.usual with { glowsAtZero = true };
        float ySlots = (hCell - h) / 2f + 15, top = hCell + 17 - h / 2f;
        cellItem = addSlot("equipment", -hCell, ySlots, hCell, () => pick(takesGems, item => itemUp = item), look);
        cellNgoc = addSlot("gem", hCell, ySlots, hCell, () => pick(item => item.isTypeGem(), gem => itemNgoc = gem), look);
        stones = new(frame.body, top, COLUMNS, hCell, clickCell);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 2, wRect);
        addStart(() => askIfHopeless(chance == 0, askToSocket));
        addVipBox(() => isGold, () => isGold = !isGold);
        addPicker(wRect, hCell);
        refresh();
        start.setAlpha(UNTOUCHED);
    }

    public void onKhamNgoc(bool isSuccess)
    {
        // The ticks go before the redraw, or the stones of the finished attempt would still count
        // as chosen.
        MaterialGrid.untickBag();
        refresh();
        Outcome.show(cellItem, isSuccess);
    }

    protected override IEnumerable<ItemGame> workpieces => [itemUp, itemNgoc, .. stones.ticked];

    protected override void forget() => (itemUp, itemNgoc, isGold) = (null, null, false);

    protected override void paint()
    {
        cellItem.show(itemUp = kept(itemUp));
        cellNgoc.show(itemNgoc = kept(itemNgoc));
        stones.show(inBag(StoneSums.hasGrade));
        start.setReady(isCanUp());
        if (price is not var (yen, gold))
        {
            // No price means an empty slot or a gem that the tables do not cover, so the general
            // help replaces the costs and the chance.
            notes.add(mText.khamNgocDes.Take(3));
            return;
        }
        notePrice(yen);
        if (isGold && gold > 0) notes.addGold(gold);
        notes.add($"{mText.PERCENT}: {chance}%");
    }

    static bool takesGems(ItemGame item) =>
        (item.isTypeClothe() || item.isTypeAdorn() || item.isTypeWeapon()) && item.template.level >= LEAST_LEVEL;

    void clickCell(ItemGame stone)
    {
        // The limit stops only a new tick: with 19 stones chosen, a click on a ticked one still
        // removes it.
        if (!stone.isSelect && stones.ticked.Length >= MOST_STONES) Prompt.refuse(mText.DA_FULL);
        else stone.isSelect = !stone.isSelect;
        refresh();
    }

    void askToSocket() =>
        ask(Prompt.about(fullNameOf(itemNgoc), itemUp.isLock ? mText.banCoMuonKham : mText.banCoChacMuonCuongHoa), doKhamNgoc);

    void doKhamNgoc()
    {
        // The price is worked out again here, after the question, and a null one ends the attempt
        // without a request.
        if (price is not var (yen, gold)) return;
        if (isGold && Char.itMe().luong < gold) InfoMeObj.addOutcome(mText.NOT_ENOUGH_GOLD_UPGRADE);
        else if (!canPay(yen)) InfoMeObj.addOutcome(mText.NOT_ENOUGH_COIN_UPGRADE);
        else Service.gI().khamNgoc(itemUp.indexUI, itemNgoc.indexUI, stones.items, isGold);
    }
}
