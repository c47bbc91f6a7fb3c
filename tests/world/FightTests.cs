using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Fights on the practice server, by the player's keys and buttons.
public sealed class FightTests : FightingGame
{
    const int BLADE = 5, FAN = 6, TAVRIX = 10;

    // Rushes that attack once more where they end.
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
    public void A_new_hero_kills_loots_and_gains_a_level()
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
    public void Every_skill_of_a_class_works_with_one_request(int nClass)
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
    public void After_an_interrupted_attack_the_hero_can_act_again(int nClass, int skill, string crossing)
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

    // Then no attack is sent, and the server answers nothing.
    [Fact]
    public void A_blink_whose_target_has_died_ends_with_its_skill()
    {
        enterMeadow(BLADE, "/skills 42");
        faceBoss(90);
        pressSlot(1);
        foreach (MonsterGame monster in MapScr.listMob) monster.startDie();
        within(1, isAtRest, "rest");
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
    public void A_shield_absorbs_damage_until_it_is_used_up()
    {
        const int SHIELD_OF_AIR = 48, EQUAL_ENEMY = 25;
        enterMeadow(FAN, "/level 30", $"/skills {SHIELD_OF_AIR}");
        pressSlot(1);
        within(3, () => Me.isArmor, "the shield");
        EffectGame shield = Me.getEffByID(EffectGame.EFF_ARMOR);
        Assert.Equal(100, shield.param);

        command($"/monster {EQUAL_ENEMY}");
        (Me.monsterFocus, Char.isManualFocus) = (MapScr.listMob[^1], true);
        pressSlot(0);
        fireUntil(() => shield.param < 100, "an attack on the shield");
        Assert.Equal((Me.isArmor, Me.maxHP), (true, Me.HP));
        fireUntil(() => !Me.isArmor, "the end of the shield", seconds: 10);
        within(1, () => Me.HP < Me.maxHP, "a wound");
    }

    // Each keeps its number after others are gone.
    [Fact]
    public void Summoned_monsters_can_be_killed_one_after_the_other()
    {
        enterMeadow(SWORD, "/level 30", "/skills 0", "/monster 0", "/monster 0", "/monster 0");
        int settled = MapScr.listMob.Count - 3;
        MonsterGame[] summoned = [.. MapScr.listMob.Skip(settled)];
        foreach (MonsterGame monster in summoned)
        {
            (Me.monsterFocus, Char.isManualFocus) = (monster, true);
            fireUntil(() => !MapScr.listMob.Contains(monster), $"the death of monster {monster.id}", seconds: 10);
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
    public void A_blade_fighters_rush_ends_at_its_target(int skill)
    {
        enterMeadow(BLADE, "/skills " + skill);
        MonsterGame boss = faceBoss(90);
        pressSlot(1);
        within(2, () => Math.Abs(Me.x - boss.x) < LoadMapgame.size && !Me.isBlinking, "the monster");
        exchange();
        Assert.Equal((int)Me.x, server.Game.Players.Single().Self.X);
        // However late the attack at the end of the rush arrives, it starts no further rush.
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

    // The target has often died by then, and falls out of the map.
    [Theory]
    [InlineData(40, 10)]
    [InlineData(42, 5)]
    public void A_rush_stays_above_the_ground_on_a_slow_connection(int skill, int lag)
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

    // In the air no attack follows at the end of a rush, so the next one is a rush again.
    [Fact]
    public void Every_attack_on_a_flying_monster_is_a_rush()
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
            within(3, () => wisp.hp < hp, $"attack {press}");
        }
    }

    [Fact]
    public void A_buff_for_a_friend_does_not_affect_the_hero()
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
    public void A_skill_button_attacks_and_shows_its_cooldown()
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

    [Theory, InlineData(40), InlineData(200)]
    public void A_rider_dismounts_to_attack(int distance)
    {
        const int WOLF = 443;
        enterMeadow(SWORD, "/level 10");
        Service.gI().useItem(MapScr.getItemBag(WOLF).indexUI);
        MonsterGame boss = faceBoss(distance);
        until(() => Me.nameAnim == "ride", "the ride");
        Input.Press(Key.RightArrow, true);
        until(() => boss.x - Me.x <= 40, "the boss");
        Input.Press(Key.RightArrow, false);
        pressSlot(0);
        within(1, () => attacks == 1, "the attack");
        Assert.Equal(("attack_sword", false), (Me.nameAnim, Me.objThuNuoi.gameobject.Active));
    }

    // Also if the server answers the pings meanwhile.
    [Theory, InlineData(0), InlineData(1)]
    public void Enter_opens_an_npcs_menu_and_chooses_an_entry(int delay)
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
    public void A_clicked_friend_stays_the_target_of_buffs_until_an_attack(bool isAuto)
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
            // In peaceful PK mode auto-play would turn to the monsters.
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
        within(2, () => attacks > 0, "an attack");
        Assert.Null(GameCanvas.menu);

        // Characters in another PK mode than the peaceful one stand still.
        Char Stand(string name)
        {
            Char other = meet(name);
            command("/stance 2");
            return other;
        }
    }

    [Fact]
    public void An_attack_key_from_before_a_death_opens_no_menu()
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

    // On a slow connection the player presses the key again before the question arrives.
    [Theory, InlineData(false), InlineData(true)]
    public void After_closing_an_npcs_question_the_hero_walks_at_once(bool isOffer)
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
    public void A_shooter_stops_at_the_range_of_the_shot(int nClass, int reach)
    {
        enterMeadow(nClass);
        MonsterGame boss = faceBoss(220);
        pressSlot(0);
        until(() => Me.isFindPath, "the way");
        until(() => !Me.isFindPath && Me.statusM == Char.S_STAND, "its end");
        Assert.InRange(Math.Abs(boss.x - Me.x), reach - LoadMapgame.size, reach);
        Assert.Same(boss, Me.monsterFocus);
    }

    // Also without potions: when the MP are used up, the plain attack remains.
    [Theory]
    [InlineData(BOW)]
    [InlineData(FAN)]
    [InlineData(TAVRIX)]
    public void Auto_play_without_potions_never_pauses_for_long(int nClass)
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
    public void A_duel_from_the_player_menu_ends_when_one_gives_up()
    {
        enterMeadow();
        Char lan = meet("Lan");
        chooseAt(lan, caption: 1);
        Assert.Equal(lan.charID, Me.testCharId);
        command("/effect 11 4"); // hidden
        frames(4 * FRAMES_A_SECOND);
        Assert.Equal(Me.maxHP, Me.HP);
        until(() => Me.HP < Me.maxHP, "an attack by Lan");
        pressSlot(0);
        fireUntil(() => Me.testCharId == Char.NO_CHAR, "the end of the duel");
        Assert.Equal((1, false), (lan.HP, Me.isMeCanAttackOtherPlayer(lan)));

        // The player has not seen it yet, and keeps attacking.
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
    public void A_vendetta_ends_with_a_death_that_a_healer_can_undo()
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

        // The selected skill fails without mana, also from Lan's menu, and then works with it.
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
    public void A_sworn_enemy_becomes_the_target_unless_one_is_chosen()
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
    public void After_swearing_a_vendetta_the_hero_pursues_the_enemy()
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
        fireUntil(() => attacks > 0, "the first attack", seconds: 5);
        Assert.Same(lan, Me.target);
    }

    [Fact]
    public void The_attack_key_answers_an_attacker_during_a_hunt()
    {
        enterMeadow();
        MonsterGame boss = faceBoss(20);
        Char lan = meet("Lan");
        command("/stance 3");
        Char.isManualFocus = false;
        strike(Key.Return);
        Assert.Equal((boss, null), (Me.monsterFocus, Me.charFocus));
        within(2, () => isAtRest() && Me.myskill.isReady(), "the end of the attack");

        Player own = server.Game.Players.Single();
        line.Push(() => own.Room.Locals.Last().Attack(0, [], [own.Id]));
        exchange();
        Me.placeAt(lan.x - 20, lan.y);
        strike(Key.Return);
        within(1, () => Me.skillPaint != null, "the answer");
        Assert.Equal((null, lan), (Me.monsterFocus, Me.charFocus));
    }

    // The key is up before the attack ends.
    [Fact]
    public void A_buff_pressed_during_an_attack_follows_it()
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
    public void A_skill_key_is_dropped_with_an_interrupted_attack(string crossing)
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
        within(2, () => Me.statusM == Char.S_STAND && !Char.isLockKey && GameCanvas.menu == null, "the ground");
        frames(FRAMES_A_SECOND);
        Assert.True(MapScr.listSkillFire[1].isReady());
    }

    [Fact]
    public void Attacks_are_possible_as_soon_as_the_waiting_time_ends()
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
    public void A_change_of_map_ends_a_duel()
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
    public void Fire_hurts_a_monster_and_ice_holds_the_hero()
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

        // Guidance does not move a held hero either.
        within(1, () => Me.skillPaint == null, "the attack");
        frames(FRAMES_A_SECOND); // until then the hero is immune to the next hold
        command("/effect 3 2");
        (float x, Me.isKeyHold_4) = (Me.x, true);
        frames(20);
        Assert.Equal(x, Me.x);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Attacks_cost_mana_even_when_sealed(bool isSealed)
    {
        enterMeadow(SWORD, "/skills 61", "/mana");
        if (isSealed) command("/effect 42 60");
        MonsterGame boss = faceBoss();
        int before = Me.MP;
        pressSlot(1);
        Assert.Equal(before - Me.myskill.manaUse, Me.MP);
        within(3, () => attacks == 1 && isAtRest(), "the attack");
        exchange();
        Assert.Equal(isSealed, boss.hp == boss.maxHp);
        Assert.Equal(before - Me.myskill.manaUse, Me.MP);
    }

    // After the second jump, which the hero reports in the air.
    [Theory]
    [InlineData("/effect 2 2")]
    [InlineData("/effect 3 2")]
    [InlineData("/effect 14 2")]
    [InlineData("/die")]
    public void A_hero_who_is_stopped_in_a_jump_lands(string cause)
    {
        enterMeadow();
        float floor = Me.y;
        Input.Press(Key.UpArrow, true);
        within(1, () => Me.cp1 == 1, "the second jump");
        Input.Press(Key.UpArrow, false);
        command(cause);
        float height = Me.y;
        Assert.True(height < floor - LoadMapgame.size, "in the air");
        if (cause == "/die")
        {
            within(2, () => Me.statusM == Char.S_DEAD, "death");
            height = Me.y;
            Service.gI().wakeUpFromDead();
        }
        within(2, () =>
        {
            Assert.True(Me.y >= height, "the hero does not rise");
            return Me.y == floor && Me.statusM == Char.S_STAND;
        }, "the floor");
    }

    [Fact]
    public void A_great_eye_opens_over_the_hero_and_follows()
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
    public void A_tap_uses_the_chosen_scroll_and_a_long_press_lists_all()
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

    // The press was long enough to list the other scrolls, wherever it ends.
    [Theory, InlineData(0), InlineData(200)]
    public void A_long_press_during_a_request_uses_no_scroll(int dragged)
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

    // A character in that PK mode may be attacked by everybody, and fights back on other servers.
    [Theory, InlineData(false), InlineData(true)]
    public void Automatic_fights_ignore_players_whom_the_hero_only_passed(bool isQuest)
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
        List<sbyte> sent = [];
        line.OnSend += m =>
        {
            if (m.command is CmdMsg.PLAYER_ATTACK_NPC or CmdMsg.PLAYER_ATTACK_PLAYER) sent.Add(m.command);
        };
        if (isQuest) Map.clickTask(MapScr.SIDE_ROW, null);
        else pressAutoPlay();
        within(20, () => sent.Count > 0, "the hunt");
        Assert.DoesNotContain(CmdMsg.PLAYER_ATTACK_PLAYER, sent);
    }

    // Bows shoot from afar: no tap is lost while the arrow flies, nor just before the next shot is possible.
    [Theory]
    [InlineData(FAN, 40, null)]
    [InlineData(BOW, 40, null)]
    [InlineData(BOW, 110, null)]
    [InlineData(BOW, 110, Key.Return)]
    [InlineData(SWORD, 40, Key.Alpha1)]
    public void Quick_taps_attack_as_often_as_the_skill_allows(int nClass, int distance, Key? key)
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
    public void Choosing_a_friend_between_quick_taps_opens_no_menu()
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
    public void Clicks_where_a_monster_just_died_open_no_players_menu()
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

    // On a slow connection the last shot of a bow is long ago when the monster dies.
    [Fact]
    public void An_attack_key_right_after_a_kill_opens_no_players_menu()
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
    public void An_attack_queued_before_a_freeze_is_dropped()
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

    /// <summary>Attacks, and presses the key again just before the skill has cooled down.</summary>
    void tapTooEarly()
    {
        const int COOL_DOWN = 1500;
        Me.myskill.coolDown = COOL_DOWN;
        strike(Key.Return);
        within(2, () => attacks == 1 && isAtRest() && Me.myskill.isAlmostReady(), "the end of the first attack");
        strike(Key.Return);
    }

    [Fact]
    public void Auto_play_gains_a_level_and_the_pet_keeps_up()
    {
        enterMeadow(SWORD, "/pet");
        strike(Key.F2);
        until(() => Me.level > 1 && Me.x > 300, "a level");
        Assert.InRange(Math.Abs(Me.petMe.x - Me.x), 0, 150);
    }
}
