/*
 * Checks the hero's movement tick by tick: running, jumping, falling, water, walls, exits and
 * forced movement. The main test lays a map drawn in text, puts the hero on it, plays a script of
 * keys and compares place and state after chosen ticks. The other tests cover cases that need more
 * than a map and keys, such as messages to the server, effects or drowning. A cell measures 24
 * units, so the floor in row 5 lies at height 120, and heights grow downwards.
 */
using System.Globalization;

namespace Kessar.Tests;

// The hero's place after each tick, worked out from the rules of motion, at a speed of 2.5 units a tick.
public class PathTests : CharTest
{
    /// <summary>
    /// Each text is a row of cells from the top, and an empty one is open air. A # blocks from the
    /// side and can be stood on, = carries from above but lets a jump through, ^ stops a jump, ~ is
    /// water and &gt; an exit. Example: the block's # begin in column 5, at 120, and the hero stops
    /// at 109, so half the body is 11 wide.
    /// </summary>
    static readonly Dictionary<string, string[]> maps = new()
    {
        ["floor"] = floor,
        ["block"] = ["", "", "", "", "     ###", floor[5]],
        ["platform"] = ["", "", "", "==================", "", floor[5]],
        ["roof"] = ["", "", "==================", "", "", floor[5]],
        ["edge"] = ["", "", "", "", "", "=====", "", floor[5]],
        ["ledge"] = ["", "", "", "", "", "     =====", "", floor[5]],
        ["tower"] = ["", "     ###", "     ###", "     ###", "     ###", floor[5]],
        ["ceiling"] = ["", "", "^^^^^^^^^^", "", "", floor[5]],
        ["summit"] = ["", floor[5]],
        ["pit"] = [],
        ["pond"] = ["", "", "", "", "=~~~~~#", floor[5]],
        ["ford"] = ["", "", "", "", "~~~~~", "", "", floor[5]],
        ["door"] = ["", "", "", "", "      >", floor[5]],
        ["hatch"] = ["", "", "", "    >", "", floor[5]],
        ["water"] = ["", "", "", "", "~~~~~~~~~~~~~~~~~~", floor[5]],
    };

    /// <summary>
    /// Read in both directions: from the word to the status for the start, and from the status back
    /// to the word for the result. So no two words may share a status.
    /// </summary>
    static readonly Dictionary<string, int> states = new()
    {
        ["stands"] = Char.S_STAND, ["runs"] = Char.S_RUN, ["jumps"] = Char.S_JUMP, ["falls"] = Char.S_FALL,
        ["wades"] = Char.S_WATER_RUN, ["sinks"] = Char.S_WATER_DOWN,
    };

    // Map; start and state there; keys, each for some ticks; places after some of the ticks.
    [Theory]
    // On the ground: full speed at once, half a unit less with every tick after the key; a turn costs a tick.
    [InlineData("floor", "100 120 stands", ".3", "3: 100 120 stands")]
    [InlineData("floor", "100 120 stands", "R4 .5", "1: 102.5 120 runs, 4: 110 120 runs, 5: 112 120 runs, 8: 115 120 runs, 9: 115 120 stands")]
    [InlineData("floor", "100 120 stands", "L2", "1: 100 120 stands, 2: 97.5 120 runs")]
    // Jumps: up by 8, by 0.65 less each tick; down by 1, by 0.25 more. Up, still held, jumps again by 9.
    [InlineData("floor", "100 120 stands", "U1 .27", "1: 100 112 jumps, 11: 100 67.75 falls, 27: 100 113.75 falls, 28: 100 120 stands")]
    [InlineData("floor", "100 120 stands", "U20", "7: 100 77.65 jumps, 8: 100 68.65 jumps, 20: 100 11.35 falls")]
    [InlineData("floor", "100 120 stands", "R1 RU1 R26", "2: 104.5 112 jumps, 12: 129.5 67.75 falls, 28: 169.5 113.75 falls")]
    [InlineData("floor", "100 120 stands", "R1 RU1 R12 L14", "15: 137 71.5 falls, 16: 134.5 73.25 falls, 28: 104.5 113.75 falls")]
    [InlineData("platform", "100 120 stands", "U1 .15", "11: 100 67.75 falls, 16: 100 72 stands")]
    [InlineData("roof", "100 120 stands", "U1 .27", "11: 100 67.75 falls, 16: 100 75.25 falls, 28: 100 120 stands")]
    // Walls stop the hero at half the body's width, on foot and in the air.
    [InlineData("block", "100 120 stands", "R9", "3: 107.5 120 runs, 4: 109 120 stands, 9: 109 120 stands")]
    [InlineData("block", "212 120 stands", "L5", "4: 204.5 120 runs, 5: 203 120 stands")]
    [InlineData("block", "105 120 stands", "U1 R22", "3: 109 97.95 jumps, 4: 111.5 91.9 jumps, 11: 129 67.75 falls, 23: 159 96 stands")]
    [InlineData("tower", "105 120 stands", "U1 R27", "10: 109 69.25 jumps, 11: 109 67.75 falls, 28: 109 120 stands")]
    [InlineData("tower", "207 120 stands", "L1 U1 L27", "2: 207 112 jumps, 12: 203 67.75 falls, 29: 203 120 stands")]
    [InlineData("ceiling", "100 120 stands", "U1 .12", "2: 100 104.65 jumps, 3: 100 97.95 falls, 12: 100 115.95 falls, 13: 100 120 stands")]
    // Beyond an edge the hero drifts by 3, less with every tick.
    [InlineData("edge", "112 120 stands", "R24", "3: 119.5 120 runs, 4: 122 120 falls, 5: 125 120 falls, 6: 127.95 120.25 falls, 24: 172.5 168 stands")]
    [InlineData("ledge", "125 120 stands", "L24", "3: 120 120 runs, 4: 117.5 120 falls, 23: 69.05 162.75 falls, 24: 67 168 stands")]
    // The map's own four edges.
    [InlineData("floor", "12 120 stands", "L3", "2: 9.5 120 runs, 3: 10 120 stands")]
    [InlineData("floor", "466 120 stands", "R3", "2: 471 120 runs, 3: 470 120 stands")]
    [InlineData("summit", "100 24 stands", "U1 .13", "3: 100 1.95 jumps, 4: 100 0 falls, 13: 100 18 falls, 14: 100 24 stands")]
    [InlineData("pit", "100 200 falls", ".15", "14: 100 236.75 falls, 15: 100 236.75 stands")]
    // Water carries a hero who moves, and halves the speed on its bottom.
    [InlineData("water", "100 50 falls", ".24", "17: 100 101 falls, 18: 100 108 sinks, 20: 100 110.75 sinks, 24: 100 120 stands")]
    [InlineData("water", "100 50 falls", ".18 U1", "18: 100 108 sinks, 19: 100 100 jumps")]
    [InlineData("water", "100 108 wades", "R2 .11", "1: 105 108 wades, 2: 110 108 wades, 3: 114.5 108 wades, 11: 132.5 108 wades, 12: 132.5 108 sinks")]
    [InlineData("water", "100 108 wades", "RU1 R28", "1: 100 100 jumps, 27: 165 101.75 falls, 28: 167.5 108 wades, 29: 172.5 108 wades")]
    [InlineData("water", "100 120 stands", "R3 .5", "1: 101.25 120 runs, 3: 103.75 120 runs, 8: 106.25 120 stands")]
    [InlineData("pond", "120 108 wades", "R12", "3: 135 108 wades, 4: 133 108 sinks, 12: 133 120 stands")]
    [InlineData("ford", "110 108 wades", "R25", "2: 120 108 wades, 3: 125 108 falls, 25: 212.45 168 stands")]
    // Exits take a moving hero: on foot before the tick's step, in a jump after it.
    [InlineData("door", "135 120 stands", "R5", "4: 145 120 runs, 5: 145 120 leaves")]
    [InlineData("door", "150 120 stands", ".2 R1", "2: 150 120 stands, 3: 150 120 leaves")]
    [InlineData("hatch", "100 120 stands", "U4", "3: 100 97.95 jumps, 4: 100 91.9 leaves")]
    public void The_hero_follows_the_rules_of_motion(string map, string start, string keys, string places)
    {
        // A script such as "R4 .5" holds the right key for 4 ticks and no key for 5. From 100 that
        // gives 110, then steps of 2, 1.5, 1 and 0.5, and the hero stops at 115. "U1" gives 112,
        // 104.65 and 97.95, as the rise of 8 loses 0.65 each tick.
        Lay(maps[map]);
        string[] from = start.Split(' ');
        (Me.x, Me.y, Me.speed) = (Number(from[0]), Number(from[1]), 2.5f);
        Me.setStatus(states[from[2]]);
        // A fall needs its own start after setStatus, because the status alone does not set up the
        // motion.
        if (Me.statusM == Char.S_FALL) Me.setCharFallFromJump();
        // The places are numbered by gameTick, so it has to begin at 0.
        GameCanvas.gameTick = 0;

        // Just the first place left is compared, so the places must be listed in the order of
        // their ticks.
        Queue<string> expected = new(places.Split(", "));
        Play(keys, () =>
        {
            // The colon belongs to the comparison: without it tick 1 would also match a place
            // meant for tick 12. Ticks without an expected place are passed over.
            if (!expected.TryPeek(out string place) || !place.StartsWith(GameCanvas.gameTick + ":")) return;
            expected.Dequeue();
            // A change of map overrides the status. A status without a word in the table makes
            // First throw, so an unexpected state fails the test.
            string state = Char.ischangingMap ? "leaves" : states.First(s => s.Value == Me.statusM).Key;
            // The fixed culture and at most two decimals keep the text equal on every machine and
            // hide rounding errors.
            Assert.Equal(place, string.Create(CultureInfo.InvariantCulture, $"{GameCanvas.gameTick}: {Me.x:0.##} {Me.y:0.##} {state}"));
        });
        // A place left over means that the script ended before its tick; without this check it
        // would pass unnoticed.
        Assert.Empty(expected);
    }

    [Fact]
    public void An_exit_is_requested_once_and_ends_the_tick()
    {
        Lay(floor);
        LoadMapgame.vLink.Add(new(150, 0, 170, 240));
        (Me.x, Me.y, Me.speed) = (140, 120, 2.5f);
        // Four steps of 2.5 bring the hero from 140 to 150, the edge of the exit. The fifth tick
        // notices it before moving, so x stays at 150.
        for (int i = 0; i < 4; i++) Tick("R");
        Assert.False(Char.ischangingMap);
        Tick("R");
        Assert.Equal((150, true, true), (Me.x, Char.ischangingMap, Char.isLockKey));
        // Five more ticks inside the exit must not send a second request, nor anything else after
        // the first.
        Play(".5");
        Assert.Single(session.Sent, m => m.command == -17);
        Assert.Equal(-17, session.Sent[^1].command);
    }

    [Theory]
    [InlineData(Char.T_PK_NORMAL, 389)]
    [InlineData(Char.T_PHE_2, 355.75f)]
    public void In_the_arena_only_the_fighters_jump_high(sbyte side, float top)
    {
        LoadMapgame.mapID = 111;
        Build(20, new byte[20 * 20]);
        (Me.x, Me.y, Me.tPk) = (100, 408, side);
        Play("U1 .12");
        // cyStartFall is the height at which the rise ends. A fighter rises 408 - 355.75 = 52.25,
        // as much as on ordinary ground from 120 to 67.75; the others rise just 19.
        Assert.Equal(top, Me.cyStartFall, 0.01);
    }

    [Fact]
    public void A_hypnotised_hero_keeps_to_one_line()
    {
        Lay(floor);
        (Me.x, Me.y, Me.speed) = (100, 90, 2.5f);
        EffectGame sleep = Effect(EffectGame.EFF_54, 55);
        // The line is the height 90, well above the floor at 120, so staying there proves that the
        // hero does not fall. The key for a jump has no effect either.
        sleep.param = 90;
        Me.listEff.Add(sleep);
        Tick("R");
        Assert.Equal((102.5f, 90), (Me.x, Me.y));
        Tick("U");
        Assert.Equal((90, Char.S_STAND), (Me.y, Me.statusM));

        // A rush changes the line: at its landing, or at once. Between two lines nothing is painted.
        ManagerDataGame.sks = new SkillPaint[39];
        // The rush leads to a point in the air at 200, 60. From there the hero falls, and the line
        // becomes 120 at the landing.
        Me.moveFast = [0, 200, 60];
        Play(".13");
        Assert.Equal((Char.S_FALL, false), (Me.statusM, GameCanvas.isPaint(Me.x, Me.y)));
        Play(".40");
        Assert.Equal((120, 120), (Me.y, Me.xOnlyMoveLR));
        // This rush ends on the floor, so the new line holds at once, and the key for a jump is
        // refused again.
        Me.moveFast = [0, 250, 120];
        Play(".13");
        Tick("U");
        Assert.Equal((250, 120, Char.S_STAND), (Me.x, Me.y, Me.statusM));
    }

    [Theory]
    [InlineData(2, 1, 1, 2, 5, true)]
    [InlineData(2, 1, -1, 2.5, 8, true)]
    [InlineData(1, 3, -1, 1.5, 6, true)]
    [InlineData(5, 3, 1, 3, 8, false)]
    [InlineData(4, -2, -1, 3, 4, true)]
    public void A_jump_on_a_path_is_as_strong_as_its_distance_needs(int dx, int dy, sbyte dir, float disMoveX, sbyte disMoveY, bool isForced)
    {
        (Me.speed, Me.dir) = (2.5f, dir);
        Me.setForceJump(dx, dy);
        // The strength is kept without a sign, and vx takes its sign from dir: 1.5 to the left is
        // -1.5. The first two rows differ in dir alone, yet need 2 and 5 or 2.5 and 8, so the
        // direction matters for more than the sign.
        Assert.Equal((disMoveX, disMoveY, isForced, dir * disMoveX), (Me.disMoveX, Me.disMoveY, Me.isJumpFindPath, Me.vx));
    }

    [Fact]
    public void The_hero_sinks_at_a_bank_that_was_already_reported()
    {
        Lay(maps["pond"]);
        (Me.x, Me.y, Me.speed) = (120, 108, 2.5f);
        Me.setStatus(Char.S_WATER_RUN);
        Play("R3");
        // The bank's # begins at 144, so the hero stops at 144 - 11 = 133. With that place marked
        // as sent already, there is no new place to report, and the hero must sink all the same.
        Me.cxSend = 133;
        Play("R2 .20");
        Assert.Equal((133, 120, Char.S_STAND), (Me.x, Me.y, Me.statusM));
    }

    [Fact]
    public void A_drowned_hero_stays_in_place()
    {
        // The row of ! lies under the water and begins at height 96. No key is pressed, so the
        // hero sinks into it, loses all health and must stay near its upper edge.
        Lay(["", "", "", "~~~~~", "!!!!!", "", floor[5]]);
        (Me.x, Me.y, Me.cp2, Me.cp3) = (50, 90, 400, 10);
        Me.setStatus(Char.S_WATER_DOWN);
        Play(".20");
        Assert.Equal((Char.S_DEAD, 50, 0), (Me.statusM, Me.x, Me.HP));
        Assert.InRange(Me.y, 96, 101);
    }

    /// <summary>
    /// The fixed culture reads the point as a decimal sign whatever the machine's settings are.
    /// </summary>
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
