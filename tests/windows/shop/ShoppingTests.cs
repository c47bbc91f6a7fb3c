/*
 * Plays shopping through the real client and the practice server in one process, so that both
 * sides can be compared after each step. A test prepares the hero on the server, sends that state
 * to the client, acts through the window or `Service`, and lets messages pass with `exchange`.
 * `Do` bundles an action with its answers; tests that need late answers hold the line or leave out
 * exchanges instead. Changes made directly to `Self` are unknown to the client until something
 * like `SendBag` is sent.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Shops and chest against the practice server.
public sealed class ShoppingTests : SteppedGame
{
    static ShopItemPopup Shop => ShopItemPopup.gI();

    /// <summary>
    /// Input counts only when the hero stands on the map and its controls are visible. The
    /// newcomer's lesson is closed because it would otherwise lie over the shop.
    /// </summary>
    public ShoppingTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
    }

    /// <summary>
    /// Two exchanges are needed because one answer may cause another request: a list of goods, for
    /// example, makes the client ask for the details of its first item.
    /// </summary>
    void Do(Action action)
    {
        action();
        exchange();
        exchange();
    }

    [Fact]
    public void Every_shelf_has_goods_with_a_price_and_sells_them()
    {
        command("/money");
        Player buyer = server.Game.Players.Single();
        // An empty bag leaves room for one purchase from each shelf. It is cleared on the server,
        // so it has to be sent before the client counts its items.
        Array.Clear(buyer.Self.Bag);
        Do(buyer.SendBag);
        // Tries each code below `U_ELITES` and leaves out those without a shelf.
        foreach (Shelf shelf in Enumerable.Range(0, ItemGame.U_ELITES).Select(Shelf.of).Where(shelf => shelf != null))
        {
            Do(() => Map.openPopup(shelf.code));
            // What should be left is worked out before the purchase in all three currencies, so a
            // charge in the wrong one is noticed as well.
            ItemGame first = Shop.listItem[0];
            (long, long, int) left = (Me.xu - first.buyCoin, Me.yen - first.buyCoinLock, Me.luong - first.buyGold);
            int owned = Me.countInBag(template => template == first.template);
            Assert.NotNull(shown(mText.PRICE_BUY));
            // A clan pays there, and its warehouse gets the goods.
            if (shelf.code == ItemGame.U_CLANSHOP) continue;

            Do(() => press(mText.buy));
            // The shelf's code is compared with itself only to appear in the message when a shelf
            // fails.
            Assert.Equal((shelf.code, left, null), (shelf.code, (Me.xu, Me.yen, Me.luong), GameCanvas.currentDlg));
            Assert.Equal(owned + 1, Me.countInBag(template => template == first.template));
            Assert.Equal(Me.listItemBag, Enumerable.Range(0, Shop.gridInven.count).Select(slot => Shop.gridInven[slot].item));
        }

        // Hats do not stack: all of them fit, or none is bought.
        Do(() => Map.openPopup(ItemGame.U_NONNAM));
        // With one hat more than there are free slots the number of free slots must stay the same,
        // which rules out a partial purchase. Exactly as many hats as slots then fill the bag to
        // 0.
        int room = Me.listItemBag.Count(item => item == null);
        foreach ((int count, int roomLeft) in new[] { (room + 1, room), (room, 0) })
        {
            press(mText.muaNhieu);
            write($"{count}");
            Do(() => strike(Key.Return));
            Assert.Equal((roomLeft, null), (Me.listItemBag.Count(item => item == null), GameCanvas.currentDlg));
        }
    }

    [Theory, InlineData(0), InlineData(1), InlineData(6)]
    public void A_hero_without_money_can_get_a_weapon(int nClass)
    {
        Player poor = server.Game.Players.Single();
        (poor.Self.Class, poor.Self.Silver, poor.Self.Yen, poor.Self.Gold) = (nClass, 0, 0, 0);
        Array.Clear(poor.Self.Bag);
        Do(poor.SendBag);
        // The worn weapon is moved to the empty bag, thus to slot 0, and sold from there. The yen
        // from the sale is removed again, so the hero has neither a weapon nor the means to pay
        // for one.
        Do(() => Service.gI().itemBodyToBag(ItemGame.T_WEAPON));
        Do(() => Service.gI().sellItem(0, 1));
        poor.Self.Yen = 0;

        Do(() => Map.openPopup(ItemGame.U_WEAPON));
        Assert.NotNull(shown($"0 {mText.XU}"));
        Do(() => press(mText.buy));
        // The bag was empty, so the bought weapon lies in slot 0. Using it puts it on, which also
        // shows that the offered weapon suits this class.
        Do(() => Service.gI().useItem(0));
        Assert.NotNull(Me.listItemBody[ItemGame.T_WEAPON]);
        Assert.Equal((0, 0), (poor.Self.Silver, poor.Self.Yen));
    }

    [Fact]
    public void A_newcomer_is_led_from_the_shop_icon_to_the_food()
    {
        command("/quest 3");
        until(() => isOnMap(1), "the town");
        Do(server.Game.Players.Single().TakeMainQuest);
        GameCanvas.setTaskUI(11);
        Do(() => tap(GameCanvas.rectSubTaskUI));
        Do(() => tap(Shop.tabsGroup[Shelf.FOOD]));

        // Another player's request does not end the lesson.
        command("/trade");
        within(20, () => GameCanvas.requestAsked != null, "the question");
        press(mText.khong);
        frames();
        // The hint counts down from two to one with the first purchase. The second one completes
        // the step and closes the lesson.
        foreach (int missing in new[] { 2, 1 })
        {
            Assert.NotNull(shown($"{mText.banCanMua}{missing} x {Shop.listItem[0].template.name}"));
            Do(() => tap(Shop.gridShop[0].obj));
            Do(() => tap(Shop.butLeft.obj));
        }
        Assert.Equal(((3, 1), false), (Me.questStep, GameCanvas.isShowTaskUI));
    }

    [Fact]
    public void The_food_lesson_ends_if_the_hero_cannot_pay()
    {
        command("/quest 3");
        until(() => isOnMap(1), "the town");
        var newcomer = server.Game.Players.Single();
        Do(newcomer.TakeMainQuest);
        (newcomer.Self.Silver, newcomer.Self.Yen) = (0, 0);
        // The lesson begins only after the money is gone, so it gets as far as the purchase before
        // it fails. It must then close, or the hero would be held at a step that he cannot
        // complete. The quest itself stays at (3, 0).
        GameCanvas.setTaskUI(TutorialStep.SHOP);
        Do(() => tap(GameCanvas.rectSubTaskUI));
        Do(() => tap(Shop.tabsGroup[Shelf.FOOD]));
        Assert.Equal((true, TutorialStep.BUY_FOOD), (GameCanvas.isShowTaskUI, (int)GameCanvas.indexSubTask));

        Do(() => tap(Shop.butLeft.obj));
        Assert.Equal(((3, 0), false), (Me.questStep, GameCanvas.isShowTaskUI));
    }

    [Fact]
    public void No_wrong_item_is_taken_out_while_the_chest_is_sorted()
    {
        const int SWORD = 95, HAT = 698, CHARM = 35;
        Player owner = server.Game.Players.Single();
        Array.Clear(owner.Self.Bag);
        Do(owner.SendBag);
        foreach (int id in new[] { SWORD, HAT, CHARM }) command($"/item {id}");
        Do(() => Map.openPopup(ItemGame.U_RUONG));
        // Fills the chest in this order, then takes the sword out of slot 0. The gap makes sorting
        // move the others: the charm gets to slot 1, where the client still shows the hat.
        foreach (int id in new[] { SWORD, HAT, CHARM }) Do(() => Service.gI().itemBagToBox(Me.getItemHanhTrang((short)id).indexUI));
        Do(() => Service.gI().itemBoxToBag(0));

        // Loads the details of the hat while the line is free. Without them the later tap would
        // offer no button to take it out.
        Do(() => tap(Shop.gridShop[1].obj));
        Shop.hideItemInfo();

        // From here on, answers are held back, and the client has to act on the old order of the
        // chest. If the request for slot 1 went out now, the server would hand over the charm
        // instead of the hat.
        line.IsHeld = true;
        tap((UIObject)Shop.objBg.Find("sortChest"));
        if (shown(mText.cancel) != null) press(mText.cancel);
        tap(Shop.gridShop[1].obj);
        tap(Shop.butLeft.obj);
        line.IsHeld = false;
        Do(() => { });
        Assert.Equal((null, null), (Me.getItemHanhTrang(CHARM), GameCanvas.currentDlg));
    }

    [Fact]
    public void Random_clicks_with_late_answers_lose_or_double_no_item()
    {
        short[] buttons =
        [
            ShopItemPopup.LEFT_BUTTON, ShopItemPopup.RIGHT_BUTTON, ShopItemPopup.BAG_LEFT_BUTTON, ShopItemPopup.BAG_LEFT_BUTTON,
            ShopItemPopup.BAG_RIGHT_BUTTON, ShopItemPopup.ASK_COINS_IN, ShopItemPopup.SORT_BAG, ShopItemPopup.SORT_CHEST,
        ];
        int[] windows = [ItemGame.U_RUONG, ItemGame.U_RUONG, ItemGame.U_DUOC_PHAM, ItemGame.U_THUC_AN_LOCK, ItemGame.U_WEAPON];
        // The fixed seed gives the same clicks in each run, so a failure can be repeated.
        Random dice = new(7);
        command("/money");
        for (int turn = 0; turn < 300; turn++)
        {
            // A new window is opened every ten turns. The chest stands twice in the list and so
            // comes up in about two of five cases.
            if (turn % 10 == 0) Map.openPopup(windows[dice.Next(windows.Length)]);
            Shop.clickCell(0, dice.Next(4));
            Shop.clickCellInven(0, dice.Next(6));
            Shop.performPopup(buttons[dice.Next(buttons.Length)], 0);
            if (GameCanvas.currentDlg is InputDialog input)
            {
                // Amounts from 0 to 3 include one that is not allowed and some that may exceed the
                // stack.
                input.tfInput.setText($"{dice.Next(4)}");
                input.clickButton(1);
            }
            if (shown(mText.YES) != null) press(mText.YES);
            // In about a third of the turns no message passes, so the next clicks meet answers
            // that are still on their way.
            if (dice.Next(3) > 0) exchange();
            GameCanvas.endDlg();
        }
        Do(Shop.close);

        // Makes sure that the clicks moved something into the chest. Otherwise the comparison of
        // the chests would say little.
        Assert.Contains(Me.listItemChest, item => item != null);
        Character kept = server.Game.Accounts.Characters.Single();
        Assert.Equal((kept.Silver, kept.Yen, kept.Gold, kept.ChestSilver), (Me.xu, Me.yen, Me.luong, Me.xuRuong));
        // Compares bag and chest slot by slot, empty slots included. An item lost, doubled or
        // merely in another slot on one side makes the sequences differ.
        Assert.Equal(
            kept.Bag.Concat(kept.Chest).Select(item => (item?.Template, item?.Quantity, item?.Locked)),
            Me.listItemBag.Concat(Me.listItemChest).Select(item => ((int?)item?.template.id, item?.quantity, item?.isLock)));
    }
}
