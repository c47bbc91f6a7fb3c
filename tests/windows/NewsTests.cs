/*
 * Checks in what order and at what moment messages of the server open, and which input may close
 * or answer them. What nobody asked for waits until the player pauses, and windows also until the
 * open window or trade has ended; an answer to a request opens at once. The tests pass messages in
 * hex to receive, move time on with frames and pause, and read the result through Dialog and
 * Window. With session.IsSlow set, a test sends a request and then plays the server's part itself.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// What the server and other players send while the player does something else. Lan (10) stands beside the hero.
public sealed class NewsTests : PeopleListTest
{
    /// <summary>
    /// Texts stand in quotes and the rest is hex: 0000000A is 10, Lan's number. The 0007 at the end
    /// of Quiz comes back in the answer to it.
    /// </summary>
    const string Trade = "2B 0000000A", Bet = "63 0000000A 000F4240 02", Duel = "41 0000000A", Restart = "E6 'Restart in five minutes'",
        Question = "6B 07 'Ready?'", Quiz = "5C 'Capital?' 0007", Reward = "E1 0E 'Won' 01 01 FFFF 0000000000001388";
    const string Menu = "22 '' 02 'Sell' 0001 'Mend' 0002", Vote = "E1 2F 'link' 00", Opening = "E4 9A", TopUp = "E4 96 01 02 'Gold' 00 'shop' 01 02";
    const string TradeBegins = "25 'Lan'", TradeEnds = "3A 0000000000000007";

    static readonly Dictionary<string, Action<NewsTests>> actions = new()
    {
        ["clicks"] = test => test.OpenSocial(TeamListPopupQor.TAB_FRIENDS),
        ["types"] = test =>
        {
            test.strike(Key.Space);
            test.write("a");
        },
        ["sends a chat line"] = test =>
        {
            test.strike(Key.Space);
            test.write("a");
            test.strike(Key.Return);
            // Makes sure that Return has sent the line and was not taken by something else.
            Assert.Contains(test.session.Sent, m => m.command == CmdMsg.CHAT_MAP);
        },
        ["presses a key while the hero digs"] = test =>
        {
            MapScr.startWait();
            receive("E2 B6 'Digging' 1E 015B");
            test.frames(100);
            test.strike(Key.F5);
        },
        ["presses Return"] = test => test.strike(Key.Return),
        ["holds a key"] = test =>
        {
            // The press is 100 frames old when the key comes up, so the hands must count as busy
            // for as long as it is held.
            Input.Press(Key.RightArrow, true);
            test.frames(100);
            Input.Press(Key.RightArrow, false);
        },
    };

    public static TheoryData<string> Actions => [.. actions.Keys];

    /// <summary>
    /// Gives something that can be compared: the text of a question or notice, the title of a text
    /// box, and the name of the class for the rest, such as "RewardDialog".
    /// </summary>
    static object Dialog => GameCanvas.currentDlg switch
    {
        YesNoDialog dialog => dialog.text,
        InputDialog dialog => dialog.textInfo,
        { } dialog => dialog.GetType().Name,
        null => null,
    };

    static (PopupQor, MyMenuQor) Window => (GameCanvas.currentPop, GameCanvas.menu);

    // Each arrives while another is open, and none is lost.
    [Theory]
    [MemberData(nameof(Actions))]
    public void Unrequested_dialogs_come_in_turn_when_the_player_pauses(string action)
    {
        actions[action](this);
        foreach (string coming in new[] { Trade, Restart, Question, Quiz, Reward, Duel }) receive(coming);
        frames(50);
        Assert.Null(GameCanvas.currentDlg);

        List<object> shown = [];
        // Every round closes one dialog and pauses for the next, until none is left. The list thus
        // holds them in the order of arrival.
        for (pause(); GameCanvas.currentDlg != null; pause())
        {
            shown.Add(Dialog);
            GameCanvas.endDlg();
        }
        Assert.Equal([$"Lan {mText.INVITETRADE}", "Restart in five minutes", "Ready?", "Capital?", nameof(RewardDialog), $"Lan {mText.INVITETEST}"], shown);
    }

    [Theory]
    [InlineData(Trade)]
    [InlineData(Bet)]
    [InlineData(Question)]
    public void Input_meant_for_something_else_answers_no_question(string coming)
    {
        receive(coming);
        object asked = Dialog;
        Assert.NotNull(asked);
        session.Sent.Clear();
        click(middle((UIObject)shown(mText.YES).Parent));
        strike(Key.DownArrow, Key.Return, Key.Escape);
        frames(50);
        // Even after 50 frames these keys answer nothing: Return has no effect until the down
        // arrow has chosen an answer, as it does below. Pings are left out of the count because
        // they answer nothing.
        strike(Key.Return, Key.LeftArrow, Key.Return, Key.Return);
        Assert.Equal((asked, 0), (Dialog, session.Sent.Count(m => m.command != CmdMsg.PING)));

        strike(Key.DownArrow, Key.Return);
        Assert.Null(GameCanvas.currentDlg);
        Assert.Contains(session.Sent, m => m.command != CmdMsg.PING);
    }

    [Fact]
    public void A_notice_takes_any_key_after_its_first_second()
    {
        receive(Restart);
        strike(Key.Return);
        Assert.NotNull(GameCanvas.currentDlg);
        frames(50);
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    // The first click closes them; beneath lies the menu's icon.
    [Theory]
    [InlineData("26 0000 00 'Hello'")]
    [InlineData(Reward)]
    public void A_double_click_on_words_or_a_reward_opens_nothing_beneath(string coming)
    {
        Char.itMe().npcFocus = MapScr.listNpc[0];
        receive(coming);
        frames(50);
        Vector2 icon = middle(MapScr.gI().objMenu);
        click(icon);
        Assert.Equal((null, null), (GameCanvas.currentDlg, GameCanvas.currentPop));
        // The click that closed the dialog still shields the icon after these 20 frames, so the
        // second one opens nothing. After five more the third click works, which proves that the
        // icon was in reach.
        frames(20);
        click(icon);
        Assert.Null(GameCanvas.menu);
        frames(5);
        click(icon);
        Assert.NotNull(GameCanvas.menu);
    }

    [Fact]
    public void An_answer_is_shown_at_once_and_can_be_closed_at_once()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        session.IsSlow = true;
        foreach (bool isByKey in new[] { true, false })
        {
            Service.gI().menuId(1);
            // The text answers menuId, so the guard of an unrequested notice does not apply: it
            // can be closed without waiting for a second.
            receive("E6 'Done'");
            Assert.Equal("Done", Dialog);
            if (isByKey) strike(Key.Return);
            else click(middle((UIObject)shown(mText.ok).Parent));
            Assert.Null(GameCanvas.currentDlg);
        }
    }

    // The server may sort only once in ten seconds. On a busy one, the text may be about something else, and the sorted bag follow.
    [Fact]
    public void A_refused_sort_blocks_other_requests_for_a_second()
    {
        session.IsSlow = true;
        Service.gI().bagSort();
        receive("E6 'Once in ten seconds'");
        frames(45);
        Assert.Equal((true, null), (UnderWay.isSortingBag, GameCanvas.currentDlg));
        // The sort stays under way for about a second after the refusal: still at 45 frames, over
        // at 55. The text is held back until then.
        frames(10);
        Assert.Equal((false, "Once in ten seconds"), (UnderWay.isSortingBag, Dialog));
    }

    // The player clicks on quickly, and would close it unread.
    [Fact]
    public void A_reward_during_another_request_waits_for_a_pause()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        session.IsSlow = true;
        Service.gI().sellItem(1, 1);
        receive(Reward);
        frames(10);
        Assert.Null(GameCanvas.currentDlg);
        pause();
        // The reward has only just opened, so this key must not close it.
        strike(Key.Return);
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
    }

    [Fact]
    public void A_notice_before_the_requested_map_waits_for_a_pause()
    {
        session.IsSlow = true;
        strike(Key.RightArrow);
        Service.gI().requestChangeZone(1, -1);
        // Comes between the request and its map, and must not be taken for the answer. Idle again,
        // he gets it only after a pause, not when the loading ends.
        receive(Restart);
        receive(MapArrival);
        frames(30);
        Assert.Equal((false, null), (GameCanvas.isLoading, GameCanvas.currentDlg));
        pause();
        Assert.NotNull(GameCanvas.currentDlg);
    }

    // A founded clan needs a name, and so does a pet's egg. A sale is no choice: what comes meanwhile is about something else.
    [Theory]
    [InlineData("found a clan", true)]
    [InlineData("use an item", true)]
    [InlineData("sell", false)]
    public void Only_after_a_choice_a_text_box_can_be_typed_into_at_once(string what, bool isChoice)
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        session.IsSlow = true;
        Service service = Service.gI();
        if (what == "found a clan") service.createClan();
        else if (what == "use an item") service.useItem(1);
        else service.sellItem(1, 1);
        // A message about somebody else comes first and must not use up the choice.
        receive("E8 'Lan has won'");
        frames(10);
        receive(Quiz);
        Assert.Equal(isChoice, GameCanvas.currentDlg == GameCanvas.inputDlg);
        if (!isChoice) return;
        frames(10);
        write("Rain");
        strike(Key.Return);
        // The answer is made of the command 5C, the number 0007 from the question, the length 0004
        // and the four letters of "Rain" in hex.
        Assert.EndsWith("5C0007" + "0004" + "5261696E", session.Bytes);
    }

    // Whoever hunts all evening must still learn of a restart. In a window the notice would break a series of clicks.
    [Theory, InlineData(false), InlineData(true)]
    public void A_notice_interrupts_a_fight_after_five_seconds_but_no_window(bool isInWindow)
    {
        if (isInWindow) OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        strike(Key.RightArrow);
        receive(Restart);
        receive(Trade);
        for (int second = 0; second < 8; second++)
        {
            // The check precedes the frames of its second, so a dialog is allowed from about four
            // seconds on. The arrow is struck only while none is open, or it could close the
            // notice. The trade must still be waiting at the end.
            Assert.True(second > 3 || GameCanvas.currentDlg == null);
            frames(48);
            if (GameCanvas.currentDlg == null) strike(Key.RightArrow);
        }
        Assert.Equal(isInWindow ? null : "Restart in five minutes", Dialog);
    }

    [Fact]
    public void Notices_in_a_fight_come_five_seconds_apart()
    {
        List<(long second, object notice)> shown = [];
        long start = now;
        for (int i = 1; i <= 3; i++) receive($"E6 'Notice {i}'");
        while (now < start + 12_000)
        {
            strike(Key.RightArrow);
            frames(10);
            if (GameCanvas.currentDlg == null) continue;
            // Whole seconds are enough: 5,300 milliseconds count as 5. The first notice finds idle
            // hands and opens on arrival, hence 0.
            shown.Add(((now - start) / 1000, Dialog));
            GameCanvas.endDlg();
        }
        Assert.Equal([(0, "Notice 1"), (5, "Notice 2"), (10, "Notice 3")], shown);
    }

    // Neither an open question nor a click that was meant for something else delays or changes it. A refusal is part of it.
    [Fact]
    public void A_trade_opens_at_once_and_everything_else_comes_after_it()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        GameCanvas.inputDlg.show("How many?", GameCanvas.currentPop, 0, mText.ok, TFieldQor.INPUT_TYPE_NUMERIC);
        Service.gI().menuId(1);
        receive(TradeBegins);
        Assert.Equal((true, null), (MapScr.isShowTrade, GameCanvas.currentDlg));
        UIObject close = (UIObject)GameCanvas.currentPop.objBg.Find("close");
        // The click and Escape were meant for what was there before. Coming right after the
        // opening, they must not cancel the trade.
        click(middle(close));
        strike(Key.Escape);
        Assert.True(MapScr.isShowTrade);

        receive(Restart);
        receive(Bet);
        receive(Question);
        pause();
        // A pause is not enough during a trade: all three messages wait for its end. Only the
        // refusal below is shown, as it answers tradeAccept.
        Assert.Equal((true, null), (MapScr.isShowTrade, GameCanvas.currentDlg));
        Service.gI().tradeAccept();
        receive("E6 'No room'");
        Assert.Equal("No room", Dialog);
        GameCanvas.endDlg();
        receive(TradeEnds);
        pause();
        Assert.NotNull(GameCanvas.currentDlg);
    }

    [Fact]
    public void A_waiting_notice_is_not_for_the_next_hero()
    {
        strike(Key.RightArrow);
        receive(Restart);
        // Going back to the login must empty the list of what waits, or the notice would open for
        // the second hero.
        GameCanvas.doResetToLoginScr();
        receive(OwnArrival.Replace("'Mai'", "'Bo'"));
        receive(MapArrival);
        pause();
        Assert.Null(GameCanvas.currentDlg);
    }

    // "Yes" could pay twice.
    [Fact]
    public void A_question_that_is_asked_twice_is_answered_once()
    {
        receive(Question);
        receive(Question);
        frames(50);
        press(mText.YES);
        pause();
        Assert.Null(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData(Menu)]
    [InlineData(Vote)]
    [InlineData(Opening)]
    [InlineData(TopUp)]
    public void An_unrequested_window_comes_after_the_open_one_or_the_trade(string coming)
    {
        foreach (bool isTrade in new[] { false, true })
        {
            if (isTrade) receive(TradeBegins);
            else OpenSocial(TeamListPopupQor.TAB_FRIENDS);
            var before = Window;
            receive(coming);
            pause();
            // The pause alone opens nothing. Only when the window is closed or the trade is over
            // may the new one follow.
            Assert.Equal(before, Window);

            if (isTrade) receive(TradeEnds);
            else GameCanvas.endPopup();
            pause();
            Assert.NotEqual((null, null), Window);
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
        }
    }

    // A menu that sells or pays could do so twice.
    [Theory]
    [InlineData(Menu, Menu)]
    [InlineData("22 'A sale' 01 'Buy' 0001", "22 'A sale' 01 'Buy' 0001")]
    [InlineData("3F 00 'A loan' 'Pay'", "3F 00 'A loan' 'Pay'")]
    [InlineData(TopUp, TopUp)]
    [InlineData(Vote, "E1 2F 'other' 00")]
    public void A_window_that_arrives_again_while_open_opens_once(string coming, string again)
    {
        receive(coming);
        receive(again);
        receive(Restart);
        pause();
        // The message comes a third time, now with a notice above the window. After the window is
        // closed, the pause must bring up no copy. The last case shows that equal bytes are not
        // needed: a second vote is dropped even with another link.
        receive(again);
        GameCanvas.endDlg();
        Assert.NotEqual((null, null), Window);

        GameCanvas.closeMenu();
        GameCanvas.endPopup();
        pause();
        Assert.Equal((null, null), Window);
    }

    [Fact]
    public void Two_different_alerts_are_both_shown()
    {
        receive("22 'A sale' 01 'Buy' 0001");
        receive("22 'A loan' 01 'Pay' 0002");
        // The second alert has another text, so it was kept and not dropped as a copy.
        GameCanvas.endPopup();
        pause();
        Assert.NotNull(shown("Pay"));
    }

    [Fact]
    public void The_menu_of_an_NPC_replaces_its_words()
    {
        Char.itMe().npcFocus = MapScr.listNpc[0];
        receive($"26 {MapScr.listNpc[0].template.npcTemplateId:X4} 00 'Hello'");
        Assert.IsType<ChatTaskPopupQor>(GameCanvas.currentPop);
        receive("28 'Sell' 03 'Mend' 05");
        Assert.Equal((null, MenuQor.gI()), Window);
    }

    // Guidance closes what the player ignores before the hero speaks to an NPC.
    [Fact]
    public void The_menu_of_an_NPC_stays_open_on_the_way_back_to_auto_play()
    {
        // With his ground on another map, makeWay sends him on his way there. The menu must
        // outlast both the 500 frames and this start.
        MapScr.ground = Elsewhere;
        Char.itMe().npcFocus = MapScr.listNpc[0];
        receive("28 'Sell' 03 'Mend' 05");
        frames(500);
        MapScr.gI().makeWay();
        Assert.Same(MenuQor.gI(), GameCanvas.menu);
    }

    // A death, a change of map and a duel.
    [Theory]
    [InlineData("F5 00 0064 0060", "F6")]
    [InlineData("F0", MapArrival)]
    [InlineData("42 0000000A 00000001 0078", "43 0000000A 00000001 00000000")]
    public void What_an_interruption_closes_too_soon_is_shown_again(string begins, string ends)
    {
        foreach (string coming in new[] { Restart, Question, Reward })
        {
            receive(coming);
            object first = Dialog;
            Assert.NotNull(first);
            receive(begins);
            frames(5);
            receive(ends);
            pause();
            Assert.Equal(first, Dialog);

            // The second time the dialog stays open for 250 frames before the interruption. It
            // then counts as seen and must not return, while five frames or fewer were too short.
            frames(250);
            receive(begins);
            frames(5);
            receive(ends);
            pause();
            Assert.Null(GameCanvas.currentDlg);
        }
    }

    [Fact]
    public void An_offer_that_a_death_closes_too_soon_opens_again_in_full()
    {
        receive(TopUp);
        receive("F5 00 0064 0060");
        frames(5);
        receive("F6");
        pause();
        Assert.NotNull(shown(mText.T_Nap));
    }

    [Fact]
    public void Zones_that_a_duel_closes_too_soon_open_again_in_full()
    {
        receive("24 01 01 00 'One' '' 00000000 00  02 14 0100 0200");
        receive("42 0000000A 00000001 0078");
        frames(5);
        receive("43 0000000A 00000001 00000000");
        pause();
        // The number of zones is checked too, as the window could open again without its contents.
        Assert.Equal((ZonePopupQor.gI(), 2), (GameCanvas.currentPop, ZonePopupQor.gI().listZone.Count));
    }

    [Fact]
    public void A_request_without_a_row_ends_after_half_a_minute()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        receive(Duel);
        for (int second = 0; second < 31; second++)
        {
            // The key keeps the hands busy, so the duel is never asked while the 31 seconds pass.
            // By the pause it has lapsed.
            strike(Key.DownArrow);
            frames(48);
        }
        pause();
        Assert.Null(GameCanvas.currentDlg);
    }
}
