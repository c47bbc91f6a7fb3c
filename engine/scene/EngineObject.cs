namespace Kessar.Engine;

/// Whatever can be destroyed while others still hold it. A destroyed object equals null,
/// so "if (window != null)" asks whether it is still there; its members stay harmless to call.
public abstract class EngineObject
{
    public bool Destroyed { get; private protected set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || Missing(a) && Missing(b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    static bool Missing(EngineObject? o) => o is null || o.Destroyed;
}
