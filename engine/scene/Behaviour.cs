namespace Kessar.Engine;

/// Code that lives with a display object and is called by the game loop while the object is active.
public abstract class Behaviour : EngineObject
{
    /// The object that carries the behaviour.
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

    /// Once, before the behaviour's first other call.
    protected internal virtual void Start() { }

    /// Once a frame, before pointer events: the place to read raw touches and keys.
    protected internal virtual void Gui() { }

    protected internal virtual void Frame() { }
    protected internal virtual void Step() { }
    protected internal virtual void LateFrame() { }
    protected internal virtual void Pause(bool paused) { }
    protected internal virtual void Quit() { }
}
