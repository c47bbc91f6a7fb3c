namespace Kessar.Server;

/// <summary>One side of a trade as it was locked. The goods stay in the bag until the exchange; these are copies.</summary>
sealed record TradeOffer(int Silver, IReadOnlyList<(int Slot, Item Goods)> Items)
{
    public const int Places = 8;

    /// <summary>Whether the giver still has all of it, unchanged and free to be given.</summary>
    public bool IsCoveredBy(Character giver) =>
        Silver >= 0 && Silver <= giver.Silver && Items.Count <= Places && Items.DistinctBy(place => place.Slot).Count() == Items.Count
        && Items.All(place => giver.Bag[place.Slot] is { Locked: false } item && item.IsLike(place.Goods)
            && place.Goods.Quantity >= 1 && place.Goods.Quantity <= item.Quantity);

    /// <summary>The giver's free slots after the trade.</summary>
    public int RoomAfter(Character giver) =>
        giver.Bag.Count(item => item is null) + Items.Count(place => giver.Bag[place.Slot]!.Quantity == place.Goods.Quantity);
}
