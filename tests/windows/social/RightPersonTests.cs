/*
 * Checks that a click or a menu choice acts on the person the player saw, even if the list changed
 * in between. A table of named cases gives the steps: one shows a list or menu, one changes the
 * data through messages or passing time, one acts, and an optional request says what must be sent.
 * The single theory runs the steps in this order and compares the bytes of the action with those
 * of the request. The methods below the theory build the starting situations, many on top of each
 * other. Rows are found by name where the player follows a person, and by row number or pointer
 * position where the click stays in place.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// An action reaches the player who was shown in the row, whatever arrived, expired or was sorted meanwhile.
public sealed class RightPersonTests : PeopleListTest
{
    // The player sees a row and perhaps opens its menu; the list changes; the player acts. No request: nothing may be sent.
    sealed record Case(Action See, Action Change, Action Act, Action<Service> Request = null);

    /// <summary>
    /// The ids matter in the messages for joining and leaving, the names in most requests. Mai is
    /// the player herself.
    /// </summary>
    static readonly (int, string) mai = (1, "Mai"), an = (20, "An"), bo = (21, "Bo");

    /// <summary>
    /// The table is static and has no test instance yet, so each entry is a function that gets the
    /// instance when its case runs. Requests to the party's leader go by position, most others by
    /// name or id. For example, Bo is at position 2 of Mai, An, Bo, and after An has left the same
    /// menu must send 1. A case without a request covers a person who is gone or a row that moved
    /// just before the click. A new case only needs another entry here.
    /// </summary>
    static readonly Dictionary<string, Func<RightPersonTests, Case>> cases = new()
    {
        // The party
        ["a member who moved up is expelled"] = t =>
            new(t.MenuOfMemberBo, Told(Party(mai, bo)), () => t.Choose(mText.TEAMLEADER_SELECT[0]), s => s.moveMember(1)),
        ["a member who moved up gets the lead"] = t =>
            new(t.MenuOfMemberBo, Told(Party(mai, bo, an)), () => t.Choose(mText.TEAMLEADER_SELECT[1]), s => s.changeTeamLeader(1)),
        ["a member whose row has just moved up is not expelled"] = t =>
            new(t.PartyOfMaiAnAndBo, Told(Party(mai, bo)), () => t.ChooseFor("row 1", "menu", mText.TEAMLEADER_SELECT[0])),
        ["no other member is expelled for one who left"] = t =>
            new(t.MenuOfMemberBo, Told(Party(mai, an, (22, "Cy"))), () => t.Choose(mText.TEAMLEADER_SELECT[0])),
        ["a member who logged in again is expelled"] = t =>
            new(t.PartyOfMaiAnAndBo, Told(Party(mai, an, (22, "Bo"))) + (() => t.TapPerson("Bo", "menu")), () => t.Choose(mText.TEAMLEADER_SELECT[0]), s => s.moveMember(2)),
        ["a found party that moved is asked"] = t =>
            new(t.FoundAnAndBo, Told(FoundParties("Cy", "Bo", "An")), () => t.TapPerson("An", "accept"), s => s.pleaseInputParty("An")),

        // Requests
        ["a request behind one that expired is accepted"] = t =>
            new(t.InvitedByAnAndBo, t.FirstRequestExpires, () => t.TapPerson("Bo", "accept"), s => s.addPartyAccept(21)),
        ["a double click does not accept the request that moves up"] = t =>
            new(t.InvitedByAnAndBo, t.AcceptInFirstRow, t.AcceptInFirstRow),

        // Friends and enemies
        ["a friend who was sorted down is invited"] = t =>
            new(t.MenuOfFriendBo, Told(Friends("Bo", "Al", "An")), () => t.Choose(mText.PT), s => s.addParty("Bo")),
        ["a friend who was sorted down during the question is deleted"] = t =>
            new(t.AskedToDeleteBo, Told(Friends("Bo", "Al", "An")), () => t.press(mText.YES), s => s.removeFriend("Bo")),
        ["no other friend is deleted for one who is gone"] = t =>
            new(t.AskedToDeleteBo, Told(Friends("An", "Cy")), () => t.press(mText.YES)),
        ["an enemy is invited, whatever the friends are"] = t =>
            new(t.MenuOfEnemyBo, Told(Friends("Cy", "Di") + "|" + Enemies("Bo")), () => t.Choose(mText.PT), s => s.addParty("Bo")),
        ["an enemy is viewed, online or not"] = t =>
            new(t.MenuOfEnemyBo, () => { }, () => t.Choose(mText.CHAR_ORDER[PersonMenu.VIEW]), s => s.viewInfo("Bo", -1, false, 0)),

        // The arena
        ["a fighter who moved on the ladder is challenged"] = t =>
            new(t.MenuOfFighterBo, Told(Ladder("Bo", "Cy", "An")), () => t.Challenge("Bo"), s => s.requestRanked(1, "Bo")),
        ["the menu of a fighter ends with the ladder"] = t =>
            new(t.MenuOfFighterBo, Told(Ladder("An", "Cy")), () => Assert.Null(GameCanvas.menu)),
        ["a match that moved up is watched"] = t =>
            new(Told("64 02 05 'An' 'Bo' 09 'Cy' 'Di'"), Told("64 01 09 'Cy' 'Di'"), () => t.TapPerson("Cy"), s => s.requestMatchInfo(9)),

        // The clan
        ["a clan member who was sorted down is made an elder"] = t =>
            new(t.RanksForClanMemberBo, ClanOf("Al", "An", "Bo"), () => t.Choose(mText.CLANS[2]), s => s.changeClanType("Bo", ClanInfo.T_TRUONGLAO)),
        ["a clan member who moved up during the question is expelled"] = t =>
            new(t.AskedToExpelBo, ClanOf("Bo", "Cy"), () => t.press(mText.YES), s => s.moveOutClan("Bo")),
        ["no other clan member is expelled for one who left"] = t =>
            new(t.AskedToExpelBo, ClanOf("An", "Cy"), () => t.press(mText.YES)),
        ["a clan member is expelled while the list is fetched again since another member has left"] = t =>
            new(t.AskedToExpelBo, Told("E4 A3 0000000A"), () => t.press(mText.YES), s => s.moveOutClan("Bo")),
        ["a clan member who moved up during the question gets the clan"] = t =>
            new(t.AskedToMakeBoChief, ClanOf("Bo", "Cy"), () => t.press(mText.YES), s => s.changeClanType("Bo", ClanInfo.T_TOCTRUONG)),
        ["no other clan member gets the clan for one who left"] = t =>
            new(t.AskedToMakeBoChief, ClanOf("An", "Cy"), () => t.press(mText.YES)),
        ["a clan member whose row has just moved up does not get the clan"] = t =>
            new(() => ClanWire.Open(ClanInfo.T_TOCTRUONG, ClanPopupQor.TAB_MEMBERS, new("An"), new("Bo"), new("Cy")),
                ClanOf("An", "Cy"), () => t.ChooseFor("row 1", null, mText.NHUONG_TOC)),
        ["a clan member who was sorted down is invited to the party"] = t =>
            new(() => t.MenuOfClanMemberBo("choose"), ClanOf("Al", "An", "Bo"), () => t.Choose(mText.PT), s => s.addParty("Bo")),

        ["a clan member is invited to the party though only those online are listed"] = t =>
            new(t.ClanOnlineOfAnBoAndCy, () => { }, () => t.ChooseFor("row 1", "choose", mText.PT), s => s.addParty("Bo")),
        ["a clan member whose row has just moved up is not invited"] = t =>
            new(t.ClanOnlineOfAnBoAndCy, ClanOf("An", "Cy"), () => t.ChooseFor("row 1", "choose", mText.PT)),

        // Players on the map
        ["a player nearby who moved up is invited"] = t =>
            new(t.MenuOfNearAn, Told(Leaves(10)), () => t.Choose(mText.PT), s => s.addParty("An")),
        ["no other player is invited for one who left"] = t =>
            new(t.MenuOfNearAn, Told(Leaves(20)), () => t.Choose(mText.PT)),
        ["a player nearby whose row has just moved up is not invited"] = t =>
            new(t.NearLanAnAndBo, Told(Leaves(10)), () => t.ChooseFor("row 1", "menu", mText.PT)),
        ["a player nearby is invited at once though a player below the view has left"] = t =>
            new(t.NearACrowd, Told(Leaves(30)), () => t.ChooseFor("row 1", "menu", mText.PT), s => s.addParty("An")),
        ["a player in a scrolled list is invited at once though others further up have left"] = t =>
            new(() => t.PointInACrowdAt("Cy27"), Told(Leaves(20) + "|" + Leaves(23) + "|" + Joins(40, "Di")), t.InviteAtPointer, s => s.addParty("Cy27")),
        ["a player at the end of the list is invited at once though others further up have left"] = t =>
            new(() => t.PointInACrowdAt("Cy31"), Told(Leaves(20) + "|" + Leaves(23)), t.InviteAtPointer, s => s.addParty("Cy31")),
        ["a player is invited at once though the one in the next row has left"] = t =>
            new(() => t.PointInACrowdAt("Cy27"), Told(Leaves(26)), t.InviteAtPointer, s => s.addParty("Cy27")),
        ["no other player in a scrolled list is invited for one who left"] = t =>
            new(() => t.PointInACrowdAt("Cy27"), Told(Leaves(27)), t.InviteAtPointer),
        ["a player whose row has just moved half under the pointer is not viewed"] = t =>
            new(t.PointInACrowdScrolledByARowAndAHalf, Told(Leaves(10) + "|" + Leaves(20)), () => t.click(Input.Pointer)),
        ["a player becomes the target by the row's lower edge though the next one has left"] = t =>
            new(t.PointAtTheLowerEdgeOfCy27, Told(Leaves(28)), t.FocusAndChallengeAtPointer, s => s.testInvite(27)),
        ["a player on the map who moved up becomes the target"] = t =>
            new(ListOfLanAnAndBo, Told(Leaves(10)), () => t.FocusAndChallenge("An"), s => s.testInvite(20)),
    };

    /// <summary>
    /// Only the names go to the theory, as plain strings, and each run looks its case up again.
    /// </summary>
    public static TheoryData<string> Names => [.. cases.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void An_action_reaches_the_player_who_was_shown_in_the_row(string name)
    {
        // Binds the case to the instance of this run, so no window or session is shared through
        // the table.
        Case c = cases[name](this);
        c.See();
        c.Change();
        // Two frames are far fewer than REFRESHED, so rows that have just moved may still refuse a
        // click. The cases about a row that has just moved up depend on this short wait.
        frames(2);

        // Sent clears the log before each action, so the expected request, which runs first,
        // leaves nothing in the second result. Without a request the expected text comes from
        // doing nothing, and anything the action sends fails the case.
        Assert.Equal(Sent(() => c.Request?.Invoke(Service.gI())), Sent(c.Act));
    }

    [Fact]
    public void The_menu_in_each_list_names_the_player_that_it_is_about()
    {
        // MenuOfClanMemberBo has an optional parameter and so cannot be passed as an Action
        // itself, hence the lambda.
        foreach (Action open in new[] { MenuOfMemberBo, MenuOfFriendBo, MenuOfEnemyBo, MenuOfFighterBo, () => MenuOfClanMemberBo(), RanksForClanMemberBo, CallsToWarForClanMemberBo })
        {
            open();
            IEnumerable<string> written = MenuQor.gI().objBg.Find("objMenu").Children.OfType<UIText>().Select(text => text.Text);
            // The method's name is on both sides only so that a failure tells which menu it was.
            // The first text of the menu must be the person's name.
            Assert.Equal((open.Method.Name, "Bo"), (open.Method.Name, written.FirstOrDefault()));
            // Both the menu and the window below it are closed, so that the next list starts from
            // nothing.
            MenuQor.gI().closeM();
            GameCanvas.endPopup();
        }
    }

    /// <summary>
    /// Builds an action that runs later. The parts between "|" are received one after the other
    /// with no frame between them, so the window sees several changes at once.
    /// </summary>
    static Action Told(string messages) => () => Array.ForEach(messages.Split('|'), message => receive(message));

    void PartyOfMaiAnAndBo()
    {
        receive(Party(mai, an, bo));
        OpenSocial(TeamListPopupQor.TAB_PARTY);
        // The player has had time to aim at a row.
        frames(20);
    }

    // Chooses from the menu of the player who is in the row now, if it opens.
    void ChooseFor(string row, string button, string caption)
    {
        // Looks the row up by its name on the stage, such as "row 1", whoever is in it by now.
        // This is how a click lands on the person who moved up.
        DisplayObject place = GameCanvas.currentPop.objBg.Find(row);
        // Clicks on the spot, with no waiting for the row to settle.
        click(middle((UIObject)(button == null ? place : place.Find(button))));
        // A row that refuses the click opens no menu, and then nothing may be sent.
        if (GameCanvas.menu != null) Choose(caption);
    }

    /// <summary>
    /// Bo is at position 2, behind Mai and An, so there is room for him to move up.
    /// </summary>
    void MenuOfMemberBo()
    {
        PartyOfMaiAnAndBo();
        TapPerson("Bo", "menu");
    }

    /// <summary>
    /// No party is received before, so the tab can show the parties found. An is first here and
    /// last in the case's second answer, so an action by row would ask Cy.
    /// </summary>
    void FoundAnAndBo()
    {
        OpenSocial(TeamListPopupQor.TAB_PARTY);
        receive(FoundParties("An", "Bo"));
    }

    /// <summary>
    /// The order of arrival puts An in the first row and Bo behind him.
    /// </summary>
    void InvitedByAnAndBo()
    {
        receive(Invitation(20, "An"));
        receive(Invitation(21, "Bo"));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
    }

    void FirstRequestExpires()
    {
        // Only An's request is given a short time. The 60 frames let it run out and also give Bo's
        // row time to take a click in its new place.
        MapScr.listPartyInvite[0].timeRemove = 1;
        frames(60);
        Assert.Single(MapScr.listPartyInvite);
    }

    /// <summary>
    /// Takes whatever is in the first row. Used twice in a row, it accepts An and then hits the
    /// place to which Bo has moved, where the second click must do nothing.
    /// </summary>
    void AcceptInFirstRow() => tap((UIObject)Stage.Find("listYeuCau").Children[0].Find("accept"));

    void MenuOfFriendBo()
    {
        receive(Friends("An", "Bo"));
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        TapPerson("Bo", "menu");
    }

    /// <summary>
    /// Stops with the question open, so the list can change before the answer. The answer must
    /// still concern Bo: deleted if he is listed, nothing sent if he is gone.
    /// </summary>
    void AskedToDeleteBo()
    {
        MenuOfFriendBo();
        Choose(mText.delete);
    }

    /// <summary>
    /// The window opens first and the list arrives as its answer. Here the row itself opens the
    /// menu, not a button in it.
    /// </summary>
    void MenuOfEnemyBo()
    {
        MapScr.gI().doShowEnemy();
        receive(Enemies("An", "Bo"));
        TapPerson("Bo");
    }

    /// <summary>
    /// Returns an action too, so the new list arrives only in the case's second step.
    /// </summary>
    static Action ClanOf(params string[] names) => () => ClanWire.List([.. names.Select(name => new ClanWire.Member(name))]);

    void MenuOfClanMemberBo(string button = null)
    {
        ClanWire.Open(ClanInfo.T_TOCTRUONG, ClanPopupQor.TAB_MEMBERS, new("An"), new("Bo"));
        // The row's text holds the level as well, and RowOf compares whole texts, so "Bo" alone
        // would find nothing. Without a button the tap goes to the row, which opens another menu
        // than "choose".
        TapPerson($"Bo - {mText.level}: 1", button);
    }

    void ClanOnlineOfAnBoAndCy()
    {
        // Set before the window opens, so that the list is filtered from the start. Al is offline
        // and gets no row, so Bo is in row 1 although he is third in the data. An index into the
        // unfiltered list would give Al.
        ClanPopupQor.isViewClanMemOnline = true;
        ClanWire.Open(ClanInfo.T_TOCTRUONG, ClanPopupQor.TAB_MEMBERS, new("An"), new("Al", IsOnline: false), new("Bo"), new("Cy"));
        // The player has had time to aim at a row.
        frames(20);
    }

    void RanksForClanMemberBo()
    {
        MenuOfClanMemberBo();
        // Leads from the member's menu to a second one with the ranks, which must still know that
        // it is about Bo.
        Choose(mText.SET_TYPE_CLAN);
    }

    void CallsToWarForClanMemberBo()
    {
        const int WarMap = 98, War = 7;
        // The map is set before the menu opens, because Choose fails if the entry is not offered.
        LoadMapgame.mapID = WarMap;
        MenuOfClanMemberBo();
        Choose(mText.CLAN_MENU[War]);
    }

    void AskedToExpelBo()
    {
        MenuOfClanMemberBo();
        Choose(mText.FIRED_CLAN);
    }

    void AskedToMakeBoChief()
    {
        MenuOfClanMemberBo();
        Choose(mText.NHUONG_TOC);
        // Makes sure that the question is about Bo before the list changes, or a case that expects
        // no request could pass for the wrong reason.
        Assert.StartsWith("Bo", GameCanvas.msgdlg.text);
    }

    /// <summary>
    /// Lan is in row 0 and An in row 1, so An moves up when Lan leaves.
    /// </summary>
    void MenuOfNearAn()
    {
        NearLanAnAndBo();
        TapPerson("An", "menu");
    }

    void NearLanAnAndBo()
    {
        Told(Joins(20, "An") + "|" + Joins(21, "Bo"))();
        OpenSocial(TeamListPopupQor.TAB_NEAR);
        // The player has had time to aim at a row.
        frames(20);
    }

    void NearACrowd()
    {
        NearLanAnAndBo();
        // Adds ten people to the three already there, more than the view shows at once, so that
        // the list can be scrolled.
        for (int id = 22; id < 32; id++) receive(Joins(id, "Cy" + id));
        // Lets the new rows appear and become clickable, so that a click refused later is due to
        // the case's own change.
        frames(REFRESHED);
    }

    void PointInACrowdAt(string name)
    {
        NearACrowd();
        // The row must be in view before its middle is measured, as scrolling moves it on the
        // screen.
        Stage.Find("listNear").Parent.Get<ScrollView>().Reveal(RowOf(name));
        // The pointer stays at this point while the list changes, so the later click shows whether
        // the row stayed under it.
        Input.Pointer = middle((UIObject)RowOf(name).Find("menu"));
    }

    /// <summary>
    /// Does not look for the person again. If the right row is still under the pointer the menu
    /// opens, otherwise nothing is chosen.
    /// </summary>
    void InviteAtPointer()
    {
        click(Input.Pointer);
        if (GameCanvas.menu != null) Choose(mText.PT);
    }

    /// <summary>
    /// The ranks start at 2, so nobody here is the champion, and everybody can be challenged.
    /// </summary>
    static string Ladder(params string[] names) =>
        $"79 01 'Ladder' {names.Length:X2}" + string.Concat(names.Select((name, i) => Rung(name, i + 2, mText.canThachDau)));

    void MenuOfFighterBo()
    {
        receive(Ladder("An", "Bo"));
        TapPerson("Bo");
        // Proves that the menu was open, so that finding none later is the effect of the new
        // ladder.
        Assert.NotNull(GameCanvas.menu);
    }

    /// <summary>
    /// Opens the menu again, since a new ladder closes the one that was open.
    /// </summary>
    void Challenge(string name)
    {
        TapPerson(name);
        Choose(mText.thachDau);
    }

    static void ListOfLanAnAndBo()
    {
        // Lan is on the map from the start, so the list reads Lan, An, Bo and An has somebody
        // above him.
        Told(Joins(20, "An") + "|" + Joins(21, "Bo"))();
        ListCharInMapPopupQor.gI().doShowCharInMap();
    }

    void PointInACrowdScrolledByARowAndAHalf()
    {
        NearACrowd();
        // The distance between two rows. It is positive because a higher row has the greater Y.
        float pitch = middle(RowOf("An")).Y - middle(RowOf("Bo")).Y;
        // One and a half rows are scrolled away, but the case removes two rows above. The offset
        // can give back only 1.5 of them, so the list still moves up by half a row.
        Stage.Find("listNear").Parent.Get<ScrollView>().Offset = new(0, 1.5f * pitch);
        // A quarter of a row below Cy24's middle. After the move by half a row that point lies
        // over Cy25, so the click must not open anybody's details.
        Input.Pointer = middle(RowOf("Cy24")) - new Vector2(0, pitch / 4);
    }

    void PointAtTheLowerEdgeOfCy27()
    {
        // These people join before the window opens, so that Cy28 follows Cy27 directly and can
        // leave from the next row.
        for (int id = 22; id < 32; id++) receive(Joins(id, "Cy" + id));
        ListOfLanAnAndBo();
        UIObject row = RowOf("Cy27");
        row.Parent.Parent.Get<ScrollView>().Centre(row);
        Clip area = row.ScreenRect;
        // ScreenRect counts from the top and the pointer from the bottom. With a screen of 600, a
        // row at 100 and a height of 40, the lower edge is at 460 and the pointer at 462, just
        // inside the row.
        Input.Pointer = new(area.X + area.Width / 2, Engine.Screen.Height - area.Y - area.Height + 2);
        frames(REFRESHED);
    }

    void FocusAndChallengeAtPointer()
    {
        frames(REFRESHED);
        click(Input.Pointer);
        // Choosing a target is a matter of the client, so this request turns the chosen person
        // into bytes that can be compared. With no target it sends 0, which differs from the
        // expected 27 and fails with a clear comparison.
        Service.gI().testInvite(Me.charFocus?.charID ?? 0);
    }

    void FocusAndChallenge(string name)
    {
        frames(REFRESHED);
        // Runs the row's action directly, as only the person behind the row matters here and not
        // the pointer.
        RowOf(name).Get<ImageClickButton>().action.performAction();
        Service.gI().testInvite(Me.charFocus.charID);
    }
}
