using System.Collections;

namespace Kazro.Client.App;

/// <summary>Prepares the assets, then lets the application object load what it needs.</summary>
public sealed class PreloadState : IState
{
    public void OnEnter() => GameMain.RunTask(Init());
    public void Update() { }
    public void OnExit() { }
    public void OnOverlap() { }
    public void OnResume() { }

    static IEnumerator Init()
    {
        yield return GameMain.RunTask(Singleton<AssetsManager>.Get().Init());
        SceneSingleton<KZMain>.Get()!.Init();
    }
}
