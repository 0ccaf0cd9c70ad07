using System.Numerics;

namespace Kazro.Engine;

/// <summary>Where a ray meets a collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>Another collider is in a trigger.</summary>
/// <param name="SeenIn">The last step in which it was.</param>
readonly record struct Contact(Collider Other, int Removals, int SeenIn)
{
    /// <summary>The other one was switched off since: it leaves, even if it is back by now.</summary>
    public bool IsBroken => Other.Removals != Removals;
}

/// <summary>
/// The engine's own small physics: rays, overlaps, triggers, sliding capsules. No rigid bodies. It is the same on every
/// machine, and sees every placement as it is at the moment of the question.
/// </summary>
public static class Physics
{
    /// <summary>By the order that the game gave, then by creation.</summary>
    internal static readonly Comparison<Collider> ByContactOrder = static (a, b) =>
        a.ContactOrder != b.ContactOrder ? a.ContactOrder.CompareTo(b.ContactOrder) : a.Sequence.CompareTo(b.Sequence);

    // Apart: one mesh as large as the place would blow up all boxes above it, and rays and capsules never meet triggers.
    static BoundsTree _meshes = new(), _solids = new(), _volumes = new();
    static readonly List<Collider> MovedColliders = [], Triggers = [], Stepped = [], Near = [], Fresh = [];
    static int _step;

    /// <summary>False while the game steps physics by hand.</summary>
    public static bool StepsItself { get; set; } = true;

    /// <summary>Compares all triggers with what touches them and reports who has come and gone, in a fixed order.</summary>
    public static void Step()
    {
        _step++;
        Stepped.Clear();
        Stepped.AddRange(Triggers);
        Stepped.Sort(ByContactOrder);
        // Handlers may switch, move and destroy anything: everything is looked at again before it is told of.
        for (int i = 0; i < Stepped.Count; i++) StepTrigger(Stepped[i]);
        for (int i = 0; i < Stepped.Count; i++) EndUnseen(Stepped[i]);
    }

    static void StepTrigger(Collider trigger)
    {
        if (!trigger.IsRunning) return;
        List<Contact> contacts = trigger.Contacts!;
        Fresh.Clear();
        foreach (Collider other in Around(trigger))
        {
            if (other is CapsuleController || (trigger.IgnoredLayers >> other.Object.Layer & 1) != 0
                || !Overlaps.Test(trigger, other))
            {
                continue;
            }
            if (Find(contacts, other) is >= 0 and int known && !contacts[known].IsBroken)
                contacts[known] = contacts[known] with { SeenIn = _step };
            else Fresh.Add(other);
        }
        Fresh.Sort(ByContactOrder);
        foreach (Collider other in Fresh)
        {
            if (Find(contacts, other) is >= 0 and int broken) End(trigger, broken);
            if (!trigger.IsRunning || !other.IsRunning) continue;
            contacts.Add(new Contact(other, other.Removals, _step));
            trigger.RaiseEntered(other);
        }
    }

    static void EndUnseen(Collider trigger)
    {
        for (int i = 0; i < trigger.Contacts!.Count; i++)
            if (trigger.Contacts[i].SeenIn != _step) End(trigger, i--);
    }

    static void End(Collider trigger, int index)
    {
        Collider other = trigger.Contacts![index].Other;
        trigger.Contacts.RemoveAt(index);
        if (other) trigger.RaiseLeft(other);
    }

    static int Find(List<Contact> contacts, Collider other)
    {
        for (int i = 0; i < contacts.Count; i++)
            if (ReferenceEquals(contacts[i].Other, other)) return i;
        return -1;
    }

    /// <summary>The others whose boxes touch a collider's, in no order.</summary>
    static List<Collider> Around(Collider collider)
    {
        Bounds bounds = collider.WorldBounds;
        Near.Clear();
        Collect(bounds, Near);
        _volumes.Collect(bounds, Near);
        Near.Remove(collider);
        return Near;
    }

    /// <summary>The nearest collider on a ray. Triggers are ignored, capsules are met; a shape around the origin isn't.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, float length, int layerMask, out RayHit hit)
    {
        hit = default;
        direction = Exact.Normalize(direction);
        if (direction == default) return false;
        Sync();
        _meshes.Nearest(origin, direction, layerMask, ref hit, ref length);
        _solids.Nearest(origin, direction, layerMask, ref hit, ref length);
        return hit.Collider is not null;
    }

    /// <summary>All colliders on a ray, the nearest first.</summary>
    public static void RayAll(Vector3 origin, Vector3 direction, float length, int layerMask, List<RayHit> hits)
    {
        hits.Clear();
        direction = Exact.Normalize(direction);
        if (direction == default) return;
        Sync();
        Near.Clear();
        _meshes.Collect(origin, direction, length, Near);
        _solids.Collect(origin, direction, length, Near);
        foreach (Collider collider in Near)
            if (Meets(collider, layerMask)
                && collider.MeetsRay(origin, direction, length, out float distance, out Vector3 normal))
            {
                hits.Add(new RayHit(collider, origin + direction * distance, normal, distance));
            }
        hits.Sort(static (a, b) => a.Distance != b.Distance
            ? a.Distance.CompareTo(b.Distance)
            : ByContactOrder(a.Collider, b.Collider));
    }

    internal static bool Meets(Collider collider, int layerMask) => (layerMask >> collider.Object.Layer & 1) != 0;

    /// <summary>Both are on, and touch now.</summary>
    public static bool Touch(Collider a, Collider b) => a.IsRunning && b.IsRunning && Overlaps.Test(a, b);

    /// <summary>What touches a collider now, triggers included, in contact order.</summary>
    public static void Touching(Collider collider, int layerMask, List<Collider> found)
    {
        found.Clear();
        foreach (Collider other in Around(collider))
            if ((layerMask >> other.Object.Layer & 1) != 0 && Overlaps.Test(collider, other)) found.Add(other);
        found.Sort(ByContactOrder);
    }

    /// <summary>The solid colliders whose boxes touch <paramref name="bounds"/>, in no order.</summary>
    internal static void Collect(Bounds bounds, List<Collider> found)
    {
        Sync();
        _meshes.Collect(bounds, found);
        _solids.Collect(bounds, found);
    }

    internal static void Add(Collider collider)
    {
        TreeOf(collider).Add(collider);
        (collider.Transform.Colliders ??= []).Add(collider);
        if (!collider.IsTrigger) return;
        Triggers.Add(collider);
        collider.Contacts ??= [];
    }

    internal static void Remove(Collider collider)
    {
        if (collider.TreeNode < 0) return;
        TreeOf(collider).Remove(collider);
        collider.Transform.Colliders!.Remove(collider);
        collider.Removals++;
        // A trigger that is switched off tells nobody; its owner knows.
        if (collider.IsTrigger && Triggers.Remove(collider)) collider.Contacts!.Clear();
    }

    static BoundsTree TreeOf(Collider collider) => collider.IsTrigger ? _volumes : collider is MeshCollider ? _meshes : _solids;

    internal static void Moved(List<Collider> colliders)
    {
        foreach (Collider collider in colliders) Moved(collider);
    }

    internal static void Moved(Collider collider)
    {
        if (collider.IsListedAsMoved) return;
        collider.IsListedAsMoved = true;
        MovedColliders.Add(collider);
    }

    static void Sync()
    {
        if (MovedColliders.Count == 0) return;
        foreach (Collider collider in MovedColliders)
        {
            collider.IsListedAsMoved = false;
            if (collider.TreeNode >= 0) TreeOf(collider).Update(collider);
        }
        MovedColliders.Clear();
    }

    internal static void Restart()
    {
        _meshes = new BoundsTree();
        _solids = new BoundsTree();
        _volumes = new BoundsTree();
        MovedColliders.Clear();
        Triggers.Clear();
        StepsItself = true;
    }
}
