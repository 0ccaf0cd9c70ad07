/*
 * Builds comparers that run a selector on both objects and leave equality and hashing to one key
 * comparer, the default one if none is given.
 */
namespace Kazro.Client.Framework;

/// <summary>Comparers that compare objects by a key taken from them.</summary>
public static class Equality<T>
{
    public static IEqualityComparer<T> CreateComparer<V>(Func<T, V> keySelector, IEqualityComparer<V>? comparer = null) =>
        new CommonEqualityComparer<V>(keySelector, comparer ?? EqualityComparer<V>.Default);

    sealed class CommonEqualityComparer<V>(Func<T, V> keySelector, IEqualityComparer<V> comparer) : IEqualityComparer<T>
    {
        public bool Equals(T? x, T? y) => comparer.Equals(keySelector(x!), keySelector(y!));

        /// <summary>
        /// A null key hashes to 0 without asking the comparer, so objects with null keys share a
        /// hash.
        /// </summary>
        public int GetHashCode(T obj) => keySelector(obj) is { } key ? comparer.GetHashCode(key) : 0;
    }
}
