/*
 * Tests the card game, and the windows that announce results and rewards, against a server running
 * in the same process. The constructor listens on the line and notes each draw request in picks,
 * so a test can tell what was asked from what the window shows. Holding the line keeps answers
 * back, which lets a test act between a request and its answer. The reward tests use commands to
 * create rewards, then follow them through closing, travel, a full bag and a new login.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// The card flip and the other events against the practice server.
public class CardTests : SteppedGame
{
    const int Ticket = 340, SNOW_TOWN = 72;

    readonly List<string> picks = [];

    static LatHinhPopupQor Window => LatHinhPopupQor.gI();

    public CardTests()
    {
        arrive("Mai", language: mText.L_EN);
        line.OnSend = request =>
        {
            // Only a request of exactly these three parts is a draw. "7 2" means card 7 of set 2.
            if (request.command == CmdMsg.CMD_INGAME && request.getData() is [CmdMsg.CMD_LAT_HINH, var card, var set]) picks.Add($"{card} {set}");
        };
    }

    static int Tickets => Me.countInBag(template => template.id == Ticket);

    /// <summary>
    /// A card in the middle of its turn has another scale and does not count as open.
    /// </summary>
    static int Open => Enumerable.Range(0, 9).Count(i => Stage.Find("card " + i) is { ScaleX: 1 } card && card.Find("prize") is { Active: true });
    /// <summary>
    /// The frame is an object of its own, so the framed card is the one at the same position.
    /// Single fails when no card matches.
    /// </summary>
    static int Framed => Enumerable.Range(0, 9).Single(i => Stage.Find("card " + i).Position == Stage.Find("card 0").Parent.Find("focus").Position);

    void TapNamed(string name) => tap((UIObject)Window.objBg.Find(name));

    void OpenCards(params string[] taps)
    {
        Map.clickTypeSubMenu(MapScr.SUB_CARD_FLIP);
        foreach (string name in taps) TapNamed(name);
    }

    [Fact]
    public void The_picked_card_opens_a_second_before_the_others()
    {
        command("/tickets");
        OpenCards("tab 2", "card 7");
        // The answer stays away, so the result can be handed in below at a known moment.
        line.IsHeld = true;
        Window.performPopup(1002, 0);
        string lap = "";
        while (picks.Count == 0)
        {
            // Steps the window alone, so each digit of the lap stands for one update.
            Window.update();
            lap += Framed;
        }
        // The frame leaves card 7 after one update, rests three on every other card, passes from 8
        // to 0 and is back on 7 at the 26th. Only then is the request sent.
        Assert.Equal("78880001112223334445556667", lap);
        TapNamed("tab 0");
        // The tap on another tab during the draw has changed nothing.
        Assert.Equal((LatHinhPopupQor.THU_CUOI, "7 2"), (Window.type, picks.Single()));

        UnderWay.forget();
        Window.onDrawn(12_345, [13, 12, -1, 13, 13, 13, 13, 13, 13]);
        Assert.NotNull(shown($"{GameCanvas.getMoneys(12_345)} {mText.YEN}"));
        // The steps add up. No card is open after 19 frames, the picked one is at 20 and still
        // alone at 65, and by 73 eight are open.
        foreach ((int steps, int open) in new[] { (19, 0), (1, 1), (45, 1), (8, 8) })
        {
            frames(steps);
            Assert.Equal(open, Open);
        }

        // With a result on the table the button only clears it.
        TapNamed("flip ten");
        // A count of zero shows that the tap has not started ten new draws.
        Assert.Equal((0, 0, -1), (Open, Window.countLat, Window.indexCell));
    }

    [Fact]
    public void Ten_draws_cost_ten_tickets_and_a_refusal_frees_the_table()
    {
        OpenCards("flip");
        Assert.Equal(mText.chuaChonThe, GameCanvas.msgdlg.text);
        press(mText.ok);
        // Adds just what is missing to ten, so the run uses up the last ticket.
        command("/tickets " + (10 - Tickets));
        TapNamed("card 3");
        TapNamed("flip ten");
        within(15, () => !Window.isLatHinh, "the run");
        Assert.Equal(Enumerable.Repeat("3 0", 10), picks);
        // After the run the table is clear and no card is chosen, which is why the next draw needs
        // a new tap on a card.
        Assert.Equal((0, -1, 0), (Open, Window.indexCell, Tickets));
        Assert.NotNull(shown(mText.LUOTLATQUA + 0));

        TapNamed("card 1");
        TapNamed("flip ten");
        Assert.Equal(mText.koDu10Phieu, GameCanvas.msgdlg.text);
        press(mText.ok);
        TapNamed("flip");
        within(2, () => !Window.isLatHinh, "the refusal");
        // The ten draws were refused by the window itself, while the single one was sent, so there
        // are 11 requests. The server's refusal has to bring the button back.
        Assert.Equal((11, true), (picks.Count, Stage.Find("flip").Active));
    }

    [Fact]
    public void A_late_answer_is_ignored_and_a_full_bag_ends_a_run()
    {
        command("/tickets " + (20 - Tickets));
        OpenCards("card 0", "flip");
        line.IsHeld = true;
        within(1, () => picks.Count == 1, "the pick");
        // The window is closed and opened again before the answer comes. The new table must stay
        // closed, though the ticket is spent: 20 - 1 = 19.
        TapNamed("close");
        OpenCards();
        line.IsHeld = false;
        frames(100);
        Assert.Equal((0, 19), (Open, Window.numPhieuMayMan));

        while (Me.listItemBag.Count(item => item == null) > 1) command("/item 94");
        // One slot is left free, so the first prize that needs a place fills the bag.
        int lastSlot = Array.IndexOf(Me.listItemBag, null);
        foreach (string name in (string[])["tab 2", "card 0", "flip ten"]) TapNamed(name);
        within(15, () => !Window.isLatHinh, "the run");
        Assert.False(Me.listItemBag[lastSlot].isLock);
        // Of 19 tickets each draw takes one, and countLat holds the draws still to come. After
        // three draws, for example, 16 tickets are left and 9 + 7 = 16.
        Assert.Equal((true, 9, 9 + Window.countLat), (MapScr.isBagFull(), Open, Window.numPhieuMayMan));
        TapNamed("flip");
        Assert.Equal(mText.BAG_FULL, GameCanvas.msgdlg.text);

        // Another set ends the run, and the chosen card is still framed.
        press(mText.ok);
        // Makes room again, since a full bag would refuse the draw below.
        foreach (int slot in (int[])[lastSlot, lastSlot - 1]) Service.gI().throwItem(slot, 1);
        exchange();
        int left = Window.numPhieuMayMan;
        TapNamed("tab 1");
        Assert.Equal((0, true), (Framed, Stage.Find("focus").Active));
        TapNamed("flip");
        within(15, () => !Window.isLatHinh, "the draw");
        Assert.Equal((left - 1, "0 1"), (Window.numPhieuMayMan, picks[^1]));
    }

    // The text may refuse the draw, or be about something else.
    [Theory, InlineData(10), InlineData(2)]
    public void After_a_text_a_late_answer_continues_a_run_until_a_button_is_pressed(int draws)
    {
        command("/tickets 20");
        OpenCards("card 4", "flip ten");
        line.IsHeld = true;
        within(1, () => picks.Count == 1, "the pick");
        Wire.Receive("E4 AA 'No'");
        frames(6);
        // The text ends the wait, so the buttons are back, but the chosen card keeps its frame.
        Assert.Equal((true, 4), (Stage.Find("flip").Active, Framed));

        // With ten, nobody presses and the late answer carries the run to its end. With two, the
        // press replaces the run by a single draw: one request before the text and one after it.
        bool isPressed = draws < 10;
        if (isPressed) TapNamed("flip");
        line.IsHeld = false;
        within(15, () => picks.Count == draws && !Window.isLatHinh, "the last draw");
        // Two more seconds would reveal a draw too many.
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(draws, picks.Count);
    }

    [Fact]
    public void A_card_waits_for_the_end_of_another_request()
    {
        command("/tickets");
        OpenCards("tab 2", "card 7");
        line.IsHeld = true;
        TapNamed("flip");
        // Puts another request under way while the frame is still going round. The draw must wait
        // for its answer, however long that takes.
        Service.gI().bagSort();
        frames(3 * FRAMES_A_SECOND);
        Assert.Empty(picks);

        line.IsHeld = false;
        within(15, () => Open == 9, "the cards");
        Assert.Equal("7 2", picks.Single());
    }

    /// <summary>
    /// Takes the total that Mai should have afterwards, not the gain. The message is closed at the
    /// end so that the next window can open.
    /// </summary>
    void Claim(long yen)
    {
        pause();
        press(mText.nhanThuong);
        exchange();
        Assert.Equal(yen, Me.yen);
        GameCanvas.endDlg();
    }

    [Fact]
    public void A_reward_stays_in_its_review_until_it_is_claimed()
    {
        const int ARENA = 91;
        (long yen, int tickets) = (Me.yen, Tickets);
        command("/review 250");
        command("/review 130");
        command("/result");
        command("/result 0");
        command("/rate");
        // Closes all five windows without claiming anything. None may come back by itself while
        // Mai stays here.
        for (int window = 0; window < 5; window++)
        {
            within(3, () => GameCanvas.currentPop != null, "the result");
            frames(FRAMES_A_SECOND);
            strike(Key.Escape);
        }
        pause();
        Assert.Null(GameCanvas.currentPop);

        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        // Neither the arena nor map 2 offers the rewards again. That happens only in the town.
        foreach (int fight in (int[])[ARENA, 2])
        {
            travel(fight);
            frames(2);
            Assert.Null(GameCanvas.currentPop);
        }
        Service.gI().returnTownFromDead();
        until(() => isOnMap(1), "the town");
        // The two reviews bring 10,000 and 5,000. The third claim leaves the sum at 15,000 because
        // it pays in tickets.
        foreach (int earned in (int[])[10_000, 15_000, 15_000]) Claim(yen + earned);
        Assert.NotEqual(tickets, Tickets);

        travel(SNOW_TOWN);
        frames(2);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void A_reward_for_which_there_was_no_room_can_be_claimed_again()
    {
        int tickets = Array.FindIndex(Me.listItemBag, item => item?.template.id == Ticket);
        // All tickets go, since new ones could join an old pile and would then need no free slot.
        Service.gI().throwItem(tickets, Me.listItemBag[tickets].quantity);
        exchange();
        while (!MapScr.isBagFull()) command("/item 94");
        long yen = Me.yen;
        command("/review 250");
        frames();
        // Yen takes no slot, so this reward is paid in spite of the full bag.
        Claim(yen + 10_000);

        command("/result");
        frames();
        press(mText.nhanThuong);
        // Something else is refused in the same moment.
        line.Push(() => server.Game.Players.Single().Refuse(Notices.BagFull));
        exchange();
        Assert.Equal(0, Tickets);
        GameCanvas.endDlg();
        // A reward for something else.
        Wire.Receive("E1 0E 'Won' 01 01 FFFF 0000000000001388");
        pause();
        GameCanvas.endDlg();
        travel(SNOW_TOWN);
        pause();
        Assert.Null(GameCanvas.currentPop);

        // Frees two slots, so the reward has room when the town offers it again.
        foreach (int cell in (int[])[0, 1])
        {
            Service.gI().throwItem(cell, 1);
            exchange();
        }
        travel(1);
        press(mText.nhanThuong);
        exchange();
        Assert.NotEqual(0, Tickets);
        GameCanvas.endDlg();
        // Once claimed, it must not be offered a second time.
        frames(2);
        Assert.Null(GameCanvas.currentPop);
    }

    [Theory]
    [InlineData("the same computer")]
    [InlineData("another language")]
    public void Rewards_that_wait_are_offered_once_after_the_next_login(string comesBackWith)
    {
        long yen = Me.yen;
        command("/review 250");
        command("/review 250");
        command("/result");
        // The line breaks before anything is claimed.
        loseLine();
        if (comesBackWith == "another language")
        {
            // The waiting rewards have to be found again although every text around them has
            // changed.
            mText.lang = mText.L_VN;
            mText.loadLanguage();
        }
        login("Mai");
        until(() => isOnMap(1), "the town");

        // Two equal reviews are two rewards, so the sum reaches 20,000. The last one pays no yen.
        foreach (int earned in (int[])[10_000, 20_000, 20_000]) Claim(yen + earned);
        pause();
        travel(SNOW_TOWN);
        frames(2);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void A_review_pays_once_and_a_bad_name_is_asked_for_again()
    {
        long yen = Me.yen;
        command("/review 250");
        frames();
        press(mText.nhanThuong);
        exchange();
        // Asks for the same reward once more, past the window. The sum must stay at 10,000 above
        // the start.
        Service.gI().rewardPB();
        exchange();
        Assert.Equal((yen + 10_000, 250, null, null), (Me.yen, Char.pointPB, GameCanvas.currentPop, Map.left));
        GameCanvas.endDlg();

        pause();
        command("/rename");
        foreach (string name in (string[])["x", "Lotus"])
        {
            // In the second round this shows that the question has come back after "x" was
            // refused.
            Assert.Equal(GameCanvas.inputDlg, GameCanvas.currentDlg);
            GameCanvas.inputDlg.tfInput.setText(name);
            GameCanvas.inputDlg.clickButton(1);
            exchange();
        }
        // The new name is read only after the map has loaded again.
        until(() => !GameCanvas.isLoading, "the map");
        Assert.Equal(("Lotus", yen + 10_000), (Me.name, Me.yen));
    }
}
