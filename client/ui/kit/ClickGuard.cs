namespace Kessar;

/// Forgets clicks for so long after another.
public class ClickGuard(int milliseconds)
{
    long end;

    public bool isHolding => GameCanvas.getTime() < end;

    public void hold() => end = GameCanvas.getTime() + milliseconds;
}
