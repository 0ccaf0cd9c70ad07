namespace Kazro.Client.Framework;

/// <summary>Holds the one instance of a plain manager, which it makes on first use.</summary>
public static class Singleton<T> where T : class, IDisposable
{
    static T? _instance;
    static bool _inCreate;

    /// <summary>The instance; none only inside <typeparamref name="T"/>'s own constructor.</summary>
    public static T Get()
    {
        if (_instance is null && !_inCreate) Create();
        return _instance!;
    }

    public static bool Valid() => _instance is not null;

    public static void Create()
    {
        if (_instance is not null) return;
        _inCreate = true;
        try
        {
            _instance = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
            SingletonPool.Add(_instance);
        }
        catch (System.Reflection.TargetInvocationException e) when (e.InnerException is not null)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(e.InnerException);
        }
        finally
        {
            _inCreate = false;  // also after a failure, so that a later Get tries again
        }
    }

    /// <summary>Disposes the instance, which <see cref="Get"/> still returns meanwhile, and forgets it.</summary>
    public static void Destroy()
    {
        if (_instance is null) return;
        try
        {
            _instance.Dispose();
        }
        finally
        {
            SingletonPool.Remove<T>();
            _instance = null;
        }
    }
}
