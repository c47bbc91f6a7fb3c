/*
 * Checks the questions asked before an item is given away, in the book, the shop, the bag and the
 * stall, against a server in the same process. Carry or Take places wolves on the server, the test
 * presses the buttons a player would, and the wording of the question is compared with what the
 * server's bag still holds. A trained item must be named with its level or stars and introduced by
 * the thinkTwice text. Lag and withheld answers create the moments when the client does not know
 * the details yet.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Items that are sold, listed, fed or thrown away are lost. A player answers many such questions unread, so those about trained items look different.
public sealed class PartingTests : SteppedGame
{
    const int WOLF = 443, RUBY = 640, WOLF_ENTRY = 13, SERIES = 20;

    /// <summary>
    /// Levels are shown one above the stored upgrade: 45 reads as level 46, and 0 as level 1.
    /// </summary>
    const string TRAINED = "Gray wolf, level 46, 5 stars", FRESH = "Gray wolf, level 1";

    Player own => server.Game.Players.Single();

    static string Question => GameCanvas.msgdlg.text;

    public PartingTests()
    {
        arrive("Mai", language: mText.L_EN);
        GameCanvas.closeTaskUI();
        command("/money");
        command("/level 30");
    }

    void Carry(params Item[] items)
    {
        Array.Clear(own.Self.Bag);
        items.CopyTo(own.Self.Bag, 0);
        line.Push(own.SendBag);
    }

    static Item NewWolf(int upgrade, bool isLocked = false) => new() { Template = WOLF, Upgrade = upgrade, Locked = isLocked };

    [Theory, InlineData(0), InlineData(4)]
    public void The_book_warns_before_it_takes_a_trained_mount(int lag)
    {
        // The need of 40 exceeds the 20 wolves at hand, so the entry can keep asking through the
        // whole series.
        server.Game.World.Books[WOLF_ENTRY].Need[0] = 2 * SERIES;
        own.Self.Book[WOLF_ENTRY] = new() { Unlocked = 0 };
        line.Push(() => Book.SendAll(own));
        // The trained wolf lies in the first cell, so a book that simply took the next wolf in
        // order would take it at once. It must come last.
        Carry([NewWolf(45, isLocked: true), .. Enumerable.Range(1, SERIES - 1).Select(_ => NewWolf(0))]);
        tap((UIObject)Stage.Find("objBook"));
        exchange();
        tap((UIObject)Stage.Find("BookPopup").Find("tab " + BookExploreTemplate.T_LINHTHU));
        frames(FRAMES_A_SECOND);

        line.Lag = lag;
        List<string> asked = [];
        for (int i = 0; i < SERIES; i++)
        {
            press(mText.nangCap);
            within(5, () => shown(mText.YES) != null, "the question");
            asked.Add(Question);
            // The last question, about the trained wolf, stays unanswered, so the wolf must still
            // be in cell 0 at the end.
            if (i == SERIES - 1) break;
            press(mText.YES);
            // Waits for the server's bag, with 19 wolves left after the first round, and also for
            // the client to have no request under way; only then can the next question be about
            // the next wolf.
            within(5, () => own.Self.Bag.Count(item => item != null) == SERIES - 1 - i && UnderWay.request == null, "the next wolf");
        }
        Assert.Contains(FRESH, Assert.Single(asked[..^1].Distinct()));
        Assert.StartsWith(mText.thinkTwice, asked[^1]);
        Assert.Contains(TRAINED, asked[^1]);
        Assert.DoesNotContain(asked[..^1], question => question.StartsWith(mText.thinkTwice, StringComparison.Ordinal));
        Assert.Equal(45, own.Self.Bag[0].Upgrade);
    }

    [Theory]
    [InlineData("shop")]
    [InlineData("bag")]
    [InlineData("stall")]
    public void A_question_names_level_and_stars_and_warns_if_trained(string where)
    {
        const int FRESH_ONES = 2;
        Carry(NewWolf(0), new Item { Template = RUBY }, NewWolf(45), new Item { Template = 95, Upgrade = 8 });
        (ItemGrid grid, string[] buttons) = Open();
        exchange();
        (int slot, string name)[] items = [(0, FRESH), (1, "Ruby +1"), (2, TRAINED), .. where == "shop" ? Array.Empty<(int, string)>() : [(3, " +8")]];
        foreach ((int slot, string name) in items)
        {
            // The cell is found by the bag place of its item, because a grid need not show the
            // items in bag order.
            tap(Enumerable.Range(0, grid.count).Select(i => grid[i]).First(cell => cell.item?.indexUI == slot).obj);
            exchange();
            exchange();
            foreach (string button in buttons)
            {
                // The stall asks only once a price is set, so it is typed between the two buttons.
                if (button == mText.BEGIN) BanVatPhamPopupQor.gI().tfPrice.setText("20000");
                press(button);
            }
            Assert.Contains(name, Question);
            // Carry placed the fresh items in cells 0 and 1 and the trained ones after them, so
            // the cell number tells which wording to expect.
            bool isTrained = slot >= FRESH_ONES;
            Assert.Equal((name, isTrained), (name, Question.StartsWith(mText.thinkTwice, StringComparison.Ordinal)));
            if (isTrained && where != "stall") AnswerByRote(slot);
            press(mText.khong);
        }

        // Clicks where "Yes" stands, half a second after the question, as a player does who has
        // not read it. The item must survive, and the question must still be open for the "No"
        // that follows.
        void AnswerByRote(int slot)
        {
            frames(FRAMES_A_SECOND / 2);
            click(middle((UIObject)shown(mText.YES).Parent));
            frames(FRAMES_A_SECOND / 2);
            Assert.NotNull(own.Self.Bag[slot]);
        }

        (ItemGrid, string[]) Open()
        {
            if (where == "bag")
            {
                Map.doHanhTrang();
                return (BagPopupQor.gI().grid, [mText.boItem]);
            }
            Map.openPopup(where == "shop" ? ItemGame.U_DUOC_PHAM : ItemGame.U_BAN_VAT_PHAM);
            return where == "shop" ? (ShopItemPopup.gI().gridInven, [mText.sale]) : (BanVatPhamPopupQor.gI().grid, [mText.select, mText.BEGIN]);
        }
    }

    // The player presses "Sell" and "Yes" before the stars are known, and no message contains the level of a new item.
    // Some servers answer the ping first and other requests later.
    [Theory, InlineData(6, 0), InlineData(0, 1.5)]
    public void Stars_that_arrive_during_the_question_are_asked_about(int lag, double seconds)
    {
        Carry();
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        exchange();
        // The wolf arrives after the shop was opened on an empty bag, so its details are not yet
        // known when it is sold.
        line.Push(() => own.Take(NewWolf(45)));
        frames();
        line.Lag = lag;
        if (seconds > 0) server.Game.Refusals.Late(MainCommand.ItemDetails, seconds);
        tap(ShopItemPopup.gI().gridInven[0].obj);
        press(mText.sale);
        Assert.StartsWith("Gray wolf:", Question);
        press(mText.YES);
        // The first "Yes" must not sell: once the stars are known a second question with the
        // warning replaces it, and only the answer to that one completes the sale.
        within(5, () => shown(mText.YES) != null, "another question");
        Assert.StartsWith($"{mText.thinkTwice} Gray wolf, 5 stars:", Question);
        Assert.Null(shown(mText.thinkTwice));
        Assert.NotNull(own.Self.Bag[0]);
        press(mText.YES);
        within(5, () => own.Self.Bag[0] == null, "the sale");
    }

    // After two seconds without input an unrequested question may appear, and the player's next "Yes" would answer it.
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(6, false)]
    [InlineData(6, true)]
    public void No_other_question_appears_before_a_warned_sale_is_done(int lag, bool isByKey)
    {
        Carry();
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        exchange();
        line.Push(() => own.Take(NewWolf(45)));
        frames();
        line.Lag = lag;
        tap(ShopItemPopup.gI().gridInven[0].obj);
        // Without lag, this pause lets the details arrive before the sale, so the first question
        // already warns. With lag, the warning comes only after a first "Yes".
        if (lag == 0) frames(2 * TURN);
        press(mText.sale);
        if (lag > 0) press(mText.YES);
        within(5, () => Question.StartsWith(mText.thinkTwice, StringComparison.Ordinal), "the warning");
        command("/wager 5000");
        // Three seconds without input exceed the two after which the wager's question could
        // appear, so it has every chance to push in.
        frames(3 * FRAMES_A_SECOND);
        if (isByKey) strike(Key.Return, Key.Return);
        else press(mText.YES);
        within(5, () => own.Self.Bag[0] == null, "the sale");
        frames(FRAMES_A_SECOND / 2);
        Assert.Null(GameCanvas.currentDlg);
        frames(2 * FRAMES_A_SECOND);
        // The wager's question was held back, not dropped: it must appear after the next two quiet
        // seconds.
        Assert.NotNull(GameCanvas.requestAsked);
    }

    [Fact]
    public void An_expired_yes_sells_nothing_when_the_details_arrive()
    {
        Carry(NewWolf(0));
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        exchange();
        server.Game.Refusals.BySilence(MainCommand.ItemDetails);
        UIObject cell = ShopItemPopup.gI().gridInven[0].obj;
        tap(cell);
        press(mText.sale);
        press(mText.YES);
        // Eleven seconds without an answer let the given "Yes" lapse before the server starts to
        // send details again.
        frames(11 * FRAMES_A_SECOND);
        server.Game.Refusals.End(MainCommand.ItemDetails);

        tap(cell);
        // A nonzero expiry shows that the details have arrived. One more second gives a leftover
        // sale time to happen, and the wolf must still be there.
        within(5, () => Me.listItemBag[0]?.expires != 0, "its details");
        frames(FRAMES_A_SECOND);
        Assert.NotNull(own.Self.Bag[0]);
    }
}
