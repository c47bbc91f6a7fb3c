using Kessar.Engine;

namespace Kessar;

/// Forgets clicks for so long after another.
public class ClickGuard(int milliseconds)
{
    long end;

    public bool isHolding => Input.Moment < end;

    public void hold() => end = Input.Moment + milliseconds;
}
