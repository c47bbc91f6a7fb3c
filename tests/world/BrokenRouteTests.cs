namespace Kessar.Tests;

// A route that is cut short must not resume later, nor keep the hero from seeing enemies.
public sealed class BrokenRouteTests : SteppedGame
{
    const int Town = 1, Field = 2, School = 72, FarSchool = 27;

    // Longer than any timer of a route but the quest's.
    const int AWhile = 750;

    public BrokenRouteTests()
    {
        arrive("Mai");
        // Removes the items that would shorten the way.
        Array.Clear(Me.listItemBag);
        Array.Clear(server.Game.Players.Single().Self.Bag);
    }

    void HuntInField()
    {
        travel(Field);
        pressAutoPlay();
    }

    // Returns when the hero has crossed one map and is on the way over the next.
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
    public void The_way_back_ends_with_a_step_a_journey_or_an_attack()
    {
        StartWayBack();
        Step();
        AssertStaysOn(School);

        StartWayBack();
        setOut(160);
        until(() => isOnMap(160), "the journey's end");
        AssertStaysOn(160);

        StartWayBack();
        new MapScr.IActionButIcon(Map, MapScr.BUT_FIGHT).performAction();
        Assert.True(Char.isFindFocus);
    }

    [Fact]
    public void Enemies_can_be_targeted_where_no_way_back_exists()
    {
        const int Arena = 111;
        HuntInField();
        travel(Arena);
        command("/monster");
        within(5, () => Me.monsterFocus != null, "an enemy");
        frames(AWhile);
        Assert.Equal(Arena, LoadMapgame.mapID);
        travel(School);
        within(60, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");
    }

    [Fact]
    public void The_guide_replaces_auto_play_until_the_player_moves()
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
    public void A_goal_without_a_route_gives_one_notice()
    {
        const int Arena = 91;
        HuntInField();
        AskGuide(Arena);
        AssertEndsHere();

        // The path ends during a journey.
        setOut(FarSchool);
        LoadMapgame.vLink.Clear();
        Me.stopFindPath();
        AssertEndsHere();
    }

    [Fact]
    public void The_way_back_waits_where_no_path_begins()
    {
        HuntInField();
        travel(School);
        LoadMapgame.vLink.Clear();
        frames(AWhile);
        Assert.Equal((School, Lead.WayBack), (LoadMapgame.mapID, MapScr.lead));
        travel(FarSchool);
        within(120, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");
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
    public void Stopped_auto_play_stays_off_on_another_map(string stop)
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

    // The row is ticked exactly while its guidance is active.
    [Theory, InlineData(false), InlineData(true)]
    public void A_quests_guidance_survives_a_death_unless_the_player_acts(bool takesOver)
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

        // Opens the list by a long press on the target button.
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
    public void The_way_back_survives_a_death_between_two_maps()
    {
        StartWayBack();
        line.IsHeld = true;
        command("/die");
        line.IsHeld = false;
        travel(FarSchool);
        Assert.Equal(Char.S_DEAD, Me.statusM);
        within(120, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");
    }

    [Fact]
    public void The_screen_stays_on_while_the_player_steers()
    {
        GameCanvas.isTietKiemPin = true;
        HuntInField();
        frames(20); // the map is still covered
        Step();
        GameCanvas.isTietKiemPin = false;
        frames(40 * FRAMES_A_SECOND);
        Assert.False(AutomaticPopupQor.isAuto || GameCanvas.isSleep);
    }

    // On a slow line, a text about something else may arrive before the map.
    [Theory]
    [InlineData(0.4, false)]
    [InlineData(0.4, true)]
    [InlineData(3, false)]
    public void A_scroll_to_another_map_ends_the_hunt(double lineTime, bool isTextBefore)
    {
        const int Charm = 35;
        HuntInField();
        command($"/item {Charm}");
        line.Lag = (int)(lineTime * FRAMES_A_SECOND / TURN);
        Service.gI().useItemChangeMap(Me.listItemBag.First(item => item?.template.id == Charm).indexUI, School);
        exchange();
        if (isTextBefore) Wire.Receive("E8 'Lan has won'");
        until(() => isOnMap(School), "the school");
        frames(AWhile);
        Assert.Equal((School, null), (LoadMapgame.mapID, MapScr.ground));
    }

    // The server may restart with the hero in town.
    [Fact]
    public void After_a_reconnection_on_another_map_the_hero_returns_to_its_hunt()
    {
        HuntInField();
        Server.Character own = server.Game.Players.Single().Self;
        loseLine();
        own.Map = Town;
        login("Mai");
        until(() => isOnMap(Town), "the town");
        within(120, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");
    }

    [Theory]
    [InlineData("Mai", true)]
    [InlineData("Lan", false)]
    public void After_a_reconnection_only_the_same_hero_resumes_auto_play(string name, bool huntsOn)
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
