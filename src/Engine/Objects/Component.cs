using System.Collections;

namespace Kazro.Engine;

/// <summary>
/// A part of a scene object that gives it behaviour. Callbacks that a class doesn't override cost nothing.
/// An exception in one is logged with the object's path and ends only that call.
/// </summary>
public abstract class Component : EngineObject
{
    SceneObject? _object;
    bool _isOn = true;
    bool _created, _destroyedRun;

    protected Component() => Type = ComponentType.Of(GetType());

    internal ComponentType Type { get; }
    internal int Sequence { get; private set; }
    internal bool IsStarted { get; set; }

    // Places in the step lists and in the index by type; owned by those.
    internal int UpdateSlot = -1, LateSlot = -1, FixedSlot = -1;
    internal int[]? IndexSlots;
    internal TaskList? Tasks;

    public SceneObject Object => _object!;
    public Transform Transform => _object!.Transform;

    /// <summary>
    /// The component's own flag: off, it gets no started, frame, late or fixed step. Everything else still works.
    /// </summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            // Panels draw only widgets that are on.
            _object?.Transform.HierarchyChanged();
            RefreshEnabled();
        }
    }

    /// <summary>On, and its object active in the tree.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Once, when the object first becomes active; authored fields are set.</summary>
    protected virtual void OnCreated() { }
    /// <summary>On every change to being active and on.</summary>
    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }
    /// <summary>Once, before the first frame step; children before parents.</summary>
    protected virtual void OnStarted() { }
    /// <summary>For every component whose created callback ran. The component still counts as alive inside.</summary>
    protected virtual void OnDestroyed() { }
    /// <summary>The frame step.</summary>
    protected virtual void Update() { }
    /// <summary>After the frame steps and tasks of all components.</summary>
    protected virtual void LateUpdate() { }
    /// <summary>At the engine's fixed step, before physics.</summary>
    protected virtual void FixedUpdate() { }

    public T? GetComponent<T>() where T : class => Object.GetComponent<T>();
    public T? GetComponentBelow<T>(bool inactiveToo = false) where T : class => Object.GetComponentBelow<T>(inactiveToo);
    public T? GetComponentAbove<T>() where T : class => Object.GetComponentAbove<T>();

    /// <summary>Runs a task frame by frame, its first segment inside this call. It ends with the object's activity.</summary>
    public TaskHandle BeginTask(IEnumerator task) => (Tasks ??= new TaskList(this)).Begin(task);
    public void EndTask(TaskHandle? task) => task?.Stop();
    public void EndTask(IEnumerator task) => Tasks?.Stop(task);
    /// <summary>Ends the tasks made by the method of that name.</summary>
    public void EndTask(string method) => Tasks?.Stop(method);
    public void EndTasks() => Tasks?.StopAll();

    /// <summary>Calls <paramref name="action"/> after some scaled time.</summary>
    public TaskHandle CallLater(float seconds, Action action) => BeginTask(Delayed(seconds, action));

    static IEnumerator Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    internal void AttachTo(SceneObject owner, bool isOn)
    {
        AttachTo(owner);
        _isOn = isOn;
    }

    internal void AttachTo(SceneObject owner)
    {
        if (_object is not null) throw new InvalidOperationException($"{GetType().Name} already sits on {_object.Path}");
        _object = owner;
    }

    internal void ObjectActivated()
    {
        if (IsDead) return;
        if (!_created)
        {
            _created = true;
            Sequence = ++_lastSequence;
            if (Type.HasCreated) Guard(static c => c.OnCreated(), "created");
        }
        if (!Object.IsActiveInTree) return;
        if (IndexSlots is null) TypeIndex.Add(this);
        RefreshEnabled();
    }

    internal void ObjectDeactivated()
    {
        if (IndexSlots is not null) TypeIndex.Remove(this);
        RefreshEnabled();
        Tasks?.StopAll();
    }

    void RefreshEnabled()
    {
        bool wanted = _isOn && _created && !IsDead && _object is not null && _object.IsActiveInTree;
        if (wanted == IsRunning) return;
        IsRunning = wanted;
        if (wanted)
        {
            Steps.Add(this);
            if (Type.HasEnabled) Guard(static c => c.OnEnabled(), "enabled");
        }
        else
        {
            Steps.Remove(this);
            if (Type.HasDisabled) Guard(static c => c.OnDisabled(), "disabled");
        }
    }

    internal void RunDestroyed()
    {
        if (!_created || _destroyedRun) return;
        _destroyedRun = true;
        Tasks?.StopAll();
        if (Type.HasDestroyed) Guard(static c => c.OnDestroyed(), "destroyed");
    }

    /// <summary>Ends this component alone.</summary>
    internal void DestroySelf()
    {
        if (IsDead) return;
        _isOn = false;
        if (IndexSlots is not null) TypeIndex.Remove(this);
        RefreshEnabled();
        RunDestroyed();
        _object?.Forget(this);
        Kill();
    }

    internal void RunStarted()
    {
        IsStarted = true;
        if (Type.HasStarted) Guard(static c => c.OnStarted(), "started");
    }

    // Unguarded: the step lists catch for a whole run of calls at once.
    internal virtual void ChildSwitchedOn() { }
    internal void StepFrame() => Update();
    internal void StepLate() => LateUpdate();
    internal void StepFixed() => FixedUpdate();

    void Guard(Action<Component> call, string what)
    {
        try { call(this); }
        catch (Exception e) { LogFailure(what, e); }
    }

    internal void LogFailure(string what, Exception e) => Log.Exception($"{_object?.Path}: {GetType().Name}, {what}", e);

    static int _lastSequence;

    public override string ToString() => $"{_object?.Path}: {GetType().Name}";
}
