namespace Kessar.Engine.Desktop;

/// <summary>
/// How far the game goes on with each frame, and when the next one is due. The screen shows pictures evenly, though their
/// frames begin a little early or late, so the game goes on evenly too. All times are seconds of one clock.
/// </summary>
sealed class Pace(double now)
{
    public const double Usual = 1.0 / GameLoop.FramesPerSecond;

    /// <summary>While nobody looks.</summary>
    public const double Resting = 0.04;

    // What a single frame takes at most, and what is made up for, however long the machine was away.
    const double Longest = 0.25;

    // Frames over which a single odd one is spread.
    const int Calm = 32;

    // So many in a row that are all longer, or all shorter, by such a part are a new pace: the window is on another display.
    const int FramesOfNewPace = 6;
    const double NewPace = 0.125;

    double last = now, due = now;

    // The usual length of a frame by now, and the time that the game lacks.
    double length = Usual, behind;

    // Frames in a row that were longer (or, below zero, shorter), and when the first of them began.
    int odd;
    double oddSince;

    /// <summary>The length of the frame that begins, if its picture is seen.</summary>
    public double Next(double now)
    {
        double began = last, passed = Pass(now);
        Follow(began, passed);
        behind = Math.Min(behind + passed - length, Longest);
        double made = Math.Clamp(behind / Calm, -length / Calm, length / Calm);
        behind -= made;
        return length + made;
    }

    /// <summary>The length of the frame that begins if none was seen before it: there is nothing to keep even.</summary>
    public double Pass(double now)
    {
        double passed = Math.Clamp(now - last, 0, Longest);
        last = now;
        return passed;
    }

    void Follow(double began, double passed)
    {
        int side = passed > length * (1 + NewPace) ? 1 : passed < length * (1 - NewPace) ? -1 : 0;
        if (side == 0 || side != Math.Sign(odd)) (odd, oddSince) = (0, began);
        odd += side;
        if (Math.Abs(odd) == FramesOfNewPace)
        {
            length = (began + passed - oddSince) / FramesOfNewPace;
            odd = 0;
        }
        else length += (Math.Min(passed, 2 * length) - length) / Calm;
    }

    /// <summary>How long the next frame has to wait, if the display has not made it wait already.</summary>
    public double Wait(double now, double frame)
    {
        due = Math.Clamp(due + frame, now - frame, now + frame);
        return Math.Max(0, due - now);
    }
}
