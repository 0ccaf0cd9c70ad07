namespace Kazro.Client.Framework;

/// <summary>
/// Makes and recycles objects of the subclasses of <typeparamref name="T"/>, each asked for by what its full name adds
/// to that of <typeparamref name="T"/>: <c>ObjectCache&lt;Activity&gt;.Get("Level")</c> gives an <c>ActivityLevel</c>.
/// </summary>
public static class ObjectCache<T> where T : class
{
    sealed class Pool(Type type)
    {
        public readonly Type Type = type;
        public readonly Stack<T> Free = new();
    }

    static readonly Dictionary<string, Pool?> _byName = [];
    static readonly Dictionary<Type, Pool> _byType = [];

    /// <summary>The last recycled instance, as it was left, or a new one; none when there is no such class.</summary>
    public static T? Get(string name)
    {
        if (!_byName.TryGetValue(name, out Pool? pool)) _byName.Add(name, pool = Find(name));
        if (pool is null) return null;
        if (pool.Free.TryPop(out T? recycled)) return recycled;
        try
        {
            return (T?)Activator.CreateInstance(pool.Type, nonPublic: true);
        }
        catch (Exception e)
            when (e is System.Reflection.TargetInvocationException or MissingMethodException or MemberAccessException)
        {
            return null;
        }
    }

    public static void Recycle(T? instance)
    {
        if (instance is null || _byName.Count == 0) return;
        PoolOf(instance.GetType()).Free.Push(instance);
    }

    public static void Clear()
    {
        foreach (Pool pool in _byType.Values) pool.Free.Clear();
    }

    static Pool? Find(string name)
    {
        Type? type = typeof(T).Assembly.GetType(typeof(T).FullName + name);
        return type is not null && type.IsSubclassOf(typeof(T)) ? PoolOf(type) : null;
    }

    static Pool PoolOf(Type type)
    {
        if (!_byType.TryGetValue(type, out Pool? pool)) _byType.Add(type, pool = new Pool(type));
        return pool;
    }
}
