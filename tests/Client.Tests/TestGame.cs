using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Engine;

namespace Kazro.Client.Tests;

/// <summary>The headless engine with an application object that only hosts tasks, and fresh managers.</summary>
public sealed class TestGame : IDisposable
{
    readonly List<string> _log = [];

    public TestGame()
    {
        GameLoop.Start(Platform);
        SceneSingleton<GameMain>.Set(new SceneObject("Main").AddComponent<Host>());
        Log.Written += Listen;
    }

    public HeadlessPlatform Platform { get; } = new();

    /// <summary>Every log line so far.</summary>
    public string LogText => string.Join('\n', _log);

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++) GameLoop.RunFrame();
    }

    public void Dispose()
    {
        SingletonPool.DestroyAll();
        GameTimer.Clear(true);
        GameTimer.ClearAllNameTimer();
        SceneSingleton<GameMain>.Set(null);
        GameLoop.Shutdown();
        Log.Written -= Listen;
    }

    void Listen(LogLevel level, string text)
    {
        lock (_log) _log.Add($"{level}: {text}");
    }

    sealed class Host : GameMain
    {
        public override Camera? MainCamera => null;
        public override Camera? LastCamera => null;
        public override Camera[]? Cameras => null;
    }
}
