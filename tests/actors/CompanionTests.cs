/*
 * Exercises pet and companion through a whole running game: each test lets a hero arrive, sends
 * chat commands and steps frames until a state is reached. Summoning comes after the arrival and
 * returns only once the companion stands, so the places measured afterwards are settled ones. The
 * tests read all state through the hero, and move or interrupt the creatures directly where a walk
 * would take too long.
 */
namespace Kessar.Tests;

// The pet and the summoned companion, on the practice server.
public sealed class CompanionTests : SteppedGame
{
    const int Town = 1, Meadow = 2, School = 72;

    /// <summary>
    /// Read from the hero at each use, so it turns null as soon as the hero has no companion.
    /// </summary>
    static SumonQuyenTruc Companion => Me.sumonQuyenTruc;

    /// <summary>
    /// The condition is false both while there is no companion yet and while it is still arriving,
    /// so callers can use it without a null check.
    /// </summary>
    void summon(int seconds = 600)
    {
        Service.gI().chat("/summon " + seconds);
        until(() => Companion?.statusM == Char.S_STAND, "the companion");
    }

    [Fact]
    public void A_companion_follows_its_owner_to_other_maps()
    {
        arrive("Mai");
        summon();
        // A distance of 60 leaves the companion where it is; the 150 below makes it come.
        float x = Companion.x;
        Me.placeAt(x + 60, Me.y);
        frames(60);
        Assert.Equal(x, Companion.x);

        Me.placeAt(x + 150, Me.y);
        frames(90);
        Assert.InRange(Companion.x, Me.x - 40, Me.x + 24);
        // At rest, the last reported x must be the whole part of the real one, and no movement may
        // be pending.
        Assert.Equal(((int)Companion.x, false), (Companion.cxSend, Companion.isMove));

        (SumonQuyenTruc companion, Engine.DisplayObject body) = (Companion, Companion.obj);
        // A gap of 400 starts a search for a path, and the map changes while that search is still
        // running.
        Me.placeAt(x + 400, Me.y);
        until(() => Companion.isFindPath, "its way");
        travel(School);
        AssertIsBeside();
        // The local still refers to the picture used before the journey. It compares equal to null
        // once that picture is gone, while the companion itself stays the same object with a new
        // picture.
        Assert.True(body == null);

        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        Service.gI().returnTownFromDead();
        until(() => isOnMap(Town), "the town");
        AssertIsBeside();

        void AssertIsBeside()
        {
            frames(20);
            Assert.Same(companion, Companion);
            Assert.Equal((Char.S_STAND, Me.y, false), (Companion.statusM, Companion.y, Companion.isMove));
            Assert.Equal(Me.x, Companion.x);
            Assert.True(Companion.obj.ActiveInTree);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(Meadow)]
    public void A_companion_finds_its_owner_anywhere_on_a_map(int map)
    {
        arrive("Mai");
        if (map != LoadMapgame.mapID) travel(map);
        summon();
        MapScr.ground = Elsewhere;
        // In the meadow the goals are the first places of monsters that do not fly; on other maps
        // they are the characters standing there.
        var spots = map == Meadow
            ? MapScr.listMob.Where(monster => monster.getTemplate().type < MonsterGame.T_FLY).Select(monster => (x: monster.xFirst, y: monster.yFirst))
            : MapScr.listNpc.Select(npc => (x: (int)npc.x, y: (int)npc.y));
        // The companion is not put back between goals, so each search starts where the previous
        // one ended.
        foreach ((int x, int y) in spots.ToArray())
        {
            Me.arriveAt(x, y);
            for (int i = 0; i < 3000 && Util.distance(Companion.x, Companion.y, x, y) > 200; i++) frames();
            Assert.True(Util.distance(Companion.x, Companion.y, x, y) <= 200, $"stuck at {Companion.x}, {Companion.y} on the way to {x}, {y}");
        }
    }

    [Fact]
    public void A_companion_lands_after_an_attack_in_the_air()
    {
        arrive("Mai");
        summon();
        float floor = Companion.y;
        // The attack starts four frames into the jump. When it ends, the companion must fall back
        // to its former height instead of standing in the air.
        Companion.setCharJump(0);
        frames(4);
        Companion.setSkillPaint(ManagerDataGame.sks[0], Skill.ATT_STAND);
        within(3, () => Companion.skillPaint == null && Companion.statusM == Char.S_STAND, "the ground");
        Assert.Equal(floor, Companion.y);
    }

    [Fact]
    public void A_companions_remaining_time_is_shown_over_its_head()
    {
        arrive("Mai");
        summon();
        // Each call of updateTime takes one second off before the text is read: 2 gives "1", then
        // "0", then no text.
        Companion.timeLive = 2;
        List<string> shown = [];
        for (int second = 0; second < 3; second++)
        {
            Me.updateTime();
            shown.Add(Companion.MyTextTimeLive == null ? null : Companion.MyTextTimeLive.obj.Text);
        }
        Assert.Equal(["1", "0", null], shown);

        Engine.DisplayObject body = Companion.obj;
        Service.gI().chat("/summon 0");
        until(() => Companion == null, "its leaving");
        Assert.True(body == null);
    }

    [Fact]
    public void Pet_and_companion_join_an_attack_and_then_rest()
    {
        arrive("Mai");
        travel(Meadow);
        MonsterGame monster = MapScr.listMob[10];
        until(monster.isUpdate, "the monster's pictures");
        // The monster must stay put, as the companion's distance to it is checked after the attack
        // has begun.
        monster.setDontMove(true);
        Me.arriveAt(monster.x - 100, monster.y);
        Me.sendMove(true);
        Service.gI().chat("/pet");
        summon();
        until(() => Me.petMe?.isUpdate() == true, "the pet");

        // Collected over all frames, because the pet's attack may be over before the companion's
        // begins.
        bool hasPetAttacked = false;
        Service.gI().sendPlayerAttack([monster], [], 1);
        until(() =>
        {
            hasPetAttacked |= Me.petMe.status == MonsterGame.S_ATTACK;
            return Companion.skillPaint != null;
        }, "the companion's attack");
        Assert.True(hasPetAttacked);
        Assert.InRange(Math.Abs(Companion.x - monster.x), 0, 36);

        frames(120);
        Assert.Equal((null, null, false), (Companion.skillPaint, Me.petMe.monsterToAttack, Me.petMe.status == MonsterGame.S_ATTACK));
    }

    [Fact]
    public void A_flying_pet_hovers_and_returns_from_an_attack()
    {
        const int Wisp = 7, Step = 10;
        arrive("Mai");
        command("/pet " + Wisp);
        until(() => Me.petMe?.isUpdate() == true, "the pet");
        int height = Me.petMe.y;
        within(10, () => Math.Abs(Me.petMe.y - height) > Step, "its flight");

        // The pet is shifted 100 to the right and the new x kept. Three frames later it must be on
        // its way back, by at most 10.
        int x = Me.petMe.x += 100;
        Me.petMe.setStatus(MonsterGame.S_ATTACK);
        frames(3);
        Assert.InRange(x - Me.petMe.x, 1, Step);
    }
}
