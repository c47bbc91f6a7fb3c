namespace Kessar;

/// <summary>A short effect on the map. It removes itself from the list at its end.</summary>
public abstract class Effect02
{
    public static readonly List<Effect02> vEffect2 = [];

    public virtual void update() { }

    public virtual void fixUpdate() { }

    public virtual void close() { }

    protected void remove()
    {
        close();
        vEffect2.Remove(this);
    }
}
