namespace Kazro.Engine;

/// <summary>A method that a layout binds to an event: "CB_enter", "CB_choose(3)" or "CB_showReward(this)".</summary>
[Authored]
public sealed class Binding
{
    public Component? Target;
    public string Method = "";
    /// <summary>Given to the method in place of the event's own value; "this" stands for the object that was touched.</summary>
    public string? Argument;
}

/// <summary>Who is told when something happens to a widget: methods bound by its layout, then actions added by code.</summary>
[Authored]
public sealed class Handlers
{
    public List<Binding> Bound = [];
    readonly List<Action> _added = [];

    public bool IsEmpty => Bound.Count == 0 && _added.Count == 0;
    public void Add(Action handler) => _added.Add(handler);
    public void Remove(Action handler) => _added.Remove(handler);
    public void Clear() { Bound.Clear(); _added.Clear(); }
    /// <summary>This handler alone, whoever was there before.</summary>
    public void Set(Action handler) { Clear(); Add(handler); }

    public void Invoke(SceneObject sender)
    {
        foreach (Action handler in _added) handler();
    }
}

/// <summary>The same for events that carry a value.</summary>
[Authored]
public sealed class Handlers<T>
{
    public List<Binding> Bound = [];
    readonly List<Action<T>> _added = [];

    public bool IsEmpty => Bound.Count == 0 && _added.Count == 0;
    public void Add(Action<T> handler) => _added.Add(handler);
    public void Remove(Action<T> handler) => _added.Remove(handler);
    public void Clear() { Bound.Clear(); _added.Clear(); }
    public void Set(Action<T> handler) { Clear(); Add(handler); }

    public void Invoke(SceneObject sender, T value)
    {
        foreach (Action<T> handler in _added) handler(value);
    }
}
