namespace Kessar;

/// <summary>
/// The places for items that a window takes out of the bag. For the server they are still in their slots: an item keeps its <c>indexUI</c>,
/// and its <c>quantity</c> is always the server's count. Closing the window or resetting the map screen puts all items back.
/// </summary>
public class TakenItems(int places)
{
    // The stores that are not empty.
    static readonly List<TakenItems> inUse = [];

    /// <summary>The items by place; null for a free one. To be read only.</summary>
    public readonly ItemGame[] items = new ItemGame[places];

    /// <summary>Called when an item has left its place without the window's request: the server took it, or all were put back.</summary>
    public Action onLost { get; set; }

    static ItemGame[] bag => Char.itMe().listItemBag;

    public ItemGame this[int place] => items[place];

    public int count => items.Count(item => item != null);

    /// <summary>The first place without an item; -1 when there is none.</summary>
    public int freePlace => Array.IndexOf(items, null);

    /// <summary>Where an item lies; -1 for one that is not here.</summary>
    public int placeOf(ItemGame item) => item == null ? -1 : Array.IndexOf(items, item);

    /// <summary>Moves an item out of the bag into a place, whose last item goes back. False for one that is not in the bag any more.</summary>
    public bool take(ItemGame item, int place)
    {
        if (place < 0 || !Char.itMe().hasInBag(item) || storeOf(item) != null) return false;
        giveBack(place);
        put(item, place);
        bag[item.indexUI] = null;
        return true;
    }

    /// <summary>Moves an item into the first free place; false also if there is none.</summary>
    public bool take(ItemGame item) => take(item, freePlace);

    /// <summary>
    /// Offers some units of a stack, repeatedly in the same place. While any are left, the item stays in the bag too.
    /// False without a free place, or if fewer units are left.
    /// </summary>
    public bool takeUnits(ItemGame item, int units)
    {
        if (!Char.itMe().hasInBag(item) || units < 1 || units > item.rest) return false;
        bool isTakenElsewhere = storeOf(item) is { } store && store != this;
        int place = placeOf(item) >= 0 ? placeOf(item) : freePlace;
        if (isTakenElsewhere || place < 0) return false;

        put(item, place);
        item.numberTrade += units;
        layOutRest(item);
        return true;
    }

    /// <summary>Puts an item back into its own slot, unless the server has put another one there.</summary>
    public void giveBack(int place)
    {
        if (items[place] is not { } item) return;
        letGo(place);
        if (bag != null && item.indexUI < bag.Length) bag[item.indexUI] ??= item;
    }

    public void giveBack()
    {
        for (int place = 0; place < items.Length; place++) giveBack(place);
    }

    /// <summary>The item of a bag slot that some window has taken.</summary>
    public static ItemGame find(int slot) => inUse.SelectMany(store => store.items).FirstOrDefault(item => item?.indexUI == slot);

    /// <summary>Puts all items back, then tells the windows.</summary>
    public static void giveBackAll()
    {
        List<TakenItems> stores = [.. inUse];
        foreach (TakenItems store in stores) store.giveBack();
        foreach (TakenItems store in stores) store.onLost?.Invoke();
    }

    /// <summary>Sets the server's new count of an item's slot. An offer never has more than that.</summary>
    public static void recount(ItemGame item, int quantity)
    {
        item.quantity = quantity;
        if (item.numberTrade == 0) return;
        item.numberTrade = Math.Min(item.numberTrade, quantity);
        layOutRest(item);
    }

    /// <summary>Called when the server has emptied a bag slot, or put another item into it.</summary>
    public static void forget(int slot)
    {
        ItemGame item = find(slot);
        if (storeOf(item) is not { } store) return;
        store.letGo(store.placeOf(item));
        store.onLost?.Invoke();
    }

    /// <summary>Called when the server has sent the whole bag: takes out again what still lies in its slot.</summary>
    public static void takeAnew()
    {
        foreach (TakenItems store in inUse.ToArray())
        {
            int before = store.count;
            for (int place = 0; place < store.items.Length; place++) store.takeAnew(place);
            if (store.count < before) store.onLost?.Invoke();
        }
    }

    void takeAnew(int place)
    {
        if (items[place] is not { } item) return;
        int offered = item.numberTrade;
        letGo(place);
        if (!Char.itMe().hasInBag(item)) return;
        if (offered > 0) takeUnits(item, Math.Min(offered, item.quantity));
        else take(item, place);
    }

    static TakenItems storeOf(ItemGame item) => inUse.Find(store => store.placeOf(item) >= 0);

    static void layOutRest(ItemGame item) => bag[item.indexUI] = item.rest > 0 ? item : null;

    void put(ItemGame item, int place)
    {
        items[place] = item;
        if (!inUse.Contains(this)) inUse.Add(this);
    }

    void letGo(int place)
    {
        items[place]?.numberTrade = 0;
        items[place] = null;
        if (count == 0) inUse.Remove(this);
    }
}
