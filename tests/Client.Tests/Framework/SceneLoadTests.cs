/*
 * Follows GameSceneManager through loads of one or more scenes and checks the signals it raises.
 * The constructor subscribes a recorder to four of them, and _heard keeps their order. Load
 * returns a task number while the work goes on over later frames, so a test runs frames until
 * InLoading is false before it checks the outcome.
 */
namespace Kazro.Client.Tests.Framework;

public sealed class SceneLoadTests : IDisposable
{
    readonly TestGame _game = new();
    readonly List<string> _heard = [];
    readonly GameSceneManager _scenes = Singleton<GameSceneManager>.Get();

    public SceneLoadTests()
    {
        Signals.Subscribe<Signal_SceneTaskLoadBegin>(id => _heard.Add($"begin {id}"));
        Signals.Subscribe<Signal_SceneLoadBegin>((name, mode) => _heard.Add($"{name} {mode}"));
        Signals.Subscribe<Signal_SceneLoadEnd>(name => _heard.Add(name));
        // InLoading is recorded inside the handler to show that the task still counts as loading
        // while its end is announced.
        Signals.Subscribe<Signal_SceneTaskLoadEnd>(id => _heard.Add($"end {id} {_scenes.InLoading}"));
    }

    public void Dispose() => _game.Dispose();

    [Fact, Logs("there is no such scene")]
    public void A_stack_replaces_the_world_scene_by_scene()
    {
        Scenes.LoadEmpty("old");
        // The empty name is skipped. Only the first scene replaces the world; B is added, or it
        // would push A out again.
        Assert.Equal(1, _scenes.Load(["A", "", "B"], SceneMode.Single));
        // A load during another is refused with -1 and uses up no number, so the next one accepted
        // is 2.
        Assert.Equal(-1, _scenes.Load(["C"], SceneMode.Single));
        _game.Until(() => !_scenes.InLoading);
        Assert.Equal(["begin 1", "A Single", "A", "B Additive", "B", "end 1 True"], _heard);
        Assert.Equal(["A", "B"], Scenes.AllLoaded.Skip(1).Select(s => s.Name));
        Assert.Equal(1, _scenes.Progress);
        Assert.Equal(2, _scenes.Load(null, SceneMode.Single));
    }

    [Fact, Logs("there is no such scene")]
    public void The_fence_holds_a_load_back()
    {
        // Raising the fence from the begin handler puts it up before any scene starts loading.
        Signals.Subscribe<Signal_SceneTaskLoadBegin>(_ => Signals.Find<Signal_SceneTaskSetFence>()!.Invoke(true));
        _scenes.Load(["A"], SceneMode.Single);
        _game.Frames(10);
        Assert.Equal(["begin 1"], _heard);
        Signals.Find<Signal_SceneTaskSetFence>()!.Invoke(false);
        _game.Until(() => !_scenes.InLoading);
        Assert.Equal(4, _heard.Count);
    }

    [Fact, Logs("task LoadAsync", "there is no such scene")]
    public void A_failed_load_doesnt_bar_the_next()
    {
        // Kept in a variable so that the same delegate can be unsubscribed. Its exception breaks
        // the task off midway; the next Load returning 2 instead of -1 proves that the manager is
        // free again.
        Signal_SceneLoadBegin fails = (_, _) => throw new InvalidOperationException();
        Signals.Subscribe(fails);
        _scenes.Load(["A"], SceneMode.Single);
        _game.Frames(5);
        Signals.Unsubscribe(fails);
        Assert.Equal(2, _scenes.Load(["A"], SceneMode.Single));
        _game.Until(() => !_scenes.InLoading);
    }
}
