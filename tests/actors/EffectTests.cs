/*
 * Checks effects, speech bubbles, shots, eggs and dropped items by their exact course over time.
 * Most tests put an object into a shared list, directly or through the class's own add method, run
 * Ticks and compare place, lifetime or damage with worked values. Objects outside the lists that
 * Ticks walks are updated through its action instead. Pictures are placed by fixUpdate, so it has
 * to run before a test measures them.
 */
namespace Kessar.Tests;

public class EffectTests : CreatureTest
{
    /// <summary>
    /// Runs until no effect is left and returns the ticks needed. A result equal to the limit means
    /// that something was still running.
    /// </summary>
    static int Lasts(int most)
    {
        int ticks = 0;
        while (Effect02.vEffect2.Count > 0 && ticks < most)
        {
            Ticks(1);
            ticks++;
        }
        return ticks;
    }

    /// <summary>
    /// Ticks are frames times pace times loops: 4 x 2 x 2 = 16. Loops of 0 still play once, and a
    /// pace of -1 counts as 1. Loops of -1 or a pace of 0 never end, so those rows show the limit
    /// of 300.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 16)]
    [InlineData(1, 1, 4)]
    [InlineData(1, 0, 4)]
    [InlineData(-1, 3, 12)]
    [InlineData(1, -1, 300)]
    [InlineData(0, 1, 300)]
    public void An_effect_plays_the_requested_number_of_times(sbyte pace, int loops, int ticks)
    {
        GameCanvas.gameTick = 0;
        ManagerDataGame.listEffect[5] = new() { countUpdate = pace, arrEfInfo = [new(), new(), new(), new()] };
        SmallEff.addEffect(5, 100, 100, loops);
        Assert.Equal(ticks, Lasts(300));
    }

    [Fact]
    public void Unknown_effects_are_ignored()
    {
        // The ids lie just below the table, just above its last entry 179, and far beyond it.
        SmallEff.addEffect(-1, 100, 100, 1);
        SmallEff.addEffect(180, Me, 1);
        SmallEff.addEffect(9999, Me, 1);
        Assert.Empty(Effect02.vEffect2);
        // Created past the check in addEffect; drawing it must simply not throw.
        new SmallEff(9999).fixUpdate();
    }

    [Fact]
    public void An_effect_ends_when_its_character_leaves()
    {
        Char other = new();
        MapScr.listCharInMap.Add(other);
        SmallEff.addEffect(5, other, -1);
        Ticks(50);
        // One frame in an endless loop: it must outlive 50 ticks while the character is on the
        // map. After the character has gone, a few ticks of delay are allowed.
        Assert.Single(Effect02.vEffect2);
        MapScr.listCharInMap.Clear();
        Assert.InRange(Lasts(100), 1, 11);
    }

    // The first picture and its copy: where each stands, for a picture of 8 x 6 units at (103, 98) or mirrored at (97, 98).
    [Theory]
    [InlineData(0, -1, 97, 0, 0)]
    [InlineData(1, -1, 103, 111, 98)]
    [InlineData(2, 1, 103, 103, 104)]
    public void A_frame_is_one_picture_or_a_pair(sbyte flip, int dir, float x, float xCopy, float yCopy)
    {
        ManagerImgSmall.getSpr(988).spr = Picture(8, 6);
        SmallEff effect = new() { eff = new() { iFlip = flip, arrEfInfo = [new() { dx = 3, dy = -2, idImg = 988 }] }, x = 100, y = 100, dir = dir };
        effect.fixUpdate();
        // A missing copy counts as 0, 0. With flip 1 the copy stands one width to the right, 103 +
        // 8 = 111; with flip 2 one height lower, 98 + 6 = 104. A pair ignores dir for its first
        // picture, which stays at 103.
        Assert.Equal((x, 98, xCopy, yCopy), (effect.imgRender.x, effect.imgRender.y, effect.imgRenderFlip?.x ?? 0, effect.imgRenderFlip?.y ?? 0));
    }

    [Theory]
    [InlineData(false, 80, 93)]
    [InlineData(true, 5, 100)]
    public void A_boss_skill_hits_in_place_or_only_flies_to_its_target(bool isThrown, int ticks, int health)
    {
        Me.y = Ground;
        // In place, the effect lasts its 80 ticks and takes 7 of 100 health. Thrown from 40 units
        // away, it ends on arrival after 5 ticks and takes nothing.
        Effect02.vEffect2.Add(new SkillEffBoss(Me.x - 40, Ground - 16, 1, 80, 0, 114, 7, 0, Me) { isMoveTo = isThrown });
        Assert.Equal((ticks, health), (Lasts(300), Me.HP));
    }

    [Theory]
    [InlineData("Hi", 64, 24)]
    [InlineData("A remark of one line", 100, 24)]
    [InlineData("A remark that is long enough for three of these lines", 100, 36)]
    public void A_speech_bubble_fits_its_text_and_follows_the_speaker(string text, float width, float height)
    {
        (Me.x, Me.y) = (200, Ground);
        ChatPopupEff bubble = ChatPopupEff.addChatPopup(text, 100, Me);
        bubble.fixUpdate();
        float x = bubble.objBg.X;
        // Sizes on the canvas are 2.5 times the units, so the speaker's step of 10 units below
        // moves the bubble by 25.
        Assert.Equal((width, height), (bubble.objBg.Size.X / 2.5f, bubble.objBg.Size.Y / 2.5f));
        Me.x += 10;
        Ticks(1, bubble.fixUpdate);
        Assert.Equal(x + 25, bubble.objBg.X, 0.01);
        // A duration of 100 gives about 200 ticks, of which one has already passed.
        Assert.InRange(Lasts(500), 198, 199);
        Assert.True(bubble.objBg.Destroyed);
    }

    /// <summary>
    /// Covers letters with marks, a script without spaces, one endless word, bare line breaks and
    /// combining marks, each of which can upset measuring or wrapping.
    /// </summary>
    [Theory]
    [InlineData("Ж", 100)]
    [InlineData("ộ", 100)]
    [InlineData("xin chào ", 100)]
    [InlineData("ยินดีต้อนรับ", 20)]
    [InlineData("W", 32_000)]
    [InlineData("\n", 300)]
    [InlineData("a\u0301\u0302", 100)]
    public void Text_stays_inside_a_speech_bubble_of_limited_height(string sign, int count)
    {
        const int MostHeight = 120;
        ChatPopupEff bubble = ChatPopupEff.addChatPopup(string.Concat(Enumerable.Repeat(sign, count)), 100, Me);
        bubble.fixUpdate();
        Engine.Clip lines = bubble.objBg.Children.OfType<Engine.UIText>().Single().LinesRect, box = bubble.objBg.ScreenRect;
        // At least 1 high, so that a bubble that drops its whole text fails; the width may be 0,
        // as line breaks alone have none.
        Assert.InRange(lines.Height, 1, box.Height);
        Assert.InRange(lines.Width, 0, box.Width);
        Assert.InRange(bubble.objBg.Size.Y / 2.5f, 24, MostHeight);
    }

    // On the ground, at the top of the screen, and below a display.
    [Theory]
    [InlineData(2, 260, 0, "Hi")]
    [InlineData(3, 260, 0, "A remark that is long enough for three of these lines")]
    [InlineData(5, 260, 0, "A remark that is long enough for three of these lines")]
    [InlineData(3, 90, 0, "A remark of one line")]
    [InlineData(4, 260, 150, "A remark of one line")]
    public void Speech_bubbles_of_neighbours_do_not_overlap(int count, int ground, int display, string text)
    {
        MapScr.gI().objBg = mUILib.CreatePanel(Engine.Stage.Canvas, 0, 0, 512, 288, "map");
        // The offset counts from the panel's centre: a display of 150 gets -69, so its top edge
        // meets the top of the map.
        mUILib.CreateImage(MapScr.gI().objBg, 0, (display - 288) / 2f, Picture(512, display));
        // Speakers stand 8 units apart while bubbles are at least 64 wide, so without evasion all
        // of them would overlap.
        Char[] friends = [.. Enumerable.Range(0, count).Select(i => new Char { x = 230 + 8 * i, y = ground })];
        float alone = placeOf(ChatPopupEff.addChatPopup(text, 100, friends[^1])).Y;
        Effect02.vEffect2.Clear();
        ChatPopupEff[] bubbles = [.. friends.Select(friend => ChatPopupEff.addChatPopup(text, 100, friend))];
        // Bubbles give way to each other, so one round is not enough: a bubble moved late can
        // affect one placed earlier. There are as many rounds as bubbles.
        for (int i = 0; i < count; i++) Array.ForEach(bubbles, bubble => bubble.fixUpdate());

        // The newest bubble stays where it would be without neighbours; the older ones have to
        // move.
        Assert.Equal(alone, placeOf(bubbles[^1]).Y);
        Engine.Clip free = new(0, display * 5 / 2, Engine.Screen.Width, Engine.Screen.Height);
        Engine.Clip[] places = [.. bubbles.Select(bubble => bubble.objBg.ScreenRect)];
        Assert.All(places, (place, i) =>
        {
            // A place that is unchanged when cut to the free area lies wholly inside it. Comparing
            // with earlier places only covers each pair once.
            Assert.Equal(place, place.Cut(free));
            Assert.All(places[..i], other => Assert.True(place.Cut(other).Empty));
        });

        static Engine.Clip placeOf(ChatPopupEff bubble)
        {
            bubble.fixUpdate();
            return bubble.objBg.ScreenRect;
        }
    }

    [Fact]
    public void A_speech_bubble_ends_with_the_next_one_or_its_speaker()
    {
        Char other = new();
        ChatPopupEff first = ChatPopupEff.addChatPopup("first", 100, other), second = ChatPopupEff.addChatPopup("second", 100, other);
        Ticks(2);
        // The older bubble stays in the list until the next tick, when it notices its successor.
        Assert.Equal([second], Effect02.vEffect2);
        other.close();
        Ticks(1);
        Assert.Empty(Effect02.vEffect2);
    }

    [Theory]
    [InlineData(150, 0)]
    [InlineData(40, 0)]
    [InlineData(-90, 48)]
    public void A_dart_flies_to_a_dummy_and_hits_it(int across, int down)
    {
        BuNhin dummy = new("Straw", (short)(200 + across), (short)(Ground + down));
        MonsterDartObj.addMonsterDart(200, Ground - 20, dummy);
        // Kept in a variable, since the dart leaves the list when it hits and its last place is
        // checked afterwards.
        var dart = (MonsterDartObj)Effect02.vEffect2[0];
        Ticks(31, () => Effect02.vEffect2.ToList().ForEach(effect => effect.fixUpdate()));
        Assert.True(dummy.isDamage);
        Assert.InRange(Util.distance(dart.x, dart.y, dummy.x, dummy.y - 10), 0, 23);
    }

    // Angles grow anticlockwise from the right, as the picture is drawn.
    [Fact]
    public void An_arrow_points_to_its_target()
    {
        ArrowObj arrow = new(Me, ArrowLooks.ARROW, Monster(260));
        (arrow.ax, arrow.ay) = (arrow.axTo - 30, arrow.ayTo + 30);
        arrow.paint();
        Assert.Equal(45, arrow.imgRender.obj.Rotation);
    }

    [Theory]
    [InlineData(MonsterAttackObj.NORMAL, 1)]
    [InlineData(MonsterAttackObj.UP_RUN, 3)]
    public void Homing_shots_find_their_target(int state, int shots)
    {
        Me.y = Ground;
        MapScr.listMonsterAttack.Add(new(0, 100, Ground, 300, Ground, MonsterAttackObj.MOD_ATTACK_ME, state));
        // Counted before any tick: creating a shot in the UP_RUN state puts two more into the
        // list.
        Assert.Equal(shots, MapScr.listMonsterAttack.Count);
        // Ticks does not walk this list. The copy is needed because shots remove themselves while
        // they are updated.
        Ticks(50, () => MapScr.listMonsterAttack.ToList().ForEach(shot => shot.update()));
        Assert.Empty(MapScr.listMonsterAttack);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_shot_at_a_character_who_left_shows_no_damage(bool leaves, int texts)
    {
        Char target = new() { x = 260, y = Ground };
        MapScr.listCharInMap.Add(target);
        ArrowEff.addArrowEff(false, ManagerDataGame.listMonsterTemplate[5], new(7, 0, false), target, 9, 200, Ground, 1);
        if (leaves)
        {
            target.vanish();
            MapScr.listCharInMap.Remove(target);
        }
        Assert.InRange(Lasts(50), 1, 49);
        // The shot still flies to its end, but damage appears only over a target that is on the
        // map. The list of texts stays null until the first one.
        Assert.Equal(texts, target.listFlyText?.Count ?? 0);
    }

    [Fact]
    public void An_egg_lands_and_breaks_and_releases_its_monster()
    {
        MonsterGame monster = EggMonterObj.ownerEgg = Monster(300);
        monster.setStatus(MonsterGame.S_DISSAPPEAR);
        EggMonterObj egg = new(300, 60);
        // The egg is in no list, so its update is passed as the action. It lands within 11 ticks,
        // and the monster stays hidden until the shell has broken.
        Ticks(11, egg.update);
        Assert.Equal((126, EggMonterObj.EGG_BREAK, MonsterGame.S_DISSAPPEAR), (egg.y, egg.status, monster.status));
        Ticks(4, egg.update);
        Assert.Equal(MonsterGame.S_WALK, monster.status);
    }

    [Fact]
    public void Looping_particles_burn_out_before_their_effect_ends()
    {
        Engine.DisplayObject fire = LoadData.getEffFire();
        fire.SetParent(LoadMapgame.objMap);
        EffectObj effect = new(fire, 3) { isLoop = true };
        Ticks(5, effect.update);
        Assert.False(effect.isRemove);
        // Ticks only calls the effect's update; the frames let the particles themselves die out,
        // which the next update then notices.
        frames(400);
        effect.update();
        Assert.True(effect.isRemove);
    }

    [Fact]
    public void A_dropped_item_pops_up_lands_and_flies_to_its_finder()
    {
        ManagerDataGame.listItemTemplate[9] = new(9, 0, 0, "", "", 0, 0, 0, false);
        ItemInMapObj item = new(1, 9, 300, 60, 280, Ground);
        MapScr.listItemMap.Add(item);
        Ticks(4);
        // Within four ticks the item has moved across to its landing x and risen by 12, from 60 to
        // 48, before it falls.
        Assert.Equal((280, 48), (item.x, item.y));
        Ticks(14);
        Assert.Equal(118, item.y);
        Ticks(5);
        Assert.Equal(Ground, item.y);

        item.setPoint(300, 100);
        Ticks(4);
        Assert.Equal((300, 100), (item.x, item.y));
        Ticks(1);
        Assert.Empty(MapScr.listItemMap);

        // No tile lies at this height, so the item must stop at the end height it was given and
        // not on the floor.
        ItemInMapObj onLedge = new(2, 9, 300, Ground, 300, Ground - 48);
        MapScr.listItemMap.Add(onLedge);
        Ticks(20);
        Assert.Equal(Ground - 48, onLedge.y);
    }
}
