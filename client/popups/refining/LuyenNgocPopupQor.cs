/*
 * Feeds ticked gems to one chosen gem, which gains their experience. itemNgoc holds the gem and
 * the ticks in the grid hold the materials; paint leaves the chosen gem out of the grid, so it
 * cannot be fed to itself. A pay button runs doLuyenNgoc, which checks the money and may ask about
 * binding, then warnOfHigher, which may ask about materials of a higher level, and at last send.
 * luyenNgocSuccess clears the ticks and shows the outcome.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Feeding: other gems become the experience of one gem.</summary>
public class LuyenNgocPopupQor : RefiningPopup
{
    const int COLUMNS = 6, GAP = 2, MOST_MATERIALS = 24, IN_YEN = 0, IN_XU = 1;

    public static LuyenNgocPopupQor me;

    public static LuyenNgocPopupQor gI() => me ??= new();

    public ItemGame itemNgoc;

    ItemCell cellNgoc;
    mTextLib textLevelNgoc;
    Gauge bar;
    MaterialGrid materials;
    PayButtons pay;

    public bool isCanLuyenNgoc() => lack == null;

    /// <summary>
    /// One material without an entry in the table makes the whole sum null, and null &gt; 0 is
    /// false, so it blocks the start. The empty choice is tested earlier because its sum is 0 and
    /// would get the same refusal.
    /// </summary>
    protected override string lack =>
        itemNgoc == null ? mText.chuaChonNgoc
        : materials.ticked.Length == 0 ? mText.chuaDanhDauNgoc
        : GemSums.feedingWorth(materials.ticked) > 0 ? null
        : mText.khongLuyenDuoc;

    public void init()
    {
        int hCell = wCellArt - cellShrink, wRect = COLUMNS * (hCell + GAP);
        open("LuyenNgocPopup", wRect + 20, hTall, mText.luyenNgoc, y: isScreenLow ? 10 : 0);
        placeInfo = (w / 2f + 45, 100 - h / 2f);
        modal.onTap(() => hideItemInfo()).setKeys(null, frame.closeButton);

        const int X_SLOT = -50;
        float ySlot = (hCell - h) / 2f + 17, top = hCell + 20 - h / 2f, half = hCell / 2f;
        cellNgoc = addSlot("gem", X_SLOT, ySlot, hCell, clickCellNgoc, CellLook.usual with { showsNumbers = false });
        textLevelNgoc = Label.middle(frame.body, "", X_SLOT + half - 8, ySlot + half - 7, mUILib.NUMBER_YELLOW_SMALL_BORDER);
        bar = new(frame.body, X_SLOT + half + 50, ySlot + half - 6, Resources.Sprite("UI/bag/sprExp0"), Resources.Sprite("UI/bag/sprExp2"));
        materials = new(frame.body, top, COLUMNS, hCell, gem => preview(gem, clickCell), GAP);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 4, wRect);
        pay = new(frame.body, yStart, () => click(IN_YEN), () => click(IN_XU));
        addPicker(wRect, hCell, gap: GAP);
        refresh();
    }

    public void luyenNgocSuccess()
    {
        if (objBg == null) return;
        MaterialGrid.untickBag();
        refresh();
        Outcome.show(cellNgoc, isSuccess: true);
    }

    protected override IEnumerable<ItemGame> workpieces => [itemNgoc, .. materials.ticked];

    protected override void forget() => itemNgoc = null;

    protected override void paint()
    {
        cellNgoc.show(itemNgoc = kept(itemNgoc));
        materials.show(inBag(item => item.isTypeGem() && item != itemNgoc));
        paintLevel();

        // Without a gem the price is null; with a gem but no ticks it is 0.
        long? price = itemNgoc == null ? null : GemSums.feedingPrice(materials.ticked);
        pay.show(price, isCanLuyenNgoc());
        notes.add(mText.luyenNgocKham);
        notes.add(mText.ngocBiTieuHao);
    }

    /// <summary>
    /// If the level needs 500 and 120 are still missing, the bar shows 380/500; a gem beyond the
    /// table shows a full bar. Without a gem both numbers are 0 and the texts empty.
    /// </summary>
    void paintLevel()
    {
        (int have, int need) = itemNgoc == null ? default : GemSums.progress(itemNgoc);
        bar.set(have, need, itemNgoc == null ? "" : $"{have}/{need}");
        textLevelNgoc.setText(itemNgoc == null ? "" : $"{ItemCell.levelOf(itemNgoc)}+");
    }

    void clickCellNgoc()
    {
        // The ticks go before the choice: a ticked gem that became the chosen one would leave the
        // grid with its tick still set. They are lost even if nothing is picked.
        MaterialGrid.untickBag();
        refresh();
        // The table begins at level 1, so its length is the last level with an entry: ten entries
        // admit gems up to level 10.
        pick(item => item.isTypeGem() && ItemCell.levelOf(item) <= ManagerDataGame.GEM_EXP_LUYEN.Length, choose);

        // The materials are all other gems, so that their list changes.
        void choose(ItemGame gem)
        {
            itemNgoc = gem;
            materials.clear();
        }
    }

    void clickCell(ItemGame gem)
    {
        // The limit of 24 stops only new ticks; a ticked gem can still be released.
        if (!gem.isSelect && materials.ticked.Length >= MOST_MATERIALS) Prompt.refuse(mText.DA_FULL);
        else gem.isSelect = !gem.isSelect;
    }

    // When paid in coins, a bound material binds the gem too.
    bool willBind(int typeMoney) => typeMoney == IN_YEN && !itemNgoc.isLock && materials.ticked.Any(gem => gem.isLock);

    void click(int typeMoney)
    {
        // If there was item information to hide, the click only does that and pays nothing.
        if (!hideItemInfo()) begin(() => doLuyenNgoc(typeMoney));
    }

    void doLuyenNgoc(int typeMoney)
    {
        bool isYen = typeMoney == IN_YEN;
        long owned = isYen ? Char.itMe().yen : Char.itMe().xu;

        // The price is the same number in both currencies; only the purse it is compared with
        // differs.
        if (owned < GemSums.feedingPrice(materials.ticked)) Prompt.refuse(isYen ? mText.KHONG_DU_YEN_LUYEN_NGOC : mText.KHONG_DU_XU_LUYEN_NGOC);
        else if (willBind(typeMoney)) ask(mText.NGOC_SAU_LUYEN_SE_BI_KHOA, () => warnOfHigher(typeMoney));
        else warnOfHigher(typeMoney);
    }

    void warnOfHigher(int typeMoney)
    {
        // One material above the gem's own level is enough for the question; equal levels pass
        // without it.
        bool isAnyHigher = materials.ticked.Any(gem => ItemCell.levelOf(gem) > ItemCell.levelOf(itemNgoc));
        if (isAnyHigher) ask(mText.CO_LEVEL_CAO_HON, () => send(typeMoney));
        else send(typeMoney);
    }

    /// <summary>
    /// The request gets every gem of the grid, and isSelect on each tells which are fed.
    /// </summary>
    void send(int typeMoney) => Service.gI().doLuyenNgoc(itemNgoc.indexUI, materials.items, typeMoney, willBind(typeMoney));
}
