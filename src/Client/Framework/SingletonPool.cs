using System.Runtime.ExceptionServices;

namespace Kazro.Client.Framework;

/// <summary>Every live instance that <see cref="Singleton{T}"/> made, so that a restart can destroy them all.</summary>
public static class SingletonPool
{
    record struct Entry(Type Holder, object Instance, Action Destroy);

    // In order of creation, and destroyed in it.
    static readonly List<Entry> _singletons = [];

    public static void Add<T>(T instance) where T : class, IDisposable
    {
        Remove<T>();
        _singletons.Add(new Entry(typeof(Singleton<T>), instance, Singleton<T>.Destroy));
    }

    public static void Remove<T>() where T : class, IDisposable =>
        _singletons.RemoveAll(e => e.Holder == typeof(Singleton<T>));

    public static T? Get<T>() where T : class, IDisposable =>
        _singletons.Find(e => e.Holder == typeof(Singleton<T>)).Instance as T;

    /// <summary>
    /// Destroys all but the given holder types, such as <c>typeof(Singleton&lt;SignalManager&gt;)</c>. One that fails
    /// doesn't spare the others: the first error is raised when all are gone.
    /// </summary>
    public static void DestroyAll(params Type[] except)
    {
        Exception? first = null;
        foreach (Entry entry in _singletons.ToArray())
        {
            if (except.Contains(entry.Holder)) continue;
            try
            {
                entry.Destroy();
            }
            catch (Exception e)
            {
                first ??= e;
            }
        }
        if (first is not null) ExceptionDispatchInfo.Throw(first);
    }
}
