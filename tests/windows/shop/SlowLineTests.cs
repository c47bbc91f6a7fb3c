using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Clicks at a player's own pace, whatever the line: what he clicks before he can see that he waits counts, in its order.
public sealed class SlowLineTests : SteppedGame
{
    static ShopItemPopup Shop => ShopItemPopup.gI();
    static BagPopupQor Bag => BagPopupQor.gI();

    public SlowLineTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        command("/money");
    }

    // So many seconds apart, without a look at what comes of them.
    void Click(double apart, params UIObject[] buttons) => Click(apart, slip: 0, buttons);

    // Between pressing and letting go, the mouse slips by so many pixels.
    void Click(double apart, int slip, params UIObject[] buttons)
    {
        foreach (Vector2 place in buttons.Select(middle).ToArray())
        {
            Input.Touch(0, TouchPhase.Began, place);
            frames(2);
            Input.Touch(0, TouchPhase.Ended, place + new Vector2(slip, 0));
            frames((int)(apart * FRAMES_A_SECOND) - 2);
        }
    }

    void Open(int code)
    {
        Map.openPopup(code);
        exchange();
        exchange();
    }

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
        Click(apart, slip, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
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
        foreach (TouchPhase phase in new[] { TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended }) Input.Touch(0, phase, place);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(2 * Shop.listItem[0].buyCoin, before - Me.xu);
    }

    [Theory]
    [InlineData(0.1, 0, 1)]
    [InlineData(0.1, 3, 1)]
    [InlineData(0.28, 0, 1)]
    [InlineData(0.35, 0, 2)]
    [InlineData(0.35, 3, 2)]
    public void A_double_click_pays_gold_once(double apart, int lag, int bought)
    {
        Open(ItemGame.U_SHOP);
        int before = Me.luong;
        line.Lag = lag;
        Click(apart, Shop.butLeft.obj, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(bought * Shop.listItem[0].buyGold, before - Me.luong);
    }

    [Fact]
    public void Two_things_for_gold_are_bought_as_fast_as_he_clicks()
    {
        Open(ItemGame.U_SHOP);
        (ItemGame first, ItemGame second) = (Shop.listItem[0], Shop.listItem[1]);
        int before = Me.luong;
        foreach (int cell in new[] { 1, 0 })
        {
            Shop.clickCell(0, cell);
            exchange();
            exchange();
        }
        Click(0.1, Shop.butLeft.obj, Shop.gridShop[1].obj, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(first.buyGold + second.buyGold, before - Me.luong);
    }

    [Theory]
    [InlineData(0.15, 0)]
    [InlineData(0.15, 3)]
    [InlineData(0.3, 3)]
    [InlineData(0.2, 4)]
    [InlineData(0.2, 4, 7)]
    public void Each_thing_goes_into_the_chest_that_was_clicked_for_it(double apart, int lag, int slip = 0)
    {
        Open(ItemGame.U_RUONG);
        int[] slots = [.. Enumerable.Range(0, Me.listItemBag.Length).Where(slot => Me.listItemBag[slot] != null).Take(10)];
        foreach (int slot in slots)
        {
            tap(Shop.gridInven[slot].obj);
            exchange();
            exchange();
        }
        UIObject putIn = (UIObject)shown(mText.catVao).Parent;
        Shop.hideItemInfo();

        line.Lag = lag;
        foreach (int slot in slots)
        {
            Click(apart, Shop.gridInven[slot].obj);
            Click(apart, slip, putIn);
        }
        frames(10 * FRAMES_A_SECOND);
        Assert.DoesNotContain(slots, slot => Me.listItemBag[slot] != null);
        Assert.Equal(slots.Length, server.Game.Accounts.Characters.Single().Chest.Count(item => item != null));
    }

    [Fact]
    public void Each_point_goes_where_it_was_chosen_to_go()
    {
        command("/level 30");
        Map.doHanhTrang();
        Bag.clickTab(BagPopupQor.TAB_POTENTIAL);
        UIObject add = Bag.potential.addOne.obj;
        UIObject[] stats = [.. Me.potential.Select((_, stat) => (UIObject)Bag.objBg.Find("stat " + stat))];
        foreach (double apart in new[] { 0.1, 0.3, 0.5, 1 })
            foreach (int lag in new[] { 1, 3, 10 })
            {
                int[] before = [.. Me.potential];
                line.Lag = lag;
                Click(apart, stats[0], add, stats[2], add, stats[1], add, add);
                frames(2 * FRAMES_A_SECOND);
                Assert.Equal((apart, lag, "1 2 1 0"), (apart, lag, string.Join(' ', Me.potential.Select((points, stat) => points - before[stat]))));
            }
    }

    // The first thing is chosen by itself. Its price is on the way, as that of the next one.
    [Fact]
    public void Whoever_buys_what_was_just_chosen_sees_that_he_has_to_wait()
    {
        long before = Me.xu;
        line.Lag = 10;
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        until(() => ShopItemPopup.listOf(ItemGame.U_DUOC_PHAM) != null, "the goods");
        frames(FRAMES_A_SECOND / 3);
        buyTooEarly();

        Click(0.7, Shop.gridShop[1].obj);
        buyTooEarly();
        Assert.Equal(before, Me.xu);
        Click(0.1, Shop.butLeft.obj);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(Shop.listItem[1].buyCoin, before - Me.xu);

        void buyTooEarly()
        {
            Click(0.1, Shop.butLeft.obj);
            Assert.True(GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen);
            frames(2 * FRAMES_A_SECOND);
        }
    }

    // Who sees that he waits pays for nothing that he clicked before he saw it.
    [Fact]
    public void Impatience_buys_nothing()
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        line.Lag = 30;
        Click(0.25, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
        frames(10 * FRAMES_A_SECOND);
        Assert.Equal(Shop.listItem[0].buyCoin, before - Me.xu);
    }

    [Theory, InlineData(0), InlineData(3), InlineData(5)]
    public void What_he_types_counts_in_its_order_with_the_clicks(int lag)
    {
        Open(ItemGame.U_DUOC_PHAM);
        (long before, int price) = (Me.xu, Shop.listItem[0].buyCoin);
        line.Lag = lag;
        Click(0.2, Shop.butLeft.obj, Shop.butRight.obj);
        write("2");
        write("5");
        strike(Key.Return);
        strike(Key.Escape);
        frames(3 * FRAMES_A_SECOND);
        Assert.Equal((26 * price, null), (before - Me.xu, GameCanvas.currentPop));
    }

    // It comes with the answer to his purchase, and he has struck the keys for the shop.
    [Fact]
    public void Keys_that_had_to_wait_answer_no_question_that_came_meanwhile()
    {
        Open(ItemGame.U_DUOC_PHAM);
        bool isAnswered = false;
        line.OnSend = m => isAnswered |= m.command == CmdMsg.OPEN_UI_CONFIRM_ID;
        line.Lag = 4;
        Click(0.1, Shop.butLeft.obj);
        Service.gI().chat("/ask");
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
        Shop.butRight.obj.WorldPosition = yes.WorldPosition;
        line.Lag = lag;
        frames(FRAMES_A_SECOND);
        Click(0.12, yes, yes);
        frames(2 * FRAMES_A_SECOND);
        Assert.Null(GameCanvas.currentDlg);
    }

    // The list has not moved while he waited, so he clicks on what he sees.
    [Fact]
    public void A_drag_during_the_wait_is_forgotten_and_the_click_behind_it_counts()
    {
        Open(ItemGame.U_DUOC_PHAM);
        line.Lag = 4;
        Click(0.1, Shop.butLeft.obj);
        Vector2 place = middle(Shop.gridInven[4].obj);
        Input.Touch(0, TouchPhase.Began, place);
        Input.Touch(0, TouchPhase.Moved, place + new Vector2(0, 100));
        Input.Touch(0, TouchPhase.Ended, place + new Vector2(0, 100));
        Click(0.1, Shop.gridInven[4].obj);
        frames(FRAMES_A_SECOND);
        Assert.Equal((4, place), (Shop.indexInven, middle(Shop.gridInven[4].obj)));
    }

    [Fact]
    public void Goods_of_the_tab_before_cannot_be_bought_and_a_click_on_them_shows_the_wait()
    {
        Shop.openShop();
        exchange();
        exchange();
        line.Lag = 8;
        Click(0.1, Shop.tabsGroup[Shelf.FOOD]);
        Assert.False(Shop.butLeft.obj.Active);

        int seen = 0;
        Click(0.04, Shop.gridShop[1].obj);
        for (int i = 0; i < 2 * FRAMES_A_SECOND; i++)
        {
            if (GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen) seen++;
            frames();
        }
        Assert.InRange(seen, 24, 30);
        Assert.Equal((true, 0), (Shop.butLeft.obj.Active, Shop.indexItem));
    }

    // The answer comes just after the wait has come into sight.
    [Fact]
    public void A_wait_that_is_seen_does_not_only_flash()
    {
        Open(ItemGame.U_DUOC_PHAM);
        line.Lag = 7;
        Click(0.2, Shop.butLeft.obj, Shop.butLeft.obj, Shop.butLeft.obj);
        int seen = 0;
        for (int i = 0; i < 2 * FRAMES_A_SECOND; i++)
        {
            if (GameCanvas.waitdlg.isOpen && GameCanvas.waitdlg.isSeen) seen++;
            frames();
        }
        Assert.InRange(seen, 24, 30);
    }
}
