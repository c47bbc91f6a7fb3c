namespace Kessar.Engine.Desktop;

/// <summary>
/// How far the game goes on with each frame, and when the next one is due. The screen shows pictures evenly, though their
/// frames begin a little early or late, so the game goes on evenly too. All times are seconds of one clock.
/// </summary>
sealed class Pace(double now)
{
    public const double Usual = 1.0 / GameLoop.FramesPerSecond;

    /// <summary>What a frame waits for at least. A display of sixty pictures a second makes it wait longer, and must not be missed by a hair.</summary>
    public const double Shortest = 0.99 * Usual;

    /// <summary>The same while nobody looks.</summary>
    public const double Resting = 0.04;

    // Who was away for longer has slept, and nothing is made up for.
    const double LongestStall = Clock.MostSteps * Clock.StepLength;

    // Beyond that the game may lack no more time, nor be farther ahead: frames that would add to it count as they are.
    const double MostAstray = 0.25;

    // The part of a change that the next frame takes over, so that a single late one is not to be seen.
    const double Calm = 1.0 / 32;

    // After so many frames that are all longer, or all shorter, by such a part, the pace is a new one: the window is on
    // another display, or there is more to draw. Each frame then comes nearer to it, by a part that is not to be seen either.
    const int FramesOfNewPace = 6;
    const double NewPace = 1.0 / 8, Approach = 1.0 / 16;

    double last = now, due = now;

    // The usual length of a frame by now, and the time that the game lacks.
    double length = Usual, behind;

    // Frames in a row that were longer, or (below zero) shorter.
    int odd;

    /// <summary>How long frames usually are by now.</summary>
    public double Length => length;

    /// <summary>The length of the frame that begins, if its picture is seen.</summary>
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

    /// <summary>The length of the frame that begins if none was seen before it: there is nothing to keep even.</summary>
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
        // Once a new pace is known, it is followed nearly to the end.
        double leastChange = length * (IsNewPace ? NewPace / 2 : NewPace);
        int side = Math.Abs(change) > leastChange ? Math.Sign(change) : 0;
        odd = side == Math.Sign(odd) ? odd + side : side;
        length += IsNewPace ? Math.Clamp(change, -length * Approach, length * Approach) : Part(change, Calm);
    }

    // One that is far too long counts as twice the usual.
    double Part(double time, double part) => Math.Clamp(time, -length, length) * part;

    /// <summary>How long the next frame has to wait, if the display has not made it wait already.</summary>
    public double Wait(double now, double frame)
    {
        due = Math.Clamp(due + frame, now - frame, now + frame);
        return Math.Max(0, due - now);
    }
}
