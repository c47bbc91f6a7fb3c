/*
 * Feeds reported places and launch speeds to another player's character and checks how it gets
 * there. Reports go in through moveTo, which queues them; update then moves the character along
 * the queue, and fixUpdate draws it. The drawn place can trail behind the real one to hide jumps,
 * so tests look at x and y for the logic and at shownPlace or painted for what is seen.
 */
using System.Numerics;

namespace Kessar.Tests;

// How other players move between two reports.
public class FollowTests : CharTest
{
    readonly Char other;

    public FollowTests()
    {
        Lay(floor);
        other = AddOther(100, 120);
    }

    void Step(int ticks = 1)
    {
        for (int i = 0; i < ticks; i++)
        {
            // Clock and tick counter advance together, 20 a tick, before the character is updated;
            // drawing comes last so that it sees the new place.
            now += 20;
            GameCanvas.gameTick++;
            other.update();
            other.fixUpdate();
        }
    }

    [Fact]
    public void Others_walk_to_their_reported_place()
    {
        // At speed 2.5 the x goes 102.5, 105, 106: the last step is cut short to hit the target
        // exactly.
        other.moveTo(106, 120, 0, 0);
        Step(2);
        Assert.Equal((105, Char.S_RUN), (other.x, other.statusM));
        Step();
        Assert.Equal((106, Char.S_STAND), (other.x, other.statusM));

        other.moveTo(90, 120, 0, 0);
        Step();
        Assert.Equal((103.5f, -1), (other.x, other.dir));
    }

    /// <summary>
    /// A distance of exactly 1000 is still walked and waits in the list; 1001 is covered at once
    /// and leaves nothing waiting.
    /// </summary>
    [Theory]
    [InlineData(1100, 100, 1)]
    [InlineData(1101, 1101, 0)]
    public void Others_appear_at_once_at_a_far_reported_place(int x, float then, int waiting)
    {
        other.moveTo(x, 120, 0, 0);
        Assert.Equal((then, waiting), (other.x, other.listMove.Count));
    }

    [Fact]
    public void Others_jump_with_the_reported_speed_and_land()
    {
        other.moveTo(100, 120, 2, -8);
        Step();
        // The speed applies from the first tick on: 100 + 2 and 120 - 8.
        Assert.Equal((102, 112, Char.S_JUMP), (other.x, other.y, other.statusM));
        Step(10);
        Assert.Equal((67.75f, Char.S_FALL), (MathF.Round(other.y, 2), other.statusM));
        Step(25);
        Assert.Equal((120, Char.S_STAND), (other.y, other.statusM));
    }

    [Fact]
    public void The_end_of_a_skill_does_not_stop_a_jump()
    {
        other.moveTo(100, 120, 2, -8);
        Step(5);
        // A skill without frames ends on its first tick, in the middle of the jump.
        other.setAutoSkillPaint(new() { skillStand = [] }, Skill.ATT_STAND);
        Step();
        Assert.Equal((null, Char.S_JUMP), (other.skillPaint, other.statusM));
        Step(30);
        Assert.Equal((120, Char.S_STAND), (other.y, other.statusM));
    }

    [Fact]
    public void A_second_jump_is_followed_at_once_and_drawn_smoothly()
    {
        Step();
        other.moveTo(100, 120, 0, -8);
        Step();
        other.moveTo(140, 90, 0, -9);
        Step();
        // The real place takes the second launch at once, 90 - 9 = 81, though the first jump is
        // unfinished. The drawn one is still between 100 and 140 and catches up later.
        Assert.Equal((140, 81), (other.x, other.y));
        Vector2 seen = other.shownPlace();
        Assert.InRange(seen.X, 105, 125);
        Step(30);
        Assert.InRange(other.shownPlace().X, 139, 141);
    }

    // The hero's reports go to another character, as the server sends them to another client.
    [Theory]
    [InlineData("R30 L20")]
    [InlineData("U1 .30 U20")]
    [InlineData("R20 RU1 R50")]
    [InlineData("R20 RU10 R90")]
    [InlineData("R20 RU1 R50 RU1 R14 L30")]
    [InlineData("R20 RU10 L60")]
    public void A_character_that_gets_the_heros_reports_takes_the_same_path(string keys)
    {
        MapScr.ground = Elsewhere;
        // A block one tile high at x 168 to 240, then water from 312 to 432 with its bed two rows
        // below the surface.
        Lay(["", "", "", "", "       ###", "=============~~~~~==", "", floor[5]]);
        (Me.x, Me.y, Me.cxSend, Me.cySend, Me.speed) = (100, 120, 100, 120, other.speed);
        session.OnSend = m =>
        {
            ReaderQor report = new(m.getData());
            (short x, short y) = (report.readShort(), report.readShort());
            // Asked before the speeds are read, since reading lowers the count. A launch carries
            // two more bytes in tenths, so 25 means 2.5.
            bool isLaunch = report.available() == 2;
            other.moveTo(x, y, isLaunch ? report.readByte() / 10f : 0, isLaunch ? report.readByte() / 10f : 0);
        };
        float longestStep = 0, slide = 0;
        other.fixUpdate();
        // The 150 idle ticks at the end let the follower work off its last reports.
        Play(keys + " .150", () =>
        {
            Vector2 before = other.shownPlace();
            other.update();
            other.fixUpdate();
            float step = Vector2.Distance(before, other.shownPlace());
            longestStep = Math.Max(longestStep, step);
            // Movement seen while the character stands is sliding, of which two tiles in total are
            // tolerated.
            if (other.statusM == Char.S_STAND) slide += step;
        });
        Assert.Equal(Char.S_STAND, other.statusM);
        Assert.InRange(Vector2.Distance(new(Me.x, Me.y), other.shownPlace()), 0, 1.5f);
        Assert.InRange(longestStep, 1, LoadMapgame.size);
        Assert.InRange(slide, 0, 2 * LoadMapgame.size);
    }

    // A jump over it may have ended too early on this client.
    [Theory]
    [InlineData("", "=======   ==========")]
    [InlineData("       ###", "====================")]
    public void Others_reach_their_reported_place_behind_an_obstacle(string above, string ground)
    {
        Lay(["", "", "", "", above, ground]);
        other.moveTo(300, 120, 0, 0);
        // The 200 units at 2.5 a tick take just these 80 ticks, so the obstacle may not cost any
        // time.
        Step(80);
        Assert.Equal((300, 120), (other.x, other.y));
    }

    [Fact]
    public void Others_do_not_jump_out_of_the_map()
    {
        other.arriveAt(440, 120);
        other.moveTo(440, 120, 2.5f, -8);
        Step(80);
        // The jump would carry on to the right, but it is held 10 units before the map's edge.
        Assert.Equal((LoadMapgame.wMapFull - 10, 120), (other.x, other.y));
    }

    [Fact]
    public void A_killed_player_stays_down_until_revived()
    {
        other.moveTo(160, 120, 0, 0);
        other.moveTo(220, 120, 0, 0);
        Step(3);
        // Death comes with reports still queued. Those and the later one to 280 must be dropped,
        // and only reports after the revival count.
        other.waitToDie(130, 120);
        Step(5);
        other.moveTo(280, 120, 0, 0);
        Step(60);
        Assert.Equal((130, Char.S_DEAD), (other.x, other.statusM));

        other.reviveAt(50, 120);
        other.moveTo(60, 120, 0, 0);
        Step(10);
        Assert.Equal((60, Char.S_STAND), (other.x, other.statusM));
    }

    [Fact]
    public void Others_swim_to_their_reported_places()
    {
        Lay(["", "", "", "", "", "==~~~~~~~~~~~~~~~~==", "", floor[5]]);
        other.arriveAt(100, 132);
        other.moveTo(200, 132, 0, 0);
        other.moveTo(300, 134, 0, 0);
        Step(20);
        Assert.Equal((150, 132, Char.S_WATER_RUN), (other.x, other.y, other.statusM));
        Step(40);
        // The way to the second place slopes by 2 units, so x gains slightly less than 2.5 a tick
        // and needs a tolerance.
        Assert.Equal(250, other.x, 1f);
        Step(40);
        Assert.Equal((300, 134), (other.x, other.y));
    }

    [Fact]
    public void Signs_on_a_gliding_character_move_and_leave_with_it()
    {
        ManagerDataGame.listEffect = [new() { iFlip = 1, arrEfInfo = [.. Enumerable.Repeat(new EffectInfoPaintObj { idImg = 988 }, 9)] }];
        other.listEff.Add(Effect(2, EffectTemplate.STUN));
        other.paintEffBoss(0);
        Step();
        other.placeAt(200, 120);
        Step();
        // The character is already at 200 but drawn on its way there; the signs must go with the
        // drawn body.
        Assert.InRange(other.painted.X, 110, 150);
        Engine.WorldSprite[] signs = [other.imgLockAttack.obj, other.imgEffBoss.obj];
        Assert.All(signs, sign => Assert.Equal(other.obj.WorldPosition.X, sign.WorldPosition.X, 0.001));

        other.vanish();
        Assert.All(signs, sign => Assert.False(sign != null && sign.Parent != null));
    }

    [Fact]
    public void Overlapping_names_are_hidden()
    {
        Char near = AddOther(135, 120, 8), above = AddOther(140, 100, 9), far = AddOther(180, 120, 10);
        // Step raises the counter to 20 and updates only the first character; the three calls
        // after it run on the same tick.
        GameCanvas.gameTick = 19;
        Step();
        near.update();
        above.update();
        far.update();
        // At equal height, 35 units apart is too close and hides both names; 20 units higher or 45
        // units apart is enough.
        Assert.Equal((false, false, true, true), (other.paintName, near.paintName, above.paintName, far.paintName));
    }
}
