/*
 * Checks the life of singletons: plain ones, built on the first Get and destroyed together through
 * SingletonPool, and scene ones, found among the live components. The nested classes play the
 * awkward cases, such as failing in the constructor or in Dispose. Their counters and flags are
 * static, so they can be read after the instances are gone. A last test covers KeepLayer on a tree
 * of objects.
 */
namespace Kazro.Client.Tests.Framework;

public class SingletonTests
{
    sealed class First : IDisposable
    {
        public static int Disposed;
        /// <summary>
        /// Asks for the singleton while it is still being built. Get must answer null here, or
        /// construction would call itself without end.
        /// </summary>
        public First? Nested { get; } = Singleton<First>.Get();
        First() { }
        public void Dispose()
        {
            // Counted before the throw, so the test can see that Dispose was reached.
            Disposed++;
            throw new InvalidOperationException("first");
        }
    }

    sealed class Second : IDisposable
    {
        public static int Disposed;
        public void Dispose() => Disposed++;
    }

    sealed class Moody : IDisposable
    {
        public static bool Fails = true;
        public Moody() { if (Fails) throw new InvalidOperationException("moody"); }
        public void Dispose() { }
    }

    sealed class Part : Component;

    [Fact]
    public void Restart_destroys_all_but_the_spared_even_when_one_fails()
    {
        using TestGame game = new();
        SignalManager bus = Singleton<SignalManager>.Get();
        Assert.Null(Singleton<First>.Get().Nested);
        Second second = Singleton<Second>.Get();

        // The spared entry is named by its closed Singleton type, not by SignalManager itself. The
        // exception from First comes out only after Second has been disposed too.
        Exception e = Assert.Throws<InvalidOperationException>(() => SingletonPool.DestroyAll(typeof(Singleton<SignalManager>)));

        Assert.Equal("first", e.Message);
        Assert.Equal((1, 1), (First.Disposed, Second.Disposed));
        Assert.False(Singleton<First>.Valid());
        Assert.NotSame(second, Singleton<Second>.Get());
        Assert.Same(bus, Singleton<SignalManager>.Get());
    }

    [Fact]
    public void A_failed_constructor_is_tried_again()
    {
        using TestGame game = new();
        // Throws wants the exact type, so the constructor's exception must arrive unwrapped. The
        // failure must not be remembered either, as a failed static initializer's would be.
        Assert.Throws<InvalidOperationException>(() => Singleton<Moody>.Get());
        Moody.Fails = false;
        Assert.NotNull(Singleton<Moody>.Get());
    }

    [Fact]
    public void A_scene_manager_is_found_again_when_it_was_destroyed()
    {
        using TestGame game = new();
        Assert.False(SceneSingleton<Part>.Valid());
        Part first = new SceneObject("a").AddComponent<Part>();
        Part second = new SceneObject("b").AddComponent<Part>();
        Assert.Same(first, SceneSingleton<Part>.Get());
        // The singleton already found is now dead, so Get has to search again.
        Objects.DestroyNow(first.Object);
        Assert.Same(second, SceneSingleton<Part>.Get());
        Objects.DestroyNow(second);
        Assert.False(SceneSingleton<Part>.Valid());
    }

    [Fact]
    public void A_kept_layer_comes_back_on_the_whole_tree()
    {
        using TestGame game = new();
        SceneObject parent = new("parent") { Layer = 9 }, o = new("o") { Layer = 8 }, child = new("child", o.Transform);
        o.AddComponent<KeepLayer>();
        // Attaching spreads the parent's layer 9 down the tree at once. KeepLayer on o brings back
        // 8 a frame later, also for the child, which has no such component.
        Misc.SetParent(o.Transform, parent.Transform, false);
        Assert.Equal((9, 9), (o.Layer, child.Layer));
        game.Frames();
        Assert.Equal((8, 8), (o.Layer, child.Layer));
    }
}
