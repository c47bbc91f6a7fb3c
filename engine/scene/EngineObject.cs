namespace Kessar.Engine;

/// <summary>
/// Whatever can be destroyed while others still hold it. A destroyed object equals null,
/// so "if (window != null)" asks whether it is still there; its members stay harmless to call.
/// "??", patterns and the value of a "?." would not see that it is gone: the analyzer refuses them.
/// </summary>
public abstract class EngineObject
{
    bool destroyed;

    /// <summary>A handle overrides it, and is gone with the object that it stands for.</summary>
    public virtual bool Destroyed => destroyed;

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (Missing(a) && Missing(b));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    private protected void MarkDestroyed() => destroyed = true;

    static bool Missing(EngineObject? o) => ReferenceEquals(o, null) || o.Destroyed;
}
