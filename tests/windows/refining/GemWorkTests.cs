/*
 * Works the smith's gem, scroll and fashion weapon windows by touches, as a player would, and
 * compares the client's bag and money with the server's afterwards. The constructor lets the
 * player arrive and stocks the bag with /smith. Load then fills a window, StartWork sends the
 * request and AssertAgreed compares both sides; Work joins the three and returns the price. The
 * tests use them for plain work, for a request repeated after a cancel and for interruptions while
 * the answer is held back. What one work leaves in the bag is the stock of the next, so the order
 * of works matters.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The gem and scroll windows against the practice server.
public sealed class GemWorkTests : SteppedGame
{
    const int Sword = 291, Ruby = 640;

    Character Own => server.Game.Players.Single().Self;

    public GemWorkTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        // The bag is emptied first so that /smith starts at cell 0: the tests rely on the sword in
        // cell 0 and the ruby in cell 1.
        Array.Clear(Own.Bag);
        command("/smith");
    }

    void Touch(params string[] path)
    {
        tap(SmithyTest.Piece(path));
        exchange();
    }

    void PressIfShown(string caption)
    {
        // Not every window asks for this confirmation, so a missing button is no error.
        if (shown(caption) != null) press(caption);
        exchange();
    }

    void Choose(string slot, int candidate)
    {
        Touch(slot);
        Touch("picker", "item" + candidate);
        PressIfShown(mText.select);
        // A picker that is still open after the choice is closed, so that the next touch does not
        // meet it.
        if (GameCanvas.currentPop.objBg.Find("picker").Active) strike(Key.Escape);
    }

    // Fills a window; `next` gives a number below the one that it is given.
    void Load(int code, Func<int, int> next)
    {
        GameCanvas.endDlg();
        Map.openPopup(code);
        frames();
        if (code is ItemGame.U_KHAM_NGOC or ItemGame.U_THAO_NGOC or ItemGame.U_TRUC_LUYEN) Choose("equipment", 0);
        if (code is ItemGame.U_KHAM_NGOC or ItemGame.U_LUYEN_NGOC or ItemGame.U_GOT_NGOC) Choose("gem", next(3));
        if (code == ItemGame.U_LUYEN_TRUC) Choose("recipe", next(2));
        if (code == ItemGame.UI_LUYEN_VK_FUSHION) Choose("weapon", 0);
        // The pattern binds before &&, so `next` is drawn for these two windows alone. With `_ =>
        // 0` the piece is not touched.
        if (code is ItemGame.U_KHAM_NGOC or ItemGame.U_LUYEN_TRUC && next(2) == 1) Touch("vip");
        // How many materials to tick. Refining with scrolls ticks 3 when next(2) gives 0 and 4
        // when it gives 1.
        int ticks = code switch { ItemGame.U_KHAM_NGOC => 4, ItemGame.U_TRUC_LUYEN => 3 + next(2), ItemGame.U_LUYEN_NGOC => 1, ItemGame.UI_LUYEN_VK_FUSHION => 5, _ => 0 };
        for (int i = 0; i < ticks; i++)
        {
            Touch("materials", "item" + i);
            PressIfShown(mText.select);
        }
    }

    void StartWork()
    {
        // One work can ask several questions in a row, so YES is pressed until it is gone.
        if (GameCanvas.currentPop is LuyenNgocPopupQor) Touch("payYen");
        else PressIfShown(mText.BEGIN);
        while (shown(mText.YES) != null) PressIfShown(mText.YES);
    }

    void AssertAgreed()
    {
        // Compared cell by cell, so an item in the wrong cell fails too. An empty cell gives four
        // nulls on both sides.
        Assert.Equal(
            Own.Bag.Select(item => (item?.Template, item?.Quantity, item?.Upgrade, item?.Experience)),
            Me.listItemBag.Select(item => ((int?)item?.template.id, item?.quantity, item?.upgrade, item?.exp)));
        Assert.Equal((Own.Silver, Own.Yen, Own.Gold), (Me.xu, Me.yen, Me.luong));
        Assert.Null(UnderWay.request);
    }

    // Returns the cost, in Coin and silver together.
    long Work(int code)
    {
        // Silver pays what Coin does not cover, so only the sum shows the price. Gold is not
        // counted.
        long before = Me.yen + Me.xu;
        Load(code, _ => 0);
        StartWork();
        AssertAgreed();
        return before - Me.yen - Me.xu;
    }

    [Fact]
    public void Each_work_costs_its_price_and_has_its_result()
    {
        Item sword = Own.Bag[0], ruby = Own.Bag[1];
        Assert.Equal((Sword, Ruby), (sword.Template, ruby.Template));

        // A tuple is evaluated from left to right: the work is done before the ruby's polish is
        // read.
        Assert.Equal((1500, 1), (Work(ItemGame.U_GOT_NGOC), ruby.Polish));
        Assert.Equal((600, 30), (Work(ItemGame.U_LUYEN_NGOC), Me.listItemBag[1].exp));

        // A failed try costs 800 as well. If five tries fail, Single() below throws.
        for (int i = 0; i < 5 && sword.Gems.Count == 0; i++) Assert.Equal(800, Work(ItemGame.U_KHAM_NGOC));
        Assert.Equal((ruby, true, null), (sword.Gems.Single(), sword.Locked, Me.listItemBag[1]));
        Assert.NotNull(Stage.Find("success"));

        // The price of 900 takes these 100 Coin and then 800 silver. SendMoney must tell the
        // client, because Work reads the client's purse.
        Own.Yen = 100;
        server.Game.Players.Single().SendMoney();
        exchange();
        Assert.Equal((900, ruby, 0), (Work(ItemGame.U_THAO_NGOC), Own.Bag[1], Me.yen));

        Assert.Equal(3000, Work(ItemGame.U_LUYEN_TRUC));
        Assert.Equal((0, 6), (Me.countInBag(template => template.id == 735), Me.listItemBag.Count(item => item?.isQuyenTruc() == true)));

        // Load ticks three of the six scrolls, so three are left.
        Assert.Equal(20_000, Work(ItemGame.U_TRUC_LUYEN));
        Assert.Equal(3, Me.listItemBag.Count(item => item?.isQuyenTruc() == true));
        // Chance decides the result, so both are accepted, but the effect must match the server's
        // sword.
        Assert.NotNull(Stage.Find(sword.Refinement == 1 ? "success" : "failure"));

        // The scrolls are hidden until another weapon is chosen, though some are left.
        GameCanvas.endDlg();
        Touch("materials", "item5");
        Assert.Null(GameCanvas.currentDlg);
    }

    // The player believes that the first request was cancelled.
    [Theory]
    [InlineData(ItemGame.U_GOT_NGOC, 1500)]
    [InlineData(ItemGame.U_LUYEN_TRUC, 3000)]
    [InlineData(ItemGame.UI_LUYEN_VK_FUSHION, 10_000)]
    public void A_repeated_request_to_the_smith_is_paid_once(int code, int price)
    {
        // Further materials, so that a second request would not fail merely for want of them.
        foreach (ItemStack need in server.Game.World.BattlePass.Scrolls[0].Materials) command($"/item {need.Item} {need.Quantity}");
        long before = Own.Yen + Own.Silver;
        Load(code, _ => 0);
        // While the line is held no answer comes, so the wait can be cancelled and the work
        // started again.
        line.IsHeld = true;
        for (int i = 0; i < 2; i++)
        {
            StartWork();
            frames(20);
            PressIfShown(mText.cancel);
        }
        line.IsHeld = false;
        exchange();
        AssertAgreed();
        Assert.Equal(price, before - Own.Yen - Own.Silver);
    }

    [Fact]
    public void Interruptions_at_the_smith_lose_or_double_no_item()
    {
        // The order matters: a gem goes in before one is taken out, and scrolls are made before
        // they are spent.
        int[] codes = [ItemGame.U_KHAM_NGOC, ItemGame.U_THAO_NGOC, ItemGame.U_LUYEN_NGOC, ItemGame.U_GOT_NGOC, ItemGame.U_LUYEN_TRUC, ItemGame.U_TRUC_LUYEN];
        Random dice = new(7);
        Action<int>[] meanwhile =
        [
            _ => { },
            _ => GameCanvas.endPopup(),
            _ => Map.resetButton(),
            Map.openPopup,
            _ => server.Game.Players.Single().GoTo(server.Game.World.Maps[1]),
        ];
        foreach (Action<int> interrupt in meanwhile)
        {
            Array.Clear(Own.Bag);
            command("/smith");
            foreach (int code in codes)
            {
                long before = Own.Yen + Own.Silver;
                // The try before may have failed to put a gem in. Then there is nothing to take
                // out, and no money may go.
                bool canStart = code != ItemGame.U_THAO_NGOC || Own.Bag[0].Gems.Count > 0;
                Load(code, dice.Next);
                // Held, so that the interruption falls between the request and its answer.
                line.IsHeld = true;
                StartWork();
                interrupt(code);
                line.IsHeld = false;
                frames(100);
                AssertAgreed();
                // The code stands on both sides only to name the window when the test fails.
                Assert.Equal((code, canStart), (code, Own.Yen + Own.Silver < before));
            }
        }
    }
}
