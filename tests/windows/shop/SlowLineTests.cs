/*
 * Measures what quick clicks achieve while the server's answers are late, by comparing money, bag,
 * chest and listings before and after. `line.Lag` sets the delay, and `ClickEvery` clicks at fixed
 * places and times without looking at the results. Tests therefore first go through a dialog once
 * to learn where its buttons lie, cancel it, and only then slow the line down. Up to a certain
 * delay the clicks have to count as if the answers had come at once. Beyond it the wait appears,
 * and the tests from there on settle which clicks are dropped, and for how long.
 */
using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Clicks at the player's own pace on any line. Clicks before the wait is shown count, in their order.
public sealed class SlowLineTests : SteppedGame
{
    static ShopItemPopup Shop => ShopItemPopup.gI();
    static BagPopupQor Bag => BagPopupQor.gI();
    static GianHangPopupQor Market => GianHangPopupQor.gI();
    static BanVatPhamPopupQor Sale => BanVatPhamPopupQor.gI();

    /// <summary>
    /// Loading and the gift of money happen before a test sets its lag, so they do not take part in
    /// what is measured.
    /// </summary>
    public SlowLineTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        command("/money");
    }

    // Clicks so many seconds apart, without looking at the results.
    void ClickEvery(double apart, params UIObject[] buttons) => ClickEvery(apart, slip: 0, buttons);

    // Between pressing and letting go, the mouse slips by so many pixels.
    void ClickEvery(double apart, int slip, params UIObject[] buttons) => ClickEvery(apart, slip, [.. buttons.Select(middle)]);

    /// <summary>
    /// Clicks at places, not at objects: the overloads for buttons work out the middles before the
    /// first click, so a button that moves meanwhile is missed, as it would be by a player who does
    /// not look.
    /// </summary>
    void ClickEvery(double apart, int slip, params Vector2[] places)
    {
        foreach (Vector2 place in places)
        {
            Input.Touch(0, TouchPhase.Began, place);
            frames(2);
            Input.Touch(0, TouchPhase.Ended, place + new Vector2(slip, 0));
            // The two frames of pressing are part of the interval. At 50 frames a second, 0.25
            // seconds are 12 frames: 2 pressed and 10 after letting go.
            frames((int)(apart * FRAMES_A_SECOND) - 2);
        }
    }

    /// <summary>
    /// The first exchange brings the goods, the second the details of the first item, so the buy
    /// button is ready when this returns. Call it before setting the lag.
    /// </summary>
    void Open(int code)
    {
        Map.openPopup(code);
        exchange();
        exchange();
    }

    /// <summary>
    /// The last row adds a slip of 7 pixels between pressing and letting go, which must still count
    /// as a click and not as a drag.
    /// </summary>
    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(0.3, 3)]
    [InlineData(0.2, 4)]
    [InlineData(0.2, 4, 7)]
    public void Ten_clicks_are_ten_purchases(double apart, int lag, int slip = 0)
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        line.Lag = lag;
        ClickEvery(apart, slip, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
        // Leaves time for clicks that are still queued and for their answers. The money must then
        // be short by exactly ten prices: less means lost clicks, more means doubled ones.
        frames(5 * FRAMES_A_SECOND);
        Assert.Equal(10 * Shop.listItem[0].buyCoin, before - Me.xu);
    }

    [Fact]
    public void Two_clicks_within_a_long_frame_are_two_purchases()
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        line.Lag = 3;
        Vector2 place = middle(Shop.butLeft.obj);
        // All four touches are handed over before the next frame runs. Reading only the latest
        // state of the finger would lose the first click.
        foreach (TouchPhase phase in new[] { TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended }) Input.Touch(0, phase, place);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(2 * Shop.listItem[0].buyCoin, before - Me.xu);
    }

    /// <summary>
    /// The limit lies between 0.45 and 0.55 seconds: a second click within it belongs to the first,
    /// a later one is a new purchase. The lag must not shift it, so both intervals are also tried
    /// with 3.
    /// </summary>
    [Theory]
    [InlineData(0.1, 0, 1)]
    [InlineData(0.1, 3, 1)]
    [InlineData(0.45, 0, 1)]
    [InlineData(0.55, 0, 2)]
    [InlineData(0.55, 3, 2)]
    public void A_double_click_pays_gold_once(double apart, int lag, int bought)
    {
        Open(ItemGame.U_SHOP);
        int before = Me.luong;
        line.Lag = lag;
        ClickEvery(apart, Shop.butLeft.obj, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(bought * Shop.listItem[0].buyGold, before - Me.luong);
    }

    [Fact]
    public void Two_items_for_gold_can_be_bought_in_quick_clicks()
    {
        Open(ItemGame.U_SHOP);
        (ItemGame first, ItemGame second) = (Shop.listItem[0], Shop.listItem[1]);
        int before = Me.luong;
        // Visits both cells to load their prices. The order 1, 0 leaves the first item chosen,
        // which is the one that the first quick click buys.
        foreach (int cell in new[] { 1, 0 })
        {
            Shop.clickCell(0, cell);
            exchange();
            exchange();
        }
        // The two clicks on the button are only 0.2 seconds apart, less than the limit for a
        // double click on gold. They must both count because another item was chosen between them.
        ClickEvery(0.1, Shop.butLeft.obj, Shop.gridShop[1].obj, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(first.buyGold + second.buyGold, before - Me.luong);
    }

    [Theory]
    [InlineData(0.15, 0)]
    [InlineData(0.15, 3)]
    [InlineData(0.3, 3)]
    [InlineData(0.2, 4)]
    [InlineData(0.2, 4, 7)]
    public void Quick_clicks_put_each_clicked_item_into_the_chest(double apart, int lag, int slip = 0)
    {
        Open(ItemGame.U_RUONG);
        // Takes the first ten slots that hold something, since the bag has gaps.
        int[] slots = [.. Enumerable.Range(0, Me.listItemBag.Length).Where(slot => Me.listItemBag[slot] != null).Take(10)];
        tap(Shop.gridInven[slots[0]].obj);
        // The search finds the caption, and its parent is the button to be clicked. The panel is
        // closed afterwards, so that the series starts with nothing chosen.
        UIObject putIn = (UIObject)shown(mText.catVao).Parent;
        Shop.hideItemInfo();

        line.Lag = lag;
        foreach (int slot in slots)
        {
            ClickEvery(apart, Shop.gridInven[slot].obj);
            ClickEvery(apart, slip, putIn);
        }
        frames(10 * FRAMES_A_SECOND);
        Assert.DoesNotContain(slots, slot => Me.listItemBag[slot] != null);
        // An empty bag alone could also mean lost items. The server's chest must hold as many as
        // were clicked.
        Assert.Equal(slots.Length, server.Game.Accounts.Characters.Single().Chest.Count(item => item != null));
    }

    // The position of a button, once it is shown.
    Vector2 ButtonPlace(string caption)
    {
        // Waits a second so that a panel or dialog has arrived and come to rest. The caption must
        // be visible by then, or there is no parent to measure.
        frames(FRAMES_A_SECOND);
        return middle((UIObject)shown(caption).Parent);
    }

    /// <summary>
    /// Replaces the whole bag on the server, filling it from slot 0; without arguments it is simply
    /// emptied. The client learns of it only when the pushed message arrives, so callers need to
    /// let some frames pass.
    /// </summary>
    void Carry(params Item[] items)
    {
        Player own = server.Game.Players.Single();
        Array.Clear(own.Self.Bag);
        items.CopyTo(own.Self.Bag, 0);
        line.Push(own.SendBag);
    }

    /// <summary>
    /// The last column is the least number of the three items that must be bought. At some delays
    /// the wait swallows clicks, so fewer than three are allowed there, but never a wrong one.
    /// </summary>
    [Theory]
    [InlineData(0.25, 0, 3)]
    [InlineData(0.33, 0, 3)]
    [InlineData(0.25, 2, 3)]
    [InlineData(0.33, 2, 1)]
    [InlineData(0.33, 3, 3)]
    [InlineData(0.33, 5, 1)]
    public void Quick_purchases_in_the_market_buy_only_clicked_items(double apart, int lag, int least)
    {
        Character seller = server.Game.Accounts.Characters.Single();
        // Neighbours differ in template, upgrade and price, so a purchase from the wrong cell
        // cannot pass for the right one.
        for (int i = 0; i < 40; i++) server.Game.Market.Add(seller, new() { Template = 95 + i % 3, Upgrade = i % 16 }, 20_000 - 100 * i);
        Market.ask();
        exchange();
        exchange();
        Market.sort();
        // Scrolls down three rows. The later check of cell 17 can then notice a list that jumps
        // back or closes up after a purchase.
        Market.grid.list.view.Offset = new(0, 3 * Market.grid.pitch * GameMidlet.zoomLevel);
        ItemGame[] goods = Goods();
        Vector2[] cells = [.. Enumerable.Range(15, 3).Select(cell => middle(Market.grid[cell].obj))];
        // Goes through one purchase as far as the last question to learn where both buttons lie,
        // then closes it without buying.
        Market.clickCell(15);
        Vector2 buy = ButtonPlace(mText.buy);
        press(mText.buy);
        Vector2 ok = ButtonPlace(mText.ok);
        GameCanvas.endDlg();
        frames(FRAMES_A_SECOND);

        line.Lag = lag;
        // The fourth round returns to the first cell, whose item is gone. Its clicks on the two
        // buttons must not buy anything else.
        foreach (Vector2 cell in new[] { cells[0], cells[1], cells[2], cells[0] }) ClickEvery(apart, 0, cell, buy, ok);
        frames(3 * FRAMES_A_SECOND);
        GameCanvas.endDlg();
        ItemGame[] left = Goods();
        Assert.Null(left[15]);
        Assert.InRange(left[15..18].Count(item => item == null), least, 3);
        // Cell 15 has to be empty, and cells 16 and 17 are compared with themselves because they
        // may be either. The remaining ones must hold the same item as before, in the same place.
        Assert.Equal(goods.Select((item, cell) => cell is 16 or 17 ? left[cell] : cell == 15 ? null : item), left);
        Assert.Equal(cells[2], middle(Market.grid[17].obj));

        static ItemGame[] Goods() => [.. Enumerable.Range(0, 40).Select(cell => Market.grid[cell].item)];
    }

    // Purchases leave gaps in the list. Then the player requests the list again, in either way.
    [Theory, InlineData("its tab"), InlineData("the next visit")]
    public void A_requested_list_has_no_gaps_and_takes_clicks_at_once(string by)
    {
        const int Visits = 20;
        command("/money 10000000");
        Character seller = server.Game.Accounts.Characters.Single();
        for (int i = 0; i < 3 * Visits; i++) server.Game.Market.Add(seller, new() { Template = 95 }, 20_000 + 100 * i);
        Market.ask();
        // The goods may come in portions. More than half of the 60 are enough to go on.
        until(() => Goods().Length > 3 * Visits / 2, "the goods");
        Market.sort();
        frames(FRAMES_A_SECOND);
        for (int visit = 0; visit < Visits; visit++)
        {
            // Empties the bag, so that the purchase of this visit does not fail for lack of room.
            Carry();
            int cheap = Goods().Length - 2;
            Service.gI().buyItemAuction(Market.grid[cheap].item.itemId, 1);
            // One listing goes and one comes. The new one is dearer than those before it and has
            // to be first after sorting, which proves that the list is a new one and not the old
            // one with its gap closed.
            server.Game.Market.Add(seller, new() { Template = 95 }, 900_000 + visit);
            // The bought item leaves an empty cell and the others do not move up. Only a requested
            // list may close the gap.
            until(() => Market.grid[cheap].item == null, "the gap");
            frames(FRAMES_A_SECOND);

            if (by == "its tab") Market.clickTab(Market.indexTab);
            else
            {
                tap((UIObject)Market.objBg.Find("close"));
                Market.ask();
            }
            within(2, () => Goods().Length > cheap && !Goods().Contains(null), "a list without gaps");
            // Clicks as soon as the list is complete, with no pause. The first cell must accept
            // it.
            click(middle(Market.grid[0].obj));
            Assert.Equal((visit, 0), (visit, Market.grid.selected));
            // A new visit does not keep the sorting, while a click on the tab does, so only the
            // former has to sort again before the highest price is expected first.
            if (by != "its tab") Market.sort();
            Assert.Equal(900_000 + visit, MapScr.arrItemStands[0].price);
            Assert.Equal(MapScr.arrItemStands.Select(listing => listing.item), Goods());
        }

        // Before the first answer there may be neither a grid nor listings, so both cases give an
        // empty list instead of failing.
        static ItemGame[] Goods() => Market.grid == null ? [] : [.. Enumerable.Range(0, MapScr.arrItemStands?.Length ?? 0).Select(cell => Market.grid[cell].item)];
    }

    // One price is too low for the server, and that item stays with the hero.
    [Theory]
    [InlineData(0.25, 0)]
    [InlineData(0.33, 2)]
    [InlineData(0.25, 3)]
    [InlineData(0.33, 3)]
    public void Each_item_is_put_on_sale_for_its_own_price(double apart, int lag)
    {
        // The upgrade 0 to 9 serves as a mark by which the listings can be matched with their
        // prices later.
        Carry([.. Enumerable.Range(0, 10).Select(i => new Item { Template = 95 + i % 3, Upgrade = i })]);
        Service.gI().requestBanVatPham();
        Vector2 begin = ButtonPlace(mText.BEGIN);
        Vector2[] cells = [.. Enumerable.Range(0, 10).Select(cell => middle(Sale.grid[cell].obj))];
        Sale.clickCell(0);
        Vector2 select = ButtonPlace(mText.select);
        press(mText.select);
        // The price only opens the question, so that its button can be located. After the refusal
        // the item is given back and the field emptied, or the series would start with a wrong
        // item and a wrong price.
        Sale.tfPrice.setText("7");
        press(mText.BEGIN);
        Vector2 yes = ButtonPlace(mText.YES);
        press(mText.khong);
        Sale.taken.giveBack();
        Sale.tfPrice.setText("");
        frames(FRAMES_A_SECOND);

        line.Lag = lag;
        for (int i = 0; i < cells.Length; i++)
        {
            ClickEvery(apart, 0, cells[i], select);
            // Digits come 8 frames apart and on a slow line fall into the time before earlier
            // answers. Each must reach the price of its own item.
            foreach (char digit in $"{PriceOf(i)}")
            {
                write($"{digit}");
                frames(8);
            }
            ClickEvery(apart, 0, begin, yes);
        }
        frames(3 * FRAMES_A_SECOND);
        // Item 4 asks 500 and is refused. The other nine must be listed in order with 20,000 plus
        // their number, so a price that slipped to a neighbour would show.
        Assert.Equal(Enumerable.Range(0, 10).Where(i => i != 4).Select(i => (i, PriceOf(i))),
            server.Game.Accounts.Characters.Single().Listings.Select(listing => (listing.Item.Upgrade, listing.Price)));

        static int PriceOf(int item) => item == 4 ? 500 : 20_000 + item;
    }

    [Theory]
    [InlineData(true, 0.25, 0)]
    [InlineData(true, 0.25, 2)]
    [InlineData(true, 0.33, 3)]
    [InlineData(true, 0.25, 4)]
    [InlineData(false, 0.25, 4)]
    public void New_items_can_be_sold_or_thrown_away_in_quick_clicks(bool areSold, double apart, int lag)
    {
        Carry([.. Enumerable.Range(0, 15).Select(i => new Item { Template = 95 + i % 3 })]);
        if (areSold) Open(ItemGame.U_DUOC_PHAM);
        else Map.doHanhTrang();
        (ItemGrid grid, string button) = areSold ? (Shop.gridInven, mText.sale) : (Bag.grid, mText.boItem);
        tap(grid[0].obj);
        Vector2 part = ButtonPlace(button);
        // Asks once and declines, only to learn where the yes button lies. Nothing has left the
        // bag when the series begins.
        press(button);
        Vector2 yes = ButtonPlace(mText.YES);
        press(mText.khong);

        line.Lag = lag;
        // Three clicks for each item: the cell, the button in its panel and the yes. A question
        // that came late would push the yes of one item into the next.
        for (int slot = 0; slot < 15; slot++) ClickEvery(apart, 0, middle(grid[slot].obj), part, yes);
        frames(3 * FRAMES_A_SECOND);
        Assert.DoesNotContain(Me.listItemBag, item => item != null);
    }

    [Theory]
    [InlineData(0.25, 0)]
    [InlineData(0.25, 3)]
    [InlineData(0.33, 4)]
    public void Twenty_items_can_be_used_in_quick_clicks(double apart, int lag)
    {
        const int RED_ENVELOPE = 38, ITEMS = 20;
        // Twenty separate items instead of one stack, so each click has to meet its own slot.
        // Using them asks no question, hence two clicks each.
        Carry([.. Enumerable.Range(0, ITEMS).Select(_ => new Item { Template = RED_ENVELOPE })]);
        Map.doHanhTrang();
        frames(FRAMES_A_SECOND);
        tap(Bag.grid[0].obj);
        Vector2 use = ButtonPlace(mText.suDung);
        Bag.clickBg();

        line.Lag = lag;
        for (int slot = 0; slot < ITEMS; slot++) ClickEvery(apart, 0, middle(Bag.grid[slot].obj), use);
        frames(3 * FRAMES_A_SECOND);
        Assert.DoesNotContain(Me.listItemBag, item => item != null);
    }

    // The goods of a shelf arrive once in a session, perhaps after the player has chosen an item of the bag.
    [Theory, InlineData(0), InlineData(2), InlineData(10)]
    public void An_item_chosen_in_the_bag_stays_so_when_the_goods_arrive(int lag)
    {
        line.Lag = lag;
        // Goes through each shelf once, since its list comes only once in a session. The index
        // alternates the chosen cell between 0 and 1, so the choice cannot simply be left over
        // from the shelf before.
        foreach ((int i, Shelf shelf) in Enumerable.Range(0, ItemGame.U_ELITES).Select(Shelf.of).Where(shelf => shelf != null).Index())
        {
            Carry(new Item { Template = 95 }, new Item { Template = 95 });
            Map.openPopup(shelf.code);
            frames();
            click(middle(Shop.gridInven[i % 2].obj));
            // Makes sure that the click came first. If the goods were already there, the test
            // would prove nothing.
            Assert.Null(ShopItemPopup.listOf(shelf.code));
            until(() => ShopItemPopup.listOf(shelf.code) != null, "the goods");
            frames(FRAMES_A_SECOND);
            // The first item of a shelf is normally chosen on arrival. Here the panel must go on
            // offering the sale of the bag item, with its price, and not the purchase of many.
            Assert.True(shown(mText.sale) != null && shown(mText.muaNhieu) == null, $"shelf {shelf.code}");
            Assert.NotNull(shown($"{GameCanvas.getMoneys(Me.listItemBag[i % 2].saleCoinLock)} {mText.YEN}"));
        }
    }

    [Theory, InlineData(1), InlineData(6), InlineData(20)]
    public void Gems_that_arrive_during_the_question_are_asked_about(int lag)
    {
        Item sword = new() { Template = 95 };
        // Takes the first gem in the server's table; its index is also its template number.
        sword.Gems.Add(new() { Template = Array.FindIndex(server.Game.World.Items, item => item.Type == ItemTypes.Gem) });
        Carry(sword);
        Open(ItemGame.U_DUOC_PHAM);
        line.Lag = lag;
        tap(Shop.gridInven[0].obj);
        press(mText.sale);
        // This yes is given before the client knows of the gem. It must not sell the sword but
        // lead to a second question that mentions gems, and only the yes to that one counts.
        press(mText.YES);
        within(5, () => shown(mText.YES) != null, "another question");
        Assert.EndsWith(mText.SALEITEMGEM, GameCanvas.msgdlg.text);
        Assert.NotNull(Me.listItemBag[0]);
        press(mText.YES);
        within(5, () => Me.listItemBag[0] == null, "the sale");
    }

    [Fact]
    public void Each_potential_point_goes_to_the_stat_chosen_for_it()
    {
        command("/level 30");
        Map.doHanhTrang();
        Bag.clickTab(BagPopupQor.TAB_POTENTIAL);
        UIObject add = Bag.potential.addOne.obj;
        UIObject[] stats = [.. Me.potential.Select((_, stat) => (UIObject)Bag.objBg.Find("stat " + stat))];
        // Four speeds and three delays make 12 rounds of 4 points each, so the level has to
        // provide at least 48 points.
        foreach (double apart in new[] { 0.1, 0.3, 0.5, 1 })
            foreach (int lag in new[] { 1, 3, 10 })
            {
                int[] before = [.. Me.potential];
                line.Lag = lag;
                // The clicks give one point to stat 0, one to stat 2 and two to stat 1, hence "1 2
                // 1 0". A point sent after the choice had moved on would change these numbers.
                ClickEvery(apart, stats[0], add, stats[2], add, stats[1], add, add);
                frames(2 * FRAMES_A_SECOND);
                Assert.Equal((apart, lag, "1 2 1 0"), (apart, lag, string.Join(' ', Me.potential.Select((points, stat) => points - before[stat]))));
            }
    }

    // The first item is chosen automatically. Its price arrives later, as does that of the next one.
    [Fact]
    public void Buying_before_the_price_arrives_shows_the_wait()
    {
        long before = Me.xu;
        line.Lag = 10;
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        until(() => ShopItemPopup.listOf(ItemGame.U_DUOC_PHAM) != null, "the goods");
        // The goods are there and their first item is chosen, but on this line its price takes
        // longer than a third of a second.
        frames(FRAMES_A_SECOND / 3);
        buyTooEarly();

        ClickEvery(0.7, Shop.gridShop[1].obj);
        buyTooEarly();
        Assert.Equal(before, Me.xu);
        // By now the price of the second item has arrived, so the same click buys at once. Neither
        // of the early clicks may be made up for, which is why one price is the whole loss.
        ClickEvery(0.1, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(Shop.listItem[1].buyCoin, before - Me.xu);

        // A click without a known price must show the wait at once rather than do nothing. The two
        // seconds then let the price arrive and the wait end.
        void buyTooEarly()
        {
            ClickEvery(0.1, Shop.butLeft.obj);
            Assert.True(GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen);
            frames(2 * FRAMES_A_SECOND);
        }
    }

    // Once the wait is shown, clicks from before it no longer count.
    [Fact]
    public void Impatient_clicks_on_a_very_slow_line_buy_only_once()
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        // Ten clicks take 2.5 seconds, and the answer to the first is later than the wait. The
        // first click has been sent; those queued behind it are dropped.
        line.Lag = 30;
        ClickEvery(0.25, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
        frames(10 * FRAMES_A_SECOND);
        Assert.Equal(Shop.listItem[0].buyCoin, before - Me.xu);
    }

    // These clicks do not depend on earlier ones. The hand may tremble by so many design units.
    [Theory, InlineData(0), InlineData(10)]
    public void Clicks_after_a_wait_buy_again_and_can_close_the_shop(float tremor)
    {
        Open(ItemGame.U_DUOC_PHAM);
        (long before, UIObject cross) = (Me.xu, (UIObject)Shop.objBg.Find("close"));
        line.Lag = 7;
        // The tremor is given in design units and turned into screen pixels here. Every second
        // click lands beside the button's middle by that much.
        Vector2 buy = middle(Shop.butLeft.obj), beside = buy + new Vector2(tremor * UIImage.PixelsPerUnit, 0);
        ClickEvery(0.3, 0, [.. Enumerable.Repeat(new[] { buy, beside }, 10).SelectMany(places => places)]);
        // Dividing what was spent by the price gives the number of purchases. Some of the 20
        // clicks fall into waits, but at least 4 must count.
        Assert.InRange((before - Me.xu) / Shop.listItem[0].buyCoin, 4, 10);
        // The first click on the cross may still fall into a wait, so a second follows.
        ClickEvery(0.3, cross, cross);
        Assert.Null(GameCanvas.currentPop);
    }

    [Theory, InlineData(0), InlineData(3), InlineData(5)]
    public void Typed_text_and_clicks_count_in_their_order(int lag)
    {
        Open(ItemGame.U_DUOC_PHAM);
        (long before, int price) = (Me.xu, Shop.listItem[0].buyCoin);
        line.Lag = lag;
        // Buys one potion, then opens the question for an amount. The typed 25 and Return buy 25
        // more, which makes 26, and Escape closes the shop. If Escape overtook the rest, the
        // dialog would close instead and the 25 would be missing.
        ClickEvery(0.2, Shop.butLeft.obj, Shop.butRight.obj);
        write("2");
        write("5");
        strike(Key.Return);
        strike(Key.Escape);
        frames(3 * FRAMES_A_SECOND);
        Assert.Equal((26 * price, null), (before - Me.xu, GameCanvas.currentPop));
    }

    // The question arrives with the answer to the purchase, but the keys were meant for the shop.
    [Fact]
    public void Queued_keys_do_not_answer_a_question_that_arrives_later()
    {
        Open(ItemGame.U_DUOC_PHAM);
        bool isAnswered = false;
        // Remembers whether an answer to the question was sent at any time, since the dialog alone
        // would not tell how it was closed.
        line.OnSend = m => isAnswered |= m.command == CmdMsg.OPEN_UI_CONFIRM_ID;
        line.Lag = 4;
        ClickEvery(0.1, Shop.butLeft.obj);
        Service.gI().chat("/ask");
        // The keys are struck while the purchase is unanswered and wait in the queue. If they ran
        // when the question opens, Return would answer it.
        for (int i = 0; i < 5; i++) strike(Key.RightArrow, Key.Return);
        frames(3 * FRAMES_A_SECOND);
        Assert.Equal((false, GameCanvas.msgdlg), (isAnswered, GameCanvas.currentDlg));
    }

    // The second click lands where "Sell" was asked, and where "Buy many" lies beneath.
    [Theory, InlineData(0), InlineData(3), InlineData(5)]
    public void The_second_half_of_a_double_click_reaches_nothing_beneath(int lag)
    {
        Open(ItemGame.U_DUOC_PHAM);
        GameCanvas.startY_NDlg("?", new CommandGame("", new Call(() => Service.gI().sellItem(0, 1))), null);
        UIObject yes = GameCanvas.msgdlg.rectLeft;
        // Moves the button for buying many exactly under the yes. A second click that gets through
        // the closed question would open the one for an amount.
        Shop.butRight.obj.WorldPosition = yes.WorldPosition;
        line.Lag = lag;
        frames(FRAMES_A_SECOND);
        ClickEvery(0.12, yes, yes);
        frames(2 * FRAMES_A_SECOND);
        Assert.Null(GameCanvas.currentDlg);
    }

    // The list has not moved during the wait, so the click reaches the item that is shown.
    [Fact]
    public void A_wait_discards_a_drag_but_keeps_the_click_after_it()
    {
        Open(ItemGame.U_DUOC_PHAM);
        line.Lag = 4;
        ClickEvery(0.1, Shop.butLeft.obj);
        Vector2 place = middle(Shop.gridInven[4].obj);
        // The drag happens within a single frame, during the wait that the purchase has begun.
        // Carried out later, it would move the list by 100 pixels, and the click after it would
        // hit another cell.
        Input.Touch(0, TouchPhase.Began, place);
        Input.Touch(0, TouchPhase.Moved, place + new Vector2(0, 100));
        Input.Touch(0, TouchPhase.Ended, place + new Vector2(0, 100));
        ClickEvery(0.1, Shop.gridInven[4].obj);
        frames(FRAMES_A_SECOND);
        Assert.Equal((4, place), (Shop.indexInven, middle(Shop.gridInven[4].obj)));
    }

    [Fact]
    public void Goods_of_the_previous_tab_cannot_be_bought_during_a_wait()
    {
        Shop.openShop();
        exchange();
        exchange();
        line.Lag = 8;
        long before = Me.yen + Me.xu;
        ClickEvery(0.1, Shop.tabsGroup[Shelf.FOOD]);

        int seen = 0;
        // The finger goes to the second cell and to the button with only two frames for each, long
        // before the food arrives. What lies there still belongs to the previous tab.
        ClickEvery(0.04, Shop.gridShop[1].obj, Shop.butLeft.obj);
        for (int i = 0; i < 2 * FRAMES_A_SECOND; i++)
        {
            if (GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen) seen++;
            frames();
        }
        // Half a second is 25 frames at 50 a second, with a little room on both sides.
        Assert.InRange(seen, 24, 30);
        // After the wait the button is back and the first item is chosen, not the second one that
        // was clicked. Yen and xu together are unchanged, so nothing was bought in either.
        Assert.Equal((true, 0, before), (Shop.butLeft.obj.Active, Shop.indexItem, Me.yen + Me.xu));
    }

    // The answer arrives just after the wait has appeared.
    [Fact]
    public void A_wait_that_is_shown_stays_for_half_a_second()
    {
        Open(ItemGame.U_DUOC_PHAM);
        line.Lag = 7;
        ClickEvery(0.2, Shop.butLeft.obj, Shop.butLeft.obj, Shop.butLeft.obj);
        // Counts the frames in which the wait is visible. Without a minimum time the answer that
        // follows closely would make it flash up and vanish, and the count would stay far below
        // 24.
        int seen = 0;
        for (int i = 0; i < 2 * FRAMES_A_SECOND; i++)
        {
            if (GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen) seen++;
            frames();
        }
        Assert.InRange(seen, 24, 30);
    }
}
