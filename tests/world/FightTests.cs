using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Fights on the practice server, by the player's keys and buttons.
public sealed class FightTests : FightingGame
{
    const int BLADE = 5, FAN = 6, TAVRIX = 10;

    // They strike once more where they have carried him.
    static readonly short[] rushes = [40, 42];

    public static TheoryData<int> Classes => [.. Enumerable.Range(1, 10)];

    void fireUntil(Func<bool> isDone, string what, int seconds = 60)
    {
        for (long end = now + seconds * 1000; !isDone(); frames(10))
        {
            if (now > end) throw new TimeoutException(what);
            strike(Key.Return);
        }
    }

    [Fact]
    public void A_newcomer_kills_loots_and_rises()
    {
        enterMeadow();
        until(() => Me.monsterFocus != null, "the nearest monster");
        pressSlot(0);
        (int level, int things) = (Me.level, Me.listItemBag.Sum(item => item?.quantity ?? 0));
        bool hasLoot() => Me.listItemBag.Sum(item => item?.quantity ?? 0) > things;
        for (int taps = 0; Me.level == level || !hasLoot(); taps++)
        {
            Assert.True(taps < 200, "no loot and no level");
            tap(Map.imgFight);
            frames(60);
        }
    }

    [Theory]
    [MemberData(nameof(Classes))]
    public void Every_skill_of_a_class_works_with_one_request_and_leaves_the_hero_free(int nClass)
    {
        enterMeadow(nClass, "/skills", "/rage 600");
        foreach (Skill skill in Me.listSkillFight.Where(skill => skill.isAttack() || skill.isBuff()).ToArray())
        {
            command("/skills " + skill.template.id);
            MonsterGame boss = faceBoss();
            if (skill.isBuffOnOther()) continue;
            int sent = attacks;
            pressSlot(skill.template.id == 0 ? 0 : 1);
            string what = $"skill {skill.template.id}";
            Assert.True(Me.skillPaint != null, what);
            within(3, () => isAtRest(), what);
            exchange();
            int requests = !skill.isAttack() ? 0 : rushes.Contains(skill.template.id) ? 2 : 1;
            Assert.Equal((what, requests, skill.isAttack()), (what, attacks - sent, boss.hp < boss.maxHp));
        }
    }

    static bool isAtRest() => Me.skillPaint == null && !Me.isAttackAnim && !Me.isBlinking && Me.arr == null && Me.effPaints?.Any(mark => mark != null) != true
        && Me.imgEffSkill0.All(picture => picture == null) && !ArrowObj.list.Exists(arrow => arrow.owner == Me);

    public static TheoryData<int, int, string> Crossings()
    {
        TheoryData<int, int, string> cases = [];
        foreach ((int nClass, int skill) in new[] { (SWORD, 5), (BOW, 0), (TAVRIX, 140) })
            foreach (string crossing in new[] { "target dies", "target vanishes", "other target", "map", "death", "stun", "mount", "look", "line" })
                cases.Add(nClass, skill, crossing);
        return cases;
    }

    [Theory]
    [MemberData(nameof(Crossings))]
    public void Whatever_crosses_an_attack_the_hero_can_act_again(int nClass, int skill, string crossing)
    {
        enterMeadow(nClass, "/skills " + skill);
        MonsterGame boss = faceBoss(nClass == BOW ? 140 : 40);
        pressSlot(skill == 0 ? 0 : 1);
        until(() => nClass == BOW ? Me.arr != null : Me.indexSkill == 2, "the middle of the attack");
        cross(crossing, boss);
        within(3, () => isAtRest() && Me.statusM == Char.S_STAND && !Char.isLockKey, "rest");
        Assert.InRange(attacks, 0, 1);

        int sent = attacks;
        faceBoss();
        pressSlot(0);
        within(2, () => attacks == sent + 1 && isAtRest(), "the next attack");
        float x = Me.x;
        Input.Press(Key.LeftArrow, true);
        frames(20);
        Assert.True(Me.x < x);
        Assert.Equal(Me.nameMove, Me.nameAnim);
    }

    void cross(string crossing, MonsterGame target)
    {
        switch (crossing)
        {
            case "target dies": target.startDie(); break;
            case "target vanishes": target.startDieNow(); break;
            case "other target": Me.monsterFocus = MapScr.listMob[1]; break;
            case "stun": command("/effect 3 1"); break;
            case "mount": Me.isThuCuoi = true; break;
            case "look": Me.refreshSpine(); break;
            case "map":
                travel(1);
                travel(MEADOW);
                break;
            case "death":
                command("/die");
                until(() => Me.statusM == Char.S_DEAD, "death");
                Service.gI().wakeUpFromDead();
                break;
            default:
                Service.gI().chat("/drop");
                until(() => GameCanvas.currentScr is not MapScr, "the lost line");
                GameCanvas.endDlg();
                login("Mai");
                until(() => isOnMap(MEADOW) && MapScr.listMob[0].isUpdate(), "the return");
                break;
        }
    }

    [Fact]
    public void A_shield_shrinks_with_every_blow_and_shows_the_health_again_when_it_is_gone()
    {
        const int SHIELD_OF_AIR = 48, EVEN_FOE = 25;
        enterMeadow(FAN, "/level 30", $"/skills {SHIELD_OF_AIR}");
        pressSlot(1);
        within(3, () => Me.isArmor, "the shield");
        EffectGame shield = Me.getEffByID(EffectGame.EFF_ARMOR);
        Assert.Equal(100, shield.param);

        command($"/monster {EVEN_FOE}");
        (Me.monsterFocus, Char.isManualFocus) = (MapScr.listMob[^1], true);
        pressSlot(0);
        fireUntil(() => shield.param < 100, "a blow on the shield");
        Assert.Equal((Me.isArmor, Me.maxHP), (true, Me.HP));
        fireUntil(() => !Me.isArmor, "the blow that ends it", seconds: 10);
        within(1, () => Me.HP < Me.maxHP, "a wound");
    }

    // Each is named by the number that it came with, however many have gone since.
    [Fact]
    public void Summoned_monsters_fall_one_after_the_other()
    {
        enterMeadow(SWORD, "/level 30", "/skills 0", "/monster 0", "/monster 0", "/monster 0");
        int settled = MapScr.listMob.Count - 3;
        MonsterGame[] summoned = [.. MapScr.listMob.Skip(settled)];
        foreach (MonsterGame monster in summoned)
        {
            (Me.monsterFocus, Char.isManualFocus) = (monster, true);
            fireUntil(() => !MapScr.listMob.Contains(monster), $"the fall of monster {monster.id}", seconds: 10);
        }
        Assert.Equal(settled, MapScr.listMob.Count);

        command("/monster 0");
        MonsterGame late = MapScr.listMob[^1];
        (Me.monsterFocus, Char.isManualFocus) = (late, true);
        fireUntil(() => late.hp < late.maxHp, "a wound", seconds: 10);
    }

    [Theory]
    [InlineData(40)]
    [InlineData(42)]
    public void The_blade_fighter_comes_out_at_his_target(int skill)
    {
        enterMeadow(BLADE, "/skills " + skill);
        MonsterGame boss = faceBoss(90);
        pressSlot(1);
        within(2, () => Math.Abs(Me.x - boss.x) < LoadMapgame.size && !Me.isBlinking, "the monster");
        exchange();
        Assert.Equal((int)Me.x, server.Game.Players.Single().Self.X);
        // However late the blow from his landing comes, it sends him on no further rush.
        line.IsHeld = true;
        frames(100);
        line.IsHeld = false;
        within(2, () => isAtRest() && Me.statusM == Char.S_STAND, "rest");
        float x = Me.x;
        frames(100);
        Assert.Equal((x, 2), (Me.x, attacks));

        Char lan = meet("Lan");
        chooseAt(lan, caption: 1);
        Me.placeAt(lan.x + 120, lan.y);
        pressSlot(1);
        within(2, () => Math.Abs(Me.x - lan.x) < LoadMapgame.size && !Me.isBlinking, "the player");
    }

    // What he rushes to has often died by then, and falls out of the map.
    [Theory]
    [InlineData(40, 10)]
    [InlineData(42, 5)]
    public void The_blade_fighter_stays_above_the_ground_on_a_slow_line(int skill, int lag)
    {
        enterMeadow(BLADE, "/level 20", "/skills " + skill);
        float ground = Me.y;
        pressAutoPlay();
        line.Lag = lag;
        for (int minute = 0; minute < 2; minute++)
        {
            long before = Me.exp;
            for (int i = 0; i < 60 * FRAMES_A_SECOND; i++)
            {
                frames();
                Assert.InRange(Me.y, 0, ground);
            }
            Assert.True(Me.exp > before);
        }
    }

    // In the air no blow follows from where he comes out, so the next one is a rush again.
    [Fact]
    public void The_blade_fighter_rushes_at_a_flyer_with_every_press()
    {
        const int Cave = 7;
        enterMeadow(BLADE);
        travel(Cave);
        until(() => MapScr.listMob[0].isUpdate() && Me.statusM == Char.S_STAND, "the monsters");
        command("/skills 40");
        command("/freeze 600");
        MonsterGame wisp = MapScr.listMob.Where(monster => monster.isFlying).MaxBy(monster => monster.maxHp)!;
        for (int press = 0; press < 3; press++)
        {
            Me.placeAt(wisp.x - 60, wisp.y);
            (Me.monsterFocus, Char.isManualFocus) = (wisp, true);
            until(() => isAtRest() && Me.statusM == Char.S_STAND && Me.myskill.isReady(), "the ground");
            int hp = wisp.hp;
            if (press == 0) pressSlot(1);
            else strike(Key.Return);
            within(3, () => wisp.hp < hp, $"blow {press}");
        }
    }

    [Fact]
    public void Tavrix_strengthens_a_friend()
    {
        const int Flame = 141, Stronger = 30;
        enterMeadow(TAVRIX, "/skills " + Flame);
        Char lan = meet("Lan");
        select(lan);
        pressSlot(1);
        within(2, () => lan.getEffByID(Stronger) != null, "her strength");
        Assert.Equal((null, null), (GameCanvas.menu, Me.getEffByID(Stronger)));
    }

    [Fact]
    public void A_skill_button_fires_and_sweeps_until_it_is_ready()
    {
        enterMeadow(SWORD, "/skills 61");
        faceBoss();
        var sweep = (UIImage)Map.objSelectSkill[1].Children.Single(o => o.Name == "sweep");
        tap(Map.objSelectSkill[1]);
        frames(74);
        Assert.Equal((1, 0.5f), (attacks, MathF.Round(sweep.Fill, 1)));

        tap(Map.objSelectSkill[1]);
        frames(75);
        Assert.Equal((1, 1f, false), (attacks, sweep.Fill, Map.rectFocusSkill.Active));
    }

    [Fact]
    public void A_rider_gets_down_to_strike()
    {
        const int WOLF = 443;
        enterMeadow(SWORD, "/level 10");
        Service.gI().useItem(MapScr.getItemBag(WOLF).indexUI);
        faceBoss();
        until(() => Me.nameAnim == "ride", "the ride");
        pressSlot(0);
        Assert.Equal(("attack_sword", false), (Me.nameAnim, Me.objThuNuoi.gameobject.Active));
        within(1, () => attacks == 1, "the blow");
    }

    // Also if the server answers the pings meanwhile.
    [Theory, InlineData(0), InlineData(1)]
    public void Enter_opens_the_menu_of_an_npc_and_chooses_from_it(int delay)
    {
        arrive("Mai");
        if (delay > 0) server.Game.Refusals.Late(MainCommand.TalkToNpc, delay);
        NpcGame npc = MapScr.listNpc.Find(each => each.template.npcTemplateId == NpcGame.DUOC_PHAM);
        Me.placeAt(npc.x - 10, npc.y);
        Me.sendMove(true);
        until(() => Me.npcFocus == npc, "the focus");
        strike(Key.Return);
        within(1 + delay, () => GameCanvas.menu != null, "the menu");
        Modal menu = Modal.top;
        strike(Key.Return, Key.Return);
        within(1, () => Modal.top != menu, "the choice");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whom_he_clicks_and_strengthens_stays_chosen_until_he_attacks(bool isAuto)
    {
        const int PASS_ON_FLAME = 141, COOL_DOWN = 70;
        enterMeadow(TAVRIX, "/level 60", $"/skills {PASS_ON_FLAME}");
        Me.placeAt(MapScr.listMob[0].x - 100, Me.y);
        Me.sendMove(true);
        Char chosen = Stand("Linh");
        Me.placeAt(Me.x + 50, Me.y);
        Me.sendMove(true);
        Stand("Nga");
        List<string> helped = [];
        line.OnSend += m =>
        {
            if (m.command == CmdMsg.USE_SKILL_MY_BUFF && Me.myskill.isBuffOnOther()) helped.Add(Me.charFocus.name);
        };
        clickOn(chosen);
        if (isAuto)
        {
            // At peace it would turn to the monsters.
            Service.gI().changePk(Char.T_PK_NHOM);
            exchange();
            Array.Fill(MapScr.isAutoSelectSkillBuff[0], true);
            strike(Key.F2);
        }
        for (int time = 0; time < 2; time++)
        {
            if (!isAuto) pressSlot(1);
            frames(COOL_DOWN * FRAMES_A_SECOND);
        }
        Assert.Equal(["Linh", "Linh"], helped.Take(2));

        strike(Key.Return);
        within(2, () => attacks > 0, "a blow");
        Assert.Null(GameCanvas.menu);

        // Whoever is not at peace does not stroll about.
        Char Stand(string name)
        {
            Char other = meet(name);
            command("/stance 2");
            return other;
        }
    }

    [Fact]
    public void A_blow_that_was_due_at_his_death_opens_nobodys_menu_afterwards()
    {
        enterMeadow();
        line.Push(server.Game.Players.Single().Die);
        (Me.isPress5, Map.isShortcut) = (true, true);
        Me.startDie((short)Me.x, (short)Me.y);
        Char friend = meet("Linh");
        friend.placeAt(Me.x, Me.y);
        Me.aimAt(friend);
        Service.gI().wakeUpFromDead();
        until(() => Me.isAlive, "life");
        frames(20);
        Assert.Null(GameCanvas.menu);
    }

    // On a slow line he presses the key again before the question is there.
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_closes_the_question_of_an_npc_walks_on_at_once(bool isOffer)
    {
        arrive("Mai");
        server.Game.Refusals.Otherwise(MainCommand.TalkToNpc, player =>
        {
            if (isOffer) player.Send(MainCommand.NpcOffers, static w => w.Byte(1).Text("Where to?").Text("Here").Text("There"));
            else player.Send(MainCommand.ChooseById, static w => w.Text("Where to?").Byte(2).Text("Here").Short(1).Text("There").Short(2));
        });
        NpcGame npc = MapScr.listNpc.Find(each => each.template.npcTemplateId == NpcGame.DUOC_PHAM);
        Me.placeAt(npc.x - 10, npc.y);
        Me.sendMove(true);
        until(() => Me.npcFocus == npc, "the focus");
        line.Lag = 3;
        strike(Key.Return);
        frames(5);
        strike(Key.Return);
        within(1, () => GameCanvas.currentPop != null, "the question");
        strike(Key.Escape);
        float x = Me.x;
        Input.Press(Key.RightArrow, true);
        frames(10);
        Assert.True(Me.x > x);
    }

    [Theory]
    [InlineData(BOW, 150)]
    [InlineData(FAN, 90)]
    public void A_shooter_walks_no_nearer_than_his_shot_carries(int nClass, int reach)
    {
        enterMeadow(nClass);
        MonsterGame boss = faceBoss(220);
        pressSlot(0);
        until(() => Me.isFindPath, "the way");
        until(() => !Me.isFindPath && Me.statusM == Char.S_STAND, "its end");
        Assert.InRange(Math.Abs(boss.x - Me.x), reach - LoadMapgame.size, reach);
        Assert.Same(boss, Me.monsterFocus);
    }

    // Also without any tonic: when his MP are used up, the plain attack has to do.
    [Theory]
    [InlineData(BOW)]
    [InlineData(FAN)]
    [InlineData(TAVRIX)]
    public void Auto_play_on_the_lake_never_rests_for_long(int nClass)
    {
        const int Lake = 3, Minutes = 4, LongestPause = 10;
        arrive("Mai", nClass);
        command("/level 30");
        command("/skills");
        Array.Clear(Me.listItemBag);
        Array.Clear(server.Game.Players.Single().Self.Bag);
        travel(Lake);
        pressAutoPlay();
        for (long end = now + Minutes * 60_000; now < end;)
        {
            int before = attacks;
            within(LongestPause, () => attacks > before, $"an attack at {Me.x}, {Me.y}");
        }
    }

    static void select(Char other) => (Me.monsterFocus, Me.charFocus, Char.isManualFocus) = (null, other, true);

    void chooseAt(Char other, int caption)
    {
        select(other);
        Me.placeAt(other.x - 20, other.y);
        strike(Key.Return);
        MenuQor menu = Assert.IsType<MenuQor>(GameCanvas.menu);
        menu.clickButton((sbyte)menu.listMenu.FindIndex(entry => entry.caption == mText.CHAR_ORDER[caption]));
        frames(20);
    }

    [Fact]
    public void A_duel_from_the_player_menu_is_fought_until_one_gives_in()
    {
        enterMeadow();
        Char lan = meet("Lan");
        chooseAt(lan, caption: 1);
        Assert.Equal(lan.charID, Me.testCharId);
        command("/effect 11 4"); // hidden
        frames(4 * FRAMES_A_SECOND);
        Assert.Equal(Me.maxHP, Me.HP);
        until(() => Me.HP < Me.maxHP, "her blow");
        pressSlot(0);
        fireUntil(() => Me.testCharId == Char.NO_CHAR, "the end of the duel");
        Assert.Equal((1, false), (lan.HP, Me.isMeCanAttackOtherPlayer(lan)));

        // He has not seen it yet, and goes on striking at her.
        for (int i = 0; i < 20; i++)
        {
            select(lan);
            strike(Key.Return);
            frames(10);
        }
        Assert.Equal((lan, null, null), (Me.charFocus, GameCanvas.menu, GameCanvas.currentPop));

        frames(2 * FRAMES_A_SECOND);
        strike(Key.Return);
        Assert.NotNull(GameCanvas.menu);
    }

    [Fact]
    public void A_vendetta_ends_with_a_death_and_a_healer_undoes_it()
    {
        enterMeadow(FAN);
        Char lan = meet("Lan");
        command("/level 30");
        command("/skills 49");
        chooseAt(lan, caption: 2);
        pressSlot(0);
        fireUntil(() => lan.isFallen, "her death");
        Assert.Equal(Char.NO_CHAR, Me.killCharId);

        frames(50);
        select(lan);
        pressSlot(1);
        within(2, () => !lan.isFallen, "her return");

        // He has it in hand, but no mana for it, and then finds it in her menu.
        until(() => MapScr.listSkillFire[1].isReady(), "the skill");
        command("/fall");
        Me.placeAt(lan.x + 20, lan.y);
        select(lan);
        Me.MP = 0;
        foreach (bool isFilled in new[] { false, true })
        {
            if (isFilled) command("/mana");
            else pressSlot(1);
            chooseAt(lan, caption: 5);
            frames(50);
            Assert.Equal(isFilled, !lan.isFallen);
        }
    }

    [Fact]
    public void Whoever_swears_a_vendetta_on_him_comes_into_focus_but_not_before_the_boss_that_he_has_chosen()
    {
        enterMeadow();
        MonsterGame boss = faceBoss(20);
        Char lan = meet("Lan");
        Player own = server.Game.Players.Single();
        line.Push(() => own.Room.Locals.Last().SwearVendetta(own));
        exchange();
        frames(50);
        Assert.Equal((lan.charID, boss, null), (Me.killCharId, Me.monsterFocus, Me.charFocus));

        Char.isManualFocus = false;
        frames(2);
        Assert.Equal((null, lan), (Me.monsterFocus, Me.charFocus));

        lan.placeAt(Me.x + 600, Me.y);
        frames(50);
        Assert.Null(Me.charFocus);
    }

    [Fact]
    public void Whoever_swears_a_vendetta_runs_after_his_enemy_past_a_boss()
    {
        const int AWAY = 200;
        enterMeadow();
        MonsterGame boss = faceBoss(20);
        Char lan = meet("Lan");
        command("/stance 2");
        chooseAt(lan, caption: 2);
        press(mText.YES);
        until(() => Me.killCharId == lan.charID, "the vendetta");
        Me.placeAt(boss.x - 20, boss.y);
        lan.placeAt(Me.x + AWAY, Me.y);
        fireUntil(() => attacks > 0, "the first blow", seconds: 5);
        Assert.Same(lan, Me.target);
    }

    [Fact]
    public void Whoever_is_set_upon_as_he_hunts_strikes_back()
    {
        enterMeadow();
        MonsterGame boss = faceBoss(20);
        Char lan = meet("Lan");
        command("/stance 3");
        Char.isManualFocus = false;
        strike(Key.Return);
        Assert.Equal((boss, null), (Me.monsterFocus, Me.charFocus));
        within(2, () => isAtRest() && Me.myskill.isReady(), "the end of his blow");

        Player own = server.Game.Players.Single();
        line.Push(() => own.Room.Locals.Last().Attack(0, [], [own.Id]));
        exchange();
        Me.placeAt(lan.x - 20, lan.y);
        strike(Key.Return);
        within(1, () => Me.skillPaint != null, "his answer");
        Assert.Equal((null, lan), (Me.monsterFocus, Me.charFocus));
    }

    // The tap is over before the blow is.
    [Fact]
    public void He_strengthens_himself_right_after_a_blow()
    {
        enterMeadow(SWORD, "/level 30", "/skills");
        int slot = Array.FindIndex(MapScr.listSkillFire, skill => skill.isBuff());
        faceBoss();
        strike(Key.Return);
        Assert.NotNull(Me.skillPaint);
        pressSlot(slot);
        within(1, () => !MapScr.listSkillFire[slot].isReady(), "the buff");
    }

    [Theory]
    [InlineData("death")]
    [InlineData("menu")]
    public void A_digit_pressed_during_a_blow_is_forgotten_with_it(string crossing)
    {
        enterMeadow(SWORD, "/level 30", "/skills 61");
        Char lan = meet("Lan");
        faceBoss();
        pressSlot(0);
        pressSlot(1);
        if (crossing == "death") cross(crossing, null);
        else
        {
            Me.charFocus = lan;
            Map.doMenuChar();
            Me.charFocus = null;
            frames(FRAMES_A_SECOND);
            strike(Key.Escape);
        }
        within(2, () => Me.statusM == Char.S_STAND && !Char.isLockKey && GameCanvas.menu == null, "his feet");
        frames(FRAMES_A_SECOND);
        Assert.True(MapScr.listSkillFire[1].isReady());
    }

    [Fact]
    public void The_first_blow_may_fall_with_the_bell()
    {
        const int UNTIL_THE_BELL = 14;
        enterMeadow();
        faceBoss();
        command($"/effect {UNTIL_THE_BELL} 2");
        strike(Key.Return);
        Assert.Null(Me.skillPaint);
        until(() => !Me.isEffTimeWaitPk(), "the bell");
        strike(Key.Return);
        Assert.NotNull(Me.skillPaint);
    }

    [Fact]
    public void A_duel_does_not_outlast_the_map()
    {
        enterMeadow();
        meet("Lan");
        command("/duel");
        press(mText.YES);
        until(() => Me.testCharId != Char.NO_CHAR, "the duel");
        travel(1);
        Assert.Equal((Char.NO_CHAR, 0), (Me.testCharId, (int)MapScr.timeTiThi));
    }

    [Fact]
    public void Fire_hurts_while_it_lasts_and_ice_holds_the_hero()
    {
        enterMeadow();
        MonsterGame boss = faceBoss();
        command("/burn 3");
        Assert.True(boss.isFire);
        within(4, () => !boss.isFire, "the end of the fire");
        Assert.InRange(boss.hp, 1, boss.maxHp - 1);

        command("/effect 2 2");
        pressSlot(0);
        Assert.Null(Me.skillPaint);
        within(3, () => !Me.isLockAttack, "the thaw");
        pressSlot(0);
        Assert.NotNull(Me.skillPaint);

        // Nor does a route lead him on.
        within(1, () => Me.skillPaint == null, "the blow");
        frames(FRAMES_A_SECOND); // before that nothing holds him again
        command("/effect 3 2");
        (float x, Me.isKeyHold_4) = (Me.x, true);
        frames(20);
        Assert.Equal(x, Me.x);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_attack_is_paid_in_mana_also_by_the_sealed(bool isSealed)
    {
        enterMeadow(SWORD, "/skills 61", "/mana");
        if (isSealed) command("/effect 42 60");
        MonsterGame boss = faceBoss();
        int before = Me.MP;
        pressSlot(1);
        Assert.Equal(before - Me.myskill.manaUse, Me.MP);
        within(3, () => attacks == 1 && isAtRest(), "the blow");
        exchange();
        Assert.Equal(isSealed, boss.hp == boss.maxHp);
        Assert.Equal(before - Me.myskill.manaUse, Me.MP);
    }

    // After the second jump, of which the server has heard in the air.
    [Theory]
    [InlineData("/effect 2 2")]
    [InlineData("/effect 3 2")]
    [InlineData("/effect 14 2")]
    [InlineData("/die")]
    public void Whoever_is_stopped_in_a_jump_comes_down(string blow)
    {
        enterMeadow();
        float floor = Me.y;
        Input.Press(Key.UpArrow, true);
        within(1, () => Me.cp1 == 1, "the second jump");
        Input.Press(Key.UpArrow, false);
        command(blow);
        float height = Me.y;
        Assert.True(height < floor - LoadMapgame.size, "in the air");
        if (blow == "/die")
        {
            within(2, () => Me.statusM == Char.S_DEAD, "death");
            height = Me.y;
            Service.gI().wakeUpFromDead();
        }
        within(2, () =>
        {
            Assert.True(Me.y >= height, "he does not rise");
            return Me.y == floor && Me.statusM == Char.S_STAND;
        }, "the floor");
    }

    [Fact]
    public void A_great_eye_opens_over_the_hero_and_goes_along()
    {
        enterMeadow();
        command("/effect 55 5");
        DisplayObject eye = MapScr.listEffectObj.OfType<EffectCharHitObj>().Single().obj.gameobject;
        System.Numerics.Vector2 above() => eye.Position - Me.obj.Position;
        (System.Numerics.Vector2 before, float x) = (above(), Me.x);
        Assert.True(eye.ActiveInTree && before.Y > 0);
        Input.Press(Key.RightArrow, true);
        frames(10);
        Assert.Equal((true, before), (Me.x > x + 15, above()));
        within(1, () => !eye.ActiveInTree, "its end");
    }

    [Fact]
    public void A_tap_fires_the_chosen_scroll_and_a_long_press_offers_the_others()
    {
        enterMeadow(SWORD, "/item 906");
        MonsterGame boss = faceBoss(holding: null);
        tap(Map.objBgQuyenTruc);
        exchange();
        Assert.True(boss.isDontMove && !Map.isShowSelectQuyenTruc);
        Assert.NotNull(shown("20"));

        touch(TouchPhase.Began, Map.objBgQuyenTruc, 40);
        Assert.True(Map.isShowSelectQuyenTruc && !Map.objSelectSkill[1].Active);
        var second = (UIObject)Map.objBgQuyenTruc.Children.Last(o => o.Name == "scroll");
        touch(TouchPhase.Moved, second, 2);
        touch(TouchPhase.Ended, second, 2 * TURN);
        Assert.Equal((1, false, true), (MapScr.indexSelectQuyenTruc, Map.isShowSelectQuyenTruc, Map.objSelectSkill[1].Active));
        Assert.NotNull(Me.sumonQuyenTruc);

        ItemGame first = Map.listQuyenTrucCur[0];
        Map.doHanhTrang();
        tap(BagPopupQor.gI().reveal(first.indexUI).obj);
        exchange();
        press(mText.suDung);
        strike(Key.Escape);
        Assert.Equal((0, first.template.id, null), (MapScr.indexSelectQuyenTruc, MapScr.quyenTruc.idItemTemplate, GameCanvas.currentPop));

        void touch(TouchPhase phase, UIObject o, int thenFrames)
        {
            Clip r = o.ScreenRect;
            Input.Touch(0, phase, new(r.X + r.Width / 2f, Screen.Height - (r.Y + r.Height / 2f)));
            frames(thenFrames);
        }
    }

    // He has held it for long enough to see the others, wherever he lets it go.
    [Theory, InlineData(0), InlineData(200)]
    public void A_long_press_during_an_unseen_wait_fires_no_scroll(int dragged)
    {
        enterMeadow(SWORD, "/item 906");
        MonsterGame boss = faceBoss(holding: null);
        line.Lag = 4;
        Service.gI().itemBodyToBag(ItemGame.T_WEAPON);
        Vector2 place = middle(Map.objBgQuyenTruc);
        Input.Touch(0, TouchPhase.Began, place);
        frames(21);
        Input.Touch(0, TouchPhase.Ended, place - new Vector2(dragged, 0));
        Assert.True(UnderWay.isWaiting);
        frames(FRAMES_A_SECOND);
        Assert.False(boss.isDontMove);
    }

    // Whoever wears that stance may be struck by everybody, and strikes back on other servers.
    [Theory, InlineData(false), InlineData(true)]
    public void What_leads_him_strikes_nobody_whom_he_has_only_walked_past(bool isQuest)
    {
        arrive("Mai");
        command("/level 40");
        if (isQuest)
        {
            Map.clickTask(MapScr.SIDE_ROW, null);
            until(() => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
            press(mText.nhan);
            within(120, () => attacks > 0, "the hunt");
            Map.takeOver();
            frames(FRAMES_A_SECOND);
        }
        else travel(MEADOW);

        Char lan = meet("Lan");
        command("/stance 3");
        Me.charFocus = lan;
        List<sbyte> blows = [];
        line.OnSend += m =>
        {
            if (m.command is CmdMsg.PLAYER_ATTACK_NPC or CmdMsg.PLAYER_ATTACK_PLAYER) blows.Add(m.command);
        };
        if (isQuest) Map.clickTask(MapScr.SIDE_ROW, null);
        else pressAutoPlay();
        within(20, () => blows.Count > 0, "the hunt");
        Assert.DoesNotContain(CmdMsg.PLAYER_ATTACK_PLAYER, blows);
    }

    // Bows shoot from afar: no tap is lost while the arrow flies, nor just before he may shoot again.
    [Theory]
    [InlineData(FAN, 40, null)]
    [InlineData(BOW, 40, null)]
    [InlineData(BOW, 110, null)]
    [InlineData(BOW, 110, Key.Return)]
    [InlineData(SWORD, 40, Key.Alpha1)]
    public void Quick_taps_strike_as_often_as_the_skill_allows(int nClass, int distance, Key? key)
    {
        const int TAPS = 160, FRAMES_BETWEEN = 4, FRAME_TIME = 1000 / FRAMES_A_SECOND;
        enterMeadow(nClass);
        faceBoss(distance);
        Player own = server.Game.Players.Single();
        own.Room.Monsters[0].Hp = 1_000_000_000;
        pressSlot(0);
        within(2, () => attacks == 1 && isAtRest(), "the everyday attack");
        attacks = 0;
        int most = TAPS * (2 + FRAMES_BETWEEN) * FRAME_TIME / Me.myskill.coolDown;
        for (int i = 0; i < TAPS; i++)
        {
            if (key is { } pressed) strike(pressed);
            else tap(Map.imgFight);
            frames(FRAMES_BETWEEN);
        }
        Assert.InRange(attacks, most - 1, most + 1);
    }

    [Fact]
    public void Whoever_chooses_a_friend_amid_quick_taps_opens_no_menu()
    {
        enterMeadow();
        Char friend = meet("Linh");
        faceBoss();
        friend.placeAt(Me.x - 30, Me.y);
        tapTooEarly();
        clickOn(friend);
        frames(FRAMES_A_SECOND);
        Assert.Equal((friend, null), (Me.charFocus, GameCanvas.menu));
    }

    [Fact]
    public void Clicks_on_the_place_where_a_monster_has_just_fallen_open_no_bystanders_menu()
    {
        enterMeadow();
        Char friend = meet("Linh");
        command("/stance 2");
        MonsterGame boss = faceBoss(20);
        friend.placeAt(boss.x, boss.y);
        Vector2 place = placeOf(boss);
        for (int time = 0; time < 8; time++)
        {
            if (time == 4)
            {
                Assert.True(attacks > 0);
                boss.startDieNow();
            }
            click(place);
            frames(15);
        }
        Assert.Equal((null, null), (GameCanvas.menu, Me.charFocus));
    }

    // A bow takes its time: on a slow line his last shot is long ago when the monster falls.
    [Fact]
    public void Whoever_presses_just_as_his_foe_falls_opens_no_bystanders_menu()
    {
        const int SLOW = 16, A_MOMENT = 10;
        enterMeadow(BOW, "/level 30");
        Char friend = meet("Linh");
        command("/stance 2");
        MonsterGame prey = MapScr.listMob[0];
        MapScr.listMob.RemoveAll(other => other != prey);
        Me.placeAt(prey.x - 60, Me.y);
        Me.sendMove(true);
        friend.placeAt(Me.x - 25, Me.y);
        frames(30);
        line.Lag = SLOW;
        strike(Key.Return);
        within(5, () => !prey.isAlive, "the kill");
        frames(A_MOMENT);
        strike(Key.Return);
        frames(A_MOMENT);
        Assert.Null(GameCanvas.menu);
    }

    [Fact]
    public void A_blow_that_was_due_when_he_froze_is_not_struck_afterwards()
    {
        enterMeadow();
        faceBoss();
        tapTooEarly();
        command($"/effect {EffectTemplate.FREEZE} 1");
        Assert.True(Me.isLockMove);
        within(2, () => !Me.isLockMove, "the end");
        frames(FRAMES_A_SECOND);
        Assert.Equal(1, attacks);
    }

    /// <summary>The second blow is due as soon as the skill has cooled down.</summary>
    void tapTooEarly()
    {
        const int COOL_DOWN = 1500;
        Me.myskill.coolDown = COOL_DOWN;
        strike(Key.Return);
        within(2, () => attacks == 1 && isAtRest() && Me.myskill.isAlmostReady(), "the end of the first blow");
        strike(Key.Return);
    }

    [Fact]
    public void Auto_play_hunts_by_itself_and_the_pet_keeps_up()
    {
        enterMeadow(SWORD, "/pet");
        strike(Key.F2);
        until(() => Me.level > 1 && Me.x > 300, "a level");
        Assert.InRange(Math.Abs(Me.petMe.x - Me.x), 0, 150);
    }
}
