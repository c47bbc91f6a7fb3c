using Kessar.Engine;

namespace Kessar;

/// <summary>An effect with a display object of its own: particles, or a skeleton in derived classes.</summary>
public class EffectObj
{
    public DisplayObject gameObject;

    /// <summary>Ticks left; below 0 the effect stays.</summary>
    public int time;
    public bool isRemove;

    /// <summary>At the end of the time, particles still in flight may finish.</summary>
    public bool isLoop;

    /// <summary>The particles of the object and of its children.</summary>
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

    /// <summary>Called after the characters are painted.</summary>
    public virtual void fixUpdate() { }

    public virtual void close() => ObjectLoad.park(gameObject);
}
