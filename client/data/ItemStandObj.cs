using System.Globalization;

namespace Kessar;

/// <summary>An offer on the stall market.</summary>
public class ItemStandObj
{
    public ItemGame item;
    public int price;

    /// <summary>Seconds: what was left when the list came, and when that was.</summary>
    public int timeEnd, timeStart;

    /// <summary>Who sells it, or how many there are: servers send the one or the other.</summary>
    public string seller = "";

    /// <summary>Null when the seller is named.</summary>
    public int? count => int.TryParse(seller, CultureInfo.InvariantCulture, out int number) ? number : null;

    public ItemStandObj() { }

    public ItemStandObj(ItemGame item, string seller, int price) => (this.item, this.seller, this.price) = (item, seller, price);
}
