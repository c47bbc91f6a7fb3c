/*
 * Opens the shop, the chest and two tutorial steps with a stocked hero. stock builds a server
 * message for the goods, so the shop's own reader fills the shelves, and the openers run it before
 * they show the window. They return the popup so that a scene can go on to click a cell. Changes
 * to the hero come after Samples.Hero, which prepares him.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] shop =
    [
        new("shop-weapons", () => openShelf(ItemGame.U_WEAPON, 194, 94, 99, 104, 109, 114, 119, 280, 285, 95, 96, 97, 98, 100, 101, 102, 103).clickCell(0, 1)),
        new("shop-store", () => openGroup(Shelf.STORE, ItemGame.U_SHOP, 37, 725, 279, 247, 269, 340, 455, 729, 443, 485, 640).clickCell(0, 8)),
        new("shop-sale", () => openShelf(ItemGame.U_THUC_AN, 23, 24, 25).clickCellInven(0, 5)),
        new("shop-empty", openBareShop),
        new("shop-chest", () => openChest(Samples.Hero().listItemBag).clickCell(0, 2)),
        new("shop-chest-empty", () => openChest([]).clickCellInven(0, 10)),
        new("tutorial-12", () => { openGroup(Shelf.POTIONS, ItemGame.U_DUOC_PHAM_LOCK, 13, 14, 15, 18, 19, 20); GameCanvas.setTaskUI(12); }),
        new("tutorial-4", pointAtFood) { Steps = 4 },
    ];

    /// <summary>Fills a shop as the server's list does, with the details known at once.</summary>
    static void stock(int code, int[] goods)
    {
        // The message carries only ids, so the templates have to be in place before it is read.
        foreach (int id in goods) ManagerDataGame.listItemTemplate[(short)id] = Samples.Item(id).template;
        // Code, count and slot take two hexadecimal digits and an id four: goods 23, 24, 25 give
        // the count 03 and then 00 0017 01 0018 02 0019. More than 255 goods would no longer fit
        // the count.
        Wire.Receive($"21 {code:X2} {goods.Length:X2} " + string.Join(' ', goods.Select((id, slot) => $"{slot:X2} {id:X4}")));
        foreach (ItemGame item in ShopItemPopup.listOf(code))
        {
            item.expires = -1;
            // Sets one price per item, in the currency that its kind of shelf uses: gold, locked
            // coins or coins.
            if (item.isTypeUIStore()) item.buyGold = 20;
            else if (item.isTypeUIShopLock()) item.buyCoinLock = 10;
            else item.buyCoin = 1500;
        }
    }

    static ShopItemPopup openShelf(int code, params int[] goods)
    {
        Samples.Hero();
        stock(code, goods);
        ShopItemPopup.openPopup(code);
        return ShopItemPopup.gI();
    }

    /// <summary>
    /// Opens the whole shop and goes to a group of shelves, while openShelf shows a single shelf.
    /// The recording session takes the place of the server connection before any tab is opened.
    /// </summary>
    static ShopItemPopup openGroup(int group, int code, params int[] goods)
    {
        Samples.Hero();
        Service.gI().session = new RecordingSession();
        stock(code, goods);
        ShopItemPopup.gI().openShop();
        ShopItemPopup.gI().clickTabLeft(group);
        return ShopItemPopup.gI();
    }

    static void openBareShop()
    {
        // Stocks no goods at all. The bag and the money are emptied afterwards, because openGroup
        // prepares the hero anew.
        openGroup(Shelf.CLOTHES, ItemGame.U_NONNAM);
        Char me = Char.itMe();
        (me.listItemBag, me.xu, me.yen) = (new ItemGame[30], 0, 0);
    }

    /// <summary>
    /// Opens the chest with the stored items in its first slots; the rest up to 30 stay null, and
    /// items beyond the thirtieth are left out.
    /// </summary>
    static ShopItemPopup openChest(ItemGame[] stored)
    {
        Char me = Samples.Hero();
        (me.listItemChest, me.xuRuong) = (new ItemGame[30], stored.Length * 50_000_000);
        // The coins just set count the array's length, empty slots included: 30 slots give
        // 1,500,000,000. From 43 slots on the product would overflow an int. Here an item is
        // marked as lying in the chest, and null slots are skipped.
        for (int slot = 0; slot < me.listItemChest.Length; slot++) (me.listItemChest[slot] = stored.ElementAtOrDefault(slot))?.typeUI = ItemGame.U_RUONG;
        MapScr.gI().openPopup(ItemGame.U_RUONG);
        return ShopItemPopup.gI();
    }

    static void pointAtFood()
    {
        openGroup(Shelf.FOOD, ItemGame.U_THUC_AN_LOCK, 23, 24, 25, 26, 27, 28, 29);
        // Frees a slot of the bag before the tutorial step is drawn.
        Char.itMe().listItemBag[6] = null;
        GameCanvas.setTaskUI(4);
    }
}
