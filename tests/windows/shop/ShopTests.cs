/*
 * Feeds hex messages to the client through `receive`, works the shop and chest window by taps,
 * button texts or `performPopup`, and compares the bytes that go out. Most tests follow one path:
 * 1E opens a window, 21 brings a list of goods or 1F the chest, 2A brings the details of one item,
 * and 0D, 0E, 10 or 11 buys, sells or moves it. The order matters, because an item can be bought
 * only after its own details have arrived. `Sent` separates what one action sends from earlier
 * traffic. Lists and chosen indexes live in the one `ShopItemPopup`, partly in static fields, so
 * the tests also check what outlives closing the window or leaving the session.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The shop and chest window against messages written by hand. The bag: 5 potions, a sword +4, nothing, a ruby, a tiger.
public sealed class ShopTests : PlayingTest
{
    // The slots are the server's own: 201 for the first potion, 0 for the second.
    const string Potions = "21 06 02 C9 0001 00 0002", Swords = "21 02 01 00 0000";

    // Four slots: nothing, 3 potions, nothing, a sword; 70 coins.
    const string Chest = "1F 00000046 04 FFFF 0001 01 00 00000003 FFFF 0000 00 00 00 00000001";

    static ShopItemPopup Shop => ShopItemPopup.gI();

    /// <summary>
    /// The tests need a loaded map before they can open a window. The bag's items get the expiry
    /// -1, the same value as FFFFFFFF in a 2A message, and can then be tapped and sold without a
    /// details answer of their own. Empty slots are null and are skipped.
    /// </summary>
    public ShopTests()
    {
        until(() => !GameCanvas.isLoading, "the map");
        foreach (ItemGame item in Me.listItemBag) item?.expires = -1;
    }

    /// <summary>
    /// Gives the bytes that this one call sends, or "" if it sends none. The record is cleared
    /// first, so the result depends on nothing earlier. Pings, moves and in-game commands are taken
    /// out because they would mix with the messages under test.
    /// </summary>
    string Sent(Action call)
    {
        session.Sent.Clear();
        call();
        session.Sent.RemoveAll(m => m.command is CmdMsg.PING or CmdMsg.PLAYER_MOVE or CmdMsg.CMD_INGAME);
        return session.Bytes;
    }

    static void Open(int code) => receive($"1E {code:X2}");

    /// <summary>
    /// Leaves the window with two goods, the first of them chosen and ready to buy. In the 21
    /// message, 06 is the shop's code and 02 the count, followed by a slot and a template number
    /// for each item: slot C9 holds template 1, slot 00 template 2. The 2A message prices slot C9
    /// at 0000000C, which is 12 xu.
    /// </summary>
    static void OpenPotions()
    {
        Open(ItemGame.U_DUOC_PHAM);
        receive(Potions);
        receive("2A 06 C9 00 FFFFFFFF 0000000C 00000000 00000000");
    }

    /// <summary>
    /// Opening alone brings no contents: the second message fills `listItemChest` and sets
    /// `xuRuong` to 0x46 = 70.
    /// </summary>
    static void OpenChest()
    {
        Open(ItemGame.U_RUONG);
        receive(Chest);
    }

    /// <summary>
    /// Needs an open input dialog, so a test must first press a button that asks for an amount.
    /// Button 1 confirms the text, and the result is what this confirmation sends.
    /// </summary>
    string Answer(string typed) => Sent(() =>
    {
        GameCanvas.inputDlg.tfInput.setText(typed);
        GameCanvas.inputDlg.clickButton(1);
    });

    /// <summary>
    /// With null no dialog may be open, otherwise it must be a `YesNoDialog` with exactly this
    /// text. The dialog is closed at the end, so that the next case starts without one.
    /// </summary>
    static void AssertDialog(string text)
    {
        if (text == null) Assert.Null(GameCanvas.currentDlg);
        else Assert.Equal(text, Assert.IsType<YesNoDialog>(GameCanvas.currentDlg).text);
        GameCanvas.endDlg();
    }

    // The strip moves to bring its neighbours into sight.
    [Fact]
    public void A_double_click_on_a_tab_shows_its_own_goods()
    {
        Open(ItemGame.U_NONNAM);
        for (int tab = 0; tab < Shop.tabsCate.count; tab++)
        {
            // If the strip moved between the two clicks, a neighbour could lie under the second
            // one. `indexMenu` must still name the tab that was aimed at.
            doubleClick(Shop.tabsCate[tab]);
            Assert.Equal(tab, MapScr.indexMenu);
        }
    }

    [Fact]
    public void A_list_is_requested_once_a_session_and_shown_in_its_tab()
    {
        // E299 with the shop's code asks for a list. When it arrives, the client at once asks for
        // the details of the first item, here slot C9, without a click.
        Assert.Equal("E29906", Sent(() => Open(ItemGame.U_DUOC_PHAM)));
        Assert.Equal("2A06C9", Sent(() => receive(Potions)));
        Assert.Equal((1, true), (MapScr.indexMenu, ShopItemPopup.isPaintDuocPham));
        Shop.close();
        Assert.False(MapScr.gI().isPaintPopup());

        // Other messages may go out here, so only a second request for the list is ruled out. The
        // goods must come from the list that was kept when the window closed.
        Assert.DoesNotContain("E299", Sent(() => Open(ItemGame.U_DUOC_PHAM)));
        Assert.Equal("Tea", Shop.gridShop[1].item.template.name);
        Shop.close();

        // Going back to the login screen ends the session. A list kept beyond it would never be
        // requested again in the next one.
        GameCanvas.doResetToLoginScr();
        Assert.Null(ShopItemPopup.arrItemDuocPham);
    }

    // Its offers may change at midnight.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_stores_list_is_fetched_again_after_a_minute(bool staysOpen)
    {
        const string Yesterday = "21 0E 01 00 0001", Today = "21 0E 01 00 0002";
        Open(ItemGame.U_SHOP);
        receive(Yesterday);
        // The two waits add up: after 50 seconds the list is still fresh, after 50 + 15 = 65 it is
        // older than a minute. In the case that stays open nothing is clicked, so the request has
        // to come from the running frames alone.
        Assert.DoesNotContain("E299", Sent(() => Reopen(seconds: 50)));
        Assert.Equal("E2990E", Sent(() => Reopen(seconds: 15)));
        // Between the new request and its answer, yesterday's offer must not be bought: slot 00
        // will mean another item by then.
        if (!staysOpen) Assert.Equal("", Sent(() => Shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0)));
        receive(Today);
        Assert.Equal(2, Shop.gridShop[0].item.template.id);

        // Lets the time pass with the shop closed or open, depending on the case. Time is counted
        // in frames, 50 to the second.
        void Reopen(int seconds)
        {
            if (!staysOpen) Shop.close();
            frames(seconds * 50);
            if (!staysOpen) Open(ItemGame.U_SHOP);
        }
    }

    /// <summary>
    /// The last column holds the requested codes in order: first the list that the group opens
    /// with, then that of the category. FOOD with category 0 gives only 09, as both steps lead to
    /// the same list. For clothes and jewels the hero's gender takes part in the choice: category 4
    /// of CLOTHES is 1C for gender 1 and 1D for gender 0.
    /// </summary>
    [Theory]
    [InlineData(1, Shelf.POTIONS, 1, "07 06")]
    [InlineData(1, Shelf.STORE, 2, "0E 22")]
    [InlineData(1, Shelf.STORE, 3, "0E 20")]
    [InlineData(1, Shelf.FOOD, 0, "09")]
    [InlineData(1, Shelf.CLOTHES, 4, "14 1C")]
    [InlineData(0, Shelf.CLOTHES, 4, "15 1D")]
    [InlineData(0, Shelf.JEWELS, 4, "10 02")]
    public void Tabs_lead_to_their_lists(sbyte gender, int group, int category, string codes)
    {
        Me.cgender = gender;
        Shop.openShop();
        string sent = Sent(() =>
        {
            tap(Shop.tabsGroup[group]);
            Shop.clickTabCate(category);
        });
        // Several messages are joined by " |". Without the separators and the E299 prefix only the
        // codes remain.
        Assert.Equal(codes, sent.Replace("E299", "").Replace(" |", ""));
    }

    [Fact]
    public void Late_answers_do_not_change_the_open_list()
    {
        // The weapons and the chest are left before they are answered, so both answers come while
        // the potions are shown. They must be stored, as the next two checks tell, but must not
        // replace the visible list.
        Open(ItemGame.U_WEAPON);
        Open(ItemGame.U_RUONG);
        OpenPotions();
        receive(Swords);
        receive(Chest);
        Assert.Same(ShopItemPopup.arrItemDuocPham, Shop.listItem);
        Assert.Equal((1, 70), (ShopItemPopup.arrItemWeapon.Length, Me.xuRuong));

        // The details of the second potion arrive when a bag item has already been chosen. The
        // price of 0x1E = 30 yen appears, but no buy button. The shelf's own choice stays, so the
        // left button still buys slot 00, once.
        tap(Shop.gridShop[1].obj);
        tap(Shop.gridInven[1].obj);
        receive("2A 06 00 00 FFFFFFFF 00000000 0000001E 00000000");
        Assert.NotNull(shown($"30 {mText.YEN}"));
        Assert.Null(shown(mText.buy));
        Assert.Equal("0D06000001", Sent(() => Shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0)));

        Shop.close();
        // Both answers come after closing. The purchase sets the hero's money, and 11 00 01 moves
        // the 5 potions of bag slot 0 onto the 3 in chest slot 1, which makes 8. Neither may bring
        // the window or a dialog back.
        receive("0D 0000000000000001 0000000000000002 00000003");
        receive("11 00 01");
        Assert.Equal((1, 8), (Me.xu, Me.listItemChest[1].quantity));
        Assert.Equal((null, null, null), (GameCanvas.currentDlg, GameCanvas.currentPop, Stage.Find("ItemListPopup")));
    }

    [Fact]
    public void Goods_without_a_tab_can_be_bought_in_the_open_shop()
    {
        // Code 0C belongs to no tab. Its goods are ignored while the chest is open and do not open
        // a closed window. Only an open shop shows them, and the purchase then carries 0C instead
        // of the tab's 06.
        const string Goods = "21 0C 02 05 0002 07 0001";
        OpenChest();
        receive(Goods);
        Assert.Same(Me.listItemChest, Shop.listItem);
        Shop.close();
        receive(Goods);
        Assert.Null(GameCanvas.currentPop);

        OpenPotions();
        receive(Goods);
        receive("2A 0C 05 00 FFFFFFFF");
        Assert.Equal(["Tea", "Potion"], Shop.listItem.Select(item => item.template.name));
        Assert.Equal("0D0C050001", Sent(() => press(mText.buy)));
        receive("0D 0000000000000001 0000000000000002 00000003");
        // The tab's own list was only covered by the other goods, not overwritten, so a tap brings
        // back the same array.
        tap(Shop.tabsCate[1]);
        Assert.Same(ShopItemPopup.arrItemDuocPham, Shop.listItem);
    }

    // A typed amount, too, stays with the item that it was asked for.
    [Fact]
    public void New_goods_change_neither_the_chosen_item_nor_the_shelf()
    {
        OpenPotions();
        tap(Shop.gridShop[1].obj);
        receive("2A 06 00 00 FFFFFFFF 0000000C 00000000 00000000");
        Shop.performPopup(ShopItemPopup.RIGHT_BUTTON, 0);

        // The chosen item, template 2, was at index 1 in slot 00. The new list has it at index 2
        // in slot 09. Choice, price and the open question must follow it, so the typed 5 is sent
        // for slot 09.
        receive("21 06 03 07 0009 08 0001 09 0002");
        receive("2A 06 09 00 FFFFFFFF 0000000E 00000000 00000000");
        receive(Swords);
        Assert.Equal((3, 2, 2), (Shop.listItem.Length, Shop.gridShop.selected, Shop.indexItem));
        Assert.NotNull(shown($"14 {mText.XU}"));
        Assert.Equal("0D06090005", Answer("5"));
        receive("0D 0000000000000001 0000000000000002 00000003");
        Assert.Equal("0D06090001", Sent(() => Shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0)));

        receive("0D 0000000000000001 0000000000000002 00000003");
        Shop.performPopup(ShopItemPopup.RIGHT_BUTTON, 0);
        // This time template 2 is missing from the list. The question about its amount has to
        // close, and the left button has nothing left to buy.
        receive("21 06 02 07 0009 08 0001");
        Assert.Null(GameCanvas.currentDlg);
        Assert.Equal("", Sent(() => Shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0)));
    }

    [Fact]
    public void When_the_chosen_offer_goes_an_equal_one_is_not_bought()
    {
        OpenPotions();
        // Both offers have template 1 and differ only in their slots, 03 and 05. When slot 03
        // disappears, slot 05 must not take its place, or the player would buy an offer that he
        // has not chosen.
        receive("21 06 02 03 0001 05 0001");
        tap(Shop.gridShop[0].obj);
        receive("2A 06 03 00 FFFFFFFF 0000000C 00000000 00000000");
        Shop.performPopup(ShopItemPopup.RIGHT_BUTTON, 0);
        receive("21 06 01 05 0001");
        Assert.Null(GameCanvas.currentDlg);
        Assert.Equal("", Sent(() => Shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0)));
    }

    [Fact]
    public void Goods_can_be_chosen_when_they_arrive_after_a_refusal()
    {
        Shop.openShop();
        receive($"21 {Shelf.at(Shelf.POTIONS, 0).code:X2} 01 00 0001");
        // The second tab is first refused, then answered with two goods. A refusal must not leave
        // the tab in a state where goods that arrive later cannot be chosen. The first tab has
        // only one item, so index 1 can come only from the second.
        foreach (string answer in new[] { "E6 'Sold out'", $"21 {Shelf.at(Shelf.POTIONS, 1).code:X2} 02 00 0001 01 0002" })
        {
            Shop.clickTabCate(0);
            Shop.clickTabCate(1);
            receive(answer);
        }
        Shop.clickCell(0, 1);
        Assert.Equal(1, Shop.indexItem);
    }

    [Fact]
    public void Only_valid_typed_amounts_are_sent()
    {
        // Has twenty digits, more than 64 bits can hold. It must be reported as too much, not as
        // something that is no number.
        const string Huge = "99999999999999999999";
        string[] none = ["0", "-5", "x", "1.5"];
        OpenPotions();
        // The largest purchase is 30000 = 0x7530, sent in two bytes. One more gets a message and
        // sends nothing.
        Try(ShopItemPopup.RIGHT_BUTTON, ("30000", "0D06C97530", null), ("30001", "", mText.muaQuaNhieu), (Huge, "", mText.muaQuaNhieu),
            ("", "", mText.NOT_INPUT_QUANTITY));
        Shop.clickCellInven(0, 0);
        Try(ShopItemPopup.BAG_RIGHT_BUTTON, ("5", "", $"5 x Potion: {mText.CONFIRMSALEITEM}"), ("6", "", mText.NOT_ENOUGH_QUANTITY));
        // With only 5 potions the stock decides. 100,000 of them bring out the limit of the
        // message itself: 65535 fits into two bytes, 65536 does not.
        Me.listItemBag.First(item => item?.quantity == 5).quantity = 100_000;
        Try(ShopItemPopup.BAG_RIGHT_BUTTON, ("65535", "", $"65.535 x Potion: {mText.CONFIRMSALEITEM}"), ("65536", "", mText.banQuaNhieu));

        OpenChest();
        Try(ShopItemPopup.RIGHT_BUTTON, ("70", "E29800000046", null), ("71", "", mText.NOT_ENOUGH_COIN_OUT));
        // The hero has 1000 coins, so 1001 is refused. "1.000" counts as 1000 because the dot
        // separates thousands, whereas "1.5" is invalid.
        Try(ShopItemPopup.ASK_COINS_IN, ("1000", "E297000003E8", null), ("1.000", "E297000003E8", null), ("1001", "", mText.NOT_ENOUGH_COIN_IN), (Huge, "", mText.NOT_ENOUGH_COIN_IN));
        // Money is no obstacle now. 4294967297 is 2^32 + 1 and would become 1 if it were cut to 32
        // bits.
        Me.xu = long.MaxValue;
        Try(ShopItemPopup.ASK_COINS_IN, ("4294967297", "", mText.NOT_ENOUGH_COIN_IN));

        // Opens the question anew for each case, answers it and checks both bytes and dialog. A
        // blank and the texts in `none` are added to the given cases, so each kind of button is
        // tried with them too. The typed text stands on both sides of the comparison only to name
        // the failing case.
        void Try(short button, params (string typed, string sent, string said)[] cases)
        {
            foreach ((string typed, string sent, string said) in cases.Concat([(" ", "", mText.NOT_INPUT_QUANTITY), .. Array.ConvertAll(none, typed => (typed, "", mText.INVALID_NUMSPLIT))]))
            {
                Shop.performPopup(button, 0);
                Assert.Equal((typed, sent), (typed, Answer(typed)));
                AssertDialog(said);
                frames();
            }
        }
    }

    [Fact]
    public void A_sale_asks_first_unless_it_is_one_item_of_a_stack()
    {
        OpenPotions();
        tap(Shop.gridInven[0].obj);
        // One potion of a stack of five goes without a question: slot 00, amount 1 in four bytes.
        // The answer leaves 4, and selling 3 more, this time after a question, leaves one. Selling
        // many is then no longer offered.
        Assert.Equal("0E0000000001", Sent(() => press(mText.sale)));
        receive("0E 00 0000000000000200 0001");
        press(mText.banNhieu);
        Answer("3");
        Assert.Equal("0E0000000003", Sent(() => press(mText.YES)));
        receive("0E 00 0000000000000203 0003");
        Assert.Null(shown(mText.banNhieu));

        press(mText.sale);
        // While the question is open, slot 0 receives another item. A yes was meant for the last
        // potion, so it must not sell the newcomer.
        receive("08 00 0002 00 00 00000001");
        Assert.Equal("", Sent(() => press(mText.YES)));
        GameCanvas.endDlg();

        tap(Shop.gridInven[1].obj);
        Assert.Equal("", Sent(() => press(mText.sale)));
        AssertDialog(mText.NOT_SALE_UPGRADE);
    }

    [Theory]
    [InlineData(ItemGame.U_CLANSHOP, 45, "Lớp: c1|Giá mua: |1.200 xu gia tộc ")]
    [InlineData(ItemGame.U_BOOK, 854, "Lớp: c7|Giá mua: |1.200 Xu")]
    [InlineData(ItemGame.U_BOOK, 897, "Lớp: c8|Giá mua: |1.200 Xu")]
    [InlineData(ItemGame.U_BOOK, 892, "Giá mua: |1.200 Xu")]
    public void The_panel_names_the_class_and_the_currency(int code, short id, string lastRows)
    {
        // The names c0 to c8 carry their class number, so the expected row tells which class was
        // found. Apart from its number the template is the same in each case, so the differing
        // class rows follow from the item's number. 0x4B0 is 1200 and is shown as 1.200.
        ManagerDataGame.listClasss = [.. Enumerable.Range(0, 9).Select(i => new ClassChar { classId = i, name = "c" + i })];
        ManagerDataGame.listItemTemplate[id] = new(id, 27, 2, "Book", "", 1, 0, 0, true);
        Open(code);
        receive($"21 {code:X2} 01 00 {id:X4}");
        receive($"2A {code:X2} 00 00 FFFFFFFF 000004B0 00000000 00000000");
        Assert.Equal(lastRows, string.Join('|', Shop.listText.Skip(3).Select(row => row.text)));
    }

    [Fact]
    public void Covered_items_and_those_without_a_price_are_not_bought()
    {
        OpenPotions();
        tap(Shop.gridShop[1].obj);
        // The answer is for slot C9, but slot 00 is chosen. Its price is still unknown, so the
        // button sends nothing.
        receive("2A 06 C9 00 FFFFFFFF 0000000C 00000000 00000000");
        Assert.Equal("", Sent(() => tap(Shop.butLeft.obj)));
        tap(Shop.gridShop[0].obj);
        AssertGoneBehindThePanel(mText.buy);

        OpenChest();
        Me.listItemChest[1].expires = -1;
        tap(Shop.gridShop[1].obj);
        AssertGoneBehindThePanel(mText.layRa);

        // Choosing a bag item lays its panel over the button on the left. The first click of the
        // double click removes the panel and uncovers the button, and the second must not press
        // it.
        void AssertGoneBehindThePanel(string button)
        {
            UIObject place = Shop.butLeft.obj;
            Assert.NotNull(shown(button));
            tap(Shop.gridInven[1].obj);
            Assert.Null(shown(button));
            Assert.Equal("", Sent(() => doubleClick(place)));
            Assert.NotNull(shown(button));
        }
    }

    [Fact]
    public void A_double_click_on_take_out_does_not_ask_for_silver()
    {
        OpenChest();
        Me.listItemChest[1].expires = -1;
        tap(Shop.gridShop[1].obj);
        UIObject button = Shop.butLeft.obj;
        // Lies 40% of the width right of the middle, so still on this button. What appears there
        // once the item is gone may be a different button, and the second click must not open its
        // question for an amount.
        Vector2 rightEnd = middle(button) + new Vector2(button.ScreenRect.Width * 0.4f, 0);
        Assert.Equal("1001", Sent(() => click(rightEnd)));

        receive("10 01 09");
        click(rightEnd);
        Assert.NotSame(GameCanvas.inputDlg, GameCanvas.currentDlg);
    }

    [Fact]
    public void An_alert_does_not_turn_the_chest_into_a_shop()
    {
        OpenChest();
        receive("35 00 '' 'Hello'");
        GameCanvas.endDlg();
        tap(Shop.gridInven[0].obj);
        Assert.Equal("1100", Sent(() => press(mText.catVao)));

        // The chest has slots 0 to 3, so slot 9 does not exist. The message must leave the 5
        // potions in the bag.
        receive("11 00 09");
        Assert.Equal(5, Me.listItemBag[0].quantity);
    }

    [Fact]
    public void Sorting_removes_the_button_of_an_item_that_has_moved()
    {
        OpenChest();
        Me.listItemChest[1].expires = -1;
        tap(Shop.gridShop[1].obj);
        Assert.NotNull(shown(mText.layRa));
        // Sorting moves the sword from slot 3 to slot 1, where the chosen potions were. The cell
        // stays selected, but a button left over from the potions would now take out the sword.
        receive("E2 96");
        Assert.Null(shown(mText.layRa));
        Assert.Equal(("Sword", 1), (Shop.gridShop[1].item.template.name, Shop.gridShop.selected));
    }

    [Fact]
    public void The_end_of_a_drag_selects_nothing()
    {
        OpenPotions();
        foreach (ItemGrid grid in new[] { Shop.gridShop, Shop.gridInven })
        {
            Clip r = grid[1].obj.ScreenRect;
            // The rectangle counts from the top of the screen and touches from the bottom, hence
            // the subtraction. The drag starts near the upper edge of the cell and goes down 12
            // pixels with each phase.
            Vector2 at = new(r.X + r.Width / 2f, Engine.Screen.Height - r.Y - r.Height / 4f);
            foreach (TouchPhase phase in new[] { TouchPhase.Began, TouchPhase.Moved, TouchPhase.Moved, TouchPhase.Ended })
            {
                Input.Touch(0, phase, at -= new Vector2(0, 12));
                frames();
            }
        }
        // 0 is the first item, chosen automatically on opening, and -1 means that nothing in the
        // bag is chosen. Index 1, where the finger was, must appear in neither.
        Assert.Equal((0, -1), (Shop.gridShop.selected, Shop.gridInven.selected));
    }
}
