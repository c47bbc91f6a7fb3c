using Kessar.Engine;

namespace Kessar;

/// An effect with a display object of its own: particles, or in the kinds that build on it a skeleton.
public class EffectObj
{
    public DisplayObject gameObject;

    /// Ticks left to live; below 0 it stays.
    public int time;
    public bool isRemove;

    /// When the time is over, what still flies is let come to its end.
    public bool isLoop;

    /// Those of the object and of its children.
    public Particles[] part = [];

    protected EffectObj() { }

    public EffectObj(DisplayObject gameObject, int time)
    {
        (this.gameObject, this.time) = (gameObject, time);
        part = [.. gameObject.Children.Prepend(gameObject).OfType<IParticleObject>().Select(each => each.Particles)];
    }

    public virtual void update()
    {
        if (time > 0) time--;
        if (time != 0) return;
        if (isLoop)
        {
            foreach (Particles particles in part) particles.Loop = false;
            if (Array.Exists(part, static particles => particles.Playing)) return;
        }
        isRemove = true;
    }

    /// After the characters are painted.
    public virtual void fixUpdate() { }

    public virtual void close() => ObjectLoad.park(gameObject);
}
