namespace Kessar.Engine;

/// <summary>Code that lives with a display object and is called by the game loop while the object is active.</summary>
public abstract class Behaviour : EngineObject
{
    /// <summary>The object that carries the behaviour.</summary>
    public DisplayObject Object { get; private set; } = null!;

    public bool Enabled { get; set; } = true;

    internal bool Started { get; set; }

    internal void Attach(DisplayObject owner)
    {
        Object = owner;
        if (owner.Destroyed)
        {
            MarkDestroyed();
            return;
        }
        Stage.Register(this);
        OnAttached();
    }

    internal void Vanish()
    {
        MarkDestroyed();
        OnDestroyed();
    }

    protected virtual void OnAttached() { }
    protected virtual void OnDestroyed() { }

    /// <summary>Called once, before all other calls.</summary>
    protected internal virtual void Start() { }

    /// <summary>Called once a frame, before pointer events: the place to read raw touches and keys.</summary>
    protected internal virtual void Gui() { }

    protected internal virtual void Frame() { }
    protected internal virtual void Step() { }
    protected internal virtual void LateFrame() { }
    protected internal virtual void Pause(bool paused) { }
    protected internal virtual void Quit() { }
}
