namespace Kessar;

// Moves items between bag, body and chest once the server has agreed, and activates the options of a matching outfit.
public partial class Char
{
    const int CLOAK = ItemGame.T_AO_CHOANG_NEW, MOUNT = 4;

    // Milliseconds in which a potion works, or the server has refused it without a word.
    const int POTION_WORKS = 1500;

    /// <summary>Counts the sorted bags that the server has sent. After each, windows rearrange their items.</summary>
    public int timesSorted;

    public void bagSort() => BagPopupQor.gI().unchoose();

    /// <summary>Merges equal stacks and closes the gaps.</summary>
    public void boxSort()
    {
        try
        {
            List<ItemGame> stacks = [.. listItemChest.Where(item => item is { isExpires: false, template.isUpToUp: true })];
            for (int i = 0; i < stacks.Count; i++)
                for (int j = stacks.Count - 1; j > i; j--)
                {
                    ItemGame a = stacks[i], b = stacks[j];
                    if (a.template.id != b.template.id || a.isLock != b.isLock || a.upgrade != b.upgrade) continue;
                    a.quantity += b.quantity;
                    listItemChest[Array.IndexOf(listItemChest, b)] = null;
                    stacks.RemoveAt(j);
                }

            int free = 0;
            for (int i = 0; i < listItemChest.Length; i++)
            {
                if (listItemChest[i] is not { } item) continue;
                listItemChest[i] = null;
                item.indexUI = free++;
                listItemChest[item.indexUI] = item;
            }
            if (MapScr.isShowBox) ShopItemPopup.gI().refresh(0, listItemChest);
        }
        catch (Exception e)
        {
            Out.printError(e);
        }
    }

    /// <summary>Wears the item in that bag slot; the item worn before takes its slot.</summary>
    public void useItem(int indexUI)
    {
        ItemGame item = listItemBag[indexUI];
        if (item?.template == null) return;
        if (item.isBodyFashion())
        {
            int slot = item.getIndexUIFashion();
            wear(item, listItemFushion, slot, slot, ItemGame.U_BODY_FASHION, indexUI);
            BagPopupQor.gI().setItemFashionShow(slot);
            MapScr.gI().createAvatar();
        }
        else if (item.isTypeBody())
        {
            wear(item, listItemBody, item.template.type, item.template.type, ItemGame.U_BODY, indexUI);
            aoChoangID = -1;
            foreach (ItemGame worn in listItemBody)
                if (worn?.template.type == CLOAK) aoChoangID = (sbyte)(worn.template.id + 78);
        }
        else if (item.isTypeMounts())
        {
            int slot = item.template.type - ItemGame.T_MON0;
            wear(item, listItemThuNuoi, slot, item.template.type, ItemGame.U_MON, indexUI);
            if (slot == MOUNT) getOn();
        }
    }

    void wear(ItemGame item, ItemGame[] worn, int slot, int slotUI, int typeUI, int indexBag)
    {
        putInBag(worn[slot], indexBag);
        worn[slot] = item;
        (item.isLock, item.typeUI, item.indexUI) = (true, typeUI, slotUI);
        if (!item.isTypeMounts()) refreshSpine();
    }

    internal void putInBag(ItemGame item, int index)
    {
        listItemBag[index] = item;
        if (item == null) return;
        // The server sends the details of worn fashion and mounts without a price: ask for them again.
        if (!item.isTypeUIMe() && item.saleCoinLock == 0) item.forgetDetails();
        // Worn items have no quantity.
        (item.typeUI, item.indexUI, item.quantity) = (ItemGame.U_BAG, index, Math.Max(item.quantity, 1));
    }

    public void itemMonToBag(Message msg) => takeOff(msg, (slot, indexBag) =>
    {
        putInBag(listItemThuNuoi[slot], indexBag);
        listItemThuNuoi[slot] = null;
        if (slot == MOUNT) isThuCuoi = false;
        MapScr.gI().setLCR();
        cleanThuNuoi();
    });

    public void itemBodyToBag(Message msg) => takeOff(msg, (slot, indexBag) =>
    {
        ItemGame item = listItemBody[slot];
        listItemBody[item.indexUI] = null;
        if (item.indexUI == CLOAK) aoChoangID = -1;
        putInBag(item, indexBag);
        refreshSpine();
        clearSoftKeys();
        MapScr.gI().setLCR();
        BagPopupQor.gI().refreshKeys();
    });

    public void itemFushionToBag(Message msg) => takeOff(msg, (slot, indexBag) =>
    {
        ItemGame item = listItemFushion[slot];
        listItemFushion[item.indexUI] = null;
        putInBag(item, indexBag);
        refreshSpine();
        clearSoftKeys();
        BagPopupQor.gI().refreshTrangBi();
        BagPopupQor.gI().createHanhTrang();
        MapScr.gI().createAvatar();
    });

    /// <summary>Reads the character's parameters, then the item's old slot and its new one in the bag.</summary>
    void takeOff(Message msg, Action<int, int> move)
    {
        // A truncated message would take off the item in slot 0 and put it over another one.
        const int length = 11;
        msg.reader().checkCount(1, length);
        readParam(msg, "takeOff");
        int slot = msg.reader().readIndex();
        int indexBag = msg.reader().readIndex();

        move(slot, indexBag);
    }

    static void clearSoftKeys() => MapScr.gI().center = MapScr.gI().left = null;

    /// <summary>Handles the result of combining stones.</summary>
    public void daCollect(Message msg, bool isCoin)
    {
        try
        {
            LuyenDaPopupQor.dropChoice();
            LuyenDaPopupQor.gI().refresh();
            bool isDone = msg.reader().readByte() == 1;
            ItemGame stone = GlobalMessage.readMade(msg.reader());
            stone.isExpires = msg.reader().readBool();
            if (isCoin) GlobalMessage.setPurse(msg.reader().readLong());
            else
            {
                itMe().yen = msg.reader().readLong();
                if (msg.reader().available() > 0) GlobalMessage.setPurse(msg.reader().readLong());
            }

            if (stone.template is not { } made) return;
            // The server may also send the stone in a message of its own, before or after this one.
            ItemGame inPlace = GlobalMessage.inBag(stone.indexUI);
            bool isOfSpent = inPlace?.quantity == 1 && msg.about is int[] spent && spent.Contains(stone.indexUI);
            if (inPlace == null || isOfSpent) GlobalMessage.setBagSlot(stone.indexUI, stone);
            MapScr.effUpok = ManagerDataGame.getEffect(GlobalMessage.EFFECT_ENHANCED);
            clearSoftKeys();
            MapScr.gI().updateCommandForUI();
            if (isDone) InfoMeObj.addOutcome($"{mText.luyenDaThanhCOng} {made.name}");
            else InfoMeObj.addOutcome($"{mText.luyen} {ManagerDataGame.getItemTemplate(made.id + 1)?.name} {mText.luyenThatBai} {made.name}", 25);
            LuyenDaPopupQor.gI().onCombined(made, isDone);
        }
        catch (Exception e)
        {
            Out.printError(e);
        }
    }

    /// <summary>Activates options: type 2 by the number of worn pieces of the set, at most maxKick; others by the item's upgrade.</summary>
    public void kickOption(ItemGame item, int maxKick)
    {
        if (item?.options == null) return;
        int kicked = 0;
        foreach (ItemOption option in item.options)
            option.active = (sbyte)(option.optTemplate.type switch
            {
                2 => kicked++ < maxKick,
                3 => item.upgrade >= 4,
                4 => item.upgrade >= 8,
                5 => item.upgrade >= 12,
                6 => item.upgrade >= 14,
                7 => item.upgrade >= 16,
                _ => false,
            } ? 1 : 0);
    }

    public void updateKickOption()
    {
        if (listItemBody == null) return;
        kickSet(listItemBody, 0, 6, 5);
        kickSet(listItemBody, 2, 8, 7);
        if (listItemBody[BODY_WEAPON]?.options is { } options)
            foreach (ItemOption option in options)
                if (option.optTemplate.type == 2) option.active = (sbyte)(listItemBody[BODY_WEAPON].sys == getSys() ? 1 : 0);
        kickSet(listItemBody, 4, 3, 9);
        kickSet(listItemFushion, 0, 1, 2);
        kickOption(listItemFushion[2], 2);
    }

    void kickSet(ItemGame[] worn, params ReadOnlySpan<int> slots)
    {
        int maxKick = -1;
        foreach (int slot in slots)
            if (worn[slot] != null) maxKick++;
        foreach (int slot in slots) kickOption(worn[slot], maxKick);
    }

    /// <summary>
    /// Uses the strongest potion. None while the bag is being sorted, or the hero and the clone change places: the slot would contain
    /// another item when the request arrives. Nor before the last one has worked, which may be all that the hero needs.
    /// </summary>
    public bool doUsePotion(int type, bool isAuto = false)
    {
        int slot = UnderWay.isSortingBag || UnderWay.isChangingChar ? -1 : findBest(type);
        if (slot < 0) return false;
        ItemGameTemplate potion = listItemBag[slot].template;
        if (Attempts.isUnderWay(potion, POTION_WORKS) || Attempts.isUnderWay(type, POTION_WORKS)) return false;
        // If the server refuses a potion to the player, auto-play need not wait after that.
        useAtOnce(slot, isAuto ? potion : type);
        if (type == ItemGame.T_HP) lastUseHP = GameCanvas.getTime();
        return true;
    }

    /// <summary>Whether this object is still in its slot of the bag.</summary>
    public bool hasInBag(ItemGame item) => item != null && listItemBag?.ElementAtOrDefault(item.indexUI) == item;

    public ItemGame getItemHanhTrang(short id) => Array.Find(listItemBag ?? [], item => item?.template?.id == id);

    /// <summary>The number of such items in the bag, in all their stacks.</summary>
    public int countInBag(Func<ItemGameTemplate, bool> isCounted)
    {
        int count = 0;
        foreach (ItemGame item in listItemBag ?? [])
            if (item != null && isCounted(item.template)) count += item.rest;
        return count;
    }

    /// <summary>Ends the main quest, and removes its items and marks.</summary>
    public void clearTask()
    {
        Char player = itMe();
        player.callEffTask(21);
        player.dropTask();
        NpcGame.clearEffTask();
    }

    internal void tellHandedOver()
    {
        string[] things = [.. (listItemBag ?? []).Where(isForTask).Select(static item => item.template)
            .Distinct().Select(thing => $"{thing.name} x{countInBag(thing.Equals)}")];
        if (things.Length > 0) InfoMeObj.addInfo($"{mText.daGiao} {string.Join(", ", things)}");
    }

    internal void dropTask()
    {
        taskMaint = null;
        if (listItemBag is not { } bag) return;
        for (int i = 0; i < bag.Length; i++)
            if (isForTask(bag[i])) bag[i] = null;
    }

    static bool isForTask(ItemGame item) => item?.template?.type is >= ItemGame.T_TASK_SAVE and <= ItemGame.T_TASK;

    public void clearTaskPhu() => taskPhu = null;
}
