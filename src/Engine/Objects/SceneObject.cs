using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>A node of a scene: name, tag, layer, activity, ordered children and components.</summary>
public sealed class SceneObject : EngineObject
{
    static readonly List<Component> NoComponents = [];

    List<Component> _components = [];
    bool _active = true;
    int _layer;
    /// <summary>A bit for each type of component that has sat here; types share bits. Lets searches pass by.</summary>
    ulong _kinds;

    /// <summary>
    /// A new active object, at the root of the active scene or below <paramref name="parent"/>, with its local placement reset.
    /// </summary>
    public SceneObject(string name = "Node", Transform? parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        parent = parent.OrNull();
        Scene = parent is null ? Scenes.Active : parent.Object.Scene;
        Transform.Attach(parent);
        if (parent is not null) _layer = parent.Object._layer;
        RefreshActivity();
    }

    SceneObject(string name)
    {
        Name = name;
        Transform = new Transform(this);
    }

    /// <summary>
    /// An object outside every scene: nothing on it or below it runs until it is hung into one. Templates are made of these.
    /// </summary>
    public static SceneObject Detached(string name) => new(name);

    /// <summary>
    /// One with the flags and the placement of another, below <paramref name="parent"/>, which is in no scene either.
    /// </summary>
    internal static SceneObject DetachedLike(SceneObject other, Transform? parent)
    {
        var made = new SceneObject(other.Name) { Tag = other.Tag, _layer = other._layer, _active = other._active };
        made.Transform.BeginLike(other.Transform, parent);
        made._components.Capacity = other._components.Count;
        return made;
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Transform Transform { get; }
    public IReadOnlyList<Component> Components => _components;
    internal List<Component> ComponentList => _components;

    /// <summary>The scene it is in; none for a template.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>0 to 31: which cameras draw it.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            if (value is < 0 or > 31) throw new ArgumentOutOfRangeException(nameof(value), $"{Path}: there is no layer {value}");
            if (_layer == value) return;
            _layer = value;
            Transform.HierarchyChanged();
        }
    }

    /// <summary>The object's own flag. What runs depends on <see cref="IsActiveInTree"/>.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            _active = value;
            Transform.HierarchyChanged();
            if (value && Transform.Parent is { } parent)
                foreach (Component above in parent.Object._components) above.ChildSwitchedOn();
            RefreshActivity();
        }
    }

    /// <summary>Active itself, and so are all its parents.</summary>
    public bool IsActiveInTree { get; private set; }

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Transform.Parent is null ? Name : Transform.Parent.Object.Path + "/" + Name;

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public Component AddComponent(Type type)
    {
        var component = (Component)ComponentType.Of(type).New();
        Add(component);
        return component;
    }

    /// <summary>
    /// Adds a component that was made by hand; its created callback runs inside this call when the object is active.
    /// </summary>
    public void Add(Component component)
    {
        if (IsDead) throw new InvalidOperationException($"{Path} is destroyed: no {component.GetType().Name} can be added");
        foreach (Type needed in component.Type.Needs)
            if (GetComponent(needed) is null) AddComponent(needed);
        component.AttachTo(this);
        _components.Add(component);
        _kinds |= component.Type.Kind;
        Transform.HierarchyChanged();
        if (IsActiveInTree) component.ObjectActivated();
    }

    /// <summary>Takes a component that nothing can run yet; those that it needs come with it.</summary>
    internal void Adopt(Component component, bool isOn)
    {
        component.AttachTo(this, isOn);
        _components.Add(component);
        _kinds |= component.Type.Kind;
    }

    /// <summary>
    /// The first component of a type on this object, or none. <typeparamref name="T"/> may be a base type or an interface.
    /// </summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (Component component in _components)
            if (component is T found && !component.IsDead) return found;
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (Component component in _components)
            if (type.IsInstanceOfType(component) && !component.IsDead) return component;
        return null;
    }

    /// <summary>The first on this object or below it: root first, depth first, in child order.</summary>
    public T? GetComponentBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !IsActiveInTree) return null;
        if (GetComponent<T>() is { } own) return own;
        foreach (Transform child in Transform.ChildList)
            if (child.Object.GetComponentBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>All on this object and below it: root first, depth first, in child order.</summary>
    public List<T> GetComponentsBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        GetComponentsBelow(found, inactiveToo);
        return found;
    }

    public void GetComponentsBelow<T>(List<T> found, bool inactiveToo = false) where T : class =>
        Collect(found, inactiveToo, TypeFilter.For<T>.Filter, TypeFilter.For<T>.Filter.Kinds);

    void Collect<T>(List<T> found, bool inactiveToo, TypeFilter filter, ulong kinds) where T : class
    {
        if (!inactiveToo && !IsActiveInTree) return;
        if ((_kinds & kinds) != 0)
            foreach (Component component in _components)
                if (filter.Takes(component.Type) && !component.IsDead) found.Add((T)(object)component);
        foreach (Transform child in CollectionsMarshal.AsSpan(Transform.ChildList))
            if ((child.Object._kinds & kinds) != 0 || child.ChildList.Count > 0)
                child.Object.Collect(found, inactiveToo, filter, kinds);
    }

    /// <summary>The nearest on this object or above it, inactive ones included.</summary>
    public T? GetComponentAbove<T>() where T : class
    {
        for (Transform? t = Transform; t is not null; t = t.Parent)
            if (t.Object.GetComponent<T>() is { } found) return found;
        return null;
    }

    /// <summary>Calls a method by name on each component that has it, also on an inactive object. False when none has.</summary>
    public bool SendMessage(string method, object? argument = null, bool receiverRequired = false)
    {
        bool answered = false;
        for (int i = 0; i < _components.Count; i++)
            if (!_components[i].IsDead) answered |= _components[i].Type.Call(_components[i], method, argument);
        if (receiverRequired && !answered) Log.Exception(Path, new MissingMethodException($"nobody answers {method}"));
        return answered;
    }

    /// <summary>Gives a layer to this object and all below it, inactive ones included.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (Transform child in Transform.ChildList) child.Object.SetLayerOfTree(layer);
    }

    internal void MoveTo(Scene? scene)
    {
        if (ReferenceEquals(scene, Scene)) return;
        Scene = scene;
        foreach (Transform child in Transform.ChildList) child.Object.MoveTo(scene);
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        Transform.HierarchyChanged();
    }

    /// <summary>Brings callbacks in line with what the object's and its parents' flags say now.</summary>
    internal void RefreshActivity()
    {
        bool wanted = ShouldBeActive;
        if (wanted != IsActiveInTree) SetActivity(wanted);
    }

    void SetActivity(bool wanted)
    {
        IsActiveInTree = wanted;
        // Callbacks may add components, switch the object again or move its children: look at the lists anew each time.
        for (int i = 0; i < _components.Count; i++)
        {
            if (IsActiveInTree != wanted) return;
            if (wanted) _components[i].ObjectActivated();
            else _components[i].ObjectDeactivated();
        }
        List<Transform> children = Transform.ChildList;
        for (int i = 0; i < children.Count; i++)
        {
            if (IsActiveInTree != wanted) return;
            SceneObject child = children[i].Object;
            bool childWanted = wanted && child._active && !child.IsDead;
            if (childWanted == child.IsActiveInTree) continue;
            child.SetActivity(childWanted);
            if (i >= children.Count || !ReferenceEquals(children[i].Object, child)) i = -1;
        }
    }

    bool ShouldBeActive =>
        _active && !IsDead && (Transform.Parent is not null ? Transform.Parent.Object.IsActiveInTree : Scene is not null);

    /// <summary>
    /// Ends the object and all below it: disabled, then destroyed callbacks, parents first, then none everywhere.
    /// </summary>
    internal void DestroyTree()
    {
        if (IsDead) return;
        _active = false;
        RefreshActivity();
        RunDestroyed();
        Transform.Detach();
        KillTree();
    }

    void RunDestroyed()
    {
        for (int i = 0; i < _components.Count; i++) _components[i].RunDestroyed();
        for (int i = 0; i < Transform.ChildList.Count; i++) Transform.ChildList[i].Object.RunDestroyed();
    }

    void KillTree()
    {
        foreach (Component component in _components) component.Kill();
        foreach (Transform child in Transform.ChildList) child.Object.KillTree();
        Transform.Kill();
        Kill();
        // Who still holds one of them must not hold the whole tree with it.
        _components = NoComponents;
        Transform.ForgetChildren();
    }

    public override string ToString() => Path;
}
