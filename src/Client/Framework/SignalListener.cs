namespace Kazro.Client.Framework;

/// <summary>
/// Listens to signals of the process-wide bus until it is disposed: a class for it, or a part of whoever hears several.
/// </summary>
public class SignalListener : IDisposable
{
    Action? _unsubscribe;

    public void Listen<T>(T handler) where T : Delegate
    {
        SignalManager signals = Signals;
        signals.Subscribe(handler);
        _unsubscribe += () => signals.Unsubscribe(handler);
    }

    public void Dispose()
    {
        _unsubscribe?.Invoke();
        _unsubscribe = null;
    }
}
