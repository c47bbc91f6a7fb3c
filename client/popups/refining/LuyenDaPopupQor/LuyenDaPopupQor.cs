/*
 * Combines stones of the bag into one of a higher grade, paid in yen or xu. The choice is the
 * static array listItemLuyenDa, where null is a free place, and each chosen item also carries
 * isSelectLuyenDa; putIn and takeOut change both together. paint rebuilds the array from the bag,
 * so it also drops stones that are gone. A pay button goes through begin to startForXu or
 * startForYen and then send, and onCombined clears the choice and shows the result for a while.
 * Tempering shares the array and these helpers.
 */
namespace Kessar;

/// <summary>Combining: several stones become one of a higher grade. They stay in the bag until the server takes them.</summary>
public partial class LuyenDaPopupQor : RefiningPopup
{
    public const int PLACES = 24;

    const int COLUMNS = 6, ROWS = 4, LEAST_STONES = 2, TOP_GRADE = 11, RESULT_TICKS = 80, GAP_TO_RESULT = 12;
    const int INK = 0xA5613E, INK_CHANCE = 0xC9884E;

    public static LuyenDaPopupQor me;

    public static LuyenDaPopupQor gI() => me ??= new();

    /// <summary>The chosen items, also those of tempering; each is marked <c>isSelectLuyenDa</c>.</summary>
    public static ItemGame[] listItemLuyenDa;
    public static bool isPaintUpPearl => GameCanvas.currentPop is LuyenDaPopupQor;
    public static bool isTypeXu;

    ItemGrid grid;
    PayButtons pay;

    /// <summary>The result, shown beside the window where it covers no stone, for <c>ticksOfResult</c> more ticks.</summary>
    ItemCell cellResult;
    int ticksOfResult;

    /// <summary>
    /// FindAll makes a new array, so callers may change listItemLuyenDa while they walk through
    /// this one. Before the first opening the list is null and this is empty.
    /// </summary>
    static ItemGame[] chosen => Array.FindAll(listItemLuyenDa ?? [], item => item != null);

    public bool isCanLuyenDa() => chosen.Length >= LEAST_STONES;

    public void openLuyenDa(bool isXu)
    {
        MapScr.indexMenu = 0;
        isTypeXu = isXu;
        init();
    }

    public void init()
    {
        int hCell = wCellArt - 8, wRect = COLUMNS * hCell, hRect = ROWS * hCell;
        open("LuyenDaPopup", wRect + 26, 210, mText.TITLEUPPEARL[0], y: 10);
        // Each opening starts with a fresh array of 24 free places, which must exist before
        // refresh because paint clears and fills it.
        listItemLuyenDa = new ItemGame[PLACES];

        float top = 15 - h / 2f, yGrid = top + hRect / 2f;
        grid = new ItemGrid(frame.body, 0, yGrid, wRect, hRect, COLUMNS, (_, stone) => clickCell(stone), "materials")
        {
            pitch = hCell, minCells = ROWS * COLUMNS, leavesGaps = true, onGap = refuseGap,
        };
        notes = new(frame.body, top + hRect + 4, wRect);
        pay = new(frame.body, yStart, () => begin(isXu: false), () => begin(isXu: true));
        float sideResult = wCellArt + 10;
        // The centre lies half the cell's own side plus 12 beyond the window's right edge, which
        // leaves a gap of 12 between them.
        cellResult = new(frame.body, (w + sideResult) / 2f + GAP_TO_RESULT, yGrid, sideResult, look: CellLook.usual with { glowsAtZero = true });
        cellResult.obj.Active = false;
        refresh();
    }

    /// <summary>Ends the selection, also in the tray.</summary>
    public void updateList()
    {
        forget();
        refresh();
    }

    public void onCombined(ItemGameTemplate result, bool isSuccess)
    {
        // Without objBg there is no window to show the result in, so the answer is dropped.
        if (objBg == null) return;
        updateList();
        cellResult.show(new() { template = result });
        cellResult.obj.Active = true;
        // A further result during the countdown sets it back to 80, so the newest one gets its
        // full time.
        ticksOfResult = RESULT_TICKS;
        Outcome.show(cellResult, isSuccess);
    }

    public override void update()
    {
        if (objBg == null) return;
        // The first test keeps the counter at 0 once it has run out, so the cell is hidden just
        // once per result.
        if (ticksOfResult > 0 && --ticksOfResult == 0) cellResult.obj.Active = false;
        base.update();
    }

    /// <summary>
    /// A stone with template id 11 refuses the whole choice, and is tested first so that its reason
    /// wins over too few stones.
    /// </summary>
    protected override string lack =>
        chosen.Any(stone => stone.template.id == TOP_GRADE) ? mText.UP_MAX
        : isCanLuyenDa() ? null
        : mText.NOT_ENOUGH_UPPEARL;

    /// <summary>
    /// Pays with the currency last stored in isTypeXu; the pay buttons store theirs just before
    /// they come here.
    /// </summary>
    public void upPearl() => begin(isTypeXu ? startForXu : startForYen);

    /// <summary>Ends the selection.</summary>
    public static void dropChoice()
    {
        foreach (ItemGame item in chosen) takeOut(item);
    }

    public static void takeOut(ItemGame item)
    {
        item.isSelectLuyenDa = false;
        // The place becomes a gap and the others do not move, since tempering keeps its stone at a
        // fixed place. An item that is not in the list only loses its mark.
        if (Array.IndexOf(listItemLuyenDa, item) is >= 0 and var place) listItemLuyenDa[place] = null;
    }

    /// <summary>Handles the soft key on a chosen item, in combining and tempering.</summary>
    public void takeOutFocused()
    {
        if (MapScr.gI().getItemFocus(ItemGame.U_GHEP_NGOC) is { } item) takeOut(item);
        onChoiceChanged();
    }

    /// <summary>Chooses a stone of the bag.</summary>
    public void actUpPearlItems(ItemGame stone)
    {
        if (objBg == null || stone.isSelectLuyenDa || !StoneSums.hasGrade(stone)) return;
        if (freePlace < 0) Prompt.refuse(mText.DA_FULL);
        else putIn(stone, freePlace);
        onChoiceChanged();
    }

    protected override IEnumerable<ItemGame> workpieces => chosen;

    protected override void forget() => dropChoice();

    protected override void paint()
    {
        // The old choice must be copied before the array is cleared, because chosen reads that
        // same array.
        ItemGame[] stones = inBag(StoneSums.hasGrade), before = chosen;
        Array.Clear(listItemLuyenDa);
        // Closes the gaps and puts the choice in the order of the bag: if A, a gap and C were
        // chosen and A has left the bag, C moves to the first place.
        stones.Where(before.Contains).ToArray().CopyTo(listItemLuyenDa, 0);

        grid.refresh(stones);
        // The marks are set before tick reads them. A stone counts as chosen by its place in the
        // old list, whatever its mark said.
        foreach (ItemGame stone in stones) stone.isSelectLuyenDa = before.Contains(stone);
        grid.tick(static stone => stone.isSelectLuyenDa);
        if (isCanLuyenDa()) paintResult();
        else
        {
            pay.show(null, isReady: false);
            foreach (string line in mText.HELPCRYSTAL) notes.add(line, INK);
        }
    }

    /// <summary>
    /// Template ids run one below the grade shown. If combine gives 5, the pictures of ids 4 and 5
    /// are loaded, the result is announced as grade 6, and the line for a chance below 100 % names
    /// grade 5.
    /// </summary>
    void paintResult()
    {
        (int grade, int price, int percent) = StoneSums.combine(chosen);
        // The result shows only for a moment: on a slow line its picture must be requested now.
        for (int outcome = grade - 1; outcome <= grade; outcome++)
            if (ManagerDataGame.getItemTemplate(outcome) is { } stone) ManagerImgSmall.getSpr(stone.iconID);
        pay.show(price, isReady: true);
        notes.add($"{mText.CRYSTALOUT} {grade + 1} {(chosen.Any(stone => stone.isLock) ? mText.khoa : "")}", INK);
        notes.add($"{mText.PERCENT}: ", $"{percent}%", INK_CHANCE, INK);
        if (percent < 100) notes.add(mText.thatBaiDaCap + grade, INK);
        if (Char.itMe().yen < price) notes.add(mText.HELPCRYSTAL[0], INK);
    }

    void clickCell(ItemGame stone)
    {
        if (stone == null) return;
        MapScr.indexSelect = stone.indexUI;
        if (stone.isSelectLuyenDa)
        {
            takeOut(stone);
            onChoiceChanged();
        }
        else actUpPearlItems(stone);
        // The soft keys act on a cursor among the chosen stones, which a click does not move.
        MapScr.gI().left = null;
    }

    void onChoiceChanged()
    {
        refresh();
        MapScr.gI().updateCommandForUI();
    }

    /// <summary>The first free place; -1 if there is none.</summary>
    static int freePlace => Array.IndexOf(listItemLuyenDa, null);

    static void putIn(ItemGame item, int place)
    {
        // Tempering can put a stone where another already lies; the one pushed out must lose its
        // mark, or it would look chosen without being in the list. In combining the place is free.
        listItemLuyenDa[place]?.isSelectLuyenDa = false;
        listItemLuyenDa[place] = item;
        item.isSelectLuyenDa = true;
    }

    /// <summary>
    /// The currency has to be stored first, because upPearl picks the payment by it.
    /// </summary>
    void begin(bool isXu)
    {
        isTypeXu = isXu;
        upPearl();
    }

    void startForXu()
    {
        // With xu, a single bound stone is enough to bring up the warning that the result will be
        // bound.
        if (Char.itMe().xu < StoneSums.combine(chosen).price) Prompt.refuse(mText.KHONG_DU_XU_LUYEN_DA);
        else send(Service.gI().crystalCollect, willBind: chosen.Any(stone => stone.isLock));
    }

    void startForYen()
    {
        // With yen it is the reverse: the warning appears if any stone is still free, and is left
        // out when all are bound already.
        if (!canPay(StoneSums.combine(chosen).price)) Prompt.refuse(mText.KHONG_DU_XU_LUYEN_DA, mText.khong);
        else send(Service.gI().crystalCollectLock, willBind: chosen.Any(stone => !stone.isLock));
    }

    void send(Action<ItemGame[]> request, bool willBind)
    {
        // The request gets the whole array of places, with null in the free ones, as it stands
        // when the question is confirmed.
        if (willBind) ask(mText.DA_SAU_LUYEN_SE_BI_KHOA, () => request(listItemLuyenDa));
        else request(listItemLuyenDa);
    }
}
