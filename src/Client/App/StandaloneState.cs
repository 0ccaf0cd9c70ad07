using System.Collections;

namespace Kazro.Client.App;

/// <summary>Replaces all other states in the developers' boot modes: one world, no title and no login.</summary>
public sealed class StandaloneState : IState
{
    const int ActorPreviewWorld = 1001;
    const int ArenaWorld = 1002;

    public void OnEnter() => GameMain.RunTask(Boot());

    public void Update()
    {
        GameTimer.Update(Clock.UnscaledDelta);
        SmoothUpdator.Update();
        Singleton<GameOnlineManager>.Get().UpdateSockets();
    }

    public void OnExit() { }
    public void OnOverlap() { }
    public void OnResume() { }

    static IEnumerator Boot()
    {
        yield return GameMain.RunTask(Singleton<AssetsManager>.Get().Init());
        yield return null;  // the managers of the first scene are made
        KZMain main = SceneSingleton<KZMain>.Get()!;
        Singleton<PlayerDataCacheManager>.Get().Init();
        main.Init();
        GLMisc.Init();
        if (main.BootMode != KZMain.Mode.Partner) main.Run();  // nobody sees its screens
        SceneSingleton<UIComponentPoolMgr>.Get()?.Init();
        Singleton<CharacterManager>.Create();
        Rehearsal.Begin();
        while (!Rehearsal.IsOver) yield return null;
        if (main.BootMode == KZMain.Mode.Standalone_Arena) SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(ArenaWorld);
        if (main.BootMode == KZMain.Mode.Dev_ActorPreview) SceneSingleton<WorldSceneMgr>.Get()!.LoadWorld(ActorPreviewWorld);
    }
}
