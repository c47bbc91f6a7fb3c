namespace Kessar;

/// Keeps a second click from repeating what the first has asked for: until the answer, or for so long.
public class ClickGuard(int milliseconds)
{
    long end;

    public bool isHolding => GameCanvas.getTime() < end;

    public void hold() => end = GameCanvas.getTime() + milliseconds;

    public void release() => end = 0;
}
