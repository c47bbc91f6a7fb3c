/*
 * Checks that guidance and auto-play hold still during battles, watched matches and duels, and how
 * each of them goes on afterwards. A test starts a leader with StartGuidance, lets the server
 * change the hero's situation, usually through line.Push, and uses Stay to show that the hero is
 * not led away. It then ends the event and waits for the goal. Me is the hero as the client knows
 * him and Own the same hero on the server, so a change to Own reaches Me only through messages and
 * later frames.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Battles, matches and duels that interrupt guidance. The practice world has no battlefield:
// it is the meadow under another number.
public sealed class MatchTests : SteppedGame
{
    const int Town = 1, Meadow = 2, Lake = 3, Battlefield = 99, Arena = 91, Middle = 600, Floor = 384, TravelCharm = 35, Strange = 0;

    public MatchTests()
    {
        arrive("Mai");
        command("/level 40");
        // Removes the items that would shorten the way.
        Array.Clear(Me.listItemBag);
        Array.Clear(Own.Self.Bag);
    }

    /// <summary>
    /// Looked up at each use. Single also fails the test if there is not exactly one player on the
    /// server.
    /// </summary>
    Player Own => server.Game.Players.Single();

    // The side quest starts in the town, and auto-play resumes at the lake.
    void StartGuidance(string leader)
    {
        travel(leader == "auto-play" ? Lake : Meadow);
        switch (leader)
        {
            case "a quest": Map.clickTask(MapScr.SIDE_ROW, null); break;
            case "the world map": setOut(Town); break;
            default: pressAutoPlay(); break;
        }
    }

    /// <summary>
    /// Auto-play returns to where it was started, while the other leaders head for the town.
    /// </summary>
    int GoalOf(string leader) => leader == "auto-play" ? Lake : Town;

    // The hero's side is sent after the arrival.
    void EnterBattle(int kind, string enemy = "player")
    {
        // The client finds saved map data by map number, so the meadow's data is stored again
        // under the battlefield's.
        RmsQor.saveRMS("saveDataMap" + Battlefield, RmsQor.loadRMS("saveDataMap" + Meadow));
        line.Push(() =>
        {
            GameMap like = server.Game.World.Maps[Meadow];
            Own.GoTo(new GameMap
            {
                Id = Battlefield, Kind = kind, Name = like.Name, Width = like.Width, Height = like.Height, TileIds = like.TileIds, Top = like.Top,
                Start = new(Middle, Floor), Exits = like.Exits, StandCells = like.StandCells, Facts = like.Facts, Paths = like.Paths,
                Monsters = enemy == "monster" ? [new(Strange, 1, new(Middle + 100, Floor), 0, 0)] : [],
            });
            // Must follow GoTo, because Take tells the room in which the hero then is.
            Take(Person.FirstSide);
            if (enemy == "monster") return;
            // The rival stands 100 to the right of the hero's start, on the same floor and on the
            // other side.
            Actor rival = new(server.Game, new(new(Middle + 100, Floor), 1, 1, 60, Person.SecondSide, "Foe"));
            Own.Room.Join(rival);
        });
        until(() => isOnMap(Battlefield), "the battlefield");
    }

    /// <summary>
    /// Setting PkMode changes only the server's state. The message to the room is what lets the
    /// client know.
    /// </summary>
    void Take(int side)
    {
        Own.PkMode = side;
        Own.Room.Tell(StateCommand.PkModeChanged, w => w.Int(Own.Id).Byte(side));
    }

    /// <summary>
    /// Only queues the return, so callers have to wait for the arrival themselves.
    /// </summary>
    void ComeHome(int map) => line.Push(() =>
    {
        Own.GoTo(server.Game.World.Maps[map]);
        Take(Person.Peaceful);
    });

    /// <summary>
    /// Checks after every frame, so that even a short absence is caught, and reports when it
    /// happened.
    /// </summary>
    void Stay(int map, int seconds)
    {
        for (int i = 0; i < seconds * FRAMES_A_SECOND; i++)
        {
            frames();
            Assert.True(isOnMap(map), $"led away after {i} frames");
        }
    }

    [Theory]
    [InlineData("a quest", LoadMapgame.M_BATTLE)]
    [InlineData("the world map", LoadMapgame.M_BATTLE)]
    [InlineData("auto-play", LoadMapgame.M_BATTLE)]
    [InlineData("a quest", LoadMapgame.M_NORMAL)]
    [InlineData("auto-play", LoadMapgame.M_NORMAL)]
    public void Guidance_waits_for_the_end_of_a_battle_and_then_resumes(string leader, int kind)
    {
        StartGuidance(leader);
        // With this item in the bag, guidance has another way to leave than the exits, and still
        // may not use it.
        command($"/item {TravelCharm}");
        EnterBattle(kind);
        Stay(Battlefield, 40);

        ComeHome(Meadow);
        until(() => isOnMap(Meadow), "the way home");
        within(60, () => isOnMap(GoalOf(leader)), "the goal");
    }

    // The kind of monster that auto-play hunted before is not there.
    [Theory]
    [InlineData("player", false, false)]
    [InlineData("player", false, true)]
    [InlineData("player", true, false)]
    [InlineData("monster", false, false)]
    public void Auto_play_fights_in_battles_and_can_be_switched_there(string enemy, bool isOnWayBack, bool isSwitched)
    {
        StartGuidance("auto-play");
        // Fixes the hunt on a kind found at the lake, so that in the battle auto-play has to
        // choose another target.
        AutomaticPopupQor.idTemplateMobAutoFire = (short)MapScr.listMob[0].templateId;
        if (isOnWayBack)
        {
            command("/die");
            until(() => isOnMap(Town) && Me.isFindPath, "the way back");
        }
        EnterBattle(LoadMapgame.M_BATTLE, enemy);
        if (isSwitched)
        {
            pressAutoPlay();
            Assert.False(AutomaticPopupQor.isAuto);
            pressAutoPlay();
        }
        Person rival = Own.Room.Locals.FirstOrDefault();
        Monster monster = Own.Room.Monsters.FirstOrDefault();
        // One of the two is null, depending on the enemy. A comparison with null is false, so only
        // the enemy that is present can end the wait.
        within(20, () => rival?.Self.Hp < rival?.MaxHp || monster?.Hp < monster?.MaxHp, "an attack");
        // Switching off and on inside the battle leaves no ground to return to, while an
        // uninterrupted auto-play keeps the one from before.
        Assert.Equal(isSwitched, MapScr.ground == null);
    }

    [Fact]
    public void The_dead_of_a_battle_wait_there_for_the_way_back()
    {
        StartGuidance("auto-play");
        EnterBattle(LoadMapgame.M_BATTLE);
        command("/die");
        Stay(Battlefield, 40);
        // Nothing may revive the hero while the battle lasts, as that could take him away from it.
        Assert.False(Me.isAlive);

        // Leaving the side ends the battle for the client. Only then may auto-play revive the hero
        // and lead him to the lake.
        line.Push(() => Take(Person.Peaceful));
        within(60, () => Me.isAlive && isOnMap(Lake), "where auto-play began");
    }

    // The hero watches from below, and the server starts no return.
    [Fact]
    public void Watching_a_match_pauses_guidance_until_its_row_is_clicked()
    {
        StartGuidance("a quest");
        command($"/item {TravelCharm}");
        Service.gI().doThachDau(1);
        until(() => MapScr.isShowList, "the matches");
        tap((UIObject)Stage.Find("row 0"));
        until(() => isOnMap(Arena), "the arena");
        Stay(Arena, 40);

        // The click is what starts guidance again. Without it the hero would go on watching.
        Map.clickTask(MapScr.SIDE_ROW, null);
        within(60, () => isOnMap(Town), "the town");
    }

    // Duels are fought anywhere.
    [Fact]
    public void Watching_a_duel_pauses_auto_play_until_a_restart()
    {
        StartGuidance("auto-play");
        frames(10 * FRAMES_A_SECOND);
        Service.gI().requestMatchInfo(100);
        line.Push(() => Own.GoNear(Own.Room, Middle, Floor));
        within(5, () => Me.statusM == Char.S_STAND, "the floor beside the duel");
        // Taken once the hero stands, since the later comparison is exact and a remaining fall or
        // step would spoil it.
        float place = Me.x;
        frames(40 * FRAMES_A_SECOND);
        Assert.Equal((place, false), (Me.x, AutomaticPopupQor.isAuto));

        pressAutoPlay();
        pressAutoPlay();
        within(20, () => Me.x != place, "the hunt");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_seat_does_not_stop_guidance(bool isInExit)
    {
        StartGuidance("a quest");
        if (isInExit)
        {
            travel(Lake);
            until(() => Char.isAtExit, "the exit");
        }
        // No move by the server follows here, unlike in the duel above, so the request must not
        // leave guidance waiting.
        Service.gI().requestMatchInfo(100);
        within(60, () => isOnMap(Town), "the town");
    }

    [Fact]
    public void Guidance_resumes_after_a_duel()
    {
        StartGuidance("a quest");
        until(() => Me.isFindPath, "the way");
        Service.gI().doThachDau(0);
        until(() => MapScr.isShowRankedList, "the ladder");
        int place = MapScr.vList.FindIndex(row => row.name == "Mai");
        // Challenges the row just above the hero's own, so the hero must not be first on the
        // ladder.
        Service.gI().requestRanked(1, MapScr.vList[place - 1].name);
        // The ladder is closed so that the duel, and not an open window, is what holds guidance
        // back.
        GameCanvas.endPopup();
        until(() => Me.testCharId != Char.NO_CHAR, "the duel");
        Char rival = MapScr.getCharInMap(Me.testCharId);
        // The two start between two and six tiles apart, on either side.
        Assert.InRange(Math.Abs(rival.x - Me.x), 2 * LoadMapgame.size, 6 * LoadMapgame.size);
        Stay(Meadow, 40);

        line.Push(() => Own.EndQuarrels());
        within(60, () => isOnMap(Town), "the town");
    }

    [Fact]
    public void Auto_play_gives_no_notices_while_a_match_is_awaited()
    {
        const int Waiting = 14;
        StartGuidance("auto-play");
        EnterBattle(LoadMapgame.M_BATTLE);
        line.Push(() => Take(Person.Peaceful));
        command($"/effect {Waiting} 20");
        // Removes notices from before, so that only those given during the wait can fail the test.
        InfoMeObj.clear();
        for (int i = 0; i < 15 * FRAMES_A_SECOND; i++)
        {
            frames();
            // Looks in every frame, because a notice may be gone again by the end.
            Assert.Null(shown(mText.chuaToiGioThiDau));
        }
        Assert.Equal((true, Battlefield), (AutomaticPopupQor.isAuto, LoadMapgame.mapID));
    }
}
