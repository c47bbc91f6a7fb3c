/*
 * Shows the bag items that the map screen's current mode can use, and starts the work on the
 * chosen ones. The tray keeps no selection itself: for tempering it lies in LuyenDaPopupQor, for
 * refining and transfer in the stores of TachHPPopupQor. A click changes that state, and the next
 * Step rebuilds the offered items from the bag and updates ticks, start button and hint to match.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Tempering, refining and transfer have no window. Their items are chosen in this strip over the map, by clicks.</summary>
public class ModeTray : Behaviour
{
    const int CELLS = 8, CELL = 30, BORDER = 26, H = 100, ABOVE_KEYS = 30, FONT = mUILib.TAHOMA_WHITE;

    readonly ClickGuard starting = new();
    readonly List<ItemGame> offered = [];
    ItemGrid grid;
    mTextLib hint;
    TextButton start;

    public static bool isNeeded => mode >= 0;

    static bool isTempering => MapScr.isShowLuyenThach;

    // The index of the mode's texts; negative if no tray is needed.
    static int mode => MapScr.mode - MapScr.Mode.Tempering;

    static TachHPPopupQor holder => TachHPPopupQor.gI();

    /// <summary>Creates the tray, which lasts as long as the panel returned.</summary>
    public static UIObject create(DisplayObject parent)
    {
        UIObject root = mUILib.CreatePanel(parent, 0, (GameCanvas.h - H) / 2f - ABOVE_KEYS, 0, 0, "objCloseMode");
        Modal.uncovered(root);
        root.Add<LetterSign>();
        WindowFrame frame = WindowFrame.plain(root, 0, 0, CELLS * CELL + BORDER, H, "ModeTray");
        // The mode serves as an index here, so create may be called only while isNeeded holds.
        frame.addTitle(mText.modeTitles[mode], MapScr.gI().resetButton);

        ModeTray tray = frame.obj.Add(new ModeTray
        {
            grid = new(frame.body, 0, -20, CELLS * CELL, CELL, 0, (_, item) => toggle(item), "materials")
            {
                pitch = CELL, minCells = CELLS, leavesGaps = true, onGap = RefiningPopup.refuseGap,
            },
            hint = Label.middle(frame.body, "", 0, 4, FONT, RefiningNotes.INK),
        });
        tray.start = TextButton.ok(frame.body, 0, H / 2f - 23, mText.BEGIN, tray.begin);
        tray.Step();
        return root;
    }

    protected override void Step()
    {
        // The mode can end while the panel still exists, and a negative mode must not reach
        // modeHints in showHint.
        if (!isNeeded) return;
        ItemGame[] bag = Char.itMe().listItemBag ?? [];
        offered.Clear();
        // A taken item leaves its bag slot empty, so takenFrom looks it up by its old slot. An
        // item taken from slot 7 is thus still offered at the same place in the order, where a
        // second click returns it.
        for (int slot = 0; slot < bag.Length; slot++)
            if ((bag[slot] ?? takenFrom(slot)) is { } item && isOffered(item)) offered.Add(item);
        // Compares with the list just filled, so it must come after the loop.
        if (isTempering) dropSpent();

        grid.refresh(offered);
        grid.tick(isChosen);
        start.setReady(isReady);
        showHint();
    }

    void showHint()
    {
        // Asks to take worn gear off only if the bag offers none.
        bool isGearWorn = !isTempering && !offered.Exists(isGear) && RefiningPopup.isWorn(isOffered);
        string text = isGearWorn ? mText.phaiGoRaTruoc : mText.modeHints[mode];
        if (text != hint.strText) Label.rewrite(hint, text, FONT, CELLS * CELL);
    }

    static bool isGear(ItemGame item) => item.isTypeBody() || item.isTypeMounts();

    static bool isReady => isTempering ? LuyenDaPopupQor.gI().isCanLuyenThach() : holder.target[0] != null && holder.materials.count > 0;

    static bool isOffered(ItemGame item) =>
        isTempering ? item.template.id is TemperMix.STONE_FOR_LOW or TemperMix.STONE_FOR_MID or TemperMix.LOW_AMETHYST or TemperMix.MID_AMETHYST
        : TachHPPopupQor.isForMode(item);

    /// <summary>
    /// Compares the item itself, not just the slot, as another item may have moved into the slot of
    /// a taken one.
    /// </summary>
    static bool isChosen(ItemGame item) => isTempering ? item.isSelectLuyenDa : takenFrom(item.indexUI) == item;

    static ItemGame takenFrom(int slot)
    {
        foreach (ItemGame item in holder.materials.items)
            if (item?.indexUI == slot) return item;
        return holder.target[0]?.indexUI == slot ? holder.target[0] : null;
    }

    void dropSpent()
    {
        foreach (ItemGame item in LuyenDaPopupQor.listItemLuyenDa)
            if (item != null && !offered.Contains(item)) LuyenDaPopupQor.takeOut(item);
    }

    /// <summary>
    /// The left key is cleared last, because the holder's actions end with updateCommandForUI,
    /// which could set it again.
    /// </summary>
    static void toggle(ItemGame item)
    {
        if (item == null) return;
        MapScr.indexSelect = item.indexUI;
        if (isChosen(item)) takeOut(item);
        else if (isTempering) LuyenDaPopupQor.gI().actgetLuyenThachItems();
        else holder.actSplitItemBag(item);
        // The soft keys act on a cursor, which this strip does not have.
        MapScr.gI().left = null;
    }

    /// <summary>
    /// Expects a chosen item: what is not the target is looked up among the materials.
    /// </summary>
    static void takeOut(ItemGame item)
    {
        if (isTempering) LuyenDaPopupQor.takeOut(item);
        else if (item == holder.target[0]) holder.actSplitMoveOut();
        else holder.materials.giveBack(holder.materials.placeOf(item));
    }

    void begin()
    {
        // The refusal repeats the hint on display. It is left out while the guard holds, since the
        // click before may have started the work and used up the items.
        if (isReady) work();
        else if (!starting.isHoldingHere) Prompt.refuse(hint.strText);
        if (UnderWay.request != null) starting.hold();

        static void work()
        {
            if (isTempering) MapScr.gI().doLuyenThach();
            else holder.startMode();
        }
    }
}
