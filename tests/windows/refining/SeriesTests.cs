/*
 * Checks that fast, repeated clicks at the smith's send complete requests for the intended items,
 * and none that the player did not put together. Open puts a given bag and a full purse on the
 * server, opens a window and from then on records the smith requests in tries. Choose fills slots
 * and Touch waits for named controls, while the series tests note places on the screen and click
 * them blindly at a fixed pace. The recorded bytes name bag cells, so each expected text follows
 * from the order of the items given to Open.
 */
using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// The player repeats tries at the smith's, as fast as a hand clicks.
public sealed class SeriesTests : SteppedGame
{
    /// <summary>
    /// PACE counts frames from one click to the next; the loops wait PACE - 2 after each click, as
    /// the click itself takes the other two. At the lag FAR, rounds may be lost to the wait window.
    /// </summary>
    const int PACE = 12, TRIES = 20, FAR = 6;
    const int Sword = 291, Ruby = 640, Charm = 248, Amethyst = 455, Stack = 99;

    // The requests to the smith, as bytes.
    readonly List<string> tries = [];

    // With this seed the gem, whose chance is 1 %, never goes in.
    public SeriesTests() : base(new ServerOptions { SteppedWithSeed = 2 }) { }

    /// <summary>
    /// Locked, because enhancing a free item first asks whether it may become bound, and that
    /// dialog would upset the counted clicks.
    /// </summary>
    static Item Of(int template, int quantity = 1, int upgrade = 0) => new() { Template = template, Quantity = quantity, Upgrade = upgrade, Locked = true };
    static Item[] Singles(params int[] templates) => [.. templates.Select(template => Of(template))];
    static Item Gem(int template, int exp) => new() { Template = template, Experience = exp };

    void Open(int window, params Item[] bag)
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        Player smith = server.Game.Players.Single();
        Array.Clear(smith.Self.Bag);
        // The items lie in cells 0, 1, 2 ... in the order given, which is what the expected bytes
        // count on.
        bag.CopyTo(smith.Self.Bag, 0);
        (smith.Self.Silver, smith.Self.Yen) = (10_000_000, 10_000_000);
        // The lines above change only the server's state. The client must have the bag and the
        // money before the window opens.
        smith.SendBag();
        smith.SendMoney();
        exchange();
        Map.openPopup(window);
        frames(2);
        // Recording starts last, so nothing sent during the preparation gets into tries.
        line.OnSend += m =>
        {
            if (m.command is CmdMsg.LUYEN_DA_LOCK or CmdMsg.CUONG_HOA or CmdMsg.KHAM_NGOC or CmdMsg.LUYEN_NGOC or CmdMsg.TINH_LUYEN or CmdMsg.LUYEN_THACH)
                tries.Add(Convert.ToHexString(Util.cast(m.getData())));
        };
    }

    // The control for a step. A number is a cell of the materials.
    static UIObject Piece(string step) => step switch
    {
        "begin" => (UIObject)shown(mText.BEGIN)?.Parent,
        "select" => (UIObject)shown(mText.select)?.Parent,
        "yes" => (UIObject)shown(mText.YES)?.Parent,
        _ when char.IsDigit(step[0]) => (UIObject)Stage.Find("materials").Find("item" + step),
        _ => (UIObject)Stage.Find(step),
    };

    // Waits for each control before clicking it.
    void Touch(string steps)
    {
        // An empty text gives no steps, so a craft without such touches can pass "".
        foreach (string step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // The control may be missing or inactive while the window changes. The pattern rejects
            // null as well.
            until(() => Piece(step) is { ActiveInTree: true }, step);
            tap(Piece(step));
            exchange();
        }
    }

    void Choose(string slots)
    {
        // Each slot gets the first candidate of its picker. A window without slots passes "" and
        // nothing is touched.
        foreach (string slot in slots.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Touch(slot);
            tap(SmithyTest.Piece("picker", "item0"));
            Touch("select");
        }
    }

    static bool IsWaitSeen => GameCanvas.waitdlg is { isOpen: true, isSeen: true };

    // The player clicks the same places in each try and looks up only between tries. Only a distant server causes a wait.
    [Theory]
    [InlineData("enhancing", 0), InlineData("enhancing", 2), InlineData("enhancing", 4), InlineData("enhancing", FAR)]
    [InlineData("combining", 0), InlineData("combining", 2), InlineData("combining", 4), InlineData("combining", FAR)]
    [InlineData("socketing", 0), InlineData("socketing", 2), InlineData("socketing", 4), InlineData("socketing", FAR)]
    public void Each_of_twenty_quick_tries_is_sent_complete(string craft, int lag)
    {
        (int window, string slots, string round, string whole) = craft switch
        {
            "enhancing" => (ItemGame.U_CUONGHOA, "equipment", "0 1 2 begin", "0000010203".PadRight(40, 'F')),
            "combining" => (ItemGame.U_GHEP_NGOC, "", "0 1 2 payYen", "010203"),
            _ => (ItemGame.U_KHAM_NGOC, "equipment gem", "0 1 begin yes", "000400020102"),
        };
        // The sword takes cell 0, so materials 0, 1 and 2 are bag cells 1, 2 and 3, and the gem is
        // in cell 4. Enhancing therefore sends 00, the sword's 00 and 01 02 03, filled with FF to
        // 20 bytes; socketing names sword 00 and gem 04, then counts two stones, 01 and 02.
        Open(window, Of(Sword, upgrade: 5), Of(0, Stack), Of(1, Stack), craft == "combining" ? Of(0, Stack) : Of(Charm, Stack), Gem(Ruby, exp: 3500));
        Choose(slots);
        List<Vector2> places = [];
        // The first round waits for each control and notes its middle. It sends the first try,
        // which is why rounds starts at 1 below.
        foreach (string step in round.Split(' '))
        {
            until(() => Piece(step) is { ActiveInTree: true }, step);
            places.Add(middle(Piece(step)));
            Touch(step);
        }

        line.Lag = lag;
        int rounds = 1;
        for (; tries.Count < TRIES; rounds++)
        {
            // Ends the test after 60 rounds if clicks are lost, instead of looping for ever.
            Assert.True(rounds < 3 * TRIES);
            while (IsWaitSeen) frames();
            foreach (Vector2 place in places)
            {
                click(place);
                frames(PACE - 2);
            }
        }
        Assert.All(tries, sent => Assert.Equal(whole, sent));
        // Nearer than FAR no round may be lost: 20 rounds make 20 tries. At FAR more rounds are
        // allowed, but each request must still be complete.
        if (lag < FAR) Assert.Equal(TRIES, rounds);
    }

    // The cells fill when the item is chosen, just before the next click.
    [Theory]
    [InlineData(ItemGame.U_LUYEN_NGOC, "gem picker select 0 select 1 select")]
    [InlineData(ItemGame.U_TRUC_LUYEN, "equipment picker 0")]
    public void Quick_clicks_tick_materials_that_have_just_appeared(int window, string steps)
    {
        // The bag is empty here; /smith stocks it while the window is already open.
        Open(window);
        command("/smith");
        List<Vector2> places = [];
        foreach (string step in steps.Split(' ')) touchAndNote(step);
        string chosen = ticks();
        // Without a tick the comparison below would prove nothing.
        Assert.NotEqual("", chosen);

        for (int i = 0; i < TRIES; i++)
        {
            // Opening the window anew drops the choices, so each repetition has to tick the same
            // cells again.
            GameCanvas.endPopup();
            Map.openPopup(window);
            frames(FRAMES_A_SECOND);
            foreach (Vector2 place in places)
            {
                click(place);
                frames(PACE - 2);
            }
            // The number of the repetition is on both sides to show which one failed.
            Assert.Equal((i, chosen), (i, ticks()));
        }

        void touchAndNote(string step)
        {
            until(() => control(step) is { ActiveInTree: true }, step);
            // Places are noted slowly, a second after the control appears; only the repetitions
            // are quick.
            frames(FRAMES_A_SECOND);
            places.Add(middle(control(step)));
            tap(control(step));
        }

        // "picker" means the first candidate in the open picker, not the picker itself.
        static UIObject control(string step) => step == "picker" ? SmithyTest.Piece("picker", "item0") : Piece(step);

        // Lists the names of the ticked cells, so two runs can be compared as text.
        static string ticks() => string.Join(' ', SmithyTest.Piece("materials", "list").Children.Where(cell => cell.Find("tick") != null).Select(cell => cell.Name));
    }

    // Otherwise an incomplete try would be sent: without the charm, or with one of two stones.
    [Theory, InlineData(10), InlineData(13), InlineData(16), InlineData(24)]
    public void A_wait_that_ignores_a_click_ignores_all_until_a_pause(int pace)
    {
        Open(ItemGame.U_CUONGHOA, Of(Sword, upgrade: 5), Of(0, Stack), Of(1, Stack), Of(Charm, Stack));
        Choose("equipment");
        Vector2[] places = [.. "0 1 2 begin".Split(' ').Select(step => middle(Piece(step)))];
        line.Lag = FAR;
        for (int i = 0; i < TRIES; i++)
        {
            // Ten rounds without a pause may send only the first try, since clicks that keep
            // coming are ignored. Then the player stops until the wait is gone, and the next ten
            // rounds send one more.
            if (i == TRIES / 2)
            {
                Assert.Single(tries);
                while (IsWaitSeen) frames();
            }
            foreach (Vector2 place in places)
            {
                click(place);
                frames(pace - 2);
            }
        }
        Assert.Equal(2, tries.Count);
        // The try after the pause must hold the same two stones and the charm as the first.
        Assert.Equal(tries[0], tries[1]);
    }

    // A failure without the charm would cost a level.
    [Theory, InlineData(0), InlineData(2), InlineData(4)]
    public void No_quick_try_is_sent_after_the_last_charm_is_used(int lag)
    {
        const int Charms = 4;
        Open(ItemGame.U_CUONGHOA, Of(Sword, upgrade: 5), Of(0, Stack), Of(1, Stack), Of(Charm, Charms));
        Choose("equipment");
        // The charm is clicked first. Once it has run out, the clicks on both stones and on the
        // start still follow, and they would make up a try without protection.
        Vector2[] places = [.. "2 0 1 begin".Split(' ').Select(step => middle(Piece(step)))];
        line.Lag = lag;
        for (int i = 0; i < TRIES; i++)
            foreach (Vector2 place in places)
            {
                click(place);
                frames(PACE - 2);
            }
        // Of 20 rounds just the four with a charm are sent, and the message about the missing
        // material is still open at the end.
        Assert.Equal(Charms, tries.Count);
        Assert.Equal(mText.nothingLeft, GameCanvas.msgdlg.text);
    }

    // The charm is too weak for this level. All items stay chosen, and the next click on the charm removes it.
    [Fact]
    public void After_a_refusal_the_game_asks_before_a_try_without_charm()
    {
        Open(ItemGame.U_CUONGHOA, [Of(Sword, upgrade: 14), Of(Charm, Stack), .. Singles(7, 7, 7, 7)]);
        Choose("equipment");
        // Material 0 is the charm and 1 to 4 are the stones. The first start is refused, so 3 and
        // 4 are added to 1 and 2, and the second click on 0 takes the charm out. The second start
        // must ask before it sends.
        Touch("1 2 0 begin 3 4 0 begin");
        Assert.Single(tries);
        Assert.EndsWith(mText.noCharmNow, GameCanvas.msgdlg.text);
        press(mText.YES);
        Assert.Equal(2, tries.Count);
    }

    [Fact]
    public void Without_a_charm_the_game_still_warns_of_wasted_stones()
    {
        Open(ItemGame.U_CUONGHOA, [Of(Sword, upgrade: 5), Of(Charm, Stack), .. Singles(2, 7)]);
        Choose("equipment");
        // The first try uses the charm and the small stone, the second only the big stone, without
        // a charm.
        Touch("0 1 begin 2 begin");
        Assert.EndsWith(mText.noCharmNow, GameCanvas.msgdlg.text);
        press(mText.YES);
        // Yes to the first question leads to the second, about waste, and still nothing more is
        // sent.
        Assert.Equal((mText.PERCENT_BIG, 1), (GameCanvas.msgdlg.text, tries.Count));
    }

    [Fact]
    public void A_valuable_gem_does_not_move_into_the_cell_of_a_used_one()
    {
        Open(ItemGame.U_LUYEN_NGOC, Gem(Ruby, exp: 0), Gem(Ruby, exp: 0), Gem(Ruby, exp: 0));
        Choose("gem");
        // The gem in slot "gem" is bag cell 0, so material 0 is cell 1, which this try uses up.
        Touch("0 select payYen");
        frames(2 * FRAMES_A_SECOND);
        Player smith = server.Game.Players.Single();
        // The server puts a far more experienced gem into the emptied cell 1 while the window
        // stays open.
        smith.Self.Bag[1] = Gem(Ruby, exp: 3500);
        line.Push(smith.SendBag);
        frames();
        Touch("0");
        // The click must not tick the new gem; the player is told that nothing is left there.
        Assert.Equal(mText.nothingLeft, GameCanvas.msgdlg.text);
    }

    [Theory]
    [InlineData("enhancing", 0), InlineData("enhancing", 2)]
    [InlineData("combining", 0), InlineData("combining", 2)]
    [InlineData("purifying", 0), InlineData("purifying", 2)]
    public void A_double_click_makes_one_try_and_asks_for_nothing_more(string craft, int lag)
    {
        Open(craft switch { "enhancing" => ItemGame.U_CUONGHOA, "combining" => ItemGame.U_GHEP_NGOC, _ => ItemGame.U_TINH_LUYEN_AO },
            Of(Sword, upgrade: 5), Of(2, Stack), Of(2, Stack), Of(Amethyst));
        if (craft == "enhancing") Choose("equipment");
        // The same two cells serve all three crafts: two stacks of stones, or the sword and the
        // amethyst when purifying.
        Touch("0 1");
        line.Lag = lag;
        doubleClick(Piece(craft == "combining" ? "payYen" : "begin"));
        frames(2 * FRAMES_A_SECOND);
        Assert.Single(tries);
        // The second click must not bring up a question or a complaint about empty cells either.
        Assert.Null(GameCanvas.currentDlg);
    }

    // Neither the next item nor a new one moves into the cell of a used one.
    [Theory]
    [InlineData("enhancing", "0 1 begin", "2 3 begin", "00000304")]
    [InlineData("combining", "0 1 2 payYen", "3 4 5 payYen", "030405")]
    [InlineData("socketing", "0 1 begin yes", "2 3 begin yes", "000100020405")]
    [InlineData("feeding", "0 select payYen", "1 select payYen", "00000102")]
    [InlineData("purifying", "1 2 begin", "3 4 begin", "000304")]
    [InlineData("tempering", "0 1 2 3 begin yes", "4 5 6 7 begin yes", "04050607")]
    public void The_cells_of_used_materials_stay_empty(string craft, string round, string next, string sent)
    {
        (int window, string slots, Item[] bag) = craft switch
        {
            "enhancing" => (ItemGame.U_CUONGHOA, "equipment", [Of(Sword, upgrade: 5), .. Singles(2, 2, 2, 2, Charm)]),
            "combining" => (ItemGame.U_GHEP_NGOC, "", Singles(0, 0, 0, 0, 0, 0, 9)),
            "socketing" => (ItemGame.U_KHAM_NGOC, "equipment gem", [Of(Sword), Gem(Ruby, exp: 3500), .. Singles(1, 1, 1, 1, 9)]),
            "feeding" => (ItemGame.U_LUYEN_NGOC, "gem", [.. Enumerable.Range(0, 4).Select(_ => Gem(Ruby, exp: 0))]),
            "purifying" => (ItemGame.U_TINH_LUYEN_AO, "", Singles(Sword, Amethyst, Amethyst, Amethyst, Amethyst, Sword)),
            _ => (ItemGame.U_LUYEN_THACH, "", Singles(10, Amethyst, Amethyst, Amethyst, 10, Amethyst, Amethyst, Amethyst, 11)),
        };
        // Enhancing, for example: stones lie in cells 1 to 4. The first round uses 1 and 2, and
        // materials 2 and 3 must still mean cells 3 and 4, hence 00 00 03 04. Had the list closed
        // up, material 2 would be the charm in cell 5.
        Open(window, bag);
        Choose(slots);
        // The item to purify is chosen once and stays chosen for the second try.
        if (craft == "purifying") Touch("0");
        Touch(round);
        finish();

        // The player repeats the round on the emptied cells. Nothing may be sent, so tries must
        // still hold one entry.
        foreach (string step in round.Split(' '))
            if (Piece(step) is { ActiveInTree: true } piece) tap(piece);
        finish();
        Assert.Single(tries);

        Touch(next);
        // Only the start is compared, because an enhancement is filled up with FF.
        Assert.StartsWith(sent, tries[1]);

        void finish()
        {
            // Leaves time for the answer, then closes a message that would cover the next touches.
            frames(2 * FRAMES_A_SECOND);
            GameCanvas.endDlg();
        }
    }
}
