/*
 * Checks how monsters move, attack, get hurt, die and show their health. Tests place a monster
 * with the inherited Monster helper, let time pass with Ticks, and read its fields, the hero's HP
 * and damage texts, or the running effects in Effect02.vEffect2. Attacks start either from a
 * message given to Wire.Receive or from a direct setAttack with dame set by hand. Many tests let
 * one tick pass first and put the positions back afterwards, because a monster may move in that
 * tick. The rule checked most often is that one attack shows its damage exactly once.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class MonsterTests : CreatureTest
{
    [Theory]
    [InlineData(MonsterGame.T_DI, 1, 1)]
    [InlineData(MonsterGame.T_DI, 2, 2)]
    [InlineData(MonsterGame.T_JUMP, 3, 3)]
    [InlineData(MonsterGame.T_FLY, 4, 2)]
    [InlineData(MonsterGame.T_FLY_DAU, 2, 3)]
    public void Monsters_roam_within_their_range(sbyte type, sbyte speed, int step)
    {
        // Flyers start in the air, the others on the ground.
        MonsterGame monster = Monster(300, type is MonsterGame.T_FLY or MonsterGame.T_FLY_DAU ? 60 : Ground, type, speed);
        int left = 300, right = 300;
        // The clock has to advance along with the ticks. 4000 of them leave time to reach both
        // ends of the range.
        Ticks(4000, () =>
        {
            now += 20;
            (left, right) = (Math.Min(left, monster.x), Math.Max(right, monster.x));
        });
        // The range is 40 units either way, from 260 to 340. The monster may overshoot by one step
        // but must come within 5 of each end: with a step of 2, left lies between 258 and 265. The
        // step is not always the speed, as the two flyers show.
        Assert.InRange(left, 260 - step, 265);
        Assert.InRange(right, 335, 340 + step);
    }

    [Theory]
    [InlineData(MonsterGame.T_DUNG, 2, 5)]
    [InlineData(MonsterGame.T_HIDE, 2, 5)]
    [InlineData(MonsterGame.T_DI, 0, 5)]
    [InlineData(MonsterGame.T_DI, 2, 175)]
    public void Motionless_monsters_keep_their_place(sbyte type, sbyte speed, int template)
    {
        // Each row has its own reason for standing still: two types, a speed of zero, and template
        // 175, which stays although its type and speed would let it walk.
        MonsterGame monster = Monster(300, Ground, type, speed, template: template);
        Ticks(500);
        Assert.Equal((300, Ground), (monster.x, monster.y));
    }

    [Fact]
    public void A_bound_monster_stays_until_released()
    {
        MonsterGame monster = Monster(300);
        monster.setDontMove(true);
        monster.isDownMoveQuyenTruc = true;
        monster.fixUpdate();
        // fixUpdate has created the picture of the roots. It is kept in a variable so that its
        // destruction can be checked after the release.
        mSpriteRender roots = monster.imgDontMove;
        Ticks(50);
        Assert.Equal(300, monster.x);

        monster.setDontMove(false);
        Ticks(4);
        Assert.NotEqual(300, monster.x);
        // The release has to end the other hold as well, although the test never clears that flag
        // itself.
        Assert.False(monster.isDownMoveQuyenTruc);
        Assert.True(roots.obj.Destroyed);
    }

    [Fact]
    public void A_monster_glides_but_its_next_picture_does_not()
    {
        MonsterGame monster = Monster(300);
        // Two pictures of different height, so that changing from one to the other also changes
        // the offset.
        monster.getTemplate().spr = [Picture(20, 10), Picture(20, 30)];
        InStep(monster.fixUpdate);
        monster.x += 4;
        monster.setFrameObj(new() { listImg = [new() { ID = 1, dx = -10, dy = -30 }] });
        InStep(monster.fixUpdate);
        WorldSprite piece = monster.imgRender[0].obj;
        // The body is shown on its way to the new place, while the picture takes its new offset at
        // once. If the offset glided too, the picture would slide across the body.
        Assert.NotEqual(monster.obj.Position, monster.obj.ShownPosition);
        Assert.Equal(piece.Position, piece.ShownPosition);
    }

    [Fact]
    public void A_perched_flyer_takes_off_again()
    {
        // The flyer starts 3 units below the ground and is put on it in the first tick. With a
        // speed of 0 it cannot leave the place sideways.
        MonsterGame monster = Monster(300, Ground + 3, MonsterGame.T_FLY_DAU, 0);
        // A fixed tick number makes the moment of the take-off repeatable: 44 ticks after the
        // start it is in the air again, 2 units up.
        GameCanvas.gameTick = 6;
        Ticks(1);
        Assert.Equal((MonsterGame.S_STAND_FLY, Ground), (monster.status, monster.y));
        Ticks(43);
        Assert.Equal((MonsterGame.S_WALK, Ground - 2), (monster.status, monster.y));
    }

    [Fact]
    public void A_hit_pushes_a_monster_back_and_turns_it_to_the_attacker()
    {
        MonsterGame monster = Monster(300);
        GameCanvas.gameTick = 0;
        monster.setInjure();
        // The attacker stands to the left at 250, so the monster is pushed right, from 300 to 306,
        // and ends up facing left.
        monster.damageBy = new() { dir = 1, x = 250 };
        Ticks(12);
        Assert.Equal((306, (sbyte)-1, (int)MonsterGame.S_WALK), (monster.x, monster.dir, monster.status));
    }

    [Fact]
    public void A_killed_monster_falls_out_of_sight_and_may_return()
    {
        MonsterGame monster = Monster(300);
        // It faces left, so the fall carries it to the right: 6 ticks of 4 units lead from 300 to
        // 324.
        monster.dir = -1;
        monster.setFire(true);
        Ticks(1);
        (monster.x, monster.y) = (300, Ground);
        monster.startDie();
        List<int> heights = [];
        Ticks(6, () => heights.Add(monster.y));
        // Smaller numbers are higher up. The monster rises by 3, 2 and 1, hangs for a tick and
        // starts to come down.
        Assert.Equal([116, 113, 111, 110, 110, 111], heights);
        Assert.Equal((324, false), (monster.x, monster.isFire));

        Ticks(80);
        Assert.Equal((MonsterGame.S_INHELL, 0), (monster.status, monster.hp));
        Assert.False(monster.isPaint());
        // A late hit must not bring a dead monster back into the injured state; only revive does.
        monster.setInjure();
        Assert.Equal(MonsterGame.S_INHELL, monster.status);

        monster.revive();
        monster.fixUpdate();
        Assert.True(monster.obj.ActiveInTree);
    }

    [Fact]
    public void A_vanishing_monster_takes_its_texts_and_flames_along()
    {
        MonsterGame monster = Monster(300);
        monster.setFire(true);
        monster.startFlyText("-7", 300, 100, 0, -2, FlyTextObjMap.HP);
        Ticks(8, monster.fixUpdate);
        // The objects are collected while they are shown, since the monster may let go of them
        // when it vanishes.
        DisplayObject[] shown = [monster.objEffFire, monster.listFlyText[0].objText.text];
        Assert.All(shown, o => Assert.True(o.ActiveInTree && o.Parent != null));
        // No tick follows, so startDieNow itself has to detach them.
        monster.startDieNow();
        Assert.All(shown, o => Assert.Null(o.Parent));
    }

    [Fact]
    public void Summoned_monsters_are_removed_at_death_and_pets_never_die()
    {
        // The pet has the id -1 and no health from the start, and still it must not be treated as
        // dead.
        MonsterGame late = Monster(300), pet = Monster(200, id: -1, hp: 0);
        late.removeWhenDie = true;
        late.startDie();
        Ticks(2);
        Assert.Equal([pet], MapScr.listMob);
        Assert.NotEqual(MonsterGame.S_INHELL, pet.status);
    }

    /// <summary>
    /// The longer message brings the hero's health along. After the short one 7 is taken from 100,
    /// which leaves 93; after the longer one the health is 60, and the 7 is shown but not taken off
    /// again.
    /// </summary>
    const string Attack = "FD 02 00000007", AttackThatTellsHealth = "FD 02 00000007 00000000 0000 00 00 0000003C";

    // Attacks from near and from afar. If the server has sent the hero's health, they only show the damage.
    [Theory]
    [InlineData(30, 4, Attack, 93)]
    [InlineData(100, 40, Attack, 93)]
    [InlineData(30, 4, AttackThatTellsHealth, 60)]
    [InlineData(100, 40, AttackThatTellsHealth, 60)]
    public void An_attack_does_damage_once_at_its_end(int away, int most, string message, int health)
    {
        MonsterGame monster = Monster(300);
        Ticks(1);
        (monster.x, Me.x, Me.y) = (300, 300 + away, Ground);
        Wire.Receive(message);
        // After three ticks nothing may be shown yet. Near the hero the damage then has to come in
        // the fourth tick, from afar within 40.
        Ticks(3);
        Assert.Null(Me.listFlyText);
        Ticks(most - 3);
        Assert.Equal("-7", Assert.Single(Me.listFlyText).objText.getText());
        Assert.Equal((health, 1), (Me.HP, monster.dir));
        // The long wait would reveal a second text from the same attack.
        Ticks(100);
        Assert.Single(Me.listFlyText);
    }

    [Theory]
    [InlineData(30, -30, 1)]
    [InlineData(100, 0, 3)]
    [InlineData(100, 0, 0)]
    [InlineData(0, 150, 1)]
    [InlineData(20, 96, 1)]
    public void Damage_is_shown_once_for_any_number_of_shots(int across, int down, int shots)
    {
        MonsterGame monster = Monster(300, type: MonsterGame.T_DUNG);
        FrameBossMonster[] frames = monster.getTemplate().FRAME[MonsterGameTemplate.F_ATTACK_2];
        // Frames with an arrow number above 0 shoot. Three shots must not triple the damage, and
        // an attack without a shot must not lose it.
        for (int i = 0; i < frames.Length; i++) frames[i].IDArrow = (short)(i < shots ? 10 : 0);
        Ticks(1);
        (Me.x, Me.y, monster.dame) = (300 + across, Ground + down, 7);
        monster.setAttack(Me);
        // Shots fly in their own fixUpdate, so they have to be driven here to arrive. The copy
        // allows them to leave the list on the way.
        Ticks(100, () => Effect02.vEffect2.ToList().ForEach(effect => effect.fixUpdate()));
        Assert.Equal("-7", Assert.Single(Me.listFlyText).objText.getText());
    }

    // Effect numbers, a mark on the target, a shake of the camera, or a shot. At a distance of 30 monsters bite, at 100 they attack from afar.
    [Theory]
    [InlineData(88, 30, "2 shake")]
    [InlineData(141, 30, "2 108 122 91")]
    [InlineData(144, 30, "2 112 109 109 109 109 shake")]
    [InlineData(160, 30, "2 123 91")]
    [InlineData(165, 30, "2 125 90")]
    [InlineData(166, 30, "2 108")]
    [InlineData(167, 30, "2 125")]
    [InlineData(198, 30, "2 143")]
    [InlineData(200, 30, "2 142")]
    [InlineData(201, 30, "2 144")]
    [InlineData(203, 30, "2 159 156")]
    [InlineData(204, 30, "2 159 173")]
    [InlineData(5, 30, "2 mark2")]
    [InlineData(5, 100, "mark3")]
    [InlineData(114, 100, "32 3 mark3")]
    [InlineData(116, 100, "mark3")]
    [InlineData(138, 100, "3 shake")]
    [InlineData(139, 100, "shot")]
    [InlineData(228, 100, "3")]
    public void Bosses_have_their_own_attack_effects(int template, int away, string expected)
    {
        MonsterGame monster = Monster(300, type: MonsterGame.T_DUNG, template: template);
        // The last attack frame gets no ordinary arrow, so a shot in the result comes from the
        // boss's own attack.
        monster.getTemplate().FRAME[MonsterGameTemplate.F_ATTACK_2][^1].IDArrow = 0;
        monster.isBoss = true;
        Ticks(1);
        (Me.x, Me.y, monster.dame) = (300 + away, Ground, 7);
        // The monster is updated up to the point where p1 leaves 0, and the effects are read right
        // there, before they can run out.
        monster.setAttack(Me);
        while (monster.p1 == 0) monster.update();

        // The effects keep their order in the list; the mark and the shake are added behind them,
        // so the expected texts have to be written in that order.
        IEnumerable<string> seen = Effect02.vEffect2.Select(effect => effect is SmallEff small ? $"{small.eff.idEf}" : "shot");
        if (Me.effBoss != null) seen = seen.Append("mark" + Me.effBoss.effCharPaint.idEf);
        if (LoadMapgame.shakeDuration > 0) seen = seen.Append("shake");
        Assert.Equal(expected, string.Join(' ', seen));
        Ticks(40);
        // Whatever the effects, the damage is 7 and is shown once.
        Assert.Equal((93, 1), (Me.HP, Me.listFlyText.Count));
    }

    // The second of two attacks lands at once, whatever the first one does; some bosses show an effect on everybody around.
    [Theory]
    [InlineData(5, -1)]
    [InlineData(116, 84)]
    [InlineData(144, 121)]
    [InlineData(161, 110)]
    [InlineData(166, 103)]
    public void An_attack_during_another_lands_at_once(int template, int effect)
    {
        Monster(300, template: template);
        Ticks(1);
        Wire.Receive(AttackThatTellsHealth);
        Wire.Receive(Attack);
        // No tick passes between the messages. The first sets the health to 60, the second takes 7
        // off at once, which makes 53. The pattern matches only if there is exactly one effect and
        // it is on the hero; anything else counts as -1.
        Assert.Equal((53, effect), (Me.HP, Effect02.vEffect2 is [SmallEff { eff.idEf: var id, c: { me: true } }] ? id : -1));
        Ticks(60);
        // The first attack still shows its text when it ends, but the health stays at 53 because
        // its message had already told the result.
        Assert.Equal((53, 2), (Me.HP, Me.listFlyText.Count));
    }

    // The earlier attack on the hero lands too.
    [Theory]
    [InlineData(20)]
    [InlineData(100)]
    [InlineData(-150)]
    public void A_monster_attacks_the_dummy_that_draws_it(int away)
    {
        MonsterGame monster = Monster(300, type: MonsterGame.T_DUNG);
        BuNhin dummy = new("Straw", (short)(300 + away), Ground);
        MapScr.listBuNhin.Add(dummy);
        Ticks(1);
        (Me.x, Me.y) = (320, Ground);
        Wire.Receive(Attack);
        // The monster turns to the dummy while its attack on the hero is still running. The dummy
        // must be hit and the hero's 7 must not get lost.
        Wire.Receive("4C 02 0000 0000 00 00");
        Ticks(40);
        Assert.True(dummy.isDamage);
        Assert.Equal((93, MonsterGame.S_WALK), (Me.HP, monster.status));
    }

    [Fact]
    public void An_interrupted_attack_still_does_damage()
    {
        MonsterGame monster = Monster(300);
        Ticks(1);
        monster.dame = 7;
        monster.setAttack(Me);
        Ticks(1);
        // The hit interrupts the attack after one tick, so the damage can no longer come from the
        // end of the attack movement.
        monster.setInjure();
        Ticks(60);
        Assert.Single(Me.listFlyText);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_attack_on_a_character_who_left_shows_nothing(bool isInterrupted)
    {
        MonsterGame monster = Monster(300);
        Char victim = new() { x = 320, y = Ground };
        MapScr.listCharInMap.Add(victim);
        Ticks(1);
        monster.dame = 7;
        monster.setAttack(victim);
        Ticks(1);
        // The victim leaves with the attack under way. The monster must still finish and be free
        // again, whether it is interrupted or not; otherwise it would stay busy with someone who
        // is gone.
        MapScr.listCharInMap.Remove(victim);
        if (isInterrupted) monster.setInjure();
        Ticks(20, () => Assert.Empty(Effect02.vEffect2));
        Assert.Null(victim.listFlyText);
        Assert.False(monster.isBusyAttackSomeOne);
    }

    [Fact]
    public void A_pet_attacks_its_given_target()
    {
        MonsterGame pet = Monster(280, id: -1, hp: 0), target = Monster(300, type: MonsterGame.T_DUNG);
        // Nine empty entries are enough: they give effect 7 a length, and nothing is painted here.
        ManagerDataGame.listEffect[7].arrEfInfo = new EffectInfoPaintObj[9];
        pet.setTypeAtk(7, 0, 0);
        pet.attackOtherMonster(target);
        List<int> effects = [];
        // The effects are gathered after each tick, because a short one may be over before the
        // last.
        Ticks(12, () => effects.AddRange(Effect02.vEffect2.OfType<SmallEff>().Select(e => e.eff.idEf)));
        Assert.Contains(7, effects);
        Assert.Null(pet.monsterToAttack);
    }

    [Theory]
    [InlineData(50, 50, 300, 38)]
    [InlineData(80, 50, 300, 38)]
    [InlineData(25, 50, 290, 19)]
    [InlineData(2, 50, 282, 1.52f)]
    [InlineData(0, 0, 282, 0)]
    public void The_target_monsters_bar_shows_its_health(int hp, int maxHp, float at, float width)
    {
        MonsterGame monster = Monster(300, type: MonsterGame.T_DUNG);
        Ticks(2);
        (monster.hp, monster.maxHp, Me.monsterFocus) = (hp, maxHp, monster);
        monster.fixUpdate();
        // The bar shrinks towards its left end at 281, so its centre moves from 300 to 290 at half
        // health. With almost none it stays at 282.
        Assert.Equal((at, Ground - 15), (MonsterGame.sprLine.x, MonsterGame.sprLine.y));
        // The width is hp / maxHp of 38, so 2 of 50 gives 1.52. Health above the maximum counts as
        // full, and a maximum of 0 gives an empty bar.
        Assert.Equal(width, MonsterGame.sprLine.obj.Size.X / MonsterGame.sizeHP.X * 38, 0.01);
        MonsterGame.setDontShowFocus();
        Assert.False(MonsterGame.sprLine.obj.Visible);
    }

    [Fact]
    public void A_monsters_pictures_are_mirrored_about_its_feet()
    {
        MonsterGame monster = Monster(300);
        Ticks(2);
        monster.frameObj = new() { listImg = [new() { dx = -3, dy = -10 }] };
        monster.dir = 1;
        monster.fixUpdate();
        Assert.Equal((-3f, false), (monster.imgRender[0].x, monster.imgRender[0].obj.FlipX));
        monster.dir = -1;
        monster.fixUpdate();
        // The picture is 20 wide and reaches from -3 to 17. Mirrored about the feet it reaches
        // from -17 to 3, so x becomes -17.
        Assert.Equal((-17f, true), (monster.imgRender[0].x, monster.imgRender[0].obj.FlipX));
    }
}
