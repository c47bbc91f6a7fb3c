using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Rankings, challenges and links against the practice server.
public class ArenaTests : SteppedGame
{
    const int Guard = 33;

    public ArenaTests() => arrive("Mai", language: mText.L_EN);

    static GList Own => MapScr.vList.Single(row => row.name == "Mai");

    void OpenList(int entry)
    {
        Map.clickTypeSubMenu(MapScr.SUB_CHALLENGE);
        press(mText.THACH_DAU[entry]);
        until(() => GameCanvas.currentPop != null, "the list");
    }

    void ChallengeNext()
    {
        UIObject row = (UIObject)Stage.Find("row " + (MapScr.vList.IndexOf(Own) - 1));
        row.Get<ImageClickButton>().press();
        press(mText.thachDau);
        until(() => server.Game.Players.Single().DuelWith != null, "the duel");
        exchange();
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void A_won_challenge_raises_the_player_and_one_that_he_leaves_does_not()
    {
        Player player = server.Game.Players.Single();
        OpenList(0);
        int rank = Own.ranked;
        ChallengeNext();
        travel(10);
        OpenList(0);
        Assert.Equal(rank, Own.ranked);

        ChallengeNext();
        Person standIn = player.DuelWith;
        standIn.Self.Hp = 1;
        player.Attack(Person.PlainAttack, [], [standIn.Id]);
        until(() => MapScr.getCharInMap(standIn.Id) == null, "the double to leave");
        OpenList(0);
        Assert.Equal(rank - 1, Own.ranked);
    }

    [Fact]
    public void Tables_come_by_their_tabs_a_match_can_be_watched_and_a_link_pays_once()
    {
        command("/level 60");
        tap((UIObject)Stage.Find("objBXH"));
        press(mText.TAB_TOP[TopPopupQor.T_LEVEL].ToUpperInvariant());
        exchange();
        Assert.Equal(("Mai", 60), (TopPopupQor.gI().list[0].name, TopPopupQor.gI().list[0].level));
        press(mText.TAB_TOP[TopPopupQor.T_GIATOC].ToUpperInvariant());
        exchange();
        Assert.Equal(server.Game.Clans.All.Select(clan => clan.Chief.Name).Order(), TopPopupQor.gI().list.Select(clan => clan.mainName).Order());
        strike(Key.Escape);

        OpenList(2);
        Assert.NotNull(Stage.Find("row 3"));
        strike(Key.Escape);

        OpenList(1);
        string fighter = MapScr.vList[0].name1;
        tap((UIObject)Stage.Find("row 0"));
        until(() => isOnMap(Arena.Map), "the arena");
        Assert.Null(GameCanvas.currentPop);
        until(() => MapScr.listCharInMap.Find(person => person.name == fighter) is { } hit && hit.getHP() < hit.maxHP, "a blow");

        NpcTemplate guard = server.Game.World.Npcs[Guard];
        foreach (NpcMenuEntry entry in guard.Menu.SelectMany(outer => outer.Sub ?? []))
        {
            NpcActions.Run(server.Game.Players.Single(), guard, entry.Do);
            exchange();
            Assert.NotNull(Stage.Find("TopPopup").Find("row 1"));
            strike(Key.Escape);
        }

        long silver = Me.xu;
        tap((UIObject)Stage.Find("objNews"));
        exchange();
        for (int time = 0; time < 2; time++)
        {
            tap((UIObject)Stage.Find("link 0").Children[^1]);
            exchange();
            GameCanvas.endDlg();
        }
        Assert.Equal((2, silver + 5000), (pages.Count, Me.xu));
        Assert.NotNull(Stage.Find("link 0").Find("received"));
    }

    [Fact]
    public void A_table_that_comes_just_before_the_way_home_can_be_read_there()
    {
        Player own = server.Game.Players.Single();
        line.Push(() =>
        {
            Rankings.ShowTournament(own, isEntrants: false);
            own.GoTo(server.Game.World.Maps[10]);
        });
        until(() => isOnMap(10), "the other town");
        until(() => GameCanvas.currentPop is TopPopupQor, "the table");
        frames(50);
        Assert.NotNull(Stage.Find("TopPopup").Find("row 1"));
        strike(Key.Escape);
        frames(200);
        Assert.Null(GameCanvas.currentPop);
    }
}
