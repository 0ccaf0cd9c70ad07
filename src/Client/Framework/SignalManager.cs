using System.Collections;

namespace Kazro.Client.Framework;

/// <summary>
/// A bus of typed signals. A signal is a delegate type; its parameters are what it carries. The process-wide bus
/// outlives a restart, so whoever doesn't must unsubscribe when disposed.
/// </summary>
public class SignalManager : IDisposable
{
    readonly Dictionary<Type, object> _signalMap = [];

    public Signal<T> Get<T>() where T : Delegate
    {
        if (_signalMap.TryGetValue(typeof(T), out object? signal)) return (Signal<T>)signal;
        Signal<T> created = new();
        _signalMap.Add(typeof(T), created);
        return created;
    }

    public void Subscribe<T>(T? listener) where T : Delegate => Get<T>().Subscribe(listener);

    public void Unsubscribe<T>(T? listener) where T : Delegate => Get<T>().Unsubscribe(listener);

    /// <summary>All subscribers as one delegate, to raise the signal: <c>Find&lt;Signal_X&gt;()?.Invoke(…)</c>.</summary>
    public T? Find<T>() where T : Delegate =>
        _signalMap.TryGetValue(typeof(T), out object? signal) ? ((Signal<T>)signal).Handler : null;

    /// <summary>
    /// Raises the signal at the end of this frame, to those subscribed by then:
    /// <c>RaiseAsync&lt;Signal_X&gt;(raise => raise(…))</c>.
    /// </summary>
    public void RaiseAsync<T>(Action<T> call) where T : Delegate => GameMain.RunTask(RaiseAtEndOfFrame(call));

    IEnumerator RaiseAtEndOfFrame<T>(Action<T> call) where T : Delegate
    {
        yield return Wait.EndOfFrame;
        if (Find<T>() is { } handler) call(handler);
    }

    public virtual void Dispose() => _signalMap.Clear();
}
