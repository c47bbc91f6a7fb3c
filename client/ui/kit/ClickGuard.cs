using Kessar.Engine;

namespace Kessar;

/// <summary>Forgets clicks for so long after another.</summary>
public class ClickGuard(int milliseconds)
{
    long end;

    public bool isHolding => Input.Moment < end;

    public void hold() => end = Input.Moment + milliseconds;
}
