/*
 * Shows the smith's windows for enhancing equipment and fashion weapons, from empty to loaded to
 * the shown result. The open methods reset the hero, load the tables and fill the bag before the
 * window's init, and the load methods then go on by touching cells. touch and chooseFor act on the
 * window that is current, so they must come after an open method.
 */
namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// The two result scenes change itemUp.upgrade by one, up or down, before onEnhanced, because
    /// that call is told just whether the attempt succeeded.
    /// </summary>
    static readonly Scene[] enhancing =
    [
        new("enhance-empty", () => openEnhancing()),
        new("enhance", loadEnhancing),
        new("enhance-risk", () => { loadEnhancing(); Char.itMe().yen = 0; touch("materials", "item7"); }),
        new("enhance-success", () => { loadEnhancing(); UpgradePopupQor.itemUp.upgrade++; UpgradePopupQor.gI().onEnhanced(true); }) { Steps = 12 },
        new("enhance-failure", () => { loadEnhancing(); UpgradePopupQor.itemUp.upgrade--; UpgradePopupQor.gI().onEnhanced(false); }) { Steps = 14 },
        new("enhance-lesson-slot", () => openEnhancing(isLesson: true)),
        new("enhance-lesson-picker", () => { openEnhancing(isLesson: true); touch("equipment"); touch("picker", "item1"); UpgradePopupQor.gI().update(); }),
        new("enhance-lesson-stones", () => { openEnhancing(isLesson: true); chooseFor("equipment", 1); }),
        new("enhance-lesson-start", () => { openEnhancing(isLesson: true); chooseFor("equipment", 1); touch("materials", "item1"); }),
        new("enhance-fashion-empty", openFashionWeapon),
        new("enhance-fashion", loadFashionWeapon),
    ];

    static void openEnhancing(bool isLesson = false)
    {
        Samples.Hero();
        Samples.LoadSmithTables();
        // Scenes pick items by position, as in chooseFor("equipment", 0), so adding or reordering
        // items here can change what they pick.
        Samples.Carry(Samples.Item(291, 8), Samples.Item(199), Samples.Item(211, 13, isLock: true), Samples.Item(0, quantity: 20), Samples.Item(1),
            Samples.Item(2, quantity: 3, isLock: true), Samples.Item(3), Samples.Item(4), Samples.Item(5, quantity: 2), Samples.Item(7), Samples.Item(248));
        // The popup is shared, so the flag is written on every opening, also when false; otherwise
        // a lesson would carry over to the next scene. It is set before init so that init can see
        // it.
        UpgradePopupQor.gI().istraining = isLesson;
        UpgradePopupQor.gI().init();
    }

    static void loadEnhancing()
    {
        openEnhancing();
        chooseFor("equipment", 0);
        // The numbers are positions of cells in the grid, not item ids: 4 touches "item4".
        foreach (int stone in new[] { 4, 5, 7 }) touch("materials", "item" + stone);
        touch("vip");
        UpgradePopupQor.gI().receiveLucky(10, 8);
    }

    static void openFashionWeapon()
    {
        Samples.Hero();
        Samples.LoadSmithTables();
        Samples.Carry(Samples.Item(967, 4), Samples.Item(970, isLock: true), Samples.Item(975, quantity: 120), Samples.Item(976, quantity: 8),
            Samples.Item(977, quantity: 3), Samples.Item(978, quantity: 12), Samples.Item(979, quantity: 5));
        UpgradeWPFSPopupQor.gI().init();
    }

    static void loadFashionWeapon()
    {
        openFashionWeapon();
        chooseFor("weapon", 0);
        // Touches the cells item0 to item3, which have to come after the weapon is chosen.
        for (int kind = 0; kind < 4; kind++) touch("materials", "item" + kind);
    }
}
