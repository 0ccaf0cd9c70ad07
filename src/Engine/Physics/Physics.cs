using System.Numerics;

namespace Kazro.Engine;

/// <summary>Where a ray meets a collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// The engine's own small physics: rays, overlaps, triggers, sliding capsules. No rigid bodies. It is the same on every
/// machine, and sees every placement as it is at the moment of the question.
/// </summary>
public static class Physics
{
    /// <summary>By the order that the game gave, then by creation.</summary>
    internal static readonly Comparison<Collider> ByContactOrder = static (a, b) =>
        a.ContactOrder != b.ContactOrder ? a.ContactOrder.CompareTo(b.ContactOrder) : a.Sequence.CompareTo(b.Sequence);

    static BoundsTree _tree = new();
    static readonly List<Collider> MovedColliders = [], Triggers = [], Stepped = [], Near = [];
    static readonly List<Contact> Contacts = [], Fresh = [], Gone = [];
    static int _step;

    sealed class Contact(Collider trigger, Collider other)
    {
        public readonly Collider Trigger = trigger, Other = other;
        public int SeenIn;
        /// <summary>The other one was switched off since: it leaves, even if it is back by now.</summary>
        public bool IsBroken;
    }

    /// <summary>False while the game steps physics by hand.</summary>
    public static bool StepsItself { get; set; } = true;

    /// <summary>Compares all triggers with what touches them and reports who has come and gone, in a fixed order.</summary>
    public static void Step()
    {
        _step++;
        Sync();
        Stepped.Clear();
        Stepped.AddRange(Triggers);
        Stepped.Sort(ByContactOrder);
        // Handlers may switch, move and destroy anything: everything is looked at again before it is told of.
        for (int i = 0; i < Stepped.Count; i++) StepTrigger(Stepped[i]);
        foreach (Contact contact in Contacts)
            if (contact.SeenIn != _step) Gone.Add(contact);
        for (int i = 0; i < Gone.Count; i++) End(Gone[i]);
        Gone.Clear();
    }

    static void End(Contact contact)
    {
        if (Contacts.Remove(contact) && contact.Other) contact.Trigger.RaiseLeft(contact.Other);
    }

    static void StepTrigger(Collider trigger)
    {
        if (!trigger.IsRunning) return;
        Near.Clear();
        _tree.Collect(trigger.WorldBounds, Near);
        Near.Sort(ByContactOrder);
        Fresh.Clear();
        foreach (Collider other in Near)
        {
            if (ReferenceEquals(other, trigger) || other is CapsuleController || !Overlaps.Test(trigger, other)) continue;
            if (Find(trigger, other) is { IsBroken: false } known) known.SeenIn = _step;
            else Fresh.Add(new Contact(trigger, other) { SeenIn = _step });
        }
        // By index: a handler may ask physics again.
        for (int i = 0; i < Fresh.Count; i++)
        {
            Contact contact = Fresh[i];
            if (Find(trigger, contact.Other) is { } broken) End(broken);
            if (!trigger.IsRunning || !contact.Other.IsRunning) continue;
            Contacts.Add(contact);
            trigger.RaiseEntered(contact.Other);
        }
    }

    static Contact? Find(Collider trigger, Collider other)
    {
        foreach (Contact contact in Contacts)
            if (ReferenceEquals(contact.Trigger, trigger) && ReferenceEquals(contact.Other, other)) return contact;
        return null;
    }

    /// <summary>The nearest collider on a ray. Triggers are ignored, capsules are met; a shape around the origin isn't.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, float length, int layerMask, out RayHit hit)
    {
        hit = default;
        direction = Exact.Normalize(direction);
        if (direction == default) return false;
        Sync();
        _tree.Nearest(origin, direction, layerMask, ref hit, ref length);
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
        _tree.Collect(origin, direction, length, Near);
        foreach (Collider collider in Near)
            if (Meets(collider, layerMask) && collider.MeetsRay(origin, direction, length, out float distance, out Vector3 normal))
                hits.Add(new RayHit(collider, origin + direction * distance, normal, distance));
        hits.Sort(static (a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : ByContactOrder(a.Collider, b.Collider));
    }

    internal static bool Meets(Collider collider, int layerMask) => !collider.IsTrigger && (layerMask >> collider.Object.Layer & 1) != 0;

    /// <summary>Both are on, and touch now.</summary>
    public static bool Touch(Collider a, Collider b) => a.IsRunning && b.IsRunning && Overlaps.Test(a, b);

    /// <summary>What touches a collider now, triggers included, in contact order.</summary>
    public static void Touching(Collider collider, int layerMask, List<Collider> found)
    {
        found.Clear();
        Sync();
        Near.Clear();
        _tree.Collect(collider.WorldBounds, Near);
        foreach (Collider other in Near)
            if (!ReferenceEquals(other, collider) && (layerMask >> other.Object.Layer & 1) != 0 && Overlaps.Test(collider, other)) found.Add(other);
        found.Sort(ByContactOrder);
    }

    /// <summary>The colliders whose boxes touch <paramref name="bounds"/>, in no order.</summary>
    internal static void Collect(Bounds bounds, List<Collider> found)
    {
        Sync();
        _tree.Collect(bounds, found);
    }

    internal static void Add(Collider collider)
    {
        _tree.Add(collider);
        (collider.Transform.Colliders ??= []).Add(collider);
        if (collider.IsTrigger) Triggers.Add(collider);
    }

    internal static void Remove(Collider collider)
    {
        if (collider.TreeNode < 0) return;
        _tree.Remove(collider);
        collider.Transform.Colliders!.Remove(collider);
        // A trigger that is switched off tells nobody; its owner knows.
        if (collider.IsTrigger && Triggers.Remove(collider))
            for (int i = Contacts.Count - 1; i >= 0; i--)
                if (ReferenceEquals(Contacts[i].Trigger, collider)) Contacts.RemoveAt(i);
        foreach (Contact contact in Contacts)
            if (ReferenceEquals(contact.Other, collider)) contact.IsBroken = true;
    }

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
            if (collider.TreeNode >= 0) _tree.Update(collider);
        }
        MovedColliders.Clear();
    }

    internal static void Restart()
    {
        _tree = new BoundsTree();
        MovedColliders.Clear();
        Triggers.Clear();
        Contacts.Clear();
        StepsItself = true;
    }
}
