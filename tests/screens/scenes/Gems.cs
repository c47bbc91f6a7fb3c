/*
 * Shows the windows for socketing, removing, feeding and polishing gems and for refining scrolls
 * and weapons. openGemWork prepares the hero, the tables and the bag and then runs the init it is
 * given; the load methods continue with touches as a player would. touch, chooseFor and
 * confirmPreview work on GameCanvas.currentPop, so a window must be open first, and they run a
 * button's action directly. Other scenes of this class use the same three helpers.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// The picker scene touches a candidate without confirmPreview, so it stops with the picker
    /// open, while scenes that use chooseFor go past that point.
    /// </summary>
    static readonly Scene[] gemWork =
    [
        new("gems-socket-empty", () => openGemWork(KhamNgocPopupQor.gI().init)),
        new("gems-socket", loadSocketing),
        new("gems-socket-picker", () => { openGemWork(KhamNgocPopupQor.gI().init); touch("gem"); touch("picker", "item1"); }),
        new("gems-socket-success", () => { loadSocketing(); KhamNgocPopupQor.gI().onKhamNgoc(true); }) { Steps = 12 },
        new("gems-socket-failure", () => { loadSocketing(); KhamNgocPopupQor.gI().onKhamNgoc(false); }) { Steps = 14 },
        new("gems-remove-empty", () => openGemWork(ThaoNgocPopupQor.gI().init)),
        new("gems-remove", () => { openGemWork(ThaoNgocPopupQor.gI().init); chooseFor("equipment", 0); }),
        new("gems-feed-empty", () => openGemWork(LuyenNgocPopupQor.gI().init)),
        new("gems-feed", loadFeeding),
        new("gems-polish-empty", () => openGemWork(GotNgocPopupQor.gI().init)),
        new("gems-polish", () => { openGemWork(GotNgocPopupQor.gI().init); chooseFor("gem", 1); }),
        new("gems-scroll-empty", () => openGemWork(LuyenTrucPopupQor.gI().init)),
        new("gems-scroll", () => { openGemWork(LuyenTrucPopupQor.gI().init); touch("recipe"); touch("picker", "item0"); touch("vip"); }),
        new("gems-weapon-empty", () => openGemWork(TrucTinhLuyenPopupQor.gI().init)),
        new("gems-weapon", loadWeaponRefining),
    ];

    /// <summary>
    /// The init comes in as a delegate because it may run only after the bag is filled.
    /// </summary>
    static void openGemWork(Action open)
    {
        Samples.Hero();
        Samples.LoadGemTables();
        // The sword gets three gems of its own, so the window for removing gems has something to
        // take out.
        ItemGame sword = Samples.Item(291, 9), ruby = Samples.Gem(640, 3);
        (sword.options, sword.listGem) = ([], [Samples.Gem(644, 1), Samples.Gem(645, 4), Samples.Gem(646, 10)]);
        // The extra experience puts the ruby past the amount that Samples.Gem gave it.
        ruby.exp += 600;
        Samples.Carry(sword, ruby, Samples.Gem(641, 5, isLock: true), Samples.Gem(642, 1), Samples.Gem(643, 8),
            Samples.Item(0, quantity: 20), Samples.Item(1), Samples.Item(2, quantity: 3, isLock: true), Samples.Item(4),
            Samples.Item(735, quantity: 4), Samples.Item(736), Samples.Item(905), Samples.Item(906), Samples.Item(908));
        open();
    }

    /// <summary>Touches an object. Each name is searched for inside the previous one.</summary>
    static void touch(params string[] path) =>
        path.Aggregate((DisplayObject)GameCanvas.currentPop.objBg, (parent, name) => parent.Find(name)).Get<ImageClickButton>().action.performAction();

    /// <summary>
    /// Takes three touches: the slot opens the picker, the candidate is counted from zero, so 1 is
    /// "item1", and the preview is then confirmed. The slot must lie directly findable under the
    /// window's background.
    /// </summary>
    static void chooseFor(string slot, int candidate)
    {
        touch(slot);
        touch("picker", "item" + candidate);
        confirmPreview();
    }

    /// <summary>
    /// The button has no name to search for, so it is reached from its caption: the parent of the
    /// text's object carries the click.
    /// </summary>
    static void confirmPreview() => GameCanvas.currentPop.textButInfo.trans.Parent.Get<ImageClickButton>().action.performAction();

    static void loadSocketing()
    {
        openGemWork(KhamNgocPopupQor.gI().init);
        // The equipment goes in before the gem, and the materials follow once both are set.
        chooseFor("equipment", 0);
        chooseFor("gem", 0);
        touch("materials", "item1");
        touch("materials", "item2");
        touch("vip");
    }

    static void loadFeeding()
    {
        openGemWork(LuyenNgocPopupQor.gI().init);
        chooseFor("gem", 0);
        touch("materials", "item0");
        // Touching a material here opens a preview as well, so it needs the same confirmation as a
        // picked item.
        confirmPreview();
    }

    static void loadWeaponRefining()
    {
        openGemWork(TrucTinhLuyenPopupQor.gI().init);
        // Here the candidate is touched without confirmPreview, unlike in chooseFor.
        touch("equipment");
        touch("picker", "item0");
        touch("materials", "item0");
        touch("materials", "item2");
    }
}
