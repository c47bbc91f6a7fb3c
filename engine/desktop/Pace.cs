namespace Kessar.Engine.Desktop;

/// <summary>
/// Decides how far game time advances with each frame, and when the next one is due. The display shows frames evenly although they begin a little early
/// or late, so game time advances evenly too. All times are seconds of one clock.
/// </summary>
sealed class Pace(double now)
{
    public const double Usual = 1.0 / GameLoop.FramesPerSecond;

    /// <summary>Least time between frames. Slightly below the interval of a 60 Hz display, so that no picture is missed.</summary>
    public const double Shortest = 0.99 * Usual;

    /// <summary>The same while no new picture is shown.</summary>
    public const double Resting = 0.04;

    // After a longer gap the computer has slept: the game does not catch up.
    const double LongestStall = Clock.MostSteps * Clock.StepLength;

    // Largest difference between game time and real time. Frames that would increase it are not smoothed.
    const double MostAstray = 0.25;

    // Fraction of a difference that one frame makes up for: a single late frame goes unnoticed.
    const double Calm = 1.0 / 32;

    // So many frames in a row, all longer or all shorter by that fraction, mean a new frame rate: the window is on another display, or there is more to
    // draw. The usual length then follows by up to Approach a frame, which goes unnoticed too.
    const int FramesOfNewPace = 6;
    const double NewPace = 1.0 / 8, Approach = 1.0 / 16;

    double last = now, due = now;

    // The usual length of a frame, and by how much game time is behind.
    double length = Usual, behind;

    // Frames in a row that were longer, or (below zero) shorter.
    int odd;

    /// <summary>The smoothed length of a frame that is shown.</summary>
    public double Next(double now)
    {
        double passed = Pass(now);
        Follow(passed);
        if (Math.Abs(behind) > MostAstray && Math.Sign(odd) == Math.Sign(behind)) return passed;
        behind += passed - length;
        double made = Part(behind, Calm);
        behind -= made;
        return length + made;
    }

    /// <summary>The real length of a frame, for use after one that was not shown: there is nothing to smooth.</summary>
    public double Pass(double now)
    {
        double passed = Math.Max(now - last, 0);
        last = now;
        return passed <= LongestStall ? passed : Usual;
    }

    bool IsNewPace => Math.Abs(odd) >= FramesOfNewPace;

    void Follow(double passed)
    {
        double change = passed - length;
        // A new frame rate is followed until the difference is half of what it takes to notice one.
        double leastChange = length * (IsNewPace ? NewPace / 2 : NewPace);
        int side = Math.Abs(change) > leastChange ? Math.Sign(change) : 0;
        odd = side == Math.Sign(odd) ? odd + side : side;
        length += IsNewPace ? Math.Clamp(change, -length * Approach, length * Approach) : Part(change, Calm);
    }

    // A difference counts as at most one usual frame.
    double Part(double time, double part) => Math.Clamp(time, -length, length) * part;

    /// <summary>How long the next frame has to wait: 0 if the display has already made it wait.</summary>
    public double Wait(double now, double frame)
    {
        due = Math.Clamp(due + frame, now - frame, now + frame);
        return Math.Max(0, due - now);
    }
}
