/*
 * Lets players browse the market's listings, buy from them and put their own items up for sale.
 * Open branches on the first byte of the request to the goods, the sale window or the list of
 * stall owners. Describe and Buy take a listing's id, which ListGoods sent, and look it up again
 * with Find, as it may have gone since. Offer and Buy change silver and items together with the
 * market, then save the accounts.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Browsing the stall market, buying from it and selling into it.</summary>
static class Stalls
{
    const int AskGoods = 0, AskToSell = 1, SaleWindow = 36, Equipment = 0;
    /// <summary>
    /// The price limits apply to one item, not to the stack.
    /// </summary>
    const int Fee = 5000, Cheapest = 10_000, Dearest = 200_000_000, MostAtOnce = 1000;

    static readonly Text
        WrongPrice = new("Giá bán phải từ 10.000 đến 200.000.000 xu.", "The price must be from 10.000 to 200.000.000 silver.", "ราคาต้องอยู่ระหว่าง 10.000 ถึง 200.000.000 เหรียญ"),
        NotSoMany = new("Gian hàng không còn đủ vật phẩm này.", "The stall does not have that many.", "แผงนี้มีไอเทมไม่พอ");

    public static void Open(Player player, ByteReader fields)
    {
        switch (fields.Byte())
        {
            // C# evaluates arguments from left to right, so the owner's name is read before the
            // tab, as the message has them.
            case AskGoods: ListGoods(player, fields.Text(), fields.Byte()); break;
            case AskToSell: player.Send(MainCommand.OpenWindow, w => w.Byte(SaleWindow)); break;
            default:
                string[] owners = [.. player.Game.Market.OnSale.Select(offer => offer.Owner.Name).Distinct()];
                player.Send(MainCommand.StallMarket, w => w.LongList(owners, (_, name) => w.Text(name)));
                break;
        }
    }

    static void ListGoods(Player player, string owner, int tab)
    {
        ItemTemplate[] templates = player.Game.World.Items;
        // Tab 0 holds the items that are worn, and any other tab number holds all the rest.
        Listing[] goods = [.. player.Game.Market.OnSale
            .Where(offer => (owner == "" || offer.Owner.Name == owner) && templates[offer.Listing.Item.Template].IsWorn() == (tab == Equipment))
            .Select(offer => offer.Listing)];
        player.Send(MainCommand.StallItems, w => w.Text(owner).Byte(tab).Int(goods.Length).Each(goods, (_, listing) =>
        {
            Item item = listing.Item;
            // The short is capped, so the full quantity follows as text: a stack of 40,000 is sent
            // as 32,767 and then as "40000".
            w.Int(listing.Id).Int(listing.SecondsLeft).Short(Math.Min(item.Quantity, short.MaxValue));
            w.Text($"{item.Quantity}").Int(listing.Price).Short(item.Template).Byte(item.Upgrade);
            if (templates[item.Template].Type == ItemTypes.Gem) w.Int(item.Experience);
        }));
    }

    /// <summary>
    /// With no match the default tuple has both parts null, which is what the callers test for.
    /// </summary>
    static (Character? Owner, Listing? Listing) Find(Player player, int id) => player.Game.Market.OnSale.FirstOrDefault(offer => offer.Listing.Id == id);

    public static void Describe(Player player, ByteReader fields)
    {
        if (Find(player, fields.Int()).Listing is not { Item: var item } listing)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        ItemTemplate template = player.Game.World.Items[item.Template];
        player.Send(MainCommand.StallItemDetails, w =>
        {
            w.Int(listing.Id).Int(Shops.Value(template));
            // Other items end after the shop value. Option values go out as shorts here, but as
            // ints in ItemDetails.
            if (template.IsWorn() || template.IsMount() || template.Type is ItemTypes.Gem or ItemTypes.FashionWeapon)
                w.Byte(item.Upgrade).Byte(ItemDetails.ElementOrStars(template, item)).LongList(ItemDetails.Options(player.Game.World, item), (_, option) => w.Byte(option.Option).Short(option.Value));
        });
    }

    public static void Buy(Player player, ByteReader fields)
    {
        int id = fields.Int();
        int count = fields.Int();

        // The order matters: Take changes the bag, so it is the last condition, and silver is paid
        // only if it succeeds. The price is multiplied as a long, because 200,000,000 * 1000 is
        // far beyond an int.
        if (Find(player, id) is not ({ } owner, { } listing)) player.Refuse(Notices.NoSuchThing);
        else if (count is < 1 or > MostAtOnce || count > listing.Item.Quantity) player.Refuse(NotSoMany);
        else if ((long)listing.Price * count > player.Self.Silver) player.Refuse(Notices.NotEnoughMoney);
        else if (player.Take(listing.Item.With(count)))
        {
            player.Self.Silver -= (long)listing.Price * count;
            player.SendMoney();
            player.Game.Market.Sell(owner, listing, count);
            // Saved only after both the buyer's payment and the market's sale, so that the two are
            // stored together.
            player.Game.Accounts.Save();
        }
        // After a refusal too, because the list may be out of date.
        player.Send(MainCommand.BuyFromStall);
    }

    public static void Offer(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        int price = fields.Int();

        Character self = player.Self;
        // The checks change nothing, so a refused offer costs no fee.
        if (player.InBag(slot) is not { } item) player.Refuse(Notices.NoSuchThing);
        else if (item.Locked || player.Game.World.Items[item.Template].IsForQuest()) player.Refuse(Notices.Bound);
        else if (price is < Cheapest or > Dearest) player.Refuse(WrongPrice);
        else if (self.Silver < Fee) player.Refuse(Notices.NotEnoughMoney);
        else
        {
            self.Silver -= Fee;
            // The whole stack leaves the bag and the same item goes to the market, so it must not
            // stay in both places. The price is for one item: 50 items at 10,000 bring 500,000 if
            // all are sold.
            self.Bag[slot] = null;
            player.Game.Market.Add(self, item, price);
            player.Game.Accounts.Save();
            player.Send(MainCommand.OfferOnStall, w => w.Byte(slot).Long(self.Silver));
        }
    }
}
