/*
 * Scenes of the bag window in different states, from full to empty and with single cells clicked.
 * Each scene hands openBag a change to the sample hero; openBag applies it, opens the window and
 * returns it, so that the scene can go on to click a cell. The reflection in Scenes.All finds the
 * table by its type.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] bag =
    [
        new("bag-full", () => openBag(wearFashion)) { Steps = 20 },
        new("bag-empty", () => openBag(me => (me.listItemBag, me.listItemBody, me.xu, me.yen, me.luong) = (new ItemGame[30], new ItemGame[16], 0, 0, 0))),
        new("bag-zorvek", () => openBag(me => awaken(me, 9))),
        new("bag-tavrix", () => openBag(me => awaken(me, 10))),
        new("bag-gear", () => openBag(me => giveOptions(me.listItemBag[1])).clickCell(BagPopupQor.TAB_BAG, 1)),
        new("bag-stack", () => openBag(me => me.listItemBag[0] = Samples.Item(14, quantity: 30)).clickCell(BagPopupQor.TAB_BAG, 0)),
        new("bag-mount", () => openBag(me => (me.listItemBag[10].sys, me.listItemBag[10].expires) = (2, 300_000)).clickCell(BagPopupQor.TAB_BAG, 10)),
        new("bag-worn", () => openBag(me => giveOptions(me.listItemBody[1])).clickCell(BagPopupQor.BODY_SLOT, 1)),
    ];

    static BagPopupQor openBag(Action<Char> change)
    {
        (GameCanvas.isSieuTap, GameCanvas.isSubmit) = (true, false);
        // The change must come before init, so that the window opens on the altered hero.
        change(MapScr.curCharViewInfo = Samples.Hero());
        BagPopupQor.gI().init();
        return BagPopupQor.gI();
    }

    static void awaken(Char me, sbyte classId) => (me.classChar, me.classMainID, me.isAura) = (new() { classId = classId }, classId, true);

    static void wearFashion(Char me)
    {
        // Runs before init, so it speaks to the window's single instance while that is not yet
        // opened. Each piece supplies its own fashion slot.
        foreach (ItemGame piece in new[] { 698, 699, 700 }.Select(id => Samples.Item(id)))
        {
            me.listItemFushion[piece.getIndexUIFashion()] = piece;
            BagPopupQor.gI().setItemFashionShow(piece.getIndexUIFashion());
        }
    }

    static void giveOptions(ItemGame item) => item.options = Samples.Options(item.template.id);
}
