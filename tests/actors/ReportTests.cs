namespace Kessar.Tests;

// What the server hears of the player's moves: "01", the place, and whether he moves by himself or the speed of a jump.
public class ReportTests : CharTest
{
    public ReportTests()
    {
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend, Me.speed) = (100, 120, 100, 120, 2.5f);
    }

    [Theory]
    [InlineData("R40", "")] // 100 units
    [InlineData("R41 .1", "0100CA007801")]
    [InlineData("R82 .60", "0100CA007801 | 01012E007801 | 010136007801")]
    [InlineData("R3 RU1 .1", "01006B007801 | 01006B007814B0")]
    [InlineData("U1 .1", "010064007800B0")]
    public void They_follow_his_way(string keys, string sent)
    {
        Play(keys);
        Assert.Equal(sent, session.Bytes);
    }

    [Theory]
    [InlineData("stands", "010065007801 | 010064007801")]
    [InlineData("is rooted", "")]
    [InlineData("gathers", "")]
    [InlineData("waits", "")]
    [InlineData("turns back", "")]
    public void Whoever_turns_where_he_stands_takes_a_step_unless_that_would_disturb_him(string who, string sent)
    {
        if (who == "is rooted") Me.listEff.Add(Effect(14, EffectTemplate.ROOT));
        if (who == "gathers") MapScr.timeWaitAction = 5;
        if (who == "waits") InfoDialog.showWait("");
        Play(who == "turns back" ? ".1 L1 .10 R1 .60" : ".1 L1 .60");
        Assert.Equal(sent, session.Bytes);
    }

    // Others see him come out where their own copy of his target is.
    [Fact]
    public void Out_of_a_rush_he_tells_his_side_again()
    {
        ManagerDataGame.sks = [.. Enumerable.Repeat(new SkillPaint { skillStand = [] }, 50)];
        Me.moveFast = [0, 200, 120];
        Play(".60");
        Assert.Equal("0100C8007801 | 0100C7007801 | 0100C8007801", session.Bytes);
    }

    [Theory]
    [InlineData(Char.S_DEAD, 100, false)]
    [InlineData(Char.S_STAND, 0, false)]
    [InlineData(Char.S_STAND, 100, true)]
    public void Nothing_is_told_of_the_dead_or_on_the_way_to_another_map(int state, int hp, bool isChangingMap)
    {
        (Me.x, Me.HP, Char.ischangingMap) = (300, hp, isChangingMap);
        Me.setStatus(state);
        Play(".60");
        Assert.Empty(session.Sent);
    }

    [Fact]
    public void Half_a_second_after_a_stop_comes_one_more()
    {
        Play("R10 .10");
        session.Sent.Clear();
        Me.x += 5;
        Play(".15");
        Assert.Empty(session.Sent);
        Play(".30");
        Assert.Single(session.Sent);
    }
}
