namespace Kazro.Client.Ui;

// A scene that comes and goes with the screen, behind a short fade.
public abstract partial class UIBase
{
    const float _TIME_UI_SCENE_FADE = 0.1f;

    bool HasSceneNow => BindUIScene.Length > 0 && !UIMgr.IsAnyOpenOrAwaited(static screen => screen.HoldsScenes);

    public void LoadUIScene(Action finish)
    {
        if (HasSceneNow) BehindFade(Singleton<UISceneManager>.Get().LoadUIScene, finish);
        else finish();
    }

    public void UnloadUIScene(Action finish)
    {
        if (HasSceneNow) BehindFade(Singleton<UISceneManager>.Get().UnloadUIScene, finish);
        else finish();
    }

    void BehindFade(Action<string, Action?> change, Action finish) => UIMgr.ShowFadeOut(_TIME_UI_SCENE_FADE, () =>
    {
        if (this.IsAlive()) change(BindUIScene, Changed);
        else UIMgr.ShowFadeIn(_TIME_UI_SCENE_FADE, null);  // replaced or cleared meanwhile: the scene is no longer its business

        void Changed()
        {
            UIMgr.ShowFadeIn(_TIME_UI_SCENE_FADE, null);
            finish();
        }
    });

    /// <summary>The screen is gone, however that came: its scene goes too.</summary>
    internal void ForgetUIScene()
    {
        if (BindUIScene.Length > 0) Singleton<UISceneManager>.Get().UnloadUIScene(BindUIScene, null);
    }
}
