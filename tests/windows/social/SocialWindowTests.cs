/*
 * Follows the window for parties, nearby players, friends and requests as messages and clicks
 * change what it shows. Messages are written by hand, and sent bytes are compared with those of a
 * direct call of the service, so the tests need not repeat the format of a request. Several tests
 * go through a chain of states in one window, so their steps depend on the order. Others repeat a
 * step in a loop, to find state left over from the round before.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The social window between its states.
public sealed class SocialWindowTests : PeopleListTest
{
    static TeamListPopupQor Window => TeamListPopupQor.gI();

    [Fact]
    public void The_party_tab_follows_the_player_into_and_out_of_a_party()
    {
        OpenSocial(TeamListPopupQor.TAB_PARTY);
        Assert.Equal(Sent(Service.gI().createParty), Sent(() => press(mText.CREATE_TEAM)));

        // The search's answer comes when the party is there already.
        receive(Party((1, "Mai"), (10, "Lan"), (99, "Far")));
        // The party is already shown, so this late answer must not bring back the list of parties
        // found.
        receive(FoundParties("An"));
        Assert.Null(shown("An"));
        Assert.NotNull(shown(mText.oKhuVucKhac));
        TapPerson("Far", "menu");
        // Far has the id 99 and is not on Mai's map. Viewing her sends nothing and gives a notice
        // instead.
        Assert.Equal("", Sent(() => Choose(mText.CHAR_ORDER[PersonMenu.VIEW])));
        Assert.Equal(mText.oKhuVucKhac, InfoMeObj.infoWaitToShow[^1].s);

        receive("E2 B4 01");
        press(mText.TEAMLEADER);
        // The message before has locked the party, so the leader's menu offers to unlock it.
        Assert.Equal(Sent(() => Service.gI().lockParty(false)), Sent(() => Choose(mText.UNLOCK_TEAM)));

        // The lead passes to the member at position 1, Lan. Mai's row then loses its menu, but she
        // can still leave.
        receive("E2 A9 01");
        Assert.Null(RowOf("Mai").Find("menu"));
        Assert.Equal(Sent(Service.gI().outParty), Sent(() => press(mText.OUT_TEAM)));
        // The end of the party makes the client ask for other parties by itself, without a click.
        Assert.Equal(Sent(Service.gI().openFindParty), Sent(() => receive("53")));
        Assert.NotNull(shown(mText.CREATE_TEAM));

        strike(Key.Escape);
        Assert.False(MapScr.gI().isPaintPopup() || MapScr.gI().isLockKey);
    }

    // Then one of the rows is painted again, and the other player leaves.
    [Theory, InlineData(1), InlineData(2)]
    public void Of_two_players_with_one_name_the_clicked_one_is_chosen(int clicked)
    {
        // The list is Lan, An (20), An (21), so the rows 1 and 2 differ only in the person behind
        // the name.
        receive(Joins(20, "An"));
        receive(Joins(21, "An"));
        OpenSocial(TeamListPopupQor.TAB_NEAR);
        tap(row(clicked));
        // Changes the data of the player in row 2, so that this row is painted again while one of
        // the two is chosen.
        MapScr.getCharInMap(21).level++;
        frames(REFRESHED);
        Assert.Equal([clicked], chosen(3));
        Assert.Equal(clicked, MapScr.indexRow);

        // The one who was not clicked leaves. If row 1 was clicked it stays there, and if row 2
        // was clicked it moves up to 1, so both runs expect 1.
        receive(Leaves(clicked == 1 ? 21 : 20));
        frames(REFRESHED);
        Assert.Equal([1], chosen(2));

        // Counts only rows that exist, so the caller passes the number of people on the map:
        // three, then two.
        static IEnumerable<int> chosen(int people) => Enumerable.Range(0, people).Where(i => ((UIImage)row(i)).Sprite == LoadData.sprBgBanBeFocus);

        static UIObject row(int i) => (UIObject)Window.objBg.Find("row " + i);
    }

    [Fact]
    public void The_next_players_details_are_shown_from_the_start()
    {
        OpenSocial(TeamListPopupQor.TAB_NEAR);
        ScrollView figures = Window.objBg.Find("scrollInfo").Get<ScrollRectClick>();
        foreach (string name in new[] { "An", "Bo" })
        {
            MapScr.curCharViewInfo = new() { name = name };
            Window.refreshInfo();
            Assert.Equal(0, figures.Offset.Y);
            // Scrolls away from the start, so that the second round shows whether the offset is
            // reset for Bo.
            figures.Position = 1;
        }
    }

    // A clan may have the name of a friend.
    [Fact]
    public void A_clan_invitation_names_the_player_and_the_clan()
    {
        // The message holds the id A, which is Lan's 10, and the clan's name, but not Lan's name.
        // The row must find it through the player on the map.
        receive($"E2 C1 0000000A 'Wind' 01 00000005 {Vitals}");
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        frames(REFRESHED);
        Assert.Contains(RowOf("Lan").Children.OfType<UIText>(), text => text.Text == $"{mText.INVITE[PartyObj.T_CLAN_INVITE]}: Wind");
    }

    [Fact]
    public void Party_requests_are_granted_until_approval_is_switched_off()
    {
        const string Asks = "17 'An' 01 00000005" + Vitals;
        receive(Party((1, "Mai")));
        // Mai leads a party, and at first the request is answered at once without asking her.
        Assert.Equal(Sent(() => Service.gI().acceptPleaseParty("An")), Sent(() => receive(Asks)));

        OpenSocial(TeamListPopupQor.TAB_PARTY);
        TapPerson("Mai", "menu");
        Choose(mText.duyetTuDong[1]);
        Assert.Equal("", Sent(() => receive(Asks)));
        // With approval switched off the request waits in the list instead, with 20 as its time.
        Assert.Equal([(PartyObj.T_PLEASE_ENTER, 20)], MapScr.listPartyInvite.Select(request => (request.type, (int)request.timeRemove)));
    }

    [Fact]
    public void Every_message_is_handled_while_any_window_is_open()
    {
        MapScr map = MapScr.gI();
        Action[] openers =
        [
            .. Enumerable.Range(0, 4).Select(tab => (Action)(() => OpenSocial(tab))),
            map.doShowFriendUI, map.doShowEnemy, ListCharInMapPopupQor.gI().doShowCharInMap,
        ];
        // Covers arrivals, changes and removals for parties, friends, enemies, requests and the
        // map, so each window also gets messages that concern another one.
        string[] messages =
        [
            FoundParties("An"), Party((1, "Mai"), (10, "Lan")), "E2 B4 01", "E2 A9 01", "E2 AA", "53", Friends("An", "Bo"), Enemies("Cy"),
            $"54 'An' 01 01 0005 {Vitals} 03", "E2 AD 'Bo'", "E2 AE 'Cy'", Invitation(20, "An"), Joins(20, "An"), Leaves(20),
        ];
        using Complaints logRestored = new();
        StringWriter errors = new();
        // Errors while a message is handled may end up in the log instead of failing the test, so
        // the log is collected and searched at the end. The writer is synchronized because other
        // work may write to it meanwhile.
        Out.errorLog = TextWriter.Synchronized(errors);
        foreach (Action open in openers)
        {
            open();
            PopupQor window = GameCanvas.currentPop;
            foreach (string message in messages)
            {
                receive(message);
                frames();
            }
            // No message may close the window or put another in its place.
            Assert.Same(window, GameCanvas.currentPop);
        }
        // The login screen's request for the servers may fail meanwhile.
        Assert.DoesNotContain("ERROR", errors.ToString());
        Assert.DoesNotContain("Exception", errors.ToString());
    }

    [Fact]
    public void Each_kind_of_request_has_its_answer_and_deletion_none()
    {
        Service service = Service.gI();
        // The position in this array is the kind of the request. The last entry, 7, does nothing
        // and stands for the delete button.
        Action[] answers =
        [
            () => service.addPartyAccept(7), () => service.acceptPleaseParty("An"), () => service.acceptInviteDun(7), () => service.acceptInviteTrade(7),
            () => service.acceptInviteClan(7), () => service.addFriend("An"), () => service.acceptPleaseClan(7), () => { },
        ];
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        for (int kind = 0; kind < answers.Length; kind++)
        {
            // Kind 7 becomes type 0 again, because deletion needs some ordinary request. With -1
            // as its time, the request must still be there after the 60 frames below.
            MapScr.listPartyInvite.Add(new(1, 5, "An", 0, 0, 0, 0, 0) { charId = 7, type = (sbyte)(kind % 7), timeRemove = -1 });
            TeamListPopupQor.gI().refreshRequests();
            frames(REFRESHED * 2);
            Assert.Equal(Sent(answers[kind]), Sent(() => TapPerson("An", kind < 7 ? "accept" : "delete")));
            // For a friend request the server's confirmation is received before the list is
            // checked.
            if (kind == PartyObj.T_FRIEND_INVITE) receive($"54 'An' 01 01 0005 {Vitals} 03");
            Assert.Empty(MapScr.listPartyInvite);
        }
    }

    [Fact]
    public void A_truncated_list_shows_its_complete_rows()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        // The message ends within Cy's entry, so only An and Bo are complete and the list must
        // hold two. Bo's entry is whole but must show no face, unlike An's.
        using (new Complaints()) receive(Friends("<b>An") + $" 'Bo' 01 0005 {Vitals} 01 01 0009 03 'Cy' 01 00");

        Assert.NotNull(RowOf(PlainText.Of("<b>An")).Find("face"));
        Assert.Null(RowOf("Bo").Find("face"));
        Assert.Equal(2, FriendListPopupQor.listFriend.Count);
    }

    [Fact]
    public void The_chat_icon_opens_the_private_chat()
    {
        OpenSocial(TeamListPopupQor.TAB_NEAR);
        // The chat takes the place of the social window, whose objects must be gone, and closing
        // the chat must leave no window open.
        TapPerson("Lan", "chat");

        Assert.Equal(("@Lan", true), (ChatManagerQor.gI().getCurrentChatTab().caption, MapScr.isShowMessage));
        Assert.True(Window.objBg == null);
        GameCanvas.currentPop.closePopup();
        Assert.False(MapScr.gI().isPaintPopup());
    }

    [Fact]
    public void A_long_press_on_the_target_button_lists_the_players()
    {
        // Choosing Lan the first time makes her the target, and choosing her again clears it.
        // Neither may leave a window or a notice.
        foreach (bool isFocusedAfter in new[] { true, false })
        {
            ChooseLan();
            Assert.Equal((isFocusedAfter, null, ""), (Me.charFocus == Other, GameCanvas.currentPop, Notice));
        }

        // Two screen widths away is too far, so Lan does not become the target and the notice says
        // why.
        Other.x += 2 * GameCanvas.w;
        ChooseLan();
        Assert.Equal((null, null, "Lan" + mText.oQuaXa), (Me.charFocus, GameCanvas.currentPop, Notice));

        void ChooseLan()
        {
            ImageClickButton button = MapScr.gI().objChangeFocus.Get<ImageClickButton>();
            button.actionDown.performAction();
            // The clock moves by 500 between pressing and releasing, which makes it a long press
            // and opens the list.
            now += 500;
            button.action.performAction();
            RowOf("Lan").Get<ImageClickButton>().action.performAction();
        }
    }
}
