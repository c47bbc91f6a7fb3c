using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The map screen as a player meets it, against the practice server.
public sealed class JourneyTests : SteppedGame
{
    const int Stick = SettingPopupQor.T_ANALOG, Buttons = SettingPopupQor.T_2_HUONG;

    // The server has no more turns.
    bool isQuiet;

    public JourneyTests()
    {
        arrive("Mai");
        Settle();
    }

    protected override void afterFrame()
    {
        if (!isQuiet) base.afterFrame();
    }

    void Settle() => until(() => Me.statusM == Char.S_STAND && Map.isShowUI && !GameCanvas.isLoading, "the player standing");

    void Hit(Key key, int ticks = 1)
    {
        Input.Press(key, true);
        frames(ticks);
        Input.Press(key, false);
        frames();
    }

    void Touch(TouchPhase phase, UIObject o, Vector2 offset = default, int ticks = 1)
    {
        Clip r = o.ScreenRect;
        Input.Touch(0, phase, new Vector2(r.X + r.Width / 2f, Engine.Screen.Height - r.Y - r.Height / 2f) + offset * GameMidlet.zoomLevel);
        frames(ticks);
    }

    void AssertWalks()
    {
        Settle();
        float x = Me.x;
        Hit(Key.RightArrow, 10);
        Assert.True(Me.x > x + 15, "the player walks");
    }

    [Fact]
    public void The_pet_is_seen_again_on_the_next_map()
    {
        Me.petMe = new(-1, false, false, false, false, false, false, false, 1, 1, 0, 0, 0, (int)Me.x, (int)Me.y,
            MonsterGame.S_WALK, 0, false, false, false, false);
        bool IsSeen() => Me.petMe.obj != null && Me.petMe.obj.Find<WorldSprite>() != null;
        until(IsSeen, "the pet");

        travel(2);

        until(IsSeen, "the pet on the next map");
    }

    [Fact]
    public void A_tap_between_two_steps_counts_once()
    {
        Hit(Key.W, ticks: 0);
        frames();
        Assert.Equal(Char.S_JUMP, Me.statusM);
        Assert.False(GameCanvas.kHold[GameCanvas.UP]);

        Settle();
        Hit(Key.Space, ticks: 0);
        Assert.True(ChatTextFieldQor.gI().isShow);
    }

    [Fact]
    public void Each_pad_walks_and_jumps_and_the_round_button_changes_to_the_next()
    {
        foreach (int pad in new[] { 0, Buttons, Stick, 0 })
        {
            Assert.Equal(pad, SettingPopupQor.typeControl);
            Assert.Single(Map.objBg.Children.OfType<UIImage>(), o => o.Sprite == LoadData.sprFight[0]);
            Assert.Equal(pad == Buttons, Map.objSelectSkill[0] != null);
            (float x, float y) = (Me.x, Me.y);
            if (pad == Stick) Drag(Map.objCheckMove, new(30, 0));
            else Drag(pad == Buttons ? Map.imgControl[1] : Map.imgControl_3Huong[1], default);
            Assert.True(Me.x > x + 15, $"pad {pad} walks");
            Settle();

            // The finger slips off the jump button, and still lets go of it.
            if (pad == Stick) Drag(Map.objCheckMove, new(0, 40));
            else Drag(pad == Buttons ? Map.objSelectSkill[0] : Map.imgControl_3Huong[2], pad == Buttons ? new(-60, 0) : default);
            Assert.True(Me.y < y - 15, $"pad {pad} jumps");
            Settle();
            Assert.DoesNotContain(true, GameCanvas.kHold);
            tap(Map.objChangeMove);
            frames(2);
        }

        void Drag(UIObject o, Vector2 offset)
        {
            Touch(TouchPhase.Began, o, ticks: 2);
            Touch(TouchPhase.Moved, o, offset, 8);
            Touch(TouchPhase.Ended, o, offset);
        }
    }

    [Fact]
    public void Exits_lead_there_and_back_and_leave_nothing_of_the_other_map()
    {
        DisplayObject town = LoadMapgame.objMap;
        WalkTo(2, Key.RightArrow);
        Assert.True(town.Destroyed);
        Assert.NotEmpty(MapScr.listMob);
        frames(50);
        Assert.Equal(2, LoadMapgame.mapID);

        WalkTo(1, Key.LeftArrow);
        Assert.Single(Stage.World.Children, o => o.Name.StartsWith("Map"));
        Assert.Equal(LoadMapgame.vLink.Count, LoadMapgame.objMap.Children.Count(o => o.Name == "imgWaypoint"));

        void WalkTo(int map, Key key)
        {
            Input.Press(key, true);
            until(() => LoadMapgame.mapID == map, "the exit");
            Input.Press(key, false);
            Settle();
        }
    }

    [Fact]
    public void Each_map_has_its_sky_weather_and_music()
    {
        foreach ((int map, int sky, bool hasWeather, int music, int ambient) in new[]
        {
            (72, 0x57B7DD, true, 11, 12), (7, 0, false, 9, 13), (27, 0x3D98CF, true, 9, 12), (1, 0x7D4E53, false, 10, 10),
        })
        {
            travel(map);
            GameCanvas.gameTick = 699;
            frames(80);
            Assert.True(Stage.Camera.Background.SameAs(MyFontLib.getColor(sky)), $"the sky of map {map}");
            Assert.Equal((hasWeather, sky != 0), (LoadMapgame.objEffMap != null, LoadMapgame.imgBg != null));
            Assert.Equal(new[] { music, ambient }.Distinct(), Playing);
        }
    }

    [Fact]
    public void Two_maps_with_the_same_music_share_one_playing_of_it()
    {
        const int Music = 9;
        travel(7);
        frames(80);
        AudioSource source = MySound.audioMusic[Music];
        (source.Loop, float volume) = (false, source.Volume);
        travel(27);
        Assert.Equal((true, false, true), (source.Playing, source.Loop, source.Volume >= volume));
        travel(1);
        frames(80);
        Assert.DoesNotContain(Music, Playing);
    }

    static IEnumerable<int> Playing => Enumerable.Range(0, MySound.audioMusic.Length).Where(track => MySound.audioMusic[track].Playing);

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    public void The_dead_return_to_town_or_rise_on_the_spot_even_from_behind_the_chat_window(int choice, int map)
    {
        travel(2);
        Service.gI().chat("/money");
        Map.doShowListChatTab();
        Service.gI().chat("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        Assert.False(Map.isShowUI);

        // As a potion does that was drunk a moment too late.
        Service.gI().chat("/heal");

        press(mText.dead[0]);
        press(mText.dead[choice]);
        until(() => Me.HP > 0 && LoadMapgame.mapID == map, "life");
        AssertWalks();
        Assert.Null(shown(mText.dead[0]));
    }

    // In the same breath, in flight to the place of his death, or lying there.
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    [InlineData(60)]
    public void Whom_death_overtakes_on_the_way_to_the_next_map_lies_there_until_he_is_revived(int delay)
    {
        Service.gI().chat("/die");
        frames(delay);
        travel(2);
        (float x, float y) = (Me.x, Me.y);
        frames(100);
        Assert.Equal((Char.S_DEAD, 0, x, y), (Me.statusM, Me.HP, Me.x, Me.y));

        press(mText.dead[0]);
        press(mText.dead[2]);
        until(() => Me.HP > 0, "life");
        AssertWalks();
    }

    [Fact]
    public void Whom_death_overtakes_in_an_exit_stays_and_goes_on_after_his_revival()
    {
        Me.arriveAt(LoadMapgame.wMapFull - 100, Me.y);
        Me.sendMove(true);
        exchange();
        line.IsHeld = true;
        Input.Press(Key.RightArrow, true);
        until(() => Char.ischangingMap, "the exit");
        Input.Press(Key.RightArrow, false);
        line.Push(() => server.Game.Players.Single().Die());
        line.IsHeld = false;
        until(() => Me.statusM == Char.S_DEAD, "death");
        frames(50);
        Assert.Equal((1, false, true), (LoadMapgame.mapID, Char.ischangingMap, Char.isLockKey));

        // Another server may leave the exit of the dead unanswered.
        Char.ischangingMap = true;
        Service.gI().wakeUpFromDead();
        until(() => Me.HP > 0, "life");
        Input.Press(Key.RightArrow, true);
        until(() => isOnMap(2), "the next map");
    }

    [Fact]
    public void Whatever_the_menu_opens_can_be_left_again()
    {
        for (int entry = 0; entry < 6; entry++)
        {
            Hit(Key.M);
            MenuLeftQor.gI().clickButton((sbyte)entry);
            frames(2);
            if (GameCanvas.menu != null)
            {
                MenuLeftQor.gI().clickButton(2);
                Assert.IsType<SettingPopupQor>(GameCanvas.currentPop);
            }
            strike(Key.Escape);
            AssertWalks();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_login_finds_nothing_of_the_first(bool isLost)
    {
        string[] objects = Displays();
        travel(72);
        InfoMeObj.addInfo("left behind");
        frames();
        if (isLost)
        {
            Map.doShowListChatTab();
            Service.gI().chat("/drop");
        }
        else
        {
            Map.doExitGame();
            press(mText.YES);
        }
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        frames(80);
        Assert.Equal(isLost, GameCanvas.currentDlg != null);
        Assert.Null(shown("left behind"));
        Assert.True(LoadMapgame.objMap == null && LoadMapgame.objEffMap == null);
        Assert.DoesNotContain(11, Playing);

        GameCanvas.endDlg();
        login("Mai");
        until(() => isOnMap(LoadMapgame.mapID), "the map");
        AssertWalks();
        Assert.Single(GameCanvas.objUIGame.Children, o => o.Name == "GameScr");
        Assert.Equal(objects, Displays());
        Assert.Single(Playing, track => MySound.audioMusic[track].Loop);

        // Some are built only when the arrival's banner has gone.
        string[] Displays()
        {
            until(() => !InfoDialog.isShow, "the banner's end");
            frames();
            return [.. Names(Map.objBg).Order()];
        }

        static IEnumerable<string> Names(DisplayObject o) => o.Name == "MsgMiniPopup" ? [o.Name] : o.Children.SelectMany(Names).Append(o.Name);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_quiet_tick_makes_no_garbage(int map)
    {
        travel(map);
        frames(200);
        isQuiet = true;
        long least = long.MaxValue;
        for (int round = 0; round < 10; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            frames(20);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }
}
