/*
 * Plays whole sessions of one client against a practice server and checks that both sides agree on
 * the party, the friends and the duels. The player acts through windows, taps and typed commands,
 * and the commands also make the server's actors join, invite or leave. As answers come over a
 * connection, a test has to let frames pass, call exchange() or wait with until() before it reads
 * the client's state. The state is mostly read from static lists, above all from the party list
 * through Members. Some tests also change the server directly or hold the line, to bring about an
 * order of events that clicks alone would not give.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// A single player, with the practice server's actors.
public sealed class PartyJourneyTests : SteppedGame
{
    /// <summary>
    /// Keeps the order of the list, so a comparison checks the order of the members too. The leader
    /// comes first: "Kai, Mai" is Kai's party.
    /// </summary>
    static string Members => string.Join(", ", TeamListPopupQor.listParty.Select(member => member.name));

    /// <summary>
    /// The exchange comes last, so that what the click on the tab asks for is answered before the
    /// test looks at the window.
    /// </summary>
    void Open(int tab)
    {
        Map.doShowTeam();
        TeamListPopupQor.gI().clickTab(tab);
        exchange();
    }

    [Fact]
    public void A_player_can_find_join_leave_and_lead_a_party()
    {
        arrive("Mai");
        until(() => Map.isShowUI, "the map");
        Open(TeamListPopupQor.TAB_PARTY);
        press(mText.xinVao);
        until(() => Members == "Tiểu Mai, Mai", "the party");

        // Quick clicks on all rows, on the last one twice: the player's details show all answers.
        Open(TeamListPopupQor.TAB_NEAR);
        foreach (DisplayObject row in Stage.Find("listNear").Children) row.Get<ImageClickButton>().action.performAction();
        Stage.Find("listNear").Children[^1].Get<ImageClickButton>().action.performAction();
        exchange();
        Assert.Same(TeamListPopupQor.gI(), GameCanvas.currentPop);
        // The last row clicked belongs to the last character in listCharInMap, so that character's
        // level must be what remains in the details.
        Assert.Contains(Stage.Find("scrollInfo").Find("list").Children, o => o is UIText text && text.Text == $"{MapScr.listCharInMap[^1].level}");

        Open(TeamListPopupQor.TAB_PARTY);
        // Mai is still in Tiểu Mai's party, and the button that creates one is for players without
        // a party, so leaving comes first.
        press(mText.OUT_TEAM);
        press(mText.CREATE_TEAM);
        until(() => Members == "Mai", "the own party");
        GameCanvas.endPopup();
        travel(2);
        command("/joinparty");
        until(() => Members == "Mai, Lam Tiễn", "the applicant");

        until(() => Map.objListParty != null, "the display");
        Map.clickButtonArr(1);
        until(() => MapScr.countMember == 2, "the panel");
        Map.chatFromMe("hello", ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PARTY]);
        until(() => ChatManagerQor.isMessagePt, "the party's chat");
        // Checked without until(): the applicant must be out of the list by the time the command
        // returns.
        command("/leave");
        Assert.Equal("Mai", Members);

        command("/join Kai");
        command("/party");
        // The question whether to join needs some frames to appear before it can be answered. Kai
        // invites, so he is the first name afterwards.
        frames(30);
        press(mText.dongY);
        until(() => Members == "Kai, Mai", "the invitation");

        command("/friend");
        Open(TeamListPopupQor.TAB_REQUESTS);
        tap((UIObject)Stage.Find("listYeuCau").Children[^1].Find("accept"));
        // getFriend gives null until Kai is in the list, hence the "?.". Being listed is not
        // enough, the friendship must be mutual.
        until(() => FriendListPopupQor.gI().getFriend("Kai")?.type == FriendObj.MUTUAL, "the friend");
    }

    // Kai leads the party, then Mai.
    [Fact]
    public void A_notice_tells_of_a_new_leader()
    {
        arrive("Mai");
        travel(2);
        Player player = server.Game.Players.Single();
        command("/join Kai");
        command("/party");
        frames(30);
        press(mText.dongY);
        until(() => Members == "Kai, Mai", "the party");
        command("/join Lan");
        Actor kai = player.Room.Locals.Single(other => other.Name == "Kai"), lan = player.Room.Locals.Single(other => other.Name == "Lan");
        line.Push(() => player.Party.Add(lan));
        // Kai still leads after Lan has joined, so a longer list alone must not cause the notice.
        // Only when Kai leaves and Mai moves to the front is it expected.
        Assert.Equal(("Kai, Mai, Lan", false), (Members, IsTold("Mai" + mText.TEAMLEADER_CHANGE)));
        line.Push(() => player.Room.Leave(kai));
        Assert.Equal(("Mai, Lan", true), (Members, IsTold("Mai" + mText.TEAMLEADER_CHANGE)));

        static bool IsTold(string notice) => InfoMeObj.infoWaitToShow.Exists(line => line.s == notice);
    }

    [Fact]
    public void Quick_expulsions_reach_only_the_clicked_members()
    {
        arrive("Mai");
        travel(2);
        foreach (string name in new[] { "An", "Bo", "Cy" })
        {
            command("/join " + name);
            // Invites through the service without a window, since only the finished party of four
            // matters here.
            Service.gI().addParty(name);
        }
        Open(TeamListPopupQor.TAB_PARTY);
        Assert.Equal("Mai, An, Bo, Cy", Members);

        // No answer arrives while the line is held, so the second expulsion is tried on a list
        // that still shows An. Expulsions go by position: after An (1) is gone, position 2 is Cy
        // and no longer Bo, so a second message with 2 would hit the wrong member. Hence both Bo
        // and Cy must remain.
        line.IsHeld = true;
        Expel(1);
        Expel(2);
        line.IsHeld = false;
        exchange();
        Assert.Equal("Mai, Bo, Cy", Members);
        // The list has been updated to Mai, Bo, Cy, so row 2 now means Cy.
        Expel(2);
        exchange();
        Assert.Equal(("Mai, Bo", null), (Members, GameCanvas.currentDlg));
        // On a fast line the player sees the rows move up and can continue at once.
        tap((UIObject)Stage.Find("row 1").Find("menu"));
        Assert.NotNull(GameCanvas.menu);

        void Expel(int row)
        {
            frames(30);
            tap((UIObject)Stage.Find("row " + row).Find("menu"));
            frames(30);
            // The menu may stay closed for a click that comes too early. Then nothing is pressed,
            // and the list of members shows the outcome.
            if (GameCanvas.menu != null) press(mText.TEAMLEADER_SELECT[0]);
        }
    }

    [Fact]
    public void Members_are_safe_wagers_are_paid_and_friends_are_reached()
    {
        arrive("Mai");
        command("/level 20");
        travel(2);
        Player player = server.Game.Players.Single();
        command("/join Kai");
        command("/stance 3");
        // Takes the newest person in the room, so this must follow Kai's arrival before anyone
        // else enters.
        Person kai = player.Room.People[^1];
        Assert.Equal((true, true), MayAttack());
        command("/joinparty");
        until(() => Members == "Mai, Kai", "the party");
        // The client and the server judge separately whether an attack is allowed, and both must
        // now refuse it among party members.
        Assert.Equal((false, false), MayAttack());

        long silver = Me.xu;
        // One more than Mai owns, so no duel may start although she confirms it.
        Wager(silver + 1);
        Assert.Null(player.DuelWith);
        Wager(300);
        Assert.Equal((true, true), MayAttack());
        // With one point of health left, a single plain attack decides the duel. Mai wins 300 and
        // then loses 100, so she ends at silver + 200.
        kai.Self.Hp = 1;
        player.Attack(Person.PlainAttack, [], [kai.Id]);
        until(() => Me.xu == silver + 300, "the winnings");
        Wager(100);
        player.Self.Hp = 1;
        kai.Attack(Person.PlainAttack, [], [player.Id]);
        until(() => Me.xu == silver + 200, "the loss");

        Map.doShowFriendUI();
        tap((UIObject)GameCanvas.currentPop.objBg.Find("add"));
        write("Kai");
        press(mText.dongY);
        exchange();
        OpenFriend();
        press(mText.CHAR_ORDER[PersonMenu.VIEW]);
        exchange();
        Assert.Equal((PlayerInfoPopupQor.gI(), "Kai"), (GameCanvas.currentPop, MapScr.curCharViewInfo.name));

        command("/item 279");
        // Mai goes to map 1 while Kai stays on map 2, so the menu entry has to bring her back.
        // listParty[1] is Kai, and his character must be there again before the windows are
        // checked.
        travel(1);
        Map.doShowFriendUI();
        exchange();
        OpenFriend();
        press(mText.diChuyenDen);
        until(() => isOnMap(2) && TeamListPopupQor.listParty[1].c != null, "the friend's map");
        Assert.Null(GameCanvas.currentPop);
        Assert.False(Map.isPaintPopup());

        void OpenFriend() => tap((UIObject)GameCanvas.currentPop.objBg.Find("row 0"));

        (bool, bool) MayAttack() => (Me.isMeCanAttackOtherPlayer(MapScr.getCharInMap(kai.Id)), player.MayAttack(kai));

        void Wager(long stake)
        {
            command($"/wager {stake}");
            frames(30);
            press(mText.YES);
            exchange();
        }
    }
}
