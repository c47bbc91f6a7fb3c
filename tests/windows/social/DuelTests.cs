/*
 * Checks what a duel does to the windows, dialogs, chat, trades and targets that are there when it
 * begins, and how it ends. A test hands hex messages to receive, as if the server had sent them,
 * lets the game run with frames, and then reads global state such as GameCanvas.currentDlg, MapScr
 * and Me. The constructor lets Bo join first, because many tests rely on id 11. Order matters:
 * whatever is to be interrupted has to be open before the message that begins the duel, and the
 * frames between messages give the client time to react.
 */
namespace Kessar.Tests;

// Duels as other servers announce them. Lan (10) fights the player, and Bo (11) watches.
public sealed class DuelTests : PeopleListTest
{
    /// <summary>
    /// Two ids of four bytes follow the code, and id 1 is the player. 003C is 60 seconds and has to
    /// agree with Seconds. In message 43 the first id is the loser.
    /// </summary>
    const string Begins = "42 00000001 0000000A 003C", BeginsByLan = "42 0000000A 00000001 003C", LanLoses = "43 0000000A 00000001 00000005";
    const string BoTrades = "2B 0000000B", BoChallenges = "41 0000000B", LanLeaves = "02 0000000A";
    const string LanAttacks = "3D 0000000A 00 0001 00000001";

    // Pause: seconds without an attack after which the duel is over.
    const int Seconds = 60, Pause = 10, TicksASecond = 50;

    /// <summary>
    /// Each entry opens something that a duel must close. The keys are also the theory data, so a
    /// new entry is tested without further code, but its action has to leave Modal.top set within
    /// five frames.
    /// </summary>
    static readonly Dictionary<string, Action<DuelTests>> views = new()
    {
        ["the bag"] = _ => MapScr.gI().doHanhTrang(),
        ["the map"] = _ => MapPopupQor.gI().init(null, null, false),
        ["a ladder"] = _ => receive("79 01 'Ladder' 01" + Rung("An", 2, "")),
        ["a ranking"] = _ => receive("35 02 01 01 'Masters' 'An' 0009 ''"),
        ["the menu"] = _ => MapScr.gI().doButIcon(MapScr.BUT_MENU),
        ["the activities"] = _ => MapScr.gI().doSubIcon(mText.SUB_ICON, [MapScr.SUB_CHALLENGE], 0),
        ["the smith's tray"] = _ => MapScr.gI().openPopup(ItemGame.U_LUYEN_THACH),
        ["an amount"] = _ => GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_NUMERIC),
        ["rewards of two kinds"] = _ =>
        {
            // Two rewards are announced, so closing the first must not bring up the second.
            foreach (string title in (string[])["One", "Two"]) RewardDialog.gI().init([new() { type = RewardObj.T_XU, number = 5 }], title);
        },
        ["a notice before another"] = _ =>
        {
            GameCanvas.showNotice("One");
            GameCanvas.showNotice("Two");
        },
        ["a lesson"] = _ => GameCanvas.setTaskUI(TutorialStep.MENU),
    };

    public static TheoryData<string> Views => [.. views.Keys];

    public DuelTests() => receive(Joins(11, "Bo"));

    [Theory]
    [MemberData(nameof(Views))]
    public void The_beginning_of_a_duel_closes_windows_and_dialogs(string view)
    {
        views[view](this);
        frames(5);
        // Without this check, an entry that opens nothing would pass the test.
        Assert.NotNull(Modal.top);

        receive(BeginsByLan);
        frames(5);
        Assert.Null(Modal.top);
        Assert.Equal((null, null, MapScr.Mode.None), (GameCanvas.currentPop, GameCanvas.currentDlg, MapScr.mode));
        Assert.Same(Other, Me.charFocus);
    }

    [Fact]
    public void A_notice_that_a_duel_closes_early_is_shown_again_after_it()
    {
        GameCanvas.showNotice("The shop is open.");
        frames(5);
        receive(Begins);
        // 250 frames are five seconds, well within the 60 of the duel. The notice has to stay away
        // until the end is announced.
        frames(5 * TicksASecond);
        Assert.Null(GameCanvas.currentDlg);
        receive(LanLoses);
        frames(5);
        Assert.NotNull(shown("The shop is open."));
    }

    [Theory]
    [InlineData("6B 07 'Ready?'")]
    [InlineData("5C 'Capital?' 0007")]
    [InlineData("E1 32 'There is a new version' 'https://new.example/'")]
    public void A_server_question_closed_by_a_duel_is_asked_again(string question)
    {
        receive(question);
        DialogGame asked = GameCanvas.currentDlg;
        Assert.NotNull(asked);
        receive(Begins);
        frames(5 * TicksASecond);
        Assert.Null(GameCanvas.currentDlg);
        receive(LanLoses);
        frames(5);
        // Same compares instances, so the very dialog that was closed has to return.
        Assert.Same(asked, GameCanvas.currentDlg);
    }

    [Fact]
    public void The_beginning_of_a_duel_ends_a_trade()
    {
        receive("25 'Bo'");
        Assert.True(MapScr.isShowTrade);
        // Sent returns the hex that the client sends during the action. The player's side has to
        // cancel the trade itself with 39.
        Assert.Equal("39", Sent(() => receive(Begins)));
        frames(5 * TicksASecond);
        receive(LanLoses);
        frames(5);
        Assert.False(MapScr.isShowTrade);
    }

    // The chat window closes; its text continues in the chat line.
    [Theory]
    [InlineData("small")]
    [InlineData("line")]
    [InlineData("window")]
    public void A_half_typed_chat_line_continues_when_a_duel_begins(string place)
    {
        MapScr map = MapScr.gI();
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        if (place == "window") map.doShowListChatTab();
        else if (place == "line") map.doButIcon(MapScr.BUT_CHAT);
        else MsgMiniPoppupQor.gI().tfChat.input.Activate(selectAll: false);
        frames(2);
        write("good ");
        receive(Begins);
        frames(5);
        write("luck");
        frames(2);
        // Text typed in the small field stays there, so the chat line is shown only in the other
        // two cases.
        Assert.Equal((null, place != "small"), (GameCanvas.currentPop, box.isShow));
        Assert.Equal("good luck", (place == "small" ? MsgMiniPoppupQor.gI().tfChat : box.tfChat).text);
    }

    // Bo's question is open or waits behind one of Lan's, which the duel settles.
    [Theory]
    [InlineData(BoChallenges, false)]
    [InlineData(BoChallenges, true)]
    [InlineData(BoTrades, false)]
    public void Another_players_request_is_asked_again_after_the_duel(string question, bool isSecond)
    {
        // Lan's challenge opens first and makes Bo's wait. The duel settles the first and must not
        // drop the second with it.
        if (isSecond) receive("41 0000000A");
        receive(question);
        receive(Begins);
        frames(5 * TicksASecond);
        Assert.Null(GameCanvas.currentDlg);
        receive(LanLoses);
        frames(2);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
    }

    [Fact]
    public void A_request_that_lapses_during_a_duel_is_not_asked_again()
    {
        receive(BoTrades);
        receive(Begins);
        // 40 seconds outlast the trade request but not the 60 of the duel, so LanLoses still ends
        // a running duel. The test above waits only 5 seconds, and there the request returns.
        frames(40 * TicksASecond);
        receive(LanLoses);
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData(0, "Bo mời bạn thách đấu, không đặt cược. Bạn có đồng ý không?")]
    [InlineData(100_000_000, "Bo mời bạn thách đấu với mức cược 100.000.000. Bạn có đồng ý không?")]
    public void The_question_names_the_stake_if_there_is_one(int stake, string question)
    {
        // X8 writes the stake as eight hex digits, so 100,000,000 is sent as 05F5E100.
        receive($"63 0000000B {stake:X8}");
        Assert.Equal(question, GameCanvas.msgdlg.text);
    }

    [Theory]
    [InlineData(LanLoses, true)]
    [InlineData("43 00000001 0000000A 00000005", false)]
    public void The_result_is_shown_even_if_the_opponent_has_left(string end, bool hasWon)
    {
        receive(Begins);
        // Lan is off the map before the result comes, yet the notice has to name him.
        receive(LanLeaves);
        receive(end);
        Assert.Equal((hasWon ? mText.YOU_WIN : mText.YOU_LOST) + "Lan.", Notice);
        Assert.Equal((0, Char.NO_CHAR), (MapScr.timeTiThi, Me.testCharId));
    }

    // The server may allow more time than the countdown. Some servers never send the end.
    [Theory]
    [InlineData(LanAttacks)]
    [InlineData(null)]
    public void A_duel_outlasts_its_countdown_while_either_attacks(string attack)
    {
        receive(Begins);
        // 61 seconds are one more than the countdown, but the pause of 10 is not over yet.
        frames((Seconds + 1) * TicksASecond);
        for (int round = 0; round < 3; round++)
        {
            if (attack == null) Me.noteStroke(Other);
            else receive(attack);
            // An attack on another target does not end the duel.
            Me.noteStroke(new MonsterGame());
            // 9 seconds are one less than Pause. Three rounds bring the duel to 61 + 27 = 88
            // seconds, which it reaches only if each attack starts the pause anew.
            frames((Pause - 1) * TicksASecond);
            Assert.Equal((10, true, null), (Me.testCharId, Me.isHostileTo(Other), GameCanvas.currentDlg));
        }

        receive(BoChallenges);
        Assert.Equal((10, null), (Me.testCharId, GameCanvas.currentDlg));
        // Now 9 + 3 = 12 seconds have passed since the last attack, more than Pause. The client
        // ends the duel by itself, frees both players and asks Bo's question.
        frames(3 * TicksASecond);
        Assert.Equal((Char.NO_CHAR, Char.NO_CHAR, null), (Me.testCharId, Other.testCharId, Me.charFocus));
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
        // The server may still send the end after that.
        receive("43 0000000A 00000001 00000000");
        Assert.Equal(mText.TEST_END + "Lan.", Notice);
    }

    [Fact]
    public void The_late_end_of_a_duel_keeps_the_target_marked_on_the_map()
    {
        const int Bo = 11;
        MapScr.gI().cLastFocusID = Bo;
        receive(Begins);
        // After 72 seconds without an attack, the client has already ended the duel when the
        // message comes.
        frames((Seconds + Pause + 2) * TicksASecond);
        receive("43 0000000A 00000001 00000000");
        Assert.Equal(Bo, MapScr.gI().cLastFocusID);
    }

    [Fact]
    public void The_next_duel_ends_one_without_a_result()
    {
        receive(Begins);
        // No end was sent for the duel with Lan. Bo's has to replace the player's opponent and
        // clear Lan's as well.
        receive("42 0000000B 00000001 003C");
        Assert.Equal((11, Char.NO_CHAR), (Me.testCharId, Other.testCharId));
        receive("43 0000000B 00000001 00000005");
        frames(5);
        Assert.Equal((Char.NO_CHAR, null), (Me.testCharId, Me.charFocus));
    }

    [Fact]
    public void A_map_change_ends_the_duel_and_its_countdown()
    {
        receive(Begins);
        // F0 begins the map change and MapArrival completes it. Neither mentions the duel, so the
        // client has to reset it on its own.
        receive("F0");
        receive(MapArrival);
        frames(REFRESHED);
        Assert.Equal((0, Char.NO_CHAR), (MapScr.timeTiThi, Me.testCharId));
    }

    [Fact]
    public void A_duel_that_is_announced_twice_leaves_no_target_behind()
    {
        receive(Begins);
        MapScr.gI().doHanhTrang();
        // This is the same duel with its ids in the other order. It must not count as a new one,
        // which would close the bag, nor leave Lan behind as the target to return to.
        receive(BeginsByLan);
        // The player has opened the bag to drink a potion.
        Assert.NotNull(GameCanvas.currentPop);
        receive(LanLoses);
        GameCanvas.endPopup();
        frames(5);
        Assert.Equal((-1, null), (MapScr.gI().cLastFocusID, Me.charFocus));
    }
}
