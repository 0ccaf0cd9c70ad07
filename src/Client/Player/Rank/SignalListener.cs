namespace Kazro.Client.Players;

/// <summary>Listens to signals until it is disposed.</summary>
public abstract class SignalListener : IDisposable
{
    Action? _unsubscribe;

    protected void Listen<T>(T handler) where T : Delegate
    {
        SignalManager signals = Singleton<SignalManager>.Get();
        signals.Subscribe(handler);
        _unsubscribe += () => signals.Unsubscribe(handler);
    }

    public void Dispose()
    {
        _unsubscribe?.Invoke();
        _unsubscribe = null;
    }
}
