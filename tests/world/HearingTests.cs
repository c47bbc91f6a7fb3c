/*
 * Compares what the client plays with what happens in the game, during auto-play and in a cave.
 * afterFrame counts the hero's attacks from the time stamps of his skills, while heardOfMe counts
 * the sounds at his own volume. Both counts have to start from zero together, or they could not
 * agree.
 */
namespace Kessar.Tests;

// The sounds that a player hears without touching a key.
public sealed class HearingTests : SteppedGame
{
    const int Cave = 7;

    readonly Listener listener = new();
    long lastAttack;
    int attackCount;

    public override void Dispose()
    {
        listener.Dispose();
        base.Dispose();
    }

    public static TheoryData<int> Classes => [.. Enumerable.Range(1, 10)];

    protected override void afterFrame()
    {
        base.afterFrame();
        // A stamp later than the latest one seen means a new attack. Missing skills or a missing
        // hero give 0, which counts nothing.
        long last = Me?.listSkillFight?.Max(skill => skill?.timeAttackTemp) ?? 0;
        if (last > lastAttack) attackCount++;
        lastAttack = Math.Max(last, lastAttack);
    }

    [Theory, MemberData(nameof(Classes))]
    public void Every_attack_of_auto_play_is_heard(int nClass)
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
        attackCount = 0;
        listener.heard.Clear();
        frames(2 * 60 * FRAMES_A_SECOND);

        // Keeps the comparison from passing on a fight that hardly took place.
        Assert.InRange(attackCount, 50, int.MaxValue);
        Assert.Equal(attackCount, heardOfMe());
    }

    int heardOfMe() => listener.heard.Count(sound => sound.Volume == MySound.soundMe);

    [Fact]
    public void The_wind_of_a_cave_plays_without_interruption()
    {
        arrive("Mai");
        travel(Cave);
        frames(2 * 10000);

        Assert.InRange(listener.heard.Count(sound => sound.Clip == MySound.musicMusic[MySound.MHangdong].Name), 20, 30);
        Assert.Empty(listener.brokenOff);
    }
}
