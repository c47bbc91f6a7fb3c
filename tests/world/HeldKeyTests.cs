using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// What the hand holds stays held, and what the player has begun last counts.
public sealed class HeldKeyTests : FightingGame
{
    const int SIX_SECONDS = 6 * FRAMES_A_SECOND;

    int talks;

    protected override void login(string name)
    {
        base.login(name);
        line.OnSend += m => talks += m.command == CmdMsg.OPEN_UI_MENU ? 1 : 0;
    }

    static void Hold(Key key) => Input.Press(key, true);

    static void LetGo(Key key) => Input.Press(key, false);

    /// <summary>Plays a frame between two steps of the game.</summary>
    static void FrameAlone() => GameLoop.Frame(0);

    static Vector2 PlaceOf(UIObject o)
    {
        Clip r = o.ScreenRect;
        return new(r.X + r.Width / 2f, Screen.Height - r.Y - r.Height / 2f);
    }

    void AssertRuns(int side, string when)
    {
        frames(5);
        float x = Me.x;
        frames(10);
        Assert.True((Me.x - x) * side > 10, when);
    }

    void AssertStands(string when)
    {
        frames(20);
        float x = Me.x;
        frames(10);
        Assert.True(Me.x == x, when);
    }

    void ChoosePad(int pad)
    {
        while (SettingPopupQor.typeControl != pad) Map.doButIcon(MapScr.BUT_NEXT_PAD);
        frames(3);
    }

    /// <summary>The computer hangs for half a second, which is made up for at once.</summary>
    void Stall()
    {
        now += 500;
        GameLoop.Frame(0.5f);
    }

    float WayDuring(Action action)
    {
        float x = Me.x;
        action();
        return Me.x - x;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_stall_a_short_press_leads_as_far_as_ever(bool isByPad)
    {
        enterMeadow();
        ChoosePad(SettingPopupQor.T_3_HUONG);
        Vector2 right = PlaceOf(Map.imgControl_3Huong[1]);
        float way = WayDuring(() => Tap(frames: 7, during: () => frames()));
        Assert.InRange(WayDuring(() => Tap(frames: 6, Stall)), way - 5, way + 5);

        void Tap(int frames, Action during)
        {
            if (isByPad) Input.Touch(0, TouchPhase.Began, right);
            else Hold(Key.D);
            during();
            this.frames(frames);
            if (isByPad) Input.Touch(0, TouchPhase.Ended, right);
            else LetGo(Key.D);
            this.frames(30);
        }
    }

    [Fact]
    public void A_stall_that_is_made_up_for_ends_no_run_and_prolongs_none()
    {
        enterMeadow();
        Hold(Key.D);
        frames(10);
        Assert.InRange(WayDuring(Stall), 60, 100);
        LetGo(Key.D);
        Assert.InRange(WayDuring(Stall), 0, 20);
    }

    // Where every frame is that long there is no stall.
    [Fact]
    public void At_ten_pictures_a_second_a_key_counts_at_once()
    {
        enterMeadow();
        Hold(Key.D);
        Assert.InRange(WayDuring(() => GameLoop.Frame(0.1f, usual: 0.1f)), 12, 25);
    }

    [Fact]
    public void Each_skill_key_strikes_on_while_it_is_down()
    {
        enterMeadow();
        Skill plain = Me.listSkill[0];
        for (int slot = 0; slot < 7; slot++)
        {
            faceBoss();
            MapScr.listSkillFire = new Skill[7];
            MapScr.listSkillFire[slot] = plain;
            attacks = 0;
            Hold(Key.Alpha1 + slot);
            frames(SIX_SECONDS / 2);
            // A click elsewhere lets go of no key.
            click(new(640, 700));
            frames(SIX_SECONDS / 2);
            LetGo(Key.Alpha1 + slot);
            frames(30);
            Assert.True(attacks >= 4, $"key {slot + 1}: {attacks} blows");
        }
    }

    [Fact]
    public void Of_two_skill_keys_the_one_pressed_last_counts()
    {
        enterMeadow(SWORD, "/skills");
        faceBoss();
        Skill[] two = [.. Me.listSkillFight.Where(skill => skill.isAttack() && !skill.isSkillUseAvailableNo()).Take(2)];
        (MapScr.listSkillFire[0], MapScr.listSkillFire[2]) = (two[0], two[1]);
        Hold(Key.Alpha1);
        frames(100);
        Assert.Same(two[0], Me.myskill);
        Hold(Key.Alpha3);
        within(2, () => Me.myskill == two[1], "the other skill");
    }

    [Fact]
    public void The_fire_key_leads_him_to_his_foe_and_strikes_on_while_it_is_down()
    {
        enterMeadow();
        faceBoss(190);
        Hold(Key.Return);
        frames(SIX_SECONDS);
        Assert.InRange(attacks, 4, 100);
        LetGo(Key.Return);
        frames(30);
        attacks = 0;
        frames(100);
        Assert.Equal(0, attacks);
    }

    // The way there begins with a step to the other side.
    [Fact]
    public void Whoever_holds_a_skill_key_walks_up_to_his_foe()
    {
        const int BETWEEN_TWO_GROUNDS = 380;
        enterMeadow();
        faceBoss(-140);
        Me.placeAt(BETWEEN_TWO_GROUNDS, Me.y);
        Me.sendMove(true);
        Hold(Key.Alpha1);
        within(5, () => attacks > 0, "a blow");
    }

    [Theory]
    [InlineData("duel")]
    [InlineData("vendetta")]
    [InlineData("slaughter")]
    public void Whoever_walks_to_a_monster_turns_to_a_fight_with_somebody_that_begins_meanwhile(string fight)
    {
        enterMeadow();
        Me.placeAt(MapScr.listMob[0].x + 300, Me.y);
        Me.sendMove(true);
        Char other = meet("Linh");
        faceBoss(-190);
        int blows = 0;
        line.OnSend += m => blows += m.command == CmdMsg.PLAYER_ATTACK_PLAYER ? 1 : 0;
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way to the boss");
        other.placeAt(Me.x + 100, Me.y);
        Char.isManualFocus = false;
        if (fight == "duel") Me.testCharId = Map.cLastFocusID = other.charID;
        else if (fight == "vendetta") Me.killCharId = other.charID;
        else
        {
            other.tPk = Char.T_PK_DOSAT;
            other.noteStroke(Me);
        }
        within(5, () => blows > 0, "a blow");
    }

    [Fact]
    public void Whoever_walks_to_a_foe_who_comes_to_meet_him_stops_to_strike()
    {
        enterMeadow();
        MonsterGame boss = faceBoss(190);
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way to the boss");
        boss.x = (int)Me.x + 30;
        within(1, () => attacks > 0, "a blow");
        LetGo(Key.Alpha1);
        AssertStands("he is where he wants to be");
        Assert.InRange(Me.x, boss.x - 40, boss.x);
    }

    // An operator's skills may reach less far than the practice server's.
    [Theory]
    [InlineData(40)]
    [InlineData(24)]
    public void Whoever_holds_a_skill_key_comes_near_enough_to_strike_a_player(short reach)
    {
        enterMeadow();
        command("/freeze 600");
        Char foe = meet("Linh");
        command("/stance 3");
        server.Game.Players.Single().Room.Locals.Last().Self.Hp = 1_000_000;
        frames(200);
        MapScr.listSkillFire[0].dx = reach;
        List<string> frozen = [];
        for (int place = 0; place < LoadMapgame.size; place += 5)
            foreach (int side in new[] { -1, 1 })
                foreach (int dir in new[] { -1, 1 })
                {
                    foe.placeAt(240 + place, Me.y);
                    foe.dir = (sbyte)dir;
                    Me.placeAt(foe.x + side * 110, Me.y);
                    Me.sendMove(true);
                    frames(30);
                    clickOn(foe);
                    attacks = 0;
                    Hold(Key.Alpha1);
                    for (int i = 0; i < 3 * FRAMES_A_SECOND && attacks == 0; i++) frames();
                    if (attacks == 0) frozen.Add($"{foe.x} {side} {dir}: {Me.x}");
                    LetGo(Key.Alpha1);
                    until(() => Me.skillPaint == null && Me.statusM == Char.S_STAND, "the end of the blow");
                }
        Assert.Empty(frozen);
    }

    [Fact]
    public void Whoever_falls_off_his_way_sets_out_anew()
    {
        const int PLATFORM = 336, END = 640, GROUND = 384;
        enterMeadow(SWORD, "/freeze 600");
        (Me.monsterFocus, Char.isManualFocus) = (MapScr.listMob.Find(static m => m.y == PLATFORM && m.x < END), true);
        Me.placeAt(END, PLATFORM);
        Me.sendMove(true);
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way along the platform");
        Me.placeAt(END, GROUND);
        Me.sendMove(true);
        within(20, () => attacks > 0, "a blow");
    }

    [Theory]
    [InlineData("quest row")]
    [InlineData("button")]
    [InlineData("F2")]
    public void What_he_begins_while_he_runs_goes_on(string what)
    {
        enterMeadow();
        Hold(Key.D);
        AssertRuns(1, "he runs");
        if (what == "quest row") Map.clickTask(MapScr.SIDE_ROW, null);
        else if (what == "button") pressAutoPlay();
        else strike(Key.F2);
        frames(30);
        Assert.True(IsLed(), "with the key still down");
        LetGo(Key.D);
        frames(30);
        Assert.True(IsLed(), "and once it is up");

        Hold(Key.D);
        frames(2);
        Assert.False(IsLed(), "until he presses it anew");

        static bool IsLed() => MapScr.isClickAutoFind || AutomaticPopupQor.isAuto;
    }

    [Theory]
    [InlineData(EffectTemplate.STUN)]
    [InlineData(EffectTemplate.FREEZE)]
    [InlineData(EffectTemplate.ROOT)]
    public void Whoever_was_hindered_runs_on_if_the_key_is_still_down(int effect)
    {
        enterMeadow();
        Hold(Key.RightArrow);
        AssertRuns(1, "he runs");
        command($"/effect {effect} 1");
        Assert.True(Me.isLockMove);
        AssertStands("he is hindered");
        within(2, () => !Me.isLockMove, "the end");
        AssertRuns(1, "he runs on");

        command($"/effect {effect} 1");
        LetGo(Key.RightArrow);
        within(2, () => !Me.isLockMove, "the end");
        AssertStands("he has let go meanwhile");
    }

    [Fact]
    public void Whoever_runs_runs_on_after_a_great_blow()
    {
        const int SPEAR = 3, GREAT_BLOW = 24;
        enterMeadow(SPEAR, $"/skills {GREAT_BLOW}");
        faceBoss(100);
        Hold(Key.D);
        AssertRuns(1, "he runs");
        pressSlot(1);
        Assert.Equal((GREAT_BLOW, true), (Me.myskill.template.id, Me.skillPaint != null));
        within(3, () => Me.skillPaint == null, "the end of the blow");
        AssertRuns(1, "he runs on");
    }

    [Fact]
    public void A_key_that_stays_down_speaks_only_once()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND, "the ground");
        NpcGame npc = MapScr.listNpc.Find(static npc => npc.template.npcTemplateId == 9);
        Me.placeAt(npc.x - 20, Me.y);
        Me.sendMove(true);
        for (int slot = 0; slot < 7; slot++)
        {
            MapScr.listSkillFire = new Skill[7];
            MapScr.listSkillFire[slot] = Me.listSkill[0];
            talks = 0;
            (Me.npcFocus, Char.isManualFocus) = (npc, true);
            Hold(Key.Alpha1 + slot);
            within(2, () => GameCanvas.menu != null || GameCanvas.currentPop != null, $"the talk by key {slot + 1}");
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
            frames(100);
            LetGo(Key.Alpha1 + slot);
            frames(5);
            Assert.Equal(1, talks);
        }
    }

    /// <summary>Beside a guard who answers by a bubble alone, with monsters in view.</summary>
    void StandAtGuard()
    {
        const int VILLAGE = 27, GUARD = 35;
        arrive("Mai");
        travel(VILLAGE);
        until(() => Me.statusM == Char.S_STAND, "the ground");
        NpcGame guard = MapScr.getNpc(GUARD);
        Me.placeAt(guard.x, guard.y);
        Me.sendMove(true);
        frames(60);
    }

    [Theory]
    [InlineData(Key.Alpha1)]
    [InlineData(Key.Return)]
    public void Whoever_keeps_a_key_down_fights_once_somebody_has_answered(Key key)
    {
        StandAtGuard();
        Hold(key);
        within(2, () => talks > 0, "the talk");
        within(5, () => attacks > 0, "a blow");
        Assert.Equal(1, talks);
    }

    // Exchanges for which a request is on its way, and the frames on the key and above it.
    [Theory]
    [InlineData(0, 3, 50)]
    [InlineData(0, 8, 50)]
    [InlineData(0, 8, 15)]
    [InlineData(5, 8, 15)]
    public void Whoever_taps_a_skill_key_to_speak_stays_there(int lag, int down, int up)
    {
        StandAtGuard();
        line.Lag = lag;
        float x = Me.x;
        for (int tap = 0; tap < 5; tap++)
        {
            Hold(Key.Alpha1);
            frames(down);
            LetGo(Key.Alpha1);
            frames(up);
        }
        frames(50);
        Assert.Equal((true, 0, x), (talks > 0, attacks, Me.x));
    }

    [Fact]
    public void Whoever_taps_a_skill_key_beside_a_friend_opens_his_menu()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND, "the ground");
        Me.placeAt(Me.x + 240, Me.y);
        Me.sendMove(true);
        meet("Linh");
        frames(50);
        for (int time = 0; time < 2; time++)
        {
            strike(Key.Alpha1);
            Assert.NotNull(GameCanvas.menu);
            GameCanvas.closeMenu();
            frames(50);
            strike(Key.Return);
            Assert.NotNull(GameCanvas.menu);
            GameCanvas.closeMenu();
            frames(50);
        }
    }

    [Fact]
    public void A_key_that_stays_down_opens_a_menu_only_once_and_leads_back_to_nobody()
    {
        enterMeadow();
        Char other = meet("Linh");
        MapScr.listSkillFire[1] = Me.listSkill[0];
        (Me.charFocus, Char.isManualFocus, Me.monsterFocus) = (other, true, null);
        Hold(Key.Alpha2);
        within(1, () => GameCanvas.menu != null, "his menu");
        GameCanvas.closeMenu();
        frames(60);
        Assert.Null(GameCanvas.menu);
        Hold(Key.D);
        frames(60);
        Assert.Null(GameCanvas.menu);
        AssertRuns(1, "he runs past him");
    }

    [Theory]
    [InlineData(Key.F1)]
    [InlineData(Key.M)]
    [InlineData(Key.Space)]
    public void A_command_is_heard_whatever_other_keys_do_in_the_same_step(Key key)
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND, "the ground");
        foreach (Key other in new[] { Key.RightArrow, Key.D, Key.Alpha3 })
            foreach (bool isDown in new[] { true, false })
            {
                Input.Press(key, true);
                FrameAlone();
                Input.Press(other, isDown);
                FrameAlone();
                Input.Press(key, false);
                frames(3);
                Assert.True(Modal.top != null || ChatTextFieldQor.gI().isShow, $"{key} while {other} goes {(isDown ? "down" : "up")}");
                GameCanvas.closeMenu();
                GameCanvas.endPopup();
                ChatTextFieldQor.gI().close();
                frames(30);
            }
    }

    [Theory]
    [InlineData(SettingPopupQor.T_3_HUONG)]
    [InlineData(SettingPopupQor.T_2_HUONG)]
    public void A_tap_on_a_jump_button_between_two_steps_is_a_jump(int pad)
    {
        enterMeadow();
        ChoosePad(pad);
        Vector2 place = PlaceOf(pad == SettingPopupQor.T_2_HUONG ? Map.objSelectSkill[0] : Map.imgControl_3Huong[2]);
        Input.Touch(0, TouchPhase.Began, place);
        FrameAlone();
        Input.Touch(0, TouchPhase.Ended, place);
        FrameAlone();
        frames();
        Assert.Equal(Char.S_JUMP, Me.statusM);
        Assert.DoesNotContain(true, GameCanvas.kHold);
    }

    [Fact]
    public void A_release_ends_only_its_own_press()
    {
        enterMeadow();
        ChoosePad(SettingPopupQor.T_2_HUONG);
        Vector2 right = PlaceOf(Map.imgControl[1]);
        Input.Touch(0, TouchPhase.Began, right);
        AssertRuns(1, "by the pad");
        Hold(Key.D);
        frames();
        LetGo(Key.D);
        AssertRuns(1, "by the pad, after a tap on the key");
        strike(Key.W);
        Assert.Equal(Char.S_JUMP, Me.statusM);

        Hold(Key.D);
        frames(2);
        Input.Touch(0, TouchPhase.Ended, right);
        AssertRuns(1, "by the key, after the pad");

        strike(Key.F2);
        LetGo(Key.D);
        frames(5);
        Assert.True(AutomaticPopupQor.isAuto);
    }

    [Fact]
    public void A_pad_that_is_let_go_ends_nothing_that_has_begun_since()
    {
        enterMeadow();
        foreach (int pad in new[] { SettingPopupQor.T_3_HUONG, SettingPopupQor.T_2_HUONG })
        {
            ChoosePad(pad);
            Vector2 right = PlaceOf(pad == SettingPopupQor.T_2_HUONG ? Map.imgControl[1] : Map.imgControl_3Huong[1]);
            Input.Touch(0, TouchPhase.Began, right);
            AssertRuns(1, "by the pad");
            strike(Key.F2);
            frames(10);
            Input.Touch(0, TouchPhase.Ended, right);
            frames(10);
            Assert.True(AutomaticPopupQor.isAuto);
            strike(Key.F2);
            until(() => Me.statusM == Char.S_STAND, "the ground");
        }
    }
}
