using System.Numerics;

namespace Kazro.Engine;

/// <summary>A shape that rays, contacts and capsules meet. Off, nothing meets it.</summary>
public abstract class Collider : Component
{
    [Authored] bool _isTrigger;

    /// <summary>Reports who comes and goes instead of standing in the way.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger == value) return;
            bool listed = TreeNode >= 0;
            if (listed) Physics.Remove(this);
            _isTrigger = value;
            if (listed) Physics.Add(this);
        }
    }

    /// <summary>Contacts are reported by this number first, then by creation. Battles set the same on every machine.</summary>
    [NotAuthored] public int ContactOrder;

    /// <summary>A mask: as a trigger it takes no notice of what is on these.</summary>
    [NotAuthored] public int IgnoredLayers;

    /// <summary>Another shape began (or ceased) to touch this trigger. Raised inside the physics step.</summary>
    public event Action<Collider, Collider>? Entered, Left;

    internal int TreeNode = -1;
    internal bool IsListedAsMoved;
    /// <summary>Of a trigger, in the order in which they began.</summary>
    internal List<Contact>? Contacts;
    /// <summary>How often it has left the physics world.</summary>
    internal int Removals;

    /// <summary>The box around it, along the world's axes.</summary>
    public abstract Bounds WorldBounds { get; }

    /// <summary>Where a ray first meets the shape from outside.</summary>
    internal abstract bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal);

    protected override void OnEnabled() => Physics.Add(this);
    protected override void OnDisabled() => Physics.Remove(this);

    /// <summary>The shape's own measures changed.</summary>
    private protected void ShapeChanged()
    {
        if (TreeNode >= 0) Physics.Moved(this);
    }

    internal void RaiseEntered(Collider other) => Notify(Entered, other, "trigger entered");
    internal void RaiseLeft(Collider other) => Notify(Left, other, "trigger left");

    void Notify(Action<Collider, Collider>? handlers, Collider other, string what)
    {
        if (handlers is null) return;
        try { handlers(this, other); }
        catch (Exception e) { LogFailure(what, e); }
    }
}
