/*
 * Drives the map screen through simulated keys, touches and server commands, then checks the state
 * that the client holds. The constructor brings the hero in and waits until she stands with the
 * controls visible, so each test starts from rest. Hit and Touch feed input and step frames
 * themselves, while Settle, AssertWalks and the inherited until and travel bridge the waits
 * between steps. The client's state is static (Map, LoadMapgame, GameCanvas, MySound), so what a
 * test reads is the state after the last frame stepped.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The map screen against the practice server, by keys, touches and buttons.
public sealed class JourneyTests : SteppedGame
{
    const int Stick = SettingPopupQor.T_ANALOG, Buttons = SettingPopupQor.T_2_HUONG;

    // Set when the server gets no more turns.
    bool isQuiet;

    public JourneyTests()
    {
        arrive("Mai");
        Settle();
    }

    /// <summary>
    /// While isQuiet is set the base's work is skipped, so the allocation test measures frames in
    /// which the server does nothing.
    /// </summary>
    protected override void afterFrame()
    {
        if (!isQuiet) base.afterFrame();
    }

    /// <summary>
    /// All three conditions are needed: the hero may already stand while the map still loads or the
    /// controls are hidden, and input given then would prove nothing.
    /// </summary>
    void Settle() => until(() => Me.statusM == Char.S_STAND && Map.isShowUI && !GameCanvas.isLoading, "the player standing");

    /// <summary>
    /// Holds the key for the given frames and steps one more after the release, so that the release
    /// is handled too. With ticks 0 both changes come before the next frame, which is the tap that
    /// a client polling once a frame could miss.
    /// </summary>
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
        // The rectangle is measured from the top and touches from the bottom, so y is flipped: on
        // a screen 480 high, a rectangle at Y 100 with height 40 is touched at 480 - 100 - 20 =
        // 360. The offset is added after the flip, so a positive Y moves the finger up, and it is
        // scaled by the zoom: 40 becomes 80 at zoom 2.
        Input.Touch(0, phase, new Vector2(r.X + r.Width / 2f, Engine.Screen.Height - r.Y - r.Height / 2f) + offset * GameMidlet.zoomLevel);
        frames(ticks);
    }

    /// <summary>
    /// Shows that input reaches the hero again. It needs free ground to the right, and it settles
    /// first so that the distance is not left over from an earlier movement.
    /// </summary>
    void AssertWalks()
    {
        Settle();
        float x = Me.x;
        Hit(Key.RightArrow, 10);
        Assert.True(Me.x > x + 15, "the player walks");
    }

    [Fact]
    public void The_pet_is_drawn_again_on_the_next_map()
    {
        Me.petMe = new(-1, false, false, false, false, false, false, false, 1, 1, 0, 0, 0, (int)Me.x, (int)Me.y,
            MonsterGame.S_WALK, 0, false, false, false, false);
        // Reads Me.petMe.obj afresh at each poll, so it also follows an object replaced by the map
        // change. An object without a WorldSprite below it does not count as seen.
        bool IsSeen() => Me.petMe.obj != null && Me.petMe.obj.Find<WorldSprite>() != null;
        until(IsSeen, "the pet");

        travel(2);

        until(IsSeen, "the pet on the next map");
    }

    [Fact]
    public void A_key_tap_between_two_steps_counts_once()
    {
        Hit(Key.W, ticks: 0);
        frames();
        Assert.Equal(Char.S_JUMP, Me.statusM);
        // The jump shows that the press was not lost, and this shows that the release was not lost
        // either.
        Assert.False(GameCanvas.kHold[GameCanvas.UP]);

        Settle();
        Hit(Key.Space, ticks: 0);
        Assert.True(ChatTextFieldQor.gI().isShow);
    }

    [Fact]
    public void Every_pad_walks_jumps_and_can_be_changed()
    {
        // The tap on objChangeMove at the end of each pass selects the next pad, so the last 0
        // checks that the choice wraps round.
        foreach (int pad in new[] { 0, Buttons, Stick, 0 })
        {
            Assert.Equal(pad, SettingPopupQor.typeControl);
            // Exactly one: a change of pad must neither lose this image nor leave a second one
            // behind.
            Assert.Single(Map.objBg.Children.OfType<UIImage>(), o => o.Sprite == LoadData.sprFight[0]);
            Assert.Equal(pad == Buttons, Map.objSelectSkill[0] != null);
            (float x, float y) = (Me.x, Me.y);
            // The stick needs a pull away from its centre, 30 to the right, while the other pads
            // have a button that is simply held.
            if (pad == Stick) Drag(Map.objCheckMove, new(30, 0));
            else Drag(pad == Buttons ? Map.imgControl[1] : Map.imgControl_3Huong[1], default);
            Assert.True(Me.x > x + 15, $"pad {pad} walks");
            Settle();

            // A finger that slips off the jump button still releases it.
            if (pad == Stick) Drag(Map.objCheckMove, new(0, 40));
            else Drag(pad == Buttons ? Map.objSelectSkill[0] : Map.imgControl_3Huong[2], pad == Buttons ? new(-60, 0) : default);
            // World y grows downwards, so a jump makes it smaller. The comparison is with y from
            // before the walk, which therefore has to stay on level ground.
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
    public void Exits_lead_there_and_back_and_remove_the_old_map()
    {
        // Kept before leaving, because LoadMapgame.objMap refers to the next map afterwards.
        DisplayObject town = LoadMapgame.objMap;
        WalkTo(2, Key.RightArrow);
        Assert.True(town.Destroyed);
        Assert.NotEmpty(MapScr.listMob);
        // The arrival must not set off another change of map while no key is held.
        frames(50);
        Assert.Equal(2, LoadMapgame.mapID);

        WalkTo(1, Key.LeftArrow);
        Assert.Single(Stage.World.Children, o => o.Name.StartsWith("Map"));
        Assert.Equal(LoadMapgame.vLink.Count, LoadMapgame.objMap.Children.Count(o => o.Name == "imgWaypoint"));

        void WalkTo(int map, Key key)
        {
            // The key stays down until the map number changes. Settle then waits for the loading
            // and the arrival to end.
            Input.Press(key, true);
            until(() => LoadMapgame.mapID == map, "the exit");
            Input.Press(key, false);
            Settle();
        }
    }

    [Fact]
    public void Every_map_has_the_right_sky_weather_and_music()
    {
        // A sky of 0 also means that no background image is expected. Where music and ambient are
        // equal, as on map 1, Distinct leaves one track to be heard.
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
            // Playing yields track numbers in ascending order and the comparison respects order,
            // so each row must give the lower number first.
            Assert.Equal(new[] { music, ambient }.Distinct(), Playing);
        }
    }

    [Fact]
    public void Music_continues_between_maps_that_share_it()
    {
        const int Music = 9;
        travel(7);
        frames(80);
        // Loop is switched off by hand as a mark. If the next map started the track anew with
        // looping on, the mark would be gone, and a fade would show as a lower volume.
        AudioSource source = MySound.audioMusic[Music];
        (source.Loop, float volume) = (false, source.Volume);
        travel(27);
        Assert.Equal((true, false, true), (source.Playing, source.Loop, source.Volume >= volume));
        travel(1);
        frames(80);
        Assert.DoesNotContain(Music, Playing);
    }

    /// <summary>
    /// Evaluated at each enumeration, so it tells what plays at that moment, in ascending track
    /// order.
    /// </summary>
    static IEnumerable<int> Playing => Enumerable.Range(0, MySound.audioMusic.Length).Where(track => MySound.audioMusic[track].Playing);

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    public void The_dead_can_revive_in_town_or_on_the_spot(int choice, int map)
    {
        travel(2);
        Service.gI().chat("/money");
        // The message window is open when death comes. The buttons of the dead must still be
        // reachable, and the controls must return later, since AssertWalks waits for Map.isShowUI.
        Map.doShowListChatTab();
        Service.gI().chat("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        Assert.False(Map.isShowUI);

        // Like a potion that takes effect just after the death.
        Service.gI().chat("/heal");

        press(mText.dead[0]);
        press(mText.dead[choice]);
        until(() => Me.HP > 0 && LoadMapgame.mapID == map, "life");
        AssertWalks();
        Assert.Null(shown(mText.dead[0]));
    }

    // Frames after the death: at once, in flight to the grave, or lying there.
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    [InlineData(60)]
    public void A_hero_who_dies_during_a_map_change_lies_on_the_next_map(int delay)
    {
        Service.gI().chat("/die");
        frames(delay);
        travel(2);
        (float x, float y) = (Me.x, Me.y);
        frames(100);
        // The place is taken on arrival and compared 100 frames later, so the body may neither
        // slide nor fall.
        Assert.Equal((Char.S_DEAD, 0, x, y), (Me.statusM, Me.HP, Me.x, Me.y));

        press(mText.dead[0]);
        press(mText.dead[2]);
        until(() => Me.HP > 0, "life");
        AssertWalks();
    }

    [Fact]
    public void A_hero_who_dies_in_an_exit_can_use_it_after_the_revival()
    {
        Me.arriveAt(LoadMapgame.wMapFull - 100, Me.y);
        Me.sendMove(true);
        exchange();
        // With the line held, the exit gets no answer before Die is queued, so the death meets a
        // client that is already changing maps.
        line.IsHeld = true;
        Input.Press(Key.RightArrow, true);
        until(() => Char.ischangingMap, "the exit");
        Input.Press(Key.RightArrow, false);
        line.Push(() => server.Game.Players.Single().Die());
        line.IsHeld = false;
        until(() => Me.statusM == Char.S_DEAD, "death");
        frames(50);
        // The death must cancel the pending change but keep the keys locked.
        Assert.Equal((1, false, true), (LoadMapgame.mapID, Char.ischangingMap, Char.isLockKey));

        // Another server may leave the exit of the dead unanswered.
        Char.ischangingMap = true;
        Service.gI().wakeUpFromDead();
        until(() => Me.HP > 0, "life");
        Input.Press(Key.RightArrow, true);
        until(() => isOnMap(2), "the next map");
    }

    [Fact]
    public void Every_window_of_the_menu_can_be_closed()
    {
        for (int entry = 0; entry < 6; entry++)
        {
            Hit(Key.M);
            MenuLeftQor.gI().clickButton((sbyte)entry);
            frames(2);
            // An entry that opens a further menu is followed to its settings, so that Escape below
            // has a window to close.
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
    public void A_second_login_shows_nothing_of_the_first(bool isLost)
    {
        string[] objects = Displays();
        // Map 72 has weather and track 11, both of which are looked for after the logout.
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
        // Only a lost connection is explained by a dialog.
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
            // Sorted, so that the order of building does not matter while a missing or doubled
            // object still shows.
            return [.. Names(Map.objBg).Order()];
        }

        // The popup's own name counts, but what hangs below it is left out of the comparison.
        static IEnumerable<string> Names(DisplayObject o) => o.Name == "MsgMiniPopup" ? [o.Name] : o.Children.SelectMany(Names).Append(o.Name);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_quiet_tick_allocates_no_memory(int map)
    {
        travel(map);
        // Lets the work that follows an arrival finish before anything is measured.
        frames(200);
        isQuiet = true;
        Assert.Equal(0, Allocation.Least(() => frames(20)));
    }
}
