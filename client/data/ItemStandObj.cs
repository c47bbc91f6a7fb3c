using System.Globalization;

namespace Kessar;

/// <summary>An offer on the stall market.</summary>
public class ItemStandObj
{
    public ItemGame item;
    public int price;

    /// <summary>Seconds: the time left when the list arrived, and when that was.</summary>
    public int timeEnd, timeStart;

    /// <summary>The seller's name or the number of pieces: servers send one of the two.</summary>
    public string seller = "";

    /// <summary>The number of pieces; null if the server has sent the seller's name.</summary>
    public int? count => int.TryParse(seller, CultureInfo.InvariantCulture, out int number) ? number : null;

    public ItemStandObj() { }

    public ItemStandObj(ItemGame item, string seller, int price) => (this.item, this.seller, this.price) = (item, seller, price);
}
