namespace Kazro.Client.Framework;

/// <summary>The stack of game states; the top one is current, all are updated each frame.</summary>
public sealed class StateManager : IDisposable
{
    readonly Dictionary<string, IState> _stateCache = [];
    readonly Stack<IState> _currentState = new();
    string _currentStateName = "";
    int _popAllStateCount = -1;

    public IState? CurrentState() => _currentState.TryPeek(out IState? state) ? state : null;

    public bool ContainState<T>() where T : IState
    {
        foreach (IState state in _currentState)
            if (state.GetType() == typeof(T)) return true;
        return false;
    }

    /// <summary>Replaces the top state. When the new one fails to enter, the old one is entered again.</summary>
    public void ChangeState<T>() where T : class, IState, new()
    {
        IState? old = CurrentState();
        IState next = GetState<T>();
        if (old is not null)
        {
            old.OnExit();
            _currentState.Pop();
        }
        _currentState.Push(next);
        _currentStateName = typeof(T).Name;
        try
        {
            next.OnEnter();
        }
        catch (Exception e)
        {
            _currentState.Pop();
            if (old is not null)
            {
                old.OnEnter();
                _currentState.Push(old);
            }
            Debug.LogErrorFormat("Change state {0} error with {1}", typeof(T), e.StackTrace);
        }
    }

    /// <summary>Puts a state over the current one, unless that is of the same class.</summary>
    public void PushState<T>() where T : class, IState, new()
    {
        IState? old = CurrentState();
        IState next = GetState<T>();
        if (old is not null && old.GetType() == typeof(T)) return;
        old?.OnOverlap();
        _currentStateName = typeof(T).Name;
        _currentState.Push(next);
        try
        {
            next.OnEnter();
        }
        catch (Exception e)
        {
            _currentState.Pop();
            old?.OnResume();
            Debug.LogError("Change State Error." + _currentStateName + " with: " + e.Message);
        }
    }

    public void PopState()
    {
        ExitTop();
        CurrentState()?.OnResume();
    }

    /// <summary>Removes states until one of class <typeparamref name="T"/> is on top, or none is left.</summary>
    public void PopToState<T>(bool resume = true) where T : IState
    {
        int count = _currentState.Count;
        while (CurrentState() is { } top)
        {
            if (top.GetType() != typeof(T))
            {
                ExitTop();
                continue;
            }
            if (resume && _currentState.Count < count) top.OnResume();
            return;
        }
    }

    /// <summary>Removes every state, at most once a frame.</summary>
    public void PopAllState()
    {
        if (_popAllStateCount == Clock.Frame) return;
        _popAllStateCount = Clock.Frame;
        while (_currentState.Count > 0) ExitTop();
    }

    public void Update()
    {
        foreach (IState state in _currentState) state.Update();
    }

    public void CacheState<T>() where T : class, IState, new() => _stateCache[typeof(T).Name] = new T();

    public void UncacheState<T>() where T : class, IState => _stateCache.Remove(typeof(T).Name);

    public IState GetState<T>() where T : class, IState, new() =>
        _stateCache.Remove(typeof(T).Name, out IState? cached) ? cached : new T();

    public void Dispose()
    {
        foreach (IState state in _currentState) state.OnExit();
        _currentState.Clear();
        _stateCache.Clear();
    }

    void ExitTop()
    {
        if (!_currentState.TryPeek(out IState? top)) return;
        top.OnExit();
        _currentState.Pop();
    }
}
