/*
 * Builds game items and a ready-made player from the server's own world data, which is loaded once
 * into a static field. Item turns a server template into the game's ItemGame and hands over its
 * icon; Hero calls it for the worn gear and the bag. Hero works on the shared Char.itMe() and on
 * static tables of ManagerDataGame, so whatever it does not set keeps its earlier value.
 */
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

/// The practice server's items with their icons, and a hero who owns some, for scenes that need no connection.
static class Samples
{
    static readonly WorldData world = WorldData.In(new ServerOptions().WorldFolder);

    /// By the number that it has in the server's items.tsv, in the language of the scene.
    public static ItemGame Item(int id, int upgrade = 0, int quantity = 1, bool isLock = false)
    {
        ItemTemplate t = world.Items[id];
        ManagerImgSmall.reciveImage(t.Icon, Util.cast(world.Pictures.Icon(t.Icon)));
        return new()
        {
            template = new((short)id, (sbyte)t.Type, (sbyte)t.Gender, t.Name.In(mText.lang), t.Description.In(mText.lang), (short)t.Level, (short)t.Icon, 0, t.Stacks),
            typeUI = ItemGame.U_BAG, upgrade = upgrade, quantity = quantity, isLock = isLock, expires = -1, saleCoinLock = 1200,
        };
    }

    /// The player: a swordsman in full gear, with a bag of 40 slots.
    public static Char Hero()
    {
        ManagerDataGame.GEM_EXP_UP = [0, .. Enumerable.Repeat(100, 9)];
        // A class's id is its position in world.Classes. The list must be filled before the hero
        // takes entry 1 from it below.
        ManagerDataGame.listClasss = [.. world.Classes.Select((c, i) => new ClassChar { classId = i, name = c.Name.In(mText.lang) })];
        Char me = Char.itMe();
        (me.name, me.level, me.cgender, me.hair, me.classMainID, me.classChar) = ("Mai", 45, 1, 1, 1, ManagerDataGame.listClasss[1]);
        (me.xu, me.yen, me.luong) = (12_345_678, 987_650, 420);

        me.listItemBody = new ItemGame[EquipmentPanel.SLOTS];
        for (int slot = 0; slot <= ItemGame.T_PHU; slot++)
        {
            // Takes the highest-level item that the hero may wear here; a slot without any
            // candidate fails at gear.Id.
            ItemTemplate gear = world.Items.Where(t => t.Type == slot && t.Gender != 0 && t.Class <= 1 && t.Level <= me.level).MaxBy(t => t.Level);
            // Spreads the upgrades over 0 to 18: slot 2 gets 14, slot 3 gets 21 % 19 = 2.
            ItemGame worn = me.listItemBody[slot] = Item(gear.Id, upgrade: slot * 7 % 19, isLock: true);
            (worn.typeUI, worn.indexUI) = (ItemGame.U_BODY, slot);
        }

        ItemGame gem = Item(641);
        gem.exp = 250;
        ItemGame[] owned =
        [
            Item(97, 3), Item(113, 8, isLock: true), Item(140, 12), Item(158, 16, isLock: true), Item(290, 20), Item(14, quantity: 120),
            Item(23, quantity: 7, isLock: true), Item(5, quantity: 30000), Item(3), gem, Item(443), Item(242), Item(203, 1), null,
            Item(185), Item(41), Item(269, quantity: 2), Item(252), null, Item(846, quantity: 15), Item(975, quantity: 40), Item(705),
        ];
        me.listItemBag = new ItemGame[40];
        // A null in owned leaves a gap: the gem lands in slot 9, slot 13 stays empty, and so do
        // slots 22 to 39.
        for (int slot = 0; slot < owned.Length; slot++) (me.listItemBag[slot] = owned[slot])?.indexUI = slot;
        return me;
    }
}
