/*
 * Checks how requests from other players are asked, queued, listed, withdrawn and answered. A
 * request can show up as a dialog, at the top edge or as a row in the inbox, so the tests compare
 * GameCanvas.requestAsked, Panel.request, MapScr.listPartyInvite and the counters of
 * TeamListPopupQor. Replies are read through Sent, which returns the hex sent during an action, so
 * an empty string means that nothing was answered. The game advances with frames, and some tests
 * also move the clock by adding to now. Several tests click at a position measured earlier,
 * because rows shift beneath the pointer.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// Repeated requests of other players. Lan (10) is on the map, and Bo (11) arrives.
public sealed class OfferTests : PeopleListTest
{
    const int Minute = 60_000, TicksASecond = 50, SlideTicks = 40;
    /// <summary>
    /// Each message names Lan, whose id 10 is 0000000A. In Duel the player's id 1 follows, and 0078
    /// is 120 seconds.
    /// </summary>
    const string Duel = "42 0000000A 00000001 0078", SworeOnMe = "44 0000000A", SwornOn = "45 0000000A", LanLeaves = "02 0000000A";

    const string CallToWar = "E4 BA 'Bo'";

    static readonly string[] names = ["Lan", "Bo", "Cam", "Dan"];

    /// <summary>
    /// Builds a request of each kind for the given sender. The stakes are 1F4 = 500 for the bet and
    /// 3E8 = 1000 for the war. The party takes the sender's name from names[id - 10], so its ids
    /// have to lie between 10 and 13.
    /// </summary>
    static readonly Dictionary<string, Func<int, string>> offers = new()
    {
        ["a duel"] = id => $"41 {id:X8}",
        ["a trade"] = id => $"2B {id:X8}",
        ["a bet in the arena"] = id => $"63 {id:X8} 000001F4 02",
        ["a war of clans"] = id => $"6A {id:X8} 000003E8",
        ["a party"] = id => Invitation(id, names[id - 10]),
        ["a clan"] = id => $"E2 C1 {id:X8} '{(id == 10 ? "Wind" : "Rain")}' 01 00000005" + Vitals,
        ["a place in the clan"] = id => $"E2 C3 {id:X8} 01 00000005" + Vitals,
    };

    public static TheoryData<string> Offers => [.. offers.Keys];

    static TopRequestDialog Panel => TopRequestDialog.gI();

    /// <summary>
    /// A request may be in either place, so both are checked. The null test comes first, so Panel
    /// is not fetched before there is one.
    /// </summary>
    static bool IsAsked => GameCanvas.currentDlg != null || (GameCanvas.topRequestDialog != null && Panel.isShow);

    public OfferTests() => receive(Joins(11, "Bo"));

    // Refuses the request; one at the top edge is refused in the inbox.
    void Refuse()
    {
        if (GameCanvas.currentDlg != null) press(mText.khong);
        else TeamListPopupQor.refuse(Panel.request);
        // Callers look at the next request right after this, so the pause belongs to the refusal.
        pause();
    }

    // Lan may have lost the connection.
    [Theory]
    [InlineData("a trade")]
    [InlineData("a duel")]
    public void A_player_who_left_and_returned_can_ask_again(string kind)
    {
        // The open input dialog makes the first request wait, and Lan leaves while it does. If the
        // waiting request left a trace, the repeated one could be mistaken for it and never be
        // asked.
        GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        receive(offers[kind](10));
        receive(LanLeaves);
        GameCanvas.endDlg();
        receive(Joins(10, "Lan"));
        receive(offers[kind](10));
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
    }

    // A duel has no row in the inbox by which the player could find it later.
    [Fact]
    public void After_a_refusal_the_next_requests_only_get_rows()
    {
        foreach (bool isFriend in new[] { false, true })
        {
            if (isFriend) receive(Friends("Lan"));
            receive(offers["a trade"](10));
            Refuse();
            receive(offers["a party"](10));
            // After the refused trade, a stranger's invitation is not asked but still gets its
            // row. A friend's is asked all the same.
            Assert.Equal((isFriend, 1), (IsAsked, MapScr.listPartyInvite.Count));
            if (isFriend) Refuse();
            // A duel is asked in both passes, in spite of the refusal just before it.
            receive(offers["a duel"](10));
            Assert.True(IsAsked);
            Refuse();
            // The minute and forgetRequests separate the passes, so that refusals of the first do
            // not decide the second.
            now += Minute;
            TeamListPopupQor.forgetRequests();
        }
    }

    // Bo's challenge is still open after that, unless the player has begun a fight.
    [Theory]
    [InlineData("a duel", Duel)]
    [InlineData("a duel", SworeOnMe)]
    [InlineData("a duel", SwornOn)]
    [InlineData("a duel", LanLeaves)]
    [InlineData("a bet in the arena", Duel)]
    [InlineData("a bet in the arena", LanLeaves)]
    [InlineData("a trade", LanLeaves)]
    [InlineData("a trade", "25 'Lan'")]
    [InlineData("a war of clans", LanLeaves)]
    [InlineData("a party", "52 00 0000000A 01 'Lan' 0002 01 00 0000000C 01 'Mai' 0002 01 00")]
    [InlineData("a clan", "E2 C2 00000001 'Rain' 02")]
    [InlineData("a clan", "E4 A3 0000000A")]
    [InlineData("a place in the clan", "E2 C2 0000000A 'Rain' 02")]
    [InlineData("a place in the clan", "E4 A3 00000001")]
    public void A_request_that_has_become_pointless_is_not_asked(string kind, string end)
    {
        // These three messages begin a fight, during which Bo's challenge is not asked either, so
        // null is expected in place of Bo.
        bool isFighting = end is Duel or SworeOnMe or SwornOn;
        foreach (bool isWaiting in new[] { false, true })
        {
            // In the second pass both requests wait behind the input dialog, so the message has to
            // remove Lan's from the queue and not from the screen.
            if (isWaiting) GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
            receive(offers[kind](10));
            receive(offers["a duel"](11));
            receive(end);
            // Bo asks after the trade.
            if (MapScr.isShowTrade) receive("39");
            else if (isWaiting)
            {
                // At this point even Duel has left the input dialog open. It is closed by hand so
                // that the queue can move on.
                Assert.Same(GameCanvas.inputDlg, GameCanvas.currentDlg);
                GameCanvas.endDlg();
            }
            frames(2);
            Assert.Equal((isFighting ? null : "Bo", null), (GameCanvas.requestAsked?.name, Panel.request));
            Assert.DoesNotContain(MapScr.listPartyInvite, request => request.name == "Lan");

            // Lan's request could still be queued behind Bo's question, so that is closed too, and
            // nothing may follow it.
            GameCanvas.endDlg();
            frames(2);
            Assert.Null(GameCanvas.currentDlg);
            if (end == LanLeaves) receive(Joins(10, "Lan"));
        }
    }

    // The server sends nothing until Lan agrees.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_notice_confirms_an_invitation_to_a_trade_or_a_duel(int entry)
    {
        Me.aimAt(Other);
        MapScr.gI().doMenuChar();
        // Something has to be sent, or the notice would confirm an invitation that never went out.
        Assert.NotEqual("", Sent(() => Choose(mText.CHAR_ORDER[entry])));
        Assert.EndsWith("Lan", Assert.Single(InfoMeObj.infoWaitToShow).s);
    }

    // All other players are admitted at once.
    [Fact]
    public void An_expelled_member_returns_only_if_the_leader_accepts()
    {
        // The expected reply is recorded from the service itself, so the test need not know its
        // format. In the party lists below, id 1 is the player.
        string boAsks = "17 'Bo' 01 00000005" + Vitals, boIsAdmitted = Sent(() => Service.gI().acceptPleaseParty("Bo"));
        receive(Party((1, "Mai"), (11, "Bo")));
        MapScr.gI().actionPerform(MapScr.EXPEL_MEMBER, new(11));
        session.Answer();
        receive(Party((1, "Mai")));
        // Ten minutes do not lift the expulsion: five repeated requests get no reply. Cy, with the
        // same message under another name, is admitted at once.
        now += 10 * Minute;
        foreach (int _ in new int[5]) Assert.Equal("", Sent(() => receive(boAsks)));
        Assert.NotEqual("", Sent(() => receive(boAsks.Replace("Bo", "Cy"))));

        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Assert.Equal(boIsAdmitted, Sent(() => TapPerson("Bo", "accept")));
        // Accepting Bo once lifts the ban, so the same request is now answered without a tap.
        Assert.Equal(boIsAdmitted, Sent(() => receive(boAsks)));
    }

    // The invitation was at the top edge before, which the window covers, or arrives now.
    [Theory]
    [InlineData("a party", false)]
    [InlineData("a party", true)]
    [InlineData("a clan", true)]
    [InlineData("a place in the clan", true)]
    public void An_invitation_opens_over_a_window_when_the_player_pauses(string kind, bool isOpenBefore)
    {
        if (isOpenBefore) OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        receive(offers[kind](10));
        if (!isOpenBefore) OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        frames(TicksASecond);
        // The window has been open for a second and the invitation is still not asked. Only the
        // pause brings it up, so it can't catch a click meant for the window.
        Assert.False(IsAsked);
        pause();
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
        Assert.NotEqual("", Sent(() => press(mText.YES)));
        frames(5);
        Assert.False(IsAsked);
    }

    // The hero is changing to another map, and the server has no room there.
    [Theory, InlineData(false), InlineData(true)]
    public void The_reason_for_a_failed_map_change_can_always_be_read(bool isByKey)
    {
        receive("F0");
        frames(3 * TicksASecond);
        // Either event comes while the map is loading. Neither may swallow the server's reason or
        // leave isLoading set.
        if (isByKey) strike(Key.Escape);
        else receive(offers["a party"](10));
        frames(TicksASecond);
        receive("E6 'Full'");
        frames(5 * TicksASecond);
        Assert.Equal((false, "Full"), (GameCanvas.isLoading, GameCanvas.msgdlg.text));
    }

    // A party that the player has founded has no other member at first.
    [Fact]
    public void Invitations_end_when_the_party_has_another_member()
    {
        receive(offers["a party"](10));
        receive(offers["a party"](11));
        // The player alone in the party settles nothing, so both invitations stay. Once Lan is a
        // member, Bo's has to go as well, not just Lan's own.
        receive(Party((1, "Mai")));
        frames(SlideTicks);
        Assert.Equal(("Lan", 2), (Panel.request?.name, MapScr.listPartyInvite.Count));
        receive(Party((1, "Mai"), (10, "Lan")));
        frames(SlideTicks);
        Assert.Equal((null, 0), (Panel.request?.name, MapScr.listPartyInvite.Count));
    }

    // Lan accepts the player's challenge while Bo's request is open and Cam's waits.
    [Fact]
    public void Open_and_waiting_requests_do_not_disturb_a_duel()
    {
        receive(Joins(12, "Cam"));
        receive(offers["a trade"](11));
        receive(offers["a trade"](12));
        // Bo's question makes way for the duel and comes back after it, ahead of Cam's, so the
        // order of arrival is kept.
        receive(Duel);
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
        receive("43 0000000A 00000001 00000000");
        foreach (string name in new[] { "Bo", "Cam" })
        {
            frames(5);
            Assert.Equal(name, GameCanvas.requestAsked?.name);
            Refuse();
        }
    }

    // The call is open, waits behind another question, or arrives during the map change. Lan's request ends with the map.
    [Theory]
    [InlineData("")]
    [InlineData("behind another question")]
    [InlineData("on the way")]
    public void A_call_to_war_is_asked_again_on_the_next_map(string when)
    {
        // This trade makes the call wait. The one sent after the call is there to show that a
        // trade, unlike the call, does not outlive the map.
        if (when == "behind another question") receive(offers["a trade"](10));
        if (when == "on the way") receive("F0");
        receive(CallToWar);
        receive(offers["a trade"](10));
        if (when != "on the way") receive("F0");
        receive(MapArrival);
        frames(REFRESHED);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
        // One row and one on the badge: asking again after the change must not list or count the
        // call twice.
        Assert.Equal((1, 1), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        // Cam calls to the same war while Bo's question is open. A single yes settles both calls,
        // so no row of Cam's may remain.
        receive("E4 BA 'Cam'");
        Assert.Equal("E4BC", Sent(() => press(mText.YES)));
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
        Assert.Empty(MapScr.listPartyInvite);
    }

    // Officers repeat the call: before the player leaves, in the waiting room, in the battle, and before the return.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_participant_is_not_called_again_to_the_same_war(bool hasFollowedCall)
    {
        const string WaitingRoom = "EE 76", Battle = "EE 77", TakesSide = "E2 A4 00000001 04", LeavesSide = "E2 A4 00000001 00";
        receive(CallToWar);
        press(hasFollowedCall ? mText.YES : mText.khong);
        // The empty string stands for the old map, before the hero has left it. For a player who
        // refused the call, only the battle is tested.
        foreach (string map in hasFollowedCall ? new[] { "", WaitingRoom, Battle } : [Battle])
        {
            if (map != "") receive(MapArrival.Replace("EE 01", map));
            receive(Joins(11, "Bo"));
            // The message gives the player, id 1, the side 04, and LeavesSide sets it back to 00.
            if (map == Battle) receive(TakesSide);
            // After a yes, the call of another officer has to be ignored too. After a no, only Bo
            // repeats his.
            foreach (string officer in new[] { "Bo", "Bo", hasFollowedCall ? "Cam" : "Bo" }) receive($"E4 BA '{officer}'");
            frames(REFRESHED);
            Assert.Null(GameCanvas.currentDlg);
        }
        receive(LeavesSide);
        // Back on the usual map, no call that came during the war may turn up late, neither as a
        // dialog nor as a row.
        receive(MapArrival);
        frames(REFRESHED);
        Assert.Equal((null, 0), (GameCanvas.currentDlg, MapScr.listPartyInvite.Count));

        // The next war.
        now += Minute;
        receive(CallToWar);
        frames(REFRESHED);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
    }

    [Fact]
    public void After_a_refused_entry_the_player_is_called_to_war_again()
    {
        receive(CallToWar);
        press(mText.YES);
        // The yes has been sent, but the server refuses the entry. If the client still took the
        // call for a followed one, Cam's would be dropped as a repetition.
        receive("E8 'Full'");
        now += Minute;
        receive(MapArrival.Replace("EE 01", "EE 02"));
        receive("E4 BA 'Cam'");
        Assert.Equal("Cam", Assert.Single(MapScr.listPartyInvite).name);
    }

    // The player is away, and guidance leads the hero to a talk.
    [Fact]
    public void An_ignored_call_to_war_stays_only_in_the_inbox()
    {
        receive(CallToWar);
        // After a minute without an answer the question is gone, but its row has to work: the tap
        // below sends the same E4BC as a yes in the dialog.
        now += Minute;
        MapScr.gI().makeWay();
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Assert.Equal("E4BC", Sent(() => TapPerson("Bo", "accept")));
        Assert.Empty(MapScr.listPartyInvite);
    }

    // A dead hero can't go anywhere, and the player has to choose where to revive.
    [Fact]
    public void No_request_is_shown_while_the_hero_is_dead()
    {
        receive(CallToWar);
        // F5 leaves the hero dead until F6. Bo's open question has to vanish and Lan's must not
        // appear in between. Afterwards they are asked in the order in which they came.
        receive("F5 00 0064 0060");
        frames(SlideTicks);
        receive(offers["a trade"](10));
        Assert.Null(GameCanvas.currentDlg);
        receive("F6");
        frames(5);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
        Refuse();
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
    }

    // A request there takes no key or click of the fight.
    [Fact]
    public void Requests_at_the_top_edge_continue_during_a_duel()
    {
        receive(Duel);
        receive(offers["a party"](10));
        receive(offers["a party"](11));
        // Button 0 disposes of Lan's request, while 1 would be the yes. Bo's has to take its place
        // after the slide although the duel goes on.
        Panel.clickButton(0);
        frames(SlideTicks);
        Assert.Equal("Bo", Panel.request?.name);
    }

    // In the first second, the key may have been pressed for something else.
    [Fact]
    public void The_Down_key_moves_the_request_at_the_top_edge_to_a_dialog()
    {
        receive(offers["a party"](10));
        strike(Key.DownArrow);
        Assert.Null(GameCanvas.currentDlg);
        frames(TicksASecond);
        // S does not move the request, not even after the first second, as the check of
        // Panel.request below shows.
        strike(Key.S);
        // This window has no cover. The key moves its cursor.
        ListCharInMapPopupQor.gI().doShowCharInMap();
        strike(Key.DownArrow);
        GameCanvas.endPopup();
        Assert.Equal("Lan", Panel.request?.name);
        strike(Key.DownArrow);
        Assert.Equal(("Lan", null), (GameCanvas.requestAsked?.name, Panel.request));
        // Return must not accept at once, nor a second later. It sends the yes only after one more
        // Down, so the key that opened the dialog does not lead straight to an acceptance.
        Assert.Equal("", Sent(() => strike(Key.Return)));
        frames(TicksASecond);
        Assert.Equal("", Sent(() => strike(Key.Return)));
        strike(Key.DownArrow);
        Assert.NotEqual("", Sent(() => strike(Key.Return)));
        Assert.Empty(MapScr.listPartyInvite);
    }

    // The request covers some of the map's icons.
    [Fact]
    public void A_click_on_the_request_at_the_top_edge_opens_nothing_else()
    {
        receive(offers["a party"](10));
        // The panel gets twice the time of a slide, so that it stands still when the positions are
        // measured.
        frames(2 * SlideTicks);
        Clip agree = ((UIObject)shown(mText.dongY).Parent).ScreenRect;
        // The second place lies 8 beyond the right edge of the button: with a width of 60, that is
        // 30 + 8 = 38 from its middle. Such a near miss must neither answer the request nor reach
        // an icon beneath.
        Vector2 words = middle(Panel.textInfo.text), besideAgree = middle((UIObject)shown(mText.dongY).Parent) + new Vector2(agree.Width / 2 + 8, 0);
        foreach (Vector2 place in new[] { words, besideAgree })
        {
            click(place);
            frames(REFRESHED);
            Assert.Equal((null, true), (GameCanvas.currentPop, Panel.isShow));
        }
    }

    [Theory]
    [InlineData("a party")]
    [InlineData("a clan")]
    public void A_yes_at_the_top_edge_leaves_a_half_typed_text_alone(string kind)
    {

        receive(offers[kind](10));
        GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        // Button 1 is the yes. Its reply has to go out although another dialog is open, and that
        // dialog must stay the current one.
        Assert.NotEqual("", Sent(() => Panel.clickButton(1)));
        Assert.Same(GameCanvas.inputDlg, GameCanvas.currentDlg);
        Assert.Empty(MapScr.listPartyInvite);
    }

    [Fact]
    public void A_question_that_is_repeated_quickly_can_be_answered()
    {
        receive(Bet(1));
        // The position is measured once, since the player aims at a button that has to be usable
        // there however often the question comes.
        Vector2 no = middle((UIObject)shown(mText.khong).Parent);
        for (int i = 0; i < 100; i++)
        {
            receive(Bet(i));
            // Even rounds come from Lan, id 10, and odd ones from Bo, id 11, so each frame brings
            // a new batch of all kinds.
            foreach (Func<int, string> offer in offers.Values) receive(offer(10 + i % 2));
            frames();
        }
        // If each repetition restarted the guard against early clicks or the slide of the panel,
        // neither would be finished after these 100 frames.
        Assert.False(StrayInput.isTooEarly(no));
        Assert.Equal(Panel.yMax, Panel.y);
    }

    [Theory]
    [InlineData("63")]
    [InlineData("6A")]
    public void Yes_accepts_only_the_stake_that_the_player_has_read(string offer)
    {
        // The dialog opens with 500, which is 1F4, and the stake then changes to 9000, which is
        // 2328, and back and forth again.
        foreach (int stake in new[] { 500, 9000, 500, 9000 }) receive($"{offer} 0000000A {stake:X8}");
        Assert.Contains("500", GameCanvas.msgdlg.text);
        // The text still says 500 while the latest offer is 9000. The yes therefore sends nothing,
        // and the new stake is asked instead.
        Assert.Equal("", Sent(() => press(mText.YES)));
        pause();
        // Only the 9 is looked for, because the digits of a stake may be grouped, as in the
        // 100.000.000 of DuelTests.
        Assert.Contains("9", GameCanvas.msgdlg.text);
        Assert.NotEqual("", Sent(() => press(mText.YES)));
        Assert.False(IsAsked);
        Assert.Empty(MapScr.listPartyInvite);
    }

    static string Befriends(string name) => $"3B '{name}' 01 00000005" + Vitals;

    static string Bet(int stake) => $"63 0000000A {stake:X8} 02";

    [Theory]
    [InlineData("a party")]
    [InlineData("a clan")]
    public void An_answer_ends_the_row_the_banner_and_the_badge(string kind)
    {
        foreach (bool isAccepted in new[] { true, false })
        {
            receive(offers[kind](10));
            OpenSocial(TeamListPopupQor.TAB_REQUESTS);
            // Lan's request is answered in the inbox, and Bo's below outside of it. Either way the
            // answer has to clear the other places as well.
            TapPerson("Lan", isAccepted ? "accept" : "delete");
            Assert.False(IsAsked);
            GameCanvas.endPopup();
            frames(SlideTicks);

            receive(offers[kind](11));
            Assert.Equal(1, TeamListPopupQor.iNew);
            if (isAccepted) Panel.clickButton(1);
            else Refuse();
            Assert.Equal((0, 0), (TeamListPopupQor.iNew, TeamListPopupQor.iNewYeuCau));
            OpenSocial(TeamListPopupQor.TAB_REQUESTS);
            Assert.NotNull(shown(mText.khongCoYeuCau));
            GameCanvas.endPopup();
        }
    }

    [Fact]
    public void The_badge_counts_no_request_that_has_lapsed()
    {
        const int SecondsOfARequest = 20;
        receive(Befriends("An"));
        // An's request has raised the counter. It is reset by hand, so that only Lan's invitation
        // can raise it again.
        TeamListPopupQor.iNew = 0;
        receive(offers["a party"](10));
        // Each call counts one second, so 20 of them let the invitation lapse without any frames.
        // The one row that is left is An's, because a friend request does not lapse with it.
        for (int i = 0; i < SecondsOfARequest; i++) MapScr.gI().updateTime();
        Assert.Equal((0, 1, 1), (TeamListPopupQor.iNew, TeamListPopupQor.iNewYeuCau, MapScr.listPartyInvite.Count));
    }

    // Both players have to ask before they are friends.
    [Fact]
    public void Friendship_can_be_granted_on_the_next_map()
    {
        receive(Befriends("An"));
        receive("F0");
        receive(MapArrival);
        // Unlike a trade, a friend request does not end with the map: it keeps its row and its
        // place on the badge.
        Assert.Equal(("An", 1), (Assert.Single(MapScr.listPartyInvite).name, TeamListPopupQor.iNew));
    }

    // What is in the inbox, whether its first row has lapsed, and what arrives.
    public static TheoryData<string, bool, string> RowsThatCome => new()
    {
        { Invitation(10, "Lan"), true, Invitation(11, "Bo") }, // in place of Lan's row
        { Bet(100) + "|" + Invitation(11, "Bo"), false, Bet(200) }, // at the end, and Bo moves up
    };

    [Theory]
    [MemberData(nameof(RowsThatCome))]
    public void The_second_of_two_clicks_accepts_no_request_just_arrived(string there, bool hasLapsed, string comes)
    {
        Array.ForEach(there.Split('|'), message => receive(message));
        GameCanvas.endDlg();
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        UIObject first = (UIObject)GameCanvas.currentPop.objBg.Find("row 0");
        // The position is taken before the list changes, because the player aims at what was
        // there.
        Vector2 accept = middle((UIObject)first.Find("accept"));
        if (hasLapsed) TeamListPopupQor.lapse(MapScr.listPartyInvite[0]);
        // This is the first of the two clicks. Ten frames later, a fifth of a second, the second
        // one hits the same place, where another request may stand by now.
        tap(first);

        receive(comes);
        GameCanvas.endDlg();
        frames(10);
        Assert.Equal("", Sent(() => click(accept)));
        frames(2 * REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    [Fact]
    public void A_click_does_not_accept_the_successor_of_a_lapsed_request()
    {
        receive(Invitation(10, "Lan"));
        GameCanvas.endDlg();
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 accept = middle((UIObject)RowOf("Lan").Find("accept"));

        TeamListPopupQor.lapse(MapScr.listPartyInvite[0]);
        receive(Invitation(11, "Bo"));
        GameCanvas.endDlg();
        // Five frames are enough for Bo's row to appear in Lan's place, but a click there must not
        // count until REFRESHED more frames have passed.
        frames(5);
        Assert.NotNull(RowOf("Bo").Find("accept"));
        Assert.Equal("", Sent(() => click(accept)));
        frames(REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    // Lan's bet lapses, or Lan leaves or fights Cam, just before the player accepts; beneath it stands a bet for more.
    [Theory, InlineData(""), InlineData(LanLeaves), InlineData("42 0000000A 0000000C 0078")]
    public void A_click_on_a_bet_that_is_over_accepts_no_other(string end)
    {
        receive(Joins(12, "Cam"));
        // Lan bets 100, and Bo's 000F4240 is 1,000,000, so a click that slipped to the wrong row
        // would be expensive.
        foreach (string bet in new[] { Bet(100), "63 0000000B 000F4240 02" })
        {
            receive(bet);
            GameCanvas.endDlg();
        }
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 accept = middle((UIObject)RowOf("Lan").Find("accept"));

        if (end == "") TeamListPopupQor.lapse(MapScr.listPartyInvite[0]);
        else receive(end);
        frames(2 * REFRESHED);
        // The row keeps its place although the bet is over. The double click sends one message,
        // with Lan's id, and its second half must not fall through to Bo's bet.
        Assert.Equal("630000000A", Sent(() => doubleClick((UIObject)RowOf("Lan").Find("accept"))));
        frames(REFRESHED);
        // By now the same place belongs to Bo, whose id 11 is 0000000B.
        Assert.Equal("630000000B", Sent(() => click(accept)));
    }

    [Fact]
    public void A_slow_double_click_accepts_only_one_request()
    {
        foreach (int id in new[] { 10, 11 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 accept = middle((UIObject)RowOf("Lan").Find("accept"));
        click(accept);
        // 50 * 2 / 5 = 20 frames are 0.4 seconds. A second click at the same place must not accept
        // Bo's request so soon.
        frames(TicksASecond * 2 / 5);
        Assert.Equal("", Sent(() => click(accept)));
        frames(REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    // A click at another place is intended.
    [Fact]
    public void Two_requests_can_be_accepted_one_after_the_other()
    {
        foreach (int id in new[] { 10, 11, 12 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        // Lan's row is the first and Cam's the third. When Lan's is gone, Cam's can rise only to
        // the second place, so the second tap never hits where the first did and counts after the
        // same 0.4 seconds.
        foreach (string name in new[] { "Lan", "Cam" })
        {
            Assert.NotEqual("", Sent(() => TapPerson(name, "accept")));
            frames(TicksASecond * 2 / 5);
        }
        Assert.Equal("Bo", Assert.Single(MapScr.listPartyInvite).name);
    }

    // The list of friends may be full.
    [Fact]
    public void A_friend_request_stays_until_the_server_has_granted_it()
    {
        receive(Befriends("An"));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        // The second round shows that a refusal by the server leaves a row that can be accepted
        // again.
        foreach (int _ in new int[2])
        {
            frames(REFRESHED * 2);
            Assert.NotEqual("", Sent(() => TapPerson("An", "accept")));
            receive("E6 'Your list is full.'");
            GameCanvas.endDlg();
        }
        frames(3 * TicksASecond);
        // Only this message, which makes An a friend, removes the row. Sending the yes did not.
        receive("54 'An' 01 01 0005" + Vitals + "03");
        Assert.Empty(MapScr.listPartyInvite);
        frames(REFRESHED);
        Assert.NotNull(shown(mText.khongCoYeuCau));
    }

    // The next row moves up with each click.
    [Fact]
    public void Requests_can_be_refused_as_fast_as_their_rows_move_up()
    {
        foreach (int id in new[] { 10, 11, 12 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 delete = middle((UIObject)RowOf("Lan").Find("delete"));
        // The counter is the number of rows expected after each click: 2, 1, 0. The clicks hit one
        // place 18 frames apart, or 0.36 seconds, sooner than the 0.4 at which a second accept is
        // still ignored.
        for (int left = 2; left >= 0; left--)
        {
            click(delete);
            Assert.Equal(left, MapScr.listPartyInvite.Count);
            frames(18);
        }
    }

    [Fact]
    public void Invitations_can_be_refused_before_the_rows_have_settled()
    {
        for (int id = 10; id < 14; id++) receive(Invitation(id, names[id - 10]));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 delete = middle((UIObject)RowOf("Lan").Find("delete"));
        // Four clicks have to refuse four requests. The interval is the one that makes a second
        // accept at the same place fail, so refusals must not share that wait.
        for (int i = 0; i < 4; i++)
        {
            click(delete);
            frames(TicksASecond * 2 / 5);
        }
        Assert.Empty(MapScr.listPartyInvite);
    }

    [Fact]
    public void A_friend_request_has_one_row_until_it_is_answered_or_granted()
    {
        string asks = Befriends("An");
        // Fifty messages from one sender give one row and raise the badge by one, not by fifty.
        for (int i = 0; i < 50; i++) receive(asks);
        Assert.Equal((1, 1), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive("54 'An' 01 01 0005" + Vitals + "03");
        Assert.Equal((0, 0), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive(Befriends("Cy"));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        TapPerson("Cy", "delete");
        // Deleting the row does not bar its sender: the repeated request is listed again, and only
        // once.
        receive(Befriends("Cy"));
        Assert.Single(MapScr.listPartyInvite);
    }
}
