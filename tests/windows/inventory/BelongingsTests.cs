/*
 * Plays the real client against a practice server in the same process and checks that both agree
 * on who owns what. Fixed tests walk through single deals; the random one strings together visits
 * to the windows. A visit opens its window and gives its steps to Play, which adds interruptions,
 * odd answers to dialogs and a line that holds answers back. Settle then releases the line and
 * closes everything, and AssertSameAsKept compares the two sides. The fields dice and asked carry
 * the random source and the requests made so far through all of it.
 */
using Kessar.Server;

namespace Kessar.Tests;

/// <summary>All item windows together, against the practice server.</summary>
public sealed partial class BelongingsTests : SteppedGame
{
    static TradePopupQor Trade => TradePopupQor.gI();
    static GianHangPopupQor Market => GianHangPopupQor.gI();
    static BanVatPhamPopupQor Sale => BanVatPhamPopupQor.gI();
    static ShopItemPopup Shop => ShopItemPopup.gI();
    static BagPopupQor Bag => BagPopupQor.gI();

    /// <summary>The requests that each game must have made.</summary>
    static readonly HashSet<sbyte> requests =
    [
        CmdMsg.TRADE_ACCEPT, CmdMsg.BUY_ITEM_GIAN_HANG, CmdMsg.SEND_ITEM_TO_AUCTION, CmdMsg.ITEM_BUY, CmdMsg.ITEM_SALE, CmdMsg.ITEM_USE,
        CmdMsg.ITEM_BODY_TO_BAG, CmdMsg.REMOVE_ITEM_BAG, CmdMsg.ITEM_BAG_TO_BOX, CmdMsg.ITEM_BOX_TO_BAG,
        CmdMsg.CUONG_HOA, CmdMsg.TACH_DA, CmdMsg.TINH_LUYEN_UPDATE, CmdMsg.TINH_LUYEN, CmdMsg.LUYEN_THACH, CmdMsg.DOI_OPTION, CmdMsg.KHAM_NGOC, CmdMsg.LUYEN_NGOC,
    ];

    /// <summary>
    /// Filled by the line for each request sent; the random test compares it with the required set.
    /// </summary>
    readonly HashSet<sbyte> asked = [];
    /// <summary>
    /// Null until the random test seeds it. OneIn, Any, SlotOf and the visits need it, so the fixed
    /// tests must stay away from them.
    /// </summary>
    Random dice;

    public BelongingsTests()
    {
        arrive("Mai");
        GameCanvas.closeTaskUI();
        foreach (string gift in new[] { "/level 40", "/money", "/item 95", "/item 96", "/item 4 30", "/item 14 50" }) command(gift);
        // Attached last, so that the requests of arrival and gifts are not counted.
        line.OnSend = request => asked.Add(request.command);
    }

    /// <summary>
    /// Does nothing without a number dialog, so Play can call it after any step.
    /// </summary>
    static void Answer(string typed)
    {
        if (GameCanvas.currentDlg is not InputDialog input) return;
        input.tfInput.setText(typed);
        input.clickButton(1);
    }

    /// <summary>
    /// Invites the first actor in the player's room and fails if there is none, for which Trading
    /// calls in a partner first.
    /// </summary>
    void StartTrade()
    {
        Service.gI().tradeInvite(server.Game.Players.Single().Room.People.OfType<Actor>().First().Id);
        exchange();
    }

    /// <summary>
    /// Both swords have template 95 and differ in upgrade alone, so a player can tell them apart
    /// only if the cells show it. The upgrade doubles as slot number: they lie in slots 5 and 8.
    /// </summary>
    [Theory]
    [InlineData(ItemGame.U_BAG)]
    [InlineData(ItemGame.U_BODY)]
    [InlineData(ItemGame.U_DUOC_PHAM)]
    [InlineData(ItemGame.U_RUONG)]
    [InlineData(ItemGame.U_TRADE)]
    [InlineData(ItemGame.U_BAN_VAT_PHAM)]
    [InlineData(ItemGame.U_MUA_VAT_PHAM)]
    public void Upgrades_distinguish_two_equal_swords_without_a_click(int container)
    {
        Character self = server.Game.Players.Single().Self;
        Array.Clear(self.Bag);
        foreach (int upgrade in new[] { 5, 8 })
        {
            if (container == ItemGame.U_MUA_VAT_PHAM) server.Game.Market.Add(self, new() { Template = 95, Upgrade = upgrade }, 20_000);
            else (container == ItemGame.U_RUONG ? self.Chest : self.Bag)[upgrade] = new() { Template = 95, Upgrade = upgrade };
        }
        line.Push(server.Game.Players.Single().SendBag);
        // Wears the +8 sword and leaves +5 in the bag, so the window has to label both places.
        if (container == ItemGame.U_BODY) Service.gI().useItem(8);
        exchange();
        if (container is ItemGame.U_BAG or ItemGame.U_BODY) Map.doHanhTrang();
        else if (container == ItemGame.U_TRADE) StartTrade();
        else if (container == ItemGame.U_MUA_VAT_PHAM) Market.ask();
        else Map.openPopup(container);
        exchange();
        exchange();
        Assert.All(["+5", "+8"], plus => Assert.NotNull(shown(plus)));
    }

    /// <summary>
    /// The variable xu holds the expected money and is carried on within the assertions. The
    /// partner pays 720 against the offered 240, and adds 10 pieces of item 14 to the 50 from the
    /// start.
    /// </summary>
    [Fact]
    public void A_single_player_can_trade_buy_and_sell()
    {
        long xu = Me.xu;
        StartTrade();
        Trade.clickCell(Me.getItemHanhTrang(95).indexUI);
        press(mText.select);
        press(mText.chuyenXu);
        Answer("240");
        press(mText.LOCK1);
        exchange();
        // Opens an item on the partner's side; its panel needs details from the server, hence the
        // exchange.
        Trade.clickCellTrade(1, 0);
        exchange();
        Assert.True(Trade.objPopupInfo != null && Trade.objPopupInfo.Active);
        press(mText.dongY);
        exchange();
        Assert.Equal((xu += 720 - 240, null, 60), (Me.xu, Me.getItemHanhTrang(95), Me.listItemBag.Where(item => item?.template.id == 14).Sum(item => item.quantity)));

        Service.gI().requestListNameGianHang();
        press("Bách Kiếm");
        exchange();
        Market.clickCell(0);
        press(mText.buy);
        Answer("1");
        exchange();
        Assert.Equal((xu -= 12_000, 4), (Me.xu, Me.getItemHanhTrang(95).upgrade));

        Market.close();
        command("/item 97");
        Service.gI().requestBanVatPham();
        exchange();
        // Cells count within the window's own list, not by bag slot.
        Sale.clickCell(Sale.listItemUpdate.IndexOf(Me.getItemHanhTrang(97)));
        press(mText.select);
        write("10000");
        press(mText.BEGIN);
        press(mText.YES);
        // The fee of 5,000 goes at once. The 9,500 are the price of 10,000 less 5 percent tax and
        // come when the sale is over, so the test waits.
        within(90, () => Me.xu == xu - 5000 + 9500, "the price less fee and tax");
        Belongings.AssertSameAsKept(server.Game);
    }

    /// <summary>
    /// The offer leaves before the answer to the use request is back, so the client still shows the
    /// sword in the bag. It must end in one place, on the body, and not in the trade or in both.
    /// </summary>
    [Fact]
    public void A_sword_offered_while_it_is_being_put_on_ends_up_worn()
    {
        StartTrade();
        int slot = Me.getItemHanhTrang(96).indexUI;
        Service.gI().useItem(slot);
        Trade.doTradeItemNumber(slot, false);
        Settle();
        Assert.Equal(96, Me.listItemBody[ItemGame.T_WEAPON].template.id);
        Belongings.AssertSameAsKept(server.Game);
    }

    /// <summary>
    /// Plays 40 rounds of five visits, and up to 400 if a required request has not been made by
    /// then. A seed fixes the choices made with the dice.
    /// </summary>
    [Theory]
    [MemberData(nameof(Seeds.First), 2, MemberType = typeof(Seeds))]
    public void Random_actions_with_late_answers_lose_or_double_no_item(int seed)
    {
        const int ROUNDS = 40, MOST_ROUNDS = 10 * ROUNDS, VISITS_A_ROUND = 5;
        dice = new(seed);
        Map.openPopup(ItemGame.U_RUONG);
        exchange();
        // Repeated entries weigh more: three of ten visits go to the smith, about 60 in 200, which
        // is four turns of his fifteen kinds of work.
        Action[] visits = [Trading, Trading, Buying, Selling, Shopping, Storing, Rummaging, Smithing, Smithing, Smithing];
        // A request may be missing for long by chance: the game continues until it was made.
        for (int round = 1; round <= ROUNDS || (round <= MOST_ROUNDS && !asked.IsSupersetOf(requests)); round++)
        {
            for (int visit = 1; visit <= VISITS_A_ROUND; visit++)
            {
                Restock();
                Any(visits)();
                // Otherwise the next visit begins with this window still open.
                if (OneIn(2)) GameCanvas.endPopup();
            }
            // Answers still on their way would look like a difference between the two sides.
            Settle();
            Belongings.AssertSameAsKept(server.Game);
        }
        // Lists the missing requests by name in the failure.
        Assert.Equal([], requests.Except(asked));
    }

    bool OneIn(int cases) => dice.Next(cases) == 0;

    /// <summary>
    /// All choices are evaluated before one is drawn, so actions are passed as delegates. Naming a
    /// choice twice doubles its chance.
    /// </summary>
    T Any<T>(params T[] choices) => choices[dice.Next(choices.Length)];

    /// <summary>
    /// Picks a random matching slot, from the bag if no container is given. Without a match it
    /// returns 0, so a request may name an empty or unfit slot, which both sides have to bear.
    /// </summary>
    int SlotOf(Func<ItemGame, bool> isWanted, ItemGame[] container = null) =>
        (container ?? Me.listItemBag).Where(item => item != null && isWanted(item)).Select(item => item.indexUI).OrderBy(_ => dice.Next()).FirstOrDefault();

    int AnySlot => SlotOf(_ => true);

    static bool IsWaiting => UnderWay.request != null;

    /// <summary>Adds items or silver now and then. Sometimes the bag is full, or the money too little.</summary>
    void Restock()
    {
        // Does not wait for the gift, so it can arrive in the middle of the visit.
        if (OneIn(3)) Service.gI().chat(Any("/item 95", "/item 96", "/item 140", "/item 443", "/item 698", "/item 4 9", "/item 14 20", "/money 30000"));
    }

    /// <summary>Waits for all answers and closes all windows.</summary>
    void Settle()
    {
        // The line has to be released first, or the held answers would not come. Closing a window
        // can send requests and a late answer can open a window, hence the second round.
        line.IsHeld = false;
        exchange();
        GameCanvas.endPopup();
        exchange();
        exchange();
        GameCanvas.endPopup();
    }

    /// <summary>Takes the steps while the window is open and answers its questions. Anything may interrupt them.</summary>
    void Play(PopupQor window, params Action[] steps)
    {
        foreach (Action step in steps)
        {
            // A step or interruption may have closed the window; the remaining steps would then
            // act on something else.
            if (GameCanvas.currentPop != window) break;
            step();
            Interrupt();
            // One answer in eight is unusable; the others are 1 to 3, since the upper bound is
            // exclusive.
            Answer(OneIn(8) ? Any("", "0", "-1", "999", "99999999999") : $"{dice.Next(1, 4)}");
            if (shown(mText.YES) != null) GameCanvas.currentDlg.left.performAction();
            if (IsWaiting) Wait();
            GameCanvas.endDlg();
            // Switches the line between holding and passing, so that answers to several steps can
            // arrive together.
            if (OneIn(5)) line.IsHeld = !line.IsHeld;
            exchange();
        }
        // Whatever the steps left, the next visit must not start with a held line.
        line.IsHeld = false;
    }

    /// <summary>Waits for an answer. It has to come: the player can do nothing else behind a please-wait.</summary>
    void Wait()
    {
        // Closing the window while its answer is outstanding is one of the cases under test.
        if (OneIn(4)) GameCanvas.endPopup();
        line.IsHeld = false;
        exchange();
        // A sale is sent only after the item's details have arrived.
        if (IsWaiting) exchange();
        Assert.False(IsWaiting, "a please-wait without an answer");
    }

    void Interrupt()
    {
        if (!OneIn(12)) return;
        // Draws one of ten entries and runs it; Overtaken is listed twice and so comes up twice as
        // often.
        Any<Action>(
            () => command("/alert"),
            () => command("/item 14 3"),
            () => command("/money 7"),
            () => OnServer(player => player.SendMoney()),
            () => OnServer(player => player.SendBag()),
            Map.resetButton,
            GameCanvas.endPopup,
            ChangeMap,
            Overtaken,
            Overtaken)();
    }

    /// <summary>
    /// The change runs on the server's own thread, which owns its state; the exchange brings the
    /// result to the client.
    /// </summary>
    void OnServer(Action<Player> act)
    {
        server.Game.Thread.Post(() => act(server.Game.Players.Single()));
        exchange();
    }

    void ChangeMap()
    {
        // The journey needs answers, so the line may not be held.
        line.IsHeld = false;
        travel(LoadMapgame.mapID == 1 ? 27 : 1);
    }

    /// <summary>Sends a request from before this window was open. None is left when an offer is locked: the line keeps their order.</summary>
    void Overtaken()
    {
        if (Trade.promised.Count > 0) return;
        Service service = Service.gI();
        // Left on hold on purpose: the answer then arrives during later steps. Play releases the
        // line in Wait or at its end.
        line.IsHeld = true;
        Any<Action>(
            () => service.useItem(SlotOf(item => item.isTypeBody())),
            () => service.useItem(SlotOf(item => item.template.id == 14)),
            () => service.throwItem(AnySlot, 1),
            () => service.inputNumSplit(AnySlot, 1),
            () => service.itemBagToBox(AnySlot),
            service.bagSort)();
    }

    void Trading()
    {
        if (!server.Game.Players.Single().Room.People.OfType<Actor>().Any()) command("/join");
        StartTrade();
        // Locked items are left out of the choice. The pause of 250 frames lies between the two
        // clicks on the trade button, which first lock and then accept.
        Action choose = () => Trade.clickCell(SlotOf(item => !item.isLock)), offer = () => Trade.clickButInven(0), think = () => frames(250);
        Play(Trade, choose, offer, offer, choose, offer, () => Trade.clickButInven(1), Trade.clickTrade, think, Trade.clickTrade);
    }

    void Buying()
    {
        // An open window is closed first: Play makes its steps only if the answer has brought up
        // the market's window.
        GameCanvas.endPopup();
        Service.gI().requestListNameGianHang();
        exchange();
        Play(Market, () => Market.clickTab(dice.Next(2)), () => Market.clickCell(dice.Next(6)), () => Market.clickButton(GianHangPopupQor.BUY));
    }

    void Selling()
    {
        GameCanvas.endPopup();
        Service.gI().requestBanVatPham();
        exchange();
        // Prices run from 5,000 to 35,000 in steps of 5,000.
        Play(Sale, () => Sale.clickCell(dice.Next(4)), () => Sale.clickButton(BanVatPhamPopupQor.SELECT),
            () => Sale.tfPrice.setText($"{dice.Next(1, 8) * 5000}"), () => Sale.clickButton(BanVatPhamPopupQor.SELL));
    }

    /// <summary>
    /// The button is drawn when the step runs, not when the list of steps is built.
    /// </summary>
    Action ShopButton(params short[] buttons) => () => Shop.performPopup(Any(buttons), 0);

    void Shopping()
    {
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        exchange();
        Play(Shop, () => Shop.clickCell(0, dice.Next(4)), ShopButton(ShopItemPopup.LEFT_BUTTON, ShopItemPopup.RIGHT_BUTTON),
            () => Shop.clickCellInven(0, AnySlot), ShopButton(ShopItemPopup.BAG_LEFT_BUTTON, ShopItemPopup.BAG_RIGHT_BUTTON));
    }

    void Storing()
    {
        Map.openPopup(ItemGame.U_RUONG);
        exchange();
        // Moves one item in and one out, each slot chosen at the moment of its step, then presses
        // one of the coin or sort buttons.
        Play(Shop, () => Shop.clickCellInven(0, AnySlot), ShopButton(ShopItemPopup.BAG_LEFT_BUTTON),
            () => Shop.clickCell(0, SlotOf(_ => true, Me.listItemChest)), ShopButton(ShopItemPopup.LEFT_BUTTON),
            ShopButton(ShopItemPopup.ASK_COINS_IN, ShopItemPopup.RIGHT_BUTTON, ShopItemPopup.SORT_CHEST, ShopItemPopup.SORT_BAG));
    }

    void Rummaging()
    {
        Map.doHanhTrang();
        // Some steps send their request directly and not through the window, so the selected cell
        // can change under it. The fourth step looks for something wearable; if there is none,
        // slot 0 is tried.
        Play(Bag,
            () => Bag.clickCell(BagPopupQor.TAB_BAG, AnySlot), Bag.doRemoveItemBag,
            () => Service.gI().inputNumSplit(AnySlot, 1),
            () => Bag.clickCell(BagPopupQor.TAB_BAG, SlotOf(item => item.isTypeBody() || item.isTypeMounts() || item.isBodyFashion())), () => Bag.useItemInBag(1),
            () => Service.gI().itemBodyToBag(SlotOf(_ => true, Me.listItemBody)),
            () => Bag.performPopup(BagPopupQor.SORT, 0));
    }
}
