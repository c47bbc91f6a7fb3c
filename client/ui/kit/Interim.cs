using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Another thing has been chosen, and its details are on their way: what tells of the last one stays in sight, so that
/// it does not flash, but not for ever.
/// </summary>
public class Interim(Action onLapse) : Behaviour
{
    // Milliseconds.
    const int LONGEST = 600;

    long timeOver;

    public bool isOn => timeOver != 0;

    public void begin() => timeOver = GameCanvas.getTime() + LONGEST;

    public void end() => timeOver = 0;

    protected override void Step()
    {
        if (!isOn || GameCanvas.getTime() < timeOver) return;
        end();
        onLapse();
    }
}
