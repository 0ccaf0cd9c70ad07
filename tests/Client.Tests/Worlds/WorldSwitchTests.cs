/*
 * Takes WorldSceneMgr through loading, caching, unloading and changes of mode, with three authored
 * rows as its worlds. The constructor empties the manager's current world, so a test starts from
 * ID 0. Requests return before the work is done: Arrive runs the game until the wanted world is
 * current and loading has ended, and Loaded then tells which scenes remain.
 */
namespace Kazro.Client.Tests.Worlds;

/// <summary>Worlds of empty scenes: what is loaded, kept and left in which order.</summary>
public sealed class WorldSwitchTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Author(Row(1), Row(2), Row(3)).Begin();
    readonly WorldSceneMgr _worlds = SceneSingleton<WorldSceneMgr>.Get()!;
    readonly List<string> _responses = PlayerGame.Hear<Signal_World__ModeChangeResponse>();

    /// <summary>
    /// The private field is reached by its name as text, so renaming it breaks these tests at run
    /// time and not when they are built.
    /// </summary>
    public WorldSwitchTests() => Misc.SetFieldRefl("_currentWorld", _worlds, null!);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// World 2 alone fills the second main scene, so its load has to bring art2_inner as well as
    /// art2.
    /// </summary>
    static GameData_World Row(int id) => new()
    {
        ID = id,
        type = (int)WorldType.City,
        mainScene = [$"art{id}", id == 2 ? "art2_inner" : ""],
        gameScene = [$"game{id}", ""],
    };

    void Arrive(int world) => _game.Game.Until(() => _worlds.CurrentWorldID == world && !_worlds.IsLoadingWorld());

    static string[] Loaded =>
        [.. Scenes.AllLoaded.Select(static scene => scene.Name)
            .Where(static name => name.StartsWith("art") || name.StartsWith("game") || name.EndsWith("main")).Order()];

    [Fact, Logs("there is no such scene")]
    public void AWorldReplacesTheLastOneAndNoSecondLoadCutsIn()
    {
        Assert.Equal((0, WorldMode.Invalid, null),
            (_worlds.CurrentWorldID, _worlds.CurrentWorldMode, _worlds.CurrentWorldRouters));
        _worlds.LoadWorld(1);
        // Both requests come while world 1 is loading and are dropped, not queued.
        _worlds.LoadWorld(2);
        _worlds.LoadWorld(99);
        Arrive(1);
        Assert.Equal(["art1", "Citymain", "game1"], Loaded.Order(StringComparer.OrdinalIgnoreCase));

        _worlds.LoadWorld(2);
        _game.Game.Frames();
        _worlds.LoadWorld(3);
        Arrive(2);
        // The extra frames give a request for world 3 that had merely been put off the time to
        // show itself.
        _game.Game.Frames(20);
        Assert.Equal(["art2", "art2_inner", "Citymain", "game2"], Loaded.Order(StringComparer.OrdinalIgnoreCase));
        Assert.Null(_worlds.GetWorld(1));
    }

    [Fact, Logs("there is no such scene")]
    public void AWorldKeptReadyLeavesTheCurrentOneAlone()
    {
        _worlds.LoadWorld(1);
        Arrive(1);
        _worlds.CacheWorld(2);
        _game.Game.Until(() => _worlds.GetWorld(2) is not null);
        Assert.Equal(1, _worlds.CurrentWorldID);
        Assert.Contains("game2", Loaded);

        _worlds.UnloadWorld(3);  // it isn't there: nothing waits for it
        _worlds.UnloadWorld(2);
        _game.Game.Until(() => !Loaded.Contains("game2"));
        _game.Game.Until(() => _worlds.GetWorld(2) is null);
        // A load that still completes here shows that neither unload, the one of an absent world
        // included, left the manager waiting.
        _worlds.LoadWorld(3);
        Arrive(3);
    }

    [Fact, Logs("there is no such scene")]
    public void TheGameCanRestartInTheMiddleOfALoad()
    {
        _worlds.LoadWorld(1);
        _game.Game.Frames(3);
        _worlds.UnloadAllWorld();
        // Long enough for the interrupted load to arrive late, which would make the ID 1 instead
        // of 0.
        _game.Game.Frames(20);
        Assert.Equal(0, _worlds.CurrentWorldID);
        _worlds.LoadWorld(2);
        Arrive(2);
    }

    /// <summary>
    /// With true as last argument the mode changes within the call; with false it takes time. The
    /// request for WorldA comes 0.3 seconds into a slow one for WorldB and replaces it, so there
    /// are two responses and not three.
    /// </summary>
    [Fact, Logs("there is no such scene")]
    public void OfSeveralChangesOfModeTheLastCounts()
    {
        _worlds.LoadWorld(2);
        Arrive(2);
        Signal_World__ModeChangeRequest request = Signals.Find<Signal_World__ModeChangeRequest>()!;
        request(WorldMode.WorldB, WorldChangeMode.Scene, true);
        Assert.Equal(WorldMode.WorldB, _worlds.CurrentWorldMode);

        request(WorldMode.WorldB, WorldChangeMode.Scene, false);
        _game.Game.Seconds(0.3);
        request(WorldMode.WorldA, WorldChangeMode.Scene, false);
        Assert.Equal(WorldMode.WorldB, _worlds.CurrentWorldMode);
        _game.Game.Seconds(1);
        Assert.Equal(WorldMode.WorldA, _worlds.CurrentWorldMode);
        Assert.Equal(["WorldB", "WorldA"], _responses.Select(static response => response.Split(' ')[0]));
    }
}
