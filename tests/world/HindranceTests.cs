/*
 * Drives the hero and a practice server running in the same process, and checks what timed effects
 * do to movement, drawing and targeting. A test enters the meadow, starts an effect by a command
 * or a message pushed through line, steps frames and reads client state such as Me.x, Me.listEff
 * and Me.isLockMove. assertStays and assertFree are the two halves of the movement tests: the hero
 * stands still under some input, then walks once the effect is gone. Keys and fingers stay down
 * until released, so a test lets go of its own input before the next source of movement is tried.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Timed effects that hinder, hide, burn or hypnotise the hero, on the practice server.
public sealed class HindranceTests : FightingGame
{
    /// <summary>
    /// TOWN is a map, WOLF and LEAPS are items. BURNING is the drawn effect whose frames isBurning
    /// looks up, not the number given to the /effect command, which is 1 in the burn tests.
    /// </summary>
    const int TOWN = 1, WOLF = 443, LEAPS = 572, BURNING = 48;

    /// <summary>
    /// The death must already be under way. The request waits for S_DEAD because a hero may first
    /// pass through S_DEADFLY, and the wait for S_STAND lets callers measure his place at once.
    /// </summary>
    void revive()
    {
        within(2, () => Me.statusM == Char.S_DEAD, "death");
        Service.gI().wakeUpFromDead();
        within(2, () => Me.statusM == Char.S_STAND, "the revival");
    }

    /// <summary>
    /// Compares the exact place after each of 40 frames, so a step that is taken back later is
    /// caught too. The start is read on entry, so the hero must be at rest by then.
    /// </summary>
    void assertStays(string what)
    {
        float x = Me.x, y = Me.y;
        for (int i = 0; i < 40; i++)
        {
            frames();
            Assert.True((x, y) == (Me.x, Me.y), $"{what} moves the hero");
        }
    }

    /// <summary>
    /// Needs free ground on the right: 20 frames of walking must bring more than 20 units, over one
    /// a frame on average. The key is released before the check, so a failure leaves none held.
    /// </summary>
    void assertFree()
    {
        float x = Me.x;
        Input.Press(Key.RightArrow, true);
        frames(20);
        Input.Press(Key.RightArrow, false);
        Assert.True(Me.x > x + 20, "the hero can walk again");
        within(2, () => Me.statusM == Char.S_STAND, "the stop");
    }

    /// <summary>
    /// Tries one source of movement after another under a single effect. Its 60 seconds have to
    /// outlast eight calls of assertStays, 320 frames in all, plus the steps between them.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(14)]
    public void Nothing_moves_a_hindered_hero(int effect)
    {
        enterMeadow();
        command($"/effect {effect} 60");

        // Removes the items that would move the hero.
        Array.Clear(Me.listItemBag);
        // Array.Clear keeps the length and empties the slots, so there is still room for the item
        // that is given further down.
        Array.Clear(server.Game.Players.Single().Self.Bag);

        holdPad();
        assertStays("the pad");
        // The finger is lifted first, so that the keys are tested without the pad.
        Input.Touch(0, TouchPhase.Ended, default);
        frames(2);

        foreach (Key key in new[] { Key.RightArrow, Key.LeftArrow, Key.UpArrow })
        {
            Input.Press(key, true);
            assertStays($"{key}");
            Input.Press(key, false);
        }

        Map.clickTask(MapScr.MAIN_ROW, null);
        assertStays("the quest row");
        Map.clearImgAuto();

        Me.setMoveAutoToTarget(MapScr.listMob[^1]);
        assertStays("a walk to a monster");

        AutomaticPopupQor.isTheoDuoiMucTieu = true;
        pressAutoPlay();
        assertStays("auto-play");

        // Auto-play is still on, but had no such item until now. Path and target are dropped so
        // that it has to choose a monster afresh.
        command($"/item {LEAPS}");
        Me.stopFindPath();
        Me.monsterFocus = null;
        assertStays("auto-play's leap to a monster");
        Assert.True(MapScr.isUseItemAuto);
    }

    /// <summary>
    /// The effect comes two frames into the rush, and assertStays takes its start from there, so
    /// any remaining part of the rush would show as a changed place. The burn is there for a second
    /// check: its flames are out of sight during the rush although most of the 60 seconds are left.
    /// </summary>
    [Fact]
    public void A_hindrance_stops_a_rush()
    {
        const int BLADE = 5, CLOSE_IN = 40, FROZEN = 2;
        enterMeadow(BLADE, $"/skills {CLOSE_IN}", "/effect 1 60");
        faceBoss(120);
        Assert.True(isBurning());
        pressSlot(1);
        until(() => Me.moveFast != null, "the rush");
        frames(2);
        Assert.False(isBurning());
        command($"/effect {FROZEN} 60");
        Assert.True(Me.isLockMove);
        assertStays("the rush");
    }

    /// <summary>
    /// The effect is put into the client's list only, so the server neither knows nor ends it.
    /// assertFree walks with the arrow key while the finger still holds the pad, which shows that
    /// the keys are not blocked.
    /// </summary>
    [Theory, InlineData(18), InlineData(76), InlineData(90)]
    public void Some_effects_keep_the_pad_from_moving_the_hero(int effect)
    {
        enterMeadow();
        Me.listEff.Add(new(0, GameCanvas.getTimeSecond(), 60_000, 0) { template = new() { id = (sbyte)effect, type = EffectTemplate.DODGE } });
        holdPad();
        assertStays("the pad");
        assertFree();

        // The finger still rests on the arrow.
        float x = Me.x;
        // No new touch event follows, so the walk has to resume from the finger that is already
        // down.
        Me.listEff.Clear();
        within(2, () => Me.x > x + 20, "the walk");
        Input.Touch(0, TouchPhase.Ended, default);
    }

    /// <summary>
    /// Leaves the finger down, so the caller has to end the touch. ScreenRect counts y from the top
    /// and Input from the bottom: on a screen 480 high, a pad at Y 300 with height 100 has its
    /// centre at 480 - 350 = 130.
    /// </summary>
    void holdPad()
    {
        Clip pad = ((UIObject)Map.objCheckMove).ScreenRect;
        System.Numerics.Vector2 centre = new(pad.X + pad.Width / 2f, Screen.Height - (pad.Y + pad.Height / 2f));
        Input.Touch(0, TouchPhase.Began, centre);
        frames(2);
        Input.Touch(0, TouchPhase.Moved, centre + new System.Numerics.Vector2(40 * GameMidlet.zoomLevel, 0));
        frames(2);
        // Shows that the pad took the finger. Otherwise a hero who stands still would prove
        // nothing.
        Assert.NotEqual(-1, mScreen.keyTouch);
    }

    /// <summary>
    /// The longer effect starts first, so the end of the one added later must not lift the lock.
    /// With 4 and 1 seconds, one effect is left after about a second, and the right key must still
    /// do nothing.
    /// </summary>
    [Theory]
    [InlineData(2, 14)]
    [InlineData(14, 2)]
    [InlineData(3, 14)]
    [InlineData(14, 3)]
    [InlineData(3, 2)]
    public void The_longer_of_two_hindrances_counts(int shorter, int longer)
    {
        enterMeadow();
        command($"/effect {longer} 4");
        command($"/effect {shorter} 1");
        within(2, () => Me.listEff.Count == 1, "the end of the first");
        Input.Press(Key.RightArrow, true);
        assertStays("the right key");
        Input.Press(Key.RightArrow, false);
        within(4, () => Me.listEff.Count == 0, "the end of the second");
        assertFree();
    }

    [Fact]
    public void A_hindrance_lasts_on_the_next_map_and_after_a_death()
    {
        enterMeadow();
        command("/effect 2 12");
        travel(TOWN);
        within(2, () => Me.statusM == Char.S_STAND, "the ground");
        Input.Press(Key.LeftArrow, true);
        assertStays("the left key in the town");
        Input.Press(Key.LeftArrow, false);

        // A second effect with 8 fresh seconds makes sure that time is left after the death and
        // the revival, however long the journey took.
        command("/effect 14 8");
        command("/die");
        revive();
        Input.Press(Key.LeftArrow, true);
        assertStays("the left key after the revival");
        Input.Press(Key.LeftArrow, false);
        within(12, () => Me.listEff.Count == 0, "the end");
        assertFree();
    }

    /// <summary>
    /// Effect 3 differs here from 2 and 14, which outlast a new map and a death in the test above.
    /// Its 60 seconds rule out that it simply ran out.
    /// </summary>
    [Theory]
    [InlineData("a new map")]
    [InlineData("a revival")]
    [InlineData("a place sent by the server")]
    public void A_new_map_a_revival_or_a_new_place_ends_a_stun(string what)
    {
        enterMeadow();
        command("/effect 3 60");
        Assert.True(Me.isLockMove);
        switch (what)
        {
            case "a new map":
                travel(TOWN);
                within(2, () => Me.statusM == Char.S_STAND, "the ground");
                break;
            case "a revival":
                command("/die");
                revive();
                break;
            default:
                line.Push(() =>
                {
                    Player own = server.Game.Players.Single();
                    // Sends the hero his own present place, so it is the message that frees him
                    // and not a change of position.
                    own.Send(MainCommand.ResetPosition, w => w.Short(own.Self.X).Short(own.Self.Y));
                });
                break;
        }
        assertFree();
    }

    // The server's message about the end was lost.
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(14)]
    public void An_overdue_hindrance_ends_without_a_message(int effect)
    {
        enterMeadow();
        command($"/effect {effect} 60");
        // Shortens the effect on the client alone, while the server still counts 60 seconds and
        // sends no end. The lock must hold for two seconds more, as the message might be late, and
        // then go within another five.
        Me.listEff.Single().timeLenght = 1;
        frames(2 * FRAMES_A_SECOND);
        Assert.True(Me.isLockMove);
        within(5, () => !Me.isLockMove, "the end");
        assertFree();
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(14)]
    public void An_endless_hindrance_lasts_until_the_server_ends_it(int effect)
    {
        enterMeadow();
        Player own = server.Game.Players.Single();
        // The second Int is the length, and 0 stands for no end. The lock has to last 30 seconds
        // here, whereas an overdue effect is dropped within about seven.
        line.Push(() => own.Send(StateCommand.EffectAdded, w => w.Byte(effect).Int(0).Int(0).Int(0).Short(own.Self.X).Short(own.Self.Y)));
        frames(30 * FRAMES_A_SECOND);
        Assert.True(Me.isLockMove);
        line.Push(() => own.Send(StateCommand.EffectRemoved, w => w.Byte(effect)));
        Assert.False(Me.isLockMove);
    }

    [Fact]
    public void The_hindrance_of_an_arriving_player_ends_in_time()
    {
        const int Iced = 2;
        enterMeadow();
        line.Push(() =>
        {
            Player own = server.Game.Players.Single();
            Actor other = new(server.Game, new(new(own.Self.X + 50, own.Self.Y), 1, 1, 30, Person.Peaceful, "An"));
            // Given before the player joins the room, so the client can learn of it only from the
            // arrival. Of its 8 seconds, 6 must pass with the lock on, and the end must come
            // before 10.
            other.AddEffect(Iced, 8000);
            own.Room.Join(other);
        });
        exchange();
        Char an = MapScr.listCharInMap.Single(c => c.name == "An");
        frames(6 * FRAMES_A_SECOND);
        Assert.True(an.isLockAttack);
        within(4, () => !an.isLockAttack, "the end");
    }

    [Theory]
    [InlineData(11, 12)]
    [InlineData(12, 11)]
    public void A_hidden_hero_stays_half_transparent_to_the_last_effect(int shorter, int longer)
    {
        enterMeadow();
        command($"/effect {longer} 8");
        command($"/effect {shorter} 1");
        within(2, () => Me.listEff.Count == 1, "the end of the first");
        frames(2);
        Assert.Equal((true, 0.5f), (Me.isInvisible, Me.skeAnim.Alpha));

        // A revival shows the figure again, and it has to come back at half opacity because the
        // longer effect still runs.
        command("/die");
        revive();
        frames(2);
        Assert.Equal((true, true, 0.5f), (Me.isInvisible, Me.objSpine.ActiveInTree, Me.skeAnim.Alpha));

        within(8, () => Me.listEff.Count == 0, "the end of the second");
        frames(2);
        Assert.Equal((false, 1f), (Me.isInvisible, Me.skeAnim.Alpha));
    }

    [Fact]
    public void Mount_and_aura_are_hidden_beside_a_grave()
    {
        enterMeadow(1, "/level 10", "/rage 60");
        Service.gI().useItem(MapScr.getItemBag(WOLF).indexUI);
        until(() => Me.nameAnim == "ride", "the ride");
        DisplayObject mount = Me.objThuNuoi.gameobject;
        // Both must be visible first, or the checks beside the grave would pass without testing
        // anything.
        Assert.True(mount.ActiveInTree && Me.objAura.ActiveInTree);

        // The dead hero flies to the last reported place.
        Input.Press(Key.RightArrow, true);
        frames(30);
        // Sent while the key is held, so that the hero on the screen is ahead of his reported
        // place and has a way to fly.
        Service.gI().chat("/die");
        within(2, () => Me.statusM == Char.S_DEADFLY, "the fall");
        Input.Press(Key.RightArrow, false);
        for (int i = 0; i < 50; i++)
        {
            frames();
            Assert.False(mount.ActiveInTree || Me.objAura.ActiveInTree);
        }

        revive();
        frames(2);
        Assert.True(Me.objAura.ActiveInTree && Me.objSpine.ActiveInTree);
    }

    /// <summary>
    /// Looks for a visible sprite on the map that shows one of the effect's frames. It answers for
    /// the whole map, not for the hero alone.
    /// </summary>
    static bool isBurning()
    {
        HashSet<Sprite> flames = [.. ManagerDataGame.getEffect(BURNING).arrEfInfo.Select(frame => ManagerImgSmall.getSpr(frame.idImg).spr)];
        return LoadMapgame.objMap.Children.OfType<WorldSprite>().Any(o => o.ActiveInTree && o.Visible && flames.Contains(o.Sprite));
    }

    [Fact]
    public void Flames_last_as_long_as_the_burn_but_not_on_a_grave()
    {
        enterMeadow();
        command("/effect 1 60");
        within(3, isBurning, "the flames");
        travel(TOWN);
        within(3, isBurning, "the flames in the town");

        Service.gI().chat("/die");
        within(2, () => Me.isFallen, "the fall");
        frames(2);
        Assert.False(isBurning());
        revive();
        // Most of the 60 seconds are left, yet the flames must not return with the revived hero.
        for (int i = 0; i < 50; i++)
        {
            frames();
            Assert.False(isBurning());
        }

        command("/effect 56 60");
        within(1, () => Me.effThieuDotTavrix != null, "the undying fire");
        command("/die");
        frames(2);
        Assert.Null(Me.effThieuDotTavrix);
    }

    [Fact]
    public void A_hero_inside_an_exit_takes_it_after_sleep_or_by_guidance()
    {
        arrive("Mai");
        // The local function rest reads this variable when it is called, so it must point to the
        // next exit before the second call.
        WaypointMap exit = LoadMapgame.vLink.Find(way => way.idMapTo == MEADOW);
        rest();
        command("/effect 54 4");
        frames(50);
        Assert.Equal((TOWN, true), (LoadMapgame.mapID, Me.isBiThoiMien));
        within(5, () => isOnMap(MEADOW), "the meadow");

        // As after a revival on the spot. Without the items that would shorten the way.
        exit = LoadMapgame.vLink.Find(way => way.idMapTo == TOWN);
        Array.Clear(Me.listItemBag);
        rest();
        // Standing in the exit is not enough here: no sleep has just ended and no journey is set.
        // The hero leaves only once goToMap guides him.
        frames(50);
        Assert.Equal(MEADOW, LoadMapgame.mapID);
        (MapPopupQor.gI().mpoint, MapScr.lead) = (TOWN, Lead.Journey);
        MapPopupQor.gI().goToMap();
        within(5, () => isOnMap(TOWN), "the town");

        void rest()
        {
            within(2, () => Me.statusM == Char.S_STAND, "the ground");
            Me.placeAt((exit.minX + exit.maxX) / 2, exit.maxY);
            Me.sendMove(true);
        }
    }

    [Fact]
    public void Hypnotised_heroes_walk_on_the_floor_of_every_map()
    {
        enterMeadow();
        float floor = Me.y;
        Input.Press(Key.UpArrow, true);
        // The effect has to catch the hero high in the air, so that five frames later his return
        // to the floor is a visible result.
        within(1, () => Me.cp1 == 1, "the second jump");
        Input.Press(Key.UpArrow, false);
        command("/effect 54 6");
        frames(5);
        Assert.Equal((floor, true), (Me.y, Me.isBiThoiMien));
        assertFree();
        Assert.Equal(floor, Me.y);

        travel(TOWN);
        within(2, () => Me.statusM == Char.S_STAND, "the ground");
        floor = Me.y;
        // There must be ground right under the hero, or an unchanged y would not show that he
        // walks on a floor.
        Assert.NotEqual(0, LoadMapgame.tileTypeAt((int)Me.x, (int)Me.y, LoadMapgame.T_TOP));
        Assert.True(Stage.Camera.Background.SameAs(Color.Black));
        assertFree();
        Assert.Equal((floor, true), (Me.y, Me.isBiThoiMien));

        within(6, () => !Me.isBiThoiMien, "the awakening");
        Assert.True(Stage.Camera.Background.SameAs(MyFontLib.getColor(LoadMapgame.SKYCOLOR[LoadMapgame.typeBg])));
        strike(Key.UpArrow);
        Assert.Equal(Char.S_JUMP, Me.statusM);
    }

    // Lan has jumped to the left, and walks to the right before the landing is shown.
    [Fact]
    public void A_hypnotised_hero_sees_others_walk_forwards()
    {
        enterMeadow();
        Char lan = meet("Lan");
        within(2, () => lan.statusM == Char.S_STAND, "the ground");
        command("/effect 54 60");
        (int x, int y) = ((int)lan.x, (int)lan.y);
        Player own = server.Game.Players.Single();
        line.Push(() =>
        {
            // The first message carries the jump in its last two bytes and the second is a plain
            // walk. Both go out in one push, so the walk arrives before the jump has been drawn.
            own.Room.Tell(MainCommand.Move, w => w.Int(lan.charID).Short(x).Short(y).Byte(-40).Byte(-80));
            own.Room.Tell(MainCommand.Move, w => w.Int(lan.charID).Short(x + 60).Short(y));
        });
        for (int i = 0; i < 30 && lan.x < x + 60; i++)
        {
            float before = lan.x;
            frames();
            Assert.True(lan.x >= before, "Lan walks backwards");
        }
        Assert.Equal(x + 60, lan.x);

        // Taken while Lan faces right, so the way back to x has to turn the figure round.
        bool faces = lan.objSpine.Mirrored;
        line.Push(() => own.Room.Tell(MainCommand.Move, w => w.Int(lan.charID).Short(x).Short(y)));
        within(2, () => lan.x == x, "the way back");
        Assert.NotEqual(faces, lan.objSpine.Mirrored);
    }

    [Fact]
    public void After_hypnosis_the_attack_key_targets_the_monster_again()
    {
        enterMeadow();
        MonsterGame boss = faceBoss();
        Char lan = meet("Lan");
        Player own = server.Game.Players.Single();
        // For this effect the message goes on with a height, a byte 1 and the id of the player who
        // becomes the target, in place of the x and y sent for effects 2, 3 and 14.
        line.Push(() => own.Send(StateCommand.EffectAdded, w => w.Byte(EffectGame.EFF_54).Int(0).Int(60_000).Int((int)Me.y).Byte(1).Int(lan.charID)));
        Assert.Same(lan, Me.target);
        line.Push(() => own.Send(StateCommand.EffectRemoved, w => w.Byte(EffectGame.EFF_54)));
        Assert.False(Me.isBiThoiMien);
        strike(Key.Return);
        Assert.Same(boss, Me.target);
    }

    [Fact]
    public void The_icon_rows_are_hidden_only_during_hypnosis()
    {
        enterMeadow();
        frames(50);
        // The same object is watched throughout, so the rows have to be hidden and shown again,
        // not built anew.
        UIObject rows = (UIObject)Stage.Find("iconRows");
        Assert.True(rows.ActiveInTree);
        command("/effect 54 3");
        within(2, () => !rows.ActiveInTree, "the rows out of sight");
        within(5, () => rows.ActiveInTree, "the rows after the hypnosis");
    }

    [Theory]
    [InlineData(11)]
    [InlineData(12)]
    public void Renewed_invisibility_shows_no_smoke(int effect)
    {
        enterMeadow();
        command($"/effect {effect} 10");
        // Gives whatever the first start shows time to pass before the count is taken.
        frames(100);
        int seen = Effect02.vEffect2.Count;
        command($"/effect {effect} 60");
        Assert.Equal(seen, Effect02.vEffect2.Count);
        Assert.InRange(Me.listEff.Single().secondsLeft(), 58, 60);
        // The first 10 seconds are over by now, and their end must not lift the renewed effect.
        frames(10 * FRAMES_A_SECOND);
        Assert.True(Me.isHiding);
    }
}
