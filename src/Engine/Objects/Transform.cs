using System.Numerics;

namespace Kazro.Engine;

/// <summary>Place of a scene object, and its place in the tree. Metres and degrees; x right, y up, z forward.</summary>
public sealed class Transform : EngineObject
{
    // Most objects have no children; nothing is ever put into this one.
    static readonly List<Transform> NoChildren = [];

    List<Transform> _children = NoChildren;
    Vector3 _localPosition;
    Quaternion _localRotation = Quaternion.Identity;
    Vector3 _localScale = Vector3.One;
    Matrix4x4 _world = Matrix4x4.Identity;
    Quaternion _worldRotation = Quaternion.Identity;
    bool _stale;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }
    public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => _children;
    internal List<Transform> ChildList => _children;

    /// <summary>Grows whenever the world placement may have changed since it was last read.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set { if (_localPosition == value) return; _localPosition = value; Moved(); }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set { if (_localRotation == value) return; _localRotation = value; Moved(); }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set { if (_localScale == value) return; _localScale = value; Moved(); }
    }

    /// <summary>x pitch, y yaw, z roll, applied z, x, y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEuler(_localRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }
    public Vector3 EulerAngles { get => Rotations.ToEuler(Rotation); set => Rotation = Rotations.FromEuler(value); }

    public Vector3 Position
    {
        get { Refresh(); return _world.Translation; }
        set => LocalPosition = Parent is null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get { Refresh(); return _worldRotation; }
        set => LocalRotation = Parent is null
            ? value
            : Exact.Normalize(Exact.Multiply(Quaternion.Conjugate(Parent.Rotation), value));
    }

    /// <summary>From local to world space, for row vectors.</summary>
    public ref readonly Matrix4x4 World { get { Refresh(); return ref _world; } }

    /// <summary>Size of the object's axes in the world; approximate below a turned, unevenly scaled parent.</summary>
    public Vector3 WorldScale
    {
        get
        {
            Refresh();
            return new Vector3(new Vector3(_world.M11, _world.M12, _world.M13).Length(),
                new Vector3(_world.M21, _world.M22, _world.M23).Length(),
                new Vector3(_world.M31, _world.M32, _world.M33).Length());
        }
    }

    public Vector3 Forward => Exact.Rotate(Vector3.UnitZ, Rotation);
    public Vector3 Right => Exact.Rotate(Vector3.UnitX, Rotation);
    public Vector3 Up => Exact.Rotate(Vector3.UnitY, Rotation);

    public Vector3 ToWorldPoint(Vector3 local) => Exact.Transform(local, World);
    public Vector3 ToLocalPoint(Vector3 world) =>
        Exact.Invert(World, out Matrix4x4 inverse) ? Exact.Transform(world, inverse) : Vector3.Zero;
    public Vector3 ToWorldDirection(Vector3 local) => Exact.Rotate(local, Rotation);

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation) { Position = position; Rotation = rotation; }

    /// <summary>Hangs the object under another one, or at the root of its scene for none.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent is not null && parent.IsDead) parent = null;
        if (ReferenceEquals(parent, Parent) && (parent is not null || Object.Scene is not null)) return;
        for (Transform? t = parent; t is not null; t = t.Parent)
            if (ReferenceEquals(t, this))
                throw new InvalidOperationException($"{Object.Path} can't hang under its own child {parent!.Object.Path}");

        Vector3 position = default;
        Quaternion rotation = default;
        Vector3 scale = default;
        if (keepWorld) { position = Position; rotation = Rotation; scale = WorldScale; }

        Scene? scene = parent is not null ? parent.Object.Scene : Object.Scene ?? Scenes.Active;
        Parent?.HierarchyChanged();
        LeaveSiblings();
        Parent = parent;
        Object.MoveTo(scene);
        Siblings.Add(this);
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            Vector3 parentScale = parent is null ? Vector3.One : parent.WorldScale;
            LocalScale = new Vector3(Ratio(scale.X, parentScale.X), Ratio(scale.Y, parentScale.Y), Ratio(scale.Z, parentScale.Z));
        }
        MarkStale();
        HierarchyChanged();
        Object.RefreshActivity();
    }

    static float Ratio(float a, float b) => b == 0 ? 0 : a / b;

    /// <summary>The child at "a/b/c" below this one, inactive ones included, or none.</summary>
    public Transform? Find(string path)
    {
        Transform at = this;
        foreach (Range part in path.AsSpan().Split('/'))
        {
            Transform? next = null;
            foreach (Transform child in at._children)
                if (path.AsSpan(part).SequenceEqual(child.Object.Name)) { next = child; break; }
            if (next is null) return null;
            at = next;
        }
        return at;
    }

    public bool IsBelow(Transform other)
    {
        for (Transform? t = this; t is not null; t = t.Parent) if (ReferenceEquals(t, other)) return true;
        return false;
    }

    /// <summary>
    /// Counts every change of the tree at or below this object, down to the panels below it; the interface kit reads it.
    /// </summary>
    internal int TreeVersion { get; private set; }

    /// <summary>The panel that sits here, while it is on: what changes below it is nobody else's business.</summary>
    internal Panel? OwnPanel;

    /// <summary>The panel that draws something at or below this object, and the place it keeps for it.</summary>
    internal Panel? DrawnBy;
    internal int DrawnAt;

    internal void HierarchyChanged()
    {
        // Nobody looks at a tree outside the scenes, and most objects are built there.
        if (Object.Scene is null) return;
        TreeVersion++;
        for (Transform? t = Parent; t is not null; t = t.OwnPanel is not null ? null : t.Parent) t.TreeVersion++;
    }

    void Moved()
    {
        MarkStale();
        DrawnBy?.ChildMoved(this);
    }

    /// <summary>Begins outside the scenes with the placement of another, and with room for as many children.</summary>
    internal void BeginLike(Transform other, Transform? parent)
    {
        _localPosition = other._localPosition;
        _localRotation = other._localRotation;
        _localScale = other._localScale;
        _stale = true;
        if (other._children.Count > 0) _children = new List<Transform>(other._children.Count);
        if (parent is null) return;
        Parent = parent;
        parent._children.Add(this);
    }

    internal void ForgetChildren() => _children = NoChildren;
    internal void Attach(Transform? parent) { Parent = parent; Siblings.Add(this); MarkStale(); HierarchyChanged(); }
    internal void Detach() { HierarchyChanged(); LeaveSiblings(); }

    // From the end: what a pool gives out is what it got last.
    void LeaveSiblings()
    {
        List<Transform> siblings = Siblings;
        int i = siblings.Count - 1;
        while (i >= 0 && !ReferenceEquals(siblings[i], this)) i--;
        if (i >= 0) siblings.RemoveAt(i);
    }

    List<Transform> OwnChildren => ReferenceEquals(_children, NoChildren) ? _children = new List<Transform>(2) : _children;
    List<Transform> Siblings
    {
        get
        {
            if (Parent is not null) return Parent.OwnChildren;
            if (Object.Scene is not null) return Object.Scene.RootList;
            return _orphanSiblings ??= [this];
        }
    }
    List<Transform>? _orphanSiblings;

    /// <summary>The physics world's colliders on this object; it is told when they move.</summary>
    internal List<Collider>? Colliders;

    // Children of a stale one are stale already: nobody can have read them since.
    void MarkStale()
    {
        if (_stale) return;
        _stale = true;
        Version++;
        if (Colliders is not null) Physics.Moved(Colliders);
        foreach (Transform child in _children) child.MarkStale();
    }

    /// <summary>From local space to the parent's.</summary>
    internal Matrix4x4 Local => Exact.Place(_localPosition, _localRotation, _localScale);

    void Refresh()
    {
        if (!_stale) return;
        _stale = false;
        Matrix4x4 m = Local;
        if (Parent is null)
        {
            _world = m;
            _worldRotation = _localRotation;
            return;
        }
        Parent.Refresh();
        _world = Exact.Multiply(m, Parent._world);
        _worldRotation = Exact.Multiply(Parent._worldRotation, _localRotation);
    }

    public override string ToString() => Object.Path;
}
