using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// What other players ask again and again. Lan (10) is on the map, and Bo (11) comes.
public sealed class OfferTests : PeopleListTest
{
    const int Minute = 60_000, TicksASecond = 50, SlideTicks = 40;
    const string Duel = "42 0000000A 00000001 0078", SworeOnMe = "44 0000000A", SwornOn = "45 0000000A", LanLeaves = "02 0000000A";

    const string CallToWar = "E4 BA 'Bo'";
    const int Field = 2;

    static readonly string[] names = ["Lan", "Bo", "Cam", "Dan"];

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

    static bool IsAsked => GameCanvas.currentDlg != null || (GameCanvas.topRequestDialog != null && Panel.isShow);

    public OfferTests() => receive(Joins(11, "Bo"));

    // Whoever asks at the top edge is refused in the inbox.
    void Refuse()
    {
        if (GameCanvas.currentDlg != null) press(mText.khong);
        else TeamListPopupQor.refuse(Panel.request);
        pause();
    }

    // Her line may have broken.
    [Theory]
    [InlineData("a trade")]
    [InlineData("a duel")]
    public void Whoever_left_before_her_question_was_seen_is_heard_when_she_comes_back(string kind)
    {
        GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        receive(offers[kind](10));
        receive(LanLeaves);
        GameCanvas.endDlg();
        receive(Joins(10, "Lan"));
        receive(offers[kind](10));
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
    }

    // A duel has no row there by which it could be found later.
    [Fact]
    public void After_a_no_the_next_requests_only_get_rows()
    {
        foreach (bool isFriend in new[] { false, true })
        {
            if (isFriend) receive(Friends("Lan"));
            receive(offers["a trade"](10));
            Refuse();
            receive(offers["a party"](10));
            Assert.Equal((isFriend, 1), (IsAsked, MapScr.listPartyInvite.Count));
            if (isFriend) Refuse();
            receive(offers["a duel"](10));
            Assert.True(IsAsked);
            Refuse();
            now += Minute;
            TeamListPopupQor.forgetRequests();
        }
    }

    // Whatever ends the request, nobody is asked about it any more. Bo still waits for an answer to his challenge, unless the player has a fight by now.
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
    public void A_request_that_has_become_pointless_is_asked_no_more(string kind, string end)
    {
        bool isFighting = end is Duel or SworeOnMe or SwornOn;
        foreach (bool isWaiting in new[] { false, true })
        {
            if (isWaiting) GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
            receive(offers[kind](10));
            receive(offers["a duel"](11));
            receive(end);
            if (isWaiting)
            {
                Assert.Same(GameCanvas.inputDlg, GameCanvas.currentDlg);
                GameCanvas.endDlg();
            }
            frames(2);
            Assert.Equal((isFighting ? null : "Bo", null), (GameCanvas.requestAsked?.name, Panel.request));
            Assert.DoesNotContain(MapScr.listPartyInvite, request => request.name == "Lan");

            GameCanvas.endDlg();
            frames(2);
            Assert.Null(GameCanvas.currentDlg);
            if (end == LanLeaves) receive(Joins(10, "Lan"));
        }
    }

    // The server is silent until Lan agrees.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_invites_somebody_to_a_trade_or_a_duel_reads_that_it_has_gone_out(int entry)
    {
        Me.aimAt(Other);
        MapScr.gI().doMenuChar();
        Assert.NotEqual("", Sent(() => Choose(mText.CHAR_ORDER[entry])));
        Assert.EndsWith("Lan", Assert.Single(InfoMeObj.infoWaitToShow).s);
    }

    // All others are admitted at once.
    [Fact]
    public void Whoever_was_thrown_out_of_the_party_comes_back_only_by_the_leaders_own_wish()
    {
        string boAsks = "17 'Bo' 01 00000005" + Vitals, boIsAdmitted = Sent(() => Service.gI().acceptPleaseParty("Bo"));
        receive(Party((1, "Mai"), (11, "Bo")));
        MapScr.gI().actionPerform(MapScr.EXPEL_MEMBER, new(11));
        session.Answer();
        receive(Party((1, "Mai")));
        now += 10 * Minute;
        foreach (int _ in new int[5]) Assert.Equal("", Sent(() => receive(boAsks)));
        Assert.NotEqual("", Sent(() => receive(boAsks.Replace("Bo", "Cy"))));

        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Assert.Equal(boIsAdmitted, Sent(() => Tap("Bo", "accept")));
        Assert.Equal(boIsAdmitted, Sent(() => receive(boAsks)));
    }

    // It stood at the top edge before, which the window covers, or comes now.
    [Theory]
    [InlineData("a party", false)]
    [InlineData("a party", true)]
    [InlineData("a clan", true)]
    [InlineData("a place in the clan", true)]
    public void Whoever_is_at_a_window_is_invited_there_as_soon_as_he_pauses(string kind, bool isOpenBefore)
    {
        if (isOpenBefore) OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        receive(offers[kind](10));
        if (!isOpenBefore) OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        frames(TicksASecond);
        Assert.False(IsAsked);
        pause();
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
        Assert.NotEqual("", Sent(() => press(mText.YES)));
        frames(5);
        Assert.False(IsAsked);
    }

    // He is on his way elsewhere, and the server has no room there.
    [Theory, InlineData(false), InlineData(true)]
    public void Neither_an_invitation_nor_a_key_on_the_way_keeps_anybody_from_reading_why_no_map_comes(bool isByKey)
    {
        receive("F0");
        frames(3 * TicksASecond);
        if (isByKey) strike(Key.Escape);
        else receive(offers["a party"](10));
        frames(TicksASecond);
        receive("E6 'Full'");
        frames(5 * TicksASecond);
        Assert.Equal((false, "Full"), (GameCanvas.isLoading, GameCanvas.msgdlg.text));
    }

    // Nobody else is in it yet when he founds one himself.
    [Fact]
    public void Whoever_has_company_in_a_party_is_invited_to_no_other()
    {
        receive(offers["a party"](10));
        receive(offers["a party"](11));
        receive(Party((1, "Mai")));
        frames(SlideTicks);
        Assert.Equal(("Lan", 2), (Panel.request?.name, MapScr.listPartyInvite.Count));
        receive(Party((1, "Mai"), (10, "Lan")));
        frames(SlideTicks);
        Assert.Equal((null, 0), (Panel.request?.name, MapScr.listPartyInvite.Count));
    }

    // Lan takes up his challenge while Bo asks and Cam waits.
    [Fact]
    public void Nobody_who_waits_disturbs_a_duel_that_another_has_begun()
    {
        receive(Joins(12, "Cam"));
        receive(offers["a trade"](11));
        receive(offers["a trade"](12));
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

    // The call is open, waits behind something else, or comes on the way. Lan's request means nothing elsewhere.
    [Theory]
    [InlineData("")]
    [InlineData("behind another question")]
    [InlineData("on the way")]
    public void A_call_to_war_is_asked_again_on_the_next_map_and_stays_in_the_inbox(string when)
    {
        if (when == "behind another question") receive(offers["a trade"](10));
        if (when == "on the way") receive("F0");
        receive(CallToWar);
        receive(offers["a trade"](10));
        if (when != "on the way") receive("F0");
        receive(MapArrival);
        frames(REFRESHED);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
        Assert.Equal((1, 1), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive("E4 BA 'Cam'");
        Assert.Equal("E4BC", Sent(() => press(mText.YES)));
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
        Assert.Empty(MapScr.listPartyInvite);
    }

    // Officers call everybody again and again: before he leaves, in the waiting room, in the battle, and before he is home.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_at_the_war_is_called_to_it_neither_there_nor_at_home(bool hasFollowedCall)
    {
        const string WaitingRoom = "EE 76", Battle = "EE 77", TakesSide = "E2 A4 00000001 04", LeavesSide = "E2 A4 00000001 00";
        receive(CallToWar);
        press(hasFollowedCall ? mText.YES : mText.khong);
        foreach (string map in hasFollowedCall ? new[] { "", WaitingRoom, Battle } : [Battle])
        {
            if (map != "") receive(MapArrival.Replace("EE 01", map));
            receive(Joins(11, "Bo"));
            if (map == Battle) receive(TakesSide);
            foreach (string officer in new[] { "Bo", "Bo", hasFollowedCall ? "Cam" : "Bo" }) receive($"E4 BA '{officer}'");
            frames(REFRESHED);
            Assert.Null(GameCanvas.currentDlg);
        }
        receive(LeavesSide);
        receive(MapArrival);
        frames(REFRESHED);
        Assert.Equal((null, 0), (GameCanvas.currentDlg, MapScr.listPartyInvite.Count));

        // To the next one.
        now += Minute;
        receive(CallToWar);
        frames(REFRESHED);
        Assert.Equal("Bo", GameCanvas.requestAsked?.name);
    }

    [Fact]
    public void Whoever_was_not_let_in_to_the_war_is_called_again_wherever_he_goes()
    {
        receive(CallToWar);
        press(mText.YES);
        receive("E8 'Full'");
        now += Minute;
        receive(MapArrival.Replace("EE 01", "EE 02"));
        receive("E4 BA 'Cam'");
        Assert.Equal("Cam", Assert.Single(MapScr.listPartyInvite).name);
    }

    // Nobody is there to answer, and the hero has somebody to speak to.
    [Fact]
    public void A_call_to_war_that_nobody_heeds_waits_in_the_inbox_alone()
    {
        receive(CallToWar);
        now += Minute;
        MapScr.gI().makeWay();
        frames(5);
        Assert.Null(GameCanvas.currentDlg);
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Assert.Equal("E4BC", Sent(() => Tap("Bo", "accept")));
        Assert.Empty(MapScr.listPartyInvite);
    }

    // The dead can't go anywhere, and have to choose where they come to life.
    [Fact]
    public void Nobody_is_asked_while_he_lies_dead()
    {
        receive(CallToWar);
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

    // It takes no key or click of the fight.
    [Fact]
    public void The_top_edge_goes_on_asking_in_a_duel()
    {
        receive(Duel);
        receive(offers["a party"](10));
        receive(offers["a party"](11));
        Panel.clickButton(0);
        frames(SlideTicks);
        Assert.Equal("Bo", Panel.request?.name);
    }

    // It covers some of the map's icons.
    [Fact]
    public void A_click_on_the_words_at_the_top_edge_opens_nothing_beneath_them()
    {
        receive(offers["a party"](10));
        frames(2 * SlideTicks);
        Clip agree = ((UIObject)shown(mText.dongY).Parent).ScreenRect;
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
        Assert.NotEqual("", Sent(() => Panel.clickButton(1)));
        Assert.Same(GameCanvas.inputDlg, GameCanvas.currentDlg);
        Assert.Empty(MapScr.listPartyInvite);
    }

    [Fact]
    public void A_question_that_keeps_coming_can_be_answered()
    {
        receive(Bet(1));
        Vector2 no = middle((UIObject)shown(mText.khong).Parent);
        for (int i = 0; i < 100; i++)
        {
            receive(Bet(i));
            foreach (Func<int, string> offer in offers.Values) receive(offer(10 + i % 2));
            frames();
        }
        Assert.False(Surface.isTooEarly(no));
        Assert.Equal(Panel.yMax, Panel.y);
    }

    [Theory]
    [InlineData("63")]
    [InlineData("6A")]
    public void Yes_is_said_to_the_stake_that_the_player_has_read(string offer)
    {
        foreach (int stake in new[] { 500, 9000, 500, 9000 }) receive($"{offer} 0000000A {stake:X8}");
        Assert.Contains("500", GameCanvas.msgdlg.text);
        Assert.Equal("", Sent(() => press(mText.YES)));
        pause();
        Assert.Contains("9", GameCanvas.msgdlg.text);
        Assert.NotEqual("", Sent(() => press(mText.YES)));
        Assert.False(IsAsked);
        Assert.Empty(MapScr.listPartyInvite);
    }

    [Fact]
    public void Old_rows_of_one_person_do_not_pile_up_in_the_open_list()
    {
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        pause();
        for (int stake = 1; stake < 10; stake++)
        {
            receive(Bet(stake));
            frames(2);
        }
        Refuse();
        now += Minute;
        receive(Bet(10));
        frames(2);
        Assert.NotNull(RowOf("Lan").Find("accept"));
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
            Tap("Lan", isAccepted ? "accept" : "delete");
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
        TeamListPopupQor.iNew = 0;
        receive(offers["a party"](10));
        for (int i = 0; i < SecondsOfARequest; i++) MapScr.gI().updateTime();
        Assert.Equal((0, 1, 1), (TeamListPopupQor.iNew, TeamListPopupQor.iNewYeuCau, MapScr.listPartyInvite.Count));
    }

    // Both have to ask before they are friends.
    [Fact]
    public void Friendship_can_be_granted_on_the_next_map()
    {
        receive(Befriends("An"));
        receive("F0");
        receive(MapArrival);
        Assert.Equal(("An", 1), (Assert.Single(MapScr.listPartyInvite).name, TeamListPopupQor.iNew));
    }

    [Fact]
    public void Requests_that_lapse_stand_above_those_that_do_not_also_while_the_list_is_open()
    {
        receive(Befriends("An"));
        receive(offers["a party"](10));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        Assert.True(isAbove("Lan", "An"));
        receive(offers["a party"](11));
        frames(REFRESHED);
        Assert.True(isAbove("Lan", "Bo") && isAbove("Bo", "An"));

        // Bo's row has just come to where An's was.
        receive(offers["a party"](12));
        frames(5);
        Assert.Equal("", Sent(() => click(middle((UIObject)RowOf("Cam").Find("accept")))));

        static bool isAbove(string upper, string lower) => RowOf(upper).Y > RowOf(lower).Y;
    }

    // What stands in the inbox, whether its first row has lapsed, and what comes.
    public static TheoryData<string, bool, string> RowsThatCome => new()
    {
        { Befriends("An"), false, Invitation(10, "Lan") }, // above him
        { Befriends("Lan"), false, Invitation(10, "Lan") }, // above her own row
        { Invitation(10, "Lan"), true, Invitation(11, "Bo") }, // in her place
        { Bet(100) + "|" + Invitation(11, "Bo"), false, Bet(200) }, // at the end, and Bo moves up
    };

    [Theory]
    [MemberData(nameof(RowsThatCome))]
    public void A_request_that_comes_between_two_clicks_is_not_answered_by_the_second(string there, bool hasLapsed, string comes)
    {
        Array.ForEach(there.Split('|'), message => receive(message));
        GameCanvas.endDlg();
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        UIObject first = (UIObject)GameCanvas.currentPop.objBg.Find("row 0");
        Vector2 accept = middle((UIObject)first.Find("accept"));
        if (hasLapsed) TeamListPopupQor.lapse(MapScr.listPartyInvite[0]);
        tap(first);

        receive(comes);
        GameCanvas.endDlg();
        frames(10);
        Assert.Equal("", Sent(() => click(accept)));
        frames(2 * REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    [Fact]
    public void A_click_on_a_request_that_lapses_does_not_accept_the_one_that_takes_its_place()
    {
        receive(Invitation(10, "Lan"));
        GameCanvas.endDlg();
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 accept = middle((UIObject)RowOf("Lan").Find("accept"));

        TeamListPopupQor.lapse(MapScr.listPartyInvite[0]);
        receive(Invitation(11, "Bo"));
        GameCanvas.endDlg();
        frames(5);
        Assert.NotNull(RowOf("Bo").Find("accept"));
        Assert.Equal("", Sent(() => click(accept)));
        frames(REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    [Fact]
    public void A_slow_double_click_on_accept_says_yes_to_one()
    {
        foreach (int id in new[] { 10, 11 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 accept = middle((UIObject)RowOf("Lan").Find("accept"));
        click(accept);
        frames(TicksASecond / 2);
        Assert.Equal("", Sent(() => click(accept)));
        frames(REFRESHED);
        Assert.NotEqual("", Sent(() => click(accept)));
    }

    // Whoever clicks elsewhere means it.
    [Fact]
    public void Two_who_are_accepted_one_after_the_other_both_have_their_answer()
    {
        foreach (int id in new[] { 10, 11, 12 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        foreach (string name in new[] { "Lan", "Cam" })
        {
            Assert.NotEqual("", Sent(() => Tap(name, "accept")));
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
        foreach (int _ in new int[2])
        {
            frames(REFRESHED * 2);
            Assert.NotEqual("", Sent(() => Tap("An", "accept")));
            receive("E6 'Your list is full.'");
            GameCanvas.endDlg();
        }
        receive("54 'An' 01 01 0005" + Vitals + "03");
        Assert.Empty(MapScr.listPartyInvite);
    }

    // The next row moves up with each click.
    [Fact]
    public void Whoever_refuses_one_after_the_other_waits_for_no_row()
    {
        foreach (int id in new[] { 10, 11, 12 }) receive(offers["a party"](id));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 delete = middle((UIObject)RowOf("Lan").Find("delete"));
        for (int left = 2; left >= 0; left--)
        {
            click(delete);
            Assert.Equal(left, MapScr.listPartyInvite.Count);
            frames(18);
        }
    }

    [Fact]
    public void Whoever_refuses_one_after_the_other_need_not_wait_for_the_rows_to_rest()
    {
        for (int id = 10; id < 14; id++) receive(Invitation(id, names[id - 10]));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Vector2 delete = middle((UIObject)RowOf("Lan").Find("delete"));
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
        for (int i = 0; i < 50; i++) receive(asks);
        Assert.Equal((1, 1), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive("54 'An' 01 01 0005" + Vitals + "03");
        Assert.Equal((0, 0), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive(Befriends("Cy"));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        Tap("Cy", "delete");
        receive(Befriends("Cy"));
        Assert.Single(MapScr.listPartyInvite);
    }
}
