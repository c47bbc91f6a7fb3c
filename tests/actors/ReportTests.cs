/*
 * Plays key scripts such as "R41 .1" for a hero on a floor and compares the bytes that the session
 * sent. The constructor makes the last reported place equal to the current one, so distances count
 * from x 100.
 */
namespace Kessar.Tests;

// The hero's reports to the server: "01", the place, and 01 for a move on the ground or else the speed of a jump.
public class ReportTests : CharTest
{
    public ReportTests()
    {
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend, Me.speed) = (100, 120, 100, 120, 2.5f);
    }

    /// <summary>
    /// A run is reported once it exceeds 100 units: 40 ticks of 2.5 send nothing, the 41st reaches
    /// 202.5, sent as 00CA = 202. In a jump two speed bytes replace the final 01.
    /// </summary>
    [Theory]
    [InlineData("R40", "")] // 100 units
    [InlineData("R41 .1", "0100CA007801")]
    [InlineData("R82 .60", "0100CA007801 | 01012E007801 | 010136007801")]
    [InlineData("R3 RU1 .1", "01006B007801 | 01006B007814B0")]
    [InlineData("U1 .1", "010064007800B0")]
    public void Reports_follow_the_heros_path(string keys, string sent)
    {
        Play(keys);
        Assert.Equal(sent, session.Bytes);
    }

    [Theory]
    [InlineData(Char.S_DEAD, 100, false)]
    [InlineData(Char.S_STAND, 0, false)]
    [InlineData(Char.S_STAND, 100, true)]
    public void No_reports_are_sent_when_dead_or_between_maps(int state, int hp, bool isChangingMap)
    {
        (Me.x, Me.HP, Char.ischangingMap) = (300, hp, isChangingMap);
        Me.setStatus(state);
        Play(".60");
        // At x 300 the hero is 200 units past the last report, so distance alone would call for
        // one.
        Assert.Empty(session.Sent);
    }

    [Fact]
    public void A_stop_is_reported_again_after_half_a_second()
    {
        Play("R10 .10");
        session.Sent.Clear();
        // 5 units are far below the 100 that a run needs, so the one report below comes from
        // standing still.
        Me.x += 5;
        Play(".15");
        Assert.Empty(session.Sent);
        Play(".30");
        Assert.Single(session.Sent);
    }
}
