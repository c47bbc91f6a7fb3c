/*
 * Stages fights in an empty meadow and checks when a shot or blow lands, how often the attack
 * request is sent and that no effect outlives its attack. Most tests follow one path: enterMeadow,
 * become or person for the attacker, monster for the target, strike, then frames to let ticks
 * pass. The hero, the map's lists and the sent messages are shared by all rounds of a loop, so
 * each round has to reset them before the next.
 */
namespace Kessar.Tests;

// Attacks, shots and their effects with the practice server's skills, and what may interrupt a shot.
public sealed class ShotTests : Sparring
{
    /// <summary>
    /// Away is the distance in units from the hero to a shot's target, and Aftermath the number of
    /// ticks granted for an attack to finish.
    /// </summary>
    const int Away = 130, Aftermath = 90;

    /// <summary>
    /// Checks both sides of a finished attack: the user is free of skill, shot, attack pose and
    /// displacement, and the map holds no arrow or effect. It only looks at the present state, so
    /// the caller must first let enough ticks pass.
    /// </summary>
    void assertAtRest(Char c, string what)
    {
        Assert.True(c.skillPaint == null && c.arr == null && !c.isAttackAnim && c.xMoveSkill == default, what + " holds its user");
        Assert.True(traces() is [] && ArrowObj.list is [] && MapScr.listEffectObj is [], $"{what} leaves {string.Join(", ", traces())}");
    }

    [Fact]
    public void Every_attack_hits_once_and_leaves_nothing_behind()
    {
        enterMeadow();
        // Covers each class with the attacks that move the body but do not blink, once struck by
        // the hero and once by another player.
        for (int classId = 1; classId <= Classes; classId++)
            foreach (Skill skill in attacksOf(classId).Where(skill => skill.movesBody() && !skill.isBlink()))
                foreach (bool isOwn in new[] { true, false })
                {
                    MapScr.resetAllvector();
                    session.Sent.Clear();
                    become(Me, classId);
                    Char c = isOwn ? Me : person(Me.x - 10, classId);
                    MonsterGame target = monster(Me.x + 50);
                    // Two ticks let the newly placed fighters settle before the blow.
                    frames(2);
                    if (isOwn) strike(skill, target);
                    else strike(c, skill, [target]);

                    string what = $"skill {skill.template.id} of class {classId}";
                    // Counting runs the 90 ticks of the aftermath, so the checks below see the
                    // state after the attack.
                    Assert.True(countFlinches(target) == 1, what + " does not land once");
                    // Only the hero's own attack is requested from the server; another player's is
                    // merely shown.
                    Assert.Equal(isOwn ? 1 : 0, Requests);
                    assertAtRest(c, what);
                }
    }

    /// <summary>
    /// Counts entries into S_DAMAGE rather than ticks spent in it, so one flinch that lasts several
    /// ticks counts once and a second hit after recovery counts again.
    /// </summary>
    int countFlinches(MonsterGame target)
    {
        int flinches = 0;
        for (int tick = 0; tick < Aftermath; tick++)
        {
            bool wasFlinching = target.status == MonsterGame.S_DAMAGE;
            frames();
            if (!wasFlinching && target.status == MonsterGame.S_DAMAGE) flinches++;
        }
        return flinches;
    }

    // 20 units a tick for an arrow, 15 for the others.
    [Fact]
    public void The_attack_request_waits_until_the_shot_arrives()
    {
        enterMeadow();
        // The ticks follow from the 130 units: 130 / 20 = 6.5 gives 6 for the arrow and 130 / 15 =
        // 8.7 gives 8 for the others.
        foreach ((int classId, int kind, int ticks) in new[] { (Char.C_CUNG, 1, 6), (Char.C_TIEU, 2, 8), (Char.C_FUZI, 21, 8) })
        {
            MapScr.resetAllvector();
            session.Sent.Clear();
            MonsterGame target = shoot(classId, 0);
            Assert.Equal(kind, Assert.Single(ArrowObj.list).idArr);
            // For the arrow this is 5 ticks or 100 units, still short of the target; the two
            // further ticks make 140 and pass it.
            frames(ticks - 1);
            Assert.Equal(0, Requests);
            frames(2);
            Assert.Equal((1, MonsterGame.S_DAMAGE), (Requests, target.status));
            frames(Aftermath);
        }
    }

    // Returns in the tick in which the shot leaves.
    MonsterGame shoot(int classId, int attack)
    {
        become(Me, classId);
        MonsterGame target = monster(Me.x + Away);
        // The target has to stand still, because the flight time is calculated from its distance.
        target.setDontMove(true);
        frames(2);
        // A negative index picks the last attack of the class.
        strike(attacksOf(classId).ElementAt(attack < 0 ? ^1 : attack), target);
        // The shot appears some ticks after the strike begins, so wait for it, but no longer than
        // the aftermath.
        for (int i = 0; i < Aftermath && Me.arr == null; i++) frames();
        Assert.NotNull(Me.arr);
        return target;
    }

    [Fact]
    public void An_interrupted_shot_leaves_nothing_and_allows_the_next()
    {
        // Each crossing carries the number of requests expected afterwards. It is 1 where the hero
        // can still attack something, as with another target, a mount or a new look, and 0 where
        // the target, the choice, the hero or the map is gone.
        enterMeadow();
        (string What, Action<MonsterGame> Happen, int Requests)[] crossings =
        [
            ("the target dies", target => target.startDie(), 0),
            ("the target vanishes", target => target.startDieNow(), 0),
            ("another is chosen", target => Me.monsterFocus = monster(target.x - 20), 1),
            ("none is chosen", _ => (Me.monsterFocus, MapScr.ground) = (null, Elsewhere), 0),
            ("the view moves away", _ => LoadMapgame.cm.X += 2 * GameCanvas.w, 1),
            ("the hero dies", _ => Me.waitToDie((short)Me.x, (short)Me.y), 0),
            ("the hero mounts", _ => Me.isThuCuoi = true, 1),
            ("the hero changes the look", _ => Me.refreshSpine(), 1),
            ("the map changes", _ => changeMap(), 0),
        ];
        foreach ((int classId, int attack) in new[] { (Char.C_CUNG, 0), (Char.C_TIEU, -1), (9, -1) })
            foreach (var crossing in crossings)
            {
                MonsterGame target = shoot(classId, attack);
                frames(2);
                // Without something visible in flight, the later check for leftovers would prove
                // nothing.
                Assert.NotEmpty(traces());
                crossing.Happen(target);
                frames(Aftermath);
                string what = $"a shot of class {classId} while {crossing.What}";
                assertAtRest(Me, what);
                Assert.True(Requests == crossing.Requests, $"{what} is reported {Requests} times");

                // Undo what the crossings changed, since the same hero shoots in the next round.
                Me.isThuCuoi = false;
                MapScr.ground = null;
                Me.liveFromDead();
                MapScr.resetAllvector();
                session.Sent.Clear();
            }
    }

    /// <summary>
    /// Empties the map and lets ticks pass before the new one is loaded, so that a shot still in
    /// flight must disappear by the clearing and not by the loading. The flag is lowered at the end
    /// because attacks of the next round need a map that is not changing.
    /// </summary>
    void changeMap()
    {
        MapScr.clearMap();
        frames(5);
        Assert.Empty(traces());
        MapScr.gI().loadGameScr();
        Char.ischangingMap = false;
    }

    [Fact]
    public void Shots_end_when_their_shooter_leaves_or_disconnects()
    {
        enterMeadow();
        Char archer = person(Me.x - 20, Char.C_CUNG);
        strike(archer, attacksOf(Char.C_CUNG)[1], [monster(Me.x + Away)]);
        within(1, () => traces().Contains("Arrow111"), "the arrow");
        // The archer leaves only when the arrow is already out, so the arrow has to cope without
        // its shooter.
        archer.vanish();
        MapScr.listCharInMap.Remove(archer);
        frames(Aftermath);
        assertAtRest(archer, "who left");

        shoot(Char.C_TIEU, -1);
        // The checks after the reset must read the character who shot, whatever Me refers to by
        // then.
        Char hero = Me;
        GameCanvas.resetToLoginScr();
        frames(2);
        Assert.True(hero.arr == null && ArrowObj.list is [] && traces() is []);
        Assert.Equal(0, Requests);
    }

    [Fact]
    public void A_monster_killed_by_another_player_falls_at_the_hit()
    {
        enterMeadow();
        Char archer = person(Me.x - 20, Char.C_CUNG);
        MonsterGame target = monster(Me.x + Away);
        frames(2);
        strike(archer, attacksOf(Char.C_CUNG)[1], [target]);
        // Death is announced before the arrow is out; the monster must keep its height until the
        // arrow reaches it.
        target.startDie();
        int ground = target.y;
        within(1, () => traces().Contains("Arrow111"), "the arrow");
        Assert.Equal(ground, target.y);
        within(1, () => target.y != ground, "the fall");
        Assert.DoesNotContain("Arrow111", traces());
    }

    [Fact]
    public void In_a_large_fight_every_effect_is_drawn_and_every_hit_lands()
    {
        enterMeadow();
        Skill cut = attacksOf(Char.C_KIEM)[1];
        MonsterGame[] targets = [.. Enumerable.Range(0, 50).Select(i => monster(Me.x + i))];
        // Each target gets its own attacker, which makes 50 fights at nearly the same spot.
        foreach (MonsterGame target in targets) strike(person(target.x - 20, Char.C_KIEM), cut, [target]);
        frames(2);
        // The hero strikes last, so his effect comes last, as in the list of attackers below.
        strike(cut, targets[0]);
        frames();
        Char[] attackers = [.. MapScr.listCharInMap, Me];
        EffectCharHitObj[] effects = [.. MapScr.listEffectObj.OfType<EffectCharHitObj>()];
        Assert.Equal(attackers, effects.Select(effect => effect.charFollow));
        Assert.All(effects, effect => Assert.True(effect.obj.gameobject.ActiveInTree));
        frames(13);
        Assert.All(targets, target => Assert.Equal(MonsterGame.S_DAMAGE, target.status));
    }

    [Fact]
    public void A_skill_of_class_10_ends_when_its_target_is_gone()
    {
        enterMeadow();
        become(Me, 10);
        MonsterGame target = monster(Me.x + 60);
        frames(2);
        strike(Array.Find(attacksOf(10), skill => skill.template.id == 140), target);
        frames(2);
        target.startDieNow();
        List<string> played = [];
        for (int tick = 0; tick < Aftermath; tick++)
        {
            played.Add(Me.skeAnim.AnimationName);
            frames();
        }
        // Distinct keeps the order of first appearance, so this proves that the start leads to the
        // end and then to rest, with no other animation between them.
        Assert.Equal(["Skill40_start", "Skill40_end", "Idle"], played.Distinct());
    }

    [Fact]
    public void An_old_shot_does_not_trigger_the_next_attacks_hit()
    {
        enterMeadow();
        become(Me, Char.C_KIEM);
        MonsterGame near = monster(Me.x + 40);
        // An old arrow is placed 30 units before the target, so it arrives while the new blow is
        // still being swung.
        Me.arr = [new(Me, ArrowLooks.ARROW, near) { ax = near.x - 30, ay = near.y }];
        strike(attacksOf(Char.C_KIEM)[0], near);
        frames(5);
        // The arrow is gone by now but has sent nothing; the one request must come later, from the
        // blow itself.
        Assert.Equal((null, 0), (Me.arr, Requests));
        frames(15);
        Assert.Equal(1, Requests);
    }
}
