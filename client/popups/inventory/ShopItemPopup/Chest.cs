namespace Kessar;

// Moves items and coins between bag and chest.
public partial class ShopItemPopup
{
    void takeOut()
    {
        if (itemChosen == null) return;
        Service.gI().itemBoxToBag(itemChosen.indexUI);
        hideShopInfo();
    }

    void putIn()
    {
        if (itemInven == null) Service.gI().bagSort();
        else Service.gI().itemBagToBox(itemInven.indexUI);
    }

    /// <summary>Puts coins into the chest. The request holds only an int, the purse may hold more.</summary>
    static void actCoinIn()
    {
        if (GameCanvas.inputDlg.takeAmount() is not { } coins) return;
        if (coins > Math.Min(Char.itMe().xu, int.MaxValue)) GameCanvas.startOKDlg(mText.NOT_ENOUGH_COIN_IN);
        else Service.gI().catXuVaoBox((int)coins);
    }

    static void actCoinOut()
    {
        if (GameCanvas.inputDlg.takeAmount() is not { } coins) return;
        if (coins > Char.itMe().xuRuong) GameCanvas.startOKDlg(mText.NOT_ENOUGH_COIN_OUT);
        else Service.gI().boxCoinOut((int)coins);
    }

    public void itemBagToBox(Message msg)
    {
        int slotBag = msg.reader().readIndex();
        int slotChest = msg.reader().readIndex();

        if (GlobalMessage.inBag(slotBag) is not { } item) return;
        ItemGame[] chest = Char.itMe().listItemChest;
        ItemGame stack = chest?[slotChest];
        GlobalMessage.setBagSlot(slotBag, null);
        // A chest that has not been opened yet is sent completely at its first opening.
        if (chest != null) store(item, stack, chest, slotChest, ItemGame.U_RUONG);
        afterMove();
    }

    public void itemBoxToBag(Message msg)
    {
        int slotChest = msg.reader().readIndex();
        int slotBag = msg.reader().readIndex();

        ItemGame[] chest = Char.itMe().listItemChest;
        if (chest?[slotChest] is not { } item) return;
        store(item, GlobalMessage.inBag(slotBag), bag, slotBag, ItemGame.U_BAG);
        chest[slotChest] = null;
        afterMove();
    }

    /// <summary>Adds the item to the stack in the slot, or puts it into the empty slot.</summary>
    static void store(ItemGame item, ItemGame stack, ItemGame[] container, int slot, sbyte typeUI)
    {
        if (stack != null) TakenItems.recount(stack, stack.quantity + item.quantity);
        else (container[slot], item.indexUI, item.typeUI) = (item, slot, typeUI);
    }

    void afterMove()
    {
        if (objBg == null) return;

        MapScr map = MapScr.gI();
        map.left = map.center = null;
        map.updateKeyBuyItemUI();
        if (isChest) refresh(0, Char.itMe().listItemChest);
        createHanhTrang();
    }
}
