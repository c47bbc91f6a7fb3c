namespace Kessar.Engine;

/// <summary>
/// An object that can be destroyed while others still refer to it. It then equals null, so "if (window != null)" asks whether it still exists; its
/// members stay harmless to call. "??", patterns and the value of a "?." would miss the destruction: the analyzer refuses them.
/// </summary>
public abstract class EngineObject
{
    bool destroyed;

    /// <summary>A handle overrides this: it counts as destroyed with its object.</summary>
    public virtual bool Destroyed => destroyed;

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (Missing(a) && Missing(b));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    private protected void MarkDestroyed() => destroyed = true;

    static bool Missing(EngineObject? o) => ReferenceEquals(o, null) || o.Destroyed;
}
