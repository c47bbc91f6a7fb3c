using Kessar.Engine;

namespace Kessar;

/// <summary>
/// What the windows of the smithy share: frame, slots, picker, notes and start button.
/// A window builds these in <c>init</c>, and in <c>paint</c> shows what it holds; it is painted again whenever the bag changes.
/// Chosen items stay in the bag, or move into a store made by <c>makePlaces</c>.
/// </summary>
public abstract class RefiningPopup : MapViewPopup
{
    /// <summary>The alpha of some start captions until something is chosen.</summary>
    protected const float UNTOUCHED = 0.5f;

    const int TALL = 240, LOW = 220, START_UP = 23;

    // Room for a notice at the lower edge of the screen, which may cover the border.
    const int ROOM_BELOW = 7;

    protected int w, h;
    protected WindowFrame frame;
    protected RefiningNotes notes;
    protected TextButton start;
    protected ItemPicker picker;

    /// <summary>The place of the item panel, if the screen has room for it there.</summary>
    protected (float x, float y) placeInfo;

    readonly ClickGuard starting = new();
    readonly List<TakenItems> stores = [];
    (ItemGame item, int quantity, bool isLock)[] painted = [];
    long yenPainted;

    // The item that the panel shows or waits for, and the action of the panel's button.
    ItemGame previewed;
    Action<ItemGame> onChosen, onPicked;

    float xInfo => Math.Min(placeInfo.x, (GameCanvas.w - wPopupInfo) / 2f);

    protected static int wCellArt => (int)mUILib.getWidth(LoadData.sprBgCellIcon[0]);

    /// <summary>On such a screen, the tall windows and their cells shrink.</summary>
    protected static bool isScreenLow => GameCanvas.h * 0.9f < TALL;
    protected static int hTall => isScreenLow ? LOW : TALL;
    protected static int cellShrink => isScreenLow ? 2 : 0;

    /// <summary>The chosen equipment and materials; null for an empty place.</summary>
    protected virtual IEnumerable<ItemGame> workpieces => stores.SelectMany(store => store.items);

    protected float yStart => h / 2f - START_UP;

    /// <summary>Shows the chosen items, and forgets those that have left the bag.</summary>
    protected abstract void paint();

    /// <summary>Forgets the chosen items that have stayed in the bag. The stores return theirs by themselves.</summary>
    protected abstract void forget();

    public void refresh()
    {
        if (objBg == null) return;
        (painted, yenPainted) = (belongings(), Char.itMe().yen);
        notes.clear();
        paint();
    }

    public override void update()
    {
        if (objBg == null || !hasChanged()) return;
        if (previewed != null && !isInBag(previewed)) picker.close();
        refresh();
    }

    public override void close()
    {
        if (objBg != null) MaterialGrid.untickBag();
        forget();
        (previewed, painted) = (null, []);
        base.close();
    }

    public override void updateItemInfo(ItemGame item)
    {
        if (item != previewed) return;
        updateItemInfo(item, xInfo, placeInfo.y, new Call(choose));
    }

    protected void open(string name, int w, int h, string title, float y = 0, bool isPaper = false, bool isCovered = true)
    {
        (this.w, this.h) = (w, h);
        float lowest = (GameCanvas.h - h) / 2f - ROOM_BELOW;
        frame = openWindow(name, w, h, title, leave, Math.Min(y, lowest), isPaper ? LoadData.sprBgPopup : null, isCovered);
        placeInfo = (w / 2f + wPopupInfo / 2f - 40, -15);
        previewed = null;
        MaterialGrid.untickBag();
        reset();
    }

    /// <summary>Ends the selection.</summary>
    public void reset()
    {
        foreach (TakenItems store in stores) store.giveBack();
        forget();
    }

    /// <summary>
    /// Places for items that leave the bag; made once, in the constructor. Closing the window or resetting the map screen puts them back,
    /// and the window is painted again when the server takes or changes one.
    /// </summary>
    protected TakenItems makePlaces(int places)
    {
        TakenItems store = new(places) { onLost = refresh };
        stores.Add(store);
        return store;
    }

    protected ItemCell addSlot(string name, float x, float y, float side, Action onClick, CellLook look = null)
    {
        ItemCell slot = new(frame.body, x, y, side, onClick, look: look);
        slot.obj.Name = name;
        mUILib.CreateImage(slot.obj, 0, 0, side, side, LoadData.sprBgCellIcon[1]);
        return slot;
    }

    protected void addStart(Action work) => start = TextButton.ok(frame.body, 0, yStart, mText.BEGIN, () => begin(work));

    /// <summary>The reason why the work cannot start, such as a missing item; null if it can.</summary>
    protected virtual string lack => null;

    /// <summary>Starts the work, or says what is missing; not at the second click of a double click, after the first has used it up.</summary>
    protected void begin(Action work)
    {
        if (lack is not { } reason) work();
        else if (!starting.isHoldingHere) Prompt.refuse(reason);
        if (UnderWay.request != null) starting.hold();
    }

    /// <summary>Refuses a click where an item was used up: otherwise the work might start without it, e.g. without the last charm.</summary>
    public static void refuseGap() => Prompt.refuse(mText.nothingLeft);

    protected void addHelp() =>
        mUILib.createButton(frame.body, 22 - w / 2f, yStart, Resources.Sprite("UI/imgChuyenHoa/sprGui"), new Call(() => GameCanvas.startOKDlg(mText.HELP_UPGRADE)));

    protected void addVipBox(Func<bool> isOn, Action flip)
    {
        const int INK = 0x8C3313;
        CheckBox.create(frame.body, w / 2f - 22, h / 2f - 24, "VIP", INK, isOn, click, isCaptionLeft: true).obj.Name = "vip";

        void click()
        {
            flip();
            refresh();
        }
    }

    protected void addPicker(float wStrip, float hCell, int minCells = 6, float gap = 0) =>
        picker = new ItemPicker(this, wStrip, hCell, (_, item) => onPicked(item), minCells, gap);

    /// <summary>Opens the picker. A click on a candidate shows it; the panel's button takes it.</summary>
    protected void pick(Func<ItemGame, bool> isCandidate, Action<ItemGame> take)
    {
        onPicked = item => preview(item, take);
        picker.endBefore(xInfo - wPopupInfo / 2f);
        offer(isCandidate);
    }

    /// <summary>Opens the picker. A click on a candidate takes it.</summary>
    protected void pickAtOnce(Func<ItemGame, bool> isCandidate, Action<ItemGame> take)
    {
        onPicked = item => takeAtOnce(item, take);
        offer(isCandidate);
    }

    protected void pickAtOnce(ItemGame[] candidates, Action<ItemGame> take)
    {
        onPicked = item => takeAtOnce(item, take);
        picker.open(candidates);
    }

    protected void preview(ItemGame item, Action<ItemGame> take)
    {
        (previewed, onChosen) = (item, take);
        MapScr.gI().updateItemInfo(ItemGame.U_BAG, item);
    }

    /// <summary>Late details do not reopen the panel.</summary>
    public override bool hideItemInfo()
    {
        previewed = null;
        return base.hideItemInfo();
    }

    /// <summary>Asks before the work. A yes counts only if window and chosen items are unchanged. Tempering has no window.</summary>
    protected void ask(string question, Action onYes)
    {
        UIObject asker = objBg;
        bool isInWindow = asker != null;
        (int, ItemGameTemplate, int)[] before = describe();
        Prompt.confirm(question, yes);

        void yes()
        {
            refresh();
            bool isClosed = isInWindow && asker == null;
            if (!isClosed && describe().SequenceEqual(before)) onYes();
            else GameCanvas.startOKDlg(mText.choiceChanged);
        }

        (int, ItemGameTemplate, int)[] describe() => [.. workpieces.OfType<ItemGame>().Select(item => (item.indexUI, item.template, item.upgrade))];
    }

    /// <summary>Asks before a try that shows 0 %. The server may have its own chances.</summary>
    protected void askIfHopeless(bool isHopeless, Action work)
    {
        if (isHopeless) ask(mText.noChance, work);
        else work();
    }

    protected static string lackOfStones => mText.enhanceLesson[(int)EnhanceLesson.Phase.Stones];

    /// <summary>Asks before an item loses all its upgrades.</summary>
    protected void askToStrip(ItemGame item, string loss, string question, Action onYes) => ask($"{fullNameOf(item)} {loss} {question}", onYes);

    /// <summary>Adds the price in coins, and a note if silver has to make up for missing ones.</summary>
    protected void notePrice(long yen)
    {
        notes.addYen(yen);
        if (Char.itMe().yen < yen) notes.add(mText.cuongHoaDes[0]);
    }

    protected static ItemGame[] inBag(Func<ItemGame, bool> isWanted) => Array.FindAll(bag, item => item != null && isWanted(item));

    /// <summary>Whether a wanted item is worn: the smith does not work on those. Called at every step, so it allocates nothing.</summary>
    public static bool isWorn(Func<ItemGame, bool> isWanted)
    {
        Char hero = Char.itMe();
        return isAny(hero.listItemBody) || isAny(hero.listItemFushion) || isAny(hero.listItemThuNuoi);

        bool isAny(ItemGame[] worn)
        {
            foreach (ItemGame item in worn ?? [])
                if (item != null && isWanted(item)) return true;
            return false;
        }
    }

    protected static bool isInBag(ItemGame item) => Char.itMe().hasInBag(item);

    /// <summary>Null for an item that has left the bag.</summary>
    protected static ItemGame kept(ItemGame item) => isInBag(item) ? item : null;

    /// <summary>Whether coins and silver together cover the price.</summary>
    protected static bool canPay(long price) => Char.itMe().yen + Char.itMe().xu >= price;

    void offer(Func<ItemGame, bool> isCandidate)
    {
        picker.close();
        ItemGame[] candidates = inBag(isCandidate);
        string aboutWorn = isWorn(isCandidate) ? mText.phaiGoRaTruoc : "";
        if (candidates.Length > 0) picker.open(candidates, aboutWorn);
        else Prompt.refuse($"{mText.khongCoPhuHop} {aboutWorn}".TrimEnd());
    }

    void takeAtOnce(ItemGame item, Action<ItemGame> take)
    {
        picker.close();
        take(item);
        refresh();
    }

    void choose()
    {
        ItemGame item = previewed;
        picker.close();
        if (isInBag(item)) onChosen(item);
        refresh();
    }

    static (ItemGame, int, bool) stateOf(ItemGame item) => (item, item?.quantity ?? 0, item?.isLock == true);

    // The items of the bag, then those of the stores.
    (ItemGame, int, bool)[] belongings() => [.. bag.Concat(stores.SelectMany(store => store.items)).Select(stateOf)];

    // Called every tick, so it allocates nothing.
    bool hasChanged()
    {
        int seen = 0;
        if (Char.itMe().yen != yenPainted || differs(bag)) return true;
        foreach (TakenItems store in stores)
            if (differs(store.items)) return true;
        return seen != painted.Length;

        bool differs(ItemGame[] items)
        {
            foreach (ItemGame item in items)
                if (seen == painted.Length || stateOf(item) != painted[seen++]) return true;
            return false;
        }
    }
}
