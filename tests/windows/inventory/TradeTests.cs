/*
 * Checks how the trade window, the market and the sale window treat the hero's bag and purse, by
 * feeding them server messages written as hex text and comparing the resulting state, dialogs and
 * bytes sent back. A test opens a window with a message, acts on it through its singleton and
 * reads the requests through Sent. Bag and purse hang on the shared Me, so the constructor
 * replaces both before each test. A trade has a fixed order: 25 opens it, both sides lock with 2D,
 * 2E accepts after a wait of five seconds, and 3A carries out the exchange.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The trade window and the two stall windows, with answers written by hand.
public sealed class TradeTests : PlayingTest
{
    /// <summary>
    /// Template ids, as they stand in the messages and in expected texts such as "1 x6", which
    /// means a rest of six potions.
    /// </summary>
    const int SWORD = 0, POTION = 1;
    /// <summary>
    /// CLOSED is no message: the exchange test compares its steps with it and closes the window
    /// instead of receiving it. Bag is the beginning of a bag message with 03 slots, the first two
    /// empty (FFFF), so whatever is appended lands in slot 2. TenPotions appends template 0001 with
    /// 0000000A, a quantity of ten.
    /// </summary>
    const string CLOSED = "the window is closed", Bag = "E1 27 03 FFFF FFFF", TenPotions = $"{Bag} 0001 00 00 0000000A";
    /// <summary>
    /// The partner locks with 0x64 = 100 coins and no items. Listed holds one listing: id 7, 0xFA0
    /// = 4000 seconds left, five units, price 0x2710 = 10,000, template 1. Tests make variants of
    /// it with Replace, which does nothing if the text is not found, so its spacing and digits must
    /// match theirs.
    /// </summary>
    const string PartnerLocks = "2D 00000064 00", Listed = "67 '' 00 00000001 00000007 00000FA0 0005 '5' 00002710 0001 00";

    static TradePopupQor Trade => TradePopupQor.gI();
    static GianHangPopupQor Market => GianHangPopupQor.gI();
    static BanVatPhamPopupQor Sale => BanVatPhamPopupQor.gI();
    /// <summary>
    /// The text counts only while the message box is the open dialog. Null therefore means that
    /// nothing was refused, even if the box still holds an older text.
    /// </summary>
    static string Dialog => GameCanvas.currentDlg == GameCanvas.msgdlg ? GameCanvas.msgdlg.text : null;

    public TradeTests()
    {
        // The 10,000 coins are the base of the sums below: 9,500 after an offer of 500, and 10,100
        // after the partner's 100 have come in.
        frames(60);
        (Me.listItemBag, Me.xu) = (new ItemGame[23], 10_000);
    }

    /// <summary>
    /// Replaces whatever is in the slot with a new object and returns it, so that tests can tell by
    /// identity whether this very item came back. indexUI has to equal the slot, because requests
    /// name an item by it.
    /// </summary>
    static ItemGame Put(int slot, short id, int quantity = 1, bool isLock = false) => Me.listItemBag[slot] = new()
    {
        template = ManagerDataGame.getItemTemplate(id), typeUI = ItemGame.U_BAG, indexUI = slot, quantity = quantity, isLock = isLock, expires = -1,
    };

    /// <summary>
    /// Picks the requests that begin with the command's byte and removes the spaces. No match gives
    /// an empty string, and several are joined by a bare bar, as in "39|39".
    /// </summary>
    string Sent(sbyte command) => string.Join(" | ", session.Bytes.Split(" | ").Where(request => request.StartsWith($"{command:X2}", StringComparison.Ordinal))).Replace(" ", "");

    static void Answer(string typed)
    {
        // The input dialog must already be open with its question, since the confirmed text goes
        // to whatever asked last.
        GameCanvas.inputDlg.tfInput.setText(typed);
        GameCanvas.inputDlg.clickButton(1);
    }

    static void Offer(int slot, string typed = null)
    {
        // A refusal left over from the step before would otherwise be read by Dialog as the result
        // of this one.
        GameCanvas.endDlg();
        Trade.clickCell(slot);
        Trade.clickButInven(0);
        // Without a typed count the item is either offered at once, as a single piece is, or its
        // question stays open for the test to answer later.
        if (typed != null) Answer(typed);
    }

    static void OfferSilver(string typed)
    {
        // As in Offer, an older dialog must go first. Button 1 asks for coins, where button 0
        // offers the selected item.
        GameCanvas.endDlg();
        Trade.clickButInven(1);
        Answer(typed);
    }

    [Fact]
    public void An_offer_is_sent_whole_and_returned_whole()
    {
        // Four ways out: closing the window, the message 39 from the server, and two calls that
        // lead to other screens. Each must give back the whole offer and send a single 39.
        Action[] endings = [Trade.closePopup, () => receive("39"), MapScr.gI().resetButton, MapScr.gI().doHanhTrang];
        foreach (Action end in endings)
        {
            (ItemGame stack, ItemGame sword) = (Put(2, POTION, 10), Put(5, SWORD));
            // Every round opens a new trade with fresh items, and the request log is emptied so
            // that Sent covers this round alone.
            receive("25 'Lan'");
            session.Sent.Clear();
            Offer(2, "4");
            Offer(5);
            Offer(2, "5");
            // The first answers took 4 + 5 of the ten potions. The last one needs no question, so
            // no count is typed here.
            Offer(2);
            OfferSilver("500");
            // Offered goods leave the bag at once, and the coins leave the purse: 10,000 - 500 =
            // 9,500.
            Assert.Equal((null, null, 9500), (Me.listItemBag[2], Me.listItemBag[5], Me.xu));
            Trade.clickTrade();
            // 2D, then 000001F4 = 500 coins and 02 items: slot 02 with 000A = 10 potions, the
            // three offers merged into one entry, and slot 05 with 0000 for the sword, which has
            // no count.
            Assert.Equal("2D000001F40202000A050000", Sent(CmdMsg.TRADE_LOCK_ITEM));

            end();
            // The stack must be the same object with its full quantity, not a second stack beside
            // a reduced one.
            Assert.Equal((stack, 10, sword, 10_000), (Me.listItemBag[2], stack.quantity, Me.listItemBag[5], Me.xu));
            Assert.Equal(("39", false, true), (Sent(CmdMsg.TRADE_CANCEL), MapScr.isShowTrade, Trade.objBg == null));
        }
    }

    [Fact]
    public void Closing_the_item_panel_does_not_end_the_trade()
    {
        Put(5, SWORD);
        receive("25 'Lan'");
        // Both the key and the close button first serve the item panel. The trade behind it has to
        // survive them.
        Action[] ways = [() => strike(Key.Escape), () => doubleClick((UIObject)Trade.objBg.Find("close"))];
        foreach (Action leave in ways)
        {
            tap(Trade.gridInven[5].obj);
            Assert.True(Trade.objPopupInfo.Active);
            leave();
            Assert.Equal((false, true), (Trade.objPopupInfo.Active, MapScr.isShowTrade));
        }
        now += 1000;
        // With no panel open, the same key now reaches the trade itself and ends it.
        strike(Key.Escape);
        Assert.False(MapScr.isShowTrade);
    }

    [Fact]
    public void What_cannot_be_offered_is_refused()
    {
        // The stock exceeds 32,767 on purpose. "40001" fails because it is more than the stock,
        // but "32768" fails although enough potions are there, as it is one above the largest
        // signed 16-bit number.
        Put(0, POTION, 40_000);
        Put(1, SWORD, isLock: true);
        // Nine swords for eight places: slots 2 to 9 are accepted, and slot 10 meets the full
        // offer.
        for (int slot = 2; slot <= 10; slot++) Put(slot, SWORD);
        // More than an int can hold. After 2,000,000,000 are offered, 1,000,000,000 remain, so
        // 1,000,000,001 is too much. 147,483,648 is affordable but would raise the offer to
        // 2,147,483,648, one above int.MaxValue.
        Me.xu = 3_000_000_000;
        receive("25 'Lan'");
        (Action act, string refusal)[] cases =
        [
            .. new[] { "", "0", "-1", "x", "40001", "32768" }.Select(typed => (new Action(() => Offer(0, typed)), mText.INVALID_NUMSPLIT)),
            (() => Offer(1), mText.ONLY_NO_LOCK),
            .. Enumerable.Range(2, 8).Select(slot => (new Action(() => Offer(slot)), (string)null)),
            (() => Offer(10), mText.TRADE_FULL),
            (() => OfferSilver(""), mText.NOT_INPUT_QUANTITY),
            .. new[] { "0", "-1", "1.5" }.Select(typed => (new Action(() => OfferSilver(typed)), mText.INVALID_NUMSPLIT)),
            (() => OfferSilver("3000000001"), mText.NOT_ENOUGH_COIN_IN1),
            (() => OfferSilver("2.000.000.000"), null),
            (() => OfferSilver("1000000001"), mText.NOT_ENOUGH_COIN_IN1),
            (() => OfferSilver("147483648"), mText.INVALID_NUMSPLIT),
        ];
        // The cases build on each other and must run in this order: the accepted ones fill the
        // offer and shrink the purse that later ones are measured against. A null refusal marks an
        // accepted offer.
        foreach ((Action act, string refusal) in cases)
        {
            act();
            Assert.Equal(refusal, Dialog);
        }
        Assert.Equal((8, 2_000_000_000, 1_000_000_000), (Trade.offer.count, Trade.xuGiaoDich, Me.xu));
    }

    // The hero's own mount has only its first star. No message contains the level of the partner's mount.
    [Theory]
    [InlineData("trade", null)]
    [InlineData("market", "46")]
    [InlineData("sale", "46")]
    public void A_mount_on_offer_shows_its_own_stars_and_level(string where, string level)
    {
        // This template id is 0006 in the messages below.
        const int TIGER = 6;
        // The ridden mount keeps the default sys of 0, which gives one star. If the panel took its
        // stars from this mount instead of the one on offer, the count of five would fail.
        Me.listItemThuNuoi[MountPage.RIDDEN] = new() { template = ManagerDataGame.getItemTemplate(TIGER), typeUI = ItemGame.U_MON };
        if (where == "trade")
        {
            receive("25 'Lan'");
            // The partner locks with no coins and one item, the tiger. Its details come separately
            // with 2A, once its cell on the partner's side is clicked.
            receive("2D 00000000 01 0006 00 0001 0001");
            Trade.clickCellTrade(1, 0);
            receive("2A 1E 00 00 FFFFFFFF 000004B0 04 00");
        }
        else if (where == "market")
        {
            receive("5B 0000");
            receive("67 '' 00 00000001 00000007 00000FA0 0001 '1' 00002710 0006 2D");
            Market.clickCell(0);
            // 2D is an upgrade of 45 and 04 the sys. The panel counts both from one, hence level
            // 46 and five stars.
            receive("68 00000007 00002710 2D 04 0000");
        }
        else
        {
            // The hero's own goods need no message for their details, so the same two values are
            // set on the item itself.
            ItemGame tiger = Put(3, TIGER);
            (tiger.upgrade, tiger.sys) = (45, 4);
            MapScr.gI().openPopup(ItemGame.U_BAN_VAT_PHAM);
            Sale.clickCell(0);
        }
        UIObject panel = GameCanvas.currentPop.objListPopupInfo;
        Assert.Equal(5, panel.Children.Count(piece => piece is UIImage star && star.Sprite == LoadData.sprStarThuCuoi[1]));
        // Compares the last two characters of the level row. Without such a row the result is
        // null, as the trade case expects.
        Assert.Equal(level, GameCanvas.currentPop.listText.Find(row => row.text?.StartsWith(mText.Level + ":", StringComparison.Ordinal) == true)?.text[^2..]);
    }

    [Fact]
    public void A_trade_can_be_accepted_five_seconds_after_the_later_lock()
    {
        receive("25 'Lan'");
        press(mText.LOCK1);
        frames();
        Assert.NotNull(shown(mText.choDoiPhuong));
        // The partner locks half a minute after the hero. If the wait were counted from the hero's
        // own lock, it would be over by now.
        now += 30_000;
        receive(PartnerLocks);
        now += 4000;
        // An acceptance that arrives early does not shorten the wait: after four seconds one is
        // still shown, and clicking sends nothing.
        receive("2E");
        Trade.clickTrade();
        frames(2);
        Assert.NotNull(shown($"{mText.wait} 1 {mText.SECOND}"));
        Assert.Equal((null, ""), (shown(mText.dongY), Sent(CmdMsg.TRADE_ACCEPT)));

        now += 1000;
        press(mText.dongY);
        // After acceptance a locked dialog holds the screen until 3A brings the exchange and the
        // new purse, 0x2774 = 10,100.
        Assert.Equal(("2E", true), (Sent(CmdMsg.TRADE_ACCEPT), InfoDialog.isLock));
        receive("3A 0000000000002774");
        Assert.Equal((10_100, false, null), (Me.xu, InfoDialog.isLock, GameCanvas.currentPop));
    }

    [Theory]
    [InlineData("E2 85 0000000000002774 0000000000000000 00000000 00000064 00000064")]
    [InlineData("E4 8C 0000000000002774 00000000")] // a clan's budget with it
    [InlineData("E1 1E 02 0000000000002774")] // a gem that was being polished
    public void A_purse_update_during_a_trade_does_not_double_the_coins(string purse)
    {
        receive("25 'Lan'");
        OfferSilver("500");
        // The server's sum of 0x2774 = 10,100 still contains the 500 on offer, so the purse has to
        // show 9,600. Taken over as it is, it would grow to 10,600 when the trade closes and the
        // offer returns.
        receive(purse);
        Assert.Equal(9600, Me.xu);
        Trade.close();
        Assert.Equal(10_100, Me.xu);
    }

    // Some of ten potions in slot 2 are offered. The data: how many, what is left in the slot, and what arrives between acceptance and exchange.
    [Theory]
    [InlineData(4, "1 x6")]
    [InlineData(10, "-")]
    [InlineData(4, "1 x6", CLOSED)]
    [InlineData(10, "-", CLOSED)]
    [InlineData(4, "1 x6", TenPotions)]
    [InlineData(10, "-", TenPotions, CLOSED)]
    [InlineData(10, "-", CLOSED, TenPotions)]
    [InlineData(10, "1 x3", "09 02 00000003")] // loot
    [InlineData(4, "-", "12 02 0006")] // the rest is used up
    [InlineData(4, "1 x1", "12 02 0005", CLOSED)]
    [InlineData(4, "1 x6", "07 02 0006")] // the exchange counts the rest itself
    [InlineData(4, "1 x6", CLOSED, "07 02 0006")]
    [InlineData(10, "0 x1", "08 02 0000 00 00 00 00000001")] // the partner's sword
    [InlineData(10, "0 x1", CLOSED, "08 02 0000 00 00 00 00000001")]
    [InlineData(4, "1 x6", $"{Bag} 0001 00 00 00000006")] // the bag after the exchange
    [InlineData(4, "1 x6", CLOSED, $"{Bag} 0001 00 00 00000006")]
    [InlineData(10, "0 x1", $"{Bag} 0000 00 00 00 00000001")]
    public void The_exchange_takes_what_was_promised_despite_bag_changes(int offered, string left, params string[] meanwhile)
    {
        // The acceptance is already sent when the other messages arrive, so the exchange must
        // still take the promised potions, even after closing has put them back. Using up 5 of 10
        // and then giving 4 leaves 1, while loot of 3 after giving all 10 leaves 3. Where 07 or a
        // new bag already names the rest of 6, the 4 are not taken again.
        Put(2, POTION, 10);
        receive("25 'Lan'");
        Offer(2, $"{offered}");
        Trade.clickTrade();
        receive(PartnerLocks);
        now += 5000;
        Trade.clickTrade();
        foreach (string message in meanwhile)
        {
            if (message == CLOSED) Trade.closePopup();
            else receive(message);
            // Lets the window notice the change before the next message comes.
            frames(2);
        }
        receive("3A 0000000000002774");
        Assert.Equal(left, Me.listItemBag[2] is { } item ? $"{item.template.id} x{item.rest}" : "-");
        // Closed early or not, the trade is confirmed with a single 39.
        Assert.Equal((10_100, "39"), (Me.xu, Sent(CmdMsg.TRADE_CANCEL)));
    }

    [Fact]
    public void The_end_of_a_closed_trade_leaves_the_next_window_alone()
    {
        (ItemGame sword, ItemGame other) = (Put(2, SWORD), Put(5, SWORD));
        receive("25 'Lan'");
        Offer(2);
        Trade.clickTrade();
        receive(PartnerLocks);
        now += 5000;
        Trade.clickTrade();
        Trade.closePopup();
        // Opens the sale window while the exchange is still outstanding. The sword is back in the
        // bag after closing, but it is still promised to the partner.
        receive("1E 24");
        MapScr.gI().doBagToStand(sword.indexUI);
        receive("3A 0000000000002774");
        // The exchange removes the sword from bag and stand alike and leaves the window open. The
        // stand must then be free to take the second sword.
        Assert.Equal((null, null, true), (Me.listItemBag[2], Sale.taken[0], MapScr.isShowAuctionSale));
        MapScr.gI().doBagToStand(other.indexUI);
        Assert.Same(other, Sale.taken[0]);
    }

    // The server waits for one such message per trade.
    [Fact]
    public void The_end_of_a_trade_is_confirmed_once()
    {
        receive("25 'Lan'");
        frames(2);
        receive("39");
        // The repeated end finds no trade any more and must not be answered again.
        receive("39");
        frames(2);
        Assert.Equal("39", Sent(CmdMsg.TRADE_CANCEL));
    }

    [Fact]
    public void An_offer_stays_when_the_bag_is_sent_again()
    {
        Put(2, POTION, 10);
        receive("25 'Lan'");
        Offer(2, "4");
        Trade.clickTrade();
        // The new bag replaces the item object and names the full ten. The offer of 4 has to be
        // applied to the new stack, which leaves 6, and the locked trade goes on.
        receive(TenPotions);
        frames(2);
        Assert.Equal((4, 6, ""), (Trade.offer[0].numberTrade, Me.listItemBag[2].rest, Sent(CmdMsg.TRADE_CANCEL)));
    }

    [Fact]
    public void A_truncated_listing_answer_ends_the_wait()
    {
        Service.gI().sendToSaleItem(Put(7, SWORD), 5);
        // The complete answer has eight more bytes for the purse, where this one has a single
        // byte. The pending request must be cleared nevertheless, or the client would wait on, and
        // the purse stays as it was.
        receive("66 07 00");
        Assert.Equal((null, 10_000), (UnderWay.request, Me.xu));
    }

    [Fact]
    public void A_changed_bag_cancels_an_offer_and_ends_a_locked_trade()
    {
        Put(2, POTION, 10);
        ItemGame sword = Put(5, SWORD);
        receive("25 'Lan'");
        // The question for the count stays open while the stack beneath it is replaced. The answer
        // then refers to an item that is gone, so nothing is offered.
        Offer(2);
        Put(2, POTION, 7);
        Answer("3");
        Assert.Equal(0, Trade.offer.count);

        Offer(5);
        Offer(2, "7");
        Trade.clickTrade();
        // Uses up all seven potions although they are locked in the offer. The client can no
        // longer keep its promise and cancels: the sword comes back, the potions do not.
        receive("12 02 0007");
        frames(2);
        Assert.Equal(("39", sword, null), (Sent(CmdMsg.TRADE_CANCEL), Me.listItemBag[5], Me.listItemBag[2]));

        receive("25 'Lan'");
        Offer(5);
        Trade.clickTrade();
        // The same for an item that vanishes from its slot. The second 39 belongs to this second
        // trade.
        receive("0A 05");
        frames(2);
        Assert.Equal(("39|39", null), (Sent(CmdMsg.TRADE_CANCEL), Me.listItemBag[5]));
    }

    void OpenMarket(string list = Listed)
    {
        // The order of the server's answers: the sellers, the goods, then the details of the
        // clicked item, which bring up the panel with the buy button.
        receive("5B 0000");
        receive(list);
        Market.clickCell(0);
        receive("68 00000007 00000001");
    }

    [Fact]
    public void A_purchase_needs_a_valid_count_and_an_unchanged_list()
    {
        OpenMarket();
        Assert.NotNull(shown("1h"));
        // Of the 4000 seconds, 3950 have now passed, and the last 50 are shown as a bare number
        // instead of hours.
        now += 3_950_000;
        frames(2);
        Assert.NotNull(shown("50"));

        (string typed, string refusal)[] refused =
            [("", mText.NOT_INPUT_QUANTITY), .. new[] { "0", "-2", "x" }.Select(typed => (typed, mText.INVALID_NUMSPLIT)), ("1001", mText.muaToiDa1000), ("99999999999", mText.muaToiDa1000)];
        foreach ((string typed, string refusal) in refused)
        {
            GameCanvas.endDlg();
            Market.clickButton(GianHangPopupQor.BUY);
            Answer(typed);
            // The typed text stands on both sides so that a failure names the input it belongs to.
            Assert.Equal((typed, refusal), (typed, Dialog));
        }
        Market.clickButton(GianHangPopupQor.BUY);
        // The price rises from 10,000 to 10,001 while the question is open. The answer was meant
        // for the old price, so it must not buy.
        receive(Listed.Replace("00002710", "00002711"));
        Answer("1");
        Assert.Equal((mText.choiceChanged, ""), (Dialog, Sent(CmdMsg.BUY_ITEM_GIAN_HANG)));
        GameCanvas.endDlg();

        Market.clickCell(0);
        Market.clickButton(GianHangPopupQor.BUY);
        // The highest count that passes, 0x3E8 at the end of the request. 1001 was refused above.
        Answer("1000");
        Assert.Equal("6900000007000003E8", Sent(CmdMsg.BUY_ITEM_GIAN_HANG));
        session.Sent.Clear();
        // The answer to the purchase ends the waiting dialog and makes the client ask for the
        // market anew.
        receive("69");
        Assert.Equal((null, "5B00000000"), (GameCanvas.currentDlg, Sent(CmdMsg.REQUEST_GIAN_HANG)));

        // Of a single unit no count need be typed: an empty field buys one.
        receive(Listed.Replace("0005 '5'", "0001 '1'"));
        Market.clickCell(0);
        Market.clickButton(GianHangPopupQor.BUY);
        Answer("");
        Assert.Equal("690000000700000001", Sent(CmdMsg.BUY_ITEM_GIAN_HANG));
    }

    /// <summary>
    /// Builds a list like Listed with any number of listings, which differ only in id and price.
    /// </summary>
    static string Goods(params (int id, int price)[] listings) =>
        $"67 '' 00 {listings.Length:X8}" + string.Concat(listings.Select(listing => $" {listing.id:X8} 00000FA0 0005 '5' {listing.price:X8} 0001 00"));

    [Fact]
    public void Listings_keep_their_cells_when_the_market_updates()
    {
        receive("5B 0000");
        receive(Goods((1, 30), (2, 90), (3, 60)));
        Market.sort();
        // The dearest comes first: 90, 60, 30.
        Assert.Equal([2, 3, 1, null], Ids());
        Market.clickCell(1);
        receive("68 00000003 00000001");
        // Remembers where the buy button is, since the panel will be gone when this place is
        // clicked again.
        Vector2 buy = middle((UIObject)shown(mText.buy).Parent);
        frames(60);

        receive(Goods((4, 99), (3, 60), (2, 90)));
        Assert.Equal((true, 1), (Market.objPopupInfo.Active, Market.grid.selected));
        // Listing 1 is gone and leaves a gap, and the new listing 4 goes behind the others. If the
        // cells closed up or were sorted again, a click could hit other goods than the player saw.
        Assert.Equal([2, 3, null, 4], Ids());

        receive(Goods((4, 99), (2, 90)));
        frames(2);
        // A click meant for the vanished button must not select the cell that now lies under it.
        click(buy);
        Assert.Equal((false, -1), (Market.objPopupInfo.Active, Market.grid.selected));
        Assert.Equal([2, null, null, 4], Ids());

        static int?[] Ids() => [.. Enumerable.Range(0, 4).Select(cell => Market.grid[cell].item?.itemId)];
    }

    [Fact]
    public void Repeated_goods_show_no_panel_before_an_items_details()
    {
        receive("5B 0000");
        receive(Goods((1, 30), (2, 90)));
        Market.clickCell(0);
        receive("68 00000001 00000001");
        Market.clickCell(1);
        receive(Goods((1, 30), (2, 90)));
        // Item 2 is clicked but its details are still on the way. The repeated list must not show
        // it early, so the panel keeps item 1 until 68 arrives.
        Assert.Equal(1, Market.itemInfo.item.itemId);
        receive("68 00000002 00000001");
        Assert.Equal(2, Market.itemInfo.item.itemId);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Of_two_sellers_with_one_name_the_clicked_one_is_chosen(int clicked)
    {
        receive("5B 0002 'Lan' 'Lan'");
        tap(row(clicked));
        // Two sellers fill rows 1 and 2, below a row 0 that names neither. A choice remembered by
        // name would light up both.
        Assert.Equal([clicked], Enumerable.Range(0, 3).Where(i => ((UIImage)row(i)).Sprite == LoadData.sprCell[1]));

        static UIObject row(int i) => (UIObject)Market.objBg.Find("row " + i);
    }

    [Fact]
    public void A_seller_whose_last_goods_were_bought_leaves_the_list()
    {
        receive("5B 0002 'Lan' 'Mai'");
        Market.clickListName(1);
        receive(Listed.Replace("67 ''", "67 'Mai'"));
        BuyAll();
        receive("5B 0001 'Lan'");
        // Mai is missing from the new list, so the choice is reset rather than left pointing past
        // its end.
        Assert.Equal(("Lan", GianHangPopupQor.NONE), (Assert.Single(Market.listNameGianHang), Market.indexDaiLy));
        Assert.EndsWith("5B00000000", Sent(CmdMsg.REQUEST_GIAN_HANG));

        receive(Listed);
        BuyAll();
        Market.close();
        // The purchase has asked for the market again, and its answer comes after the window is
        // closed.
        receive("5B 0000");
        Assert.True(Market.objBg == null, "the answer to a closed market opens it again");

        void BuyAll()
        {
            Market.clickCell(0);
            receive("68 00000007 00000001");
            Market.clickButton(GianHangPopupQor.BUY);
            Answer("5");
            receive("69");
        }
    }

    [Theory]
    [InlineData("1E 25")]
    [InlineData(Listed)]
    public void A_market_that_opens_without_its_sellers_asks_for_them(string opening)
    {
        receive(opening);
        // Both messages open the window without the names, so it has to request them itself.
        Assert.EndsWith("5B02", Sent(CmdMsg.REQUEST_GIAN_HANG));
        receive("5B 0001 'Lan'");
        Assert.NotNull(shown("Lan"));
    }

    // A server may name the seller of each item, or send its count instead.
    [Theory]
    [InlineData("5", true)]
    [InlineData("Lan", true)]
    [InlineData("Mai", false)]
    public void A_chosen_seller_sells_only_own_goods(string seller, bool isSold)
    {
        // The field behind the count holds either a number or a name. A number says nothing about
        // the seller and passes, but a name must equal the chosen one, or no request goes out.
        OpenMarket(Listed.Replace("67 ''", "67 'Lan'").Replace("'5'", $"'{seller}'"));
        Market.clickButton(GianHangPopupQor.BUY);
        Answer("1");
        Assert.Equal(isSold ? "690000000700000001" : "", Sent(CmdMsg.BUY_ITEM_GIAN_HANG));
    }

    [Fact]
    public void A_late_list_does_not_reopen_a_closed_market()
    {
        OpenMarket();
        Market.clickTab(1);
        Market.close();
        // The answer to the tab's request comes too late and is dropped. Just this one is owed:
        // the next list opens the market again, on the tab chosen before.
        receive(Listed);
        Assert.Null(GameCanvas.currentPop);

        receive(Listed);
        Assert.Equal((true, 1), (GameCanvas.currentPop == Market, Market.indexTab));
    }

    [Fact]
    public void Selling_checks_price_fee_and_item_and_returns_the_rest()
    {
        (ItemGame first, ItemGame second) = (Put(3, SWORD), Put(7, POTION, 5));
        // Locked goods cannot be sold, so this sword must be missing from the list.
        Put(1, SWORD, isLock: true);
        receive("1E 24");
        Assert.Equal([first, second], Sale.listItemUpdate);

        string Sell(string price, long xu)
        {
            GameCanvas.endDlg();
            Me.xu = xu;
            Sale.tfPrice.setText(price);
            Sale.clickButton(BanVatPhamPopupQor.SELL);
            return Dialog;
        }
        // Each call passes one more check, which shows their order: a price, then 5000 coins for
        // the fee, then an item.
        Assert.Equal([mText.banChuaNhapTien, mText.banPhaiCoItNhat5kDeDang, mText.chuaChonItem], new[] { Sell("", 0), Sell("1", 4999), Sell("1", 5000) });

        GameCanvas.endDlg();
        for (int i = 0; i < 2; i++)
        {
            Sale.clickCell(i);
            press(mText.select);
        }
        // Selects the sword already on the stand and takes it back. The potions, chosen second,
        // stay.
        Sale.clickCell(0);
        doubleClick((UIObject)Sale.objBg.Find("close"));
        Assert.Equal((first, second), (Me.listItemBag[3], Sale.slot.item));
        // The last price is one above int.MaxValue.
        foreach (string price in new[] { "0", "x", "2147483648" }) Assert.Equal(mText.INVALID_NUM, Sell(price, 5000));
        GameCanvas.endDlg();
        Sale.tfPrice.setText("");
        Sale.tfPrice.focus();
        // Types by keyboard instead of setting the text, so the decimal point passes through the
        // field's own handling of keys.
        write("1.5");
        Sale.clickButton(BanVatPhamPopupQor.SELL);
        Assert.Equal(mText.INVALID_NUM, Dialog);
        Assert.Equal($"5 x Potion: {mText.SALE_ASK}25.000 {mText.xuThuong}{mText.moiCai}{mText.cuoiCauHoi}", Sell("25000", 5000));
        press(mText.YES);
        // Slot 07 and the price 0x61A8 = 25,000.
        Assert.Equal("6607000061A8", Sent(CmdMsg.SEND_ITEM_TO_AUCTION));

        // Closing returns the potions although the answer is outstanding. When it arrives, they
        // must leave the bag all the same.
        Sale.close();
        Assert.Same(second, Me.listItemBag[7]);
        receive("66 07 0000000000000000");
        Assert.Equal((null, null), (Me.listItemBag[7], GameCanvas.currentDlg));
    }
}
