namespace Kessar;

/// The places in which a window holds items out of the bag. An item keeps its `indexUI`, and the server still counts it in that slot.
/// Whatever closes the window or resets the map screen puts all of them back.
public class HeldItems(int places)
{
    /// The stores that hold something.
    static readonly List<HeldItems> inUse = [];

    /// By place, null where it is free. To be read only.
    public readonly ItemGame[] items = new ItemGame[places];

    /// Something left a place without the window's asking: the server took it, or all was put back.
    public Action onLost { get; set; }

    /// By place: the units taken off a stack whose rest is still in the bag.
    readonly int[] split = new int[places];

    static ItemGame[] bag => Char.itMe().listItemBag;

    public ItemGame this[int place] => items[place];

    public int count => items.Count(item => item != null);

    /// -1 when all are taken.
    public int freePlace => Array.IndexOf(items, null);

    /// -1 for an item that is not held here.
    public int placeOf(ItemGame item) => item == null ? -1 : Array.IndexOf(items, item);

    /// Moves an item out of the bag into a place, whose last item goes back. False for one that is not in the bag any more.
    public bool take(ItemGame item, int place)
    {
        if (place < 0 || !Char.itMe().hasInBag(item) || storeOf(item) != null) return false;
        giveBack(place);
        hold(item, place);
        bag[item.indexUI] = null;
        return true;
    }

    /// Into the first free place; false also when there is none.
    public bool take(ItemGame item) => take(item, freePlace);

    /// Takes some units of a stack, again and again into the same place. `numberTrade` counts them; `quantity` is the rest
    /// while there is one in the bag. False without a free place, or when the bag has not so many.
    public bool takeUnits(ItemGame item, int units)
    {
        if (!Char.itMe().hasInBag(item) || units < 1 || units > item.quantity) return false;
        int place = placeOf(item) >= 0 ? placeOf(item) : freePlace;
        if (place < 0) return false;

        hold(item, place);
        item.numberTrade += units;
        item.quantity -= units;
        split[place] += units;
        if (item.quantity > 0) return true;

        (item.quantity, split[place]) = (split[place], 0);
        bag[item.indexUI] = null;
        return true;
    }

    /// Into its own slot, unless the server has put something else there.
    public void giveBack(int place)
    {
        if (items[place] is not { } item) return;
        item.quantity += split[place];
        useUp(place);
        if (bag != null && item.indexUI < bag.Length) bag[item.indexUI] ??= item;
    }

    public void giveBack()
    {
        for (int place = 0; place < items.Length; place++) giveBack(place);
    }

    /// The server has consumed what the place held: it does not come back.
    public void useUp(int place)
    {
        items[place]?.numberTrade = 0;
        (items[place], split[place]) = (null, 0);
        if (count == 0) inUse.Remove(this);
    }

    public void useUp()
    {
        for (int place = 0; place < items.Length; place++) useUp(place);
    }

    /// The item of a bag slot that some window holds.
    public static ItemGame find(int slot) => inUse.SelectMany(store => store.items).FirstOrDefault(item => item?.indexUI == slot);

    /// The units of a stack in the bag that its `quantity` does not count for now.
    public static int unitsApart(ItemGame item) => storeOf(item) is { } store ? store.split[store.placeOf(item)] : 0;

    public static void giveBackAll() => emptyAll(static store => store.giveBack());

    /// The server has sent the whole bag anew, and what was held is in it.
    public static void forgetAll() => emptyAll(static store => store.useUp());

    /// The server has emptied a bag slot, or put something else into it.
    public static void forget(int slot)
    {
        ItemGame item = find(slot);
        if (storeOf(item) is not { } store) return;
        store.useUp(store.placeOf(item));
        store.onLost?.Invoke();
    }

    /// Windows hear of it when the bag is whole again.
    static void emptyAll(Action<HeldItems> empty)
    {
        List<HeldItems> stores = [.. inUse];
        stores.ForEach(empty);
        foreach (HeldItems store in stores) store.onLost?.Invoke();
    }

    static HeldItems storeOf(ItemGame item) => inUse.Find(store => store.placeOf(item) >= 0);

    void hold(ItemGame item, int place)
    {
        items[place] = item;
        if (!inUse.Contains(this)) inUse.Add(this);
    }
}
