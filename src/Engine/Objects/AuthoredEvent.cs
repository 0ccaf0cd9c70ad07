namespace Kazro.Engine;

/// <summary>
/// Something that happens to a component and that others react to. A layout binds it to a method of the screen above it:
/// <c>public AuthoredEvent Click = new();</c> is written as <c>click="CB_enter"</c> or <c>click="CB_page(2)"</c>.
/// Code adds handlers, keeps the whole event or puts another in its place. A failing handler doesn't stop the others.
/// </summary>
public sealed class AuthoredEvent : AuthoredEventBase
{
    public void Add(Action handler) => Append(handler);
    /// <summary>Replaces all handlers, authored ones too.</summary>
    public void Set(Action handler) { Clear(); Append(handler); }

    public void Invoke()
    {
        foreach (object handler in Handlers)
        {
            try
            {
                if (handler is BoundCall call) call.Invoke();
                else ((Action)handler)();
            }
            catch (Exception e) { Report(handler, e); }
        }
    }
}

/// <summary>
/// The same with a value: <c>AuthoredEvent&lt;bool&gt; Press</c>. A bound method may take the value or leave it.
/// </summary>
public sealed class AuthoredEvent<T> : AuthoredEventBase
{
    public void Add(Action<T> handler) => Append(handler);
    public void Remove(Action<T> handler) => Take(handler);

    public void Invoke(T value)
    {
        foreach (object handler in Handlers)
        {
            try
            {
                if (handler is BoundCall call) call.Invoke(value);
                else ((Action<T>)handler)(value);
            }
            catch (Exception e) { Report(handler, e); }
        }
    }
}

/// <summary>What events with and without a value share.</summary>
[Authored]
public abstract class AuthoredEventBase
{
    [Authored] BoundCall[] _calls = [];
    object[]? _handlers;

    /// <summary>
    /// In order: those of the layout, then those of code. Never changed in place, so that a handler may add and remove.
    /// </summary>
    private protected object[] Handlers => _handlers ??= [.. _calls];

    public bool IsEmpty => Handlers.Length == 0;

    /// <summary>Takes out all handlers, those of the layout too.</summary>
    public void Clear() => _handlers = [];

    private protected void Append(object handler) => _handlers = [.. Handlers, handler];

    private protected void Take(Delegate handler)
    {
        int at = Array.LastIndexOf(Handlers, handler);
        if (at >= 0) _handlers = [.. Handlers[..at], .. Handlers[(at + 1)..]];
    }

    private protected static void Report(object handler, Exception e) =>
        Log.Exception(handler is Delegate code ? $"{code.Target}: {code.Method.Name}" : handler.ToString()!, e);
}
