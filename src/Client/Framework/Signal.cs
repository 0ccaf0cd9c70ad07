namespace Kazro.Client.Framework;

/// <summary>The subscribers of one signal on one bus, in the order they subscribed.</summary>
public sealed class Signal<T> where T : Delegate
{
    // A multicast delegate is an immutable list: a raise under way keeps the one it took.
    T? _handler;

    /// <summary>Calls all subscribers; none when there are none.</summary>
    public T? Handler => _handler;

    public Delegate? Func => _handler;

    public void Subscribe(T? listener)
    {
        if (listener is null) return;
        if (_handler is not null && Array.IndexOf(_handler.GetInvocationList(), listener) >= 0) return;
        _handler = (T)Delegate.Combine(_handler, listener);
    }

    public void Unsubscribe(T? listener) => _handler = (T?)Delegate.RemoveAll(_handler, listener);
}
