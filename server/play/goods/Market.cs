/*
 * Runs the stall market over two groups of owners: the accounts' characters, and keepers that the
 * constructor makes from the world's stalls. Listings live in their owners' lists, and All joins
 * these whenever it is read. Tick ages the characters' listings, sells cheap ones, returns expired
 * ones and refills the keepers' stalls. Sell takes the pieces off and pays the owner; handing the
 * goods to a buyer is left to the caller.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The stalls. Characters' listings are saved with them; actors sell too, and buy what is cheap.</summary>
sealed class Market
{
    /// <summary>
    /// Seconds that each Tick takes off a listing, so Tick has to be called at this interval.
    /// </summary>
    public const int Beat = 10;

    const int TaxPercent = 5, BuyersComeAfter = 60;

    readonly Game game;
    readonly List<Character> keepers;
    /// <summary>
    /// The latest listing made for each of the world's stall goods; a sold-out one stays here with
    /// quantity 0 until Restock replaces it.
    /// </summary>
    readonly Dictionary<StallGoods, Listing> stock = [];
    int lastId;

    public Market(Game game)
    {
        this.game = game;
        keepers = [.. game.World.Stalls.Select(goods => goods.Owner).Distinct().Select(name => new Character { Name = name })];
        // Ids go on after the highest one in use, or from 0 without listings. This has to follow
        // keepers, which All reads, and precede Restock, which hands out ids.
        lastId = All.Select(offer => offer.Listing.Id).DefaultIfEmpty().Max();
        Restock();
    }

    IEnumerable<(Character Owner, Listing Listing)> All =>
        game.Accounts.Characters.Concat(keepers).SelectMany(owner => owner.Listings, (owner, listing) => (owner, listing));

    /// <summary>
    /// Leaves out expired listings that still wait for GiveBack.
    /// </summary>
    public IEnumerable<(Character Owner, Listing Listing)> OnSale => All.Where(offer => offer.Listing.SecondsLeft > 0);

    public Listing Add(Character owner, Item item, int price)
    {
        Listing listing = new() { Id = ++lastId, Item = item, Price = price };
        owner.Listings.Add(listing);
        return listing;
    }

    /// <summary>Takes pieces off a stall and pays its owner.</summary>
    public void Sell(Character owner, Listing listing, int count)
    {
        listing.Item.Quantity -= count;
        if (listing.Item.Quantity == 0) owner.Listings.Remove(listing);
        // Rounded down: 3 pieces at 7 silver make 21 * 95 / 100 = 19. The long keeps a high price
        // times the count from overflowing an int.
        long proceeds = (long)listing.Price * count * (100 - TaxPercent) / 100;
        if (Online(owner) is { } player)
        {
            player.Earn(proceeds);
            player.Note(Sold(listing.Item, count, proceeds));
        }
        else owner.Silver += proceeds;
    }

    Text Sold(Item item, int count, long proceeds)
    {
        ItemTemplate template = game.World.Items[item.Template];
        int plus = template.Type == ItemTypes.Gem ? Gems.Level(game.World, item) : template.IsWorn() ? item.Upgrade : 0;
        string number = count > 1 ? $"{Notices.Grouped(count)} x " : "", level = plus > 0 ? $" +{plus}" : "";
        string silver = Notices.Grouped(proceeds);
        return new(
            $"Gian hàng của bạn đã bán {number}{template.Name.Vi}{level}, thu về {silver} xu sau thuế.",
            $"Sold from your stall: {number}{template.Name.En}{level}, for {silver} silver after tax.",
            $"แผงของคุณขาย {number}{template.Name.In(Text.Thai)}{level} แล้ว ได้ {silver} เหรียญหลังหักภาษี");
    }

    Player? Online(Character owner) => game.Players.FirstOrDefault(player => player.Self == owner);

    public void Tick()
    {
        // Keepers are left out, so their listings do not age here. The loop runs over a copy of
        // each list because Sell and GiveBack remove from it.
        foreach (Character owner in game.Accounts.Characters)
            foreach (Listing listing in owner.Listings.ToArray())
            {
                listing.SecondsLeft = Math.Max(0, listing.SecondsLeft - Beat);
                // An expired listing is tried again at each Tick until it is returned; a cheap one
                // sells whole once 3,540 seconds or fewer are left.
                if (listing.SecondsLeft == 0) GiveBack(owner, listing);
                else if (listing.SecondsLeft <= Listing.Seconds - BuyersComeAfter && IsCheap(listing)) Sell(owner, listing, listing.Item.Quantity);
            }
        Restock();
    }

    /// <summary>
    /// The limit grows with the upgrade: at a template price of 100, a +2 item counts as cheap up
    /// to 300.
    /// </summary>
    bool IsCheap(Listing listing) => listing.Price <= (long)game.World.Items[listing.Item.Template].Price * (1 + listing.Item.Upgrade);

    // Gives unsold goods back when their owner is online and has room. A full bag is reported once a login.
    void GiveBack(Character owner, Listing listing)
    {
        if (Online(owner) is not { Room: not null } player) return;
        if (player.HasRoomFor([listing.Item]))
        {
            player.Take(listing.Item);
            owner.Listings.Remove(listing);
        }
        else if (listing.WaitsFor != player)
        {
            listing.WaitsFor = player;
            player.Note(Unsold(game.World.Items[listing.Item.Template].Name));
        }
    }

    static Text Unsold(Text goods) => new(
        $"Không ai mua {goods.Vi} ở gian hàng của bạn. Hãy chừa một ô trống trong hành trang để nhận lại.",
        $"Nobody bought this from your stall: {goods.En}. It comes back as soon as your inventory has a free slot.",
        $"ไม่มีใครซื้อ{goods.In(Text.Thai)}จากแผงของคุณ จะได้คืนเมื่อกระเป๋ามีช่องว่าง");

    void Restock()
    {
        foreach (StallGoods goods in game.World.Stalls)
            if (stock.GetValueOrDefault(goods) is not { Item.Quantity: > 0 })
                stock[goods] = Add(keepers.Find(keeper => keeper.Name == goods.Owner)!, Game.Create(goods.Item), goods.Price);
    }
}
