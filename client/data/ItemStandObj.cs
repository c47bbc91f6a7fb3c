using System.Globalization;

namespace Kessar;

/// An offer on the stall market.
public class ItemStandObj
{
    public ItemGame item;
    public int price;

    /// Seconds: what was left when the list came, and when that was.
    public int timeEnd, timeStart;

    /// Who sells it, or how many there are: servers send the one or the other.
    public string seller = "";

    /// Null when the seller is named.
    public int? count => int.TryParse(seller, CultureInfo.InvariantCulture, out int number) ? number : null;

    public ItemStandObj() { }

    public ItemStandObj(ItemGame item, string seller, int price) => (this.item, this.seller, this.price) = (item, seller, price);
}
