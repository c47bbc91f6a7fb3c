/*
 * Keeps keys and pads down over many frames and checks that the hero goes on doing what the latest
 * input asked for. Hold and LetGo only change the state of a key, and the game acts on it in the
 * frames that follow, so the tests alternate input and frames. Results are read from the hero's
 * place and state and from counters of sent messages, which some tests set back to zero before the
 * stretch they measure. A key stays down until LetGo, even across the checks in between.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// Held keys stay held, and the latest input counts.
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

    /// <summary>
    /// The first five frames let the run get going. The sign of side makes a way in the wrong
    /// direction negative: with side 1, a run of 30 to the left gives -30 and fails.
    /// </summary>
    void AssertRuns(int side, string when)
    {
        frames(5);
        float x = Me.x;
        frames(10);
        Assert.True((Me.x - x) * side > 10, when);
    }

    /// <summary>
    /// Twenty frames let the hero come to rest; after that his place must not change at all.
    /// </summary>
    void AssertStands(string when)
    {
        frames(20);
        float x = Me.x;
        frames(10);
        Assert.True(Me.x == x, when);
    }

    /// <summary>
    /// Steps through the pads until the wanted one is active. A value that the button never reaches
    /// would keep the loop running forever.
    /// </summary>
    void ChoosePad(int pad)
    {
        while (SettingPopupQor.typeControl != pad) Map.doButIcon(MapScr.BUT_NEXT_PAD);
        frames(3);
    }

    /// <summary>Lets the computer hang for half a second, for which the game makes up at once.</summary>
    void Stall()
    {
        // The clock counts milliseconds and the frame time seconds, so both must advance by the
        // same half second.
        now += 500;
        GameLoop.Frame(0.5f);
    }

    float WayDuring(Action action)
    {
        float x = Me.x;
        action();
        return Me.x - x;
    }

    [Fact]
    public void A_stall_neither_ends_nor_prolongs_a_run()
    {
        enterMeadow();
        Hold(Key.D);
        frames(10);
        Assert.InRange(WayDuring(Stall), 60, 100);
        // No frame runs between the release and the stall, so the stall itself has to take the
        // release into account. Up to 20 units of slowing down are allowed.
        LetGo(Key.D);
        Assert.InRange(WayDuring(Stall), 0, 20);
    }

    [Fact]
    public void Every_held_skill_key_repeats_its_attack()
    {
        enterMeadow();
        Skill plain = Me.listSkill[0];
        for (int slot = 0; slot < 7; slot++)
        {
            faceBoss();
            // Emptying the other slots makes sure that the attacks come from the key under test.
            MapScr.listSkillFire = new Skill[7];
            MapScr.listSkillFire[slot] = plain;
            attacks = 0;
            // The codes of the digit keys follow each other: slot 0 is Alpha1 and slot 6 is
            // Alpha7.
            Hold(Key.Alpha1 + slot);
            frames(SIX_SECONDS / 2);
            // A click elsewhere releases no key.
            click(new(640, 700));
            frames(SIX_SECONDS / 2);
            LetGo(Key.Alpha1 + slot);
            frames(30);
            Assert.True(attacks >= 4, $"key {slot + 1}: {attacks} attacks");
        }
    }

    [Fact]
    public void Of_two_held_skill_keys_the_last_one_counts()
    {
        enterMeadow(SWORD, "/skills");
        faceBoss();
        Skill[] two = [.. Me.listSkillFight.Where(skill => skill.isAttack() && !skill.isSkillUseAvailableNo()).Take(2)];
        (MapScr.listSkillFire[0], MapScr.listSkillFire[2]) = (two[0], two[1]);
        Hold(Key.Alpha1);
        frames(100);
        Assert.Same(two[0], Me.myskill);
        // Alpha1 is still down, so the change of skill has to come from the later press.
        Hold(Key.Alpha3);
        within(2, () => Me.myskill == two[1], "the other skill");
    }

    [Fact]
    public void A_held_attack_key_walks_to_an_enemy_and_repeats_attacks()
    {
        enterMeadow();
        faceBoss(190);
        Hold(Key.Return);
        frames(SIX_SECONDS);
        Assert.InRange(attacks, 4, 100);
        LetGo(Key.Return);
        // An attack already under way may end before the count starts anew. What is counted
        // afterwards would come from a key still taken as held.
        frames(30);
        attacks = 0;
        frames(100);
        Assert.Equal(0, attacks);
    }

    // The path there begins with a step to the other side.
    [Fact]
    public void A_held_skill_key_walks_up_to_an_enemy()
    {
        const int BETWEEN_TWO_GROUNDS = 380;
        enterMeadow();
        faceBoss(-140);
        Me.placeAt(BETWEEN_TWO_GROUNDS, Me.y);
        Me.sendMove(true);
        Hold(Key.Alpha1);
        within(5, () => attacks > 0, "an attack");
    }

    [Theory]
    [InlineData("duel")]
    [InlineData("vendetta")]
    [InlineData("slaughter")]
    public void A_fight_with_a_player_interrupts_the_walk_to_a_monster(string fight)
    {
        enterMeadow();
        Me.placeAt(MapScr.listMob[0].x + 300, Me.y);
        Me.sendMove(true);
        Char other = meet("Linh");
        faceBoss(-190);
        int playerAttacks = 0;
        line.OnSend += m => playerAttacks += m.command == CmdMsg.PLAYER_ATTACK_PLAYER ? 1 : 0;
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way to the boss");
        other.placeAt(Me.x + 100, Me.y);
        // The focus on the boss no longer counts as the player's own choice, so the other player
        // can take its place.
        Char.isManualFocus = false;
        // Each kind of fight marks the opponent differently: a duel and a vendetta by an id kept
        // for the hero, a slaughter by the other player's own state and a stroke against the hero.
        if (fight == "duel") Me.testCharId = Map.cLastFocusID = other.charID;
        else if (fight == "vendetta") Me.killCharId = other.charID;
        else
        {
            other.tPk = Char.T_PK_DOSAT;
            other.noteStroke(Me);
        }
        // The counter takes only attacks on players, so one on the boss would not satisfy the
        // wait.
        within(5, () => playerAttacks > 0, "an attack");
    }

    [Fact]
    public void The_hero_stops_to_attack_an_approaching_enemy()
    {
        enterMeadow();
        MonsterGame boss = faceBoss(190);
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way to the boss");
        // The boss jumps from a distance of 190 to one of 30 while the hero is still following his
        // path.
        boss.x = (int)Me.x + 30;
        within(1, () => attacks > 0, "an attack");
        LetGo(Key.Alpha1);
        AssertStands("the enemy is in reach");
        // The hero stays on his side of the boss, at most 40 away, instead of finishing the old
        // path and running past.
        Assert.InRange(Me.x, boss.x - 40, boss.x);
    }

    // An operator's skills may reach less far than the practice server's.
    [Theory]
    [InlineData(40)]
    [InlineData(24)]
    public void A_held_skill_key_walks_into_reach_of_a_player(short reach)
    {
        enterMeadow();
        command("/freeze 600");
        Char enemy = meet("Linh");
        command("/stance 3");
        // Linh came last into the room. Her many hit points keep her alive through all the rounds
        // below.
        server.Game.Players.Single().Room.Locals.Last().Self.Hp = 1_000_000;
        frames(200);
        MapScr.listSkillFire[0].dx = reach;
        // Failures are collected instead of ending the test, so one run lists each place, side and
        // facing from which no attack came.
        List<string> frozen = [];
        // Moves the enemy in steps of 5 across one LoadMapgame.size, with four trials at each
        // place: the hero to the left or right, the enemy facing either way.
        for (int place = 0; place < LoadMapgame.size; place += 5)
            foreach (int side in new[] { -1, 1 })
                foreach (int dir in new[] { -1, 1 })
                {
                    enemy.placeAt(240 + place, Me.y);
                    enemy.dir = (sbyte)dir;
                    Me.placeAt(enemy.x + side * 110, Me.y);
                    Me.sendMove(true);
                    frames(30);
                    clickOn(enemy);
                    attacks = 0;
                    Hold(Key.Alpha1);
                    // Ends at the first attack. Three seconds without one count as frozen.
                    for (int i = 0; i < 3 * FRAMES_A_SECOND && attacks == 0; i++) frames();
                    if (attacks == 0) frozen.Add($"{enemy.x} {side} {dir}: {Me.x}");
                    LetGo(Key.Alpha1);
                    // The next trial must start from a standing hero, or the rest of this attack
                    // would reach into it.
                    until(() => Me.skillPaint == null && Me.statusM == Char.S_STAND, "the end of the attack");
                }
        Assert.Empty(frozen);
    }

    [Fact]
    public void After_a_fall_the_hero_takes_a_new_path_to_the_target()
    {
        const int PLATFORM = 336, END = 640, GROUND = 384;
        enterMeadow(SWORD, "/freeze 600");
        (Me.monsterFocus, Char.isManualFocus) = (MapScr.listMob.Find(static m => m.y == PLATFORM && m.x < END), true);
        Me.placeAt(END, PLATFORM);
        Me.sendMove(true);
        Hold(Key.Alpha1);
        within(1, () => Me.isFindPath, "the way along the platform");
        // The same x but 48 lower, as after a fall. The path along the platform no longer fits, so
        // an attack requires a new one.
        Me.placeAt(END, GROUND);
        Me.sendMove(true);
        within(20, () => attacks > 0, "an attack");
    }

    [Theory]
    [InlineData("quest row")]
    [InlineData("button")]
    [InlineData("F2")]
    public void Guidance_started_during_a_run_survives_the_held_key(string what)
    {
        enterMeadow();
        Hold(Key.D);
        AssertRuns(1, "the hero runs");
        if (what == "quest row") Map.clickTask(MapScr.SIDE_ROW, null);
        else if (what == "button") pressAutoPlay();
        else strike(Key.F2);
        frames(30);
        // The key was down before the guidance began, so neither holding it on nor releasing it
        // may count as a new command. Only a fresh press, below, takes control back.
        Assert.True(IsLed(), "with the key still down");
        LetGo(Key.D);
        frames(30);
        Assert.True(IsLed(), "and once it is up");

        Hold(Key.D);
        frames(2);
        Assert.False(IsLed(), "until it is pressed anew");

        // Being led shows in one of two flags, so a single check serves all three ways of starting
        // it.
        static bool IsLed() => MapScr.isClickAutoFind || AutomaticPopupQor.isAuto;
    }

    [Theory]
    [InlineData(EffectTemplate.STUN)]
    [InlineData(EffectTemplate.FREEZE)]
    [InlineData(EffectTemplate.ROOT)]
    public void After_a_hindrance_a_held_key_resumes_the_run(int effect)
    {
        enterMeadow();
        Hold(Key.RightArrow);
        AssertRuns(1, "the hero runs");
        command($"/effect {effect} 1");
        Assert.True(Me.isLockMove);
        AssertStands("the hero is hindered");
        within(2, () => !Me.isLockMove, "the end");
        AssertRuns(1, "the hero runs on");

        // This time the key goes up while the hero cannot move. The release must still be noticed,
        // or he would run off once the effect ends.
        command($"/effect {effect} 1");
        LetGo(Key.RightArrow);
        within(2, () => !Me.isLockMove, "the end");
        AssertStands("the key was released meanwhile");
    }

    [Fact]
    public void After_a_long_attack_a_held_key_resumes_the_run()
    {
        const int SPEAR = 3, LONG_ATTACK = 24;
        enterMeadow(SPEAR, $"/skills {LONG_ATTACK}");
        faceBoss(100);
        Hold(Key.D);
        AssertRuns(1, "the hero runs");
        pressSlot(1);
        // Makes sure that the attack has begun. Otherwise skillPaint would still be null and the
        // next wait would end at once.
        Assert.Equal((LONG_ATTACK, true), (Me.myskill.template.id, Me.skillPaint != null));
        within(3, () => Me.skillPaint == null, "the end of the attack");
        AssertRuns(1, "the hero runs on");
    }

    [Fact]
    public void A_held_skill_key_talks_only_once()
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
            // The windows are closed with the key still down. During the next 100 frames that key
            // must not start a second talk.
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
            frames(100);
            LetGo(Key.Alpha1 + slot);
            frames(5);
            Assert.Equal(1, talks);
        }
    }

    /// <summary>Places the hero beside a guard who answers only by a speech bubble, with monsters in view.</summary>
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
    public void A_held_key_attacks_after_an_npc_has_answered(Key key)
    {
        StandAtGuard();
        Hold(key);
        // The guard opens no window, so the talk shows only in the counter. The same press must
        // then go on to the monsters, and the final count of 1 shows that it did not address the
        // guard again.
        within(2, () => talks > 0, "the talk");
        within(5, () => attacks > 0, "an attack");
        Assert.Equal(1, talks);
    }

    // The delay of a request in exchanges, and the frames for which the key is down and up.
    [Theory]
    [InlineData(0, 3, 50)]
    [InlineData(0, 8, 50)]
    [InlineData(0, 8, 15)]
    [InlineData(5, 8, 15)]
    public void Talking_by_a_skill_key_keeps_the_hero_in_place(int lag, int down, int up)
    {
        StandAtGuard();
        // Set only after the arrival, so that the delay affects the taps and not the journey.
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
        // The place is compared exactly, so a single step towards a monster fails. Requiring a
        // talk keeps the test from passing when the taps do nothing.
        Assert.Equal((true, 0, x), (talks > 0, attacks, Me.x));
    }

    [Fact]
    public void A_skill_key_beside_a_friend_opens_the_friends_menu()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND, "the ground");
        Me.placeAt(Me.x + 240, Me.y);
        Me.sendMove(true);
        meet("Linh");
        frames(50);
        // The second round shows that closing the menu leaves the friend open to both keys again.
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
    public void A_held_key_opens_a_menu_once_and_starts_no_walk()
    {
        enterMeadow();
        Char other = meet("Linh");
        MapScr.listSkillFire[1] = Me.listSkill[0];
        (Me.charFocus, Char.isManualFocus, Me.monsterFocus) = (other, true, null);
        Hold(Key.Alpha2);
        within(1, () => GameCanvas.menu != null, "the menu");
        GameCanvas.closeMenu();
        frames(60);
        Assert.Null(GameCanvas.menu);
        // Alpha2 is still down when D joins it. The run must neither reopen the menu nor be held
        // up by the friend.
        Hold(Key.D);
        frames(60);
        Assert.Null(GameCanvas.menu);
        AssertRuns(1, "the hero runs past the friend");
    }

    [Theory]
    [InlineData(Key.F1)]
    [InlineData(Key.M)]
    [InlineData(Key.Space)]
    public void A_command_key_works_whatever_other_keys_do(Key key)
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND, "the ground");
        // Three keys, each going down and then up, make six rounds. The round with the release
        // also leaves the key up for the next one.
        foreach (Key other in new[] { Key.RightArrow, Key.D, Key.Alpha3 })
            foreach (bool isDown in new[] { true, false })
            {
                Input.Press(key, true);
                // With no step of the game in between, the press, the other key and the release
                // all come before the next step. The command must not be lost when a later input
                // follows it.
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
    public void A_short_tap_on_a_jump_button_is_a_jump(int pad)
    {
        enterMeadow();
        ChoosePad(pad);
        Vector2 place = middle(pad == SettingPopupQor.T_2_HUONG ? Map.objSelectSkill[0] : Map.imgControl_3Huong[2]);
        Input.Touch(0, TouchPhase.Began, place);
        // The touch begins and ends before the game takes a step, so the jump has to be remembered
        // until then.
        FrameAlone();
        Input.Touch(0, TouchPhase.Ended, place);
        FrameAlone();
        frames();
        Assert.Equal(Char.S_JUMP, Me.statusM);
        // A touch this short must not leave a key held, either.
        Assert.DoesNotContain(true, GameCanvas.kHold);
    }

    [Fact]
    public void A_jump_to_the_side_is_not_reported_in_each_tick()
    {
        const int MOST_REPORTS = 5;
        enterMeadow();
        Hold(Key.D);
        frames(10);
        int reports = 0;
        line.OnSend += m => reports += m.command == CmdMsg.PLAYER_MOVE ? 1 : 0;
        strike(Key.W);
        until(() => Me.statusM == Char.S_RUN, "the ground");
        // At least one report must go out during the jump, but far fewer than one for each tick in
        // the air.
        Assert.InRange(reports, 1, MOST_REPORTS);
    }

    [Fact]
    public void A_release_ends_only_its_own_press()
    {
        enterMeadow();
        ChoosePad(SettingPopupQor.T_2_HUONG);
        Vector2 right = middle(Map.imgControl[1]);
        Input.Touch(0, TouchPhase.Began, right);
        AssertRuns(1, "by the pad");
        Hold(Key.D);
        // Pad and key now both ask for a run to the right. Letting the key go may take away only
        // its own share.
        frames();
        LetGo(Key.D);
        AssertRuns(1, "by the pad, after a tap on the key");
        strike(Key.W);
        Assert.Equal(Char.S_JUMP, Me.statusM);

        Hold(Key.D);
        frames(2);
        // The reverse case: the finger leaves the pad while the key is still down, and the run
        // must go on.
        Input.Touch(0, TouchPhase.Ended, right);
        AssertRuns(1, "by the key, after the pad");

        strike(Key.F2);
        // D was pressed before auto-play began, so its release must not end auto-play.
        LetGo(Key.D);
        frames(5);
        Assert.True(AutomaticPopupQor.isAuto);
    }

    [Fact]
    public void Releasing_a_pad_does_not_end_auto_play_started_since()
    {
        enterMeadow();
        foreach (int pad in new[] { SettingPopupQor.T_3_HUONG, SettingPopupQor.T_2_HUONG })
        {
            ChoosePad(pad);
            Vector2 right = middle(pad == SettingPopupQor.T_2_HUONG ? Map.imgControl[1] : Map.imgControl_3Huong[1]);
            Input.Touch(0, TouchPhase.Began, right);
            AssertRuns(1, "by the pad");
            strike(Key.F2);
            frames(10);
            Input.Touch(0, TouchPhase.Ended, right);
            frames(10);
            Assert.True(AutomaticPopupQor.isAuto);
            // Switches auto-play off again, so that the next pad starts with a standing hero.
            strike(Key.F2);
            until(() => Me.statusM == Char.S_STAND, "the ground");
        }
    }
}
