namespace Kazro.Client.App;

/// <summary>Replaces all other states in the developers' boot modes: one world, no server.</summary>
public sealed class StandaloneState : IState
{
    const int ActorPreviewWorld = 1001;
    const int ArenaWorld = 1002;

    public void OnEnter()
    {
        KZMain main = SceneSingleton<KZMain>.Get();
        Singleton<PlayerDataCacheManager>.Get().Init();
        main.Init();
        Singleton<CharacterManager>.Create();
        if (main.BootMode == KZMain.Mode.Standalone_Arena) SceneSingleton<WorldSceneMgr>.Get().LoadWorld(ArenaWorld);
        if (main.BootMode == KZMain.Mode.Dev_ActorPreview) SceneSingleton<WorldSceneMgr>.Get().LoadWorld(ActorPreviewWorld);
    }

    public void Update() { }
    public void OnExit() { }
    public void OnOverlap() { }
    public void OnResume() { }
}
