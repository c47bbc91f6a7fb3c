namespace Kessar.Tests;

// What a player hears who only listens.
public sealed class HearingTests : SteppedGame
{
    const int Cave = 7;

    readonly Listener listener = new();
    long lastBlow;
    int blows;

    public override void Dispose()
    {
        listener.Dispose();
        base.Dispose();
    }

    public static TheoryData<int> Classes => [.. Enumerable.Range(1, 10)];

    protected override void afterFrame()
    {
        base.afterFrame();
        long last = Me?.listSkillFight?.Max(skill => skill?.timeAttackTemp) ?? 0;
        if (last > lastBlow) blows++;
        lastBlow = Math.Max(last, lastBlow);
    }

    [Theory, MemberData(nameof(Classes))]
    public void Each_blow_of_whoever_fights_alone_is_heard(int nClass)
    {
        arrive("Mai", nClass);
        command("/level 30");
        command("/skills");
        var attacks = Me.listSkillFight.Where(skill => skill.isAttack() && skill.level <= Me.level);
        command("/skills " + string.Join(' ', attacks.Select(skill => skill.template.id).TakeLast(6)));
        Array.Fill(MapScr.isAutoSelectSkill[0], true);
        Map.saveSkillAll();
        travel(Cave);
        pressAutoPlay();
        blows = 0;
        listener.heard.Clear();
        frames(2 * 60 * FRAMES_A_SECOND);

        Assert.InRange(blows, 50, int.MaxValue);
        Assert.Equal(blows, heardOfMe());
    }

    int heardOfMe() => listener.heard.Count(sound => sound.Volume == MySound.soundMe);

    [Fact]
    public void The_wind_of_a_cave_is_never_broken_off()
    {
        arrive("Mai");
        travel(Cave);
        frames(2 * 10000);

        Assert.InRange(listener.heard.Count(sound => sound.Clip == MySound.musicMusic[MySound.MHangdong].Name), 20, 30);
        Assert.Empty(listener.brokenOff);
    }
}
