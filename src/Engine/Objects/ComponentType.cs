using System.Reflection;
using System.Reflection.Emit;

namespace Kazro.Engine;

/// <summary>
/// What the engine knows of a component class: which callbacks it overrides, its run order, its methods by name.
/// </summary>
sealed class ComponentType
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    static readonly Dictionary<Type, ComponentType> All = [];

    readonly Dictionary<string, (MethodInvoker?, bool)> _methods = [];
    readonly Type _type;

    ComponentType(Type type)
    {
        _type = type;
        Order = type.GetCustomAttribute<RunOrderAttribute>(true)?.Order ?? 0;
        Needs = type.GetCustomAttribute<NeedsAttribute>(true)?.Types ?? [];
        HasCreated = Overrides("OnCreated");
        HasEnabled = Overrides("OnEnabled");
        HasDisabled = Overrides("OnDisabled");
        HasStarted = Overrides("OnStarted");
        HasDestroyed = Overrides("OnDestroyed");
        HasUpdate = Overrides("Update");
        HasLate = Overrides("LateUpdate");
        HasFixed = Overrides("FixedUpdate");
    }

    /// <summary>Counts up from 0.</summary>
    public readonly int Number = All.Count;
    /// <summary>One bit, which other types may have too.</summary>
    public ulong Kind => 1UL << Number;
    public static IReadOnlyCollection<ComponentType> Known => All.Values;
    public readonly int Order;
    /// <summary>Components that must sit on the same object.</summary>
    public readonly Type[] Needs;
    public readonly bool HasCreated, HasEnabled, HasDisabled, HasStarted, HasDestroyed, HasUpdate, HasLate, HasFixed;

    /// <summary>It is started or stepped. Most parts of the interface are not.</summary>
    public bool HasSteps => HasStarted || HasUpdate || HasLate || HasFixed;

    /// <summary>The indexes that components of this type belong to.</summary>
    public TypeIndex[] Indexes = [];
    internal int IndexesKnown;
    public Type Class => _type;

    /// <summary>Its authored fields; looked at when the first one is read or copied.</summary>
    public AuthoredClass Authored => _authored ??= AuthoredClass.Of(_type);
    AuthoredClass? _authored;

    /// <summary>Many of one class come in a row when a scene is made.</summary>
    static ComponentType? _last;

    public static ComponentType Of(Type type)
    {
        if (_last is { } last && last._type == type) return last;
        return _last = LookUp(type);
    }

    static ComponentType LookUp(Type type)
    {
        if (All.TryGetValue(type, out ComponentType? known)) return known;
        if (!typeof(Component).IsAssignableFrom(type)) throw new ArgumentException($"{type.Name} is no component");
        return All[type] = new ComponentType(type);
    }

    public object New()
    {
        if (_make is not null) return _make();
        if (_type.IsAbstract) throw new InvalidOperationException($"{_type.Name} is abstract: it can't sit on an object");
        if (++_made == ManyMade) _make = CompileNew();
        return Activator.CreateInstance(_type)!;
    }

    /// <summary>From here on, code made for the class is worth its price.</summary>
    const int ManyMade = 200;
    int _made;
    Func<object>? _make;

    Func<object> CompileNew()
    {
        var make = new DynamicMethod("new", typeof(object), [], typeof(ComponentType).Module, skipVisibility: true);
        ILGenerator code = make.GetILGenerator();
        code.Emit(OpCodes.Newobj, _type.GetConstructor(Members, [])!);
        code.Emit(OpCodes.Ret);
        return make.CreateDelegate<Func<object>>();
    }

    /// <summary>Calls the method of that name with as many arguments as it takes; without one nothing happens.</summary>
    public bool Call(Component target, string name, object? argument)
    {
        if (!_methods.TryGetValue(name, out (MethodInvoker? Invoker, bool TakesOne) method))
        {
            _methods[name] = method = Find(name) is { } found
                ? (MethodInvoker.Create(found), found.GetParameters().Length == 1)
                : default;
        }
        if (method.Invoker is not { } invoker) return false;
        try { _ = method.TakesOne ? invoker.Invoke(target, argument) : invoker.Invoke(target); }
        catch (Exception e) { target.LogFailure(name, e); }
        return true;
    }

    MethodInfo? Find(string name)
    {
        for (Type? at = _type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (MethodInfo method in at.GetMethods(Members | BindingFlags.DeclaredOnly))
                if (method.Name == name && method.GetParameters().Length <= 1) return method;
        return null;
    }

    bool Overrides(string callback)
    {
        for (Type? at = _type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (MethodInfo method in at.GetMethods(Members | BindingFlags.DeclaredOnly))
                if (method.Name == callback && method.GetBaseDefinition().DeclaringType == typeof(Component)) return true;
        return false;
    }
}
