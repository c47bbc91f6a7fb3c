/*
 * Plays the challenge, ranking and spectator features as a logged-in player and checks the result
 * on both the client and the practice server. The constructor logs Mai in before each test, so the
 * tests begin with one player on the server. Client state is read from statics such as MapScr and
 * GameCanvas, server state from server.Game, and a step that needs the other side waits with
 * until, within or exchange. Lists opened by OpenList fill MapScr.vList, which Own and
 * ChallengeNext then read.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Rankings, challenges and links against the practice server.
public class ArenaTests : SteppedGame
{
    const int Guard = 33;

    public ArenaTests() => arrive("Mai", language: mText.L_EN);

    /// <summary>
    /// Looked up again on each use, because a reopened list may hold new rows. It throws unless
    /// exactly one row is named Mai.
    /// </summary>
    static GList Own => MapScr.vList.Single(row => row.name == "Mai");

    void OpenList(int entry)
    {
        Map.clickTypeSubMenu(MapScr.SUB_CHALLENGE);
        press(mText.THACH_DAU[entry]);
        until(() => GameCanvas.currentPop != null, "the list");
    }

    /// <summary>
    /// Needs the open list of challenges, with the player below the first row: the opponent is the
    /// row just above, so from index 5 it presses the button in "row 4". It returns once the server
    /// has paired the two and the list has closed.
    /// </summary>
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
    public void Only_a_won_challenge_raises_the_players_rank()
    {
        Player player = server.Game.Players.Single();
        OpenList(0);
        int rank = Own.ranked;
        ChallengeNext();
        // Leaves the map with the duel unwon; the reopened list must still show the old rank.
        travel(10);
        OpenList(0);
        Assert.Equal(rank, Own.ranked);

        ChallengeNext();
        // Kept in a variable because its Id is needed after the fight, when the duel may already
        // be over.
        Person standIn = player.DuelWith;
        // With one point of health left, a single plain attack is meant to decide the duel.
        // Winning lowers the number by one, for example from 8 to 7.
        standIn.Self.Hp = 1;
        player.Attack(Person.PlainAttack, [], [standIn.Id]);
        until(() => MapScr.getCharInMap(standIn.Id) == null, "the double to leave");
        OpenList(0);
        Assert.Equal(rank - 1, Own.ranked);
    }

    [Fact]
    public void Rankings_open_matches_can_be_watched_and_a_link_pays_once()
    {
        // Puts Mai at the head of the level table, so the first row can be checked by name and
        // level.
        command("/level 60");
        tap((UIObject)Stage.Find("objBXH"));
        press(mText.TAB_TOP[TopPopupQor.T_LEVEL].ToUpperInvariant());
        exchange();
        Assert.Equal(("Mai", 60), (TopPopupQor.gI().list[0].name, TopPopupQor.gI().list[0].level));
        press(mText.TAB_TOP[TopPopupQor.T_GIATOC].ToUpperInvariant());
        exchange();
        // Both sides are sorted by the chief's name, so this checks which clans are listed and not
        // their order.
        Assert.Equal(server.Game.Clans.All.Select(clan => clan.Chief.Name).Order(), TopPopupQor.gI().list.Select(clan => clan.mainName).Order());
        strike(Key.Escape);

        OpenList(2);
        Assert.NotNull(Stage.Find("row 3"));
        strike(Key.Escape);

        OpenList(1);
        // The name is read before the tap, while the list of matches is still there to read.
        string fighter = MapScr.vList[0].name1;
        tap((UIObject)Stage.Find("row 0"));
        until(() => isOnMap(Arena.Map), "the arena");
        Assert.Null(GameCanvas.currentPop);
        // The fighter may not have appeared yet; Find then gives null, the pattern fails and the
        // wait goes on.
        until(() => MapScr.listCharInMap.Find(person => person.name == fighter) is { } hit && hit.getHP() < hit.maxHP, "a hit");

        NpcTemplate guard = server.Game.World.Npcs[Guard];
        // Runs the entries of the guard's submenus directly on the server; outer entries without a
        // submenu add nothing. Each must open a table with at least a second row, and Escape
        // clears it so that the next check can't see the old one.
        foreach (NpcMenuEntry entry in guard.Menu.SelectMany(outer => outer.Sub ?? []))
        {
            NpcActions.Run(server.Game.Players.Single(), guard, entry.Do);
            pause();
            Assert.NotNull(Stage.Find("TopPopup").Find("row 1"));
            strike(Key.Escape);
        }

        long silver = Me.xu;
        tap((UIObject)Stage.Find("objNews"));
        exchange();
        // Follows the same link twice. Two pages must open but only one reward may arrive: with
        // 1000 silver before, the result is 6000, not 11000.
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
    public void A_ranking_sent_before_a_map_change_can_be_read_after_it()
    {
        Player own = server.Game.Players.Single();
        // The table and the change of map leave the server in one action, in this order, so the
        // table reaches the client just before it has to load another map.
        line.Push(() =>
        {
            Rankings.ShowTournament(own, isEntrants: false);
            own.GoTo(server.Game.World.Maps[10]);
        });
        until(() => isOnMap(10), "the other town");
        until(() => GameCanvas.currentPop is TopPopupQor, "the table");
        // The table has to outlast the arrival, and once closed it must not come back during the
        // following 200 frames.
        frames(50);
        Assert.NotNull(Stage.Find("TopPopup").Find("row 1"));
        strike(Key.Escape);
        frames(200);
        Assert.Null(GameCanvas.currentPop);
    }

    Player Hero => server.Game.Players.Single();

    void Wager()
    {
        command("/wager 5000");
        press(mText.YES);
        until(() => Me.testCharId != Char.NO_CHAR, "the duel");
    }

    // The player looks into the bag while waiting for an answer.
    [Fact]
    public void The_hero_can_attack_as_soon_as_the_duel_begins()
    {
        Service.gI().chat("/join Lan");
        until(() => MapScr.listCharInMap.Exists(person => person.name == "Lan"), "Lan");
        // Relies on the newest arrival being last among the room's locals.
        Person lan = Hero.Room.Locals.Last();
        Map.doHanhTrang();
        // The duel is started from the server's side while the bag is open, so the key pressed
        // next shows whether the open bag holds up the first attack.
        line.Push(() => lan.StartDuel(Hero));
        until(() => Me.testCharId == lan.Id, "the beginning of the duel");
        strike(Key.Return);
        within(3, () => lan.Self.Hp < lan.MaxHp, "a hit");
    }

    [Fact]
    public void A_beaten_opponent_begins_the_next_duel_at_full_health()
    {
        // The same opponent is used in both rounds. The first leaves it at 1 health or less, so
        // the check at the start of the second fails unless the health is restored on the server
        // and shown on the client.
        Person rival = Hero.Room.Locals.Last();
        for (int round = 0; round < 2; round++)
        {
            Wager();
            Assert.Equal((rival.MaxHp, rival.MaxHp), (rival.Self.Hp, MapScr.getCharInMap(rival.Id).getHP()));
            line.Push(() =>
            {
                // Repeats the attack until the server has ended the duel, so the round doesn't
                // depend on the first blow being enough.
                rival.Self.Hp = 1;
                while (Hero.DuelWith == rival) Hero.Attack(Person.PlainAttack, [], [rival.Id]);
            });
            until(() => Me.testCharId == Char.NO_CHAR, "the end");
        }
    }

    // The player changes to the next match while watching one.
    [Fact]
    public void A_spectator_sees_pair_after_pair_and_can_change_the_match()
    {
        OpenList(1);
        tap((UIObject)Stage.Find("row 0"));
        until(() => isOnMap(Arena.Map), "the arena");
        HashSet<string> fighters = [];
        // Each poll adds the names of those now fighting. A set counts a returning fighter once,
        // so six names stand for three different pairs.
        within(240, () =>
        {
            fighters.UnionWith(Hero.Room.People.Where(person => person.DuelWith != null).Select(person => person.Name));
            return fighters.Count >= 6;
        }, "three pairs");

        // Noted before the list is opened, to compare with its first row, which must be the match
        // being watched. Sorting makes the sides of the two fighters irrelevant.
        string[] fighting = [.. Hero.Room.People.Where(person => person.DuelWith != null).Select(person => person.Name)];
        Map.doButIcon(MapScr.BUT_ACTIVITIES);
        press(mText.SUB_ICON[MapScr.SUB_PEACE][0]);
        press(mText.THACH_DAU[1]);
        until(() => MapScr.isShowList, "the matches");
        Assert.Equal(fighting.Order(), new[] { MapScr.vList[0].name1, MapScr.vList[0].name2 }.Order());
        // The next match is on the same map, so only a different zone proves that the player has
        // moved.
        int zone = Hero.Room.Zone;
        tap((UIObject)Stage.Find("row 1"));
        until(() => Hero.Room.Zone != zone && isOnMap(Arena.Map), "another zone");
    }

    [Fact]
    public void In_the_arena_a_notice_tells_where_to_challenge_a_player()
    {
        travel(Arena.Map);
        Service.gI().chat("/join Lan");
        until(() => MapScr.listCharInMap.Exists(person => person.name == "Lan"), "Lan");
        Char lan = MapScr.listCharInMap.Find(person => person.name == "Lan");
        // Removes earlier notices, so that the one found below must come from this key press.
        InfoMeObj.clear();
        Me.aimAt(lan);
        strike(Key.Return);
        Assert.NotNull(shown(mText.khongMoiTrongVoDai));
        Assert.Null(GameCanvas.menu);
    }
}
