namespace Kessar.Tests;

// A route that something else cuts short must not go on later, nor leave the hero blind.
public sealed class BrokenRouteTests : SteppedGame
{
    const int Town = 1, Field = 2, School = 72, FarSchool = 27;

    // Longer than any timer of a route but the quest's.
    const int AWhile = 750;

    public BrokenRouteTests()
    {
        arrive("Mai");
        // No item is to shorten the way.
        Array.Clear(Me.listItemBag);
        Array.Clear(server.Game.Players.Single().Self.Bag);
    }

    static MapPopupQor Journey => MapPopupQor.gI();

    void HuntInField()
    {
        travel(Field);
        pressAutoPlay();
    }

    // Until he has crossed one map and is on his way over the next.
    void StartWayBack()
    {
        HuntInField();
        travel(FarSchool);
        until(() => isOnMap(School) && Me.isFindPath, "the way back");
    }

    void Step()
    {
        GameCanvas.kHold[GameCanvas.RIGHT] = true;
        frames(2);
        GameCanvas.clearKeyHold();
    }

    void AssertStaysOn(int map)
    {
        frames(AWhile);
        Assert.Equal((map, false, false, true), (LoadMapgame.mapID, Me.isFindPath, AutomaticPopupQor.isAuto, Char.isFindFocus));
    }

    void AskGuide(short map, sbyte level = 1)
    {
        TanThuTemplate entry = TanThuPopupQor.listTanThu[0];
        (entry.mapId, entry.level) = (map, level);
        Map.doButIcon(MapScr.BUT_GUIDE);
        press(mText.thucHien);
    }

    [Fact]
    public void The_way_back_ends_with_a_step_a_journey_or_a_blow()
    {
        StartWayBack();
        Step();
        AssertStaysOn(School);

        StartWayBack();
        Map.doButIcon(MapScr.BUT_WORLD_MAP);
        Journey.findMapNearestPoint(WorldPlaces.POS_MAP[160].x, WorldPlaces.POS_MAP[160].y);
        Journey.clickButton(MapPopupQor.GO);
        until(() => isOnMap(160), "the journey's end");
        AssertStaysOn(160);

        StartWayBack();
        new MapScr.IActionButIcon(Map, MapScr.BUT_FIGHT).performAction();
        Assert.True(Char.isFindFocus);
    }

    [Fact]
    public void Whoever_cannot_be_led_back_from_where_he_is_sees_his_foes()
    {
        const int Arena = 111;
        HuntInField();
        travel(Arena);
        command("/monster");
        within(5, () => Me.monsterFocus != null, "a foe");
        frames(AWhile);
        Assert.Equal(Arena, LoadMapgame.mapID);
        travel(School);
        within(60, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "his ground");
    }

    [Fact]
    public void The_guide_takes_over_from_auto_play_and_gives_way_to_the_player()
    {
        HuntInField();
        AskGuide(FarSchool);
        within(120, () => isOnMap(FarSchool), "the guide's map");
        AssertStaysOn(FarSchool);

        AskGuide(Town);
        frames(10);
        Step();
        travel(Field);
        AssertStaysOn(Field);
    }

    [Fact]
    public void Whoever_cannot_be_led_is_told_once_and_stays()
    {
        const int Arena = 91;
        HuntInField();
        AskGuide(Arena);
        AssertEndsHere();

        // Carried off the road while he is on his way.
        Map.doButIcon(MapScr.BUT_WORLD_MAP);
        Journey.findMapNearestPoint(WorldPlaces.POS_MAP[FarSchool].x, WorldPlaces.POS_MAP[FarSchool].y);
        Journey.clickButton(MapPopupQor.GO);
        LoadMapgame.vLink.Clear();
        Me.stopFindPath();
        AssertEndsHere();
    }

    [Fact]
    public void Whoever_is_taken_where_no_road_begins_hunts_on_once_he_is_back()
    {
        HuntInField();
        travel(School);
        LoadMapgame.vLink.Clear();
        frames(AWhile);
        Assert.Equal((School, Lead.WayBack), (LoadMapgame.mapID, MapScr.lead));
        travel(FarSchool);
        within(120, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "his ground");
    }

    // The server was restarted with another world.
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Auto_play_whose_map_is_gone_ends_with_a_word(bool isToGoBack, bool isOnWayBack)
    {
        if (isOnWayBack) StartWayBack();
        else HuntInField();
        AutomaticPopupQor.isGoBack = isToGoBack;
        ManagerDataGame.listMapTemplate.RemoveAll(map => map.ID == Field);
        // On his way back he learns it at the next exit at the latest, or where he stands.
        if (isOnWayBack) Me.stopFindPath();
        else travel(School);
        until(() => GameCanvas.currentDlg == GameCanvas.msgdlg && GameCanvas.msgdlg.text == mText.khongConChoAuto, "the word");
        press(mText.ok);
        AssertStaysOn(LoadMapgame.mapID);
        Assert.Equal((Lead.Nobody, null, null), (MapScr.lead, MapScr.ground, GameCanvas.currentDlg));
    }

    void AssertEndsHere()
    {
        until(() => InfoMeObj.infoWaitToShow.Exists(line => line.s == mText.khongCoDuongDi), "the notice");
        InfoMeObj.clear();
        AssertStaysOn(Field);
        Assert.Equal((Lead.Nobody, false), (MapScr.lead, InfoMeObj.infoWaitToShow.Exists(line => line.s == mText.khongCoDuongDi)));
    }

    [Theory]
    [InlineData("key")]
    [InlineData("refusal")]
    [InlineData("return")]
    public void Auto_play_that_was_stopped_does_not_begin_again_on_another_map(string stop)
    {
        HuntInField();
        if (stop == "key") strike(Engine.Key.F2);
        else if (stop == "refusal") AskGuide(FarSchool, level: 99);
        else
        {
            command("/die");
            until(() => Me.statusM == Char.S_DEAD, "death");
            press(mText.dead[0]);
            press(mText.dead[1]);
            until(() => isOnMap(Town), "the town");
        }
        travel(School);
        AssertStaysOn(School);
    }

    // As long as the row leads it is ticked, and no longer.
    [Theory, InlineData(false), InlineData(true)]
    public void A_quests_row_outlasts_a_death_until_the_player_takes_over(bool takesOver)
    {
        travel(FarSchool);
        Map.clickTask(MapScr.MAIN_ROW, null);
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        if (takesOver)
        {
            until(() => isOnMap(Town), "the town");
            listPlayers();
        }
        else
        {
            press(mText.dead[0]);
            press(mText.dead[2]);
        }
        until(() => Me.HP > 0 && Map.imgTaskTickUI != null, "life");
        frames(2);
        bool isTicked = Map.imgTaskTickUI.Sprite == LoadData.sprPopupTask[2];
        Assert.Equal((!takesOver, !takesOver), (MapScr.isClickTaskMain, isTicked));
        if (!takesOver) return;
        travel(School);
        AssertStaysOn(School);

        // By a long press on the target button.
        void listPlayers()
        {
            ImageClickButton button = Map.objChangeFocus.Get<ImageClickButton>();
            button.actionDown.performAction();
            now += 500;
            button.action.performAction();
            GameCanvas.endPopup();
        }
    }

    [Fact]
    public void Whom_death_overtakes_between_two_maps_of_the_way_back_still_comes_back()
    {
        StartWayBack();
        line.IsHeld = true;
        command("/die");
        line.IsHeld = false;
        travel(FarSchool);
        Assert.Equal(Char.S_DEAD, Me.statusM);
        within(120, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "his ground");
    }

    [Fact]
    public void The_battery_saver_leaves_the_screen_to_who_plays_by_himself()
    {
        GameCanvas.isTietKiemPin = true;
        HuntInField();
        frames(20); // the map is still covered
        Step();
        GameCanvas.isTietKiemPin = false;
        frames(40 * FRAMES_A_SECOND);
        Assert.False(AutomaticPopupQor.isAuto || GameCanvas.isSleep);
    }

    [Theory]
    [InlineData("Mai", true)]
    [InlineData("Lan", false)]
    public void After_a_lost_connection_only_the_same_hero_hunts_on(string name, bool huntsOn)
    {
        HuntInField();
        loseLine();
        login(name);
        if (!huntsOn)
        {
            until(() => GameCanvas.currentScr is CreatePlayerScr, "the creation screen");
            Service.gI().createChar(name, 1, 1, 1);
        }
        until(() => GameCanvas.currentScr is MapScr, "the map");
        command("/dialog"); // nobody reads it
        long before = Me.exp;
        frames(2 * AWhile);
        Assert.Equal((huntsOn ? Field : Town, huntsOn, huntsOn), (LoadMapgame.mapID, AutomaticPopupQor.isAuto, Me.exp > before));
    }
}
