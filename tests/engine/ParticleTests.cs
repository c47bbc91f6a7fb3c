/*
 * Runs particle effects from the game's templates for a number of frames and checks when they end.
 * An effect that plays once destroys its object, one whose Loop is switched off only stops
 * playing, and a burst has to come again in later cycles.
 */
namespace Kessar.Engine.Tests;

public class ParticleTests : OnStage
{
    [Fact]
    public void An_effect_that_plays_once_removes_itself()
    {
        DisplayObject burst = Resources.Template("UI/imgBattle/effUnlock")!.Create(Stage.Canvas);
        for (int i = 0; i < 60; i++) Frame();
        Assert.False(burst.Destroyed);
        for (int i = 0; i < 65; i++) Frame();
        Assert.True(burst.Destroyed);
    }

    [Fact]
    public void A_looping_effect_ends_after_Loop_is_switched_off()
    {
        DisplayObject fire = Resources.Template("effect/firemap/FireRadialTrapALTmod")!.Create(Stage.World);
        Particles particles = ((IParticleObject)fire).Particles;
        for (int i = 0; i < 90; i++) Frame();
        Assert.True(particles.Playing);
        // Ninety frames are 1.5 seconds, so a Time near 0.5 shows that it starts again with each
        // cycle.
        Assert.InRange(particles.Time, 0.4f, 0.6f);

        particles.Loop = false;
        for (int i = 0; i < 120; i++) Frame();
        Assert.False(particles.Playing);
        Assert.False(fire.Destroyed);
    }

    [Fact]
    public void A_burst_returns_in_each_cycle()
    {
        const int FramesPerCycle = 156;
        Resources.Template("UI/imgBattle/partUnlock")!.Create(Stage.Canvas);
        Color dark = Seen(Middle);
        // After two full cycles the middle is as dark as before the first frame, so the light
        // within the next 20 frames comes from the burst of the third cycle.
        for (int i = 0; i < 2 * FramesPerCycle; i++) Frame();
        Assert.Equal(dark, Seen(Middle));
        for (int i = 0; i < 20; i++) Frame();
        Assert.NotEqual(dark, Seen(Middle));
    }
}
