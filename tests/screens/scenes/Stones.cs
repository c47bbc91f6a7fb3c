/*
 * Opens the smith's windows for splitting, converting, promoting and combining, empty and loaded.
 * openStoneWork gives the hero a known bag and the smith's tables before it runs the action that
 * opens a window. The loaded scenes then pick items by touching named parts of the window, in the
 * order in which a player would. Two scenes fill the slots without such touches: the tray takes
 * items straight from the bag, and the worn scene moves them onto the hero.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] stoneWork =
    [
        new("stones-split-empty", () => openStoneWork(TachHPPopupQor.gI().init)),
        new("stones-split", () => { openStoneWork(TachHPPopupQor.gI().init); chooseFor("equipment", 0); }),
        new("stones-convert-empty", () => openStoneWork(ChuyenHoaPopupQor.gI().init)),
        new("stones-convert", loadConversion),
        new("stones-promote-empty", () => openStoneWork(TinhLuyenPopupQor.gI().init)),
        new("stones-promote", () => { openStoneWork(TinhLuyenPopupQor.gI().init); touch("equipment"); touch("picker", "item0"); }),
        new("stones-promote-picker", openPromotionPicker),
        new("stones-combine-empty", () => openStoneWork(() => LuyenDaPopupQor.gI().openLuyenDa(isXu: true))),
        new("stones-combine", loadCombining),
        new("stones-combine-success", () => { loadCombining(); LuyenDaPopupQor.gI().onCombined(Samples.Item(5).template, true); }) { Steps = 12 },
        new("stones-combine-failure", () => { loadCombining(); LuyenDaPopupQor.gI().onCombined(Samples.Item(4).template, false); }) { Steps = 14 },
        new("stones-tray", () => openStoneWork(openTray)),
        new("stones-worn", () => { openStoneWork(wearAll); touch("equipment"); }),
    ];

    /// <summary>
    /// The order of the items matters, because scenes pick them by position: wearAll wears the
    /// first two, and openTray takes slots 1 and 10. The second number of an item is its level, as
    /// in the promotion picker, which uses item 291 at 14 as well.
    /// </summary>
    static void openStoneWork(Action open)
    {
        Samples.Hero();
        Samples.LoadSmithTables();
        Samples.Carry(
        [
            Samples.Item(291, 14, isLock: true), Samples.Item(96, 7), Samples.Item(98), Samples.Item(269, quantity: 3), Samples.Item(1, quantity: 20),
            Samples.Item(3, isLock: true), .. Samples.Singles(4, 3), Samples.Item(7), .. Samples.Singles(455, 3), .. Samples.Singles(846, 15),
        ]);
        open();
    }

    static void wearAll()
    {
        // The two items are copied to the body before their slots are cleared, so they are never
        // in both places. The window is opened last and finds them only on the hero.
        Char.itMe().listItemBody = [.. Char.itMe().listItemBag.Take(2)];
        Array.Clear(Char.itMe().listItemBag, 0, 2);
        TachHPPopupQor.gI().init();
    }

    static void openPromotionPicker()
    {
        openStoneWork(TinhLuyenPopupQor.gI().init);
        // Adds a worn weapon after the window is open but before the touch that opens the picker,
        // so the picker is built with it in place.
        Char.itMe().listItemBody[ItemGame.T_WEAPON] = Samples.Item(291, 14);
        touch("equipment");
    }

    static void loadConversion()
    {
        openStoneWork(ChuyenHoaPopupQor.gI().init);
        // Source, target and stone are chosen in this order, each by its position in the list
        // offered for that slot.
        chooseFor("source", 1);
        chooseFor("target", 0);
        chooseFor("stone", 0);
    }

    static void loadCombining()
    {
        openStoneWork(() => LuyenDaPopupQor.gI().openLuyenDa(isXu: true));
        // Touches items 1, 2 and 3 of the materials and leaves item 0. The scenes of success and
        // failure go on from here and report the result through onCombined, without a server.
        for (int i = 1; i <= 3; i++) touch("materials", "item" + i);
    }

    static void openTray()
    {
        MapScr.startMode(MapScr.Mode.Refining);
        // The slots are filled through their take methods, without opening the window for
        // splitting.
        TachHPPopupQor.gI().target.take(Char.itMe().listItemBag[1]);
        TachHPPopupQor.gI().materials.take(Char.itMe().listItemBag[10]);
        // Created last, when the mode is started and the slots already hold their items.
        ModeTray.create(GameCanvas.objPopup);
    }
}
