/*
 * Plays a display to Pace and checks the time steps that it returns: they must be even, must not
 * leap and must add up to the time that passed. The simulated clock is shown, in seconds; next()
 * advances it by one picture and speeds() by many, each step scaled so that 1 is right. Since
 * xUnit makes a new object for each case, clock, random delays and Pace start afresh. No real time
 * passes, so minutes are tested at once.
 */
using Kessar.Engine.Desktop;

namespace Kessar.Tests;

public class PaceTests
{
    /// <summary>
    /// The share by which a step may differ from the right one or from its neighbour.
    /// </summary>
    const double NEARLY = 0.1;

    // A frame begins some time after the previous one is on the screen.
    readonly Random delay = new(1);
    readonly Pace pace = new(0);
    double shown;

    // How fast things move on the screen: 1 is right.
    double[] speeds(double picturesPerSecond, int pictures) =>
        [.. Enumerable.Range(0, pictures).Select(_ => next(1 / picturesPerSecond) * picturesPerSecond)];

    /// <summary>
    /// Reports the picture up to 2 ms late, a good tenth of a frame at 60 per second. The delay is
    /// not added to shown, so it never builds up.
    /// </summary>
    double next(double seconds) => pace.Next((shown += seconds) + 0.002 * delay.NextDouble());

    [Theory]
    [InlineData(20)]
    [InlineData(50)]
    [InlineData(57)]
    [InlineData(59.94)]
    [InlineData(60)]
    [InlineData(75)]
    public void Movement_is_even_at_any_frame_rate(double picturesPerSecond)
    {
        // Lets Pace get used to the rate; these steps are not judged.
        speeds(picturesPerSecond, 400);
        double[] all = speeds(picturesPerSecond, 1000);
        Assert.All(all, speed => Assert.InRange(speed, 1 - NEARLY / 2, 1 + NEARLY / 2));
        Assert.Equal(1, all.Average(), 0.001);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void A_late_frame_causes_no_leap_and_its_time_is_made_up_for(int picturesOfTime)
    {
        speeds(60, 100);
        // With 30 pictures, half a second passes but the step must stay near 1/60. The 29 missing
        // frames are made up at no more than a tenth extra each, which takes at least 290 of the
        // 1000 frames that follow.
        double start = shown, late = next(picturesOfTime / 60.0);
        double[] after = speeds(60, 1000);
        Assert.All(after.Prepend(late * 60), speed => Assert.InRange(speed, 1 - NEARLY, 1 + NEARLY));
        Assert.Equal(shown - start, late + after.Sum() / 60, 0.02);
    }

    [Theory]
    [InlineData(0.1, 0.3)]
    [InlineData(0.1, 0.1)]
    [InlineData(0.3, 0.7)]
    [InlineData(1, 2)]
    [InlineData(0.5, 0)]
    public void Game_time_follows_the_clock_whatever_the_frames_do(double stall, double between)
    {
        double made = 0;
        while (shown < 60)
        {
            made += next(stall);
            // Without time between the stalls, there are no frames here and the sum is 0.
            made += speeds(60, (int)(between * 60)).Sum() / 60;
        }
        Assert.Equal(1, made / shown, 0.02);
    }

    // A machine that is just too slow for the display.
    [Theory]
    [InlineData(0.02)]
    [InlineData(0.25)]
    [InlineData(0.8)]
    public void Frames_that_are_often_late_by_one_cost_no_time(double part)
    {
        double made = 0;
        while (shown < 120) made += next((delay.NextDouble() < part ? 2 : 1) / 60.0);
        Assert.Equal(1, made / shown, 0.01);
    }

    [Theory]
    [InlineData(60, 30)]
    [InlineData(60, 50)]
    [InlineData(60, 144)]
    [InlineData(144, 60)]
    [InlineData(20, 60)]
    public void A_new_frame_rate_is_adopted_quickly_and_without_a_leap(double before, double after)
    {
        // Dividing by the rate turns a speed back into the step in seconds, which can be compared
        // across both rates.
        double last = speeds(before, 100)[^1] / before;
        foreach (double speed in speeds(after, 30))
        {
            // Each step may differ from the last by a tenth. From 20 to 60 pictures, the step
            // shrinks to a third, which takes at least 11 frames, as 0.9 to the 11th is 0.31.
            Assert.InRange(speed / after / last, 1 - NEARLY, 1 + NEARLY);
            last = speed / after;
        }
        Assert.All(speeds(after, 100), speed => Assert.InRange(speed, 1 - NEARLY, 1 + NEARLY));
    }

    [Fact]
    public void After_a_rest_movement_is_as_even_as_before()
    {
        speeds(60, 100);
        // During a rest Pass is asked instead of Next and returns about the time that really
        // passed.
        for (int i = 0; i < 100; i++) Assert.Equal(0.04, pace.Pass(shown += 0.04), 0.003);
        Assert.All(speeds(60, 100), speed => Assert.InRange(speed, 1 - NEARLY, 1 + NEARLY));
    }

    [Fact]
    public void The_computers_sleep_is_not_made_up_for()
    {
        speeds(60, 100);
        // Five minutes without a frame count as one ordinary step, and the average of 1 afterwards
        // shows that no time is owed.
        Assert.InRange(next(300), 0, 0.02);
        Assert.Equal(1, speeds(60, 100).Average(), 0.01);
        Assert.InRange(pace.Pass(shown += 300), 0, 0.02);
        Assert.Equal(1, speeds(60, 100).Average(), 0.01);
    }

    [Fact]
    public void Frames_keep_their_distance_and_do_not_make_up_lost_time()
    {
        double now = 0;
        // Each frame works for 5 ms and waits for the remainder, so 60 of them take a second.
        for (int i = 0; i < 60; i++) now += 0.005 + pace.Wait(now + 0.005, Pace.Usual);
        Assert.Equal(1, now, 0.02);

        // After 10 seconds of delay there is no wait, and the waits below are measured from the
        // new moment and not from the missed ones.
        Assert.Equal(0, pace.Wait(now + 10, Pace.Usual));
        now += 10;
        now += pace.Wait(now, Pace.Resting);
        Assert.Equal(Pace.Resting, pace.Wait(now, Pace.Resting), 0.001);
        // A click has ended the rest at once.
        Assert.Equal(Pace.Usual, pace.Wait(now, Pace.Usual), 0.001);
    }
}
