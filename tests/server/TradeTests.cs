/*
 * Plays trades, market listings and shop sales through real client connections, and compares what
 * the clients are told with the characters held in the server's memory. Each test starts its own
 * server on a temporary folder, brings in players and sends hex messages. Expect and CatchUp also
 * keep the two sides in step: once an answer has come, the server has dealt with the request, and
 * its state can be read or changed directly. Time is moved by hand with Advance.
 */
namespace Kessar.Server.Tests;

// Between two connected clients.
public sealed class TradeTests : IDisposable
{
    /// <summary>
    /// Sword and Ruby are item templates; the others are commands of group 0 as they arrive. Sent
    /// commands are written in hex, so Listed, 102, answers a sent 66.
    /// </summary>
    const int Sword = 96, Ruby = 640, Invited = 43, Opened = 37, Locked = 45, Cancelled = 57, Ticker = -24, Done = 58, Sold = 14, Listed = 102, Goods = 103, Bought = 105;

    /// <summary>
    /// xUnit creates a new instance for each case, so cases share no accounts, while two servers
    /// started within one test do.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    PracticeServer Start() => new(new ServerOptions { AccountFolder = folder, SteppedWithSeed = 1 });

    /// <summary>
    /// Returns the server's own object, not a copy: a test that writes to its Bag changes the game.
    /// </summary>
    static Character Of(PracticeServer server, TestPlayer player) => server.Game.Accounts.Characters.Single(character => character.Id == player.Id);

    /// <summary>
    /// Gives -1 when the bag holds no sword, so check that one is there before the slot goes into a
    /// message.
    /// </summary>
    static int SwordSlot(PracticeServer server, TestPlayer player) => Array.FindIndex(Of(server, player).Bag, item => item?.Template == Sword);

    /// <summary>
    /// Only the first player gets a sword, but all get money. CatchUp makes sure that the commands
    /// have taken effect before the caller reads the bag or the silver.
    /// </summary>
    static void Equip(params TestPlayer[] players)
    {
        players[0].Command($"/item {Sword}");
        foreach (TestPlayer player in players)
        {
            player.Command("/money");
            player.Client.CatchUp();
        }
    }

    [Theory]
    [InlineData("kept")]
    [InlineData("sold")]
    [InlineData("stripped of its gem")]
    public void Both_offers_change_hands_completely_or_not_at_all(string swordIs)
    {
        using PracticeServer server = Start();
        using TestPlayer giver = new(server, "giver"), payer = new(server, "payer");
        Equip(giver, payer);
        (int slot, long silver) = (SwordSlot(server, giver), Of(server, payer).Silver);
        // This is the live list inside the giver's sword, so clearing it later alters an item that
        // is already on offer.
        List<Item> gems = Of(server, giver).Bag[slot]!.Gems;
        gems.Add(new() { Template = Array.FindIndex(server.Game.World.Items, item => item.Type == ItemTypes.Gem) });

        BeginTrade(giver, payer);
        giver.Client.Send("2D", $"00000000 01 {slot:X2} 0000");
        // Four bytes of silver and one more byte come before the item's template.
        Assert.Equal(Sword, payer.Client.Expect(0, Locked).Skip(5).Short());
        payer.Client.Send("2D", "000001F4 00");
        Assert.Equal(500, giver.Client.Expect(0, Locked).Int());

        bool isDone = swordIs == "kept", isSold = swordIs == "sold";
        // The sword changes only after both offers are locked, so the server has to compare it
        // with the offer again at the end. The sale travels on the same connection as the
        // confirmation and is therefore handled first.
        if (isSold) giver.Client.Send("0E", $"{slot:X2} 00000001");
        else if (!isDone) gems.Clear();
        giver.Client.Send("2E0000");
        payer.Client.Send("2E0000");
        foreach (TestPlayer player in new[] { giver, payer }) player.Client.Expect(0, isDone ? Done : Cancelled);

        int paid = isDone ? 500 : 0;
        // Kept: only the payer has the sword. Sold: neither has it. Stripped: it stays with the
        // giver. Silver moves only in the first case; the shop sale is expected to leave it
        // unchanged too.
        Assert.Equal((!isDone && !isSold, isDone), (SwordSlot(server, giver) >= 0, SwordSlot(server, payer) >= 0));
        Assert.Equal((silver + paid, silver - paid), (Of(server, giver).Silver, Of(server, payer).Silver));
    }

    /// <summary>
    /// The invited player must be named "payer", because the inviter's opening message is checked
    /// for that name. The invitation carries the inviter's id, which the answer sends back.
    /// </summary>
    static void BeginTrade(TestPlayer inviter, TestPlayer other)
    {
        inviter.Client.Send("2B", $"{other.Id:X8}");
        other.Client.Send("2C", $"{other.Client.Expect(0, Invited).Int():X8}");
        Assert.Equal("payer", inviter.Client.Expect(0, Opened).Text());
    }

    [Theory]
    [InlineData("died", "chết")]
    [InlineData("lost the line", "rời đi")]
    [InlineData("walked out", "người kia đã hủy")]
    [InlineData("offered a locked item", "không thể giao dịch")]
    public void The_other_side_of_an_ended_trade_reads_the_reason(string partner, string reason)
    {
        using PracticeServer server = Start();
        using TestPlayer giver = new(server, "giver"), payer = new(server, "payer");
        Equip(giver);
        int slot = SwordSlot(server, giver);
        // Matters only to the last case; the others never offer the sword.
        Of(server, giver).Bag[slot]!.Locked = true;
        BeginTrade(giver, payer);

        if (partner == "died") giver.Command("/die");
        else if (partner == "lost the line") giver.Dispose();
        else if (partner == "walked out") giver.Client.Send("39", "");
        else giver.Client.Send("2D", $"00000000 01 {slot:X2} 0000");

        // The order counts: Expect discards what it passes over, so the reason must come after the
        // cancellation.
        payer.Client.Expect(0, Cancelled);
        Assert.Contains(reason, payer.Client.Expect(0, Ticker).Text());
    }

    /// <summary>
    /// The limit is tried from both sides, at 29 and 31 seconds. In the third case no time passes,
    /// so only the request to the friend can have ended the first one.
    /// </summary>
    [Theory]
    [InlineData(29, false, true)]
    [InlineData(31, false, false)]
    [InlineData(0, true, false)]
    public void A_request_ends_after_30_seconds_or_with_the_next_one(int seconds, bool asksFriend, bool isOpen)
    {
        using PracticeServer server = Start();
        using TestPlayer asker = new(server, "asker"), stranger = new(server, "stranger"), friend = new(server, "friend");
        asker.Client.Send("2B", $"{stranger.Id:X8}");
        stranger.Client.Expect(0, Invited);
        if (asksFriend)
        {
            asker.Client.Send("2B", $"{friend.Id:X8}");
            friend.Client.Expect(0, Invited);
        }
        server.Advance(seconds);

        stranger.Client.Send("2C", $"{asker.Id:X8}");
        // Waits until the server has handled the stranger's answer. Without this, the asker could
        // catch up too early and miss the opening.
        stranger.Client.CatchUp();
        Assert.Equal(isOpen, asker.Client.CatchUp().Any(message => message is (0, Opened, _)));
        // The newer request must still be good after the stranger's failed answer.
        if (!asksFriend) return;
        friend.Client.Send("2C", $"{asker.Id:X8}");
        Assert.Equal("friend", asker.Client.Expect(0, Opened).Text());
    }

    // The giver's client reports the end of the first trade after the second one has begun.
    [Fact]
    public void The_late_end_of_one_trade_leaves_the_next_alone()
    {
        using PracticeServer server = Start();
        using TestPlayer giver = new(server, "giver"), payer = new(server, "payer");
        BeginTrade(giver, payer);
        payer.Client.Send("39", "");
        giver.Client.Expect(0, Cancelled);

        BeginTrade(giver, payer);
        // The server must take this as the giver's belated end of the first trade. The same
        // message sent once more does cancel the second.
        giver.Client.Send("39", "");
        Assert.DoesNotContain(payer.Client.CatchUp(), message => message is (0, Cancelled, _));
        giver.Client.Send("39", "");
        payer.Client.Expect(0, Cancelled);
    }

    // Small potions, star stones that are worth 14.580 each, and hats that a shop sells for gold. A twentieth is tax. The seller gets one notice.
    [Theory]
    [InlineData(13, 10_000, 0)]
    [InlineData(5, 14_581, 0)]
    [InlineData(5, 14_580, 831_060)]
    [InlineData(695, 10_000, 570_000)]
    public void Actors_buy_a_whole_stack_for_at_most_its_worth(int item, int price, int proceeds)
    {
        using PracticeServer server = Start();
        using TestPlayer seller = new(server, "seller");
        Equip(seller);
        // A stack of 60 at 14.580 brings 874.800, less a twentieth 831.060. One coin more per
        // piece and nobody buys.
        Of(server, seller).Bag[0] = new() { Template = item, Quantity = 60 };
        seller.Client.Send("66", $"00 {price:X8}");
        // The balance is taken from the answer to the listing, so whatever listing itself costs
        // does not disturb the comparison.
        long silver = seller.Client.Expect(0, Listed).Skip(1).Long();

        for (int beat = 0; beat < 20; beat++) server.Advance(Market.Beat);

        Assert.Equal(proceeds > 0 ? 1 : 0, seller.Client.CatchUp().Count(message => message is (0, Ticker, _)));
        Assert.Equal(silver + proceeds, Of(server, seller).Silver);
    }

    [Fact]
    public void Unsold_items_wait_for_room_with_one_notice_a_login()
    {
        using PracticeServer server = Start();
        using (TestPlayer seller = new(server, "seller"))
        {
            Character self = Of(server, seller);
            // The listing runs out at the first beat. The bag is filled only afterwards, with
            // empty slots alone being replaced, so the item has nowhere to return to and stays
            // listed.
            server.Game.Market.Add(self, new() { Template = Sword }, 200_000_000).SecondsLeft = Market.Beat;
            for (int slot = 0; slot < self.Bag.Length; slot++) self.Bag[slot] ??= new() { Template = Sword };
            Assert.Equal((1, 1), (Told(seller, beats: 3), self.Listings.Count));
        }
        using TestPlayer back = new(server, "seller");
        Assert.Equal(1, Told(back, beats: 3));
        // Slot 4 is now the only free one, so the next beat must put the sword there and remove
        // the listing.
        Of(server, back).Bag[4] = null;
        Told(back, beats: 1);
        Assert.Equal((Sword, 0), (Of(server, back).Bag[4]?.Template, Of(server, back).Listings.Count));

        int Told(TestPlayer player, int beats)
        {
            // Empties the stream first, so that only notices from these beats are counted.
            player.Client.CatchUp();
            for (int beat = 0; beat < beats; beat++) server.Advance(Market.Beat);
            return player.Client.CatchUp().Count(message => message is (0, Ticker, _) && message.Payload.Text().Contains("gian hàng"));
        }
    }

    /// <summary>
    /// The proceeds are 95 percent of count times 30.000: 1.200 potions bring 36.000.000, less tax
    /// 34.200.000.
    /// </summary>
    [Theory]
    [InlineData(Sword, 8, 1, " +8, thu về 28.500 xu sau thuế.")]
    [InlineData(13, 0, 1200, ", thu về 34.200.000 xu sau thuế.")]
    [InlineData(Ruby, 3, 1, " +3, thu về 28.500 xu sau thuế.")]
    public void A_sale_notice_names_the_item_and_the_proceeds(int template, int level, int count, string end)
    {
        using PracticeServer server = Start();
        using TestPlayer seller = new(server, "seller");
        Character self = Of(server, seller);
        // Adds up the first entries of the table, as many as the level; level 0 gives 0.
        int experience = server.Game.World.Refining.GEM_EXP_UP.Take(level).Sum();
        Listing listing = server.Game.Market.Add(self, new() { Template = template, Upgrade = level, Experience = experience, Quantity = count }, 30_000);
        seller.Client.CatchUp();

        // Post does not wait for the sale; the Expect below does. Earlier notices were read
        // beforehand, so the next one belongs to this sale.
        server.Game.Thread.Post(() => server.Game.Market.Sell(self, listing, count));

        string number = count > 1 ? "1.200 x " : "";
        Assert.Equal($"Gian hàng của bạn đã bán {number}{server.Game.World.Items[template].Name.Vi}{end}", seller.Client.Expect(0, Ticker).Text());
    }

    [Fact]
    public void A_shop_takes_a_stack_of_any_size()
    {
        using PracticeServer server = Start();
        using TestPlayer seller = new(server, "seller");
        Of(server, seller).Bag[0] = new() { Template = 13, Quantity = 50_000 };

        seller.Client.Send("0E", $"00 {50_000:X8}");

        // 50.000 is more than a signed 16-bit count can hold, so the sale may be reported in
        // several messages, and their counts are added up.
        int[] counts = [.. seller.Client.CatchUp().Where(message => message is (0, Sold, _)).Select(message => message.Payload.Skip(9).Short())];
        Assert.Equal((50_000, null), (counts.Sum(), Of(server, seller).Bag[0]));
    }

    [Fact]
    public void A_listing_survives_a_restart_and_is_paid_once()
    {
        long silver;
        // The client closes before the server, and both before the next server opens the same
        // folder.
        using (PracticeServer before = Start())
        using (TestPlayer seller = new(before, "seller"))
        {
            Equip(seller);
            seller.Client.Send("66", $"{SwordSlot(before, seller):X2} {20_000:X8}");
            silver = seller.Client.Expect(0, Listed).Skip(1).Long();
        }

        using PracticeServer server = Start();
        using TestPlayer buyer = new(server, "buyer");
        buyer.Command("/money");
        buyer.Client.Send("5B", $"00 {TestPlayer.Text("seller")} 00");
        Payload goods = buyer.Client.Expect(0, Goods);
        // Reading moves through the payload, so the name, the count and then the id must be read
        // in this order.
        Assert.Equal(("seller", 1), (goods.Text(), goods.Skip(1).Int()));
        int id = goods.Int();
        // Both attempts get an answer, but the second must neither hand over another sword nor pay
        // again: the seller, now offline, gains 20.000 less a twentieth, once.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            buyer.Client.Send("69", $"{id:X8} 00000001");
            buyer.Client.Expect(0, Bought);
        }
        Assert.Single(Of(server, buyer).Bag, item => item?.Template == Sword);
        Assert.Equal(silver + 19_000, server.Game.Accounts.Characters.Single(character => character.Name == "seller").Silver);
    }
}
