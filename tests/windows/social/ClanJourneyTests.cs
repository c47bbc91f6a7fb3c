/*
 * Takes a hero through whole clan stories on the practice server: joining, leaving, founding,
 * promoting, buying and expelling. The helpers work the client's own window and dialogs, and the
 * results are read from Me, Char.clan and the characters on the map. Choose only lets frames pass,
 * whereas Answer and OpenWindow also exchange messages with the server. The steps of a test build
 * on each other, since silver, rank and membership carry over from one to the next.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// A single player on the practice server.
public sealed class ClanJourneyTests : SteppedGame
{
    static ClanPopupQor Window => ClanPopupQor.gI();

    /// <summary>
    /// The frames before the press let a freshly opened menu or dialog appear; those after it give
    /// the choice time to take effect.
    /// </summary>
    void Choose(string caption)
    {
        frames();
        press(caption);
        frames(2 * TURN);
    }

    void Answer(string typed)
    {
        GameCanvas.inputDlg.tfInput.setText(typed);
        GameCanvas.inputDlg.clickButton(1);
        exchange();
    }

    // Accepts a request, in a dialog or at the top edge.
    void Accept()
    {
        // The wait comes first because the kind of request is only known once it has arrived.
        pause();
        Choose(GameCanvas.requestAsked != null ? mText.YES : mText.dongY);
    }

    void OpenWindow()
    {
        Map.doClan();
        exchange();
    }

    [Fact]
    public void A_hero_can_join_and_leave_a_clan_and_lead_an_own_one()
    {
        arrive("Founder");
        // This object is kept for the whole test; the later checks on it show that the client
        // updates the character already on the map.
        Char mai = MapScr.listCharInMap.Single(c => c.name == "Tiểu Mai");
        Assert.Equal("Gió Núi", MapScr.listCharInMap.Single(c => c.name == "Bách Kiếm").cClanName);

        command("/clan");
        Accept();
        OpenWindow();
        Assert.Equal(("Gió Núi", 6, 3), (Me.cClanName, Char.clan.total, Window.grid[0].item.quantity));
        tap(Window.tabs[ClanPopupQor.TAB_MEMBERS]);
        exchange();
        Window.clickItemThanhVien("Founder");
        Choose(mText.CLAN_MENU[1]);
        Choose(mText.YES);
        // Leaving empties the clan's name. The 19,000 silver is the starting point for the sum
        // below.
        Assert.Equal(("", 19_000), (Me.cClanName, Me.xu));

        tap(Window.tabs[ClanPopupQor.TAB_INFO]);
        Choose(mText.CREATE);
        Answer("Mây Trắng");
        Assert.NotNull(shown("Mây Trắng"));
        Choose(mText.CLAN_MENU[3]);
        Answer("10000");
        Choose(mText.CLANS[0]);
        Choose(mText.CLAN_MENU[5]);
        Choose(mText.YES);
        // Of the 19,000 silver, 10,000 was paid into the clan, which leaves 9,000; founding the
        // clan and raising its level must therefore cost the hero no silver of his own.
        Assert.Equal((2, 20_000, 9000), (Char.clan.level, Char.clan.coin, Me.xu));

        command("/joinclan");
        Accept();
        Window.clickItemThanhVien(mai.name);
        Choose(mText.SET_TYPE_CLAN);
        Choose(mText.CLANS[1]);
        Assert.Equal(("Mây Trắng", ClanInfo.T_TOCPHO), (mai.cClanName, mai.ctypeClan));

        Window.close();
        Map.openPopup(ItemGame.U_CLANSHOP);
        exchange();
        Service.gI().buyItem(ItemGame.U_CLANSHOP, 0, 1);
        exchange();
        Assert.Null(GameCanvas.currentDlg);
        OpenWindow();
        tap(Window.grid[0].obj);
        Choose(mText.YES);
        // Using the bought item empties its slot and changes the clan's counters.
        Assert.Equal((null, 3, 0), (Window.grid[0].item, Char.clan.openDun, Char.clan.useCard));

        Window.clickItemThanhVien(mai.name);
        Choose(mText.FIRED_CLAN);
        Choose(mText.YES);
        Assert.Equal(("", "Founder"), (mai.cClanName, ClanPopupQor.listClan.Single().name));
    }

    [Theory, InlineData(mText.L_VN), InlineData(mText.L_EN), InlineData(mText.L_TH)]
    public void The_clan_window_tells_how_to_join_a_clan(sbyte language)
    {
        const int PARTY = 4;
        arrive("Mai", language: language);
        OpenWindow();
        // The lines are joined with spaces, so a caption broken between two of them at a space is
        // still found.
        string advice = string.Join(' ', Stage.Find("listClan").Children.OfType<UIText>().Select(line => line.Text));
        Assert.All([mText.MENU_TOP[PARTY], mText.NAME_TAB_TEAM[TeamListPopupQor.TAB_NEAR], mText.CHAR_ORDER[PersonMenu.ASK_CLAN]], caption => Assert.Contains(caption, advice));
        strike(Key.Escape);

        // Follows the very path the advice describes, to prove that it leads into a clan.
        Map.doShowTeam();
        TeamListPopupQor.gI().clickTab(TeamListPopupQor.TAB_NEAR);
        exchange();
        // Uses the index on the map as the row's number, so both lists must have the same order.
        int chief = MapScr.listCharInMap.FindIndex(c => c.ctypeClan == ClanInfo.T_TOCTRUONG);
        tap((UIObject)Stage.Find($"row {chief}").Find("menu"));
        Choose(mText.CHAR_ORDER[PersonMenu.ASK_CLAN]);
        Assert.Equal("Gió Núi", Me.cClanName);
    }

    // The request names no level.
    [Fact]
    public void A_repeated_request_raises_the_clan_by_one_level()
    {
        arrive("Officer");
        command("/clan");
        Accept();
        command("/clanrank 3");
        command("/clanlevel 5");
        // Set directly on the server, before the window asks for the clan's particulars.
        server.Game.Clans.Of(server.Game.Players.Single()).Exp = 5000;
        OpenWindow();
        int before = Char.clan.level;

        // Holds back the traffic so that the second attempt is made before the first is answered.
        line.IsHeld = true;
        for (int i = 0; i < 2; i++)
        {
            tap((UIObject)shown(mText.CLANS[1]).Parent);
            frames(20);
            // On the second pass the client may no longer offer the button, which is fine too.
            // Whether one or two requests go out, the level must rise once, say from 5 to 6 and
            // not to 7.
            if (shown(mText.CLAN_MENU[5]) == null) continue;
            press(mText.CLAN_MENU[5]);
            frames(2);
            press(mText.YES);
        }
        line.IsHeld = false;
        // Two requests may be waiting, hence two exchanges before the level is read.
        exchange();
        exchange();
        Assert.Equal((before + 1, null), (Char.clan.level, GameCanvas.currentDlg));
    }
}
