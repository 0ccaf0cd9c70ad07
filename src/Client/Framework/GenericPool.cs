/*
 * Keeps a name table that follows the add and remove signals from construction until Dispose
 * unsubscribes; lookups of unknown names give null.
 */
namespace Kazro.Client.Framework;

/// <summary>Objects by name, added and removed through signals.</summary>
public sealed class GenericPool<T> : IDisposable where T : class
{
    readonly Dictionary<string, T> _dict = [];

    public GenericPool()
    {
        Signals.Subscribe<Signal_GenericPoolAdd<T>>(Callback_AddObject);
        Signals.Subscribe<Signal_GenericPoolRemove>(Callback_RemoveObject);
    }

    public T? this[string name] => _dict.GetValueOrDefault(name);

    public T[] GetObjects() => [.. _dict.Values];

    /// <summary>
    /// A name already present throws, so it must be removed before it is added again; removing an
    /// unknown name does nothing.
    /// </summary>
    public void Callback_AddObject(string name, T obj) => _dict.Add(name, obj);

    public void Callback_RemoveObject(string name) => _dict.Remove(name);

    public void Dispose()
    {
        Signals.Unsubscribe<Signal_GenericPoolAdd<T>>(Callback_AddObject);
        Signals.Unsubscribe<Signal_GenericPoolRemove>(Callback_RemoveObject);
    }
}
