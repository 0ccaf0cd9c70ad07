using System.Reflection;

namespace Kazro.Client.Ui;

/// <summary>Stands in for the receiver of a command: is called with its typed arguments, and hands them on as a list.</summary>
sealed class CommandPacker(Action<object?[]> take)
{
    /// <summary>The one of the methods below that has the command's parameters.</summary>
    static class Fitting<T> where T : Delegate
    {
        public static readonly MethodInfo Method =
            Find([.. typeof(T).GetMethod("Invoke")!.GetParameters().Select(static one => one.ParameterType)]);
    }

    public static T For<T>(Action<object?[]> take) where T : Delegate =>
        Fitting<T>.Method.CreateDelegate<T>(new CommandPacker(take));

    static MethodInfo Find(Type[] types)
    {
        MethodInfo pack = typeof(CommandPacker).GetMethods()
            .Single(method => method.Name == nameof(Pack) && method.GetParameters().Length == types.Length);
        return types.Length == 0 ? pack : pack.MakeGenericMethod(types);
    }

    public void Pack() => take([]);
    public void Pack<A>(A a) => take([a]);
    public void Pack<A, B>(A a, B b) => take([a, b]);
    public void Pack<A, B, C>(A a, B b, C c) => take([a, b, c]);
    public void Pack<A, B, C, D>(A a, B b, C c, D d) => take([a, b, c, d]);
    public void Pack<A, B, C, D, E>(A a, B b, C c, D d, E e) => take([a, b, c, d, e]);
    public void Pack<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f) => take([a, b, c, d, e, f]);
    public void Pack<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g) => take([a, b, c, d, e, f, g]);
    public void Pack<A, B, C, D, E, F, G, H>(A a, B b, C c, D d, E e, F f, G g, H h) => take([a, b, c, d, e, f, g, h]);
    public void Pack<A, B, C, D, E, F, G, H, I>(A a, B b, C c, D d, E e, F f, G g, H h, I i) => take([a, b, c, d, e, f, g, h, i]);
    public void Pack<A, B, C, D, E, F, G, H, I, J>(A a, B b, C c, D d, E e, F f, G g, H h, I i, J j) =>
        take([a, b, c, d, e, f, g, h, i, j]);
    public void Pack<A, B, C, D, E, F, G, H, I, J, K>(A a, B b, C c, D d, E e, F f, G g, H h, I i, J j, K k) =>
        take([a, b, c, d, e, f, g, h, i, j, k]);
    public void Pack<A, B, C, D, E, F, G, H, I, J, K, L>(A a, B b, C c, D d, E e, F f, G g, H h, I i, J j, K k, L l) =>
        take([a, b, c, d, e, f, g, h, i, j, k, l]);
}
