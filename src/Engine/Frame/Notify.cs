/*
 * Walks an event's delegate by hand, in order of subscription and on the caller's thread, since a
 * plain invoke would stop at the first listener that throws.
 */
namespace Kazro.Engine;

/// <summary>Raises the engine's own events: a listener that fails is logged and ends only itself.</summary>
static class Notify
{
    public static void All(string what, Action? listeners)
    {
        // An event without listeners is null and enumerates as empty, so callers need no check.
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { Log.Exception(what, e); }
        }
    }

    public static void All<T>(string what, Action<T>? listeners, T value)
    {
        foreach (Action<T> listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(value); }
            catch (Exception e) { Log.Exception(what, e); }
        }
    }

    public static void All<T1, T2>(string what, Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (Action<T1, T2> listener in Delegate.EnumerateInvocationList(listeners))
        {
            // Guarded inside the loop: when the second of three throws, the third still runs.
            try { listener(first, second); }
            catch (Exception e) { Log.Exception(what, e); }
        }
    }
}
