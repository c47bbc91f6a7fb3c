namespace Kessar;

/// An effect with a skeleton of its own.
public class EffectObj
{
    /// Ticks left to live.
    public int time;
    public bool isRemove;

    public virtual void update()
    {
        if (time > 0) time--;
        if (time == 0) isRemove = true;
    }

    /// After the characters are painted.
    public virtual void fixUpdate() { }

    public virtual void close() { }
}
