using System.Globalization;

namespace Kessar.Tests;

/// Where the player is after each tick, worked out by hand from the rules of motion. He runs 2.5 units a tick.
public class PathTests : CharTest
{
    static readonly Dictionary<string, string[]> maps = new()
    {
        ["floor"] = floor,
        ["block"] = ["", "", "", "", "     ###", floor[5]],
        ["platform"] = ["", "", "", "==================", "", floor[5]],
        ["roof"] = ["", "", "==================", "", "", floor[5]],
        ["edge"] = ["", "", "", "", "", "=====", "", floor[5]],
        ["water"] = ["", "", "", "", "~~~~~~~~~~~~~~~~~~", floor[5]],
    };

    static readonly Dictionary<string, int> states = new()
    {
        ["stands"] = Char.S_STAND, ["runs"] = Char.S_RUN, ["jumps"] = Char.S_JUMP, ["falls"] = Char.S_FALL,
        ["wades"] = Char.S_WATER_RUN, ["sinks"] = Char.S_WATER_DOWN,
    };

    /// Map; start and what he does there; keys, each for some ticks; places after some of the ticks.
    [Theory]
    [InlineData("floor", "100 120 stands", "R4 .5", "1: 102.5 120 runs, 4: 110 120 runs, 5: 112 120 runs, 8: 115 120 runs, 9: 115 120 stands")]
    [InlineData("floor", "100 120 stands", "L2", "1: 100 120 stands, 2: 97.5 120 runs")]
    [InlineData("floor", "12 120 stands", "L3", "2: 9.5 120 runs, 3: 10 120 stands")]
    [InlineData("floor", "100 120 stands", "U1 .27", "1: 100 112 jumps, 11: 100 67.75 falls, 27: 100 113.75 falls, 28: 100 120 stands")]
    [InlineData("floor", "100 120 stands", "U20", "7: 100 77.65 jumps, 8: 100 68.65 jumps, 20: 100 11.35 falls")]
    [InlineData("floor", "100 120 runs", "RU1 .1", "1: 100 112 jumps, 2: 100 104.65 jumps")]
    [InlineData("block", "100 120 stands", "R9", "3: 107.5 120 runs, 4: 109 120 stands, 9: 109 120 stands")]
    [InlineData("block", "105 120 stands", "U1 R22", "2: 107.5 104.65 jumps, 3: 109 97.95 jumps, 4: 111.5 91.9 jumps, 11: 129 67.75 falls, 23: 159 96 stands")]
    [InlineData("platform", "100 120 stands", "U1 .15", "11: 100 67.75 falls, 16: 100 72 stands")]
    [InlineData("roof", "100 120 stands", "U1 .27", "11: 100 67.75 falls, 16: 100 75.25 falls, 28: 100 120 stands")]
    [InlineData("edge", "112 120 stands", "R24", "3: 119.5 120 runs, 4: 122 120 falls, 5: 125 120 falls, 6: 127.95 120.25 falls, 24: 172.5 168 stands")]
    [InlineData("water", "100 50 falls", ".24", "17: 100 101 falls, 18: 100 108 sinks, 20: 100 110.75 sinks, 24: 100 120 stands")]
    [InlineData("water", "100 50 falls", ".18 U1", "18: 100 108 sinks, 19: 100 100 jumps")]
    [InlineData("water", "100 108 wades", "R2 .11", "1: 105 108 wades, 2: 110 108 wades, 3: 114.5 108 wades, 11: 132.5 108 wades, 12: 132.5 108 sinks")]
    public void Moves(string map, string start, string keys, string places)
    {
        Lay(maps[map]);
        string[] from = start.Split(' ');
        (Me.x, Me.y, Me.speed) = (Number(from[0]), Number(from[1]), 2.5f);
        Me.setStatus(states[from[2]]);
        if (Me.statusM == Char.S_FALL) Me.setCharFallFromJump();
        GameCanvas.gameTick = 0;

        Queue<string> expected = new(places.Split(", "));
        Play(keys, () =>
        {
            if (!expected.TryPeek(out string place) || !place.StartsWith(GameCanvas.gameTick + ":")) return;
            expected.Dequeue();
            string state = states.First(s => s.Value == Me.statusM).Key;
            Assert.Equal(place, string.Create(CultureInfo.InvariantCulture, $"{GameCanvas.gameTick}: {Me.x:0.##} {Me.y:0.##} {state}"));
        });
        Assert.Empty(expected);
    }

    [Fact]
    public void An_exit_is_asked_for_once_and_ends_the_tick()
    {
        Lay(floor);
        LoadMapgame.vLink.Add(new(150, 0, 170, 240));
        (Me.x, Me.y, Me.speed) = (140, 120, 2.5f);
        for (int i = 0; i < 4; i++) Tick("R");
        Assert.False(Char.ischangingMap);
        Tick("R");
        Assert.Equal((150, true, true), (Me.x, Char.ischangingMap, Char.isLockKey));
        Play(".5");
        Assert.Single(session.Sent, m => m.command == -17);
        Assert.Equal(-17, session.Sent[^1].command);
    }

    [Fact]
    public void The_hypnotised_stay_on_their_line()
    {
        Lay(floor);
        (Me.x, Me.y, Me.speed, Me.xOnlyMoveLR) = (100, 90, 2.5f, 90);
        Tick("R");
        Assert.Equal((102.5f, 90), (Me.x, Me.y));
        Tick("U");
        Assert.Equal((90, Char.S_STAND), (Me.y, Me.statusM));
    }

    [Theory]
    [InlineData(2, 1, 1, 2, 5, true)]
    [InlineData(2, 1, -1, 2.5, 8, true)]
    [InlineData(1, 3, -1, 1.5, 6, true)]
    [InlineData(5, 3, 1, 3, 8, false)]
    [InlineData(4, -2, -1, 3, 4, true)]
    public void A_jump_is_as_strong_as_the_way_asks(int dx, int dy, sbyte dir, float disMoveX, sbyte disMoveY, bool isForced)
    {
        (Me.speed, Me.dir) = (2.5f, dir);
        Me.setForceJump(dx, dy);
        Assert.Equal((disMoveX, disMoveY, isForced, dir * disMoveX), (Me.disMoveX, Me.disMoveY, Me.isJumpFindPath, Me.vx));
    }

    [Fact]
    public void Who_drowns_rests_where_he_sank()
    {
        Lay(["", "", "", "~~~~~", "", "", floor[5]]);
        Array.Fill(LoadMapgame.types, LoadMapgame.T_UNDERWATER, 4 * 20, 20);
        (Me.x, Me.y, Me.cp2, Me.cp3) = (50, 90, 400, 10);
        Me.setStatus(Char.S_WATER_DOWN);
        Play(".20");
        Assert.Equal((Char.S_DEAD, 50, 0), (Me.statusM, Me.x, Me.HP));
        Assert.InRange(Me.y, 96, 101);
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
