/*
 * Compares ShownPosition, where an object is drawn, with Position, which a Walker changes in each
 * fixed step. Slow movement has to be spread evenly over the frames, while a large jump is shown
 * at its end at once.
 */
namespace Kessar.Engine.Tests;

public class GlideTests : OnStage
{
    sealed class Walker : Behaviour
    {
        public float Pace;

        protected override void Step() => Object.X += Pace;
    }

    [Fact]
    public void Fifty_steps_a_second_look_even_at_sixty_frames()
    {
        DisplayObject walker = new(Stage.World, "walker");
        walker.Add<Walker>().Pace = 0.2f;
        // The first frames let the shown position fall into its regular pace.
        for (int i = 0; i < 5; i++) Frame();
        for (int i = 0; i < 60; i++)
        {
            float before = walker.ShownPosition.X;
            Frame();
            // Fifty steps of 0.2 make 10 units a second, or about 0.167 in each of sixty frames,
            // also in a frame without a step.
            Assert.Equal(0.2f * 50 / 60, walker.ShownPosition.X - before, 3);
        }
    }

    [Fact]
    public void A_jump_is_drawn_at_its_end()
    {
        DisplayObject jumper = new(Stage.World, "jumper") { Position = new(5, 0) };
        jumper.Add<Walker>().Pace = 3;
        for (int i = 0; i < 10; i++)
        {
            Frame();
            Assert.Equal(jumper.Position, jumper.ShownPosition);
        }
    }
}
