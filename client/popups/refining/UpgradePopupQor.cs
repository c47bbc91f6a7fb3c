/*
 * Enhances one piece of equipment with stones and a charm, which are moved out of the bag into two
 * stores, `target` and `materials`. A click in the window goes through `actUpgrade_HanhTrang`,
 * which sorts the item into its store or refuses it, and `paint` redraws from the stores. Start
 * runs a chain of questions, `upGrade`, `warnOfWaste`, `doUpgrade` and `send`, each of which may
 * stop the attempt. The answer arrives in `onEnhanced`, which frees the materials but keeps the
 * target. A lesson may run alongside and follows `phase`.
 */
using Kessar.Engine;
using static Kessar.EnhanceLesson;

namespace Kessar;

/// <summary>Enhancement: stones give a piece of equipment a chance of its next level. Both leave the bag while they are in the window.</summary>
public class UpgradePopupQor : RefiningPopup
{
    const int COLUMNS = 6, MOST_MATERIALS = 18, WASTEFUL_PERCENT = 250, NO_LUCK_LEVEL = 21, NOTICE_SPEED = 15;
    const int LUCK = 0x8F3C17, RISK = 0xD8432F;

    // The values of `MapScr.indexTitle`.
    const int ON_SLOTS = 1, ON_MATERIALS = 2;

    /// <summary>
    /// At this point of the quests `init` starts the lesson by itself.
    /// </summary>
    static readonly (int quest, int step) lessonStep = (12, 1);

    public static UpgradePopupQor me;

    public static UpgradePopupQor gI() => me ??= new();

    /// <summary>The target's slot in the bag, and the materials at the time of the request.</summary>
    public record Request(int target, ItemGame[] materials);

    public static bool isPaintUpGrade => GameCanvas.currentPop is UpgradePopupQor;

    /// <summary>The VIP box is ticked.</summary>
    public static bool isPaintUpGradeGold;

    /// <summary>
    /// Null while the slot is empty. Reading it creates the window object if there is none yet, but
    /// does not open it.
    /// </summary>
    public static ItemGame itemUp => gI().target[0];
    /// <summary>
    /// Holds a null for each free place, so whoever reads it must skip those.
    /// </summary>
    public static ItemGame[] listItemUp => gI().materials.items;

    public readonly TakenItems target, materials;

    /// <summary>The lesson in enhancing is running. May be set before the window opens.</summary>
    public bool istraining;

    ItemCell cellItem, cellResult;
    MaterialGrid stones;
    mTextLib textLucky;
    EnhanceLesson lesson;
    int perLuckyUpgrade, levelShowLucky;

    // The last attempt with this equipment had a charm.
    bool hadCharm;

    /// <summary>
    /// The stores are made with the object and not in `init`, so they can be read while the window
    /// is closed.
    /// </summary>
    UpgradePopupQor() => (target, materials) = (makePlaces(1), makePlaces(MOST_MATERIALS));

    bool hasCharm => listItemUp.Any(isCharm);

    /// <summary>
    /// An open picker outranks the rest; otherwise the first thing still missing decides.
    /// </summary>
    Phase phase => picker.isOpen ? Phase.Picker : itemUp == null ? Phase.Slot : materials.count == 0 ? Phase.Stones : Phase.Start;

    public bool isCanUp() => lack == null;

    /// <summary>
    /// Equipment without sums has reached its highest level, which is why it is told apart from
    /// missing stones. `upGrade` and `warnOfWaste` rely on this order when they use the sums
    /// without a null test.
    /// </summary>
    protected override string lack =>
        itemUp == null ? mText.chuaChonTrangBi
        : EnhanceSums.of(itemUp) == null ? mText.BODY_MAXUPGRADE
        : materials.count == 0 ? lackOfStones
        : null;

    public void init()
    {
        // A second call must not build the window again over the one that is open.
        if (objBg != null) return;
        int hCell = wCellArt - 1 - cellShrink, wRect = COLUMNS * hCell;
        open("UpgradePopup", wRect + 30, hTall, mText.cuongHoa, y: 10);

        float ySlots = (hCell - h) / 2f + 15, top = hCell + 17 - h / 2f;
        cellItem = addSlot("equipment", -hCell, ySlots, hCell, clickCellItem);
        cellResult = addSlot("result", hCell, ySlots, hCell, null);
        mUILib.CreateImage(frame.body, 0, ySlots, hCell - 8, (hCell - 8) / 2f, Resources.Sprite("UI/imgChuyenHoa/sprArrow2"));
        stones = new(frame.body, top, COLUMNS, hCell, clickCell);
        notes = new(frame.body, top + MaterialGrid.ROWS * hCell + 2, wRect);
        addStart(upGrade);
        addHelp();
        addVipBox(() => isPaintUpGradeGold, () => isPaintUpGradeGold = !isPaintUpGradeGold);
        textLucky = Label.middle(frame.body, "", 0, 0, mUILib.TAHOMA_WHITE, LUCK);
        addPicker(wRect, hCell);
        mUILib.setPosition(picker.frame.obj, 0, ySlots + hCell + 30);

        // `|=` keeps a lesson that was requested before the window opened.
        istraining |= Char.itMe().questStep == lessonStep;
        if (istraining) lesson = new(frame, picker, cellItem.obj, stones.obj, start.obj, closePopup);
        // Starts with no luck, which hides the label until the server answers the request at the
        // end of this method.
        receiveLucky(0, NO_LUCK_LEVEL);
        refresh();
        start.setAlpha(UNTOUCHED);
        Service.gI().doRequestPerLuckyUpgrade();
    }

    public override void update()
    {
        base.update();
        if (objBg == null) return;
        showLuck();
        lesson?.show(phase);
    }

    public override void close()
    {
        // The flags are reset only if a window was built. A close without one must not lose an
        // `istraining` set in advance.
        if (objBg != null) isPaintUpGradeGold = istraining = false;
        lesson = null;
        base.close();
    }

    public void receiveLucky(int per, int levelShow)
    {
        (perLuckyUpgrade, levelShowLucky) = (per, levelShow);
        // The values above are stored even without a window; only the label needs one.
        if (objBg == null) return;
        textLucky.setText($"{mText.lucky}{per}%");
        textLucky.setRight(w / 2f - 15, h / 2f - 12);
        showLuck();
    }

    /// <summary>Shows the result. The target stays for the next attempt.</summary>
    public void onEnhanced(bool isSuccess)
    {
        // Stands before the window test, so that the materials are given back even if the player
        // has closed the window meanwhile.
        materials.giveBack();
        if (objBg == null) return;
        MapScr map = MapScr.gI();
        map.left = map.center = null;
        map.updateKeyBuyItemUI();
        refresh();
        Outcome.show(cellItem, isSuccess);
    }

    /// <summary>Shows the panel of the item that the map screen has selected.</summary>
    public void updateCmd()
    {
        if (objBg == null || MapScr.indexMenu != 0) return;
        // The second slot shows the result, so it has a panel only while the target can still
        // rise. With no target the comparison is false.
        bool isOnTarget = MapScr.indexSelect == 0 || (MapScr.indexSelect == 1 && itemUp?.isUpMax() == false);
        ItemGame item = MapScr.indexTitle switch
        {
            ON_SLOTS when isOnTarget => itemUp,
            ON_MATERIALS => MapScr.gI().getItemFocus(ItemGame.U_CUONGHOA),
            _ => null,
        };
        if (item != null) preview(item, actUpgrade_HanhTrang);
    }

    /// <summary>Puts an item of the bag into its place here, or says why not.</summary>
    public void actUpgrade_HanhTrang(ItemGame item)
    {
        // Equipment is sorted out first; what is neither equipment nor material is refused.
        if (item.isTypeBody()) placeTarget(item);
        else if (isMaterial(item)) placeMaterial(item);
        else Prompt.refuse(mText.ONLY_UPGRADE);
    }

    /// <summary>The chosen items need no cleanup here: their stores return them to the bag.</summary>
    protected override void forget() => hadCharm = false;

    protected override void paint()
    {
        EnhanceSums sums = EnhanceSums.of(itemUp);
        cellItem.show(itemUp);
        // The result is the same item drawn one level higher, +8 for a +7. At the highest level
        // the cell stays empty.
        cellResult.show(sums == null ? null : itemUp, itemUp?.upgrade + 1);
        // Chosen materials have left the bag, so they are added to the list again; otherwise they
        // could not be clicked to take them out. Sorting by `indexUI` keeps them in their usual
        // place among the others.
        ItemGame[] offered = [.. inBag(isMaterial).Concat(listItemUp.OfType<ItemGame>()).OrderBy(item => item.indexUI)];
        stones.show(offered, isChosen: item => materials.placeOf(item) >= 0);
        start.setReady(isCanUp());
        createText(sums);
        showLuck();
        // With no material to offer, the lesson could not be followed to its end, so it stops
        // before its next step is shown.
        if (offered.Length == 0) clearTraining();
        lesson?.show(phase);
    }

    static bool isMaterial(ItemGame item) => StoneSums.hasGrade(item) || isCharm(item);

    /// <summary>
    /// Accepts null because it also searches `listItemUp`, which has free places.
    /// </summary>
    static bool isCharm(ItemGame item) => item?.template.type == ItemGame.T_PROTECT;

    static bool isCandidate(ItemGame item) => item.isUpgradable() && item.upgrade < item.getUpMax();

    void createText(EnhanceSums sums)
    {
        if (itemUp == null) notes.add(mText.cuongHoaDes.Take(3));
        else if (sums == null) notes.add(mText.cuongHoaDes[3]);
        else
        {
            notePrice(sums.yen);
            if (isPaintUpGradeGold && sums.gold > 0) notes.addGold(sums.gold);
            addChance(sums.chance(listItemUp, isPaintUpGradeGold));
        }
    }

    // A charm keeps the level if the enhancement fails.
    bool canFall(int percent) => percent < 100 && itemUp.upgrade > 0 && !hasCharm;

    void addChance(int percent) => notes.add($"{mText.PERCENT}: {percent}%", canFall(percent) ? mText.thatBaiTutCap : "", RISK);

    /// <summary>
    /// A null target makes the comparison false, which hides the label.
    /// </summary>
    void showLuck() => textLucky.trans.Active = isPaintUpGradeGold && perLuckyUpgrade > 0 && itemUp?.upgrade >= levelShowLucky;

    void clickCellItem()
    {
        // The lesson would wait for a choice that the empty picker cannot offer.
        if (itemUp == null && inBag(isCandidate).Length == 0) clearTraining();
        pick(isCandidate, actUpgrade_HanhTrang);
    }

    void clickCell(ItemGame stone)
    {
        int place = materials.placeOf(stone);
        if (place >= 0) materials.giveBack(place);
        else actUpgrade_HanhTrang(stone);
        // Needed on both ways, since returning and placing alike change the stores that `paint`
        // reads.
        refresh();
    }

    void placeTarget(ItemGame item)
    {
        if (!item.isUpgradable()) Prompt.refuse(mText.ITEM_NOT_CUONG_HOA);
        else if (!isCandidate(item)) Prompt.refuse(mText.BODY_MAXUPGRADE);
        else if (target.take(item, 0)) hadCharm = false;
    }

    // A second charm replaces the first.
    void placeMaterial(ItemGame item)
    {
        // A charm looks for the place of the charm already there, so it can be swapped even when
        // all 18 places are taken. Everything else, and a first charm, needs a free place, and -1
        // at the end means there is none.
        int place = isCharm(item) ? Array.FindIndex(listItemUp, isCharm) : -1;
        if (place < 0) place = materials.freePlace;
        if (place < 0) Prompt.refuse(mText.DA_FULL);
        else materials.take(item, place);
    }

    void upGrade()
    {
        EnhanceSums sums = EnhanceSums.of(itemUp);
        // Money is checked before any question, so the player does not confirm something that
        // cannot be paid.
        if (!canPay(sums.yen)) InfoMeObj.addOutcome(mText.NOT_ENOUGH_COIN_UPGRADE, NOTICE_SPEED);
        else if (isPaintUpGradeGold && Char.itMe().luong < sums.gold) InfoMeObj.addOutcome(mText.NOT_ENOUGH_GOLD_UPGRADE, NOTICE_SPEED);
        // After a refusal all stays chosen: the player's usual click then takes the charm out instead of putting it in.
        else if (hadCharm && canFall(sums.chance(listItemUp, isPaintUpGradeGold))) ask(Prompt.about(fullNameOf(itemUp), mText.noCharmNow), warnOfWaste);
        else warnOfWaste();
    }

    void warnOfWaste()
    {
        // Computed anew because this method also runs as the answer to a question.
        EnhanceSums sums = EnhanceSums.of(itemUp);
        bool isHopeless = sums.chance(listItemUp, isPaintUpGradeGold) == 0;
        // Coverage of 250 still passes without a word, 251 is wasteful. In the lesson the player
        // is not warned of it.
        bool isWasteful = !istraining && sums.coverage(listItemUp) > WASTEFUL_PERCENT;
        // A hopeless attempt gets only its own question, even if it is wasteful too.
        if (isWasteful && !isHopeless) ask(mText.PERCENT_BIG, doUpgrade);
        else askIfHopeless(isHopeless, doUpgrade);
    }

    void doUpgrade()
    {
        // An item that is locked already loses nothing by the attempt, so the question about
        // locking is left out, as it is in the lesson.
        if (istraining || itemUp.isLock) send();
        else ask(mText.CUONGHOA_TRANG_BI_SE_KHOA, send);
    }

    void send()
    {
        // The lesson ends only here, because the steps before still read `istraining` to leave out
        // questions.
        clearTraining();
        // Recorded before sending, since `onEnhanced` gives the materials back and the charm could
        // no longer be found among them.
        hadCharm = hasCharm;
        Service.gI().upgradeItem(itemUp, listItemUp, isPaintUpGradeGold);
    }

    void clearTraining()
    {
        lesson?.end();
        (lesson, istraining) = (null, false);
    }
}
