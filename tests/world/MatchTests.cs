using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Whoever is called to a battle, a match or a duel while something leads him. The practice world has no battlefield:
// it is the meadow under another number.
public sealed class MatchTests : SteppedGame
{
    const int Town = 1, Meadow = 2, Lake = 3, Battlefield = 99, Arena = 91, Middle = 600, Floor = 384, TravelCharm = 35, Strange = 0;

    public MatchTests()
    {
        arrive("Mai");
        command("/level 40");
        // He sets out on foot.
        Array.Clear(Me.listItemBag);
        Array.Clear(Own.Self.Bag);
    }

    Player Own => server.Game.Players.Single();

    // The side quest is to be had in the town, and auto-play is to go on at the lake.
    void BeLedBy(string leader)
    {
        travel(leader == "auto-play" ? Lake : Meadow);
        switch (leader)
        {
            case "a quest": Map.clickTask(MapScr.SIDE_ROW, null); break;
            case "the world map":
                MapPopupQor.gI().init(null, null, false);
                MapPopupQor.gI().findMapNearestPoint(WorldPlaces.POS_MAP[Town].x, WorldPlaces.POS_MAP[Town].y);
                MapPopupQor.gI().clickButton(MapPopupQor.GO);
                break;
            default: pressAutoPlay(); break;
        }
    }

    int GoalOf(string leader) => leader == "auto-play" ? Lake : Town;

    // His side is told after he has come.
    void EnterBattle(int kind, string enemy = "foe")
    {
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
            Take(Person.FirstSide);
            if (enemy == "monster") return;
            Actor foe = new(server.Game, new(new(Middle + 100, Floor), 1, 1, 60, Person.SecondSide, "Foe"));
            Own.Room.Join(foe);
        });
        until(() => isOnMap(Battlefield), "the battlefield");
    }

    void Take(int stance)
    {
        Own.Stance = stance;
        Own.Room.Tell(StateCommand.StanceChanged, w => w.Int(Own.Id).Byte(stance));
    }

    void ComeHome(int map) => line.Push(() =>
    {
        Own.GoTo(server.Game.World.Maps[map]);
        Take(Person.Peaceful);
    });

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
    public void Whoever_is_brought_into_a_battle_stays_until_he_is_brought_home_and_is_then_led_on(string leader, int kind)
    {
        BeLedBy(leader);
        command($"/item {TravelCharm}");
        EnterBattle(kind);
        Stay(Battlefield, 40);

        ComeHome(Meadow);
        until(() => isOnMap(Meadow), "the way home");
        within(60, () => isOnMap(GoalOf(leader)), "where he was led before");
    }

    // The kind of monster that he hunted before is not there.
    [Theory]
    [InlineData("foe", false, false)]
    [InlineData("foe", false, true)]
    [InlineData("foe", true, false)]
    [InlineData("monster", false, false)]
    public void Auto_play_fights_in_a_battle_to_which_he_is_brought_and_can_be_switched_there(string enemy, bool isOnWayBack, bool isSwitched)
    {
        BeLedBy("auto-play");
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
        Person foe = Own.Room.Locals.FirstOrDefault();
        Monster monster = Own.Room.Monsters.FirstOrDefault();
        within(20, () => foe?.Self.Hp < foe?.MaxHp || monster?.Hp < monster?.MaxHp, "a blow");
        Assert.Equal(isSwitched, MapScr.ground == null);
    }

    [Fact]
    public void The_dead_of_a_battle_wait_there_to_be_brought_back()
    {
        BeLedBy("auto-play");
        EnterBattle(LoadMapgame.M_BATTLE);
        command("/die");
        Stay(Battlefield, 40);
        Assert.False(Me.isAlive);

        line.Push(() => Take(Person.Peaceful));
        within(60, () => Me.isAlive && isOnMap(Lake), "where auto-play began");
    }

    // He looks on from below, and nobody brings him home.
    [Fact]
    public void Whoever_watches_a_match_does_so_until_he_clicks_his_row_again()
    {
        BeLedBy("a quest");
        command($"/item {TravelCharm}");
        Service.gI().doThachDau(1);
        until(() => MapScr.isShowList, "the matches");
        tap((UIObject)Stage.Find("row 0"));
        until(() => isOnMap(Arena), "the arena");
        Stay(Arena, 40);

        Map.clickTask(MapScr.SIDE_ROW, null);
        within(60, () => isOnMap(Town), "the town");
    }

    // Duels are fought anywhere.
    [Fact]
    public void Whoever_watches_a_duel_where_he_hunts_by_auto_play_looks_on_until_he_starts_it_again()
    {
        BeLedBy("auto-play");
        frames(10 * FRAMES_A_SECOND);
        Service.gI().requestMatchInfo(100);
        line.Push(() => Own.GoNear(Own.Room, Middle, Floor));
        within(5, () => Me.statusM == Char.S_STAND, "the floor beside the duel");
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
    public void Whoever_gets_no_seat_is_led_on_also_behind_the_exit_in_which_he_has_asked(bool isInExit)
    {
        BeLedBy("a quest");
        if (isInExit)
        {
            travel(Lake);
            until(() => Char.isAtExit, "the exit");
        }
        Service.gI().requestMatchInfo(100);
        within(60, () => isOnMap(Town), "the town");
    }

    [Fact]
    public void Whoever_fights_a_duel_on_his_way_is_led_on_when_it_is_over()
    {
        BeLedBy("a quest");
        until(() => Me.isFindPath, "the way");
        Service.gI().doThachDau(0);
        until(() => MapScr.isShowRankedList, "the ladder");
        int place = MapScr.vList.FindIndex(row => row.name == "Mai");
        Service.gI().requestRanked(1, MapScr.vList[place - 1].name);
        GameCanvas.endPopup();
        until(() => Me.testCharId != Char.NO_CHAR, "the duel");
        Char rival = MapScr.getCharInMap(Me.testCharId);
        Assert.InRange(Math.Abs(rival.x - Me.x), 2 * LoadMapgame.size, 6 * LoadMapgame.size);
        Stay(Meadow, 40);

        line.Push(() => Own.EndQuarrels());
        within(60, () => isOnMap(Town), "the town");
    }

    [Fact]
    public void Whoever_waits_for_his_match_waits_in_silence_also_by_auto_play()
    {
        const int Waiting = 14;
        BeLedBy("auto-play");
        EnterBattle(LoadMapgame.M_BATTLE);
        line.Push(() => Take(Person.Peaceful));
        command($"/effect {Waiting} 20");
        InfoMeObj.clear();
        for (int i = 0; i < 15 * FRAMES_A_SECOND; i++)
        {
            frames();
            Assert.Null(shown(mText.chuaToiGioThiDau));
        }
        Assert.Equal((true, Battlefield), (AutomaticPopupQor.isAuto, LoadMapgame.mapID));
    }
}
