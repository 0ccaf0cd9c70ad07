using System.Collections;

namespace Kazro.Engine;

/// <summary>A running task: an enumerator resumed frame by frame. Stopping it runs its <c>finally</c> blocks.</summary>
public sealed class TaskHandle
{
    readonly Stack<IEnumerator> _calls = new();
    readonly Component _owner;
    object? _wait;
    int _waitFrame, _waitPass;
    bool _running;

    internal TaskHandle(Component owner, IEnumerator task)
    {
        _owner = owner;
        Root = task;
        Method = MethodName(task);
        _calls.Push(task);
    }

    internal IEnumerator Root { get; }
    internal string Method { get; }
    internal bool WaitsForFrameEnd => ReferenceEquals(_wait, Wait.EndOfFrame);
    /// <summary>Ended by itself, by a stop or by an exception.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Ends the task. From inside itself, the running segment still finishes.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        if (!_running) Unwind();
    }

    /// <summary>A wait begun in a pass never ends in the same pass.</summary>
    internal bool IsDue(int pass)
    {
        if (_waitPass == pass) return false;
        return _wait switch
        {
            null => Clock.Frame > _waitFrame,
            Wait.FrameBound wait => Clock.Frame > _waitFrame && wait.IsOver,
            Wait wait => wait.IsOver,
            TaskHandle task => task.IsDone,
            EngineOperation operation => operation.IsDone,
            _ => true,
        };
    }

    internal void Resume(int pass)
    {
        _running = true;
        try
        {
            while (!IsDone)
            {
                if (_calls.Peek().MoveNext())
                {
                    object? next = _calls.Peek().Current;
                    if (next is IEnumerator inner) { _calls.Push(inner); continue; }
                    _wait = next;
                    (next as Wait)?.Begin();
                    _waitFrame = Clock.Frame;
                    _waitPass = pass;
                    return;
                }
                Dispose(_calls.Pop());
                if (_calls.Count == 0) IsDone = true;
            }
        }
        catch (Exception e)
        {
            IsDone = true;
            _owner.LogFailure($"task {Method}", e);
        }
        finally
        {
            _running = false;
            if (IsDone) Unwind();
        }
    }

    void Unwind()
    {
        while (_calls.Count > 0) Dispose(_calls.Pop());
    }

    void Dispose(IEnumerator call)
    {
        try { (call as IDisposable)?.Dispose(); }
        catch (Exception e) { _owner.LogFailure($"end of task {Method}", e); }
    }

    // The compiler names an iterator's class "<Method>d__1".
    static string MethodName(IEnumerator task)
    {
        string name = task.GetType().Name;
        int end = name.IndexOf('>');
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}
