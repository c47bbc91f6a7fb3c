namespace Kessar;

/// An offer on the stall market.
public class ItemStandObj
{
    public ItemGame item;
    public int price;

    /// Seconds: what was left when the list came, and when that was.
    public int timeEnd, timeStart;
    public string seller = "";

    public ItemStandObj() { }

    public ItemStandObj(ItemGame item, string seller, int price) => (this.item, this.seller, this.price) = (item, seller, price);
}
