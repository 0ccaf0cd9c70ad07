namespace Kazro.Engine;

/// <summary>
/// Base of scene objects, components and loaded assets. A destroyed one equals null through every kept reference
/// (<c>==</c>, <c>!=</c>, implicit bool); <c>?.</c>, <c>??</c> and <c>is null</c> don't see that.
/// </summary>
public abstract class EngineObject
{
    static int _lastId;

    /// <summary>Unique in this run.</summary>
    public int InstanceId { get; } = ++_lastId;

    internal bool IsDead { get; private set; }

    /// <summary>Its twin while the tree around it is being copied.</summary>
    internal EngineObject? CopyTarget;

    /// <summary>Marks the object as none for everybody who still holds it, and frees what it owns.</summary>
    internal void Kill()
    {
        if (IsDead) return;
        IsDead = true;
        OnKilled();
    }

    /// <summary>Frees what the object owns outside the managed heap.</summary>
    protected private virtual void OnKilled() { }

    public static implicit operator bool(EngineObject? o) => o is not null && !o.IsDead;

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (ReferenceEquals(a, b)) return true;
        return (a is null || a.IsDead) && (b is null || b.IsDead);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    // By identity, so that dead objects can be taken out of lists and maps.
    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => InstanceId;
}

/// <summary>Liveness where <c>==</c> can't tell it: interfaces and unconstrained type parameters.</summary>
public static class Liveness
{
    public static bool IsAlive<T>(this T? o) where T : class => o is EngineObject e ? !e.IsDead : o is not null;

    /// <summary>A true null for a destroyed object, so that <c>?.</c> and <c>??</c> work.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o is null || o.IsDead ? null : o;
}
